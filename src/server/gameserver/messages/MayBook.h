#pragma once

#include "server/gameserver/messages/MsgTag.h"

namespace server {

// Whether the server may book something for such a request: coins, gems, charms or things. If its answer is lost, the
// client asks what has become of them (`Ledger`). The stand-in reports a request that booked and isn't named here.
bool fMayBook(MsgTag msgtag);

}  // namespace server
