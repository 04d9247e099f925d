#pragma once

#include "app/model_view/SpriteView.h"

namespace slotmachine::hidden {

using namespace app;

// The loading screen; without its bar, the cover under which a scene is prepared. Nothing is touched through it.
class SpriteLoading : public SpriteView {
 public:
  explicit SpriteLoading(Autocleaner* owner);

  // From 0 to 1.
  void setProgress(double share);
  void showProgressBar(bool fShow) { m_bar->setVisible(fShow); }

 private:
  const Ref<Container> m_bar = make<Container>(), m_fill = make<Container>();
  Rect m_rcFill;
};

}  // namespace slotmachine::hidden
