#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace core {

// Arithmetic on real numbers, and the way in which numbers are written on every screen.
class HelperNumber {
 public:
  // Rounds toward zero and keeps the low 32 bits; NaN gives 0. The servers and stored values rely on these rules.
  static int32_t wrapToInt(double number);
  // The same, but forgives rounding errors: a number less than 0.001 below the next whole one gives that one.
  static int32_t toInteger(double number);
  // The number at the beginning of a text, after any white space; NaN if there is none.
  static double parse(std::string_view st);
  // Empty unless the whole text is a decimal number of 32 bits.
  static std::optional<int32_t> parseWhole(std::string_view st);
  // Rounds to the nearest whole number, halves upward.
  static double round(double number);

  static constexpr double interpolate(double numberStart, double numberEnd, double pct) {
    return pct <= 0 ? numberStart : pct >= 1 ? numberEnd : numberStart + (numberEnd - numberStart) * pct;
  }
  // If the bounds cross, the lower one wins. Throws for NaN.
  static double minmax(double value, double valueMin, double valueMax);
  // Keeps that many decimals, and drops the rest or, with `fRound`, rounds.
  static double toDecimalPrecision(double value, int32_t decimalPlaces, bool fRound = false);

  // 1,234.5: at most that many decimals. The rest is dropped, not rounded.
  static std::string format(double value, int32_t decimalPlaces = 0, std::string_view stSeparator = ",");
  // 1.2M: the same with the suffix K, M or B.
  static std::string abbreviate(double value, int32_t decimalPlaces = 1, bool fDontAbbrieviateThousands = false);
  // Puts a separator between groups of three decimal digits.
  static std::string groupDigits(std::string_view digits, std::string_view stSeparator);
};

class HelperInt {
 public:
  static constexpr int32_t min(int32_t a, int32_t b) { return a < b ? a : b; }
  static constexpr int32_t max(int32_t a, int32_t b) { return a > b ? a : b; }
  static constexpr int32_t minmax(int32_t value, int32_t valueMin, int32_t valueMax) {
    return max(min(value, valueMax), valueMin);
  }
  // Repeats each number as often as its count in `rgcint` says.
  static std::vector<int32_t> expandArray(const std::vector<int32_t>& rgint, const std::vector<int32_t>& rgcint);
  static std::string format(int32_t value, std::string_view stSeparator = ",") {
    return HelperNumber::format(value, 0, stSeparator);
  }
};

}  // namespace core
