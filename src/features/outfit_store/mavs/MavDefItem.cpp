/*
 * Keeps track of whether one article is on a user's wish list, and changes that through CacheCart.
 * A toggle sets the processing flag, sends the request and ends in onToggled(); changes to the
 * list itself come in through onWishlist().
 */
#include "features/outfit_store/mavs/MavDefItem.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace outfit_store {

MavDefItem::MavDefItem(Autocleaner* owner, DefItemShop* def, int32_t useridShoppedFor,
                       MvectorItemcart_RO* rgitemcartWishlist)
    : Mav(owner), def(def), m_userid(useridShoppedFor) {
  // A wish may be fulfilled while the player looks at it.
  subscribeVector(rgitemcartWishlist, {this, &MavDefItem::onWishlist}, true);
}

Itemcart* MavDefItem::itemcart() const {
  return CacheCart::instance()->getItemcartForDef(Kcart::Wishlist, m_userid, def);
}

void MavDefItem::onWishlist() {
  fInWishlist_(itemcart());
}

void MavDefItem::command_toggleWishlist() {
  // One request at a time: the flag is cleared only in onToggled().
  if (fProcessingWishlist()) return Output::error(this, "Cannot modify the wishlist while it is being processed");
  if (m_userid != Pcache::useridMe()) return Output::error(this, "Cannot modify wishlist for other players.");
  fProcessingWishlist_(true);
  // The cart's own entry decides between adding and removing, not the fInWishlist flag. The bound
  // bool tells onToggled() which of the two was asked for.
  if (Itemcart* entry = itemcart()) {
    CacheCart::instance()->removeFromCart(this, Kcart::Wishlist, entry, {this, &MavDefItem::onToggled, false});
  } else {
    CacheCart::instance()->addToCart(this, Kcart::Wishlist, def, {this, &MavDefItem::onToggled, true});
  }
}

void MavDefItem::onToggled(bool fAdded, Kserror kserror) {
  // Listeners are notified after all the changes, so none sees the new state while it is still
  // marked as processing.
  pausePropertyDispatch();
  if (fSuccess(kserror)) {
    fInWishlist_(fAdded);
    if (fAdded) command_clearWishlistError();
  } else if (fAdded && kserror == Kserror::Full) {
    stWishlistError_(LS("qy.wishlist.error.full", Kcart::Wishlist.citemMax));
  } else {
    stWishlistError_(LS(fAdded ? "qy.wishlist.error.add" : "qy.wishlist.error.remove", getCode(kserror)));
  }
  fProcessingWishlist_(false);
  resumePropertyDispatch();
}

void MavDefItem::command_clearWishlistError() {
  stWishlistError_({});
}

}  // namespace outfit_store
