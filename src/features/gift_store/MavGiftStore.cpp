/*
 * Loads the gifts on offer as soon as it is made, and passes the player's choice on to a purchase
 * or to another screen, along with the receiving player. A successful purchase and a switch to
 * another screen both end in command_close, which only fires trig_close for the dialog to act on.
 */
#include "features/gift_store/MavGiftStore.h"

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/GiftConstantsZV.h"
#include "app/shopping/items/MavBuyItem.h"

namespace gift_store {

MavGiftStore::MavGiftStore(Autocleaner* owner, Player* player) : Mav(owner), player(player) {
  command_load();
}

void MavGiftStore::command_load() {
  // Cleared first, so a new attempt shows as loading and not as failed.
  fLoadFailed_(false);
  std::vector<int32_t> rgitemid = GiftConstantsZV::rgitemidCharmGift();
  for (int32_t itemid : GiftConstantsZV::rgitemidPartyPass()) rgitemid.push_back(itemid);
  CacheDefItem::getList(this, rgitemid, {this, &MavGiftStore::onDefs});
}

void MavGiftStore::onDefs(MvectorDefItem_RO* rgdef) {
  fListLoaded(rgdef) ? rgdefGift_(rgdef) : fLoadFailed_(true);
}

void MavGiftStore::buy(DefItemShop* def) {
  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(
      this, {.def = def, .playerReceiving = player, .kbuymethod = Kbuymethod::Gift, .fShowSuccessMessage = true});
  // The store closes only on success, so a purchase given up leaves it open.
  subscribeTrig(purchase, purchase->trig_success, {this, &MavGiftStore::command_close});
}

void MavGiftStore::command_giftClothing() {
  Linkshell::instance().openOutfitStoreForGift(player);
  command_close();
}

void MavGiftStore::command_giftGems() {
  Linkshell::instance().openPaymentCenterForGift(player, true);
  command_close();
}

void MavGiftStore::command_giftMembership() {
  Linkshell::instance().openPaymentCenterForGift(player, false);
  command_close();
}

void MavGiftStore::command_giftScratchCards() {
  Linkshell::instance().openSendScratchCards(player);
  command_close();
}

void MavGiftStore::command_close() {
  fire(trig_close);
}

}  // namespace gift_store
