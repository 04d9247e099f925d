#pragma once

#include <string_view>

#include "base/Namespaces.h"

namespace base {

enum class LogLevel { Trace = 1, Error = 2, Warn = 3, Debug = 4, Info = 5 };

// How the device layer and the object model report, which know nothing of the client's logger. `source` is the short
// name of the reporting class and `line` begins with it. Until the logger installs itself, lines go to standard error.
void logLine(LogLevel level, std::string_view source, std::string_view line);

using LogSink = void (*)(LogLevel level, std::string_view source, std::string_view line);
void setLogSink(LogSink sink);

}  // namespace base
