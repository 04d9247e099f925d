/*
 * Checks what happens when objects change the clock during its step, by logging the calls of each
 * object.
 */
#include "platform/glaze/AnimationClock.h"

#include <gtest/gtest.h>

#include "testing/Calls.h"

namespace glaze {
namespace animationClockTest_cpp {

struct Caller : Animatable {
  explicit Caller(const Callback<void()>& call) : call(call) {}
  void advance(double) override { call(); }
  const Callback<void()> call;
};

TEST(AnimationClock, mayBeChangedByWhatItMoves) {
  auto clock = make<AnimationClock>();
  std::string log;
  testing::Calls late([&] { log += "late "; });
  auto comes = make<Caller>(late), goes = make<Caller>(late), disposed = make<Caller>(late);
  testing::Calls first([&] {
    log += "first ";
    // "goes" is still waiting for its turn in this step, and must not get it.
    clock->remove(goes);
    clock->add(comes);
    clock->add(comes);
  });
  clock->add(make<Caller>(first).get());
  clock->add(goes);
  clock->add(disposed);
  disposed->dispose();
  clock->advance(0.1);
  // "comes" was added during the step, so it waits for the next one, and the disposed object is
  // skipped.
  EXPECT_EQ(log, "first ");
  clock->advance(0.1);
  EXPECT_EQ(log, "first first late ");

  testing::Calls end([&] { clock->dispose(); });
  clock->remove(comes);
  clock->add(make<Caller>(end).get());
  clock->add(comes);
  clock->advance(0.1);
  clock->advance(0.1);
  // "comes" stands behind the object that disposes the clock, so it isn't moved again.
  EXPECT_EQ(log, "first first late first ");
}

}  // namespace animationClockTest_cpp
}  // namespace glaze
