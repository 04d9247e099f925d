/*
 * Decodes what the server tells about the people in a room: who is there, who walks, who performs
 * an animation and who is away. Each push reads its fields from the inherited `msgbody` in default
 * member initializers, so it is complete as soon as it is constructed.
 */
#pragma once

#include <numbers>
#include <optional>

#include "app/room_interface/Playerpos.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace app {

// The casts are needed because braces reject an implicit conversion from a whole number to double
// as narrowing.
inline Roompos readRoompos(const MessageBody& msgbody, Tag tagX, Tag tagY, Tag tagZ) {
  return {double(msgbody.getShort(tagX)), double(msgbody.getShort(tagY)), double(msgbody.getShort(tagZ))};
}

// A push that lists everybody in the room, the player too: a name tag and a position for each. The answer to the
// request reads the same.
struct ServerpushPeopleStatus : Serverpush<MsgTag::kTagMessagePeopleStatus> {
  std::vector<MessageBody> rgmsgbodyPlayer = msgbody.getChildren(Tag::kDBCharacters);
};
struct SreqPeopleStatus : SreqTown<MsgTag::kTagMessagePeopleStatus, Sretval> {};

struct ServerpushMove : Serverpush<MsgTag::kTagMessageMove> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  Roompos roomposStart = readRoompos(msgbody, Tag::kTagStartX, Tag::kTagStartY, Tag::kTagStartZ);
  Roompos roomposDest = readRoompos(msgbody, Tag::kTagDestX, Tag::kTagDestY, Tag::kTagDestZ);
  // The message counts in units of 100 ticks, so a duration of 15 becomes 1500.
  int32_t dtick = msgbody.getShort(Tag::kTagDuration) * 100;
};

struct ServerpushStartAnimation : Serverpush<MsgTag::kTagMessageStartAnimation> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  std::string name = msgbody.getString(Tag::kTagAnimation, "");
  // The message gives whole degrees, so 90 becomes about 1.571 radians. A missing field stays
  // empty, which keeps it apart from a facing of 0.
  std::optional<double> radFacing = msgbody.fHasField(Tag::kTagFacing)
                                        ? std::optional(msgbody.getInteger(Tag::kTagFacing) * std::numbers::pi / 180)
                                        : std::nullopt;
  bool fUserInitiated = msgbody.getBoolean(Tag::kTagCommand);
};

struct ServerpushAFK : Serverpush<MsgTag::kTagMessageAFK> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  bool fAfk = msgbody.getBoolean(Tag::kTagStatus);
};

}  // namespace app
