#pragma once

#include "app/model_view/DialogView.h"

namespace developer {

class MavTestRunner;

// A button for each self-check. The shell takes the dialog away while one runs; a failure is told when it is back.
class DialogTestRunner : public DialogView {
 public:
  DialogTestRunner(Autocleaner* autocleanerParent, MavTestRunner* mav);

 private:
  void onTestInProcess();
  void showError();

  const Ref<MavTestRunner> m_mav;
};

}  // namespace developer
