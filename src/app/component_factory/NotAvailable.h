#pragma once

#include <string_view>

#include "base/Callback.h"

namespace core {
class Autocleaner;
}

namespace app {

// Tells the player that what they asked for isn't built yet, and the log what that was.
void showNotAvailable(Autocleaner* autocleaner, std::string_view stWhat,
                      const Callback<void()>& functionDismissed = nullptr);

}  // namespace app
