#include "services/loading/Kloadfail.h"

#include "core/debugging/Output.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace services {

const Kloadfail Kloadfail::Silent{"silent"}, Kloadfail::Warning{"warning"}, Kloadfail::Error{"error"};

void Kloadfail::showError(std::string_view stError) const {
  if (this == Warning) Output::warn("Kloadfail", stError);
  if (this != Error) return;
  // First, since the line may be thrown in developer debug mode. The client goes on without what failed, and so can the
  // player: there is a button.
  HelperSystemDialog::createAndShowError(stError, {}, [] {});
  Output::error("Kloadfail", stError);
}

}  // namespace services
