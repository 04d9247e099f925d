#pragma once

#include "core/helpers/Delayer.h"
#include "games/blackjack/mavs/MavHand.h"
#include "games/blackjack/mavs/TurnClock.h"

namespace blackjack::second {

class MavGameState;
struct SretvalBlackjack2;

// A seat of the second table: who sits there, his hands, and what he may do. At a solo table all five are the player's.
// The commands only act on his own seats, and only when the server would allow it; else they say so in the log.
class MavPlayer : public Mav {
 public:
  explicit MavPlayer(MavGameState* mavGameState);

  MavGameState* const mavGameState;  // its owner
  // The seat's place on the screen, from left to right. The room's view sets it.
  int32_t iseatView = -1;

  PROPERTY(int32_t, iseat)
  // Who sits here; 0 while the seat is empty.
  PROPERTY(int32_t, userid)
  PROPERTY(Kplayerstatus, kplayerstatus, Kplayerstatus::None)
  PROPERTY(double, coinInsurance)
  PROPERTY(int32_t, ihand, -1)
  // True while it is this seat's turn.
  PROPERTY(bool, fActive)
  // The share of the seat's time that is left, from 1 down to below 0.
  PROPERTY(double, pctTimeout)
  PROPERTY(std::string, aaaDebug)

  // Fired when the actions that the seat may take may have changed.
  const Trig trig_actions = trigNext();
  // Fired when the server has refused a request.
  const Trig trig_unexpectedServerResponse = trigNext();

  MvectorOf_RO<MavHand>* mvectorMavHand() const { return m_mvectorMavHand; }
  int32_t countHands() const { return m_mvectorMavHand->length(); }
  MavHand* mavhandCurrent() const;
  // True if the seat has split in this round, even if the hands have been settled and removed since.
  bool fSplit() const { return m_fSplit; }
  // The action that the player has chosen before his turn, to be taken when that comes.
  Kplayeraction kplayeractionInAdvance() const { return m_kplayeractionInAdvance; }

  bool fMine() const;
  // True while a bet, an insurance or an action is unanswered. Nothing more is sent meanwhile.
  bool fAwaitingAnswer() const { return m_fAwaitingAnswer; }
  bool fActionAvailable(Kplayeraction action) const;
  bool fBetAvailable() const;
  bool fInsuranceAvailable() const;
  bool fTimeToAct() const;
  bool fStandOn21() const;
  bool fTooBrokeToSplit() const;
  bool fTooBrokeToDouble() const;
  bool fCanActInAdvance() const;
  bool fBetUIVisible() const;
  bool fUIVisible() const;
  // True while this player waits for the others.
  bool fWaiting() const;

  COMMAND(command_standUp)
  COMMAND(command_rejoin)
  COMMAND(command_ensureSeatAndBet)
  COMMAND(command_initialBet)
  COMMAND(command_insuranceYes)
  COMMAND(command_insurancetNo)
  COMMAND(command_splitYes)
  COMMAND(command_splitNo)
  COMMAND(command_hit)
  COMMAND(command_stand)
  COMMAND(command_double)

  // The following functions are called by the game state only.
  void updateFromMessage(const DataSeat& data);
  // Settles the seat's hands one by one, and moves the table's schedule on for each.
  void handFinished(MavHand* mavHandDealer, int32_t& millisAggregateDelay);
  // Removes what is left of the last round.
  void handStarted();

 private:
  void takeHands(const std::vector<DataHand>& hands);
  void takeSplit(const std::vector<DataHand>& hands);
  void updateActive();
  void actByItself();
  void reset();
  void updateDebug();

  void restartClock();
  void onTimeLeft(double pct) { pctTimeout_(pct); }
  void onTimeOut();

  void resolveHand(MavHand* mavHand, MavHand* mavHandDealer);
  void removeHand(MavHand* mavHand);

  bool fAllowed(bool fCondition, std::string_view stDeed);
  bool fCanAfford(double shareOfStake) const;
  void act(Kplayeraction action);
  template <class Request>
  void send(Request&& sreq, const char* stHandler);
  template <class Request>
  void sendDecision(Request&& sreq, double coinStake, const char* stHandler);
  void onAnswer(const char* stHandler, const SretvalBlackjack2& sretval);
  void onDecisionAnswered(const char* stHandler, const SretvalBlackjack2& sretval);
  void onDecisionFailed();
  void offerAgain();

  const Ref<MvectorMavHand> m_mvectorMavHand = make<MvectorMavHand>(true);
  std::vector<Kplayeraction> m_rgaction;
  Kplayeraction m_kplayeractionInAdvance = Kplayeraction::None;
  bool m_fSplit = false;
  bool m_fBetOnRejoin = false;
  bool m_fAwaitingAnswer = false;

  const Ref<TurnClock> m_clock;
  bool m_fClockWanted = false;
  Ref<DelayerGroup> m_settling = DelayerGroup::mk(this);
};

using MvectorMavPlayer = MvectorOf<MavPlayer>;

}  // namespace blackjack::second
