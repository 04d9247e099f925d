#pragma once

#include "standin/slots/Dealer.h"

namespace standin {

// The rules of one of the slot machines: how often its features come, and what they and its lines pay. Together they
// return about 95 % of the bets; the specials of the day come on top. It knows no player and books nothing.
class Machine {
 public:
  explicit Machine(const ConfigSlotMachine& config);

  const ConfigSlotMachine& config;
  const Paytable paytable;

  // What the paid spin brings, if the machine has that.
  enum class Luck { Plain, FreeSpins, Bonus, Pellora, Transfer, Progressive };
  struct Stake {
    int64_t betPerLine;
    int64_t coinsProgressive = 0;  // 0 below the highest bet
    bool fFindPellora = false, fBonusSpins = false;
  };
  Luck drawLuck(core::PRandom& random, const Stake& stake) const;
  // The paid spin, and the free spins that it wins.
  std::vector<DataSpinResult> play(core::PRandom& random, const Stake& stake, Luck luck) const;

  struct Bonus {
    std::vector<int32_t> prizes;
    int32_t multiplier = 1;
    int64_t coins() const;  // before the multiplier
  };
  Bonus playBonus(core::PRandom& random, int64_t betPerLine, slotmachine::KbonusGameAction action) const;
  // All prizes of bonus games are among these, in bets per line.
  static constexpr int32_t kBins[] = {300, 100, 50, 25, 20, 25, 50, 100, 300};

  // What so many spins and their games return, as a share of the bets.
  double tryOut(core::PRandom& random, int32_t cspin) const;

 private:
  DataSpinResult deal(core::PRandom& random, int64_t betPerLine, Luck luck, bool fFree) const;
};

}  // namespace standin
