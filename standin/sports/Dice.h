#pragma once

#include <cstdint>
#include <initializer_list>

namespace standin::sports {

// Random numbers that are derived from a few others, such as Dice({sport, number}). Neighbouring numbers give
// independent results. Each installation has its own sequences, unless it was given a seed.
class Dice {
 public:
  explicit Dice(std::initializer_list<int64_t> numbers);

  // A number from 0 up to, but not including, 1.
  double fraction() { return double(next() >> 11) * 0x1p-53; }
  bool chance(double probability) { return fraction() < probability; }
  // Whole numbers: from 0 to count - 1, and from `least` to `most`.
  int32_t below(int32_t count) { return int32_t(fraction() * count); }
  int32_t between(int32_t least, int32_t most) { return least + below(most - least + 1); }

 private:
  uint64_t next() {
    uint64_t bits = m_state += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return bits ^ bits >> 31;
  }

  uint64_t m_state = 0;
};

}  // namespace standin::sports
