/*
 * Runs a machine from loading to payment, as a chain of steps that each start the next one.
 * `startSpin` bets, sets the reels going and asks the server; the answer fills `resultQueue`, and
 * each result passes through `showNextResult`, `payOut`, the bonus game, `checkRetention`,
 * `checkFind` and `completeResult`. From there the chain goes round again for a free spin, or ends
 * in `finishSpin`. The controls are disabled from `startSpin` to `finishSpin`, which keeps two
 * spins from overlapping. Tournament winnings and refunds wait in `m_owedInTourney` until `credit`
 * pays them, so that the sums don't run ahead of the reels.
 */
#include "games/slotmachine/controllers/SlotMachine.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "display/layout/HelperDob.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "games/slotmachine/AssetManager.h"
#include "games/slotmachine/controllers/TourneyStandings.h"
#include "games/slotmachine/views/DialogPaytable.h"
#include "games/slotmachine/views/DialogSpecials.h"
#include "games/slotmachine/views/SlotReels.h"
#include "games/slotmachine/views/ViewSlotMachine.h"
#include "server/chat/Chatman.h"
#include "server/daily_specials/CacheDailyspecial.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine {
namespace slotMachine_cpp {

constexpr int32_t kDtickTransfer = 1500, kDtickBonusGame = 2000, kDtickRetention = 5000, kDtickFind = 5000;
constexpr int32_t kDtickFreeSpin = 1500, kDtickAutoSpin = 1000, kDtickCredit = 1000, kDtickDailySpecials = 600'000;
constexpr int32_t kLevelChatTellsAmount = 5;

}  // namespace slotMachine_cpp

SlotMachine::SlotMachine(Autocleaner* owner, const ConfigSlotMachine& config, int32_t betRange, Tourney* tourney)
    : SpriteView(owner), m_model(config, tourney), m_betRange(betRange) {
  setClipRect(Layout::rcFrame);
  // The art and the details are loaded side by side and may arrive in either order. Whichever
  // comes second finds the other one there and fires `trig_slotReady`.
  make<AssetManager>(this, config, Callback<void()>{this, &SlotMachine::onManifestComplete});
  SreqGetSlotMachineDetails(config.gameID, betRange, tourney)
      .send(this, {this, &SlotMachine::onDetailsReceived}, {this, &SlotMachine::onDetailsMissing});
}

SlotMachine::~SlotMachine() = default;

void SlotMachine::onDispose() {
  unsubscribeAll();
  // Pays what is still owed when the player leaves in the middle of a spin. The subscriptions end
  // first, so that the new balance isn't sent to a view that is being taken down.
  credit(0);
  // Bets are there only when `setDetails` has also given the tournament its credit and score.
  if (Tourney* tourney = m_model.tourney; tourney && !m_model.bets.empty()) {
    // Amounts that are still being counted up are set to their end.
    tourney->setScore(tourney->score());
    tourney->setCredit(tourney->credit());
  }
  SpriteView::onDispose();
  m_model.sounds->dispose();
}

void SlotMachine::later(int32_t dtick, void (SlotMachine::*step)()) {
  m_delayers->call(dtick, {this, step});
}

// `W` is deduced from the request alone; `std::type_identity_t` keeps the callback out of the
// deduction, so that a braced list can be passed for it. Coins are bet through `m_round`. In a
// tournament the request goes out directly, and `startSpin` takes the bet from the credit.
template <MsgTag msgtag, class W>
void SlotMachine::ask(double bet, SreqTown<msgtag, W>&& sreq,
                      const std::type_identity_t<Callback<void(const W&)>>& functionAnswer,
                      const Callback<void()>& functionNoAnswer) {
  if (!m_model.tourney) return m_round->bet({bet}, std::move(sreq), functionAnswer, functionNoAnswer);
  sreq.send(this, functionAnswer, functionNoAnswer);
}

// The preparation of the machine.

