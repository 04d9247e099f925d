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
    Ref<SpriteCard> sprite;  // hidden while the dealer still has it
    bool fTurned = false;
  };

  CardHandStack(Autocleaner* owner, int32_t handID);

  const int32_t handID;
  std::vector<Held> cards;

  // With the card's sprite, if it has been on the table.
  void add(int32_t code, SpriteCard* sprite = nullptr);
  // Where the cards lie from now on.
  void arrange(const Spread& spread, bool fAtOnce);
  // Moves those that are shown to their spots.
  void gather(bool fAtOnce);

  // Of the cards that have turned.
  Total total() const;
  bool fAllTurned() const;
  void showTotal();
  // "blackjack", "bust", "double" or none. True if it is a new one.
  bool showStamp(std::string_view stStamp, bool fAtOnce);

 private:
  Spread m_spread;
  const Ref<Container> m_layerCards = make<Container>(), m_total = make<Container>();
  Ref<LabelString> m_labelTotal;
  const Ref<Container> m_layerStamp = make<Container>();
  std::string m_stStamp;
};

}  // namespace blackjack::classic
