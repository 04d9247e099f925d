#pragma once

#include <algorithm>

#include "games/solitaire/klondike/model/KlondikeTable.h"

namespace standin::klondike_rules {

// In hundredths of the bet: for so many cards turned, and for a victory. The first cards pay most, so that a game is
// worth nearly as much to who plays plainly as to who thinks.
constexpr int64_t payForCards(int32_t cturned) {
  return std::min(cturned, 6) * 10 + std::max(cturned - 6, 0);
}
constexpr int64_t kPayForVictory = 64;

// Moves the first run of cards that uncovers another, else takes the hint, and else draws, until the game is won or a
// whole turn of the deck has brought nothing.
std::vector<solitaire::klondike::DataMove> playGreedily(solitaire::klondike::KlondikeTable& table);

}  // namespace standin::klondike_rules
