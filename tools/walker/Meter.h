#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace glaze {
class Engine;
}

namespace walker {

// What frames cost, in the processor's time: other work on the machine changes that little. The stand-in runs in the
// same process and on the same thread: its answers and the files that it keeps are left out, but not what else it
// holds.
class Meter {
 public:
  Meter();

  void frameBegins();
  // The client has made its frame; what follows until its end is handed over by other threads.
  void frameMade();
  void frameEnds();

  // One line: the frames since it was made, and the memory now.
  std::string stFigures(glaze::Engine* engine) const;

 private:
  double m_msRealBegin, m_msThread = 0, m_msProcess = 0, m_msProcessAll = 0;
  int64_t m_callocation = 0, m_callocationAll = 0;
  std::vector<double> m_rgms;
};

}  // namespace walker
