#pragma once

#include <string_view>

#include "base/Callback.h"

namespace base {

// A number of an object that was found by its name: read and written from then on without looking.
struct NumberField {
  Callback<double()> get;
  Callback<void(double)> set;

  explicit operator bool() const { return bool(get); }
};

// An object whose numbers can be moved by name.
class HasNumbers {
 public:
  // Empty for a name that it doesn't know.
  virtual NumberField number(std::string_view name) = 0;

 protected:
  ~HasNumbers() = default;
};

}  // namespace base
