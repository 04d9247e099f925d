/*
 * Checks an observable list of ints by text: small listeners append what they hear to a string,
 * and the tests compare it with the expected one. Reading it through `took()` also empties it, so
 * a check sees only what happened since the last one. Tables of calls come first, then lists whose
 * listeners misbehave. In the last tests a list of tiles follows a list of ints through `sync`,
 * while callbacks change or dispose the lists in the middle of a call.
 */
#include <gtest/gtest.h>

#include <functional>

#include "core/broadcasting/SubscriberBase.h"
#include "core/debugging/Debugging.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace core {

struct Ints : MvectorInt {
  using MvectorInt::MvectorInt;
  std::string contents() const { return joined(*this); }
  template <class L>
  static std::string joined(const L& list) {
    std::string result;
    for (int value : list) result += text(value, " ");
    // Cuts the trailing space, so "1 2 3 " becomes "1 2 3"; the check keeps `size() - 1` from
    // wrapping around on an empty list.
    return result.substr(0, result.empty() ? 0 : result.size() - 1);
  }
};

struct Hears : virtual Object {
  // Reports are appended without a separator, so an unexpected second one makes the comparison
  // fail.
  void detailed(MvectorInt_RO*, const MvectorList<int>& added, const MvectorList<int>& removed, Kvecchange kvecchange) {
    log += text(toString(kvecchange), " +", Ints::joined(added), " -", Ints::joined(removed));
  }
  void plain() { log += "plain"; }
  std::string took() { return std::exchange(log, ""); }
  std::string log;
};

TEST(Mvector, tellsWhatEachChangeAddedAndRemoved) {
  struct Step {
    const char* stCall;
    std::function<int(Ints&)> call;
    const char* stContents;
    int result;
    const char* stHeard;
  };
  // Captured by copy, since the returned call runs from the table after `push` has returned.
  auto push = [](int value) { return [=](Ints& v) { return v.push(value); }; };
  auto unshift = [](int value) { return [=](Ints& v) { return v.unshift(value); }; };
  auto insert = [](int value, int at) { return [=](Ints& v) { return v.insert(value, at), 0; }; };
  auto pop = [](Ints& v) { return v.pop(); };
  auto shift = [](Ints& v) { return v.shift(); };
  auto removeAll = [](Ints& v) { return v.removeAll(), 0; };
  auto replaceAll = [](std::vector<int> values) { return [=](Ints& v) { return v.replaceAll(values), 0; }; };

  // In an ordered set a value occurs once, so adding a present one moves it and the report names
  // no values; if it already stands there, nothing is told. The index counts before the move: in
  // `6 8 7 2 3 5` the 8 goes before the 3 at index 4, and ends up at index 3 of `6 7 2 8 3 5`.
  const std::vector<Step> rgstepOrdered = {
      {"push 6", push(6), "1 2 3 4 5 6", 6, "AddRemove +6 -"},
      {"push 6", push(6), "1 2 3 4 5 6", 6, ""},
      {"push 4", push(4), "1 2 3 5 6 4", 6, "AddRemove + -"},
      {"pop", pop, "1 2 3 5 6", 4, "AddRemove + -4"},
      {"shift", shift, "2 3 5 6", 1, "AddRemove + -1"},
      {"unshift 7", unshift(7), "7 2 3 5 6", 5, "AddRemove +7 -"},
      {"unshift 6", unshift(6), "6 7 2 3 5", 5, "AddRemove + -"},
      {"insert 8 at 1", insert(8, 1), "6 8 7 2 3 5", 0, "AddRemove +8 -"},
      {"insert 8 at 4", insert(8, 4), "6 7 2 8 3 5", 0, "AddRemove + -"},
      {"insert 8 at 0", insert(8, 0), "8 6 7 2 3 5", 0, "AddRemove + -"},
      {"insert 8 at 0 again", insert(8, 0), "8 6 7 2 3 5", 0, ""},
      {"replaceAll", replaceAll({2, 3, 10, 11, 12}), "2 3 10 11 12", 0, "ReplaceAll +10 11 12 -8 6 7 5"},
      {"removeAll", removeAll, "", 0, "AddRemove + -2 3 10 11 12"},
  };
  // Values may repeat here, and a report names only those that the list had none of before or has
  // none of after: pushing a second 4 and popping it again both give empty lists. Under the pause
  // one of two 3s goes, 50 comes and goes, 51 comes and 2 goes, so the resume tells just `+51 -2`.
  const std::vector<Step> rgstepPlain = {
      {"push 6", push(6), "1 2 3 4 5 6", 6, "AddRemove +6 -"},
      {"push 4", push(4), "1 2 3 4 5 6 4", 7, "AddRemove + -"},
      {"pop", pop, "1 2 3 4 5 6", 4, "AddRemove + -"},
      {"shift", shift, "2 3 4 5 6", 1, "AddRemove + -1"},
      {"unshift 7", unshift(7), "7 2 3 4 5 6", 6, "AddRemove +7 -"},
      {"unshift 6", unshift(6), "6 7 2 3 4 5 6", 7, "AddRemove + -"},
      {"insert 8 at 1", insert(8, 1), "6 8 7 2 3 4 5 6", 0, "AddRemove +8 -"},
      {"insert 8 at 4", insert(8, 4), "6 8 7 2 8 3 4 5 6", 0, "AddRemove + -"},
      {"replaceAll", replaceAll({2, 3, 3, 10, 11, 12}), "2 3 3 10 11 12", 0, "ReplaceAll +10 11 12 -6 8 7 8 4 5 6"},
      {"under a pause",
       [](Ints& v) { return v.pauseDispatch(), v.remove(3), v.push(50), v.pop(), v.push(51), v.remove(2); },
       "3 10 11 12 51", 1, ""},
      {"resume", [](Ints& v) { return v.resumeDispatch(), 0; }, "3 10 11 12 51", 0, "AddRemove +51 -2"},
      {"removeAll", removeAll, "", 0, "AddRemove + -3 10 11 12 51"},
      {"pop of nothing", pop, "", 0, "AddRemove + -"},
  };
  for (bool fOrderedSet : {true, false}) {
    Ref<Ints> vector = make<Ints>(fOrderedSet, std::vector<int>{1, 2, 3, 4, 5});
    Ref<Hears> hears = make<Hears>();
    vector->subscribeDetailed(hears, {hears.get(), &Hears::detailed});
    // Each step starts from the contents that the previous one left, so steps cannot be reordered
    // or dropped alone.
    for (const Step& step : fOrderedSet ? rgstepOrdered : rgstepPlain) {
      EXPECT_EQ(step.call(*vector), step.result) << step.stCall;
      EXPECT_EQ(vector->contents(), step.stContents) << step.stCall;
      EXPECT_EQ(hears->took(), step.stHeard) << step.stCall;
    }
  }
}

