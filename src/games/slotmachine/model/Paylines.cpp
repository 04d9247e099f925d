/*
 * Picks the pay lines of a grid and reads how far a line's symbols match. Each possible line gets
 * a cost from its squared steps; the cheapest is taken again and again, while those that share its
 * first three reels grow dearer. The choice is kept for each pair of rows and count in a map that
 * is not destroyed, so the spans handed out stay valid.
 */
#include "games/slotmachine/model/Paylines.h"

#include <algorithm>
#include <map>
#include <utility>

namespace slotmachine {
namespace paylines_cpp {

struct Path {
  Payline payline;
  int cost;
};

// All possible lines. Reels are centred on each other, so steps are counted in half rows.
std::vector<Path> allPaths(const PerReel& rows) {
  std::vector<Path> paths;
  for (Payline payline{};;) {
    int cost = 0;
    for (int i = 1; i < kReels; ++i) {
      // From row 1 of 3 to row 1 of 4 the step is (2 - 4) - (2 - 3) = -1, half a row up.
      int step = (2 * payline[i] - rows[i]) - (2 * payline[i - 1] - rows[i - 1]);
      cost += step * step;
    }
    paths.push_back({payline, cost});
    int i = kReels - 1;
    // Counts like an odometer, the last reel fastest; once each reel has wrapped to 0, i is -1.
    // Each reel needs at least one row.
    for (; i >= 0 && ++payline[i] == rows[i]; --i) payline[i] = 0;
    if (i < 0) return paths;
  }
}

std::vector<Payline> choose(const PerReel& rows, int count) {
  constexpr int kCostSameStart = 8;  // as much as two steps of a row
  std::vector<Path> paths = allPaths(rows);
  std::vector<Payline> chosen;
  while (std::ssize(chosen) < count && !paths.empty()) {
    // Of equal costs the first in counting order wins, so the ids of lines are the same in each
    // run.
    auto best = std::ranges::min_element(paths, {}, &Path::cost);
    const Payline& payline = chosen.emplace_back(best->payline);
    paths.erase(best);
    for (Path& path : paths) {
      if (std::equal(payline.begin(), payline.begin() + 3, path.payline.begin())) path.cost += kCostSameStart;
    }
  }
  return chosen;
}

}  // namespace paylines_cpp

std::span<const Payline> paylinesOf(const PerReel& rows, int count) {
  static auto& known = *new std::map<std::pair<PerReel, int>, std::vector<Payline>>;
  auto [found, fNew] = known.try_emplace({rows, count});
  if (fNew) found->second = paylines_cpp::choose(rows, count);
  return found->second;
}

Match matchOf(const Board& board, const Payline& payline) {
  Match match{board[0][payline[0]], 1};
  for (; match.creel < kReels; ++match.creel) {
    KposType kpos = board[match.creel][payline[match.creel]];
    // A wild start takes the kind of the first card or theme symbol: Wild, Ace, Wild counts as Ace
    // on three reels.
    if (match.kpos == KposType::Wild && (fTheme(kpos) || fCard(kpos))) match.kpos = kpos;
    if (kpos != match.kpos && !(kpos == KposType::Wild && (fTheme(match.kpos) || fCard(match.kpos)))) break;
  }
  return match;
}

}  // namespace slotmachine
