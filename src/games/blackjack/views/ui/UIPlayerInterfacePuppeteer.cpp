/*
 * Adds the player's own controls to a seat: the bars for betting and playing, the split question,
 * and choices made before his turn. For each state setData resets what belongs to the last round
 * and lets updateControls and offerChoices decide what to show. Buttons, keys and answers all meet
 * in performAction, which either sends the action to the core on his turn or stores it in
 * m_autoPlay. A stored action is carried out by onAutoplay, shortly after a state with valid turns
 * arrives. The flags m_showing... tell that a question is open, and m_...Shown that it has been
 * asked.
 */
#include "games/blackjack/views/ui/UIPlayerInterfacePuppeteer.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "gamekit/effects/Celebration.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/mavs/MavRoomBlackjack.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/DealerInterface.h"
#include "games/blackjack/views/game/PlayerInterface.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::classic {

namespace uiPlayerInterfacePuppeteer_cpp {

constexpr int32_t kDtickAutoplay = 1000;
// The sound warns when 15% of the time is left.
constexpr double kShareWarning = 0.15;
// A win is a big one if it is at least so many times the first bet.
constexpr int32_t kTimesBigWin = 3;
// The place of the celebration, above the dealer's cards.
constexpr Point kPointCelebration{1440, 1130};

// What the player is waiting to do.
FString stWaitingFor(Kaction kaction, int32_t bet) {
  switch (kaction) {
    case Kaction::Hit:
      return LS("qy.blackjack.waiting.hit");
    case Kaction::Stand:
      return LS("qy.blackjack.waiting.stand");
    case Kaction::Double:
      return LS("qy.blackjack.waiting.double");
    case Kaction::InsuranceYes:
      return LS("qy.blackjack.waiting.insurance_yes");
    case Kaction::InsuranceNo:
      return LS("qy.blackjack.waiting.insurance_no");
    case Kaction::SplitYes:
      return LS("qy.blackjack.waiting.split_yes");
    case Kaction::SplitNo:
      return LS("qy.blackjack.waiting.split_no");
    default:
      return LS("qy.blackjack.waiting.bet", HelperInt::format(bet));
  }
}

const char* oneOf(std::initializer_list<const char*> choices) {
  // The list must not be empty.
  return choices.begin()[randomIndex(choices.size())];
}

}  // namespace uiPlayerInterfacePuppeteer_cpp

UIPlayerInterfacePuppeteer::UIPlayerInterfacePuppeteer(BlackjackCore* core, MavRoomBlackjack* mav,
                                                       PlayerInterface* puppet, DealQueue* queue)
    : UIPlayerInstancePuppeteer(core, puppet, queue), bars(make<SpriteView>(this)), m_mav(mav) {
  using Self = UIPlayerInterfacePuppeteer;
  PerformAction perform{this, &Self::performAction};
  bars->addChild(make<SpriteBetTotal>(bars, perform));
  bars->addChild(m_spritePlay = make<SpritePlay>(bars, perform));
  bars->addChild(m_spriteAutoplay = make<SpriteAutoplay>(bars));
  bars->addChild(m_spriteBet = make<SpriteBet>(bars, perform));
  // The split question belongs to the mat and not to the bars, so hiding the bars doesn't hide it.
  puppet->addChild(m_splitPopup = make<SplitPopup>(puppet, Answered{this, &Self::onSplitAnswer}));
  BlackjackLayout::SPLIT_WINDOW.build(m_splitPopup, false);

  core->insuranceAnswered.add({this, &Self::onInsuranceAnswer});
  // The flag tells onTimedOut which of the two timeouts has expired.
  core->timeoutClientExpired.add({this, &Self::onTimedOut, true});
  core->timeoutClientExpiredStand.add({this, &Self::onTimedOut, false});
  // The bet steps depend on the table's minimum buy-in, so they are chosen once the table has
  // arrived.
  core->gotTable.add({this, [](Self* self) { self->m_steps.chooseSteps(self->m_core->minBuyIn); }});
  core->stoppedAllTimers.add({this, [](Self* self) { self->m_timerAutoplay.cancel(); }});
}

// Which controls show

