#pragma once

#include "games/daily_fantasy/model/Draft.h"

namespace core {
class PRandom;
}

namespace daily_fantasy {

// The names of a sport's strategies; empty for a sport without any.
std::vector<FString> rgstLineupManagerOption(const KSport* ksport);

// Fills the open slots of line-ups. Athletes are drawn by chance from the best paid who fit, and enough salary is kept
// for the cheapest athletes of the other slots. Nobody is replaced, and the salary cap is never exceeded; slots may
// stay open. One instance serves any number of line-ups with the same slots.
class AutoDraft {
 public:
  AutoDraft(const KSport* ksport, const std::vector<std::string>& rgstDraftPosition, const Roster& roster);

  void run(Draft& draft, int32_t istrategy, PRandom& random) const;

 private:
  class Run;

  // How certain an athlete is to play and score. The first level that has enough athletes is drawn from.
  enum class Standing { Sure, Scoring, Healthy, Any };
  struct Candidate {
    RosterData* athlete;
    int32_t salary;
    int32_t iroster;
    Standing standing;
  };
  // All slots of one position, and who may take them.
  struct Group {
    std::string stPosition;
    std::vector<int32_t> rgislot;
    std::vector<Candidate> rgcandidate;  // the most expensive first
  };

  const KSport* m_ksport;
  const Roster m_roster;
  std::vector<Group> m_rggroup;
  std::vector<int32_t> m_rgigroupOfSlot;
};

}  // namespace daily_fantasy
