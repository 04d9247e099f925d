#pragma once

#include <cstdint>

#include "base/Callback.h"

namespace services {

class HelperAdPixels {
 public:
  // Asks the web server whether advertising partners are to be told of a user, has the hosting page tell them, and
  // reports back. Only desktop browsers do that. The callback comes once in any case, and never from inside the call.
  static void start(int32_t userid, const Callback<void(int32_t userid)>& functionCallback = nullptr);
};

}  // namespace services
