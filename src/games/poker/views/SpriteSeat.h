#pragma once

#include "app/model_view/SpriteView.h"
#include "games/poker/managers/PokerAssetManager.h"
#include "games/poker/model/TableLayout.h"

namespace gamekit {
class NamePlate;
class RingCountdown;
}  // namespace gamekit

namespace poker {

// One place at the table, with its name plate and the two cards before it.
class SpriteSeat : public SpriteView {
 public:
  SpriteSeat(Autocleaner* owner, PokerAssetManager* assets, const layout::Place& place);
  ~SpriteSeat() override;

  const layout::Place& place;

  // With what he has been shown to own.
  void show(const TableState::Seat& seat, int64_t stack, bool fMe);
  // Of his turn; 0 outside of it.
  void showTimeLeft(double share);

  void deal();
  // Once both have been dealt.
  void turnUp(const Cards& cards);
  // Back to the dealer.
  void muck();
  // All but these are dimmed.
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

// Dims a card unless it is one of these.
void lightIfAmong(PokerCard& card, const Cards& cards);

}  // namespace poker
