#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace videopoker {

// The machine's mascot, a dog, a pig or a swimmer, beside the meter that leads to the bonus game.
class ViewMascot : public ViewOfTable {
 public:
  ViewMascot(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewMascot() override;

  // Lets the mascot hop for joy, or droop.
  void react(bool fGlad);
  // The point to which treats are thrown.
  Point mouth() const;

 private:
  void showStep(Kstep kstep) override;
  void enter();
  void idle();
  void rest();
  void onMeterChanged();

  Ref<ImageX> m_image;
  Ref<SpriteSlice> m_fill;
  Weak<Tweener> m_tweener;
  Timer m_timerIdle{this};
};

}  // namespace videopoker
