#pragma once

#include "app/model_view/SpriteView.h"
#include "gamekit/cards/model/Spread.h"
#include "games/blackjack/model/Rules.h"

namespace gamekit {
class SpriteCard;
}

namespace blackjack::classic {

// One hand of the classic table: its cards, their total and a stamp. All hands of a seat share their holder's origin.
class CardHandStack : public SpriteView {
 public:
  struct Held {
    int32_t code;
    Ref<SpriteCard> sprite;  // hidden until the dealer has dealt it
    bool fTurned = false;
  };

  CardHandStack(Autocleaner* owner, int32_t handID);

  const int32_t handID;
  std::vector<Held> cards;

  // Adds a card, with its sprite if it has lain on the table before.
  void add(int32_t code, SpriteCard* sprite = nullptr);
  // Sets where the cards lie from now on.
  void arrange(const Spread& spread, bool fAtOnce);
  // Moves the visible cards to their places.
  void gather(bool fAtOnce);

  // The total of the cards that have been turned.
  Total total() const;
  bool fAllTurned() const;
  void showTotal();
  // Stamps the hand "blackjack", "bust" or "double", or removes the stamp. Returns true if the stamp is new.
  bool showStamp(std::string_view stStamp, bool fAtOnce);

 private:
  Spread m_spread;
  const Ref<Container> m_layerCards = make<Container>(), m_total = make<Container>();
  Ref<LabelString> m_labelTotal;
  const Ref<Container> m_layerStamp = make<Container>();
  std::string m_stStamp;
};

}  // namespace blackjack::classic
