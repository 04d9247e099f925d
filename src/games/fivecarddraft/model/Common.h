#pragma once

#include <string>

#include "base/Text.h"
#include "core/display_strings/FString.h"
#include "games/fivecarddraft/model/Wire.h"

namespace fivecarddraft {

struct Common {
  static constexpr double coinMillion = 1e6, coinBillion = 1e9;
  static constexpr std::string_view stTracePrefix = "+++++++++++++++++++ 5-Card Draft: ";

  template <class... Params>
  static FString getString(std::string_view stKey, const Params&... params) {
    return LS(text("qy.ferrowickpoker.", stKey), params...);
  }
  static FString nameOf(KPosition kposition) { return getString(text("position.", int(kposition))); }
  static FString abbreviationOf(KPosition kposition) { return getString(text("position.short.", int(kposition))); }

  // The first word of a name, and the last one.
  static std::string getFirstName(std::string_view stFullName);
  static std::string getLastName(std::string_view stFullName);
  // The part of a last name that stands in a word of its own, "Van": the word before the last, if there are at least
  // three and it is no initial.
  static std::string getNameSuffix(std::string_view stFullName, bool fIncludeSpacePrefix = true);
  // A shortened name: "A. Van Dray".
  static std::string shortName(std::string_view stFullName);

  // An amount of coins. From the limit on it is given in millions or billions, cut to one decimal.
  static std::string abbreviateCurrency(double coin, double coinMaxUnabbreviated = coinMillion);
};

}  // namespace fivecarddraft
