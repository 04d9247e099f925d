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
  // The earliest party of that host which is running in that place, or none. The server is asked only if it never was.
  void getRunningCharmParty(Autocleaner* owner, int32_t useridHost, int32_t placeid,
                            const Callback<void(Party*)>& functionCallback);

  // Calls back whether or not it has worked.
  void deleteParty(Autocleaner* owner, Party* party, const Callback<void()>& functionComplete = nullptr);
  // Behind those that start at the same time.
  void insertCreatedParty(Party* party);
  void removeParty(Long partyid);

 private:
  using Complete = CancellableCallback<int32_t>;
  void onList(const Ref<Complete>& complete, const SretvalUserEventList& sretval);
  void finish(const Ref<Complete>& complete) { complete->doCallback(m_gemPartyPassPlayer); }

  const Ref<MvectorParty> m_rgparty = make<MvectorParty>(true);
  int32_t m_gemPartyPassPlayer = 0;
  std::optional<Date> m_dateNextUpdate;  // by the servers' clock
};

}  // namespace server
