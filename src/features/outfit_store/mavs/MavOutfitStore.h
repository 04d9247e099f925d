#pragma once

#include <map>

#include "features/outfit_store/mavs/MavDefItem.h"
#include "features/outfit_store/mavs/MavShopcat.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/player_interface/Player.h"

namespace app {
struct OptionsBuyItem;
}
namespace avatar {
class Avatarmgr;
struct AvatarPictures;
}  // namespace avatar

namespace outfit_store {

// The outfit store: clothes and hair for the signed-in player, or as a gift for another. The avatar tries on what is
// selected.
class MavOutfitStore : public Mav {
 public:
  MavOutfitStore(Autocleaner* owner, Player* player);

  // The player for whom the clothes are bought.
  const Ref<Player> player;
  bool fGift() const;
  // Whether the player has the article already. Always false for gifts.
  bool fOwned(const DefItemShop* def) const;
  const Trig trig_owned = trigNext();  // fires when the answer may have changed
  std::vector<Ref<MavShopcat>> rgmavShopcatOutfit, rgmavShopcatHair;
  // Null until the wish list has come. Nothing may be selected before that.
  PROPERTY(Ref<MvectorItemcart_RO>, rgitemcartWishlist)

  PROPERTY_RW(Ref<MavShopcat>, mavShopcatSelected)
  PROPERTY(Ref<DefItemGroup>, groupSelected)
  PROPERTY(Ref<MavDefItem>, mavDefItemSelected)
  // Selects an article, in the given variant or else in the group's default.
  void select(DefItemGroup* group, DefItemShop* def = nullptr);
  COMMAND(command_clearSelectedShopcat)
  COMMAND(command_clearSelectedDefItem)

  // Sets the avatar, which the view has made. Nothing can be bought until it is built.
  void setAvatarmgr(avatar::Avatarmgr* avatar);
  // Set while a picture of the avatar is taken, with which a whole outfit is saved.
  PROPERTY(bool, fCapturingAvatarBitmap)
  COMMAND(command_buySelectedItem)

 private:
  void onInventory(MvectorItem_RO* rgitem);
  void tryOn();
  void onCaptured(const OptionsBuyItem& options, const avatar::AvatarPictures& pictures);
  void buy(const OptionsBuyItem& options);
  void onBought();

  std::map<const DefItemShop*, Ref<MavDefItem>> m_mp_def_mav;
  Ref<MvectorItem_RO> m_rgitemOwned;  // null until it has come
  Weak<avatar::Avatarmgr> m_avatar;
};

}  // namespace outfit_store
