/*
 * Checks the measured values against simulated frames, and how long MavDebugRoundtrip holds its
 * records. Tracker opens the protected methods to the tests, and the records are watched through
 * weak references, so that the tests don't keep them alive themselves.
 */
#include "app/model_view/debugger/MavDebugRoundtrip.h"

#include <gtest/gtest.h>

#include "core/helpers/HelperEnterFrame.h"
#include "platform/dates/LocalTime.h"
#include "testing/Frames.h"
#include "testing/Owner.h"

namespace app {

namespace mavDebugRoundtripTest_cpp {

struct Tracker : MavDebugRoundtrip {
  Tracker() : MavDebugRoundtrip(nullptr) {}
  using MavDebugRoundtrip::addMav, MavDebugRoundtrip::findOpen;
};

TEST(Roundtrip, measuresTimeAndFrames) {
  testing::Frames frames;
  HelperEnterFrame::init();
  auto atOnce = make<MavRoundtrip>(), later = make<MavRoundtrip>();
  atOnce->notifyReceived();
  for (int ms : {20, 20, 20, 20, 10, 10}) frames.next(ms);
  later->notifyReceived();

  EXPECT_EQ(std::tuple(atOnce->cframe(), atOnce->dtickTheoreticalMin()), std::tuple(0, 0));
  // The frames last 4 * 20 + 2 * 10 = 100 ms, and 100 / 6 is cut to 16.
  EXPECT_EQ(std::tuple(later->dtickRoundtrip(), later->cframe(), later->dtickTheoreticalMin()), std::tuple(100, 6, 16));
  EXPECT_EQ(MavRoundtrip::formatTimestamp({platform::dateOfLocal({2023, 12, 3, 9, 5, 9, 42})}),
            "[9:5:9,42] Sun Dec 3 2023");
}

TEST(Roundtrip, aRecordThatLeftTheListLivesOnlyWhileItIsAwaited) {
  auto tracker = make<Tracker>();
  std::vector<Ref<Object>> rgawaited;
  auto add = [&] {
    auto mav = make<MavRoundtrip>();
    tracker->addMav(rgawaited.emplace_back(make<testing::Owner>()), mav);
    return Weak<MavRoundtrip>(mav);
  };
  Weak<MavRoundtrip> answered = add(), cancelled = add(), newest;
  // With the two before them, 302 records are added, so the first two have left the list and live
  // on through their waits.
  for (int i = 0; i < Tracker::cmavToKeep; ++i) newest = add();
  EXPECT_EQ(tracker->rgmavRoundtrip()->length(), 300);
  EXPECT_EQ(tracker->rgmavRoundtrip()->getAt(0), newest.get());

  ASSERT_TRUE(answered && cancelled);
  EXPECT_EQ(tracker->findOpen(rgawaited[0]), answered.get());
  answered->notifyReceived();
  // Dropping the last reference to the awaited object stands for a cancelled request.
  rgawaited[1] = nullptr;
  // Ended waits are cleared out when a record is added, so one more is needed before both can be
  // gone.
  add();
  EXPECT_FALSE(answered || cancelled);
}

}  // namespace mavDebugRoundtripTest_cpp

}  // namespace app
