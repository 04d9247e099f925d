#pragma once

#include "app/model_view/SpriteView.h"

namespace core {
class DelayerGroup;
}
namespace display {
class Dialog;
}
namespace platform {
struct KeyInput;
}
namespace services {
class SoundJsonDriven;
}

namespace shell {

class MavDailyCoins;

// The screen of the daily bonus, which is shown before the shell. The reels start as soon as it is shown.
class ViewDailyCoins : public SpriteView {
 public:
  ViewDailyCoins(Autocleaner* owner, MavDailyCoins* mav, double width, double height);

  double width() const override { return m_width; }
  double height() const override { return m_height; }

 private:
  void addBank();
  void onLoyaltyReward();
  Ref<Dialog> mkLoyaltyPopup();
  void start();
  void showGiveaway();
  void onKey(const platform::KeyInput& key);
  void onContinue();

  const Ref<MavDailyCoins> m_mav;
  const double m_width, m_height;
  const Ref<SoundJsonDriven> m_sounds;
  const Ref<Container> m_content = make<Container>();  // its origin is the panel's top left corner
  Ref<DisplayObject> m_bank;
  Ref<Button> m_buttonContinue;
  // Tweens of the panels that slide in.
  Ref<TweenerGroup> m_tweeners;
  Ref<DelayerGroup> m_delayers;
};

}  // namespace shell
