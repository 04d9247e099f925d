#include "tools/walker/Line.h"

#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "base/Error.h"

namespace walker {

using namespace base;

std::pair<Line, Line> Line::makePair() {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) < 0) throw Error("No line: ", std::strerror(errno));
  return {Line(ends[0]), Line(ends[1])};
}

void Line::close() {
  if (m_descriptor >= 0) ::close(std::exchange(m_descriptor, -1));
}

// Errors are ignored: if the other process has ended, the next `hear` notices that.
void Line::say(const std::string& st) const {
  (void)!send(m_descriptor, st.data(), st.size(), MSG_NOSIGNAL);
}

std::string Line::hear() const {
  std::string st(1000, '\0');
  st.resize(std::size_t(std::max<ssize_t>(recv(m_descriptor, st.data(), st.size(), 0), 0)));
  return st;
}

}  // namespace walker