void SlotMachine::onManifestComplete() {
  addChild(m_view = make<ViewSlotMachine>(this, m_model));
  subscribeTrig(m_view, m_view->trig_spin, {this, &SlotMachine::onSpinPressed});
  subscribeTrig(m_view, m_view->trig_stop, {this, &SlotMachine::onStopPressed});
  subscribeTrig(m_view, m_view->trig_autoSpin, {this, &SlotMachine::onAutoSpinPressed});
  subscribeTrig(m_view, m_view->trig_betUp, {this, &SlotMachine::changeBet, 1});
  subscribeTrig(m_view, m_view->trig_betDown, {this, &SlotMachine::changeBet, -1});
  subscribeTrig(m_view, m_view->trig_payTable, {this, &SlotMachine::showPaytable});
  for (SlotReels* reels : m_view->reelSets()) {
    subscribeTrig(reels, reels->trig_allStopped, {this, &SlotMachine::onReelSetStopped});
  }
  addButtonGameBack(this, {this, &SlotMachine::onBack});
  if (!m_model.bets.empty()) triggers().fire(trig_slotReady);
}

void SlotMachine::onDetailsReceived(const SretvalGetSlotMachineDetails& details) {
  // A machine without bets can't be played, so this counts as a refusal.
  if (details.bets.empty()) return onDetailsMissing();
  m_model.setDetails(details);
  if (m_view) triggers().fire(trig_slotReady);
}

void SlotMachine::onDetailsMissing() {
  triggers().fire(trig_slotRefused);
}

// Needs the view and the details, so it may run only after `trig_slotReady`. The controls are
// enabled last, when the music and the balance are in place.
void SlotMachine::reveal() {
  if (Tourney* tourney = m_model.tourney) {
    subscribe(tourney, tourney->prop_creditTweening, {this, &SlotMachine::onBank}, true);
    // Without a sidebar the tournament is played without its standings.
    if (MvectorGameplayer* rgplayer = Linkshell::instance().openSidebarGameplayers(LS("qy.slotmachine.tournament"))) {
      make<TourneyStandings>(this, tourney, rgplayer);
    }
  } else {
    subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_coinBalanceDisplay, {this, &SlotMachine::onBank}, true);
    checkDailySpecials();
  }
  m_model.sounds->playBackgroundMusic();
  m_model.sounds->loop(KsoundSlot::Ambient);
  m_model.sounds->loop(KsoundSlot::BackgroundIdle);
  m_view->updateRetentionMeter();
  setUIEnabled(true);
}

void SlotMachine::checkDailySpecials() {
  CacheDailyspecial::instance()->getSpecials(this, {this, &SlotMachine::onDailySpecials}, true);
  // `checkDay` calls this method again, so the specials and the jackpot are renewed at this
  // interval as long as the machine exists.
  later(slotMachine_cpp::kDtickDailySpecials, &SlotMachine::checkDay);
}

void SlotMachine::checkDay() {
  checkDailySpecials();
  checkProgressive();
}

// Updates the progressive jackpot. Bets let it grow, and winners reset it.
void SlotMachine::checkProgressive() {
  SreqGetSlotMachineDetails(m_model.config.gameID, m_betRange, m_model.tourney)
      .send(this, {this, &SlotMachine::onProgressive}, Sreq::kIgnoreNoAnswer);
}

void SlotMachine::onProgressive(const SretvalGetSlotMachineDetails& details) {
  if (details.error != Kserror::Success) return;
  // Only the jackpot is taken over. `setDetails` would also put the bet back to the highest that
  // the player can afford.
  m_model.currentProgressive = details.progressive;
  triggers().fire(trig_progressiveChange);
}

void SlotMachine::onDailySpecials(const Dailyspecial& specials) {
  const ConfigSlotMachine& config = m_model.config;
  bool fBonusSpins = specials.slotGameIdWithBonusSpins == config.gameID, fHunt = specials.fFindPelloraActive;
  // The exchange stores the new value and returns the old one, so the dialog appears when the
  // offer begins and not at each check. It stands first in the condition so that the end of an
  // offer is stored too.
  if (!std::exchange(m_model.fBonusSpinsEnabled, fBonusSpins) && fBonusSpins) {
    make<DialogBonusFreeSpins>(this, config.numBonusFreeSpins)->showModal(Kmodal::Room);
  }
  if (!std::exchange(m_model.fIsFindPelloraDay, fHunt) && fHunt && config.supportsLookForPellora()) {
    make<DialogFindPellora>(this)->showModal(Kmodal::Room);
  }
  for (SlotReels* reels : m_view->reelSets()) reels->setFindPelloraAvailable(fHunt);
}

// The controls.

void SlotMachine::setUIEnabled(bool fEnabled) {
  m_model.enabled = fEnabled;
  m_view->updateUI();
}

