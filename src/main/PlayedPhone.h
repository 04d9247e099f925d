#pragma once

#include <string_view>

#include "platform/device/OperatingSystem.h"

namespace platform {
class Window;
}

namespace client {

// Lets a desktop imitate a phone: with made-up facts, and a store, push messages, an offer wall and install attribution
// that contact only the run's own web server. No money is paid. `stDevice` is "android", "kindle" or "ios", or empty
// for an ordinary run, which imitates no particular system. Any other name throws. Returns the operating system to run
// as.
platform::OperatingSystem playPhone(std::string_view stDevice, const platform::Window& window);

}  // namespace client
