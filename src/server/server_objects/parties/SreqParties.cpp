#include "server/server_objects/parties/SreqParties.h"

#include <algorithm>
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"

namespace server {

SretvalUserEventManage::SretvalUserEventManage(const Sretval& sretval) : Sretval(sretval) {
  if (!fSuccess(kserror) || msgbodyRequest.getInteger(Tag::kTagAction) != SreqUserEventManage::KactionAdd) return;
  if (!msgbody.fHasChild(Tag::kDBUserEvents)) throw Error("The party that was added is missing");
  partyNew = Party::parseFromMessage(msgbody.getChildByTag(Tag::kDBUserEvents));
}

SreqUserEventManage SreqUserEventManage::createEvent(const PartyPlan& plan) {
  SreqUserEventManage sreq;
  Message& msg = sreq.msg;
  msg.addInteger(Tag::kTagAction, KactionAdd);
  msg.addBoolean(Tag::kDBCrew, plan.fCrew);
  msg.addBoolean(Tag::kDBFriends, plan.fFriends);
  msg.addBoolean(Tag::kTagAll, plan.fEveryone);
  msg.addInteger(Tag::kDBPlaceID, plan.placeid);
  msg.addInteger(Tag::kDBOwnerID, plan.useridOwner);
  msg.addDate(Tag::kDBStart, plan.dateStart);
  msg.addString(Tag::kDBTitle, plan.stTitle);
  msg.addString(Tag::kDBDescription, plan.stDescription);
  msg.addInteger(Tag::kDBItemID, plan.itemidBoughtWith);
  msg.addInteger(Tag::kDBMinimumLevel, plan.levelMin);
  msg.addInteger(Tag::kDBMaxLevel, plan.levelMax);
  msg.addBoolean(Tag::kDBResident, plan.fResidentOnly);
  msg.addInteger(Tag::kDBBodyType, plan.dbvalueGender);
  msg.addInteger(Tag::kDBType, plan.dbvalueKparty);
  msg.addInteger(Tag::kDBEntranceFee, plan.itemidEntranceFee);
  msg.addInteger(Tag::kDBEntranceCount, plan.cEntranceFee);
  return sreq;
}

SreqUserEventManage SreqUserEventManage::deleteEvent(const Party* party) {
  SreqUserEventManage sreq;
  sreq.msg.addInteger(Tag::kTagAction, KactionDelete);
  sreq.msg.addLong(Tag::kDBEventID, party->partyid);
  return sreq;
}

SreqReportParty::SreqReportParty(const Party* party) {
  msg.addInteger(Tag::kTagType, 1);
  msg.addInteger(Tag::kDBUserId, party->useridHost);
  msg.addLong(Tag::kTagTarget, party->partyid);
  msg.addInteger(Tag::kTagCategory, 2);
}

SretvalChangePartyTheme::SretvalChangePartyTheme(const Sretval& sretval) : Sretval(sretval) {
  for (const MessageBody& theme : msgbody.getChildren(Tag::kDBUnlocks))
    rgkpartysetUnlocked.push_back(Kpartyset::fromDbvalue(theme.getInteger(Tag::kDBID)));
}

SreqUnlockedPartyThemes::SreqUnlockedPartyThemes() {
  msg.addInteger(Tag::kTagAction, 1);
}

SretvalPartyBouncer::SretvalPartyBouncer(const Sretval& sretval) : Sretval(sretval) {
  auto number = [this](Tag tag) { return std::max(msgbody.getInteger(tag, 0), 0); };
  if (number(Tag::kDBType) == SreqPartyBouncer::KtypeAdmitted) {
    kpartyroom = Kpartyroom::Main;
    if (msgbody.fHasField(Tag::kDBEventID)) partyid = msgbody.getLong(Tag::kDBEventID);
  } else if (number(Tag::kDBType) == SreqPartyBouncer::KtypeElsewhere) {
    kpartyroom = Kpartyroom::fromValue(msgbody.getInteger(Tag::kDBRoom));
  } else if (fSuccess(kserror)) {
    Output::error("SretvalPartyBouncer", "Could not properly parse party room");
  }

  gemPartyPassTotal = number(Tag::kDBPartyPasses);
  cplayerForCharmParty = number(Tag::kDBUsers);
  gemEntryFee = number(Tag::kDBGems);
  if (gemEntryFee == 0) return;
  MessageBody item = msgbody.getChildByTag(Tag::kDBItems);
  if (!item) throw Error("The entrance fee names no item");
  itemidEntryFee = item.getInteger(Tag::kDBItemID);
  cItemEntryFee = item.getInteger(Tag::kDBCount);
  nameEntryFee = LS(item.getString(Tag::kDBName));
  urlEntryFee = item.getString(Tag::kDBItemURL);
}

SreqPartyBouncer::SreqPartyBouncer(int32_t kaction, int32_t gemPrice) {
  msg.addInteger(Tag::kTagAction, kaction);
  if (kaction == KactionAgreesToFee) msg.addInteger(Tag::kDBGems, gemPrice);
}

}  // namespace server
