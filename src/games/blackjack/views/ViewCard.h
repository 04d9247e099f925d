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

// A face put together from the shared rank, suit and figure textures.
Ref<Container> mkCardFace(SpriteXAbstract* sprite, Card card);

// A card of the second table, around its origin. It is hidden until its model tells it when to come from the shoe and
// turn. One that has been told before there was a view lies face up at once.
class ViewCard : public SpriteView {
 public:
  ViewCard(ViewHand* viewHand, MavCard* mavCard);

  const Ref<MavCard> mavCard;

  // Once it is in its hand's layer.
  void follow(bool fAlreadyThere);
  // Takes the place of a card that is on the table, and ends that.
  void beLike(ViewCard* other);
  // A card from the shoe spins once on its way.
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
