/*
 * Fills the open slots of a line-up in up to three steps: pitchers, a few stars, then the other
 * slots at an even share of the money. The constructor sorts the roster once into groups, one for
 * each distinct slot position, which later stay unchanged, while a Run holds the state of one
 * filling and writes the picks into the draft. Each step sets a price limit from the salary left,
 * less the least that the other groups need, and selectAthletes draws by chance below it. The
 * order of the steps matters, as each one spends what the one before has left.
 */
#include "games/daily_fantasy/model/AutoDraft.h"

#include <algorithm>

#include "core/helpers/PRandom.h"

namespace daily_fantasy {

namespace autoDraft_cpp {

// The first steps of a strategy, after which the other slots are filled evenly. A limit of 0 omits the step.
struct Strategy {
  const KSport* ksport;
  int32_t limitPitcher;
  int32_t limitStar, stepStar;  // for the first of two stars, and how much less for the second
};
// The order within a sport matters: istrategy and the option texts count by it, and the first
// baseball row is also the fallback in run. Append new rows after the others of their sport.
constexpr Strategy kStrategies[] = {
    {&KSport::ProFootball},
    {&KSport::ProFootball, 0, 9500, 1000},
    {&KSport::ProBasketball},
    {&KSport::ProBasketball, 0, 10'000},
    {&KSport::ProBaseball, 8000},
    {&KSport::ProBaseball, 10'000},
    {&KSport::ProBaseball, 6000, 6000},
};

constexpr std::size_t kStars = 2;
// An athlete is drawn from this many of the most expensive ones, whose salaries are no further apart than this.
constexpr std::size_t kShortList = 5;
constexpr int32_t kSalarySpread = 1000;

// Keeps the order of the table, so that an index means the same strategy to
// rgstLineupManagerOption and to run. A sport without rows gives an empty list.
std::vector<Strategy> strategiesOf(const KSport* ksport) {
  std::vector<Strategy> strategies;
  for (const Strategy& strategy : kStrategies) {
    if (strategy.ksport == ksport) strategies.push_back(strategy);
  }
  return strategies;
}

}  // namespace autoDraft_cpp

// Text i + 1 belongs to strategy i, so the three baseball rows ask for keys that end in q1, q2 and
// q3. Another row in the table needs a text with the next number.
std::vector<FString> rgstLineupManagerOption(const KSport* ksport) {
  std::vector<FString> rgst(autoDraft_cpp::strategiesOf(ksport).size());
  for (std::size_t i = 0; i < rgst.size(); ++i) {
    rgst[i] = DFSCommon::st(text("lineupeditor.", lowerCase(ksport->toString()), "_manager_q", i + 1));
  }
  return rgst;
}

// The state of filling one draft. It holds references to the AutoDraft, the draft and the random
// generator, so all three must outlive it.
class AutoDraft::Run {
 public:
  Run(const AutoDraft& autoDraft, Draft& draft, PRandom& random);

  std::vector<int32_t> rgiOpen(const Group& group) const;
  // Picks the pitchers. Returns false if there is no money for them.
  bool autoDraftPitchers(const Group& pitchers, int32_t limit);
  void autoDraftTopAthletes(std::vector<int32_t> rgislot, int32_t limit, int32_t step);
  void autoDraftRemainingSlotsEvenly();

 private:
  const Group& groupOf(int32_t islot) const { return m_auto.m_rggroup[m_auto.m_rgigroupOfSlot[islot]]; }
  // How much all slots of a group may cost together.
  int64_t room(const Group& group) const {
    // Zero or less means that the cheapest athletes of the other groups already take all the
    // money. With 20'000 left and 12'000 needed elsewhere, this group has 8000 for its open slots
    // together.
    return m_draft.cSalaryRemaining() - minSalaryNeededForUndraftedSlotsExcept(group);
  }
  int64_t minSalaryNeededForUndraftedSlotsExcept(const Group& groupExcluded) const;
  std::vector<const Candidate*> cheapest(const Group& group, std::size_t count) const;
  std::vector<const Candidate*> shortList(const Group& group, int64_t limit, Standing standing) const;
  std::vector<const Candidate*> selectAthletes(int64_t limit, std::size_t count, const Group& group);
  void fill(int32_t islot, const Candidate& candidate);

  const AutoDraft& m_auto;
  Draft& m_draft;
  PRandom& m_random;
  std::vector<char> m_rgfDrafted;  // in the order of the roster
};

AutoDraft::Run::Run(const AutoDraft& autoDraft, Draft& draft, PRandom& random)
    : m_auto(autoDraft), m_draft(draft), m_random(random), m_rgfDrafted(autoDraft.m_roster.size()) {
  // An empty draft leaves all flags at zero, which saves searching the slots for each row of the
  // roster.
  if (draft.cSlotsFilled() == 0) return;
  // slotOf compares athletes and not rows, so every row of an athlete who is already in the draft
  // is marked.
  for (std::size_t i = 0; i < m_rgfDrafted.size(); ++i) m_rgfDrafted[i] = draft.slotOf(*autoDraft.m_roster[i]) >= 0;
}

std::vector<int32_t> AutoDraft::Run::rgiOpen(const Group& group) const {
  std::vector<int32_t> rgislot = group.rgislot;
  std::erase_if(rgislot, [&](int32_t islot) { return bool(m_draft.slots[islot]); });
  return rgislot;
}

// Each pitcher may cost an equal part of the room, but no more than the limit: 15'000 for two open
// slots gives 7500 each, even if the limit is 8000. Fewer pitchers than slots may be found; the
// slots left over are tried again by autoDraftRemainingSlotsEvenly.
bool AutoDraft::Run::autoDraftPitchers(const Group& pitchers, int32_t limit) {
  std::vector<int32_t> rgislot = rgiOpen(pitchers);
  if (rgislot.empty()) return true;
  int64_t salary = room(pitchers);
  if (salary <= 0) return false;
  auto islot = rgislot.begin();
  for (auto* candidate :
       selectAthletes(std::min<int64_t>(salary / std::ssize(rgislot), limit), rgislot.size(), pitchers)) {
    // The iterator can't pass the end, because selectAthletes returns no more athletes than the
    // count it is given.
    fill(*islot++, *candidate);
  }
  return true;
}

// Takes the slots by value, because it shuffles them and keeps only the first kStars, so that
// chance decides which positions get a star.
void AutoDraft::Run::autoDraftTopAthletes(std::vector<int32_t> rgislot, int32_t limit, int32_t step) {
  shuffle(rgislot, &m_random);
  rgislot.resize(std::min(rgislot.size(), autoDraft_cpp::kStars));
  for (int32_t islot : rgislot) {
    // Worked out anew for each star, since the one before has reduced the salary that remains.
    int64_t salary = room(groupOf(islot));
    if (salary <= 0) return;
    for (const Candidate* candidate : selectAthletes(std::min<int64_t>(salary, limit), 1, groupOf(islot))) {
      fill(islot, *candidate);
      // Lowered only after a pick: with 9500 and a step of 1000, the second star may cost 8500,
      // but still 9500 if nobody was found for the first slot.
      limit -= step;
    }
  }
}

// The even share is worked out again for each slot, so money that one pick saves goes to the later
// ones: 30'000 for four slots gives 7500, and after a pick for 7000 the next share is 23'000 / 3 =
// 7666.
void AutoDraft::Run::autoDraftRemainingSlotsEvenly() {
  std::vector<int32_t> rgislot = m_draft.rgiUndraftedSlotIndex();
  int64_t cslotLeft = std::ssize(rgislot);
  for (int32_t islot : rgislot) {
    const Group& group = groupOf(islot);
    // Neither divisor can be zero: cslotLeft is at least 1 inside the loop, and the group still
    // counts this slot as open. The count goes down even if a slot stays open.
    int64_t target = std::min(m_draft.cSalaryRemaining() / cslotLeft--, room(group) / std::ssize(rgiOpen(group)));
    // If the share is below the cheapest athlete left, it is raised to his salary, as otherwise
    // the slot would have no candidate at all.
    for (const Candidate* candidate : cheapest(group, 1)) target = std::max<int64_t>(target, candidate->salary);
    for (const Candidate* candidate : selectAthletes(target, 1, group)) {
      // Needed because of the raised target, which may be more than the money left. The slot then
      // stays open.
      if (candidate->salary <= m_draft.cSalaryRemaining()) fill(islot, *candidate);
    }
  }
}

// The least that the slots of other groups will cost. An athlete who is the cheapest for two positions is counted once,
// and nobody replaces him.
int64_t AutoDraft::Run::minSalaryNeededForUndraftedSlotsExcept(const Group& groupExcluded) const {
  int64_t salary = 0;
  std::vector<int32_t> rgiCounted;
  for (const Group& group : m_auto.m_rggroup) {
    // Compares addresses, so the caller must pass an element of m_rggroup and not a copy.
    if (&group == &groupExcluded) continue;
    for (const Candidate* candidate : cheapest(group, rgiOpen(group).size())) {
      if (std::ranges::count(rgiCounted, candidate->iroster) > 0) continue;
      rgiCounted.push_back(candidate->iroster);
      salary += candidate->salary;
    }
  }
  return salary;
}

// Walks the list from its end, where the lowest salaries are, and ignores the standing. Returns
// fewer than count if the group runs out. The pointers lead into m_rggroup, which doesn't change
// after construction.
std::vector<const AutoDraft::Candidate*> AutoDraft::Run::cheapest(const Group& group, std::size_t count) const {
  std::vector<const Candidate*> rgcandidate;
  for (std::size_t i = group.rgcandidate.size(); i-- > 0 && rgcandidate.size() < count;) {
    if (!m_rgfDrafted[group.rgcandidate[i].iroster]) rgcandidate.push_back(&group.rgcandidate[i]);
  }
  return rgcandidate;
}

// Relies on the descending order of the candidates: the first ones that pass are the most
// expensive within the limit, so the loop can stop at kShortList.
std::vector<const AutoDraft::Candidate*> AutoDraft::Run::shortList(const Group& group, int64_t limit,
                                                                   Standing standing) const {
  std::vector<const Candidate*> rgcandidate;
  for (const Candidate& candidate : group.rgcandidate) {
    // The levels of Standing go from best to worst, so a greater value is a less certain athlete,
    // and a looser level includes the stricter ones.
    if (candidate.salary > limit || candidate.standing > standing || m_rgfDrafted[candidate.iroster]) continue;
    rgcandidate.push_back(&candidate);
    if (rgcandidate.size() == autoDraft_cpp::kShortList) break;
  }
  return rgcandidate;
}

std::vector<const AutoDraft::Candidate*> AutoDraft::Run::selectAthletes(int64_t limit, std::size_t count,
                                                                        const Group& group) {
  // Only the step from Sure to Scoring asks for enough athletes. The later levels are tried just
  // when nobody at all was found, so an injured athlete isn't drawn while a healthy one fits the
  // limit.
  std::vector<const Candidate*> list = shortList(group, limit, Standing::Sure);
  if (list.size() < count) list = shortList(group, limit, Standing::Scoring);
  if (list.empty()) list = shortList(group, limit, Standing::Healthy);
  if (list.empty()) list = shortList(group, limit, Standing::Any);
  // Must come before the shuffle, as it needs the highest salary in front and the lowest at the
  // back. For one slot, 9400, 9000 and 8300 are 1100 apart, so 8300 is dropped and the draw is
  // between the other two.
  while (list.size() > count && list.front()->salary - list.back()->salary > autoDraft_cpp::kSalarySpread)
    list.pop_back();
  shuffle(list, &m_random);
  list.resize(std::min(list.size(), count));
  return list;
}

// The one place where a Run changes the draft. The slot and the flag must be set together, because
// the searches for candidates look only at the flags.
void AutoDraft::Run::fill(int32_t islot, const Candidate& candidate) {
  m_draft.slots[islot] = candidate.athlete;
  m_rgfDrafted[candidate.iroster] = true;
}

AutoDraft::AutoDraft(const KSport* ksport, const std::vector<std::string>& rgstDraftPosition, const Roster& roster)
    : m_ksport(ksport), m_roster(roster) {
  for (const std::string& stPosition : rgstDraftPosition) {
    // Slots with the same position text share a group: "PG", "SG", "PG" give the groups 0, 1, 0,
    // and the first group gets the slots 0 and 2. The numbers follow the order of the positions,
    // so a draft passed to run must list them in the same order.
    auto igroup = int32_t(std::ranges::find(m_rggroup, stPosition, &Group::stPosition) - m_rggroup.begin());
    if (igroup == std::ssize(m_rggroup)) m_rggroup.push_back({stPosition});
    m_rggroup[igroup].rgislot.push_back(int32_t(m_rgigroupOfSlot.size()));
    m_rgigroupOfSlot.push_back(igroup);
  }
  for (int32_t iroster = 0; iroster < std::ssize(roster); ++iroster) {
    RosterData* athlete = roster[iroster];
    // Only pitchers have to be marked as probable; for other positions the active status is
    // enough.
    bool fPlays = athlete->kAthleteStatus == KAthleteStatus::Active &&
                  (athlete->fProbable || !DFSCommon::fPitcher(athlete->stPosition));
    // The first match counts: an injury or alert outweighs a good average, and an athlete without
    // points is at best Healthy, even if he plays.
    Standing standing = athlete->fHasInjury() || athlete->fHasAlert() ? Standing::Any
                        : athlete->ptsAverageFPPG <= 0                ? Standing::Healthy
                        : fPlays                                      ? Standing::Sure
                                                                      : Standing::Scoring;
    // An athlete joins each group that accepts him, such as "PG" and "PG/SG". The shared iroster
    // lets one flag rule him out in all of them.
    for (Group& group : m_rggroup) {
      if (!DFSCommon::containsPosition(group.stPosition, athlete->stPosition)) continue;
      group.rgcandidate.push_back({athlete, athlete->salary, iroster, standing});
    }
  }
  // cheapest, shortList and selectAthletes depend on this order. Equal salaries stay in the order
  // of the roster.
  for (Group& group : m_rggroup) std::ranges::stable_sort(group.rgcandidate, std::greater(), &Candidate::salary);
}

// An index outside the sport's strategies leaves the draft as it is. Slots that are already taken
// are kept.
void AutoDraft::run(Draft& draft, int32_t istrategy, PRandom& random) const {
  std::vector<autoDraft_cpp::Strategy> strategies = autoDraft_cpp::strategiesOf(m_ksport);
  if (istrategy < 0 || istrategy >= std::ssize(strategies)) return;
  autoDraft_cpp::Strategy strategy = strategies[istrategy];
  Run run(*this, draft, random);

  std::vector<int32_t> rgislotStar = draft.rgiUndraftedSlotIndex();
  auto pitchers = std::ranges::find(m_rggroup, DFSCommon::stPitcherPosition, &Group::stPosition);
  if (strategy.limitPitcher > 0 && pitchers != m_rggroup.end()) {
    // Pitchers have their own limit here, so their slots must not be drawn for stars.
    std::erase_if(rgislotStar, [&](int32_t islot) { return std::ranges::count(pitchers->rgislot, islot) > 0; });
    // If all hitters have been drafted, there is no need to save money on pitchers.
    bool fHittersDrafted = draft.cSlotsFilled() >= draft.cSlots() - std::ssize(pitchers->rgislot);
    // For baseball this replaces the pitcher limit of 6000 by 8000. The first row has no star
    // limit either, so the star step is skipped.
    if (strategy.limitStar > 0 && fHittersDrafted && !run.rgiOpen(*pitchers).empty()) strategy = strategies[0];
    if (!run.autoDraftPitchers(*pitchers, strategy.limitPitcher)) return;
  }
  if (strategy.limitStar > 0) run.autoDraftTopAthletes(rgislotStar, strategy.limitStar, strategy.stepStar);
  run.autoDraftRemainingSlotsEvenly();
}

}  // namespace daily_fantasy
