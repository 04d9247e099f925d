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

// What the dialogs of tournaments have in common.
class DialogTournament : public DialogView {
 protected:
  using Text = KstyleTextDialog;

  DialogTournament(Autocleaner* owner, double width, double height, const FString& stTitle);

  // A spinner until the list has come. If it doesn't, a notice, which closes the dialog.
  template <class M>
  void awaitList(M* mav, const Callback<void()>& functionBuild) {
    m_spinner = Put::at(spriteContent(), KstyleGame::mkSpinner(this, widthContent(), heightContent()), {});
    subscribe(mav, mav->prop_fReady, {this, &DialogTournament::onList, functionBuild}, mav->fReady());
    subscribe(mav, mav->prop_fFailed, {this, &DialogTournament::onNoList}, mav->fFailed());
  }

  // With rows that touch.
  Ref<ListboxLazy> mkList(double width, double height, int32_t crowKept);
  static std::string txnameLogo(int32_t gameid, std::string_view txnameUnknown);

 private:
  void onList(const Callback<void()>& functionBuild);
  void onNoList();

  Ref<DisplayObject> m_spinner;
};

}  // namespace tournaments
