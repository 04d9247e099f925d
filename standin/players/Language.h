#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "services/localization/StringTable.h"
#include "standin/Player.h"

namespace standin {

struct WebCall;

// A text of the hotel, in the reader's language. The texts are in the files strings_XX.txt.
std::string say(Player& reader, std::string_view stkey, const std::vector<std::string>& params = {});
std::string say(const WebCall& call, std::string_view stkey, const std::vector<std::string>& params = {});
std::string say(std::string_view stLocale, std::string_view stkey, const std::vector<std::string>& params = {});
// The code of the language that an answer is read in. Where a page's address names nobody, it is the browser's.
std::string_view localeOf(const WebCall& call);
std::string_view localeOf(Player& reader);

// The texts from these folders, in a language. A feature uses them to make others in a `DataLines`.
services::StringTable textsOf(std::string_view stLocale, std::initializer_list<std::string_view> folders);
// Fills in the parameters for {0}, {1} and so on.
std::string filled(std::string st, const std::vector<std::string>& params);
// Writes a number with a language's own marks, which are its texts qy.number.group and qy.number.point.
std::string written(double number, std::string_view stGroup, std::string_view stPoint);
std::string written(std::string_view stLocale, double number);

}  // namespace standin
