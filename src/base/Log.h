#pragma once

#include <string_view>

#include "base/Namespaces.h"

namespace base {

enum class LogLevel { Trace = 1, Error = 2, Warn = 3, Debug = 4, Info = 5 };

// Writes a log line for the lowest floors, which don't know the client's logger. `source` is the short name of the
// class, with which `line` begins. Until the logger is installed, lines go to standard error.
void logLine(LogLevel level, std::string_view source, std::string_view line);

using LogSink = void (*)(LogLevel level, std::string_view source, std::string_view line);
void setLogSink(LogSink sink);

}  // namespace base
