#pragma once

#include <optional>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/parties/Party.h"

namespace server {

struct SretvalUserEventList;

// The parties that are scheduled, for as long as the server says that its list holds.
class CacheParty : public Cache<CacheParty> {
 public:
  // The earliest first; changes in place.
  MvectorParty_RO* rgpartyUnfiltered() const { return m_rgparty; }
  // What the player's party passes are worth.
  int32_t gemPartyPassPlayer() const { return m_gemPartyPassPlayer; }

  // Asks the server, if that is forced or the list is stale. Calls back later in any case.
  void updateCurrentParties(Autocleaner* owner, bool fForceUpdate = false,
                            const Callback<void(int32_t gemPartyPassPlayer)>& functionComplete = nullptr);

 private:
  using Complete = CancellableCallback<int32_t>;
  void onList(const Ref<Complete>& complete, const SretvalUserEventList& sretval);
  void finish(const Ref<Complete>& complete) { complete->doCallback(m_gemPartyPassPlayer); }

  const Ref<MvectorParty> m_rgparty = make<MvectorParty>(true);
  int32_t m_gemPartyPassPlayer = 0;
  std::optional<Date> m_dateNextUpdate;  // by the servers' clock
};

}  // namespace server
