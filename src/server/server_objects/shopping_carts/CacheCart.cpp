/*
 * Keeps carts in memory by player and then by kind, and changes them on the server. Loading,
 * adding and removing go through `cart`, which finds or creates the list and limits how many
 * players are held. Changes are sent first, and the held list is edited only when a successful
 * answer arrives. A push about a sent gift reloads the signed-in player's wish list.
 */
#include "server/server_objects/shopping_carts/CacheCart.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/gifts/ServerpushGiftReceived.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

// The second number is `citemMax`, which `addToCart` checks. Unknown has room for 0, so adding to
// it gives `Kserror::Full` even when its list is empty.
const Kcart Kcart::Unknown{-1, 0}, Kcart::Shopping{1, 100}, Kcart::Wishlist{2, 500}, Kcart::BragBag{3, 500};

namespace cacheCart_cpp {

// The three cart requests differ in their message, their answer and the tag of their second field,
// which is a user, an article or a cart entry.
template <MsgTag msgtag, class Answer, Tag tagSubject>
struct SreqCart : SreqInfo<msgtag, Answer> {
  SreqCart(const Kcart* kcart, int32_t subject) {
    // `this->` is needed because the base class depends on the template's arguments.
    this->msg.addInteger(Tag::kDBType, kcart->dbvalue());
    this->msg.addInteger(tagSubject, subject);
  }
};

struct SretvalGetShoppingCart : Sretval {
  std::vector<Ref<Itemcart>> rgitemcart = readChildren(msgbody, Tag::kDBItems, [](const MessageBody& child) {
    return make<Itemcart>(child.getInteger(Tag::kDBCartID), HelperDefItem::parseDefItemShop(child).get());
  });
};
using SreqGetShoppingCart = SreqCart<MsgTag::kTagMessageGetShoppingCart, SretvalGetShoppingCart, Tag::kTagUser>;
using SreqAddShoppingCart = SreqCart<MsgTag::kTagMessageAddShoppingCart, Sretval, Tag::kDBItemID>;
using SreqRemoveShoppingCart = SreqCart<MsgTag::kTagMessageRemoveShoppingCart, Sretval, Tag::kDBCartID>;

using Reply = CancellableCallback<Kserror>;

void onAdded(Reply* reply, ServerList<Itemcart>* rgitemcart, DefItemShop* def, const Sretval& sretval) {
  Kserror kserror = sretval.msgbody.getKserror();
  // A list that hasn't been loaded gets no entry, as it would then hold this one article without
  // the rest of the cart.
  if (fSuccess(kserror) && rgitemcart->fLoaded())
    rgitemcart->push(make<Itemcart>(sretval.msgbody.getInteger(Tag::kDBCartID), def));
  reply->doCallback(kserror);
}

// The article is removed by its id, since the list may have been loaded again meanwhile.
void onRemoved(Reply* reply, ServerList<Itemcart>* rgitemcart, int32_t idCart, const Sretval& sretval) {
  Kserror kserror = sretval.msgbody.getKserror();
  // The loop runs over a copy, since `remove` changes the list itself.
  for (Itemcart* itemcart : rgitemcart->vectorClone()) {
    if (fSuccess(kserror) && itemcart->idCart == idCart) rgitemcart->remove(itemcart);
  }
  reply->doCallback(kserror);
}

}  // namespace cacheCart_cpp

CacheCart::CacheCart() {
  subscribeServerpush<ServerpushGiftReceived>({this, &CacheCart::onGift});
}

void CacheCart::onGift(const ServerpushGiftReceived& serverpush) {
  if (serverpush.ktype == ServerpushGiftReceived::KtypeGiftSent) updateWishlist(Pcache::useridMe());
}

void CacheCart::updateWishlist(int32_t userid) {
  // The search doesn't use `cart`, which would create an entry for an unknown player and might
  // drop another player's carts to make room.
  auto carts = std::ranges::find(m_rgcarts, userid, &Carts::userid);
  if (carts == m_rgcarts.end()) return;
  if (auto held = carts->mp_kcart_rgitemcart.find(Kcart::Wishlist);
      held != carts->mp_kcart_rgitemcart.end() && held->second->fLoaded())
    getCart(nullptr, Kcart::Wishlist, userid, nullptr, true);
}

