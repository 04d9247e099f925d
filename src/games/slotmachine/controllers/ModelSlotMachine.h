#pragma once

#include <deque>

#include "games/slotmachine/SlotSounds.h"
#include "games/slotmachine/server/SreqSlotMachine.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {

// How a machine stands. `SlotMachine` writes it and tells `ViewSlotMachine` when to look.
struct ModelSlotMachine {
  ModelSlotMachine(const ConfigSlotMachine& config, Tourney* tourney);
  ~ModelSlotMachine();

  const ConfigSlotMachine& config;
  // With one the player bets its credits, and wins score.
  const Ref<Tourney> tourney;
  const Ref<SlotSounds> sounds;

  std::vector<int32_t> bets;  // per line, rising; none until the server has told
  int betIndex = 0;
  Paytable paytable;
  double currentProgressive = 0;
  int retentionPoints = 0;

  bool enabled = false;  // the controls take presses: nothing else is going on
  bool autoSpinEnabled = false;
  int64_t autoSpinsLeft = 0;  // none until its first spin

  std::deque<DataSpinResult> resultQueue;  // the free spins that are still to come
  DataSpinResult currentResult;
  DataPayout totalWinnings;  // of the paid spin and all that came of it, as far as it was shown
  bool fInFreeSpins = false;
  int winStreak = 0;

  // Today's specials.
  bool fIsFindPelloraDay = false, fBonusSpinsEnabled = false;
  // For developers.
  int32_t debugPlays = 0;
  std::string debugResult;

  void setDetails(const SretvalGetSlotMachineDetails& details);
  int32_t betPerLine() const { return bets.empty() ? 0 : bets[betIndex]; }
  double totalBet() const { return double(betPerLine()) * config.numPaylines; }
  bool isMaxBet() const { return betIndex + 1 == std::ssize(bets); }
  double getBigWin() const { return 15 * totalBet(); }

  // The player's coins, or his credits.
  double bank() const;
  const Kcurrency* kcurrencyBet() const;
  const Kcurrency* kcurrencyWon() const;
  bool canAffordBet(double amount) const { return amount <= bank(); }
  bool canBetUp() const;
  // To the first step if he can afford none.
  void lowerBetUntilAffordable();
  bool fRetentionEarned() const;
};

}  // namespace slotmachine
