#include "tools/walker/Together.h"

#include <sys/wait.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "tools/walker/Walk.h"

namespace walker {

Together::Together(const std::vector<std::string>& rgstName, std::vector<Step>& rgstep, Start start)
    : m_rgstep(rgstep), m_start(std::move(start)), m_rgone(1 + rgstName.size()) {
  for (std::size_t i = 0; i < rgstName.size(); ++i) m_rgone[i + 1].stName = rgstName[i];
  for (Step& step : rgstep) {
    std::vector<One*>& rgone = m_rgrgoneNamed.emplace_back();
    auto fNamed = [&](const One& one) { return step.fTake(one.stName); };
    // Each search begins again at the front, since a step may name the players in any order. The
    // pointers stay valid because m_rgone keeps its size.
    for (auto one = m_rgone.begin(); (one = std::ranges::find_if(m_rgone, fNamed)) != m_rgone.end();)
      rgone.push_back(&*one);
  }
}

bool Together::run() {
  start(m_rgone[0]);
  for (std::size_t istep = 0; istep < m_rgstep.size() && !m_fFailed; ++istep) carryOut(istep);
  // The stand-in ends last.
  for (auto one = m_rgone.rbegin(); one != m_rgone.rend(); ++one) {
    if (one->fRuns()) act({&*one}, m_fFailed ? "tell" : "finish");
  }
  // Stopped processes weren't told to finish, so they are ended here.
  for (One& one : m_rgone) kill(one);
  return !m_fFailed;
}

void Together::carryOut(std::size_t istep) {
  Step step = m_rgstep[istep];
  Walk::stWhere = text(step.stPlace, ": ", step.stLine);
  bool fForStandIn = std::ranges::count(std::array{"set", "fault", "allow", "date"}, step.peek().st);
  std::vector<One*> rgone = m_rgrgoneNamed[istep];
  if (rgone.empty()) {
    for (One& one : m_rgone) {
      if (fForStandIn ? one.fRuns() : !one.fAway && &one != &m_rgone[0]) rgone.push_back(&one);
    }
    // Whoever starts later has the same date.
    if (Step date = step; date.fTake("date")) m_msPassed += Walk::takeDateChange(date);
  }

  bool fKill = step.fTake("kill"), fStop = !fKill && step.fTake("stop");
  for (One* one : rgone) {
    if (fKill) kill(*one);
    one->fStopped = fStop;
    one->fAway = fKill || fStop;
    if (!one->fAway && !one->process) start(*one);
  }
  if (!fKill && !fStop) act(rgone, text(istep));
}

void Together::start(One& one) {
  auto [ours, theirs] = Line::makePair();
  one.process = m_start(std::size_t(&one - &m_rgone[0]), theirs, m_msPassed);
  one.line.emplace(std::move(ours));
  theirs.close();
  one.msBehind = 0;
  std::string stServers = hear(one);
  if (&one == &m_rgone[0]) setenv("CORVELLA_SERVERS", stServers.c_str(), 1);
}

// Lets some of them carry out an instruction, until all are done. Each may ask for time to pass; the shortest time is
// let pass first.
void Together::act(const std::vector<One*>& rgone, const std::string& stWord) {
  for (One* one : rgone) giveTurn(*one, stWord);
  auto fWaits = [](const One& one) { return one.msAsked.has_value(); };
  while (std::ranges::any_of(m_rgone, [&](const One& one) { return one.fReady || fWaits(one); })) {
    bool fAllReady = std::ranges::none_of(m_rgone, fWaits);
    double ms = HUGE_VAL;
    for (One& one : m_rgone) ms = std::min(ms, one.msAsked.value_or(ms));
    if (!fAllReady) frame(ms);
    for (One& one : m_rgone) {
      // If one asks for 50 ms and another for 20, 20 pass, the second goes on, and the first has
      // 30 left.
      if (fAllReady ? one.fReady : one.msAsked && (*one.msAsked -= ms) <= 0) giveTurn(one, "go");
    }
  }
}

void Together::frame(double ms) {
  m_msPassed += ms;
  for (One& one : m_rgone) {
    // A stopped process isn't asked, but its time adds up and is handed over in one frame when it
    // runs again.
    one.msBehind += ms;
    if (one.fRuns()) ask(one, text("frame ", std::exchange(one.msBehind, 0)));
  }
  // What one does may give another something to do, so the rounds go on until nobody answers
  // "more".
  for (bool fMore = true; std::exchange(fMore, false);) {
    for (One& one : m_rgone) fMore |= one.fRuns() && ask(one, "settle") == "more";
  }
}

void Together::giveTurn(One& one, const std::string& stWord) {
  std::string st = ask(one, stWord);
  while (st.starts_with("balance")) st = ask(one, ask(m_rgone[0], st));
  one.fReady = st == "ready";
  Step answer("", st);
  one.msAsked = answer.fTake("frame") ? std::optional(answer.takeNumber()) : std::nullopt;
}

std::string Together::ask(One& one, const std::string& stWord) {
  if (!one.process) return {};
  one.line->say(stWord);
  return hear(one);
}

std::string Together::hear(One& one) {
  std::string st = one.line->hear();
  if (!st.empty()) return st;
  // An empty message means that the process has ended. kill() doesn't come through here, so a
  // killed player isn't a failure.
  int status = 0;
  waitpid(one.process, &status, 0);
  if (WIFSIGNALED(status)) std::printf("FAILED: %s: %s\n", one.stName.c_str(), strsignal(WTERMSIG(status)));
  m_fFailed |= status != 0;
  one.process = 0;
  one.fAway = true;
  one.msAsked.reset();
  one.fReady = false;
  return {};
}

void Together::kill(One& one) {
  if (!one.process) return;
  ::kill(one.process, SIGKILL);
  waitpid(std::exchange(one.process, 0), nullptr, 0);
}

}  // namespace walker
