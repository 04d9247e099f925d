#include <algorithm>
#include <memory>

#include "core/helpers/HelperString.h"
#include "games/brannock/model/Wire.h"
#include "standin/brannock/Club.h"
#include "standin/brannock/Coach.h"
#include "standin/players/Profile.h"
#include "standin/tables/Table.h"

// A match between a person, who has the first seat, and a resident or the coach. It goes with its room.
namespace standin::football {
namespace stadium_cpp {

using M = Messages;
using News = Match::News;

// The client starts its clock when its animations have caught up, and moves by itself when that runs out.
constexpr double kMsGrace = 10'000, kMsResultMost = 30'000;

struct Stadium {
  std::unique_ptr<Match> match;
  Player* person = nullptr;
  Kgame kgame = Kgame::Practice;
  PRandom random{1};
  Timers::Id timerPerson = 0, timerOpponent = 0;
};

int32_t secondsFor(Kphase phase) {
  if (phase == Kphase::Effect) return StaticSettings::EFFECT_INTERACTION_TIMER / 1000;
  if (phase == Kphase::Result || phase == Kphase::GameOver) return 0;
  return phase == Kphase::Action ? 10 : 20;
}

std::optional<int32_t> takeNumber(World& world, std::string_view key) {
  Setting value = world.setting(key);
  if (!value || !world.takeSetting(key, value.st)) return std::nullopt;
  return int32_t(value.number());
}

// Before a down.
void arrangeAsSet(World& world, Match& match) {
  MatchState& state = match.state;
  if (world.takeSetting("ball", "mine")) state.possession = kMe;
  if (world.takeSetting("ball", "theirs")) state.possession = kOpponent;
  if (auto quarter = takeNumber(world, "quarter")) state.quarter = std::clamp(*quarter, 1, 4);
  if (auto seconds = takeNumber(world, "clock")) state.secondsLeft = *seconds;
  if (auto down = takeNumber(world, "down")) state.down = std::clamp(*down, 1, 4);
  if (auto momentum = takeNumber(world, "momentum"))
    state.sides[kMe].momentum = std::min(*momentum, Rules::kMomentumMost);
  if (auto yardline = takeNumber(world, "yardline")) {
    state.yardline = std::clamp(*yardline, 1, 99);
    state.yardsToGo = std::min(Rules::kYardsFirstDown, 100 - state.yardline);
  }
  if (Setting hand = world.setting("hand"); hand && world.takeSetting("hand", hand.st)) {
    CardIds cards;
    for (std::string_view id : HelperString::split(hand.st, ','))
      cards.push_back(HelperNumber::wrapToInt(HelperNumber::parse(id)));
    match.stackHand(kMe, cards);
  }
}

// With what the settings want of the next play.
Match& matchOf(Room& room) {
  Match& match = *room.state<Stadium>().match;
  int forced = 0;
  for (const char* word : {"touchdown", "bigplay", "turnover", "penalty", "safety", "good", "miss"}) {
    if (room.world.takeSetting("next", word)) match.forced = Match::Forced(forced);
    ++forced;
  }
  return match;
}

void proceed(Room& room) {
  Match& match = matchOf(room);
  if (match.state.play.result != Play::Result::Touchdown) arrangeAsSet(room.world, match);
  match.proceed();
}

// False once he is out.
bool countMiss(Match& match) {
  if (++match.state.sides[kMe].cmissed < StaticSettings::MISSED_PLAYS_TO_KICK_PLAYER) return true;
  match.forfeit(kMe, Kreason::Idle);
  return false;
}

void timeOut(Room& room) {
  Match& match = matchOf(room);
  if (match.state.phase == Kphase::Result) return proceed(room);
  if (match.fAwaits(kMe, Kphase::Playbook) && !countMiss(match)) return;
  if (match.state.sides[kMe].fAwaited) moveByDefault(match, kMe);
}

void moveOpponent(Room& room) {
  Stadium& stadium = room.state<Stadium>();
  (stadium.kgame == Kgame::FirstUse ? moveAtRandom : moveThoughtfully)(matchOf(room), kOpponent, stadium.random);
}

void liftCard(Room& room) {
  Stadium& stadium = room.state<Stadium>();
  Message msg = Message::makeMessage(M::kCustomMessageCardMovement);
  msg.addInteger(M::kDBValue, room.world.pick(std::max<std::size_t>(stadium.match->hand(kOpponent).size(), 1)));
  stadium.person->push(msg, Ksocket::Town);
  stadium.timerOpponent = room.after(500 + room.world.pick(1500), &moveOpponent);
}

void beginPhase(Room& room, Stadium& stadium) {
  MatchState& state = stadium.match->state;
  bool fTimed = stadium.kgame != Kgame::FirstUse;
  room.cancel(stadium.timerPerson);
  room.cancel(stadium.timerOpponent);
  state.secondsPlayClock = fTimed ? secondsFor(state.phase) : 0;
  if (state.phase == Kphase::GameOver) {
    if (state.reason <= Kreason::Yards) state.starsWon = Club::of(*stadium.person).reward(state);
    return;
  }
  if (state.sides[kOpponent].fAwaited) stadium.timerOpponent = room.after(500 + room.world.pick(500), &liftCard);
  double msLimit = state.phase == Kphase::Result ? kMsResultMost : state.secondsPlayClock * 1000 + kMsGrace;
  if (fTimed) stadium.timerPerson = room.after(msLimit, &timeOut);
}

void tell(Room* room, const News& news) {
  Stadium& stadium = room->state<Stadium>();
  if (news.kind == News::Phase) beginPhase(*room, stadium);
  if (std::optional<Message> msg = pushFor(*stadium.match, news)) stadium.person->push(*msg, Ksocket::Town);
}

void join(Call& call) {
  Stadium& stadium = call.room().state<Stadium>();
  const Club& club = Club::of(call.player);
  Search search = std::exchange(call.player.state<Search>(), {});
  Kgame kgame = readUpTo(call.request, M::kDBType, Kgame::FirstUse);
  const Deck* offense = club.deckToPlay(call.request.getInteger(M::kCustomTagOffense), true);
  const Deck* defense = club.deckToPlay(call.request.getInteger(M::kCustomTagDeck), false);
  bool fLesson = kgame == Kgame::FirstUse;
  if (stadium.match || (kgame == Kgame::QuickPlay && !search.fAccepted)) return call.refuse(Kserror::InvalidState);
  if (!fLesson && (!offense || !defense)) return call.refuse(Kserror::TooFew);

  stadium.person = &call.player;
  stadium.kgame = kgame;
  stadium.random = fLesson ? PRandom(3) : call.world.random(call.player, kGameid);
  Match::Decks mine =
      fLesson ? Match::Decks{starterDeck(true), starterDeck(false)} : Match::Decks{offense->cards, defense->cards};
  double handicap = kgame == Kgame::QuickPlay ? 0 : 1;
  Match::Decks theirs{deckOfMean(true, allCards().meanValue(mine.offense) - handicap, stadium.random),
                      deckOfMean(false, allCards().meanValue(mine.defense) - handicap, stadium.random)};
  Match::Options options{stadium.random.nextInt(), kgame == Kgame::QuickPlay ? stadium.random.nextIntRange(2) : kMe,
                         fLesson};
  stadium.match = std::make_unique<Match>(allCards(), std::array{mine, theirs}, options);

  auto& [me, opponent] = stadium.match->state.sides;
  me.stName = call.player.state<Profile>().name;
  me.momentum = fLesson ? 1 : 0;
  opponent.stName = kgame == Kgame::QuickPlay ? call.world.find(search.useridOpponent)->state<Profile>().name : "Coach";
  stadium.match->functionTell = {&call.room(), &tell};
  call.ok();
  proceed(call.room());
}

template <bool (*move)(Call& call, Match& match)>
void checked(Call& call) {
  if (!call.room().state<Stadium>().match) return call.refuse(Kserror::InvalidState);
  call.result(move(call, matchOf(call.room())) ? Kserror::Success : Kserror::NotPossible);
}

bool act(Call& call, Match& match) {
  CardIds cards = readCards(call.request);
  Kaction action = readUpTo(call.request, M::kDBAction, Kaction::Mulligan);
  if (action == Kaction::Mulligan) return match.mulligan(kMe, cards);
  if (action == Kaction::Pass) return match.playPower(kMe, 0);
  if (cards.size() != 1) return false;
  if (action == Kaction::Power) return match.playPower(kMe, cards[0]);
  if (!match.fAwaits(kMe, Kphase::Playbook)) return false;
  if (!call.request.getBoolean(M::kCustomTagTimedOut)) {
    match.state.sides[kMe].cmissed = 0;
  } else if (!countMiss(match)) {
    return true;
  }
  return match.setPlayer(kMe, cards[0]);
}

bool choose(Call& call, Match& match) {
  return match.chooseForEffect(kMe, readCards(call.request));
}

bool makeCall(Call& call, Match& match) {
  return match.call(kMe, readUpTo(call.request, M::kDBAction, Kcall::Kick));
}

bool finishPlay(Call& call, Match& match) {
  if (match.state.phase == Kphase::Result) proceed(call.room());
  return true;
}

void leave(Room& room, Player&) {
  Stadium& stadium = room.state<Stadium>();
  room.cancel(stadium.timerPerson);
  room.cancel(stadium.timerOpponent);
  stadium = {};
}

const Feature feature{
    Place{.url = kGameRoom, .variant = &roomAlone, .leave = &leave},
    town(M::kCustomMessageJoinGame, &join).in(kGameRoom),
    town(M::kCustomMessageAct, &checked<&act>).in(kGameRoom),
    town(M::kCustomMessageEffectAction, &checked<&choose>).in(kGameRoom),
    town(M::kCustomMessageSpecialTeams, &checked<&makeCall>).in(kGameRoom),
    town(M::kCustomMessageFinishedPlay, &checked<&finishPlay>).in(kGameRoom),
    town(M::kCustomMessageCardMovement).in(kGameRoom).unanswered(),
    setting("next", "touchdown|bigplay|turnover|penalty|safety|good|miss", "how football's next play or kick ends"),
    setting("ball", "mine|theirs", "at football's next down"),
    setting("quarter", "NUMBER", "at football's next down"),
    setting("clock", "NUMBER", "seconds left at football's next down"),
    setting("down", "NUMBER", "football's next"),
    setting("yardline", "NUMBER", "at football's next down, from the offence's goal"),
    setting("momentum", "NUMBER", "the player's, at football's next down"),
    setting("hand", "TEXT", "ids of the player's cards at football's next down: 2,321,330"),
};

}  // namespace stadium_cpp

std::optional<Message> pushFor(const Match& match, const Match::News& news) {
  using namespace stadium_cpp;
  const MatchState& state = match.state;
  const auto& sides = state.play.sides;
  bool fMine = news.seat == kMe;
  Message msg;
  auto reveal = [&](Kphase phase, const CardIds& cards) {
    msg = Message::makeMessage(M::kCustomMessageRevealCards);
    msg.addInteger(M::kTagStatus, int32_t(phase));
    writeCards(msg, cards);
    for (const auto& side : state.sides)
      msg.createChild(M::kCustomTagMomentums).addInteger(M::kCustomTagMomentum, side.momentum);
  };
  switch (news.kind) {
    case News::Phase: {
      bool fTwoPoints = state.phase == Kphase::Result && state.play.kind == Play::Kind::TwoPoints;
      msg = Message::makeMessage(fTwoPoints ? M::kCustomMessagePATClash : M::kCustomMessageGameState);
      writeState(msg, state);
      return msg;
    }
    case News::Hand:
      msg = Message::makeMessage(fMine ? M::kCustomMessageDrawCards : M::kCustomMessageOpponentDrawCards);
      msg.addInteger(M::kCustomTagHandQty, int32_t(match.hand(news.seat).size()));
      if (fMine) writeCards(msg, match.hand(kMe));
      return msg;
    case News::PlayerSet:
      return fMine ? std::nullopt : std::optional(Message::makeMessage(M::kCustomMessageOpponentSetCard));
    case News::PlayersRevealed:
      reveal(Kphase::Playbook, {sides[0].idPlayer, sides[1].idPlayer});
      return msg;
    case News::PowersRevealed:
      reveal(Kphase::Action, {});
      msg.addInteger(M::kCustomTagCard, sides[0].idPower);
      msg.addInteger(M::kCustomTagPowers, sides[1].idPower);
      return msg;
    case News::Shown:
      if (fMine) return std::nullopt;
      reveal(Kphase::Effect, news.cards);
      return msg;
    case News::EffectAsked:
      if (!fMine) return std::nullopt;
      msg = Message::makeMessage(M::kCustomMessageEffectActionRequest);
      writeEffect(msg, match.effect(kMe));
      return msg;
    case News::Discarded:
      msg = Message::makeMessage(M::kCustomMessageDiscards);
      msg.addInteger(M::kCustomTagPlayer, news.seat);
      msg.addInteger(M::kCustomTagQuantity, int32_t(news.cards.size()));
      return msg;
    case News::Conversion:
      if (fMine) return std::nullopt;
      msg = Message::makeMessage(M::kCustomMessageOpponentPAT);
      msg.addInteger(M::kDBAction, int32_t(state.fTwoPoints ? Kcall::Play : Kcall::Kick));
      return msg;
  }
  return std::nullopt;
}

}  // namespace standin::football
