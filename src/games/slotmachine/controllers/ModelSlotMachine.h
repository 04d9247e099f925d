#pragma once

#include <deque>

#include "games/slotmachine/SlotSounds.h"
#include "games/slotmachine/server/SreqSlotMachine.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {

// The state of a machine. `SlotMachine` changes it, and tells `ViewSlotMachine` when to look.
struct ModelSlotMachine {
  ModelSlotMachine(const ConfigSlotMachine& config, Tourney* tourney);
  ~ModelSlotMachine();

  const ConfigSlotMachine& config;
  // The tournament, if there is one. The player then bets its credits, and wins points.
  const Ref<Tourney> tourney;
  const Ref<SlotSounds> sounds;

  std::vector<int32_t> bets;  // per line, the lowest first; empty until the server has named them
  int betIndex = 0;
  Paytable paytable;
  double currentProgressive = 0;
  int retentionPoints = 0;

  bool enabled = false;  // true while nothing else is going on, and the controls can be used
  bool autoSpinEnabled = false;
  int64_t autoSpinsLeft = 0;  // 0 until the first auto-spin has begun

  std::deque<DataSpinResult> resultQueue;  // free spins that are still to be shown
  DataSpinResult currentResult;
  DataPayout totalWinnings;  // the winnings of the paid spin and its free spins, as far as they have been shown
  bool fInFreeSpins = false;
  int winStreak = 0;

  // Today's special offers.
  bool fIsFindPelloraDay = false, fBonusSpinsEnabled = false;
  // Set by developers: the server tries out so many spins, and this is their result.
  int32_t debugPlays = 0;
  std::string debugResult;

  void setDetails(const SretvalGetSlotMachineDetails& details);
  int32_t betPerLine() const { return bets.empty() ? 0 : bets[betIndex]; }
  double totalBet() const { return double(betPerLine()) * config.numPaylines; }
  bool isMaxBet() const { return betIndex + 1 == std::ssize(bets); }
  double getBigWin() const { return 15 * totalBet(); }

  // What the player can bet: his coins, or in a tournament his credits.
  double bank() const;
  const Kcurrency* kcurrencyBet() const;
  const Kcurrency* kcurrencyWon() const;
  bool canAffordBet(double amount) const { return amount <= bank(); }
  bool canBetUp() const;
  // Lowers the bet until the player can afford it, at most to the lowest.
  void lowerBetUntilAffordable();
  bool fRetentionEarned() const;
};

}  // namespace slotmachine
