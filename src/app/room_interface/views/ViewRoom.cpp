/*
 * Turns keys typed in the window into presses of a room's named buttons. The view subscribes to
 * the window's keys when it is added to the stage and unsubscribes when it is removed. A key must
 * first pass the focus check; then a matching button is sought, and only if none is found does the
 * derived view's own function get the key.
 */
#include "app/room_interface/views/ViewRoom.h"

#include "display/buttons/Button.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/HelperDob.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/modal/Kmodal.h"
#include "display/text_entry/Textinput.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace app {

namespace viewRoom_cpp {

// The topmost button of this name that a click would reach.
Button* findButton(const Container* dobc, std::string_view name) {
  // Later children are drawn above earlier ones, so counting down meets the topmost first. A
  // hidden child is skipped with all that it contains.
  for (int ichild = dobc->cchild() - 1; ichild >= 0; --ichild) {
    DisplayObject* child = dobc->childAt(ichild);
    if (!child->fVisible()) continue;
    auto* button = dynamic_cast<Button*>(child);
    if (button && button->name() == name && button->fInReach()) return button;
    // The search doesn't descend into buttons, whether or not their name matches.
    const Container* container = button ? nullptr : child->asContainer();
    if (Button* found = container ? findButton(container, name) : nullptr) return found;
  }
  return nullptr;
}

}  // namespace viewRoom_cpp

ViewRoom::ViewRoom(Autocleaner* owner) : SpriteView(owner) {
  onNotice(Notice::AddedToStage, {this, &ViewRoom::listenToKeys, true});
  onNotice(Notice::RemovedFromStage, {this, &ViewRoom::listenToKeys, false});
}

bool ViewRoom::fUncovered() {
  for (Kmodal* kmodal : std::initializer_list<Kmodal*>{Kmodal::Room, Kmodal::Shell, Kmodal::RoomFullscreen}) {
    if (kmodal && kmodal->fHasContent()) return false;
  }
  return HelperDob::fVisibleWithVisibleParent(this);
}

bool ViewRoom::fHasKeyboardFocus() {
  return fUncovered() && !Dropdown::fAnyOpen() && !Textinput::fTextfieldActive();
}

void ViewRoom::listenToKeys(bool fListen) {
  platform::Window* window = stage()->window();
  if (!window) return;
  // Removing first in both cases means that a repeated notice of being added doesn't leave two
  // subscriptions.
  window->keyChanged.remove({this, &ViewRoom::onKeyChanged});
  if (fListen) window->keyChanged.add({this, &ViewRoom::onKeyChanged});
}

void ViewRoom::onKeyChanged(const platform::KeyInput& key) {
  if (!key.fDown || key.fRepeat || fDisposed() || !fHasKeyboardFocus()) return;
  // An Escape that is awaited there must not also press a button of the room.
  if (key.code == platform::key::Escape && HelperOutsideClick::fAwaitsEscape()) return;
  // The order matters: Escape stands here twice, so the back button gets it only when no close
  // button can be reached.
  for (auto [code, name] : {std::pair{platform::key::Escape, nameClose},
                            {platform::key::Escape, nameBack},
                            {platform::key::Space, nameNext}}) {
    // The Ref holds the button while `press` runs, since its click handler may take down the
    // screen that contains it.
    Ref<Button> button = key.code == code ? viewRoom_cpp::findButton(this, name) : nullptr;
    if (button) return button->press();
  }
  if (m_functionKeyPressed) m_functionKeyPressed(key.code);
}

DisplayObject* addButtonGameBack(SpriteView* screen, const SpriteView::Clicked& functionClick) {
  Ref<Button> back = screen->mkButtonTx("shared/ui/buttons/game_back/up", "shared/ui/buttons/game_back/over",
                                        "shared/ui/buttons/game_back/down", functionClick);
  back->setName(ViewRoom::nameBack);
  back->setPosition(50, 50);
  screen->addChild(back);
  return back;
}

}  // namespace app
