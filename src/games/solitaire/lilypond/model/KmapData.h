#pragma once

#include <bitset>

#include "games/solitaire/lilypond/model/LilypondLayout.h"

namespace solitaire::lilypond {

// Levels are numbered from 1 to 18 through all maps.
constexpr int32_t kMaps = 3, kLevelsPerMap = 6, kLevels = kMaps * kLevelsPerMap, kLevelTutorial = 0;
using LevelsCleared = std::bitset<kLevels + 1>;

// A map of levels, and which levels the player has cleared.
struct KmapData {
  // The first map that isn't cleared, or else the last.
  static KmapData getFurthest(LevelsCleared cleared);
  static KmapData getRandomUnlockedMapInfo(LevelsCleared cleared);
  static bool hasClearedAllMaps(LevelsCleared cleared) { return getFurthest(cleared).fCleared(); }

  int32_t idLevelFirst() const { return (id - 1) * kLevelsPerMap + 1; }
  bool fUnlocked() const { return id >= 1 && id <= getFurthest(cleared).id; }
  bool fCleared() const { return levelsUncleared().empty(); }
  // These two may only be called for a map that isn't cleared.
  int32_t idLevelCurrent() const { return levelsUncleared().front(); }
  int32_t getRandomUnclearedLevelID() const;
  std::vector<int32_t> levelsUncleared() const;

  int32_t id;  // from 1
  LevelsCleared cleared;
};

// The cards' places in a level, with their names, from the bottom up.
CardDatas placesOfLevel(int32_t idLevel);

}  // namespace solitaire::lilypond
