// The requests of the slot machines: details, spins, bonus games and jackpots.
#include <algorithm>
#include <cmath>

#include "app/place_navigation/model/DefGame.h"
#include "base/Text.h"
#include "platform/formats/Json.h"
#include "standin/Feature.h"
#include "standin/charms/DailySpecials.h"
#include "standin/places/Places.h"
#include "standin/players/Profile.h"
#include "standin/slots/Machine.h"
#include "standin/tournaments/Tournaments.h"

namespace standin {
namespace slots_cpp {

using Luck = Machine::Luck;
using Action = slotmachine::KbonusGameAction;

// A progressive jackpot grows by itself. The client's display begins `kCoinsAhead` below the value that it gets, and
// reaches that in twelve hours.
constexpr int64_t kCoinsASecond = 4, kCoinsAhead = kCoinsASecond * 12 * 3600;
// The number of bets into which a range is divided, both ends included.
constexpr int kStepsMost = 5;

// The machine whose details a player has requested last. Changing between machines doesn't change the room, and a spin
// names neither its stakes nor its tournament.
struct Seat {
  // `gameid` is 0 until details have been given. `bets` is in ascending order, and its last
  // element is the highest bet, on which the jackpot depends. `idContest` is 0 outside
  // tournaments, and `cwinForced` counts the spins that still have to win.
  int32_t gameid = 0;
  std::vector<int32_t> bets;
  int64_t idContest = 0;
  int32_t cwinForced = 0;
};

struct Winnings {
  // Keeps the bet and the tournament of the winning spin, since the player may have changed either
  // before the bonus game is played.
  struct Game {
    int32_t gameid = 0, betPerLine = 0;
    int64_t idContest = 0;
    STORED(gameid, betPerLine, idContest)
  };
  std::vector<Game> bonusesDue;  // won, but not requested yet
  std::map<int32_t, Meter> mp_gameid_meter;
  STORED_AS("slots winnings", bonusesDue, mp_gameid_meter)
};

// The progressive jackpots, by machine and highest bet.
struct Pot {
  Date dateWon;  // or when it was first seen
  int64_t coinsOfBets = 0;
  STORED(dateWon, coinsOfBets)
};
// These belong to the world and not to a player, so everyone at a machine with the same highest
// bet plays for the same pot.
struct Pots {
  std::map<std::pair<int32_t, int32_t>, Pot> pots;
  STORED_AS("slots pots", pots)
};

// Finds the pot, or starts one that begins to grow now. `bets` must not be empty, as its last
// element is part of the key.
Pot& potOf(World& world, const Seat& seat) {
  return world.state<Pots>().pots.try_emplace({seat.gameid, seat.bets.back()}, Pot{world.date()}).first->second;
}

// The pot is a fixed number of highest bets, plus a share of what was bet, plus the growth since
// it was last won, up to a limit. After an hour the growth is 14400 coins. The limit also covers
// `coinsAhead`.
int64_t progressiveOf(World& world, const Seat& seat, const ConfigSlotMachine& config, int64_t coinsAhead = 0) {
  const Pot& pot = potOf(world, seat);
  int64_t bet = int64_t(seat.bets.back()) * config.numPaylines;
  // If the clock is behind the date of the pot, the growth is 0 and not negative.
  auto seconds = int64_t(std::max(world.date().milliseconds - pot.dateWon.milliseconds, 0.) / 1000);
  return std::min(kBetsProgressive * bet + pot.coinsOfBets + kCoinsASecond * seconds + coinsAhead,
                  kBetsProgressiveMost * bet);
}

// The bets of a range. A machine that isn't in the catalogue has the lowest stakes. Empty for a range that the machine
// doesn't have.
std::vector<int32_t> stepsOf(const ConfigSlotMachine& config, int32_t idRange) {
  app::Betsize range = app::Betsize::range(idRange, 500, 1000, 500);
  if (const app::DefGame* defGame = app::DefGame::fromGameid(config.gameID); defGame && !defGame->rgbetsize.empty()) {
    auto found = std::ranges::find(defGame->rgbetsize, idRange, &app::Betsize::id);
    // Range 1 is accepted even if the catalogue doesn't list it, and then means the lowest one.
    if (found == defGame->rgbetsize.end() && idRange != 1) return {};
    range = found == defGame->rgbetsize.end() ? *defGame->betsizeLowest() : *found;
  }
  // The ends are rounded inwards, so that a bet on all lines stays within the range. From 600 to
  // 3000 coins on 30 lines gives 20, 40, 60, 80 and 100 per line.
  double least = std::ceil(range.coinMin / config.numPaylines), most = std::floor(range.coinMax / config.numPaylines);
  std::vector<int32_t> bets;
  for (int i = 0; i < kStepsMost; ++i) {
    int32_t bet = int32_t(least + (most - least) * i / (kStepsMost - 1));
    // In a narrow range, steps fall on the same number and are dropped: from 20 to 22 only 20, 21
    // and 22 are left. The list thus stays strictly ascending, which `progressiveOf` relies on.
    if (bets.empty() || bet > bets.back()) bets.push_back(bet);
  }
  return bets;
}

// Checks the machine, the tournament and the stakes, answers, and then seats the player. `spin`
// and `bonusGame` depend on that seat.
void details(Call& call) {
  const ConfigSlotMachine* config = ConfigSlotMachine::fromGameid(call.request.getInteger(Tag::kDBGameID));
  if (!config) return call.refuse(Kserror::InvalidSlotID);
  Seat seat{.gameid = config->gameID, .idContest = call.request.getLong(Tag::kDBContestID).toInt64()};
  // Outside tournaments there is no entry. Within one, the player must have entered it, and it
  // must be for this very machine.
  ContestEntry* entry = findEntry(call.player, seat.idContest);
  if (seat.idContest && (!entry || Contest{seat.idContest}.gameid() != seat.gameid))
    return call.refuse(Kserror::Missing);
  // A tournament has a single bet, chosen so that the credits last for its number of spins.
  seat.bets = entry ? std::vector{Contest::kCredits / Contest::kSpins / config->numPaylines}
                    : stepsOf(*config, call.request.getInteger(Tag::kTagLevel));
  if (seat.bets.empty()) return call.refuse(Kserror::InvalidBet);
  // A player may stay at a machine when he has lost the balance with which he came.
  const Seat& seatNow = call.player.state<Seat>();
  // Compares with the old seat, so this must be done before the seat is replaced at the end.
  bool fStays = seat.gameid == seatNow.gameid && seat.bets == seatNow.bets;
  if (!entry && !fStays && !fStakesInReach(call.player, call.request)) return call.refuse(Kserror::BetTooLarge);

  MessageBody& answer = call.ok();
  answer.addLong(Tag::kDBLongCoins, Long::fromInt64(progressiveOf(call.world, seat, *config, kCoinsAhead)));
  // Tournament spins don't fill the meter, so no points are shown there.
  answer.addInteger(Tag::kDBPoints, entry ? 0 : call.player.state<Winnings>().mp_gameid_meter[seat.gameid].points);
  for (int32_t bet : seat.bets) answer.createChild(Tag::kDBBet).addInteger(Tag::kDBValue, bet);
  writePaytable(answer, Machine::fromGameid(config->gameID).paytable);
  if (entry) {
    answer.addInteger(Tag::kDBChips, entry->credits);
    answer.addLong(Tag::kDBScore, Long::fromInt64(entry->score));
  }
  // Written after the last refusal, so a refused request leaves the player at his former machine.
  // It also clears any wins that are still forced.
  call.player.state<Seat>() = seat;
}

DataPayout winningsOf(const std::vector<DataSpinResult>& results) {
  DataPayout sum;
  for (const DataSpinResult& result : results) sum += result.winnings();
  return sum;
}

// Plays a spin, at random or as a setting has chosen.
std::vector<DataSpinResult> resultsOf(Player& player, const Machine& machine, Machine::Stake stake) {
  World& world = player.world;
  Seat& seat = player.state<Seat>();
  Random random = world.random(player, seat.gameid);
  // The first of these settings that applies decides the luck, and a forced win or loss isn't
  // looked at for this spin.
  for (auto [value, luck] : {std::pair{"freespins", Luck::FreeSpins},
                             {"bonus", Luck::Bonus},
                             {"find", Luck::Pellora},
                             {"transfer", Luck::Transfer},
                             {"jackpot", Luck::Progressive}}) {
    if (world.takeSetting("next", value)) return machine.play(random, stake, luck);
  }
  // One win more than a big streak needs, spread over the following spins.
  if (world.takeSetting("next", "streak")) seat.cwinForced = machine.config.bigStreak + 1;
  if (world.takeSetting("next", "win")) seat.cwinForced = 1;
  bool fBig = world.takeSetting("next", "big"),
       fLose = world.takeSetting("next", "lose") || world.setting("luck") == "none";
  if (!fBig && !fLose && !seat.cwinForced) return machine.play(random, stake, machine.drawLuck(random, stake));

  // A big win is at least 15 times the whole bet: 4500 coins for 10 on each of 30 lines.
  double big = 15. * stake.betPerLine * machine.config.numPaylines;
  // A big win goes before a forced one, and a forced one before a loss. The counter goes down by
  // one only if this spin uses it.
  bool fWin = !fBig && seat.cwinForced > 0;
  seat.cwinForced -= fWin;
  // Some machines hardly ever pay so much on their lines, so after many tries free spins are allowed too.
  for (int ctry = 0;; ++ctry) {
    std::vector<DataSpinResult> results = machine.play(random, stake, ctry < 20'000 ? Luck::Plain : Luck::FreeSpins);
    double coins = winningsOf(results).getCoinsAndJackpot();
    // Spins are repeated until one fits the wish. A forced win has to stay below a big one, and a
    // loss is judged by the paid spin.
    if (fBig ? coins >= big : fWin ? coins > 0 && coins < big : !results[0].fWins()) return results;
  }
}

// In a tournament winnings count as score and leave the balance alone. Otherwise they are paid
// out, and nothing is reported for 0 coins.
void award(Player& player, int32_t gameid, int64_t idContest, int64_t coins) {
  if (ContestEntry* entry = findEntry(player, idContest)) {
    entry->score += coins;
  } else if (coins) {
    player.win(gameid, coins);
  }
}

// The checks come first, then the bet is taken, and only then are the results drawn and paid.
void spin(Call& call) {
  Seat& seat = call.player.state<Seat>();
  const ConfigSlotMachine* config = ConfigSlotMachine::fromGameid(seat.gameid);
  int32_t betPerLine = call.request.getInteger(Tag::kDBBet);
  if (!config || call.request.getInteger(Tag::kDBGameID) != seat.gameid) return call.refuse(Kserror::InvalidSlotID);
  if (call.request.getInteger(Tag::kDBNumber) != config->numPaylines) return call.refuse(Kserror::InvalidPaylines);
  if (!std::ranges::count(seat.bets, betPerLine)) return call.refuse(Kserror::InvalidBet);
  const Machine& machine = Machine::fromGameid(seat.gameid);
  // A request with a count only tries the machine out. It answers with the return and leaves the
  // balance, the credits and the pot as they are. A return of 0.9637 is shown as 96.4 %.
  if (int32_t cplay = std::min(call.request.getInteger(Tag::kDBCount), 100'000); cplay > 0) {
    Random random = call.world.random();
    double percent = std::round(machine.tryOut(random, cplay, {betPerLine}) * 1000) / 10;
    return call.ok().addString(Tag::kTagText, text(cplay, " spins returned ", percent, " % of the bets."));
  }

  int32_t bet = betPerLine * config->numPaylines;
  Machine::Stake stake{betPerLine};
  if (ContestEntry* entry = findEntry(call.player, seat.idContest)) {
    // A spin at the very moment of the finish is already too late.
    if (!(call.world.date() < Contest{seat.idContest}.dateFinish())) return call.refuse(Kserror::TooLate);
    if (entry->credits < bet) return call.refuse(Kserror::InsufficientMoney);
    // Spending the last credits completes the entry, even if this spin still adds to the score.
    if ((entry->credits -= bet) == 0) entry->dateCompleted = call.world.date();
  } else {
    if (!call.player.bet(seat.gameid, bet)) return call.refuse(Kserror::InsufficientMoney);
    // Only the highest bet plays for the progressive jackpot. Its value is read before this spin's
    // own share is added below.
    if (betPerLine == seat.bets.back()) stake.coinsProgressive = progressiveOf(call.world, seat, *config);
    // Half a percent of the bet feeds the pot, rounded down: 15 coins of 3000, and nothing of less
    // than 200.
    potOf(call.world, seat).coinsOfBets += bet / 200;
    stake.fFindPellora = specialOf(call.world, Dailyspecial::KtypeFindingPelloraInSlots).type;
    stake.fBonusSpins = specialOf(call.world, Dailyspecial::kBonusFreeSpinsInSlots).kind == seat.gameid;
  }

  std::vector<DataSpinResult> results = resultsOf(call.player, machine, stake);
  call.ok();
  for (const DataSpinResult& result : results) writeSpin(call.answer, result);
  DataPayout won = winningsOf(results);
  Winnings& winnings = call.player.state<Winnings>();
  // The new pot has no coins from bets and grows from now on. This must follow the spin, which was
  // played for the old value.
  if (won.getValue(KpayoutType::kProgressive)) potOf(call.world, seat) = {call.world.date()};
  // The game isn't played yet. It waits here until `bonusGame` asks for it, or until the player
  // leaves or the tournament ends.
  if (won.getValue(KpayoutType::kBonusGame)) winnings.bonusesDue.push_back({seat.gameid, betPerLine, seat.idContest});
  if (!seat.idContest)
    winnings.mp_gameid_meter[seat.gameid].add(int32_t(won.getValue(KpayoutType::kRetention)), betPerLine);
  award(call.player, seat.gameid, seat.idContest, int64_t(won.getCoinsAndJackpot()));
}

void bonusGame(Call& call) {
  const Seat& seat = call.player.state<Seat>();
  const ConfigSlotMachine* config = ConfigSlotMachine::fromGameid(seat.gameid);
  if (!config || call.request.getInteger(Tag::kDBGameID) != seat.gameid) return call.refuse(Kserror::InvalidSlotID);
  Winnings& winnings = call.player.state<Winnings>();
  Action action = Action(call.request.getInteger(Tag::kTagAction));
  Meter& meter = winnings.mp_gameid_meter[seat.gameid];
  // Preset for a game that is paid with points: its bet is the one that the meter has kept. A game
  // won by a spin replaces all of this.
  Winnings::Game game{seat.gameid, int32_t(meter.betPerLine), seat.idContest};
  // The latest game is played first, and it must be from the machine at which the player sits now.
  if (action == Action::Play && !winnings.bonusesDue.empty() && winnings.bonusesDue.back().gameid == seat.gameid) {
    game = winnings.bonusesDue.back();
    winnings.bonusesDue.pop_back();
  } else if (action == Action::PlayRetentionBonus && config->retentionCost && !seat.idContest &&
             meter.points >= config->retentionPointsNeeded) {
    // Points beyond the cost stay on the meter. A cost of 0 means that the machine has no such
    // game.
    meter.points -= config->retentionCost;
  } else {
    return call.refuse(Kserror::InvalidState);
  }

  Random random = call.world.random(call.player, seat.gameid);
  Machine::Bonus bonus = Machine::fromGameid(seat.gameid).playBonus(random, game.betPerLine, action);
  std::string stSeeds;
  for (int32_t prize : bonus.prizes) stSeeds += text(stSeeds.empty() ? "[" : ", ", prize);
  MessageBody& answer = call.ok();
  answer.addInteger(Tag::kTagAction, int32_t(action));
  answer.addInteger(Tag::kTagPowerBar, bonus.multiplier);
  answer.addString(Tag::kDBItemSeed, stSeeds + "]");
  // The client gets the coins and the multiplier apart, and the player gets their product: 500
  // coins and a multiplier of 3 pay 1500.
  answer.addLong(Tag::kDBLongCoins, Long::fromInt64(bonus.coins()));
  award(call.player, game.gameid, game.idContest, bonus.coins() * bonus.multiplier);
}

// Plays the bonus games that a player has won but not played: all, or those of a tournament.
void playBonusesDue(Player& player, int64_t idContest = 0) {
  std::vector<Winnings::Game>& due = player.state<Winnings>().bonusesDue;
  // The list is emptied before the loop, so games of other tournaments can be put back into it
  // while the old ones are gone through.
  for (const Winnings::Game& game : std::exchange(due, {})) {
    if (idContest && game.idContest != idContest) {
      due.push_back(game);
      continue;
    }
    Random random = player.world.random(player, game.gameid);
    Machine::Bonus bonus = Machine::fromGameid(game.gameid).playBonus(random, game.betPerLine, Action::Play);
    // With a tournament entry the coins count as score, and otherwise they are added to the
    // refunds and not paid as a win.
    ContestEntry* entry = findEntry(player, game.idContest);
    (entry ? entry->score : player.state<CoinAccounts>().coinsRefund) += bonus.coins() * bonus.multiplier;
  }
}

// Replaces the whole meter, so the next game that is paid with points has a bet of 10 per line
// unless spins change it.
void setPoints(Player& player, const Setting& points) {
  int32_t gameid = ConfigSlotMachine::fromKey("davudede_jackpot").gameID;
  player.state<Winnings>().mp_gameid_meter[gameid] = {int32_t(points.number()), 10};
}

// The bins are written from the constant in `Machine`, so the client's file can't differ from it.
std::optional<std::string> pachinkoFile(std::string_view) {
  platform::Json bins = platform::Json::list();
  for (int32_t bin : Machine::kBins) bins.add(bin);
  return platform::Json::object({{"bins", bins}}).write();
}

// "next" and "luck" are looked up by `resultsOf` at each spin, while "retention" has a function of
// its own. Leaving plays all games that are due, and the end of a tournament plays just its own.
const Feature feature{
    town(MsgTag::kTagMessageGetSlotMachineDetails, &details),
    town(MsgTag::kTagMessagePlaySlotMachine, &spin),
    town(MsgTag::kTagMessageSlotMachinePowerUp, &bonusGame),
    // The coins of one who leaves wait with his refunds. In a tournament, he can't choose whether they help him.
    onLeave([](Room&, Player& player) { playBonusesDue(player); }),
    onTournamentOver([](Player& player, const Contest& contest) { playBonusesDue(player, contest.id); }),
    Content{"/i/zv/world/slotmachine_gpu/shared/pachinko/treasure_tides.json", &pachinkoFile},
    setting("next", "lose|win|big|streak|freespins|bonus|jackpot|find|transfer",
            "what a slot machine's next spin brings"),
    setting("luck", "none|usual", "with none, every spin of a slot machine loses"),
    setting("retention", "NUMBER", "points on the slot machine that has a meter", &setPoints),
};

}  // namespace slots_cpp
}  // namespace standin
