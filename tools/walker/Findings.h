#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "core/debugging/Output.h"

namespace walker {

class Screen;

// What fails a walk although no step asked for it: errors in the log, the stand-in's reports, and what no screen may
// show. The walk goes on, so that one run tells of them all.
class Findings : public core::IOutputDelegate {
 public:
  void log(int32_t level, const core::Source& source, std::string_view message) override;
  void add(std::string_view stFinding);
  void lookAt(const Screen& screen);

  // From now on a line or finding with this in it fails nothing. One that is due must come.
  void announce(const std::string& stFragment, bool fDue) { m_rgannounced.push_back({stFragment, fDue}); }
  void missAnnounced();

  // Those that are new since the last call, each once.
  std::string takeNew();
  bool fAny() const { return !m_setstFound.empty(); }
  std::string stLastLines(std::size_t cline) const;

 private:
  bool fAnnounced(std::string_view st);

  struct Announced {
    std::string stFragment;
    bool fDue;
  };
  std::vector<Announced> m_rgannounced;
  std::set<std::string> m_setstFound;
  std::string m_stNew;
  std::deque<std::string> m_rgstLine;
  std::set<std::string> m_settxnameSeen;
};

}  // namespace walker
