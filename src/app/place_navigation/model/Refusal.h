#pragma once

#include <string_view>

#include "server/gameserver/messages/Kserror.h"

namespace app {

// The key of the text that tells a player why the server doesn't let him into a place. Its parameter is the place's
// name.
std::string_view stkeyRefusal(server::Kserror kserror);

}  // namespace app
