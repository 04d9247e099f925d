#pragma once

#include "games/daily_fantasy/model/Draft.h"

namespace core {
class PRandom;
}

namespace daily_fantasy {

// What each strategy of a sport is called; none for a sport without any.
std::vector<FString> rgstLineupManagerOption(const KSport* ksport);

// Fills the open slots of line-ups with athletes drawn from the best paid who fit, and keeps enough aside for the
// cheapest of the other slots. It never replaces anybody and never goes over the cap; it may leave slots open.
// One serves any number of line-ups of the same slots.
class AutoDraft {
 public:
  AutoDraft(const KSport* ksport, const std::vector<std::string>& rgstDraftPosition, const Roster& roster);

  void run(Draft& draft, int32_t istrategy, PRandom& random) const;

 private:
  class Run;

  // How freely an athlete is picked: the first kind that has enough of them is taken.
  enum class Standing { Sure, Scoring, Healthy, Any };
  struct Candidate {
    RosterData* athlete;
    int32_t salary;
    int32_t iroster;
    Standing standing;
  };
  // All slots of one position.
  struct Group {
    std::string stPosition;
    std::vector<int32_t> rgislot;
    std::vector<Candidate> rgcandidate;  // the dearest first
  };

  const KSport* m_ksport;
  const Roster m_roster;
  std::vector<Group> m_rggroup;
  std::vector<int32_t> m_rgigroupOfSlot;
};

}  // namespace daily_fantasy
