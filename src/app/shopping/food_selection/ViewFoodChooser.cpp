#include "app/shopping/food_selection/ViewFoodChooser.h"

#include "app/shopping/food_selection/MavFoodChooser.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/mkFailure.h"

namespace app {

class ViewSelectableFood : public SpriteView {
 public:
  ViewSelectableFood(Autocleaner* owner, MavSelectableFood* mav, double width, double height) : SpriteView(owner) {
    Ref<DisplayObject> light = mkSlice("shell_new/charm_manager/frames/worn", Slice9(40, 40, 40, 40), width, height);
    addChild(light);
    auto tile = make<SpriteItemForSale>(this, mav->def, width, height - 28,
                                        Callback<void(DefItemShop*)>{mav, &MavSelectable::command_select});
    tile->setY(10);
    addChild(tile);
    subscribe(mav, mav->prop_fSelected,
              {light.get(), [](DisplayObject* light, MavSelectable* mav) { light->setVisible(mav->fSelected()); }, mav},
              true);
  }
};

ViewFoodChooser::ViewFoodChooser(Autocleaner* owner, MavFoodChooser* mav, int32_t ccolumn, double widthCell,
                                 double heightCell)
    : SpriteView(owner), m_mav(mav), m_ccolumn(ccolumn), m_widthCell(widthCell), m_heightCell(heightCell) {
  subscribe(mav, mav->prop_fLoadFailed, {this, &ViewFoodChooser::onLoading}, true);
  subscribe(mav, mav->prop_rgmavSelectableFood, {this, &ViewFoodChooser::onMenu}, true);
}

void ViewFoodChooser::onLoading() {
  removeChildren(true);
  addChild(mkLoading(this, m_mav->fLoadFailed(), {m_mav.get(), &MavFoodChooser::command_load}, m_ccolumn * m_widthCell,
                     m_heightCell));
}

void ViewFoodChooser::onMenu() {
  if (m_mav->rgmavSelectableFood())
    subscribeVector(m_mav->rgmavSelectableFood(), {this, &ViewFoodChooser::build}, true);
}

void ViewFoodChooser::build() {
  removeChildren(true);
  for (int32_t icell = 0; MavSelectableFood * mav : *m_mav->rgmavSelectableFood()) {
    auto view = make<ViewSelectableFood>(this, mav, m_widthCell - 20, m_heightCell);
    view->setPosition(icell % m_ccolumn * m_widthCell, icell / m_ccolumn * (m_heightCell + 20));
    addChild(view);
    ++icell;
  }
}

}  // namespace app
