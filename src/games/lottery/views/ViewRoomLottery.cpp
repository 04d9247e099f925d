/*
 * Holds the lottery room and swaps its screen between the open lottery and a drawing. Loading the
 * room, loading the sounds and the model's readiness may finish in any order, so each of them
 * calls tryToBuild, which acts only when all three are met. The room keeps what outlasts a screen:
 * the logo, the sounds and the layer for the scenery. The base class for screens, also here, fills
 * that layer and stays hidden until its textures are loaded.
 */
#include "games/lottery/views/ViewRoomLottery.h"

#include "app/model_view/bindDialog.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/Txman.h"
#include "games/lottery/mavs/MavRoomLottery.h"
#include "games/lottery/views/KstyleLottery.h"
#include "games/lottery/views/ViewLottery.h"
#include "games/lottery/views/ViewLotteryDraw.h"
#include "services/json_driven/SoundJsonDriven.h"

namespace lottery {
namespace viewRoomLottery_cpp {

constexpr Point kLogo{328, 85}, kMascot{1330, 1160};
constexpr double kScaleLogo = 0.65;

}  // namespace viewRoomLottery_cpp

// The base class gets nullptr instead of the loading callback, since the room counts as loaded
// only when its first screen has its textures; onScreenLoaded calls it then.
ViewRoomLottery::ViewRoomLottery(Autocleaner* owner, MavRoomLottery* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {.kclub = Kclub::Lottery, .txnameSource = "games/lottery", .fSocialControls = false},
                       nullptr),
      m_mavLottery(mav),
      m_functionOnLoaded(functionOnLoaded) {
  m_soundManager = make<SoundJsonDriven>(this, "config/sound/lottery.json",
                                         Callback<void()>{this, &ViewRoomLottery::onSoundsLoaded});
  subscribe(mav, mav->prop_fReady, {this, &ViewRoomLottery::tryToBuild});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.oops"), {mav, &MavRoomLottery::command_clearError});
}

ViewRoomLottery::~ViewRoomLottery() = default;

void ViewRoomLottery::onDispose() {
  // Goes first, because the screen still uses the room's sound manager while it is being disposed.
  takeAway(m_screen);
  m_soundManager->stop("ambience");
  m_soundManager->stop("music");
  ViewRoomClubBase::onDispose();
}

void ViewRoomLottery::onReady() {
  if (!std::exchange(m_fRoomLoaded, true)) txman()->useAtlas(KstyleLottery::txname("lottery"));
  tryToBuild();
}

void ViewRoomLottery::onSoundsLoaded() {
  m_fSoundsLoaded = true;
  tryToBuild();
}

void ViewRoomLottery::tryToBuild() {
  using namespace viewRoomLottery_cpp;
  if (!m_fRoomLoaded || !m_fSoundsLoaded || !m_mavLottery->fReady()) return;
  // Runs again when the model's readiness changes, so the old screen and its scenery go before the
  // new screen builds its own.
  takeAway(m_screen);
  if (!m_logo) {
    addChild(m_logo = mkSpriteArmature(KstyleLottery::txname("animations/logo"), "logo_anim"));
    m_logo->setPosition(kLogo.x, kLogo.y);
    m_logo->setScale(kScaleLogo);
    m_logo->playLoop("idle");
    addButtonGameBack(this, {m_mavLottery.get(), &MavRoomLottery::command_back});
  }
  // A drawing takes precedence; the open lottery is shown only when there is none.
  if (MavLotteryDraw* mavDraw = m_mavLottery->mavLotteryDraw()) {
    m_screen = make<ViewLotteryDraw>(this, mavDraw);
  } else {
    m_screen = make<ViewLottery>(this, m_mavLottery->mavLottery());
  }
  addChild(m_screen);
  waitForAllTextureAssetsToLoad({this, &ViewRoomLottery::onScreenLoaded});
}

void ViewRoomLottery::onScreenLoaded() {
  // The exchange empties the member before the call, so the caller's function runs for the first
  // screen only.
  std::exchange(m_functionOnLoaded, nullptr)();
}

Ref<Container> ViewRoomLottery::mkSpriteRoomBg() {
  takeAway(m_spriteRoomBg);
  // Index 1 keeps the layer's lowest child beneath the scenery.
  spriteClubLayer()->addChildAt(m_spriteRoomBg = make<Container>(), 1);
  m_spriteRoomBg->setTouchable(false);
  return m_spriteRoomBg;
}

void ViewRoomLottery::playIntroSounds() {
  // Later screens of the same room skip this, so music and ambience run on across a change of
  // screen until the room is disposed.
  if (std::exchange(m_fIntroPlayed, true)) return;
  for (const char* stSound : {"game_intro", "ambience", "music"}) m_soundManager->play(stSound);
}

ViewLotteryScreen::ViewLotteryScreen(ViewRoomLottery* viewRoom) : SpriteView(viewRoom), m_viewRoom(viewRoom) {}

ViewLotteryScreen::~ViewLotteryScreen() = default;

void ViewLotteryScreen::onDispose() {
  m_viewRoom->soundManager()->stop("lottery_ball_swirl");
  // The scenery hangs in the room's layer and not under this screen, so it wouldn't go away with
  // the screen's own children.
  takeAway(m_scenery);
  SpriteView::onDispose();
}

// Creates the layer first, as addMachine adds to m_scenery. The machine comes after the mascot and
// therefore lies above it. Subclasses call this themselves, when they are ready for it, and
// m_mascot and m_machine are empty until then.
void ViewLotteryScreen::buildScenery() {
  using viewRoomLottery_cpp::kMascot;
  m_scenery = m_viewRoom->mkSpriteRoomBg();
  m_scenery->addChild(m_mascot = mkSpriteArmature(KstyleLottery::txname("animations/mascot"), "mascot_anim"));
  m_mascot->setPosition(kMascot.x, kMascot.y);
  m_mascot->playLoop("idle");
  m_machine = addMachine(false);
  play("lottery_ball_swirl");
  // Hides the screen's own children until onTextures, so that no half-loaded picture shows. The
  // scenery lies outside the screen and is not affected.
  setVisible(false);
  waitForAllTextureAssetsToLoad({this, &ViewLotteryScreen::onTextures});
}

void ViewLotteryScreen::onTextures() {
  setVisible(true);
  m_viewRoom->playIntroSounds();
}

Ref<SpriteArmature> ViewLotteryScreen::addMachine(bool fUltra) {
  Ref<SpriteArmature> machine =
      fUltra ? mkSpriteArmature(KstyleLottery::txname("animations/machine_ultra"), "Machine_ultra_anim")
             : mkSpriteArmature(KstyleLottery::txname("animations/machine_normal"), "Machine_normal_anim");
  m_scenery->addChild(machine);
  machine->playLoop("idle");
  return machine;
}

void ViewLotteryScreen::play(const std::string& stSound) {
  m_viewRoom->soundManager()->play(stSound);
}

}  // namespace lottery
