#pragma once

#include <cstdint>

#include "platform/window/Input.h"

namespace platform {

// Converts SDL's key code to ours.
int keyCodeFromSystem(int32_t keySystem);
int32_t keySystemFromCode(int code);
// The key's own character; 0 for keys without one, such as the arrows.
char32_t characterOfKey(int32_t keySystem, bool fShift);

}  // namespace platform
