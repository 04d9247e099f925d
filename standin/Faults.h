#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "standin/World.h"

namespace standin {

// A fault that a server commits on purpose, for tests. It is written "what [nth] how". "what" is the request: the name
// of a message type without its "kTagMessage", a path of the web server, or "any". "nth" is which one of these
// requests; without it, all are meant. "how" is one of these:
//
//   refuse        closes the connection instead of accepting it; on the web, answers with status 500
//   drop          closes the connection instead of answering
//   silent        says nothing more on that connection
//   skip          leaves this one answer out
//   twice         answers twice
//   late:500      holds this answer back for so many milliseconds; on the game server all later ones of that connection
//                 too
//   error:3       answers with this result code
//   server        answers that the player belongs on another server, and names this one
//   malformed:short, malformed:cut, malformed:type
//                 an empty frame, a message without its end, a message with a field of a type that there isn't
struct Fault {
  enum How { Refuse, Drop, Silent, Skip, Twice, Late, Error, Server, Malformed } how;
  int32_t value = 0;
  std::string stDetail;

  // True if the fault comes instead of what was requested. The other faults only spoil the answer: the request is
  // carried out.
  bool fInstead() const { return how == Refuse || how == Error || how == Server; }
};

class Faults {
 public:
  // Reads faults. Throws for a text that it doesn't understand.
  explicit Faults(const std::vector<std::string>& rgst = {});
  void add(std::string_view st);

  // Counts a request, and returns the fault that it is due, if any.
  std::optional<Fault> next(std::string_view what);
  // The faults whose request hasn't come, as they were written.
  std::vector<std::string> rgstUnused() const;

 private:
  struct Planned {
    std::string st, what;
    int32_t nth = 0;  // which request gets the fault; 0 for every one
    Fault fault;
    int32_t cseen = 0;
  };
  std::vector<Planned> m_rgplanned;
};

}  // namespace standin
