#pragma once

#include "games/daily_fantasy/model/AutoDraft.h"
#include "standin/Stored.h"
#include "standin/sports/Schedule.h"

// The rules of the contests. They know no players and no messages.
namespace standin::fantasy {

using namespace sports;
namespace dfs = daily_fantasy;

constexpr int32_t kSalaryCap = 50'000;
constexpr int32_t kSlatesOffered = 8, kEntriesInContest = 3;

// The ids of a line-up's athletes, in the order of the slots.
using Picks = std::vector<int32_t>;

// The positions of a sport's slots: "QB,RB,RB,…"
std::string_view draftPositions(const KSport* ksport);

// What has happened to an athlete after a slate was first offered.
struct Change {
  int32_t sport = 0, slate = 0, idAthlete = 0;
  dfs::KAthleteAvailability kind = dfs::KAthleteAvailability::Available;
  STORED(sport, slate, idAthlete, kind)
};

// Four games that start together, and the athletes who can be drafted for them.
class Slate {
 public:
  // The slate with this number. The world keeps it in memory for a while.
  static std::shared_ptr<const Slate> of(World& world, const KSport* ksport, int32_t number);
  Slate(World& world, const KSport* ksport, int32_t number);
  // A copy of this slate, with a change.
  std::shared_ptr<const Slate> with(const Change& change) const;

  const KSport* const ksport;
  const int32_t number;
  const Date dateStart;
  const int32_t round;
  const std::vector<std::string> positions;

  // All athletes who can be drafted, team by team.
  const std::vector<const Athlete*>& athletes() const { return m_athletes; }
  // An athlete as he is on this slate; none if he can't be drafted.
  const Athlete* find(int32_t idAthlete) const;
  // The salary of an athlete, or of all picks. One who can't be drafted has 0.
  int32_t salaryOf(int32_t idAthlete) const;
  int32_t salaryOf(const Picks& picks) const;
  // These functions convert between the sports world's id of an athlete and the one by which the client knows him on
  // this slate. The second gives 0 for an athlete of another slate.
  int64_t idInDatabase(int32_t idAthlete) const;
  int32_t idAthleteOf(int64_t idInDatabase) const;
  bool fProbable(const Athlete& athlete) const;
  const dfs::KAthleteStatus* statusOf(const Athlete& athlete) const;

  dfs::KEventEntryResult check(const Picks& picks) const;
  // A line-up by the client's auto-draft. Slots that stay open have 0.
  Picks draft(int32_t istrategy, core::PRandom& random) const;
  // The line-up that is best by somebody's opinion: how many points he expects of each athlete, by their ids.
  Picks draftBest(const std::map<int32_t, double>& points, int32_t budget = kSalaryCap) const;
  // What a person likes in a line-up.
  struct Taste {
    double loyalty = 1;     // how much more he expects of his favourite team, and less of its opponent
    bool fPassing = false;  // in football, loyalty only goes to those who throw and catch
    double stars = 1;       // above 1, he takes a few stars, and cheap athletes beside them
    int32_t budget = kSalaryCap;
  };
  // A line-up as a person might draft it who has a favourite team, and an opinion of his own about every athlete.
  Picks draftByTaste(core::PRandom& random, const Taste& taste) const;

 private:
  // An athlete who will play, with his salary and the points that somebody expects of him.
  struct Bid {
    int32_t idAthlete, salary;
    double points = 0;
  };
  // Whether it is certain that an athlete plays. Of the pitchers, only the starting ones do.
  bool fPlays(const Athlete& athlete) const;
  std::vector<Bid> bidsFor(const std::string& position) const;
  void setSalaries();

  std::vector<const Athlete*> m_athletes;
  std::vector<std::shared_ptr<const Athlete>> m_changed;
  std::map<const Team*, const Team*> m_opponents;
  std::map<int32_t, double> m_mp_id_forecast;  // the points that athletes are expected to score
  std::map<int32_t, int32_t> m_mp_id_salary;
  std::optional<dfs::AutoDraft> m_autoDraft;
  std::vector<std::vector<Bid>> m_rgbidsOfSlot;
};

}  // namespace standin::fantasy
