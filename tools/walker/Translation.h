#pragma once

#include <string>
#include <vector>

namespace walker {

// The language in which the client is played. Walks are written in English.
inline std::string stLanguage = "en";

// What a walk's text, which may contain stars, reads in that language. In another game the same English word may have
// another translation, so there can be several.
const std::vector<std::string>& translationsOf(const std::string& stEnglish);

}  // namespace walker
