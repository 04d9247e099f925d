#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavHelp;

// A band for each way to get help. Its button closes the dialog, and then takes that way.
class DialogHelp : public DialogView {
 public:
  DialogHelp(Autocleaner* owner, MavHelp* mav);

 private:
  using Command = void (MavHelp::*)();
  // Gives the band's title.
  Ref<Label> addBand(int iband, std::string_view nameIcon, const FString& stTitle, const FString& stText,
                     Command command);
  void onBand(Command command);
  void showAboutLiveHelp();

  const Ref<MavHelp> m_mav;
};

}  // namespace shell
