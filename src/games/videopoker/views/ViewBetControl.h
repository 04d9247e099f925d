#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace gamekit {
class LabelWinnings;
}

namespace videopoker {

// The bet, with a button on each side. It is hidden during the bonus game.
class ViewBetControl : public ViewOfTable {
 public:
  ViewBetControl(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewBetControl() override;

 private:
  void showStep(Kstep kstep) override;
  void onBetChanged();
  void update();

  Ref<gamekit::LabelWinnings> m_labelAmount;
  Ref<Button> m_buttonLower, m_buttonRaise;
};

}  // namespace videopoker
