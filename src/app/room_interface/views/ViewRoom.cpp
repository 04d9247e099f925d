#include "app/room_interface/views/ViewRoom.h"

#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/modal/Kmodal.h"
#include "display/text_entry/Textinput.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace app {

bool ViewRoom::fUncovered() {
  for (Kmodal* kmodal : std::initializer_list<Kmodal*>{Kmodal::Room, Kmodal::Shell, Kmodal::RoomFullscreen}) {
    if (kmodal && kmodal->fHasContent()) return false;
  }
  return HelperDob::fVisibleWithVisibleParent(this);
}

bool ViewRoom::fHasKeyboardFocus() {
  return fUncovered() && !Textinput::fTextfieldActive();
}

void ViewRoom::onKeyPressed(const Callback<void(int)>& functionPressed) {
  m_functionKeyPressed = functionPressed;
  onNotice(Notice::AddedToStage, {this, &ViewRoom::listenToKeys, true});
  onNotice(Notice::RemovedFromStage, {this, &ViewRoom::listenToKeys, false});
  if (stage()) listenToKeys(true);
}

void ViewRoom::listenToKeys(bool fListen) {
  platform::Window* window = stage()->window();
  if (!window) return;
  window->keyChanged.remove({this, &ViewRoom::onKeyChanged});
  if (fListen) window->keyChanged.add({this, &ViewRoom::onKeyChanged});
}

void ViewRoom::onKeyChanged(const platform::KeyInput& key) {
  if (key.fDown && !key.fRepeat && !fDisposed() && fHasKeyboardFocus()) m_functionKeyPressed(key.code);
}

void addButtonGameBack(SpriteView* screen, const SpriteView::Clicked& functionClick) {
  Ref<Button> back = screen->mkButtonTx("shared/ui/buttons/game_back/up", "shared/ui/buttons/game_back/over",
                                        "shared/ui/buttons/game_back/down", functionClick);
  back->setPosition(50, 50);
  screen->addChild(back);
}

}  // namespace app
