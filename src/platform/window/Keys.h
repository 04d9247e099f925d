#pragma once

#include <cstdint>

#include "platform/window/Input.h"

namespace platform {

// SDL's numbers for keys against ours.
int keyCodeFromSystem(int32_t keySystem);
int32_t keySystemFromCode(int code);
// The character that a key stands for by itself; 0 for keys like the arrows.
char32_t characterOfKey(int32_t keySystem, bool fShift);

}  // namespace platform
