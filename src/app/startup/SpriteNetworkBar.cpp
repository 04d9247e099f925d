/*
 * Builds the dimmed surroundings of a web view from the view's margins. These are in native window
 * units, so the page's upper corners are converted to stage coordinates before anything is placed
 * by them.
 */
#include "app/startup/SpriteNetworkBar.h"

#include "display/buttons/Button.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"
#include "platform/social_network/SocialNetwork.h"
#include "platform/window/Window.h"

namespace app {

Ref<Disposable> SpriteNetworkBar::show(platform::WebView* view, const Callback<void()>& onClose) {
  auto bar = make<SpriteNetworkBar>(*view, onClose);
  SpriteGlazeRoot::instance()->addChild(bar);
  return bar;
}

SpriteNetworkBar::SpriteNetworkBar(const platform::WebView& view, const Callback<void()>& onClose)
    : SpriteView(nullptr) {
  constexpr double kHeight = 120, kOverhang = 30;
  constexpr uint32_t colorNetwork = 0x3A5795;
  const glaze::Stage& stage = *SpriteGlazeRoot::instance()->stage();
  double yPage = view.marginY(), xPage = view.marginX();
  Point left = HelperDob::nativeStageToGlobal({xPage, yPage});
  // The page has the same margin on both sides: in a window 800 wide, a margin of 50 puts its
  // right edge at 750.
  Point right =
      HelperDob::nativeStageToGlobal({HelperGlazeInit::instance()->engine()->window().width() - xPage, yPage});

  // The test reaches the strip and the button by their index, 1 and 2, so this quad must stay the
  // first child.
  addChild(mkQuad(stage.stageWidth(), stage.stageHeight(), 0, 0.7));
  Ref<glaze::Quad> strip = mkQuad(right.x - left.x, kHeight, colorNetwork);
  strip->setPosition(left.x, left.y - kHeight);
  addChild(strip);
  // The button only reports the press. The bar stays until the holder of the reference from `show`
  // disposes it.
  auto close = [](SpriteNetworkBar*, const Callback<void()>& onClose) { onClose(); };
  Ref<Button> button = mkButtonTx("shared/ui/buttons/close/up", "shared/ui/buttons/close/over",
                                  "shared/ui/buttons/close/down", {this, close, onClose});
  Layr::alignX(Krefpt::Right, right.x + kOverhang, button, this);
  button->setY(strip->y() - kOverhang);
}

}  // namespace app
