#include "platform/glaze/AnimationClock.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/glaze/ClockTween.h"
#include "platform/glaze/Shapes.h"
#include "testing/Calls.h"

namespace glaze {

class AnimationClockTest : public testing::Test {
 protected:
  Ref<AnimationClock> clock = make<AnimationClock>();
  Ref<Quad> quad = make<Quad>(10, 10);
  std::string log;
};

TEST_F(AnimationClockTest, tweensFromWhereTheTargetStandsAfterTheDelay) {
  testing::Calls started([&] { log += "started "; });
  testing::Calls updated([&] { log += text(quad->x(), " "); });
  testing::Calls completed([&] { log += clock->hasTweens(quad) ? "busy " : "done "; });
  Ref<ClockTween> move = make<ClockTween>(quad, 2), fade = make<ClockTween>(quad, 1);
  move->moveTo(100, 0);
  move->setDelay(1);
  move->onStart(started);
  move->onUpdate(updated);
  move->onComplete(completed);
  fade->fadeTo(0);
  move->setNext(fade);
  clock->add(move);
  clock->add(move);
  quad->setX(50);
  for (int istep = 0; istep < 5; ++istep) clock->advance(0.75);
  EXPECT_EQ(log, "started 62.5 81.25 100 done ");
  EXPECT_EQ(quad->alpha(), 0.25);
  EXPECT_TRUE(clock->hasTweens(quad));
  clock->removeTweens(quad);
  clock->advance(1);
  EXPECT_EQ(quad->alpha(), 0.25);
  EXPECT_THROW(move->animate("colour", 1), Error);
}

TEST_F(AnimationClockTest, easesFromStartToEnd) {
  for (ClockTween::Easing easing : {ClockTween::linear, ClockTween::easeInOut, ClockTween::bounceOut}) {
    EXPECT_NEAR(easing(0), 0, 1e-9);
    EXPECT_NEAR(easing(1), 1, 1e-9);
    for (double pct = 0; pct < 1; pct += 0.01) EXPECT_NEAR(easing(pct), easing(pct + 0.01), 0.06) << pct;
  }
}

TEST_F(AnimationClockTest, mayBeChangedByWhatItMoves) {
  Ref<Animatable> never;
  testing::Calls late([&] { log += "late "; });
  testing::Calls first([&] {
    log += "first ";
    clock->remove(never);
    clock->delayCall(late, 0);
  });
  clock->delayCall(first, 0.5);
  never = clock->delayCall(late, 0.5);
  clock->advance(0.25);
  EXPECT_EQ(log, "");
  clock->advance(0.25);
  EXPECT_EQ(log, "first ");
  clock->advance(0);
  clock->advance(0);
  EXPECT_EQ(log, "first late ");

  // What ends the clock itself, or its target, on the way.
  testing::Calls end([&] { clock->dispose(); });
  Ref<ClockTween> tween = make<ClockTween>(quad, 1);
  tween->fadeTo(0);
  tween->onUpdate(end);
  clock->add(tween);
  clock->delayCall(late, 0);
  quad->dispose();
  clock->advance(0.1);
  clock->advance(0.1);
  EXPECT_EQ(log, "first late ");
}

}  // namespace glaze
