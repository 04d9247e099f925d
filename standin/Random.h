#pragma once

#include <array>
#include <optional>
#include <string>

#include "core/helpers/PRandom.h"

namespace standin {

// The chance of games: `World::random`.
class Random {
 public:
  // Who doesn't know the key can't tell the next number, however many he has seen. A key has a sequence for each name.
  Random(std::string_view key, std::string_view name);
  // For tests: the sequence depends on the seed alone.
  explicit Random(int32_t seed) : m_seeded(seed) {}

  int32_t nextInt();
  // 0 to n - 1. Throws unless n is positive.
  int32_t nextIntRange(int32_t n);

  template <class List>
  void shuffle(List& list) {
    for (auto count = int32_t(list.size()); count > 1; --count) std::swap(list[count - 1], list[nextIntRange(count)]);
  }

  // 256 bits that the system gives.
  static std::string newKey();

 private:
  using Block = std::array<int32_t, 8>;

  std::optional<core::PRandom> m_seeded;
  Block m_key{}, m_block{};
  int64_t m_cdrawn = 0;
};

}  // namespace standin
