/*
 * Shows one card from the shoe to its place in the hand. The model's reveal time decides the path:
 * a delay leads through deal and flip, a special negative value straight to showAtOnce. Both paths
 * make the hand fan its cards, and a card with a known face ends in onTurned, which tells the
 * model and refreshes the hand's total.
 */
#include "games/blackjack/views/ViewCard.h"

#include <numbers>

#include "core/helpers/Delayer.h"
#include "display/texture_assets/ImageX.h"
#include "games/blackjack/mavs/MavHand.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "games/blackjack/model/Layout2.h"
#include "games/blackjack/views/ViewHand.h"
#include "games/blackjack/views/ViewRoomBlackjack2.h"
#include "platform/glaze/Container3D.h"
#include "services/tweening/Tweener.h"

namespace blackjack::second {

namespace viewCard_cpp {
constexpr int32_t kDtickBeforeFlip = 500, kDtickFlip = 500;
constexpr double kScaleInShoe = 0.4;
}  // namespace viewCard_cpp

ViewCard::ViewCard(ViewHand* viewHand, MavCard* mavCard)
    : SpriteView(viewHand), mavCard(mavCard), m_viewHand(viewHand), m_sides(make<glaze::Container3D>()) {
  Ref<ImageX> shadow = mkImage("games/shared/card_sets/card_back");
  // The shadow is the card's back in black, a quarter opaque and 5% larger, so it shows as a rim.
  shadow->setColor(0);
  shadow->setAlpha(0.25);
  shadow->alignPivot();
  shadow->setScale(1.05);
  m_sides->addChild(shadow);
  m_imageBack = mkImage("games/shared/card_sets/card_back");
  m_imageBack->alignPivot();
  m_sides->addChild(m_imageBack);
  if (mavCard->card.fKnown()) {
    // The front is mirrored, so that it looks right when the card has been turned.
    m_spriteFront = mkCardFace(this, mavCard->card);
    m_spriteFront->alignPivot();
    m_spriteFront->setScaleX(-1);
    m_spriteFront->setVisible(false);
    m_sides->addChild(m_spriteFront);
  }
  addChild(m_sides);
  setVisible(false);
}

void ViewCard::follow(bool fAlreadyThere) {
  if (fAlreadyThere && mavCard->fRevealed()) return showAtOnce(false);
  subscribe(mavCard, mavCard->prop_dmillisReveal, {this, &ViewCard::onReveal}, true);
}

void ViewCard::onReveal() {
  int32_t dmillis = mavCard->dmillisReveal();
  // 0 means that there is nothing to show yet. The flag lets the first real value through and
  // ignores later ones.
  if (dmillis == 0 || std::exchange(m_fRevealed, true)) return;
  if (dmillis > 0) return after(this, dmillis, {this, &ViewCard::deal});
  if (dmillis == MavCard::NO_FLIP) m_viewHand->takeOverSplitCard(this);
  showAtOnce(dmillis != MavCard::NO_TWEEN);
}

void ViewCard::showAtOnce(bool fTween) {
  // Cleared before the hand fans its cards, so that moveTo neither spins nor grows this one.
  m_fNew = false;
  setVisible(true);
  m_viewHand->fanCards(fTween);
  // A card with an unknown face has no front and stays face down.
  if (!m_spriteFront) return;
  m_sides->setRotationY(-std::numbers::pi);
  m_spriteFront->setVisible(true);
  m_imageBack->setVisible(false);
  onTurned();
}

void ViewCard::deal() {
  setVisible(true);
  if (m_fNew) {
    // The shoe's mouth is given in the room's coordinates, the card's position in those of its
    // parent.
    Point shoe = m_viewHand->viewRoom->matrixTo(parent()).apply(kShoeMouth);
    setPosition(shoe.x, shoe.y);
    setScale(viewCard_cpp::kScaleInShoe);
  }
  m_viewHand->fanCards();
  // The flip starts after 500 ms and takes 500 ms, so the face is up a second after dealing.
  if (m_spriteFront) after(this, viewCard_cpp::kDtickBeforeFlip, {this, &ViewCard::flip});
  m_viewHand->viewRoom->dealCard();
}

void ViewCard::flip() {
  mkTweener(m_sides, viewCard_cpp::kDtickFlip, &EasingSine::easeInOut)
      ->tweenTo("rotationY", -std::numbers::pi)
      ->setUpdate({this, &ViewCard::showSide})
      ->setComplete({this, &ViewCard::onTurned})
      ->start();
}

void ViewCard::showSide(Tweener* tweener) {
  // The sides change places halfway, when the card stands edge-on.
  m_spriteFront->setVisible(tweener->pct() > 0.5);
  m_imageBack->setVisible(tweener->pct() <= 0.5);
}

void ViewCard::onTurned() {
  mavCard->fFlipped = true;
  m_viewHand->updateTotalValue();
}

void ViewCard::beLike(ViewCard* other) {
  // The other card's place is converted first, as the two may have different parents; it must be
  // read before that card is removed.
  Point at = other->parent()->matrixTo(parent()).apply(Point{other->x(), other->y()});
  setPosition(at.x, at.y);
  setRotation(other->rotation());
  setScale(other->scaleX());
  setVisible(true);
  m_fNew = false;
  other->removeFromParent(true);
}

void ViewCard::moveTo(Point at, double radRotation, bool fTween) {
  for (Tweener* tweener : {m_tweenerMove.get(), m_tweenerTurn.get()}) {
    if (tweener) tweener->dispose();
  }
  if (!fTween) {
    setPosition(at.x, at.y);
    return setRotation(radRotation);
  }
  constexpr int32_t kDtick = HelperAnimationTiming::dmillisCardDelay;
  m_tweenerMove = mkTweener(this, kDtick, &EasingSine::easeIn);
  m_tweenerMove->tweenTo("x", at.x)->tweenTo("y", at.y)->start();
  m_tweenerTurn = mkTweener(this, kDtick, &EasingCubic::easeIn);
  // A new card starts a full turn back, at -2 pi; others turn from where they are.
  m_tweenerTurn->tweenFromTo("rotation", m_fNew ? -2 * std::numbers::pi : rotation(), radRotation)->start();
  if (std::exchange(m_fNew, false)) {
    // This tween is not kept, so a later move can't stop the card from reaching full size.
    mkTweener(this, kDtick, &EasingCubic::easeInOut)->tweenTo("scaleX", 1)->tweenTo("scaleY", 1)->start();
  }
}

}  // namespace blackjack::second
