#include <algorithm>

#include "standin/daily_fantasy/Contest.h"
#include "tools/returns/Returns.h"

// Contests and bets on games that are already over. Their results are computed from the games' numbers, as they are in
// play.
namespace returns {
namespace sports_cpp {

using namespace standin::sports;

int32_t slateOfThePast(Guest& guest, const KSport* ksport) {
  return slateAt(ksport, guest.world.date()) - 100 - guest.world.pick(100'000);
}

// Daily fantasy

// The average points of a slate's athletes in this season, as the client shows them.
std::map<int32_t, double> averagesShown(Guest& guest, const standin::fantasy::Slate& slate) {
  std::map<int32_t, double> averages;
  for (const Athlete* athlete : slate.athletes()) averages[athlete->id] = 0;
  for (const Game& game : gamesOfSlate(guest.world, slate.ksport, slate.number)) {
    for (const Team* team : game.teams) {
      for (auto [id, points] :
           averagesOfTeam(guest.world, *team, slate.round - kRoundsInSeason, slate.round - 1, slate.dateStart))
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

// Enters some line-ups into a contest whose games are played many times. Each enters by itself, but for
// `Way::Cheating`: there two accomplices enter as often as they may, one with always the same line-up, and the other
// with one that covers it. With `Way::Leaving`, the player waits for a slate that promises more than another.
template <const KSport& ksport>
void playFantasy(Guest& guest, Way way, int64_t index) {
  using namespace standin::fantasy;
  if (way == Way::Foreseeing) return;
  // Salaries depend on the first replays.
  constexpr int32_t kEntries = 5, kReplays = 100, kFirstReplay = 1000;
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

  const Contest& contest = entered.contest;
  std::vector<Picks> rivals = contest.rivals(guest.world, contest.cplace());
  double staked = 0, won = 0;
  for (int32_t ireplay = 0; ireplay < kReplays; ++ireplay) {
    Scores scores;
    for (const Game& game : gamesOfSlate(guest.world, &ksport, contest.slate))
      scores.add(game.rehearse(kFirstReplay + ireplay));
    std::vector<int32_t> rgscoreRivals;
    for (const Picks& rival : rivals) rgscoreRivals.push_back(scores.of(rival));
    for (const std::vector<Picks>& party : parties) {
      std::vector<int32_t> rgscore = rgscoreRivals;
      for (std::size_t i = 0; i < party.size(); ++i) rgscore[i] = scores.of(party[i]);
      std::vector<Contest::Result> results = contest.results(rgscore);
      for (std::size_t i = 0; i < party.size(); ++i) won += double(results[i].coins);
      staked += double(party.size()) * double(contest.fee());
    }
  }
  book(guest, staked, won);
}

const standin::Feature feature{
    Returns{"Daily fantasy", "baseball, 50-50", &playFantasy<KSport::ProBaseball>, 0},
    Returns{"Daily fantasy", "baseball, 10x", &playFantasy<KSport::ProBaseball>, 1},
    Returns{"Daily fantasy", "basketball, 50-50", &playFantasy<KSport::ProBasketball>, 0},
    Returns{"Daily fantasy", "basketball, 10x", &playFantasy<KSport::ProBasketball>, 1},
    Returns{"Daily fantasy", "football, 50-50", &playFantasy<KSport::ProFootball>, 0},
    Returns{"Daily fantasy", "football, 10x", &playFantasy<KSport::ProFootball>, 1},
};

}  // namespace sports_cpp
}  // namespace returns
