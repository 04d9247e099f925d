#pragma once

#include <cstdint>

// How often this thread has taken memory by `new`.
int64_t callocation();