// A pause gathers changes into at most one report, whose kind depends on their order: two
// reversals cancel, a reverse before a sort is just a sort, but a sort before a reverse becomes a
// rebuild. Pushes and pops that restore the old contents are still reported, with both lists
// empty.
TEST(Mvector, mergesKindsUnderAPause) {
  struct Case {
    std::function<void(Ints&)> changes;
    const char* stHeard;
    bool fOrderedSet = true;
  } cases[] = {
      {[](Ints& v) { v.reverse(), v.reverse(); }, ""},
      {[](Ints& v) { v.reverse(), v.sort([](int a, int b) { return a - b; }); }, "Sort + -"},
      {[](Ints& v) { v.sort([](int a, int b) { return a - b; }), v.reverse(); }, "Rebuild + -"},
      {[](Ints& v) {
         v.push(9), v.replaceAll({1, 9, 5});
       },
       "ReplaceAll +9 5 -2 3"},
      {[](Ints& v) { v.push(9), v.pop(), v.shift(), v.unshift(1); }, "AddRemove + -"},
      {[](Ints& v) {
         v.reverse(), v.reverse(), v.replaceAll({4, 4});
       },
       "ReplaceAll +4 4 -1 2 3 3", false},
  };
  for (const Case& at : cases) {
    Ref<Ints> vector = make<Ints>(at.fOrderedSet, std::vector<int>{1, 2, 3});
    // Pushed before the listener subscribes, so the second 3 belongs to the starting state and the
    // report names both as removed.
    if (!at.fOrderedSet) vector->push(3);
    Ref<Hears> hears = make<Hears>();
    vector->subscribeDetailed(hears, {hears.get(), &Hears::detailed});
    vector->pauseDispatch();
    // Pauses nest: the first resume tells nothing, the second delivers the report, and a third has
    // no pause to end and throws.
    vector->pauseDispatch();
    at.changes(*vector);
    vector->resumeDispatch();
    EXPECT_EQ(hears->took(), "");
    vector->resumeDispatch();
    EXPECT_EQ(hears->took(), at.stHeard);
    EXPECT_THROW(vector->resumeDispatch(), Error);
  }
}

