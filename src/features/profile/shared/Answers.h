#pragma once

#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"

namespace profile {

using namespace server;

// The text for a request that has failed for a reason without a text of its own.
FString stWhyNot(Kserror kserror);

}  // namespace profile
