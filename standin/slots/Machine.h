#pragma once

#include "standin/Stored.h"
#include "standin/slots/Dealer.h"

namespace standin {

// The points that a player has collected at a machine. When there are enough, they start a bonus game, which pays
// according to the bets that have earned them.
struct Meter {
  int32_t points = 0;
  double betPerLine = 0;  // the mean bet of all points
  STORED(points, betPerLine)

  void add(int32_t cpoint, int64_t bet);
};

// The rules of a slot machine: how often its features come, and what they and its lines pay. All together returns about
// 94 % of the bets, and up to 1 % more with a special of the day. The class knows no player and books nothing.
class Machine {
 public:
  explicit Machine(const ConfigSlotMachine& config);
  // The machine of a game, whose pay table is only made once.
  static const Machine& fromGameid(int32_t gameid);

  const ConfigSlotMachine& config;
  const Paytable paytable;

  // What a paid spin must bring, if the machine has it.
  enum class Luck { Plain, FreeSpins, Bonus, Pellora, Transfer, Progressive };
  struct Stake {
    int64_t betPerLine;
    int64_t coinsProgressive = 0;  // in addition to its line's pay; 0 unless the bet is the highest
    bool fFindPellora = false, fBonusSpins = false;
  };
  Luck drawLuck(Random& random, const Stake& stake) const;
  // Plays a paid spin, and the free spins that it wins.
  std::vector<DataSpinResult> play(Random& random, const Stake& stake, Luck luck) const;
  // Everything that a random spin brings, with its free spins and bonus games.
  int64_t coinsOfSpin(Random& random, const Stake& stake, Meter* meter = nullptr) const;

  struct Bonus {
    std::vector<int32_t> prizes;
    int32_t multiplier = 1;
    int64_t coins() const;  // without the multiplier
  };
  Bonus playBonus(Random& random, int64_t betPerLine, slotmachine::KbonusGameAction action) const;
  // All prizes that bonus games can have, in bets per line.
  static constexpr int32_t kBins[] = {300, 100, 50, 25, 20, 25, 50, 100, 300};

  // Plays so many spins with their games, and returns what they pay as a share of the bets. The player bets more when
  // the meter is nearly full.
  double tryOut(Random& random, int32_t cspin, Stake stake) const;

 private:
  DataSpinResult deal(Random& random, int64_t betPerLine, Luck luck, bool fFree) const;
};

}  // namespace standin
