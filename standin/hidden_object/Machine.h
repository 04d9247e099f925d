#pragma once

#include <string_view>

#include "standin/slots/Dealer.h"

// The rules of the hidden-object slot's machine, which returns about 95 % of the bets. They know no player.
namespace standin::mystery {

const Paytable& paytable();

// All that one bet brings.
struct Outcome {
  std::vector<DataSpinResult> results;  // the paid spin, then the free ones
  std::string_view bonusKind;           // empty without a bonus game
  std::vector<int32_t> prizes;          // of shells, the first is won
  int64_t coinsBonus = 0;

  int64_t coins() const;
};

// What the paid spin is to bring: "" leaves it to chance. The others are "lose", "win", "superwild", "freespins",
// "bonus", and the kinds of bonus games.
Outcome play(Random& random, int book, int32_t betPerLine, std::string_view luck = {});

}  // namespace standin::mystery
