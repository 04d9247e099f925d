#include "display/glazembx/HelperGlazeInit.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"
#include "core/broadcasting/Broadcast.h"
#include "display/SpriteContentContainer.h"
#include "display/layout/HelperDob.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Calls.h"
#include "testing/GameContext.h"

namespace display {

class GlazeInitTest : public testing::Test {
 protected:
  GlazeInitTest() {
    testing::Calls complete([&] { fComplete = true; });
    init->init(window, 3840, 2160, complete);
    EXPECT_FALSE(fComplete);
    platform::frameEvent().fire();
    EXPECT_TRUE(fComplete);
  }
  ~GlazeInitTest() override { init->dispose(); }

  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 400, .height = 300, .fOffscreen = true});
  Ref<HelperGlazeInit> init = make<HelperGlazeInit>();
  bool fComplete = false;
};

TEST_F(GlazeInitTest, fitsTheStageAndStopsWhileNobodyLooks) {
  glaze::Engine& engine = *init->engine();
  EXPECT_EQ(engine.viewport(), (Rect{0, 37, 400, 225}));
  EXPECT_THROW(make<SpriteGlazeRoot>(), Error);
  window->resize(800, 300);
  window->poll();
  EXPECT_EQ(engine.viewport(), (Rect{133, 0, 533, 300}));
  init->setFSplitScreen(true);
  EXPECT_EQ(engine.viewport().width, 400);

  platform::ScriptedInput input(window);
  input.focus(false);
  window->poll();
  EXPECT_TRUE(engine.fStarted());
  input.minimise();
  window->poll();
  EXPECT_FALSE(engine.fStarted());
  input.restore();
  window->poll();
  EXPECT_TRUE(engine.fStarted());
}

TEST_F(GlazeInitTest, helpersSnapMoveAndFit) {
  SpriteGlazeRoot* root = SpriteGlazeRoot::instance();
  Ref<Container> scaled = make<Container>(), other = make<Container>();
  root->addChild(scaled);
  root->addChild(other);
  scaled->setScale(2);
  scaled->setX(100);
  other->setScale(0.5);
  Ref<glaze::Quad> quad = make<glaze::Quad>(200, 100);
  quad->setPosition(10, 10);
  scaled->addChild(quad);
  HelperDob::moveToParent(quad, other);
  EXPECT_EQ(quad->getBounds(root), (Rect{120, 20, 400, 200}));
  EXPECT_TRUE(HelperDob::fHasAncestor(quad, root));
  EXPECT_TRUE(HelperDob::fVisibleWithVisibleParent(quad));
  other->setTouchable(false);
  EXPECT_TRUE(HelperDob::fHasUntouchableAncestor(quad));

  HelperDob::snapToPixel(quad, true);
  Rect native = HelperDob::computeNativeStageRectangle(quad, quad->getBounds(quad));
  for (double edge : {native.x, native.y, native.right(), native.bottom()}) EXPECT_NEAR(edge, std::round(edge), 1e-6);

  Ref<glaze::Quad> panel = make<glaze::Quad>(200, 100);
  panel->setPosition(10.4, 10);
  init->engine()->overlay().addChild(panel);
  EXPECT_EQ(HelperDob::computeNativeStagePoint(panel, {1, 1}), (Point{11.4, 11}));
  HelperDob::snapToPixel(panel, false);
  EXPECT_EQ(panel->x(), 10);

  quad->setScale(1);
  HelperDob::scaleToFit(quad, 100, 100);
  EXPECT_EQ(quad->scaleX(), 0.5);
  HelperDob::shrinkToFit(quad, 500, 500);
  EXPECT_EQ(quad->scaleX(), 0.5);
  HelperDob::scaleToFit(quad, -1, -1);
  HelperDob::scaleToFit(quad, 0, 100);
  EXPECT_EQ(quad->scaleX(), 0.5);
  quad->removeFromParent();
  HelperDob::snapToPixel(quad, true);
}

