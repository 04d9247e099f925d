/*
 * Runs the clock beside the wheel and keeps the row of recent numbers. setTimer fixes an end time,
 * and tick then reschedules itself until that is reached. The clock's place is shared:
 * setTimerResult stops the countdown and lays a number disc there, and the next setTimer takes it
 * away. Discs for the result and for the history both come from addNumber.
 */
#include "games/roulette/views/SpriteTimer.h"

#include <algorithm>
#include <cmath>

#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/tables/Countdown.h"
#include "games/roulette/model/Pocket.h"
#include "platform/clock/Clock.h"

namespace roulette {
namespace spriteTimer_cpp {

constexpr Point kClock{460, 390};
constexpr Rect kRcTitle{200, 160, 520, 70}, kRcTitleLast{2190, 160, 620, 70}, kRcLast{2190, 245, 620, 236};
constexpr double kRadiusRing = 122, kSizeResult = 210, kSizeLast = 92, kStepLast = 99;
constexpr int kColumns = 6, kLastMost = 12, kSecondsUrgent = 5;

// Fills two rows of six around the middle of kRcLast, which is (2500, 363). Index 0 gives (-2.5,
// -0.5) * 99, so (2252.5, 313.5); index 7 is the second place of the lower row, (2351.5, 412.5).
Point placeOfLast(int index) {
  return kRcLast.center() + Point{index % kColumns - (kColumns - 1) / 2., index / kColumns - 0.5} * kStepLast;
}

}  // namespace spriteTimer_cpp

SpriteTimer::SpriteTimer(Autocleaner* owner, RouletteAssets* assets) : SpriteView(owner), m_assets(assets) {
  using namespace spriteTimer_cpp;
  using namespace gamekit;
  setTouchable(false);
  addChild(m_clock = assets->getArmature("timer_clock_bg"));
  m_clock->setPosition(kClock.x, kClock.y);
  addChild(m_ring = make<RingCountdown>(this, txman(), kRadiusRing, 16));
  m_ring->setPosition(kClock.x, kClock.y);
  m_labelSeconds = addCaption(this, {}, styleCaption(120), Rect{kClock.x, kClock.y}.grown(kRadiusRing, kRadiusRing));
  m_labelTitle = addCaption(this, LS("qy.roulette.nextSpin"), styleCaption(54, 0xF6E3A8), kRcTitle);
  addCaption(this, LS("qy.roulette.lastNumbers"), styleCaption(54, 0xF6E3A8), kRcTitleLast);
  addPicture(this, RouletteAssets::txname("history"), kRcLast.center());
  mkTexture(RouletteAssets::txname("disc"));
  // Needs the ring and the seconds label, so it comes after both are made.
  setTimer(-1);
}

SpriteTimer::~SpriteTimer() = default;

void SpriteTimer::showTitle(const FString& st) {
  m_labelTitle->setSt(st);
}

void SpriteTimer::setTimer(int32_t dtickLeft) {
  takeAway(m_result);
  m_timerTick.cancel();
  m_ring->run(dtickLeft, dtickLeft);
  m_labelSeconds->setSt(FS("–"));
  // An end time rather than a count of ticks, so late timer calls do not add up. The dash above
  // remains only for a negative value; 0 still ticks once and shows 0.
  m_secondsEnd = platform::clock().seconds() + dtickLeft / 1000.;
  if (dtickLeft >= 0) tick();
}

void SpriteTimer::tick() {
  using namespace spriteTimer_cpp;
  double left = std::max(m_secondsEnd - platform::clock().seconds(), 0.), whole = std::ceil(left);
  m_labelSeconds->setSt(FS(text(int32_t(whole))));
  if (whole <= kSecondsUrgent) m_clock->play(this, "on");
  // Wakes just after the shown second changes: with 4.25 s left it shows 5 and waits 251 ms, when
  // 3.999 s are left and 4 is due. Without the extra millisecond the same number could come up
  // again.
  if (left > 0) m_timerTick.start(int32_t((left - whole + 1) * 1000) + 1, {this, &SpriteTimer::tick});
}

Ref<SpriteView> SpriteTimer::addNumber(int32_t number, Point middle, double size) {
  auto disc = make<SpriteView>(this);
  Ref<ImageX> ground = gamekit::addPicture(disc, RouletteAssets::txname("disc"), {});
  ground->setScale(size / ground->width());
  ground->setColor(colorOf(number));
  gamekit::addCaption(disc, FS(stNumber(number)), gamekit::styleCaption(size * 0.54), Rect().grown(size, size / 2));
  disc->setPosition(middle.x, middle.y);
  addChild(disc);
  return disc;
}

void SpriteTimer::setTimerResult(int32_t number) {
  using namespace spriteTimer_cpp;
  // A result that is reported twice keeps its first disc and does not repeat the burst.
  if (m_result) return;
  setTimer(-1);
  m_result = addNumber(number, kClock, kSizeResult);
  m_assets->burst("timer_flip", kClock, 0.2, 0.7);
}

void SpriteTimer::addLastNumber(int32_t number) {
  using namespace spriteTimer_cpp;
  m_rgnumberLast.push_front(addNumber(number, {}, kSizeLast));
  // The thirteenth disc pushes out the oldest, as placeOfLast has room for twelve.
  if (m_rgnumberLast.size() > kLastMost) {
    takeAway(m_rgnumberLast.back());
    m_rgnumberLast.pop_back();
  }
  for (int index = 0; SpriteView * disc : m_rgnumberLast) {
    Point at = placeOfLast(index++);
    disc->setPosition(at.x, at.y);
  }
}

}  // namespace roulette
