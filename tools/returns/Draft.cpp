#include <algorithm>

#include "app/place_navigation/model/DefPlace.h"
#include "games/fivecarddraft/server/Messages.h"
#include "standin/fivecarddraft/DraftTable.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace draft_cpp {

using namespace fivecarddraft;
using standin::draft::DraftTable, standin::draft::Lineup;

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

void play(Guest& guest, Way way, int64_t stake) {
  if (way == Way::Foreseeing) return;
  const app::DefGame& game = app::KgameCorvella::FerrowickPoker;
  if (guest.player.room()->place != game.defPlace->url) {
    guest.player.state<standin::draft::Student>().fTutorialDone = true;
    auto betsize = std::ranges::find(game.rgbetsize, double(stake), &app::Betsize::coinMin);
    guest.goTo(game, game.buildGameconfig(&*betsize).get());
    guest.ask(SreqSimple<Msg::kCustomMessageClientInitialized>());
  }
  DraftTable& table = guest.player.room()->state<DraftTable>();
  auto seat = [&] { return table.find(guest.player); };
  auto fDealt = [&] { return seat() && seat()->game.lineup && !seat()->game.fWatches; };
  while (!fDealt()) {
    guest.casino.wait(kMsStep);
    if (seat() && seat()->game.fWatches) hear(guest);
  }

  bool fExtraTrade = way != Way::Offered && way != Way::Simple &&
                     guest.ask(SreqPowerUpActivated(KPowerup::kExtraTrade)).kserror == Kserror::Success;
  Lineup lineup = choose(*seat()->game.lineup, way, fExtraTrade);
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    if (lineup.rgfTraded[icard]) guest.ask(SreqTradeCardSelected(icard, {.fSelected = true}));
  }
  while (fDealt()) {
    guest.ask(SreqMVPCardSelected(std::max(lineup.icardMVP, 0), ModelCard()));
    guest.ask(SreqSimple<Msg::kCustomMessageMVPInitComplete>());
    guest.casino.wait(kMsStep);
  }
  // A player who comes back has a new extra trade, so leaving after each draft might pay.
  if (way == Way::Leaving) guest.leave();
}

const standin::Feature feature{Returns{"Five-card draft", "5,000", &play, 5000}};

}  // namespace draft_cpp
}  // namespace returns
