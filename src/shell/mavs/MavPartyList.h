#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/parties/Party.h"

namespace shell {

// The next charm parties, for the world maps.
class MavPartyList : public Mav {
 public:
  explicit MavPartyList(Autocleaner* owner);

  // The earliest first.
  MvectorParty_RO* rgparty() const { return m_rgparty; }
  // Asks the server only when its last list is stale.
  COMMAND(command_refresh)

 private:
  void filter();

  const Ref<MvectorParty> m_rgparty = make<MvectorParty>(true);
};

}  // namespace shell
