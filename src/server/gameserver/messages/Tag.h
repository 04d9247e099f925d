#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

enum class Tag : int32_t {
#define TAG(name, number, ...) name = number,
#include "server/gameserver/messages/TagRows.inc"
#undef TAG
};

}  // namespace server
