#pragma once

#include "rooms/clubs/ViewRoomClubBase.h"

namespace services {
class SoundJsonDriven;
}

namespace lottery {
using namespace rooms;

class MavRoomLottery;

// The room's view: the studio, and over it the screen of the open lottery or of the drawing. It is shown together with
// the first screen.
class ViewRoomLottery : public ViewRoomClubBase {
 public:
  ViewRoomLottery(Autocleaner* owner, MavRoomLottery* mav, const Loaded& functionOnLoaded);
  ~ViewRoomLottery() override;

  SoundJsonDriven* soundManager() const { return m_soundManager; }
  // Replaces the layer just above the background by an empty one.
  Ref<Container> mkSpriteRoomBg();
  // Plays the intro. Only the first call counts.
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

// The base of both screens: the host and the lottery machine in the club's scene, and the swirl of the balls.
class ViewLotteryScreen : public SpriteView {
 protected:
  explicit ViewLotteryScreen(ViewRoomLottery* viewRoom);
  ~ViewLotteryScreen() override;
  void onDispose() override;

  // Builds the scene. The screen stays hidden until its pictures have been loaded.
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
