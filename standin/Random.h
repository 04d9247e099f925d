#pragma once

#include <array>
#include <optional>
#include <string>

#include "core/helpers/PRandom.h"

namespace standin {

// Random numbers for games: see `World::random`.
class Random {
 public:
  // A sequence that can't be predicted without the key, however many of its numbers are known. A key gives another
  // sequence for each name.
  Random(std::string_view key, std::string_view name);
  // A sequence for tests, which only depends on the seed.
  explicit Random(int32_t seed) : m_seeded(seed) {}

  int32_t nextInt();
  // A number from 0 to n - 1. Throws unless n is positive.
  int32_t nextIntRange(int32_t n);

  template <class List>
  void shuffle(List& list) {
    for (auto count = int32_t(list.size()); count > 1; --count) std::swap(list[count - 1], list[nextIntRange(count)]);
  }

  // A new key: 256 random bits from the system.
  static std::string newKey();

 private:
  using Block = std::array<int32_t, 8>;

  std::optional<core::PRandom> m_seeded;
  Block m_key{}, m_block{};
  int64_t m_cdrawn = 0;
};

}  // namespace standin
