/*
 * Plays tweens and groups on a clock that the tests move by hand, and compares the exact sequence
 * of values written and callbacks called. `Thing` records each value given to v, and `say` makes
 * callbacks that append a word to `said`. `took` and `heard` return such a record and empty it, so
 * a check sees only what is new. Complaints that don't throw are looked up in `log`.
 */
#include "services/tweening/Tweener.h"

#include <gtest/gtest.h>

#include <functional>

#include "core/helpers/HelperEnterFrame.h"
#include "services/tweening/TweenerGroup.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace services {

class TweenerTest : public ::testing::Test {
 protected:
  // An object with the properties x, y and v, which records the values of v.
  struct Thing : virtual Object, HasNumbers {
    // An unknown name gives an empty `NumberField`, which the test of a missing property needs.
    // Only v is recorded; x and y change silently.
    NumberField number(std::string_view name) override {
      if (name == "x") return {{this, [](Thing* t) { return t->x; }}, {this, [](Thing* t, double v) { t->x = v; }}};
      if (name == "y") return {{this, [](Thing* t) { return t->y; }}, {this, [](Thing* t, double v) { t->y = v; }}};
      if (name == "v") return {{this, [](Thing* t) { return t->v; }}, {this, &Thing::move}};
      return {};
    }
    void move(double value) {
      v = value;
      moves += text(value, " ");
    }
    std::string took() { return std::exchange(moves, ""); }
    double x = 0, y = 0, v = 0;
    std::string moves;
  };

  TweenerTest() { HelperEnterFrame::init(); }
  ~TweenerTest() override {
    owner->dispose();
    frames.next();
  }
  // From 0 to 100, the recorded values are percentages of the way: 100 ms of a 400 ms tween give
  // 25.
  Tweener* tween(int32_t dtick) { return Tweener::mk(owner, thing, dtick)->tweenFromTo("v", 0, 100); }
  // Plays that many frames of 100 ms, and returns the recorded values.
  std::string moves(int cframe, double dtick = 100) {
    // Drops what was recorded before, such as the start value that `start` writes at once.
    thing->took();
    while (cframe-- > 0) frames.next(dtick);
    return thing->took();
  }
  // Only the pointer to the word is bound, so the word must outlive the tween, as a literal does.
  Tweener::Told say(const char* word) {
    return {this, [](TweenerTest* test, const char* word) { test->said += text(word, " "); }, word};
  }
  std::string heard() { return std::exchange(said, ""); }

  ::testing::Log log;
  ::testing::Frames frames;
  std::string said;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Thing> thing = make<Thing>();
};

// Each list begins with the value that `start` writes and ends with the final value twice, once
// from the last frame's step and once from the end itself. With a delay of 150, the first frame
// writes nothing and the second is 50 ms into the tween, which gives 12.5. Between playbacks, the
// frame at 400 ms shows 100, not 0, and the next one 25.
TEST_F(TweenerTest, playsRunsOfEveryKind) {
  struct {
    const char* name;
    std::function<void(Tweener*)> prepare;
    const char* moves;
  } cases[] = {
      {"once", [](Tweener*) {}, "0 25 50 75 100 100 "},
      {"after a delay", [](Tweener* t) { t->setDelay(150); }, "0 12.5 37.5 62.5 87.5 100 100 "},
      {"three times", [](Tweener* t) { t->setCountPlayback(3); }, "0 25 50 75 100 25 50 75 100 25 50 75 100 100 "},
      {"there and back", [](Tweener* t) { t->setPingPong(true); }, "0 25 50 75 100 75 50 25 0 0 "},
      {"there and back twice", [](Tweener* t) { t->setPingPong(true)->setCountPlayback(2); },
       "0 25 50 75 100 75 50 25 0 25 50 75 100 75 50 25 0 0 "},
      {"the other way", [](Tweener* t) { t->invert(); }, "100 75 50 25 0 0 "},
  };
  for (auto& run : cases) {
    SCOPED_TRACE(run.name);
    thing->took();
    Ref<Tweener> tweener = tween(400);
    run.prepare(tweener);
    tweener->setStart(say("start"))->setComplete(say("complete"))->start();
    // 3000 ms are enough for the longest case: twice there and back, at 400 ms each way, takes
    // 1600.
    for (int i = 0; i < 30; ++i) frames.next(100);
    EXPECT_EQ(thing->took(), run.moves);
    EXPECT_EQ(heard(), "start complete ");
    EXPECT_TRUE(tweener->fDisposed());
  }
}

