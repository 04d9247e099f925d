#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace server {

struct Money {
  double coins = 0;
  int32_t gems = 0;

  Money operator-() const { return {-coins, -gems}; }
  Money& operator+=(const Money& other) { return *this = {coins + other.coins, gems + other.gems}; }
  bool operator==(const Money&) const = default;
};

}  // namespace server
