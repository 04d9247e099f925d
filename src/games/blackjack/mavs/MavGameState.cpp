/*
 * Follows the server through the hands of the second table and manages the player's bet and seats.
 * States from the server are held while cards are being dealt or a hand is settling; then apply()
 * updates the dealer and the seats and starts what the status calls for: beginHand() clears the
 * table, deal() shows the cards, endHand() brings the results. The flags m_fDealt and m_fEnding
 * keep repeated states of one hand from starting these again. The bet moves along a fixed ladder,
 * and bet times seats is checked against the player's coins.
 */
#include "games/blackjack/mavs/MavGameState.h"

#include <algorithm>
#include <ranges>

#include "app/place_navigation/model/Betsize.h"
#include "app/room_interface/Round.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::second {

namespace mavGameState_cpp {
// Must stay in ascending order: coinBetNext() searches it by halves, and command_decreaseBet()
// walks it from the top down.
constexpr double kBets[] = {100,   250,   500,    1000,   2500,   5000,   10000,
                            25000, 50000, 100000, 250000, 500000, 750000, 1000000};
}

using Timing = HelperAnimationTiming;

MavGameState::MavGameState(Autocleaner* owner, const Betsize& betsize, bool fMultiplayer, Round* round,
                           const DataGameState& data)
    : Mav(owner),
      fMultiplayer(fMultiplayer),
      round(round),
      mavDealer(make<MavDealer>(this)),
      m_coinMin(betsize.coinMin),
      m_coinMax(betsize.coinMax) {
  m_mvectorMavPlayer->autocleaner(this);
  coinBet_(m_coinMin);
  PlayerMe* me = Pcache::playerMe();
  // Whenever the balance changes, the bet is checked again, and the player is offered coins if he
  // can't pay for any.
  subscribe(me, me->prop_coinBalance, {this, [](MavGameState* mav) { mav->ensureValidBet(true); }});

  // A player who comes at the end of a hand doesn't see it. One who comes during a hand sees all cards lying there.
  m_fEnding = fHandOver(data.kgamestatus);
  // Both flags must be set before apply(), which would otherwise start deal() or endHand() for
  // this first state.
  m_fDealt = !fHandStart(data.kgamestatus);
  apply(data);
  showAllAtOnce();
  if (fMultiplayer) playSeats(1);
}

void MavGameState::onDispose() {
  mavPlayerCurrent_(nullptr);
  Mav::onDispose();
}

MavPlayer* MavGameState::findSeat(int32_t userid) const {
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    if (seat->userid() == userid) return seat;
  }
  return nullptr;
}

// The seat that is to act, or -1 if there is none. A seat that stands on 21 counts as having
// nothing to decide.
int32_t MavGameState::iseatAction() const {
  if (kgamestatus() == Kgamestatus::RequestInsuranceBets) return fMultiplayer ? -1 : iseatInsurance;
  MavPlayer* seat = mavPlayerCurrent();
  if (kgamestatus() != Kgamestatus::PlayerTurns || !seat || !seat->fTimeToAct() || seat->fStandOn21()) return -1;
  return fMultiplayer ? seat->iseatView : m_iseatActive;
}

// Following the server

void MavGameState::updateFromMessage(const DataGameState& data) {
  m_held.push_back(data);
  applyHeld();
}

void MavGameState::applyHeld() {
  // The conditions are tested again after each state, because apply() may start an animation. If
  // the first of three held states deals cards, the other two wait until m_timerDealing calls
  // back.
  while (!m_held.empty() && fDoneDealing() && !m_timerSettling.fPending()) {
    DataGameState data = std::move(m_held.front());
    m_held.pop_front();
    apply(data);
  }
}

