#pragma once

#include <string>

namespace testing {

// While it lives, the client's log lines are kept here and not printed. Expected complaints are asked for with `took`;
// errors that no test asked for fail it.
class Log {
 public:
  Log();
  ~Log();

  // Whether a line holds this text; the first such line is taken out.
  bool took(const std::string& fragment);
  std::string all() const;
  static bool fListening();

 private:
  struct Lines;
  Lines* m_lines;
};

}  // namespace testing
