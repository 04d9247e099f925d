#include "shell/mavs/MavPartyList.h"

#include <algorithm>

#include "app/place_navigation/model/DefPlace.h"
#include "server/server_objects/parties/CacheParty.h"

namespace shell {

MavPartyList::MavPartyList(Autocleaner* owner) : Mav(owner) {
  m_rgparty->autocleaner(this);
  subscribeVector(CacheParty::instance()->rgpartyUnfiltered(), {this, &MavPartyList::filter}, true);
  command_refresh();
}

void MavPartyList::command_refresh() {
  CacheParty::instance()->updateCurrentParties(this);
}

void MavPartyList::filter() {
  std::vector<Ref<Party>> rgparty;
  DefPlaces rgdefPlace = KplaceCorvella::rgdefPartyLocations();
  for (Party* party : *CacheParty::instance()->rgpartyUnfiltered()) {
    if (party->kparty == Kparty::MatchUp || !(party->fCharmParty() || party->kparty == Kparty::Admin)) continue;
    if (std::ranges::count(rgdefPlace, KplaceCorvella::fromPlaceid(party->placeid))) rgparty.push_back(party);
  }
  m_rgparty->replaceAll(rgparty, true);
}

}  // namespace shell
