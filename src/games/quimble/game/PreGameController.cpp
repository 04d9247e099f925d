/*
 * Runs the screen before a round as a sequence of three steps: waiting for a card, choosing, and
 * ready. setStep changes the step together with the buttons, the bet choice, the status text and
 * the silence timer, so they always agree. "Join" goes out on building, and a card that arrives
 * opens the choice. Asking for another card goes back to waiting, while being ready sends the bet
 * and then waits for the countdown. A refusal returns the player to choosing.
 */
#include "games/quimble/game/PreGameController.h"

#include "app/shell_communication/Linkshell.h"
#include "display/buttons/StyleButton.h"
#include "gamekit/screens/ViewBetChoice.h"
#include "games/quimble/server/VisitQuimble.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace quimble {
namespace preGameController_cpp {

constexpr Rect kRcHeading{300, 55, 2280, 100}, kRcBets{420, 170, 2040, 145};
constexpr Rect kRcOtherCard{660, 1985, 620, 150}, kRcReady{1600, 1985, 620, 150};
// After this time, a round that was going on has ended.
constexpr int32_t kDtickRound = 75'000;

}  // namespace preGameController_cpp

void PreGameController::build() {
  using namespace preGameController_cpp;
  constexpr Rect rc = layout::kLeft;
  view->addFrame(tx("common/panel"), {rc.x, rc.y, rc.width, 330});
  view->addText(nameOfIsland(GameManager::current->currentIsland), {rc.x, rc.y + 20, rc.width, 110}, {76, kColorGold});
  m_status = view->addParagraph(FS(""), {rc.x + 30, rc.y + 150, rc.width - 60, 160}, 48);
  addBets();
  m_players = addPart<LeaderboardController>("Leaderboard");
  m_buttonCard = view->addButton(buildButton("secondary").finish(), LS("qy.quimble.other_card"), kRcOtherCard,
                                 {this, &PreGameController::askForCard});
  m_buttonReady = view->addButton(buildButton("primary").finish(), LS("qy.quimble.ready"), kRcReady,
                                  {this, &PreGameController::ready});
  addPart<ExitController>("Exit");
  addPart<HelpController>("Help");
  GameTutorialsManager::current->explain(LS("qy.quimble.tutorial.card"));

  listenToKeys();
  listen("Players", {this, &PreGameController::onPlayers});
  listen("ChangeState", {this, &PreGameController::onState});
  listen("Refused", {this, &PreGameController::onRefused});
  // Sent only after the listeners are in place, so that no answer to it is missed.
  MessageManager::current->send({"Join"});
  // Comes last because setStep uses the buttons and the status label. It also starts the wait for
  // the first card.
  setStep(Step::AwaitingCard);
}

void PreGameController::addBets() {
  using namespace preGameController_cpp;
  view->addFrame(tx("common/panel"), layout::kTop);
  // The tutorial has no bets, so m_betChoice stays null here, which setStep allows for.
  if (GameTutorialsManager::current->active) {
    view->addText(LS("qy.quimble.tutorial.free"), layout::kTop, {96});
    return;
  }
  GameManager* manager = GameManager::current.get();
  m_bets = GameData::i->island(manager->currentIsland).bets;
  view->addText(LS("qy.quimble.choose_bet"), kRcHeading, {72});
  Ref<StyleButton> style = buildButton("secondary", 68).styleSelected(buildButton("primary", 68).finish()).finish();
  m_betChoice = make<ViewBetChoice>(this, m_bets, manager->bet, style, kRcBets,
                                    ViewBetChoice::Chosen{this, [](PreGameController* self, int32_t bet) {
                                                            // Once the player is ready the bet has been sent, so
                                                            // a late choice mustn't change the manager's copy.
                                                            if (self->m_step != Step::Ready)
                                                              GameManager::current->bet = bet;
                                                          }});
  view->addChild(m_betChoice);
}

void PreGameController::setStep(Step step) {
  m_step = step;
  m_buttonCard->setEnabled(step == Step::Choosing);
  m_buttonReady->setEnabled(step == Step::Choosing);
  if (m_betChoice) m_betChoice->setTouchable(step != Step::Ready);
  m_status->setSt(step == Step::Ready ? LS("qy.quimble.status.waiting") : LS("qy.quimble.status.choose"));
  // Only while choosing is it the player's turn, however long that takes. In the other two steps
  // the server owes an answer, and its silence ends the game.
  step == Step::Choosing ? m_timerSilence.cancel() : awaitServer();
}

void PreGameController::awaitServer(int32_t dtick) {
  m_timerSilence.start(dtick, {GameManager::current.get(), &GameManager::giveUp});
}

// Replaces the card on show. The index isn't used, since only one card is shown at a time.
void PreGameController::processBoard(int32_t, const CardFruits& fruits) {
  auto config = make<BoardConfig>();
  config->setFruits(fruits);
  if (m_card) m_card->dispose();
  m_card = addPart<BoardController>("Board", {{"config", config}});
  // The board is only a preview here, so it takes no taps.
  m_card->view->setTouchable(false);
  view->fadeIn(m_card->view.get());
  // A card that comes in any other step is shown but doesn't change the step, so it can't undo
  // being ready.
  if (m_step == Step::AwaitingCard) setStep(Step::Choosing);
}

