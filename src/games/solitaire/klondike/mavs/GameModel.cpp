/*
 * Runs one game of Klondike. Each move changes the table at once and is then reported to the
 * server, whose answer may bring coins or a refusal that ends the game. Scripted moves, if there
 * are some, come before play; a won table then finishes itself, and giving up skips straight to
 * the end. One step timer paces the scripted moves, the automatic finish and the wait before the
 * result is sent, while a second one brings up the hint.
 */
#include "games/solitaire/klondike/mavs/GameModel.h"

#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "core/debugging/Output.h"
#include "games/solitaire/klondike/server/SreqKlondike.h"

namespace solitaire::klondike {
namespace gameModel_cpp {

constexpr int32_t kDtickHint = 5000, kDtickCoins = 500, kDtickScriptedMove = 250, kDtickFireworks = 1500;

}  // namespace gameModel_cpp

GameModel::GameModel(Autocleaner* owner, int32_t coinBet, const SretvalStartGameKlondike& sretval)
    : Mav(owner),
      table(sretval.deal),
      coinBet(coinBet),
      // The servers' records have Klondike's moves under the name of the other solitaire.
      m_roundMoves(make<Round>(this, "Lilypond Move Card")),
      m_roundEnd(make<Round>(this, "Klondike end game")),
      m_rgmoveScripted(sretval.rgmoveScripted) {
  if (!m_rgmoveScripted.empty()) {
    phase_(Phase::Scripted);
    m_timerStep.start(kDtickDeal, {this, &GameModel::playScriptedMove});
  }
  restartHint();
}

// What the player does

void GameModel::tap(Record* record) {
  if (phase() != Phase::Playing) return;
  Record* target = record->getCardBottom();
  // An earlier selection can decide which card moves to the tapped pile. If nothing can move, the
  // tap selects the card instead, or clears the selection when the card isn't playable.
  if (Record* moving = table.getCardToMove(target, m_cardSelected)) return moveCard({target, moving});
  selectCard(table.fPlayable(record) ? record : nullptr);
}

void GameModel::doubleTap(Record* record) {
  if (phase() != Phase::Playing) return;
  selectCard(nullptr);
  if (Record* target = table.getDestination(record)) moveCard({target, record});
}

// The hint stays off for the whole drag. Both outcomes of drop() start its timer again.
void GameModel::beginDrag() {
  selectCard(nullptr);
  m_timerHint.cancel();
  fHint_(false);
}

void GameModel::drop(Record* record, const KlondikeTable::Records& rgtarget) {
  // The first legal target wins, so the order of the list matters when the card overlaps several
  // piles.
  for (Record* target : rgtarget) {
    if (phase() == Phase::Playing && table.fPlayable(record) && KlondikePileData::fLegalMove(*target, *record))
      return moveCard({target, record});
  }
  restartHint();
  fire(trig_noMatch);
}

void GameModel::command_draw() {
  if (phase() == Phase::Playing) draw();
}

void GameModel::command_giveUp() {
  if (phase() == Phase::Playing || phase() == Phase::Scripted) endGame(false);
}

void GameModel::draw() {
  // Must be read before table.draw() changes the piles. It picks the event fired below.
  bool fCycle = table.undrawn().empty();
  if (fCycle && table.drawn().empty()) return;
  selectCard(nullptr);
  restartHint();
  table.draw();
  m_roundMoves->bet({}, SreqTurnCardsFromDrawPile(), {this, &GameModel::onAnswer, static_cast<Record*>(nullptr)},
                    Sreq::kIgnoreNoAnswer);
  fire(fCycle ? trig_deckCycled : trig_drawn);
}

void GameModel::moveCard(KlondikeTable::Move move) {
  selectCard(nullptr);
  restartHint();
  // Described before the move, while the card still lies on the pile it leaves.
  DataMove data = table.describe(move);
  Record* uncovered = table.move(move);
  // A move from one suit pile to another is made here but not sent. For the others, coins won are
  // shown at the uncovered card, or at the moved one if nothing was uncovered.
  if (!data.pileFrom.fSuitPile() || !data.pileTo.fSuitPile()) {
    m_roundMoves->bet({}, SreqMoveCards(data), {this, &GameModel::onAnswer, uncovered ? uncovered : move.cardMoving},
                      Sreq::kIgnoreNoAnswer);
  }
  fire(trig_moved);
  if (phase() == Phase::Playing) checkForAutoWin();
}

void GameModel::selectCard(Record* record) {
  m_cardSelected = record;
  fire(trig_selected);
}

void GameModel::restartHint() {
  fHint_(false);
  auto show = [](GameModel* game) { game->fHint_(game->phase() == Phase::Playing); };
  m_timerHint.start(gameModel_cpp::kDtickHint, {this, show});
}

void GameModel::onAnswer(Record* cardPaid, const SretvalSolitaire& sretval) {
  if (!fSuccess(sretval.kserror)) {
    // Relies on the order of the phases: a refusal that arrives once the game is ending is
    // ignored, so the game isn't ended twice.
    if (phase() >= Phase::Finishing) return;
    // The server's cards no longer match these, so it would refuse all further moves.
    showRefusal(this, sretval.kserror);
    return endGame(false);
  }
  // Draws pass a null card, so their answers never add coins here.
  if (!sretval.coinWon || !cardPaid) return;
  m_roundMoves->settle(gameModel_cpp::kDtickCoins);
  m_cardPaid = cardPaid;
  coinWon_(coinWon() + sretval.coinWon);
  fire(trig_paid);
}

// Moves without the player, and the end of the game

void GameModel::playScriptedMove() {
  const DataMove& data = m_rgmoveScripted.front();
  Record* record = table.find(data.card);
  if (KlondikeTable::Move move = table.resolve(data)) {
    moveCard(move);
    m_rgmoveScripted.pop_front();
  } else if (record && record->pile().fDiscardPile() && !table.fPlayable(record)) {
    // The move stays in the queue and is tried again 250 ms later, so draws repeat until its card
    // is playable.
    draw();
  } else {
    Output::warn(this, "The scripted move of ", data.card.toString(), " can't be made");
    m_rgmoveScripted.clear();
  }
  if (!m_rgmoveScripted.empty())
    return m_timerStep.start(gameModel_cpp::kDtickScriptedMove, {this, &GameModel::playScriptedMove});
  // moveCard() skips the win check during the script, so it is made here once play begins.
  phase_(Phase::Playing);
  checkForAutoWin();
}

void GameModel::checkForAutoWin() {
  if (!table.won()) return;
  phase_(Phase::AutomaticFinish);
  m_timerStep.start(tickCardTween, {this, &GameModel::moveNextCardToSuitPile});
}

// Makes the next move of a game that is won. These moves aren't sent to the server.
void GameModel::moveNextCardToSuitPile() {
  if (table.fComplete()) {
    phase_(Phase::Complete);
    return m_timerStep.start(gameModel_cpp::kDtickFireworks, {this, &GameModel::endGame, true});
  }
  table.move(table.getAutomaticMove());
  fire(trig_moved);
  m_timerStep.start(tickCardTween, {this, &GameModel::moveNextCardToSuitPile});
}

void GameModel::endGame(bool fVictory) {
  // Stops a pending scripted move from running after the player gives up or the server refuses a
  // move.
  m_timerStep.cancel();
  fHint_(false);
  m_fVictory = fVictory;
  phase_(Phase::Finishing);
  // Unlike the moves, this request handles a missing answer, because the game must reach Over
  // either way.
  m_roundEnd->bet({}, SreqFinishGame(fVictory), {this, &GameModel::onFinished}, {this, &GameModel::onFinishLost});
}

void GameModel::onFinished(const SretvalSolitaire& sretval) {
  if (fSuccess(sretval.kserror)) {
    m_coinClear = sretval.coinWon;
  } else {
    showRefusal(this, sretval.kserror);
  }
  phase_(Phase::Over);
}

void GameModel::onFinishLost() {
  showNoAnswer(this);
  phase_(Phase::Over);
}

void GameModel::creditClearBonus() {
  m_roundEnd->settle(gameModel_cpp::kDtickCoins);
}

}  // namespace solitaire::klondike
