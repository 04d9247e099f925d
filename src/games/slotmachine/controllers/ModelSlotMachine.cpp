/*
 * Holds a machine's state and answers what the player can bet. The same questions serve both kinds
 * of play: with a tournament the bank is its credit, without one the player's coins, and the bet
 * is checked against whichever applies.
 */
#include "games/slotmachine/controllers/ModelSlotMachine.h"

#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine {

ModelSlotMachine::ModelSlotMachine(const ConfigSlotMachine& config, Tourney* tourney)
    : config(config), tourney(tourney), sounds(make<SlotSounds>(config)) {}

ModelSlotMachine::~ModelSlotMachine() = default;

void ModelSlotMachine::setDetails(const SretvalGetSlotMachineDetails& details) {
  bets = details.bets;
  paytable = details.paytable;
  currentProgressive = details.progressive;
  retentionPoints = details.retentionPoints;
  if (tourney) {
    tourney->setCredit(details.credit);
    tourney->setScore(details.score);
  }
  // Starts from the highest bet. The tournament's credit has to be set before this, as `bank`
  // reads it. With bets of 1, 5 and 25, 20 paylines and a bank of 150, the totals are 500 and then
  // 100, so the bet becomes 5.
  betIndex = int(bets.size()) - 1;
  lowerBetUntilAffordable();
}

double ModelSlotMachine::bank() const {
  return tourney ? tourney->credit() : Pcache::playerMe()->coinBalance();
}

const Kcurrency* ModelSlotMachine::kcurrencyBet() const {
  return tourney ? &Kcurrency::TourneyCredit : &Kcurrency::Coin;
}

const Kcurrency* ModelSlotMachine::kcurrencyWon() const {
  return tourney ? &Kcurrency::TourneyScore : &Kcurrency::Coin;
}

bool ModelSlotMachine::canBetUp() const {
  // Converted to double before the multiplication, so that a large bet can't overflow an int.
  return betIndex + 1 < std::ssize(bets) && canAffordBet(double(bets[betIndex + 1]) * config.numPaylines);
}

void ModelSlotMachine::lowerBetUntilAffordable() {
  while (betIndex > 0 && !canAffordBet(totalBet())) --betIndex;
}

bool ModelSlotMachine::fRetentionEarned() const {
  return config.retentionGame != KbonusGame::None && retentionPoints >= config.retentionPointsNeeded;
}

}  // namespace slotmachine
