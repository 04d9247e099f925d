/*
 * Stacks front, back and glow in one face, and shows the front or the back by a single flag.
 * Turning and moving are independent: a timer starts the turn, and a tweener moves the card. Both
 * the flag and the destination change at once, ahead of what can be seen, so callers can plan with
 * them during an animation.
 */
#include "games/solitaire/views/SpriteSolitaireCard.h"

#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace solitaire {

SpriteSolitaireCard::SpriteSolitaireCard(Autocleaner* owner, Txman* txman, Card card, const std::string& txnameBack,
                                         Point size, const std::string& txnameWild)
    : SpriteCard(owner, txman, card, {}) {
  m_front =
      card.fKnown() ? SolitaireAssetManager::getSpriteCardFront(this, card) : Ref<DisplayObject>(mkImage(txnameWild));
  m_back = mkImage(txnameBack);
  m_glow = mkImage("games/solitaire/shared/cards/selected");
  for (DisplayObject* side : {m_front.get(), m_back.get(), m_glow.get()}) {
    side->setWidth(size.x);
    side->setHeight(size.y);
    m_face->addChild(side);
  }
  // Puts the pivot on the vertical centre line, so that the face turns about its middle. The shift
  // of x by the same amount keeps the left edge at 0.
  m_face->setPivotX(size.x / 2);
  m_face->setX(size.x / 2);
  m_face->setTouchable(false);
  addChild(m_hitArea = mkQuad(size.x, size.y, 0, 0));  // lets a card that is being turned be hit as easily as others
  setSelected(false);
  // Names the class because virtual calls in a constructor don't reach a derived class.
  SpriteSolitaireCard::showFace();
}

void SpriteSolitaireCard::showFace() {
  m_front->setVisible(m_fFaceUp);
  m_back->setVisible(!m_fFaceUp);
}

void SpriteSolitaireCard::flipFaceUp() {
  m_fFaceUp = true;
  setCard(card());
}

void SpriteSolitaireCard::flip(bool fFaceUp, int32_t dtickDelay) {
  // A card that already shows this side, or is about to, isn't turned again.
  if (std::exchange(m_fFaceUp, fFaceUp) == fFaceUp) return;
  m_timerTurn.start(dtickDelay + 1, {this, [](SpriteSolitaireCard* sprite) { sprite->flipTo(sprite->card()); }});
}

void SpriteSolitaireCard::moveTo(Point to, int32_t dtick, int32_t dtickDelay) {
  // Otherwise two tweeners would pull at the same x and y.
  if (m_tweenerMove) m_tweenerMove->dispose();
  m_destination = to;
  setTouchable(false);
  m_tweenerMove = mkTweener(this, dtick, &EasingSine::easeInOut)
                      ->tweenTo("x", to.x)
                      ->tweenTo("y", to.y)
                      ->setDelay(dtickDelay)
                      ->setComplete({this, [](SpriteSolitaireCard* arrived) { arrived->setTouchable(true); }})
                      ->start();
}

void SpriteSolitaireCard::placeAt(Point at) {
  if (m_tweenerMove) m_tweenerMove->dispose();
  m_destination = at;
  // A movement that was cut short has left the card untouchable.
  setTouchable(true);
  setPosition(at.x, at.y);
}

}  // namespace solitaire
