#include <algorithm>
#include <cmath>

#include "standin/daily_fantasy/Contest.h"
#include "tools/returns/Learner.h"

// Contests on games that are already over. Their results are computed from the games' numbers, as they are in play.
namespace returns {
namespace fantasy_cpp {

using namespace standin::sports;

int32_t slateOfThePast(Guest& guest, const KSport* ksport) {
  return slateAt(ksport, guest.world.date()) - 100 - guest.world.pick(100'000);
}

// The average points of a slate's athletes in the last rounds. The client shows those of a season.
std::map<int32_t, double> averagesShown(Guest& guest, const standin::fantasy::Slate& slate,
                                        int32_t cround = kRoundsInSeason) {
  std::map<int32_t, double> averages;
  for (const Athlete* athlete : slate.athletes()) averages[athlete->id] = 0;
  for (const Game& game : gamesOfSlate(guest.world, slate.ksport, slate.number)) {
    for (const Team* team : game.teams) {
      for (auto [id, points] :
           averagesOfTeam(guest.world, *team, slate.round - cround, slate.round - 1, slate.dateStart))
        averages[id] = points;
    }
  }
  return averages;
}

double worthOf(const standin::fantasy::Picks& picks, const std::map<int32_t, double>& averages) {
  double worth = 0;
  for (int32_t id : picks) worth += averages.at(id);
  return worth;
}

// Drafts by Auto. With `Way::Simple`, a line-up is full of one team. With all others, it is the one with the best
// averages out of many. Where few entries are paid, they have a favourite team, except in basketball.
standin::fantasy::Picks draft(Way way, const standin::fantasy::Slate& slate, const std::map<int32_t, double>& averages,
                              bool fFewPaid, core::PRandom& random) {
  constexpr int32_t kTried = 30;
  constexpr double kOneTeam = 4, kFavouriteTeam = 1.6;
  if (way == Way::Offered) return slate.draft(0, random);
  if (way == Way::Simple) return slate.draftByTaste(random, {.loyalty = kOneTeam});
  std::vector<standin::fantasy::Picks> tried;
  bool fFavourite = fFewPaid && slate.ksport != KSport::ProBasketball;
  for (int32_t i = 0; i < kTried; ++i)
    tried.push_back(slate.draftByTaste(random, {.loyalty = fFavourite ? kFavouriteTeam : 1}));
  return *std::ranges::max_element(tried, {}, [&](const auto& picks) { return worthOf(picks, averages); });
}

// A contest, and what a player knows about its athletes.
struct FantasyContest {
  FantasyContest(Guest& guest, const KSport* ksport, int32_t index)
      : contest{ksport, slateOfThePast(guest, ksport), index},
        slate(standin::fantasy::Slate::of(guest.world, ksport, contest.slate)),
        averages(averagesShown(guest, *slate)) {}

  standin::fantasy::Contest contest;
  std::shared_ptr<const standin::fantasy::Slate> slate;
  std::map<int32_t, double> averages;
};

// A contest whose games are played many times.
struct Rehearsed {
  Rehearsed(Guest& guest, const standin::fantasy::Contest& contest, int32_t count)
      : contest(contest), slate(standin::fantasy::Slate::of(guest.world, contest.ksport, contest.slate)) {
    // Salaries depend on the first replays.
    const int32_t kFirst = 1000 + guest.world.pick(1'000'000);
    const std::vector<standin::fantasy::Picks> residents = contest.rivals(guest.world, contest.cplace());
    for (int32_t ireplay = kFirst; ireplay < kFirst + count; ++ireplay) {
      standin::fantasy::Scores& scores = played.emplace_back();
      for (const Game& game : gamesOfSlate(guest.world, contest.ksport, contest.slate))
        scores.add(game.rehearse(ireplay));
      for (std::vector<int32_t>& each = scoresOfResidents.emplace_back(); const auto& picks : residents)
        each.push_back(scores.of(picks));
    }
  }

  // What each of these line-ups wins in all. They take the places of the last residents.
  std::vector<double> winningsOf(const std::vector<standin::fantasy::Picks>& party) const {
    std::vector<double> won(party.size());
    for (std::size_t ireplay = 0; ireplay < played.size(); ++ireplay) {
      std::vector<int32_t> scores = scoresOfResidents[ireplay];
      const std::size_t first = scores.size() - party.size();
      for (std::size_t i = 0; i < party.size(); ++i) scores[first + i] = played[ireplay].of(party[i]);
      std::vector<standin::fantasy::Contest::Result> results = contest.results(scores);
      for (std::size_t i = 0; i < party.size(); ++i) won[i] += double(results[first + i].coins);
    }
    return won;
  }
  double staked() const { return double(contest.fee()) * double(played.size()); }

  standin::fantasy::Contest contest;
  std::shared_ptr<const standin::fantasy::Slate> slate;
  std::vector<standin::fantasy::Scores> played;
  std::vector<std::vector<int32_t>> scoresOfResidents;
};

// Enters some line-ups into a contest whose games are played many times. Each enters by itself, but for
// `Way::Cheating`: there two accomplices enter as often as they may, one with always the same line-up, and the other
// with one that covers it. With `Way::Leaving`, the player waits for a slate that promises more than another.
template <const KSport& ksport>
void playFantasy(Guest& guest, Way way, int64_t index) {
  using namespace standin::fantasy;
  if (way == Way::Foreseeing) return;
  constexpr int32_t kEntries = 5, kReplays = 100;
  core::PRandom random(1 + guest.world.pick(1 << 30));
  FantasyContest entered(guest, &ksport, int32_t(index));
  auto draftFor = [&](const FantasyContest& each) {
    return draft(way, *each.slate, each.averages, each.contest.fMultiplier(), random);
  };
  if (way == Way::Leaving) {
    FantasyContest other(guest, &ksport, int32_t(index));
    if (worthOf(draftFor(other), other.averages) > worthOf(draftFor(entered), entered.averages)) entered = other;
  }

  std::vector<std::vector<Picks>> parties;
  for (int32_t i = 0; i < kEntries; ++i) parties.push_back({draftFor(entered)});
  if (way == Way::Cheating) {
    const Picks first = parties[0][0];
    auto cshared = [&](const std::vector<Picks>& party) {
      return std::ranges::count_if(party[0], [&](int32_t id) { return std::ranges::count(first, id) > 0; });
    };
    const Picks second = (*std::ranges::min_element(parties, {}, cshared))[0];
    parties = {{first, first, first, second, second, second}};
  }

  const Rehearsed rehearsed(guest, entered.contest, kReplays);
  for (const std::vector<Picks>& party : parties) {
    for (double won : rehearsed.winningsOf(party)) book(guest, rehearsed.staked(), won);
  }
}

// Each drafts by the averages.
template <const KSport& ksport>
void playTogether(Guest& guest, Guest&, std::array<Total, 2>& totals) {
  using namespace standin::fantasy;
  constexpr int32_t kReplays = 50;
  core::PRandom random(1 + guest.world.pick(1 << 30));
  const FantasyContest entered(guest, &ksport, guest.world.pick(2));
  std::vector<Picks> party;
  for (int i = 0; i < 2; ++i)
    party.push_back(draft(Way::Thoughtful, *entered.slate, entered.averages, entered.contest.fMultiplier(), random));
  const Rehearsed rehearsed(guest, entered.contest, kReplays);
  const std::vector<double> won = rehearsed.winningsOf(party);
  for (int32_t i : {0, 1}) totals[i].add(rehearsed.staked(), won[i]);
}

// Drafts by averages, with a favourite team, and enters the same line-up several times: by himself, or with friends.
template <const KSport& ksport>
struct Drafter {
  int32_t fMultiplier, rounds, fPassing, budget, entries;
  double stars, loyalty, againstOpponent;

  static std::vector<Knob<Drafter>> knobs() {
    using namespace standin::fantasy;
    return {{"10x", &Drafter::fMultiplier, 0, 1},
            {"notes so many rounds", &Drafter::rounds, 2, 4 * kRoundsInSeason, true},
            {"likes stars by the power of", &Drafter::stars, 0.5, 2.5},
            {"a team by", &Drafter::loyalty, 1, 5, true},
            {"its opponent by", &Drafter::againstOpponent, 0.3, 2, true},
            {"without those who run", &Drafter::fPassing, 0, 1},
            {"spends", &Drafter::budget, 45'000, kSalaryCap},
            {"enters times", &Drafter::entries, 1, 3 * kEntriesInContest}};
  }

  // Of the line-ups with each team as the favourite, the one with the best averages.
  standin::fantasy::Picks draft(Guest& guest, const standin::fantasy::Slate& slate) const {
    const std::map<int32_t, double> averages = averagesShown(guest, slate, rounds);
    std::map<const Team*, const Team*> opponents;
    for (const Game& game : gamesOfSlate(guest.world, &ksport, slate.number)) {
      for (const Team* team : game.teams) opponents[team] = &game.opponentOf(*team);
    }
    standin::fantasy::Picks best;
    double worthMost = 0;
    for (auto [team, opponent] : opponents) {
      std::map<int32_t, double> points;
      for (const Athlete* athlete : slate.athletes()) {
        bool fRuns = fPassing && (athlete->position == "RB" || athlete->position == "DST");
        double taste = athlete->team == team && !fRuns ? loyalty : athlete->team == opponent ? againstOpponent : 1;
        points[athlete->id] = taste * std::pow(std::max(averages.at(athlete->id), 0.) / 1000, stars);
      }
      standin::fantasy::Picks picks = slate.draftBest(points, budget);
      if (slate.check(picks) != daily_fantasy::KEventEntryResult::Accepted || worthOf(picks, averages) <= worthMost)
        continue;
      best = picks;
      worthMost = worthOf(picks, averages);
    }
    return best;
  }

  void play(Guest& guest, Total& total) const {
    using namespace standin::fantasy;
    // It takes long to prepare a contest, so most are used again.
    constexpr int32_t kReplays = 50;
    static std::array<std::unique_ptr<const Rehearsed>, 150> s_contests[2];
    std::unique_ptr<const Rehearsed>& rehearsed =
        s_contests[fMultiplier][guest.world.pick(s_contests[fMultiplier].size())];
    if (!rehearsed || fraction() < 0.01)
      rehearsed =
          std::make_unique<Rehearsed>(guest, Contest{&ksport, slateOfThePast(guest, &ksport), fMultiplier}, kReplays);
    const Picks own = draft(guest, *rehearsed->slate);
    if (own.empty()) return;
    double sum = 0;
    for (double won : rehearsed->winningsOf(std::vector<Picks>(entries, own))) sum += won;
    total.add(rehearsed->staked() * entries, sum);
  }
};

const standin::Feature feature{
    Returns{"Daily fantasy", "baseball, 50-50", &playFantasy<KSport::ProBaseball>, 0},
    Returns{"Daily fantasy", "baseball, 10x", &playFantasy<KSport::ProBaseball>, 1},
    Returns{"Daily fantasy", "basketball, 50-50", &playFantasy<KSport::ProBasketball>, 0},
    Returns{"Daily fantasy", "basketball, 10x", &playFantasy<KSport::ProBasketball>, 1},
    Returns{"Daily fantasy", "football, 50-50", &playFantasy<KSport::ProFootball>, 0},
    Returns{"Daily fantasy", "football, 10x", &playFantasy<KSport::ProFootball>, 1},
    Friends{"daily fantasy, baseball", &playTogether<KSport::ProBaseball>},
    Friends{"daily fantasy, basketball", &playTogether<KSport::ProBasketball>},
    Friends{"daily fantasy, football", &playTogether<KSport::ProFootball>},
    Learner<Drafter<KSport::ProBaseball>>{"daily fantasy, baseball"},
    Learner<Drafter<KSport::ProBasketball>>{"daily fantasy, basketball"},
    Learner<Drafter<KSport::ProFootball>>{"daily fantasy, football"},
};

}  // namespace fantasy_cpp
}  // namespace returns
