/*
 * Starts four works, of which one fails in `run()`, one throws in `finish()` and one starts a
 * fifth, and lets a `FramePacer` finish them. Each adds its number to a shared list, which shows
 * how often it was finished.
 */
#include "platform/background/Background.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>
#include <thread>
#include <vector>

#include "base/Error.h"
#include "platform/window/FramePacer.h"
#include "testing/Log.h"

namespace platform {

namespace backgroundTest_cpp {

std::thread::id frameThread;
std::vector<int> rgfinished;

struct Step : Work {
  int number;
  bool fRan = false;

  explicit Step(int number) : number(number) {}
  void run() override {
    fRan = std::this_thread::get_id() != frameThread;
    if (number == 2) throw std::runtime_error("no memory");
  }
  void finish() override {
    EXPECT_TRUE(fRan);
    EXPECT_EQ(std::this_thread::get_id(), frameThread);
    // Added before the throw below, so work 1 is counted as well.
    rgfinished.push_back(number);
    if (number == 1) throw Error("from a callback");
    if (number == 3) startWork(std::make_unique<Step>(4));
  }
};

}  // namespace backgroundTest_cpp

// If one work fails, each of the others is still finished once, on the frame loop's thread.
TEST(Background, finishesEachWorkOnceOnTheFrameThread) {
  using namespace backgroundTest_cpp;
  frameThread = std::this_thread::get_id();
  rgfinished.clear();
  testing::Log log;
  for (int i = 0; i < 4; ++i) startWork(std::make_unique<Step>(i));

  FramePacer pacer;
  pacer.setMostFramesPerSecond(100);
  // The limit ends the test if a result never comes.
  for (int i = 0; i < 1000 && rgfinished.size() < 5; ++i) pacer.wait();
  // Several workers run at once, so the order of the results is not fixed.
  std::sort(rgfinished.begin(), rgfinished.end());
  EXPECT_EQ(rgfinished, (std::vector{0, 1, 2, 3, 4}));
  EXPECT_TRUE(log.took("Uncaught: from a callback"));
  EXPECT_TRUE(log.took("Work: no memory"));
  EXPECT_FALSE(handOverFinished());
}

}  // namespace platform
