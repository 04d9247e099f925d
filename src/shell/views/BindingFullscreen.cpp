#include "shell/views/BindingFullscreen.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "shell/ground/MavComponentMav.h"
#include "shell/mavs/InterfaceMavTestRunner.h"
#include "shell/views/Layers.h"

namespace shell {

BindingFullscreen::BindingFullscreen(Autocleaner* owner, Layers* layers, MavComponentMav* holder,
                                     const Callback<void()>& functionClose)
    : SubscriberBase(owner), m_layers(layers), m_holder(holder), m_functionClose(functionClose) {
  subscribe(holder, holder->prop_mav, {this, &BindingFullscreen::onMav}, true);
}

void BindingFullscreen::onDispose() {
  endWait();
  SubscriberBase::onDispose();
}

void BindingFullscreen::onMav() {
  endWait();
  if (Ref<Dialog> dialog = std::exchange(m_dialog, nullptr)) {
    m_layers->removeFullscreen(dialog);
    dialog->dispose();
  }
  if (!m_holder->mav() || !m_holder->component()) return;
  m_layers->addFullscreenLoadingIndicator();
  m_delayerTimeout = Delayer::call(30000, {this, &BindingFullscreen::onTimeout});
  Ref<Cancellable> build = m_holder->component()->as<ComponentView>()->buildView(this, m_holder->mav(), 2880, 2080,
                                                                                 {this, &BindingFullscreen::onBuilt});
  if (m_delayerTimeout) m_build = build;
}

void BindingFullscreen::onBuilt(SpriteXAbstract* view) {
  m_build = nullptr;
  if (!view) return onTimeout();
  m_dialog = dynamic_cast<Dialog*>(view);
  if (m_dialog) {
    m_layers->positionFullscreenDialog(m_dialog);
    m_layers->addFullscreen(m_dialog);
    subscribeTrig(m_dialog, m_dialog->trig_close, {this, [](BindingFullscreen* self) { self->m_functionClose(); }});
    if (auto* runner = dynamic_cast<InterfaceMavTestRunner*>(m_holder->mav().get())) {
      subscribe(runner, runner->prop_fTestInProcess, {this, &BindingFullscreen::onTestInProcess}, true);
    }
  }
  endWait();
  if (!m_dialog) m_functionClose();
}

// Hides the test runner's dialog while a test runs, which needs the room and the shell for itself.
void BindingFullscreen::onTestInProcess() {
  auto* runner = dynamic_cast<InterfaceMavTestRunner*>(m_holder->mav().get());
  if (!runner) return;
  runner->fTestInProcess() ? m_layers->removeFullscreen(m_dialog) : m_layers->addFullscreen(m_dialog);
}

void BindingFullscreen::onTimeout() {
  Output::warn(this, "The dialog of ", m_holder->kcomponent->name(), " has not come");
  m_functionClose();
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.shell.load_failed.title"),
                         LS("qy.shell.load_failed.text"))
      ->showModal(Kmodal::Shell);
}

void BindingFullscreen::endWait() {
  cancelAndClear(m_build);
  if (!m_delayerTimeout) return;
  std::exchange(m_delayerTimeout, nullptr)->cancel();
  m_layers->removeFullscreenLoadingIndicator();
}

}  // namespace shell
