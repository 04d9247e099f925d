#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace core {

// A fixed-point number, in which the servers send betting values: a whole number, divided by a scale factor. Two
// operands are expected to have the same scale; results beyond 32 bits wrap.
class Fixp {
 public:
  constexpr Fixp() = default;
  static Fixp fromNumber(double number, int32_t scaleFactor = 1000);
  static constexpr Fixp fromInt(int32_t n, int32_t scaleFactor = 1000) {
    return fromFixed(int32_t(uint32_t(n) * uint32_t(scaleFactor)), scaleFactor);
  }
  static constexpr Fixp fromFixed(int32_t fixed, int32_t scaleFactor) {
    Fixp result;
    result.m_fixed = fixed;
    result.m_scaleFactor = scaleFactor;
    return result;
  }

  constexpr int32_t fixed() const { return m_fixed; }
  constexpr int32_t scaleFactor() const { return m_scaleFactor; }
  double number() const { return double(m_fixed) / m_scaleFactor; }
  int32_t integer() const;

  constexpr Fixp add(Fixp other) const { return withFixed(int32_t(uint32_t(m_fixed) + uint32_t(other.m_fixed))); }
  constexpr Fixp subtract(Fixp other) const { return withFixed(int32_t(uint32_t(m_fixed) - uint32_t(other.m_fixed))); }
  Fixp multiply(Fixp other) const;
  // Division by zero gives 0.
  Fixp divide(Fixp other) const;
  // The results of these have the default scale factor, whatever this number's is.
  Fixp addNumber(double other) const { return fromNumber(number() + other); }
  Fixp subtractNumber(double other) const { return fromNumber(number() - other); }
  Fixp mulitplyNumber(double other) const { return fromNumber(number() * other); }
  Fixp divideNumber(double other) const { return fromNumber(number() / other); }

  // Of two equal numbers, these return the second.
  static constexpr Fixp min(Fixp a, Fixp b) { return a.m_fixed < b.m_fixed ? a : b; }
  static constexpr Fixp max(Fixp a, Fixp b) { return a.m_fixed > b.m_fixed ? a : b; }
  // Compares the numerators only; `==` compares the scale factors as well.
  constexpr bool equals(Fixp other) const { return m_fixed == other.m_fixed; }
  friend constexpr bool operator==(Fixp, Fixp) = default;

 private:
  constexpr Fixp withFixed(int32_t fixed) const { return fromFixed(fixed, m_scaleFactor); }

  int32_t m_fixed = 0;
  int32_t m_scaleFactor = 1000;
};

}  // namespace core
