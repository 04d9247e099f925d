#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Callback.h"

namespace services {

// A system dialog that is being shown.
class IDialogSystem : public virtual Object {
 public:
  // Closes the dialog.
  virtual void close() = 0;
};

// Draws system dialogs. There are two: one for the start-up, which needs nothing loaded, and one for the running game.
class IFactorySystemDialog : public virtual Object {
 public:
  virtual Ref<IDialogSystem> createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                                const Callback<void()>& onOK, int32_t kError) = 0;
};

// Shows errors that the player must know of, at any time.
class HelperSystemDialog {
 public:
  // Without a heading, the dialog has the one of `HelperErrorMessage`. With `onOK` it has an OK button, and a positive
  // `kError` is shown as the error's number. Never throws: an error that can't be shown is logged.
  static Ref<IDialogSystem> createAndShowError(std::string_view stMessage, std::string_view stHeading = {},
                                               const Callback<void()>& onOK = nullptr, int32_t kError = -1);

  // Only the start-up calls this.
  static void setFactory(Ref<IFactorySystemDialog> factory);
  static const Ref<IFactorySystemDialog>& factory();
};

}  // namespace services
