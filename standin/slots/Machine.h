#pragma once

#include "standin/Stored.h"
#include "standin/slots/Dealer.h"

namespace standin {

// The points that a player has gathered at a machine, towards a game of their own. It pays by the bets that earned
// them.
struct Meter {
  int32_t points = 0;
  double betPerLine = 0;  // of each, on average
  STORED(points, betPerLine)

  void add(int32_t cpoint, int64_t bet);
};

// The rules of one of the slot machines: how often its features come, and what they and its lines pay. Together they
// return about 95 % of the bets, and with a special of the day up to 3 % more. It knows no player and books nothing.
class Machine {
 public:
  explicit Machine(const ConfigSlotMachine& config);

  const ConfigSlotMachine& config;
  const Paytable paytable;

  // What the paid spin brings, if the machine has that.
  enum class Luck { Plain, FreeSpins, Bonus, Pellora, Transfer, Progressive };
  struct Stake {
    int64_t betPerLine;
    int64_t coinsProgressive = 0;  // on top of what its line pays; 0 below the highest bet
    bool fFindPellora = false, fBonusSpins = false;
  };
  Luck drawLuck(Random& random, const Stake& stake) const;
  // The paid spin, and the free spins that it wins.
  std::vector<DataSpinResult> play(Random& random, const Stake& stake, Luck luck) const;
  // All that a spin brings by chance, with its free spins and its games.
  int64_t coinsOfSpin(Random& random, const Stake& stake, Meter* meter = nullptr) const;

  struct Bonus {
    std::vector<int32_t> prizes;
    int32_t multiplier = 1;
    int64_t coins() const;  // before the multiplier
  };
  Bonus playBonus(Random& random, int64_t betPerLine, slotmachine::KbonusGameAction action) const;
  // All prizes of bonus games are among these, in bets per line.
  static constexpr int32_t kBins[] = {300, 100, 50, 25, 20, 25, 50, 100, 300};

  // What so many spins and their games return, as a share of the bets, to who bets more when the meter is about to pay.
  double tryOut(Random& random, int32_t cspin, Stake stake) const;

 private:
  DataSpinResult deal(Random& random, int64_t betPerLine, Luck luck, bool fFree) const;
};

}  // namespace standin