void UIPlayerInterfacePuppeteer::setData(BlackjackState* state, const Player* player) {
  // Comes first, because it sets m_currentState and m_player, which everything below reads.
  UIPlayerInstancePuppeteer::setData(state, player);
  bars->setVisible(player);
  if (std::exchange(m_previousRound, state->currentRound) != state->currentRound) {
    // A choice for the last round that was never carried out doesn't apply to this one.
    m_autoPlay = Kaction::None;
    closeQuestions();
    m_insuranceShown = false;
    m_canAutoPlay = true;
  }
  noteTurn();
  if (player) updateControls();
  // A new turn may bring another split question. The flag is cleared last, so updateControls still
  // saw its old value in this state.
  if (std::exchange(m_lastTurnIndex, state->currentTurnIndex) != state->currentTurnIndex) m_splitShown = false;
}

void UIPlayerInterfacePuppeteer::noteTurn() {
  // Another player's turn arms the sound and the first state of his own turn plays it, so that
  // further states in the same turn stay quiet.
  if (m_currentState->currentSeat > 0 && !m_currentState->myTurn) m_okToPlayTurnSound = true;
  if (m_currentState->myTurn && std::exchange(m_okToPlayTurnSound, false)) {
    m_core->sounds->play(SoundBlackjack::ksoundMineMarker);
  }
}

void UIPlayerInterfacePuppeteer::updateControls() {
  const BlackjackState& state = *m_currentState;
  if (state.containsValidTurns) {
    // Withdraws a question that the server no longer allows. Each flag is cleared as it is read,
    // so nothing is hidden twice.
    if (!state.canSplit && std::exchange(m_showingSplit, false)) m_splitPopup->setVisible(false);
    if (!state.canBuyInsurance && std::exchange(m_showingInsurance, false)) m_core->insuranceHidden.fire();
    if (m_autoPlay != Kaction::None) {
      hideButtons();
      // More states may arrive during the pause before a stored choice is carried out. They must
      // not start it again.
      if (m_timerAutoplay.fPending()) return;
      return m_timerAutoplay.start(uiPlayerInterfacePuppeteer_cpp::kDtickAutoplay,
                                   {this, &UIPlayerInterfacePuppeteer::onAutoplay});
    }
    if (m_core->currentlyShowingTimeoutUI() && state.currentRound == kRoundBets) return m_core->forceTimeout();
    m_insuranceShown = m_showingInsurance;  // the server asks again if the answer got lost
  }

  bool fWaiting = m_player->gameStatus == kStatusWaiting;
  bool fNothingToDo = state.currentRound < kRoundBets || fWaiting || m_player->gameStatus == kStatusSittingOut ||
                      state.currentSeat == -1;
  bool fPrompt = m_core->currentlyShowingOutOfCoinsUI || m_core->currentlyShowingTimeoutUI();
  // Insurance is the exception: it may be offered even when there is otherwise nothing to do.
  // Prompts and results hide the controls in any case.
  if (fPrompt || (fNothingToDo && !fShowInsurance()) || !state.resultArray.empty()) {
    hideButtons();
    // A player who doesn't wait for the next round gets an empty label, which clears an older one.
    m_spriteAutoplay->setLabel(fWaiting ? LS("qy.blackjack.waiting.buy_in") : FString());
  } else if (m_autoPlay == Kaction::None) {
    offerChoices();
  }
}

void UIPlayerInterfacePuppeteer::offerChoices() {
  const BlackjackState& state = *m_currentState;
  // Null on his own turn, so each test below asks for valid turns now or for a choice in advance.
  const AutoTurnInfo* early = autoTurn();
  bool fQuestion = m_showingInsurance || m_showingSplit;
  hideAutoplayText();
  if (state.currentRound == kRoundBets && (state.containsValidTurns || (early && early->canBet))) {
    showBetBar();
  } else if (fShowInsurance()) {
    m_insuranceShown = m_showingInsurance = true;
    hideButtons();
    // Whole coins: a last bet of 25 offers insurance for 12.
    m_core->insuranceShown.fire(m_lastBet / 2);
  } else if ((state.containsValidTurns || (early && early->canHit)) && !fQuestion) {
    showPlayBar();
  } else if (!fQuestion && !state.myTurn && !fChoosesBet()) {
    hideButtons();
  }
  // Checked after the bars, since a split is offered on top of the usual choices. It then hides
  // the bar that was just shown.
  if (!fShowSplit()) return;
  m_splitShown = m_showingSplit = true;
  hideButtons();
  m_splitPopup->setVisible(true);
}

