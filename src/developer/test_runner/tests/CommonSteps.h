#pragma once

#include "developer/test_runner/Autotest.h"
#include "shell/mavs/MavShellZV.h"

namespace developer {

// Fails the check when it is gone.
template <class T>
Ref<T> held(const Ref<T>& object) {
  Autotest::require(object && !object->fDisposed(), "What the check was working with has been closed");
  return object;
}

// Takes what a cache hands to a callback.
template <class T>
class Reply : public virtual Object {
 public:
  Callback<void(T)> callback() { return {this, &Reply::take}; }
  Steps come(Autotest& test, const char* stWhat) {
    return test.until(stWhat, [this] { return m_fCome; });
  }

  typename BoundValue<T>::Type value{};

 private:
  void take(T valueCome) { value = valueCome, m_fCome = true; }

  bool m_fCome = false;
};

// Until the shell shows that component's dialog, and its Mav can be had.
Steps openDialog(Autotest& test, const Kcomponent* kcomponent, Callback<void()> functionOpen);
template <class M>
Ref<M> mavOf(Autotest& test, const Kcomponent* kcomponent) {
  return static_cast<M*>(held(test.mavShell->getMavComponent(kcomponent)->mav()).get());
}

// Until that room is on the screen. A game is played at its usual options.
Steps enterRoom(Autotest& test, const DefPlace* defPlace, const DefGame* defGame = nullptr, int32_t useridOwner = 0);

// Of the whole room, or else by that function. One more snapshot must be listed, of this place and not blank.
Steps takePhoto(Autotest& test, Callback<void()> functionShutter = nullptr);

}  // namespace developer
