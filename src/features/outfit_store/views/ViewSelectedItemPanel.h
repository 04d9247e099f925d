#pragma once

#include "app/model_view/SpriteView.h"

namespace avatar {
class Avatarmgr;
}

namespace outfit_store {

using namespace app;

class MavOutfitStore;

// The avatar of the player who receives the clothes, which can be turned, and a card with the selected article: its
// variants, its price and a heart that adds it to the wish list.
class ViewSelectedItemPanel : public SpriteView {
 public:
  ViewSelectedItemPanel(Autocleaner* owner, MavOutfitStore* mav, double width, double height);

 private:
  void onSelection();

  const Ref<MavOutfitStore> m_mav;
  const Rect m_rcCard;
  Ref<avatar::Avatarmgr> m_avatar;
  Ref<DisplayObject> m_card;
};

}  // namespace outfit_store
