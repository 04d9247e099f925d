/*
 * Turns the wheel and runs the ball into a given pocket. turn() works every frame and moves
 * m_speed towards full or zero, as m_fDriven says; spin() sets that flag and layBall() clears it.
 * windDown() starts a tween that calls moveBall() and ends in land(), which reports the landing at
 * once and the end of the round's display after a rest.
 */
#include "games/roulette/views/SpriteWheel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "games/roulette/model/Pocket.h"
#include "services/tweening/Tweener.h"

namespace roulette {
namespace spriteWheel_cpp {

// The wheel's speed in radians per second, and its acceleration.
constexpr double kSpeed = 0.8, kAcceleration = 0.35;
// The ball's run: the share of it that is spent on the track, the number of bounces on the way down, and the angle.
constexpr double kShareOnTrack = 0.6, kBounces = 3, kRadRun = 34;
constexpr int32_t kDtickRun = 5600, kDtickRest = 1000;

// Angle 0 is straight up, and a quarter turn, pi / 2, gives (radius, 0).
Point onCircle(double rad, double radius) {
  return {radius * std::sin(rad), -radius * std::cos(rad)};
}

}  // namespace spriteWheel_cpp

SpriteWheel::SpriteWheel(Autocleaner* owner, RouletteAssets* assets) : SpriteView(owner), m_assets(assets) {
  using gamekit::addPicture;
  setTouchable(false);
  addPicture(this, RouletteAssets::txname("bowl"), {});
  addChild(m_rotor);
  m_rotor->addChild(addPicture(this, RouletteAssets::txname("rotor"), {}));
  // As a child of the rotor the ball turns with it, so its position is relative to the wheel and
  // it stays in its pocket while the wheel goes on turning.
  m_rotor->addChild(m_ball = addPicture(this, RouletteAssets::txname("ball"), {}));
  m_ball->setVisible(false);
  onEnterFrame({this, &SpriteWheel::turn});
}

SpriteWheel::~SpriteWheel() = default;

void SpriteWheel::spin() {
  if (!std::exchange(m_fDriven, true)) m_assets->sounds->play(m_assets->sounds->soundWheelOn);
}

void SpriteWheel::turn(double dsecond) {
  using namespace spriteWheel_cpp;
  // From rest, full speed takes 0.8 / 0.35, or about 2.3 s, and stopping takes as long. The clamp
  // keeps the wheel from turning backwards.
  m_speed = std::clamp(m_speed + (m_fDriven ? kAcceleration : -kAcceleration) * dsecond, 0., kSpeed);
  if (m_speed > 0) m_rotor->setRotation(m_rotor->rotation() + m_speed * dsecond);
}

void SpriteWheel::windDown(int32_t number, const Callback<void()>& functionLanded,
                           const Callback<void()>& functionDone) {
  RouletteSounds& sounds = *m_assets->sounds;
  // Must come before the sounds are started, because it stops the same loops and ends an earlier
  // run.
  takeBall();
  spin();
  sounds.play(sounds.soundBallThrow);
  sounds.loop(sounds.soundBallSpin);
  sounds.loop(sounds.soundWheelSpin);
  m_number = number;
  m_cbounce = 0;
  m_tweenerBall = mkTweener(m_ball, spriteWheel_cpp::kDtickRun)
                      ->setUpdate({this, &SpriteWheel::moveBall})
                      ->setComplete({this, &SpriteWheel::land, functionLanded, functionDone})
                      ->start();
}

// Moves the ball. Its path is calculated backwards from the pocket and relative to the rotor, so it always ends in the
// right pocket.
void SpriteWheel::moveBall(Tweener* tweener) {
  using namespace spriteWheel_cpp;
  // The ball is on the track for the first 60 percent, 3360 of 5600 ms; at a share of 0.8 it has
  // fallen halfway.
  double share = tweener->pct(), fallen = std::clamp((share - kShareOnTrack) / (1 - kShareOnTrack), 0., 1.);
  // The cosine is zero at 1/7, 3/7, 5/7 and 1 of the fall, so the ball touches the pockets' circle
  // three times and then settles, while the power makes each bounce lower. The angle below begins
  // 34 radians, about 5.4 turns, from the pocket and shrinks to 0.
  double height = std::abs(std::cos(fallen * (kBounces + 0.5) * std::numbers::pi)) * std::pow(1 - fallen, 1.5);
  Point at = onCircle(radOnWheel(m_number) + kRadRun * std::pow(1 - share, 2.2),
                      std::lerp(kRadiusPockets, kRadiusTrack, height));
  m_ball->setPosition(at.x, at.y);
  m_ball->setVisible(true);

  // Rises by one at each of the three touches, as adding 0.5 moves the step to where the cosine is
  // zero. The minimum leaves out the final touch, for which land() has its own sound.
  int32_t cbounce = int32_t(std::min(fallen * (kBounces + 0.5) + 0.5, kBounces));
  if (std::exchange(m_cbounce, cbounce) == cbounce) return;
  m_assets->sounds->stop(m_assets->sounds->soundBallSpin);
  m_assets->sounds->play(m_assets->sounds->soundBallBounce);
}

void SpriteWheel::land(const Callback<void()>& functionLanded, const Callback<void()>& functionDone) {
  using namespace spriteWheel_cpp;
  RouletteSounds& sounds = *m_assets->sounds;
  layBall(m_number);
  sounds.stop(sounds.soundBallSpin);
  sounds.stop(sounds.soundWheelSpin);
  sounds.play(sounds.soundBallLand);
  sounds.play(sounds.soundWheelSlow);
  double rad = radOnWheel(m_number);
  // Both effects are placed in the rotor, so they travel with the winning pocket.
  m_assets->flash("wheel_segment_highlight", m_rotor, onCircle(rad, kRadiusRotor - 110), rad);
  m_assets->flash("ball_stop", m_rotor, onCircle(rad, kRadiusPockets));
  functionLanded();
  m_timerDone.start(kDtickRest, functionDone);
}

void SpriteWheel::layBall(int32_t number) {
  using namespace spriteWheel_cpp;
  Point at = onCircle(radOnWheel(number), kRadiusPockets);
  m_ball->setPosition(at.x, at.y);
  m_ball->setVisible(true);
  m_fDriven = false;
}

void SpriteWheel::takeBall() {
  // Ending the tween and the timer keeps an abandoned run from landing or reporting its end later.
  // The wheel itself goes on, since m_fDriven is not touched.
  if (m_tweenerBall) m_tweenerBall->dispose();
  m_timerDone.cancel();
  m_assets->sounds->stop(m_assets->sounds->soundBallSpin);
  m_assets->sounds->stop(m_assets->sounds->soundWheelSpin);
  m_ball->setVisible(false);
}

}  // namespace roulette
