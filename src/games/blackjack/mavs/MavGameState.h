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
  // None for who has no seat.
  MavPlayer* findSeat(int32_t userid) const;

  PROPERTY(double, secondsTimeout)
  PROPERTY(Kgamestatus, kgamestatus)
  // The seat that is active, or was last.
  PROPERTY(Ref<MavPlayer>, mavPlayerCurrent)
  // 0 at a solo table until all five seats are the player's.
  PROPERTY(int32_t, countSeats)
  // Of each hand.
  PROPERTY(double, coinBet)
  PROPERTY(std::string, aaaDebug)
  // The bet has been held against the balance anew.
  const Trig trig_betValidated = trigNext();

  bool fDoneDealing() const { return !m_timerDealing.fPending(); }
  // The hand is over and its cards are gone, or were never seen; the next hasn't begun.
  bool fTableCleared() const { return m_fEnding && !m_timerSettling.fPending(); }
  // The place on the screen that the dealer points at, or -1.
  int32_t iseatAction() const;
  // Of the hands that were settled last.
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

  // For the room.
  void updateFromMessage(const DataGameState& data);
  void playSeats(int32_t countSeats);

  // For the seats. A solo player is asked about insurance seat by seat.
  int32_t iseatInsurance = -1;
  // The coins of this hand are on their way to the table, so the bet is no longer fitted to the balance.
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
