/*
 * Runs a roulette table as a cycle of timed steps: betting, spin, payout and betting again, each
 * step arming the timer for the next. The clock for the spin starts with the first bet of a real
 * player. The Wheel in the room's state is shared by the timers and by the calls of the clients,
 * and holds the bets by user id. Chips are paid for when they are placed and settled in payOut, or
 * in leave if the player goes earlier. Simulated residents bet along on a timer of their own.
 */
#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/roulette/model/GameState.h"
#include "standin/Feature.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Table.h"

namespace standin {
namespace roulette_cpp {

using namespace ::roulette;

constexpr std::string_view kPlace = "roulette_game";
constexpr int32_t kResidents = 4, kChipsMost = 100, kResultVoid = 1;
constexpr double kMsBetting = 20'000, kMsSpin = 8000, kMsMarker = 1000, kMsNoWin = 3000, kMsPerWin = 2500;
constexpr double kMsResidentsChip = 700;

const app::DefGame& game() {
  return app::KgameCorvella::Roulette;
}

struct Gambler {
  Bets bets;
  // A running balance since the player came in: placing chips lowers it, and taking them back or
  // being paid raises it. A new round clears the bets but not this.
  int64_t coinsBooked = 0;
  // The chips that a resident will still place in this round.
  int32_t cchipLeft = 0;
};

struct Wheel {
  int32_t state = GameState::kBetting, number = 0;
  // Zero until the first real player enters; enter takes that as the sign that the rounds haven't
  // begun.
  int32_t chipValue = 0;
  std::optional<Date> dateSpin;
  bool fVoid = false;
  std::map<int32_t, Gambler> mp_userid_gambler;

