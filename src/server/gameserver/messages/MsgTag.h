#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

enum class MsgTag : int32_t {
#define MSGTAG(name, number, ...) name = number,
#include "server/gameserver/messages/MsgTagRows.inc"
#undef MSGTAG
};

}  // namespace server
