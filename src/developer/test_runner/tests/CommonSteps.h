#pragma once

#include "developer/test_runner/Autotest.h"
#include "shell/mavs/MavShellZV.h"

namespace developer {

// Returns the object, and fails the check if it has been disposed.
template <class T>
Ref<T> held(const Ref<T>& object) {
  Autotest::require(object && !object->fDisposed(), "What the check was working with has been closed");
  return object;
}

// Receives the value that a cache passes to a callback, so that steps can wait for it.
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

// Opens a dialog. Waits until the shell shows that component, and has its Mav.
Steps openDialog(Autotest& test, const Kcomponent* kcomponent, Callback<void()> functionOpen);
template <class M>
Ref<M> mavOf(Autotest& test, const Kcomponent* kcomponent) {
  return static_cast<M*>(held(test.mavShell->getMavComponent(kcomponent)->mav()).get());
}

// Enters a room. Waits until it is on the screen. A game is played with its default options.
Steps enterRoom(Autotest& test, const DefPlace* defPlace, const DefGame* defGame = nullptr, int32_t useridOwner = 0);

// Takes a photo of the whole room, or by `functionShutter`. Checks that there is one more snapshot, that it is of this
// place, and that it isn't blank.
Steps takePhoto(Autotest& test, Callback<void()> functionShutter = nullptr);

}  // namespace developer
