#include "core/helpers/PRandom.h"

#include <cmath>
#include <cstdlib>
#include <random>

#include "base/Error.h"
#include "core/helpers/HelperNumber.h"

namespace core {

PRandom::PRandom(double seed) : m_seed(HelperNumber::wrapToInt(seed)) {}

int32_t PRandom::nextInt() {
  uint32_t seed = uint32_t(m_seed);
  seed ^= seed << 13;
  // The shift to the right must be arithmetic, that is, copy the sign.
  seed ^= uint32_t(int32_t(seed) >> 17);
  seed ^= seed << 5;
  m_seed = int32_t(seed);
  ++m_count;
  return m_seed;
}

int32_t PRandom::nextIntRange(int32_t n) {
  if (n <= 0) throw Error("n must be positive");
  return int32_t(std::abs(int64_t(nextInt())) % n);
}

double randomFraction() {
  static std::random_device device;
  return std::uniform_real_distribution<>()(device);
}

}  // namespace core
