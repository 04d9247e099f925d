/*
 * Runs one seat of the table: it takes over the server's view of the seat, decides which moves to
 * offer, sends the player's decisions and settles the hands. Each message updates status, hands
 * and actions, then the clock, and lastly makes the moves that need no choice. Decisions that may
 * carry a stake go through the round and lock the seat until an answer or failure comes. Other
 * users' seats take the same path for display, but commands are refused for them.
 */
#include "games/blackjack/mavs/MavPlayer.h"

#include <algorithm>
#include <cmath>

#include "app/room_interface/Round.h"
#include "core/debugging/Output.h"
#include "games/blackjack/mavs/MavGameState.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "games/blackjack/server/SreqBlackjack2.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::second {

namespace mavPlayer_cpp {

constexpr int32_t kDtickCoinsCount = 1000;

// What the log says about an action that is done, and one that is refused, by the action's number.
struct Words {
  const char *stDone, *stRefused;
};
// act() uses the action's numeric value as index, so the rows must follow the order of the enum,
// and a new action needs a row. The first row has null words and must not be used for logging.
constexpr Words kWords[] = {{},
                            {"ACCEPT SPLIT", "SPLIT"},
                            {"DECLINE SPLIT", "DECLINE SPLIT"},
                            {"HIT", "HIT"},
                            {"DOUBLE", "DOUBLE"},
                            {"STAND", "STAND"}};

}  // namespace mavPlayer_cpp

using Timing = HelperAnimationTiming;

MavPlayer::MavPlayer(MavGameState* mavGameState)
    : Mav(mavGameState),
      mavGameState(mavGameState),
      m_clock(make<TurnClock>(this, Callback<void(double)>{this, &MavPlayer::onTimeLeft},
                              Callback<void()>{this, &MavPlayer::onTimeOut})) {
  // Removing a hand from the list also disposes it, so pointers to it must not be used afterwards.
  m_mvectorMavHand->fDisposeElementsOnRemoval = true;
  m_mvectorMavHand->autocleaner(this);
}

// The moves that the player may make

MavHand* MavPlayer::mavhandCurrent() const {
  // The index is -1 after a reset, and a message may name a hand that isn't on the table. Callers
  // must expect null.
  return ihand() >= 0 && ihand() < countHands() ? m_mvectorMavHand->getAt(ihand()) : nullptr;
}

bool MavPlayer::fMine() const {
  return userid() == Pcache::useridMe();
}

bool MavPlayer::fActionAvailable(Kplayeraction action) const {
  return std::ranges::count(m_rgaction, action) > 0;
}

bool MavPlayer::fBetAvailable() const {
  // At a solo table the middle seat offers the bet for all the hands.
  return mavGameState->kgamestatus() == Kgamestatus::RequestInitialBets &&
         kplayerstatus() == Kplayerstatus::WaitingToBet && (mavGameState->fMultiplayer || iseat() == kIseatCenter);
}

bool MavPlayer::fInsuranceAvailable() const {
  // A solo player is asked seat by seat, so the other seats stay silent although their status is
  // the same.
  return mavGameState->kgamestatus() == Kgamestatus::RequestInsuranceBets &&
         kplayerstatus() == Kplayerstatus::TimeToDecideAboutInsurance &&
         (mavGameState->fMultiplayer || iseat() == mavGameState->iseatInsurance);
}

bool MavPlayer::fTimeToAct() const {
  // An insurance question counts as a turn, so clock, highlighting and automatic moves treat both
  // alike.
  return kplayerstatus() == Kplayerstatus::TimeToAct || fInsuranceAvailable();
}

bool MavPlayer::fStandOn21() const {
  // Waiting seats are included, so that a hand of 21 offers no move in advance. The stand itself
  // is sent when the turn comes.
  bool fToPlay = kplayerstatus() == Kplayerstatus::TimeToAct || kplayerstatus() == Kplayerstatus::WaitingForTurnToAct;
  return fToPlay && mavhandCurrent() && mavhandCurrent()->totalValue() == kTwentyOne;
}

bool MavPlayer::fCanAfford(double shareOfStake) const {
  // The share is that of the extra stake: with 100 on the hand, 1 asks for another 100 and 0.5 for
  // 50. The balance is the signed-in player's, so the answer has a meaning for his own seat only.
  // Without a current hand it is false.
  return mavhandCurrent() && mavhandCurrent()->coinBet() * shareOfStake <= Pcache::playerMe()->coinBalance();
}

