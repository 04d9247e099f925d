#pragma once

#include "app/model_view/SpriteView.h"

namespace slotmachine::hidden {

using namespace app;

// The loading screen. Without its bar it covers a scene that is being prepared. It lets no touches through.
class SpriteLoading : public SpriteView {
 public:
  explicit SpriteLoading(Autocleaner* owner);

  // Sets the bar, from 0 to 1.
  void setProgress(double share);
  void showProgressBar(bool fShow) { m_bar->setVisible(fShow); }

 private:
  const Ref<Container> m_bar = make<Container>(), m_fill = make<Container>();
  Rect m_rcFill;
};

}  // namespace slotmachine::hidden
