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

// Four games that start together, and the athletes who can be drafted for them. Salaries depend on the games that had
// been played when the slate was first offered.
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
  // True if it is known that an athlete won't play. For one who was day-to-day that is five minutes before the start.
  bool fRuledOut(const Athlete& athlete, Date date) const;

  dfs::KEventEntryResult check(const Picks& picks, Date date) const;
  // A line-up by the client's auto-draft. Slots that stay open have 0.
  Picks draft(int32_t istrategy, core::PRandom& random) const;
  // A line-up as a person might draft it who has a favourite team, and an opinion of his own about every athlete.
  Picks draftFavourites(core::PRandom& random, double loyalty = 1.2) const;

 private:
  // An athlete who will play, with his salary and the points that he is expected to score.
  struct Bid {
    const Athlete* athlete;
    int32_t salary;
    double points;
  };
  std::vector<Bid> bidsFor(const std::string& position, const std::map<int32_t, double>& averages) const;
  void setSalaries(const std::map<int32_t, double>& mp_id_average);

  std::vector<const Athlete*> m_athletes;
  std::vector<std::shared_ptr<const Athlete>> m_changed;
  std::map<int32_t, int32_t> m_mp_id_salary;
  std::optional<dfs::AutoDraft> m_autoDraft;
  std::vector<std::vector<Bid>> m_rgbidsOfSlot;
};

}  // namespace standin::fantasy
