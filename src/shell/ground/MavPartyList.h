#pragma once

#include "app/model_view/Mav.h"
#include "app/parties/Kpartyfilter.h"

namespace shell {

// The next charm parties, for the world maps.
class MavPartyList : public Mav {
 public:
  explicit MavPartyList(Autocleaner* owner);

  // The earliest first.
  MvectorParty_RO* rgparty() const { return Kpartyfilter::OnlyCharm.getParties(); }
  // Asks the server only when its last list is stale.
  COMMAND(command_refresh)
};

}  // namespace shell
