#pragma once

#include "games/bingo/hall/model/Card.h"

namespace bingo::hall {

enum class KgameState : int32_t { WaitingToStart, Starting, Playing, Finishing };

// A table of the lobby.
struct BingTable {
  static constexpr int32_t MAX_SEATS = 10, EMPTY_ID = -1;

  BingTable() { rguserid.fill(EMPTY_ID); }

  bool fEmpty() const { return tableid == EMPTY_ID; }
  int32_t getSeatIndexFromUserid(int32_t userid) const;
  bool fAnySeatAvailable() const { return getSeatIndexFromUserid(EMPTY_ID) != EMPTY_ID; }
  // Seats a player on the lowest free seat, unless he has one. Returns false when the table is full.
  bool addUserid(int32_t userid);

  int32_t tableid = EMPTY_ID, cFoodBought = 0;
  std::array<int32_t, MAX_SEATS> rguserid;
};

// All tables of the lobby. Searches without a result give `EMPTY_ID`, or none.
struct BingTables {
  static constexpr int32_t MAX_TABLES = 5;

  void fromMessage(const MessageBody& msgbody);
  void addToMessage(MessageBody msgbody) const;

  int32_t getTableIndexFromTableid(int32_t tableid) const;
  BingTable* getBingTableFromTableid(int32_t tableid);
  int32_t getTableidFromUserid(int32_t userid) const;
  void removeUserid(int32_t userid);
  // Seats a player at a table, and removes him from the one that he had.
  void addPlayerToTableid(int32_t tableid, int32_t userid);
  // Removes everybody who isn't among these.
  void validateUserids(const std::vector<int32_t>& rguserid);

  std::array<BingTable, MAX_TABLES> rgbingtable;
};

// One bingo of a round.
struct Bingplayer {
  int32_t userid = 0, place = 0;
  double coins = 0;
};

// What the server reports of the round.
struct GameState {
  static GameState fromMessage(const MessageBody& msgbody);
  static FString nameOfPattern(int32_t patternNumber);
  // Takes over what has happened in the round so far, and nothing else.
  void setFromMessageJoinEarly(const GameState& joined);

  int32_t secondsRemaining() const;
  int32_t getBingosRemaining() const { return cBingoMaxCalls - cBingoCalled; }
  bool canJoinEarly() const { return cBingoCalled == 0 && cBingoMaxCalls > 0; }
  bool fGameAlreadyStarted() const { return !rgbingvalCalled.empty(); }
  bool fWaiting() const { return kgamestate == KgameState::WaitingToStart; }

  KgameState kgamestate = KgameState::WaitingToStart;  // any other value counts as a running round
  int32_t secondsToStart = 0;
  double secondsRead = 0;  // when the client has read it, by its own clock
  Balls rgbingvalCalled;
  int32_t cBingoCalled = 0, cBingoMaxCalls = 0;
  std::vector<Bingplayer> rgbingplayerWinner;
  int32_t cPlayerTotalLobby = 0, cPlayerTotalGame = 0, cCardsInPlay = 0, cMinPlayersToStart = 0;
  int32_t patternNumberCurrent = 0, patternNumberNext = 0;
  BingTables bingtables;
};

}  // namespace bingo::hall
