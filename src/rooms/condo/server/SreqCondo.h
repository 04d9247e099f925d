#pragma once

#include "rooms/condo/model/FurnitureItem.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace rooms {

// Furniture

struct SretvalFurniture : Sretval {
  explicit SretvalFurniture(const Sretval& sretval);

  std::vector<FurnitureItem> rgitem;
};
struct SreqFurniture : SreqInfo<MsgTag::kTagMessageFurniture, SretvalFurniture> {
  // Asks for the furniture of a player's suite on a hotel floor; -1 names no floor.
  SreqFurniture(int32_t userid, int32_t dbvalueRoom);
};

// Charm parties

struct SretvalHostParty : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqHostParty : SreqTown<MsgTag::kTagMessageHostParty, SretvalHostParty> {
  static constexpr int32_t KactionStartHosting = 1, KactionTriggerAtPartyLimit = 3;

  SreqHostParty(int32_t kaction, Long partyid);
};

struct ServerpushPartyStarting : Serverpush<MsgTag::kTagMessagePartyStarting> {
  int32_t useridPartyStarter = msgbody.getInteger(Tag::kDBStarter);
};

// Sends a notice to all the player's friends.
struct SreqFriendToast : SreqInfo<MsgTag::kTagMessageFriendToast, Sretval> {
  SreqFriendToast(int32_t id, std::string_view st) {
    msg.addInteger(Tag::kTagID, id);
    msg.addString(Tag::kTagText, st);
  }
};

// Echoes: short texts that the server passes on to the others in the room, with their sender.

struct SreqEcho : SreqTown<MsgTag::kTagMessageEcho> {
  explicit SreqEcho(std::string_view st, std::string_view url = {}) {
    msg.addString(Tag::kTagText, st);
    if (!url.empty()) msg.addString(Tag::kTagURL, url);
  }
};
struct ServerpushEcho : Serverpush<MsgTag::kTagMessageEcho> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  std::string st = msgbody.getString(Tag::kTagText);
  std::string url = msgbody.getString(Tag::kTagURL, "");
};

}  // namespace rooms
