#pragma once

#include <ctime>

namespace standin {

// Counts the processor time that the stand-in takes while one lives. A walk shares its thread with the stand-in, and
// leaves that time out of what it says of the client's frames.
class Busy {
 public:
  Busy() { msAll -= msOfThread(); }
  ~Busy() { msAll += msOfThread(); }
  Busy(const Busy&) = delete;

  inline static double msAll = 0;

 private:
  static double msOfThread() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
  }
};

}  // namespace standin
