#include "standin/daily_fantasy/Slate.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "standin/World.h"
#include "standin/sports/Dice.h"

namespace standin::fantasy {

namespace slate_cpp {

constexpr int64_t kIdsOfSlate = 10'000;

struct Slates {
  std::map<std::pair<const KSport*, int32_t>, std::shared_ptr<const Slate>> known;
};

// What an athlete costs: a base, and `perHundred` for each fantasy point that he scores on average. It is the same for
// all positions of a sport, except for defences, which score little and are in each line-up.
//
// Stars and cheap athletes cost more than that: a share (`raise`) of the difference to what the average slot may cost.
// So the auto-draft, which spends evenly, is a good choice. A line-up full of one team needs both kinds and is a worse
// one.
struct Tariff {
  double base, perHundred, raise;
};
Tariff tariffOf(const Athlete& athlete) {
  if (athlete.team->ksport == KSport::ProBaseball) return {1450, 440, 0.15};
  if (athlete.team->ksport == KSport::ProBasketball) return {1500, 230, 0.1};
  return {athlete.position == "DST" ? 4500. : 700., 440, 0.05};
}

// An athlete's condition. A traded athlete keeps his own, which the league derives from his first team.
Condition fitnessOf(const Athlete& athlete, int32_t round) {
  return conditionOf(*findAthlete(athlete.id), round);
}

// Whether an athlete is offered. A second quarterback is only offered when the first may not play, since the auto-draft
// would consider him a bargain.
bool fOffered(const Athlete& athlete, int32_t round) {
  if (athlete.position == "QB" && athlete.depth > 0)
    return conditionOf(*athlete.team->at("QB"), round) != Condition::Fit;
  constexpr std::string_view kNotDrafted[] = {"K", "DL", "LB", "DB"};
  return std::ranges::count(kNotDrafted, athlete.position) == 0;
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
  // How many rounds count for an athlete's average. They are more than the client shows, so that one who has had a good
  // month isn't too cheap.
  constexpr int32_t kRoundsKnown = 4 * kRoundsInSeason;
  Date dateOffered = dateOfSlate(ksport, number - kSlatesOffered);
  std::map<int32_t, double> mp_id_average;
  for (const Game& game : gamesOfSlate(world, ksport, number)) {
    for (const Team* team : game.teams) {
      mp_id_average.merge(averagesOfTeam(world, *team, round - kRoundsKnown, round - 1, dateOffered));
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
  for (const std::string& position : positions) m_rgbidsOfSlot.push_back(bidsFor(position, mp_id_average));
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
  constexpr int32_t kLeast = 2000, kMost = 12'000, kStep = 100, kResting = 4000;
  const double salaryOfSlot = double(kSalaryCap) / double(positions.size());
  for (const Athlete* athlete : m_athletes) {
    slate_cpp::Tariff tariff = slate_cpp::tariffOf(*athlete);
    double salary = tariff.base + tariff.perHundred * mp_id_average.at(athlete->id) / 100;
    salary += tariff.raise * std::abs(salaryOfSlot - salary);
    bool fResting = athlete->position == "SP" && !fProbable(*athlete);
    m_mp_id_salary[athlete->id] =
        fResting ? kResting : std::clamp(kStep * int32_t(std::lround(salary / kStep)), kLeast, kMost);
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

std::vector<Slate::Bid> Slate::bidsFor(const std::string& position, const std::map<int32_t, double>& averages) const {
  std::vector<Bid> bids;
  for (const Athlete* athlete : m_athletes) {
    bool fPlays =
        statusOf(*athlete) == dfs::KAthleteStatus::Active && (athlete->position != "SP" || fProbable(*athlete));
    if (fPlays && dfs::DFSCommon::containsPosition(position, athlete->position))
      bids.push_back({athlete, salaryOf(athlete->id), averages.at(athlete->id)});
  }
  return bids;
}

// Drafts by the person's own opinion of each athlete. He takes the best ones after subtracting a price for each salary
// dollar. That price is set so that they just fit the salary cap.
Picks Slate::draftFavourites(PRandom& random, double loyalty) const {
  constexpr int32_t kSteps = 12;
  constexpr double kDearest = 2;
  const Team* favourite = m_athletes[random.nextIntRange(int32_t(m_athletes.size()))]->team;
  sports::Dice opinions({random.nextInt()});
  std::map<const Athlete*, double> mp_athlete_opinion;
  for (const Athlete* athlete : m_athletes)
    mp_athlete_opinion[athlete] = (0.8 + 0.4 * opinions.fraction()) * (athlete->team == favourite ? loyalty : 1);
  std::vector<std::vector<Bid>> slots = m_rgbidsOfSlot;
  for (std::vector<Bid>& bids : slots) {
    for (Bid& bid : bids) bid.points *= mp_athlete_opinion[bid.athlete];
  }

  std::vector<const Bid*> best;
  auto choose = [&](double price, int32_t salaryMost) {
    std::vector<const Bid*> chosen;
    int32_t salary = 0;
    for (const std::vector<Bid>& bids : slots) {
      const Bid* first = nullptr;
      for (const Bid& bid : bids) {
        if (first && bid.points - price * bid.salary <= first->points - price * first->salary) continue;
        if (!std::ranges::count(chosen, bid.athlete, &Bid::athlete)) first = &bid;
      }
      salary += chosen.emplace_back(first)->salary;
    }
    if (salary <= salaryMost) best = chosen;
    return salary <= salaryMost;
  };
  double least = 0, most = kDearest;
  for (int32_t step = 0; step < kSteps; ++step) {
    double price = (least + most) / 2;
    (choose(price, kSalaryCap) ? most : least) = price;
  }
  if (best.empty()) return draft(0, random);

  // The rest of the salary is spent on better athletes.
  int32_t left = kSalaryCap;
  for (const Bid* bid : best) left -= bid->salary;
  for (std::size_t islot = 0; islot < best.size(); ++islot) {
    for (const Bid& bid : slots[islot]) {
      if (bid.points <= best[islot]->points || bid.salary - best[islot]->salary > left ||
          std::ranges::count(best, bid.athlete, &Bid::athlete) > 0)
        continue;
      left -= bid.salary - best[islot]->salary;
      best[islot] = &bid;
    }
  }
  Picks picks;
  for (const Bid* bid : best) picks.push_back(bid->athlete->id);
  return picks;
}

}  // namespace standin::fantasy
