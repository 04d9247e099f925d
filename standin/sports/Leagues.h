#pragma once

#include <string>
#include <vector>

#include "gamekit/sports/model/Team.h"

// Who plays. Leagues, teams and athletes are the same in every world and live as long as the program.
namespace standin::sports {

using gamekit::KSport;

struct Team;

struct Athlete {
  int32_t id = 0;  // from 1, through all leagues
  const Team* team = nullptr;
  std::string firstName, lastName;  // a defence has its team's nickname, and no last name
  // Baseball: SP, RP, C, 1B, 2B, 3B, SS, LF, CF, RF, DH. Basketball: PG, SG, SF, PF, C.
  // Football: QB, RB, WR, TE, K, DL, LB, DB, DST.
  std::string position;
  int32_t jersey = 0;
  int32_t depth = 0;  // 0 for his team's first of that position
  double skill = 0;   // from 0 to 1
  int32_t rank = 0;   // by skill among the league's athletes of that position, from 1

  std::string name() const { return lastName.empty() ? firstName : firstName + ' ' + lastName; }
  // For a sentence.
  const std::string& shortName() const { return lastName.empty() ? firstName : lastName; }
  std::string uuid() const;
};

// `stMarket` is a town of one word, `stName` the nickname.
struct Team : gamekit::Team {
  int32_t index = 0;  // in its league
  gamekit::ColorPair colors;
  std::string stNameInDraft;  // football's: the draft has colours for certain nicknames only
  std::vector<const Athlete*> athletes;

  // None if it hasn't so many.
  const Athlete* at(std::string_view position, int32_t depth = 0) const;
};

struct League {
  const KSport* ksport;
  std::vector<const Team*> teams;
  std::vector<const Athlete*> athletes;
};

// Baseball, basketball, football.
const std::vector<League>& leagues();
// Throws for another sport.
const League& league(const KSport* ksport);
// For what a client names: none when there is no such one.
const Team* findTeam(std::string_view uuid);
const Athlete* findAthlete(int64_t id);
const Athlete* findAthlete(std::string_view uuid);

// How an athlete is in a round. Of those who are day-to-day, nobody knows before the game which kind they are.
enum class Condition { Fit, DayToDayPlays, DayToDaySits, Out, Suspended };
Condition conditionOf(const Athlete& athlete, int32_t round);
// Those who can play, in the team's order. There are always enough.
std::vector<const Athlete*> available(const Team& team, int32_t round);
// In baseball: whose turn it is, or the next who can play.
const Athlete* startingPitcher(const Team& team, int32_t round);

}  // namespace standin::sports
