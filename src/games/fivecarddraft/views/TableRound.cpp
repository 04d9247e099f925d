/*
 * Takes the table from the deal to the choice of the MVP. startGame clears the table and gets to
 * startReveal, at once in a tutorial, otherwise through banners and m_timerIntro. From then on
 * advance runs with each frame and turns the cards by means of m_reveal, until endReveal opens the
 * draft. startMVPPhase then begins the second choice. m_reveal.fComplete and m_fTurnExpired are
 * shared by all of this, since fTakesTaps uses them to decide whether the cards react.
 */
#include "display/buttons/Button.h"
#include "games/fivecarddraft/views/PlayerHUD.h"
#include "games/fivecarddraft/views/SpriteBanner.h"
#include "games/fivecarddraft/views/SpriteCard.h"
#include "games/fivecarddraft/views/SpriteFerrowickPoker.h"
#include "games/fivecarddraft/views/SpriteHintBar.h"
#include "games/fivecarddraft/views/SpriteStatsScreen.h"
#include "games/fivecarddraft/views/SpriteTopBarUI.h"
#include "services/tweening/Tweener.h"

// The part of `SpriteFerrowickPoker` for a game, from its intro to the end of the MVP round.
namespace fivecarddraft {
namespace tableRound_cpp {

using Self = SpriteFerrowickPoker;

// These are milliseconds, because advance passes dsecond * 1000 to the reveal.
constexpr int32_t TICK_INITIAL_CARD_FLIP_DELAY = 1000, TICK_TRADE_CARD_FLIP_DELAY = 3000, TICK_NEXT_CARD_DELAY = 250;
constexpr int32_t kDtickBannerOut = 150, kDtickSlide = 200, kDtickNewSeries = 3000, kDtickMVPHint = 700;
constexpr int32_t kDtickBeforeTutorialTrade = 2000;

}  // namespace tableRound_cpp

void SpriteFerrowickPoker::startGame() {
  using namespace tableRound_cpp;
  // This comes before the test for a pending game, so the last game's results go even when no
  // cards are shown yet.
  clearTable();
  // The count rises with each call, pending games included. From 0 it becomes 1 and the test
  // fails, so the first game gets no series card even in round 1. From 1 it becomes 2, and round 1
  // then means a new series.
  bool fNewSeries = ++m_cNumGamesPlayedThisSession > 1 && m_gamelogic->sync().iRound == 1;
  m_buttonHelpDialog->setVisible(!m_gamelogic->fTutorialGame());
  if (m_gamelogic->fPendingNewGame()) return takeAway(m_banner);

  m_sounds->chainSound(m_sounds->play(CARD_FLY), CARD_FLY_LAND);
  if (m_gamelogic->fTutorialGame()) {
    takeAway(m_spriteHelpDialog);
    m_tutorial = make<SpriteTutorial>(this, Callback<void(KTutorialState)>{this, &Self::onTutorialStepDone});
    m_layerTop->addChild(m_tutorial);
    // The tutorial has no banners before the cards. advanceReveal holds them back instead while
    // the step is kIntroMessage.
    startReveal();
  } else if (fNewSeries) {
    showNewSeries();
  } else if (m_banner) {
    m_sounds->play(GAMESTART_BANNER_DISAPPEAR);
    m_banner->fadeOut(m_banner, kDtickBannerOut);
    // The timer runs as long as the fade, so startWeekIntro replaces the banner when it is no
    // longer visible.
    m_timerIntro.start(kDtickBannerOut, {this, &Self::startWeekIntro});
  } else {
    startWeekIntro();
  }
}

void SpriteFerrowickPoker::clearTable() {
  for (auto isound : {MOTION_INDICATOR, SCORE_COUNTER}) m_sounds->stop(isound);
  takeAway(m_spriteStatsScreen);
  takeAway(m_hint);
  takeAway(m_badges);
  takeAway(m_pendingOverlay);
  takeAway(m_tutorial);
  m_timerIntro.cancel();
  // Assigning a new value puts the fields not named here back to their defaults, so no card index
  // or flag of the last reveal survives.
  m_reveal = {.dtickWait = tableRound_cpp::TICK_INITIAL_CARD_FLIP_DELAY};
  m_fTurnExpired = false;
  m_spriteTopBarUI->enableLeaderboardButton(true);
  // openTradePool lifts the tray and startMVPPhase lowers it. Setting it here covers a game that
  // ended in between.
  m_trayTrade->setY(kYOwnTray);
  m_spritehand->setVisible(true);
  m_spritehand->flipCardsToBack();
  m_spritehandTrade->setVisible(false);
  m_spritehandTrade->flipCardsToBack();
  for (PlayerHUD* hud : m_rghud) hud->resetForNewGame();
}

void SpriteFerrowickPoker::showNewSeries() {
  using namespace tableRound_cpp;
  takeAway(m_banner);
  m_layerBanner->addChild(m_banner = mkNewSeriesCard(this));
  m_banner->setAlpha(0);
  m_banner->fadeIn(m_banner, kDtickSlide);
  // Counted from the call, the card fades in until 200, stays until 200 + 3000 = 3200 and has
  // faded out at 3400. The timer below is set to 3000 + 2 * 200 = 3400, so the week's intro
  // follows directly.
  m_banner->mkTweener(m_banner, kDtickSlide)
      ->tweenFromTo("alpha", 1, 0)
      ->setDelay(kDtickSlide + kDtickNewSeries)
      ->start(false);
  m_timerIntro.start(kDtickNewSeries + 2 * kDtickSlide, {this, &Self::startWeekIntro});
}

void SpriteFerrowickPoker::startWeekIntro() {
  const GameSync& sync = m_gamelogic->sync();
  takeAway(m_banner);
  auto banner = make<SpriteBanner>(this, SpriteTopBarUI::getSeasonString(sync),
                                   Common::getString("main.week_intro", sync.iRound, sync.cMaxRounds));
  m_layerBanner->addChild(m_banner = banner);
  banner->playIntro(m_spriteTopBarUI->atSeason(), {this, &SpriteFerrowickPoker::startReveal});
}

void SpriteFerrowickPoker::startReveal() {
  takeAway(m_banner);
  // Until this is set, advance leaves the reveal alone, so the first wait of 1000 begins now and
  // isn't used up by the banners.
  m_reveal.fRunning = true;
}

// What changes with each frame

void SpriteFerrowickPoker::advance(double dsecond) {
  Kstate iState = m_gamelogic->iState();
  if (m_gamelogic->fPendingNewGame() || fKicked() || (iState != cStateDiscard && iState != cStateMVPSelection)) return;
  // The reveal moves on only in the draft. If the MVP round begins earlier, startMVPPhase turns
  // the remaining cards.
  if (iState == cStateDiscard && m_reveal.fRunning && !m_reveal.fComplete) advanceReveal(dsecond * 1000);
  if (m_hint) m_hint->updateTimer();
  // The flag lets expireTurn run once per turn. startMVPPhase clears it for the second turn.
  if (!m_fTurnExpired && m_gamelogic->tickTurnTimeLeft() <= 0) expireTurn();
  updatePointers();
}

// Turns one card after the other. reveal.icard counts through both hands: below cCardsInHand it is
// the player's own hand, from there on the pool, and 2 * cCardsInHand means that each card has had
// its turn. A card needs several frames: one starts the flip and leaves icard as it is, and later
// ones gather time until 250 is reached and the index moves on.
void SpriteFerrowickPoker::advanceReveal(double dtick) {
  using namespace tableRound_cpp;
  using enum KTutorialState;
  Reveal& reveal = m_reveal;
  KTutorialState kstep = m_tutorial ? m_tutorial->kTutorialState() : kNoTutorial;
  bool fOfPool = reveal.icard >= cCardsInHand;
  // Returning before time is added stops the clock, so a wait starts to count only after the
  // message is gone or the pool has slid up.
  if (kstep == kIntroMessage || (fOfPool && !m_spritehandTrade->fDoneSlidingUp())) return;
  // The last card may still be turning when the index reaches the end, and the draft must not open
  // before it is done.
  if (reveal.icard == 2 * cCardsInHand) return m_spritehandTrade->fCardsDoneFlipping() ? endReveal() : void();

  reveal.dtick += dtick;
  if (reveal.dtick < reveal.dtickWait) return;
  // The exchange leaves 0, so this happens once per wait. The clock starts again because the 1000
  // or 3000 just spent would otherwise already cover the 250 before the next card.
  if (std::exchange(reveal.dtickWait, 0) > 0) reveal.dtick = 0;
  SpriteCard* card = (fOfPool ? m_spritehandTrade : m_spritehand)->getSpriteCardAtIndex(reveal.icard % cCardsInHand);
  if (card->fShowingBack() && !card->fFlipping())
    return card->flipCardToFront({this, &Self::onCardTurned, reveal.icard});
  // In the tutorial's kYourHand step the index stays on the last own card, which keeps the pool
  // closed until the step changes.
  if (reveal.dtick < TICK_NEXT_CARD_DELAY || (kstep == kYourHand && reveal.icard == cCardsInHand - 1)) return;
  reveal.dtick = 0;
  // The index passes this value once per game, so the pool opens once.
  if (++reveal.icard == cCardsInHand) openTradePool();
}

void SpriteFerrowickPoker::openTradePool() {
  using namespace tableRound_cpp;
  m_reveal.dtickWait = m_tutorial ? TICK_INITIAL_CARD_FLIP_DELAY : TICK_TRADE_CARD_FLIP_DELAY;
  m_spritehandTrade->slideDeckUpFrom(kYOwnHand, kDtickSlide);
  m_sounds->play(CURTAIN_RISE);
  mkTweener(m_trayTrade, kDtickSlide, &EasingBounce::easeOut)
      ->tweenTo("y", kYOwnTray - m_trayTrade->height() / 2)
      ->start();
}

// icard counts through both hands here, as in advanceReveal. The colors use that count, while the
// trade labels need the place within one hand, hence the remainder.
void SpriteFerrowickPoker::onCardTurned(int32_t icard) {
  m_gamelogic->matchColors.showMatchingTeamColors(icard);
  updateMatchColors();
  updateTradedInfo(icard % cCardsInHand);
}

void SpriteFerrowickPoker::endReveal() {
  // This stops further calls of advanceReveal and lets fTakesTaps accept the draft's taps, so it
  // is set for the tutorial too.
  m_reveal.fComplete = true;
  if (m_tutorial) return m_tutorial->show(KTutorialState::kSwapCard1, tableRound_cpp::kDtickBeforeTutorialTrade);
  m_gamelogic->cardFlipFinished();
  showHint(cStateDiscard);
  m_hint->flyIn();
  m_sounds->play(DRAFT_ROUND_METER_SWEEP);
  // If time ran out while cards were still turning, expireTurn found no hint bar, so the new bar
  // is told now.
  if (m_fTurnExpired) m_hint->expire();
}

void SpriteFerrowickPoker::expireTurn() {
  m_fTurnExpired = true;
  m_sounds->play(WAITING_PROMPT);
  if (m_gamelogic->iState() == cStateDiscard) return m_hint ? m_hint->expire() : void();
  m_sounds->stop(MOTION_INDICATOR);
  // If the player hasn't picked an MVP, it is the quarterback. The server does the same by itself.
  const ModelHand& hand = m_gamelogic->modelhand();
  // This only marks the card on the table. selectMVPCardByIndex sends nothing.
  if (hand.numCardsSelected() == 0) selectMVPCardByIndex(hand.getCardByPosition(KPosition::Quarterback), true);
  showHint(cStatePostGame);
}

void SpriteFerrowickPoker::showHint(Kstate iState) {
  takeAway(m_hint);
  m_layerHint->addChild(m_hint = make<SpriteHintBar>(this, iState));
}

// Cards

// Shows where each card is. In the draft that depends on the pairs' selections. Later the hand contains the cards that
// were taken.
void SpriteFerrowickPoker::updateCards() {
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    SpriteCard *own = m_spritehand->getSpriteCardAtIndex(icard),
               *other = m_spritehandTrade->getSpriteCardAtIndex(icard);
    own->setCard(m_gamelogic->modelhand()[icard]);
    other->setCard(m_gamelogic->modelhandTrade()[icard]);
    // Both sprites get their cards first and change places afterwards, so a repeated call gives
    // the same picture whichever sprite lay where. With pair 2 selected, place 2 of the hand shows
    // the pool's card 2, and the pool shows the player's own.
    if (m_gamelogic->iState() == cStateDiscard && m_gamelogic->modelhandTrade()[icard].fSelected) std::swap(own, other);
    m_spritehand->take(own, icard);
    m_spritehandTrade->take(other, icard);
    updateTradedInfo(icard);
  }
  if (m_gamelogic->iState() != cStateDiscard) m_spritehandTrade->setVisible(false);
  updateMatchColors();
}

