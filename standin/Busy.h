#pragma once

#include <ctime>

namespace standin {

// Measures the processor time that the stand-in takes, for as long as an instance lives. A walk runs the stand-in on
// the client's thread, and subtracts this time from that of the client's frames.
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
