/*
 * Takes a player from joining the table through one round after another. Joining fades the view
 * in, and only then is a state requested; requested and pushed states both end in onReceivedState,
 * which compares them with m_gameState and starts the matching phase. Callbacks from m_board and
 * the shared m_timerStep carry a phase forward, and endPayout asks for a state again, which closes
 * the circle. Clicks and keys are checked here before m_statics changes the bets.
 */
#include "games/roulette/views/RouletteMain.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "display/message_boxes/Messagebox.h"
#include "gamekit/Captions.h"
#include "games/roulette/server/SreqRoulette.h"
#include "games/roulette/views/UIRoulette.h"
#include "platform/window/Input.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace roulette {
namespace rouletteMain_cpp {

using Self = RouletteMain;

constexpr int32_t kDtickReveal = 500, kDtickCloseEarly = 500, kDtickPoll = 250, kDtickNoWin = 3000;
// Milliseconds. kDtickCredit must stay below kDtickPerWin, or the last win would be credited after
// endPayout has already settled.
constexpr int32_t kDtickCredit = 1500, kDtickCount = 2000, kDtickPerWin = 2500, kDtickAskAgain = 3000;

}  // namespace rouletteMain_cpp

RouletteMain::RouletteMain(Autocleaner* owner, MavRoomRoulette* mav)
    : SpriteView(owner), m_mav(mav), m_statics(make<RouletteStatics>(this, mav)) {
  addChild(m_board = make<UIRoulette>(this, m_statics.get(), mav->rgchipValue()));
  setAlpha(0);
  // Pushes may come before the table is visible; onReceivedState drops them until m_fRevealed is
  // set.
  subscribeTrig(mav, mav->trig_receivedState, {this, &RouletteMain::onPushed});
}

RouletteMain::~RouletteMain() = default;

// Coming to the table

void RouletteMain::startGame() {
  using rouletteMain_cpp::Self;
  if (!std::exchange(m_fStarted, true)) SreqJoinGame().send(this, {this, &Self::onJoined}, {this, &Self::leave});
}

void RouletteMain::onJoined(const SretvalJoinGame& sretval) {
  using namespace rouletteMain_cpp;
  if (sretval.status != 0) return leave();
  m_statics->maxBet = sretval.maxBet.toInt64();
  m_board->playMusic();
  mkTweener(this, kDtickReveal)->tweenTo("alpha", 1)->setComplete({this, &Self::onRevealed})->start();
}

void RouletteMain::leave() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.roulette.closed.title"), LS("qy.roulette.closed.text"),
                         Messagebox::Told{&Linkshell::instance(), &Linkshell::command_gotoCasinoLobby})
      ->showModal(Kmodal::Shell);
}

void RouletteMain::onRevealed() {
  m_fRevealed = true;
  askForState();
}

void RouletteMain::askForState() {
  using rouletteMain_cpp::Self;
  SreqGameStatus().send(this, {this, &Self::onStatus}, {this, &Self::askForState});
}

void RouletteMain::onStatus(const SretvalGameState& sretval) {
  using namespace rouletteMain_cpp;
  // An unreadable answer is asked for again after 3000 ms, on a timer of its own so that a pending
  // step of m_timerStep is kept.
  if (sretval.gamestate.state == GameState::kUnreadable) m_timerAsk.start(kDtickAskAgain, {this, &Self::askForState});
  onReceivedState(sretval.gamestate);
}

// The rounds

void RouletteMain::onReceivedState(const GameState& newState) {
  if (m_fPayingOut || !m_fRevealed || newState.state == GameState::kUnreadable) return;
  int32_t held = m_gameState.state;
  // Until a round has been taken up, only a betting state is adopted. m_gameState stays unreadable
  // while watching, so further states of that round end here too.
  if (held == GameState::kUnreadable && newState.state != GameState::kBetting) return m_board->watchRound(newState);
  // A spinning state that arrives late would otherwise start the spin of a finished round again.
  if (newState.state == GameState::kSpinning && held == GameState::kPayout) return;
  m_gameState = newState;
  if (newState.state == GameState::kBetting) {
    if (held != GameState::kBetting) beginBetting();
    return followBetting();
  }
  // A repeated state starts nothing, so a second payout state for the same round is not paid
  // twice.
  if (newState.state != held) newState.state == GameState::kSpinning ? beginSpin() : beginPayout();
}

void RouletteMain::beginBetting() {
  m_fCountingDown = false;
  m_statics->clearBets();
  m_mav->settle();
  m_board->showNewRound();
  m_board->showBets({this, &RouletteMain::openBetting});
}

void RouletteMain::openBetting() {
  // The board calls back later, when the round may already have moved on.
  if (m_gameState.state == GameState::kBetting) m_statics->enableBetting(true);
}

void RouletteMain::followBetting() {
  using namespace rouletteMain_cpp;
  // Several betting states can arrive in one round; the exchange lets only the first one with a
  // countdown set the clock. With 10000 ms left, closeEarly runs after 9500; with 300 left, the
  // maximum makes it 1 instead of a negative delay.
  if (m_gameState.fCountingDown && !std::exchange(m_fCountingDown, true)) {
    m_board->setTimer(m_gameState.dtickLeft());
    m_board->spinWheel();
    m_timerStep.start(std::max(m_gameState.dtickLeft() - kDtickCloseEarly, 1), {this, &Self::closeEarly});
  }
  m_statics->updateBetsFromState(m_gameState);
}

