#include "games/poker/mavs/GameModel.h"

#include <algorithm>

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/poker/server/SreqPoker.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace poker {
namespace gameModel_cpp {

// The first is the pause before the player is asked to buy in again, so that he sees the hand that took his last chips.
constexpr int32_t kDtickRebuy = 4000, kDtickWatch = 5000;

int32_t tableTypeOf(const Room& room) {
  const auto* options = room.gameconfigAs<GameconfigPoker>();
  return options ? options->kpokerblind->id - Kpokerblind::Small.id : 0;
}

}  // namespace gameModel_cpp

GameModel::GameModel(Autocleaner* owner, Room* room)
    : Mav(owner), tableType(gameModel_cpp::tableTypeOf(*room)), m_round(make<Round>(this, "Poker")) {
  room->functionAtStake = {this, &GameModel::stAtStake};
}

GameModel::~GameModel() = default;

int32_t GameModel::seatMine() const {
  return m_state.seatOf(Pcache::useridMe());
}

bool GameModel::fInHand() const {
  return seatMine() != kNobody && m_state.seats[seatMine()].fInHand && m_state.street != Kstreet::Result;
}

bool GameModel::fAllIn() const {
  return fInHand() && (m_fActing ? m_fActingAllIn : m_state.seats[seatMine()].stack == 0);
}

bool GameModel::fMyTurn() const {
  return fInHand() && m_state.turn == seatMine() && !m_fActing && !m_fDealing;
}

Cards GameModel::holeCards() const {
  bool fOnBoard = std::ranges::find_first_of(m_holeCards, m_state.board) != m_holeCards.end();
  bool fHeld = seatMine() != kNobody && m_state.seats[seatMine()].fInHand && m_handIdHole == m_state.handId;
  return fHeld && !fOnBoard && m_holeCards.size() == 2 ? m_holeCards : Cards();
}

int64_t GameModel::raiseMost() const {
  return seatMine() == kNobody ? 0 : m_state.seats[seatMine()].stack + m_state.seats[seatMine()].bet;
}

int64_t GameModel::raiseToShareOfPot(double share) const {
  if (seatMine() == kNobody) return 0;
  int64_t called = m_state.seats[seatMine()].bet + m_state.call;
  int64_t wanted = called + int64_t(share * double(m_state.potTotal() + m_state.call));
  return std::min(std::max(wanted, m_state.leastRaise), raiseMost());
}

// What the server tells

// Asks for the table's state, again and again until one has come.
void GameModel::watch() {
  SreqWatch().send();
  m_timerWatch.start(gameModel_cpp::kDtickWatch, {this, &GameModel::watch});
}

void GameModel::onMessage(const MessageBody& messageBody) {
  if (messageBody.getTagValue() == int32_t(Messages::kCustomMessageHoleCards)) {
    m_handIdHole = messageBody.getInteger(Messages::kHandId);
    m_holeCards = readCards(messageBody, 2);
    return fire(trig_changed);
  }
  if (std::optional<TableState> state = TableState::fromMessage(messageBody)) return onState(std::move(*state));
  Output::warn(this, "A state of the table can't be played");
  m_timerWatch.start(gameModel_cpp::kDtickWatch, {this, &GameModel::watch});
}

void GameModel::onState(TableState state) {
  using namespace gameModel_cpp;
  m_timerWatch.cancel();
  TableState before = std::exchange(m_state, std::move(state));
  if (m_state.handId != before.handId) m_fStaked = false;
  keepLostStack(before);
  m_fStaked |= fInHand() && m_state.seats[seatMine()].bet > 0;
  if (m_state.turn != seatMine()) m_fActing = false;
  if (!fInHand()) fCheckOrFold(false);
  if (m_state.street == Kstreet::Result && before.street != Kstreet::Result) m_round->settle();  // lets the charms pay
  if (raiseMost() > 0 || fInHand()) {
    m_timerBuyIn.cancel();
    fBuyInOffered_(false);
  } else if (!fBuyInOffered() && !m_timerBuyIn.fPending() && !m_round->fWaiting()) {
    seatMine() == kNobody ? offerBuyIn() : m_timerBuyIn.start(kDtickRebuy, {this, &GameModel::offerBuyIn});
  }
  actOrTell();
}

// Keeps the stack of a player who has let his turns pass. The server removes him from his seat, and returns his chips.
void GameModel::keepLostStack(const TableState& before) {
  int32_t iseatBefore = before.seatOf(Pcache::useridMe());
  if (iseatBefore == kNobody || seatMine() != kNobody || m_fLeaving) return;
  m_stkeyBuyIn = "qy.poker_gpu.buy_in.again";
  m_round->owe({double(before.seats[iseatBefore].stack)});
  m_round->settle();
}

void GameModel::actOrTell() {
  if (fMyTurn() && fCheckOrFold()) return act(m_state.call > 0 ? Kaction::Fold : Kaction::Check, 0);
  fire(trig_changed);
}

void GameModel::endDealing() {
  m_fDealing = false;
  actOrTell();
}

// What the player does

void GameModel::offerBuyIn() {
  fBuyInOffered_(true);
}

void GameModel::buyIn(int64_t coins) {
  if (!fBuyInOffered()) return;
  fBuyInOffered_(false);
  m_stkeyBuyIn = "qy.poker_gpu.buy_in.text";
  m_round->bet({double(coins)}, SreqBuyIn(coins), {this, &GameModel::onBoughtIn}, {this, &GameModel::onNoAnswer});
}

void GameModel::onBoughtIn(const SretvalBuyIn& sretval) {
  if (fSuccess(sretval.kserror)) return;
  bool fFull = sretval.kserror == Kserror::Full;
  if (fFull) m_stkeyBuyIn = "qy.poker_gpu.buy_in.full";
  offerBuyIn();
  if (fFull) return;
  sretval.kserror == Kserror::InsufficientMoney ? Linkshell::instance().showNoticeCoins()
                                                : showRefusal(this, sretval.kserror);
}

void GameModel::act(Kaction action, int64_t raiseTo) {
  if (!fMyTurn()) return;
  m_fActing = true;
  // He may leave while the move is still being sent.
  m_fStaked = action != Kaction::Fold;
  m_fActingAllIn = action == Kaction::Raise
                       ? raiseTo == raiseMost()
                       : action == Kaction::Call && m_state.call == m_state.seats[seatMine()].stack;
  fCheckOrFold(false);
  SreqAct(m_state.handId, action, raiseTo).send(this, {this, &GameModel::onActed}, {this, &GameModel::onNoAnswer});
  fire(trig_changed);
}

void GameModel::onActed(const SretvalPoker& sretval) {
  m_fActing = false;
  m_state.turn = kNobody;  // until the server says whose turn it is
  if (fSuccess(sretval.kserror)) return;
  if (sretval.kserror != Kserror::TooLate) showRefusal(this, sretval.kserror);
  watch();
}

// Called without an answer. The table's state will show whether the move was made.
void GameModel::onNoAnswer() {
  m_fActing = false;
  watch();
}

FString GameModel::stAtStake() {
  if (!fInHand() || !m_fStaked) return {};
  return LS(fAllIn() ? "qy.room.leave.text" : "qy.poker_gpu.leave.text");
}

// Leaves the table. The change of place waits for the answer to the request. A player who is all-in has nothing to cash
// out, and the request would fold his hand.
void GameModel::command_leave() {
  PlaceController::instance()->askToLeave({this, &GameModel::leave});
}

void GameModel::leave() {
  m_fLeaving = true;
  if (seatMine() != kNobody && !fAllIn()) m_round->bet({}, SreqCashOut(), nullptr, nullptr);
  Linkshell::instance().command_gotoCasinoLobby();
}

// Called when the room has gone, and the table can't be asked any more. If the player hasn't left by `command_leave`,
// his stack comes as a refund.
void GameModel::cashOut() {
  m_round->dispose();
}

}  // namespace poker
