#pragma once

#include "app/model_view/DialogView.h"
#include "app/startup/MavOnboard.h"
#include "core/display_strings/FString.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "services/json_driven/SoundJsonDriven.h"

namespace app {

// The base of the dialogs of onboarding steps. It opens with a chime. Its holder disposes it once it has closed.
class DialogOnboard : public DialogView {
 public:
  void close() override;

 protected:
  DialogOnboard(Autocleaner* owner, MavOnboard* mav, const Ref<StyleDialog>& styleDialog, double width, double height,
                const FString& stTitle);

  // Shows a notice in place of the one that is open, `dyRaised` above the middle of the screen.
  void showNotice(const FString& stTitle, const FString& stMessage, double dyRaised = 0);

  const Ref<SoundJsonDriven> soundManager = make<SoundJsonDriven>(this, "config/sound/dialogs.json");

 private:
  void chime();

  const Ref<MavOnboard> m_mavOnboard;
  Weak<Dialog> m_notice;
};

}  // namespace app
