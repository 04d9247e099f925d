#include "games/slotmachine/server/SreqSlotMachine.h"

#include <algorithm>
#include <cstdlib>

#include "server/server_objects/readChildren.h"

namespace slotmachine {
namespace sreqSlotMachine_cpp {

DataPayout readPayout(const MessageBody& msgbody) {
  DataPayout payout;
  for (const MessageBody& part : msgbody.getChildren(Tag::kDBWin)) {
    int32_t type = part.getInteger(Tag::kDBType);
    if (type < 1 || type > kCountKpayoutType) continue;
    payout.setValue(KpayoutType(type), part.getLong(Tag::kDBLongCoins).toNumber());
  }
  return payout;
}

DataPayline readPayline(const MessageBody& msgbody) {
  DataPayline payline{msgbody.getInteger(Tag::kDBID), msgbody.getInteger(Tag::kDBCount), {}, readPayout(msgbody)};
  if (msgbody.fHasField(Tag::kDBKind)) payline.slotPos = KposType(msgbody.getInteger(Tag::kDBKind));
  return payline;
}

// Reads a scatter win. A cell is two bytes: its reel and its row.
DataScatter readScatter(const MessageBody& msgbody) {
  DataScatter scatter{{}, readPayout(msgbody)};
  std::string bytes = msgbody.getByteArray(Tag::kTagPosition);
  for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
    scatter.positions.push_back({uint8_t(bytes[i]), uint8_t(bytes[i + 1])});
  }
  return scatter;
}

DataTransferringReel readTransfer(const MessageBody& msgbody) {
  return {msgbody.getInteger(Tag::kDBKind), msgbody.getInteger(Tag::kDBTo)};
}

// Reads the boards of all sets. If there are too few bytes, the last board is incomplete.
std::vector<Board> readBoards(std::string_view bytes, const ConfigSlotMachine& config) {
  std::vector<Board> boards;
  while (!bytes.empty()) {
    Board& board = boards.emplace_back();
    for (int rows : config.numVisiblePositions) {
      Column& column = board.emplace_back();
      for (char code : bytes.substr(0, rows)) column.push_back(KposType(code));
      bytes.remove_prefix(column.size());
    }
  }
  return boards;
}

// Reads a list such as "[3, 0, 12]".
std::vector<int32_t> readSeeds(const std::string& st) {
  std::vector<int32_t> seeds;
  for (const char* at = st.c_str(); *at;) {
    char* end;
    long seed = std::strtol(at, &end, 10);
    if (end != at) seeds.push_back(int32_t(seed));
    at = end != at ? end : at + 1;
  }
  return seeds;
}

Tourneyscore readScore(const MessageBody& msgbody) {
  return {.userid = msgbody.getInteger(Tag::kDBUserId),
          .name = msgbody.getString(Tag::kDBName),
          .urlThumbnail = msgbody.getString(Tag::kDBThumbnailURL),
          .versionImage = msgbody.getInteger(Tag::kDBImageVersion),
          .dateStarted = msgbody.getDate(Tag::kDBStart),
          .dateCompleted = Long::toDate(msgbody.getLong(Tag::kDBDone)),
          .score = msgbody.getLong(Tag::kDBScore).toNumber(),
          .creditRemaining = msgbody.getInteger(Tag::kDBChips),
          .creditTotal = msgbody.getInteger(Tag::kDBTotal)};
}

}  // namespace sreqSlotMachine_cpp

Paytable readPaytable(const MessageBody& msgbody) {
  Paytable paytable;
  for (const MessageBody& row : msgbody.getChildren(Tag::kDBLine)) {
    int32_t kind = row.getInteger(Tag::kDBKind), creel = row.getInteger(Tag::kDBCount);
    if (kind < 0 || kind >= kCountKposType || creel < Paytable::kReelsLeast || creel > kReels) continue;
    paytable.at(KposType(kind), creel) = row.getInteger(Tag::kDBValue);
  }
  return paytable;
}

DataSpinResult readSpinResult(const MessageBody& msgbody, const ConfigSlotMachine& config) {
  using namespace sreqSlotMachine_cpp;
  return {readBoards(msgbody.getByteArray(Tag::kTagBoard), config), readChildren(msgbody, Tag::kDBLine, &readPayline),
          readChildren(msgbody, Tag::kDBSpecial, &readScatter), readChildren(msgbody, Tag::kDBFrom, &readTransfer)};
}

SretvalGetSlotMachineDetails::SretvalGetSlotMachineDetails(const Sretval& sretval) : Sretval(sretval) {
  if (error != Kserror::Success) return;
  for (const MessageBody& step : msgbody.getChildren(Tag::kDBBet)) {
    if (int32_t bet = step.getInteger(Tag::kDBValue); bet > 0) bets.push_back(bet);
  }
  progressive = msgbody.getLong(Tag::kDBLongCoins).toNumber();
  retentionPoints = msgbody.getInteger(Tag::kDBPoints);
  paytable = readPaytable(msgbody);
  if (msgbodyRequest.getLong(Tag::kDBContestID) == Long()) return;
  credit = msgbody.getInteger(Tag::kDBChips);
  score = msgbody.getLong(Tag::kDBScore).toNumber();
}

std::vector<DataSpinResult> SretvalPlaySlotMachine::spinResults(const ConfigSlotMachine& config) const {
  return readChildren(msgbody, Tag::kTagSpin, [&](const MessageBody& spin) { return readSpinResult(spin, config); });
}

app::Outcome SretvalPlaySlotMachine::outcome() const {
  using namespace sreqSlotMachine_cpp;
  if (error != Kserror::Success || !debugResult.empty()) return app::Outcome::refused();
  if (!msgbody.getChildByTag(Tag::kTagSpin)) return app::Outcome::unknown();
  double coins = 0;
  for (const MessageBody& spin : msgbody.getChildren(Tag::kTagSpin)) {
    DataSpinResult result{
        {}, readChildren(spin, Tag::kDBLine, &readPayline), readChildren(spin, Tag::kDBSpecial, &readScatter)};
    coins += result.winnings().getCoinsAndJackpot();
  }
  return app::Outcome::won({coins});
}

BonusGameResult::BonusGameResult(const MessageBody& msgbody) : error(msgbody.getKserror()) {
  if (error != Kserror::Success) return;
  gameAction = KbonusGameAction(msgbody.getInteger(Tag::kTagAction));
  coins = msgbody.getLong(Tag::kDBLongCoins).toNumber();
  if (msgbody.fHasField(Tag::kTagPowerBar)) multiplier = msgbody.getInteger(Tag::kTagPowerBar);
  if (msgbody.fHasField(Tag::kDBItemSeed)) seeds = sreqSlotMachine_cpp::readSeeds(msgbody.getString(Tag::kDBItemSeed));
}

SretvalCurrentTournamentScores::SretvalCurrentTournamentScores(const Sretval& sretval) : Sretval(sretval) {
  if (fRefused(msgbody)) return;
  scores = readChildren(msgbody, Tag::kDBUsers, &sreqSlotMachine_cpp::readScore);
  dtickBetweenUpdates = msgbody.getInteger(Tag::kDBTime);
}

}  // namespace slotmachine
