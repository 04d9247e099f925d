#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace food_store {

using namespace app;

// The food that the player can treat his room to. The store closes once he has bought some.
class MavFoodStore : public Mav {
 public:
  explicit MavFoodStore(Autocleaner* owner);

  // Null until the menu has come.
  PROPERTY(Ref<MvectorDefItem_RO>, rgdefForSale)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  const Trig trig_close = trigNext();
  void buy(DefItemShop* def);
  COMMAND(command_close)

 private:
  void onMenu(MvectorDefItem_RO* rgdef);
};

}  // namespace food_store
