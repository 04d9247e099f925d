#pragma once

#include "core/helpers/Delayer.h"
#include "games/roulette/views/RouletteAssets.h"

namespace roulette {

// The wheel and its ball, with its middle at the origin. It turns from the countdown until the ball has fallen, and
// then slows down.
class SpriteWheel : public SpriteView {
 public:
  SpriteWheel(Autocleaner* owner, RouletteAssets* assets);
  ~SpriteWheel() override;

  void spin();
  // Lets the ball fall on a number. The first function is called when the ball has come to rest, the second a moment
  // later.
  void windDown(int32_t number, const Callback<void()>& functionLanded, const Callback<void()>& functionDone);
  // Shows the ball at once where it has fallen, while the wheel slows down.
  void layBall(int32_t number);
  void takeBall();

 private:
  void turn(double dsecond);
  void moveBall(Tweener* tweener);
  void land(const Callback<void()>& functionLanded, const Callback<void()>& functionDone);

  const Ref<RouletteAssets> m_assets;
  const Ref<Container> m_rotor = make<Container>();
  Ref<ImageX> m_ball;  // child of the rotor
  Weak<Tweener> m_tweenerBall;
  Timer m_timerDone{this};
  double m_speed = 0;
  int32_t m_number = 0, m_cbounce = 0;
  bool m_fDriven = false;
};

}  // namespace roulette
