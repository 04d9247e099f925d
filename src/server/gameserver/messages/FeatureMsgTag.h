#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

// The message types of FeatureMsgTagRows.inc, for the features that use them: `SreqInfo<kTagMessageCandyJar,
// SretvalCandyJar>`.
namespace server {

#define MSGTAG(name, number) inline constexpr MsgTag name{number};
#include "server/gameserver/messages/FeatureMsgTagRows.inc"
#undef MSGTAG

}  // namespace server