bool MavPlayer::fTooBrokeToSplit() const {
  return fActionAvailable(Kplayeraction::SplitYes) && !fCanAfford(1);
}

bool MavPlayer::fTooBrokeToDouble() const {
  return fActionAvailable(Kplayeraction::DoubleDown) && !fCanAfford(1);
}

bool MavPlayer::fCanActInAdvance() const {
  // A hand whose split or double can't be paid gets no choice in advance at all, not even a hit.
  return mavGameState->fMultiplayer && kplayerstatus() == Kplayerstatus::WaitingForTurnToAct && !fStandOn21() &&
         !fTooBrokeToSplit() && !fTooBrokeToDouble();
}

// A player who stands sees the bet panel too, since he sits down again by betting. At a solo table the middle seat has
// it for all.
bool MavPlayer::fBetUIVisible() const {
  bool fHasPanel = mavGameState->fMultiplayer || (iseat() == kIseatCenter && mavGameState->countSeats() > 0);
  return (fBetAvailable() || (fHasPanel && kplayerstatus() == Kplayerstatus::StandingUp)) && !m_fBetOnRejoin &&
         !m_fAwaitingAnswer;
}

bool MavPlayer::fUIVisible() const {
  return fActive() || fCanActInAdvance() || fBetUIVisible() || (fInsuranceAvailable() && !m_fAwaitingAnswer);
}

bool MavPlayer::fWaiting() const {
  // A seat waits once it has done its part and the table is still in that phase. A seat that has
  // bet, for example, no longer waits when the cards are dealt.
  switch (kplayerstatus()) {
    case Kplayerstatus::HasMadeInitialBet:
      return mavGameState->kgamestatus() == Kgamestatus::RequestInitialBets;
    case Kplayerstatus::HasDecidedAboutInsurance:
      return mavGameState->kgamestatus() == Kgamestatus::RequestInsuranceBets;
    case Kplayerstatus::HasActed:
      return mavGameState->kgamestatus() == Kgamestatus::PlayerTurns;
    default:
      return kplayerstatus() == Kplayerstatus::ReadyToPlay;
  }
}

// The server's messages

void MavPlayer::updateFromMessage(const DataSeat& data) {
  // A change of user, or his leaving, must first drop the old hands and their queued settling, or
  // they would pass to the next user.
  if (userid() && userid() != data.userid) reset();
  iseat_(data.iseat);
  userid_(data.userid);
  if (!userid()) return updateDebug();

  // These old values are read before the setters below overwrite them. The clock logic compares
  // them with the new ones.
  bool fSplitWasOffered = fActionAvailable(Kplayeraction::SplitYes);
  bool fStatusChanged = kplayerstatus() != data.kplayerstatus, fClockRan = m_fClockWanted;
  kplayerstatus_(data.kplayerstatus);
  coinInsurance_(data.coinInsurance);
  // Moving on to another hand of the same seat gives the player the full time again.
  if (data.ihand != ihand()) restartClock();
  ihand_(data.ihand);
  takeHands(data.hands);
  m_rgaction = data.actions;
  // Answering the split offer is a decision of its own, so the time for playing the hand begins
  // anew.
  if (fSplitWasOffered && !fActionAvailable(Kplayeraction::SplitYes)) restartClock();

  m_fClockWanted = fTimeToAct() || fBetAvailable();
  if (!m_fClockWanted) m_clock->stop();
  // Repeated messages with the same status leave a running clock alone. The phase and the timeout
  // are read from the game state, which must be up to date before its seats are.
  if (m_fClockWanted && (fStatusChanged || !fClockRan)) m_clock->start(mavGameState->secondsTimeout());
  updateActive();
  // Comes after hands, actions and clock, because an automatic move relies on all of them and may
  // send a request at once.
  actByItself();
  fire(trig_actions);
  updateDebug();
}

void MavPlayer::updateActive() {
  // While an answer is awaited the seat is inactive, but its current hand stays marked below.
  // Betting makes a seat active at a solo table and not at a shared one.
  fActive_(!m_fAwaitingAnswer && (fTimeToAct() || (!mavGameState->fMultiplayer && fBetAvailable())));
  for (MavHand* mavHand : *m_mvectorMavHand) mavHand->fActive(fTimeToAct() && mavHand == mavhandCurrent());
}

