#include "services/loading/Kloadfail.h"

#include "core/debugging/Output.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace services {

const Kloadfail Kloadfail::Silent{"silent"}, Kloadfail::Warning{"warning"}, Kloadfail::Error{"error"};

void Kloadfail::showError(std::string_view stError) const {
  if (this == Warning) Output::warn("Kloadfail", stError);
  if (this != Error) return;
  // A game that runs goes on without what failed, and so can the player: there is a button. A start can't.
  bool fRuns = HelperErrorMessage::stateGameServer == HelperErrorMessage::kConnectedToGameServer;
  Callback<void()> close = [] {};
  // First, since the line may be thrown in developer debug mode.
  HelperSystemDialog::createAndShowError(stError, {}, fRuns ? close : nullptr);
  Output::error("Kloadfail", stError);
}

}  // namespace services
