#pragma once

#include <compare>

#include "base/Namespaces.h"

namespace core {

// An instant: milliseconds since 1 January 1970 00:00 UTC, with fractions. For a date that may be missing, use
// std::optional.
struct Date {
  double milliseconds = 0;

  // The time of this machine. For what the player sees, use the servers' time.
  static Date now();

  friend constexpr auto operator<=>(const Date&, const Date&) = default;
};

}  // namespace core
