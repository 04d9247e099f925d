#pragma once

#include <string>
#include <utility>

namespace walker {

// One end of a line between two processes. What is said arrives as a whole, and in its order.
class Line {
 public:
  static std::pair<Line, Line> makePair();
  Line(Line&& other) noexcept : m_descriptor(std::exchange(other.m_descriptor, -1)) {}
  Line& operator=(Line&& other) noexcept { return std::swap(m_descriptor, other.m_descriptor), *this; }
  ~Line() { close(); }
  void close();

  int descriptor() const { return m_descriptor; }
  void say(const std::string& st) const;
  // Waits until something is said. Gives nothing once nobody is at the other end.
  std::string hear() const;

 private:
  explicit Line(int descriptor) : m_descriptor(descriptor) {}
  int m_descriptor;
};

}  // namespace walker
