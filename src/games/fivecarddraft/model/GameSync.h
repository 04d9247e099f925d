#pragma once

#include <map>
#include <optional>
#include <vector>

#include "games/fivecarddraft/model/ModelHand.h"

namespace fivecarddraft {

struct Seat {
  std::string stPlayerName;
  int32_t iSeatIndex = 0, userID = 0;
  KHUDState khudstate = KHUDState::Playing;
  double coinTotalWinnings = 0;
  // Dealt into the running game.
  bool fActive = false;

  bool fShouldSpinForJackpot = false;
  double coinJackpotWinAmount = 0;
  int32_t scoreRoundTotalPrevious = 0, scoreRoundNew = 0;
};

struct LeaderboardData {
  std::string stName;
  int32_t iScoreTotal = 0, iNewestScore = 0;
};

struct ResultInfo {
  Seat seat;
  bool fClient = false;
  double coinsWon = 0;
  int32_t scoreHand = 0, placing = 0;
  ModelHand modelhand;
  // What each trade has gained, or lost, by its slot.
  std::map<int32_t, int32_t> mp_icard_scoreGained;
};

// The table as the server tells it. Whatever makes no sense is left out or bounded here, so that no view needs to
// check.
struct GameSync {
  static GameSync read(const MessageBody& msgbody);
  // A player has joined: that tells who sits where, and leaves the rest.
  void readPlayerJoined(const MessageBody& msgbody);

  // None for who hasn't played.
  const ResultInfo* resultOfClient() const;

  Kstate iState = cStateWaitingForMorePlayers;
  // What has just happened.
  bool fGameStarted = false, fGameEnded = false;
  int32_t cMaxPlayers = 0, iSelfSeatIndex = 0;
  double coinRoomCost = 0;
  // The player sits, and waits for the next game.
  bool fPendingNewGame = false;
  bool fTutorialGame = false;
  int32_t iTutorialCard1 = 0, iTutorialCard2 = 0;
  int32_t gameYear = 0, gameWeekStart = 0, gameWeekEnd = 0, iRound = 0, cMaxRounds = 0;
  std::array<double, kPositions> rgpctMVPBonus{};
  int32_t cMaxDiscardable = 2;
  // On the servers' clock. For who waits it is the time until the results.
  double tickTurnStart = 0, dtickTurnAllowed = 0;

  std::vector<Seat> rgSeatAllPlayers;              // by their numbers
  std::vector<LeaderboardData> rgLeaderboardData;  // the best first
  std::vector<ResultInfo> rgFinalResult;           // the player's own first

  // A sync need not tell these.
  MessageBody cards;
  std::optional<double> coinCurrentJackpot, pctJackpotWinChance;
  std::optional<int32_t> cExtraTrades, icardMVP;
};

}  // namespace fivecarddraft
