#include "base/Text.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "standin/charms/Charms.h"
#include "standin/slots/Machine.h"
#include "standin/tournaments/Tournaments.h"
#include "tools/returns/Returns.h"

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

// Plays a tournament of type `kind`. With `Way::Leaving` the player skips his bonus games, which might pay in
// tournaments where the worst players win, too.
void playTournament(Guest& guest, Way way, int64_t kind) {
  if (way != Way::Offered && way != Way::Leaving) return;
  standin::Date hour = guest.world.date();
  standin::Contest contest{int64_t(hour.milliseconds / 3'600'000) * 100 + kind};
  MessageBody body = Message::makeMessage(MsgTag::kTagMessageGetTournaments);
  for (const MessageBody& listed :
       guest.ask(SreqGetTournaments(true)).msgbody.getChildByTag(Tag::kDBContests).getChildren(Tag::kDBContests)) {
    if (listed.getLong(Tag::kDBContestID).toInt64() == contest.id) body = listed;
  }
  auto tourney = make<Tourney>(body);
  guest.ask(SreqEnterTournament(*tourney));
  book(guest, double(contest.coinsEntry()), double(contest.coinsEntry()));
  const ConfigSlotMachine& config = *ConfigSlotMachine::fromGameid(contest.gameid());
  int32_t bet = guest.ask(SreqGetSlotMachineDetails(config.gameID, 0, tourney.get())).bets.front();
  for (int i = 0; i < standin::Contest::kSpins; ++i) spin(guest, config, bet, way);
  guest.casino.clock.advance(2 * 3'600'000);
  guest.ask(SreqMyTournaments(1));
}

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
};

}  // namespace slots_cpp
}  // namespace returns
