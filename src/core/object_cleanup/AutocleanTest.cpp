/*
 * Checks the ownership tree through small objects that append their names to a shared log when
 * they are disposed, so that the log's text shows the order and the number of disposals. A root
 * without an owner is made first, children are made under it, and the root or a child is then
 * disposed or released. Reports of misuse are read from the captured log lines. Some tests switch
 * global debugging flags on and must switch them off again, or later tests would run in that mode.
 */
#include <gtest/gtest.h>

#include <functional>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/object_cleanup/Autoclean.h"
#include "testing/Log.h"

namespace core {

// A parent writes its name before it disposes its node, so it stands in the log before its
// children. The log is held by reference and must outlive the object.
struct Owned : virtual Object, Autocleaner {
  Owned(Autocleaner* owner, std::string& log, std::string name) : node(owner, this), log(log), name(name) {}
  Autoclean& autoclean() override { return node; }
  void onDispose() override {
    log += name;
    if (alsoDo) alsoDo();
    if (fLeaves) node.dispose(this);
  }
  Autoclean node;
  std::string& log;
  std::string name;
  // Runs while the object is still on its parent's list, which lets a test throw or add a sibling
  // in the middle of the disposal.
  std::function<void()> alsoDo;
  // When false, the node isn't disposed in `onDispose()`, so the object stays on its parent's
  // list, as if a class had forgotten that call.
  bool fLeaves = true;
};

TEST(Autoclean, disposesTheYoungestFirstAndEachOnce) {
  testing::Log lines;
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "r");
  make<Owned>(root, log, "a");  // only its owner keeps it alive
  Ref<Owned> b = make<Owned>(root, log, "b");
  Ref<Owned> c = make<Owned>(root, log, "c");
  make<Owned>(b, log, "d");
  c->dispose();
  EXPECT_EQ(log, "c");
  root->dispose();
  root->dispose();
  // After "c", the root writes "r"; then comes b with its child d, and last a. The second
  // `dispose()` adds nothing.
  EXPECT_EQ(log, "crbda");
  EXPECT_TRUE(root->node.fDisposed());
  EXPECT_EQ(root->node.rgdisposableSystemPrivate().size(), 0u);

  root->node.trackObjectToDispose(c);
  EXPECT_TRUE(lines.took("Cannot track object after disposing"));
}

TEST(Autoclean, tracksOnceAtAnySize) {
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "");
  std::vector<Ref<Owned>> rgchild;
  // 200 children are well beyond the 50 from which on the node looks them up in a set.
  for (int i = 0; i < 200; ++i) rgchild.push_back(make<Owned>(root, log, "x"));
  auto track = [&](int i) { root->node.trackObjectToDispose(rgchild[std::size_t(i)]); };
  track(0), track(199);
  EXPECT_EQ(root->node.rgdisposableSystemPrivate().size(), 200u);
  // 30 children remain, fewer than 50, but the set stays in use once filled. It must have lost the
  // 170 and kept number 199, which the next call offers again.
  for (int i = 0; i < 170; ++i) rgchild[std::size_t(i)]->dispose();
  track(199);
  EXPECT_EQ(root->node.rgdisposableSystemPrivate().size(), 30u);
  root->dispose();
  EXPECT_EQ(log.size(), 200u);
}

TEST(Autoclean, goesOnWhenAChildFailsForgetsToLeaveOrMakesAnother) {
  testing::Log lines;
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "r");
  make<Owned>(root, log, "a");
  Ref<Owned> thrower = make<Owned>(root, log, "b");
  thrower->alsoDo = [] { throw Error("broken"); };
  Ref<Owned> forgetful = make<Owned>(root, log, "c");
  forgetful->fLeaves = false;
  Ref<Owned> maker = make<Owned>(root, log, "d");
  // The root's node counts as disposed only after its last child, so e is still accepted and is
  // disposed next, before c.
  maker->alsoDo = [&] { make<Owned>(root, log, "e"); };
  root->dispose();
  EXPECT_EQ(log, "rdecba");
  EXPECT_TRUE(lines.took("broken"));
  // The report appears whenever a child's turn doesn't shorten the list: for d, which e replaced,
  // and for c and b, which stayed on it.
  while (lines.took("Something weird happened during dispose.  Either")) {
  }
  int cforgot = 0;
  while (lines.took("Child object was disposed but did not notify its parent.")) ++cforgot;
  EXPECT_EQ(cforgot, 2);  // the object whose dispose() threw didn't get that far
}

