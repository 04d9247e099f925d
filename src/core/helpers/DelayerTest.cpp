#include "core/helpers/Delayer.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "core/helpers/HelperEnterFrame.h"
#include "core/helpers/UpdateManager.h"
#include "core/object_cleanup/Autoclean.h"
#include "platform/clock/Clock.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace core {

class DelayerTest : public testing::Test {
 protected:
  struct Caller : testing::Owner {
    void say(char letter) { *log += letter; }
    std::string* log = nullptr;
  };

  DelayerTest() { caller->log = &log; }
  Callback<void()> say(char letter) { return {caller.get(), &Caller::say, letter}; }
  // Plays a frame that lasts `dtick` milliseconds, and returns what the calls in it have said.
  std::string frame(double dtick = 16) {
    clock.advance(dtick);
    platform::frameEvent().fire();
    return std::exchange(log, "");
  }

  platform::ManualClock clock;
  testing::Log lines;
  std::string log;
  Ref<Caller> caller = make<Caller>();
};

TEST_F(DelayerTest, runsInTheOrderOfSchedulingOnceDue) {
  Delayer::call(0, say('a'));
  Delayer::call(500, say('d'));
  Delayer::nextFrame(say('b'));
  Delayer::call(100, say('e'));
  Delayer::call(2, say('c'));
  Delayer::call(-5, say('f'));
  EXPECT_TRUE(lines.took("Delayer received a dtick of < 0. dtick = -5"));
  EXPECT_EQ(frame(), "abcf");
  EXPECT_EQ(frame(600), "de");
  EXPECT_EQ(frame(), "");
  EXPECT_THROW(Delayer::call(1, {}), Error);
}

TEST_F(DelayerTest, letsCallsScheduleAndCancelOthers) {
  Ref<Delayer> later;
  testing::Calls again([&] {
    log += '1';
    later->cancel();
    Delayer::nextFrame(say('3'));
    throw Error("broken call");
  });
  Delayer::nextFrame(again);
  later = Delayer::nextFrame(say('2'));
  Delayer::nextFrame(say('x'));
  EXPECT_EQ(frame(), "1x");
  EXPECT_TRUE(lines.took("broken call"));
  EXPECT_EQ(frame(), "3");
  later->trigger();  // the call has run already
  EXPECT_EQ(frame(), "");
}

TEST_F(DelayerTest, keepsItsReceiverUntilItHasRun) {
  Weak<Caller> weak = caller;
  Delayer::nextFrame(say('a'));
  caller = nullptr;
  EXPECT_NE(weak.get(), nullptr);
  EXPECT_EQ(frame(), "a");
  EXPECT_EQ(weak.get(), nullptr);
}

TEST_F(DelayerTest, groupsRunTogetherAndEndWithTheirOwner) {
  Ref<DelayerGroup> group = DelayerGroup::mk(caller);
  group->call(500, say('a'))->nextFrame(say('b'))->call(100, say('c'));
  EXPECT_EQ(frame(), "b");
  EXPECT_EQ(group->cdelayer(), 2);
  group->trigger();
  EXPECT_EQ(log, "ac");
  group->dispose();
  group->nextFrame(say('d'));
  EXPECT_TRUE(lines.took("Do not call addDelayer on a DelayerGroup that has already been disposed."));
  log.clear();
  EXPECT_EQ(frame(), "d");

  DelayerGroup::mk()->nextFrame(say('e'));  // it runs though nobody holds the group
  DelayerGroup::mk(caller)->nextFrame(say('f'));
  caller->dispose();
  EXPECT_EQ(frame(), "e");
}

TEST_F(DelayerTest, cancellableCallbacksCallOnceAndNeverAfterTheirOwner) {
  using Holder = CancellableCallback<char>;
  auto mk = [&] { return make<Holder>(caller, Callback<void(char)>{caller.get(), &Caller::say}); };
  Ref<Holder> holder = mk();
  holder->doCallbackNextFrame('a');
  holder->doCallback('b');
  EXPECT_EQ(frame(), "b");
  mk()->doCallbackOnDelay(50, 'c');
  EXPECT_EQ(frame(), "");
  EXPECT_EQ(frame(50), "c");
  mk()->doCallbackNextFrame('d');
  caller->dispose();
  EXPECT_EQ(frame(), "");
}

