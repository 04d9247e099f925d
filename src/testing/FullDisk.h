#pragma once

#include <sys/resource.h>

#include <csignal>

namespace testing {

// A guard: while it lives, the process can't write more than so many bytes to a file, as if the disk were full. Nothing
// is printed meanwhile, since the test's own output may go to a file.
class FullDisk {
 public:
  explicit FullDisk(rlim_t cbyte = 0) : m_signalBefore(std::signal(SIGXFSZ, SIG_IGN)) {
    getrlimit(RLIMIT_FSIZE, &m_limitBefore);
    rlimit limit = {cbyte, m_limitBefore.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &m_limitBefore);
    std::signal(SIGXFSZ, m_signalBefore);
  }
  FullDisk(const FullDisk&) = delete;

 private:
  rlimit m_limitBefore;
  void (*m_signalBefore)(int);
};

}  // namespace testing
