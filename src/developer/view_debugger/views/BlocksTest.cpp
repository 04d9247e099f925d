/*
 * Checks the text of the panel's lines without drawing them. `Panel` opens a root block on an
 * object and joins the emitted lines into one string, with a dot for each step of indentation. The
 * tests change the objects between calls of `lines()` and compare the string, the number of
 * redraws and the number of reads.
 */
#include "developer/view_debugger/views/Blocks.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "core/display_strings/FString.h"

namespace developer {

namespace blocksTest_cpp {

// A node with a link and a list, from which the tests build loops. `cread` counts the reads of
// `rgknot`, to show whether the debugger has looked inside.
struct Knot : BroadcastBase {
  PROPERTY_RW(int32_t, count)
  PROPERTY_RW(Weak<Knot>, next)
  ACCESSOR(MvectorOf<Knot>*, rgknot)
  COMMAND(command_clear)

  const Ref<MvectorOf<Knot>> knots = make<MvectorOf<Knot>>(true);
  mutable int cread = 0;
};

MvectorOf<Knot>* Knot::rgknot() const {
  return ++cread, knots;
}

void Knot::command_clear() {
  count(0);
}

struct Values : BroadcastBase {
  PROPERTY(FString, stTitle, FS("Hello"))
  PROPERTY(FString, stNone)
  PROPERTY(std::string, password, "hunter2")
  PROPERTY(std::optional<double>, pctNone)
  ACCESSOR(bool, Broken)
};

bool Values::Broken() const {
  throw Error("not now");
}

struct Panel : virtual Object {
  // The members are ready before the body runs, so `toggle` can open the block. It also counts one
  // redraw, which a test must reset before it counts its own.
  explicit Panel(Object* object) : debugger(make<MavDebugger>(nullptr, Value(object))) { block->toggle(); }

  void redraw() { ++credraw; }
  // The panel's lines, without the commands, which all knots have.
  std::string lines() {
    std::string st;
    for (const DebugLine& line : block->emitRoot()) {
      if (line.stValue.starts_with("command")) continue;
      st += text(std::string(std::size_t(line.cindent), '.'), line.stToggle, line.stName, "=", line.stValue, " ");
    }
    return st;
  }

  int credraw = 0;
  Ref<MavDebugger> debugger;
  Ref<BlockMav> block = make<BlockMav>(nullptr, debugger, Callback<void()>{this, &Panel::redraw});
};

TEST(ViewDebugger, showsValuesByNameAndNeitherSecretsNorFailures) {
  auto panel = make<Panel>(make<Values>().get());
  std::string st = panel->lines();
  // The two checks leave the number of asterisks open. `Broken` comes first because the order
  // ignores case, and its exception takes the place of its value.
  EXPECT_TRUE(st.starts_with("-=Values Broken=Exception not now password=*")) << st;
  EXPECT_TRUE(st.ends_with("* pctNone=null stNone=null stTitle=\"Hello\" ")) << st;
}

TEST(ViewDebugger, readsOnlyWhatIsOpenAndOnceForManyChanges) {
  auto root = make<Knot>(), other = make<Knot>();
  root->next(other);
  auto panel = make<Panel>(root);
  EXPECT_EQ(panel->lines(), "-=Knot count=0 +next=Knot rgknot=[0] ");
  // The block for `next` is closed, so nothing has read the other knot's list.
  EXPECT_EQ(other->cread, 0);

  panel->credraw = root->cread = 0;
  // Six changes, three of them to the knot that is closed, must end in one redraw and one read.
  for (int count : {1, 2, 3}) root->count(count), other->count(count);
  EXPECT_EQ(panel->lines(), "-=Knot count=3 +next=Knot rgknot=[0] ");
  EXPECT_EQ(std::tuple(panel->credraw, root->cread), std::tuple(1, 1));

  Weak<Knot> weak = other;
  root->next(nullptr);
  other = nullptr;
  // Building the lines again drops the block of the knot that `next` no longer holds, and with it
  // the last reference.
  panel->lines();
  EXPECT_FALSE(weak);
}

TEST(ViewDebugger, opensEachObjectOnceAndKeepsItOpenWhereItMoves) {
  auto root = make<Knot>(), element = make<Knot>();
  // Both links lead back to the root, so opening everything must stop at objects that are already
  // open.
  element->next(root);
  root->next(root);
  root->knots->push(element);
  auto panel = make<Panel>(root);
  panel->block->expandAllChildren();
  EXPECT_EQ(panel->lines(), "-=Knot count=0 +next=Knot -rgknot=[1] .-0=Knot ..count=0 ..next=[Knot] ..rgknot=[0] ");

  // The new knot takes position 0 and is closed, while the old element, now at 1, is still open.
  root->knots->unshift(make<Knot>());
  element->count(7);
  EXPECT_EQ(panel->lines(),
            "-=Knot count=0 +next=Knot -rgknot=[2] .+0=Knot .-1=Knot ..count=7 ..next=[Knot] ..rgknot=[0] ");

  panel->block->collapseAllChildren();
  EXPECT_EQ(panel->lines(), "-=Knot count=0 +next=Knot +rgknot=[2] ");
}

}  // namespace blocksTest_cpp

}  // namespace developer
