/*
 * Runs a game of Speed21 from the menus to the final score, as a chain of phases that the views
 * can follow. Starting sends the stake, and the answer brings the deal. Each card is then played
 * in the local logic at once and reported to the server, whose answers set the score and add the
 * coins. When the cards or the time run out, the phases go through Outro, Countdown and
 * PerfectGame, the latter two only if there is a bonus to show, then Finishing and GameOver. One
 * clock member serves both the game and the countdown of the time left.
 */
#include "games/speed21/mavs/MavRoomSpeed21.h"

#include <algorithm>
#include <cmath>

#include "app/place_navigation/model/KgameCorvella.h"
#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/speed21/server/Speed21Messages.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Systeminfo.h"
#include "services/tweening/Tweener.h"

namespace speed21 {
namespace mavRoomSpeed21_cpp {

constexpr int32_t kDtickOutro = 1000, kDtickCountdownMost = 1500, kDtickPerSecondCounted = 40, kDtickPerfectGame = 2500;

// Any other game gets the casino theme. The result is also part of the manifest's path in
// CaskSpeed21.
std::string themeOf(const DefGame* defGame) {
  if (defGame == KgameCorvella::Speed21PixiePanic) return "pixie_panic";
  return defGame == KgameCorvella::Speed21SurfsUp ? "surfs_up" : "casino";
}

}  // namespace mavRoomSpeed21_cpp

MavRoomSpeed21::MavRoomSpeed21(Autocleaner* owner, Room* room)
    : MavRoom(owner, room),
      theme(mavRoomSpeed21_cpp::themeOf(room->defGame)),
      m_roundBet(make<Round>(this, "Speed21 Bet")),
      m_roundWins(make<Round>(this, "Speed21 Winnings")) {
  room->functionAtStake = {this, &MavRoomSpeed21::stAtStake};
}

// What the player would lose by leaving: nothing after the last card, since the bonuses that are still being counted
// are paid anyway.
FString MavRoomSpeed21::stAtStake() {
  return phase() == Phase::Playing ? Room::stGameOpen() : FString();
}

// The menus

void MavRoomSpeed21::command_showTitleMenu() {
  showMenu(Phase::TitleMenu);
}

void MavRoomSpeed21::command_showBetSizeMenu() {
  showMenu(Phase::BetMenu);
}

void MavRoomSpeed21::command_showPowerUpMenu() {
  showMenu(Phase::PowerUpMenu);
}

void MavRoomSpeed21::showMenu(Phase phaseNew) {
  // While a start is pending, the menus stay as they are, so the answer doesn't find the player
  // elsewhere.
  if (!fStarting()) phase_(phaseNew);
}

void MavRoomSpeed21::showInsufficientMoneyDialog() {
  // Gems are checked first, so a player who lacks both hears of the gems. Each case leads back to
  // the menu where that price was chosen.
  if (Pcache::playerMe()->gemBalance() < powerUp().gems) {
    Linkshell::instance().showNoticeGems(LS("qy.speed21.insufficientGemsTitle"),
                                         LS("qy.speed21.insufficientGemsMessage"));
    return command_showPowerUpMenu();
  }
  Linkshell::instance().showNoticeCoins({}, LS("qy.speed21.insufficientCoinsMessage"));
  command_showBetSizeMenu();
}

void MavRoomSpeed21::command_startGame() {
  // GameOver is allowed too, which lets the player repeat a game with the same bet and power-up.
  if (fStarting() || (phase() != Phase::PowerUpMenu && phase() != Phase::GameOver)) return;
  PlayerMe* me = Pcache::playerMe();
  if (me->coinBalance() < betAmount() || me->gemBalance() < powerUp().gems) return showInsufficientMoneyDialog();
  // Blocks a second start and the menus until onStarted or onStartLost lifts it. Every way out of
  // the request has to pass through one of them.
  fStarting_(true);
  m_roundBet->bet({double(betAmount()), powerUp().gems}, SreqStartGame(betAmount(), powerUp()),
                  {this, &MavRoomSpeed21::onStarted}, {this, &MavRoomSpeed21::askForDeal});
}

// Takes the answers to both the start and askForDeal, so a deal that had to be asked for again
// starts the game in the same way.
void MavRoomSpeed21::onStarted(const SretvalStartGame& sretval) {
  fStarting_(false);
  if (sretval.status == int32_t(Kserror::InsufficientMoney)) return showInsufficientMoneyDialog();
  if (sretval.fFailed()) {
    Output::warn("", "FAILED to start Speed21; tagStatus: ", sretval.status);
    return showRefusal(this, kserrorFromCode(sretval.status));
  }
  if (sretval.deal.numberOfRows != powerUp().numberOfRows())
    Output::warn("", "Row numbers between the server and client do not match.");
  // Replaces the logic of the previous game, if there was one.
  m_logic.emplace(sretval.deal);
  score_(0);
  coinsWon_(0);
  remainingTime_(sretval.deal.gameLengthInSeconds + (powerUp().fExtraTime() ? PowerUp::kSecondsExtra : 0));
  // Comes last, so that whoever reacts to the phase finds the new deal, score and time in place.
  phase_(Phase::Playing);
}

// Asks for the deal again after a lost answer: the server has probably dealt, and taken the stake.
void MavRoomSpeed21::askForDeal() {
  SreqGetDeal().send(this, {this, &MavRoomSpeed21::onStarted}, {this, &MavRoomSpeed21::onStartLost});
}

void MavRoomSpeed21::onStartLost() {
  fStarting_(false);
  showNoAnswer(this);
}

// The game

void MavRoomSpeed21::playCardInRow(int32_t rowIndex) {
  // The phase is tested first because m_logic is empty until the first deal.
  if (phase() != Phase::Playing || rowIndex < 0 || rowIndex >= m_logic->getNumberOfRows()) return;
  // The clock starts with the first card, so looking at the deal costs no time. The end is also
  // noted in the machine's time, which onClock compares with the tween.
  if (!m_tweenerClock) {
    m_msEnd = Systeminfo::instance()->timeCurrent() + 1000 * remainingTime();
    runClock(1000 * remainingTime(), {this, &MavRoomSpeed21::endGame});
  }
  // Kept in a member, and set before the trigger fires, so that listeners can read what was
  // played.
  m_play = m_logic->playCardInRow(rowIndex);
  m_roundWins->bet({}, SreqMoveCard(m_play), {this, &MavRoomSpeed21::onMoved}, Sreq::kIgnoreNoAnswer);
  fire(trig_played);
  // The time left stays in remainingTime, where countDown finds it for the speed bonus.
  if (!m_logic->getNumberOfRemainigCards()) endGame();
}

void MavRoomSpeed21::onMoved(const SretvalMoveCard& sretval) {
  if (!sretval.fFailed()) return book(sretval);
  Output::warn("", "FAILED to match a card move with the server");
  // The game is ending already, so a late refusal must not restart the outro.
  if (phase() != Phase::Playing) return;
  // Either the machine has slept until the time was up, or the server's deck no longer matches this one. No further
  // card would count.
  Kserror kserror = kserrorFromCode(sretval.status);
  if (kserror != Kserror::TooLate) showRefusal(this, kserror);
  // With no time left, countDown skips the speed bonus.
  remainingTime_(0);
  endGame();
}

void MavRoomSpeed21::book(const SretvalMoveCard& sretval) {
  if (sretval.coinsWon > 0) m_roundWins->settle(300);
  // The score is a total and replaces the old one, while the coins are those of one answer and are
  // added up.
  score_(sretval.score);
  coinsWon_(coinsWon() + sretval.coinsWon);
}

// Runs the clock by a tween. Delayed calls for each second would all come a little late.
void MavRoomSpeed21::runClock(int32_t dtick, const Callback<void()>& functionZero) {
  auto onZero = [](MavRoomSpeed21* mav, const Callback<void()>& function) {
    // Cleared before the call, so that endGame doesn't dispose the tween that is just completing.
    mav->m_tweenerClock = nullptr;
    function();
  };
  m_tweenerClock = Tweener::mk(this, this, dtick)
                       ->setFunctionSetValue({this, &MavRoomSpeed21::onClock})
                       ->tweenFromTo("remainingTime", remainingTime(), 0)
                       ->setComplete({this, onZero, functionZero})
                       ->start();
}

// A tween stands still while the machine sleeps, and the server's time doesn't.
void MavRoomSpeed21::onClock(std::string_view, double seconds) {
  if (phase() == Phase::Playing) {
    // The smaller time counts: if the tween has 20 seconds left but the machine's time only 5, 5
    // remain. During the countdown the tween alone decides, as it is just a display.
    seconds = std::max(std::min(seconds, (m_msEnd - Systeminfo::instance()->timeCurrent()) / 1000), 0.);
    // Goes through a timer because endGame disposes the clock, which is in the middle of its
    // update here. The test of remainingTime, still the old value, keeps later updates at zero
    // from starting it again.
    if (seconds <= 0 && remainingTime() > 0) m_timerOutro.start(1, {this, &MavRoomSpeed21::endGame});
  }
  // Rounds up, so that 0.2 seconds still show as 1, and 0 appears only when the time is up.
  remainingTime_(int32_t(std::ceil(seconds)));
}

// The end of a game

void MavRoomSpeed21::endGame() {
  if (Ref<Tweener> clock = std::exchange(m_tweenerClock, nullptr).get()) clock->dispose();
  // Leaving Playing makes playCardInRow ignore further cards.
  phase_(Phase::Outro);
  m_timerOutro.start(mavRoomSpeed21_cpp::kDtickOutro, {this, &MavRoomSpeed21::countDown});
}

void MavRoomSpeed21::countDown() {
  using namespace mavRoomSpeed21_cpp;
  if (remainingTime() <= 0) return showPerfectGame();
  m_logic->setSpeedBonus(true);
  phase_(Phase::Countdown);
  // 20 seconds are counted down in 800 ms. 60 would take 2400 ms, and are cut to 1500.
  runClock(std::min(kDtickCountdownMost, remainingTime() * kDtickPerSecondCounted),
           {this, &MavRoomSpeed21::showPerfectGame});
}

void MavRoomSpeed21::showPerfectGame() {
  if (!m_logic->perfectGameBonus()) return finish();
  phase_(Phase::PerfectGame);
  m_timerOutro.start(mavRoomSpeed21_cpp::kDtickPerfectGame, {this, &MavRoomSpeed21::finish});
}

void MavRoomSpeed21::finish() {
  phase_(Phase::Finishing);
  // Bets nothing: the request only reports the end, and its answer brings the last winnings.
  m_roundWins->bet({}, SreqFinishGame(), {this, &MavRoomSpeed21::onFinished}, {this, &MavRoomSpeed21::onFinishLost});
}

void MavRoomSpeed21::onFinished(const SretvalMoveCard& sretval) {
  if (sretval.fFailed()) {
    Output::warn("", "FAILED to finish the game");
    showRefusal(this, kserrorFromCode(sretval.status));
  } else {
    book(sretval);
  }
  // Reached after a refusal too, so the player never gets stuck in Finishing.
  phase_(Phase::GameOver);
}

void MavRoomSpeed21::onFinishLost() {
  showNoAnswer(this);
  // Without an answer, the score comes from the local logic. The coins stay at what earlier
  // answers have brought.
  score_(m_logic->scoreOfSummary());
  phase_(Phase::GameOver);
}

}  // namespace speed21
