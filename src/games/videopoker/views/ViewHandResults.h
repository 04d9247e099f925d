#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace gamekit {
class LabelWinnings;
}

namespace videopoker {

// A sign that comes down with what the hand has won, and stays until the next deal. A big win is celebrated besides.
class ViewHandResults : public ViewOfTable {
 public:
  ViewHandResults(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewHandResults() override;

 private:
  void showStep(Kstep kstep) override;
  void showResult();
  void celebrate();

  const Ref<Container> m_sign = make<Container>();
  Ref<Label> m_labelName, m_labelAgain;
  Ref<gamekit::LabelWinnings> m_labelAmount;
};

}  // namespace videopoker
