#pragma once

#include <cstdint>

// How often this thread has allocated memory by `new`.
int64_t callocation();
