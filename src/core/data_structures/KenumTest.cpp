/*
 * Checks tables of constant rows: lookup by number and by name, iteration in order of definition,
 * and the use of rows as reflected values. Constructing a row links it into the table of its
 * class, so the tables at namespace scope are filled before any test runs, while two tests fill
 * local tables themselves.
 */
#include "core/data_structures/Kenum.h"

#include <gtest/gtest.h>

#include <memory>
#include <vector>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/display_strings/HasNameUI.h"
#include "core/reflection/Value.h"

namespace core {

// Bar and Counter share the value 3 on purpose: a lookup must give the one defined first, while
// iteration shows both. Unknown comes first because the first row stands for values that no row
// has.
class Kseat : public Kenum<Kseat> {
 public:
  static const Kseat Unknown, Bar, Window, Counter;
  static const Kseat* fromId(int32_t id) { return lookup(id); }
  int32_t id() const { return valueBase(); }
  std::string toString() const override { return m_name; }

 private:
  Kseat(int32_t id, const char* name) : Kenum(id), m_name(name) {}
  const char* m_name;
};

const Kseat Kseat::Unknown{-1, "Unknown"}, Kseat::Bar{3, "Bar"}, Kseat::Window{0, "Window"},
    Kseat::Counter{3, "Counter"};

class Kcity : public TableRow<Kcity> {
 public:
  static const Kcity Riga, Porto;
  static const Kcity* forName(std::string_view name) { return find(name); }
  const Kseat* const kseat;

 private:
  Kcity(std::string_view name, const Kseat* kseat) : TableRow(name), kseat(kseat) {}
};

// Only the address of the Kseat row is stored here; its members are not read during static
// initialisation.
const Kcity Kcity::Riga{"riga", Kseat::Window}, Kcity::Porto{"porto", nullptr};

TEST(Kenum, findsRowsByValueAndTheFirstForUnknownOnes) {
  EXPECT_EQ(Kseat::fromId(-1), Kseat::Unknown);
  EXPECT_EQ(Kseat::fromId(0), Kseat::Window);
  EXPECT_EQ(Kseat::fromId(3), Kseat::Bar);
  std::string names;
  for (const Kseat& kseat : Kseat::rows()) names += text(kseat.toString(), kseat.id(), " ");
  EXPECT_EQ(names, "Unknown-1 Bar3 Window0 Counter3 ");

  // The lookup of an unknown value depends on this global flag: it throws while the flag is on and
  // gives the first row while it is off.
  EXPECT_TRUE(Future::fEnabled());
  try {
    Kseat::fromId(17);
    ADD_FAILURE() << "an unknown value must throw while the future flag is on";
  } catch (const Error& error) {
    EXPECT_STREQ(error.what(), "Unknown value for enum: 17");
  }
  Future::setEnabledDoNotCall(false);
  EXPECT_EQ(Kseat::fromId(17), Kseat::Unknown);
  // Restores the flag, which other tests in the same process share.
  Future::setEnabledDoNotCall(true);
}

TEST(TableRow, isFoundByNameAndPointsToOtherTables) {
  EXPECT_EQ(Kcity::forName("riga")->kseat, Kseat::Window);
  EXPECT_EQ(Kcity::forName("porto"), Kcity::Porto);
  // The whole name must match; a prefix finds nothing.
  EXPECT_EQ(Kcity::forName("rig"), nullptr);
  EXPECT_EQ(Kcity::Porto.toString(), "porto");
}

TEST(TableRow, isAValueThatShowsItsInterfaces) {
  class Kdrink : public TableRow<Kdrink>, public HasNameUI {
   public:
    explicit Kdrink(const char* name) : TableRow(name) {}
    FString nameUI() const override { return FS("Lemonade"); }
  };
  Kdrink kdrink("lemonade");
  // A value made from the row equals one made from its pointer. It can be read as the row's class
  // or as an interface the row implements, and reading it as an unrelated table gives null.
  Value value(kdrink);
  EXPECT_EQ(value, Value(&kdrink));
  EXPECT_EQ(value.as<const Kdrink*>(), kdrink);
  EXPECT_EQ(value.as<const HasNameUI*>()->nameUI(), FS("Lemonade"));
  EXPECT_EQ(value.as<const Kcity*>(), nullptr);
  EXPECT_EQ(value.toString(), "lemonade");

  struct Menu : virtual Object, HasNameUI {
    FString nameUI() const override { return FS("Menu"); }
  };
  Ref<Menu> menu = make<Menu>();
  EXPECT_EQ(Value(menu).as<const HasNameUI*>()->nameUI(), FS("Menu"));
}

TEST(TableRow, isFoundInBigTables) {
  struct Number : TableRow<Number, int32_t> {
    // A row is known to the table by its address and can't be copied, so the rows are allocated
    // one by one below and stay in place while the vector grows.
    explicit Number(int32_t number) : TableRow(number) {}
    using TableRow::find;
  };
  std::vector<std::unique_ptr<Number>> numbers;
  // Multiples of 256 have the same low eight bits, so the search tree stays shallow only if the
  // hash spreads the numbers over its high bits.
  for (int32_t i = 0; i < 3000; ++i) numbers.push_back(std::make_unique<Number>(i * 256));
  for (int32_t i = 0; i < 3000; ++i) EXPECT_EQ(Number::find(i * 256), numbers[std::size_t(i)].get());
  EXPECT_EQ(Number::find(1), nullptr);
}

}  // namespace core
