#include "services/loading/Kloadfail.h"

#include "core/debugging/Output.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace services {

const Kloadfail Kloadfail::Silent{"silent"}, Kloadfail::Warning{"warning"}, Kloadfail::Error{"error"};

void Kloadfail::showError(std::string_view stError) const {
  if (this == Warning) Output::warn("Kloadfail", stError);
  if (this != Error) return;
  // The dialog comes first, since the log line may throw in developer debug mode. The client goes on without the file,
  // so the dialog has a button to close it.
  HelperSystemDialog::createAndShowError(stError, {}, [] {});
  Output::error("Kloadfail", stError);
}

}  // namespace services