void MavPlayer::takeHands(const std::vector<DataHand>& hands) {
  // An empty list doesn't remove hands; settling, a new hand or a reset does that. Once the table
  // is cleared, late states that still list the old hands must not bring them back.
  if (hands.empty() || mavGameState->fTableCleared()) return;
  m_fSplit = hands.size() > 1;
  if (countHands() == 0) {
    for (const DataHand& hand : hands) m_mvectorMavHand->push(make<MavHand>(this, hand, this));
    return restartClock();
  }
  if (std::ssize(hands) > countHands()) return takeSplit(hands);
  // The seat may hold more hands than the message lists, and those are left as they are.
  if (std::ssize(hands) < countHands()) return;

  for (int32_t index = 0; index < countHands(); ++index) {
    MavHand* mavHand = m_mvectorMavHand->getAt(index);
    mavHand->updateFromMessage(hands[index]);
    // Starts at 1 because 0 means that no time is set. Two new cards get 1 and 1 +
    // dmillisCardDelay, so they come one after the other.
    int32_t dmillis = 1;
    for (MavCard* mavCard : mavHand->cardsUnrevealed()) {
      mavCard->dmillisReveal(std::exchange(dmillis, dmillis + Timing::dmillisCardDelay));
      restartClock();
    }
  }
}

// Splits the current hand: its second card begins a new hand beside it, and both get another card.
void MavPlayer::takeSplit(const std::vector<DataHand>& hands) {
  MavHand* mavHand = mavhandCurrent();
  if (!mavHand) return;
  // The message must list the halves at ihand() and the place after it. That second index is in
  // range, since the list is longer than the hands on the table. If hand 0 held two eights, it
  // keeps the first and gets a new second card, while the other eight opens hand 1.
  mavHand->updateFromMessage(hands[ihand()]);
  auto mavHandNew = make<MavHand>(this, hands[ihand() + 1], this);
  m_mvectorMavHand->insert(mavHandNew.get(), ihand() + 1);
  // The player has already seen this card in the old hand, so it isn't turned again.
  mavHandNew->reveal(0, MavCard::NO_FLIP);
  mavHand->reveal(1, Timing::dmillisCardDelay);
  mavHandNew->reveal(1, 2 * Timing::dmillisCardDelay);
  restartClock();
}

void MavPlayer::actByItself() {
  if (!fMine() || m_fAwaitingAnswer) return;
  // The second half of command_ensureSeatAndBet(): the seat has been rejoined and may now bet.
  if (m_fBetOnRejoin && kplayerstatus() == Kplayerstatus::WaitingToBet) return command_initialBet();
  if (!fTimeToAct() || !mavhandCurrent()) return;

  // The choice is used up as soon as the turn comes, even if a rule below decides instead, so it
  // can't slip into a later turn.
  Kplayeraction actionChosen = std::exchange(m_kplayeractionInAdvance, Kplayeraction::None);
  if (fInsuranceAvailable()) {
    // Insurance costs half the stake; who can't pay it declines without being asked.
    if (!fCanAfford(0.5)) command_insurancetNo();
  } else if (fStandOn21()) {
    command_stand();
  } else if (fTooBrokeToSplit()) {
    // Declining comes before the advance choice, because the offer has to be answered first.
    command_splitNo();
  } else if (actionChosen != Kplayeraction::None) {
    act(actionChosen);
  }
}

void MavPlayer::reset() {
  // Must come before handStarted(), which removes the hands that the queued calls point to. The
  // new group takes the calls of later rounds.
  m_settling->cancel();
  m_settling = DelayerGroup::mk(this);
  m_clock->stop();
  m_fClockWanted = m_fBetOnRejoin = false;
  m_rgaction.clear();
  handStarted();
  kplayerstatus_(Kplayerstatus::None);
  coinInsurance_(0);
  ihand_(-1);
  fActive_(false);
  userid_(0);
}

void MavPlayer::updateDebug() {
  std::string stHands;
  for (MavHand* mavHand : *m_mvectorMavHand) stHands += mavHand->aaaDebug() + "\n";
  aaaDebug_(text(stName(kplayerstatus()), "\n", stHands.empty() ? "No Hands" : stHands));
}

// Time

void MavPlayer::restartClock() {
  m_clock->reset(mavGameState->secondsTimeout());
}

void MavPlayer::onTimeOut() {
  // Clocks run for other users' seats too, but their moves are up to them.
  if (!fMine()) return;
  if (fBetAvailable()) {
    mavGameState->standUpWhoHasNotBet();
  } else if (fInsuranceAvailable()) {
    // From here on the most cautious answer is given: no insurance, no split, then stand. The
    // split comes before the stand, since it is the question still open.
    command_insurancetNo();
  } else if (fActionAvailable(Kplayeraction::SplitNo)) {
    command_splitNo();
  } else if (fActionAvailable(Kplayeraction::Stand)) {
    command_stand();
  } else {
    Output::info(this, "onUpdateActiveTimeout had no action to take");
  }
}

