#pragma once

#include "app/model_view/SpriteView.h"

namespace platform {
class WebView;
}

namespace app {

// Surrounds the social network's sign-in page, which a phone shows in a web view above the client. The game is dimmed,
// and the strip above the page has a button that closes it.
class SpriteNetworkBar : public SpriteView {
 public:
  // Shows the bar above everything until it is disposed.
  static Ref<Disposable> show(platform::WebView* view, const Callback<void()>& onClose);

  SpriteNetworkBar(const platform::WebView& view, const Callback<void()>& onClose);
};

}  // namespace app
