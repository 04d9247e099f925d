/*
 * Turns the server's description of a table into a GameSync. Numbers that would do harm outside
 * their range are clamped with a warning, and lists are capped. GameSync::read takes the seats
 * first, because the later steps need the client's seat and the tutorial and pending flags; then
 * come the general values and the extras, and the results only if the game has just ended.
 * GameSync::readPlayerJoined renews just the seats, the leaderboard and the jackpot of an existing
 * object.
 */
#include "games/fivecarddraft/model/GameSync.h"

#include <algorithm>

#include "core/debugging/Output.h"

namespace fivecarddraft {
namespace gameSync_cpp {

constexpr int32_t kSeatsMost = 10;
constexpr double kCoinsMost = 1e15;

// Gives the nearest allowed value rather than failing, so that reading goes on: 2,000,000,000
// seats become 10, and a prize of -7 becomes 0.
template <class T>
T bounded(std::string_view stWhat, T value, T least, T most) {
  if (value < least || value > most) Output::warn("GameSync", stWhat, " is out of range: ", value);
  return std::clamp(value, least, most);
}

double coinsOf(Long value) {
  return bounded("An amount", value.toNumber(), 0., kCoinsMost);
}

// Serves active and pending players alike; the tag of the message is what tells them apart.
Seat seatOf(const MessageBody& body) {
  return {.stPlayerName = body.getString(Tag::kDBName),
          .iSeatIndex = body.getInteger(Tag::kDBNumber),
          .userID = body.getInteger(Tag::kDBUserId),
          .khudstate = body.getInteger(Tag::kDBState) ? KHUDState::Waiting : KHUDState::Playing,
          .coinTotalWinnings = coinsOf(body.getLong(Tag::kDBAmount)),
          .fActive = body.getTag() == Field::kCustomTagActivePlayer};
}

void readSeats(const MessageBody& msgbody, GameSync& sync) {
  sync.cMaxPlayers = bounded("The number of seats", msgbody.getInteger(Tag::kTagMaxPlayers), 1, kSeatsMost);
  sync.iSelfSeatIndex = msgbody.getInteger(Tag::kDBPosition);
  sync.fTutorialGame = msgbody.getBoolean(Tag::kDBTutorial);
  sync.fPendingNewGame = !msgbody.getBoolean(Tag::kDBActive);
  // The object may already hold seats when a player joins, and without clearing them everybody
  // would be listed twice.
  sync.rgSeatAllPlayers.clear();
  sync.rgLeaderboardData.clear();
  for (const MessageBody& child : msgbody.getChildren()) {
    Tag tag = child.getTag();
    if (tag == Field::kCustomTagActivePlayer || tag == Field::kCustomTagPendingPlayer) {
      // The cap works in the order of the message, before sorting, so an eleventh entry is dropped
      // even if its seat is the lowest.
      if (sync.rgSeatAllPlayers.size() < kSeatsMost) sync.rgSeatAllPlayers.push_back(seatOf(child));
    } else if (tag == Field::kCustomTagLeaderboard && sync.rgLeaderboardData.size() < kSeatsMost) {
      sync.rgLeaderboardData.push_back(
          {child.getString(Tag::kTagName), child.getInteger(Tag::kTagTotal), child.getInteger(Tag::kTagScore)});
    }
  }
  // Seats go up and scores go down. Entries that are equal keep the server's order.
  std::ranges::stable_sort(sync.rgSeatAllPlayers, {}, &Seat::iSeatIndex);
  std::ranges::stable_sort(sync.rgLeaderboardData, std::greater{}, &LeaderboardData::iScoreTotal);
}

// Finds the description of the player in a seat; empty if nobody is playing there.
MessageBody findPlayer(const MessageBody& msgbody, int32_t iseat) {
  for (const MessageBody& player : msgbody.getChildren(Field::kCustomTagActivePlayer)) {
    if (player.getInteger(Tag::kDBNumber) == iseat) return player;
  }
  return {};
}

// Combines two sources: the player's own description gives seat, jackpot, scores and cards, while
// the action gives the score gained by each trade. Parts that are absent leave their defaults.
ResultInfo resultOf(const MessageBody& player, const MessageBody& action) {
  ResultInfo result{.seat = seatOf(player)};
  if (MessageBody jackpot = player.getChildByTag(Field::kCustomTagJackpotUserDetails)) {
    result.seat.fShouldSpinForJackpot = jackpot.getBoolean(Tag::kDBJackpotTry);
    // The amount is taken only if the field is there, so a jackpot entry without a win leaves the
    // default.
    if (jackpot.fHasField(Field::kCustomTagJackpotSpinnerWinAmount)) {
      result.seat.coinJackpotWinAmount = coinsOf(jackpot.getLong(Field::kCustomTagJackpotSpinnerWinAmount));
    }
  }
  if (MessageBody record = player.getChildByTag(Field::kCustomTagScoreRecord)) {
    result.seat.scoreRoundTotalPrevious = record.getInteger(Tag::kTagTotal);
    result.seat.scoreRoundNew = record.getInteger(Tag::kTagScore);
  }
  result.modelhand.deserializeFromMessageBody(player.getChildByTag(Field::kCustomTagOtherPlayerCards), true);
  for (const MessageBody& trades : action.getChildren(Field::kCustomTagTradeQuality)) {
    // The action lists the trades of all owners together; only those of this seat belong to the
    // result.
    if (trades.getInteger(Tag::kDBOwnerID) != result.seat.iSeatIndex) continue;
    for (const MessageBody& trade : trades.getChildren()) {
      result.mp_icard_scoreGained[trade.getInteger(Tag::kDBPosition)] = trade.getInteger(Tag::kDBScore);
    }
  }
  return result;
}

// Reads the results. The action's parameters come in groups of four: seat, coins, score and place.
void readResults(const MessageBody& msgbody, const MessageBody& action, GameSync& sync) {
  std::vector<Long> values;
  for (const MessageBody& each : action.getChildren(Tag::kTagDetails)) values.push_back(each.getLong(Tag::kDBNumber));
  if (values.size() % 4) Output::warn("GameSync", "The results have ", values.size(), " values");

  std::vector<ResultInfo>& results = sync.rgFinalResult;
  // Only whole groups are read. With 22 values the last group starts at 16, and the two left over
  // are ignored after the warning.
  for (std::size_t i = 0; i + 4 <= values.size() && results.size() < kSeatsMost; i += 4) {
    auto iseat = int32_t(values[i].toInt64());
    MessageBody player = findPlayer(msgbody, iseat);
    // A player who has left still has values but no description, and gets no result.
    if (!player) continue;
    ResultInfo& result = results.emplace_back(resultOf(player, action));
    result.fClient = iseat == sync.iSelfSeatIndex;
    result.coinsWon = coinsOf(values[i + 1]);
    result.scoreHand = int32_t(values[i + 2].toInt64());
    result.placing = int32_t(values[i + 3].toInt64());
  }
  // The client's result has to be in front, because resultOfClient looks nowhere else. The swap
  // changes the order of the others, so a result's place must be taken from its placing and not
  // from its index.
  auto own = std::ranges::find(results, true, &ResultInfo::fClient);
  if (own != results.end() && own != results.begin()) std::swap(*own, results.front());
}

void readExtras(const MessageBody& msgbody, GameSync& sync) {
  sync.cards = msgbody.getChildByTag(Field::kCustomTagCards);
  if (MessageBody jackpot = msgbody.getChildByTag(Field::kCustomTagJackpotInfo)) {
    sync.coinCurrentJackpot = coinsOf(jackpot.getLong(Field::kCustomTagCurrentJackpotAmount));
    // The chance comes as a whole number of hundredths: 250 becomes 2.5. The divisor is a
    // floating-point number so that the fraction isn't lost.
    sync.pctJackpotWinChance = jackpot.getInteger(Tag::kDBChance) / 100.;
  }
  for (const MessageBody& powerup : msgbody.getChildren(Tag::kDBPowerID)) {
    // Other powerups are passed over. If this one is listed more than once, the last count stands.
    if (KPowerup(powerup.getInteger(Tag::kDBValue)) != KPowerup::kExtraTrade) continue;
    sync.cExtraTrades = powerup.getInteger(Tag::kDBCount);
  }
  MessageBody own = findPlayer(msgbody, sync.iSelfSeatIndex);
  // The client may not be playing, which gives an empty description, or the mark may be no slot of
  // a hand, such as 5. In both cases no MVP card is set.
  if (own.fHasField(Tag::kTagMark) && fSlot(own.getInteger(Tag::kTagMark))) {
    sync.icardMVP = own.getInteger(Tag::kTagMark);
  }
}

}  // namespace gameSync_cpp

GameSync GameSync::read(const MessageBody& msgbody) {
  using namespace gameSync_cpp;
  auto slotOf = [&](Tag tag) { return bounded("A tutorial's card", msgbody.getInteger(tag), 0, cCardsInHand - 1); };
  GameSync sync;
  // This must come first: fTutorialGame, fPendingNewGame and iSelfSeatIndex steer what is read
  // below.
  readSeats(msgbody, sync);
  sync.iState = Kstate(bounded<int32_t>("The state", msgbody.getInteger(Tag::kTagGameState), 0, cStateRoundRecap));
  sync.coinRoomCost = coinsOf(msgbody.getLong(Tag::kTagMoney));
  // The two card slots are asked for only in a tutorial; otherwise they keep their defaults.
  if (sync.fTutorialGame) {
    sync.iTutorialCard1 = slotOf(Field::kCustomTagTutorialCardIndex1);
    sync.iTutorialCard2 = slotOf(Field::kCustomTagTutorialCardIndex2);
  }
  sync.gameYear = msgbody.getInteger(Field::kCustomTagYear);
  sync.gameWeekStart = msgbody.getInteger(Field::kCustomTagWeekStart);
  sync.gameWeekEnd = msgbody.getInteger(Field::kCustomTagWeekEnd);
  sync.iRound = msgbody.getInteger(Tag::kDBRound);
  sync.cMaxRounds = msgbody.getInteger(Tag::kDBRounds);
  for (int32_t i = 0; i < kPositions; ++i) {
    // A position without a field of its own keeps its default bonus.
    if (msgbody.fHasField(kTagsOfMVPBonus[i]))
      sync.rgpctMVPBonus[i] = msgbody.getFixedPoint(kTagsOfMVPBonus[i]).number();
  }
  sync.cMaxDiscardable = bounded("The number of trades", msgbody.getInteger(Tag::kDBNew), 0, cCardsInHand);
  // While a new game is pending, the time allowed comes from a different field, but only up to the
  // MVP selection. In a later state the turn's usual field applies even if a game is pending. The
  // state has to be read before this.
  bool fCountdown = sync.fPendingNewGame && sync.iState <= cStateMVPSelection;
  sync.dtickTurnAllowed = msgbody.getLong(fCountdown ? Tag::kTagDuration : Tag::kDBTime).toNumber();
  sync.tickTurnStart = msgbody.getLong(Field::kCustomTagTurnTimerStart).toNumber();
  readExtras(msgbody, sync);

  if (MessageBody action = msgbody.getChildByTag(Field::kCustomTagActionTaken)) {
    // The same tag is used twice: as a number it tells the kind of action, and as a child it holds
    // the action's parameters. Without the child, neither a start nor an end is reported.
    int32_t kaction = msgbody.getInteger(Field::kCustomTagActionTaken);
    sync.fGameStarted = kaction == kActionStartGame;
    sync.fGameEnded = kaction == kActionGameEnded;
    // Parameters of other actions aren't results and mustn't be read in groups of four.
    if (sync.fGameEnded) readResults(msgbody, action, sync);
  }
  return sync;
}

// Here the jackpot's amount stands in the message itself, not in a child as in a full state.
// Whatever isn't read here, such as cards, state and results, stays as it was.
void GameSync::readPlayerJoined(const MessageBody& msgbody) {
  gameSync_cpp::readSeats(msgbody, *this);
  coinCurrentJackpot = gameSync_cpp::coinsOf(msgbody.getLong(Field::kCustomTagCurrentJackpotAmount));
}

// Gives null if there are no results or the client has none. The pointer leads into rgFinalResult,
// so it holds only while this object lives and the list is unchanged.
const ResultInfo* GameSync::resultOfClient() const {
  return !rgFinalResult.empty() && rgFinalResult.front().fClient ? &rgFinalResult.front() : nullptr;
}

}  // namespace fivecarddraft
