#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/shopping_carts/CacheCart.h"

namespace outfit_store {

using namespace app;

// An article that the player has looked at, and whether it is wished for. The wish list must have been fetched.
class MavDefItem : public Mav {
 public:
  MavDefItem(Autocleaner* owner, DefItemShop* def, int32_t useridShoppedFor);

  const Ref<DefItemShop> def;
  PROPERTY(bool, fInWishlist)
  PROPERTY(bool, fProcessingWishlist)
  PROPERTY(FString, stWishlistError)
  // Only of the signed-in player's own list.
  COMMAND(command_toggleWishlist)
  COMMAND(command_clearWishlistError)

 private:
  Itemcart* itemcart() const;
  void onToggled(bool fAdded, Kserror kserror);

  const int32_t m_userid;
};

}  // namespace outfit_store
