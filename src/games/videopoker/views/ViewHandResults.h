#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace gamekit {
class LabelWinnings;
}

namespace videopoker {

// A sign that comes down with the result of the hand, and stays until the next deal. A big win is celebrated first.
class ViewHandResults : public ViewOfTable {
 public:
  ViewHandResults(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewHandResults() override;

 private:
  void showStep(Kstep kstep) override;
  void showResult();
  // Celebrates a big win. Returns how many milliseconds that takes.
  int32_t celebrate();

  const Ref<Container> m_sign = make<Container>();
  Ref<Label> m_labelName, m_labelAgain;
  Ref<gamekit::LabelWinnings> m_labelAmount;
  Weak<Tweener> m_tweener;
};

}  // namespace videopoker