// What the player can choose in advance; none if there is nothing.
const AutoTurnInfo* UIPlayerInterfacePuppeteer::autoTurn() const {
  // performAction clears m_canAutoPlay, and only a new round sets it again. So after one choice in
  // advance, no other is offered in that round.
  bool fOpen = !m_currentState->myTurn && m_currentState->autoTurnInfo && m_canAutoPlay && !m_timedOut;
  return fOpen ? &*m_currentState->autoTurnInfo : nullptr;
}

// The advance limits count until the player first acts in a round; after that the state's own do.
// The reference points into the current state, so don't keep it beyond this state.
const ValidTurns& UIPlayerInterfacePuppeteer::limits() const {
  if (m_canAutoPlay && m_currentState->autoTurnInfo) return *m_currentState->autoTurnInfo;
  return *m_currentState;
}

// Whether to offer insurance, which costs half the bet. The client's balance may still include that; the server's
// doesn't.
bool UIPlayerInterfacePuppeteer::fShowInsurance() const {
  // After a bet of 100, the server's balance has to be at least 50.
  bool fOffered = m_currentState->canBuyInsurance || (autoTurn() && autoTurn()->canBuyInsurance);
  return !m_insuranceShown && m_currentState->currentRound == kRoundInsurance && fOffered &&
         Pcache::playerMe()->coinBalanceServer() >= 0.5 * m_lastBet;
}

bool UIPlayerInterfacePuppeteer::fShowSplit() const {
  bool fOffered =
      (m_currentState->containsValidTurns && m_currentState->canSplit) || (autoTurn() && autoTurn()->canSplit);
  // A split has to wait while insurance is being asked, and is not offered again once m_splitShown
  // is set.
  return !m_showingInsurance && !m_splitShown && fOffered;
}

// True if the player began to choose a bet before his turn. Then nothing else can be chosen in advance any more, but
// the bar stays where it is, under his pointer.
bool UIPlayerInterfacePuppeteer::fChoosesBet() const {
  return m_spriteBet->fVisible() && m_currentState->currentRound == kRoundBets && m_player->currentTotalBet == 0;
}

void UIPlayerInterfacePuppeteer::showBetBar() {
  m_spritePlay->setVisible(false);
  // Fits the current bet to the limits again, as they may have changed since the bar was last
  // shown.
  m_steps.setBet(m_steps.curBet(), limits());
  m_spriteBet->show(m_steps, m_currentState->maxBetAmount);
}

// Shows the bar with Hit, Stand and so on, except for a hand of 21, which stands by itself.
void UIPlayerInterfacePuppeteer::showPlayBar() {
  hideButtons();
  const Hand* hand = m_player->getHandByID(m_currentState->currentHandIndex);
  // If the hand isn't found, hitting counts as possible.
  bool fCanHit = !hand || hand->value != kTwentyOne;
  // On his own turn a hand that can't be hit is stood at once, without a click. Before his turn a
  // 21 only keeps the bar hidden.
  if (m_currentState->myTurn && !(fCanHit && m_currentState->canHit)) return performAction(Kaction::Stand);
  m_spritePlay->btnDouble->setVisible(limits().canDouble);
  m_spritePlay->setVisible(fCanHit);
}

void UIPlayerInterfacePuppeteer::hideButtons() {
  m_spritePlay->setVisible(false);
  m_spriteBet->hide();
}

void UIPlayerInterfacePuppeteer::closeQuestions() {
  // Both flags go first, so that a listener to insuranceHidden finds no question open.
  m_showingInsurance = m_showingSplit = false;
  m_splitPopup->setVisible(false);
  m_core->insuranceHidden.fire();
}

// What the player does