TEST(Mvector, refusesWhatItsListenersMayNotDo) {
  testing::Log lines;
  Ref<Ints> vector = make<Ints>(false);
  Ref<Hears> hears = make<Hears>(), other = make<Hears>();
  // Tries to change the list from within its own notification. That push throws, the error is
  // logged, `hears` is still told, and the 2 never gets into the list.
  testing::Calls change([&] { vector->push(2); });
  Mvector::Plain changing = change;
  vector->subscribe(other, changing);
  vector->subscribe(hears, {hears.get(), &Hears::plain}, true);
  EXPECT_EQ(hears->took(), "plain");
  vector->push(1);
  EXPECT_TRUE(lines.took("Error firing changes: Sorry we don't currently support this while calling our listeners."));
  EXPECT_EQ(hears->took(), "plain");
  EXPECT_EQ(vector->contents(), "1");
  EXPECT_THROW(vector->subscribe(other, {hears.get(), &Hears::plain}), Error);
  EXPECT_THROW(vector->getAt(1), Error);
  EXPECT_THROW((make<Ints>(true, std::vector<int>{1, 1})), Error);
  // Takes `change` away, so that the shift below does not run its forbidden push.
  vector->removeOwner(other);

  // A listener may dispose the vector: a window may close because its list became empty.
  testing::Calls end([&] {
    vector->dispose();
    // Drops the test's own reference too, so `shift()` has to finish although its caller no longer
    // holds the vector.
    vector = nullptr;
  });
  Mvector::Plain ending = end;
  vector->subscribe(other, ending);
  vector->shift();
  EXPECT_EQ(vector, nullptr);
}

struct Tile : virtual Object, Keyable {
  Tile(int key, std::string& log) : key_(key), log(log) {}
  Value key() const override { return key_; }
  void onDispose() override { log += text("~", key_, " "); }
  int key_;
  // Only a reference, so the object that holds the string must outlive the tile.
  std::string& log;
};

// Creates the tiles and hears the follower's reports in one log, which makes the order of
// creation, disposal and notification part of each check. For 13 it returns null, to play a failed
// creation.
struct Tiles : virtual Object {
  Ref<Tile> create(int value) {
    log += text("+", value, " ");
    return value == 13 ? nullptr : make<Tile>(value, log);
  }
  void heard(MvectorOf_RO<Tile>*, const MvectorList<Tile>& added, const MvectorList<Tile>& removed,
             Kvecchange kvecchange) {
    log += text(toString(kvecchange), "(", added.length(), ",", removed.length(), ") ");
  }
  std::string took() { return std::exchange(log, ""); }
  std::string log;
};

