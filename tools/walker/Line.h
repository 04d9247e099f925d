#pragma once

#include <string>
#include <utility>

namespace walker {

// One end of a connection between two processes. Messages arrive whole, and in order.
class Line {
 public:
  static std::pair<Line, Line> makePair();
  Line(Line&& other) noexcept : m_descriptor(std::exchange(other.m_descriptor, -1)) {}
  Line& operator=(Line&& other) noexcept { return std::swap(m_descriptor, other.m_descriptor), *this; }
  ~Line() { close(); }
  void close();

  int descriptor() const { return m_descriptor; }
  void say(const std::string& st) const;
  // Waits for a message. Returns an empty text when the other end is closed.
  std::string hear() const;

 private:
  explicit Line(int descriptor) : m_descriptor(descriptor) {}
  int m_descriptor;
};

}  // namespace walker
