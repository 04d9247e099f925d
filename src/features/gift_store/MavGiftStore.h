#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/player_interface/Player.h"

namespace gift_store {

using namespace app;

// What can be given to a player. It closes once a gift is bought, or when it has opened the screen that sells another
// kind.
class MavGiftStore : public Mav {
 public:
  MavGiftStore(Autocleaner* owner, Player* player);

  const Ref<Player> player;
  // None until they are known.
  PROPERTY(Ref<MvectorDefItem_RO>, rgdefGift)
  const Trig trig_close = trigNext();

  void buy(DefItemShop* def);
  COMMAND(command_giftClothing)
  COMMAND(command_giftGems)
  COMMAND(command_giftMembership)
  COMMAND(command_giftScratchCards)
  COMMAND(command_close)

 private:
  void onDefs(const VectorDefItemShop& rgdef);
};

}  // namespace gift_store
