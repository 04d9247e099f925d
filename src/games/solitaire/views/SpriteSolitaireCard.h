#pragma once

#include "gamekit/cards/SpriteCard.h"
#include "games/solitaire/managers/SolitaireAssetManager.h"

namespace solitaire {

// A card of either solitaire. Its position is that of its upper left corner. It knows its face even while it lies face
// down.
class SpriteSolitaireCard : public SpriteCard {
 public:
  // Makes a card that lies face down. An unknown `card` is a wild one, and has `txnameWild` as its face.
  SpriteSolitaireCard(Autocleaner* owner, Txman* txman, Card card, const std::string& txnameBack, Point size,
                      const std::string& txnameWild = {});

  bool faceUp() const { return m_fFaceUp; }
  void flipFaceUp();
  void flip(bool fFaceUp = true, int32_t dtickDelay = 0);
  void setSelected(bool fSelected) { m_glow->setVisible(fSelected); }
  // Lets touches through to whatever is below the card.
  void setPassive(bool fPassive) { m_hitArea->setTouchable(!fPassive); }

  // Moves the card, in place of any movement that is still under way. It takes no touches until it has arrived.
  void moveTo(Point to, int32_t dtick, int32_t dtickDelay = 0);
  void placeAt(Point at);
  // Where the card lies, or where it is moving to.
  Point destination() const { return m_destination; }

 private:
  void showFace() override;

  Ref<DisplayObject> m_front, m_back, m_glow, m_hitArea;
  bool m_fFaceUp = false;
  Point m_destination;
  Weak<Tweener> m_tweenerMove;
  Timer m_timerTurn{autocleaner()};
};

}  // namespace solitaire
