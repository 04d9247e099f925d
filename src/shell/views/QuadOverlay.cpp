/*
 * Fades the darkness by tweening its own alpha, and reports through the callback when a fade
 * begins and when it ends.
 */
#include "shell/views/QuadOverlay.h"

#include "core/debugging/Output.h"
#include "services/tweening/Tweener.h"

namespace shell {

QuadOverlay::QuadOverlay(double width, double height, const Callback<void()>& functionChanged)
    : Quad(width, height, 0), m_functionChanged(functionChanged) {
  setAlpha(0);
}

void QuadOverlay::setOverlay(bool fActive, double pctDarken, int32_t dtickOpacityFade) {
  Assert::check(fActive || pctDarken == 0, "Does not make sense to be non-active and still darkening");
  // Asking again for the same state neither restarts the fade nor calls the callback.
  if (fActive == m_fActive && pctDarken == m_pctDarkenDest) return;
  m_fActive = fActive;
  m_pctDarkenDest = pctDarken;
  // The local reference keeps the tweener alive through the call, even if the member is cleared
  // meanwhile.
  if (Ref<Tweener> tweener = m_tweener) tweener->stop();
  if (dtickOpacityFade > 0) {
    m_tweener = Tweener::mk(nullptr, this, dtickOpacityFade);
    m_tweener->tweenTo("alpha", pctDarken)->setComplete({this, &QuadOverlay::onFaded})->start();
  } else {
    setAlpha(pctDarken);
  }
  m_functionChanged();
}

void QuadOverlay::onFaded() {
  m_tweener = nullptr;
  m_functionChanged();
}

void QuadOverlay::onDispose() {
  // Cleared first, so that nothing below can call back.
  m_functionChanged = nullptr;
  if (Ref<Tweener> tweener = std::move(m_tweener)) tweener->dispose();
  Quad::onDispose();
}

}  // namespace shell
