/*
 * Tests the scrolling classes with simulated time and input. A bare Scroller comes first, with its
 * bounds, its notices and its tween. Then a ScrollerDob is dragged, flung and wheeled over a
 * column of buttons, where a listener moves the content whenever the position changes. Last, a
 * Scrollbar is checked by itself and linked to a Scroller.
 */
#include "display/scrolling/ScrollerDob.h"

#include <gtest/gtest.h>

#include <cmath>

#include "display/buttons/Button.h"
#include "display/scrollbars/Scrollbar.h"
#include "platform/glaze/Shapes.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Player.h"

namespace display {

TEST(ScrollerTest, keepsToItsContentAndTellsOfChanges) {
  testing::Frames frames;
  HelperEnterFrame::init();
  Ref<Scroller> scroller = make<Scroller>(nullptr, true, 400, 1000);
  std::string heard;
  testing::Calls changed([&](Broadcast*, Prop prop, const Value&, const Value& now) {
    heard += text(prop == scroller->prop_uScroll     ? "at "
                  : prop == scroller->prop_duContent ? "long "
                                                     : "fits ",
                  now.toString(), "; ");
  });
  scroller->listeners().addGlobalDetailed(&*scroller, changed);
  scroller->uScroll(5000);
  scroller->uScroll(600);
  scroller->uScroll(-50);
  scroller->pctScroll(0.5);
  // Four calls give three notices: 5000 is cut to 1000 - 400 = 600, so the 600 after it changes
  // nothing, -50 becomes 0, and half of 600 is 300.
  EXPECT_EQ(heard, "at 600; at 0; at 300; ");
  scroller->uScroll(550.75);
  heard.clear();
  scroller->duContent(700);
  // The farthest position is now 700 - 400 = 300, which pulls the scroller back. The length is
  // told before the position.
  EXPECT_EQ(heard, "long 700; at 300; ");
  scroller->duContent(300);
  // A content of 300 is shorter than the window of 400, so the only position left is 0.
  EXPECT_EQ(heard, "long 700; at 300; long 300; at 0; fits true; ");
  // Nothing is left to scroll here, and the share is 0 rather than 0 / 0.
  EXPECT_EQ(scroller->pctScroll(), 0);
  scroller->duContent(1000);
  scroller->uScroll(600);
  scroller->duVisible(900);
  EXPECT_EQ(scroller->uScroll(), 600);  // until the position is set
  // The length less the position and the window: 1000 - 600 - 900.
  EXPECT_EQ(scroller->duContentPastVisible(), -500);
  EXPECT_THROW(scroller->uScroll(NAN), Error);

  scroller->duVisible(400);
  scroller->uScroll(0);
  scroller->tweenScrollPositon(500, 250);
  frames.pass(120);
  // At a steady pace, 120 of 250 ticks would give 240, so the tween has to be ahead of that.
  EXPECT_GT(scroller->uScroll(), 250);
  frames.pass(150);
  EXPECT_EQ(scroller->uScroll(), 500);
  scroller->tweenScrollPositon(0, 250);
  frames.pass(100);
  // Setting the position ends the tween, which would otherwise go on towards 0.
  scroller->uScroll(450);
  frames.pass(300);
  EXPECT_EQ(scroller->uScroll(), 450);
  scroller->fInfinite(true);
  // Without ends there are no bounds, so a negative position stays as it is.
  scroller->uScroll(-7);
  EXPECT_EQ(scroller->uScroll(), -7);
  EXPECT_THROW(scroller->duContent(5), Error);
}

// A view of 200 by 200 on a column of buttons that is 2000 high.
class ScrollerDobTest : public testing::Test {
 protected:
  ScrollerDobTest() {
    for (int i = 0; i < 20; ++i) {
      Ref<Button> button =
          player.view->mkButton(style, nullptr, 200, 100, Button::Clicked(this, &ScrollerDobTest::onClick));
      button->setY(i * 100);
      content->addChild(button);
    }
    // Added before the content is shown, so the wheel depends on the notice that the area has come
    // onto the stage.
    scroller->addTouchArea(content);
    player.show(content, 100, 100);
    scroller->listeners().add(scroller->prop_uScroll, player.owner, Listeners::Plain(this, &ScrollerDobTest::place));
  }
  void onClick() { ++cclick; }
  // At position 0 the content begins at 100 on the stage, where it was shown.
  void place() { content->setY(100 - scroller->uScroll()); }
  // `y` is a place on the stage.
  void press(double y) { player.press(player.view, 200, y); }
  void drag(double y) { player.hover(player.view, 200, y); }