// An object whose constructor throws leaves nothing behind in its owner.
TEST(Autoclean, forgetsWhatWasNeverFinished) {
  // The base class is complete when this throws, so its node is destroyed and leaves the root on
  // the way out.
  struct Unfinished : Owned {
    Unfinished(Autocleaner* owner, std::string& log) : Owned(owner, log, "u") { throw Error("no"); }
  };
  // Here there is no node; the destructor of `OwnedBy` takes the object off the list.
  struct UnfinishedFlag : CancellableForAutoclean {
    explicit UnfinishedFlag(Autocleaner* owner) : CancellableForAutoclean(owner) { throw Error("no"); }
  };
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "r");
  EXPECT_THROW(make<Unfinished>(root, log), Error);
  EXPECT_THROW(make<UnfinishedFlag>(root), Error);
  EXPECT_TRUE(root->node.rgdisposableSystemPrivate().empty());
}

// An object made under an owner that has ended belongs to nobody, and may outlive it.
TEST(Autoclean, leavesAloneWhatComesTooLate) {
  testing::Log lines;
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "r");
  root->dispose();
  Ref<Owned> late = make<Owned>(root, log, "l");
  EXPECT_TRUE(lines.took("Cannot track object after disposing"));
  // The root is freed first. The late object's node didn't keep it as its parent, so its own end
  // doesn't touch freed memory.
  root = nullptr;
  late = nullptr;
  EXPECT_EQ(log, "rl");
}

// In developer debug mode errors are thrown, but all objects are disposed.
TEST(Autoclean, keepsNothingThatFailedInDeveloperDebugMode) {
  testing::Log lines;
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "r");
  make<Owned>(root, log, "a");
  make<Owned>(root, log, "b")->alsoDo = [] { throw Error("broken"); };
  make<Owned>(root, log, "c")->fLeaves = false;
  Debugging::fDevDebugMode = true;
  // The report about c is thrown and stops the disposal with a and b still on the list.
  EXPECT_THROW(root->dispose(), Error);
  // The node's destructor goes on with them: b throws, is dropped and logged, and the loop reaches
  // a. The flag must stay on until then.
  root = nullptr;
  Debugging::fDevDebugMode = false;
  EXPECT_EQ(log, "rcba");
  EXPECT_TRUE(lines.took("Child object was disposed but did not notify its parent."));
  EXPECT_TRUE(lines.took("an exception left dispose() of an owned object"));
}

TEST(CancellableForAutoclean, readsAsCancelledOnceItsOwnerIsGone) {
  std::string log;
  Ref<Owned> root = make<Owned>(nullptr, log, "");
  auto flag = make<CancellableForAutoclean>(root), cancelled = make<CancellableForAutoclean>(root);
  cancelled->cancel();
  EXPECT_TRUE(cancelled->fCancelled());
  // The cancelled flag has left its owner at once; only the other one is still tracked.
  EXPECT_EQ(root->node.rgdisposableSystemPrivate().size(), 1u);
  EXPECT_FALSE(flag->fCancelled());
  // The test still holds the flag, so it can be read after its owner has gone.
  root = nullptr;
  EXPECT_TRUE(flag->fCancelled());
}

TEST(Autoclean, tellsDevelopersWhoMadeAnObject) {
  std::string log;
  EXPECT_EQ(make<Owned>(nullptr, log, "")->node.stLocationStackTrace(), "");
  Debugging::fDevDebugMode = Debugging::fAllowCallstackLocationTracking = true;
  Ref<Owned> owned = make<Owned>(nullptr, log, "");
  // The trace is taken in the node's constructor, so it can be read after tracking is off.
  Debugging::fDevDebugMode = Debugging::fAllowCallstackLocationTracking = false;
  std::string stTest = "core::Autoclean_tellsDevelopersWhoMadeAnObject_Test::TestBody()\n";
  EXPECT_NE(owned->node.stLocationStackTrace().find(stTest), std::string::npos) << owned->node.stLocationStackTrace();
}

}  // namespace core
