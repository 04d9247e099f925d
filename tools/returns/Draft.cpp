#include <algorithm>
#include <map>

#include "app/place_navigation/model/DefPlace.h"
#include "games/fivecarddraft/model/GameSync.h"
#include "games/fivecarddraft/server/Messages.h"
#include "standin/fivecarddraft/DraftTable.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace draft_cpp {

using namespace fivecarddraft;
using standin::draft::Card, standin::draft::DraftTable, standin::draft::Lineup;

constexpr double kMsStep = 500;

Lineup choose(Lineup lineup, Way way, bool fExtraTrade) {
  if (way == Way::Simple) return lineup;
  if (way != Way::Offered) {
    lineup.chooseByAverage(standin::draft::kTrades + fExtraTrade);
    return lineup;
  }
  // Makes the two trades that the screen marks as the best, whatever the teams are.
  std::array<int32_t, cCardsInHand> slots{0, 1, 2, 3, 4};
  auto gainOf = [&](int32_t icard) { return lineup.pool[icard].average - lineup.dealt[icard].average; };
  std::ranges::stable_sort(slots, std::greater(), gainOf);
  for (int32_t i = 0; i < standin::draft::kTrades; ++i) lineup.rgfTraded[slots[i]] = gainOf(slots[i]) > 0;
  lineup.icardMVP = std::ranges::max(slots, {}, [&](int32_t icard) { return lineup.kept(icard).average; });
  return lineup;
}

void hear(Guest& guest) {
  guest.ask(SreqSimple<Msg::kCustomMessagePostGameReady>());
  guest.ask(SreqSimple<Msg::kCustomMessageJackpotCompleteReady>());
  guest.ask(SreqSimple<Msg::kCustomMessageActivateRoundRecapWidget>());
  guest.ask(SreqSimple<Msg::kCustomMessageRoundRecapReady>());
}

const standin::draft::Guest* seatOf(const Guest& guest) {
  return guest.player.room()->state<DraftTable>().find(guest.player);
}

bool fDealt(const Guest& guest) {
  const standin::draft::Guest* seat = seatOf(guest);
  return seat && seat->game.lineup && !seat->game.fWatches;
}

// Gives each of these guests a seat at the same table, and cards.
void awaitCards(const std::vector<Guest*>& guests, int64_t stake) {
  const app::DefGame& game = app::KgameCorvella::FerrowickPoker;
  for (Guest* guest : guests) {
    if (guest->player.room()->place == game.defPlace->url) continue;
    guest->player.state<standin::draft::Student>().fTutorialDone = true;
    auto betsize = std::ranges::find(game.rgbetsize, double(stake), &app::Betsize::coinMin);
    guest->goTo(game, game.buildGameconfig(&*betsize).get());
    guest->ask(SreqSimple<Msg::kCustomMessageClientInitialized>());
  }
  while (!std::ranges::all_of(guests, [](Guest* guest) { return fDealt(*guest); })) {
    guests[0]->casino.wait(kMsStep);
    for (Guest* guest : guests) {
      if (seatOf(*guest) && seatOf(*guest)->game.fWatches) hear(*guest);
    }
  }
}

bool takeExtraTrade(Guest& guest) {
  return guest.ask(SreqPowerUpActivated(KPowerup::kExtraTrade)).kserror == Kserror::Success;
}

// Plays a game to its end. `choose` returns what a guest does with his cards.
template <class Choose>
void playGame(const std::vector<Guest*>& guests, int64_t stake, const Choose& choose) {
  awaitCards(guests, stake);
  std::vector<Lineup> lineups;
  for (Guest* guest : guests) {
    const Lineup& lineup = lineups.emplace_back(choose(*guest));
    for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
      if (lineup.rgfTraded[icard]) guest->ask(SreqTradeCardSelected(icard, {.fSelected = true}));
    }
  }
  while (fDealt(*guests[0])) {
    for (std::size_t i = 0; i < guests.size(); ++i) {
      guests[i]->ask(SreqMVPCardSelected(std::max(lineups[i].icardMVP, 0), ModelCard()));
      guests[i]->ask(SreqSimple<Msg::kCustomMessageMVPInitComplete>());
    }
    guests[0]->casino.wait(kMsStep);
  }
}

