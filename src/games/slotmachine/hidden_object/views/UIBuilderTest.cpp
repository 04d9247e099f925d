/*
 * Builds one small layout through the real asset manager and checks what a screen makes of it. The
 * lookups go by dotted paths of element names, and each getter also demands the right kind of
 * object. The second half checks the exact messages of the errors, for lookups that fail and for a
 * screen without a layout.
 */
#include "games/slotmachine/hidden_object/views/UIBuilder.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "display/text_rendering/Label.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace slotmachine::hidden {

TEST(HiddenUIBuilder, elementsAreFoundByTheirPathsAndKinds) {
  testing::Log log;
  testing::Textures textures;
  textures.add("frame", 300, 400);
  textures.loadManifest();
  // The elements leave out values such as "y" or the text on purpose to use the defaults, and
  // "title" lies inside "panel" to test nesting.
  textures.mp_path_file["uis.json"] = R"({"screen": {"children": [
      {"type": "sprite9", "name": "panel", "tx": "frame", "x": 40, "width": 500, "height": 300, "children": [
          {"type": "label", "name": "title", "width": 3000, "font": "DayPosterBlack_70"}]},
      {"type": "button", "name": "plain"},
      {"type": "button9", "name": "go", "normal": {"tx": "frame", "scaleX": 2, "scaleY": 0.5}}]}})";
  auto owner = make<testing::Owner>();
  auto assets = make<SHOAssetManager>(owner);
  assets->uiBuilder->init(nullptr, "http://web/i/assets/textures/uis.json");
  textures.settle();

  auto screen = make<SpriteUI>(owner, assets, "screen");
  EXPECT_EQ(screen->getSpriteByPath("panel")->x(), 40);
  // The layout asks for 3000, but the label's width is held to 2048.
  EXPECT_EQ(screen->getLabelByPath("panel.title")->width(), 2048);
  EXPECT_EQ(screen->getLabelByPath("panel.title")->styleText()->ktypeface(), &FontsManager::DPB_70);
  EXPECT_EQ(screen->getButton9ByPath("go")->width(), 598);
  EXPECT_EQ(screen->getButton9ByPath("go")->height(), 199.5);
  EXPECT_TRUE(screen->getButtonByPath("plain"));

  // Returns the message of the error, or "none", so that a lookup that wrongly succeeds fails the
  // comparison.
  auto faultOf = [](auto function) -> std::string {
    try {
      function();
    } catch (const Error& error) {
      return error.what();
    }
    return "none";
  };
  // The three cases are a name that isn't there, a path that goes on through a label, and a label
  // asked for as a button.
  for (auto [path, stFault] : {std::pair{"panel.name", "The child with name: name does not exist in container: panel"},
                               {"panel.title.x", "The child with name: title is not a container!"},
                               {"panel.title", "The child with path: panel.title is not a Button!"}}) {
    EXPECT_EQ(faultOf([&, path = path] { screen->getButtonByPath(path); }), stFault);
  }
  EXPECT_EQ(faultOf([&] { make<SpriteUI>(owner, assets, "other"); }),
            "The provided id: other does not match any ui definition");
  owner->dispose();
}

}  // namespace slotmachine::hidden
