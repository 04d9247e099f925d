#pragma once

#include <sys/types.h>

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/walker/Line.h"
#include "tools/walker/Script.h"

namespace walker {

// A walk of several players. Each client is a process of its own, and so is the stand-in. This is one more, which has a
// line to each and moves the clock of all. One of them acts at a time, so that a walk goes the same way every time.
class Together {
 public:
  // Starts the client of a player, from number 1, or the stand-in, number 0, after so many milliseconds of the walk. It
  // is told which of the steps to carry out, by their places, and at last "finish", or "tell" when something has failed
  // (Session::waitForTurn).
  using Start = std::function<pid_t(std::size_t number, const Line& line, double msPassed)>;

  // Takes the players' names out of the steps.
  Together(const std::vector<std::string>& rgstName, std::vector<Step>& rgstep, Start start);
  // Gives whether all went well.
  bool run();

 private:
  struct One {
    std::string stName;
    pid_t process = 0;  // none before it has started and after it has ended
    std::optional<Line> line;
    std::optional<double> msAsked;  // in the middle of a step, for so much time to pass
    bool fReady = false;            // in the middle of a step, for the others to come as far
    double msBehind = 0;
    bool fStopped = false;
    bool fAway = false;  // until a step names it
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
  std::vector<One> m_rgone;                       // the stand-in, and the players
  std::vector<std::vector<One*>> m_rgrgoneNamed;  // by each step
  double m_msPassed = 0;
  bool m_fFailed = false;
};

}  // namespace walker
