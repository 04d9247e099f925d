#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::second {

class MavPlayer;

// A bar that shows how much of a seat's time is left, with its middle at the origin. While hidden it does no work.
class ViewTimer : public SpriteView {
 public:
  // If a decoration is named, it pulses above the bar.
  ViewTimer(Autocleaner* owner, MavPlayer* mavPlayer, const std::string& txnameDecoration = {});

  // Shows or hides the bar, which begins hidden.
  void show(bool fShow);

 private:
  static constexpr double widthTimerFill = 322;

  void onTimeout();

  const Ref<MavPlayer> m_mavPlayer;
  Ref<DisplayObject> m_imageTimerFill, m_imageDecoration;
  Ref<Tweener> m_tweenerFill, m_tweenerDecoration;
};

}  // namespace blackjack::second
