#pragma once

#include "app/model_view/SpriteView.h"

namespace avatar {
class Avatarmgr;
}

namespace outfit_store {

using namespace app;

class MavOutfitStore;

// The avatar of the player for whom something is bought, which tries the articles on and can be turned; and a card with
// the selected article's variants and price, and the heart that puts it on the wish list.
class ViewSelectedItemPanel : public SpriteView {
 public:
  ViewSelectedItemPanel(Autocleaner* owner, MavOutfitStore* mav, double width, double height);

 private:
  void onSelection();
  void showCard();
  void strikePose();

  const Ref<MavOutfitStore> m_mav;
  const Rect m_rcCard;
  Ref<avatar::Avatarmgr> m_avatar;
  Ref<DisplayObject> m_card;
  int m_cpose = 0;
};

}  // namespace outfit_store
