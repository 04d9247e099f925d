#pragma once

#include <string>

namespace testing {

// A guard: while it lives, the client's log lines are kept here and not printed. A test removes the errors that it
// expects by `took`; any other error fails it.
class Log {
 public:
  Log();
  ~Log();

  // Whether a line contains this text. The first such line is removed.
  bool took(const std::string& fragment);
  std::string all() const;
  static bool fListening();

 private:
  struct Lines;
  Lines* m_lines;
};

}  // namespace testing
