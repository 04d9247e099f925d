#include <algorithm>
#include <cmath>

#include "standin/live_betting/Entries.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace liveBetting_cpp {

using namespace standin::sports;
using live_betting::DefQuestion, live_betting::KAnswer, live_betting::KQuestion;
using standin::live::Ask, standin::live::Entry, standin::live::Ledger, standin::live::Span, standin::live::Standing;

// An inning or a drive of a game that is already over. The clock goes back to it, and so the guest and some friends can
// bet on it.
struct Period {
  Period(Guest& guest, const KSport* ksport)
      : guest(guest),
        now(guest.world.date()),
        game(standin::sports::game(guest.world, ksport,
                                   (slateAt(ksport, now) - 100 - guest.world.pick(100'000)) * kGamesInSlate)),
        number(2 + guest.world.pick(7)),
        span(standin::live::spanOf(game, number)),
        asks(standin::live::asksOf(game, number)) {
    for (int32_t i = 0; i < kPlayers; ++i) player(i).state<Ledger>() = {};
  }
  ~Period() { setDate(now); }

  static constexpr int32_t kPlayers = 4;
  standin::Player& player(int32_t index) const { return guest.world.player(guest.player.userid + index); }

  Date after(double seconds) const { return {span.open.milliseconds + 1000 * seconds}; }
  void setDate(Date date) const { guest.casino.clock.setDate(date.milliseconds); }

  // Bets at a date, and answers everything from then on, or passes lightning bets for which nothing is chosen.
  template <class Choose>
  void enter(int32_t index, Date date, double coins, const Choose& choose) const {
    Ledger& ledger = player(index).state<Ledger>();
    Entry entry{.idGame = game.id(), .coins = int64_t(coins), .period = number, .date = date};
    for (const Ask& ask : asks) {
      if (!ask.def().fLightningBet()) entry.answers[ask.id] = *choose(ask);
    }
    ledger.add(entry);
    for (const Ask& ask : asks) {
      if (!ask.def().fLightningBet() || !entry.fAsked(ask) || ledger.calls.contains(ask.id)) continue;
      setDate(ask.dateOpen);
      if (std::optional<KAnswer> kanswer = choose(ask)) ledger.calls[ask.id] = *kanswer;
    }
  }

  // How an entry stands by now. A player has at least one.
  Standing standing(int32_t index, std::size_t ientry = 0) const {
    const Entry& entry = player(index).state<Ledger>().entries.at(ientry);
    std::vector<Standing> standings = standingsOf(player(index), entry);
    return *std::ranges::find_if(standings, [&](const Standing& each) {
      return each.userid == player(index).userid && each.idEntry == entry.id;
    });
  }

  // How many residents have less than no points by now.
  int64_t cbelowZero(int32_t index) const {
    const Entry& entry = player(index).state<Ledger>().entries.at(0);
    return std::ranges::count_if(standingsOf(player(index), entry),
                                 [](const Standing& each) { return !each.idEntry && each.score < 0; });
  }

  // What a player has staked, and what came back.
  std::pair<double, double> results(int32_t index) const {
    setDate(now);
    std::pair<double, double> sum;
    for (std::size_t i = 0; i < player(index).state<Ledger>().entries.size(); ++i) {
      Standing result = standing(index, i);
      sum.first += double(result.coins), sum.second += double(result.coinsWon);
    }
    return sum;
  }

  Guest& guest;
  const Date now;
  const Game game;
  const int32_t number;
  const Span span;
  const std::vector<Ask> asks;
};

// The answer that is worth most to somebody who goes by the field as much as `knowledge`, and by the points as much as
// `power`.
KAnswer choose(const Ask& ask, const State& state, double knowledge, double power) {
  const DefQuestion& def = ask.def();
  double lean = 0;
  if (ask.kquestion == KQuestion::kLightningPuntThisDrive) lean = (state.distance - 7) / 10. + (25 - state.spot) / 50.;
  if (ask.kquestion == KQuestion::kLightningFirstDownNextPlay) lean = (3 - state.distance) / 5.;
  const double first = std::clamp(def.chance + knowledge * lean, 0., 1.);
  auto worthOf = [&](KAnswer kanswer) {
    double chance = kanswer == KAnswer::kHomeOrYes ? first : def.cAnswer() == 2 ? 1 - first : def.chanceOf(kanswer);
    return chance * std::pow(def.pointsFor(kanswer), power);
  };
  KAnswer best{};
  for (int32_t i = 1; i < def.cAnswer(); ++i) best = worthOf(KAnswer(i)) > worthOf(best) ? KAnswer(i) : best;
  return best;
}

// With `Way::Simple` it is always "no".
std::optional<KAnswer> answer(const Period& period, Way way, const Ask& ask) {
  if (way == Way::Offered) return KAnswer(period.guest.world.pick(ask.def().cAnswer()));
  // In football the answers are about as likely, so their points count.
  const double power = period.game.ksport == &KSport::ProFootball ? 1.2 : 0.5;
  return way == Way::Simple ? KAnswer::kAwayOrNo : choose(ask, period.game.state(ask.dateOpen), 0.2, power);
}

// Enters within a second, or with `Way::Leaving` later. With `Way::Cheating`, a friend has entered at the lowest stake,
// and the player follows if that one is doing well.
template <const KSport& ksport>
void playLiveBetting(Guest& guest, Way way, int64_t coins) {
  if (way == Way::Foreseeing) return;
  Period period(guest, &ksport);
  auto choose = [&](const Ask& ask) { return answer(period, way, ask); };
  const Date begin = period.after(1), later = period.after(40);
  if (period.span.close <= later) return playLiveBetting<ksport>(guest, way, coins);
  bool fFollows = true;
  if (way == Way::Cheating) {
    period.enter(1, begin, double(coins) / 100, choose);
    period.setDate(later);
    fFollows = period.standing(1).place <= 5;
  }
  if (fFollows) period.enter(0, way == Way::Leaving || way == Way::Cheating ? later : begin, double(coins), choose);
  for (int32_t i : {0, 1}) {
    auto [staked, returned] = period.results(i);
    book(guest, staked, returned);
  }
}

// The second joins a moment after the first, and both think before they answer.
template <const KSport& ksport>
void playTogether(Guest& guest, Guest&, std::array<Total, 2>& totals) {
  Period period(guest, &ksport);
  for (int32_t i : {0, 1})
    period.enter(i, period.after(1 + i), 5000, [&](const Ask& ask) { return answer(period, Way::Thoughtful, ask); });
  for (int32_t i : {0, 1}) {
    auto [staked, returned] = period.results(i);
    totals[i].add(staked, returned);
  }
}

// Bets a high stake. Beside it are low ones on the same inning or drive: more of his own, where that is allowed, and
// those of friends. He may see how a friend does before he enters, and how he does himself before he answers.
template <const KSport& ksport>
struct LiveBetting {
  int32_t entries, friends, friendsPlace, placePassing, belowZero;
  double stake, enters, friendsEnter, daring, daringBehind, knowledge;

  static std::vector<Knob<LiveBetting>> knobs() {
    constexpr bool fOnlyOne = &ksport == &KSport::ProFootball;
    return {{"stakes", &LiveBetting::stake, 5000, 100'000'000, true},
            {"and so often 5,000", &LiveBetting::entries, 0, fOnlyOne ? 0 : 20},
            {"friends who stake 5,000", &LiveBetting::friends, 0, Period::kPlayers - 1},
            {"enters after seconds", &LiveBetting::enters, 1, 200, true},
            {"the friends after", &LiveBetting::friendsEnter, 1, 200, true},
            {"follows one whose place is at most", &LiveBetting::friendsPlace, 1, 20},
            {"values points by the power of", &LiveBetting::daring, -1, 3},
            {"when he is behind", &LiveBetting::daringBehind, -1, 3},
            {"goes by the field", &LiveBetting::knowledge, 0, 0.4},
            {"passes if his place is at most", &LiveBetting::placePassing, 0, 20},
            {"and so many residents are below zero", &LiveBetting::belowZero, 0, 19}};
  }

  void play(Guest& guest, Total& total) const {
    Period period(guest, &ksport);
    auto chooseFor = [&](int32_t index) {
      return [this, index, &period](const Ask& ask) -> std::optional<KAnswer> {
        const int32_t place = ask.def().fLightningBet() ? period.standing(index).place : 0;
        if (place && place <= placePassing && period.cbelowZero(index) >= belowZero) return std::nullopt;
        const bool fBehind = place > 10;
        return choose(ask, period.game.state(ask.dateOpen), knowledge, fBehind ? daringBehind : daring);
      };
    };
    const Date date = period.after(enters), dateOfFriends = period.after(friendsEnter);
    const int32_t cfriend = dateOfFriends < period.span.close ? friends : 0;
    for (int32_t i = 1; i <= cfriend; ++i) period.enter(i, dateOfFriends, 5000, chooseFor(i));
    period.setDate(date);
    bool fEnters = date < period.span.close;
    if (cfriend && dateOfFriends < date) fEnters &= period.standing(1).place <= friendsPlace;
    for (int32_t i = 0; fEnters && i <= entries; ++i) period.enter(0, date, i ? 5000 : stake, chooseFor(0));
    std::pair<double, double> sum;
    for (int32_t i = 0; i <= cfriend; ++i) {
      auto [staked, returned] = period.results(i);
      sum.first += staked, sum.second += returned;
    }
    total.add(sum.first, sum.second);
  }
};

const standin::Feature feature{Returns{"Live betting", "baseball", &playLiveBetting<KSport::ProBaseball>, 500'000},
                               Returns{"Live betting", "football", &playLiveBetting<KSport::ProFootball>, 500'000},
                               Friends{"live betting, baseball", &playTogether<KSport::ProBaseball>},
                               Friends{"live betting, football", &playTogether<KSport::ProFootball>},
                               Learner<LiveBetting<KSport::ProBaseball>>{"live betting, baseball"},
                               Learner<LiveBetting<KSport::ProFootball>>{"live betting, football"}};

}  // namespace liveBetting_cpp
}  // namespace returns
