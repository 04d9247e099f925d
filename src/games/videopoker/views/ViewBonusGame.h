#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace gamekit {
class LabelWinnings;
}

namespace videopoker {

class ViewMascot;

// The bonus game: treats drift by, and each that is tapped is thrown to the mascot and shows its coins. If the player
// does nothing, the game plays itself.
class ViewBonusGame : public ViewOfTable {
 public:
  ViewBonusGame(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound, ViewMascot* mascot);
  ~ViewBonusGame() override;

  // Throws the mascot one of the treats in sight.
  void feedNext();

 private:
  void showStep(Kstep kstep) override;
  void start();
  void addTreat(int itreat);
  void drift(double dsecond);
  void feed(Triggering* button);
  void onEaten(Button* treat, int32_t coins);
  void showCoins(Point at, int32_t coins);
  void playItself();
  void finish();

  const Ref<ViewMascot> m_mascot;
  Ref<gamekit::LabelWinnings> m_labelTotal;
  std::vector<Ref<Button>> m_rgtreat;  // treats that are drifting by
  std::size_t m_cfed = 0, m_ceaten = 0;
  double m_coinsEaten = 0;
  Timer m_timerIdle{this};
};

}  // namespace videopoker