void play(Guest& guest, Way way, int64_t stake) {
  if (way == Way::Foreseeing) return;
  playGame({&guest}, stake, [way](Guest& player) {
    bool fExtraTrade = way != Way::Offered && way != Way::Simple && takeExtraTrade(player);
    return choose(*seatOf(player)->game.lineup, way, fExtraTrade);
  });
  // A player who comes back has a new extra trade, so leaving after each draft might pay.
  if (way == Way::Leaving) guest.leave();
}

void playTogether(Guest& first, Guest& second, std::array<Total, 2>& totals) {
  constexpr int64_t kStake = 5000;
  const double before[] = {worthOf(first.player), worthOf(second.player)};
  playGame({&first, &second}, kStake,
           [](Guest& player) { return choose(*seatOf(player)->game.lineup, Way::Thoughtful, takeExtraTrade(player)); });
  for (int32_t i : {0, 1}) totals[i].add(kStake, kStake + worthOf(i == 0 ? first.player : second.player) - before[i]);
}

// Plays with friends at one table. They note who has scored how much in which weeks.
struct Drafter {
  int32_t friends, games;
  double memory;

  static std::vector<Knob<Drafter>> knobs() {
    return {{"friends at the table", &Drafter::friends, 0, 4},
            {"leaves after games", &Drafter::games, 1, 9},
            {"trusts notes by", &Drafter::memory, 0, 1}};
  }

  struct Note {
    int32_t year, weekStart, weekEnd;
    double average;
  };
  using Notes = std::multimap<const standin::sports::Athlete*, Note>;

  // The weeks from which the points of the running game come.
  static Note weeksOf(const Guest& guest) {
    for (auto push = guest.casino.pushes.rbegin(); push != guest.casino.pushes.rend(); ++push) {
      if (push->first != guest.player.userid || push->second.getTag() != Msg::kCustomMessageSyncGameState) continue;
      GameSync sync = GameSync::read(push->second);
      return {sync.gameYear, sync.gameWeekStart, sync.gameWeekEnd};
    }
    return {};
  }

  void learn(Card& card, const Note& now, const Notes& notes) const {
    auto [begin, end] = notes.equal_range(card.athlete);
    for (auto each = begin; each != end; ++each) {
      const Note& note = each->second;
      int32_t cweek = std::min(now.weekEnd, note.weekEnd) - std::max(now.weekStart, note.weekStart) + 1;
      if (note.year == now.year && cweek > 0)
        card.average += memory * cweek / (now.weekEnd - now.weekStart + 1) * (note.average - card.average);
    }
  }

  void play(Guest& guest, Total& total) const {
    constexpr int64_t kStake = 5000;
    static std::vector<std::unique_ptr<Guest>> s_friends;
    std::vector<Guest*> guests{&guest};
    for (std::size_t i = 0; i < std::size_t(friends); ++i) {
      if (i == s_friends.size()) s_friends.push_back(std::make_unique<Guest>(guest.casino));
      guests.push_back(s_friends[i].get());
    }
    Notes notes;
    double before = 0, after = 0;
    for (Guest* each : guests) before += double(each->player.coins());
    for (int32_t game = 0; game < games; ++game) {
      guest.casino.pushes.clear();
      playGame(guests, kStake, [&](Guest& player) {
        Lineup lineup = *seatOf(player)->game.lineup;
        for (auto* cards : {&lineup.dealt, &lineup.pool}) {
          for (Card& card : *cards) learn(card, weeksOf(player), notes);
        }
        lineup.chooseByAverage(standin::draft::kTrades + takeExtraTrade(player));
        return lineup;
      });
      // What everybody has kept is shown with its points.
      Note now = weeksOf(guest);
      for (standin::Player* player : guest.player.room()->players()) {
        const standin::draft::Guest* seat = guest.player.room()->state<DraftTable>().find(*player);
        for (int32_t icard = 0; seat && seat->game.lineup && icard < cCardsInHand; ++icard) {
          const Card& card = seat->game.lineup->kept(icard);
          now.average = double(card.points) / (now.weekEnd - now.weekStart + 1);
          notes.emplace(card.athlete, now);
        }
      }
    }
    for (Guest* each : guests) {
      each->leave();
      after += double(each->player.coins());
    }
    auto staked = double(kStake * games * int64_t(guests.size()));
    total.add(staked, staked + after - before);
  }
};

const standin::Feature feature{Returns{"Five-card draft", "5,000", &play, 5000},
                               Friends{"five-card draft", &playTogether}, Learner<Drafter>{"five-card draft"}};

}  // namespace draft_cpp
}  // namespace returns