void SpriteFerrowickPoker::updateMatchColors() {
  const MatchColors& colors = m_gamelogic->matchColors;
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    m_spritehand->getSpriteCardAtIndex(icard)->setMatchColor(colors.colorOf(icard));
    m_spritehandTrade->getSpriteCardAtIndex(icard)->setMatchColor(colors.colorOf(cCardsInHand + icard));
  }
}

void SpriteFerrowickPoker::updateTradedInfo(int32_t icard) {
  const ModelCard& own = m_gamelogic->modelhand()[icard];
  // During the draft the pool card's selection decides the labels. Afterwards only fWasTraded
  // counts, and the pool gets no text.
  bool fDraft = m_gamelogic->iState() == cStateDiscard,
       fTaken = fDraft && m_gamelogic->modelhandTrade()[icard].fSelected;
  m_spritehand->getSpriteCardAtIndex(icard)->setTradedInfo(
      !fDraft && own.fWasTraded ? Common::getString("card.traded") : FString(),
      fTaken ? Common::getString("card.traded_away") : FString());
  m_spritehandTrade->getSpriteCardAtIndex(icard)->setTradedInfo(
      fTaken ? Common::getString("card.traded_for", Common::shortName(own.stName)) : FString());
}

bool SpriteFerrowickPoker::fTakesTaps() const {
  Kstate iState = m_gamelogic->iState();
  if (m_gamelogic->fPendingNewGame() || m_fTurnExpired) return false;
  // The draft has to wait for the reveal. The MVP round doesn't, since startMVPPhase turns the
  // cards that are left.
  return iState == cStateMVPSelection || (iState == cStateDiscard && m_reveal.fComplete);
}

