#pragma once

#include <array>

#include "base/Object.h"
#include "games/quimble/model/Messages.h"

namespace quimble {

// The rules that client and server share.
constexpr int32_t kSide = 5, kCells = kSide * kSide;
constexpr int32_t kAmountMost = 5;
constexpr int32_t kEnergyForUfo = 3;
constexpr int32_t kDtickInView = 6000;  // how long a tile on the band can be seen

// The place of a cell: its column and row, both from 1.
struct CellPoint {
  int32_t x = 1, y = 1;
  int32_t index() const { return (y - 1) * kSide + x - 1; }
  bool operator==(const CellPoint&) const = default;
};

struct PreGameCardSelectorFruitVO {
  int32_t fruitID = 0, fruitAmount = 0, energy = 0;
};
// The tiles on a card, row by row.
using CardFruits = std::array<PreGameCardSelectorFruitVO, kCells>;

struct BoardCellVO {
  int32_t row = 0, col = 0;
  int32_t fruit = 0, fruitAmount = 0, energy = 0;
  std::vector<int32_t> paylines;
};

struct PaylineVO {
  int32_t index = 0, row = 0;
  std::string id;
  std::vector<CellPoint> position;
};

struct PlayerVO {
  int32_t userid = 0;
  int32_t lines = 0, daubs = 0;
  bool ready = false, playing = false;
};
// Reads players, one from each item. Items without an id are left out.
std::vector<PlayerVO> playersOf(const MultiplayerMessage& message);

class BoardConfig : public virtual Object {
 public:
  static constexpr int32_t rows = kSide, cols = kSide;

  BoardConfig();

  // Sets the lines that pay. Each text is "id-x_y,x_y,…".
  void setPaylines(const std::vector<std::string>& list);
  void setFruits(const CardFruits& fruits);
  bool fEmpty() const { return cells[0].fruitAmount == 0; }

  std::array<BoardCellVO, kCells> cells;
  std::vector<PaylineVO> paylines;
};

// The contents of a "Board" message.
struct BoardMessage {
  // Reads a board; none if it doesn't have the right size.
  static std::optional<BoardMessage> read(const MultiplayerMessage& message);

  CardFruits fruits;
  std::vector<std::string> paylines;
  int32_t cardIndex = 0;
};

}  // namespace quimble
