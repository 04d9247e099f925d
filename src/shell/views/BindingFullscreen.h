#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace core {
class Delayer;
}
namespace display {
class Dialog;
class SpriteXAbstract;
}  // namespace display

namespace shell {

class Layers;
class MavComponentMav;

// Shows a component's dialog on the fullscreen stack for as long as its holder has a Mav, and the loading sign until
// the dialog has come. One that doesn't come is given up, with a word to the player.
class BindingFullscreen : public SubscriberBase {
 public:
  // The function is called when the player closes the dialog, and has the holder closed.
  BindingFullscreen(Autocleaner* owner, Layers* layers, MavComponentMav* holder, const Callback<void()>& functionClose);

 protected:
  void onDispose() override;

 private:
  void onMav();
  void onBuilt(SpriteXAbstract* view);
  void onTimeout();
  void onTestInProcess();
  void endWait();

  const Ref<Layers> m_layers;
  const Ref<MavComponentMav> m_holder;
  const Callback<void()> m_functionClose;
  Ref<Dialog> m_dialog;
  Ref<Cancellable> m_build;
  Ref<Delayer> m_delayerTimeout;  // while the loading sign is up
};

}  // namespace shell
