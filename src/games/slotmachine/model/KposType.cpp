/*
 * Turns symbols into the names of their pictures and sounds, and lists the cells of a board that
 * show a given symbol.
 */
#include "games/slotmachine/model/KposType.h"

#include "base/Text.h"

namespace slotmachine {

std::string nameOf(KposType kpos, int rowsMerged) {
  static constexpr const char* kFirst[] = {"scatter", "wild", "jackpot", "bonus", "retention"};
  static constexpr const char* kLast[] = {"ten", "jack", "queen", "king", "ace", "pellora"};
  // The names depend on the order of the enum: C is 2 after A and gives "theme3", King is 3 after
  // Ten and gives "king". A new symbol needs its name at the same place.
  std::string name = fTheme(kpos)         ? text("theme", int(kpos) - int(KposType::A) + 1)
                     : kpos < KposType::A ? kFirst[int(kpos)]
                                          : kLast[int(kpos) - int(KposType::Ten)];
  return rowsMerged > 1 ? text(name, "_", rowsMerged) : name;
}

std::vector<Cell> cellsOf(const Board& board, KposType kpos) {
  std::vector<Cell> rgcell;
  for (int ireel = 0; ireel < std::ssize(board); ++ireel) {
    for (int irow = 0; irow < std::ssize(board[ireel]); ++irow) {
      if (board[ireel][irow] == kpos) rgcell.push_back({ireel, irow});
    }
  }
  return rgcell;
}

}  // namespace slotmachine
