/*
 * Checks how shared objects, callbacks, the vector that may change during an iteration, events and
 * texts behave in edge cases, above all when something ends while it is in use. Each test sets up
 * its own state. The helper objects report into counters or strings that the test compares
 * afterwards. The counters are held by reference, so they must outlive the objects that write to
 * them.
 */
#include <gtest/gtest.h>

#include "base/Callback.h"
#include "base/Event.h"
#include "testing/Calls.h"

namespace base {

// Counts its disposals in a variable of the test. It takes and releases a reference to itself both
// in its constructor and in `onDispose()`, and neither may free it or dispose it a second time.
struct Counted : virtual Object {
  explicit Counted(int& cdisposed) : cdisposed(cdisposed) { Ref<Counted> whileBeingMade(this); }
  void onDispose() override {
    ++cdisposed;
    Ref<Counted> whileBeingDisposed(this);
    if (keeper) *keeper = this;
  }
  int& cdisposed;
  Ref<Counted>* keeper = nullptr;
};

TEST(Object, isDisposedOnceAndFreedWithItsLastReference) {
  int cdisposed = 0;
  Weak<Counted> weak;
  {
    Ref<Counted> first = make<Counted>(cdisposed);
    Ref<Object> second = first;
    weak = first;
    first = nullptr;
    EXPECT_EQ(cdisposed, 0);
    second->dispose();
    second->dispose();
    EXPECT_EQ(cdisposed, 1);
    EXPECT_TRUE(weak->fDisposed());
  }
  EXPECT_EQ(weak.get(), nullptr);
  EXPECT_EQ(cdisposed, 1);

  // Somebody keeps a reference while the last one is released: the object is disposed, but still exists.
  Ref<Counted> keeper;
  Ref<Counted> kept = make<Counted>(cdisposed);
  kept->keeper = &keeper;
  kept = nullptr;
  EXPECT_EQ(cdisposed, 2);
  EXPECT_TRUE(keeper->fDisposed());
  keeper = nullptr;
}

// A destructor may call code that takes and releases a reference.
TEST(Object, endsOnceThoughItsDestructorRefersToIt) {
  struct Referring : virtual Object {
    explicit Referring(int& cgone) : cgone(cgone) {}
    ~Referring() override {
      ++cgone;
      // Without the limit, a destructor that started anew at each release would recurse without
      // end. With it, such a test fails with a count of 5 instead.
      if (cgone < 5) Ref<Referring> again(this);
    }
    int& cgone;
  };
  int cgone = 0;
  make<Referring>(cgone);
  EXPECT_EQ(cgone, 1);
}

struct Receiver : virtual Object {
  void plain() { log += "plain "; }
  void number(int value) { log += text("number", value, " "); }
  void bound(const std::string& name, int value) { log += text(name, value, " "); }
  // Clears the reference in `self` and then writes to its own member, which works only if the
  // caller keeps the object alive during the call.
  void dropMyself() {
    *self = nullptr;
    log += "still here ";
  }
  std::string log;
  Ref<Receiver>* self = nullptr;
};

TEST(Callback, isEqualWhenItNamesTheSameMemberOfTheSameObject) {
  Receiver a, b;
  using Call = Callback<void(int)>;
  Call first{&a, &Receiver::number};
  EXPECT_EQ(first, (Call{&a, &Receiver::number}));
  EXPECT_FALSE(first == (Call{&b, &Receiver::number}));
  EXPECT_FALSE(first == (Call{&a, &Receiver::plain}));
  // Callbacks are compared without regard to their signature: a listener is the same whatever arguments it gets.
  EXPECT_TRUE((static_cast<const CallbackBase&>(Call{&a, &Receiver::plain}) == Callback<void()>{&a, &Receiver::plain}));
  // A copy equals its original, but a callback made anew with an equal string doesn't, so bound
  // values aren't compared by content.
  Call bound{&a, &Receiver::bound, std::string("x")}, copy = bound;
  EXPECT_EQ(bound, copy);
  EXPECT_FALSE(bound == (Call{&a, &Receiver::bound, std::string("x")}));
}

TEST(Callback, callsMembersFunctionsAndBoundValues) {
  Receiver receiver;
  // Each entry is called with 5. `plain` takes no argument and ignores it, the bound string comes
  // before it, and the bound 7 fills the only parameter in its place. The empty callback does
  // nothing.
  for (Callback<void(int)> call : {Callback<void(int)>{&receiver, &Receiver::number},
                                   {&receiver, &Receiver::plain},
                                   {&receiver, &Receiver::bound, std::string("bound")},
                                   {&receiver, &Receiver::number, 7},
                                   {&receiver, [](Receiver*r, int value) { r->log += text("lambda", value); }},
                                   {}}) {
    call(5);
  }
  EXPECT_EQ(receiver.log, "number5 plain bound5 number7 lambda5");
}

// A lambda that captures a local variable by reference doesn't compile.
TEST(Callback, refusesFunctionsThatCapture) {
  int local = 0;
  auto capturing = [&local] { ++local; };
  auto plain = [] {};
  static_assert(!std::is_constructible_v<Callback<void()>, decltype(capturing)>);
  static_assert(!std::is_constructible_v<Callback<void()>, Receiver*, decltype(capturing)>);
  static_assert(std::is_constructible_v<Callback<void()>, decltype(plain)>);
  capturing();
}

TEST(Callback, keepsItsReceiverWhileItIsCalledAndWhileItIsAwaited) {
  Ref<Receiver> receiver = make<Receiver>();
  Weak<Receiver> weak = receiver;
  // The local `receiver` is the only strong reference, and the call clears it through `self`.
  // Afterwards `weak` is null although `call` still exists, so a plain callback doesn't keep its
  // receiver between calls.
  receiver->self = &receiver;
  Callback<void()> call{receiver.get(), &Receiver::dropMyself};
  call();  // a call on freed memory would fail under the address sanitizer
  EXPECT_EQ(weak.get(), nullptr);

  Ref<Receiver> awaiting = make<Receiver>();
  weak = awaiting;
  KeptCallback<void()> kept = Callback<void()>{awaiting.get(), &Receiver::plain};
  awaiting = nullptr;
  ASSERT_NE(weak.get(), nullptr);
  kept.callOnce();
  kept.callOnce();
  EXPECT_EQ(weak.get(), nullptr);
}

// The destructor of a bound value may use or replace the callback that is being replaced.
TEST(Callback, mayBeReplacedByWhatItDrops) {
  struct Bound : virtual Object {
    explicit Bound(Callback<void()>& holder) : holder(holder) {}
    void onDispose() override {
      Callback<void()> copy = holder;
      holder = Callback<void()>{this, [](Bound*, int) {}, 1};
      holder = nullptr;
    }
    Callback<void()>& holder;
  };
  Receiver receiver;
  Callback<void()> holder;
  holder = Callback<void()>{&receiver, [](Receiver*, Bound*) {}, make<Bound>(holder)};
  // This drops the last reference to the Bound, whose `onDispose()` copies, replaces and clears
  // the same `holder` in the midst of the assignment.
  holder = nullptr;
  EXPECT_FALSE(holder);
}

TEST(VectorIterateModify, keepsWalksConsistentWithChanges) {
  VectorIterateModify<char> vector;
  auto walk = [&](auto&& atEach) {
    std::string visited;
    VectorIterateModify<char>::Iterator iterator(vector);
    while (iterator.fHasNext()) {
      visited += iterator.nextValue();
      atEach(visited.back(), iterator);
    }
    return visited;
  };
  auto fill = [&](const char* letters) {
    vector.dispose();
    while (*letters) vector.push(*letters++);
  };

  fill("abc");
  // Each removal moves the iterator back by one, so the current position is 0 for all three
  // letters and none is skipped.
  EXPECT_EQ(walk([&](char, auto& iterator) { vector.removeAt(iterator.ivalueCurrent()); }), "abc");
  EXPECT_TRUE(vector.fEmpty());

  fill("abcd");
  // At `b` the next position is 2 and the last one 3. `pop()` lowers the last to 2, then `shift()`
  // lowers both to 1, where `c` is now.
  EXPECT_EQ(walk([&](char at, auto&) {
              if (at == 'b') vector.pop(), vector.shift();
            }),
            "abc");
  fill("ab");
  // The last position is fixed at 1 when the walk begins, so the added letters appear only in the
  // next walk.
  EXPECT_EQ(walk([&](char, auto&) { vector.push('e'); }), "ab");
  EXPECT_EQ(walk([](char, auto&) {}), "abee");

  // An element that is removed in a nested iteration is skipped by both, and the outer one continues afterwards.
  fill("abcd");
  EXPECT_EQ(walk([&](char at, auto&) {
              if (at != 'a') return;
              walk([&](char inner, auto& iterator) {
                if (inner == 'b') vector.removeAt(iterator.ivalueCurrent());
              });
            }),
            "acd");
  fill("ab");
  EXPECT_EQ(walk([&](char, auto&) { vector.dispose(); }), "a");
  EXPECT_THROW(vector.pop(), Error);
  EXPECT_THROW(vector.shift(), Error);
}

TEST(Event, letsListenersLeaveAndCome) {
  Event<int> event;
  std::string log;
  testing::Calls late([&] { log += "late "; });
  testing::Calls second([&](int value) { log += text("second", value, " "); });
  Event<int>::Listener second_ = second;
  testing::Calls first([&] {
    log += "first ";
    event.remove(second_);
    event.add(late);
  });
  event.add(first);
  event.add(first);
  event.add(second_);
  // `first` was added twice but is called once. It removes `second` before its turn, and `late`
  // has to wait for the next `fire()`.
  event.fire(1);
  EXPECT_EQ(log, "first ");
  event.fire(2);
  EXPECT_EQ(log, "first first late ");
}

TEST(Text, joinsNumbersAndCountsCodeUnits) {
  EXPECT_EQ(text("a", 1, ' ', -2.5, ' ', 1e21, ' ', 0.1, ' ', 123456789012.0, ' ', true),
            "a1 -2.5 1e+21 0.1 123456789012 true");
  std::string stMixed = "aé€😀z";
  EXPECT_EQ(countCodeUnits(stMixed), 6u);
  // After € one of the 4 units is left, but the emoji needs two, so the text ends before it.
  EXPECT_EQ(firstCodeUnits(stMixed, 4), "aé€");
  EXPECT_EQ(firstCodeUnits(stMixed, 5), "aé€😀");
  EXPECT_EQ(countCodeUnits("\xE2\x82"), 2u);  // a truncated character: each byte counts as one
}

}  // namespace base
