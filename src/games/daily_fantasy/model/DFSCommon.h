#pragma once

#include <string>
#include <vector>

#include "gamekit/sports/model/SportsCommon.h"

namespace daily_fantasy {

using namespace gamekit;

// Texts, names and positions. A slot's position is one code, several joined by "/", or "*" for any.
struct DFSCommon {
  static constexpr std::string_view stAnyPosition = "*";
  static constexpr std::string_view stPitcherPosition = "RP/SP/P", stOutfieldPosition = "LF/CF/RF";
  // Up to this fee a contest never looks out of reach.
  static constexpr double cMinEntryFee = 10'000;

  template <class... Params>
  static FString st(std::string_view stKeySuffix, const Params&... params) {
    return LS(text("qy.dailyfantasy.", stKeySuffix), params...);
  }

  // 0.1234 as 12.3%: cut, never rounded.
  static std::string fstringDecimalToPct(const FString& stDecimal);
  static std::string makeNamePossessive(std::string_view stName);
  // A. Holt, or what of it fits a row.
  static FString abbreviateName(std::string_view stFirstName, std::string_view stLastName,
                                std::string_view stSuffix = {});

  static bool containsPosition(std::string_view stDraftPosition, std::string_view stPositionToCheck);
  static std::vector<std::string> rgDraftPosition(std::string_view stAllDraftPositions);
  static bool fPitcher(std::string_view stPosition) { return containsPosition(stPitcherPosition, stPosition); }
  static bool fOutfield(std::string_view stPosition) { return containsPosition(stOutfieldPosition, stPosition); }
  // "OF", and "Any Outfielder".
  static FString stDisplayForPosition(std::string_view stPosition, const KSport* ksport);
  static std::string stPositionDetailedDisplay(std::string_view stPosition, const KSport* ksport);
};

}  // namespace daily_fantasy
