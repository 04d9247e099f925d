#pragma once

#include <cstdint>
#include <string>

#include "core/display_strings/FString.h"
#include "games/fivecarddraft/model/Wire.h"

namespace fivecarddraft {

// What the game logic has its table show. The table reads the details from the logic.
class TableShow {
 public:
  // Seats, standings, season, jackpot and the number of trades, after any change of them.
  virtual void updateTable() = 0;
  virtual void updateCards() = 0;
  virtual void showGameAboutToStart(bool fAboutToStart) = 0;
  virtual void initPendingState() = 0;

  virtual void startGame() = 0;
  // The two cards of a slot change places.
  virtual void swapCards(int32_t icard) = 0;
  virtual void refuseTradeOverLimit() = 0;
  // The server hasn't taken a choice, which is undone.
  virtual void showChoiceRefused() = 0;
  virtual void startMVPPhase() = 0;
  virtual void receivedMVPGracePeriodEnded() = 0;
  // -1 for none.
  virtual void selectMVPCardByIndex(int32_t icard, bool fPlaySound) = 0;

  virtual void initEndGame() = 0;
  // Coins are on their way into the balance.
  virtual void showCoinsWon() = 0;
  virtual void receivedNewJackpotWinner(const std::string& stName, double coins) = 0;
  virtual void startRoundRecap() = 0;
  virtual void showReadyWidgetOnRoundRecap() = 0;
  virtual void setPlayerReady(int32_t userid) = 0;
  // He has read why, and leaves.
  virtual void kickPlayer(const FString& stReason) = 0;

 protected:
  ~TableShow() = default;
};

}  // namespace fivecarddraft
