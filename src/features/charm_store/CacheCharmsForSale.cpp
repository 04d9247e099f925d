/*
 * Fetches the catalogue of charms once, keeps it, and derives the current offer from it on demand.
 * The offer itself isn't stored: seed turns the local time into a number, and
 * buildRandomCharmGrouping draws the same charms for the same number and catalogue.
 */
#include "features/charm_store/CacheCharmsForSale.h"

#include <algorithm>

#include "core/helpers/PRandom.h"
#include "platform/dates/LocalTime.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"
#include "services/game_context/Systeminfo.h"

namespace charm_store {

struct SreqGetCharmsForSale : SreqInfo<MsgTag::kTagMessageGetCharmsForSale, Sretval> {};

Ref<Cancellable> CacheCharmsForSale::getCharmsForSale(
    Autocleaner* autocleaner, const Callback<void(const VectorDefItemShop&)>& functionCallback) {
  auto reply = make<Reply>(autocleaner, functionCallback);
  if (m_rgdefCatalogue) {
    // Answers a frame later, so that the caller holds the returned handle before its callback
    // runs.
    reply->doCallbackNextFrame(buildRandomCharmGrouping(*m_rgdefCatalogue, seed()));
  } else {
    SreqGetCharmsForSale().send(this, {this, &CacheCharmsForSale::onCatalogue, reply},
                                {reply.get(), &Reply::doCallback, VectorDefItemShop()});
  }
  return reply;
}

void CacheCharmsForSale::onCatalogue(Reply* reply, const Sretval& sretval) {
  VectorDefItemShop rgdef = HelperDefItem::parseRgDefItemShop(sretval.msgbody);
  std::erase_if(rgdef, [](DefItemShop* def) { return def->kitemtype == Kitemtype::Gift; });
  // A refused answer isn't kept, so the next call asks again, but the reply is still called.
  if (!fRefused(sretval.msgbody)) m_rgdefCatalogue = rgdef;
  reply->doCallback(buildRandomCharmGrouping(rgdef, seed()));
}

// The sum is doubled to leave room for the half hour. Tuesday 12 March 2024, 14:00 gives (2024 + 2
// + 2 + 14) * 2 = 4084, and 14:30 gives 4085.
int32_t CacheCharmsForSale::seed() const {
  platform::LocalTime now = platform::localTime(Systeminfo::instance()->timeCurrent());
  return (now.year + now.month - 1 + now.weekday + now.hour) * 2 + (now.minute >= 30) + dseedCheat;
}

int32_t CacheCharmsForSale::secondsUntilSelectionChanges() {
  platform::LocalTime now = platform::localTime(Systeminfo::instance()->timeCurrent());
  // Ranges from 1800 down to 1 and is never 0: at 14:14:30 it is 1800 - 840 - 30 = 930.
  return 1800 - now.minute % 30 * 60 - now.second;
}

VectorDefItemShop CacheCharmsForSale::buildRandomCharmGrouping(const VectorDefItemShop& rgdefCatalogue, int32_t seed) {
  VectorDefItemShop rgclass[4], rgdef;
  // The comparisons add up to the class: up to 5 gems is 0, up to 25 is 1, up to 100 is 2, and
  // more is 3.
  for (DefItemShop* def : rgdefCatalogue)
    rgclass[(def->gemBuyPrice > 5) + (def->gemBuyPrice > 25) + (def->gemBuyPrice > 100)].push_back(def);
  PRandom random(seed);
  // The bound by the catalogue's size ends the loop when fewer than twelve charms exist. Drawn
  // charms leave their class, so none is offered twice.
  for (std::size_t turn = 0; rgdef.size() < std::min(ccharmForSale, rgdefCatalogue.size()); ++turn) {
    VectorDefItemShop& left = rgclass[turn % 4];
    if (left.empty()) continue;
    auto drawn = left.begin() + random.nextIntRange(int32_t(left.size()));
    rgdef.push_back(*drawn);
    left.erase(drawn);
  }
  return rgdef;
}

}  // namespace charm_store
