// The lily pond's requests, which book a player's games, and his levels and power-up games.

#include "games/solitaire/lilypond/model/KmapData.h"
#include "games/solitaire/model/Bets.h"
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/lilypond/Pond.h"
#include "standin/tables/OpenStakes.h"

#include <algorithm>

namespace standin {
namespace lilypond_cpp {

using namespace solitaire::lilypond;

constexpr int32_t kGameid = 401;
constexpr std::string_view kPlace = "solitaire_lilypond_gpu";

struct PondRecord {
  LevelsCleared cleared() const { return uint32_t(levels); }

  int32_t levels = 0;  // a bit for each cleared level, including the tutorial
  int32_t cgamePowerup = 0, dayOfGift = 0;
  STORED_AS("lilypond pond record", levels, cgamePowerup, dayOfGift)
};

struct PondGame {
  std::optional<Pond> pond;  // kept after its end, for a retry
  int64_t coinsDown = 0;     // the bet, less what has been won
  bool fPowerups = false, fPowerupsPaid = false;
  int64_t refundLast = 0;
};

Pond* openPondOf(Call& call) {
  std::optional<Pond>& pond = call.player.state<PondGame>().pond;
  return pond && !pond->fCleared() ? &*pond : nullptr;
}

void levels(Call& call) {
  call.ok().addInteger(Tag::kDBLevel, call.player.state<PondRecord>().levels);
}

std::optional<int32_t> levelAskedFor(Call& call, KactionLayout kaction) {
  if (kaction == KactionLayout::kActionTutorial) return kLevelTutorial;
  if (kaction == KactionLayout::kActionRetry) {
    const std::optional<Pond>& last = call.player.state<PondGame>().pond;
    return last && last->board.layout.id != kLevelTutorial ? std::optional(last->board.layout.id) : std::nullopt;
  }
  KmapData map{call.request.getInteger(Tag::kDBGroupID), call.player.state<PondRecord>().cleared()};
  if (!map.fUnlocked()) return std::nullopt;
  if (kaction == KactionLayout::kActionRandomFromMap) return map.idLevelFirst() + call.world.pick(kLevelsPerMap);
  int32_t idLevel = call.request.getInteger(Tag::kDBLevel);
  bool fOnMap = idLevel >= map.idLevelFirst() && idLevel < map.idLevelFirst() + kLevelsPerMap;
  return fOnMap ? std::optional(idLevel) : std::nullopt;
}

Pond dealPond(Call& call, int32_t idLevel, int64_t bet) {
  World& world = call.world;
  bool fPowerups = world.takeSetting("next", "powerups"), fOthers = world.takeSetting("next", "other_powerups");
  Pond::Luck luck = Pond::Luck::Usual;
  if (fPowerups || fOthers || world.takeSetting("next", "clear")) luck = Pond::Luck::Clear;
  if (world.takeSetting("next", "stuck")) luck = Pond::Luck::Stuck;
  Pond pond(idLevel, bet, world.random(call.player, kGameid), luck);
  if (fPowerups || fOthers) {
    const Ksolitairepowerup* three = kPowerupsDealt + (fOthers ? 3 : 0);
    pond.board.layout.rgpowerup = {three[0], three[1]};
    pond.board.layout.rgCardData.back().powerUp = three[2];
  }
  return pond;
}

// Ends a player's game. It is called when another begins or he leaves, since nothing tells when he gives up.
void end(Player& player) {
  PondGame game = std::exchange(player.state<PondGame>(), {});
  if (game.pond) closeStakeOfAbsent(player, kGameid, game.pond->playGreedily());
}

void sendLayout(Call& call, const Pond& pond) {
  pond.board.write(call.ok());
  call.answer.addLong(Tag::kDBReward, Long::fromInt64(pond.deckBonus));
}

void layout(Call& call) {
  KactionLayout kaction = KactionLayout(call.request.getInteger(Tag::kDBAction));
  if (kaction == KactionLayout::kActionUnplayed) {
    Pond* pond = openPondOf(call);
    return pond && !pond->fPlayed ? sendLayout(call, *pond) : call.refuse(Kserror::InvalidState);
  }
  PondRecord& record = call.player.state<PondRecord>();
  int64_t bet = call.request.getLong(Tag::kDBBet).toInt64();
  std::optional<int32_t> idLevel = levelAskedFor(call, kaction);
  if (!idLevel) return call.refuse(Kserror::NotPossible);
  if (idLevel == kLevelTutorial && record.cleared()[kLevelTutorial]) return call.refuse(Kserror::AlreadyHas);
  if (!std::ranges::count(solitaire::BET_AMOUNTS, bet)) return call.refuse(Kserror::InvalidBet);
  end(call.player);
  if (!openStake(call.player, kGameid, bet)) return call.refuse(Kserror::InsufficientMoney);
  if (idLevel == kLevelTutorial) record.levels |= 1 << kLevelTutorial;

  PondGame& game = call.player.state<PondGame>() = {dealPond(call, *idLevel, bet), bet,
                                                    record.cgamePowerup > 0 && bet <= kBetPowerupsMost};
  sendLayout(call, *game.pond);
}

// Notes what lies open after a move. Undo and power-ups can continue a game that was over.
void noteStake(Player& player) {
  const PondGame& game = player.state<PondGame>();
  if (game.pond->fOver()) return void(closeStake(player, kGameid));
  setOpenStake(player, kGameid, std::max<int64_t>(game.coinsDown, 0));
}

void match(Call& call) {
  Pond* pond = openPondOf(call);
  std::optional<int64_t> coins = pond ? pond->match(call.request.getString(Tag::kDBName)) : std::nullopt;
  if (!coins) return call.refuse(Kserror::NotPossible);
  call.player.win(kGameid, *coins);
  call.player.state<PondGame>().coinsDown -= *coins;
  noteStake(call.player);
  if (pond->fCleared()) call.player.state<PondRecord>().levels |= 1 << pond->board.layout.id;
  call.ok().addLong(Tag::kDBWin, Long::fromInt64(*coins));
}

void turn(Call& call) {
  Pond* pond = openPondOf(call);
  call.result(pond && pond->turn() ? Kserror::Success : Kserror::NotPossible);
  if (pond) noteStake(call.player);
}

void board(Call& call) {
  Pond* pond = openPondOf(call);
  if (!pond) return call.refuse(Kserror::InvalidState);
  pond->board.write(call.ok());
  call.answer.addLong(Tag::kDBLongCoins, Long::fromInt64(call.player.state<PondGame>().refundLast));
}

// Answers a power-up. The first one in a game uses up one of the player's power-up games.
void answerPowerup(Call& call, int64_t refund) {
  PondGame& game = call.player.state<PondGame>();
  if (!std::exchange(game.fPowerupsPaid, true)) --call.player.state<PondRecord>().cgamePowerup;
  game.refundLast = refund;
  noteStake(call.player);
  board(call);
}

void powerup(Call& call) {
  Pond* pond = openPondOf(call);
  if (!pond || !call.player.state<PondGame>().fPowerups) return call.refuse(Kserror::InvalidState);
  std::vector<std::string> names;
  for (const MessageBody& child : call.request.getChildren(Tag::kTagBoard))
    names.push_back(child.getString(Tag::kDBName));
  int32_t cardIndex = call.request.getInteger(Tag::kDBPosition, -1);
  if (!pond->usePowerup(Ksolitairepowerup(call.request.getInteger(Tag::kDBPowerID)), names, cardIndex))
    return call.refuse(Kserror::NotPossible);
  answerPowerup(call, 0);
}

void undo(Call& call) {
  Pond* pond = openPondOf(call);
  if (!pond || !call.player.state<PondGame>().fPowerups || !pond->refund()) return call.refuse(Kserror::InvalidState);
  int64_t refund = *pond->refund();
  if (!call.player.pay(refund)) return call.refuse(Kserror::InsufficientMoney);
  onWin.fire(call.player, kGameid, -refund);
  call.player.state<PondGame>().coinsDown += refund;
  pond->undo();
  answerPowerup(call, refund);
}

// The number of power-up games. One a day is free.
void powerupCount(Call& call) {
  PondRecord& record = call.player.state<PondRecord>();
  int32_t day = dayHere(call.world.date());
  bool fGift = std::exchange(record.dayOfGift, day) != day;
  record.cgamePowerup += fGift;
  call.ok().addInteger(Tag::kDBCount, record.cgamePowerup);
  call.answer.addBoolean(Tag::kDBGift, fGift);
}

void buyPowerups(Call& call) {
  auto package = std::ranges::find(kPowerupPackages, call.request.getInteger(Tag::kDBCount), &PowerupPackage::cgame);
  if (package == std::end(kPowerupPackages) || package->gems != call.request.getInteger(Tag::kDBGems))
    return call.refuse(Kserror::InvalidPrice);
  if (!call.player.pay(0, package->gems)) return call.refuse(Kserror::InsufficientMoney);
  call.ok().addInteger(Tag::kDBCount, call.player.state<PondRecord>().cgamePowerup += package->cgame);
  call.answer.addBoolean(Tag::kDBGift, false);
}

void leave(Room&, Player& player) {
  end(player);
}

void setLevels(Player& player, const Setting& count) {
  player.state<PondRecord>().levels = (2 << std::min<int64_t>(count.number(), kLevels)) - 1;
}

const Feature feature{
    town(MsgTagLilypond::GetLevels, &levels).in(kPlace),
    town(MsgTagLilypond::GetLayout, &layout).in(kPlace),
    town(MsgTagLilypond::MatchCard, &match).in(kPlace),
    town(MsgTagLilypond::TurnCard, &turn).in(kPlace),
    town(MsgTagLilypond::UsePowerup, &powerup).in(kPlace),
    town(MsgTagLilypond::Undo, &undo).in(kPlace),
    town(MsgTagLilypond::GetBoard, &board).in(kPlace),
    town(MsgTagLilypond::GetPowerupCount, &powerupCount).in(kPlace),
    town(MsgTagLilypond::BuyPowerups, &buyPowerups).in(kPlace),
    Place{.url = kPlace, .leave = &leave},
    setting("next", "clear|stuck|powerups|other_powerups",
            "the lily pond's next board goes in one run, not at all, or in one run and with three of the power-ups"),
    setting("levels", "NUMBER", "the lily pond's tutorial and so many of its levels are cleared", &setLevels),
};

}  // namespace lilypond_cpp
}  // namespace standin
