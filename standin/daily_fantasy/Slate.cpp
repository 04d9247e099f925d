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

// What an athlete costs: `salary` if he is expected to score `points`, and `perPoint` more or less for each other
// point. Points cost the same for all positions of a sport, so it doesn't matter on which of them the money is spent.
//
// In baseball, a team's hitters do very well or very badly together, which is all that matters where few entries are
// paid. So the best and the worst hitters cost more than that, by a share (`raise`) of the difference. A line-up full
// of one team needs both. It is the same, but less, for those who run and catch in football.
struct Tariff {
  int32_t salary;
  double points, perPoint;
  double raise = 0;
};
Tariff tariffOf(const Athlete& athlete) {
  if (dfs::DFSCommon::fPitcher(athlete.position)) return {6600, 11.5, 900};
  if (athlete.team->ksport == KSport::ProBaseball) {
    double points = athlete.position == "2B" ? 7 : athlete.position == "C" || athlete.position == "SS" ? 6 : 6.5;
    return {4700, points, 900, 0.4};
  }
  if (athlete.team->ksport == KSport::ProBasketball) return {6250, 20.2, 300};
  if (athlete.position == "QB") return {5300, 16.2, 650};
  return athlete.position == "DST" ? Tariff{6600, 7.1, 650} : Tariff{5250, 9.5, 650, 0.1};
}

// An athlete's condition. A traded athlete keeps his own, which the league derives from his first team.
Condition fitnessOf(const Athlete& athlete, int32_t round) {
  return conditionOf(*findAthlete(athlete.id), round);
}

// The average points of all who play in some replays of a game, by their ids.
std::map<int32_t, double> averages(const Game& game, int32_t creplay, Outlook outlook) {
  std::map<int32_t, double> points;
  for (int32_t i = 0; i < creplay; ++i) {
    for (const auto& [id, line] : game.rehearse(i, outlook))
      points[id] += gamekit::fantasyPoints(line) / 100. / creplay;
  }
  return points;
}

// How many points each athlete will score on average if he plays. Those who only play if somebody doubtful doesn't are
// left out.
std::map<int32_t, double> forecast(const Game& game) {
  constexpr int32_t kMany = 300, kFew = 50;  // few are enough for those who are out
  std::map<int32_t, double> points = averages(game, kMany, Outlook::DoubtfulPlay);
  for (auto [id, each] : averages(game, kMany, Outlook::DoubtfulSit)) {
    if (points.contains(id)) points[id] = (points[id] + each) / 2;
  }
  points.merge(averages(game, kFew, Outlook::AllFit));
  return points;
}

