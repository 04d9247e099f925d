#include "app/shopping/food_selection/MavFoodChooser.h"

#include "app/shopping/food_selection/CacheFoodForSale.h"
#include "core/debugging/Output.h"

namespace app {

MavFoodChooser::MavFoodChooser(Autocleaner* owner, bool fIncludeEliteFood, const DefPlace* defPlace,
                               int32_t useridOwner)
    : Mav(owner), m_fIncludeEliteFood(fIncludeEliteFood), m_defPlace(defPlace), m_useridOwner(useridOwner) {
  if (defPlace) {
    Assert::check(useridOwner > 0, "Cannot specify a place without specifying an owner");
  } else {
    Assert::check(useridOwner == 0, "Does not make sense to specify an owner and not a place");
  }
  command_load();
}

void MavFoodChooser::command_load() {
  fLoadFailed_(false);
  CacheFoodForSale* cache = CacheFoodForSale::instance();
  CacheFoodForSale::Got onFood{this, &MavFoodChooser::onFood};
  m_defPlace ? cache->getFoodForPlace(this, m_defPlace, m_useridOwner, m_fIncludeEliteFood, onFood)
             : cache->getFoodForCurrentPlace(this, m_fIncludeEliteFood, onFood);
}

void MavFoodChooser::onFood(MvectorDefItem_RO* rgdef) {
  if (!fListLoaded(rgdef)) return fLoadFailed_(true);
  auto rgmav = make<MvectorOf<MavSelectableFood>>(true);
  auto mkMav = [](MavFoodChooser* self, DefItemShop* def) { return make<MavSelectableFood>(self, def); };
  rgmav->sync(this, rgdef, {this, mkMav});
  make<HelperMutuallyExclusiveMav>(this, rgmav.get(),
                                   HelperMutuallyExclusiveMav::Changed{this, &MavFoodChooser::onSelected});
  rgmavSelectableFood_(rgmav);
}

void MavFoodChooser::onSelected(MavSelectable* mav) {
  defSelected_(mav ? static_cast<MavSelectableFood*>(mav)->def : nullptr);
}

}  // namespace app
