/*
 * Tests how components build views, how a view follows the first element of a queue, and how one
 * tab of several stays selected. A shared holder owns what the tests make and records what the
 * callbacks hand it. Disposing the holder is itself part of two tests, which check that its views,
 * models and bindings end with it.
 */
#include <gtest/gtest.h>

#include "app/component_factory/Cask.h"
#include "app/component_factory/Kcomponent.h"
#include "app/model_view/MavSelectable.h"
#include "app/model_view/SpriteView.h"
#include "app/model_view/bindDialog.h"
#include "display/texture_assets/ImageX.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace app {

namespace modelViewTest_cpp {

struct View : SpriteView {
  View(Autocleaner* owner, MavSelectable* mav) : SpriteView(owner) {
    // Lets a test reach the view while it is still being built, before `onBuilt` hands it over.
    // The reference is weak, so it doesn't keep the view alive.
    last = this;
    addChild(mkImage("test/picture"));
    subscribe(mav, mav->prop_fSelected, {this, [](View* view) { ++view->cheard; }});
  }
  int cheard = 0;
  inline static Weak<View> last;
};

struct Cask : CaskFor<MavSelectable, View> {
  Cask() : CaskFor({"test/manifest"}) {}
};

struct Holder : testing::Owner {
  void onLoaded(Component* loaded) { component = loaded; }
  void onBuilt(SpriteXAbstract* built) { view = built; }
  void onSelected(MavSelectable* mav) { rgmavSelected.push_back(mav); }
  Ref<Component> component;
  Ref<SpriteXAbstract> view;
  std::vector<MavSelectable*> rgmavSelected;
};

TEST(Component, buildsAViewUnlessItIsCancelledOnTheWay) {
  testing::Textures textures;
  textures.add("test/picture", 10, 10);
  textures.loadManifest();
  static const Kcomponent& row = Kcomponent::Leaderboard2;
  row.setEntryClass<Cask>();
  auto holder = make<Holder>();
  row.load({holder.get(), &Holder::onLoaded})->cancel();
  textures.settle();
  EXPECT_FALSE(holder->component);
  row.load({holder.get(), &Holder::onLoaded});
  // Taking the factory away affects later loads only. The load started just before still delivers
  // its component once the textures settle.
  row.setFactory(nullptr);
  EXPECT_THROW(row.load({holder.get(), &Holder::onLoaded}), Error);  // rather than a crash without its name
  EXPECT_FALSE(holder->component);
  textures.settle();

  Ref<Mav> mav = holder->component->as<ComponentMav>()->buildMav(holder);
  auto build = [&] {
    return holder->component->as<ComponentView>()->buildView(holder, mav, -1, -1, {holder.get(), &Holder::onBuilt});
  };
  // Frames run only until the view's constructor has set `last`. The cancel below therefore meets
  // a view that exists but hasn't been handed over.
  Ref<Cancellable> cancelled = build();
  while (!View::last) textures.frames.next();
  // A strong reference, so that the view can still be examined after the cancel has disposed it.
  Ref<View> unwanted = View::last.get();
  cancelled->cancel();
  textures.settle();
  EXPECT_TRUE(unwanted->fDisposed());
  EXPECT_FALSE(holder->view);

  build();
  textures.settle();
  ASSERT_TRUE(holder->view);
  static_cast<MavSelectable&>(*mav).command_select();
  EXPECT_EQ(View::last->cheard, 1);
  // The cancelled view was subscribed to the same Mav, so a count of 0 shows that disposal ended
  // its subscription.
  EXPECT_EQ(unwanted->cheard, 0);
  EXPECT_THROW(holder->component->as<ComponentOnboard>(), Error);
  holder->dispose();
  EXPECT_TRUE(holder->view->fDisposed() && mav->fDisposed());
}

TEST(bindView, showsTheFirstOfAQueueForAsLongAsItIsThere) {
  auto holder = make<Holder>();
  Ref<MavTab> a = make<MavTab>(holder, FS("a")), b = make<MavTab>(holder, FS("b")), c = make<MavTab>(holder, FS("c"));
  auto rgmav = make<MvectorOf<MavTab>>(true);
  auto queue = make<FirstOfQueue<MavTab>>(holder, rgmav.get());
  // Static, because `show` captures nothing and still has to record here. It is cleared next, as
  // it would otherwise keep entries from an earlier run.
  static std::vector<std::pair<MavTab*, Ref<glaze::Container>>> rgshown;
  rgshown.clear();
  auto show = [](Holder*, MavTab* mav) -> Ref<DisplayObject> {
    return rgshown.emplace_back(mav, make<glaze::Container>()).second;
  };
  bindView(holder, queue, queue->prop_mav, queue->mav(), {holder.get(), show});
  EXPECT_TRUE(rgshown.empty());

  rgmav->push(a);
  rgmav->push(b);
  rgmav->unshift(c);  // a new element doesn't take the place of the one that is shown
  ASSERT_EQ(rgshown.size(), 1u);
  EXPECT_EQ(rgshown[0].first, a);
  // The queue goes from [c, a, b] to [c, b]. Now that a has left, the first element, c, takes its
  // place.
  rgmav->remove(a);
  ASSERT_EQ(rgshown.size(), 2u);
  EXPECT_TRUE(rgshown[0].second->fDisposed());
  EXPECT_EQ(rgshown[1].first, c);
  holder->dispose();
  // The binding ended with its owner, so emptying the queue shows nothing more and the count stays
  // at 2.
  rgmav->removeAll();
  EXPECT_EQ(rgshown.size(), 2u);
}

TEST(HelperMutuallyExclusiveMav, keepsOneSelected) {
  auto holder = make<Holder>();
  Ref<MavTab> a = make<MavTab>(holder, FS("a")), b = make<MavTab>(holder, FS("b")), c = make<MavTab>(holder, FS("c"));
  auto tabs = make<MvectorOf<MavTab>>(true, std::vector{a, b});
  make<HelperMutuallyExclusiveMav>(holder, tabs.get(),
                                   HelperMutuallyExclusiveMav::Changed{holder.get(), &Holder::onSelected});
  // Added after the helper was made, c is watched only through the vector's change.
  tabs->push(c);
  a->command_select();
  c->command_select();
  // Selecting c again changes nothing, so it adds no second report.
  c->command_select();
  EXPECT_FALSE(a->fSelected());
  tabs->remove(b);
  // Since b has left the vector, its selection neither deselects c nor is reported.
  b->command_select();
  EXPECT_TRUE(c->fSelected());
  // The selected element leaves, which is reported as null. Removing b earlier gave no report, as
  // b wasn't selected then.
  tabs->remove(c);
  EXPECT_EQ(holder->rgmavSelected, (std::vector<MavSelectable*>{a, c, nullptr}));
}

}  // namespace modelViewTest_cpp

}  // namespace app
