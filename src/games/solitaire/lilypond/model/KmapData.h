#pragma once

#include <bitset>

#include "games/solitaire/lilypond/model/LilypondLayout.h"

namespace solitaire::lilypond {

// Levels have the ids 1 to 18, through all maps.
constexpr int32_t kMaps = 3, kLevelsPerMap = 6, kLevels = kMaps * kLevelsPerMap, kLevelTutorial = 0;
using LevelsCleared = std::bitset<kLevels + 1>;

// One map of levels, for a player who has cleared these.
struct KmapData {
  // The first that isn't cleared, or the last.
  static KmapData getFurthest(LevelsCleared cleared);
  static KmapData getRandomUnlockedMapInfo(LevelsCleared cleared);
  static bool hasClearedAllMaps(LevelsCleared cleared) { return getFurthest(cleared).fCleared(); }

  int32_t idLevelFirst() const { return (id - 1) * kLevelsPerMap + 1; }
  bool fUnlocked() const { return id >= 1 && id <= getFurthest(cleared).id; }
  bool fCleared() const { return levelsUncleared().empty(); }
  // These two are of a map that isn't cleared.
  int32_t idLevelCurrent() const { return levelsUncleared().front(); }
  int32_t getRandomUnclearedLevelID() const;
  std::vector<int32_t> levelsUncleared() const;

  int32_t id;  // from 1
  LevelsCleared cleared;
};

// The named places of a level's cards, the lowest first.
CardDatas placesOfLevel(int32_t idLevel);

}  // namespace solitaire::lilypond