void SlotMachine::onBank() {
  m_view->setCoinBalance(m_model.tourney ? m_model.tourney->creditTweening()
                                         : Pcache::playerMe()->coinBalanceDisplay());
}

void SlotMachine::onBack() {
  if (m_model.tourney) return Linkshell::instance().command_openChooseTournamentGame();
  Linkshell::instance().command_openGamesMenuSlots();
}

void SlotMachine::changeBet(int dindex) {
  // Betting up depends on the bank, betting down only on there being a lower bet.
  if (!m_model.enabled || !(dindex > 0 ? m_model.canBetUp() : m_model.betIndex > 0)) return;
  m_model.sounds->play(KsoundSlot::ChangeBet);
  m_model.betIndex += dindex;
  m_view->updateUI();
}

void SlotMachine::pressSpace() {
  // While a spin is under way, the key stops the reels instead, and with them the automatic spins.
  m_model.enabled ? onSpinPressed() : onStopPressed();
}

void SlotMachine::onSpinPressed() {
  if (m_view->endCount()) return;  // whoever is in a hurry sees first what they have won
  m_view->doSpinParticles();
  startSpin();
}

void SlotMachine::onStopPressed() {
  m_view->swapSpinButton(true);
  m_view->doSpinParticles();
  for (SlotReels* reels : m_view->reelSets()) reels->forceQuickStop();
  switchAutoSpinOff();
}

void SlotMachine::onAutoSpinPressed() {
  if (m_model.autoSpinEnabled) return switchAutoSpinOff();
  m_model.autoSpinEnabled = true;
  // 0 means that the number is still to be set. If a spin is under way, `startSpin` below returns
  // at once, and `finishSpin` schedules the first automatic spin.
  m_model.autoSpinsLeft = 0;
  m_view->onAutoSpinSwitched();
  startSpin();
}

void SlotMachine::switchAutoSpinOff() {
  // Does nothing if they are off already, so any step of the cycle may call it.
  if (!std::exchange(m_model.autoSpinEnabled, false)) return;
  m_timerAutoSpin.cancel();
  m_view->onAutoSpinSwitched();
}

void SlotMachine::scheduleAutoSpin() {
  if (!m_model.autoSpinEnabled) return;
  m_timerAutoSpin.start(slotMachine_cpp::kDtickAutoSpin, {this, &SlotMachine::onAutoSpin});
}

// Spins automatically, but not while a map covers the machine.
void SlotMachine::onAutoSpin() {
  // While the machine is hidden, it looks again after each pause, without betting.
  HelperDob::fVisibleWithVisibleParent(this) ? startSpin() : scheduleAutoSpin();
}

void SlotMachine::showPaytable() {
  if (!m_model.enabled) return;
  // This also blocks `startSpin` while the dialog is open.
  setUIEnabled(false);
  const ConfigSlotMachine& config = m_model.config;
  int cBonusFreeSpins = m_model.fBonusSpinsEnabled ? config.numBonusFreeSpins : 0;
  auto dialog = make<DialogPaytable>(
      this, config, m_model.paytable, m_model.betPerLine(),
      DialogPaytable::featuresOf(config, !m_model.tourney, cBonusFreeSpins, m_model.fIsFindPelloraDay),
      m_model.kcurrencyWon());
  subscribeTrig(dialog, dialog->trig_close, {this, &SlotMachine::onPaytableRemoved});
  dialog->showModal(Kmodal::Room);
}

void SlotMachine::onPaytableRemoved() {
  setUIEnabled(true);
  // If the timer ran out behind the dialog, `startSpin` returned without a spin and nothing was
  // scheduled after it. Without this line the automatic spins would stop there.
  scheduleAutoSpin();
}

// The cycle, in its order.

