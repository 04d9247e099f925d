#pragma once

#include <array>
#include <span>

#include "games/quimble/model/Board.h"
#include "standin/Random.h"

// Cards, the band and daubing, for nobody in particular.
namespace standin::islands {

using quimble::kCells;
using quimble::kSide;

constexpr int32_t kFruits = 8, kTiles = kFruits * quimble::kAmountMost, kTilesOfBand = 24;

struct Island {
  const char* mascot;
  std::array<int32_t, kFruits> fruits;
  std::array<int32_t, 4> bets;
};
// By their numbers. The tutorial, 0, is played on the first.
constexpr Island kIslands[] = {
    {"normal", {1, 2, 3, 4, 5, 6, 7, 8}, {}},
    {"normal", {1, 2, 3, 4, 5, 6, 7, 8}, {500, 1000, 2500, 5000}},
    {"captain", {2, 3, 4, 6, 7, 9, 10, 11}, {5000, 10'000, 25'000, 50'000}},
    {"queen", {1, 3, 5, 8, 9, 10, 11, 12}, {50'000, 100'000, 250'000, 500'000}},
};
constexpr int32_t kIslandLast = std::size(kIslands) - 1;

// From 0: a fruit's place among the island's, and an amount.
using Tile = int32_t;
constexpr int32_t fruitOf(Tile tile, const Island& island) {
  return island.fruits[tile / quimble::kAmountMost];
}
constexpr int32_t amountOf(Tile tile) {
  return tile % quimble::kAmountMost + 1;
}

// The rows, the columns and the two diagonals, by their cells.
using Line = std::array<int32_t, kSide>;
std::span<const Line> lines();

struct Card {
  static Card deal(Random& random);
  // -1 for a tile that it lacks.
  int32_t cellOf(Tile tile) const;
  quimble::MessageVO toMessage(const Island& island, int32_t index) const;

  // Row by row.
  std::array<Tile, kCells> tiles{};
  std::array<int32_t, kCells> energy{};
};

std::vector<Tile> dealBand(Random& random);
// These cells of the card come first. Behind them come none that could fill a further line by themselves.
std::vector<Tile> stackBand(const Card& card, const std::vector<int32_t>& cellsFirst);

// What has become of a card in a round.
struct Marks {
  struct Daubed {
    int32_t icellUfo = -1;
    std::vector<int32_t> linesFilled;
  };
  // An open cell; the UFO follows if that fills the meter.
  Daubed daub(const Card& card, int32_t icell, Random& random);

  std::array<bool, kCells> daubed{};
  int32_t energy = 0, cline = 0, cdaub = 0;
  // Of these the UFO takes none.
  std::vector<int32_t> cellsSpared;

 private:
  void mark(int32_t icell, Daubed& result);
};

}  // namespace standin::islands
