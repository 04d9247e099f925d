#pragma once

#include "core/broadcasting/Publisher.h"
#include "core/debugging/Output.h"

namespace core {

// Calls `tell` with every listener that is there now, but for those that leave before their turn. What one throws is
// written by `source`, and the walk goes on with the next. Whoever calls it keeps the registry.
//
// Every change of every property comes through here. So everything is inlined by force, and the walk has one guard for
// all listeners instead of one for each.
template <class By, class F>
[[gnu::always_inline]] inline void eachEntry(VectorIterateModify<Subentry>& rgsubentry, const By& source,
                                             std::string_view stWhat, F tell, int32_t level = Output::kError) {
  VectorIterateModify<Subentry>::Iterator walk(rgsubentry);
  do {
    Guard::run(
        source, stWhat,
        [&]() __attribute__((always_inline)) {
          while (const Subentry* entry = walk.next()) tell(*entry);
        },
        level);
  } while (walk.fHasNext());
}

}  // namespace core
