#pragma once

#include "games/slotmachine/bonus_games/BonusGame.h"

namespace slotmachine {

// A game in which things lie still or pass by, and the player picks some. Each shows the next prize. The things'
// pictures are "item_1" and so on, and "picked" once they have been picked.
class BonusGamePick : public BonusGame {
 public:
  struct Skin {
    const char* stkeyInstruction;
    int citem, cpicture;
    // The place of a thing, so many seconds after the game's start.
    Point (*place)(int iitem, double second);
    double radPerSecond = 0;
  };
  static const Skin BonusGameFruitShoot, BonusGameLockBox, BonusGameRozoruzes, BonusGameSushiTime;

  BonusGamePick(Autocleaner* owner, const Setup& setup, const Skin& skin);
  ~BonusGamePick() override;

 private:
  struct Item {
    Ref<Container> sprite;
    Ref<glaze::Image> image;
    bool fPicked = false;
  };

  void loadTextures() override;
  void updateAndReset(Container* field) override;
  void move() override;
  void showOutro() override;
  void advance(double dsecond);
  void onTouched(int iitem, glaze::TouchEvent& event);
  void pick(int iitem);
  void open(int iitem, double prize);

  const Skin& m_skin;
  std::vector<Item> m_rgitem;
  double m_second = 0;
};

}  // namespace slotmachine