TEST_F(TweenerTest, endsExactlyWhereverTheClockStands) {
  tween(300)->setUpdate(say("update"))->setComplete(say("complete"))->start();
  EXPECT_EQ(moves(1, 1000), "100 100 ");
  EXPECT_EQ(heard(), "update complete ");
  tween(0)->start();
  // The 0 isn't the one from `start`, which `moves` has dropped: without a duration the step
  // counts the progress as 0, and then the end writes 100.
  EXPECT_EQ(moves(2), "0 100 ");

  Ref<Tweener> even = Tweener::mk(owner, thing, 300, &EasingSine::easeIn)->tweenTo("v", 7)->start();
  frames.next(299);
  EXPECT_LT(thing->v, 100);
  // The progress is the share of time, whatever the easing makes of it.
  EXPECT_DOUBLE_EQ(even->pct(), 299 / 300.);
  frames.next(50);
  // Compared without tolerance: the end value has to arrive free of rounding from the easing.
  EXPECT_EQ(thing->v, 7);
}

TEST_F(TweenerTest, takesStartValuesWhenNumbersAreAdded) {
  thing->v = 10;
  Ref<Tweener> to = Tweener::mk(owner, thing, 100)->tweenTo("v", 20);
  thing->v = 5;
  to->start();
  EXPECT_EQ(thing->v, 10);
  to->stop();

  // Runs from 30 to the present 10. Nothing is written until the delay ends with the second frame
  // of 50 ms.
  Ref<Tweener> from = Tweener::mk(owner, thing, 100)->tweenFrom("v", 30)->setDelay(100)->start(false);
  EXPECT_EQ(thing->v, 10);
  EXPECT_EQ(moves(2, 50), "30 ");
  EXPECT_EQ(moves(2, 50), "20 10 10 ");

  // If two tweens change the same property, the older one wins.
  tween(1000)->start();
  Tweener::mk(owner, thing, 1000)->tweenFromTo("v", 0, -100)->start();
  frames.next(100);
  // The younger tween writes -10 first and the older one 10 after it, as the latest started is
  // updated first.
  EXPECT_EQ(thing->v, 10);
}

TEST_F(TweenerTest, stopsWhereAskedAndCallsOnce) {
  Ref<Tweener> tweener = tween(400)->setUpdate(say("update"))->setComplete(say("complete"))->start();
  frames.next(100);
  EXPECT_EQ(heard(), "update ");
  tweener->stop();
  tweener->stop();
  EXPECT_EQ(heard(), "complete ");
  EXPECT_EQ(moves(3), "");

  // A tween can be stopped before its start, and still makes its calls.
  tween(400)->setUpdate(say("update"))->setComplete(say("complete"))->stop(true);
  EXPECT_EQ(thing->v, 100);
  EXPECT_EQ(heard(), "update complete ");

  tweener = tween(400)->start();
  frames.next(100);
  tweener->reverse();
  EXPECT_EQ(moves(1, 50), "12.5 ");
  // Backward, the value to end with is the start value.
  tweener->stop(true);
  EXPECT_EQ(thing->v, 0);

  tweener = tween(400)->setComplete(say("complete"))->start();
  frames.next(100);
  tweener->reverse();
  EXPECT_EQ(moves(3), "0 0 ");
  EXPECT_EQ(heard(), "complete ");

  // Reversed within its delay, the tween never runs forward: it ends at 0 and completes.
  tween(400)->setDelay(200)->setComplete(say("complete"))->start()->reverse();
  EXPECT_EQ(moves(3, 90), "0 0 ");
  EXPECT_EQ(heard(), "complete ");

  // Tweens end with their owner without calling back, also one that repeats without end.
  tween(400)->setCountPlayback(0)->setComplete(say("complete"))->start();
  frames.next(100);
  owner->dispose();
  EXPECT_EQ(moves(2), "");
  EXPECT_EQ(heard(), "");
  tweener->stop(true);
  EXPECT_TRUE(log.took("Cannot call stop with fAssignEndValues == true after we have been disposed of."));
  owner = make<testing::Owner>();
}

