/*
 * These members swap what lies on the table's layers, and a view is taken away before the next one
 * of its kind is made. showResults makes m_spriteStatsScreen, and startRoundRecap and
 * showReadyWidgetOnRoundRecap return early without it. In a tutorial the results come later:
 * initEndGame only shows a message, and onTutorialStepDone then leads on to showResults, the stats
 * and the recap's end.
 */
#include "games/fivecarddraft/mavs/MavRoomFerrowickPoker.h"
#include "games/fivecarddraft/views/Overlays.h"
#include "games/fivecarddraft/views/PlayerHUD.h"
#include "games/fivecarddraft/views/SpriteBanner.h"
#include "games/fivecarddraft/views/SpriteCard.h"
#include "games/fivecarddraft/views/SpriteFerrowickPoker.h"
#include "games/fivecarddraft/views/SpriteHintBar.h"
#include "games/fivecarddraft/views/SpriteRoundRecap.h"
#include "games/fivecarddraft/views/SpriteStatsScreen.h"
#include "games/fivecarddraft/views/SpriteTopBarUI.h"
#include "server/server_objects/player_interface/Pcache.h"

// The part of `SpriteFerrowickPoker` for the time between two games: results, recap, and the ways of waiting.
namespace fivecarddraft {

void SpriteFerrowickPoker::showGameAboutToStart(bool fAboutToStart) {
  // The exchange is reached only with fAboutToStart true. The first such call sets the flag and
  // goes on, and later ones return before the sound and the new banner. A call with false neither
  // tests nor sets it.
  if (fAboutToStart && std::exchange(m_fHasDoneGameStartingMessage, true)) return;
  if (fAboutToStart) m_sounds->play(WAITING_PROMPT);
  takeAway(m_banner);
  m_banner = make<SpriteBanner>(
      this, fAboutToStart ? Common::getString("main.game_starting") : Common::getString("main.waiting_for_players"));
  m_layerBanner->addChild(m_banner);
}

void SpriteFerrowickPoker::initPendingState() {
  m_spritehand->setVisible(false);
  // The comparison relies on the order of Kstate's values: each state up to cStateMVPSelection
  // counts as pending.
  if (m_gamelogic->iState() <= cStateMVPSelection) {
    if (!m_pendingOverlay) m_layerPending->addChild(m_pendingOverlay = make<SpritePendingOverlay>(this));
  } else if (Ref<ViewOfDraft> overlay = std::exchange(m_pendingOverlay, nullptr)) {
    // The exchange has already emptied the member, so another call can't fade the same overlay
    // twice, and a new one can be made while this one fades.
    overlay->fadeOut(overlay, 200, {overlay.get(), &DisplayObject::removeFromParent, true});
  }
}

void SpriteFerrowickPoker::initEndGame() {
  m_sounds->stop(MOTION_INDICATOR);
  if (m_tutorial) return m_tutorial->show(KTutorialState::kPostMVP);
  m_gamelogic->updateCharms();
  showResults();
  m_spriteStatsScreen->doNextCurtainRodAnimation();
}

// Whoever opened the standings would know the totals before the cards have turned.
void SpriteFerrowickPoker::showResults() {
  m_spriteTopBarUI->enableLeaderboardButton(false);
  // Otherwise startWeekIntro could still fire and lay its banner over the results.
  m_timerIntro.cancel();
  takeAway(m_banner);
  takeAway(m_hint);
  takeAway(m_badges);
  takeAway(m_spriteStatsScreen);
  m_spritehand->setVisible(false);
  m_spriteStatsScreen =
      make<SpriteStatsScreen>(this, SpriteStatsScreen::FindHUD{this, &SpriteFerrowickPoker::getHUDForUserID});
  m_layerResults->addChild(m_spriteStatsScreen);
  m_spriteStatsScreen->startAnimation();
}

void SpriteFerrowickPoker::receivedNewJackpotWinner(const std::string& stName, double coins) {
  m_spriteTopBarUI->showJackpotWinner(stName, coins);
}

void SpriteFerrowickPoker::startRoundRecap() {
  if (!m_spriteStatsScreen) return;
  m_spriteStatsScreen->startRoundRecap({this, &SpriteFerrowickPoker::onRecapShown});
  for (PlayerHUD* hud : m_rghud) hud->fadeoutBeforeRoundRecap();
}

void SpriteFerrowickPoker::onRecapShown() {
  m_gamelogic->sendActivatedRoundRecapWidgetMessage();
  if (m_tutorial) m_tutorial->show(KTutorialState::kRoundRecap);
}

void SpriteFerrowickPoker::showReadyWidgetOnRoundRecap() {
  if (!m_spriteStatsScreen || !m_spriteStatsScreen->recap()) return;
  m_spriteStatsScreen->recap()->slideUpReadyWidget({m_mav.get(), &MavRoomFerrowickPoker::command_back});
}

void SpriteFerrowickPoker::setPlayerReady(int32_t userid) {
  // The check mark is for whoever is ready and has a HUD. The recap reacts only to the player's
  // own ID.
  if (PlayerHUD* hud = getHUDForUserID(userid)) hud->showReadyCheck(true);
  SpriteRoundRecap* recap = m_spriteStatsScreen ? m_spriteStatsScreen->recap() : nullptr;
  if (recap && userid == Pcache::useridMe()) recap->showReady();
}

void SpriteFerrowickPoker::kickPlayer(const FString& stReason) {
  // Taking away an earlier kick dialog as well means that a second call replaces the first instead
  // of stacking on it.
  takeAway(m_spriteHelpDialog);
  takeAway(m_dialogKick);
  takeAway(m_hint);
  m_sounds->stop(MOTION_INDICATOR);
  m_sounds->play(DIALOG_PROMPT);
  addChild(m_dialogKick = mkGenericOKDialog(this, stReason, {m_mav.get(), &MavRoomFerrowickPoker::command_back}));
}

void SpriteFerrowickPoker::onTutorialStepDone(KTutorialState kstate) {
  using enum KTutorialState;
  if (kstate == kRoundRecap) return m_mav->command_goToNewRoom();
  if (kstate == kStatsScreen2) return m_spriteStatsScreen->doNextCurtainRodAnimation();
  // Any step other than the two above ends here, so a new tutorial step needs its own case if it
  // must not open the results.
  showResults();
  m_tutorial->show(kStatsScreen, 700);
}

}  // namespace fivecarddraft
