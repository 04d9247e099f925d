#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Callback.h"

namespace services {

// A system dialog that is being shown.
class IDialogSystem : public virtual Object {
 public:
  // Takes it off the screen.
  virtual void close() = 0;
};

// Draws system dialogs. One that needs nothing loaded serves the start-up, another one the running game.
class IFactorySystemDialog : public virtual Object {
 public:
  virtual Ref<IDialogSystem> createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                                const Callback<void()>& onOK, int32_t kError) = 0;
};

// Shows errors that the player must know of, at any moment of the run.
class HelperSystemDialog {
 public:
  // Without a heading the dialog has the one of HelperErrorMessage; `onOK` gives it an OK button, and a positive
  // `kError` is shown as the error's number. Never fails: what can't be shown stands in the log.
  static Ref<IDialogSystem> createAndShowError(std::string_view stMessage, std::string_view stHeading = {},
                                               const Callback<void()>& onOK = nullptr, int32_t kError = -1);

  // For the start-up only.
  static void setFactory(Ref<IFactorySystemDialog> factory);
  static const Ref<IFactorySystemDialog>& factory();
};

}  // namespace services
