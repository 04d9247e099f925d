#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace glaze {
class Container3D;
}

namespace gamekit {
class Card;
}

namespace blackjack::second {

class MavCard;
class ViewHand;

// Makes a card's face from the shared textures of ranks, suits and figures.
Ref<Container> mkCardFace(SpriteXAbstract* sprite, Card card);

// A card of the second table, with its middle at the origin. It stays hidden until its model says when it is dealt and
// turned. If the model had said so before the view was made, the card lies face up at once.
class ViewCard : public SpriteView {
 public:
  ViewCard(ViewHand* viewHand, MavCard* mavCard);

  const Ref<MavCard> mavCard;

  // Begins to follow the model. Called once the card has been added to its hand's layer.
  void follow(bool fAlreadyThere);
  // Replaces another card on the table: takes over its place, and removes it.
  void beLike(ViewCard* other);
  // Moves the card. On its way from the shoe it spins once.
  void moveTo(Point at, double radRotation, bool fTween);

 private:
  void onReveal();
  void showAtOnce(bool fTween);
  void deal();
  void flip();
  void showSide(Tweener* tweener);
  void onTurned();

  ViewHand* const m_viewHand;  // its owner
  Ref<glaze::Container3D> m_sides;
  Ref<DisplayObject> m_spriteFront, m_imageBack;
  Ref<Tweener> m_tweenerMove, m_tweenerTurn;
  bool m_fNew = true, m_fRevealed = false;
};

}  // namespace blackjack::second