void PreGameController::showNotEnoughPlayers() {
  PopupManager::current->notice(LS("qy.quimble.noplayers.title"), LS("qy.quimble.noplayers"));
}

void PreGameController::onKey(int code) {
  // Both arrows do the same, as there is no way back to an earlier card. askForCard ignores them
  // outside the choosing step.
  if (code == platform::key::Right || code == platform::key::Left) askForCard();
}

void PreGameController::askForCard() {
  if (m_step != Step::Choosing) return;
  playSfx(GameConstants::SFX_SLOTHOVERSELECTION);
  MessageManager::current->send({"Card"});
  // Leaving the choosing step at once disables the button, so that only one request for a card is
  // under way.
  setStep(Step::AwaitingCard);
}

void PreGameController::ready() {
  if (m_step != Step::Choosing) return;
  GameManager& manager = *GameManager::current;
  // A balance equal to the bet is enough. The server may still refuse for lack of coins, which
  // onRefused handles.
  if (manager.bet > Pcache::playerMe()->coinBalance()) {
    playSfx("notEnoughMoney");
    return Linkshell::instance().showNoticeCoins();
  }
  playSfx(GameConstants::SFX_READY);
  TutorialManager::current->hide();
  // Freezes the bet before it is sent, so the manager keeps the same amount that the server gets.
  setStep(Step::Ready);
  manager.visit->beginRound();
  MessageManager::current->send({"Ready", {text("Bet:", manager.bet)}});
}

void PreGameController::onPlayers(const MultiplayerMessage& message) {
  GameManager::current->setPlayers(playersOf(message));
  m_players->showPlayers(GameManager::current->getPlayers());
}

void PreGameController::onState(const MultiplayerMessage& message) {
  // States are ignored until the player is ready, since the countdown takes over the status text
  // and the timers.
  if (m_step != Step::Ready) return;
  KeyValues keys = message.keys();
  // "Running" tells how long a round already under way will last, and "Seconds" how soon the next
  // one starts. A value that isn't positive counts as absent.
  if (int32_t seconds = keys.whole("Running", 1, 120); seconds > 0) {
    countRoundDown(seconds);
    // The usual wait would be too short while the other round is played, so it is extended here.
    // The start of the countdown sets it back.
    awaitServer(preGameController_cpp::kDtickRound);
  } else if (int32_t seconds = keys.whole("Seconds", 1, 9); seconds > 0) {
    m_status->setSt(LS("qy.quimble.status.starting"));
    awaitServer();
    countDown(seconds);
  }
}

void PreGameController::countRoundDown(int32_t seconds) {
  m_status->setSt(seconds == 1 ? LS("qy.quimble.status.running_one") : LS("qy.quimble.status.running", seconds));
  // Stops at 1, so a value of 3 shows 3, 2 and 1, and the last text stays until the server sends a
  // new state.
  if (seconds > 1) m_timerCountdown.start(1000, {this, &PreGameController::countRoundDown, seconds - 1});
}

void PreGameController::countDown(int32_t seconds) {
  // Each second replaces the disc of the one before. The call with 0 only removes the last disc.
  takeAway(m_countdown);
  if (seconds == 0) return;
  // From 9 to 5 the same sound is played. From 4 down each number has its own, such as
  // "initialCountDown04".
  playSfx(seconds > 4 ? GameConstants::SFX_INITIALCOUNTDOWN : text("initialCountDown0", seconds));
  m_countdown = view->addAt(make<View>(this), layout::kBoard.center());
  // The view's origin is the middle of the board, so a square from -240 to 240 is centred there.
  m_countdown->addImage(tx("game/disc"), {-240, -240, 480, 480});
  m_countdown->addNumber(seconds, {-240, -240, 480, 480}, {320, kColorGold});
  m_countdown->pulse(m_countdown.get(), 1.15, 300);
  m_timerCountdown.start(1000, {this, &PreGameController::countDown, seconds - 1});
}

void PreGameController::onRefused(const MultiplayerMessage& message) {
  KeyValues keys = message.keys();
  // Refusals of other requests, and those that come after the step has changed, are passed over.
  if (keys["Request"] != "Ready" || m_step != Step::Ready) return;
  // Both countdowns run on this timer, so whichever is going stops. Otherwise the next second
  // would bring the disc back.
  m_timerCountdown.cancel();
  takeAway(m_countdown);
  // Done before any notice opens, so that the player can change the bet or try again once it is
  // closed.
  setStep(Step::Choosing);
  if (keys["Reason"] == "coins") return Linkshell::instance().showNoticeCoins();
  if (keys["Reason"] == "noplayers") return GameManager::current->openPopup("noplayers");
  PopupManager::current->notice(LS("qy.quimble.failed.title"), LS("qy.quimble.refused"));
}

}  // namespace quimble
