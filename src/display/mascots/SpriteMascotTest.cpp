/*
 * Has a mascot speak to its right and then to its left, and checks where the body of the speech
 * bubble and its text end up.
 */
#include "display/mascots/SpriteMascot.h"

#include <gtest/gtest.h>

#include "testing/Log.h"
#include "testing/PlayerWithArt.h"

namespace display {

TEST(SpriteMascot, speaksFromItsMouthToEitherSide) {
  testing::Log log;
  testing::PlayerWithArt player;
  Ref<SpriteMascot> mascot = player.show(player.view->mkMascot(KstyleMascot::Pellora, 1.25, true));
  EXPECT_EQ(Point(mascot->childAt(0)->x(), mascot->childAt(0)->y()), Point(237.5, -568.75));

  // The tail is 70 wide, which leaves 300 of the body's width.
  for (auto [dx, xBody] : {std::pair{50, 50 - 100}, {-50, -50 - 70 - 200}}) {
    mascot->setSpeech(FS("Hello"), dx, -200, 370, 140);
    ASSERT_EQ(mascot->cchild(), 2);
    Rect body = mascot->childAt(1)->asContainer()->childAt(0)->getBounds(mascot);
    // The body starts at -50 for a `dx` of 50, and at -320 for -50.
    EXPECT_NEAR(body.x, xBody, 0.01);
    EXPECT_EQ(body.bottom(), -200 - 95);
    EXPECT_EQ(player.find(mascot, "Hello")->width(), 330);
  }
  // At a width of 370 the text got 330, so 40 would leave it nothing.
  mascot->setSpeech(FS("Hello"), 0, 0, 40);
  EXPECT_TRUE(log.took("The input width does not have enough room"));
  mascot->dispose();
  EXPECT_TRUE(player.txman->rgtextureCreated().empty());
}

}  // namespace display
