#include "games/dodadu/model/Tables.h"

#include <cmath>

namespace dodadu {
namespace tables_cpp {

// The bonuses, in the order of KcoinBonus.
constexpr Bonus kCoinBonuses[] = {
    {"1x Clear", "Score all six dice over the course of a round", 0.1},
    {"6-dice Bust", "Bust when rolling all six dice.", 0.2},
    {"10-roll Streak", "Roll ten times in a single Round", 0.2},
    {"Dodadu!", "Get a Dodadu. Plain and simple", 0.2},
    {"Six in One", "Score all six dice (no Dodadu) in a single roll", 0.2},
};

}  // namespace tables_cpp

#define JACKPOT(row, dbValue, name, ...) const KwatusiJackpot KwatusiJackpot::row{dbValue, name, {__VA_ARGS__}};
JACKPOT(Dodadu, 1, "Dodadu", "Dodadu", "Dodadu", 0)
JACKPOT(DoubleDodadu, 2, "Double Dodadu", "Double Dodadu", "Score two Dodadus in the same round", 100)
JACKPOT(DoubleThreeOfAKind, 3, "Triple Triple", "Double 3-of-a-kind", "Score two 3-of-a-kinds in one roll", 100)
JACKPOT(FiveOfAKind, 4, "Five of a Kind", "5-of-a-kind", "Roll 5 dice of the same value in one roll", 100)
JACKPOT(SixOfAKind, 5, "Six of a Kind", "6-of-a-kind", "Roll 6 dice of the same value in one roll", 250)
JACKPOT(DoubleClear, 6, "Double Clear", "Double Clear", "Clear twice in one round", 100)
JACKPOT(TripleClear, 7, "Triple Clear", "Triple Clear", "Clear three times in one round", 100)
JACKPOT(AllThreeOfAKinds, 8, "All Three of a Kinds", "3-of-a-kind Sweep",
        "Score all six different 3-of-a-kinds in one round", 500)
#undef JACKPOT

KwatusiGameAction gameActionFromCode(int32_t code) {
  bool fKnown = code >= 0 && code <= int32_t(KwatusiGameAction::BankAndEndRound);
  return fKnown ? KwatusiGameAction(code) : KwatusiGameAction::Unknown;
}

int64_t Bonus::coinsAt(int64_t bet) const {
  return std::llround(double(bet) * multiple);
}

std::span<const Bonus> coinBonuses() {
  return tables_cpp::kCoinBonuses;
}

const Bonus& bonusOf(KcoinBonus kbonus) {
  return tables_cpp::kCoinBonuses[int(kbonus)];
}

int64_t getPayoutForScore(int32_t score, int64_t bet) {
  double multiple = 0;
  for (const Milestone& milestone : PAYOUTS) {
    if (milestone.points <= score) multiple = milestone.multiple;
  }
  return int64_t(double(bet) * multiple);
}

}  // namespace dodadu
