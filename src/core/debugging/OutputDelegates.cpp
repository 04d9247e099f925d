#include "core/debugging/OutputDelegates.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <ctime>

#include "platform/clock/Clock.h"

namespace core {

void DefaultOutputDelegate::log(int32_t, const Source&, std::string_view message) {
  if (!fMuted) std::fprintf(stderr, "%.*s\n", int(message.size()), message.data());
}

FileOutputDelegate::FileOutputDelegate(std::string_view stFolder) : m_path(text(stFolder, "/log.txt")) {}

FileOutputDelegate::~FileOutputDelegate() {
  if (m_file >= 0) ::close(m_file);
}

void FileOutputDelegate::log(int32_t, const Source&, std::string_view message) {
  if (!m_fOpened) {
    m_fOpened = true;
    m_file = ::open(m_path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
    std::time_t seconds = std::time_t(platform::clock().date() / 1000);
    char stDate[64] = "";
    std::strftime(stDate, sizeof stDate, "%c", std::localtime(&seconds));
    write(text("Log started at ", stDate));
  }
  write(message);
}

void FileOutputDelegate::write(std::string_view line) {
  std::string bytes = text(line, '\n');
  bool fWritten = m_file >= 0 && ::write(m_file, bytes.data(), bytes.size()) == ssize_t(bytes.size());
  if (fWritten || m_fFailed) return;
  m_fFailed = true;
  std::fprintf(stderr, "FileOutputDelegate: cannot write %s: %s\n", m_path.c_str(), std::strerror(errno));
}

}  // namespace core