TEST_F(DelayerTest, enterFrameCallsTheLastRegisteredFirst) {
  HelperEnterFrame::init();
  HelperEnterFrame::init();
  Callback<void()> a = say('a'), b = say('b'), d = say('d');
  testing::Calls leave([&] {
    log += 'c';
    HelperEnterFrame::removeListener(a);
    HelperEnterFrame::addListener(d);
  });
  Callback<void()> c = leave;
  for (const auto& listener : {a, b, c, a}) HelperEnterFrame::addListener(listener);
  uint32_t cframe = HelperEnterFrame::cframe();
  EXPECT_EQ(frame(), "cb");
  EXPECT_EQ(HelperEnterFrame::cframe(), cframe + 1);
  HelperEnterFrame::removeListener(c);
  EXPECT_EQ(frame(), "db");
  HelperEnterFrame::removeListener(b);
  HelperEnterFrame::removeListener(d);
}

TEST_F(DelayerTest, updateManagersMoveTheirObjectsEveryFrame) {
  struct Moves : IUpdatable {
    Moves(std::string& log, char name) : log(log), name(name) {}
    void update(double dsecond) override {
      log += dsecond == 0.5 ? name : '?';
      if (alsoDo) alsoDo->callOnce();
    }
    std::string& log;
    char name;
    std::unique_ptr<KeptCallback<void()>> alsoDo;
  };
  Event<double> enterFrame;
  Ref<UpdateManager> manager = make<UpdateManager>(caller);
  Ref<Moves> a = make<Moves>(log, 'a'), b = make<Moves>(log, 'b');
  manager->stage(&enterFrame);
  manager->register_(a), manager->register_(b), manager->register_(a);
  testing::Calls leave([&] { manager->unregister(a), manager->unregister(b); });
  a->alsoDo = std::make_unique<KeptCallback<void()>>(Callback<void()>(leave));
  enterFrame.fire(0.5);
  EXPECT_EQ(log, "ab");
  manager->register_(b);
  enterFrame.fire(0.5);
  EXPECT_EQ(log, "ab");
  manager->register_(b);
  enterFrame.fire(0.5);
  EXPECT_EQ(log, "abb");
  // An object that unregisters itself when it ends, and that only the manager's list keeps alive.
  struct Leaves : IUpdatable {
    explicit Leaves(UpdateManager* manager) : manager(manager) {}
    void update(double) override {}
    void onDispose() override {
      manager->unregister(this);
      manager->forceUnregister(this);
    }
    UpdateManager* manager;
  };
  for (int i = 0; i < 3; ++i) {
    Ref<Leaves> leaves = make<Leaves>(manager);
    manager->register_(leaves);
    if (i > 0) manager->unregister(leaves);
  }
  enterFrame.fire(0.5);
  caller->dispose();
  EXPECT_FALSE(enterFrame.fHasListeners());
}

TEST_F(DelayerTest, aConstructorThatThrowsLeavesNoCallBehind) {
  struct Unborn : virtual Object {
    Unborn(std::string* log, Ref<Object>& held, Weak<Unborn>& weak) : log(log) {
      Delayer::nextFrame({this, &Unborn::say});
      held = this;
      weak = this;
      throw Error("no such row");
    }
    void say() { *log += "unborn"; }
    std::string* log;
  };
  Ref<Object> held;
  Weak<Unborn> weak;
  EXPECT_THROW(make<Unborn>(&log, held, weak), Error);
  EXPECT_TRUE(held->fDisposed());
  EXPECT_EQ(weak.get(), nullptr);
  held = nullptr;
  Delayer::nextFrame(say('a'));
  EXPECT_EQ(frame(), "a");
}

TEST_F(DelayerTest, frameListenersThatAreGoneOrThrowStopNobody) {
  testing::Log errors;
  HelperEnterFrame::init();
  Ref<Caller> gone = make<Caller>(), throwing = make<Caller>();
  gone->log = &log;
  Callback<void()> listener = say('a'), listenerGone{gone.get(), &Caller::say, 'x'};
  HelperEnterFrame::addListener(listener);
  HelperEnterFrame::addListener(listenerGone);
  HelperEnterFrame::addListener({throwing.get(), [](Caller*) { throw Error("every frame"); }});
  gone = nullptr;
  Delayer::nextFrame(say('a'));
  EXPECT_EQ(frame(), "aa");
  EXPECT_TRUE(errors.took("every frame"));
  EXPECT_FALSE(HelperEnterFrame::fHasListener(listenerGone));
  HelperEnterFrame::removeListener(listener);
}

}  // namespace core
