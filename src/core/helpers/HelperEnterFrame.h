#pragma once

#include <cstdint>

#include "base/Callback.h"

namespace core {

// Calls its listeners once per frame, the last registered first. A listener may come and go at any time; one added
// during a frame is first called in the next. One whose object is gone is dropped; what one throws is reported.
class HelperEnterFrame {
 public:
  using Listener = Callback<void()>;

  // Starts listening to the platform's frames; needed before the first `addListener`.
  static void init();
  // Frames dispatched since then.
  static uint32_t cframe();
  // The clock when this frame began: all that moves in it goes by the same time.
  static int32_t tick();

  static void addListener(const Listener& functionListener, bool fGiveWarning = true);
  static void removeListener(const Listener& functionListener);
  static bool fHasListener(const Listener& functionListener);
};

}  // namespace core
