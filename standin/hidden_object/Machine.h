#pragma once

#include <string_view>

#include "standin/slots/Dealer.h"

// The rules of the hidden-object slot's machine, which returns about 95 % of the bets. They know no players.
namespace standin::mystery {

const Paytable& paytable();

// Everything that one bet brings.
struct Outcome {
  std::vector<DataSpinResult> results;  // the paid spin, then the free ones
  std::string_view bonusKind;           // empty if there is no bonus game
  std::vector<int32_t> prizes;          // only the first one is won from shells
  int64_t coinsBonus = 0;

  int64_t coins() const;
};

// Plays a spin. `luck` chooses its result: "lose", "win", "superwild", "freespins", "bonus" or the kind of a bonus
// game; with "" it is random.
Outcome play(Random& random, int book, int32_t betPerLine, std::string_view luck = {});

}  // namespace standin::mystery
