#include "app/room_interface/views/ViewRoom.h"

#include "display/layout/HelperDob.h"
#include "display/modal/Kmodal.h"
#include "display/text_entry/Textinput.h"

namespace app {

bool ViewRoom::fHasKeyboardFocus() {
  for (Kmodal* kmodal : std::initializer_list<Kmodal*>{Kmodal::Room, Kmodal::Shell, Kmodal::RoomFullscreen}) {
    if (kmodal && kmodal->fHasContent()) return false;
  }
  return !Textinput::fTextfieldActive() && HelperDob::fVisibleWithVisibleParent(this);
}

}  // namespace app
