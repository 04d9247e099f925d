#pragma once

#include <cstdint>
#include <vector>

#include "base/Namespaces.h"

namespace base {

// A set of addresses with constant look-up time. It keeps nothing alive, and allocates nothing while it is empty. Small
// sets are searched linearly.
class PointerSet {
 public:
  // Returns false if the set had it already.
  bool add(const void* pointer);
  bool remove(const void* pointer);
  bool contains(const void* pointer) const;
  bool fEmpty() const { return m_rgpointer.empty(); }
  uint32_t length() const { return uint32_t(m_rgpointer.size()); }
  // Any element. For clearing the set one by one, while others may remove elements, too.
  void* any() const { return const_cast<void*>(m_rgpointer.back()); }
  void clear();

 private:
  uint32_t slot(const void* pointer) const;
  void rebuild();
  int32_t indexOf(const void* pointer) const;

  std::vector<const void*> m_rgpointer;
  // A hash table with open addressing: each slot has an index in m_rgpointer + 1, or 0. Empty for a small set.
  std::vector<uint32_t> m_rgslot;
};

}  // namespace base
