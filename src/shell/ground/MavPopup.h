#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The base of models that exist while their pop-up is shown. Whoever made one disposes it when it asks to be closed.
class MavPopup : public Mav {
 public:
  // Asks to be closed. Further calls do nothing.
  COMMAND(command_close)

 protected:
  MavPopup(Autocleaner* owner, const Callback<void()>& functionClose) : Mav(owner), m_functionClose(functionClose) {}

 private:
  Callback<void()> m_functionClose;
};

inline void MavPopup::command_close() {
  if (!fDisposed()) std::exchange(m_functionClose, nullptr)();
}

}  // namespace shell
