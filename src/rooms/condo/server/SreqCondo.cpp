/*
 * Translates between the server's tagged messages and the suite's types: furniture entries become
 * FurnitureItems, and the requests for furniture and for hosting a party are filled in when
 * constructed.
 */
#include "rooms/condo/server/SreqCondo.h"

#include "core/debugging/Output.h"

namespace rooms {

SretvalFurniture::SretvalFurniture(const Sretval& sretval) : Sretval(sretval) {
  for (const MessageBody& entry : msgbody.getChildren(Tag::kDBItems)) {
    // Whatever host the address names, the item's files are loaded from our own.
    std::string url = "/" + entry.getString(Tag::kDBItemURL);
    // The slash put in front lets an address that begins with "i/" match as well. From
    // "host/i/zv/sofa" the path "i/zv/sofa" remains; without a match only the added slash is
    // dropped.
    std::size_t start = url.find("/i/");
    auto along = [&entry](Tag tag) { return double(entry.getInteger(tag)); };
    rgitem.push_back({.path = url.substr(start == url.npos ? 1 : start + 1),
                      .itemid = entry.getInteger(Tag::kDBItemID),
                      .position = {along(Tag::kDBPosA), along(Tag::kDBPosB), along(Tag::kDBPosC)},
                      .stkeyName = entry.getString(Tag::kDBName),
                      .type = entry.getString(Tag::kDBType),
                      .location = entry.getString(Tag::kDBLocation),
                      .facing = entry.getInteger(Tag::kDBfacing),
                      .state = entry.getInteger(Tag::kDBState)});
  }
}

SreqFurniture::SreqFurniture(int32_t userid, int32_t dbvalueRoom) {
  msg.addInteger(Tag::kTagUser, userid);
  // A negative number leaves the room out of the request, whereas 0 is sent.
  if (dbvalueRoom >= 0) msg.addInteger(Tag::kDBRoom, dbvalueRoom);
  msg.addBoolean(Tag::kDBMarketPrices, false);
}

// `partyid` is sent only with KactionStartHosting. An unknown action is logged, but the message
// still carries it.
SreqHostParty::SreqHostParty(int32_t kaction, Long partyid) {
  msg.addInteger(Tag::kTagAction, kaction);
  if (kaction == KactionStartHosting) {
    msg.addLong(Tag::kDBEventID, partyid);
  } else if (kaction == KactionTriggerAtPartyLimit) {
    msg.addBoolean(Tag::kDBGemsRequired, false);
  } else {
    Output::error("SreqHostParty", "Unknown kaction: ", kaction);
  }
}

}  // namespace rooms
