/*
 * Takes one vertical view through a click, a drag, the wheel, the bar and a shorter content, each
 * step going on from the position that the last one left.
 */
#include "display/scrolling/SpriteScrollable.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/styles/KstyleGame.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/PlayerWithArt.h"

namespace display {

TEST(SpriteScrollable, isMovedByDragWheelAndBarAndLetsClicksThrough) {
  testing::Log log;
  testing::PlayerWithArt player;
  int cclick = 0;
  testing::Calls clicked([&] { ++cclick; });
  auto scrollable = player.show(make<SpriteScrollable>(player.owner, true, 1000, 800, KstyleGame::Scrollbar, 2000));
  scrollable->spriteContent()->addChild(player.view->mkButton(KstyleGame::Tile, nullptr, 500, 700, clicked));
  EXPECT_EQ(scrollable->widthVisible(), 1000 - scrollable->duScrollbar());

  player.click(scrollable, 200, 600);
  player.press(scrollable, 200, 600);
  for (double y : {500, 300, 300}) player.hover(scrollable, 200, y), player.play(500);
  player.release();
  EXPECT_EQ(cclick, 1) << "a drag is no click";
  double uDragged = scrollable->uScroll();
  // The way from 600 to 500 only starts the drag; the 200 after that do the scrolling.
  EXPECT_GT(uDragged, 150);
  EXPECT_EQ(scrollable->spriteContent()->y(), -uDragged);
  EXPECT_EQ(scrollable->spriteContent()->clipRect(), (Rect{0, uDragged, 1000, 800}));

  // Ten notches are 30 lines of 70, or 2100 units, more than the whole content, so the view ends
  // at 0.
  player.input.wheel(70, 30, 10);
  for (int i = 0; i < 10; ++i) player.play(100);
  EXPECT_EQ(scrollable->uScroll(), 0);
  player.press(scrollable, 980, 100);
  player.hover(scrollable, 980, 1500);
  player.release();
  // The bar is dragged far past its end, and the position stops at 2000 - 800.
  EXPECT_EQ(scrollable->uScroll(), 1200);
  // 500 fits into the height of 800, so the position has to return to 0.
  scrollable->setDuContent(500);
  EXPECT_EQ(scrollable->spriteContent()->y(), 0);
}

}  // namespace display
