#pragma once

#include <cstdint>

namespace standin {

// The id of a simulated player who represents the house. The client is told that it is no person, and shows a mascot.
constexpr int32_t kUseridHouse = 99;

}  // namespace standin
