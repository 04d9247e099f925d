/*
 * Measures the processor time and allocations of frames, and sums them up in one line. For each
 * frame, `frameBegins` takes the starting values, `frameMade` adds the allocations, and
 * `frameEnds` adds the times, so they must be called in this order. `stFigures` changes nothing
 * and can be called before the first frame.
 */
#include "tools/walker/Meter.h"

#include <malloc.h>

#include <algorithm>
#include <cstdio>
#include <ctime>

#include "platform/glaze/Engine.h"
#include "standin/Busy.h"
#include "standin/web/Content.h"
#include "tools/benchmarks/Allocations.h"

namespace walker {

namespace meter_cpp {

double ms(clockid_t clock) {
  timespec time;
  clock_gettime(clock, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

double msOfClient(clockid_t clock) {
  return ms(clock) - standin::Busy::msAll;
}

}  // namespace meter_cpp

Meter::Meter() : m_msRealBegin(meter_cpp::ms(CLOCK_MONOTONIC)) {}

void Meter::frameBegins() {
  m_msThread = meter_cpp::msOfClient(CLOCK_THREAD_CPUTIME_ID);
  m_msProcess = meter_cpp::msOfClient(CLOCK_PROCESS_CPUTIME_ID);
  m_callocation = callocation();
}

void Meter::frameMade() {
  m_callocationAll += callocation() - m_callocation;
}

void Meter::frameEnds() {
  m_rgms.push_back(meter_cpp::msOfClient(CLOCK_THREAD_CPUTIME_ID) - m_msThread);
  m_msProcessAll += meter_cpp::msOfClient(CLOCK_PROCESS_CPUTIME_ID) - m_msProcess;
}

std::string Meter::stFigures(glaze::Engine* engine) const {
  char st[300] = "";
  // Stays 0 without frames. Then nothing is divided by their number, and the memory figures start
  // the line.
  int cch = 0;
  if (!m_rgms.empty()) {
    std::vector<double> rgms = m_rgms;
    std::ranges::sort(rgms);
    double cframe = double(rgms.size());
    // Cores are worked out for 60 frames a second: 5 ms of the process for each frame make 5 * 60
    // / 1000 = 0.3.
    cch = std::snprintf(st, sizeof st,
                        "%.0f frames in %.0f ms; own thread %.2f ms (median), %.1f (longest); %.2f cores at 60 a "
                        "second; %.1f allocations a frame; ",
                        cframe, meter_cpp::ms(CLOCK_MONOTONIC) - m_msRealBegin, rgms[rgms.size() / 2], rgms.back(),
                        m_msProcessAll / cframe * 60 / 1000, double(m_callocationAll) / cframe);
  }
  // Large blocks that malloc maps directly are counted apart in `hblkhd`, so both numbers are
  // needed.
  struct mallinfo2 heap = mallinfo2();
  // Under the sanitizers, which have a heap of their own, this is meaningless.
  double cbyteHeap = std::max(double(heap.uordblks + heap.hblkhd) - double(standin::cbyteOfContent()), 0.);
  std::snprintf(st + cch, sizeof st - std::size_t(cch), "heap %.1f MB; %d textures in %.1f MB", cbyteHeap / 1e6,
                engine ? engine->gpu().ctexture() : 0, engine ? double(engine->gpu().cbyte()) / 1e6 : 0);
  return st;
}

}  // namespace walker