TEST_F(TweenerTest, changesPaceAndDirectionOnItsWay) {
  Ref<Tweener> tweener = tween(1000)->setDelay(100);
  EXPECT_THROW(tweener->fPaused(true), Error);
  EXPECT_THROW(tweener->reverse(), Error);
  tweener->start();
  // A pause extends the delay, too.
  tweener->fPaused(true);
  EXPECT_EQ(moves(5), "");
  tweener->fPaused(false);
  // The pause of 500 ms doesn't use up the delay. Its 100 ms pass in the first of these frames,
  // which therefore gives 0.
  EXPECT_EQ(moves(3), "0 10 20 ");
  tweener->fPaused(true);
  EXPECT_EQ(moves(5), "");
  // A pause also stops a tween that runs backward.
  tweener->reverse();
  tweener->fPaused(false);
  EXPECT_EQ(moves(1), "10 ");
  tweener->fPaused(true);
  frames.next(500);
  tweener->fPaused(false);
  tweener->reverse();
  EXPECT_EQ(moves(1), "20 ");

  // A fifth is done and stays done. The rest takes half as long.
  tweener->adjustTimeRemaining(-500);
  EXPECT_DOUBLE_EQ(tweener->pct(), 0.2);
  EXPECT_EQ(moves(1), "40 ");
  tweener->updateValue("v", 1000);
  // 300 of now 500 ms are done, so v goes from 40 straight to 60 % of the new way from 0 to 1000.
  EXPECT_EQ(moves(1), "600 ");
  EXPECT_THROW(tweener->updateValue("x", 1), Error);
  tweener->adjustTimeRemaining(-5000);
  // Taking off more than the whole duration leaves none, so the next frame writes 0 and then the
  // end value.
  EXPECT_EQ(moves(1), "0 1000 ");
}

TEST_F(TweenerTest, movesAlongCurves) {
  Tweener::mk(owner, thing, 400)->tweenCurveQuadratic(0, 0, 10, 20, 20, 0)->start();
  frames.next(200);
  // Halfway, the three points weigh 1/4, 1/2 and 1/4: x is 10 / 2 + 20 / 4 = 10, and y is 20 / 2 =
  // 10.
  EXPECT_EQ(text(thing->x, " ", thing->y), "10 10");
  frames.next(200);
  EXPECT_EQ(text(thing->x, " ", thing->y), "20 0");
  Tweener::mk(owner, thing, 400)->tweenCurveCubic(1, 0, 1, 8, 9, 8, 9, 0)->start();
  EXPECT_EQ(text(thing->x, " ", thing->y), "1 0");
  frames.next(200);
  // Here the four points weigh 1/8, 3/8, 3/8 and 1/8: x is (1 + 3 + 27 + 9) / 8 = 5, and y is (24
  // + 24) / 8 = 6.
  EXPECT_EQ(text(thing->x, " ", thing->y), "5 6");
}

