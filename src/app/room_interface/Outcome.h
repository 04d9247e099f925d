#pragma once

#include <cstdint>

namespace app {

struct Money {
  double coins = 0;
  int32_t gems = 0;

  Money operator-() const { return {-coins, -gems}; }
  Money& operator+=(const Money& other) { return *this = {coins + other.coins, gems + other.gems}; }
  bool operator==(const Money&) const = default;
};

// What the server has made of a stake.
struct Outcome {
  enum Kind { Taken, Refused, Unknown } kind = Unknown;
  Money winnings;

  // It has taken the stake, and paid so much; negative if it has taken more.
  static Outcome won(Money winnings = {}) { return {Taken, winnings}; }
  static Outcome refused() { return {Refused}; }
  // For an answer that makes no sense.
  static Outcome unknown() { return {Unknown}; }
};

}  // namespace app
