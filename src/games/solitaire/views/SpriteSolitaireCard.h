#pragma once

#include "gamekit/cards/SpriteCard.h"
#include "games/solitaire/managers/SolitaireAssetManager.h"

namespace solitaire {

// A card of either solitaire. It is placed by its upper left corner, and knows its face also while it lies face down.
class SpriteSolitaireCard : public SpriteCard {
 public:
  // It lies face down. One that isn't known is wild, and shows that picture in place of a face.
  SpriteSolitaireCard(Autocleaner* owner, Txman* txman, Card card, const std::string& txnameBack, Point size,
                      const std::string& txnameWild = {});

  bool faceUp() const { return m_fFaceUp; }
  void flipFaceUp();
  void flip(bool fFaceUp = true, int32_t dtickDelay = 0);
  void setSelected(bool fSelected) { m_glow->setVisible(fSelected); }
  // Touches go through it, to what lies beneath.
  void setPassive(bool fPassive) { m_hitArea->setTouchable(!fPassive); }

  // In place of the move that it was making. It takes no touches before it has arrived.
  void moveTo(Point to, int32_t dtick, int32_t dtickDelay = 0);
  void placeAt(Point at);
  // Where it lies, or will.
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
