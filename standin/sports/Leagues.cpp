/*
 * Builds the leagues, teams and athletes once from a text file, and works out from dice who is fit
 * in a round. The first call of all() reads the file, gives each team its athletes squad by squad,
 * and then ranks the athletes by skill; after that nothing changes. Conditions are not kept but
 * rolled anew for a whole team on each call. The order of the squads ties it together: ids, a
 * team's list of athletes and its list of conditions all follow it.
 */
#include "standin/sports/Leagues.h"

#include <algorithm>
#include <charconv>
#include <deque>
#include <map>
#include <set>
#include <sstream>

#include "base/Error.h"
#include "gamekit/sports/model/SportsCommon.h"
#include "standin/DataFiles.h"
#include "standin/sports/Dice.h"

namespace standin::sports {

namespace leagues_cpp {

// Athletes who can replace each other, and how many of them a team can do without.
struct Squad {
  std::vector<std::string_view> positions;
  int32_t cspare;
};

// The order of squads and positions fixes the ids of athletes and the rolls of their conditions,
// so an inserted position shifts all athletes behind it. A sport other than baseball and
// basketball gets football's squads.
const std::vector<Squad>& squadsOf(const KSport* ksport) {
  static const std::vector<Squad> baseball = {
      {{"SP", "SP", "SP", "SP", "SP"}, 2},
      {{"RP", "RP"}, 1},
      {{"CF", "2B", "RF", "1B", "DH", "3B", "LF", "C", "SS", "LF", "C"}, 2},  // in batting order
  };
  static const std::vector<Squad> basketball = {
      {{"PG", "PG"}, 1}, {{"SG", "SG"}, 1}, {{"SF", "SF"}, 1}, {{"PF", "PF"}, 1}, {{"C", "C"}, 1},
  };
  static const std::vector<Squad> football = {
      {{"QB", "QB"}, 1}, {{"RB", "RB"}, 1}, {{"WR", "WR", "WR"}, 1},
      {{"TE"}, 1},       {{"K"}, 0},        {{"DL", "DL", "LB", "DB", "DB"}, 2},
      {{"DST"}, 0},
  };
  return ksport == KSport::ProBaseball ? baseball : ksport == KSport::ProBasketball ? basketball : football;
}

// Leagues, teams and athletes point to each other, so teams and athletes live in deques, whose
// elements stay in place when more are added at the end. A vector would move them and leave the
// pointers dangling.
struct All {
  All();
  void addTeam(League& league, std::istream& words);
  void addAthlete(League& league, Team& team, std::string_view position);

