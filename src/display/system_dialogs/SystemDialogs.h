#pragma once

#include "services/error_dialogs/HelperSystemDialog.h"

namespace platform {
class Window;
}

namespace display {

// The two ways in which `HelperSystemDialog` draws an error. The start-up installs the first as soon as there is a
// window, and the second once the shared textures, the fonts and the modal layers are there.

// Draws a plain box on the overlay, fitted to the window; it needs nothing loaded. Where there is no engine yet, or no
// GL context, the processor draws the error into the window, and the call returns when the player has read it.
class FactoryNoGlazeDialog : public IFactorySystemDialog {
 public:
  explicit FactoryNoGlazeDialog(platform::Window* window);
  Ref<IDialogSystem> createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                        const Callback<void()>& onOK, int32_t kError) override;

 private:
  const Weak<platform::Window> m_window;
};

// Shows a message box above everything else on the stage.
class FactorySysGlazeDialog : public IFactorySystemDialog {
 public:
  Ref<IDialogSystem> createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                        const Callback<void()>& onOK, int32_t kError) override;
};

}  // namespace display