// The end of a round

void MavPlayer::handFinished(MavHand* mavHandDealer, int32_t& millisAggregateDelay) {
  m_kplayeractionInAdvance = Kplayeraction::None;
  for (MavHand* mavHand : *m_mvectorMavHand) {
    // The delay is passed by reference and grows from seat to seat, so hands are settled in turn.
    // With a start of 0, a step D and a removal delay R, two hands are settled at D and 2D and
    // removed at D + R and 2D + R; the next seat goes on from 2D.
    millisAggregateDelay += Timing::dmillisResolveHandDelay;
    m_settling->call(millisAggregateDelay, {this, &MavPlayer::resolveHand, mavHand, mavHandDealer});
    m_settling->call(millisAggregateDelay + Timing::dmillisRemoveHandDelay, {this, &MavPlayer::removeHand, mavHand});
  }
}

void MavPlayer::resolveHand(MavHand* mavHand, MavHand* mavHandDealer) {
  double coins = mavHand->resolve(*mavHandDealer, coinInsurance());
  // The result is set by resolve(), so it must be counted after that call. Hands of other users
  // count too, while coins are credited for the player's own.
  mavGameState->countResult(mavHand->khandresult());
  if (fMine() && coins > 0) mavGameState->round->credit({coins}, mavPlayer_cpp::kDtickCoinsCount);
}

void MavPlayer::removeHand(MavHand* mavHand) {
  m_mvectorMavHand->remove(mavHand);
  // The server is told once, when the seat's last hand is gone, and not after each hand of a
  // split.
  if (countHands() == 0 && fMine()) send(SreqFinishedHand(iseat()), "onFinishedHand:");
  updateDebug();
}

void MavPlayer::handStarted() {
  m_kplayeractionInAdvance = Kplayeraction::None;
  // Hands cleared this way are neither settled nor reported to the server as finished.
  m_mvectorMavHand->removeAll();
}

// Commands

bool MavPlayer::fAllowed(bool fCondition, std::string_view stDeed) {
  // A refusal is logged with its reason, and the caller must then return without sending anything.
  if (!fMine() || !fCondition) Output::info(this, "CAN'T ", stDeed, fMine() ? " NOW" : " FOR OTHER PLAYER");
  return fMine() && fCondition;
}

void MavPlayer::command_standUp() {
  if (!fAllowed(kplayerstatus() != Kplayerstatus::StandingUp, "STAND UP")) return;
  Output::info(this, "STAND UP");
  send(SreqStandUp(iseat()), "onStandUp:");
}

void MavPlayer::command_rejoin() {
  if (!fAllowed(kplayerstatus() == Kplayerstatus::StandingUp && m_rgaction.empty(), "REJOIN")) return;
  Output::info(this, "REJOIN");
  send(SreqRejoinGame(iseat()), "onRejoinGame:");
}

void MavPlayer::command_ensureSeatAndBet() {
  if (!fAllowed(true, "SIT AND BET")) return;
  if (kplayerstatus() == Kplayerstatus::WaitingToBet) return command_initialBet();
  if (kplayerstatus() != Kplayerstatus::StandingUp) return;
  // The bet can't be sent yet. The wish is kept until a message shows the seat waiting to bet, and
  // actByItself() then places it.
  m_fBetOnRejoin = true;
  command_rejoin();
}

void MavPlayer::command_initialBet() {
  // fBetAvailable() would not do here: at a solo table it is false for seats beside the middle
  // one, which must be able to bet too.
  bool fAsked =
      mavGameState->kgamestatus() == Kgamestatus::RequestInitialBets && kplayerstatus() == Kplayerstatus::WaitingToBet;
  if (!fAllowed(fAsked && !m_fAwaitingAnswer, "BET")) return;
  Output::info(this, "BET");
  m_fBetOnRejoin = false;
  // Set before the stake leaves the balance. With 3000 coins and three bets of 1000, the first
  // leaves 2000, and the bet would otherwise be lowered for the other hands.
  mavGameState->fPlacingBet = true;
  sendDecision(SreqInitialBet(iseat(), mavGameState->coinBet()), mavGameState->coinBet(), "onInitialBet:");
}

