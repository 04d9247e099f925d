#pragma once

#include <string_view>

#include "platform/device/OperatingSystem.h"

namespace platform {
class Window;
}

namespace client {

// Gives a desktop what a phone has: made-up facts, and a store, push, offer wall and attribution that talk to nobody
// but the run's own web server. No money moves. The device is "android", "kindle", "ios", or none for the ordinary run,
// which imitates no system in particular; the result is the system to run as. Throws for any other.
platform::OperatingSystem playPhone(std::string_view stDevice, const platform::Window& window);

}  // namespace client
