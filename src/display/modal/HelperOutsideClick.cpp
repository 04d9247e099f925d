/*
 * Watches the stage on behalf of a shown object and calls back when a touch begins outside it or
 * Escape is pressed. Watching follows the object on and off the stage: watch() subscribes to
 * touches and keys and enters the helper in a shared list, and unwatch() undoes all of this. That
 * list decides which helper gets Escape, and fUnderDialog() silences those that a dialog covers.
 */
#include "display/modal/HelperOutsideClick.h"

#include <algorithm>
#include <functional>

#include "core/helpers/Delayer.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/modal/Kmodal.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace display {

using glaze::DisplayObject;

HelperOutsideClick::HelperOutsideClick(Autocleaner* owner, DisplayObject* dob,
                                       const std::vector<DisplayObject*>& rgdobIgnore,
                                       const Callback<void()>& functionOutside)
    : SubscriberBase(owner), m_rgdobInside{dob}, m_functionOutside(functionOutside) {
  m_rgdobInside.insert(m_rgdobInside.end(), rgdobIgnore.begin(), rgdobIgnore.end());
  for (DisplayObject* opener : rgdobIgnore) {
    if (auto* button = dynamic_cast<Button*>(opener)) button->countDoubleClickOnce();
  }
  dob->onNotice(DisplayObject::Notice::AddedToStage, {this, &HelperOutsideClick::watch});
  dob->onNotice(DisplayObject::Notice::RemovedFromStage, {this, &HelperOutsideClick::unwatch});
  // An object that is already on the stage sends no notice of being added, so watching has to
  // start here.
  if (dob->stage()) watch();
}

void HelperOutsideClick::onDispose() {
  unwatch();
  // The object is held weakly and may be gone by now, and its notices with it.
  if (DisplayObject* dob = m_rgdobInside.front()) {
    dob->offNotice(DisplayObject::Notice::AddedToStage, {this, &HelperOutsideClick::watch});
    dob->offNotice(DisplayObject::Notice::RemovedFromStage, {this, &HelperOutsideClick::unwatch});
  }
  SubscriberBase::onDispose();
}

void HelperOutsideClick::watch() {
  m_stage = m_rgdobInside.front()->stage();
  s_rgwatching.push_back(this);
  m_stage->onTouch({this, &HelperOutsideClick::onTouch});
  if (m_stage->window()) m_stage->window()->keyChanged.add({this, &HelperOutsideClick::onKey});
}

void HelperOutsideClick::unwatch() {
  // Taking the stage out first makes a second call do nothing, as when the object leaves the stage
  // and the helper is disposed later.
  glaze::Stage* stage = std::exchange(m_stage, nullptr);
  if (!stage) return;
  std::erase(s_rgwatching, this);
  stage->offTouch({this, &HelperOutsideClick::onTouch});
  if (stage->window()) stage->window()->keyChanged.remove({this, &HelperOutsideClick::onKey});
}

// Searches from the latest to the earliest and skips helpers under a dialog. With A, B and C shown
// in this order and C covered, B is the one to get Escape.
HelperOutsideClick* HelperOutsideClick::awaitingEscape() {
  auto last =
      std::find_if_not(s_rgwatching.rbegin(), s_rgwatching.rend(), std::mem_fn(&HelperOutsideClick::fUnderDialog));
  return last == s_rgwatching.rend() ? nullptr : *last;
}

// Whether a dialog covers the watched object, so that a touch of its middle wouldn't reach it. What lies below a
// full-size dialog is untouchable as a whole.
bool HelperOutsideClick::fUnderDialog() const {
  // The helper must be watching, as the bounds are taken relative to m_stage.
  DisplayObject* dob = m_rgdobInside.front();
  if (dob && HelperDob::fHasUntouchableAncestor(dob)) return true;
  if (!dob || !Kmodal::Shell || !Kmodal::Shell->fHasContent()) return false;
  glaze::Touch touch{.at = dob->getBounds(m_stage).center(), .chain = make<glaze::TouchChain>()};
  DisplayObject* hit = m_stage->hitTest(touch.at, true);
  touch.chain->rgobject.push_back(hit);
  const Container* container = dob->asContainer();
  // Being covered isn't enough: what is hit must lie outside the object and also belong to the
  // Shell layer. Another sprite on top of the middle doesn't count as a dialog.
  return hit != dob && !(container && container->contains(hit)) && Kmodal::Shell->fTouchingModal(touch);
}

void HelperOutsideClick::onTouch(glaze::TouchEvent& event) {
  if (!event.getTouch(m_stage, glaze::TouchPhase::Began) || fUnderDialog()) return;
  for (DisplayObject* dob : m_rgdobInside) {
    if (dob && event.getTouch(dob, glaze::TouchPhase::Began)) return;
  }
  // The stage is needed before the callback, which may take the object off the stage and so clear
  // m_stage.
  m_stage->touches().hasClosed();
  m_functionOutside();
}

void HelperOutsideClick::onKey(const platform::KeyInput& key) {
  if (!key.fDown || key.fRepeat || key.code != platform::key::Escape || awaitingEscape() != this) return;
  // The callback waits for the next frame: else what lies beneath would be free in time to get the same key.
  Delayer::nextFrame({this, &HelperOutsideClick::onEscape});
}

void HelperOutsideClick::onEscape() {
  // The object may have left the stage since the key was pressed, and then there is nothing left
  // to close.
  if (m_stage) m_functionOutside();
}

}  // namespace display
