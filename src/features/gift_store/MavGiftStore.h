#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/player_interface/Player.h"

namespace gift_store {

using namespace app;

// The gifts for a player. The store closes once one is bought, or when another screen that sells gifts has been opened.
class MavGiftStore : public Mav {
 public:
  MavGiftStore(Autocleaner* owner, Player* player);

  const Ref<Player> player;
  // Null until the gifts are known.
  PROPERTY(Ref<MvectorDefItem_RO>, rgdefGift)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  const Trig trig_close = trigNext();

  void buy(DefItemShop* def);
  COMMAND(command_giftClothing)
  COMMAND(command_giftGems)
  COMMAND(command_giftMembership)
  COMMAND(command_giftScratchCards)
  COMMAND(command_close)

 private:
  void onDefs(MvectorDefItem_RO* rgdef);
};

}  // namespace gift_store
