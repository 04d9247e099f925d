#include <algorithm>
#include <deque>

#include "base/Text.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "standin/charms/Charms.h"
#include "standin/slots/Machine.h"
#include "standin/tournaments/Tournaments.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace slots_cpp {

using namespace slotmachine;
using standin::Machine;

constexpr int kSpinsInAGame = 100;

void spin(Guest& guest, const ConfigSlotMachine& config, int32_t betPerLine, Way way) {
  auto play = [&](KbonusGameAction action) { guest.ask(SreqPlayBonusGame(config.gameID, action)); };
  auto answer = guest.ask(SreqPlaySlotMachine(config.gameID, config.numPaylines, betPerLine, false, 0));
  DataPayout won;
  for (const DataSpinResult& result : answer.spinResults(config)) won += result.winnings();
  if (won.getValue(KpayoutType::kBonusGame) > 0) way == Way::Leaving ? guest.loseLine() : play(KbonusGameAction::Play);
  if (way == Way::Cheating) {
    guest.ask(SreqPlaySlotMachine(config.gameID, config.numPaylines, betPerLine + 1, true, 0));
    play(KbonusGameAction::Play);
    play(KbonusGameAction::PlayRetentionBonus);
  }
}

// Plays a slot machine. A player who changes stakes lights the lamps of a safe at the lowest, and opens it at the
// highest.
void play(Guest& guest, Way way, int64_t gameid) {
  if (way == Way::Foreseeing) return;
  const std::vector<ConfigSlotMachine>& all = ConfigSlotMachine::all();
  static std::size_t imachine = 0;
  ++imachine;
  const ConfigSlotMachine& config =
      gameid ? *ConfigSlotMachine::fromGameid(int32_t(gameid)) : all[imachine % all.size()];
  if (way == Way::Thoughtful) guest.world.set(imachine % 2 ? "special=5:1:0" : text("special=6:1:", config.gameID));
  SreqGetSlotMachineDetails details(config.gameID, 1, nullptr);
  std::vector<int32_t> bets = guest.ask(details).bets;
  int32_t points = 0;
  for (int i = 0; i < kSpinsInAGame; ++i) {
    if (config.retentionCost) points = guest.ask(details).retentionPoints;
    bool fHigh = way == Way::Leaving ? points + 2 >= config.retentionPointsNeeded && points > 0 : way != Way::Simple;
    spin(guest, config, fHigh ? bets.back() : bets.front(), way);
    if (config.retentionCost && guest.ask(details).retentionPoints >= config.retentionPointsNeeded)
      guest.ask(SreqPlayBonusGame(config.gameID, KbonusGameAction::PlayRetentionBonus));
  }
}

Ref<Tourney> openTournament(Guest& guest, int32_t kind) {
  for (const MessageBody& listed :
       guest.ask(SreqGetTournaments(true)).msgbody.getChildByTag(Tag::kDBContests).getChildren(Tag::kDBContests)) {
    if (auto tourney = make<Tourney>(listed); tourney->ktourneyslots->dbvalue() == kind) return tourney;
  }
  throw base::Error("No tournament is of kind ", kind);
}

// What a player has won in his last tournament, an hour after its end.
double prizeOf(Guest& guest) {
  return guest.ask(SreqMyTournaments(1)).rgtourneyResult[0].coinWinnings.toNumber();
}

// Plays a tournament of type `kind`.
void playTournament(Guest& guest, Way way, int64_t kind) {
  if (way != Way::Offered) return;
  Ref<Tourney> tourney = openTournament(guest, int32_t(kind));
  guest.ask(SreqEnterTournament(*tourney));
  book(guest, tourney->coinEntry.toNumber(), tourney->coinEntry.toNumber());
  const ConfigSlotMachine& config = *ConfigSlotMachine::fromGameid(tourney->gameid);
  int32_t bet = guest.ask(SreqGetSlotMachineDetails(config.gameID, 0, tourney)).bets.front();
  for (int i = 0; i < standin::Contest::kSpins; ++i) spin(guest, config, bet, way);
  guest.casino.clock.advance(2 * 3'600'000);
  prizeOf(guest);
}

// Enters a tournament with several accounts, and keeps his bonus games until it is over. Then he plays them, unless so
// many of the shown players are ahead of him that he would rather be worse.
struct Tournament {
  int32_t kind, hour, accounts;
  double keepsFrom, keepsTo;

  static std::vector<Knob<Tournament>> knobs() {
    return {{"of kind", &Tournament::kind, 1, 4},
            {"on the machine of hour", &Tournament::hour, 0, 6},
            {"with accounts", &Tournament::accounts, 1, 60, true},
            {"plays no bonus games if so many are ahead", &Tournament::keepsFrom, 0, 1},
            {"to", &Tournament::keepsTo, 0, 1}};
  }

