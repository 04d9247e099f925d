#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

class Player;

// A sort order for lists of players: `rgplayer->sort(ksort->functionCompare)`. Players who are equal are sorted by
// name.
class KsortPlayer : public TableRow<KsortPlayer>, public HasNameUI {
 public:
  using Compare = int (*)(Player* a, Player* b);

  // `OnlineDate` puts those who are online first, then those who were online last. It is only for friends, for whom the
  // date is known.
  static const KsortPlayer Alphabetical, LevelLowToHigh, LevelHighToLow, OnlineDate;

  FString nameUI() const override { return LS(valueBase()); }

  const Compare functionCompare;

 private:
  KsortPlayer(std::string_view stkey, Compare functionCompare) : TableRow(stkey), functionCompare(functionCompare) {}
};

}  // namespace server
