#pragma once

#include <cstdint>
#include <utility>

#include "base/Namespaces.h"

namespace core {

// A random generator whose sequence depends only on its seed, for choices that must be the same on a later visit, in
// another run and on another device.
class PRandom {
 public:
  explicit PRandom(int32_t seed) : m_seed(seed) {}
  // For seeds taken from the time, of which the low 32 bits count.
  explicit PRandom(double seed);

  void setSeed(int32_t seed) { *this = PRandom(seed); }
  int32_t nextInt();
  // From 0 to n - 1. Throws unless n is positive.
  int32_t nextIntRange(int32_t n);
  int32_t getCallsSinceSeeded() const { return m_count; }
  // The copy continues the same sequence, but its count of calls starts at 0.
  PRandom clone() const { return PRandom(m_seed); }

 private:
  int32_t m_seed;
  int32_t m_count = 0;
};

// An unpredictable number from 0 up to, but not including, 1. For choices that need no `PRandom`.
double randomFraction();
// An unpredictable index from 0 to count - 1.
inline int32_t randomIndex(std::size_t count) {
  return int32_t(randomFraction() * double(count));
}

// Shuffles a vector or an array. With a generator, the order depends on its seed alone.
template <class List>
void shuffle(List& list, PRandom* random = nullptr) {
  for (std::size_t count = list.size(); count > 1; --count) {
    std::swap(list[count - 1], list[std::size_t(random ? random->nextIntRange(int32_t(count)) : randomIndex(count))]);
  }
}

}  // namespace core
