/*
 * Two receivers of finished lines, one for standard error and one for a log file that is opened at
 * the first line. The file is written without a buffer of its own, so no line waits for a flush.
 * Its failures go straight to standard error, since logging them through `Output` could lead back
 * here.
 */
#include "core/debugging/OutputDelegates.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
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
    // Set before opening, so a failed open isn't tried again.
    m_fOpened = true;
    m_file = ::open(m_path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
    // Kept now, because writing to descriptor -1 later sets a different errno.
    if (m_file < 0) m_errorOpening = errno;
    std::time_t seconds = std::time_t(platform::clock().date() / 1000);
    char stDate[64] = "";
    std::strftime(stDate, sizeof stDate, "%c", std::localtime(&seconds));
    write(text("Log started at ", stDate));
  }
  write(message);
}

void FileOutputDelegate::write(std::string_view line) {
  std::string bytes = text(line, '\n');
  ssize_t cbyte = ::write(m_file, bytes.data(), bytes.size());
  if (cbyte == ssize_t(bytes.size()) || std::exchange(m_fFailed, true)) return;
  // A partial write sets no errno, so the disk is taken to be full.
  int error = m_errorOpening ? m_errorOpening : cbyte < 0 ? errno : ENOSPC;
  std::fprintf(stderr, "FileOutputDelegate: cannot write %s: %s\n", m_path.c_str(), std::strerror(error));
}

}  // namespace core
