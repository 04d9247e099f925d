#pragma once

#include <string>

#include "base/Namespaces.h"

namespace display {

// A number format, as text styles have it.
class Numformat {
 public:
  virtual std::string format(double value) const = 0;

 protected:
  constexpr Numformat() = default;
  ~Numformat() = default;
};

// Amounts are rounded toward zero, so that nobody reads more than he has.
struct Knumformat {
  static const Numformat* const Integer;                 // 1,234,567
  static const Numformat* const Abbreviate;              // 1.2K 12.3K 1.2M
  static const Numformat* const AbbreviateToFourDigits;  // 1,234 12.3K 1.2M
};

}  // namespace display