  static double shareAhead(Guest& guest, const Tourney& tourney) {
    std::vector<Tourneyscore> scores = guest.ask(SreqCurrentTournamentScores(tourney.id)).scores;
    double own = std::ranges::find(scores, guest.player.userid, &Tourneyscore::userid)->score;
    auto cahead = std::ranges::count_if(scores, [&](const Tourneyscore& each) { return each.score > own; });
    return double(cahead) / double(scores.size() - 1);
  }

  void play(Guest&, Total& total) const {
    Casino casino;
    casino.clock.advance(3'600'000 * hour);
    std::deque<Guest> guests;
    Ref<Tourney> tourney;
    for (bool fFull = false; std::ssize(guests) < accounts && !fFull;) {
      Guest& each = guests.emplace_back(casino);
      if (!tourney) tourney = openTournament(each, kind);
      fFull = !fSuccess(each.ask(SreqEnterTournament(*tourney)).kserror);
      if (fFull) guests.pop_back();
    }
    const ConfigSlotMachine& config = *ConfigSlotMachine::fromGameid(tourney->gameid);
    for (Guest& each : guests) {
      int32_t bet = each.ask(SreqGetSlotMachineDetails(config.gameID, 0, tourney)).bets.front();
      for (int i = 0; i < standin::Contest::kSpins; ++i)
        each.ask(SreqPlaySlotMachine(config.gameID, config.numPaylines, bet, false, 0));
    }
    casino.clock.advance(2 * 3'600'000);
    for (Guest& each : guests) {
      if (double share = shareAhead(each, *tourney); share >= keepsFrom && share <= keepsTo) continue;
      while (each.ask(SreqPlayBonusGame(config.gameID, KbonusGameAction::Play)).result.error == Kserror::Success) {
      }
    }
    double won = 0;
    for (Guest& each : guests) won += prizeOf(each);
    total.add(tourney->coinEntry.toNumber() * double(guests.size()), won);
  }
};

// An Elite member, who wears four charms and takes the rewards of his levels. He plays at the highest bet, while the
// jackpot can't grow any more.
struct Slots {
  int32_t machine, day;

  static std::vector<Knob<Slots>> knobs() {
    return {{"at the machine in line", &Slots::machine, 1, double(ConfigSlotMachine::all().size())},
            {"on a day without a special, of Pellora or of free spins", &Slots::day, 0, 2}};
  }

  void play(Guest&, Total& total) const {
    constexpr double kCashBack = 0.02, kCharms = 4 / 4000., kLevels = 1 / 250.;
    constexpr double kJackpot = double(standin::kBetsProgressiveMost) / standin::kOddsProgressive;
    constexpr int64_t kBetPerLine = 100;
    const ConfigSlotMachine& config = ConfigSlotMachine::all()[std::size_t(machine - 1)];
    const int64_t coinsBet = kBetPerLine * config.numPaylines;
    const Machine::Stake stake{kBetPerLine, 0, day == 1, day == 2};
    const Machine& rules = Machine::fromGameid(config.gameID);
    static standin::Random random(standin::Random::newKey(), "slots");
    standin::Meter meter;
    for (int i = 0; i < 10 * kSpinsInAGame; ++i) {
      double won = double(rules.coinsOfSpin(random, stake, &meter)) / double(coinsBet);
      total.add(1, won + kJackpot + kCashBack + kCharms + kLevels);
    }
  }
};

// Measures one machine, spin by spin. A spin includes everything that follows from one bet.
std::string measure(const ConfigSlotMachine& config) {
  constexpr int kSpins = 1'000'000;
  Machine machine(config);
  standin::Random random(config.gameID);
  standin::Meter meter;
  double sum = 0, most = 0;
  int cwin = 0, cgood = 0, cbig = 0;
  for (int i = 0; i < kSpins; ++i) {
    double bets = double(machine.coinsOfSpin(random, {100}, &meter)) / (100 * config.numPaylines);
    sum += bets, most = std::max(most, bets);
    cwin += bets > 0, cgood += bets >= 1, cbig += bets >= 100;
  }
  char st[200];
  std::snprintf(st, sizeof st, "%.2f | %.0f %% | %.0f %% | %d | %.0f", sum / kSpins, 100. * cwin / kSpins,
                100. * cgood / cwin, kSpins / std::max(cbig, 1), most);
  return st;
}

struct Machines {
  void add() const {
    for (const ConfigSlotMachine& config : ConfigSlotMachine::all())
      Row{text("`", config.key, "`"), [&config](double) { return measure(config); }}.add();
  }
};

const standin::Feature feature{
    Returns{"Slot machines", "all in turn", &play},
    Returns{"Slot machines", "with a safe", &play, ConfigSlotMachine::fromKey("davudede_jackpot").gameID},
    Returns{"Slot tournament", "best 20 %, 50 players", &playTournament, 2},
    Returns{"Slot tournament", "best and worst 10 %, 50 players", &playTournament, 4},
    Machines(),
    Learner<Slots>{"slot machines"},
    Learner<Tournament>{"slot tournaments"},
};

}  // namespace slots_cpp
}  // namespace returns
