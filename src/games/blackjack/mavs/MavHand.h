#pragma once

#include "app/model_view/Mav.h"
#include "gamekit/cards/model/Card.h"
#include "games/blackjack/server/ServerpushGameState.h"

namespace blackjack::second {

class MavPlayer;

class MavCard : public Mav {
 public:
  // Special values of `dmillisReveal`: the card lies face up at once, and its hand opens its fan, or nothing moves at
  // all.
  static constexpr int32_t NO_FLIP = -1, NO_TWEEN = -2;
  // The id of the card that stands for the dealer's hole card.
  static constexpr int32_t kIdBlank = -1;

  MavCard(Autocleaner* owner, int32_t id) : Mav(owner), id(id), card(id % Card::kCount) {}

  // The card's id, which no other card of the shoe has.
  const int32_t id;
  const Card card;

  // How many milliseconds from now the card is dealt and turned; 0 until that is decided.
  PROPERTY_RW(int32_t, dmillisReveal)
  bool fRevealed() const { return dmillisReveal() != 0; }
  // Set by the card's view, once the face can be seen.
  bool fFlipped = false;
};

using MvectorMavCard = MvectorOf<MavCard>;

// A hand of a seat, or the dealer's.
class MavHand : public Mav {
 public:
  // Makes a hand of a seat, or without one the dealer's.
  MavHand(Autocleaner* owner, const DataHand& data, MavPlayer* mavPlayer = nullptr);

  PROPERTY(double, coinBet)
  // True while the seat is to play this hand.
  PROPERTY_RW(bool, fActive)
  PROPERTY(int32_t, totalValue)
  // The hand's result, once it is settled.
  PROPERTY(Khandresult, khandresult)
  PROPERTY(std::string, aaaDebug)

  MvectorOf_RO<MavCard>* mvectorMavCard() const { return m_mvectorMavCard; }
  // The cards whose `dmillisReveal` hasn't been set.
  std::vector<MavCard*> cardsUnrevealed() const;
  // Deals the hand's card at this place, if there is one, after so many milliseconds.
  void reveal(int32_t icard, int32_t dmillisReveal);
  // The value of the cards that the player can see already.
  int32_t getFlippedValue() const;

  bool fPlayable() const;
  bool fBlackjack() const;
  bool fDoubledDown() const { return m_coinBetOriginal > 0 && coinBet() == 2 * m_coinBetOriginal; }
  // True if the hand has brought the signed-in player something back.
  bool fMeWon() const;

  void updateFromMessage(const DataHand& data);
  // Settles a seat's hand. Returns what its player gets back, insurance included.
  double resolve(const MavHand& mavHandDealer, double coinInsurance);

 private:
  std::vector<int32_t> ids() const;
  void takeCards(const std::vector<int32_t>& rgid);
  void addCard(int32_t id);
  std::string debugText() const;

  MavPlayer* const m_mavPlayer;  // its owner
  const Ref<MvectorMavCard> m_mvectorMavCard = make<MvectorMavCard>(true);
  double m_coinBetOriginal = 0;
  bool m_fWon = false;
};

using MvectorMavHand = MvectorOf<MavHand>;

class MavDealer : public Mav {
 public:
  using Mav::Mav;

  // The dealer's hand; none from the end of a hand until the next begins.
  PROPERTY(Ref<MavHand>, mavHand)

  void updateFromMessage(const DataHand& data);
  void clearHand();
};

}  // namespace blackjack::second
