#pragma once

#include <utility>

#include "app/model_view/Mav.h"

namespace app {

// The base of models that can be a step between the sign-in and the shell. Opened from elsewhere they have no
// callbacks.
class MavOnboard : public Mav {
 public:
  // Closes the screen and ends the step. Further calls do nothing.
  COMMAND(command_close)

 protected:
  MavOnboard(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
             const Callback<void()>& functionOnboardComplete)
      : Mav(owner), m_functionShouldShow(functionShouldShow), m_functionOnboardComplete(functionOnboardComplete) {}

  bool fOnboarding() const { return bool(m_functionOnboardComplete); }
  // Reports whether there is anything to show. Only the first call counts.
  void shouldShow(bool fShow) { std::exchange(m_functionShouldShow, nullptr)(fShow); }

 private:
  Callback<void(bool)> m_functionShouldShow;
  Callback<void()> m_functionOnboardComplete;
};

inline void MavOnboard::command_close() {
  std::exchange(m_functionOnboardComplete, nullptr)();
}

}  // namespace app
