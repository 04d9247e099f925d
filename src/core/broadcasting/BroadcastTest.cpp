/*
 * Checks observable properties, triggers and lookup by name from the outside, through what
 * listeners write to a log. MavTable publishes changes and Heard appends a word or a value pair
 * for each call, so the expected strings fix the order of calls as well as their values. Most
 * expectations empty the log through took(), so the steps within a test build on each other and
 * can't be reordered freely. Property ids in the strings follow from the order of declaration in
 * MavTable.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <functional>

#include "core/broadcasting/SubscriberBase.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace core {

struct Room : virtual Object {};

class MavTable : public SubscriberAndBroadcastBase, public Triggering {
 public:
  explicit MavTable(Autocleaner* owner = nullptr) : SubscriberAndBroadcastBase(owner) {}

  // The order of these lines fixes the ids in the expected strings: cseatFree is -1, stTitle -2,
  // fMuted -3, volume -4 and room -5. A property inserted between them shifts those after it.
  PROPERTY(int, cseatFree, 4)
  PROPERTY_RW(std::string, stTitle)
  PROPERTY_RW(bool, fMuted)
  PROPERTY_RW(double, volume, 0.5)
  PROPERTY_RW(Ref<Room>, room)
  ACCESSOR(int, cplayer)
  COMMAND(command_leave)
  const Trig trig_left = trigNext();

  void set(int c) { cseatFree_(c); }
  // Batches may nest, since pauses are counted; only the outermost resume tells the listeners.
  void batch(const std::function<void()>& changes) {
    pausePropertyDispatch();
    changes();
    resumePropertyDispatch();
  }
};

int MavTable::cplayer() const {
  return 7 - cseatFree();
}
// The property changes before the trigger fires, so a listener to both logs "plain left ".
void MavTable::command_leave() {
  cseatFree_(cseatFree() + 1);
  triggers().fire(trig_left);
}

// The using lines make the subscription calls public, so that a test can subscribe on behalf of
// this object.
struct Heard : SubscriberBase {
  explicit Heard(Autocleaner* owner = nullptr) : SubscriberBase(owner) {}
  using Subscriptions::subscribe;
  using Subscriptions::subscribeDetailed;
  using Subscriptions::subscribeGlobal;
  using Subscriptions::subscribeGlobalDetailed;
  using Subscriptions::subscribeTrig;
  using Subscriptions::unsubscribe;
  using Subscriptions::unsubscribeBroadcast;
  void plain() { log += "plain "; }
  void detailed(Broadcast*, int before, int now) { log += text(before, "->", now, " "); }
  void texts(Broadcast*, const std::string& before, const std::string& now) { log += text(before, "->", now, " "); }
  void any() { log += "any "; }
  void anyDetailed(Broadcast*, Prop prop, const Value& before, const Value& now) {
    log += text("#", int(prop), ":", before.toString(), "->", now.toString(), " ");
  }
  void left(Triggering* table) { log += table ? "left " : "?"; }
  // Empties the log as it returns it, so the next expectation sees only what came later.
  std::string took() { return std::exchange(log, ""); }
  std::string log;
};

TEST(Broadcast, tellsEachKindOfListenerWhatItAskedFor) {
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> heard = make<Heard>();
  EXPECT_EQ(int(table->prop_cseatFree), -1);
  EXPECT_EQ(int(table->prop_fMuted), -3);
  // The last argument asks for one call right away, which gives the "plain " expected before
  // anything has changed.
  heard->subscribe(table, table->prop_cseatFree, {heard.get(), &Heard::plain}, true);
  heard->subscribeDetailed(table, table->prop_cseatFree, {heard.get(), &Heard::detailed});
  heard->subscribeDetailed(table, table->prop_stTitle, {heard.get(), &Heard::texts});
  heard->subscribeGlobal(table, {heard.get(), &Heard::any});
  heard->subscribeGlobalDetailed(table, {heard.get(), &Heard::anyDetailed});
  EXPECT_EQ(heard->took(), "plain ");
  // The property starts at 4, so this stores an equal value and nobody is told.
  table->set(4);
  EXPECT_EQ(heard->took(), "");
  table->set(3);
  // Listeners are called in the order in which they subscribed. The one for stTitle stays silent
  // because another property changed.
  EXPECT_EQ(heard->took(), "plain 4->3 any #-1:4->3 ");
  table->fMuted(true);
  EXPECT_EQ(heard->took(), "any #-3:false->true ");
  table->room(make<Room>());
  EXPECT_EQ(heard->took(), "any #-5:null->[Room] ");
  Ref<Room> room = table->room();
  // The same object is assigned again, which is no change.
  table->room(room);
  EXPECT_EQ(heard->took(), "");
  table->volume(NAN);
  // Discards the message for 0.5->NaN, so that the next one stands alone.
  heard->took();
  table->volume(NAN);  // NaN differs even from itself, so this is a change
  EXPECT_EQ(heard->took(), "any #-4:NaN->NaN ");
}

TEST(Broadcast, coalescesUnderAPauseAndQueuesWhatListenersChange) {
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> heard = make<Heard>();
  heard->subscribeGlobalDetailed(table, {heard.get(), &Heard::anyDetailed});
  // Each property is told once, with its first old and its last new value. The seats go 4->1->2
  // and are told as 4->2, while volume goes 0.5->1->0.5 and isn't told at all.
  table->batch([&] {
    table->set(1);
    table->fMuted(true);
    table->batch([&] { table->set(2); });
    table->volume(1), table->volume(0.5);
    EXPECT_EQ(heard->took(), "");
  });
  EXPECT_EQ(heard->took(), "#-1:4->2 #-3:false->true ");
  // The batch has resumed as often as it paused, so one more resume is an error.
  EXPECT_THROW(table->listeners().resumeDispatch(), Error);

  testing::Calls changeMore([&] {
    if (table->cseatFree() == 9) table->fMuted(false);
  });
  Ref<MavTable> other = make<MavTable>();
  Listeners::Plain listener = changeMore;
  other->listeners().add(other->prop_cseatFree, heard, listener);
  other->listeners().addGlobalDetailed(heard, {heard.get(), &Heard::anyDetailed});
  // The lambda captured the variable `table`, not an object. After the swap it reads and changes
  // the very object on which it is registered.
  std::swap(table, other);
  table->fMuted(true), heard->took();
  table->set(9);
  // changeMore is registered before the detailed listener and mutes in the midst of the first
  // change. Were that second change told at once, its message would come first; it is queued
  // instead.
  EXPECT_EQ(heard->took(), "#-1:4->9 #-3:true->false ");
}

// A listener may make another change. The listeners after it still get the values of the first.
TEST(Broadcast, keepsWhatItTellsUntilEverybodyHasHeard) {
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> heard = make<Heard>();
  // The strings are too long to be stored inside a std::string object in the usual
  // implementations, so a value that was merely pointed to would be gone once the property is
  // overwritten.
  const std::string stLong = "a title that needs memory of its own", stNext = "the next title, which needs some too";
  // Runs for every change, including the ones it causes. It comes to rest because its second run
  // stores the same title and the same null again.
  testing::Calls change([&] {
    table->stTitle(stNext);
    table->room(nullptr);
  });
  Listeners::Plain changing = change;
  table->listeners().addGlobal(heard, changing);
  table->listeners().addGlobalDetailed(heard, {heard.get(), &Heard::anyDetailed});
  table->stTitle(stLong);
  EXPECT_EQ(heard->took(), text("#-2:->", stLong, " #-2:", stLong, "->", stNext, " "));
  // The property holds the only lasting reference to this room, and the first listener clears it.
  // The detailed listener must still be given the room, first as the new value and then as the old
  // one.
  table->room(make<Room>());
  EXPECT_EQ(heard->took(), "#-5:null->[Room] #-5:[Room]->null ");
}

TEST(Broadcast, mayEndWhileItIsPaused) {
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> heard = make<Heard>();
  heard->subscribeGlobal(table, {heard.get(), &Heard::any});
  table->batch([&] {
    table->set(1);
    // Drops the listeners and the stored change but keeps the pause count. The resume at the end
    // of batch() therefore still finds its pause, and only the extra one below throws.
    table->dispose();
    table->set(2);
  });
  EXPECT_EQ(heard->took(), "");
  EXPECT_THROW(table->listeners().resumeDispatch(), Error);
}

TEST(Broadcast, refusesMisuseAndSurvivesListenersThatThrow) {
  testing::Log lines;
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> a = make<Heard>(), b = make<Heard>();
  Listeners& listeners = table->listeners();
  // Property ids are negative, so 0 is refused.
  EXPECT_THROW(listeners.add(Prop(0), a, {a.get(), &Heard::plain}), Error);
  listeners.add(table->prop_fMuted, a, {a.get(), &Heard::plain});
  // The same function for the same property is refused under a second owner, and below also as a
  // detailed listener under its first owner.
  EXPECT_THROW(listeners.add(table->prop_fMuted, b, {a.get(), &Heard::plain}), Error);
  EXPECT_THROW(listeners.addDetailed(table->prop_fMuted, a, {a.get(), &Heard::plain}), Error);

  testing::Calls thrower([] { throw Error("oops"); });
  Listeners::Plain throwing = thrower;
  listeners.add(table->prop_stTitle, b, throwing);
  listeners.addGlobal(b, {b.get(), &Heard::any});
  // Fires without touching the property itself: the values told are simply those passed in.
  listeners.fireChange(table->prop_stTitle, "a", "b");
  EXPECT_TRUE(lines.took("Error calling listeners: oops"));
  // The listener after the throwing one is still called, and the exception ends up in the log.
  EXPECT_EQ(b->took(), "any ");
  // The count covers both of b's entries, the throwing one and the global one. So the removal that
  // follows finds nothing.
  EXPECT_EQ(listeners.removeOwner(b), 2);
  EXPECT_FALSE(listeners.remove(table->prop_stTitle, throwing));
}

// Publisher and subscriber may end in either order.
TEST(Subscriptions, leaveWithEitherSide) {
  Ref<MavTable> table = make<MavTable>();
  Ref<Heard> heard = make<Heard>();
  heard->subscribe(table, table->prop_cseatFree, {heard.get(), &Heard::plain});
  heard->subscribeTrig(table, table->trig_left, {heard.get(), &Heard::left});
  table->command_leave();
  EXPECT_EQ(heard->took(), "plain left ");
  // Ending the subscriber takes both its property listener and its trigger listener out of the
  // publisher.
  heard->dispose();
  EXPECT_FALSE(table->listeners().fHasOwner(heard));
  EXPECT_FALSE(table->triggers().fHasTrigListener(table->trig_left));

  heard = make<Heard>();
  heard->subscribe(table, table->prop_cseatFree, {heard.get(), &Heard::plain});
  // Now the publisher is let go first and the subscriber after it.
  table = nullptr;
  heard = nullptr;

  // A listener may hold the last reference to the publisher, and drop it while it is called.
  table = make<MavTable>();
  heard = make<Heard>();
  // Releases the test's own reference in the middle of the dispatch, before the second listener
  // has had its turn.
  testing::Calls letGo([&] { table = nullptr; });
  Listeners::Plain listener = letGo;
  table->listeners().add(table->prop_cseatFree, heard, listener);
  table->listeners().add(table->prop_cseatFree, heard, {heard.get(), &Heard::plain});
  table->set(1);
  EXPECT_EQ(heard->took(), "plain ");  // the publisher lives until everybody has been told

  // The publisher is an argument of the call, though nobody else holds it any more.
  for (bool fAtOnce : {false, true}) {
    table = make<MavTable>();
    heard = make<Heard>();
    auto hears = [](Heard*, MavTable*) {};
    // Each callback carries the publisher as a bound argument and so keeps it alive.
    Listeners::Plain bound{heard.get(), hears, table.get()}, another{heard.get(), hears, table.get()};
    Trig trig = table->trig_left;
    heard->subscribe(table, table->prop_cseatFree, bound);
    heard->subscribe(table, table->prop_fMuted, another);
    heard->subscribeTrig(table, trig, {heard.get(), &Heard::left});
    Weak<MavTable> weak = table;
    // The plain pointer stays usable only because the callbacks still hold the object.
    MavTable* publisher = std::exchange(table, nullptr).get();
    // Clears the local copies. From here on only callbacks registered with the publisher itself
    // hold it, a cycle that ends when the subscriptions are removed.
    bound = another = nullptr;
    ASSERT_TRUE(weak.get());
    if (fAtOnce) {
      heard->dispose();
    } else {
      heard->unsubscribeBroadcast(publisher);
    }
    EXPECT_FALSE(weak.get());
  }

  // A window may close itself in answer to a change that it shows.
  table = make<MavTable>();
  heard = make<Heard>();
  Ref<Heard> last = make<Heard>();
  // The reference dropped here is the only one the test holds to the owner of the listener being
  // called. The listener of `last` must still get its turn.
  testing::Calls close([&] { heard = nullptr; });
  Triggers::Listener closing = close;
  heard->subscribeTrig(table, table->trig_left, closing);
  last->subscribeTrig(table, table->trig_left, {last.get(), &Heard::left});
  table->command_leave();
  EXPECT_EQ(heard, nullptr);
  EXPECT_EQ(last->took(), "left ");
}

TEST(Triggers, runNestedAtOnceAndBelongToOneOwner) {
  Ref<MavTable> table = make<MavTable>();
  Triggers& triggers = table->triggers();
  Trig trigInner = triggers.trigNext();
  // trig_left took the first id when the table was made.
  EXPECT_EQ(int(trigInner), -2);
  std::string log;
  testing::Calls first([&] {
    log += "a(";
    triggers.fire(trigInner);
    log += ")";
  });
  testing::Calls inner([&] { log += "i"; });
  testing::Calls second([&] { log += "b"; });
  Triggers::Listener rglistener[] = {first, inner, second};
  Ref<Room> owner = make<Room>(), stranger = make<Room>();
  triggers.add(table->trig_left, owner, rglistener[0]);
  triggers.add(trigInner, owner, rglistener[1], true);
  // Repeating the registration has no effect, not even the immediate call: the log has a single
  // "i" before "a(".
  triggers.add(trigInner, owner, rglistener[1], true);
  triggers.add(table->trig_left, owner, rglistener[2]);
  triggers.fire(table->trig_left);
  // A nested trigger runs at once, between the two halves of the first listener. A property change
  // made by a listener would wait instead.
  EXPECT_EQ(log, "ia(i)b");
  // trigInner already has listeners of `owner`, so another owner is refused.
  EXPECT_THROW(triggers.add(trigInner, stranger, rglistener[2]), Error);
  EXPECT_THROW(triggers.fire(Trig(0)), Error);
}

TEST(ModelClass, findsWhatAClassDeclaresByName) {
  Ref<MavTable> table = make<MavTable>(), another = make<MavTable>();
  const ModelClass* model = table->listeners().model();
  // Objects of one class share a single model, so a member found through one serves for the others
  // too.
  EXPECT_EQ(model, another->listeners().model());
  std::string names;
  for (const ModelMember* member : model->members()) names += text(member->name, " ");
  EXPECT_EQ(names, "cseatFree stTitle fMuted volume room cplayer command_leave ");

  Ref<Heard> heard = make<Heard>();
  heard->subscribeGlobalDetailed(table, {heard.get(), &Heard::anyDetailed});
  reflection::write(*table, *model->find("volume"), 0.75);
  reflection::callCommand(*table, *model->find("command_leave"));
  EXPECT_EQ(heard->took(), "#-4:0.5->0.75 #-1:4->5 ");
  EXPECT_EQ(table->volume(), 0.75);
  // command_leave has raised the free seats from 4 to 5, so cplayer gives 7 - 5 = 2.
  EXPECT_EQ(reflection::read(*table, *model->find("cplayer")).value().as<int>(), 2);
  EXPECT_EQ(model->find("nothing"), nullptr);

  // Tweens find numeric properties by name.
  NumberField seats = table->number("cseatFree");
  // The fraction is lost on the way into the int property, and both get() and the listeners see 2.
  seats.set(2.9);
  EXPECT_EQ(seats.get(), 2);
  EXPECT_EQ(heard->took(), "#-1:5->2 ");
  // stTitle and room don't hold numbers, cplayer is a number but can't be written, and the last
  // name doesn't exist.
  for (const char* name : {"stTitle", "room", "cplayer", "nothing"}) EXPECT_FALSE(table->number(name)) << name;
}

TEST(Value, comparesLooselyAsStoredValuesDo) {
  std::string stA = "a";
  Ref<Room> room = make<Room>(), other = make<Room>();
  // Equality crosses types: 1 equals "1" and true, and "" equals 0. Null equals neither 0 nor "",
  // though an empty optional counts as null, and NaN doesn't equal even itself.
  struct Case {
    Value a, b;
    bool fSame;
  } cases[] = {
      {1, "1", true},      {1, true, true},      {"a", stA, true},         {"", 0, true},
      {nullptr, 0, false}, {nullptr, "", false}, {room, room.get(), true}, {room, other, false},
      {NAN, NAN, false},   {"1.5", 1.5, true},   {"x", 0, false},          {std::optional<int>(), nullptr, true}};
  for (const Case& at : cases) EXPECT_EQ(at.a == at.b, at.fSame) << at.a.toString() << " and " << at.b.toString();
  // A listener may take a narrower type than the value's.
  EXPECT_EQ(Value(NAN).as<int>(), 0);
  // The fraction is cut off and the rest wraps at 32 bits: 4294967301 is 2^32 + 5, which leaves 5.
  EXPECT_EQ(Value(4294967301.9).as<int>(), 5);
  EXPECT_EQ(Value(-1e300).as<int64_t>(), 0);
  EXPECT_FALSE(Value(NAN).as<bool>());
  EXPECT_TRUE(Value(0.5).as<bool>());
  // The temporary string ends with this statement, so the kept value needs its own copy.
  KeptValue kept = Value(std::string("long enough to need memory of its own"));
  EXPECT_EQ(kept.value().toString(), "long enough to need memory of its own");
}

TEST(Broadcast, aListenerWhoseObjectIsGoneIsNotCalled) {
  // Counts into a variable of the test, which outlives the object and can be checked after it is
  // gone.
  struct Part : virtual Object {
    explicit Part(int& cheard) : cheard(cheard) {}
    void onChanged() { ++cheard; }
    int& cheard;
  };
  Ref<MavTable> mav = make<MavTable>();
  Ref<Heard> owner = make<Heard>();
  int cheard = 0;
  // Each round adds one call. Round 1 hears 4->10 but not 10->0, as its part is gone by then;
  // round 2 hears 0->20 but not 20->0. A stale entry must neither run again nor stand in the way
  // of a new object at the same address.
  for (int i = 1; i <= 2; ++i) {
    // The second object may get the first one's address.
    Ref<Part> part = make<Part>(cheard);
    owner->subscribe(mav, mav->prop_cseatFree, {part.get(), &Part::onChanged});
    mav->set(10 * i);
    part = nullptr;
    mav->set(0);
    EXPECT_EQ(cheard, i);
  }
}

TEST(Broadcast, aDetailedListenerGetsItsTypeOrAnError) {
  struct Account : BroadcastBase {
    PROPERTY_RW(Long, coins)
    PROPERTY_RW(std::optional<Date>, dateEnd)
    PROPERTY_RW(std::string, stName)

    void onNumber(Broadcast*, double before, int now) { heard += text(before, ">", now, " "); }
    void onDate(Broadcast*, std::optional<Date> before, std::optional<Date> now) {
      // Prints -1 for a missing date, so setting and clearing the date reads "-1>7 7>-1".
      heard += text(before ? before->milliseconds : -1, ">", now ? now->milliseconds : -1, " ");
    }
    std::string heard;
  };
  testing::Log log;
  Ref<Account> account = make<Account>();
  account->listeners().addDetailed(account->prop_coins, account, {account.get(), &Account::onNumber});
  // Registering a numeric listener for a string property succeeds. The mismatch shows only when a
  // change is told, and then as a log entry, not as an exception from the setter.
  account->listeners().addDetailed(account->prop_stName, account, {account.get(), &Account::onNumber});
  account->listeners().addDetailed(account->prop_dateEnd, account, {account.get(), &Account::onDate});
  account->coins(Long::fromInt(500));
  account->dateEnd(Date{7});
  account->dateEnd(std::nullopt);
  EXPECT_EQ(account->heard, "0>500 -1>7 7>-1 ");
  EXPECT_EQ(log.all(), "");
  account->stName("Anna");
  EXPECT_TRUE(log.took("The value Anna is not of the type"));
  EXPECT_TRUE(log.took("is not of the type"));
}

}  // namespace core
