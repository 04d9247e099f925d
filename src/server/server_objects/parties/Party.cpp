#include "server/server_objects/parties/Party.h"

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"
#include "services/game_context/Systeminfo.h"

namespace server {

Ref<Party> Party::parseFromMessage(const MessageBody& msgbody) {
  return Live<int64_t, Party>::findOrMake(msgbody.getLong(Tag::kDBEventID).toInt64(), msgbody);
}

Party::Party(const MessageBody& msgbody)
    : partyid(msgbody.getLong(Tag::kDBEventID)),
      kparty(Kparty(msgbody.getInteger(Tag::kDBType))),
      useridHost(msgbody.getInteger(Tag::kDBUserId)),
      nameHost(msgbody.getString(Tag::kDBPlayerName)),
      placeid(msgbody.getInteger(Tag::kDBPlaceID)),
      useridPlaceOwner(msgbody.getInteger(Tag::kDBOwnerID)),
      stTitle(msgbody.getString(Tag::kDBTitle)),
      stDescription(msgbody.getString(Tag::kDBDescription)),
      dateStart(msgbody.getDate(Tag::kDBStart)),
      dateEnd(msgbody.getDate(Tag::kDBEnd)),
      itemidEntranceFee(msgbody.getInteger(Tag::kDBEntranceFee)),
      countEntranceFee(msgbody.getInteger(Tag::kDBEntranceCount)),
      gemEntranceFeeItem(msgbody.getInteger(Tag::kDBGems)) {}

bool Party::fCurrentlyRunning() const {
  Date now = Systeminfo::instance()->dateCurrent();
  return dateStart < now && now < dateEnd;
}

}  // namespace server
