/*
 * Converts and scales fixed-point numbers by way of double, then brings the result back to a
 * 32-bit numerator.
 */
#include "core/data_structures/Fixp.h"

#include "core/helpers/HelperNumber.h"

namespace core {

Fixp Fixp::fromNumber(double number, int32_t scaleFactor) {
  return fromFixed(HelperNumber::toInteger(HelperNumber::round(number * scaleFactor)), scaleFactor);
}

int32_t Fixp::integer() const {
  return HelperNumber::toInteger(number());
}

// The product of two numerators may exceed 32 bits, so it is formed in double: 2500 * 300 / 1000
// gives 750.
Fixp Fixp::multiply(Fixp other) const {
  return withFixed(HelperNumber::wrapToInt(double(m_fixed) * other.m_fixed / m_scaleFactor));
}

Fixp Fixp::divide(Fixp other) const {
  return withFixed(HelperNumber::wrapToInt(double(m_fixed) / other.m_fixed * m_scaleFactor));
}

}  // namespace core
