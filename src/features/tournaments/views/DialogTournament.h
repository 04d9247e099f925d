#pragma once

#include <string>
#include <string_view>

#include "app/model_view/DialogView.h"
#include "core/display_strings/FString.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"

namespace tournaments {

using namespace app;

// The base of the dialogs about tournaments.
class DialogTournament : public DialogView {
 protected:
  using Text = KstyleTextDialog;

  DialogTournament(Autocleaner* owner, double width, double height, const FString& stTitle);

  // Shows a spinner until the list has come, and then calls the function. If the list can't be loaded, it shows a
  // notice, which closes the dialog.
  template <class M>
  void awaitList(M* mav, const Callback<void()>& functionBuild) {
    m_spinner = Put::at(spriteContent(), KstyleGame::mkSpinner(this, widthContent(), heightContent()), {});
    subscribe(mav, mav->prop_fReady, {this, &DialogTournament::onList, functionBuild}, mav->fReady());
    subscribe(mav, mav->prop_fFailed, {this, &DialogTournament::onNoList}, mav->fFailed());
  }

  // Makes a list without gaps between the rows.
  Ref<ListboxLazy> mkList(double width, double height, int32_t crowKept);
  static std::string txnameLogo(int32_t gameid, std::string_view txnameUnknown);

 private:
  void onList(const Callback<void()>& functionBuild);
  void onNoList();

  Ref<DisplayObject> m_spinner;
};

}  // namespace tournaments
