#pragma once

#include "core/debugging/Output.h"

namespace core {

// The end of a warning that `Guard` writes about an exception.
constexpr std::string_view kMarkCaught = " [caught]";

// Whether a line tells of a fault in the program: an error, or a caught exception that was logged at any level.
inline bool fFault(int32_t level, std::string_view message) {
  return level == Output::kError || message.ends_with(kMarkCaught);
}

// Writes each line to standard error.
class DefaultOutputDelegate : public IOutputDelegate {
 public:
  // Set by tests that read the log lines themselves.
  inline static bool fMuted = false;
  void log(int32_t level, const Source& source, std::string_view message) override;
};

// Writes each line to "log.txt" in a folder. The file is truncated at the first line and stays open; each line can be
// read as soon as `log` returns. If the disk refuses, that is reported once, on standard error.
class FileOutputDelegate : public IOutputDelegate {
 public:
  explicit FileOutputDelegate(std::string_view stFolder);
  ~FileOutputDelegate() override;
  void log(int32_t level, const Source& source, std::string_view message) override;

 private:
  void write(std::string_view line);

  std::string m_path;
  int m_file = -1, m_errorOpening = 0;
  bool m_fOpened = false;
  bool m_fFailed = false;
};

}  // namespace core
