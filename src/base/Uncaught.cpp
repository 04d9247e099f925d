#include "base/Uncaught.h"

#include <exception>

#include "base/Log.h"

namespace base {
namespace uncaught_cpp {

Callback<void(const std::string&)>& reporter() {
  static auto* reporter = new Callback<void(const std::string&)>;  // never freed: objects may outlive main()
  return *reporter;
}

std::string presentMessage() {
  try {
    throw;
  } catch (const std::exception& exception) {
    return exception.what();
  } catch (...) {
    return "an exception of unknown type";
  }
}

}  // namespace uncaught_cpp

void setUncaughtReporter(const Callback<void(const std::string&)>& reporter) {
  uncaught_cpp::reporter() = reporter;
}

void reportUncaught() noexcept {
  // An error while the reporter shows its panel must not open another one.
  static bool fReporting = false;
  bool fNested = std::exchange(fReporting, true);
  try {
    std::string message = uncaught_cpp::presentMessage();
    auto reporter = uncaught_cpp::reporter();
    if (reporter && !reporter.fGone() && !fNested) {
      reporter(message);
    } else {
      logLine(LogLevel::Error, "Uncaught", "Uncaught: " + message);
    }
  } catch (...) {
  }
  fReporting = fNested;
}

}  // namespace base
