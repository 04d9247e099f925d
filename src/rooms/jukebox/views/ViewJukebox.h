#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class Radiogroup;
}

namespace rooms {

class MavJukebox;

// The dialog that switches the radio on and off, and offers its stations while it is on.
class ViewJukebox : public DialogView {
 public:
  ViewJukebox(Autocleaner* owner, MavJukebox* mav);

 private:
  struct StationButton {
    Ref<Radio> radio;
    Ref<Label> label;
  };

  void addPower();
  void addStations();
  void onPowerChosen();
  void onStationChosen();
  void onPower();
  void updateStations();

  const Ref<MavJukebox> m_mav;
  const Ref<Radiogroup> m_groupPower, m_groupStation;
  std::vector<StationButton> m_rgbutton;
  Ref<DisplayObject> m_quadDim;
};

}  // namespace rooms