  int64_t maxBet() const { return int64_t(kChipsMost) * chipValue; }
  // What the bets bring back for the drawn number, so it has a meaning only from the spin on. A
  // void round gives 0, and the callers hand back the total of the bets instead.
  int64_t take(const Bets& bets) const {
    int64_t coins = 0;
    for (const RouletteBet& bet : bets) coins += bet.returnOn(number);
    return fVoid ? 0 : coins;
  }
};

Gambler& gamblerOf(Room& room, const Player& player) {
  // Creates an empty entry for a user who has none. References to entries stay valid while others
  // are added, as the map is node-based.
  return room.state<Wheel>().mp_userid_gambler[player.userid];
}

void writeState(Room& room, Player& player, MessageBody& body) {
  const Wheel& wheel = room.state<Wheel>();
  GameState state{wheel.state, wheel.dateSpin.has_value(),
                  Long::fromNumber(wheel.dateSpin.value_or(room.world.date()).milliseconds),
                  Long::fromNumber(room.world.date().milliseconds)};
  // The number is left out during betting, when the wheel still holds the one from the round
  // before.
  if (wheel.state != GameState::kBetting) state.numbers = {wheel.number};
  for (const auto& [userid, gambler] : wheel.mp_userid_gambler) state.mapRgBets[userid] = gambler.bets;
  const Bets& bets = gamblerOf(room, player).bets;
  state.payout.myPayout = {wheel.fVoid ? kResultVoid : 0, wheel.take(bets), bets.total()};
  state.addToMessage(body);
}

void pushState(Room& room) {
  for (Player* player : room.players()) {
    if (player->fSimulated) continue;
    Message msg = Message::makeMessage(Messages::kCustomMessageGameState);
    writeState(room, *player, msg);
    msg.addLong(Messages::kBooked, Long::fromInt64(gamblerOf(room, *player).coinsBooked));
    player->push(msg, Ksocket::Town);
  }
}

// Changes a bet, as far as the limit and the player's coins allow.
void change(Room& room, Player& player, const RouletteBet& wanted) {
  Gambler& gambler = gamblerOf(room, player);
  RouletteBet* bet = gambler.bets.on(wanted.pocket);
  bool fOffered = std::ranges::count(game().rgbetsize, double(wanted.chipValue), &app::Betsize::coinMin) > 0;
  // A bet holds chips of a single value, so a change with another value on the same pocket is
  // dropped without a reply of its own.
  if (!fOffered || (bet && bet->chipValue != wanted.chipValue)) return;
  if (!bet) bet = &gambler.bets.emplace_back(RouletteBet{wanted.pocket, player.userid, 0, wanted.chipValue});
  int64_t coinsFree = std::min(room.state<Wheel>().maxBet() - gambler.bets.total(), player.coins());
  // Places or removes as many chips as possible. With chips of 100, 300 left to the limit and 250
  // coins, a wish for 5 chips gives 2; a wish for -5 on a bet of 3 gives -3.
  int64_t dchip = std::clamp<int64_t>(wanted.numChips, -bet->numChips, coinsFree / bet->chipValue);
  bet->numChips += int32_t(dchip);
  // The coins aren't booked as a bet yet, since bets earn levels, and these chips can be taken back.
  player.earn(-dchip * bet->chipValue);
  gambler.coinsBooked -= dchip * bet->chipValue;
  // Also drops a bet that was just added but got no chip. Erasing moves the elements behind it, so
  // the pointer bet must not be used from here on.
  std::erase_if(gambler.bets, [](const RouletteBet& each) { return each.numChips == 0; });
  setOpenStake(player, game().gameid, gambler.bets.total());
}

// The rounds

void placeResidentsChip(Room& room) {
  Wheel& wheel = room.state<Wheel>();
  std::vector<Player*> willing = room.players();
  std::erase_if(willing, [&](Player* player) { return gamblerOf(room, *player).cchipLeft == 0; });
  if (wheel.state != GameState::kBetting || willing.empty()) return;
  Player& resident = *willing[room.world.pick(willing.size())];
  Gambler& gambler = gamblerOf(room, resident);
  --gambler.cchipLeft;
  // The check for empty bets has to come first, since back() needs an element.
  bool fAgain = !gambler.bets.empty() && room.world.pick(3) == 0;
  const Pocket* pocket = fAgain ? gambler.bets.back().pocket : &Pocket::all()[room.world.pick(Pocket::all().size())];
  topUp(resident, wheel.maxBet());
  change(room, resident, {pocket, resident.userid, 1, wheel.chipValue});
  pushState(room);
  room.after(kMsResidentsChip, &placeResidentsChip);
}

void beginBetting(Room& room) {
  room.state<Wheel>().state = GameState::kBetting;
  for (Player* player : room.players()) {
    gamblerOf(room, *player).bets.clear();
    gamblerOf(room, *player).cchipLeft = player->fSimulated ? 3 + room.world.pick(4) : 0;
  }
  pushState(room);
  room.after(kMsResidentsChip, &placeResidentsChip);
}

void payOut(Room& room) {
  Wheel& wheel = room.state<Wheel>();
  // Set before any money moves: leave settles nothing in this state, so nobody is paid twice.
  wheel.state = GameState::kPayout;
  double msShown = kMsNoWin;
  for (Player* player : room.players()) {
    Gambler& gambler = gamblerOf(room, *player);
    int64_t coinsBack = wheel.fVoid ? gambler.bets.total() : 0;
    closeStake(*player, game().gameid);
    player->earn(coinsBack);
    player->win(game().gameid, wheel.take(gambler.bets));
    gambler.coinsBooked += coinsBack + wheel.take(gambler.bets);
    auto cwin = std::ranges::count_if(gambler.bets, [&](auto& bet) { return bet.returnOn(wheel.number) > 0; });
    // The payout lasts as long as the real player with the most winning bets needs: three wins
    // take 7500 ms, while one win would take 2500 and is raised to 3000.
    if (!player->fSimulated && !wheel.fVoid) msShown = std::max(msShown, double(cwin) * kMsPerWin);
  }
  pushState(room);
  room.after(kMsMarker + msShown, &beginBetting);
}

void spin(Room& room) {
  Wheel& wheel = room.state<Wheel>();
  Setting number = room.world.setting("number");
  bool fChosen = number && room.world.takeSetting("number", number.st);
  wheel.number = fChosen ? int32_t(number.number() % kNumbers) : room.world.pick(kNumbers);
  wheel.fVoid = room.world.takeSetting("next", "void");
  wheel.state = GameState::kSpinning;
  // Lets the first bet of the next round start the clock again.
  wheel.dateSpin.reset();
  for (Player* player : room.players()) {
    const Bets& bets = gamblerOf(room, *player).bets;
    if (bets.empty() || wheel.fVoid) continue;
    onBet.fire(*player, game().gameid, bets.total());
    // From here the open stake is what the drawn number brings, no longer what was bet. In a void
    // round it stays at the full bet, which is handed back.
    setOpenStake(*player, game().gameid, wheel.take(bets));
  }
  pushState(room);
  room.after(kMsSpin, &payOut);
}

// Coming, betting and going

void enter(Room& room, Player& player) {
  Wheel& wheel = room.state<Wheel>();
  gamblerOf(room, player) = {};
  if (player.fSimulated) return;
  bool fFirst = wheel.chipValue == 0;
  MessageBody details = player.requestRoom().getChildByTag(Tag::kTagDetails);
  wheel.chipValue = int32_t(app::Betsize::named(game().rgbetsize, details)->coinMin);
  // The company comes before beginBetting, which deals out the chips to the residents who are
  // present.
  gatherCompany(room, player, kResidents);
  if (!fFirst) return;
  beginBetting(room);
  if (room.world.takeSetting("next", "midspin")) spin(room);
}

void leave(Room& room, Player& player) {
  Wheel& wheel = room.state<Wheel>();
  Bets bets = wheel.mp_userid_gambler.extract(player.userid).mapped().bets;
  // During payout the bets are settled already. During a spin the player gets what the number
  // brings; during betting or in a void round, the whole bet.
  if (wheel.state != GameState::kPayout) {
    bool fPlayed = wheel.state == GameState::kSpinning && !wheel.fVoid;
    closeStakeOfAbsent(player, game().gameid, fPlayed ? wheel.take(bets) : bets.total());
    if (fPlayed && wheel.take(bets) > 0) onWin.fire(player, game().gameid, wheel.take(bets));
  }
  dismissCompany(room, player);
  pushState(room);
}

void join(Call& call) {
  call.ok().addLong(Tag::kTagMoney, Long::fromInt64(call.room().state<Wheel>().maxBet()));
}

void status(Call& call) {
  writeState(call.room(), call.player, call.ok());
}

void changeBets(Call& call) {
  Room& room = call.room();
  Wheel& wheel = room.state<Wheel>();
  if (wheel.state != GameState::kBetting) return call.refuse(Kserror::TooLate);
  Bets changes = Bets::fromMessage(call.request, call.player.userid, true);
  // Chips that are taken back go first, since they free coins and room under the limit for the
  // ones added in the same request.
  std::ranges::stable_partition(changes, [](const RouletteBet& each) { return each.numChips < 0; });
  for (const RouletteBet& each : changes) change(room, call.player, each);
  const Bets& bets = gamblerOf(room, call.player).bets;
  // Only the first bet of a round starts the clock. Taking all the chips back later doesn't stop
  // it.
  if (!wheel.dateSpin && !bets.empty()) {
    wheel.dateSpin = Date{call.world.date().milliseconds + kMsBetting};
    room.after(kMsBetting, &spin);
  }
  bets.addToMessage(call.ok());
  pushState(room);
}

const Feature feature{
    Place{.url = kPlace, .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = 6},
    town(Messages::kCustomMessageJoinGame, &join).in(kPlace),
    town(Messages::kCustomMessageGameStatus, &status).in(kPlace),
    town(Messages::kCustomMessageBets, &changeBets).in(kPlace),
    setting("number", "NUMBER", "where the roulette ball falls next; 37 is 00"),
    setting("next", "void|midspin", "the next round of roulette is handed back; the table is entered during a spin"),
};

}  // namespace roulette_cpp
}  // namespace standin
