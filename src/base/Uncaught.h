#pragma once

#include <string>

#include "base/Callback.h"

namespace base {

// Sets the function that gets exceptions from listeners of frames, touches, the window or the network, for which nobody
// else could catch them. The program then continues with the next listener. Without a reporter, exceptions are logged
// as errors. An exception from the reporter itself is ignored.
void setUncaughtReporter(const Callback<void(const std::string& message)>& reporter);

// To be called in a catch block: passes the current exception to the reporter.
void reportUncaught() noexcept;

template <class F>
void runReporting(F&& call) {
  try {
    call();
  } catch (...) {
    reportUncaught();
  }
}

}  // namespace base
