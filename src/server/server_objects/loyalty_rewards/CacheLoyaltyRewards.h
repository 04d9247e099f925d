/*
 * Keeps a single list of rewards for as long as the cache lives, and lets callers insist on a
 * fresh answer.
 */
#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"

namespace server {

// The signed-in player's loyalty rewards.
class CacheLoyaltyRewards : public Cache<CacheLoyaltyRewards> {
 public:
  Ref<Cancellable> requestLoyaltyRewards(Autocleaner* autocleaner, bool fForceLatestFromServer,
                                         const ServerList<Loyalty>::Got& functionCallback);

 private:
  // The pointer is const, so every caller is served from the same list object.
  const Ref<ServerList<Loyalty>> m_rgloyalty = make<ServerList<Loyalty>>();
};

}  // namespace server
