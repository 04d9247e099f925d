#pragma once

#include "standin/daily_fantasy/Slate.h"

namespace standin::fantasy {

// A contest. Each slate has a 50-50 and a multiplier at each of three fees.
struct Contest {
  static constexpr int32_t kOnSlate = 6;
  static std::optional<Contest> find(int64_t id);

  const KSport* ksport;
  int32_t slate, index;

  int64_t id() const { return (int64_t(slate) * 10 + ksport->value()) * 10 + index; }
  bool fMultiplier() const { return index % 2 == 1; }
  const dfs::KEventType* type() const { return dfs::KEventType::eventTypesForSport(ksport)[fMultiplier()]; }
  int64_t fee() const;
  int32_t cplace() const { return fMultiplier() ? 100 : 20; }
  // How many of the best entries get the prize.
  int32_t cpaid() const { return fMultiplier() ? 9 : 10; }
  int64_t prize() const { return fMultiplier() ? 10 * fee() : fee() * 18 / 10; }
  Date dateStart() const { return dateOfSlate(ksport, slate); }
  // When the prizes are paid: all of the slate's games are over by then.
  Date datePayout() const { return {dateStart().milliseconds + msOfRound(ksport)}; }
  // True if the contest finds too few players, and is called off.
  bool fShort() const;
  // The number of entries at a date. Residents join gradually, and leave room for persons until the start.
  int32_t centered(int32_t centryOfPersons, Date date) const;
  std::vector<Picks> rivals(World& world, int32_t count) const;
  Slate::Taste tasteOfRival(int32_t number) const;

  struct Result {
    int32_t place;  // equal scores share their place, and its prize
    int64_t coins;
  };
  // The places and prizes for the scores of all entries.
  std::vector<Result> results(const std::vector<int32_t>& scores) const;
};

// The points that the athletes of a slate have scored.
class Scores {
 public:
  Scores() = default;
  Scores(World& world, const KSport* ksport, int32_t slate, Date date);
  void add(const BoxScore& boxScore);

  int32_t of(int32_t idAthlete) const;
  int32_t of(const Picks& picks) const;

 private:
  std::map<int32_t, int32_t> m_mp_id_points;
};

}  // namespace standin::fantasy
