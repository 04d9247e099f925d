#pragma once

#include "games/daily_fantasy/model/AutoDraft.h"
#include "standin/Stored.h"
#include "standin/sports/Schedule.h"

// The rules of the contests. They know no player and no message.
namespace standin::fantasy {

using namespace sports;
namespace dfs = daily_fantasy;

constexpr int32_t kSalaryCap = 50'000;
constexpr int32_t kSlatesOffered = 8, kEntriesInContest = 3;

// The athletes' ids, in the order of the slots.
using Picks = std::vector<int32_t>;

// "QB,RB,RB,…"
std::string_view draftPositions(const KSport* ksport);

// What has become of an athlete after a slate was first offered.
struct Change {
  int32_t sport = 0, slate = 0, idAthlete = 0;
  dfs::KAthleteAvailability kind = dfs::KAthleteAvailability::Available;
  STORED(sport, slate, idAthlete, kind)
};

// Four games that start together, with the athletes who can be drafted for them. Salaries follow from what had been
// played when it was first offered.
class Slate {
 public:
  // Remembered by the world for a while.
  static std::shared_ptr<const Slate> of(World& world, const KSport* ksport, int32_t number);
  Slate(World& world, const KSport* ksport, int32_t number);
  // This one after a change.
  std::shared_ptr<const Slate> with(const Change& change) const;

  const KSport* const ksport;
  const int32_t number;
  const Date dateStart;
  const int32_t round;
  const std::vector<std::string> positions;

  // Team by team.
  const std::vector<const Athlete*>& athletes() const { return m_athletes; }
  // As he plays on this slate; none if he can't be drafted.
  const Athlete* find(int32_t idAthlete) const;
  // 0 for one who can't be drafted.
  int32_t salaryOf(int32_t idAthlete) const;
  int32_t salaryOf(const Picks& picks) const;
  // The id under which the client knows an athlete on this slate, and back; 0 for one of another slate.
  int64_t idInDatabase(int32_t idAthlete) const;
  int32_t idAthleteOf(int64_t idInDatabase) const;
  bool fProbable(const Athlete& athlete) const;
  const dfs::KAthleteStatus* statusOf(const Athlete& athlete) const;
  // One who was day-to-day and won't play is known five minutes before the start.
  bool fRuledOut(const Athlete& athlete, Date date) const;

  dfs::KEventEntryResult check(const Picks& picks, Date date) const;
  // By the auto-draft of the client. Slots that stay open hold 0.
  Picks draft(int32_t istrategy, core::PRandom& random) const;
  // As somebody does who has a favourite team, whose athletes are worth more to him, and his own opinion of everybody.
  Picks draftFavourites(core::PRandom& random, double loyalty = 1.2) const;

 private:
  // One who will play, and what he costs and is expected to bring.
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
