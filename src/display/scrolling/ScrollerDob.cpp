/*
 * Turns touches and wheel turns into scroll positions. Touch events of the registered areas reach
 * onTouch, which follows the finger that came first, lets startTouchScrolling decide when a drag
 * begins, and then sets the position by the distance from an anchor. endTouch gives back what the
 * drag has taken. The wheel is watched at the window, so onWheel has to find out by a hit test
 * whether the pointer is over an area.
 */
#include "display/scrolling/ScrollerDob.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "display/scrollbars/Scrollbar.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace display {

using glaze::Touch;
using glaze::TouchPhase;

ScrollerDob::ScrollerDob(Autocleaner* autocleaner, bool fVert, double duVisible, double duContent)
    : Scroller(autocleaner, fVert, std::trunc(duVisible), std::trunc(duContent)) {}

void ScrollerDob::onDispose() {
  // Must come before the areas are removed: it makes the listed ones touchable again.
  endTouch();
  while (!m_rgdobTouchArea.empty()) removeTouchArea(m_rgdobTouchArea.back());
  if (m_window) m_window->wheelTurned.remove({this, &ScrollerDob::onWheel});
  m_window = nullptr;
  Scroller::onDispose();
}

bool ScrollerDob::fHasTouchArea(const glaze::DisplayObject* dob) const {
  return std::find(m_rgdobTouchArea.begin(), m_rgdobTouchArea.end(), dob) != m_rgdobTouchArea.end();
}

void ScrollerDob::addTouchArea(glaze::DisplayObject* dob) {
  Assert::check(dob->fTouchable(), "Touch areas must be touchable");
  if (fHasTouchArea(dob)) return;
  m_rgdobTouchArea.push_back(dob);
  dob->onTouch({this, &ScrollerDob::onTouch});
  // An area may not be on the stage yet. Then watchWheel finds no window, and this notice lets it
  // try again.
  dob->onNotice(glaze::DisplayObject::Notice::AddedToStage, {this, &ScrollerDob::watchWheel});
  watchWheel(dob);
}

void ScrollerDob::removeTouchArea(glaze::DisplayObject* dob) {
  auto found = std::find(m_rgdobTouchArea.begin(), m_rgdobTouchArea.end(), dob);
  if (found == m_rgdobTouchArea.end()) return;
  dob->offTouch({this, &ScrollerDob::onTouch});
  dob->offNotice(glaze::DisplayObject::Notice::AddedToStage, {this, &ScrollerDob::watchWheel});
  m_rgdobTouchArea.erase(found);
}

void ScrollerDob::fEnableUserScrolling(bool fEnable) {
  // Once scrolling is off, onTouch returns early and would miss the end of a touch in progress, so
  // that is ended here.
  if (!fEnable) endTouch();
  m_fEnableUserScrolling = fEnable;
}

void ScrollerDob::onTouch(glaze::TouchEvent& event) {
  if (!m_fEnableUserScrolling) return;
  if (!m_fTouchDown) {
    const Touch* touch = event.getTouch(event.currentTarget(), TouchPhase::Began);
    if (!touch) return;
    m_fTouchDown = true;
    m_idTouch = touch->id;
    m_ptAnchor = touch->at;
    // A touch on a moving view stops it, and clicks nothing.
    startTouchScrolling(touch->at);
    // Has to follow startTouchScrolling, which reads the speed that this sets to 0. The drag flag
    // is cleared as well, so a finger that stays down must go the full sensitivity before it
    // scrolls.
    return onCursorDown();
  }
  for (const Touch& touch : event.touches()) {
    if (touch.id != m_idTouch) continue;
    if (touch.phase == TouchPhase::Ended) return endTouch();
    if (touch.phase != TouchPhase::Moved) return;
    startTouchScrolling(touch.at);
    // Counted from the start of the drag, not from the last event: from 0 with the anchor at 230,
    // a finger at 200 gives 30.
    if (fTouchScrolling()) setScroll(m_uScrollInitial + along(m_ptAnchor) - along(touch.at), By::User);
    return;
  }
}

// Starts to scroll once the finger has gone far enough, in a direction in which there is more content.
void ScrollerDob::startTouchScrolling(Point at) {
  double du = along(at) - along(m_ptAnchor);
  // At a sensitivity of 15, a way of 14 is ignored and 15 starts the drag. On a moving view the
  // limit is 0, so even a touch without any movement passes.
  if (fTouchScrolling() || std::fabs(du) < (fVelocityScrolling() ? 0 : duTouchSensitivity)) return;
  if ((du > 0 && uScroll() <= uScrollMin()) || (du < 0 && uScroll() >= uScrollMax())) return;
  setAreasTouchable(false);
  SpriteGlazeRoot::holdTouches(true);
  onStartTouchScrolling();
  m_uScrollInitial = std::trunc(uScroll());
  // Moving the anchor here leaves out the way that was needed to start, so the content doesn't
  // jump.
  m_ptAnchor = at;
}

void ScrollerDob::endTouch() {
  // Clearing the flag at once makes a second call, or one without a touch, do nothing.
  if (!std::exchange(m_fTouchDown, false)) return;
  setAreasTouchable(true);
  SpriteGlazeRoot::holdTouches(false);
  if (fTouchScrolling()) onStopTouchScrolling();
  if (scrollbar()) scrollbar()->setFUserCurrentlyTouchScrolling(false);
}

void ScrollerDob::setAreasTouchable(bool fTouchable) {
  for (const Ref<glaze::DisplayObject>& dob : m_rgdobTouchArea) dob->setTouchable(fTouchable);
}

void ScrollerDob::watchWheel(glaze::DisplayObject* dob) {
  // The first window found is kept, so further areas don't add the listener again.
  if (m_window || !dob->stage() || !dob->stage()->window()) return;
  m_window = dob->stage()->window();
  m_window->wheelTurned.add({this, &ScrollerDob::onWheel});
}

void ScrollerDob::onWheel(const platform::WheelInput& wheel) {
  if (!m_fEnableUserScrolling || !HelperGlazeInit::instance()) return;
  // Listeners to the position may let go of the scroller during the loop.
  Ref<ScrollerDob> alive = this;
  glaze::Stage& stage = HelperGlazeInit::instance()->engine()->stage();
  const glaze::DisplayObject* hit = stage.hitTest(HelperDob::nativeStageToGlobal(wheel.at), true);
  for (std::size_t i = 0; i < m_rgdobTouchArea.size(); ++i) {
    const glaze::DisplayObject* area = m_rgdobTouchArea[i];
    // A delta of -3 lines at 70 units each moves the position from 0 to 210.
    if (hit == area || HelperDob::fHasAncestor(hit, area)) uScroll(uScroll() - wheel.delta * duWheelStep);
  }
}

}  // namespace display
