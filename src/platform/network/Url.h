#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// Names and values, sent in their order.
using UrlVariables = std::vector<std::pair<std::string, std::string>>;

// The variables as an HTML form sends them: "name=value&name=value", percent-encoded, blanks as "+".
std::string formEncoded(const UrlVariables& variables);
// The other way round. What has no "=" is a name without a value, and a "%" that encodes nothing stays.
UrlVariables formDecoded(std::string_view text);

// The address with the variables added to its query.
std::string urlWithVariables(std::string_view url, const UrlVariables& variables);

// The address with everything percent-encoded that can't stand in one, such as blanks, quotation marks, line breaks and
// letters beyond ASCII. What is encoded already stays as it is.
std::string urlEncoded(std::string_view url);

// What stands before the first colon, in small letters: "https", "mailto". Empty when the address begins otherwise.
std::string urlScheme(std::string_view url);

}  // namespace platform
