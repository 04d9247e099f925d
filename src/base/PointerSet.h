#pragma once

#include <cstdint>
#include <vector>

#include "base/Namespaces.h"

namespace base {

// A set of addresses. Says in constant time whether it holds one, and keeps nothing alive. Allocates nothing while it
// is empty; small sets are searched from end to end.
class PointerSet {
 public:
  // False when the set held it already.
  bool add(const void* pointer);
  bool remove(const void* pointer);
  bool contains(const void* pointer) const;
  bool fEmpty() const { return m_rgpointer.empty(); }
  uint32_t length() const { return uint32_t(m_rgpointer.size()); }
  // Any one of them: for emptying the set one by one while others take theirs out as well.
  void* any() const { return const_cast<void*>(m_rgpointer.back()); }
  void clear();

 private:
  uint32_t slot(const void* pointer) const;
  void rebuild();
  int32_t indexOf(const void* pointer) const;

  std::vector<const void*> m_rgpointer;
  std::vector<uint32_t> m_rgslot;  // open addressing: position in m_rgpointer + 1, or 0; none while the set is small
};

}  // namespace base
