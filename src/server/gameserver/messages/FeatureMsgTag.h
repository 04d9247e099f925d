#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

// Those of FeatureMsgTagRows.inc, for the feature whose they are: `SreqInfo<kTagMessageCandyJar, SretvalCandyJar>`.
namespace server {

#define MSGTAG(name, number) inline constexpr MsgTag name{number};
#include "server/gameserver/messages/FeatureMsgTagRows.inc"
#undef MSGTAG

}  // namespace server
