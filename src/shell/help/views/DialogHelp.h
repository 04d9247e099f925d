#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavHelp;

// The help dialog, with a band for each way to get help. A band's button closes the dialog, and then opens that help.
class DialogHelp : public DialogView {
 public:
  DialogHelp(Autocleaner* owner, MavHelp* mav);

 private:
  using Command = void (MavHelp::*)();
  // Adds a band and returns its title.
  Ref<Label> addBand(int iband, std::string_view nameIcon, const FString& stTitle, const FString& stText,
                     Command command);
  void onBand(Command command);
  void showAboutLiveHelp();

  const Ref<MavHelp> m_mav;
};

}  // namespace shell
