#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace videopoker {

// The dog, the pig or the swimmer, beside the meter that leads to the bonus game.
class ViewMascot : public ViewOfTable {
 public:
  ViewMascot(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewMascot() override;

  // It hops, or droops.
  void react(bool fGlad);
  // Where treats are thrown to.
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