void MavGameState::apply(const DataGameState& data) {
  Kgamestatus status = data.kgamestatus;
  // Several states can arrive while bets are being placed. m_fDealt is still set from the previous
  // hand at the first of them, and beginHand() clears it.
  if (fHandStart(status) && m_fDealt) beginHand();
  if (status == Kgamestatus::PlayerTurns) secondsTimeout_(data.secondsSolo);
  if (status == Kgamestatus::RequestInitialBets || status == Kgamestatus::RequestInsuranceBets) {
    secondsTimeout_(data.secondsGroup);
  }
  m_iseatActive = data.iseatActive;
  auto asked = std::ranges::find(data.seats, Kplayerstatus::TimeToDecideAboutInsurance, &DataSeat::kplayerstatus);
  // -1 if no seat is being asked about insurance; if several are, the first in the list counts.
  iseatInsurance = asked == data.seats.end() ? -1 : asked->iseat;
  kgamestatus_(status);

  if (!fTableCleared()) mavDealer->updateFromMessage(data.dealer);
  for (int32_t index = 0; index < std::ssize(data.seats); ++index) {
    // Seats are created as the server first lists them and are reused afterwards, so an index
    // means the same seat object from then on.
    if (index == m_mvectorMavPlayer->length()) m_mvectorMavPlayer->push(make<MavPlayer>(this));
    m_mvectorMavPlayer->getAt(index)->updateFromMessage(data.seats[index]);
  }
  // The first seat that is to act or active becomes the current one. If there is none, the
  // previous one stays.
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    if (!seat->fTimeToAct() && !seat->fActive()) continue;
    mavPlayerCurrent_(seat);
    break;
  }

  // exchange() sets the flag while testing it, so the first state after the betting deals and
  // later ones don't. The hands were updated above, so their cards are there to be revealed.
  if (!fHandStart(status) && !std::exchange(m_fDealt, true)) deal();
  if (fHandOver(status) && !m_fEnding) endHand();
  watchIdle();
  MavHand* mavHandDealer = mavDealer->mavHand();
  aaaDebug_(text(stName(status), "\n", mavHandDealer ? mavHandDealer->aaaDebug() : "No Hand"));
}

void MavGameState::showAllAtOnce() {
  std::vector<MavHand*> hands;
  if (mavDealer->mavHand()) hands.push_back(mavDealer->mavHand());
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    for (MavHand* mavHand : *seat->mvectorMavHand()) hands.push_back(mavHand);
  }
  // NO_TWEEN shows the cards without an animation.
  for (MavHand* mavHand : hands) {
    for (MavCard* mavCard : mavHand->cardsUnrevealed()) mavCard->dmillisReveal(MavCard::NO_TWEEN);
  }
}

void MavGameState::beginHand() {
  m_fDealt = m_fEnding = fPlacingBet = false;
  mavDealer->clearHand();
  for (MavPlayer* seat : *m_mvectorMavPlayer) seat->handStarted();
  // Lowers a bet that the player can no longer pay, without showing him the coin notice yet.
  ensureValidBet(false);
}

// Deals two cards to each seat, going round the table twice, with the dealer last.
void MavGameState::deal() {
  std::vector<MavHand*> hands;
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    if (seat->countHands() > 0) hands.push_back(seat->mvectorMavHand()->getAt(0));
  }
  // Computed from the number of seats' hands, before the dealer's hand joins the list.
  int32_t dmillisDeal = Timing::dmillisDeal(int32_t(hands.size()));
  hands.push_back(mavDealer->mavHand());

  // The delay grows by one step per card. With two seats and a step of d, the first round comes at
  // 1, 1+d and, for the dealer, 1+2d; the second round begins at 1+3d.
  int32_t dmillis = 1;
  for (int32_t icard : {0, 1}) {
    for (MavHand* mavHand : hands) mavHand->reveal(icard, std::exchange(dmillis, dmillis + Timing::dmillisCardDelay));
  }
  m_timerDealing.start(dmillisDeal, {this, &MavGameState::applyHeld});
}

