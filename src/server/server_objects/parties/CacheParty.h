#pragma once

#include <optional>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/parties/Party.h"

namespace server {

struct SretvalUserEventList;

// The scheduled parties, cached for as long as the server allows.
class CacheParty : public Cache<CacheParty> {
 public:
  // Sorted by start, the earliest first. The list is updated in place.
  MvectorParty_RO* rgpartyUnfiltered() const { return m_rgparty; }
  // The value of the player's party passes, in gems.
  int32_t gemPartyPassPlayer() const { return m_gemPartyPassPlayer; }

  // Asks the server if the list is out of date, or `fForceUpdate` is set. Calls back later in any case.
  void updateCurrentParties(Autocleaner* owner, bool fForceUpdate = false,
                            const Callback<void(int32_t gemPartyPassPlayer)>& functionComplete = nullptr);
  // The earliest party of that host which is running in that place, or null. The server is asked only if the list was
  // never loaded.
  void getRunningCharmParty(Autocleaner* owner, int32_t useridHost, int32_t placeid,
                            const Callback<void(Party*)>& functionCallback);

  // Calls back after a success as well as after a failure.
  void deleteParty(Autocleaner* owner, Party* party, const Callback<void()>& functionComplete = nullptr);
  // Inserts the party after those that start at the same time.
  void insertCreatedParty(Party* party);
  void removeParty(Long partyid);

 private:
  using Complete = CancellableCallback<int32_t>;
  void onList(const Ref<Complete>& complete, const SretvalUserEventList& sretval);
  void finish(const Ref<Complete>& complete) { complete->doCallback(m_gemPartyPassPlayer); }

  const Ref<ServerList<Party>> m_rgparty = make<ServerList<Party>>();
  int32_t m_gemPartyPassPlayer = 0;
  std::optional<Date> m_dateNextUpdate;  // in the servers' time
};

}  // namespace server
