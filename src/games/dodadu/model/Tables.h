#pragma once

#include <span>

#include "core/data_structures/Kenum.h"

namespace dodadu {

using namespace core;

constexpr int TOTAL_NUM_ROUNDS = 5, NUM_DICE = 6;

// What a player does with a roll. The values are those of the protocol.
enum class KwatusiGameAction : int32_t { Unknown = 0, StartRound = 1, BankAndRoll = 2, BankAndEndRound = 3 };
KwatusiGameAction gameActionFromCode(int32_t code);

enum class KwatusiUIState : int32_t {
  ReadyForNewGame = 1,
  RollingWaitingForServer,
  Rolling,
  SelectingHolds,
  Busted,
  Dodadu,
  EndingRoundWaitingForServer,
  ReadyForNextRound,
  GameOver,
};

// A feat that pays coins besides the points, as the rules describe it.
struct Bonus {
  int64_t coinsAt(int64_t bet) const;

  std::string_view name, description;  // the keys of these texts
  double multiple;                     // how many stakes it pays
};

enum class KcoinBonus { Clear, SixDiceBust, TenRolls, Dodadu, SixInOne };
std::span<const Bonus> coinBonuses();
const Bonus& bonusOf(KcoinBonus kbonus);

// A jackpot that a table may play for. The player knows it as the mega bonus.
class KwatusiJackpot : public TableRow<KwatusiJackpot, int32_t> {
 public:
  static const KwatusiJackpot Dodadu, DoubleDodadu, DoubleThreeOfAKind, FiveOfAKind, SixOfAKind, DoubleClear,
      TripleClear, AllThreeOfAKinds;
  // Finds a jackpot by its code; none for an unknown one.
  static const KwatusiJackpot* fromCode(int32_t code) { return find(code); }

  int32_t dbValue() const { return valueBase(); }
  const std::string_view name;  // its key
  // What the jackpot asks for, and what it pays. A jackpot that pays nothing is never played for.
  const Bonus mega;

 private:
  KwatusiJackpot(int32_t dbValue, std::string_view name, const Bonus& mega)
      : TableRow(dbValue), name(name), mega(mega) {}
};

// The stakes to choose from, for each bet size that a room can have.
constexpr int32_t BET_RANGES[3][4] = {{1000, 5000, 10'000, 50'000},
                                      {100'000, 500'000, 1'000'000, 5'000'000},
                                      {10'000'000, 50'000'000, 100'000'000, 500'000'000}};

struct Milestone {
  int32_t points;
  double multiple;  // how many stakes it pays
};
constexpr Milestone PAYOUTS[] = {{3000, 0.5}, {4000, 1},  {6000, 2},  {7000, 4},
                                 {7500, 5},   {8000, 10}, {9000, 20}, {10'000, 40}};

// What a game pays that ends with so many banked points.
int64_t getPayoutForScore(int32_t score, int64_t bet);

}  // namespace dodadu
