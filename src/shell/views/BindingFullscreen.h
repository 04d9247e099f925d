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

// Shows a component's dialog on the fullscreen stack for as long as its holder has a Mav, and a loading sign until the
// dialog has loaded. If that takes too long, the player is told and the component is closed.
class BindingFullscreen : public SubscriberBase {
 public:
  // `functionClose` is called when the player closes the dialog. It must close the holder.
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
  Ref<Delayer> m_delayerTimeout;  // runs while the loading sign is shown
};

}  // namespace shell