void SlotMachine::startSpin() {
  using enum KsoundSlot;
  // The one gate for the button, the space bar and the timer: a spin begins only when the last one
  // is finished and no paytable is open.
  if (!m_model.enabled) return;
  m_timerAutoSpin.cancel();
  if (!m_model.canAffordBet(m_model.totalBet())) {
    if (m_model.tourney) return endTournament();
    return Linkshell::instance().showNoticeCoins(LS("qy.slotmachine.broke.title"), LS("qy.slotmachine.broke"));
  }
  // The number of automatic spins is set with the first of them. An earlier spin that was still running doesn't count,
  // and the player may have got coins since.
  if (m_model.autoSpinEnabled && m_model.autoSpinsLeft == 0) {
    // Calculated before the bet is taken: a bank of 1050 and a total bet of 100 give 10 spins. The
    // check above makes it at least 1.
    m_model.autoSpinsLeft = int64_t(m_model.bank() / m_model.totalBet());
  }
  m_model.totalWinnings = DataPayout();
  m_model.fInFreeSpins = false;
  m_model.sounds->stop({FreeSpinsIntro, FreeSpinsLoop});
  m_view->resetBoard();
  setUIEnabled(false);
  // The reels turn before the request is sent, so the player doesn't wait for the server to see
  // them move.
  startReels();
  // Taken at once, without waiting for the answer. `showNoResult` notes the same amount as owed,
  // in case the spin doesn't count.
  if (Tourney* tourney = m_model.tourney) tourney->setCredit(tourney->credit() - m_model.totalBet());
  SreqPlaySlotMachine sreq(m_model.config.gameID, m_model.config.numPaylines, m_model.betPerLine(), m_model.isMaxBet(),
                           m_model.debugPlays);
  ask(m_model.totalBet(), std::move(sreq), {this, &SlotMachine::onSpinAnswer}, {this, &SlotMachine::onSpinUnanswered});
}

void SlotMachine::startReels() {
  using enum KsoundSlot;
  m_model.sounds->play(m_model.winStreak >= m_model.config.smallStreak ? SpinHotStreak : Spin);
  m_model.sounds->loop(ReelSpinning);
  m_model.sounds->stop({BackgroundIdle, BackgroundPayout});
  m_view->swapSpinButton(false);
  m_view->animateSpin();
}

void SlotMachine::onSpinAnswer(const SretvalPlaySlotMachine& sretval) {
  // A developer's trial brings a text instead of a spin. The reels still have to stop, so a
  // placeholder is shown.
  if (sretval.error == Kserror::Success && !sretval.debugResult.empty()) {
    m_model.debugResult = sretval.debugResult;
    showNoResult();
    return triggers().fire(trig_updateDebug);
  }
  if (sretval.error != Kserror::Success) {
    // In a tournament, being too late means that its time has run out, which has a message of its
    // own.
    bool fOver = sretval.error == Kserror::TooLate && m_model.tourney;
    showError(fOver                                         ? LS("qy.enter.tourny.ran_out")
              : sretval.error == Kserror::InsufficientMoney ? LS("qy.room.short.text")
                                                            : LS("slotmachine.error.text", int32_t(sretval.error)));
    return showNoResult();
  }
  std::vector<DataSpinResult> results = sretval.spinResults(m_model.config);
  // A success without any spin can't be shown, and is treated like an answer that was lost.
  if (results.empty()) return onSpinUnanswered();
  m_fPlayed = true;
  for (DataSpinResult& result : results) {
    // Faults are only reported; the result is shown all the same, since its winnings count.
    if (std::string stFaults = result.fitTo(m_model.config); !stFaults.empty()) {
      Output::error(this, "A spin can't be shown as it came:", stFaults);
    }
    // The winnings of all free spins are owed from now on, before the first is shown. If the
    // player leaves during them, `onDispose` still pays the whole.
    m_owedInTourney.score += result.winnings().getCoinsAndJackpot();
    m_model.resultQueue.push_back(std::move(result));
  }
  showNextResult();
}

void SlotMachine::onSpinUnanswered() {
  onAnswerLost();
  showNoResult();
}

void SlotMachine::onAnswerLost() {
  Output::warn(this, "An answer was lost");
  // In a tournament it is now unknown whether the server has played the spin. `finishSpin` sees
  // this mark and asks for the true credit and score.
  m_owedInTourney.fUntold = bool(m_model.tourney);
  // If the player has been told that the connection has ended, a second message would add nothing.
  if (!GameServer::instance().fToldOfEnd()) showError(LS("qy.slotmachine.answer_lost"));
}

void SlotMachine::showError(const FString& st) {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("slotmachine.error.title"), st, nullptr, 1440)
      ->showModal(Kmodal::Room);
}

// Shows a spin without a result. It is neither a win nor a loss, so the winning streak continues.
void SlotMachine::showNoResult() {
  // Tells `completeResult` to leave the streak alone.
  m_fPlayed = false;
  // Gives back what `startSpin` took. `credit` reads it only in a tournament, and `onStanding`
  // replaces it if the server's figures can be had.
  m_owedInTourney.credit = m_model.totalBet();
  switchAutoSpinOff();
  // The cycle goes on only when reels stop, so they get a board to stop at. That way `finishSpin`
  // is reached and the controls are enabled again.
  m_model.resultQueue.push_back(DataSpinResult::placeholder(m_model.config));
  showNextResult();
}