  std::vector<League> leagues = {{KSport::ProBaseball}, {KSport::ProBasketball}, {KSport::ProFootball}};
  std::deque<Team> teams;
  std::deque<Athlete> athletes;
  std::vector<std::string> firstNames, lastNames;
  std::set<std::string> namesTaken;
};

All::All() {
  std::istringstream lines(dataText("leagues.txt"));
  for (std::string line, kind; std::getline(lines, line);) {
    std::istringstream words(line);
    if (!(words >> kind)) continue;
    for (std::string name; (kind == "first" || kind == "last") && words >> name;) {
      (kind == "first" ? firstNames : lastNames).push_back(name);
    }
    for (League& league : leagues) {
      if (kind == league.ksport->toString()) addTeam(league, words);
    }
  }
  // Athletes come only after the whole text is read, since they draw from the complete lists of
  // names. One team is finished before the next begins, which gives its athletes consecutive ids.
  for (Team& team : teams) {
    League& league = *std::ranges::find(leagues, team.ksport, &League::ksport);
    for (const Squad& squad : squadsOf(team.ksport)) {
      for (std::string_view position : squad.positions) addAthlete(league, team, position);
    }
  }
  for (const League& league : leagues) {
    // A copy is sorted, so the league keeps its athletes in the order of their ids.
    std::vector<const Athlete*> bestFirst = league.athletes;
    std::ranges::sort(bestFirst, std::greater(), &Athlete::skill);
    std::map<std::string_view, int32_t> cranked;
    // The league holds its athletes as const, so the rank is written through the deque, where id 1
    // is at index 0. Each position counts for itself: the best QB and the best TE both get rank 1.
    for (const Athlete* athlete : bestFirst) athletes[athlete->id - 1].rank = ++cranked[athlete->position];
  }
}

void All::addTeam(League& league, std::istream& words) {
  Team& team = teams.emplace_back();
  words >> team.stAlias >> team.stMarket >> team.stName;
  // The words after the nickname differ: football has the nickname for the draft, the other sports
  // two colours as hexadecimal numbers.
  league.ksport == KSport::ProFootball ? words >> team.stNameInDraft
                                       : words >> std::hex >> team.colors.colorPrimary >> team.colors.colorSecondary;
  // A colour that is known for the alias wins over the one from the text.
  team.colors = gamekit::SportsCommon::colorForTeamAlias(team.stAlias, league.ksport).value_or(team.colors);
  team.ksport = league.ksport;
  team.stUUID = base::lowerCase(league.ksport->toString() + '-' + team.stAlias);
  team.stFullName = team.stMarket + ' ' + team.stName;
  team.index = int32_t(league.teams.size());
  league.teams.push_back(&team);
}

void All::addAthlete(League& league, Team& team, std::string_view position) {
  Athlete& athlete = athletes.emplace_back();
  // The athlete is already in the deque, so the first one gets 1 and not 0.
  athlete.id = int32_t(athletes.size());
  athlete.team = &team;
  athlete.position = position;
  // The athlete isn't in the team's list yet, so this counts those before him: the third SP gets
  // depth 2.
  athlete.depth = int32_t(std::ranges::count(team.athletes, position, &Athlete::position));

  Dice dice({athlete.id});
  // An athlete with a higher depth is usually weaker.
  athlete.skill = athlete.depth == 0 ? 0.3 + 0.7 * dice.fraction() : 0.7 * dice.fraction();
  if (position == gamekit::SportsCommon::stDefenseSpecialTeams) {
    athlete.firstName = team.stName;
  } else {
    // Rolls again until jersey and last name are unique in the team and the full name is unique
    // among all leagues. The insertion stands last, so that a name is only reserved once the other
    // two checks have passed. The lists must hold enough names for the loop to end.
    do {
      athlete.firstName = firstNames[dice.below(int32_t(firstNames.size()))];
      athlete.lastName = lastNames[dice.below(int32_t(lastNames.size()))];
      athlete.jersey = dice.between(1, 99);
    } while (std::ranges::count(team.athletes, athlete.jersey, &Athlete::jersey) > 0 ||
             std::ranges::count(team.athletes, athlete.lastName, &Athlete::lastName) > 0 ||
             !namesTaken.insert(athlete.name()).second);
  }
  team.athletes.push_back(&athlete);
  league.athletes.push_back(&athlete);
}

const All& all() {
  static const All all;
  return all;
}

bool fPlays(Condition condition) {
  return condition == Condition::Fit || condition == Condition::DayToDayPlays;
}

// Changes a true condition into the one an outlook assumes. Out and Suspended stay as they are,
// except under AllFit. `cspare` is what the squad can still do without, and falls with each
// athlete who is made to sit.
Condition assumed(Condition condition, Outlook outlook, int32_t& cspare) {
  bool fDoubtful = condition == Condition::DayToDayPlays || condition == Condition::DayToDaySits;
  if (outlook == Outlook::AllFit || (outlook == Outlook::DoubtfulPlay && fDoubtful)) return Condition::Fit;
  if (outlook == Outlook::DoubtfulSit && condition == Condition::DayToDayPlays && cspare > 0) {
    --cspare;
    return Condition::DayToDaySits;
  }
  return condition;
}

// The conditions of a team's athletes, in the team's order. Only as many are injured as the team can do without.
std::vector<Condition> conditions(const Team& team, int32_t round, Outlook outlook = Outlook::True) {
  std::vector<Condition> rgcondition;
  Dice dice({team.athletes[0]->id, round});
  for (const Squad& squad : squadsOf(team.ksport)) {
    int32_t cspare = squad.cspare;
    for (std::size_t i = 0; i < squad.positions.size(); ++i) {
      // Each athlete takes one roll, even if no spare is left, so the rolls of those behind him
      // don't depend on it. Of 100 values, 0 means suspended, 1 and 2 sits, 3 and 4 plays, 5 to 8
      // out, and the rest fit.
      int32_t percent = dice.below(100);
      Condition condition = cspare == 0 || percent >= 9 ? Condition::Fit
                            : percent >= 5              ? Condition::Out
                            : percent >= 3              ? Condition::DayToDayPlays
                            : percent >= 1              ? Condition::DayToDaySits
                                                        : Condition::Suspended;
      if (!fPlays(condition)) --cspare;
      rgcondition.push_back(condition);
    }
    // The outlook is applied after the whole squad has rolled, when the spares left are known. Say
    // two PGs with one spare roll 4 and 50: under DoubtfulSit the first one sits. With 4 and 7 the
    // second is out and has used the spare, so the first still plays.
    for (auto each = rgcondition.end() - std::ssize(squad.positions); each != rgcondition.end(); ++each)
      *each = assumed(*each, outlook, cspare);
  }
  return rgcondition;
}

constexpr std::string_view kAthletePrefix = "athlete-";

}  // namespace leagues_cpp

std::string Athlete::uuid() const {
  return base::text(leagues_cpp::kAthletePrefix, id);
}

const Athlete* Team::at(std::string_view position, int32_t depth) const {
  for (const Athlete* athlete : athletes) {
    if (athlete->depth == depth && athlete->position == position) return athlete;
  }
  return nullptr;
}

const std::vector<League>& leagues() {
  return leagues_cpp::all().leagues;
}

const League& league(const KSport* ksport) {
  for (const League& league : leagues()) {
    if (league.ksport == ksport) return league;
  }
  throw base::Error("Nobody plays ", ksport->toString());
}

const Team* findTeam(std::string_view uuid) {
  for (const Team& team : leagues_cpp::all().teams) {
    if (team.stUUID == uuid) return &team;
  }
  return nullptr;
}

// The range is checked on the 64-bit id before it becomes an index; 0 and negative ids find
// nobody.
const Athlete* findAthlete(int64_t id) {
  const auto& athletes = leagues_cpp::all().athletes;
  return id >= 1 && id <= std::ssize(athletes) ? &athletes[id - 1] : nullptr;
}

const Athlete* findAthlete(std::string_view uuid) {
  if (!uuid.starts_with(leagues_cpp::kAthletePrefix)) return nullptr;
  // If no number can be read, or it is too large, from_chars leaves the 0, which finds nobody.
  int64_t id = 0;
  std::from_chars(uuid.data() + leagues_cpp::kAthletePrefix.size(), uuid.data() + uuid.size(), id);
  return findAthlete(id);
}

Condition conditionOf(const Athlete& athlete, int32_t round) {
  // The whole team is rolled, since an athlete's condition depends on the spares that those before
  // him have used. His index is the distance to the team's first id, as a team's ids are
  // consecutive.
  return leagues_cpp::conditions(*athlete.team, round)[athlete.id - athlete.team->athletes[0]->id];
}

std::vector<const Athlete*> available(const Team& team, int32_t round, Outlook outlook) {
  std::vector<Condition> rgcondition = leagues_cpp::conditions(team, round, outlook);
  std::vector<const Athlete*> athletes;
  for (std::size_t i = 0; i < rgcondition.size(); ++i) {
    if (leagues_cpp::fPlays(rgcondition[i])) athletes.push_back(team.athletes[i]);
  }
  return athletes;
}

// Needs a baseball team. The rotation must equal the number of SPs in the squad, or `at` finds
// none for some turn. In round 7 the team with index 3 has turn 10, so depth 0 pitches, or else
// depth 1. At most two of the five sit, so the third try succeeds at the latest.
const Athlete* startingPitcher(const Team& team, int32_t round) {
  constexpr int32_t kRotation = 5;
  for (int32_t turn = round + team.index;; ++turn) {
    const Athlete* pitcher = team.at("SP", turn % kRotation);
    if (leagues_cpp::fPlays(conditionOf(*pitcher, round))) return pitcher;
  }
}

}  // namespace standin::sports
