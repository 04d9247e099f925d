#pragma once

#include <algorithm>

#include "games/solitaire/klondike/model/KlondikeTable.h"

namespace standin::klondike_rules {

// What a game pays, in hundredths of the bet: for so many cards turned, and for a victory. The first cards pay most, so
// that a game is worth nearly as much to a simple player as to a thoughtful one.
constexpr int64_t payForCards(int32_t cturned) {
  return std::min(cturned, 6) * 10 + std::max(cturned - 6, 0);
}
constexpr int64_t kPayForVictory = 64;

// Plays a game simply, until it is won or a whole turn of the deck has brought nothing: it moves the first run of cards
// that uncovers another, or else takes the hint, or else draws.
std::vector<solitaire::klondike::DataMove> playGreedily(solitaire::klondike::KlondikeTable& table);

}  // namespace standin::klondike_rules
