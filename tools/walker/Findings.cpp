/*
 * Gathers the faults of a walk as text until `takeNew` fetches them. Faults from the log, from
 * screens and from reports all pass through `addTo`, which drops announced and repeated ones. An
 * announcement works only for what comes after it, and `missAnnounced` turns those still due into
 * findings. The latest log lines are kept separately for `stLastLines`.
 */
#include "tools/walker/Findings.h"

#include <algorithm>
#include <utility>

#include "core/debugging/OutputDelegates.h"
#include "standin/art/Paint.h"
#include "tools/walker/Screen.h"

namespace walker {

void Findings::log(int32_t level, const core::Source&, std::string_view message) {
  constexpr std::size_t kLinesKept = 200;
  // Lines that are no faults can fulfil an announcement too. This comes before routine lines are
  // dropped, so those count as well.
  core::fFault(level, message) ? add(message) : void(fAnnounced(message));
  // Trace lines about files and sounds are left out, since there are so many that none else would be kept.
  bool fRoutine = message.find("/i/") != message.npos || message.starts_with("Ksound:");
  if (level == core::Output::kTrace && fRoutine) return;
  std::string& stLine = m_rgstLine.emplace_back(message.substr(0, 240));
  std::ranges::replace(stLine, '\n', ' ');
  if (m_rgstLine.size() > kLinesKept) m_rgstLine.pop_front();
}

// Goes through all announcements even after a match, since one text can fulfil several. A
// fulfilled one is no longer due, but still excuses later faults.
bool Findings::fAnnounced(std::string_view st) {
  bool fFound = false;
  for (Announced& announced : m_rgannounced) {
    if (st.find(announced.stFragment) == st.npos) continue;
    announced.fDue = false;
    fFound = true;
  }
  return fFound;
}

void Findings::add(std::string_view stFinding) {
  addTo(m_stNew, stFinding);
}

void Findings::addReport(std::string_view stReport) {
  addTo(m_stNewReports, text("The stand-in: ", stReport));
}

void Findings::addTo(std::string& st, std::string_view stFinding) {
  // The order matters: an announced finding must not enter the set, or `fAny` would report a
  // failure.
  if (fAnnounced(stFinding) || !m_setstFound.emplace(stFinding).second) return;
  st += text("FAILED: ", stFinding.substr(0, 1500));
  if (!st.ends_with('\n')) st += '\n';
}

void Findings::lookAt(const Screen& screen) {
  for (const Thing& thing : screen.things()) {
    if (thing.kind == Thing::Text && thing.st.find("INVALID: ") != thing.st.npos) {
      add("A key has no text: " + thing.st);
    } else if (thing.kind == Thing::Text && thing.st.find("{0}") != thing.st.npos) {
      add("A text has no value for its gap: " + thing.st);
    } else if (thing.kind == Thing::Texture && m_settxnameSeen.insert(thing.st).second &&
               standin::fFallsBack(thing.st)) {
      add("A texture has no look, and shows a disc with its name: " + thing.st);
    }
  }
}

void Findings::missAnnounced() {
  for (const Announced& announced : m_rgannounced) {
    if (!announced.fDue) continue;
    // Goes around `addTo`, which would find the fragment in this very message and drop it as
    // announced.
    m_setstFound.insert(announced.stFragment);
    m_stNew += text("FAILED: The log never said what was expected: ", announced.stFragment, "\n");
  }
}

std::string Findings::takeNew() {
  return std::exchange(m_stNewReports, {}) + std::exchange(m_stNew, {});
}

std::string Findings::stLastLines(std::size_t cline) const {
  std::string result;
  // The smaller count keeps the unsigned subtraction from wrapping: with 3 lines kept and 10
  // wanted, it starts at 0.
  for (std::size_t i = m_rgstLine.size() - std::min(cline, m_rgstLine.size()); i < m_rgstLine.size(); ++i) {
    result += text("  ", m_rgstLine[i], "\n");
  }
  return result;
}

}  // namespace walker
