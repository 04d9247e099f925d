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

// Plays a contest's games many times.
std::vector<standin::fantasy::Scores> rehearse(Guest& guest, const standin::fantasy::Contest& contest, int32_t count) {
  // Salaries depend on the first replays.
  const int32_t kFirst = 1000 + guest.world.pick(1'000'000);
  std::vector<standin::fantasy::Scores> played(count);
  for (int32_t i = 0; i < count; ++i) {
    for (const Game& game : gamesOfSlate(guest.world, contest.ksport, contest.slate))
      played[i].add(game.rehearse(kFirst + i));
  }
  return played;
}

// What each of these line-ups wins in all. They take the places of the last residents.
std::vector<double> winningsOf(const std::vector<standin::fantasy::Picks>& party,
                               const standin::fantasy::Contest& contest, std::vector<standin::fantasy::Picks> field,
                               const std::vector<standin::fantasy::Scores>& played) {
  const std::size_t first = field.size() - party.size();
  std::ranges::copy(party, field.begin() + first);
  std::vector<double> won(party.size());
  for (const standin::fantasy::Scores& scores : played) {
    std::vector<int32_t> rgscore;
    for (const standin::fantasy::Picks& picks : field) rgscore.push_back(scores.of(picks));
    std::vector<standin::fantasy::Contest::Result> results = contest.results(rgscore);
    for (std::size_t i = 0; i < party.size(); ++i) won[i] += double(results[first + i].coins);
  }
  return won;
}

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

  const Contest& contest = entered.contest;
  const std::vector<Picks> rivals = contest.rivals(guest.world, contest.cplace());
  const std::vector<Scores> played = rehearse(guest, contest, kReplays);
  for (const std::vector<Picks>& party : parties) {
    for (double won : winningsOf(party, contest, rivals, played)) book(guest, double(contest.fee()) * kReplays, won);
  }
}

// Each drafts by the averages.
template <const KSport& ksport>
void playTogether(Guest& guest, Guest&, std::array<Total, 2>& totals) {
  using namespace standin::fantasy;
  constexpr int32_t kReplays = 50;
  core::PRandom random(1 + guest.world.pick(1 << 30));
  const FantasyContest entered(guest, &ksport, guest.world.pick(2));
  const Contest& contest = entered.contest;
  std::vector<Picks> party;
  for (int i = 0; i < 2; ++i)
    party.push_back(draft(Way::Thoughtful, *entered.slate, entered.averages, contest.fMultiplier(), random));
  std::vector<double> won =
      winningsOf(party, contest, contest.rivals(guest.world, contest.cplace()), rehearse(guest, contest, kReplays));
  for (int32_t i : {0, 1}) totals[i].add(double(contest.fee()) * kReplays, won[i]);
}

// Drafts by averages, with a favourite team, and enters the same line-up several times: by himself, or with friends.
template <const KSport& ksport>
struct Drafter {
  double multiplier, rounds, stars, loyalty, againstOpponent, passing, budget, entries;

  static std::vector<Knob<Drafter>> knobs() {
    using namespace standin::fantasy;
    return {{"10x from 1", &Drafter::multiplier, 0, 1.99},
            {"notes so many rounds", &Drafter::rounds, 2, 4 * kRoundsInSeason, true},
            {"likes stars by the power of", &Drafter::stars, 0.5, 2.5},
            {"a team by", &Drafter::loyalty, 1, 5, true},
            {"its opponent by", &Drafter::againstOpponent, 0.3, 2, true},
            {"without those who run from 1", &Drafter::passing, 0, 1.99},
            {"spends", &Drafter::budget, 45'000, kSalaryCap},
            {"enters times", &Drafter::entries, 1, 3 * kEntriesInContest + 0.99}};
  }

  // Of the line-ups with each team as the favourite, the one with the best averages.
  standin::fantasy::Picks draft(Guest& guest, const standin::fantasy::Slate& slate) const {
    const std::map<int32_t, double> averages = averagesShown(guest, slate, int32_t(rounds));
    std::map<const Team*, const Team*> opponents;
    for (const Game& game : gamesOfSlate(guest.world, &ksport, slate.number)) {
      for (const Team* team : game.teams) opponents[team] = &game.opponentOf(*team);
    }
    standin::fantasy::Picks best;
    double worthMost = 0;
    for (auto [team, opponent] : opponents) {
      std::map<int32_t, double> points;
      for (const Athlete* athlete : slate.athletes()) {
        bool fRuns = passing >= 1 && (athlete->position == "RB" || athlete->position == "DST");
        double taste = athlete->team == team && !fRuns ? loyalty : athlete->team == opponent ? againstOpponent : 1;
        points[athlete->id] = taste * std::pow(std::max(averages.at(athlete->id), 0.) / 1000, stars);
      }
      standin::fantasy::Picks picks = slate.draftBest(points, int32_t(budget));
      if (slate.check(picks) != daily_fantasy::KEventEntryResult::Accepted || worthOf(picks, averages) <= worthMost)
        continue;
      best = picks;
      worthMost = worthOf(picks, averages);
    }
    return best;
  }

  void play(Guest& guest, Total& total) const {
    using namespace standin::fantasy;
    // It takes long to make a slate, so most are used again.
    static std::array<std::shared_ptr<const Slate>, 200> s_slates;
    std::shared_ptr<const Slate>& slate = s_slates[guest.world.pick(s_slates.size())];
    if (!slate || fraction() < 0.1) slate = Slate::of(guest.world, &ksport, slateOfThePast(guest, &ksport));
    const Contest contest{&ksport, slate->number, int32_t(multiplier)};
    const Picks own = draft(guest, *slate);
    if (own.empty()) return;
    constexpr int32_t kReplays = 50;
    const std::vector<Picks> party(std::size_t(entries), own);
    for (double won :
         winningsOf(party, contest, contest.rivals(guest.world, contest.cplace()), rehearse(guest, contest, kReplays)))
      total.add(double(contest.fee()) * kReplays, won);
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
