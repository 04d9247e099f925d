#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace slotmachine {
using namespace core;

// The symbols of the reels, by the numbers that the server knows. A to L are a machine's own, Pellora is the mascot.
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

// Of its pictures and its sound: "wild", "theme3". With rows, of a piece that has merged to that height: "theme3_2".
std::string nameOf(KposType kpos, int rowsMerged = 0);

// What a set of reels shows: reel by reel, from top to bottom.
using Column = std::vector<KposType>;
using Board = std::vector<Column>;

struct Cell {
  int ireel = 0, irow = 0;
  friend bool operator==(const Cell&, const Cell&) = default;
};

std::vector<Cell> cellsOf(const Board& board, KposType kpos);

}  // namespace slotmachine
