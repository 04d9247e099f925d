#pragma once

#include <deque>

#include "core/helpers/Delayer.h"
#include "games/roulette/views/RouletteAssets.h"

namespace gamekit {
class RingCountdown;
}

namespace roulette {

// The panel beside the wheel: a clock, which also shows the winning number, and the numbers before that.
class SpriteTimer : public SpriteView {
 public:
  SpriteTimer(Autocleaner* owner, RouletteAssets* assets);
  ~SpriteTimer() override;

  void showTitle(const FString& st);
  // Sets the clock to the milliseconds that are left; -1 stops it.
  void setTimer(int32_t dtickLeft);
  void setTimerResult(int32_t number);
  bool fShowsResult() const { return bool(m_result); }
  void addLastNumber(int32_t number);

 private:
  void tick();
  Ref<SpriteView> addNumber(int32_t number, Point middle, double size);

  const Ref<RouletteAssets> m_assets;
  Ref<SpriteArmature> m_clock;
  Ref<gamekit::RingCountdown> m_ring;
  Ref<Label> m_labelTitle, m_labelSeconds;
  Ref<SpriteView> m_result;
  std::deque<Ref<SpriteView>> m_rgnumberLast;  // the newest first
  Timer m_timerTick{this};
  double m_secondsEnd = 0;
};

}  // namespace roulette
