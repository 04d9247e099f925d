#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

class Player;

// An order of a list of players: `rgplayer->sort(ksort->functionCompare)`. Equals stand by their names.
class KsortPlayer : public TableRow<KsortPlayer>, public HasNameUI {
 public:
  using Compare = int (*)(Player* a, Player* b);

  // The last: who is online, then who was last. Only for friends, of whom that is known.
  static const KsortPlayer Alphabetical, LevelLowToHigh, LevelHighToLow, OnlineDate;

  FString nameUI() const override { return LS(valueBase()); }

  const Compare functionCompare;

 private:
  KsortPlayer(std::string_view stkey, Compare functionCompare) : TableRow(stkey), functionCompare(functionCompare) {}
};

}  // namespace server