void SpriteFerrowickPoker::updatePointers() {
  // Here -1 stands for no particular card. In the tutorial's draft that means no pointer at all,
  // while the MVP round shows it regardless.
  int32_t icardOnly = m_tutorial ? m_tutorial->icardToTrade() : -1;
  bool fShow = fTakesTaps() && (!m_tutorial || icardOnly >= 0 || m_gamelogic->iState() == cStateMVPSelection);
  m_spritehand->setPointer(fShow, icardOnly);
  m_spritehandTrade->setPointer(fShow, icardOnly);
}

void SpriteFerrowickPoker::onCardTapped(int32_t icard) {
  // Both cards of a pair slide together, so testing the hand is enough to drop a tap on a pair
  // still in motion. The MVP badges report their taps here too, and so pass the same tests.
  if (!fTakesTaps() || m_spritehand->fSliding(icard)) return;
  if (m_tutorial) return m_tutorial->tapCard(icard);
  if (m_hint) m_hint->endBlink();
  m_gamelogic->iState() == cStateDiscard ? m_gamelogic->selectedCardForTrading(icard)
                                         : m_gamelogic->selectedMVPCard(icard);
}

void SpriteFerrowickPoker::swapCards(int32_t icard) {
  SpriteCard *own = m_spritehand->getSpriteCardAtIndex(icard), *other = m_spritehandTrade->getSpriteCardAtIndex(icard);
  if (m_gamelogic->modelhandTrade()[icard].fSelected) std::swap(own, other);
  m_sounds->play(CARD_SELECT);
  m_spritehand->takeSliding(own, icard);
  m_spritehandTrade->takeSliding(other, icard);
  updateTradedInfo(icard);
}

