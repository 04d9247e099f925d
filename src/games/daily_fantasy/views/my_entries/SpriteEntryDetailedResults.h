#pragma once

#include "games/daily_fantasy/model/EntryHistory.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace daily_fantasy {

// The results of an entry: for each slot the player's pick, the contest's best and its median one.
class SpriteEntryDetailedResults : public SpritePopup {
 public:
  SpriteEntryDetailedResults(SpriteScreen* screen, const DetailedResults& results,
                             const Callback<void()>& functionClose);

 private:
  void addPick(SpriteScreen* screen, const DetailedResults::Pick& pick, std::size_t icolumn, double y);
};

}  // namespace daily_fantasy
