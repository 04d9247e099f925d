/*
 * Requests the current parties from the shared cache when constructed and at each refresh.
 */
#include "shell/ground/MavPartyList.h"

#include "server/server_objects/parties/CacheParty.h"

namespace shell {

MavPartyList::MavPartyList(Autocleaner* owner) : Mav(owner) {
  command_refresh();
}

void MavPartyList::command_refresh() {
  CacheParty::instance()->updateCurrentParties(this);
}

}  // namespace shell
