/*
 * Calls back when a touch begins outside a set of objects, or on Escape, while the watched object
 * is on a stage. Notices from that object start and stop the watching, which adds and removes the
 * listeners on the stage and its window. Two shared counters move along with it, so each step up
 * needs its step down.
 */
#include "app/menus/HelperOutsideClick.h"

#include "display/buttons/Button.h"
#include "display/dialogs/EscapeElsewhere.h"
#include "display/modal/Kmodal.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace app {

using glaze::DisplayObject;

HelperOutsideClick::HelperOutsideClick(Autocleaner* owner, DisplayObject* dob,
                                       const std::vector<DisplayObject*>& rgdobIgnore,
                                       const Callback<void()>& functionOutside)
    : SubscriberBase(owner), m_rgdobInside{dob}, m_functionOutside(functionOutside) {
  // The watched object stays in front, where `watch` and `onDispose` look for it.
  m_rgdobInside.insert(m_rgdobInside.end(), rgdobIgnore.begin(), rgdobIgnore.end());
  for (DisplayObject* opener : rgdobIgnore) {
    if (dynamic_cast<Button*>(opener)) restOpener(opener);
  }
  dob->onNotice(DisplayObject::Notice::AddedToStage, {this, &HelperOutsideClick::watch});
  dob->onNotice(DisplayObject::Notice::RemovedFromStage, {this, &HelperOutsideClick::unwatch});
  // An object that is already on the stage sends no notice of being added.
  if (dob->stage()) watch();
}

void HelperOutsideClick::onDispose() {
  unwatch();
  if (DisplayObject* dob = m_rgdobInside.front()) {
    dob->offNotice(DisplayObject::Notice::AddedToStage, {this, &HelperOutsideClick::watch});
    dob->offNotice(DisplayObject::Notice::RemovedFromStage, {this, &HelperOutsideClick::unwatch});
  }
  SubscriberBase::onDispose();
}

// The button outlives what it opens, and so does its rest.
void HelperOutsideClick::restOpener(DisplayObject* opener) {
  constexpr int32_t kDtickDoubleClick = 400;
  opener->setTouchable(false);
  m_rest = Delayer::call(kDtickDoubleClick, {opener, &DisplayObject::setTouchable, true});
}

void HelperOutsideClick::leaveToDialogs() {
  // Only the first call counts, and it takes back the one that `watch` added. If nothing is
  // watched yet, `watch` will add none.
  if (!std::exchange(m_fLeaveToDialogs, true) && m_stage) --cescapeElsewhere;
}

void HelperOutsideClick::watch() {
  m_stage = m_rgdobInside.front()->stage();
  ++s_cwatching;
  cescapeElsewhere += !m_fLeaveToDialogs;
  m_stage->onTouch({this, &HelperOutsideClick::onTouch});
  if (m_stage->window()) m_stage->window()->keyChanged.add({this, &HelperOutsideClick::onKey});
}

void HelperOutsideClick::unwatch() {
  // The stage also marks that watching is on. Clearing it first lets a second call, as from
  // `onDispose` after a removal, return before the counters drop again.
  glaze::Stage* stage = std::exchange(m_stage, nullptr);
  if (!stage) return;
  --s_cwatching;
  cescapeElsewhere -= !m_fLeaveToDialogs;
  stage->offTouch({this, &HelperOutsideClick::onTouch});
  if (stage->window()) stage->window()->keyChanged.remove({this, &HelperOutsideClick::onKey});
}

void HelperOutsideClick::onTouch(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(m_stage, glaze::TouchPhase::Began);
  if (!touch || (m_fLeaveToDialogs && Kmodal::Shell->fTouchingModal(*touch))) return;
  for (DisplayObject* dob : m_rgdobInside) {
    if (dob && event.getTouch(dob, glaze::TouchPhase::Began)) return;
    // A resting button takes no touches, so the event doesn't name it; its bounds tell whether the
    // second click of a double click fell on it.
    bool fResting = dob && m_rest && m_rest->fPending() && dynamic_cast<Button*>(dob);
    if (fResting && dob->getBounds(m_stage).contains(touch->location(m_stage))) return;
  }
  m_functionOutside();
}

void HelperOutsideClick::onKey(const platform::KeyInput& key) {
  if (m_fLeaveToDialogs && Kmodal::Shell->fHasContent()) return;
  // Later, or the room beneath would be free in time to hear the same key.
  if (key.fDown && key.code == platform::key::Escape) Delayer::nextFrame({this, &HelperOutsideClick::onEscape});
}

void HelperOutsideClick::onEscape() {
  // The object may have left the stage in the frame between.
  if (m_stage) m_functionOutside();
}

}  // namespace app
