#pragma once

#include <deque>

#include "games/blackjack/mavs/MavPlayer.h"

namespace app {
class Betsize;
class Round;
}  // namespace app

namespace blackjack::second {

// The second table as the player sees it. It follows the server's game states, but holds them back while cards are
// being dealt or hands settled. It also has the bet, and the number of hands that a solo player plays.
class MavGameState : public Mav {
 public:
  static constexpr int32_t kDtickStandingShared = 300'000, kDtickStandingSolo = 1'800'000;

  MavGameState(Autocleaner* owner, const Betsize& betsize, bool fMultiplayer, Round* round, const DataGameState& data);

  const bool fMultiplayer;
  const Ref<Round> round;
  const Ref<MavDealer> mavDealer;
  MvectorOf_RO<MavPlayer>* mvectorMavPlayer() const { return m_mvectorMavPlayer; }
  // The seat of a user; none if he has no seat.
  MavPlayer* findSeat(int32_t userid) const;

  PROPERTY(double, secondsTimeout)
  PROPERTY(Kgamestatus, kgamestatus)
  // The seat whose turn it is, or was last.
  PROPERTY(Ref<MavPlayer>, mavPlayerCurrent)
  // The number of hands that a solo player chooses to play; 0 until all five seats are his.
  PROPERTY(int32_t, countSeats)
  // The bet for each hand.
  PROPERTY(double, coinBet)
  PROPERTY(std::string, aaaDebug)
  // Fired when the bet has been compared with the balance anew.
  const Trig trig_betValidated = trigNext();

  bool fDoneDealing() const { return !m_timerDealing.fPending(); }
  // True between two hands, once the cards of the last one are gone.
  bool fTableCleared() const { return m_fEnding && !m_timerSettling.fPending(); }
  // The place on the screen to which the dealer points, or -1.
  int32_t iseatAction() const;
  // True if the player has won less than half of the hands that were settled last.
  bool fHouseWon() const { return 2 * m_countHandsWon < m_countHandsPlayed; }

  double coinBetTotal() const { return coinBet() * countSeats(); }
  bool fCanIncreaseBet() const;
  bool fCanDecreaseBet() const { return coinBet() > m_coinMin; }
  bool fCanIncreaseSeat() const;
  bool fCanDecreaseSeat() const { return countSeats() > 1; }

  COMMAND(command_increaseBet)
  COMMAND(command_decreaseBet)
  COMMAND(command_increaseSeat)
  COMMAND(command_decreaseSeat)
  COMMAND(command_placeBet)

  // Called by the room, with what the server has pushed.
  void updateFromMessage(const DataGameState& data);
  void playSeats(int32_t countSeats);

  // The seat that is asked about insurance: a solo player answers for one seat after the other.
  int32_t iseatInsurance = -1;
  // True while the coins of a bet are on their way to the table: the bet isn't fitted to the balance then.
  bool fPlacingBet = false;
  void countResult(Khandresult khandresult);
  void standUpWhoHasNotBet();

 private:
  void onDispose() override;

  void apply(const DataGameState& data);
  void applyHeld();
  void showAllAtOnce();
  void beginHand();
  void deal();
  void endHand();
  void onSettled();
  void watchIdle();
  void onIdleTooLong();

  bool fPlays(int32_t iseat) const;
  bool fAffordable(double coinBet, int32_t countSeats) const;
  double coinBetNext() const;
  bool ensureValidBet(bool fShowNoticeCoins);

  const double m_coinMin, m_coinMax;
  const Ref<MvectorMavPlayer> m_mvectorMavPlayer = make<MvectorMavPlayer>(true);
  int32_t m_iseatActive = -1;

  std::deque<DataGameState> m_held;
  Timer m_timerDealing{this}, m_timerSettling{this}, m_timerIdle{this};
  bool m_fDealt = false;   // this hand's first cards are on the table
  bool m_fEnding = false;  // from the end of a hand until the next begins
  int32_t m_countHandsPlayed = 0, m_countHandsWon = 0;
};

}  // namespace blackjack::second
