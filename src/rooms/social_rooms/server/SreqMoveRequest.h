#pragma once

#include "core/helpers/HelperNumber.h"
#include "display/display3d/Position.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace rooms {

// Tells the others in the room where the player's avatar is heading. Fractions of the position are dropped.
struct SreqMoveRequest : SreqTown<MsgTag::kTagMessageMoveRequest> {
  explicit SreqMoveRequest(const Position& position, int32_t speed = 8000) {
    MessageBody moving = msg.createChild(Tag::kTagMoving);
    moving.addShort(Tag::kTagDestX, HelperNumber::wrapToInt(position.a));
    moving.addShort(Tag::kTagDestY, HelperNumber::wrapToInt(position.b));
    moving.addShort(Tag::kTagDestZ, HelperNumber::wrapToInt(position.c));
    moving.addShort(Tag::kTagSpeed, speed);
  }
};

}  // namespace rooms
