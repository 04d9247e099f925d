#pragma once

#include "base/Callback.h"
#include "platform/glaze/Shapes.h"

namespace services {
class Tweener;
}

namespace shell {

// A dark area that fades in and out, and blocks touches of what lies beneath.
class QuadOverlay : public glaze::Quad {
 public:
  // The callback is called whenever a fade begins or ends.
  QuadOverlay(double width, double height, const Callback<void()>& functionChanged = nullptr);

  // True while it fades out, too.
  bool fActive() const { return m_fActive || alpha() > 0; }
  double pctDarkenDest() const { return m_pctDarkenDest; }
  void setOverlay(bool fActive, double pctDarken, int32_t dtickOpacityFade = 175);

 protected:
  void onDispose() override;

 private:
  void onFaded();

  Callback<void()> m_functionChanged;
  Ref<Tweener> m_tweener;
  double m_pctDarkenDest = 0;
  bool m_fActive = false;
};

}  // namespace shell
