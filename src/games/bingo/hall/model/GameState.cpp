#include "games/bingo/hall/model/GameState.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "games/bingo/hall/model/KmsgtagBingo.h"
#include "platform/clock/Clock.h"

namespace bingo::hall {

int32_t BingTable::getSeatIndexFromUserid(int32_t userid) const {
  auto found = std::ranges::find(rguserid, userid);
  return found == rguserid.end() ? EMPTY_ID : int32_t(found - rguserid.begin());
}

bool BingTable::addUserid(int32_t userid) {
  if (getSeatIndexFromUserid(userid) != EMPTY_ID) return true;
  if (!fAnySeatAvailable()) {
    Output::error("BingTable", "BingTable::addUserid error, table full. Unable to add userid: ", userid);
    return false;
  }
  rguserid[getSeatIndexFromUserid(EMPTY_ID)] = userid;
  return true;
}

void BingTables::fromMessage(const MessageBody& msgbody) {
  std::vector<MessageBody> tables = msgbody.getChildren(KmsgtagBingo::TagTable);
  for (std::size_t itable = 0; itable < std::min(tables.size(), rgbingtable.size()); ++itable) {
    BingTable& table = rgbingtable[itable];
    table.tableid = tables[itable].getInteger(Tag::kDBID);
    table.cFoodBought = std::clamp(tables[itable].getInteger(Tag::kDBCount), 0, 9999);
    std::vector<MessageBody> seats = tables[itable].getChildren(Tag::kDBUsers);
    for (std::size_t iseat = 0; iseat < std::min(seats.size(), table.rguserid.size()); ++iseat) {
      if (int32_t userid = seats[iseat].getInteger(Tag::kDBUserId); userid > 0) table.rguserid[iseat] = userid;
    }
  }
}

void BingTables::addToMessage(MessageBody msgbody) const {
  for (const BingTable& table : rgbingtable) {
    MessageBody child = msgbody.createChild(KmsgtagBingo::TagTable);
    child.addInteger(Tag::kDBID, table.tableid);
    child.addInteger(Tag::kDBCount, table.cFoodBought);
    for (int32_t userid : table.rguserid) child.createChild(Tag::kDBUsers).addInteger(Tag::kDBUserId, userid);
  }
}

int32_t BingTables::getTableIndexFromTableid(int32_t tableid) const {
  auto found = std::ranges::find(rgbingtable, tableid, &BingTable::tableid);
  return found == rgbingtable.end() || found->fEmpty() ? BingTable::EMPTY_ID : int32_t(found - rgbingtable.begin());
}

BingTable* BingTables::getBingTableFromTableid(int32_t tableid) {
  int32_t itable = getTableIndexFromTableid(tableid);
  return itable == BingTable::EMPTY_ID ? nullptr : &rgbingtable[itable];
}

int32_t BingTables::getTableidFromUserid(int32_t userid) const {
  for (const BingTable& table : rgbingtable) {
    if (table.getSeatIndexFromUserid(userid) != BingTable::EMPTY_ID) return table.tableid;
  }
  return BingTable::EMPTY_ID;
}

void BingTables::removeUserid(int32_t userid) {
  for (BingTable& table : rgbingtable) std::ranges::replace(table.rguserid, userid, BingTable::EMPTY_ID);
}

void BingTables::addPlayerToTableid(int32_t tableid, int32_t userid) {
  removeUserid(userid);
  if (BingTable* table = getBingTableFromTableid(tableid)) table->addUserid(userid);
}

void BingTables::validateUserids(const std::vector<int32_t>& rguserid) {
  for (BingTable& table : rgbingtable) {
    for (int32_t& userid : table.rguserid) {
      if (std::ranges::find(rguserid, userid) == rguserid.end()) userid = BingTable::EMPTY_ID;
    }
  }
}

GameState GameState::fromMessage(const MessageBody& msgbody) {
  constexpr int32_t kMost = 1'000'000;
  auto count = [&](Tag tag) { return std::clamp(msgbody.getInteger(tag), 0, +kMost); };
  GameState state{.kgamestate = KgameState(msgbody.getInteger(Tag::kDBState)),
                  .secondsToStart = int32_t(
                      std::clamp<double>(std::ceil(msgbody.getLong(Tag::kDBStart).toNumber() / 1000), 0, kMost)),
                  .secondsRead = platform::clock().seconds(),
                  .cBingoCalled = count(Tag::kDBLevel),
                  .cBingoMaxCalls = count(Tag::kDBMaxLevel),
                  .cPlayerTotalLobby = count(Tag::kDBTotal),
                  .cPlayerTotalGame = count(Tag::kDBCount),
                  .cCardsInPlay = count(KmsgtagBingo::TagCardsInPlay),
                  .cMinPlayersToStart = count(Tag::kDBMinimumLevel),
                  .patternNumberCurrent = msgbody.getInteger(KmsgtagBingo::TagPattern),
                  .patternNumberNext = msgbody.getInteger(KmsgtagBingo::TagNextPattern)};
  for (const MessageBody& ball : msgbody.getChildren(Tag::kDBPoints)) {
    if (Bingval bingval = Bingval::mk(ball.getInteger(Tag::kDBValue)); bingval.fBall()) {
      state.rgbingvalCalled.push_back(bingval);
    }
  }
  for (const MessageBody& winner : msgbody.getChildren(Tag::kDBUsers)) {
    state.rgbingplayerWinner.push_back(
        {winner.getInteger(Tag::kDBUserId), winner.getInteger(Tag::kDBRank), winner.getLong(Tag::kDBCoins).toNumber()});
  }
  state.bingtables.fromMessage(msgbody);
  return state;
}

FString GameState::nameOfPattern(int32_t patternNumber) {
  return LS(text("qy.bingo.", "bingo_pattern_", KcardPats::fromNumber(patternNumber).number));
}

void GameState::setFromMessageJoinEarly(const GameState& joined) {
  rgbingvalCalled = joined.rgbingvalCalled;
  cBingoCalled = joined.cBingoCalled;
  cBingoMaxCalls = joined.cBingoMaxCalls;
  rgbingplayerWinner = joined.rgbingplayerWinner;
  cPlayerTotalLobby = joined.cPlayerTotalLobby;
  cPlayerTotalGame = joined.cPlayerTotalGame;
}

int32_t GameState::secondsRemaining() const {
  return std::max(0, secondsToStart - int32_t(platform::clock().seconds() - secondsRead));
}

}  // namespace bingo::hall
