#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace glaze {
class Engine;
}

namespace walker {

// Measures frames in processor time, which other work on the machine hardly changes. The stand-in runs on the same
// thread. The time for its answers and the memory of its files are left out, but not its other memory.
class Meter {
 public:
  Meter();

  void frameBegins();
  // Called when the client has made its frame. Until the frame ends, results of other threads are handled.
  void frameMade();
  void frameEnds();

  // A line with the figures of all frames since this was made, and of the present memory.
  std::string stFigures(glaze::Engine* engine) const;

 private:
  double m_msRealBegin, m_msThread = 0, m_msProcess = 0, m_msProcessAll = 0;
  int64_t m_callocation = 0, m_callocationAll = 0;
  std::vector<double> m_rgms;
};

}  // namespace walker
