/*
 * Tries an Autotest with a small check that waits for a door's guest and then knocks three times.
 * The tests pass time by hand and compare what has happened with the time limit and pauses of
 * Autotest.
 */
#include "developer/test_runner/Autotest.h"

#include <gtest/gtest.h>

#include "testing/Frames.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace developer {

namespace autotestTest_cpp {

struct Door : BroadcastBase {
  PROPERTY_RW(Ref<Object>, guest)
  void knock(char by) { stKnocks += by; }
  std::string stKnocks;
};

struct SelfCheck : ::testing::Test {
  static Steps visit(Autotest& test) {
    co_await test.waitField(door.get(), "guest");
    std::vector<Callback<void()>> rgknock;
    for (char by : {'a', 'b', 'c'}) rgknock.push_back({door.get(), &Door::knock, by});
    co_await test.executeFunctionVector(rgknock);
  }

  SelfCheck() { door = doorKept; }

  // Static, because a Row takes a plain function. Weak, so that it doesn't keep the door alive
  // itself.
  inline static Weak<Door> door;
  testing::Frames frames;
  testing::Log log;
  Ref<Door> doorKept = make<Door>();
  Ref<Autotest> test = make<Autotest>(nullptr, nullptr, Autotest::Row{"Visit", "", &visit});
};

TEST_F(SelfCheck, failsInTimeAndPassesWhenItIsStartedAgain) {
  test->start();
  // The limit is 20000, so the check still runs at 19900 and has failed by 20100.
  frames.pass(19'900);
  EXPECT_TRUE(test->fRunning());
  frames.pass(200);
  EXPECT_EQ(test->stError(), "Timeout waiting on object: [Door] field: guest");

  door->guest(make<testing::Owner>());
  test->start();
  EXPECT_FALSE(test->stError() || test->fDone());
  // This puts each look midway between steps: knocks come at about 6000, 12000 and 18000, looks at
  // 3000, 9000, 15000 and 21000.
  frames.pass(3000);
  for (const char* stKnocks : {"", "c", "cb", "cba"}) {
    EXPECT_EQ(door->stKnocks, stKnocks);
    EXPECT_TRUE(test->fRunning());
    frames.pass(6000);
  }
  EXPECT_TRUE(test->fDone() && !test->fRunning() && !test->stError());
}

TEST_F(SelfCheck, oneThatIsDisposedTakesNoFurtherStepAndHoldsNothing) {
  door->guest(make<testing::Owner>());
  test->start();
  frames.pass(7000);
  test->dispose();
  frames.pass(30'000);
  EXPECT_EQ(door->stKnocks, "c");
  doorKept = nullptr;
  EXPECT_FALSE(door);
}

}  // namespace autotestTest_cpp

}  // namespace developer
