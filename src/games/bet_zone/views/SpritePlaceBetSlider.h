#pragma once

#include "games/bet_zone/mavs/MavBetList.h"
#include "games/bet_zone/views/DialogBetZone.h"

namespace gamekit {
class StakeSlider;
}

namespace bet_zone {

// The pane in which the stake is chosen: typed, slid or taken as a share of the limit. It tells what the bet would win.
class SpritePlaceBetSlider : public SpriteView {
 public:
  SpritePlaceBetSlider(Autocleaner* owner, MavBetList* mav);
  ~SpritePlaceBetSlider() override;

 private:
  void addChoosers();
  Ref<LabelIconNumber> addAmount(const FString& stCaption, const Ref<StyleText>& styleCaption,
                                 const Ref<StyleText>& style, double y);
  void choose(double coins);
  void onTyped();
  void update();

  const Ref<MavBetList> m_mav;
  Ref<Textinput> m_input;
  Ref<StakeSlider> m_slider;  // none if the limit allows no bet
  Ref<LabelIconNumber> m_labelGain, m_labelTotal;
  Ref<Button> m_buttonPlace;
};

}  // namespace bet_zone
