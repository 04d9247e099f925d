#pragma once

#include <cstdint>
#include <string>

// Odds are moneylines: 150 wins 150 coins for a stake of 100, and -110 wins 100 for a stake of 110.
namespace bet_zone {

// The ways to write odds, in the order of the account center's choices.
enum class OddsFormat { Moneyline, Decimal, Fractional };

double getNetCoinsWon(double line, double bet);
inline double getGrossCoinsWon(double line, double bet) {
  return bet + getNetCoinsWon(line, bet);
}

// Odds as they are shown: +150, 2.5 or 3/2.
std::string getBetString(double line, OddsFormat format);

// What may still be staked on a question that allows this share of the balance.
double maxBetAmount(double coinBalance, double maxBetRatio, double coinsBetSoFar);

}  // namespace bet_zone
