#pragma once

#include "base/Object.h"
#include "core/data_structures/Long.h"

namespace core {

// The base of ids that are a `Long` on the servers. There is one object for each value, so ids are compared by
// identity.
class IValueLong : public virtual Object {
 public:
  virtual Long v() const = 0;
};

}  // namespace core
