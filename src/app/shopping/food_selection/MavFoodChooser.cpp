#include "app/shopping/food_selection/MavFoodChooser.h"

#include "app/shopping/food_selection/CacheFoodForSale.h"
#include "core/debugging/Output.h"

namespace app {

MavFoodChooser::MavFoodChooser(Autocleaner* owner, bool fIncludeEliteFood, const DefPlace* defPlace,
                               int32_t useridOwner)
    : Mav(owner) {
  if (defPlace) {
    Assert::check(useridOwner > 0, "Cannot specify a place without specifying an owner");
    CacheFoodForSale::instance()->getFoodForPlace(this, defPlace, useridOwner, fIncludeEliteFood,
                                                  {this, &MavFoodChooser::onFood});
  } else {
    Assert::check(useridOwner == 0, "Does not make sense to specify an owner and not a place");
    CacheFoodForSale::instance()->getFoodForCurrentPlace(this, fIncludeEliteFood, {this, &MavFoodChooser::onFood});
  }
}

void MavFoodChooser::onFood(MvectorDefItem_RO* rgdef) {
  auto rgmav = make<MvectorOf<MavSelectableFood>>(true);
  auto mkMav = [](MavFoodChooser* self, DefItemShop* def) { return make<MavSelectableFood>(self, def); };
  if (rgdef) rgmav->sync(this, rgdef, {this, mkMav});
  make<HelperMutuallyExclusiveMav>(this, rgmav.get(),
                                   HelperMutuallyExclusiveMav::Changed{this, &MavFoodChooser::onSelected});
  rgmavSelectableFood_(rgmav);
}

void MavFoodChooser::onSelected(MavSelectable* mav) {
  defSelected_(mav ? static_cast<MavSelectableFood*>(mav)->def : nullptr);
}

}  // namespace app
