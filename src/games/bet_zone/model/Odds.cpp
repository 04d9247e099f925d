/*
 * Calculates wins, stake limits and the written forms of odds, all from plain numbers and without
 * any state.
 */
#include "games/bet_zone/model/Odds.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "base/Error.h"
#include "core/helpers/HelperNumber.h"

namespace bet_zone {

using namespace gamekit;

double getNetCoinsWon(double line, double bet) {
  // Zero belongs to the first branch, which keeps it out of the division; it wins nothing. A stake
  // of 55 at -110 wins 50.
  return HelperNumber::round(line >= 0 ? bet * line / 100 : bet * 100 / -line);
}

std::string getBetString(double line, OddsFormat format) {
  if (format == OddsFormat::Moneyline) return text(line < 0 ? "" : "+", line);
  // Wins are rounded, so a stake of 1000 is used to keep three decimals: -110 gives 1909, hence
  // 1.909.
  if (format == OddsFormat::Decimal) return HelperNumber::format(getGrossCoinsWon(line, 1000) / 1000, 3);
  int64_t won = line >= 0 ? int64_t(line) : 100, staked = line >= 0 ? 100 : int64_t(-line);
  int64_t factor = won == 0 || staked == 0 ? 1 : std::gcd(won, staked);
  return text(won / factor, '/', staked / factor);
}

double maxBetAmount(double coinBalance, double maxBetRatio, double coinsBetSoFar) {
  constexpr double kShareWithoutRatio = 0.03, kCoinsMost = 10'000'000'000;
  if (maxBetRatio == 1) return HelperNumber::round(coinBalance * kShareWithoutRatio);
  // At a balance of 10,000 and a ratio of 0.05, 200 already staked leave 300, and 600 leave 0.
  return std::max(0.0, std::min(HelperNumber::round(coinBalance * maxBetRatio), kCoinsMost) - coinsBetSoFar);
}

}  // namespace bet_zone
