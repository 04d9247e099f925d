#pragma once

#include <map>

#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace server {

struct ServerpushGiftReceived;

class Kcart : public Kenum<Kcart> {
 public:
  static const Kcart Unknown, Shopping, Wishlist, BragBag;

  static const Kcart* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

  const int32_t citemMax;

 private:
  Kcart(int32_t dbvalue, int32_t citemMax) : Kenum(dbvalue), citemMax(citemMax) {}
};

struct Itemcart : virtual Object {
  Itemcart(int32_t idCart, DefItemShop* def) : idCart(idCart), def(def) {}

  const int32_t idCart;
  const Ref<DefItemShop> def;
};

using MvectorItemcart_RO = MvectorOf_RO<Itemcart>;

// Carts: lists of articles that players store on the server. The signed-in player's are cached, and those of at most
// four others.
class CacheCart : public Cache<CacheCart> {
 public:
  CacheCart();

  Ref<Cancellable> getCart(Autocleaner* autocleaner, const Kcart* kcart, int32_t userid,
                           const ServerList<Itemcart>::Got& functionCallback, bool fForceLatestFromServer = false);
  // These change the signed-in player's carts.
  Ref<Cancellable> addToCart(Autocleaner* autocleaner, const Kcart* kcart, DefItemShop* def,
                             const Callback<void(Kserror)>& functionCallback);
  Ref<Cancellable> removeFromCart(Autocleaner* autocleaner, const Kcart* kcart, Itemcart* itemcart,
                                  const Callback<void(Kserror)>& functionCallback);
  // Loads a player's wish list again, if it is held. The server takes off what he has been given or has bought.
  void updateWishlist(int32_t userid);
  // Null unless the cart is loaded and has the article.
  Itemcart* getItemcartForDef(const Kcart* kcart, int32_t userid, const DefItemShop* def);

 private:
  static constexpr std::size_t cuseridToKeepInMemory = 5;

  struct Carts {
    int32_t userid;
    std::map<const Kcart*, Ref<ServerList<Itemcart>>> mp_kcart_rgitemcart;
  };

  void onGift(const ServerpushGiftReceived& serverpush);
  ServerList<Itemcart>* cart(const Kcart* kcart, int32_t userid);

  std::vector<Carts> m_rgcarts;  // in the order in which the players were asked about
};

}  // namespace server
