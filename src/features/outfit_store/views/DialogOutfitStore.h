#pragma once

#include "app/model_view/DialogView.h"

namespace outfit_store {

using namespace app;

class MavOutfitStore;

// Shows the categories, or the articles of the selected one.
class DialogOutfitStore : public DialogView {
 public:
  DialogOutfitStore(Autocleaner* owner, MavOutfitStore* mav);

 private:
  FString stTitle() const;
  void onShopcat();
  void showCategories();
  void showItems();
  void onCapturing();
  Ref<DisplayObject> mkWait();

  const Ref<MavOutfitStore> m_mav;
  Ref<DisplayObject> m_money, m_viewCategories, m_viewItems;
};

}  // namespace outfit_store
