#pragma once

#include <string>
#include <vector>

#include "gamekit/sports/model/Team.h"

// The leagues with their teams and athletes. They are the same in every world, and exist as long as the program.
namespace standin::sports {

using gamekit::KSport;

struct Team;

struct Athlete {
  int32_t id = 0;  // from 1, unique among all leagues
  const Team* team = nullptr;
  std::string firstName, lastName;  // a defence has its team's nickname as its first name, and no last name
  // Baseball: SP, RP, C, 1B, 2B, 3B, SS, LF, CF, RF, DH. Basketball: PG, SG, SF, PF, C.
  // Football: QB, RB, WR, TE, K, DL, LB, DB, DST.
  std::string position;
  int32_t jersey = 0;
  int32_t depth = 0;  // his rank among the team's athletes of that position, from 0
  double skill = 0;   // from 0 to 1
  int32_t rank = 0;   // his rank by skill among the league's athletes of that position, from 1

  std::string name() const { return lastName.empty() ? firstName : firstName + ' ' + lastName; }
  // The name that is used in sentences.
  const std::string& shortName() const { return lastName.empty() ? firstName : lastName; }
  std::string uuid() const;
};

// A team. `stMarket` is its town, in one word, and `stName` its nickname.
struct Team : gamekit::Team {
  int32_t index = 0;  // within its league
  gamekit::ColorPair colors;
  std::string stNameInDraft;  // set for football, since the draft only knows the colours of certain nicknames
  std::vector<const Athlete*> athletes;

  // The athlete for a position; none if the team hasn't so many.
  const Athlete* at(std::string_view position, int32_t depth = 0) const;
};

struct League {
  const KSport* ksport;
  std::vector<const Team*> teams;
  std::vector<const Athlete*> athletes;
};

// The leagues of baseball, basketball and football.
const std::vector<League>& leagues();
// The league of a sport. Throws for any other sport.
const League& league(const KSport* ksport);
// These functions find a team or an athlete by an id that a client names; none for an unknown one.
const Team* findTeam(std::string_view uuid);
const Athlete* findAthlete(int64_t id);
const Athlete* findAthlete(std::string_view uuid);

// An athlete's condition in a round. If he is day-to-day, nobody may know before the game whether he plays.
enum class Condition { Fit, DayToDayPlays, DayToDaySits, Out, Suspended };
Condition conditionOf(const Athlete& athlete, int32_t round);
// Which athletes are assumed to play in a round: those who will, all, or all but those who are known to be out. Of the
// day-to-day ones, either all play, or as few as the team can do with.
enum class Outlook { True, AllFit, DoubtfulPlay, DoubtfulSit };
// All athletes who can play, in the team's order. There are always enough.
std::vector<const Athlete*> available(const Team& team, int32_t round, Outlook outlook = Outlook::True);
// A baseball team's starting pitcher: the one whose turn it is, or else the next who can play.
const Athlete* startingPitcher(const Team& team, int32_t round);

}  // namespace standin::sports