void SpriteFerrowickPoker::refuseTradeOverLimit() {
  showErrorStrip(Common::getString("gamelogic.trade_error", m_gamelogic->sync().cMaxDiscardable));
}

void SpriteFerrowickPoker::showChoiceRefused() {
  showErrorStrip(Common::getString("gamelogic.refused"));
}

// The MVP round

void SpriteFerrowickPoker::startMVPPhase() {
  using namespace tableRound_cpp;
  m_tutorial ? m_tutorial->show(KTutorialState::kSelectMVP) : m_gamelogic->updateCharms();
  m_fTurnExpired = false;
  if (m_gamelogic->fPendingNewGame()) return;

  // If the client has fallen behind, its intro isn't over yet, and has to be ended.
  m_timerIntro.cancel();
  takeAway(m_banner);
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    SpriteCard* card = m_spritehand->getSpriteCardAtIndex(icard);
    // advance turns no cards in this state, so those the reveal didn't reach are turned here
    // together. A card already turning is left to finish.
    if (card->fShowingBack() && !card->fFlipping()) card->flipCardToFront(nullptr);
  }
  moveTo(m_trayTrade, "y", kYOwnTray, kDtickSlide);
  m_sounds->play(TRADEPOOL_LOWER);
  if (m_tutorial) return;

  // The exchange empties m_hint first. Otherwise showHint would take the old bar away in the
  // middle of its flight.
  if (Ref<SpriteHintBar> hint = std::exchange(m_hint, nullptr)) hint->flyOut();
  showHint(cStateMVPSelection);
  m_hint->flyIn(kDtickMVPHint);
  after(m_hint, kDtickMVPHint, {m_sounds.get(), [](SoundManager* sounds) { sounds->play(GAMESTART_BANNER_SWEEP); }});
  takeAway(m_badges);
  m_layerResults->addChild(m_badges = make<SpriteMVPBadges>(this, Callback<void(int32_t)>{this, &Self::onCardTapped}));
  // The badges start to idle at 700 + 200 = 900, one slide after the delay of the new hint bar.
  after(m_badges, kDtickMVPHint + kDtickSlide, {m_badges.get(), &SpriteMVPBadges::idle});
  // The loop goes on until something stops it: a choice, the end of the turn, the end of the game,
  // a kick or clearTable.
  m_sounds->playLoop(MOTION_INDICATOR);
  m_gamelogic->sendMVPInitCompleteMessage();
}

void SpriteFerrowickPoker::receivedMVPGracePeriodEnded() {
  if (m_hint) m_hint->showTimer();
}

void SpriteFerrowickPoker::selectMVPCardByIndex(int32_t icardSelected, bool fPlaySound) {
  m_sounds->stop(MOTION_INDICATOR);
  if (fPlaySound) m_sounds->play(m_tutorial ? CARD_SELECT : MVP_SELECT);
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    // Each card is told, not just the chosen one, so that an earlier choice loses its effect.
    m_spritehand->getSpriteCardAtIndex(icard)->doMVPEffect(icard == icardSelected);
  }
  // A tutorial has no badges, because startMVPPhase returns before it makes them.
  if (m_badges) m_badges->select(icardSelected);
}

}  // namespace fivecarddraft
