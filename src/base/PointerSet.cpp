/*
 * Keeps the addresses in a dense vector and, from the 17th on, finds them through a hash table of
 * their positions. `add()` and `remove()` must change both together, since `slot()` compares
 * through the vector. The table has at least twice as many slots as there are pointers, so a
 * search always meets a free one. Once made, it stays until `clear()`, even if the set shrinks.
 */
#include "base/PointerSet.h"

#include <algorithm>
#include <utility>

namespace base {

namespace pointerSet_cpp {
constexpr std::size_t kSmall = 16;
}

// The hash slot with the pointer's index, or the free one where it belongs.
uint32_t PointerSet::slot(const void* pointer) const {
  uint32_t mask = uint32_t(m_rgslot.size()) - 1;
  // The lowest four bits are dropped, since they are mostly equal in aligned addresses. The mask
  // works because the table's length is a power of two: 64, then doubled.
  uint32_t slot = uint32_t((uintptr_t(pointer) >> 4) * 0x9E3779B97F4A7C15ull >> 32) & mask;
  while (m_rgslot[slot] && m_rgpointer[m_rgslot[slot] - 1] != pointer) slot = (slot + 1) & mask;
  return slot;
}

void PointerSet::rebuild() {
  m_rgslot.assign(m_rgslot.empty() ? pointerSet_cpp::kSmall * 4 : m_rgslot.size() * 2, 0);
  for (uint32_t i = 0; i < length(); ++i) m_rgslot[slot(m_rgpointer[i])] = i + 1;
}

int32_t PointerSet::indexOf(const void* pointer) const {
  if (!m_rgslot.empty()) return int32_t(m_rgslot[slot(pointer)]) - 1;
  auto found = std::find(m_rgpointer.begin(), m_rgpointer.end(), pointer);
  return found == m_rgpointer.end() ? -1 : int32_t(found - m_rgpointer.begin());
}

bool PointerSet::contains(const void* pointer) const {
  return indexOf(pointer) >= 0;
}

bool PointerSet::add(const void* pointer) {
  if (contains(pointer)) return false;
  m_rgpointer.push_back(pointer);
  if (m_rgpointer.size() <= pointerSet_cpp::kSmall && m_rgslot.empty()) return true;
  if (m_rgpointer.size() * 2 > m_rgslot.size()) {
    rebuild();
  } else {
    m_rgslot[slot(pointer)] = length();
  }
  return true;
}

bool PointerSet::remove(const void* pointer) {
  int32_t ipointer = indexOf(pointer);
  if (ipointer < 0) return false;
  if (!m_rgslot.empty()) {
    // The last pointer moves to the place of the removed one. Later entries of the hash table are moved up to close the
    // gap.
    const void* last = m_rgpointer.back();
    uint32_t mask = uint32_t(m_rgslot.size()) - 1;
    uint32_t gap = slot(pointer);
    // Both slots must be looked up before the vector changes. If the removed pointer is itself the
    // last, this is the gap, which is cleared below.
    m_rgslot[slot(last)] = uint32_t(ipointer) + 1;
    m_rgpointer[std::size_t(ipointer)] = last;
    m_rgpointer.pop_back();
    m_rgslot[gap] = 0;
    for (uint32_t next = (gap + 1) & mask; m_rgslot[next]; next = (next + 1) & mask) {
      // The entry is taken out before its new place is sought. If it stayed behind the gap, a
      // search would stop there and miss it.
      uint32_t position = std::exchange(m_rgslot[next], 0);
      m_rgslot[slot(m_rgpointer[position - 1])] = position;
    }
  } else {
    m_rgpointer[std::size_t(ipointer)] = m_rgpointer.back();
    m_rgpointer.pop_back();
  }
  return true;
}

void PointerSet::clear() {
  std::vector<const void*>().swap(m_rgpointer);
  std::vector<uint32_t>().swap(m_rgslot);
}

}  // namespace base
