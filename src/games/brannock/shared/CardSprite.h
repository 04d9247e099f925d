#pragma once

#include "games/brannock/shared/View.h"

namespace brannock {

// A card, with its middle at the origin.
class CardSprite : public View {
 public:
  static constexpr int32_t kFaceDown = -1;
  static constexpr Point kSize = StaticSettings::HAND_CARD_SIZE;
  static constexpr Rect kRc = around({}, kSize.x, kSize.y);

  CardSprite(Context& context, int32_t id);

  int32_t id() const { return m_id; }
  // Turns the card over to show another one. A rare card shines.
  void flipTo(int32_t id);
  // Moves the card, in place of any movement that is still under way.
  void moveTo(Point at, double scale, int32_t dtick = kDtickTween);
  void fadeAway();
  enum class Glow { None, Yellow, Red };
  void setGlow(Glow glow);
  // Dims a card that can't be played, or isn't owned.
  void setDimmed(bool fDimmed);
  // Makes the card clickable.
  void onClick(const Callback<void()>& function);

 private:
  void show();
  void addFront(const CardData& card);
  void onEdge();
  void onPointer(const Callback<void()>& function, glaze::TouchEvent& event);

  int32_t m_id;
  Ref<View> m_face;
  Ref<DisplayObject> m_glow, m_shade;
  Ref<Tweener> m_tweenerMove, m_tweenerFlip;
};

}  // namespace brannock
