#pragma once

#include "app/model_view/MavSelectable.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace app {

class DefPlace;

class MavSelectableFood : public MavSelectable, public Keyable {
 public:
  MavSelectableFood(Autocleaner* owner, DefItemShop* def) : MavSelectable(owner), def(def) {}

  const Ref<DefItemShop> def;
  Value key() const override { return def.get(); }
};

// Lets the player choose a box of food from the menu of a place and its owner, or else of his current room.
class MavFoodChooser : public Mav {
 public:
  MavFoodChooser(Autocleaner* owner, bool fIncludeEliteFood, const DefPlace* defPlace = nullptr,
                 int32_t useridOwner = 0);

  // Null until the menu has come.
  PROPERTY(Ref<MvectorOf_RO<MavSelectableFood>>, rgmavSelectableFood)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  // The food that was selected last, as long as it is on the menu.
  PROPERTY(Ref<DefItemShop>, defSelected)

 private:
  void onFood(MvectorDefItem_RO* rgdef);
  void onSelected(MavSelectable* mav);

  const bool m_fIncludeEliteFood;
  const DefPlace* const m_defPlace;
  const int32_t m_useridOwner;
};

}  // namespace app
