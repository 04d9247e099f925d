#pragma once

#include "games/poker/model/TableState.h"
#include "standin/tables/Shoe.h"

namespace standin {

// The rules of no-limit hold'em. They have seats, but know no players. The house takes its share of each pot; no other
// chips are created or lost.
//
// To play a hand: `deal`; then `act` as long as it is somebody's turn, and `advance` whenever it is nobody's, until the
// result.
class Holdem {
 public:
  using Kaction = poker::Kaction;
  using Kstreet = poker::Kstreet;
  struct Seat {
    // The seat's bet in this street, and everything that it has put in since the deal.
    int64_t stack = 0, bet = 0, total = 0;
    bool fInHand = false;
    // True from when the player sits down until he has the big blind.
    bool fNew = false;
    Kaction lastAction = Kaction::None;
    // The bet that stood when the player last acted in this street.
    std::optional<int64_t> betAnswered;
    poker::Cards hole;

    bool fCanBet() const { return fInHand && stack > 0; }
  };

  explicit Holdem(int64_t bigBlind) : bigBlind(bigBlind) {}
  const int64_t bigBlind;

  const Seat& seat(int32_t iseat) const { return m_seats[iseat]; }
  const poker::Cards& board() const { return m_board; }
  Kstreet street() const { return m_street; }
  bool fPlaying() const { return m_street != Kstreet::Waiting && m_street != Kstreet::Result; }
  int32_t turn() const { return m_turn; }
  int32_t cinHand() const;
  int32_t cwithChips() const;
  int64_t potTotal() const;
  // What the house has taken of the last hand's pots.
  int64_t houseShare() const { return m_houseShare; }
  // The price of a call for the player whose turn it is, and the least bet to which he can raise, or 0 if he can't.
  int64_t call() const;
  int64_t leastRaise() const;
  // The state as everybody may see it, without the players' names.
  poker::TableState state() const;

  void addChips(int32_t iseat, int64_t chips) { m_seats[iseat].stack += chips; }
  // Adds the chips of a player who sits down. Without his blind, he could leave before each of his blinds, and come
  // back after it.
  void sitDown(int32_t iseat, int64_t chips);
  // Folds a seat's hand, unless it has won already, and returns its stack. This can be done at any time.
  int64_t leave(int32_t iseat);

  // Moves the button, and deals a new hand. At least two seats must have chips.
  void deal(Shoe shoe);
  // Makes a move. Returns false, and does nothing, if the rules forbid it.
  [[nodiscard]] bool act(Kaction action, int64_t raiseTo = 0);
  void advance();
  // Clears the table after a hand.
  void clear();

 private:
  struct Pot {
    int64_t amount;
    std::vector<int32_t> rgiseat;  // the seats that can win it, from the left of the button
  };

  template <class Test>
  int32_t next(int32_t iseat, const Test& test) const;
  bool fMustAct(const Seat& seat) const;
  bool fOthersCanBet(const Seat& seat) const;
  void put(Seat& seat, int64_t bet, Kaction action);
  void passTurn(int32_t iseatFrom);
  void collectBets();
  std::vector<Pot> pots() const;
  void settle();

  std::array<Seat, poker::kSeats> m_seats;
  std::optional<Shoe> m_shoe;
  poker::Cards m_board;
  Kstreet m_street = Kstreet::Waiting;
  int32_t m_button = poker::kNobody, m_turn = poker::kNobody;
  // The bet that has to be matched, and the size of the last full raise.
  int64_t m_bet = 0, m_raise = 0;
  bool m_fCardsShown = false;
  int64_t m_houseShare = 0;
  std::vector<int64_t> m_potsSettled;
  std::vector<poker::TableState::Award> m_results;
};

}  // namespace standin