void SlotMachine::showNextResult() {
  // Set before the reels are told to stop, because each set that stops counts it down. The queue
  // must not be empty here; the callers add a result or have checked.
  m_cReelSetsSpinning = m_model.config.numReelSets;
  m_model.currentResult = std::move(m_model.resultQueue.front());
  m_model.resultQueue.pop_front();
  m_view->stopSpin();
}

void SlotMachine::onReelSetStopped() {
  // Sets stop one by one, and only the last one leads on. With three sets the first two calls
  // return here.
  if (--m_cReelSetsSpinning > 0) return;
  m_model.sounds->stop({KsoundSlot::ReelSpinning});
  if (m_model.currentResult.transferringReels.empty()) return payOut();
  for (DataTransferringReel transfer : m_model.currentResult.transferringReels) m_view->animateReelTransfer(transfer);
  // Payment waits until the transferred reels have been seen moving.
  later(slotMachine_cpp::kDtickTransfer, &SlotMachine::payOut);
}

void SlotMachine::payOut() {
  DataPayout winnings = m_model.currentResult.winnings();
  m_model.totalWinnings += winnings;
  // Added here, before `checkRetention` compares the points with the number needed.
  m_model.retentionPoints += int(winnings.getValue(KpayoutType::kRetention));
  if (!m_model.currentResult.winningPaylines.empty()) playWinSound();
  m_model.currentResult.fWins() ? m_view->animateUiPayout() : m_view->animateUiIdle();
  if (winnings.getValue(KpayoutType::kBonusGame) <= 0) return checkRetention();
  // The server has granted a game that this machine doesn't have. The cycle must go on
  // nevertheless.
  if (m_model.config.bonusGame == KbonusGame::None) return onBonusGameRefused(KbonusGameAction::Play);
  askForBonusGame(KbonusGameAction::Play);
}

void SlotMachine::playWinSound() {
  // There has to be at least one winning payline, which `payOut` checks; otherwise there would be
  // nothing to dereference.
  const DataPayline& best = *std::ranges::max_element(m_model.currentResult.winningPaylines, {},
                                                      [](const DataPayline& line) { return line.winnings.getTotal(); });
  if (best.slotPos) return m_model.sounds->playWin(best.slotPos);
  // The remainder keeps an unexpected id within the list of paylines.
  const Payline& payline = m_model.config.paylines[best.id % m_model.config.paylines.size()];
  Column covered;
  for (int ireel = 0; ireel < best.patternLength; ++ireel) {
    KposType kpos = m_model.currentResult.boards[0][ireel][payline[ireel]];
    // Wilds stand in for other symbols and are left out. A line of Wild, A, A sounds like A; only
    // a line of nothing but wilds gets the wild's sound.
    if (kpos != KposType::Wild) covered.push_back(kpos);
  }
  m_model.sounds->playWin(covered.empty() ? KposType::Wild : covered[randomIndex(covered.size())]);
}

void SlotMachine::askForBonusGame(KbonusGameAction action) {
  // The bet is 0, as the game has been won already. The action is bound to both callbacks, so that
  // they know which of the two games was asked for.
  ask(0, SreqPlayBonusGame(m_model.config.gameID, action), {this, &SlotMachine::onBonusGameAnswer, action},
      {this, &SlotMachine::onBonusGameUnanswered, action});
}

void SlotMachine::onBonusGameAnswer(KbonusGameAction action, const SretvalPlayBonusGame& sretval) {
  if (sretval.result.error != Kserror::Success) return onBonusGameRefused(action);
  m_bonusGameResult = sretval.result;
  // 500 coins with a multiplier of 3 make 1500. They are owed at once, although the game has yet
  // to uncover them.
  double coins = sretval.result.coins * sretval.result.multiplier;
  m_owedInTourney.score += coins;
  m_model.totalWinnings += DataPayout(coins);
  if (action == KbonusGameAction::Play) {
    m_view->showBanner(SlotBanner::Size::Small, LS(m_model.config.bonusGameKey));
    // The banner stands for a while before the game. The retention game needs no such wait, since
    // `checkRetention` has shown its banner before asking.
    return later(slotMachine_cpp::kDtickBonusGame, &SlotMachine::showBonusGame);
  }
  // The points are spent only when the server has granted the game, so a refusal costs none.
  m_model.retentionPoints -= m_model.config.retentionCost;
  m_view->updateRetentionMeter();
  // The cycle rests here until `onBonusGameComplete` is called.
  triggers().fire(trig_showRetentionBonusGame);
}

