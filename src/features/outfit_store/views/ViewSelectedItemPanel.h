#pragma once

#include "app/model_view/SpriteView.h"

namespace avatar {
class Avatarmgr;
}

namespace outfit_store {

using namespace app;

class MavOutfitStore;

// The avatar of who is shopped for, which shows what it tries on and can be turned, and a card with the selected
// article: its variants, its price and the heart that wishes for it.
class ViewSelectedItemPanel : public SpriteView {
 public:
  ViewSelectedItemPanel(Autocleaner* owner, MavOutfitStore* mav, double width, double height);

 private:
  void onSelection();
  void strikePose();

  const Ref<MavOutfitStore> m_mav;
  const Rect m_rcCard;
  Ref<avatar::Avatarmgr> m_avatar;
  Ref<DisplayObject> m_card;
  int m_cpose = 0;
};

}  // namespace outfit_store
