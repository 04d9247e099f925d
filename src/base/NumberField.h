#pragma once

#include <string_view>

#include "base/Callback.h"

namespace base {

// Access to a numeric property that was found by name, without looking it up again.
struct NumberField {
  Callback<double()> get;
  Callback<void(double)> set;

  explicit operator bool() const { return bool(get); }
};

// An object whose numeric properties can be found by name, for example by tweens.
class HasNumbers {
 public:
  // Empty for an unknown name.
  virtual NumberField number(std::string_view name) = 0;

 protected:
  ~HasNumbers() = default;
};

}  // namespace base
