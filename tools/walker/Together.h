#pragma once

#include <sys/types.h>

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/walker/Line.h"
#include "tools/walker/Script.h"

namespace walker {

// A walk of several players. Each client runs in a process of its own, and so does the stand-in. This class runs in one
// more, which is connected to all of them and controls their clocks. Only one of them acts at a time, so that a walk
// always runs in the same way.
class Together {
 public:
  // Starts a process: that of the stand-in for number 0, or that of a player's client from number 1. `msPassed` is the
  // walk's time so far. The process is told by index which steps to carry out, and at the end "finish", or "tell" if
  // something has failed (Session::waitForTurn).
  using Start = std::function<pid_t(std::size_t number, const Line& line, double msPassed)>;

  // Removes the players' names from the steps.
  Together(const std::vector<std::string>& rgstName, std::vector<Step>& rgstep, Start start);
  // Returns whether the walk has passed.
  bool run();

 private:
  struct One {
    std::string stName;
    pid_t process = 0;  // 0 while it isn't running
    std::optional<Line> line;
    std::optional<double> msAsked;  // in the middle of a step, it asks for so much time to pass
    bool fReady = false;            // in the middle of a step, it waits until the others have come as far
    double msBehind = 0;
    bool fStopped = false;
    bool fAway = false;  // not in the walk until a step names it
    bool fRuns() const { return process && !fStopped; }
  };

  void carryOut(std::size_t istep);
  void start(One& one);
  void act(const std::vector<One*>& rgone, const std::string& stWord);
  void frame(double ms);
  void giveTurn(One& one, const std::string& stWord);
  std::string ask(One& one, const std::string& stWord);
  std::string hear(One& one);
  void kill(One& one);

  std::vector<Step>& m_rgstep;
  const Start m_start;
  std::vector<One> m_rgone;                       // the stand-in, and then the players
  std::vector<std::vector<One*>> m_rgrgoneNamed;  // for each step, those whom it names
  double m_msPassed = 0;
  bool m_fFailed = false;
};

}  // namespace walker