// Keys only do what could also be clicked now.
void UIPlayerInterfacePuppeteer::onKey(int code) {
  namespace key = platform::key;
  if (!m_player) return;
  if (m_spriteBet->fVisible()) {
    if (code == 'B') performAction(Kaction::Bet);
    if (code == key::Down && m_steps.fCanLower()) performAction(Kaction::BetDown);
    if (code == key::Up && m_steps.fCanRaise(m_currentState->maxBetAmount)) performAction(Kaction::BetUp);
  } else if (m_spritePlay->fVisible()) {
    if (code == 'H') performAction(Kaction::Hit);
    if (code == 'S') performAction(Kaction::Stand);
    if (code == 'D' && m_spritePlay->btnDouble->fVisible()) performAction(Kaction::Double);
  } else if (m_splitPopup->fVisible() && (code == 'Y' || code == 'N')) {
    onSplitAnswer(code == 'Y');
  }
}

void UIPlayerInterfacePuppeteer::onSplitAnswer(bool fYes) {
  m_splitPopup->setVisible(false);
  performAction(fYes ? Kaction::SplitYes : Kaction::SplitNo);
}

void UIPlayerInterfacePuppeteer::onInsuranceAnswer(bool fYes) {
  // Comes by way of the core, because the dealer's side owns the popup and its keys.
  performAction(fYes ? Kaction::InsuranceYes : Kaction::InsuranceNo);
}

void UIPlayerInterfacePuppeteer::performAction(Kaction kaction) {
  // Any action ends the choices in advance, and limits() below already sees this.
  m_canAutoPlay = false;
  if (kaction == Kaction::Help) return m_core->toggledHelp.fire();
  if (!m_player) return;
  if (kaction == Kaction::BetUp || kaction == Kaction::BetDown) {
    m_core->sounds->play(SoundBlackjack::ksoundRaiseBetAmount);
    // Stepping changes only the amount, so the bar stays open and nothing is sent or stored until
    // the bet itself.
    m_steps.step(kaction == Kaction::BetUp ? 1 : -1, limits());
    return showBetBar();
  }
  m_currentState->myTurn ? carryOut(kaction) : preselect(kaction);
}

void UIPlayerInterfacePuppeteer::preselect(Kaction kaction) {
  // An answer to a question leaves its m_showing... flag set, which keeps the play bar away until
  // carryOut closes the question.
  m_autoPlay = kaction;
  hideButtons();
  m_spriteAutoplay->setLabel(uiPlayerInterfacePuppeteer_cpp::stWaitingFor(kaction, m_steps.curBet()));
}

void UIPlayerInterfacePuppeteer::carryOut(Kaction kaction) {
  if (kaction == Kaction::Bet) return placeBet();
  hideButtons();
  // Also true for an answer stored earlier. Any action other than a yes, such as Stand, sounds
  // like a no.
  if (m_showingInsurance || m_showingSplit) {
    bool fYes = kaction == Kaction::InsuranceYes || kaction == Kaction::SplitYes;
    m_core->sounds->play(fYes ? SoundBlackjack::ksoundDialogYes : SoundBlackjack::ksoundDialogNo);
    closeQuestions();
  }
  switch (kaction) {
    case Kaction::Hit:
      return m_core->blackjackHit();
    case Kaction::Double:
      return m_core->blackjackDouble(m_steps.curBet());
    case Kaction::InsuranceYes:
      // Half the bet, rounded down: 100 costs 50.
      return m_core->buyInsurance(m_player->currentTotalBet / 2);
    case Kaction::InsuranceNo:
      return m_core->declineInsurance();
    case Kaction::SplitYes:
      return m_core->splitHand();
    case Kaction::SplitNo:
      // Declining a split isn't sent to the server. The question is marked as asked, and the same
      // hand goes on with the usual buttons.
      m_splitShown = true;
      return showPlayBar();
    // Stand arrives here; a bet has already returned above.
    default:
      return m_core->blackjackStand();
  }
}

// Places the bet. One outside the limits is first adjusted to them, and needs another click.
void UIPlayerInterfacePuppeteer::placeBet() {
  int32_t bet = m_steps.curBet();
  if (bet < m_currentState->minBetAmount || bet > m_currentState->maxBetAmount) return showBetBar();
  // Kept for later: the price of insurance and the size of a win are measured by it.
  m_lastBet = bet;
  hideButtons();
  // Announced before the bet goes out. setResult ends it with command_collectResult.
  m_mav->command_expectResult();
  m_core->blackjackBet(bet);
}

// Time

