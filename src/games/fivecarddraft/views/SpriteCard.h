#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// An athlete's card, in his team's colours. Everything that matters for a trade is in the upper 300 units, since no
// more is seen of a card in the pool. Its origin is its upper left corner.
class SpriteCard : public ViewOfDraft {
 public:
  SpriteCard(ViewOfDraft* owner, const Callback<void()>& functionTapped);
  ~SpriteCard() override;

  void setCard(const ModelCard& card);
  void setMatchColor(uint32_t color);
  // Sets the text on the strip at the card's foot, and the one that replaces the position at its head. Either may be
  // empty.
  void setTradedInfo(const FString& stFoot, const FString& stHead = {});
  void doMVPEffect(bool fShow);

  bool fShowingBack() const { return m_fShowingBack; }
  bool fFlipping() const { return m_fFlipping; }
  void flipCardToFront(const Callback<void()>& functionComplete);
  void showBack();

 private:
  void buildFace();
  void showFace(bool fFace);
  void onTouched(glaze::TouchEvent& event);

  const Callback<void()> m_functionTapped;
  ModelCard m_card;
  Ref<ViewOfDraft> m_body;  // turns about its middle
  Ref<ViewOfDraft> m_face, m_notes;
  Ref<ImageX> m_back, m_border, m_glow, m_medal;
  Ref<Label> m_labelPosition;
  Weak<Tweener> m_tweenerFlip;
  bool m_fShowingBack = true, m_fFlipping = false;
};

// A row of five cards, and the layer that holds them. A traded card is in the layer of the other row.
class SpriteHand : public ViewOfDraft {
 public:
  SpriteHand(ViewOfDraft* owner, bool fTrade, const Callback<void(int32_t icard)>& functionTapped);

  SpriteCard* getSpriteCardAtIndex(int32_t icard) const { return m_rgcard.at(icard); }
  double yCards() const { return m_fTrade ? kYTradeHand : kYOwnHand; }

  // Puts a card into a slot of this row: at once, or sliding. A card that slides changes layers half way.
  void take(SpriteCard* card, int32_t icard);
  void takeSliding(SpriteCard* card, int32_t icard);
  bool fSliding(int32_t icard) const;

  void flipCardsToBack();
  // Shows or hides the pointers over the cards, or over one only.
  void setPointer(bool fShow, int32_t icardOnly = -1);
  void slideDeckUpFrom(double yFrom, int32_t dtick);
  bool fDoneSlidingUp() const { return y() < 1; }
  bool fCardsDoneFlipping() const;

 private:
  const bool m_fTrade;
  std::array<Ref<SpriteCard>, cCardsInHand> m_rgcard;
  std::array<Weak<Tweener>, cCardsInHand> m_rgtweener;
};

}  // namespace fivecarddraft
