#include "standin/daily_fantasy/Slate.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "standin/World.h"

namespace standin::fantasy {

namespace slate_cpp {

constexpr int64_t kIdsOfSlate = 10'000;

struct Slates {
  std::map<std::pair<const KSport*, int32_t>, std::shared_ptr<const Slate>> known;
};

// The salaries of the worst and the best of a position. Kickers and single defenders have none.
std::pair<int32_t, int32_t> salaryRange(const Athlete& athlete, bool fProbable) {
  const std::string& position = athlete.position;
  if (athlete.team->ksport == KSport::ProBasketball) return {3000, 11'000};
  if (athlete.team->ksport == KSport::ProBaseball) {
    if (!dfs::DFSCommon::fPitcher(position)) return {2000, 6000};
    return fProbable ? std::pair{4500, 11'000} : std::pair{4000, 4000};
  }
  if (position == "QB") return {5000, 9000};
  if (position == "RB" || position == "WR") return {3000, 9500};
  if (position == "TE") return {2500, 7000};
  return position == "DST" ? std::pair{2000, 4000} : std::pair{0, 0};
}

// One who has been traded is as fit as before: his league knows that by his first team.
Condition fitnessOf(const Athlete& athlete, int32_t round) {
  return conditionOf(*findAthlete(athlete.id), round);
}

// A second quarterback only when the first may not play: the auto-draft would take him for a bargain.
bool fOffered(const Athlete& athlete, int32_t round) {
  if (athlete.position == "QB" && athlete.depth > 0)
    return conditionOf(*athlete.team->at("QB"), round) != Condition::Fit;
  return salaryRange(athlete, false).first > 0;
}

}  // namespace slate_cpp

std::string_view draftPositions(const KSport* ksport) {
  if (ksport == KSport::ProBaseball) return "RP/SP/P,RP/SP/P,C,1B/DH,2B,3B,SS,LF/CF/RF,LF/CF/RF,LF/CF/RF";
  return ksport == KSport::ProBasketball ? "PG,SG,SF,PF,C,PG/SG,PF/SF,*" : "QB,RB,RB,WR,WR,WR,TE,RB/WR/TE,DST";
}

std::shared_ptr<const Slate> Slate::of(World& world, const KSport* ksport, int32_t number) {
  constexpr std::size_t kMost = 40;
  auto& known = world.state<slate_cpp::Slates>().known;
  if (known.size() > kMost) known.clear();
  std::shared_ptr<const Slate>& slate = known[{ksport, number}];
  if (!slate) slate = std::make_shared<Slate>(world, ksport, number);
  return slate;
}

Slate::Slate(World& world, const KSport* ksport, int32_t number)
    : ksport(ksport),
      number(number),
      dateStart(dateOfSlate(ksport, number)),
      round(number * kGamesInSlate / gamesInRound(ksport)),
      positions(dfs::DFSCommon::rgDraftPosition(draftPositions(ksport))) {
  Date dateOffered = dateOfSlate(ksport, number - kSlatesOffered);
  std::map<int32_t, double> mp_id_average;
  for (const Game& game : gamesOfSlate(world, ksport, number)) {
    for (const Team* team : game.teams) {
      mp_id_average.merge(averagesOfTeam(world, *team, round - kRoundsInSeason, round - 1, dateOffered));
      for (const Athlete* athlete : team->athletes) {
        if (slate_cpp::fOffered(*athlete, round)) m_athletes.push_back(athlete);
      }
    }
  }
  for (const Athlete* athlete : m_athletes) mp_id_average.emplace(athlete->id, 0);
  setSalaries(mp_id_average);

  dfs::Roster roster;
  for (const Athlete* athlete : m_athletes) {
    dfs::RosterData& row = *roster.emplace_back(make<dfs::RosterData>());
    row.idAthleteInDatabase = Long::fromInt(athlete->id);
    row.stPosition = athlete->position;
    row.salary = salaryOf(athlete->id);
    row.ptsAverageFPPG = mp_id_average[athlete->id];
    row.fProbable = fProbable(*athlete);
    row.kAthleteStatus = statusOf(*athlete);
  }
  m_autoDraft.emplace(ksport, positions, roster);
}

std::shared_ptr<const Slate> Slate::with(const Change& change) const {
  using enum dfs::KAthleteAvailability;
  constexpr int32_t kRaise = 500;
  auto slate = std::make_shared<Slate>(*this);
  auto found = std::ranges::find(slate->m_athletes, change.idAthlete, &Athlete::id);
  if (found == slate->m_athletes.end()) return slate;
  if (change.kind == NotAvailable) {
    slate->m_athletes.erase(found);
    slate->m_mp_id_salary.erase(change.idAthlete);
    return slate;
  }
  auto athlete = std::make_shared<Athlete>(**found);
  if (change.kind == SalaryChanged) slate->m_mp_id_salary[athlete->id] += kRaise;
  if (change.kind == PostionChanged) athlete->position = athlete->team->athletes[0]->position;
  if (change.kind == Traded)
    athlete->team = (*std::ranges::find_if(m_athletes, [&](auto* each) { return each->team != athlete->team; }))->team;
  *found = slate->m_changed.emplace_back(athlete).get();
  return slate;
}

const Athlete* Slate::find(int32_t idAthlete) const {
  auto found = std::ranges::find(m_athletes, idAthlete, &Athlete::id);
  return found == m_athletes.end() ? nullptr : *found;
}

void Slate::setSalaries(const std::map<int32_t, double>& mp_id_average) {
  std::map<std::pair<std::string, bool>, std::vector<const Athlete*>> groups;
  for (const Athlete* athlete : m_athletes) groups[{athlete->position, fProbable(*athlete)}].push_back(athlete);
  for (auto& [key, group] : groups) {
    std::ranges::stable_sort(group, {}, [&](const Athlete* athlete) { return mp_id_average.at(athlete->id); });
    auto [least, most] = slate_cpp::salaryRange(*group[0], key.second);
    for (std::size_t rank = 0; rank < group.size(); ++rank) {
      double share = double(rank) / double(std::max<std::size_t>(1, group.size() - 1));
      m_mp_id_salary[group[rank]->id] = 100 * int32_t(std::lround((least + share * (most - least)) / 100));
    }
  }
}

int32_t Slate::salaryOf(int32_t idAthlete) const {
  auto found = m_mp_id_salary.find(idAthlete);
  return found == m_mp_id_salary.end() ? 0 : found->second;
}

int32_t Slate::salaryOf(const Picks& picks) const {
  int32_t salary = 0;
  for (int32_t id : picks) salary += salaryOf(id);
  return salary;
}

int64_t Slate::idInDatabase(int32_t idAthlete) const {
  return number * slate_cpp::kIdsOfSlate + idAthlete;
}

int32_t Slate::idAthleteOf(int64_t idInDatabase) const {
  return idInDatabase / slate_cpp::kIdsOfSlate == number ? int32_t(idInDatabase % slate_cpp::kIdsOfSlate) : 0;
}

bool Slate::fProbable(const Athlete& athlete) const {
  return athlete.position == "SP" && startingPitcher(*findAthlete(athlete.id)->team, round)->id == athlete.id;
}

const dfs::KAthleteStatus* Slate::statusOf(const Athlete& athlete) const {
  using K = dfs::KAthleteStatus;
  switch (slate_cpp::fitnessOf(athlete, round)) {
    case Condition::Fit:
      return K::Active;
    case Condition::Out:
      return ksport == KSport::ProBaseball ? K::Disabled7 : K::IR;
    case Condition::Suspended:
      return K::SUS;
    default:
      return K::DayToDay;
  }
}

bool Slate::fRuledOut(const Athlete& athlete, Date date) const {
  return date.milliseconds >= dateStart.milliseconds - 5 * kMsMinute &&
         slate_cpp::fitnessOf(athlete, round) == Condition::DayToDaySits;
}

dfs::KEventEntryResult Slate::check(const Picks& picks, Date date) const {
  using enum dfs::KEventEntryResult;
  if (picks.size() != positions.size() || std::set(picks.begin(), picks.end()).size() != picks.size()) return BadLineup;
  for (std::size_t islot = 0; islot < picks.size(); ++islot) {
    if (salaryOf(picks[islot]) == 0) return BadLineup;
    const Athlete& athlete = *find(picks[islot]);
    if (!dfs::DFSCommon::containsPosition(positions[islot], athlete.position) || fRuledOut(athlete, date))
      return BadLineup;
  }
  return salaryOf(picks) > kSalaryCap ? OverTheCap : Accepted;
}

Picks Slate::draft(int32_t istrategy, PRandom& random) const {
  dfs::Draft draft(positions, kSalaryCap);
  m_autoDraft->run(draft, istrategy, random);
  Picks picks;
  for (const dfs::RosterData* row : draft.slots) picks.push_back(row ? int32_t(row->idAthleteInDatabase.toInt64()) : 0);
  return picks;
}

}  // namespace standin::fantasy
