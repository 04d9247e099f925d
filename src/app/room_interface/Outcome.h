#pragma once

#include "server/server_objects/currency/Money.h"

namespace app {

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