void MavGameState::endHand() {
  m_fEnding = true;
  m_countHandsPlayed = m_countHandsWon = 0;
  MavHand* mavHandDealer = mavDealer->mavHand();
  int32_t millisAggregateDelay = 0;
  // The dealer's hidden cards turn one after another, each with a random extra delay. The sum of
  // the steps then tells the seats when to show their results, so that these come after the
  // dealer's cards.
  for (MavCard* mavCard : mavHandDealer->cardsUnrevealed()) {
    mavCard->dmillisReveal(1 + millisAggregateDelay + randomIndex(500));
    millisAggregateDelay += Timing::dmillisDealerCardDelay;
  }
  millisAggregateDelay += Timing::dmillisResolveHandDelay + randomIndex(100);
  for (MavPlayer* seat : *m_mvectorMavPlayer) seat->handFinished(mavHandDealer, millisAggregateDelay);
  // While this timer runs, applyHeld() holds back new states, so the next hand can't clear the
  // table before the results are seen.
  m_timerSettling.start(millisAggregateDelay + Timing::dmillisResolveHandDelay, {this, &MavGameState::onSettled});
}

void MavGameState::countResult(Khandresult khandresult) {
  ++m_countHandsPlayed;
  // The comparison adds 1 or 0: results other than these two count as played but not as won.
  m_countHandsWon += khandresult == Khandresult::PlayerWin || khandresult == Khandresult::PlayerBlackjack;
}

void MavGameState::onSettled() {
  // The old hand is cleared and the round settled before held states are applied, since these may
  // already begin the next hand.
  mavDealer->clearHand();
  round->settle();
  applyHeld();
}

// Measures how long the player has been standing at all of his seats. Those that a solo player doesn't use count as
// standing.
void MavGameState::watchIdle() {
  bool fSeated = false;
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    fSeated |= seat->fMine() && seat->kplayerstatus() != Kplayerstatus::StandingUp;
  }
  if (fSeated) return m_timerIdle.cancel();
  // A running timer isn't started again, or each new state from the server would put off its end.
  if (m_timerIdle.fPending()) return;
  m_timerIdle.start(fMultiplayer ? kDtickStandingShared : kDtickStandingSolo, {this, &MavGameState::onIdleTooLong});
}

void MavGameState::onIdleTooLong() {
  Linkshell::instance().command_gotoCasinoLobby();
}

// Seats

// Whether a solo player plays this seat. His seats spread from the middle one, first to the right.
bool MavGameState::fPlays(int32_t iseat) const {
  // Integer division puts the odd seat on the right: 2 seats are the centre and the one after it,
  // 3 add the one before it, and 4 reach from one before to two after.
  int32_t iseatBase = kIseatCenter - (countSeats() - 1) / 2;
  return iseat >= iseatBase && iseat < iseatBase + countSeats();
}

void MavGameState::playSeats(int32_t countSeats) {
  countSeats_(countSeats);
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    // Seats of other players are left alone.
    if (seat->fMine()) fPlays(seat->iseat()) ? seat->command_rejoin() : seat->command_standUp();
  }
}

void MavGameState::standUpWhoHasNotBet() {
  for (MavPlayer* seat : *m_mvectorMavPlayer) {
    if (seat->fMine() && seat->kplayerstatus() == Kplayerstatus::WaitingToBet) seat->command_standUp();
  }
}

bool MavGameState::fCanIncreaseSeat() const {
  return countSeats() < kCseat && fAffordable(coinBet(), countSeats() + 1);
}

void MavGameState::command_increaseSeat() {
  if (fMultiplayer) return Output::info(this, "CAN'T ADD SEATS IN MULTIPLAYER");
  if (!fCanIncreaseSeat()) return;
  playSeats(countSeats() + 1);
  Output::info(this, "ADDED SEAT (", countSeats(), ")");
}

void MavGameState::command_decreaseSeat() {
  if (fMultiplayer) return Output::info(this, "CAN'T REMOVE SEATS IN MULTIPLAYER");
  if (!fCanDecreaseSeat()) return;
  playSeats(countSeats() - 1);
  Output::info(this, "REMOVED SEAT (", countSeats(), ")");
}

// The bet