TEST(Mvector, followsAnotherElementForElement) {
  testing::Log lines;
  Ref<Tiles> rows = make<Tiles>();
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Ints> source = make<Ints>(true, std::vector<int>{1, 2, 3}), unordered = make<Ints>(false);
  auto follower = make<MvectorOf<Tile>>(false);
  follower->fDisposeElementsOnRemoval = true;
  follower->subscribeDetailed(rows, {rows.get(), &Tiles::heard});
  auto keys = [&] {
    std::string result;
    for (Tile* row : *follower) result += text(row->key_, " ");
    return result;
  };
  Callback<Ref<Tile>(int)> create{rows.get(), &Tiles::create};
  EXPECT_THROW(follower->sync(owner, unordered.get(), create), Error);
  follower->sync(owner, source.get(), create);
  // Repeating the same sync creates no tile and reports nothing: the log below holds the outcome
  // of both calls.
  follower->sync(owner, source.get(), create);
  EXPECT_EQ(rows->took(), "+1 +2 +3 ReplaceAll(3,0) ");

  source->insert(4, 1);
  EXPECT_EQ(rows->took(), "+4 AddRemove(1,0) ");
  source->remove(2);
  EXPECT_EQ(rows->took(), "~2 AddRemove(0,1) ");
  source->reverse();
  EXPECT_EQ(rows->took(), "Reverse(0,0) ");
  EXPECT_EQ(keys(), "3 4 1 ");
  source->pauseDispatch();
  source->push(5), source->push(6), source->remove(1);
  source->resumeDispatch();
  EXPECT_EQ(rows->took(), "~1 +5 +6 AddRemove(2,1) ");
  EXPECT_EQ(keys(), "3 4 5 6 ");
  // The follower reports this sort as a ReplaceAll with nothing added or removed, as the same four
  // tiles only change places.
  source->sort([](int a, int b) { return b - a; });
  EXPECT_EQ(rows->took(), "ReplaceAll(0,0) ");
  EXPECT_EQ(keys(), "6 5 4 3 ");
  source->push(13);
  EXPECT_TRUE(lines.took("Values created during sync should be Keyable"));
  rows->took();

  // In developer debug mode errors are thrown, but the pause ends all the same.
  source->pop();
  testing::Calls thrower([] { throw Error("to be told second"); });
  Mvector::Plain throwing = thrower;
  follower->subscribe(owner, throwing);
  Debugging::fDevDebugMode = true;
  source->pauseDispatch();
  // 2 still gets its tile and is reported, although the creation for 13 fails in the same resume.
  source->push(2), source->push(13);
  EXPECT_THROW(source->resumeDispatch(), Error);
  Debugging::fDevDebugMode = false;
  EXPECT_EQ(rows->took(), "+2 +13 AddRemove(1,0) ");
  // Throws because the follower has no pause left to end.
  EXPECT_THROW(follower->resumeDispatch(), Error);

  // Disposing the owner given to `sync` disposes the five tiles and takes the follower's listener
  // off the source.
  owner->dispose();
  EXPECT_EQ(rows->took(), "~6 ~5 ~4 ~3 ~2 ");
  EXPECT_FALSE(source->fHasOwner(follower));
}

// Creating the first value may end the vector that wanted it.
TEST(Mvector, mayEndWhileItFollows) {
  std::string log;
  Ref<Ints> source = make<Ints>(true);
  for (bool fReplace : {false, true}) {
    Ref<testing::Owner> owner = make<testing::Owner>();
    auto follower = make<MvectorOf<Tile>>(false);
    testing::Calls end([&](int value) {
      follower->dispose();
      return make<Tile>(value, log);
    });
    Callback<Ref<Tile>(int)> ending = end;
    // Clears what the previous round left, so `sync` has nothing to create and the callback first
    // runs on the change below.
    source->removeAll();
    follower->sync(owner, source.get(), ending);
    if (fReplace) {
      source->replaceAll({3, 4});
    } else {
      source->pauseDispatch();
      source->push(1), source->push(2);
      source->resumeDispatch();
    }
    EXPECT_EQ(follower->length(), 0);
  }
  // One tile for each round: the one returned after the follower's disposal is disposed as well,
  // and the second values, 2 and 4, leave no trace.
  EXPECT_EQ(log, "~1 ~3 ");
}

// Creating a value may add to the source, or end it.
TEST(Mvector, followsASourceThatChangesMeanwhile) {
  std::string log;
  Ref<testing::Owner> owner = make<testing::Owner>();
  for (bool fEnds : {false, true}) {
    Ref<Ints> source = make<Ints>(true, std::vector<int>{0, 1});
    auto follower = make<MvectorOf<Tile>>(false);
    testing::Calls more([&](int value) {
      if (value == 0 && fEnds) source->dispose();
      // Creating the tile for 0 grows the source from 2 to 100 values while it is being followed,
      // and the follower must pick up all of them.
      for (int i = 2; value == 0 && !fEnds && i < 100; ++i) source->push(i);
      return make<Tile>(value, log);
    });
    Callback<Ref<Tile>(int)> create = more;
    follower->sync(owner, source.get(), create);
    EXPECT_EQ(follower->length(), fEnds ? 1 : 100);
  }
}

}  // namespace core
