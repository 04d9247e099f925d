#pragma once

#include <vector>

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"

namespace server {

// The gifts of a charm party were handed out. The items are in the message whatever the result.
struct ServerpushPartyGiftReceived : Serverpush<MsgTag::kTagMessagePartyGiftReceived> {
  Kserror kserror = msgbody.getKserror();
  Long partyid = msgbody.getLong(Tag::kDBEventID);
  std::vector<int32_t> rgitemid = ofItems(Tag::kDBItemID), rgrank = ofItems(Tag::kDBRank);

  std::vector<int32_t> ofItems(Tag tag) const {
    std::vector<int32_t> values;
    for (const MessageBody& item : msgbody.getChildren(Tag::kTagItem)) values.push_back(item.getInteger(tag));
    return values;
  }
};

}  // namespace server