bool MavGameState::fAffordable(double coinBet, int32_t countSeats) const {
  // The whole stake counts, and an exact match is enough: 500 at 3 seats needs a balance of 1500.
  return coinBet * countSeats <= Pcache::playerMe()->coinBalance();
}

// The next higher bet, or 0 if there is none.
double MavGameState::coinBetNext() const {
  // Finds the first step above the bet, even if the bet itself isn't on the ladder: 600 leads to
  // 1000.
  const double* next = std::ranges::upper_bound(mavGameState_cpp::kBets, coinBet());
  return next == std::end(mavGameState_cpp::kBets) ? 0 : *next;
}

bool MavGameState::fCanIncreaseBet() const {
  return coinBet() < m_coinMax && coinBetNext() > 0 && fAffordable(coinBetNext(), countSeats());
}

void MavGameState::command_increaseBet() {
  if (coinBet() >= m_coinMax) return Output::info(this, "CAN'T INCREASE BET");
  if (coinBetNext() == 0) return Output::info(this, "CAN'T FIND NEXT BET UP");
  if (!fCanIncreaseBet()) return Output::info(this, "CAN'T AFFORD TO INCREASE BET");
  coinBet_(coinBetNext());
  Output::info(this, "INCREASED BET (", coinBet(), ")");
}

// Lowers the bet to the next one that the player can pay. If there is none, he plays fewer hands.
void MavGameState::command_decreaseBet() {
  if (!fCanDecreaseSeat() && !fCanDecreaseBet()) return Output::info(this, "CAN'T DECREASE BET");
  // With a bet of 5000 at 2 seats and 3000 coins, 2500 would cost 5000 and is passed over; 1000
  // costs 2000 and is taken, if the minimum allows it.
  for (double coins : mavGameState_cpp::kBets | std::views::reverse) {
    if (coins >= coinBet() || coins < m_coinMin || !fAffordable(coins, countSeats())) continue;
    coinBet_(coins);
    return Output::info(this, "DECREASED BET (", coinBet(), ")");
  }
  // No step fits all seats, so the bet falls to the minimum and seats are given up one by one.
  // With a minimum of 100, 3 seats and 150 coins, one seat remains.
  coinBet_(m_coinMin);
  while (fCanDecreaseSeat()) {
    command_decreaseSeat();
    if (!fAffordable(coinBet(), countSeats())) continue;
    return Output::info(this, "DECREASED BET WITH SEAT (", coinBet(), ",", countSeats(), ")");
  }
  Output::info(this, "CAN'T AFFORD TO PLAY");
}

bool MavGameState::ensureValidBet(bool fShowNoticeCoins) {
  // While a bet is being placed, it counts as valid and isn't lowered, whatever the balance says.
  if (!fPlacingBet && !fAffordable(coinBet(), countSeats())) command_decreaseBet();
  bool fValid = fPlacingBet || fAffordable(coinBet(), countSeats());
  if (!fValid) {
    Output::info(this, "CAN'T BET ", coinBetTotal(), " WITH ", Pcache::playerMe()->coinBalance(), " COINS");
    if (fShowNoticeCoins) Linkshell::instance().showNoticeCoins();
  }
  // Fires for a bad bet too, so listeners have to check for themselves what can be paid.
  fire(trig_betValidated);
  return fValid;
}

void MavGameState::command_placeBet() {
  // Cleared first, because ensureValidBet() would accept anything while the flag is set. It is set
  // again before the seats bet, so that a change of the balance meanwhile doesn't lower the bet.
  fPlacingBet = false;
  if (!ensureValidBet(true)) return;
  fPlacingBet = true;
  // Seats that stand have to bet first: otherwise the cards might be dealt without them.
  for (Kplayerstatus status : {Kplayerstatus::StandingUp, Kplayerstatus::WaitingToBet}) {
    for (MavPlayer* seat : *m_mvectorMavPlayer) {
      bool fBets = seat->fMine() && (fMultiplayer || fPlays(seat->iseat()));
      if (fBets && seat->kplayerstatus() == status) seat->command_ensureSeatAndBet();
    }
  }
}

}  // namespace blackjack::second
