#pragma once

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/parties/PartyPlan.h"

namespace create_party {

using namespace app;

// Asks the server to schedule a party. The party is listed and its price booked even if the caller has gone by then. If
// no answer comes, the list of parties is loaded again to see whether the party exists; if not, the result is
// `Unknown`.
void createParty(Autocleaner* owner, const PartyPlan& plan, const Callback<void(Kserror)>& functionComplete);

}  // namespace create_party
