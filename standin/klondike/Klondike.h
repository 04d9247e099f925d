#pragma once

#include "games/solitaire/klondike/model/KlondikeTable.h"

namespace standin::klondike_rules {

// In hundredths of the bet.
constexpr int64_t kPayPerCardTurned = 3, kPayForVictory = 150;

// Moves the first run of cards that uncovers another, else takes the hint, and else draws, until the game is won or a
// whole turn of the deck has brought nothing.
std::vector<solitaire::klondike::DataMove> playGreedily(solitaire::klondike::KlondikeTable& table);

}  // namespace standin::klondike_rules
