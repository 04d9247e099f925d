#pragma once

#include "games/slotmachine/bonus_games/BonusGame.h"

namespace slotmachine {

// A game in which the player stops the dial of a safe three times, while it turns this way and that. Then the door
// opens.
class BonusGameSafeCracker : public BonusGame {
 public:
  BonusGameSafeCracker(Autocleaner* owner, const Setup& setup);
  ~BonusGameSafeCracker() override;

 private:
  void loadTextures() override;
  void updateAndReset(Container* field) override;
  void move() override;
  void showOutro() override;
  void advance(double dsecond);
  void onStopped(double prize);
  void turnAgain();

  Ref<Container> m_field;
  Ref<glaze::Image> m_safe, m_dial;
  Ref<ButtonText> m_buttonStop;
  int m_cstop = 0;
  bool m_fTurning = false;
};

}  // namespace slotmachine
