/*
 * Expands the rows of an included list into enumerators with their numbers.
 */
#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

enum class Kserror : int32_t {
#define KSERROR(name, number) name = number,
#include "server/gameserver/messages/KserrorRows.inc"
#undef KSERROR
};

}  // namespace server
