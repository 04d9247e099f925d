#pragma once

#include "core/broadcasting/Publisher.h"
#include "core/debugging/Output.h"

namespace core {

// Calls `tell` with every listener that is registered now, except those that leave before their turn. An exception is
// logged in the name of `source`, and the next listener is called. The caller must keep the registry alive.
//
// Every change of every property comes through here. So all calls are inlined by force, and there is one exception
// handler for all listeners instead of one for each.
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
