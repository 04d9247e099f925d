#pragma once

#include <cstdint>

#include "base/Callback.h"

namespace services {

class HelperAdPixels {
 public:
  // Reports a user to advertising partners: asks the web server for their tracking pixels, has the hosting page load
  // them, and reports back. This happens only in desktop browsers. The callback comes once in any case, and never from
  // inside the call.
  static void start(int32_t userid, const Callback<void(int32_t userid)>& functionCallback = nullptr);
};

}  // namespace services
