#pragma once

#include "app/model_view/DialogView.h"
#include "core/helpers/Delayer.h"

namespace server {
class Party;
}

namespace shell {

class MavComponentMav;
class MavShellZV;

// The dialog around a world map, as large as fits into an area. Along its top are tabs for the two maps, and the next
// charm parties. In the lobby it is the place's own screen, and can't be closed.
class DialogWorldmap : public DialogView {
 public:
  DialogWorldmap(Autocleaner* owner, double width, double height, MavShellZV* mavShell, MavComponentMav* holder);

 private:
  void onMap(SpriteXAbstract* view);
  void onCanClose();
  void onParties();
  void onClock();
  void gotoParty(Party* party);

  const Ref<MavShellZV> m_mavShell;
  const Ref<Container> m_content = make<Container>();  // in the map's units
  Ref<DisplayObject> m_spinner;
  Ref<Button> m_buttonClose;
  Ref<Container> m_parties;
  Timer m_timerParties{this};
};

}  // namespace shell
