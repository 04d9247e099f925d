/*
 * Holds the fixed tables of bonuses and jackpots and turns them, together with the milestones,
 * into coins for a given stake. Action codes are turned into their enum here, and the jackpots are
 * defined as rows that can be found by their code.
 */
#include "games/dodadu/model/Tables.h"

#include <cmath>

namespace dodadu {
namespace tables_cpp {

// The bonuses, in the order of KcoinBonus.
constexpr Bonus kCoinBonuses[] = {
    {"qy.dodadu.bonus.clear", "qy.dodadu.bonus.clear.text", 0.1},
    {"qy.dodadu.bonus.bust", "qy.dodadu.bonus.bust.text", 0.2},
    {"qy.dodadu.bonus.rolls", "qy.dodadu.bonus.rolls.text", 0.2},
    {"qy.dodadu.bonus.dodadu", "qy.dodadu.bonus.dodadu.text", 0.2},
    {"qy.dodadu.bonus.six", "qy.dodadu.bonus.six.text", 0.2},
};

}  // namespace tables_cpp

// The arguments after name fill mega: its name, its description and how many stakes it pays.
#define JACKPOT(row, dbValue, name, ...) const KwatusiJackpot KwatusiJackpot::row{dbValue, name, {__VA_ARGS__}};
JACKPOT(Dodadu, 1, "qy.dodadu.jackpot.dodadu", "qy.dodadu.jackpot.dodadu", "qy.dodadu.jackpot.dodadu", 0)
JACKPOT(DoubleDodadu, 2, "qy.dodadu.jackpot.double_dodadu", "qy.dodadu.jackpot.double_dodadu",
        "qy.dodadu.jackpot.double_dodadu.text", 100)
JACKPOT(DoubleThreeOfAKind, 3, "qy.dodadu.jackpot.triples", "qy.dodadu.jackpot.triples.mega",
        "qy.dodadu.jackpot.triples.text", 100)
JACKPOT(FiveOfAKind, 4, "qy.dodadu.jackpot.five", "qy.dodadu.jackpot.five.mega", "qy.dodadu.jackpot.five.text", 100)
JACKPOT(SixOfAKind, 5, "qy.dodadu.jackpot.six", "qy.dodadu.jackpot.six.mega", "qy.dodadu.jackpot.six.text", 250)
JACKPOT(DoubleClear, 6, "qy.dodadu.jackpot.double_clear", "qy.dodadu.jackpot.double_clear",
        "qy.dodadu.jackpot.double_clear.text", 100)
JACKPOT(TripleClear, 7, "qy.dodadu.jackpot.triple_clear", "qy.dodadu.jackpot.triple_clear",
        "qy.dodadu.jackpot.triple_clear.text", 100)
JACKPOT(AllThreeOfAKinds, 8, "qy.dodadu.jackpot.all_triples", "qy.dodadu.jackpot.all_triples.mega",
        "qy.dodadu.jackpot.all_triples.text", 500)
#undef JACKPOT

KwatusiGameAction gameActionFromCode(int32_t code) {
  // BankAndEndRound has to stay the last value for this check to hold; a code of 4 becomes
  // Unknown.
  bool fKnown = code >= 0 && code <= int32_t(KwatusiGameAction::BankAndEndRound);
  return fKnown ? KwatusiGameAction(code) : KwatusiGameAction::Unknown;
}

int64_t Bonus::coinsAt(int64_t bet) const {
  // 0.1 and 0.2 aren't exact in binary, so the product is rounded; cutting it off could lose a
  // coin.
  return std::llround(double(bet) * multiple);
}

std::span<const Bonus> coinBonuses() {
  return tables_cpp::kCoinBonuses;
}

const Bonus& bonusOf(KcoinBonus kbonus) {
  // A new KcoinBonus needs a row at the same place in the table, since its value is the index.
  return tables_cpp::kCoinBonuses[int(kbonus)];
}

int64_t getPayoutForScore(int32_t score, int64_t bet) {
  double multiple = 0;
  for (const Milestone& milestone : PAYOUTS) {
    // The milestones ascend, so the last one reached wins: 7600 points pass those up to 7500 and
    // pay 5 stakes. Below 3000 nothing is paid.
    if (milestone.points <= score) multiple = milestone.multiple;
  }
  return int64_t(double(bet) * multiple);
}

}  // namespace dodadu
