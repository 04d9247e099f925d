#pragma once

#include <cstdint>
#include <string>

#include "core/display_strings/FString.h"
#include "games/fivecarddraft/model/Wire.h"

namespace fivecarddraft {

// The interface by which the game logic has its table show something. The table reads the details from the logic.
class TableShow {
 public:
  // Called after any change of seats, standings, season, jackpot or the number of trades.
  virtual void updateTable() = 0;
  virtual void updateCards() = 0;
  virtual void showGameAboutToStart(bool fAboutToStart) = 0;
  virtual void initPendingState() = 0;

  virtual void startGame() = 0;
  // Swaps the player's card in this slot with that of the pool.
  virtual void swapCards(int32_t icard) = 0;
  virtual void refuseTradeOverLimit() = 0;
  // Says that the server has refused a choice, which is undone.
  virtual void showChoiceRefused() = 0;
  virtual void startMVPPhase() = 0;
  virtual void receivedMVPGracePeriodEnded() = 0;
  // Marks a card as the MVP; with -1 none.
  virtual void selectMVPCardByIndex(int32_t icard, bool fPlaySound) = 0;

  virtual void initEndGame() = 0;
  // Shows that coins are being added to the balance.
  virtual void showCoinsWon() = 0;
  virtual void receivedNewJackpotWinner(const std::string& stName, double coins) = 0;
  virtual void startRoundRecap() = 0;
  virtual void showReadyWidgetOnRoundRecap() = 0;
  virtual void setPlayerReady(int32_t userid) = 0;
  // Tells the player why he has to leave the table, and then leads him out.
  virtual void kickPlayer(const FString& stReason) = 0;

 protected:
  ~TableShow() = default;
};

}  // namespace fivecarddraft
