#pragma once

#include "games/daily_fantasy/model/EntryHistory.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace daily_fantasy {

// For each slot of an entry, the player's pick beside the contest's best and its median one.
class SpriteEntryDetailedResults : public SpritePopup {
 public:
  SpriteEntryDetailedResults(SpriteScreen* screen, const DetailedResults& results,
                             const Callback<void()>& functionClose);

 private:
  void addPick(SpriteScreen* screen, const DetailedResults::Pick& pick, std::size_t icolumn, double y);
};

}  // namespace daily_fantasy
