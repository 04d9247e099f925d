/*
 * Holds the state of the charm store: the seconds left, the charms on offer and whether loading
 * failed. A countdown that reschedules itself asks the cache for a new selection when the half
 * hour turns, and the answer arrives in onCharms.
 */
#include "features/charm_store/MavCharmStore.h"

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "core/helpers/PRandom.h"
#include "platform/clock/Clock.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace charm_store {

MavCharmStore::MavCharmStore(Autocleaner* owner)
    : Mav(owner),
      stMascotMessage(text("qy.dialog.buy_totems_direct.", "message", PRandom(platform::tick()).nextIntRange(15))) {
  command_load();
  countDown();
}

void MavCharmStore::countDown() {
  int32_t seconds = CacheCharmsForSale::secondsUntilSelectionChanges();
  // The seconds normally fall, so a rise, as from 1 to 1800, means that a new half hour has begun.
  if (seconds > secondsNextCharmSelection()) command_load();
  secondsNextCharmSelection_(seconds);
  after(this, 1000, {this, &MavCharmStore::countDown});
}

void MavCharmStore::command_load() {
  fLoadFailed_(false);
  // Without this, an earlier request could still answer and set the selection a second time.
  if (m_pending) m_pending->cancel();
  m_pending = CacheCharmsForSale::instance()->getCharmsForSale(this, {this, &MavCharmStore::onCharms});
}

void MavCharmStore::onCharms(const VectorDefItemShop& rgdef) {
  // An empty list alone doesn't tell a failure from an empty catalogue, so the cache is asked. The
  // previous selection is left in place.
  if (!CacheCharmsForSale::instance()->fKnown()) return fLoadFailed_(true);
  rgdefForSale_(make<MvectorDefItem>(false, rgdef));
}

void MavCharmStore::command_cheatRequestNextCharms() {
  // Adds one to the seed, as the turn from a full to a half hour does.
  ++CacheCharmsForSale::instance()->dseedCheat;
  command_load();
}

void MavCharmStore::buy(DefItemShop* def) {
  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, {def, Pcache::playerMe()});
  subscribeTrig(purchase, purchase->trig_success, {purchase.get(), [](MavBuyItem* purchase) {
                                                     if (purchase->charmPurchased())
                                                       purchase->charmPurchased()->equip();
                                                   }});
}

}  // namespace charm_store