void SlotMachine::onBonusGameUnanswered(KbonusGameAction action) {
  onAnswerLost();
  switchAutoSpinOff();
  onBonusGameRefused(action);
}

void SlotMachine::onBonusGameRefused(KbonusGameAction action) {
  Output::warn(this, "A bonus game that was won can't be played");
  // If the tournament has ended since, the server has played it.
  m_owedInTourney.fUntold = bool(m_model.tourney);
  // The points are still there after a refusal, so without this mark `checkRetention` would ask
  // for the same game over and over.
  if (action == KbonusGameAction::PlayRetentionBonus) m_fRetentionRefused = true;
  checkRetention();
}

void SlotMachine::showBonusGame() {
  m_model.sounds->stop({KsoundSlot::Ambient, KsoundSlot::BackgroundIdle, KsoundSlot::BackgroundPayout});
  triggers().fire(trig_showBonusGame);
}

void SlotMachine::onBonusGameComplete() {
  m_model.sounds->loop(KsoundSlot::Ambient);
  m_view->showTotalWinnings();
  // Both kinds of game return to this check. If 100 points are needed and a game costs 100, then
  // 250 points give two games in a row and leave 50.
  checkRetention();
}

void SlotMachine::checkRetention() {
  m_view->hideBanner();
  m_view->updateRetentionMeter();
  if (!m_model.fRetentionEarned() || m_fRetentionRefused) return checkFind();
  m_model.sounds->play(KsoundSlot::RetentionEarned);
  m_view->showBanner(SlotBanner::Size::Small, LS(m_model.config.retentionGameKey));
  // Calls the delayers directly, because `later` takes only steps without arguments.
  m_delayers->call(slotMachine_cpp::kDtickRetention,
                   {this, &SlotMachine::askForBonusGame, KbonusGameAction::PlayRetentionBonus});
}

void SlotMachine::checkFind() {
  // A find is shown only on a day of the hunt, whatever lies on the board.
  if (!m_model.fIsFindPelloraDay || !m_model.currentResult.fFoundPellora()) return completeResult();
  m_view->showFindPelloraWin();
  m_model.sounds->play(KsoundSlot::FindPellora);
  later(slotMachine_cpp::kDtickFind, &SlotMachine::completeResult);
}

void SlotMachine::completeResult() {
  m_view->hideBanner();
  if (m_fPlayed) {
    // Each free spin counts as a spin of its own, so one of them can lengthen the streak or break
    // it.
    m_model.winStreak = m_model.currentResult.fWins() ? m_model.winStreak + 1 : 0;
    showStreak();
  }
  if (m_model.resultQueue.empty()) return finishSpin();
  // True only for the first free spin after a paid one, so the intro plays once and the loop isn't
  // started again. `startSpin` resets it.
  if (!std::exchange(m_model.fInFreeSpins, true)) {
    m_model.sounds->play(KsoundSlot::FreeSpinsIntro);
    m_model.sounds->loop(KsoundSlot::FreeSpinsLoop);
    m_view->beginFreeSpins();
  }
  later(slotMachine_cpp::kDtickFreeSpin, &SlotMachine::startFreeSpin);
}

void SlotMachine::showStreak() {
  using enum KsoundSlot;
  int streak = m_model.winStreak, small = m_model.config.smallStreak, big = m_model.config.bigStreak;
  m_view->setStreakParticlesVisible(streak >= small && streak < big);
  m_view->setBigStreakParticlesVisible(streak >= big);
  if (streak < small) m_model.sounds->stop({HotStreakLoop, SuperHotStreakLoop});
  if (streak == big) m_model.sounds->stop({HotStreakLoop});
  // Sounds change only when a limit is reached, so a loop isn't restarted at each win. With limits
  // of 3 and 6, the third win starts the first loop, the fourth and fifth leave it running, and
  // the sixth replaces it.
  if (streak != small && streak != big) return;
  m_model.sounds->play(streak == big ? SuperHotStreakIntro : HotStreakIntro);
  m_model.sounds->loop(streak == big ? SuperHotStreakLoop : HotStreakLoop);
}

