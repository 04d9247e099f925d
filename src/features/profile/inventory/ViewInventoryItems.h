#pragma once

#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "features/profile/inventory/MavInventoryItems.h"

namespace core {
class FString;
}
namespace display {
class Dialog;
}

namespace profile {

using namespace app;

// A grid of items, with a line of text that is shown when it is empty.
class ListboxItem : public ViewArea {
 public:
  // The height of a row, without and with a button below the item's name.
  static constexpr double heightItem = 400, heightItemWithButton = 520;

  ListboxItem(Autocleaner* owner, MvectorMavItem* rgmavItem, const FString& stEmpty, double width, double height,
              double heightCell);

 private:
  void update();

  const Ref<MvectorMavItem> m_rgmavItem;
  Ref<DisplayObject> m_labelEmpty;
};

// A category's button, with its icon and name.
class SpriteInvcat : public SpriteView {
 public:
  SpriteInvcat(Autocleaner* owner, MavInvcat* mav, double width, double height);
};

// Shows the categories, or the items of the open one, above the choice of a subtype.
class ViewInventoryItems : public ViewArea {
 public:
  ViewInventoryItems(Autocleaner* owner, MavInventoryItems* mav, double width, double height);

 private:
  void onLoaded();
  void onInvcatSelected();
  void onSubtypeSelected();
  void updateEmpty();
  Ref<Dialog> mkQuestionSell(MavSellItem* mav);
  Ref<Dialog> mkWaitSetBox();

  const Ref<MavInventoryItems> m_mav;
  Ref<MavInvcat> m_mavInvcat;
  Ref<DisplayObject> m_label, m_grid, m_list, m_selector;
};

}  // namespace profile
