#pragma once

#include <compare>

#include "base/Namespaces.h"

namespace core {

// An instant: milliseconds since 1 January 1970 00:00 UTC, with their fraction. No date is an empty std::optional.
struct Date {
  double milliseconds = 0;

  // This machine's time. What the player sees follows the servers' time.
  static Date now();

  friend constexpr auto operator<=>(const Date&, const Date&) = default;
};

}  // namespace core
