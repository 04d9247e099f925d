#include <algorithm>

#include "games/bet_zone/model/Odds.h"
#include "standin/bet_zone/Board.h"
#include "standin/daily_fantasy/Contest.h"
#include "standin/live_betting/Entries.h"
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

// Drafts by Auto. With `Way::Thoughtful`, it is the line-up with the best averages out of many. Where few entries are
// paid, they have a favourite team, except in basketball. With `Way::Simple` a line-up is full of one team.
standin::fantasy::Picks draft(Way way, const standin::fantasy::Slate& slate, const std::map<int32_t, double>& averages,
                              bool fFewPaid, core::PRandom& random) {
  constexpr int32_t kTried = 30;
  constexpr double kOneTeam = 4, kFavouriteTeam = 1.6;
  if (way == Way::Offered) return slate.draft(0, random);
  if (way == Way::Simple) return slate.draftFavourites(random, kOneTeam);
  standin::fantasy::Picks best;
  double worthBest = -1;
  for (int32_t i = 0; i < kTried; ++i) {
    bool fFavourite = fFewPaid && slate.ksport != KSport::ProBasketball;
    standin::fantasy::Picks picks = slate.draftFavourites(random, fFavourite ? kFavouriteTeam : 1);
    double worth = 0;
    for (int32_t id : picks) worth += averages.at(id);
    if (worth > worthBest) worthBest = worth, best = picks;
  }
  return best;
}

// Enters some line-ups, each by itself, into a contest whose games are played many times.
template <const KSport& ksport>
void playFantasy(Guest& guest, Way way, int64_t index) {
  using namespace standin::fantasy;
  if (way > Way::Simple) return;
  // Salaries depend on the first replays.
  constexpr int32_t kEntries = 5, kReplays = 100, kFirstReplay = 1000;
  Contest contest{&ksport, slateOfThePast(guest, &ksport), int32_t(index)};
  std::shared_ptr<const Slate> slate = Slate::of(guest.world, &ksport, contest.slate);
  std::map<int32_t, double> averages;
  if (way == Way::Thoughtful) averages = averagesShown(guest, *slate);
  core::PRandom random(1 + guest.world.pick(1 << 30));
  std::vector<Picks> entries, rivals = contest.rivals(guest.world, contest.cplace() - 1);
  for (int32_t i = 0; i < kEntries; ++i) entries.push_back(draft(way, *slate, averages, contest.fMultiplier(), random));

  double won = 0;
  for (int32_t ireplay = 0; ireplay < kReplays; ++ireplay) {
    Scores scores;
    for (const Game& game : gamesOfSlate(guest.world, &ksport, contest.slate))
      scores.add(game.rehearse(kFirstReplay + ireplay));
    std::vector<int32_t> rgscore{0};
    for (const Picks& rival : rivals) rgscore.push_back(scores.of(rival));
    for (const Picks& entry : entries) {
      rgscore[0] = scores.of(entry);
      won += double(contest.results(rgscore)[0].coins);
    }
  }
  book(guest, kEntries * kReplays * double(contest.fee()), won);
}

// Live betting

using standin::live::Ask, standin::live::Entry, standin::live::Ledger, live_betting::KAnswer;

// Picks the answer that is worth most by the odds. With `Way::Simple` it is always "no".
KAnswer answer(Guest& guest, Way way, const Ask& ask) {
  const live_betting::DefQuestion& def = ask.def();
  if (way == Way::Offered) return KAnswer(guest.world.pick(def.cAnswer()));
  if (way == Way::Simple) return KAnswer::kAwayOrNo;
  return standin::live::bestAnswer(def);
}

