#include "standin/players/Language.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/display_strings/Placeholder.h"
#include "core/helpers/HelperNumber.h"
#include "platform/storage/Folder.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"

namespace standin {
namespace language_cpp {

constexpr std::string_view kLocales[] = {"en", "fr", "pt", "ro"};

const std::string& textOf(std::string_view stLocale, std::string_view stkey) {
  static const auto& tables = *new auto([] {
    std::map<std::string_view, services::StringTable> tables;
    for (std::string_view st : kLocales) tables[st] = services::parseProperties(dataText(text("strings_", st, ".txt")));
    return tables;
  }());
  // Texts that aren't translated are shown in English.
  for (std::string_view st : {stLocale, std::string_view("en")}) {
    auto table = tables.find(st);
    if (table == tables.end()) continue;
    if (auto found = table->second.find(stkey); found != table->second.end()) return found->second;
  }
  throw Error("No strings_en.txt has the text ", stkey);
}

}  // namespace language_cpp

services::StringTable textsOf(std::string_view stLocale, std::initializer_list<std::string_view> folders) {
  std::string lines;
  for (std::string_view st : {std::string_view("en"), stLocale}) {
    for (std::string_view folder : folders)
      lines +=
          platform::programFolder("standin/" + std::string(folder)).read(text("strings_", st, ".txt")).value_or("") +
          "\n";
  }
  return services::parseProperties(lines);
}

std::string filled(std::string st, const std::vector<std::string>& params) {
  for (std::size_t i = params.size(); i-- > 0;) core::fillPlaceholder(st, i, params[i]);
  return st;
}

std::string written(double number, std::string_view stGroup, std::string_view stPoint) {
  std::string digits = text(std::fabs(number)), result = number < 0 ? "-" : "";
  std::size_t cwhole = std::min(digits.find('.'), digits.size());
  result += core::HelperNumber::groupDigits(std::string_view(digits).substr(0, cwhole), stGroup);
  return cwhole < digits.size() ? text(result, stPoint, digits.substr(cwhole + 1)) : result;
}

std::string written(std::string_view stLocale, double number) {
  return written(number, say(stLocale, "qy.number.group"), say(stLocale, "qy.number.point"));
}

std::string_view localeOf(const WebCall& call) {
  Player* reader = call.signedIn();
  for (const char* stName : {"buyer", "uid", "sid"}) {
    if (!reader) reader = call.world.find(call.number(stName));
  }
  std::string_view stAsked = reader ? reader->state<Profile>().stLocale : call.value("locale");
  auto found = std::ranges::find(language_cpp::kLocales, stAsked);
  return found == std::end(language_cpp::kLocales) ? "en" : *found;
}

std::string_view localeOf(Player& reader) {
  return reader.state<Profile>().stLocale;
}

std::string say(std::string_view stLocale, std::string_view stkey, const std::vector<std::string>& params) {
  return filled(language_cpp::textOf(stLocale, stkey), params);
}

std::string say(Player& reader, std::string_view stkey, const std::vector<std::string>& params) {
  return say(localeOf(reader), stkey, params);
}

std::string say(const WebCall& call, std::string_view stkey, const std::vector<std::string>& params) {
  return say(localeOf(call), stkey, params);
}

}  // namespace standin
