#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/shopping_carts/CacheCart.h"

namespace app {

// A player's wish list. The signed-in player can remove his own wishes, and buy those of others as gifts.
class MavWishlist : public Mav {
 public:
  MavWishlist(Autocleaner* owner, Player* player, const Callback<void()>& functionClose);

  const Ref<Player> player;
  bool fOwn() const;
  // Null until the list has come; then it stays current.
  PROPERTY(Ref<MvectorItemcart_RO>, rgitemcart)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  PROPERTY(FString, stError)

  void remove(Itemcart* itemcart);
  void buyAsGift(Itemcart* itemcart);
  COMMAND(command_close)

 private:
  void onLoaded(MvectorItemcart_RO* rgitemcart);
  void onRemoved(Itemcart* itemcart, Kserror kserror);

  const Callback<void()> m_functionClose;
  std::vector<Ref<Itemcart>> m_rgitemcartLeaving;
};

}  // namespace app