// Ends the betting a little before the spin, so that the last chip still reaches the server.
void RouletteMain::closeEarly() {
  m_statics->enableBetting(false);
  m_board->showPopup(LS("qy.roulette.noMoreBets"));
}

void RouletteMain::beginSpin() {
  // A pending closeEarly would announce the end of betting during the spin.
  m_timerStep.cancel();
  m_statics->closeBets(m_gameState);
  m_board->beginWindDown(m_gameState.numbers[0]);
}

void RouletteMain::beginPayout() {
  // From here to endPayout no state replaces m_gameState, so its payout stays the same through all
  // the timed steps.
  m_fPayingOut = true;
  m_statics->closeBets(m_gameState);
  markWinner();
}

void RouletteMain::markWinner() {
  using namespace rouletteMain_cpp;
  // Looks again every 250 ms until the bets are shown. The cancel below also drops a closeEarly
  // that is still pending when a payout follows betting directly.
  if (!m_board->betsShown()) return m_timerStep.start(kDtickPoll, {this, &Self::markWinner});
  m_timerStep.cancel();
  m_board->markWinningValue(m_gameState.payout.winningNumber, {this, &Self::onWinnerMarked});
}

void RouletteMain::onWinnerMarked() {
  using namespace rouletteMain_cpp;
  const auto& [winningNumber, myPayout] = m_gameState.payout;
  m_board->showWinningNumber(winningNumber);
  if (myPayout.result != 0) {
    m_mav->adjustCoinBalance("Roulette Refund", double(myPayout.betAmount));
    m_board->showPopup(LS("qy.roulette.void"));
  }
  if (myPayout.result != 0 || myPayout.take <= 0) return m_timerStep.start(kDtickNoWin, {this, &Self::endPayout});

  Linkshell::instance().doCharmPayouts();
  for (const RouletteBet& bet : m_statics->myBets()) {
    if (bet.returnOn(winningNumber) > 0) m_rgbetWinning.push_back(bet);
  }
  Chatman::instance()->sendRoomChat(
      text(LS("qy.roulette.winMessage").toString(), " ", gamekit::stAmount(double(myPayout.take))));
  presentNextWin();
}

void RouletteMain::presentNextWin() {
  using namespace rouletteMain_cpp;
  if (m_rgbetWinning.empty()) return endPayout();
  // Copied, because pop_back destroys the element. Wins are shown from the last bet to the first,
  // and the call that finds the list empty ends the payout.
  RouletteBet bet = m_rgbetWinning.back();
  m_rgbetWinning.pop_back();
  double coins = double(bet.returnOn(m_gameState.payout.winningNumber));
  m_board->showResult(bet, coins, kDtickPerWin);
  auto credit = [](Self* self, double won) { self->m_mav->adjustCoinBalance("Roulette winnings", won, kDtickCount); };
  after(this, kDtickCredit, {this, credit, coins});
  m_timerStep.start(kDtickPerWin, {this, &Self::presentNextWin});
}

void RouletteMain::endPayout() {
  // Must precede askForState, whose answer would otherwise be ignored. States pushed during the
  // payout were dropped, so a new one is needed.
  m_fPayingOut = false;
  m_board->hideWinningMarker();
  m_statics->clearBets();
  m_mav->settle();
  askForState();
}

// What the player does

void RouletteMain::showInsufficientCoins() {
  Linkshell::instance().showNoticeCoins(LS("qy.roulette.insufficientCoins"));
  m_board->sounds().play(m_board->sounds().soundDialog);
}

void RouletteMain::onPocketClicked(const Pocket* pocket) {
  if (!m_statics->fBetting()) return;
  if (Pcache::playerMe()->coinBalance() < m_statics->myChipValue()) return showInsufficientCoins();
  // The limit itself is allowed: with a maxBet of 1000 and 950 bet, a chip of 50 passes and one of
  // 100 opens the dialog.
  if (m_statics->myBetTotal() + m_statics->myChipValue() > m_statics->maxBet) return m_board->showMaxBetDialog();
  m_statics->addChip(pocket);
  m_board->placeChip(pocket);
}

void RouletteMain::undoAction() {
  if (!m_statics->fCanUndo()) return;
  m_statics->undoAction();
  m_board->sounds().play(m_board->sounds().soundButton);
}

void RouletteMain::betLastBet() {
  if (!m_statics->fCanRepeat()) return;
  // Coins already on the table count as available: a balance of 300 with 200 bet covers a last bet
  // of 500.
  if (Pcache::playerMe()->coinBalance() + double(m_statics->myBetTotal()) < double(m_statics->costOfLastBet())) {
    return showInsufficientCoins();
  }
  m_statics->betLastBet();
  m_board->sounds().play(m_board->sounds().soundButton);
}

void RouletteMain::onChangedChipValue(int32_t chipValue) {
  if (chipValue == m_statics->myChipValue() || !m_statics->fBetting()) return;
  chipValue > m_statics->maxBet ? m_board->showMaxBetDialog() : m_board->showChipValueDialog(chipValue);
}

void RouletteMain::onKey(int code) {
  if (code == platform::key::Backspace) return undoAction();
  code == 'R' ? betLastBet() : m_board->onKey(code);
}

}  // namespace roulette
