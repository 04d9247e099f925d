/*
 * Holds the scroll position of a content and limits it to what can be scrolled. `setScroll` is
 * where a position is limited, stored and passed on, first to the scroll bar and then to the
 * listeners; the source it is given decides which other movement has to stop. Lengths go one way,
 * from here to the bar, while positions go both ways, with a flag for each direction to keep a
 * change from echoing.
 */
#include "display/scrolling/Scroller.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/Error.h"
#include "core/helpers/HelperNumber.h"
#include "display/scrollbars/Scrollbar.h"
#include "services/tweening/Tweener.h"

namespace display {

Scroller::Scroller(Autocleaner* autocleaner, bool fVert, double duVisible, double duContent) : fVert(fVert) {
  this->duVisible(duVisible);
  this->duContent(duContent);
  // The setters return early for a length that is already set, so the flag is worked out here in
  // any case.
  m_fContentFullyVisible = duContent <= duVisible;
  m_owner.enter(autocleaner, this);
}

void Scroller::onDispose() {
  BroadcastBase::onDispose();
  m_velscroll.stop();
  m_velscroll.unlisten();
  if (m_tweener) m_tweener->dispose();
  // Takes this scroller's listener off the bar, which isn't disposed here.
  setScrollbar(nullptr);
  m_owner.leave();
}

double Scroller::uScrollMin() const {
  // `lowest` is the most negative number; `min` would be the smallest positive one.
  return m_fInfinite ? std::numeric_limits<double>::lowest() : 0;
}

double Scroller::uScrollMax() const {
  return m_fInfinite ? std::numeric_limits<double>::max() : std::max(0., m_duContent - m_duVisible);
}

double Scroller::uScrollInBounds(double u) const {
  return m_fInfinite ? u : HelperNumber::minmax(u, uScrollMin(), uScrollMax());
}

double Scroller::duContentPastVisible() const {
  // With a content of 500, 200 in view and a position of 100, another 200 lie beyond the view.
  return m_duContent <= m_duVisible ? 0 : m_duContent - m_duVisible - m_uScroll;
}

double Scroller::pctScroll() const {
  double du = m_duContent - m_duVisible;
  return du > 0 ? m_uScroll / du : 0;
}

void Scroller::pctScroll(double pct) {
  uScroll(pct * std::max(0., m_duContent - m_duVisible));
}

void Scroller::setScroll(double u, By by) {
  // Anything but the user's own scrolling ends the velocity scrolling, and anything but a tween's
  // step ends the tween, so two sources don't pull at the position together.
  if (by != By::User) m_velscroll.stop();
  if (by != By::Tween) disposeAndClear(m_tweener);
  u = uScrollInBounds(u);
  // Compared after limiting, so pushing on at the end of the content tells nobody.
  if (u == m_uScroll) return;
  double uOld = std::exchange(m_uScroll, u);
  // A change that came from the bar isn't sent back to it. In the other direction,
  // `m_fToScrollbar` makes `onScrollbar` ignore the event that the bar fires during this call.
  if (m_scrollbar && !m_fFromScrollbar) {
    m_fToScrollbar = true;
    m_scrollbar->setUScroll(u, by == By::User);
    m_fToScrollbar = false;
  }
  listeners().fireChange(prop_uScroll, uOld, u);
}

void Scroller::tweenScrollPositon(double uScrollDest, int32_t dtick) {
  disposeAndClear(m_tweener);
  auto set = [](Scroller* self, std::string_view, double u) {
    // The step has to name the tween as its source, or `setScroll` would dispose the tween that is
    // just running.
    if (u != self->uScroll()) self->setScroll(u, By::Tween);
  };
  m_tweener = services::Tweener::mk(m_owner.get(), this, dtick, &services::EasingSine::easeOut);
  // The destination isn't limited here, but each step is, in `setScroll`.
  m_tweener->setFunctionSetValue({this, set})
      ->tweenFromTo("uScroll", m_uScroll, uScrollDest)
      ->setComplete({this, &Scroller::onTweened})
      ->start();
}

void Scroller::duContent(double duContent) {
  if (m_fInfinite) {
    throw Error(
        "It does not currently make sense to use duContent while in infinite mode. The lazy scroll system does not "
        "support this.");
  }
  if (duContent == m_duContent) return;
  duContent_(duContent);
  // The bar limits positions by its own lengths, so it needs the new ones before a position.
  copyLengths();
  // Pulls the position back into a shorter content, in whole units: from 300.7, with a new maximum
  // of 200.5, it goes to 200. The fraction is also cut where the position still fits.
  uScroll(std::min(std::trunc(m_uScroll), std::trunc(uScrollMax())));
  fContentFullyVisible_(m_duContent <= m_duVisible);
}

void Scroller::duVisible(double duVisible) {
  if (duVisible == m_duVisible) return;
  m_duVisible = duVisible;
  copyLengths();
  fContentFullyVisible_(m_duContent <= m_duVisible);
}

void Scroller::fInfinite(bool fInfinite) {
  if (fInfinite && m_scrollbar) throw Error("Infinite mode does not make sense if we have a scrollbar");
  m_fInfinite = fInfinite;
}

void Scroller::setScrollbar(Scrollbar* scrollbar) {
  // Together with the check in `fInfinite`, this keeps a bar and infinite mode apart, whichever is
  // set first.
  if (scrollbar && m_fInfinite) throw Error("Infinite mode does not make sense if we have a scrollbar");
  if (scrollbar == m_scrollbar) return;
  if (m_scrollbar) m_scrollbar->listeners().removeOwner(this);
  m_scrollbar = scrollbar;
  if (!scrollbar) return;
  scrollbar->listeners().add(scrollbar->prop_uScroll, this, {this, &Scroller::onScrollbar});
  copyLengths();
}

void Scroller::copyLengths() {
  if (!m_scrollbar) return;
  m_scrollbar->setDuVisible(m_duVisible);
  m_scrollbar->setDuContent(m_duContent);
}

void Scroller::onScrollbar() {
  if (m_fToScrollbar) return;
  // Set around the call because the bar is still telling of its change and already has this
  // position.
  m_fFromScrollbar = true;
  uScroll(m_scrollbar->uScroll());
  m_fFromScrollbar = false;
}

void Scroller::onStartTouchScrolling() {
  m_velscroll.onStartTouchScrolling();
  // Keeps the thumb from fading out while the finger rests on the content.
  if (m_scrollbar) m_scrollbar->setFUserCurrentlyTouchScrolling(true);
}

void Scroller::onStopTouchScrolling() {
  m_velscroll.onStopTouchScrolling();
  if (m_scrollbar) m_scrollbar->setFUserCurrentlyTouchScrolling(false);
}

// Tweens find the property by its name, and stay within the bounds, too.
NumberField Scroller::number(std::string_view name) {
  // Other names go to the base class, so its fields can still be found.
  if (name != "uScroll") return BroadcastBase::number(name);
  return {{this, [](Scroller* self) { return self->uScroll(); }},
          {this, [](Scroller* self, double u) { self->uScroll(u); }}};
}

}  // namespace display
