#pragma once

#include <cstdint>

namespace standin {

// The simulated player whom the client is told is no person, and shows as a mascot.
constexpr int32_t kUseridHouse = 99;

}  // namespace standin
