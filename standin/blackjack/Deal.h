#pragma once

#include <span>
#include <vector>

#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"
#include "standin/tables/Shoe.h"

// One round of blackjack, from the bets to the payment. It has seats, but knows no players, messages or time.
namespace standin::twentyone {

using blackjack::Cards, blackjack::Khandresult;
using Action = blackjack::second::Kplayeraction;

struct Hand {
  Cards cards() const { return {rgid, ccard}; }
  int32_t value() const { return blackjack::totalOf(cards()).value; }

  int32_t id = 0;  // counted from 0, in the order in which the seat has got its hands
  int64_t bet = 0;
  bool fDoubled = false;
  std::size_t ccard = 0;
  int32_t rgid[22];  // ids from the shoe
};

// The bets and hands of a seat.
struct Box {
  std::span<const Hand> hands() const { return {rghand, std::size_t(chand)}; }
  bool fPlays() const { return chand > 0; }
  bool fDone() const { return ihand == chand; }
  // The hand that is being played, or was played last.
  const Hand& current() const { return rghand[ihand - fDone()]; }
  int64_t coinsStaked() const;

  Hand rghand[blackjack::kChandMost];
  int32_t chand = 0, ihand = 0;
  int64_t insurance = 0;
  bool fSplitDeclined = false;  // for the current hand
  bool fStacked = false;        // gets the cards that `stackHands` has chosen
};

class Deal {
 public:
  static constexpr int32_t kCseatMost = 6;

  explicit Deal(Random random) : m_shoe(blackjack::kCdeck, random) {}

  // Clears the table, and shuffles.
  void begin();
  // Chooses the next cards of the stacked boxes, and the dealer's: "8,8,Kh".
  void stackHands(std::string_view stCards) { m_rgidForHands = takeOut(stCards); }
  void stackDealer(std::string_view stCards) { m_rgidForDealer = takeOut(stCards); }

  void bet(int32_t iseat, int64_t coins, bool fStacked = false);
  // Removes a seat's hands.
  void fold(int32_t iseat);
  // Lets a seat's hands stand, to be settled with the others. The seat is free for another player.
  void setAside(int32_t iseat) { m_rgboxAside.push_back(m_rgbox[iseat]); }
  const std::vector<Box>& aside() const { return m_rgboxAside; }
  bool fAnyBet() const;

  void dealCards();
  bool fDealt() const { return m_dealer.ccard > 0; }
  bool fOffersInsurance() const { return blackjack::pointsOf(m_dealer.rgid[0]) == blackjack::kPointsAce; }
  int64_t priceOfInsurance(int32_t iseat) const { return m_rgbox[iseat].rghand[0].bet / 2; }
  void insure(int32_t iseat) { m_rgbox[iseat].insurance = priceOfInsurance(iseat); }
  bool fDealerBlackjack() const { return blackjack::fNatural(m_dealer.cards()); }

  // The first seat that has a hand to play; -1 if there is none.
  int32_t seatToAct() const;
  bool fAllowed(int32_t iseat, Action action) const;
  int64_t priceOf(int32_t iseat, Action action) const;
  // Makes a move. A hand of 21 isn't finished until its player stands.
  void act(int32_t iseat, Action action);
  // The best move by basic strategy.
  Action advise(int32_t iseat) const;

  // Plays the dealer's hand. He only draws if that can change a result.
  void playDealer();
  Khandresult resultOf(const Box& box, const Hand& hand) const;
  int64_t coinsReturned(const Box& box) const;
  int64_t coinsReturned(int32_t iseat) const { return coinsReturned(m_rgbox[iseat]); }

  const Box& box(int32_t iseat) const { return m_rgbox[iseat]; }
  // The dealer's hand, including his hole card.
  const Hand& dealer() const { return m_dealer; }

 private:
  std::vector<int32_t> takeOut(std::string_view stCards);
  void draw(Hand& hand, std::vector<int32_t>* rgidStacked);
  void draw(Box& box, Hand& hand) { draw(hand, box.fStacked ? &m_rgidForHands : nullptr); }
  void split(Box& box);
  bool fWaitsForDealer(const Box& box) const;

  Shoe m_shoe;
  Box m_rgbox[kCseatMost];
  std::vector<Box> m_rgboxAside;
  Hand m_dealer;
  std::vector<int32_t> m_rgidForHands, m_rgidForDealer;  // the next card is last
};

}  // namespace standin::twentyone
