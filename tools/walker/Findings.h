#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "core/debugging/Output.h"

namespace walker {

class Screen;

// Collects faults that fail a walk although no step checks for them: errors in the log, the stand-in's reports, and
// things that no screen may show. The walk goes on, so that one run reports all of them.
class Findings : public core::IOutputDelegate {
 public:
  void log(int32_t level, const core::Source& source, std::string_view message) override;
  void add(std::string_view stFinding);
  // A report of the stand-in is told before all else, since the client's errors mostly follow from it.
  void addReport(std::string_view stReport);
  void lookAt(const Screen& screen);

  // From now on, log lines and findings that contain this text don't fail the walk. If `fDue` is set, there must be at
  // least one.
  void announce(const std::string& stFragment, bool fDue) { m_rgannounced.push_back({stFragment, fDue}); }
  void missAnnounced();

  // The findings since the last call, each listed once.
  std::string takeNew();
  bool fAny() const { return !m_setstFound.empty(); }
  std::string stLastLines(std::size_t cline) const;

 private:
  bool fAnnounced(std::string_view st);
  void addTo(std::string& st, std::string_view stFinding);

  struct Announced {
    std::string stFragment;
    bool fDue;
  };
  std::vector<Announced> m_rgannounced;
  std::set<std::string> m_setstFound;
  std::string m_stNewReports, m_stNew;
  std::deque<std::string> m_rgstLine;
  std::set<std::string> m_settxnameSeen;
};

}  // namespace walker
