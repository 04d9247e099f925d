#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

// The classic table's controls, along its lower edge. All are laid out in the room's units.
namespace blackjack::classic {

class BetSteps;

enum class Kaction {
  None,
  Hit,
  Stand,
  Double,
  Bet,
  InsuranceYes,
  InsuranceNo,
  SplitYes,
  SplitNo,
  BetUp,
  BetDown,
  Help
};
using PerformAction = Callback<void(Kaction)>;

// The bar behind all controls, with the total bet and the help button.
class SpriteBetTotal : public SpriteView {
 public:
  SpriteBetTotal(Autocleaner* owner, const PerformAction& performAction);
};

class SpritePlay : public SpriteView {
 public:
  SpritePlay(Autocleaner* owner, const PerformAction& performAction);

  Ref<DisplayObject> btnDouble;
};

class SpriteBet : public SpriteView {
 public:
  SpriteBet(Autocleaner* owner, const PerformAction& performAction);

  void show(const BetSteps& steps, int32_t maxBetAmount);
  void hide();

 private:
  Ref<DisplayObject> m_btnBet, m_btnLeft, m_btnRight;
  Ref<LabelNumber> m_stBetTotal;
  Ref<Tweener> m_tweenerGlow;
};

// The line that says what the player is waiting for: "Waiting to …"
class SpriteAutoplay : public SpriteView {
 public:
  explicit SpriteAutoplay(Autocleaner* owner);

  // Sets the text. The line is hidden while that is empty.
  void setLabel(const FString& stAction);

 private:
  Ref<Label> m_label;
};

}  // namespace blackjack::classic
