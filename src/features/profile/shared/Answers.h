#pragma once

#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"

namespace profile {

using namespace server;

// A sentence for a request that has failed in a way that has none of its own.
FString stWhyNot(Kserror kserror);

}  // namespace profile
