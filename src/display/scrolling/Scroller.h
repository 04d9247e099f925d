#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/object_cleanup/Autoclean.h"
#include "display/scrolling/Velscroll.h"

namespace services {
class Tweener;
}

namespace display {

class Scrollbar;

// The scroll position of a window over a longer content, along one axis. It stays within the content, has properties to
// subscribe to, and keeps a scroll bar in step. With a bar alone it serves as a slider.
//
// Lengths and positions are units of the stage.
class Scroller : public BroadcastBase {
 public:
  Scroller(Autocleaner* autocleaner, bool fVert, double duVisible, double duContent);

  const bool fVert;
  // How far the window's beginning is from the content's.
  PROPERTY(double, uScroll)
  // A change drops the fraction of the scroll position, and ends any movement.
  PROPERTY(double, duContent)
  PROPERTY(bool, fContentFullyVisible)

  void uScroll(double u) { setScroll(u, By::Program); }
  void duContent(double duContent);
  double duVisible() const { return m_duVisible; }
  // Keeps the scroll position, even beyond the end, until that is set next.
  void duVisible(double duVisible);
  double uScrollMin() const;
  double uScrollMax() const;
  double uScrollInBounds(double u) const;
  double duContentPastVisible() const;
  double pctScroll() const;
  void pctScroll(double pct);

  // What moves the position. Each movement ends the previous one.
  enum class By { Program, User, Tween };
  void setScroll(double u, By by);
  void tweenScrollPositon(double uScrollDest, int32_t dtick);
  virtual void stopScrolling() { m_velscroll.stop(); }
  bool fCurrentlyScrolling() const { return fTouchScrolling() || fVelocityScrolling(); }

  // Whether the content has no ends; it has no length and no scroll bar then.
  bool fInfinite() const { return m_fInfinite; }
  void fInfinite(bool fInfinite);
  // Null unlinks the scroll bar.
  void setScrollbar(Scrollbar* scrollbar);

  NumberField number(std::string_view name) override;

 protected:
  void onDispose() override;

  Scrollbar* scrollbar() const { return m_scrollbar; }
  bool fTouchScrolling() const { return m_velscroll.fTouchScrolling(); }
  bool fVelocityScrolling() const { return m_velscroll.fVelocityScrolling(); }
  void onCursorDown() { m_velscroll.stop(); }
  void onStartTouchScrolling();
  void onStopTouchScrolling();

 private:
  void copyLengths();
  void onScrollbar();
  void onTweened() { m_tweener = nullptr; }

  OwnedBy m_owner;
  double m_duVisible = 0;
  bool m_fInfinite = false;
  Ref<Scrollbar> m_scrollbar;
  bool m_fFromScrollbar = false, m_fToScrollbar = false;
  Ref<services::Tweener> m_tweener;
  Velscroll m_velscroll{*this};
};

}  // namespace display
