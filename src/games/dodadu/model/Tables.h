#pragma once

#include <span>

#include "core/data_structures/Kenum.h"

namespace dodadu {

using namespace core;

constexpr int TOTAL_NUM_ROUNDS = 5, NUM_DICE = 6;

// The numbers are those on the wire.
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

// A feat that pays beside the points, as the rules tell of it.
struct Bonus {
  int64_t coinsAt(int64_t bet) const;

  std::string_view name, description;
  double multiple;  // of the stake
};

enum class KcoinBonus { Clear, SixDiceBust, TenRolls, Dodadu, SixInOne };
std::span<const Bonus> coinBonuses();
const Bonus& bonusOf(KcoinBonus kbonus);

// What a table can play for. The player knows it as the mega bonus.
class KwatusiJackpot : public TableRow<KwatusiJackpot, int32_t> {
 public:
  static const KwatusiJackpot Dodadu, DoubleDodadu, DoubleThreeOfAKind, FiveOfAKind, SixOfAKind, DoubleClear,
      TripleClear, AllThreeOfAKinds;
  // None for a code that no row has.
  static const KwatusiJackpot* fromCode(int32_t code) { return find(code); }

  int32_t dbValue() const { return valueBase(); }
  const std::string_view name;
  // What it asks for and pays. A row that pays nothing is never played for.
  const Bonus mega;

 private:
  KwatusiJackpot(int32_t dbValue, std::string_view name, const Bonus& mega)
      : TableRow(dbValue), name(name), mega(mega) {}
};

// The stakes, by the id of the room's bet size.
constexpr int32_t BET_RANGES[3][4] = {{1000, 5000, 10'000, 50'000},
                                      {100'000, 500'000, 1'000'000, 5'000'000},
                                      {10'000'000, 50'000'000, 100'000'000, 500'000'000}};

struct Milestone {
  int32_t points;
  double multiple;  // of the stake
};
constexpr Milestone PAYOUTS[] = {{3000, 0.5}, {4000, 1},  {6000, 2},  {7000, 4},
                                 {7500, 5},   {8000, 10}, {9000, 20}, {10'000, 40}};

// What a game with so many banked points pays.
int64_t getPayoutForScore(int32_t score, int64_t bet);

}  // namespace dodadu
