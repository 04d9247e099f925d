#pragma once

#include "base/Callback.h"
#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"

namespace app {
class Round;
}

namespace profile {

using namespace app;

// For a request that books its coins itself when it succeeds: before the function hears of any other end, the server is
// asked for the balance, since it may have booked what it didn't tell.
Callback<void(Kserror)> watchBalance(Round* round, const Callback<void(Kserror)>& functionComplete);

// A sentence for a request that has failed in a way that has none of its own.
FString stWhyNot(Kserror kserror);

}  // namespace profile
