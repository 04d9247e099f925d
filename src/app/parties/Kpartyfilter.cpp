/*
 * Keeps one list of parties for each filter and refills them when the unfiltered list in
 * CacheParty changes. getParties hands out these shared lists, and fInclude decides what goes into
 * them.
 */
#include "app/parties/Kpartyfilter.h"

#include <algorithm>
#include <map>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "server/server_objects/parties/CacheParty.h"

namespace app {

namespace kpartyfilter_cpp {

struct Lists : Cache<Lists> {
  Lists() {
    // The lists must exist before the subscription, because filter() uses them without a test.
    for (const Kpartyfilter& kpartyfilter : Kpartyfilter::rows()) rgparty[&kpartyfilter] = make<MvectorParty>(true);
    subscribeVector(CacheParty::instance()->rgpartyUnfiltered(), {this, &Lists::filter}, true);
  }

  void filter() {
    for (const Kpartyfilter& kpartyfilter : Kpartyfilter::rows()) {
      std::vector<Ref<Party>> included = CacheParty::instance()->rgpartyUnfiltered()->vectorClone();
      std::erase_if(included, [&](Party* party) { return !kpartyfilter.fInclude(party); });
      // Refills the same vector, since callers of getParties may be holding it.
      rgparty[&kpartyfilter]->replaceAll(included, true);
    }
  }

  std::map<const Kpartyfilter*, Ref<MvectorParty>> rgparty;
};

}  // namespace kpartyfilter_cpp

const Kpartyfilter Kpartyfilter::All{"qy.partymenu.filter.all"}, Kpartyfilter::OnlyCharm{"qy.partymenu.filter.charm"};

bool Kpartyfilter::fInclude(const Party* party) const {
  // Admin parties pass this test without being charm parties, but must still pass the one below.
  if (this == &OnlyCharm && !party->fCharmParty() && party->kparty != Kparty::Admin) return false;
  // Both filters leave out MatchUp parties and those at places that aren't party locations.
  return party->kparty != Kparty::MatchUp &&
         std::ranges::count(KplaceCorvella::rgdefPartyLocations(), KplaceCorvella::fromPlaceid(party->placeid));
}

MvectorParty_RO* Kpartyfilter::getParties() const {
  return kpartyfilter_cpp::Lists::instance()->rgparty[this];
}

}  // namespace app