ServerList<Itemcart>* CacheCart::cart(const Kcart* kcart, int32_t userid) {
  auto carts = std::ranges::find(m_rgcarts, userid, &Carts::userid);
  if (carts == m_rgcarts.end()) {
    // The comparison gives the index to erase: 1 if the signed-in player is in front, otherwise 0.
    // With me, a, b, c, d it drops a; with a, me, b, c, d it drops a too. So his own carts stay.
    // Asking about a player again doesn't move him back in the order.
    if (m_rgcarts.size() == cuseridToKeepInMemory)
      m_rgcarts.erase(m_rgcarts.begin() + (m_rgcarts[0].userid == Pcache::useridMe()));
    // Assigning the result also replaces the iterator, which the erasure has invalidated.
    carts = m_rgcarts.insert(m_rgcarts.end(), {userid, {}});
  }
  Ref<ServerList<Itemcart>>& rgitemcart = carts->mp_kcart_rgitemcart[kcart];
  if (!rgitemcart) rgitemcart = make<ServerList<Itemcart>>();
  // The pointer is to the list object, not to its place in the vector, so it survives when the
  // vector moves its entries.
  return rgitemcart;
}

Ref<Cancellable> CacheCart::getCart(Autocleaner* autocleaner, const Kcart* kcart, int32_t userid,
                                    const ServerList<Itemcart>::Got& functionCallback, bool fForceLatestFromServer) {
  using namespace cacheCart_cpp;
  return cart(kcart, userid)
      ->get(autocleaner, functionCallback, fForceLatestFromServer, SreqGetShoppingCart(kcart, userid),
            &SretvalGetShoppingCart::rgitemcart);
}

Ref<Cancellable> CacheCart::addToCart(Autocleaner* autocleaner, const Kcart* kcart, DefItemShop* def,
                                      const Callback<void(Kserror)>& functionCallback) {
  using namespace cacheCart_cpp;
  auto reply = make<Reply>(autocleaner, functionCallback);
  ServerList<Itemcart>* rgitemcart = cart(kcart, Pcache::useridMe());
  // The limit is tested on the held list: with 500 articles on the wish list, no request is sent.
  if (rgitemcart->length() >= kcart->citemMax) {
    reply->doCallbackNextFrame(Kserror::Full);
  } else {
    // `Kserror::Unknown` is what the caller gets if the request itself fails; otherwise `onAdded`
    // passes on the server's status.
    SreqAddShoppingCart(kcart, def->itemid)
        .send(nullptr, {reply.get(), &onAdded, rgitemcart, def}, {reply.get(), &Reply::doCallback, Kserror::Unknown});
  }
  return reply;
}

Ref<Cancellable> CacheCart::removeFromCart(Autocleaner* autocleaner, const Kcart* kcart, Itemcart* itemcart,
                                           const Callback<void(Kserror)>& functionCallback) {
  using namespace cacheCart_cpp;
  auto reply = make<Reply>(autocleaner, functionCallback);
  SreqRemoveShoppingCart(kcart, itemcart->idCart)
      .send(nullptr, {reply.get(), &onRemoved, cart(kcart, Pcache::useridMe()), itemcart->idCart},
            {reply.get(), &Reply::doCallback, Kserror::Unknown});
  return reply;
}

Itemcart* CacheCart::getItemcartForDef(const Kcart* kcart, int32_t userid, const DefItemShop* def) {
  ServerList<Itemcart>* rgitemcart = cart(kcart, userid);
  // This only warns and goes on to search whatever the list holds.
  if (!rgitemcart->fLoaded())
    Output::warn(this, "Cannot call getItemcartForDef before the shopping cart has been initialized.");
  for (Itemcart* itemcart : *rgitemcart) {
    // Articles are compared by address, so `def` must be the same object as the one in the cart,
    // not an equal copy.
    if (itemcart->def == def) return itemcart;
  }
  return nullptr;
}

}  // namespace server
