/*
 * Slides the clipped content with a tween and reports the direction through prop_kslide, which
 * returns to None when the tween completes.
 */
#include "features/leaderboard/views/ViewSliding.h"

#include <utility>

#include "services/tweening/Easing.h"
#include "services/tweening/Tweener.h"

namespace leaderboard {

ViewSliding::ViewSliding(Autocleaner* owner, double width, double height) : ViewArea(owner, width, height) {
  addChild(m_content);
  setClipRect(Rect{0, 0, width, height});
}

void ViewSliding::onDispose() {
  m_listeners.dispose();
  ViewArea::onDispose();
}

void ViewSliding::slide(Kslide kslide, double yFrom, double yTo) {
  if (kslide == m_kslide) return;
  // The old tween must go first, or its completion could report None in the middle of the new
  // slide.
  if (m_tweener) m_tweener->dispose();
  // Touches are refused from the start of a slide up, not from its end.
  setTouchable(kslide == Kslide::Down);
  m_tweener = mkTweener(m_content, 300, &EasingSine::easeInOut)
                  ->tweenFromTo("y", yFrom, yTo)
                  ->setComplete({this, &ViewSliding::setKslide, Kslide::None})
                  ->start();
  setKslide(kslide);
}

void ViewSliding::setKslide(Kslide kslide) {
  m_listeners.fireChange(prop_kslide, std::exchange(m_kslide, kslide), kslide);
}

}  // namespace leaderboard
