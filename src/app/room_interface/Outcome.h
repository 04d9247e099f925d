#pragma once

#include "server/server_objects/currency/Money.h"

namespace app {

// What the server has decided about a stake.
struct Outcome {
  enum Kind { Taken, Refused, Unknown } kind = Unknown;
  Money winnings;

  // The server has taken the stake and paid these winnings; they are negative if it has taken more.
  static Outcome won(Money winnings = {}) { return {Taken, winnings}; }
  static Outcome refused() { return {Refused}; }
  // The answer doesn't tell what has become of the stake.
  static Outcome unknown() { return {Unknown}; }
};

}  // namespace app