  testing::Player player;
  Ref<StyleButton> style = StyleButtonColors::build().ksoundClick(nullptr).finish();
  Ref<glaze::Container> content = make<glaze::Container>();
  Ref<ScrollerDob> scroller = make<ScrollerDob>(player.owner, true, 200, 2000);
  int cclick = 0;
};

TEST_F(ScrollerDobTest, leavesTapsToTheContentAndDragsFromThereOn) {
  press(250);
  // A way of 14 is one short of the sensitivity, so the touch remains a tap.
  drag(236);
  player.release();
  EXPECT_EQ(scroller->uScroll(), 0);
  EXPECT_EQ(cclick, 1);
  press(250);
  // A way of 20 starts the drag and moves the anchor to 230, so the 200 that follows gives 30.
  drag(230);
  EXPECT_EQ(scroller->uScroll(), 0);  // the content doesn't jump
  drag(200);
  EXPECT_EQ(scroller->uScroll(), 30);
  drag(-4000);
  // The end is at 2000 - 200, however far the finger goes.
  EXPECT_EQ(scroller->uScroll(), 1800);
  player.release();
  EXPECT_EQ(cclick, 1);
  EXPECT_TRUE(content->fTouchable());
  press(250);
  drag(200);  // there is nothing more in that direction
  player.release();
  EXPECT_EQ(scroller->uScroll(), 1800);
}

// A second finger neither takes the scrolling over nor ends it.
TEST_F(ScrollerDobTest, followsTheFingerThatCameFirst) {
  player.fingerDown(player.view, 150, 280);
  player.fingerDown(player.view, 250, 120, 1);
  // Starts the drag with the anchor at 260. From there, 200 gives 60, and 190 later gives 70.
  player.fingerMove(player.view, 150, 260);
  player.fingerMove(player.view, 150, 200);
  EXPECT_EQ(scroller->uScroll(), 60);
  player.fingerMove(player.view, 250, 130, 1);
  EXPECT_EQ(scroller->uScroll(), 60);
  player.fingerUp(1);
  player.fingerMove(player.view, 150, 190);
  EXPECT_EQ(scroller->uScroll(), 70);
  player.fingerUp();
  EXPECT_TRUE(content->fTouchable());
  EXPECT_EQ(cclick, 0);
}

TEST_F(ScrollerDobTest, goesOnWhenItIsFlung) {
  press(290);
  // Nine moves at 2000 units a second. The first one starts the drag, so the release comes at 270
  // - 110 = 160, far from the end at 1800.
  for (double y = 270; y >= 110; y -= 20) drag(y);  // 20 units in each 10 ms
  player.release();
  EXPECT_EQ(cclick, 0);
  double uReleased = scroller->uScroll();
  for (int i = 0; i < 20; ++i) player.play();
  // The way in 0.2 seconds at 2000 units a second, slowed by 1000 a second each second: 400 - 20 =
  // 380.
  EXPECT_NEAR(scroller->uScroll() - uReleased, 2000 * 0.2 - 0.5 * 1000 * 0.2 * 0.2, 2);
  press(200);  // the touch stops the view, and clicks nothing
  player.release();
  double uStopped = scroller->uScroll();
  for (int i = 0; i < 20; ++i) player.play();
  EXPECT_EQ(scroller->uScroll(), uStopped);
  EXPECT_EQ(cclick, 0);
  // The view stands still now, so the same tap reaches the button.
  press(200);
  player.release();
  EXPECT_EQ(cclick, 1);
}

TEST_F(ScrollerDobTest, followsTheWheelAboveIt) {
  player.input.wheel(100, 100, -1);
  player.play();
  // One notch is three lines of 70 units.
  EXPECT_EQ(scroller->uScroll(), 210);
  // This place is not above the content, so the position stays.
  player.input.wheel(350, 20, -1);
  player.play();
  EXPECT_EQ(scroller->uScroll(), 210);
  scroller->fEnableUserScrolling(false);
  player.input.wheel(100, 100, -1);
  // With user scrolling off, a drag of 90 has no more effect than the wheel.
  press(290);
  drag(200);
  player.release();
  EXPECT_EQ(scroller->uScroll(), 210);
}

class ScrollbarTest : public testing::Test {
 protected:
  ScrollbarTest() {
    BuilderStyleButtonColors button = StyleButtonColors::build().widthDefault(40).ksoundClick(nullptr);
    Ref<StyleButton> gutter = button.margins(0, 8, 0, 8).finish();
    Ref<StyleButton> thumb = button.margins(0, 0, 0, 0).heightMin(120).finish();
    bar = make<Scrollbar>(player.owner, player.txman,
                          StyleScrollbar::build().styleGutterVert(gutter).styleThumbVert(thumb).finish(), true, 1000);
    // The bar's 1000 units take up 300 on the stage, so 30 on the stage are 100 of its own.
    bar->setScale(0.3);
    player.show(bar, 100, 20);
  }
  testing::Player player;
  Ref<Scrollbar> bar;
};

TEST_F(ScrollbarTest, showsThePlaceOfTheWindow) {
  glaze::DisplayObject& thumb = *bar->childAt(1);
  EXPECT_FALSE(thumb.fVisible());
  bar->setDuContent(4000);
  bar->setUScroll(1500, false);
  EXPECT_TRUE(thumb.fVisible());
  // The margins of 8 leave 984 of the 1000. The window is a quarter of the content, and 984 / 4 =
  // 246.
  EXPECT_EQ(thumb.height(), 246);
  // The thumb can move by 984 - 246 = 738. At 1500 of 3000 it has gone half of that, 369, after
  // the margin of 8.
  EXPECT_EQ(thumb.y(), 377);
  bar->setDuContent(100000);
  // In proportion it would be less than 10 high; the style's least height holds instead.
  EXPECT_EQ(thumb.height(), 120);
}

TEST_F(ScrollbarTest, movesWhatItIsLinkedTo) {
  Ref<Scroller> scroller = make<Scroller>(player.owner, true, 1000, 4000);
  scroller->setScrollbar(bar);
  scroller->uScroll(1500);
  int cchange = 0;
  testing::Calls changed([&] { ++cchange; });
  scroller->listeners().add(scroller->prop_uScroll, player.owner, changed);
  EXPECT_EQ(bar->uScroll(), 1500);
  player.press(bar, 6, 150);
  player.hover(bar, 6, 180);  // 100 of the bar's own units
  // The thumb was 369 along its way of 738, and 100 more make 469, which is about 1907 for the
  // scroller. The tolerance is 7 of the bar's units.
  EXPECT_NEAR(scroller->uScroll(), 3000 * 469 / 738., 3000 / 738. * 7);
  // Bar and scroller pass changes to each other, yet one move must be told once.
  EXPECT_EQ(cchange, 1);
  player.hover(bar, 6, 350);
  EXPECT_EQ(scroller->uScroll(), 3000);
  player.release();
  EXPECT_FALSE(SpriteGlazeRoot::instance()->fTouchGroup());
  scroller->setScrollbar(nullptr);
  scroller->uScroll(0);
  // The bar is unlinked, so it stays where the drag left it.
  EXPECT_EQ(bar->uScroll(), 3000);
}

}  // namespace display
