/*
 * Passes errors to whichever factory is set, and falls back to the log when no dialog comes of it.
 * The factory is shared by the whole program and can be exchanged while it runs.
 */
#include "services/error_dialogs/HelperSystemDialog.h"

#include "core/debugging/Output.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/game_context/HelperBrowser.h"

namespace services {

namespace helperSystemDialog_cpp {

Ref<IFactorySystemDialog> factory;

// Stands in for a dialog that couldn't be shown, so callers can call `close` without checking for
// null.
struct DialogNotShown : IDialogSystem {
  void close() override {}
};

}  // namespace helperSystemDialog_cpp

void HelperSystemDialog::setFactory(Ref<IFactorySystemDialog> factory) {
  helperSystemDialog_cpp::factory = std::move(factory);
}

const Ref<IFactorySystemDialog>& HelperSystemDialog::factory() {
  return helperSystemDialog_cpp::factory;
}

Ref<IDialogSystem> HelperSystemDialog::createAndShowError(std::string_view stMessage, std::string_view stHeading,
                                                          const Callback<void()>& onOK, int32_t kError) {
  std::string stHeadingShown(stHeading);
  if (stHeading.empty()) stHeadingShown = HelperErrorMessage::getDefaultErrorHeader();
  // Comes before the dialog is made, so that the splash screen is gone when it appears.
  HelperSplashScreen::clearSplashScreen();
  Ref<IDialogSystem> dialog;
  // The local reference keeps the factory alive even if `setFactory` replaces it during the call.
  if (Ref<IFactorySystemDialog> factory = helperSystemDialog_cpp::factory) {
    dialog = factory->createAndShowError(std::string(stMessage), stHeadingShown, onOK, kError);
  }
  if (dialog) return dialog;
  Output::warn("HelperSystemDialog", "No dialog can be shown. ", stHeadingShown, ": ", stMessage);
  return make<helperSystemDialog_cpp::DialogNotShown>();
}

}  // namespace services