// Enters within a second, or with `Way::Leaving` later. Returns none if the period is over by then.
const Entry* enter(Guest& guest, Way way, const Game& game, int32_t period, int64_t coins) {
  standin::live::Span span = standin::live::spanOf(game, period);
  Date date{span.open.milliseconds + (way == Way::Leaving ? 40'000 : 1000)};
  if (span.close < date) return nullptr;
  Ledger& ledger = guest.player.state<Ledger>();
  Entry entry{.idGame = game.id(), .coins = coins, .period = period, .date = date};
  for (const Ask& ask : standin::live::asksOf(game, period)) {
    bool fLightning = ask.def().fLightningBet();
    if (!fLightning || date < ask.dateClose)
      (fLightning ? ledger.calls : entry.answers)[ask.id] = answer(guest, way, ask);
  }
  ledger.add(entry);
  return &ledger.entries.back();
}

// Plays a contest. With `Way::Cheating` an accomplice enters ten times at the lowest stake, and loses on purpose.
template <const KSport& ksport>
void playLiveBetting(Guest& guest, Way way, int64_t coins) {
  if (way == Way::Foreseeing) return;
  Game game = standin::sports::game(guest.world, &ksport, slateOfThePast(guest, &ksport) * kGamesInSlate);
  int32_t period = 2 + guest.world.pick(7);
  standin::Player& accomplice = guest.world.player(guest.player.userid + 1);
  for (standin::Player* player : {&guest.player, &accomplice}) player->state<Ledger>() = {};
  const Entry* entry = enter(guest, way, game, period, coins);
  if (!entry) return playLiveBetting<ksport>(guest, way, coins);
  for (int i = 0; way == Way::Cheating && i < 10; ++i) {
    accomplice.state<Ledger>().add({.idGame = game.id(), .coins = coins / 100, .period = period, .date = entry->date});
  }
  double staked = 0, won = 0;
  for (const standin::live::Standing& standing : standingsOf(guest.player, *entry)) {
    if (standing.idEntry) staked += double(standing.coins), won += double(standing.coinsWon);
  }
  book(guest, staked, won);
}

// The sports book

int32_t choiceOf(Way way, const standin::book::Question& question, int32_t home) {
  int32_t favourite = question.choices[0].line < question.choices[1].line ? 0 : 1;
  return way == Way::Offered ? home : way == Way::Thoughtful ? favourite : 1 - favourite;
}

void playBetZone(Guest& guest, Way way, int64_t) {
  using namespace standin::book;
  if (way > Way::Simple) return;
  constexpr int32_t kKinds = 5;
  constexpr double kCoins = 1'000'000;
  const League& league = leagues()[guest.world.pick(leagues().size())];
  Game game = standin::sports::game(guest.world, league.ksport, slateOfThePast(guest, league.ksport) * kGamesInSlate);
  Question question = *findQuestion(guest.world, int64_t(game.id()) * kKinds + guest.world.pick(3));
  if (!question.iwinner) return;
  int32_t ichoice = choiceOf(way, question, 0);
  book(guest, kCoins,
       *question.iwinner == ichoice ? bet_zone::getGrossCoinsWon(question.choices[ichoice].line, kCoins) : 0);
}

const standin::Feature feature{
    Returns{"Daily fantasy", "baseball, 50-50", &playFantasy<KSport::ProBaseball>, 0},
    Returns{"Daily fantasy", "baseball, 10x", &playFantasy<KSport::ProBaseball>, 1},
    Returns{"Daily fantasy", "basketball, 50-50", &playFantasy<KSport::ProBasketball>, 0},
    Returns{"Daily fantasy", "basketball, 10x", &playFantasy<KSport::ProBasketball>, 1},
    Returns{"Daily fantasy", "football, 50-50", &playFantasy<KSport::ProFootball>, 0},
    Returns{"Daily fantasy", "football, 10x", &playFantasy<KSport::ProFootball>, 1},
    Returns{"Live betting", "baseball", &playLiveBetting<KSport::ProBaseball>, 500'000},
    Returns{"Live betting", "football", &playLiveBetting<KSport::ProFootball>, 500'000},
    Returns{"Bet zone", "", &playBetZone},
};

}  // namespace sports_cpp
}  // namespace returns
