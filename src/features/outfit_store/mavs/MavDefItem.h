#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/shopping_carts/CacheCart.h"

namespace outfit_store {

using namespace app;

// An article that the player looks at, and whether it is on the wish list of whom it is for.
class MavDefItem : public Mav {
 public:
  MavDefItem(Autocleaner* owner, DefItemShop* def, int32_t useridShoppedFor, MvectorItemcart_RO* rgitemcartWishlist);

  const Ref<DefItemShop> def;
  PROPERTY(bool, fInWishlist)
  PROPERTY(bool, fProcessingWishlist)
  PROPERTY(FString, stWishlistError)
  // Adds the article to the signed-in player's wish list, or removes it.
  COMMAND(command_toggleWishlist)
  COMMAND(command_clearWishlistError)

 private:
  Itemcart* itemcart() const;
  void onWishlist();
  void onToggled(bool fAdded, Kserror kserror);

  const int32_t m_userid;
};

}  // namespace outfit_store
