#pragma once

#include <array>
#include <span>

#include "games/quimble/model/Board.h"
#include "standin/Random.h"

// The rules for cards, the band and daubing. They know no players.
namespace standin::islands {

using quimble::kCells;
using quimble::kSide;

constexpr int32_t kFruits = 8, kTiles = kFruits * quimble::kAmountMost, kTilesOfBand = 24;

struct Island {
  const char* mascot;
  std::array<int32_t, kFruits> fruits;
  std::array<int32_t, 4> bets;
};
// The islands by their numbers. The tutorial has number 0, and is played on the first one.
constexpr Island kIslands[] = {
    {"normal", {1, 2, 3, 4, 5, 6, 7, 8}, {}},
    {"normal", {1, 2, 3, 4, 5, 6, 7, 8}, {500, 1000, 2500, 5000}},
    {"captain", {2, 3, 4, 6, 7, 9, 10, 11}, {5000, 10'000, 25'000, 50'000}},
    {"queen", {1, 3, 5, 8, 9, 10, 11, 12}, {50'000, 100'000, 250'000, 500'000}},
};
constexpr int32_t kIslandLast = std::size(kIslands) - 1;

// A tile as a number from 0. It stands for one of the island's fruits, and an amount.
using Tile = int32_t;
constexpr int32_t fruitOf(Tile tile, const Island& island) {
  return island.fruits[tile / quimble::kAmountMost];
}
constexpr int32_t amountOf(Tile tile) {
  return tile % quimble::kAmountMost + 1;
}

// A line that pays, by its cells. There are the rows, the columns and the two diagonals.
using Line = std::array<int32_t, kSide>;
std::span<const Line> lines();

struct Card {
  static Card deal(Random& random);
  // The cell with a tile; -1 if the card hasn't got it.
  int32_t cellOf(Tile tile) const;
  quimble::MessageVO toMessage(const Island& island, int32_t index) const;

  // The card's tiles, row by row.
  std::array<Tile, kCells> tiles{};
  std::array<int32_t, kCells> energy{};
};

std::vector<Tile> dealBand(Random& random);
// A band that begins with the tiles of these cells. The tiles after them can't complete a further line by themselves.
std::vector<Tile> stackBand(const Card& card, const std::vector<int32_t>& cellsFirst);

// What has happened to a card during a round.
struct Marks {
  struct Daubed {
    int32_t icellUfo = -1;
    std::vector<int32_t> linesFilled;
  };
  // Daubs a cell, which must be open. If that fills the energy meter, the UFO daubs another.
  Daubed daub(const Card& card, int32_t icell, Random& random);

  std::array<bool, kCells> daubed{};
  int32_t energy = 0, cline = 0, cdaub = 0;
  // Cells that the UFO leaves alone.
  std::vector<int32_t> cellsSpared;

 private:
  void mark(int32_t icell, Daubed& result);
};

}  // namespace standin::islands
