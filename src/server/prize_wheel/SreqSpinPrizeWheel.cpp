/*
 * Builds the request for a spin and turns its answer into plain values. The request's constructor
 * checks that the user and spin ids suit the kind of wheel. The answer's constructor reads the
 * error code first and goes on only after a success: to the prizes and bonuses, then to what only
 * a daily spin has, then to an invited player. The coins of the whole spin are added up from these
 * fields on demand.
 */
#include "server/prize_wheel/SreqSpinPrizeWheel.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/readChildren.h"

namespace server {

const Kprizewheel Kprizewheel::Unknown{-1}, Kprizewheel::DailySpin{1}, Kprizewheel::SocialGiftSpin{2};
const Kprize Kprize::Unknown{-1}, Kprize::Coins{2}, Kprize::Item{4};

// The size becomes `coin` whatever the kind of prize is. The item's fields are optional, and a
// missing one leaves the initial 0 or empty string.
Prize Prize::readFromMessage(const MessageBody& msgbody) {
  Prize prize{Kprize::fromValue(msgbody.getInteger(Tag::kTagType)), msgbody.getInteger(Tag::kTagSize)};
  if (msgbody.fHasField(Tag::kDBItemID)) prize.itemid = msgbody.getInteger(Tag::kDBItemID);
  if (msgbody.fHasField(Tag::kDBItemURL)) prize.urlItem = msgbody.getString(Tag::kDBItemURL);
  if (msgbody.fHasField(Tag::kDBName)) prize.nameItem = msgbody.getString(Tag::kDBName);
  return prize;
}

GiveawayWinner GiveawayWinner::fromMessage(const MessageBody& msgbody) {
  return {msgbody.getInteger(Tag::kDBUserId), msgbody.getString(Tag::kDBName), msgbody.getString(Tag::kDBThumbnailURL),
          msgbody.getInteger(Tag::kDBImageVersion), msgbody.getDate(Tag::kDBEntryEnd)};
}

SreqSpinPrizeWheel::SreqSpinPrizeWheel(const Kprizewheel* kprizewheel, int32_t userid, std::optional<Long> rowidSpin) {
  // The value -1 stands for no user, so 0 counts as an id in these tests. A wrong combination is
  // only logged, and then none of the fields is added to the message.
  if (kprizewheel == Kprizewheel::SocialGiftSpin && (userid == -1 || !rowidSpin)) {
    Output::error("SreqSpinPrizeWheel", "Need a valid user id and spin id when spinning a gifted prize wheel");
  } else if (kprizewheel == Kprizewheel::DailySpin && (userid > -1 || rowidSpin)) {
    Output::error("SreqSpinPrizeWheel",
                  "User id and spin id parameters should not be passed in when spinning daily prize wheel");
  } else {
    msg.addInteger(Tag::kDBType, kprizewheel->dbvalue());
    if (userid > -1) msg.addInteger(Tag::kDBUserId, userid);
    if (rowidSpin) msg.addLong(Tag::kDBRowID, *rowidSpin);
  }
}

SretvalSpinPrizeWheel::SretvalSpinPrizeWheel(const Sretval& sretval) : Sretval(sretval), kserror(msgbody.getKserror()) {
  // After a failure the other fields keep their initial values: `kprizewheel` is null, `day` is 0
  // and the total award is 0.
  if (!fSuccess(kserror)) return;
  kprizewheel = Kprizewheel::fromValue(msgbody.getInteger(Tag::kTagType));
  dateNextSpin = msgbody.getDate(Tag::kDBTime);
  for (const MessageBody& child : msgbody.getChildByTag(Tag::kDBPrizes).getChildren()) {
    rgprize.push_back(Prize::readFromMessage(child));
  }
  // The prize won comes as the first child of a list. An empty list leaves `prizeWon` without a
  // value, which differs from a prize of 0 coins.
  if (MessageBody won = msgbody.getChildByTag(Tag::kDBCanWin); won.hasChildren()) {
    prizeWon = Prize::readFromMessage(won.getChild(0));
  }
  coinFriendBonus = msgbody.getInteger(Tag::kDBFriends);
  coinReturnBonus = msgbody.getInteger(Tag::kDBVisits);
  coinMaximumBonus = msgbody.getInteger(Tag::kTagMax);
  day = msgbody.getInteger(Tag::kDBNumber);

  // This relies on `kprizewheel` having been read above.
  if (kprizewheel == Kprizewheel::DailySpin) {
    fFirstTimeUser = msgbody.getBoolean(Tag::kDBStarter);
    fEligibleForGiveaway = msgbody.getBoolean(Tag::kDBEligibleForGiveaway);
    if (fEligibleForGiveaway) readGiveaway();
  }
  if (MessageBody invite = msgbody.getChildByTag(Tag::kDBInvite)) {
    useridInvited = invite.getInteger(Tag::kDBUserId);
    nameInvited = invite.getString(Tag::kDBName);
    urlThumbnailInvited = invite.getString(Tag::kDBThumbnailURL);
    // `fFromInvite` goes by this prize, so an invited player without a prize fills the name and id
    // but doesn't make it true.
    if (MessageBody prize = invite.getChildByTag(Tag::kTagPrize)) prizeInvited = Prize::readFromMessage(prize);
  }
}

void SretvalSpinPrizeWheel::readGiveaway() {
  fNewlyEntered = msgbody.getBoolean(Tag::kDBNew);
  fIsEnteredThisWeek = msgbody.getBoolean(Tag::kDBActive);
  fIsEnteredLastWeek = msgbody.getBoolean(Tag::kDBOld);
  dateGiveaway = msgbody.getDate(Tag::kDBEnd);
  giveawayWinners = readChildren(msgbody, Tag::kDBUsers, &GiveawayWinner::fromMessage);
  fPlayerWonGiveaway = msgbody.getBoolean(Tag::kDBWin);
  // The two dates below are read for a winner only, and keep their initial values otherwise.
  if (!fPlayerWonGiveaway) return;
  dateContactBy = msgbody.getDate(Tag::kDBNotify);
  dateWinForEnd = msgbody.getDate(Tag::kDBEntryID);
}

// Widening the first operand makes all the additions 64-bit, so no intermediate sum overflows. A
// prize of 500 with bonuses of 20 and 30 and no invitation gives 550. `coinMaximumBonus` is a
// limit and isn't part of the sum.
int32_t SretvalSpinPrizeWheel::dcoinTotalAward() const {
  return int32_t(int64_t(prizeWon ? prizeWon->coin : 0) + (prizeInvited ? prizeInvited->coin : 0) + coinFriendBonus +
                 coinReturnBonus);
}

}  // namespace server
