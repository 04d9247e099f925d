#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"

namespace gamekit {
class LabelWinnings;
class Sounds;
}  // namespace gamekit

namespace blackjack::classic {

class BlackjackAssets;

// Boxes that ask the player something, with Yes and No. Their origin is their middle, and they begin hidden.
using Answered = Callback<void(bool fYes)>;

class InsurancePopup : public SpriteView {
 public:
  InsurancePopup(Autocleaner* owner, const Answered& answered);

  void setInsuranceAmount(int32_t amount);

 private:
  Ref<LabelWinnings> m_labelAmount;
};

class SplitPopup : public SpriteView {
 public:
  SplitPopup(Autocleaner* owner, const Answered& answered);
};

// The dealer's figure, who stands on the origin. After each animation she returns to idling.
class DealerAnimations : public SpriteView {
 public:
  DealerAnimations(Autocleaner* owner, const BlackjackAssets& assets, Sounds* sounds);

  // Plays "deal", or a reaction: "win", "win2", "lose", "lose2" or "push".
  void setAnimation(const std::string& stAnimation);
  void stopAnimation();

 private:
  void idle();
  void passTime();

  const Ref<Sounds> m_sounds;
  const bool m_fHula;
  Ref<SpriteArmature> m_figure;
  Ref<Cancellable> m_playing;
  Timer m_timerIdle{this};
};

// The dealer's side of the table, laid out in the room's units.
class DealerInterface : public SpriteView {
 public:
  DealerInterface(Autocleaner* owner, const BlackjackAssets& assets, Sounds* sounds);

  const Ref<DealerAnimations> dealer;
  const Ref<Container> cardHolder = make<Container>();
};

}  // namespace blackjack::classic
