#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::second {

class MavPlayer;

// A bar around its origin that shows what is left of a seat's time. Hidden, it costs nothing.
class ViewTimer : public SpriteView {
 public:
  // A decoration pulses above it.
  ViewTimer(Autocleaner* owner, MavPlayer* mavPlayer, const std::string& txnameDecoration = {});

  // It begins hidden.
  void show(bool fShow);

 private:
  static constexpr double widthTimerFill = 322;

  void onTimeout();

  const Ref<MavPlayer> m_mavPlayer;
  Ref<DisplayObject> m_imageTimerFill, m_imageDecoration;
  Ref<Tweener> m_tweenerFill, m_tweenerDecoration;
};

}  // namespace blackjack::second
