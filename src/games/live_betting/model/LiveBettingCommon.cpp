#include "games/live_betting/model/LiveBettingCommon.h"

#include <algorithm>
#include <cmath>

namespace live_betting {

double LiveBettingCommon::getMaxBet(double coinBalance, double coinMinBet) {
  double share = coinBalance * MAX_BET_RATIO;
  return share > MAX_TOTAL_BET ? MAX_TOTAL_BET : std::floor(std::max(share, coinMinBet));
}

// The last group may have fewer digits, so that a stake is valid while it is being typed.
std::optional<double> LiveBettingCommon::parseStake(std::string_view st, std::string_view stMark) {
  constexpr int32_t kGroup = 3;
  bool fHasMark = st.find(stMark) != st.npos, fFirstGroup = true;
  double coins = 0;
  int32_t cdigit = 0;
  while (!st.empty()) {
    if (st.starts_with(stMark)) {
      if (fFirstGroup ? cdigit == 0 : cdigit != kGroup) return std::nullopt;
      fFirstGroup = false;
      cdigit = 0;
      st.remove_prefix(stMark.size());
    } else {
      if (!fDigit(st[0]) || (++cdigit > kGroup && fHasMark)) return std::nullopt;
      coins = coins * 10 + (st[0] - '0');
      st.remove_prefix(1);
    }
  }
  return coins;
}

// Counts in whole thousandths, as the server does.
double Terms::coinsWon(double coinBet) const {
  return coinBet + std::floor(coinBet * std::round(pctPayout * 1000) / 1000);
}

}  // namespace live_betting
