#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

// The messages that carry the classic table's XML in both directions. The server answers none of them: everything it
// says is a push.
namespace blackjack::classic {

struct SreqBlackjackMessage : server::SreqTown<server::MsgTag::kTagMessageCustomGame1> {
  explicit SreqBlackjackMessage(std::string_view stBatch) { msg.addString(server::Tag::kTagCustomGame1, stBatch); }
};

struct ServerpushBlackjackMessage : server::Serverpush<server::MsgTag::kTagMessageCustomGame1> {
  std::string stXMLResponse = msgbody.getString(server::Tag::kTagCustomGame1, "");
};

}  // namespace blackjack::classic
