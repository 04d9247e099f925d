/*
 * Shows the room of Speed 21 by following the phase of MavRoomSpeed21. The constructor sets up
 * background, hidden mascot and an empty layer for the screens, then requests the theme's layout.
 * Only when that has arrived does onLayout subscribe to the model and the keys, since the screens
 * take their places from it. From then on onPhase swaps the screen in the layer, and phases and
 * played cards make the mascot act.
 */
#include "games/speed21/views/ViewRoomSpeed21.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "display/message_boxes/Messagebox.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/Txman.h"
#include "games/speed21/mavs/MavRoomSpeed21.h"
#include "games/speed21/views/Speed21MainView.h"
#include "games/speed21/views/Speed21Menus.h"
#include "platform/formats/Json.h"
#include "platform/window/Input.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace speed21 {

ViewRoomSpeed21::ViewRoomSpeed21(Autocleaner* owner, MavRoomSpeed21* mav)
    : ViewRoom(owner), m_mav(mav), m_assets(make<Speed21Assets>(this, mav->theme)) {
  txman()->useAtlas(m_assets->tx(mav->theme));
  addChild(m_background = mkImage(m_assets->tx("game_ui/background")));
  addChild(m_mascot = mkSpriteArmature(m_assets->tx("animations/mascot"), "mascot"));
  m_mascot->setTouchable(false);
  m_mascot->setVisible(false);
  // Added after the mascot, so menus and game are drawn over it, and the back button over both.
  addChild(m_layerScreen);
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuBlackjack});
  m_loadLayout =
      Qloadmgr::addFile(text(URLs::urlImage(), m_assets->folder(), "/layout.json"), {this, &ViewRoomSpeed21::onLayout});
}

void ViewRoomSpeed21::onDispose() {
  // The layout may still be on its way when the player leaves, and onLayout must not run on a
  // disposed view.
  m_loadLayout->cancel();
  ViewRoom::onDispose();
}

void ViewRoomSpeed21::onLayout(const platform::Json& json) {
  std::optional<Speed21Layout> layout = Speed21Layout::read(json);
  // Returns before any subscription, so no screen is built without its boxes, and the notice leads
  // to the lobby.
  if (!layout) {
    Output::warn(this, "The layout of ", m_mav->theme, " is missing, or lacks a box");
    return make<MessageboxNotice>(this, KstyleDialog::Standard, FString(), LS("qy.speed21.no_layout"),
                                  Messagebox::Told{&Linkshell::instance(), &Linkshell::command_gotoLobby})
        ->showModal(Kmodal::Room);
  }
  m_assets->layout = *layout;
  // The mascot is placed by the bottom centre of its box: a box at 100, 200 of size 400 by 600
  // gives 300, 800.
  m_mascot->setPosition(layout->mascot.center().x, layout->mascot.bottom());
  m_assets->sounds->loop(Speed21Sounds::ambienceLoop);
  m_assets->sounds->playMusic(Speed21Sounds::musicIntro);
  // Pictures that only the game needs are loaded while the player is in the menus.
  SpriteCard::loadAll(*this);
  mkTexture(m_assets->tx("game_ui/background_powerup"));

  // Has to follow the assignment of the layout, which the first screen already reads.
  subscribe(m_mav, m_mav->prop_phase, {this, &ViewRoomSpeed21::onPhase}, true);
  subscribe(m_mav, m_mav->prop_fStarting, {this, &ViewRoomSpeed21::onStarting});
  subscribeTrig(m_mav, m_mav->trig_played, {this, &ViewRoomSpeed21::onPlayed});
  onKeyPressed({this, &ViewRoomSpeed21::onKey});
}

void ViewRoomSpeed21::onPhase() {
  using enum MavRoomSpeed21::Phase;
  Sounds* sounds = m_assets->sounds;
  switch (m_mav->phase()) {
    case TitleMenu:
      return show(make<TitleMenuView>(this, m_mav, m_assets));
    case BetMenu:
      return show(make<BetMenuView>(this, m_mav, m_assets));
    case PowerUpMenu:
      return show(make<PowerUpMenuView>(this, m_mav, m_assets));
    case Playing:
      m_background->setTexture(
          mkTexture(m_assets->tx(m_mav->powerUp().fExtraRow() ? "game_ui/background_powerup" : "game_ui/background")));
      // The screen comes before the animation, because show() hides and stops the mascot.
      show(make<Speed21MainView>(this, m_mav, m_assets));
      return act("wave");
    case Outro:
      sounds->play(Speed21Sounds::gameEnded_outro);
      // The mascot claps if time was left and shrugs if the clock ran out.
      return act(m_mav->remainingTime() ? "clap" : "shrug");
    case PerfectGame:
      return act("cheer");
    case Finishing:
      sounds->playMusic(Speed21Sounds::musicIntro);
      sounds->play(Speed21Sounds::gameEnded_intro);
      show(make<GameOverMenuView>(this, m_mav, m_assets));
      if (m_assets->layout.fGameOverMascot) act("wave");
      return;
    // The current screen stays. In GameOver the summary adds its own buttons.
    case Countdown:
    case GameOver:
      return;
  }
}

void ViewRoomSpeed21::show(Ref<DisplayObject> screen) {
  m_mascot->setVisible(false);
  m_mascot->stop();
  m_layerScreen->removeChildren(true);
  m_layerScreen->addChild(screen);
}

void ViewRoomSpeed21::onStarting() {
  // Blocks touches on the screen while a start is under way, so the menu can't be used meanwhile.
  m_layerScreen->setTouchable(!m_mav->fStarting());
}

// Plays an animation of the mascot. It appears with the first one, and idles between them.
void ViewRoomSpeed21::act(const std::string& animation) {
  // Ends the earlier animation first, so that its follow-up can't put the idle loop over the new
  // one.
  if (m_acting) m_acting->cancel();
  m_mascot->setVisible(true);
  auto idle = [](SpriteArmature* mascot) {
    // The screen may have changed during the animation and hidden the mascot, which then stays
    // still.
    if (mascot->fVisible()) mascot->playLoop("idle");
  };
  m_acting = m_mascot->play(this, animation, {m_mascot.get(), idle});
}

void ViewRoomSpeed21::onPlayed() {
  m_assets->sounds->playMusic(Speed21Sounds::music);
  // Points above SCORE_21 earn a cheer, lower gains a clap. A card without points is only dealt if
  // the last animation is over, so that it doesn't cut a cheer short. m_acting is set by then, as
  // the phase Playing began with a wave.
  if (m_mav->play().points > 0) {
    act(m_mav->play().points > Speed21GameLogic::SCORE_21 ? "cheer" : "clap");
  } else if (m_acting->fDisposed()) {
    act("deal");
  }
}

// The digits play a row. Space leads on in the menus, but doesn't start the game.
void ViewRoomSpeed21::onKey(int code) {
  using enum MavRoomSpeed21::Phase;
  // Rows count from 0: the key 1 gives row 0 and 3 gives row 2. Other keys are passed on too, such
  // as 0 as row -1.
  if (code != platform::key::Space) return m_mav->playCardInRow(code - '1');
  if (m_mav->phase() == TitleMenu) return m_mav->command_showBetSizeMenu();
  if (m_mav->phase() == BetMenu) m_mav->command_showPowerUpMenu();
}

}  // namespace speed21
