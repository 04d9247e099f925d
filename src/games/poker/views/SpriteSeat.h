#pragma once

#include "app/model_view/SpriteView.h"
#include "games/poker/managers/PokerAssetManager.h"
#include "games/poker/model/TableLayout.h"

namespace gamekit {
class NamePlate;
class RingCountdown;
}  // namespace gamekit

namespace poker {

// A seat at the table, with its name plate and the player's two cards.
class SpriteSeat : public SpriteView {
 public:
  SpriteSeat(Autocleaner* owner, PokerAssetManager* assets, const layout::Place& place);
  ~SpriteSeat() override;

  const layout::Place& place;

  // Shows a seat. `stack` is the number of chips that the table has shown him to have.
  void show(const TableState::Seat& seat, int64_t stack, bool fMe);
  // Shows the share that is left of the player's time; 0 while it isn't his turn.
  void showTimeLeft(double share);

  void deal();
  // Turns the hole cards face up, once both have been dealt.
  void turnUp(const Cards& cards);
  // Returns the cards to the dealer.
  void muck();
  // Dims all of the seat's cards but these.
  void light(const Cards& cards);

 private:
  gamekit::Spot spotOf(int icard, bool fFaceUp) const;

  const Ref<PokerAssetManager> m_assets;
  const Ref<Container> m_cards = make<Container>();
  Ref<gamekit::NamePlate> m_plate;
  Ref<gamekit::RingCountdown> m_ring;
  Ref<ImageX> m_tag;
  Ref<Label> m_labelAction;
  std::vector<Ref<PokerCard>> m_rgcard;
  bool m_fMe = false;
};

// Dims a card, unless it is one of these.
void lightIfAmong(PokerCard& card, const Cards& cards);

}  // namespace poker
