/*
 * Asks the server for the loyalty rewards and leaves the caching and the callback to the shared
 * list.
 */
#include "server/server_objects/loyalty_rewards/CacheLoyaltyRewards.h"

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace server {

struct SretvalLoyaltyRewards : Sretval {
  // Filled while the answer is being constructed, so the rewards are already there when the list
  // reads this field.
  std::vector<Ref<Loyalty>> rgloyalty = readChildren(msgbody, Tag::kDBReward, &Loyalty::readFromMessage);
};
struct SreqLoyaltyRewards : SreqInfo<MsgTag::kTagMessageLoyaltyRewards, SretvalLoyaltyRewards> {};

Ref<Cancellable> CacheLoyaltyRewards::requestLoyaltyRewards(Autocleaner* autocleaner, bool fForceLatestFromServer,
                                                            const ServerList<Loyalty>::Got& functionCallback) {
  // The member pointer tells the list which field of the answer holds its new content.
  return m_rgloyalty->get(autocleaner, functionCallback, fForceLatestFromServer, SreqLoyaltyRewards(),
                          &SretvalLoyaltyRewards::rgloyalty);
}

}  // namespace server
