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

  // The first word and the last.
  static std::string getFirstName(std::string_view stFullName);
  static std::string getLastName(std::string_view stFullName);
  // The word before the last, of three or more, unless it is an initial.
  static std::string getNameSuffix(std::string_view stFullName, bool fIncludeSpacePrefix = true);
  // "A. Van Dray".
  static std::string shortName(std::string_view stFullName);

  // From the limit on in millions or billions, cut to one decimal.
  static std::string abbreviateCurrency(double coin, double coinMaxUnabbreviated = coinMillion);
};

}  // namespace fivecarddraft