TEST_F(TweenerTest, handsValuesToFunctions) {
  std::string set;
  ::testing::Calls get([](std::string_view name) { return name == "depth" ? 8. : -1.; });
  ::testing::Calls write([&](std::string_view name, double value) { set += text(name, "=", value, " "); });
  // The reading function has to be set before `tweenTo`, which asks it for the start value, 8.
  Tweener::mk(owner, owner, 200)->setFunctionGetValue(get)->setFunctionSetValue(write)->tweenTo("depth", 0)->start();
  frames.next(100);
  frames.next(100);
  EXPECT_EQ(set, "depth=8 depth=4 depth=0 depth=0 ");

  EXPECT_THROW(Tweener::mk(owner, thing, 200)->tweenTo("depth", 0), Error);
  EXPECT_THROW(Tweener::mk(owner, owner, 200)->tweenFromTo("v", 0, 1)->start(), Error);
  EXPECT_THROW(Tweener::mk(owner, nullptr, 200), Error);
  EXPECT_THROW(Tweener::mk(owner, thing, -1), Error);
  EXPECT_THROW(tween(100)->setDelay(-1)->start(), Error);
}

TEST_F(TweenerTest, letsCallbacksDoAnythingToIt) {
  Ref<Tweener> tweener;
  // Runs a tween of 200 ms whose callback, chosen by the first letter of `when`, calls `end`.
  // Returns the values of three frames, followed by the words heard.
  auto ends = [&](const char* when, void (*end)(Tweener*)) {
    ::testing::Calls calls([&, end](Tweener*) {
      said += "called ";
      end(tweener);
    });
    tweener = tween(200);
    if (*when == 's') tweener->setStart(calls);
    if (*when == 'u') tweener->setUpdate(calls);
    if (*when == 'c') tweener->setComplete(calls);
    tweener->start();
    std::string result = moves(3);
    result += heard();
    tweener = nullptr;
    return result;
  };
  auto dispose = [](Tweener* t) { t->dispose(); };
  auto stop = [](Tweener* t) { t->stop(); };
  EXPECT_EQ(ends("start", dispose), "called ");
  EXPECT_EQ(ends("start", stop), "called ");
  EXPECT_EQ(ends("update", dispose), "50 called ");
  EXPECT_EQ(ends("complete", dispose), "50 100 100 called ");
  // A stop within the completion callback must not call it a second time.
  EXPECT_EQ(ends("complete", stop), "50 100 100 called ");
  EXPECT_EQ(ends("complete", [](Tweener*) { throw Error("no coins"); }), "50 100 100 called ");
  EXPECT_TRUE(log.took("no coins"));

  // A running tween keeps its target and the receivers of its callbacks alive.
  Weak<Thing> weak = thing;
  // The tween has no owner and no `Ref` to it is kept here, so once the fixture lets go of
  // `thing`, only the running tween holds it.
  Tweener::mk(nullptr, thing, 200)->tweenTo("v", 1)->start();
  thing = nullptr;
  frames.next(100);
  EXPECT_TRUE(weak);
  frames.next(100);
  EXPECT_FALSE(weak);
  thing = make<Thing>();
}

TEST_F(TweenerTest, complainsOfTweensThatMayNeverEnd) {
  Tweener::mk(nullptr, thing, 60000);
  Tweener::mk(owner, thing, 60001)->setCountPlayback(0);
  EXPECT_EQ(log.all(), "");
  Tweener::mk(nullptr, thing, 60001);
  EXPECT_TRUE(log.took("You must use an autocleaner if you want a tween that is longer than a minute."));
  // The number of playbacks counts, not the time: these would take just 100 ms.
  Tweener::mk(nullptr, thing, 1)->setCountPlayback(100);
  EXPECT_TRUE(log.took("Sorry but you must use the autocleaner if you want to loop for safety purposes."));
  tween(1)->tweenTo("v", 1);
  EXPECT_TRUE(log.took("This value has already been added to the tween.  Call update(...) instead."));
}

