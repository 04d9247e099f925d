#pragma once

#include "app/model_view/Mav.h"
#include "gamekit/cards/model/Card.h"
#include "games/blackjack/server/ServerpushGameState.h"

namespace blackjack::second {

class MavPlayer;

class MavCard : public Mav {
 public:
  // Two instructions that aren't delays: face up at once, with the hand opening its fan, or with nothing moving.
  static constexpr int32_t NO_FLIP = -1, NO_TWEEN = -2;
  // Stands for the dealer's hole card.
  static constexpr int32_t kIdBlank = -1;

  MavCard(Autocleaner* owner, int32_t id) : Mav(owner), id(id), card(id % Card::kCount) {}

  // No two cards of the shoe have the same.
  const int32_t id;
  const Card card;

  // In so many milliseconds it is dealt and turned; 0 until that is decided.
  PROPERTY_RW(int32_t, dmillisReveal)
  bool fRevealed() const { return dmillisReveal() != 0; }
  // Set by its view, once the face can be seen.
  bool fFlipped = false;
};

using MvectorMavCard = MvectorOf<MavCard>;

// A hand of a seat, or the dealer's.
class MavHand : public Mav {
 public:
  // Without a seat it is the dealer's.
  MavHand(Autocleaner* owner, const DataHand& data, MavPlayer* mavPlayer = nullptr);

  PROPERTY(double, coinBet)
  // Its seat is to play it now.
  PROPERTY_RW(bool, fActive)
  PROPERTY(int32_t, totalValue)
  // Once it is settled.
  PROPERTY(Khandresult, khandresult)
  PROPERTY(std::string, aaaDebug)

  MvectorOf_RO<MavCard>* mvectorMavCard() const { return m_mvectorMavCard; }
  // Those that haven't been given their time yet.
  std::vector<MavCard*> cardsUnrevealed() const;
  // The card of this place, if the hand has one, is dealt so.
  void reveal(int32_t icard, int32_t dmillisReveal);
  // What the player can count already.
  int32_t getFlippedValue() const;

  bool fPlayable() const;
  bool fBlackjack() const;
  bool fDoubledDown() const { return m_coinBetOriginal > 0 && coinBet() == 2 * m_coinBetOriginal; }
  // Something has come back to the signed-in player.
  bool fMeWon() const;

  void updateFromMessage(const DataHand& data);
  // Settles a seat's hand. Returns what comes back to its player, the insurance too.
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

  // None from the end of a hand until the next begins.
  PROPERTY(Ref<MavHand>, mavHand)

  void updateFromMessage(const DataHand& data);
  void clearHand();
};

}  // namespace blackjack::second
