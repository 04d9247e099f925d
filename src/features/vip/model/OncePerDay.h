#pragma once

#include "core/data_structures/Date.h"
#include "server/charm_interface/Charm.h"

namespace vip {

using namespace services;

// Remembers on this device that an offer is shown on that day. Returns false if one has been shown already.
bool stampRewards(Date date, int32_t userid);
bool stampUpsell(Date date);

enum class Kupsell { None, Coins, Charm };

// Chooses the invitation for a player who isn't Elite. The same date always gives the same choice.
Kupsell drawUpsell(bool fVip, int32_t level, Date date);

}  // namespace vip
