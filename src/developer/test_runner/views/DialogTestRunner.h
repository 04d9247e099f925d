#pragma once

#include "app/model_view/DialogView.h"

namespace developer {

class MavTestRunner;

// The list of self-checks, with a button for each. The shell hides the dialog while a check runs. A failure is reported
// when the dialog is back.
class DialogTestRunner : public DialogView {
 public:
  DialogTestRunner(Autocleaner* autocleanerParent, MavTestRunner* mav);

 private:
  void onTestInProcess();
  void showError();

  const Ref<MavTestRunner> m_mav;
};

}  // namespace developer
