#pragma once

#include <cmath>
#include <numbers>

#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// Tells the others in the room that the player's avatar performs an animation, or turns, or both.
struct SreqStartAnimation : SreqTown<MsgTag::kTagMessageStartAnimation> {
  SreqStartAnimation(int32_t userid, std::string_view urlAnimation, double radAngle = NAN) {
    msg.addInteger(Tag::kTagUser, userid);
    if (!urlAnimation.empty()) msg.addString(Tag::kTagAnimation, urlAnimation);
    if (!std::isnan(radAngle))
      msg.addInteger(Tag::kTagFacing, HelperNumber::wrapToInt(radAngle / std::numbers::pi * 180));
    msg.addBoolean(Tag::kTagCommand, false);
    msg.addBoolean(Tag::kTagEcho, false);
  }
};

}  // namespace server