// Whether an athlete is offered. Starting pitchers always are, though only one of a team's will play.
bool fOffered(const Athlete& athlete, const std::map<int32_t, double>& forecast) {
  constexpr std::string_view kNotDrafted[] = {"K", "DL", "LB", "DB"};
  return std::ranges::count(kNotDrafted, athlete.position) == 0 &&
         (athlete.position == "SP" || forecast.contains(athlete.id));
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
  for (const Game& game : gamesOfSlate(world, ksport, number)) {
    m_mp_id_forecast.merge(slate_cpp::forecast(game));
    for (const Team* team : game.teams) {
      m_opponents[team] = &game.opponentOf(*team);
      for (const Athlete* athlete : team->athletes) {
        if (slate_cpp::fOffered(*athlete, m_mp_id_forecast)) m_athletes.push_back(athlete);
      }
    }
  }
  setSalaries();

  dfs::Roster roster;
  for (const Athlete* athlete : m_athletes) {
    dfs::RosterData& row = *roster.emplace_back(make<dfs::RosterData>());
    row.idAthleteInDatabase = Long::fromInt(athlete->id);
    row.stPosition = athlete->position;
    row.salary = salaryOf(athlete->id);
    row.ptsAverageFPPG = m_mp_id_forecast[athlete->id];
    row.fProbable = fProbable(*athlete);
    row.kAthleteStatus = statusOf(*athlete);
  }
  m_autoDraft.emplace(ksport, positions, roster);
  for (const std::string& position : positions) m_rgbidsOfSlot.push_back(bidsFor(position));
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

void Slate::setSalaries() {
  constexpr int32_t kLeast = 2000, kMost = 25'000, kStep = 100;
  for (const Athlete* athlete : m_athletes) {
    slate_cpp::Tariff tariff = slate_cpp::tariffOf(*athlete);
    double salary = tariff.salary + tariff.perPoint * (m_mp_id_forecast[athlete->id] - tariff.points);
    salary += tariff.raise * std::abs(salary - tariff.salary);
    // An athlete who won't play costs as much as the average slot may. So the auto-draft doesn't resort to him.
    if (!fPlays(*athlete)) salary = std::max(salary, double(kSalaryCap) / double(positions.size()));
    m_mp_id_salary[athlete->id] = std::clamp(kStep * int32_t(std::lround(salary / kStep)), kLeast, kMost);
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

bool Slate::fPlays(const Athlete& athlete) const {
  return statusOf(athlete) == dfs::KAthleteStatus::Active &&
         (!dfs::DFSCommon::fPitcher(athlete.position) || fProbable(athlete));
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

dfs::KEventEntryResult Slate::check(const Picks& picks) const {
  using enum dfs::KEventEntryResult;
  if (picks.size() != positions.size() || std::set(picks.begin(), picks.end()).size() != picks.size()) return BadLineup;
  for (std::size_t islot = 0; islot < picks.size(); ++islot) {
    if (salaryOf(picks[islot]) == 0) return BadLineup;
    const Athlete& athlete = *find(picks[islot]);
    if (!dfs::DFSCommon::containsPosition(positions[islot], athlete.position)) return BadLineup;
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

std::vector<Slate::Bid> Slate::bidsFor(const std::string& position) const {
  std::vector<Bid> bids;
  for (const Athlete* athlete : m_athletes) {
    if (fPlays(*athlete) && dfs::DFSCommon::containsPosition(position, athlete->position))
      bids.push_back({athlete->id, salaryOf(athlete->id)});
  }
  return bids;
}

Picks Slate::draftByTaste(PRandom& random, const Taste& taste) const {
  const Team* favourite = m_athletes[random.nextIntRange(int32_t(m_athletes.size()))]->team;
  auto likingFor = [&](const Athlete& athlete) {
    if (athlete.team == m_opponents.at(favourite)) return 1 / taste.loyalty;
    bool fRunsOrDefends = athlete.position == "RB" || athlete.position == "DST";
    return athlete.team == favourite && !(taste.fPassing && fRunsOrDefends) ? taste.loyalty : 1;
  };
  sports::Dice opinions({random.nextInt()});
  std::map<int32_t, double> points;
  for (const Athlete* athlete : m_athletes) {
    points[athlete->id] = std::pow(std::max(m_mp_id_forecast.at(athlete->id), 0.), taste.stars) *
                          (0.8 + 0.4 * opinions.fraction()) * likingFor(*athlete);
  }
  return draftBest(points, taste.budget);
}

// Takes the best athletes after subtracting a price for each salary dollar. That price is set so that they just fit the
// budget. If nothing fits, it is the cheapest line-up.
Picks Slate::draftBest(const std::map<int32_t, double>& points, int32_t budget) const {
  constexpr int32_t kSteps = 20;
  constexpr double kDearest = 1;
  std::vector<std::vector<Bid>> slots = m_rgbidsOfSlot;
  for (std::vector<Bid>& bids : slots) {
    for (Bid& bid : bids) bid.points = points.at(bid.idAthlete);
  }

  std::vector<const Bid*> best;
  auto choose = [&](double price) {
    std::vector<const Bid*> chosen;
    int32_t salary = 0;
    for (const std::vector<Bid>& bids : slots) {
      const Bid* first = nullptr;
      for (const Bid& bid : bids) {
        if (first && bid.points - price * bid.salary <= first->points - price * first->salary) continue;
        if (!std::ranges::count(chosen, bid.idAthlete, &Bid::idAthlete)) first = &bid;
      }
      salary += chosen.emplace_back(first)->salary;
    }
    if (salary <= budget || best.empty()) best = chosen;
    return salary <= budget;
  };
  choose(kDearest);  // hardly anything but the salary matters
  double least = 0, most = kDearest;
  for (int32_t step = 0; step < kSteps; ++step) {
    double price = (least + most) / 2;
    (choose(price) ? most : least) = price;
  }

  // The rest of the salary is spent on better athletes.
  int32_t left = budget;
  for (const Bid* bid : best) left -= bid->salary;
  for (std::size_t islot = 0; islot < best.size(); ++islot) {
    for (const Bid& bid : slots[islot]) {
      if (bid.points <= best[islot]->points || bid.salary - best[islot]->salary > left ||
          std::ranges::count(best, bid.idAthlete, &Bid::idAthlete) > 0)
        continue;
      left -= bid.salary - best[islot]->salary;
      best[islot] = &bid;
    }
  }
  Picks picks;
  for (const Bid* bid : best) picks.push_back(bid->idAthlete);
  return picks;
}

}  // namespace standin::fantasy
