/*
 * Passes log lines to one replaceable sink.
 */
#include "base/Log.h"

#include <cstdio>

namespace base {

namespace log_cpp {

void writeToStandardError(LogLevel, std::string_view, std::string_view line) {
  // A string_view needn't end with a null character, so the length is passed along.
  std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
}

LogSink sink = writeToStandardError;

}  // namespace log_cpp

void logLine(LogLevel level, std::string_view source, std::string_view line) {
  log_cpp::sink(level, source, line);
}

void setLogSink(LogSink sink) {
  // Null restores standard error, so logLine() can call the sink unchecked.
  log_cpp::sink = sink ? sink : log_cpp::writeToStandardError;
}

}  // namespace base
