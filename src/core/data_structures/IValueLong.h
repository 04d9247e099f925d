#pragma once

#include "base/Object.h"
#include "core/data_structures/Long.h"

namespace core {

// An id that stands for a Long of the servers. There is one object a value, so ids are compared by identity.
class IValueLong : public virtual Object {
 public:
  virtual Long v() const = 0;
};

}  // namespace core
