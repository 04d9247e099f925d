#include "app/shopping/wishlist/MavWishlist.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

MavWishlist::MavWishlist(Autocleaner* owner, Player* player, const Callback<void()>& functionClose)
    : Mav(owner), player(player), m_functionClose(functionClose) {
  command_load();
}

void MavWishlist::command_load() {
  fLoadFailed_(false);
  CacheCart::instance()->getCart(this, Kcart::Wishlist, player->userid(), {this, &MavWishlist::onLoaded}, !fOwn());
}

// A list that failed to load is reported as such, not shown as an empty one.
void MavWishlist::onLoaded(MvectorItemcart_RO* rgitemcart) {
  fListLoaded(rgitemcart) ? rgitemcart_(rgitemcart) : fLoadFailed_(true);
}

bool MavWishlist::fOwn() const {
  return player->userid() == Pcache::useridMe();
}

void MavWishlist::remove(Itemcart* itemcart) {
  if (std::count(m_rgitemcartLeaving.begin(), m_rgitemcartLeaving.end(), itemcart)) return;
  m_rgitemcartLeaving.push_back(itemcart);
  stError_({});
  CacheCart::instance()->removeFromCart(this, Kcart::Wishlist, itemcart, {this, &MavWishlist::onRemoved, itemcart});
}

void MavWishlist::onRemoved(Itemcart* itemcart, Kserror kserror) {
  std::erase(m_rgitemcartLeaving, itemcart);
  if (!fSuccess(kserror)) stError_(LS("qy.wishlist.error.remove", getCode(kserror)));
}

void MavWishlist::buyAsGift(Itemcart* itemcart) {
  Linkshell::instance().buyItem(
      this,
      {.def = itemcart->def, .playerReceiving = player, .kbuymethod = Kbuymethod::Gift, .fShowSuccessMessage = true});
}

void MavWishlist::command_close() {
  m_functionClose();
}

}  // namespace app
