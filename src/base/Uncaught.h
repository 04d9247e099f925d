#pragma once

#include <string>

#include "base/Callback.h"

namespace base {

// What a listener of frames, touches, the window or the network throws has nobody above it who could catch it. It goes
// to one reporter, and the program goes on with the next listener. Until the start-up installs its own reporter, and
// after an empty one, it is an error in the log. What the reporter throws is dropped.
void setUncaughtReporter(const Callback<void(const std::string& message)>& reporter);

// Within a handler: hands the present exception to the reporter.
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
