#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavAccountCenter;

// Every way to close the dialog saves first. If that fails, the player is told, and the dialog closes all the same.
class DialogAccountCenter : public DialogView {
 public:
  DialogAccountCenter(Autocleaner* autocleanerParent, MavAccountCenter* mav);
  void close() override;

 private:
  void closeNow() { DialogView::close(); }
  void onProgress();
  void onSaveFailed();

  const Ref<MavAccountCenter> m_mav;
};

}  // namespace shell
