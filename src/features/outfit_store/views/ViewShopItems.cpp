#include "features/outfit_store/views/ViewShopItems.h"

#include "app/charms/views/SpriteDefCharm.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "features/outfit_store/mavs/MavOutfitStore.h"
#include "features/outfit_store/views/ViewSelectShopcat.h"
#include "features/outfit_store/views/ViewSelectedItemPanel.h"

namespace outfit_store {

namespace viewShopItems_cpp {

// Three tiles and the scroll bar fit side by side, and two rows are wholly visible.
constexpr double kWidthList = 1180, kWidthTile = 360, kHeightTile = 560;

class ViewDefItemGroup : public SpriteView {
 public:
  static void fill(MavOutfitStore* mav, SpriteRow* row, DefItemGroup* group, double width, double height) {
    row->addChild(make<ViewDefItemGroup>(row, mav, group, width - 16, height));
  }

  ViewDefItemGroup(Autocleaner* owner, MavOutfitStore* mav, DefItemGroup* group, double width, double height)
      : SpriteView(owner), m_mav(mav), m_group(group), m_rcPicture{20, 20, width - 40, width - 40} {
    addChild(m_button = mkButton(KstyleGame::Tile, nullptr, width, height,
                                 {mav, &MavOutfitStore::select, group, static_cast<DefItemShop*>(nullptr)}));
    const DefItemShop* def = group->defDefault();
    HelperDob::addFitted(
        m_front, mkLabel(def->name, KstyleText::SmallButton->clone().size(42).centerX().finish(), width - 30).get(),
        {15, m_rcPicture.bottom(), width - 30, height - m_rcPicture.bottom() - 95});
    HelperDob::addFitted(m_front, SpriteItemForSale::mkPrice(this, def).get(), {30, height - 92, width - 60, 68});
    if (def->fNew) {
      Ref<Label> label =
          mkLabel(LS("qy.outfit_store.new"), KstyleText::SmallButton->clone().size(38).color(0xF5D48A).finish());
      label->setPosition(18, 12);
      m_front->addChild(label);
    }
    m_front->setTouchable(false);
    addChild(m_front);
    subscribe(group, group->prop_defDefault, {this, &ViewDefItemGroup::onDefault}, true);
    subscribe(mav, mav->prop_groupSelected, {this, &ViewDefItemGroup::onSelection}, true);
  }

 private:
  void onDefault() {
    if (m_picture) m_picture->removeFromParent(true);
    m_front->addChildAt(
        m_picture = SpriteDefCharm::mkForItem(this, m_group->defDefault(), m_rcPicture.width, m_rcPicture.height), 0);
    m_picture->setPosition(m_rcPicture.x, m_rcPicture.y);
  }
  void onSelection() { m_button->setSelected(m_mav->groupSelected() == m_group); }

  const Ref<MavOutfitStore> m_mav;
  const Ref<DefItemGroup> m_group;
  const Rect m_rcPicture;
  const Ref<Container> m_front = make<Container>();
  Ref<Button> m_button;
  Ref<DisplayObject> m_picture;
};

}  // namespace viewShopItems_cpp

ViewShopItems::ViewShopItems(Autocleaner* owner, MavOutfitStore* mav, double width, double height)
    : SpriteView(owner), m_height(height) {
  using namespace viewShopItems_cpp;
  addBackground(this, width, height);
  addChild(mkSlice("store/frames/itemlist_background", Slice9(20, 20, 100, 20), kWidthList, height));
  addChild(m_list);
  auto panel = make<ViewSelectedItemPanel>(this, mav, width - kWidthList, height);
  panel->setX(kWidthList);
  addChild(panel);

  MavShopcat* mavShopcat = mav->mavShopcatSelected();
  mavShopcat->command_load();
  subscribe(mavShopcat, mavShopcat->prop_fLoadFailed, {this, &ViewShopItems::onLoading, mavShopcat}, true);
  subscribe(mavShopcat, mavShopcat->prop_rggroup, {this, &ViewShopItems::onGroups, mav, mavShopcat}, true);
}

void ViewShopItems::onLoading(MavShopcat* mavShopcat) {
  using viewShopItems_cpp::kWidthList;
  m_list->removeChildren(true);
  m_list->addChild(
      mkLoading(this, mavShopcat->fLoadFailed(), {mavShopcat, &MavShopcat::command_load}, kWidthList, m_height));
}

void ViewShopItems::onGroups(MavOutfitStore* mav, MavShopcat* mavShopcat) {
  using namespace viewShopItems_cpp;
  if (!mavShopcat->rggroup()) return;
  m_list->removeChildren(true);
  if (mavShopcat->rggroup()->length() == 0)
    return m_list->addChild(KstyleGame::mkLabelEmpty(this, LS("qy.shop.empty"), kWidthList, m_height));
  auto style =
      KstyleGame::Listbox->clone().crocoGrid(3).duGridSpacing(kWidthTile).marginLeft(20).duLeadingEdge(20).finish();
  auto listbox = make<ListboxLazy>(this, style, kWidthList, m_height, 50);
  listbox->syncSimple<DefItemGroup>(mavShopcat->rggroup(), kWidthTile, kHeightTile, {mav, &ViewDefItemGroup::fill});
  m_list->addChild(listbox);
}

}  // namespace outfit_store
