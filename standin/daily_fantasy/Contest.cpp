#include "standin/daily_fantasy/Contest.h"

#include <algorithm>

#include "core/helpers/PRandom.h"
#include "standin/sports/Dice.h"

namespace standin::fantasy {

std::optional<Contest> Contest::find(int64_t id) {
  constexpr int64_t kSlateMost = INT32_MAX / 100;
  if (id <= 0 || id % 10 >= kOnSlate || id / 100 > kSlateMost) return std::nullopt;
  for (const League& league : leagues()) {
    if (id / 10 % 10 == league.ksport->value()) return Contest{league.ksport, int32_t(id / 100), int32_t(id % 10)};
  }
  return std::nullopt;
}

int64_t Contest::fee() const {
  constexpr int64_t kFees[] = {5000, 25'000, 250'000};
  return kFees[index / 2];
}

bool Contest::fShort() const {
  return Dice({id()}).below(20) == 0;
}

int32_t Contest::centered(int32_t centryOfPersons, Date date) const {
  double share = 1 - (dateStart().milliseconds - date.milliseconds) / (kSlatesOffered * kMsBetweenSlates);
  if (share >= 1 && !fShort()) return cplace();
  // Some contests fill up sooner than others.
  double early = 0.3 * Dice({id(), 1}).fraction();
  share = early + (1 - early) * std::clamp(share, 0.0, 1.0);
  int32_t centry = centryOfPersons + int32_t(share * (fShort() ? 0.6 : 1) * (cplace() - kEntriesInContest));
  return std::max(centryOfPersons, std::min(centry, cplace() - 1));
}

// Where few entries are paid, it helps to have athletes who do very well or very badly, and together. Those are a team,
// and in football above all the ones who throw and catch. In basketball team-mates take the ball from each other, but
// the points of stars vary most. If all did the same, something else would pay, so tastes differ.
Slate::Taste Contest::tasteOfRival(int32_t number) const {
  constexpr int32_t kBudgetOfBeginners = 45'000;
  if (fMultiplier() && ksport == KSport::ProBasketball) return {.stars = number % 3 == 0 ? 1.3 : 1};
  return {.loyalty = fMultiplier() ? 1.6 : 1,
          .fPassing = number % 2 == 1,
          .budget = number % 10 == 8 ? kBudgetOfBeginners : kSalaryCap};
}

std::vector<Picks> Contest::rivals(World& world, int32_t count) const {
  std::shared_ptr<const Slate> offered = Slate::of(world, ksport, slate);
  core::PRandom random(Dice({id(), 2}).below(INT32_MAX));
  std::vector<Picks> rgpicks;
  for (int32_t i = 0; i < count; ++i) rgpicks.push_back(offered->draftByTaste(random, tasteOfRival(i)));
  return rgpicks;
}

std::vector<Contest::Result> Contest::results(const std::vector<int32_t>& scores) const {
  std::vector<Result> rgresult;
  for (auto each = scores.begin(); each != scores.end(); ++each) {
    int64_t cbetter = std::ranges::count_if(scores, [&](int32_t score) { return score > *each; });
    int64_t ctied = std::ranges::count(scores, *each);
    int64_t shared = prize() * std::clamp<int64_t>(cpaid() - cbetter, 0, ctied);
    // If the sum can't be divided equally, the first ones get one more coin each.
    bool fOneMore = std::count(scores.begin(), each, *each) < shared % ctied;
    rgresult.push_back({int32_t(cbetter) + 1, shared / ctied + fOneMore});
  }
  return rgresult;
}

Scores::Scores(World& world, const KSport* ksport, int32_t slate, Date date) {
  for (const Game& game : gamesOfSlate(world, ksport, slate)) add(game.boxScore(date));
}

void Scores::add(const BoxScore& boxScore) {
  for (const auto& [id, line] : boxScore) m_mp_id_points[id] = gamekit::fantasyPoints(line);
}

int32_t Scores::of(int32_t idAthlete) const {
  auto found = m_mp_id_points.find(idAthlete);
  return found == m_mp_id_points.end() ? 0 : found->second;
}

int32_t Scores::of(const Picks& picks) const {
  int32_t points = 0;
  for (int32_t id : picks) points += of(id);
  return points;
}

}  // namespace standin::fantasy
