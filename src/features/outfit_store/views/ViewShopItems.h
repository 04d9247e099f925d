#pragma once

#include "app/model_view/SpriteView.h"

namespace outfit_store {

using namespace app;

class MavOutfitStore;
class MavShopcat;

// The articles of the selected category, beside the avatar that tries them on.
class ViewShopItems : public SpriteView {
 public:
  ViewShopItems(Autocleaner* owner, MavOutfitStore* mav, double width, double height);

 private:
  void onLoading(MavShopcat* mavShopcat);
  void onGroups(MavOutfitStore* mav, MavShopcat* mavShopcat);

  const double m_height;
  const Ref<Container> m_list = make<Container>();
};

}  // namespace outfit_store
