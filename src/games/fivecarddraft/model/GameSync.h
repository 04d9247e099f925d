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
  // True for a player who has cards in the running game.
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
  // The points that each trade has gained or lost, by slot.
  std::map<int32_t, int32_t> mp_icard_scoreGained;
};

// The table as the server describes it. Values that make no sense are dropped or limited while it is read, so that no
// view needs to check.
struct GameSync {
  static GameSync read(const MessageBody& msgbody);
  // Reads the message about a new player. It only says who has which seat, so everything else stays.
  void readPlayerJoined(const MessageBody& msgbody);

  // The player's own result; none if he hasn't played.
  const ResultInfo* resultOfClient() const;

  Kstate iState = cStateWaitingForMorePlayers;
  // Events that this message reports.
  bool fGameStarted = false, fGameEnded = false;
  int32_t cMaxPlayers = 0, iSelfSeatIndex = 0;
  double coinRoomCost = 0;
  // True for a player who has a seat, and waits for the next game.
  bool fPendingNewGame = false;
  bool fTutorialGame = false;
  int32_t iTutorialCard1 = 0, iTutorialCard2 = 0;
  int32_t gameYear = 0, gameWeekStart = 0, gameWeekEnd = 0, iRound = 0, cMaxRounds = 0;
  std::array<double, kPositions> rgpctMVPBonus{};
  int32_t cMaxDiscardable = 2;
  // The turn's start and length, in server time. For a player who waits it is the time until the results.
  double tickTurnStart = 0, dtickTurnAllowed = 0;

  std::vector<Seat> rgSeatAllPlayers;              // sorted by seat
  std::vector<LeaderboardData> rgLeaderboardData;  // sorted by place
  std::vector<ResultInfo> rgFinalResult;           // the player's own first

  // Values that a message may leave out.
  MessageBody cards;
  std::optional<double> coinCurrentJackpot, pctJackpotWinChance;
  std::optional<int32_t> cExtraTrades, icardMVP;
};

}  // namespace fivecarddraft
