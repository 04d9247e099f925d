#pragma once

#include "server/gameserver/messages/MsgTag.h"

namespace server {

// Whether the server may book something for such a request: coins, gems, charms or items. If the answer is lost, the
// client asks for the new balance (`Ledger`). The stand-in reports a request that booked something and isn't listed
// here.
bool fMayBook(MsgTag msgtag);

}  // namespace server
