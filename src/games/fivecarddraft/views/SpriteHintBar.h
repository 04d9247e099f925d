#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace gamekit {
class BarCountdown;
}

namespace fivecarddraft {

// The time that is left of a turn. In the last seconds the bar blinks and beeps, unless the player has acted.
class TimerBar : public ViewOfDraft {
 public:
  static constexpr double kWidth = 1400, kHeight = 64;

  explicit TimerBar(ViewOfDraft* owner);
  ~TimerBar() override;

  void update();
  void endBlink();

 private:
  void onDispose() override;

  Ref<BarCountdown> m_bar;
  Ref<LabelNumber> m_labelSeconds;
  bool m_fArmed = true, m_fBlinking = false;
};

// A dark band that says what to do now. There is one for the draft, one for the MVP round, and one for the wait after
// that.
class SpriteHintBar : public ViewOfDraft {
 public:
  SpriteHintBar(ViewOfDraft* owner, Kstate iState);
  ~SpriteHintBar() override;

  void flyIn(int32_t dtickDelay = 0);
  // Lets the bar fly out; after that it ends.
  void flyOut();

  // Updates the number of trades, and the power-up that raises it.
  void updateTrades();
  void updateTimer();
  void showTimer();
  void endBlink();
  void expire();
  void useExtraTrade();

 private:
  const Kstate m_iState;
  Rect m_rcBand, m_rcFooter;
  Ref<Label> m_labelHint, m_labelFooter;
  Ref<TimerBar> m_spriteTimerBar;  // none after the turn
  Ref<ButtonText> m_buttonPowerup;
};

// Shows over each of the player's cards what it would earn as the MVP.
class SpriteMVPBadges : public ViewOfDraft {
 public:
  static constexpr double kHeightBadge = 140, kY = kYOwnHand - kHeightBadge / 2 + 12;

  SpriteMVPBadges(ViewOfDraft* owner, const Callback<void(int32_t icard)>& functionTapped);
  ~SpriteMVPBadges() override;

  void idle();
  // Marks the badge of a card; with -1 none.
  void select(int32_t icard);

 private:
  struct Badge {
    Ref<SpriteArmature> armature;
    Ref<Label> label;
  };

  void onTouched(int32_t icard, glaze::TouchEvent& event);

  const Callback<void(int32_t)> m_functionTapped;
  std::array<Badge, cCardsInHand> m_rgbadge;
  int32_t m_icardSelected = -1;
};

}  // namespace fivecarddraft
