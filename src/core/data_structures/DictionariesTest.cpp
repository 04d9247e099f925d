/*
 * Checks the containers that hold shared objects weakly or for a limited time, and the list with
 * gaps. The tests steer lifetimes by hand: a local Ref keeps an object alive, setting it to
 * nullptr ends that object unless the container holds it too, and a Weak shows whether it is gone.
 * The order of statements therefore matters, since reading a cache also changes which object it
 * drops next. The list tests write contents as text, with a dot for each gap.
 */
#include <gtest/gtest.h>

#include "core/data_structures/DictionaryCache.h"
#include "core/data_structures/DictionaryWeakValues.h"
#include "core/data_structures/VectorFragmented.h"
#include "core/data_structures/WeakrefBase.h"

namespace core {

struct Thing : virtual Object {
  explicit Thing(int id = 0) : id(id) {}
  int id;
};

TEST(DictionaryWeakValues, forgetsObjectsThatNobodyHolds) {
  DictionaryWeakValues<std::string, Thing> things;
  Ref<Thing> one = make<Thing>(1), two = make<Thing>(2);
  things.setValue("a", one);
  things.setValue("b", two);
  EXPECT_EQ(things.getValue("a"), one);
  things.setValue("a", two);
  EXPECT_EQ(things.getValue("a"), two);
  // Puts `one` back under "a", so that releasing it below empties an entry that is still in the
  // map.
  things.setValue("a", one);

  one = nullptr;
  EXPECT_EQ(things.getValue("a"), nullptr);
  // The failed getValue above has already taken the key out, so there is nothing left to remove.
  EXPECT_FALSE(things.removeEntry("a"));
  std::string visited;
  things.iterateKeys([&](const std::string& key) {
    visited += key;
    // Removing during the visit works because iterateKeys first copies the keys whose objects are
    // alive. "a" is gone by then, so only "b" is visited.
    EXPECT_TRUE(things.removeEntry(key));
  });
  EXPECT_EQ(visited, "b");
  EXPECT_FALSE(things.removeEntry("b"));

  things.setValue("c", two);
  // `two` is still held here, so the disposed object can be asked for its state after the map has
  // let go of it.
  things.dispose(true);
  EXPECT_TRUE(two->fDisposed());
  EXPECT_EQ(things.getValue("c"), nullptr);
}

TEST(DictionaryWeakValues, doesNotGrowWithObjectsThatVanished) {
  struct Key : virtual Object {};
  DictionaryWeakValues<Ref<Key>, Thing> things;
  Ref<Thing> kept = make<Thing>();
  Weak<Key> first;
  // The map holds each key by Ref, so a key lives until its entry goes. No entry is read here, so
  // only the sweep in setValue can free them: at i == 16 the map has 16 entries, all vanished, and
  // the first key goes with them.
  for (int i = 0; i < 100; ++i) {
    Ref<Key> key = make<Key>();
    if (i == 0) first = key;
    // The temporary object lives until the end of this statement, long enough for the map to take
    // its weak reference.
    things.setValue(key, i == 50 ? kept.get() : make<Thing>().get());
  }
  EXPECT_EQ(first.get(), nullptr);
  int cvalue = 0;
  things.iterateValues([&](Thing* thing) { cvalue += thing == kept; });
  EXPECT_EQ(cvalue, 1);
}

TEST(DictionaryCache, keepsWhatWasUsedLast) {
  DictionaryCache<int32_t, Thing> cache(2);
  // Reading each key in the visited order moves the kept ones to the back one after another, which
  // leaves their order as it was. So this can be called between steps without disturbing them.
  auto keys = [&] {
    std::string result;
    cache.iterateKeys([&](int32_t key) {
      cache.getValue(key);
      result += text(key, " ");
    });
    return result;
  };
  Ref<Thing> one = make<Thing>(1);
  cache.setValue(1, one);
  cache.setValue(2, make<Thing>(2).get());
  cache.setValue(3, make<Thing>(3).get());
  // The third object pushed 1 out of the two kept places. It is still found, after the kept ones,
  // because `one` holds it.
  EXPECT_EQ(keys(), "2 3 1 ");
  // Reading 2 makes 3 the least recently used, so adding 4 drops 3, which nobody else holds.
  cache.getValue(2);
  cache.setValue(4, make<Thing>(4).get());
  EXPECT_EQ(cache.getValue(3), nullptr);
  EXPECT_EQ(keys(), "2 4 1 ");

  // Reading 1 finds it among the weak entries but doesn't make it a kept one, so it vanishes with
  // `one`.
  EXPECT_EQ(cache.getValue(1), one);
  one = nullptr;
  EXPECT_EQ(cache.getValue(1), nullptr);

  // Setting an existing key replaces its object and also counts as use: the order becomes 4, 2,
  // and adding 5 drops 4 rather than 2.
  cache.setValue(2, make<Thing>(22).get());
  cache.setValue(5, make<Thing>(5).get());
  EXPECT_EQ(cache.getValue(2)->id, 22);

  // With no kept places the cache is a plain weak map.
  DictionaryCache<int32_t, Thing> weak(0);
  Ref<Thing> thing = make<Thing>();
  weak.setValue(1, thing);
  EXPECT_EQ(weak.getValue(1), thing);
  thing = nullptr;
  EXPECT_EQ(weak.getValue(1), nullptr);
  EXPECT_THROW((DictionaryCache<int32_t, Thing>(-1)), Error);
}

TEST(WeakrefBase, livesWithItsOwners) {
  WeakrefBase<Thing> sound;
  EXPECT_EQ(sound.value(), nullptr);
  Ref<Thing> ownerA = make<Thing>(), ownerB = make<Thing>();
  Weak<Thing> first, second;
  {
    Ref<Thing> value = make<Thing>(1), other = make<Thing>(2);
    first = value;
    second = other;
    sound.add(ownerA, value);
    sound.add(ownerB, value);
    // This replaces the value for ownerB as well: `value` is expected to be gone after the block,
    // and `other` to live on when only ownerB is left.
    sound.add(ownerA, other);
  }
  EXPECT_EQ(first.get(), nullptr);
  ownerA = nullptr;
  EXPECT_EQ(sound.value()->id, 2);
  ownerB = nullptr;
  EXPECT_EQ(second.get(), nullptr);
  EXPECT_EQ(sound.value(), nullptr);

  ownerA = make<Thing>();
  sound.add(ownerA, make<Thing>(3).get());
  sound.dispose();
  EXPECT_EQ(sound.value(), nullptr);
  // A disposed reference can be filled again.
  sound.add(ownerA, make<Thing>(4).get());
  EXPECT_EQ(sound.value()->id, 4);
  EXPECT_THROW(sound.add(nullptr, ownerA), Error);
}

// The fragments of the list as text, each with its first index.
std::string known(const VectorFragmented<char>& vector) {
  std::string result;
  for (int32_t i = 0; i < vector.length(); ++i) {
    // An index in a gap gives a zero character, so the test values themselves must not be zero.
    char value = vector.getValue(i);
    result += value ? value : '.';
  }
  return result;
}

TEST(VectorFragmented, mergesStretchesThatMeet) {
  struct Range {
    int32_t indexFirst;
    std::string st;
  };
  // Where ranges overlap, the one that starts lower keeps its values, whichever was added first:
  // "fg" at 5 and then "deF" at 3 give "...deFg". If both start at the same index, the earlier one
  // wins, as in "ab" and "ABc" giving "abc".
  struct {
    std::vector<Range> ranges;
    const char* known;
    int32_t countAvailableValues;
  } cases[] = {
      {{}, "", 0},
      {{{0, "abc"}, {3, "de"}}, "abcde", 5},
      {{{0, "abc"}, {10, "xy"}}, "abc.......xy", 5},
      {{{0, "abc"}, {2, "Cd"}}, "abcd", 4},
      {{{5, "fg"}, {3, "deF"}}, "...deFg", 4},
      {{{0, "ab"}, {0, "ABc"}}, "abc", 3},
      {{{0, "abcd"}, {1, "B"}}, "abcd", 4},
      {{{0, "ab"}, {4, "ef"}, {8, "ij"}, {1, "BCDEFGHIJ"}}, "abCDEFGHIJ", 12},
  };
  for (auto& expected : cases) {
    VectorFragmented<char> vector;
    for (const Range& range : expected.ranges) vector.addRange(range.indexFirst, {range.st.begin(), range.st.end()});
    EXPECT_EQ(known(vector), expected.known);
    EXPECT_EQ(vector.countAvailableValues(), expected.countAvailableValues) << expected.known;
  }
}

TEST(VectorFragmented, answersOnlyWholeRanges) {
  VectorFragmented<char> vector;
  vector.addRange(10, {'x', 'y'});
  vector.addRange(0, {'a', 'b', 'c', 'd', 'e'});
  EXPECT_EQ(vector.getRange(1, 3), (std::vector<char>{'b', 'c', 'd'}));
  EXPECT_EQ(vector.getRange(10, 2), (std::vector<char>{'x', 'y'}));
  // The list has values at 0 to 4 and at 10 to 11. Each of these pairs touches a gap or an end: 4
  // needs index 5, 9 is itself in the gap, and 11 needs index 12.
  for (int32_t index : {-1, 4, 9, 11, 12}) EXPECT_EQ(vector.getRange(index, 2), std::nullopt) << index;
  // Here the first index plus the length exceeds 32 bits; the answer must still be that the range
  // is missing.
  EXPECT_EQ(vector.getRange(10, INT32_MAX), std::nullopt);

  // Everything behind the removed value moves down by one, beyond the gap too: 'x' goes from 10 to
  // 9, and the gap stays five wide.
  vector.removeValue('b');
  EXPECT_EQ(known(vector), "acde.....xy");
  vector.removeValue('?');
  vector.unshift('z');
  EXPECT_EQ(known(vector), "zacde.....xy");
  VectorFragmented<char> later;
  later.addRange(3, {'a'});
  // The new value takes index 0 and 'a' moves from 3 to 4, so a gap remains between them.
  later.unshift('z');
  EXPECT_EQ(known(later), "z...a");
  later.dispose();
  EXPECT_EQ(later.length(), 0);
}

}  // namespace core
