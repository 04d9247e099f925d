#pragma once

#include "core/broadcasting/Broadcast.h"
#include "display/SpriteX.h"
#include "display/scrollbars/StyleScrollbar.h"

namespace glaze {
class TouchEvent;
}

namespace display {

// Shows which part of a content is in view, and scrolls when the thumb is dragged. It has a position of its own, which
// a `Scroller` keeps in step. On touch displays the thumb shows only while the player scrolls.
class Scrollbar : public SpriteX, public Broadcast {
 public:
  // `duWidthHeight` is the bar's length, which never changes; it is as thick as its buttons.
  Scrollbar(Autocleaner* autocleaner, Txman* txman, const Ref<StyleScrollbar>& style, bool fVert, double duWidthHeight);

  Listeners& listeners() override { return m_listeners; }
  bool fVert() const { return m_fVert; }
  double duVisible() const { return m_duVisible; }
  void setDuVisible(double duVisible);
  double duContent() const { return m_duContent; }
  void setDuContent(double duContent);
  double uScroll() const { return m_uScroll; }
  void setUScroll(double uScroll, bool fFromUserScrolling);
  double pctScroll() const;
  // True while a finger drags the content: the thumb stays visible until it lets go.
  void setFUserCurrentlyTouchScrolling(bool fScrolling);

 protected:
  void onDispose() override;

 private:
  enum class Fade { None, In, Out };

  double duTrack() const;
  double duThumb() const;
  void sizeAndPositionThumb();
  void onThumbTouched(glaze::TouchEvent& event);
  void dragThumbTo(double uThumb);
  void endDrag();
  bool fOnlyVisibleDuringScroll() const;
  void fade(Fade fade);
  void onFaded();

  const Ref<StyleScrollbar> m_style;
  const bool m_fVert;
  double m_duVisible, m_duContent = 0, m_uScroll = 0;
  Ref<Button> m_gutter, m_thumb;
  bool m_fDragging = false, m_fUserCurrentlyTouchScrolling = false;
  double m_uAnchor = 0, m_uThumbInitial = 0;  // places of the pointer and the thumb when the drag began
  Ref<services::Tweener> m_tweenerFade;
  Fade m_fade = Fade::None;
  Listeners m_listeners{this};

 public:
  const Prop prop_uScroll = m_listeners.propNext();
};

}  // namespace display
