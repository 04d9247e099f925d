/*
 * Opens the bar over a scripted web view with margins of 50 and 60, and checks that the strip
 * meets the page's edges, that a press on the button is reported once, and that disposal takes the
 * bar off its parent.
 */
#include "app/startup/SpriteNetworkBar.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "platform/social_network/SocialNetwork.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Textures.h"

namespace app {

TEST(SpriteNetworkBar, endsWhereThePageBeginsAndLetsThePlayerLeave) {
  testing::Log log;
  testing::Textures textures;
  for (const char* stState : {"up", "over", "down"}) textures.add(text("shared/ui/buttons/close/", stState), 140, 140);
  textures.loadManifest();
  platform::ScriptedSocialNetwork network;
  Ref<platform::WebView> view = network.openWebView(50, 60);
  int cclosed = 0;
  testing::Calls close([&] { ++cclosed; });
  Ref<Disposable> bar = SpriteNetworkBar::show(view, close);
  textures.settle();

  auto* sprite = dynamic_cast<glaze::Container*>(bar.get());
  // Child 1 is the strip, after the dimming quad. Its bounds are converted back to native units,
  // so they compare directly with the margins.
  Rect rcStrip = HelperDob::computeNativeStageRectangle(sprite, sprite->childAt(1)->getBounds(sprite));
  EXPECT_NEAR(rcStrip.x, 50, 0.01);
  EXPECT_NEAR(rcStrip.right(), textures.window->width() - 50, 0.01);
  EXPECT_NEAR(rcStrip.bottom(), 60, 0.01);
  dynamic_cast<Button&>(*sprite->childAt(2)).press();
  EXPECT_EQ(cclosed, 1);
  bar->dispose();
  // The parent is checked after one more frame; `bar` still keeps the sprite alive for that.
  textures.engine->advance();
  EXPECT_FALSE(sprite->parent());
}

}  // namespace app
