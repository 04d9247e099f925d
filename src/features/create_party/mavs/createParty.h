#pragma once

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/parties/PartyPlan.h"

namespace create_party {

using namespace app;

// Has the server schedule a party. It is listed and its price booked also when the caller has gone by then. Without an
// answer, a fresh list tells whether it came about; if not, the result is Unknown.
void createParty(Autocleaner* owner, const PartyPlan& plan, const Callback<void(Kserror)>& functionComplete);

}  // namespace create_party
