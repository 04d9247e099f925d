#include "server/server_objects/parties/Party.h"

#include <algorithm>

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "services/game_context/Systeminfo.h"

namespace server {

Ref<Party> Party::parseFromMessage(const MessageBody& msgbody) {
  return Live<int64_t, Party>::findOrMake(msgbody.getLong(Tag::kDBEventID).toInt64(), msgbody);
}

Party::Party(const MessageBody& msgbody)
    : partyid(msgbody.getLong(Tag::kDBEventID)),
      kparty(Kparty::fromValue(msgbody.getInteger(Tag::kDBType))),
      useridHost(msgbody.getInteger(Tag::kDBUserId)),
      nameHost(msgbody.getString(Tag::kDBPlayerName)),
      urlThumbnail(msgbody.getString(Tag::kDBThumbnailURL)),
      useridCrew(msgbody.getInteger(Tag::kDBCrew)),
      placeid(msgbody.getInteger(Tag::kDBPlaceID)),
      useridPlaceOwner(msgbody.getInteger(Tag::kDBOwnerID)),
      serverid(msgbody.getInteger(Tag::kTagServer)),
      stTitle(msgbody.getString(Tag::kDBTitle)),
      stDescription(msgbody.getString(Tag::kDBDescription)),
      fInviteFriends(msgbody.getBoolean(Tag::kDBFriends)),
      fInviteEveryone(msgbody.getBoolean(Tag::kTagAll)),
      fInviteResidentsOnly(msgbody.getBoolean(Tag::kDBResident)),
      levelMin(msgbody.getInteger(Tag::kDBMinimumLevel)),
      levelMax(msgbody.getInteger(Tag::kDBMaxLevel)),
      kpartyset(Kpartyset::fromDbvalue(msgbody.getInteger(Tag::kDBPartyTheme))),
      kgender(Kgender::fromBodytype(msgbody.getInteger(Tag::kDBBodyType))),
      dateStart(msgbody.getDate(Tag::kDBStart)),
      dateEnd(msgbody.getDate(Tag::kDBEnd)),
      itemidEntranceFee(msgbody.getInteger(Tag::kDBEntranceFee)),
      countEntranceFee(msgbody.getInteger(Tag::kDBEntranceCount)),
      gemEntranceFeeItem(msgbody.getInteger(Tag::kDBGems)),
      urlEntranceFee(msgbody.getString(Tag::kDBItemURL)),
      nameEntranceFee(itemidEntranceFee ? LS(msgbody.getString(Tag::kDBName)) : FString()) {}

bool Party::fCurrentlyRunning() const {
  Date now = Systeminfo::instance()->dateCurrent();
  return dateStart < now && now < dateEnd;
}

std::optional<int32_t> Party::dtickToChange() const {
  // A timer stands still while the machine sleeps, so whoever waits looks again after a minute.
  constexpr double kDtickLongest = 60'000;
  Date now = Systeminfo::instance()->dateCurrent();
  if (now >= dateEnd) return {};
  double dtick = (fCurrentlyRunning() ? dateEnd : dateStart).milliseconds - now.milliseconds;
  return int32_t(std::min(dtick, kDtickLongest)) + 2;
}

}  // namespace server
