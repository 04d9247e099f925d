/*
 * Wraps the game's texts for the casino's connection: requests and pushes share one message tag
 * and one string field, so both directions have the same form.
 */
#pragma once

#include "games/quimble/framework/FObject.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace quimble {

struct SreqQuimble : SreqTown<MsgTag::kTagMessageCustomGame1> {
  explicit SreqQuimble(std::string_view stMessage) { msg.addString(Tag::kTagCustomGame1, stMessage); }
};

struct ServerpushQuimble : Serverpush<MsgTag::kTagMessageCustomGame1> {
  std::string stMessage = msgbody.getString(Tag::kTagCustomGame1, "");
};

}  // namespace quimble