void MavPlayer::command_insuranceYes() {
  if (!fAllowed(fInsuranceAvailable() && !m_fAwaitingAnswer && fCanAfford(0.5), "ACCEPT INSURANCE")) return;
  Output::info(this, "ACCEPT INSURANCE");
  // An odd stake is rounded down: 25 gives an insurance of 12. The current hand exists here,
  // because fCanAfford() is false without one.
  sendDecision(SreqInsuranceBet(iseat(), true), std::floor(mavhandCurrent()->coinBet() / 2), "onInsurance:");
}

void MavPlayer::command_insurancetNo() {
  if (!fAllowed(fInsuranceAvailable() && !m_fAwaitingAnswer, "DECLINE INSURANCE")) return;
  Output::info(this, "DECLINE INSURANCE");
  // Declining stakes nothing but is a decision all the same, so the seat is locked until the
  // answer.
  sendDecision(SreqInsuranceBet(iseat(), false), 0, "onInsurance:");
}

void MavPlayer::command_splitYes() {
  act(Kplayeraction::SplitYes);
}

void MavPlayer::command_splitNo() {
  act(Kplayeraction::SplitNo);
}

void MavPlayer::command_hit() {
  act(Kplayeraction::Hit);
}

void MavPlayer::command_stand() {
  act(Kplayeraction::Stand);
}

void MavPlayer::command_double() {
  act(Kplayeraction::DoubleDown);
}

void MavPlayer::act(Kplayeraction action) {
  const mavPlayer_cpp::Words& words = mavPlayer_cpp::kWords[int32_t(action)];
  bool fCosts = action == Kplayeraction::SplitYes || action == Kplayeraction::DoubleDown;
  if (!fAllowed(fActionAvailable(action) && !m_fAwaitingAnswer && (!fCosts || fCanAfford(1)), words.stRefused)) return;

  // Before the turn the choice is stored and not sent, and a later choice replaces it. On the turn
  // any stored one is dropped, since the player has now decided.
  m_kplayeractionInAdvance = fTimeToAct() ? Kplayeraction::None : action;
  Output::info(this, words.stDone, fTimeToAct() ? "" : " (IN ADVANCE)");
  if (!fTimeToAct()) return;
  // Splitting and doubling both add the hand's stake once more: 100 on the hand costs another 100.
  double coinStake = fCosts ? mavhandCurrent()->coinBet() : 0;
  sendDecision(SreqPlayerAction(iseat(), ihand(), coinStake, action), coinStake, "onPlayerAction:");
}

// Requests

template <class Request>
void MavPlayer::send(Request&& sreq, const char* stHandler) {
  // Used for requests without a stake. They don't lock the seat, unlike sendDecision().
  sreq.send(this, {this, &MavPlayer::onAnswer, stHandler}, {this, &MavPlayer::offerAgain});
}

template <class Request>
void MavPlayer::sendDecision(Request&& sreq, double coinStake, const char* stHandler) {
  // Locked before the request goes out, so that neither a second click nor the next message can
  // send another decision.
  m_fAwaitingAnswer = true;
  fActive_(false);
  mavGameState->round->bet({coinStake}, std::move(sreq), {this, &MavPlayer::onDecisionAnswered, stHandler},
                           {this, &MavPlayer::onDecisionFailed});
}

void MavPlayer::onAnswer(const char* stHandler, const SretvalBlackjack2& sretval) {
  Output::info(this, stHandler, sretval.success);
  if (sretval.success) return;
  Output::warn(this, "Server returned an error!");
  offerAgain();
  fire(trig_unexpectedServerResponse);
}

void MavPlayer::onDecisionAnswered(const char* stHandler, const SretvalBlackjack2& sretval) {
  // Unlocked first, because a refusal leads to offerAgain(), which leaves the seat inactive as
  // long as an answer is awaited.
  m_fAwaitingAnswer = false;
  onAnswer(stHandler, sretval);
}

// Nothing is undone here: the following game states tell whether the server has carried out the decision.
void MavPlayer::onDecisionFailed() {
  m_fAwaitingAnswer = false;
  offerAgain();
  // No new message need follow a failure, so forced moves, such as the stand on 21, are tried
  // again here. A bet after rejoining is not, because offerAgain() has dropped that wish.
  actByItself();
}

void MavPlayer::offerAgain() {
  m_fBetOnRejoin = false;
  updateActive();
  fire(trig_actions);
}

}  // namespace blackjack::second
