#pragma once

#include <cstdint>
#include <utility>

#include "base/Namespaces.h"

namespace core {

// A random generator whose sequence depends on its seed alone, for choices that must come out the same again: on a
// later visit, in another run, on another device.
class PRandom {
 public:
  explicit PRandom(int32_t seed) : m_seed(seed) {}
  // For seeds taken from the time: counts their low 32 bits.
  explicit PRandom(double seed);

  void setSeed(int32_t seed) { *this = PRandom(seed); }
  int32_t nextInt();
  // 0 to n - 1. Throws unless n is positive.
  int32_t nextIntRange(int32_t n);
  int32_t getCallsSinceSeeded() const { return m_count; }
  // Goes on as this one does, and counts from 0.
  PRandom clone() const { return PRandom(m_seed); }

 private:
  int32_t m_seed;
  int32_t m_count = 0;
};

// For all other choices: from 0 up to 1, and never to be foretold.
double randomFraction();
// 0 to count - 1.
inline int32_t randomIndex(std::size_t count) {
  return int32_t(randomFraction() * double(count));
}

// Of a vector or an array. With a generator, the order depends on that alone.
template <class List>
void shuffle(List& list, PRandom* random = nullptr) {
  for (std::size_t count = list.size(); count > 1; --count) {
    std::swap(list[count - 1], list[std::size_t(random ? random->nextIntRange(int32_t(count)) : randomIndex(count))]);
  }
}

}  // namespace core
