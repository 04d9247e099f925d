// The dice tables: each player's game, the mega bonus that a room plays for, and the residents who play along.

#include <algorithm>

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "core/helpers/HelperString.h"
#include "games/dodadu/model/Wire.h"
#include "standin/Feature.h"
#include "standin/dodadu/DiceGame.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Table.h"

namespace standin {
namespace dodadu_cpp {

using namespace dodadu;

constexpr int32_t kGameid = 652, kRivals = 3, kPersonsMost = 2;
constexpr std::string_view kPlace = "dodadu";
constexpr double kMsMega = 5 * 60'000, kMsRivalLeast = 2000, kMsRivalMore = 2000;

struct DiceSeat {
  std::optional<DiceGame> game;  // kept after its end
  Timers::Id timerRival = 0;
};

struct DiceTable {
  const KwatusiJackpot* mega = nullptr;
  Timers::Id timerMega = 0;
};

void drawMega(Room& room) {
  std::vector<const KwatusiJackpot*> lots;
  for (const KwatusiJackpot& jackpot : KwatusiJackpot::rows()) {
    if (jackpot.mega.multiple) lots.push_back(&jackpot);
  }
  DiceTable& table = room.state<DiceTable>();
  table.mega = lots[room.world.pick(lots.size())];
  room.cancel(table.timerMega);
  table.timerMega = room.after(kMsMega, &drawMega);
}

void writeMove(MessageBody& body, const DiceGame& game) {
  body.addInteger(Tag::kDBAction, int32_t(game.actionLast));
  body.addInteger(TagDodadu::Round, game.round);
  body.addInteger(TagDodadu::SetScore, game.pointsBanked);
  body.addInteger(TagDodadu::RoundScore, game.pointsUnbanked);
  writeDice(body, game.dice);
}

int64_t coinsOf(const DiceGame& game) {
  int64_t coinsMega = game.fMegaWon() ? game.mega->mega.coinsAt(game.bet) : 0;
  return getPayoutForScore(game.pointsBanked, game.bet) + game.coinsBonus + coinsMega;
}

Message moveOf(Player& player) {
  Message msg = Message::makeMessage(MsgTagDodadu::RoomUpdate);
  msg.addInteger(Tag::kTagUser, player.userid);
  writeMove(msg, *player.state<DiceSeat>().game);
  return msg;
}

// Tells the other players about a move, and books a person's game with its last one. When a mega bonus has been won,
// the table plays for another.
void afterMove(Player& player) {
  const DiceGame& game = *player.state<DiceSeat>().game;
  if (game.fMegaWon() && game.mega == player.room()->state<DiceTable>().mega) drawMega(*player.room());
  player.room()->pushAll(moveOf(player), &player);

  if (!game.fOver() || player.fSimulated) return;
  closeStake(player, kGameid);
  player.win(kGameid, coinsOf(game));
}

void end(Player& player) {
  std::optional<DiceGame> game = std::exchange(player.state<DiceSeat>().game, {});
  if (!game || game->fOver() || player.fSimulated) return;
  while (!game->fOver()) game->playSimply();
  closeStakeOfAbsent(player, kGameid, coinsOf(*game));
}

DiceGame& beginGame(Player& player, int64_t bet) {
  Setting setting = player.world.setting("mega");
  const KwatusiJackpot* given = setting ? KwatusiJackpot::fromCode(int32_t(setting.number())) : nullptr;
  const KwatusiJackpot& mega = given ? *given : *player.room()->state<DiceTable>().mega;
  return player.state<DiceSeat>().game.emplace(bet, mega, player.world.random(player, kGameid));
}

void takeRollsGiven(World& world, DiceGame& game) {
  std::string stRolls = world.setting("dice").st;
  if (stRolls.empty() || !world.takeSetting("dice", stRolls)) return;
  game.rollsGiven.clear();
  for (std::string_view stRoll : HelperString::split(stRolls, ',')) {
    Faces& faces = game.rollsGiven.emplace_back();
    for (char digit : stRoll) faces.push_back(digit - '0');
  }
}

// Answers a request with the state of the game. The answer to a new game has the same fields, and some more.
void state(Call& call) {
  const DiceSeat& seat = call.player.state<DiceSeat>();
  if (!seat.game) return call.refuse(Kserror::InvalidState);
  writeMove(call.ok(), *seat.game);
  call.answer.addInteger(Tag::kTagScore, seat.game->pointsBanked);
  call.answer.addInteger(TagDodadu::JackpotPlaying, seat.game->mega->dbValue());
  call.answer.addLong(Tag::kDBLongCoins, Long::fromInt64(seat.game->coinsBonus));
  if (seat.game->gemsInsurance) call.answer.addInteger(TagDodadu::Insurance, seat.game->gemsInsurance);
  if (seat.game->fMegaWon()) call.answer.addInteger(TagDodadu::JackpotWon, seat.game->mega->dbValue());
}

bool fStakeOfRoom(Player& player, int32_t bet) {
  MessageBody details = player.requestRoom().getChildByTag(Tag::kTagDetails);
  const app::Betsize* betsize = app::Betsize::named(app::KgameCorvella::Dodadu.rgbetsize, details);
  return std::ranges::count(BET_RANGES[betsize ? betsize->id : 0], bet);
}

void start(Call& call) {
  int32_t bet = call.request.getInteger(Tag::kDBCoins);
  if (!fStakeOfRoom(call.player, bet)) return call.refuse(Kserror::InvalidBet);
  end(call.player);
  if (!openStake(call.player, kGameid, bet)) return call.refuse(Kserror::InsufficientMoney);
  DiceGame& game = beginGame(call.player, bet);
  takeRollsGiven(call.world, game);
  game.play(KwatusiGameAction::StartRound, {});
  afterMove(call.player);
  state(call);
  // Who has just come hasn't seen the others' last moves.
  for (Player* other : call.room().players()) {
    if (other != &call.player && other->state<DiceSeat>().game) call.player.push(moveOf(*other), Ksocket::Town);
  }
}

void act(Call& call) {
  std::optional<DiceGame>& game = call.player.state<DiceSeat>().game;
  if (!game) return call.refuse(Kserror::InvalidState);
  std::vector<Faces> kept;
  for (const MessageBody& score : call.request.getChildren(TagDodadu::Score)) {
    kept.push_back(readDice(score));
    if (score.getInteger(Tag::kTagScore) != pointsOfCombination(kept.back())) return call.refuse(Kserror::NotPossible);
  }
  takeRollsGiven(call.world, *game);
  if (!game->play(gameActionFromCode(call.request.getInteger(Tag::kDBAction)), kept))
    return call.refuse(Kserror::NotPossible);
  afterMove(call.player);
  state(call);
}

void insure(Call& call) {
  std::optional<DiceGame>& game = call.player.state<DiceSeat>().game;
  int32_t gems = call.request.getInteger(TagDodadu::Insurance);
  if (!game || !gems || gems != game->gemsInsurance) return call.refuse(Kserror::InvalidPrice);
  if (!call.player.pay(0, gems)) return call.refuse(Kserror::InsufficientMoney);
  game->insure();
  afterMove(call.player);
  state(call);
}

// Lets a resident play. They play without stakes.
void playRival(Room& room, Player* rival) {
  DiceSeat& seat = rival->state<DiceSeat>();
  seat.timerRival = room.after(kMsRivalLeast + room.world.pick(std::size_t(kMsRivalMore)), &playRival, rival);
  if (room.world.setting("rivals") == "leave") return rival->leave();
  if (!room.world.fLively() && !room.world.setting("rivals").fOn()) return;
  if (!seat.game || seat.game->fOver()) beginGame(*rival, 0);
  seat.game->playSimply();
  afterMove(*rival);
}

void enter(Room& room, Player& player) {
  if (!room.state<DiceTable>().mega) drawMega(room);
  if (player.fSimulated) player.state<DiceSeat>().timerRival = room.after(kMsRivalLeast, &playRival, &player);
  gatherCompany(room, player, kRivals);
}

void leave(Room& room, Player& player) {
  end(player);
  room.cancel(std::exchange(player.state<DiceSeat>(), {}).timerRival);
  dismissCompany(room, player);
}

const Feature feature{
    town(MsgTagDodadu::StartNewGame, &start).in(kPlace),
    town(MsgTagDodadu::GameAction, &act).in(kPlace),
    town(MsgTagDodadu::BuyInsurance, &insure).in(kPlace),
    town(MsgTagDodadu::GameState, &state).in(kPlace),
    Place{.url = kPlace, .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = kPersonsMost},
    setting("dice", "TEXT", "the next rolls of a game of dice: 123456,223466"),
    setting("mega", "NUMBER", "the mega bonus that games of dice play for, 2 to 8"),
    setting("rivals", "on|off|leave", "whether the residents at a dice table play, also when the world isn't lively"),
};

}  // namespace dodadu_cpp
}  // namespace standin
