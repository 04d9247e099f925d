#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace core {

// Arithmetic on real numbers, and the way in which amounts are written on every screen.
class HelperNumber {
 public:
  // Cuts toward zero and keeps the low 32 bits; what is no number gives 0. So the servers and stored values count.
  static int32_t wrapToInt(double number);
  // As above, but forgives rounding noise: a number less than 0.001 below the next whole one is that one.
  static int32_t toInteger(double number);
  // The number with which a text begins, perhaps after white space; NaN when there is none.
  static double parse(std::string_view st);
  // None unless the whole text is a decimal number of 32 bits.
  static std::optional<int32_t> parseWhole(std::string_view st);
  // The nearest whole number, halves upward.
  static double round(double number);

  static constexpr double interpolate(double numberStart, double numberEnd, double pct) {
    return pct <= 0 ? numberStart : pct >= 1 ? numberEnd : numberStart + (numberEnd - numberStart) * pct;
  }
  // The lower bound wins when the bounds cross. Throws for what is no number.
  static double minmax(double value, double valueMin, double valueMax);
  // Cut toward zero, or rounded, to so many decimals.
  static double toDecimalPrecision(double value, int32_t decimalPlaces, bool fRound = false);

  // 1,234.5: cut, never rounded, to at most so many decimals.
  static std::string format(double value, int32_t decimalPlaces = 0, std::string_view stSeparator = ",");
  // 1.2M: the same with the suffix K, M or B.
  static std::string abbreviate(double value, int32_t decimalPlaces = 1, bool fDontAbbrieviateThousands = false);
  // Decimal digits in groups of three.
  static std::string groupDigits(std::string_view digits, std::string_view stSeparator);
};

class HelperInt {
 public:
  static constexpr int32_t min(int32_t a, int32_t b) { return a < b ? a : b; }
  static constexpr int32_t max(int32_t a, int32_t b) { return a > b ? a : b; }
  static constexpr int32_t minmax(int32_t value, int32_t valueMin, int32_t valueMax) {
    return max(min(value, valueMax), valueMin);
  }
  // Each number as many times as its count says.
  static std::vector<int32_t> expandArray(const std::vector<int32_t>& rgint, const std::vector<int32_t>& rgcint);
  static std::string format(int32_t value, std::string_view stSeparator = ",") {
    return HelperNumber::format(value, 0, stSeparator);
  }
};

}  // namespace core