class TweenerGroupTest : public TweenerTest {
 protected:
  Callback<void(TweenerGroup*)> sayGroup(const char* word) {
    return {this, [](TweenerGroupTest* test, const char* word) { test->said += text(word, " "); }, word};
  }
  // A group with two tweens of 500 and 300 ms.
  Ref<TweenerGroup> group() {
    Ref<TweenerGroup> group = TweenerGroup::mk(owner, 500);
    group->add(thing)->tweenFromTo("x", 0, 100)->setComplete(say("x"));
    group->add(thing, 300)->tweenFromTo("y", 0, 100)->setComplete(say("y"));
    group->setComplete(sayGroup("all"));
    return group;
  }
};

TEST_F(TweenerGroupTest, completesWithItsLastTween) {
  Ref<TweenerGroup> group = this->group();
  group->setDelay(200)->start();
  frames.next(200);
  frames.next(300);
  // At 500 ms y is through, with 200 of delay and 300 of its own; x needs 200 more.
  EXPECT_EQ(heard(), "y ");
  EXPECT_EQ(group->ctweenerInGroup(), 1);
  frames.next(200);
  EXPECT_EQ(heard(), "x all ");
  EXPECT_TRUE(group->fDisposed());

  // A group that runs keeps itself alive.
  this->group()->start();
  // The temporary reference ended with the statement above, so only the group's own is left. Both
  // tweens end in this frame, y first because it was started last.
  frames.next(600);
  EXPECT_EQ(heard(), "y x all ");

  group = this->group();
  group->start();
  frames.next(100);
  group->reverse();
  frames.next(200);
  EXPECT_EQ(heard(), "y x all ");
  EXPECT_EQ(thing->x + thing->y, 0);
}

TEST_F(TweenerGroupTest, endsEarlyWithOrWithoutCalls) {
  Ref<TweenerGroup> group = this->group();
  group->start();
  frames.next(100);
  group->stop(true);
  // `stop` takes the tweens from the front of the list, so here x comes before y.
  EXPECT_EQ(heard(), "x y all ");
  EXPECT_EQ(thing->x + thing->y, 200);
  this->group()->stop();
  EXPECT_EQ(heard(), "x y all ");

  group = this->group();
  group->start();
  owner->dispose();
  frames.next(600);
  EXPECT_TRUE(group->fDisposed());
  owner = make<testing::Owner>();

  // A tween that was disposed doesn't count as stopped, so the group doesn't complete.
  group = TweenerGroup::mk(owner, 100);
  Ref<Tweener> only = group->add(thing)->tweenTo("x", 1);
  group->setComplete(sayGroup("all"))->start();
  only->dispose();
  frames.next(600);
  EXPECT_EQ(group->ctweenerInGroup(), 0);
  EXPECT_FALSE(group->fDisposed());
  group->stop();

  group = TweenerGroup::mk(nullptr);
  group->setComplete(sayGroup("all"))->start();
  frames.next();
  EXPECT_TRUE(group->fDisposed());
  // Covers three groups since the last `heard`: one disposed by its owner, one emptied by a
  // disposed tween, one started empty. None may call back.
  EXPECT_EQ(heard(), "");
}

TEST_F(TweenerGroupTest, refusesTweensOfOthers) {
  Ref<TweenerGroup> group = TweenerGroup::mk(owner, 100), other = TweenerGroup::mk(owner);
  Tweener* tweener = group->add(thing)->tweenTo("x", 1);
  other->addTweener(tweener);
  EXPECT_TRUE(log.took("You cannot add a Tweener to more than one TweenerGroup."));
  EXPECT_EQ(other->ctweenerInGroup(), 0);
  // Without a duration or a default, -1 reaches `Tweener::mk`, which throws after the group has
  // logged its own complaint.
  EXPECT_THROW(other->add(thing), Error);
  EXPECT_TRUE(log.took("Neither dtickDuration or dtickDurationDefault has been specified"));
  tweener->start();
  EXPECT_TRUE(log.took("You should not start tweens directly that are part of a TweenerGroup."));
}

}  // namespace services
