/*
 * Adds up what a spin wins and fits a result to the machine that has to show it. fitTo() replaces
 * unusable boards and drops entries that can't be drawn, but turns the amount of a dropped line
 * into a scatter win without cells. That keeps the sum of winnings() the same before and after.
 */
#include "games/slotmachine/model/DataSpinResult.h"

#include <algorithm>
#include <numeric>

namespace slotmachine {

double DataPayout::getTotal() const {
  // The start value has to be a double: with an integer 0 the sum would lose its fractions at each
  // step.
  return std::accumulate(std::begin(m_values), std::end(m_values), 0.);
}

DataPayout& DataPayout::operator+=(const DataPayout& other) {
  for (int i = 0; i < kCountKpayoutType; ++i) m_values[i] += other.m_values[i];
  return *this;
}

DataSpinResult DataSpinResult::placeholder(const ConfigSlotMachine& config) {
  Board board;
  for (int rows : config.numVisiblePositions) board.emplace_back(rows, KposType::Ten);
  return {.boards = std::vector<Board>(config.numReelSets, board)};
}

DataPayout DataSpinResult::winnings() const {
  DataPayout sum;
  for (const DataPayline& payline : winningPaylines) sum += payline.winnings;
  for (const DataScatter& scatter : winningScatters) sum += scatter.winnings;
  return sum;
}

std::string DataSpinResult::fitTo(const ConfigSlotMachine& config) {
  auto fKnown = [&](KposType kpos) { return config.find(kpos) != nullptr; };
  auto fFits = [&](const Board& board) {
    return std::ranges::equal(board, config.numVisiblePositions, [&](const Column& column, int rows) {
      return std::ssize(column) == rows && std::ranges::all_of(column, fKnown);
    });
  };
  std::string stFaults;
  bool fBoards = std::ssize(boards) == config.numReelSets && std::ranges::all_of(boards, fFits);
  if (!fBoards) {
    stFaults += " a board of the wrong size or with unknown symbols;";
    boards = placeholder(config).boards;
  }
  auto cline = std::erase_if(winningPaylines, [&](const DataPayline& line) {
    // Once the boards are replaced, no line is shown, as the tens wouldn't match it. Ids count
    // through all sets: with 50 lines, 0 to 49 are valid.
    bool fShown = fBoards && line.id >= 0 && line.id < config.numPaylines && line.patternLength > 0 &&
                  line.patternLength <= kReels && (!line.slotPos || fKnown(*line.slotPos));
    if (!fShown) winningScatters.push_back({{}, line.winnings});
    return !fShown;
  });
  // With replaced boards all lines go, and that fault is already noted.
  if (cline && fBoards) stFaults += " a line that doesn't exist;";
  for (DataScatter& scatter : winningScatters) {
    auto fOutside = [&](Cell cell) {
      return cell.ireel >= kReels || cell.irow >= config.numVisiblePositions[cell.ireel];
    };
    // Only cells are removed. The scatter stays with its winnings, even if no cell is left.
    if (std::erase_if(scatter.positions, fOutside)) stFaults += " a cell that doesn't exist;";
  }
  auto fNowhere = [&](const DataTransferringReel& transfer) {
    // Set 0 is where the wild reel comes from, so a target starts at 1, and a machine with a
    // single set has none.
    return transfer.ireel < 0 || transfer.ireel >= kReels || transfer.isetTo < 1 ||
           transfer.isetTo >= config.numReelSets || !config.hasWildReel();
  };
  if (std::erase_if(transferringReels, fNowhere)) stFaults += " a reel that transfers to nowhere;";
  return stFaults;
}

}  // namespace slotmachine
