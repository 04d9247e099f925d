#pragma once

#include <string>
#include <vector>

#include "gamekit/sports/model/SportsCommon.h"

namespace daily_fantasy {

using namespace gamekit;

// Texts, names and positions of daily fantasy. A slot accepts one position, several that are joined by "/", or any with
// "*".
struct DFSCommon {
  static constexpr std::string_view stAnyPosition = "*";
  static constexpr std::string_view stPitcherPosition = "RP/SP/P", stOutfieldPosition = "LF/CF/RF";
  // A contest with an entry fee up to this is never shown as too expensive.
  static constexpr double cMinEntryFee = 10'000;

  template <class... Params>
  static FString st(std::string_view stKeySuffix, const Params&... params) {
    return LS(text("qy.dailyfantasy.", stKeySuffix), params...);
  }

  // A share as a percentage: 0.1234 gives 12.3%. Decimals are cut off, never rounded.
  static std::string fstringDecimalToPct(const FString& stDecimal);
  static std::string makeNamePossessive(std::string_view stName);
  // A shortened name, "A. Holt", or as much of it as fits a row.
  static FString abbreviateName(std::string_view stFirstName, std::string_view stLastName,
                                std::string_view stSuffix = {});

  static bool containsPosition(std::string_view stDraftPosition, std::string_view stPositionToCheck);
  static std::vector<std::string> rgDraftPosition(std::string_view stAllDraftPositions);
  static bool fPitcher(std::string_view stPosition) { return containsPosition(stPitcherPosition, stPosition); }
  static bool fOutfield(std::string_view stPosition) { return containsPosition(stOutfieldPosition, stPosition); }
  // A position as slots show it, "OF", and in words, "Any Outfielder".
  static FString stDisplayForPosition(std::string_view stPosition, const KSport* ksport);
  static FString stPositionDetailedDisplay(std::string_view stPosition, const KSport* ksport);
};

}  // namespace daily_fantasy
