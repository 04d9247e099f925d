/*
 * Loads one file of layouts from a prepared answer and follows a view built from it: its objects,
 * position, tween, clicks and changed arguments. The steps build on each other, since a view needs
 * the loaded data and the tween needs the view to be ready.
 */
#include "app/json_driven/ViewJsonDriven.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/styles/KstyleGame.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/PlayerWithArt.h"

namespace app {

TEST(ViewJsonDriven, buildsALayoutAndTellsOfItsButtons) {
  testing::Log log;
  testing::PlayerWithArt player;
  int cready = 0;
  testing::Calls ready([&] { ++cready; });
  auto data = make<JsonData>("config/layouts.json", ready), missing = make<JsonData>("config/none.json", ready);
  // Two files were requested, that of `data` first, so counting back two reaches its request.
  player.http.answer(player.http.crequest() - 2, R"({"x": 2000, "align": "center", "layouts": [
    {"id": "Save_Banner", "elements": [
      {"box": "0x102030", "id": "ground", "width": 1000, "height": 400},
      {"text": "bench.title", "button": "qy.button.no", "id": "title", "x": 1000, "align": "right"},
      {"button": "QY.Button.OK", "id": "CONFIRM", "link": "savePlayer", "y": 200},
      {"id": "close", "x": 800, "y": 200},
      {"tween": "ground", "field": "alpha", "from": 0, "to": 0.5, "ms": 100},
      {"tween": "nobody", "field": "x"}, {"shape": "star"}, 7]},
    {"id": "offer", "modal": true}]})");
  player.settle();
  EXPECT_EQ(cready, 1);
  EXPECT_TRUE(log.took("Failed to load client JSON at") && log.took("Could not determine element type"));

  std::string stPressed;
  testing::Calls pressed(
      [&](Button*, const JsonElement& element) { stPressed += element.stButtonId + element.stLink; });
  auto build = [&](const char* stId) {
    return make<ViewJsonDriven>(player.owner, data, stId, std::vector<std::string>{"5", " Gems"}, pressed);
  };
  Ref<ViewJsonDriven> view = build("SAVE_BANNER");
  player.view->addChild(view);
  EXPECT_FALSE(view->fVisible());
  // The box, the text and two buttons count; the tweens, the unknown shape and the bare 7 give no
  // object.
  EXPECT_EQ(view->rgDisplayObjects().size(), 4u);
  // The view is 1000 wide and centred on 2000, so it begins at 2000 - 500.
  EXPECT_EQ(view->x(), 1500);
  player.settle();
  player.play(200);
  EXPECT_EQ(view->getDisplayObject("ground")->alpha(), 0.5);

  // Element ids keep their case in lookups, while the button id is put in lower case and so still
  // selects the primary style.
  EXPECT_FALSE(view->getDisplayObject("confirm"));
  EXPECT_TRUE(dynamic_cast<Button&>(*view->getDisplayObject("CONFIRM")).style().get() == KstyleGame::Primary);
  player.click(player.find(view, "OK"));
  player.click(view->getDisplayObject("close"));
  EXPECT_EQ(stPressed, "confirmsavePlayerclose");

  view->setLayoutArgs({"5,000", " Gems"});
  DisplayObject* title = player.find(view, "Win 5,000 Gems!");
  ASSERT_TRUE(title);
  // The text got longer, but its right edge must stay at the anchor.
  EXPECT_NEAR(title->x() + title->width(), 1000, 1);

  // A modal view ignores the file's x of 2000.
  EXPECT_EQ(build("offer")->x(), 0);
  EXPECT_FALSE(build("Other")->layoutData());
  EXPECT_TRUE(log.took(R"(Could not find client JSON data for layoutId "other" in )"));
}

}  // namespace app
