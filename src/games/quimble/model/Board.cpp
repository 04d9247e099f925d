/*
 * Turns the text of a board message into tiles, energy and lines, and fills the model of a card
 * with them. BoardMessage::read gives nothing if a part it needs is malformed, so its caller gets
 * a whole board or none. BoardConfig links lines and cells both ways: a line lists its points, and
 * a cell lists the indexes of its lines. Points count from 1, rows and columns of cells from 0.
 */
#include "games/quimble/model/Board.h"

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"

namespace quimble {
namespace board_cpp {

using core::HelperString;

// Reads cells from a text such as "1_1,2_2". Empty if any of them is outside the board.
std::vector<CellPoint> pointsOf(std::string_view st) {
  auto fInside = [](int32_t n) { return n >= 1 && n <= kSide; };
  std::vector<CellPoint> points;
  for (std::string_view piece : HelperString::split(st, ',')) {
    std::vector<int32_t> xy = wholesOf(piece, '_');
    if (xy.size() != 2 || !fInside(xy[0]) || !fInside(xy[1])) return {};
    points.push_back({xy[0], xy[1]});
  }
  return points;
}

// "7-1_1,2_2" gives the two points after the dash. Without a dash there are none.
std::vector<CellPoint> pointsOfPayline(std::string_view st) {
  std::size_t dash = st.find('-');
  return dash == st.npos ? std::vector<CellPoint>() : pointsOf(st.substr(dash + 1));
}

// Reads the tiles of a card. They are sent column by column.
bool readFruits(std::string_view payload, CardFruits& fruits) {
  std::vector<std::string_view> pieces = HelperString::split(payload, ',');
  if (pieces.size() != fruits.size()) return false;
  for (int32_t i = 0; i < kCells; ++i) {
    std::vector<int32_t> pair = wholesOf(pieces[i], '-');
    // An amount of 0 has to be refused, since BoardConfig::fEmpty takes it as a card without
    // tiles.
    if (pair.size() != 2 || pair[1] < 1 || pair[1] > kAmountMost) return false;
    // Turns columns into rows. Piece 7 is the third tile of the second column, so it goes to 7 % 5
    // * 5 + 7 / 5 = 11, which is row 2, column 1 from 0.
    fruits[i % kSide * kSide + i / kSide] = {pair[0], pair[1]};
  }
  return true;
}

bool readEnergy(std::string_view payload, CardFruits& fruits) {
  int32_t level = 0;
  for (std::string_view group : HelperString::split(payload, '*')) {
    ++level;
    std::vector<CellPoint> points = pointsOf(group);
    // An empty group is accepted and still uses up its level. A cell named in two groups keeps the
    // higher level.
    if (points.empty() && !group.empty()) return false;
    for (CellPoint point : points) fruits[point.index()].energy = level;
  }
  return true;
}

}  // namespace board_cpp

std::vector<PlayerVO> playersOf(const MultiplayerMessage& message) {
  std::vector<PlayerVO> players;
  for (const std::string& item : message.content) {
    KeyValues keys(item);
    // A missing id reads as -1, so it is skipped here just like 0.
    if (keys.whole("User") <= 0) continue;
    players.push_back({keys.whole("User"), keys.whole("Lines", 0, kCells, 0), keys.whole("Daubs", 0, kCells, 0),
                       keys["Ready"] == "1", keys["Playing"] == "1"});
  }
  return players;
}

BoardConfig::BoardConfig() {
  // The same order as CellPoint::index: the point 3_2 has index 7, and cell 7 gets row 1 and col
  // 2.
  for (int32_t i = 0; i < kCells; ++i) {
    cells[i].row = i / cols;
    cells[i].col = i % cols;
  }
}

void BoardConfig::setPaylines(const std::vector<std::string>& list) {
  paylines.clear();
  // The cells hold indexes into the old list, so they have to be emptied together with it.
  for (BoardCellVO& cell : cells) cell.paylines.clear();
  for (const std::string& st : list) {
    auto index = int32_t(paylines.size());
    paylines.push_back({index, index, st.substr(0, st.find('-')), board_cpp::pointsOfPayline(st)});
    for (CellPoint point : paylines.back().position) cells[point.index()].paylines.push_back(index);
  }
}

void BoardConfig::setFruits(const CardFruits& fruits) {
  for (BoardCellVO& cell : cells) {
    const PreGameCardSelectorFruitVO& fruit = fruits[cell.row * rows + cell.col];
    cell.fruit = fruit.fruitID;
    cell.fruitAmount = fruit.fruitAmount;
    cell.energy = fruit.energy;
  }
}

std::optional<BoardMessage> BoardMessage::read(const MultiplayerMessage& message) {
  using namespace board_cpp;
  auto stFruits = message.payload(0), stPaylines = message.payload(2), stEnergy = message.payload(3);
  std::optional<int32_t> cardIndex = core::HelperNumber::parseWhole(message.payload(6).value_or(""));
  if (!stFruits || !stPaylines || !stEnergy || !cardIndex) return {};

  BoardMessage board;
  board.cardIndex = *cardIndex;
  // The tiles must come first: readFruits overwrites whole entries, which resets their energy to
  // 0.
  if (!readFruits(*stFruits, board.fruits) || !readEnergy(*stEnergy, board.fruits)) return {};
  for (std::string_view payline : HelperString::split(*stPaylines, '*')) {
    if (pointsOfPayline(payline).empty()) return {};
    board.paylines.emplace_back(payline);
  }
  return board;
}

}  // namespace quimble
