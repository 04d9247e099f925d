#pragma once

#include <cstdint>

#include "base/Callback.h"

namespace core {

// Calls its listeners once per frame, the last registered first. Listeners may be added and removed at any time; one
// added during a frame is first called in the next. A listener whose object is gone is dropped, and exceptions are
// logged.
class HelperEnterFrame {
 public:
  using Listener = Callback<void()>;

  // Starts listening to the platform's frames; needed before the first `addListener`.
  static void init();
  // The number of frames since `init`.
  static uint32_t cframe();
  // The time at which this frame began. All animations use it, and so stay in step.
  static int32_t tick();

  static void addListener(const Listener& functionListener, bool fGiveWarning = true);
  static void removeListener(const Listener& functionListener);
  static bool fHasListener(const Listener& functionListener);
};

}  // namespace core
