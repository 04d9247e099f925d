#pragma once

#include <optional>
#include <string>
#include <vector>

#include "games/blackjack/model/ClassicTable.h"

namespace blackjack::classic {

struct Hand {
  int32_t handID = 0;
  std::vector<int32_t> cardAC;
  int32_t value = 0;  // as the server counts it
  int32_t doubleBet = 0;
};

// The contents of a "playerStatus" message.
struct PlayerData {
  int32_t playerID = 0;
  std::string playerName;
  int32_t seat = -1;
  double bankroll = 0;
  int32_t totalBet = 0, insurance = 0;
  std::string clientStatus;
  int32_t gameStatus = 0;
  std::vector<Hand> hands;
};

struct Player {
  void startNewGame();
  void updateStatus(const PlayerData& data);
  // Replaces the player's hands by these. Hands that he held before keep their places.
  void updateCards(const std::vector<Hand>& hands);
  const Hand* getHandByID(int32_t handID) const;

  int32_t playerID = 0;
  std::string playerName;
  int32_t currentSeat = -1;
  // The hand's first bet, and the one that doubling has added.
  int32_t ante = 0, doubleDown = 0;
  int32_t currentTotalBet = 0, currentInsurance = 0, currentBet = 0;
  double currentBankroll = 0;
  std::string currentStatus;
  int32_t gameStatus = 0;
  std::vector<Hand> playerHands;

  // Set only for the players of a `BlackjackState`.
  bool isDealer = false, isTurn = false, isPlayer = false;
  std::string playerStatus;  // what he did in the state's batch: "Hit"
};

struct Showdown {
  int32_t playerID = 0;
  std::vector<Hand> playerHands;
};

struct HandResult {
  std::string resultMessageToPlayer;
  int32_t winnings = 0, handValue = 0, initialBet = 0, doubleDownBet = 0;
  bool didBust = false, wonBlackjack = false;
};

struct BlackjackResultItem {
  int32_t playerID = 0;
  int32_t playerTake = 0;  // net: below 0 it is a loss
  int32_t insurance = 0;
  bool wonInsurance = false;
  std::vector<HandResult> handResults;
  std::string playerName = "Unknown";
  int32_t playerStatus = -1;  // his `gameStatus` when the result came
};

// An action of a player that the server has announced.
struct BlackjackStatus {
  bool fSpendsMoney() const { return playerStand != 1 && (playerBet || playerInsurance || playerAllIn); }
  std::string label(int32_t round) const;

  int32_t playerID = 0;
  int32_t playerBet = 0, playerStand = 0, playerHit = 0, playerInsurance = 0, playerSplit = 0, playerAllIn = 0;
};

// What the player may do in his turn, and within which limits.
struct ValidTurns {
  bool canBet = false, canDouble = false;
  int32_t minBetAmount = -1, maxBetAmount = -1;
  bool canBuyInsurance = false;
  int32_t minInsuranceBet = -1, maxInsuranceBet = -1;
  bool canSplit = false;
};

// What the player will be able to do, and so may choose in advance while others have their turn.
struct AutoTurnInfo : ValidTurns {
  bool canHit = false;
};

struct Table {
  int32_t tableID = 0, smallBlind = 0, defaultBuyIn = 0;
  std::vector<int32_t> seatAvailableArray;
};

// The table as the server has last told it, which is ahead of the screen.
struct BlackjackGameCore {
  void playerDataReceived(const PlayerData& data);
  void otherPlayerReceived(int32_t playerID, const std::vector<Hand>& hands);
  void yourCardsReceived(const std::vector<Hand>& hands) { otherPlayerReceived(yourPlayerID, hands); }
  void playerLeftReceived(int32_t playerID);
  void turnDataReceived(int32_t seat, int32_t hand, int32_t pot, int32_t timeout);
  void validTurnsDataReceived(int32_t timeout, const ValidTurns& turns);
  void resultReceived(BlackjackResultItem result);
  // Notes that nobody has the turn.
  void clearSeat() { currentSeat = currentHand = -1; }
  void clearHand();

  Player* getPlayerByID(int32_t playerID);
  // The seat of a player, or -1.
  int32_t getSeatByPlayerID(int32_t playerID) const;
  int32_t playerSeat() const { return getSeatByPlayerID(yourPlayerID); }

  Hand dealerHand;
  std::vector<Player> playerAC;
  int32_t yourPlayerID = -1;
  std::string playerName;
  Table currentTable;
  bool isBoughtIn = false;
  int32_t dealerSeat = -1, currentSeat = -1, currentHand = -1;
  int32_t totalPot = 0;
  ValidTurns validTurns;  // kept until the server sends new ones
  int32_t currentround = -1;
  std::vector<Showdown> showdownArray;
  std::vector<BlackjackResultItem> resultArray;
  int32_t timeoutForThisState = 0;  // seconds
  int32_t turnIndex = -1;
  std::optional<AutoTurnInfo> autoTurn;
};

}  // namespace blackjack::classic
