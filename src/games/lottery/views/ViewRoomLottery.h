#pragma once

#include "rooms/clubs/ViewRoomClubBase.h"

namespace services {
class SoundJsonDriven;
}

namespace lottery {
using namespace rooms;

class MavRoomLottery;

// The studio, over which lies the purchase screen or the draw screen. It is shown with the first of them.
class ViewRoomLottery : public ViewRoomClubBase {
 public:
  ViewRoomLottery(Autocleaner* owner, MavRoomLottery* mav, const Loaded& functionOnLoaded);
  ~ViewRoomLottery() override;

  SoundJsonDriven* soundManager() const { return m_soundManager; }
  // An empty layer just above the background, in place of the last.
  Ref<Container> mkSpriteRoomBg();
  // Only the first call counts.
  void playIntroSounds();

 private:
  void onDispose() override;
  void onReady() override;
  void onSoundsLoaded();
  void tryToBuild();
  void onScreenLoaded();

  const Ref<MavRoomLottery> m_mavLottery;
  Loaded m_functionOnLoaded;
  Ref<SoundJsonDriven> m_soundManager;
  Ref<Container> m_spriteRoomBg;
  Ref<SpriteArmature> m_logo;
  Ref<SpriteView> m_screen;
  bool m_fRoomLoaded = false, m_fSoundsLoaded = false, m_fIntroPlayed = false;
};

// What both screens have: the host and the machine in the club's scene, and the swirl of the balls.
class ViewLotteryScreen : public SpriteView {
 protected:
  explicit ViewLotteryScreen(ViewRoomLottery* viewRoom);
  ~ViewLotteryScreen() override;
  void onDispose() override;

  // The screen is hidden until its pictures are there.
  void buildScenery();
  Ref<SpriteArmature> addMachine(bool fUltra);
  void play(const std::string& stSound);

  ViewRoomLottery* const m_viewRoom;  // the owner
  Ref<Container> m_scenery;
  Ref<SpriteArmature> m_mascot, m_machine;

 private:
  void onTextures();
};

}  // namespace lottery
