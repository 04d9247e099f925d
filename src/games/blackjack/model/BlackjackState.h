#pragma once

#include <string_view>

#include "base/Object.h"
#include "games/blackjack/model/BlackjackGameCore.h"

namespace blackjack::classic {

// The contents of a batch of messages that a state remembers in addition to the table.
struct BatchNotes {
  std::vector<BlackjackStatus> playerStatusArray;
  bool containsTurnMessage = false, containsValidTurns = false;
  bool outOfCoins = false;
};

// The table after one batch. The screen plays these back one by one.
struct BlackjackState : virtual base::Object, ValidTurns, BatchNotes {
  // Copies the game's present state. If that has results, the finished hand is removed from the game.
  BlackjackState(BlackjackGameCore& game, const BatchNotes& notes);

  // These functions give none for an unknown player or seat.
  const Player* getPlayerByID(int32_t playerID) const;
  const Player* getPlayerBySeat(int32_t seat) const;
  const Showdown* getShowdownByID(int32_t playerID) const;

  // How the dealer reacts to a state's results: "win1", "lose1", "lose2" or "push".
  std::string_view dealerReaction(int32_t yourPlayerID) const;

  int32_t currentRound;
  bool canHit, canStand;
  Hand dealerHand;
  int32_t currentSeat, currentHandIndex, currentTurnIndex;
  std::vector<Player> playerAC;
  std::vector<BlackjackResultItem> resultArray;
  std::vector<Showdown> showdownArray;
  std::optional<AutoTurnInfo> autoTurnInfo;
  bool moneySpent;
  bool myTurn;
  // Whether a countdown of `timeoutValue` seconds begins when this state is shown.
  bool bStartTimeout;
  int32_t timeoutValue;
};

}  // namespace blackjack::classic