void SlotMachine::startFreeSpin() {
  m_model.sounds->play(KsoundSlot::BonusSpin);
  startReels();
  // The result came with the paid spin's answer, so nothing is bet or asked. The reels must have
  // been started by now, as this stops them.
  showNextResult();
  m_view->updateUI();
}

void SlotMachine::askForStanding() {
  // Without an answer the spin is finished with what is known here.
  SreqGetSlotMachineDetails(m_model.config.gameID, m_betRange, m_model.tourney)
      .send(this, {this, &SlotMachine::onStanding}, {this, &SlotMachine::finishSpin});
}

void SlotMachine::onStanding(const SretvalGetSlotMachineDetails& details) {
  if (details.error == Kserror::Success) {
    // The difference replaces what was noted as owed, so that `credit` arrives at the server's
    // figure: 900 there and 800 here make 100. Adding it would count a refund twice.
    m_owedInTourney.credit = details.credit - m_model.tourney->credit();
    m_owedInTourney.score = details.score - m_model.tourney->score();
  }
  finishSpin();
}

void SlotMachine::finishSpin() {
  // The exchange clears the mark, so the second call, after the question, passes through and the
  // two methods don't call each other for ever.
  if (std::exchange(m_owedInTourney.fUntold, false) && !GameServer::instance().fToldOfEnd()) return askForStanding();
  double coins = m_model.totalWinnings.getCoinsAndJackpot();
  m_view->showFinish();
  // The sum covers the paid spin, its free spins and bonus games. From 15 times the total bet it
  // is announced, unless a progressive jackpot is part of it.
  if (coins >= m_model.getBigWin() && m_model.totalWinnings.getValue(KpayoutType::kProgressive) <= 0) {
    announceBigWin(coins);
  }
  // The win has reset the jackpot, so the amount on display is out of date.
  if (m_model.totalWinnings.getValue(KpayoutType::kProgressive) > 0) checkProgressive();
  // Has to come before the bank is read below: a refund still owed could otherwise lower the bet
  // or end the tournament for want of credit.
  credit(slotMachine_cpp::kDtickCredit);
  m_model.lowerBetUntilAffordable();
  m_view->swapSpinButton(true);
  setUIEnabled(true);
  if (m_model.tourney && m_model.bank() == 0) endTournament();
  // Reached once for each paid spin, so free spins don't use up automatic ones. While the number
  // is 0, the spin began before they were switched on and isn't counted.
  if (m_model.autoSpinsLeft > 0 && --m_model.autoSpinsLeft == 0) switchAutoSpinOff();
  scheduleAutoSpin();
}

void SlotMachine::announceBigWin(double coins) {
  PlayerMe* me = Pcache::playerMe();
  // Nothing is sent if the player doesn't publish such wins or there is no chat.
  if (!me->fPublishBigSlotWins() || !Chatman::instance()) return;
  std::string_view name = m_model.config.gameName;
  FString st = me->level() < slotMachine_cpp::kLevelChatTellsAmount
                   ? LS("qy.slotmachine.jackpot.chat.underfive", name)
                   : LS("qy.slotmachine.jackpot.chat", HelperNumber::format(coins), name);
  Chatman::instance()->sendGameChat(st.toString());
}

void SlotMachine::credit(int32_t dtickTween) {
  // Takes the amounts and leaves zeros, so that a later call, such as the one in `onDispose`,
  // can't pay them again.
  auto owed = std::exchange(m_owedInTourney, {});
  if (Tourney* tourney = m_model.tourney) {
    if (owed.score) tourney->setScore(tourney->score() + owed.score, dtickTween);
    if (owed.credit) tourney->setCredit(tourney->credit() + owed.credit, dtickTween);
  }
  // Settles the coins that were bet through `m_round`. The duration is 0 on leaving, as nobody
  // will see the sum count up.
  m_round->settle(dtickTween);
}

void SlotMachine::endTournament() {
  // Comes first, so that the `scheduleAutoSpin` at the end of `finishSpin` finds them off and
  // doesn't start another spin.
  switchAutoSpinOff();
  Linkshell::instance().openTournamentEntryCompletion(m_model.tourney);
  m_model.tourney->fPartialComplete(false);
  m_model.tourney->ktourneystatus = Ktourneystatus::UsedAllCredits;
}

}  // namespace slotmachine