void UIPlayerInterfacePuppeteer::onAutoplay() {
  // Taken out first, so that the next state doesn't start the same choice again.
  Kaction kaction = std::exchange(m_autoPlay, Kaction::None);
  hideAutoplayText();
  // The turn may have passed during the pause. The choice is then dropped.
  if (kaction != Kaction::None && m_player && m_currentState->myTurn) carryOut(kaction);
  // What could be chosen in advance is used up. It is removed from the core's game and from the
  // state shown, since autoTurn and limits read the latter.
  m_core->blackjackGame.autoTurn.reset();
  m_currentState->autoTurnInfo.reset();
}

void UIPlayerInterfacePuppeteer::onTimeLeft(double share) {
  UIPlayerInstancePuppeteer::onTimeLeft(share);
  bool fLow = share <= uiPlayerInterfacePuppeteer_cpp::kShareWarning;
  // Sounds once, on crossing the mark: 0.16 is quiet, 0.15 plays, 0.10 is quiet again. A refilled
  // bar arms it anew.
  if (!std::exchange(m_timesupPlayed, fLow) && fLow) m_core->sounds->play(SoundBlackjack::ksoundMineMarker);
}

void UIPlayerInterfacePuppeteer::onTimedOut(bool fAskedWhetherPlaying) {
  closeQuestions();
  hideButtons();
  // Once set it stays set until the next result, even if the other timeout follows. Until then
  // autoTurn offers nothing.
  m_timedOut |= fAskedWhetherPlaying;
}

// The result

void UIPlayerInterfacePuppeteer::setResult(const BlackjackResultItem& result) {
  // Matches no real round, so the next state counts as a new one even if its round has the same
  // number.
  m_previousRound = -1;
  m_timedOut = false;
  UIPlayerInstancePuppeteer::setResult(result);
  react(result);
  m_mav->command_collectResult();
}

void UIPlayerInterfacePuppeteer::react(const BlackjackResultItem& result) {
  using uiPlayerInterfacePuppeteer_cpp::oneOf;
  bool fDoubled =
      std::ranges::any_of(result.handResults, [](const HandResult& hand) { return hand.doubleDownBet > 0; });
  bool fBlackjack = std::ranges::any_of(result.handResults, &HandResult::wonBlackjack);
  // Stays for a take of 0, as neither branch below applies.
  const char* stAnimation = "bad_small";
  if (result.playerTake > 0) {
    m_core->sounds->play(fDoubled ? SoundBlackjack::ksoundWinAfterDoubledown : SoundBlackjack::ksoundWinNormal);
    m_core->sounds->play(SoundBlackjack::ksoundMineMarker);
    stAnimation = fDoubled || fBlackjack ? "good_large" : oneOf({"good_med", "cheer_001", "cheer_003"});
    celebrate(result, fBlackjack);
  } else if (result.playerTake < 0) {
    stAnimation = fDoubled ? "bad_large" : oneOf({"bad_med", "good_small"});
  }
  // Without cards he didn't play, so his avatar stays still.
  if (m_player && !m_player->playerHands.empty()) m_core->playAnimation(stAnimation, m_player->playerID);
}

// Celebrates a win that exceeds the bet. For any other the stamp is enough.
void UIPlayerInterfacePuppeteer::celebrate(const BlackjackResultItem& result, bool fBlackjack) {
  using namespace uiPlayerInterfacePuppeteer_cpp;
  // With a bet of 100, a win of 100 isn't celebrated, 150 is a small one and 300 a big one. The
  // division drops the remainder, so 299 gives 99 and is still small.
  if (result.playerTake <= m_lastBet) return;
  bool fBig = result.playerTake / kTimesBigWin >= m_lastBet;
  Celebration::show(bars, kPointCelebration, fBig ? Celebration::Size::Big : Celebration::Size::Small,
                    LS(fBlackjack ? "qy.blackjack.wonBlackjack" : "qy.blackjack.wonBig"), result.playerTake);
}

void UIPlayerInterfacePuppeteer::onWinningsLanded() {
  // Heard once for each chip. At the other seats the chips land silently, as the base class does
  // nothing here.
  m_core->sounds->play(SoundBlackjack::ksoundChip);
}

}  // namespace blackjack::classic
