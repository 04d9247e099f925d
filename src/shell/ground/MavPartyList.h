#pragma once

#include "app/model_view/Mav.h"
#include "app/parties/Kpartyfilter.h"

namespace shell {

// The next charm parties, for the world maps.
class MavPartyList : public Mav {
 public:
  explicit MavPartyList(Autocleaner* owner);

  // The parties, the earliest first.
  MvectorParty_RO* rgparty() const { return Kpartyfilter::OnlyCharm.getParties(); }
  // Asks the server for the parties, unless the last list is still fresh.
  COMMAND(command_refresh)
};

}  // namespace shell
