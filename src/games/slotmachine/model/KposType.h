#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace slotmachine {
using namespace core;

// The symbols of the reels, by the server's numbers. A to L are a machine's own; Pellora is the mascot.
// clang-format off
enum class KposType : uint8_t {
  Scatter, Wild, Jackpot, BonusGame, Retention,
  A, B, C, D, E, F, G, H, I, J, K, L,
  Ten, Jack, Queen, King, Ace,
  Pellora,
};
// clang-format on
constexpr int kCountKposType = int(KposType::Pellora) + 1;

constexpr bool fTheme(KposType kpos) {
  return kpos >= KposType::A && kpos <= KposType::L;
}
constexpr bool fCard(KposType kpos) {
  return kpos >= KposType::Ten && kpos <= KposType::Ace;
}

// The name that a symbol's pictures and sound have: "wild", "theme3". With `rowsMerged` it is that of a merged piece of
// this height: "theme3_2".
std::string nameOf(KposType kpos, int rowsMerged = 0);

// The symbols that a set of reels shows: reel by reel, from top to bottom.
using Column = std::vector<KposType>;
using Board = std::vector<Column>;

struct Cell {
  int ireel = 0, irow = 0;
  friend bool operator==(const Cell&, const Cell&) = default;
};

std::vector<Cell> cellsOf(const Board& board, KposType kpos);

}  // namespace slotmachine
