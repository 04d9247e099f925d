#pragma once

#include "core/display_strings/FString.h"

namespace core {

// Whatever has a name that the player sees: rows of tables as well as shared objects. Drop-down lists and radio buttons
// label their values with it.
class HasNameUI {
 public:
  virtual FString nameUI() const = 0;

 protected:
  ~HasNameUI() = default;
};

}  // namespace core
