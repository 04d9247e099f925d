#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace core {

// The current call stack as text, for developers: a first line "Error: Stacktrace", then one line per frame, innermost
// first, each a tab, "at ", the function's name and "()". Functions without a symbol show as "unknown".
class HelperStackTrace {
 public:
  // Empty where no stack trace is available.
  static std::string getStacktTrace();
  // The function that called the one in which the trace was taken, or one `offset` frames further out.
  static std::string getCallerLocation(std::string_view stStackTrace = {}, int32_t offset = 0);
  // The trace without its first lines and without the "at " before each function.
  static std::string cleanup(std::string_view stStacktrace, int32_t clineToRemove = 0);
};

}  // namespace core
