/*
 * Keeps the client's copy of a poker table, between the server's messages and the table's view. A
 * push updates m_sync and the two hands first, and then tells the table to redraw. The player's
 * choices take the opposite path: they are shown at once, sent to the server, and undone if it
 * refuses them. Progress messages tell the server how far the client has come, and some are
 * repeated when no answer arrives. Prizes are credited through updateCoins(), which is bounded by
 * what the visit's rounds still owe.
 */
#include "games/fivecarddraft/mavs/GameLogic.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/fivecarddraft/mavs/TableShow.h"
#include "games/fivecarddraft/mavs/VisitDraft.h"
#include "games/fivecarddraft/model/Common.h"
#include "games/fivecarddraft/server/Messages.h"
#include "services/game_context/Systeminfo.h"

namespace fivecarddraft {

GameLogic::GameLogic(Autocleaner* owner) : Mav(owner), m_visit(make<VisitDraft>()) {}

GameLogic::~GameLogic() = default;

bool GameLogic::fPlayingForCoins() const {
  // The states are compared as a range, so this depends on the order of the values of Kstate.
  return !fTutorialGame() && !fPendingNewGame() && iState() >= cStateGameStart && iState() <= cStateMVPSelection;
}

double GameLogic::coinJackpotSpinningForAmount() const {
  for (const ResultInfo& result : m_rgFinalResult) {
    const Seat& seat = result.seat;
    // A jackpot that has been won takes precedence, since takeSync() holds back the new one during
    // the spin.
    if (seat.fShouldSpinForJackpot && seat.coinJackpotWinAmount > 0) return seat.coinJackpotWinAmount;
  }
  return m_coinCurrentJackpot;
}

std::vector<LeaderboardData> GameLogic::getLeaderboardDataForPendingPlayers() const {
  std::vector<LeaderboardData> rows = m_sync.rgLeaderboardData;
  // Rows are matched to seats by name, and stay if a seat that isn't active has that name. The
  // copy is filtered, so m_sync keeps them all.
  std::erase_if(rows, [&](const LeaderboardData& row) {
    return std::ranges::none_of(m_sync.rgSeatAllPlayers,
                                [&](const Seat& seat) { return !seat.fActive && seat.stPlayerName == row.stName; });
  });
  return rows;
}

std::string GameLogic::stClientName() const {
  auto own = std::ranges::find(m_sync.rgSeatAllPlayers, m_sync.iSelfSeatIndex, &Seat::iSeatIndex);
  return own == m_sync.rgSeatAllPlayers.end() ? "" : own->stPlayerName;
}

// The clock

double GameLogic::tickCurrentTime() {
  return Systeminfo::instance()->timeCurrent();
}

double GameLogic::tickTurnTimeLeft() const {
  // The choice of the MVP has no limit until receivedMVPGracePeriodEnded() starts its clock.
  bool fGrace = iState() == cStateMVPSelection && !fPendingNewGame() && !m_fMVPGracePeriodOver;
  if (fTutorialGame() || fGrace) return std::numeric_limits<double>::max();
  return m_sync.dtickTurnAllowed - (tickCurrentTime() - m_sync.tickTurnStart);
}

double GameLogic::secondsTurnTimeLeft() const {
  // With 4999 ms left this gives 4, and after the end of the turn it stays at 0.
  return std::max(0., std::floor(tickTurnTimeLeft() / 1000));
}

double GameLogic::pctTurnTimeLeft() const {
  if (fTutorialGame()) return 1;
  double dtickWhole = m_sync.dtickTurnAllowed;
  // The time taken by the card flip doesn't count. If 20000 ms are allowed and the flip ends after
  // 3000, the whole is 17000, so the share is 1 at that moment.
  if (iState() == cStateDiscard && !fPendingNewGame()) dtickWhole -= m_tickTimeCardFlipFinished - m_sync.tickTurnStart;
  return dtickWhole > 0 ? std::max(0., tickTurnTimeLeft() / dtickWhole) : 0;
}

// Pushes

void GameLogic::syncGameState(const MessageBody& msgbody) {
  // This must be read before takeSync() replaces the state, or no change could be noticed.
  Kstate iStateBefore = iState();
  takeSync(GameSync::read(msgbody));
  bool fNewState = iState() != iStateBefore, fMVPPhaseBegins = fNewState && iState() == cStateMVPSelection;

  if (m_sync.fGameStarted || (fNewState && iState() == cStateDiscard)) {
    // The hands start as opposites: a card is selected in one and not in the other. toggleTrade()
    // relies on this.
    m_modelhand.selectAllCards();
    m_modelhandTrade.deselectAllCards();
  }
  if (m_sync.fGameStarted) {
    m_fMVPGracePeriodOver = false;
    m_icardMVPConfirmed = -1;
    matchColors = {};
    matchColors.setupMatchingTeams(m_modelhand, &m_modelhandTrade);
  }
  if (fMVPPhaseBegins) {
    m_modelhand.deselectAllCards();
    matchColors.setupMatchingTeams(m_modelhand, nullptr);
    matchColors.showMatchingTeamColors(cCardsInHand - 1);
  }

  table->updateTable();
  if (m_sync.fGameStarted) table->startGame();
  table->updateCards();
  if (fMVPPhaseBegins) table->startMVPPhase();
  // The server's choice also becomes the confirmed one, to which a later refusal returns. This
  // comes after the cards were deselected for the new phase, which would otherwise wipe it out.
  if (m_sync.icardMVP && iState() == cStateMVPSelection) pickMVP(m_icardMVPConfirmed = *m_sync.icardMVP, false);
  if (fPendingNewGame()) table->initPendingState();
  if (m_sync.fGameEnded) table->initEndGame();
}

void GameLogic::takeSync(GameSync sync) {
  ++m_cheard;
  // A player who waits keeps the countdown that he was told first.
  bool fCountdown = sync.fPendingNewGame && sync.iState <= cStateMVPSelection;
  // The flag is only exchanged during a countdown. The first such sync sets it and keeps its own
  // times; later ones take over the times in m_sync, which must therefore happen before m_sync is
  // overwritten.
  if (fCountdown && std::exchange(m_fHasInitializedPending, true)) {
    sync.tickTurnStart = m_sync.tickTurnStart;
    sync.dtickTurnAllowed = m_sync.dtickTurnAllowed;
  }
  m_sync = std::move(sync);
  // Both hands are read from the same cards, so an index means the same card in either.
  m_modelhand.deserializeFromMessageBody(m_sync.cards, false);
  m_modelhandTrade.deserializeFromMessageBody(m_sync.cards, false);
  // A value that the sync leaves out keeps what was last known.
  m_cExtraTrades = m_sync.cExtraTrades.value_or(m_cExtraTrades);
  m_pctJackpotWinChance = m_sync.pctJackpotWinChance.value_or(m_pctJackpotWinChance);
  // Results outlast the syncs that follow the end of a game, and are dropped when the next one
  // starts.
  if (m_sync.fGameStarted) m_rgFinalResult.clear();
  if (m_sync.fGameEnded) m_rgFinalResult = m_sync.rgFinalResult;

  // The new jackpot isn't shown yet if it has been won, since that would reveal the result of the spin.
  auto fWon = [](const ResultInfo& result) { return result.seat.coinJackpotWinAmount > 0; };
  if (std::ranges::none_of(m_sync.rgFinalResult, fWon)) {
    m_coinCurrentJackpot = m_sync.coinCurrentJackpot.value_or(m_coinCurrentJackpot);
  }
}

void GameLogic::syncPlayerJoined(const MessageBody& msgbody) {
  ++m_cheard;
  m_sync.readPlayerJoined(msgbody);
  m_coinCurrentJackpot = *m_sync.coinCurrentJackpot;
  table->updateTable();
  if (fPendingNewGame()) table->initPendingState();
}

void GameLogic::processDroppedPlayer(const MessageBody& msgbody) {
  // A player who has played stays in his seat for the results.
  if (iState() >= cStatePostGame && msgbody.getBoolean(Tag::kDBActive)) return;
  // The player's seat may have been given to somebody else already.
  int32_t iseat = msgbody.getInteger(Tag::kDBNumber), userid = msgbody.getInteger(Tag::kDBUserId);
  // Suppose seat 3 has passed from user 7 to user 9. A late message about user 7 then removes
  // nobody.
  std::erase_if(m_sync.rgSeatAllPlayers,
                [&](const Seat& seat) { return seat.iSeatIndex == iseat && seat.userID == userid; });
  table->updateTable();
}

void GameLogic::showGameAboutToStart(const MessageBody& msgbody) {
  table->showGameAboutToStart(msgbody.getBoolean(Tag::kTagValue));
}

void GameLogic::receivedMVPGracePeriodEnded(const MessageBody& msgbody) {
  if (fPendingNewGame()) return;
  m_fMVPGracePeriodOver = true;
  // The turn is timed from here, with the duration that the last sync allowed.
  m_sync.tickTurnStart = msgbody.getLong(Tag::kTagTime).toNumber();
  table->receivedMVPGracePeriodEnded();
}

void GameLogic::receivedNewJackpotWinner(const MessageBody& msgbody) {
  // Now the result may be known, so the jackpot that takeSync() held back is taken over.
  m_coinCurrentJackpot = m_sync.coinCurrentJackpot.value_or(m_coinCurrentJackpot);
  table->receivedNewJackpotWinner(msgbody.getString(Tag::kTagName), msgbody.getLong(Tag::kTagMoney).toNumber());
}

void GameLogic::roundRecapStarted(const MessageBody&) {
  // No sync comes with this message, so the state is set by hand. setPlayerReady() ignores
  // messages in other states.
  m_sync.iState = cStateRoundRecap;
  m_visit->settle();
  table->startRoundRecap();
}

void GameLogic::receivedShowReadyMessage(const MessageBody& msgbody) {
  m_sync.tickTurnStart = msgbody.getLong(Tag::kTagTime).toNumber();
  m_sync.dtickTurnAllowed = msgbody.getLong(Tag::kTagDuration).toNumber();
  table->showReadyWidgetOnRoundRecap();
}

void GameLogic::setPlayerReady(const MessageBody& msgbody) {
  if (iState() == cStateRoundRecap) table->setPlayerReady(msgbody.getInteger(Tag::kDBUserId));
}

void GameLogic::handleOutOfCoins(const MessageBody&) {
  Linkshell::instance().showNoticeCoins({}, Common::getString("main.out_of_coins_dialog"));
}

void GameLogic::kickPlayer(const MessageBody& msgbody) {
  bool fNotReady = msgbody.getInteger(Tag::kDBValue) == kKickNotReady;
  table->kickPlayer(fNotReady ? Common::getString("main.kick_inactive") : Common::getString("main.kick_money"));
}

// Choices of the player. If the answer to one is lost, the choice stays: it has probably arrived, and the next sync
// tells.

void GameLogic::selectedCardForTrading(int32_t icard) {
  const ModelCard& card = m_modelhandTrade[icard];
  // The limit applies only to adding a card. With 3 allowed and 3 selected, a fourth is refused,
  // but one of the three can still be taken back.
  if (!card.fSelected && m_modelhandTrade.numCardsSelected() >= m_sync.cMaxDiscardable) {
    return table->refuseTradeOverLimit();
  }
  toggleTrade(icard);
  // `card` is a reference, so its flag already has the value that toggleTrade() gave it. The
  // answer is later compared with that value.
  SreqTradeCardSelected(icard, card)
      .send(this, {this, &GameLogic::onTradeAnswered, icard, card.fSelected}, Sreq::kIgnoreNoAnswer);
}

void GameLogic::toggleTrade(int32_t icard) {
  // Since the flags are opposites, swapping them moves the card to the other side, and a second
  // swap undoes the first.
  std::swap(m_modelhand[icard].fSelected, m_modelhandTrade[icard].fSelected);
  table->swapCards(icard);
}

void GameLogic::onTradeAnswered(int32_t icard, bool fTaken, const SretvalSimple& sretval) {
  if (fSuccess(sretval.kserror) || !table) return;
  // The card is only put back if it is still as the request left it. If the player has toggled it
  // again meanwhile, that newer choice stands.
  if (iState() == cStateDiscard && m_modelhandTrade[icard].fSelected == fTaken) toggleTrade(icard);
  table->showChoiceRefused();
}

void GameLogic::selectedMVPCard(int32_t icard) {
  pickMVP(icard, true);
  SreqMVPCardSelected(icard, m_modelhand[icard])
      .send(this, {this, &GameLogic::onMVPAnswered, icard}, Sreq::kIgnoreNoAnswer);
}

void GameLogic::pickMVP(int32_t icard, bool fPlaySound) {
  m_modelhand.deselectAllCards();
  // An index of -1 means that no card is confirmed, and leaves the whole hand deselected.
  if (fSlot(icard)) m_modelhand[icard].fSelected = true;
  table->selectMVPCardByIndex(icard, fPlaySound);
}

void GameLogic::onMVPAnswered(int32_t icard, const SretvalSimple& sretval) {
  if (fSuccess(sretval.kserror)) {
    m_icardMVPConfirmed = icard;
  } else if (table) {
    // With card 1 confirmed, suppose the player picks 3 and then 4. A refusal of 3 leaves 4 alone,
    // while a refusal of 4 returns to the card confirmed last.
    if (iState() == cStateMVPSelection && m_modelhand[icard].fSelected) pickMVP(m_icardMVPConfirmed, false);
    table->showChoiceRefused();
  }
}

void GameLogic::setPowerupUsed(KPowerup kpowerup) {
  if (m_cExtraTrades <= 0 || iState() != cStateDiscard) return;
  // An extra trade is turned into a higher limit before the server answers: 2 extra trades and a
  // limit of 3 become 1 and 4. A refusal during the discard state reverses both steps.
  --m_cExtraTrades;
  ++m_sync.cMaxDiscardable;
  table->updateTable();
  SreqPowerUpActivated(kpowerup).send(this, {this, &GameLogic::onPowerupAnswered}, Sreq::kIgnoreNoAnswer);
}

void GameLogic::onPowerupAnswered(const SretvalSimple& sretval) {
  if (fSuccess(sretval.kserror) || !table || iState() != cStateDiscard) return;
  ++m_cExtraTrades;
  --m_sync.cMaxDiscardable;
  table->updateTable();
  table->showChoiceRefused();
}

// Coins

void GameLogic::creditPrize() {
  updateCoins(m_visit->round, m_visit->round->owed().coins);
}

void GameLogic::awardJackpot(double coinJackpot, bool fSpinnerIsClient) {
  SreqAwardJackpot(coinJackpot, fSpinnerIsClient)
      .send(this, {this, &GameLogic::onJackpotAwarded}, {this, &GameLogic::creditJackpot});
}

void GameLogic::onJackpotAwarded(const SretvalAwardJackpot& sretval) {
  if (sretval.fClientIsSpinner) updateCoins(m_visit->roundJackpot, sretval.coinAmount);
}

void GameLogic::creditJackpot() {
  updateCoins(m_visit->roundJackpot, m_visit->roundJackpot->owed().coins);
}

// Credits coins, but never more than is owed, so that nothing is credited twice.
void GameLogic::updateCoins(Round* round, double coins) {
  constexpr int32_t kDtickCredit = 2500;
  // If 800 coins are reported but 500 are owed, 500 are credited.
  coins = std::min(coins, round->owed().coins);
  if (coins <= 0) return;
  updateCharms();
  round->credit({coins}, kDtickCredit);
  // The credit doesn't depend on the table, which may be gone when an answer arrives.
  if (table) table->showCoinsWon();
}

void GameLogic::updateCharms() {
  if (!fTutorialGame() && !fPendingNewGame()) Linkshell::instance().doCharmPayouts();
}

// Progress

// Sends a message about the client's progress. With `sendAgain`, a lost one is repeated unless the table has moved on,
// since the server has no time limit there. After a refusal it isn't repeated.
template <MsgTag msgtag>
void GameLogic::send(std::string_view stTrace, void (GameLogic::*sendAgain)()) {
  Output::debug(this, Common::stTracePrefix, stTrace);
  // The count of syncs heard is stored with the request, for comparison when no answer comes.
  SreqSimple<msgtag>().send(this, {this, &GameLogic::onAnswered, sendAgain != nullptr},
                            {this, &GameLogic::onUnanswered, sendAgain, m_cheard});
}

void GameLogic::onAnswered(bool fAwaited, const SretvalSimple& sretval) {
  // The client can't go on without a message that it would have repeated, so a refusal ends the
  // visit to the table. Refusals of other messages are ignored.
  if (fAwaited && !fSuccess(sretval.kserror) && table) table->kickPlayer(Common::getString("main.kick_refused"));
}

void GameLogic::onUnanswered(void (GameLogic::*sendAgain)(), int32_t cheardThen) {
  // If the count was 7 on sending and is still 7, the message is sent again, with a fresh count. A
  // sync or a player joining raises it and stops the repeats; other pushes don't.
  if (sendAgain && m_cheard == cheardThen) (this->*sendAgain)();
}

void GameLogic::sendClientInitializedMessage() {
  send<Msg::kCustomMessageClientInitialized>("Sending kCustomMessageClientInitialized",
                                             &GameLogic::sendClientInitializedMessage);
}

void GameLogic::sendMVPInitCompleteMessage() {
  send<Msg::kCustomMessageMVPInitComplete>("Sending MVP init complete");
}

void GameLogic::sendPostGameReadyMessage() {
  // Outside the tutorial this is sent once, and a lost message isn't repeated.
  send<Msg::kCustomMessagePostGameReady>("Sending kCustomMessagePostGameReady",
                                         fTutorialGame() ? &GameLogic::sendPostGameReadyMessage : nullptr);
}

void GameLogic::sendJackpotReadyMessage() {
  send<Msg::kCustomMessageJackpotCompleteReady>("Sending kCustomMessageJackpotCompleteReady");
}

void GameLogic::sendActivatedRoundRecapWidgetMessage() {
  send<Msg::kCustomMessageActivateRoundRecapWidget>("Sending kCustomMessageActivateRoundRecapWidget");
}

void GameLogic::sendRoundRecapReadyMessage() {
  send<Msg::kCustomMessageRoundRecapReady>("Sending kCustomMessageRoundRecapReady");
}

void GameLogic::sendAdvanceTutorialMessage() {
  send<Msg::kCustomMessageAdvanceTutorialRound>("Sending kCustomMessageAdvanceTutorialRound",
                                                &GameLogic::sendAdvanceTutorialMessage);
}

void GameLogic::resetTutorial() {
  send<Msg::kCustomMessageResetTutorial>("Sending kCustomMessageResetTutorial", &GameLogic::resetTutorial);
}

}  // namespace fivecarddraft
