#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "server/gameserver/messages/MessageBody.h"

namespace server {

// One of the game servers.
struct Serverdesc {
  int32_t serverid = 0;
  std::string urlHost;
  int32_t port = 0;
};

// The place to which the player wants to go: `Roomrequest{.urlPlace = "casino", .useridGoTo = friend.userid}`.
struct Roomrequest {
  std::string urlPlace;
  int32_t useridOwner = 0;  // the owner of a suite
  int32_t useridGoTo = 0;
  int32_t useridGroupWith = 0;
  std::optional<Long> partyid;
  MessageBody msgbodyDetails;  // the game, and the options that it should have there

  // These throw for a suite without an owner.
  void check() const;
  void addToMessage(MessageBody& msg) const;
};

}  // namespace server