TEST_F(GlazeInitTest, objectsAreFoundByWhatTheyAre) {
  struct View : Container, BroadcastBase {
    explicit View(int value) { id_(value); }
    NumberField number(std::string_view name) override { return Container::number(name); }
    PROPERTY(int, id)

   protected:
    void onDispose() override {
      Container::onDispose();
      BroadcastBase::onDispose();
    }
  };
  Container* root = SpriteGlazeRoot::instance();
  Ref<View> below = make<View>(7), above = make<View>(8), inside = make<View>(7);
  root->addChild(below);
  root->addChild(above);
  above->addChild(inside);
  below->setName("help");
  auto find = [&](std::string_view stProperty, const Value& value, bool fStrict = false) {
    return HelperDob::findByProperty(root, stProperty, value, fStrict);
  };
  EXPECT_EQ(find("name", "help"), below);
  EXPECT_EQ(find("id", 7), inside);
  EXPECT_EQ(find("id", "8"), above);
  EXPECT_EQ(find("id", "8", true), nullptr);
  EXPECT_EQ(find("scaleX", 1), above);
  EXPECT_EQ(find("nothing", nullptr), nullptr);
}

TEST_F(GlazeInitTest, contentStandsInItsBox) {
  Ref<glaze::Quad> content = make<glaze::Quad>(101, 30), frame = make<glaze::Quad>(10, 10);
  Ref<SpriteContentContainer> box =
      make<SpriteContentContainer>(frame, content, 300, 100, 10, 20, 30, 40, false, Kalign::Center, Kalign::Center);
  EXPECT_EQ(content->x(), 89.5);
  EXPECT_EQ(content->y(), 25);
  EXPECT_EQ(frame->width(), 300);
  box->setKalignX(Kalign::Right);
  box->setWidth(400);
  EXPECT_EQ(content->x(), 400 - 30 - 101);
  EXPECT_EQ(box->widthContent(), 360);
  Ref<glaze::Quad> another = make<glaze::Quad>(5, 5);
  box->setDobFrame(another);
  EXPECT_EQ(another->width(), 400);
  EXPECT_FALSE(frame->fDisposed());
  box->dispose();
  EXPECT_TRUE(content->fDisposed());

  // An object that fills the box later is drawn, though there was nothing to see before.
  box = make<SpriteContentContainer>(nullptr, nullptr, 200, 50);
  Ref<glaze::Quad> late = make<glaze::Quad>(10, 10);
  box->setDobFrame(late);
  EXPECT_EQ(late->width(), 200);
  EXPECT_EQ(late->height(), 50);
  late->removeFromParent();
  box->dispose();
  EXPECT_TRUE(late->fDisposed());

  std::vector<Ref<glaze::Quad>> rgdob{make<glaze::Quad>(1, 1), make<glaze::Quad>(1, 1)};
  for (const auto& dob : rgdob) SpriteGlazeRoot::instance()->addChild(dob);
  HelperDob::removeFromParent(rgdob, true);
  EXPECT_EQ(SpriteGlazeRoot::instance()->cchild(), 0);
  EXPECT_TRUE(rgdob[1]->fDisposed());
  EXPECT_THROW(make<SpriteContentContainer>(nullptr), Error);
}

TEST(GlazeInit, aPhoneThatADesktopPlaysFollowsItsWindow) {
  testing::GameContext context;
  Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
  ASSERT_TRUE(Plat::fPhone());
  auto window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 160, .height = 90, .fOffscreen = true});
  Ref<HelperGlazeInit> init = make<HelperGlazeInit>();
  init->init(window, 3840, 2160, nullptr);
  platform::frameEvent().fire();
  window->resize(400, 180);
  EXPECT_EQ(init->engine()->viewport(), (Rect{40, 0, 320, 180}));
  init->dispose();
}

}  // namespace display
