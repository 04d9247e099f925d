/*
 * Plays a football match between the two seats of a room. The first player to join waits for a
 * second person or gets the coach or a resident opposite him; begin then creates the Match and
 * gives it tell as its listener. Moves reach the Match from client messages through checked, or
 * from timers. The Match reports what happened to tell, which sets the timers of a new phase and
 * pushes to the persons what pushFor lets them see from their own side. The room's Stadium holds
 * what these functions share, and leave resets it when nobody is left to play on.
 */
#include <algorithm>
#include <memory>

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "games/brannock/model/Wire.h"
#include "standin/brannock/Club.h"
#include "standin/brannock/Coach.h"
#include "standin/players/Profile.h"
#include "standin/tables/Table.h"

// The matches. A person plays against a resident, the coach or another person. A match ends with its room.
namespace standin::football {
namespace stadium_cpp {

using M = Messages;
using News = Match::News;

// How long the server waits in addition to the play clock. The client starts that when its animations are over, and
// moves by itself when it runs out.
constexpr double kMsGrace = 10'000, kMsResultMost = 30'000;

// A default Stadium is an empty room, so leave can reset it by assigning {}. The seat numbers are
// those of the Match: seat 0 belongs to whoever joined first, seat 1 to the second person or to
// the opponent who moves by himself.
struct Stadium {
  struct Seat {
    // The player on this seat; none for an opponent who moves by himself.
    Player* person = nullptr;
    std::string stName = {};
    Match::Decks decks = {};
    // At most one timer is pending for a seat: the time limit of a person, or a delay of an
    // opponent who moves by himself. beginPhase cancels it before it sets the next.
    Timers::Id timer = 0;
    // Starts each phase as true for a seat without a person, so that finishPlay doesn't wait for
    // him.
    bool fResultSeen = false;
  };
  // The match; none until both players are there.
  std::unique_ptr<Match> match;
  std::array<Seat, 2> seats;
  Kgame kgame = Kgame::Practice;
  Random random{1};

  // Gives 0 for anybody who isn't on seat 1, even for a player without a seat; leave therefore
  // compares the person on the seat again.
  int seatOf(const Player& player) const { return seats[1].person == &player; }
};

// The play clock of a phase in whole seconds; the constant for effects is in milliseconds, hence
// the division. A result and the end of the game have no clock and give 0; beginPhase limits a
// result by kMsResultMost instead.
int32_t secondsFor(Kphase phase) {
  if (phase == Kphase::Effect) return StaticSettings::EFFECT_INTERACTION_TIMER / 1000;
  if (phase == Kphase::Result || phase == Kphase::GameOver) return 0;
  return phase == Kphase::Action ? 10 : 20;
}

// Reads the value first, because takeSetting has to be told which value to take. An empty result
// means that the setting isn't there or couldn't be taken, and arrangeAsSet then leaves the state
// as it is.
std::optional<int32_t> takeNumber(World& world, std::string_view key) {
  Setting value = world.setting(key);
  if (!value || !world.takeSetting(key, value.st)) return std::nullopt;
  return int32_t(value.number());
}

// Applies settings for the situation before a down.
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
    // Close to the goal there can be less than a first down to go: at yardline 95 no more than 5
    // yards are left. A setting of 120 is clamped to 99, which leaves 1.
    state.yardsToGo = std::min(Rules::kYardsFirstDown, 100 - state.yardline);
  }
  // The copy in hand is still needed after the setting has been taken: "2,321,330" is split into
  // three ids, which are stacked in this order.
  if (Setting hand = world.setting("hand"); hand && world.takeSetting("hand", hand.st)) {
    CardIds cards;
    for (std::string_view id : HelperString::split(hand.st, ','))
      cards.push_back(HelperNumber::wrapToInt(HelperNumber::parse(id)));
    match.stackHand(kMe, cards);
  }
}

// The room's match, with the settings for its next play.
Match& matchOf(Room& room) {
  // Needs a match that has begun. checked tests for one first, and the timers that lead here are
  // set by beginPhase, when the match exists.
  Match& match = *room.state<Stadium>().match;
  // The position of a word in the list becomes the value of Match::Forced: "penalty" is the fourth
  // and gives 3. The words must stay in the order of that enum.
  int forced = 0;
  for (const char* word : {"touchdown", "bigplay", "turnover", "penalty", "safety", "good", "miss"}) {
    if (room.world.takeSetting("next", word)) match.forced = Match::Forced(forced);
    ++forced;
  }
  return match;
}

void proceed(Room& room) {
  Match& match = matchOf(room);
  // What follows a touchdown isn't a down, so the settings for a down are left alone and wait for
  // the next one.
  if (match.state.play.result != Play::Result::Touchdown) arrangeAsSet(room.world, match);
  match.proceed();
}

// Counts a move that a player has missed. Returns false when he has missed too many, and is out.
bool countMiss(Match& match, int seat) {
  // The miss is counted before the comparison, so with a limit of 3 the third miss in a row would
  // forfeit the match. act sets the count back to 0 when the player chooses a card himself.
  if (++match.state.sides[seat].cmissed < StaticSettings::MISSED_PLAYS_TO_KICK_PLAYER) return true;
  match.forfeit(seat, Kreason::Idle);
  return false;
}

// Ends the wait for a person. A result that he hasn't confirmed is passed over; in the playbook
// phase the delay counts as a miss, and if that was one too many, the forfeit replaces the move.
// In other phases he moves by default without a miss.
void timeOut(Room& room, int seat) {
  Match& match = matchOf(room);
  if (match.state.phase == Kphase::Result) return proceed(room);
  if (match.fAwaits(seat, Kphase::Playbook) && !countMiss(match, seat)) return;
  if (match.state.sides[seat].fAwaited) moveByDefault(match, seat);
}

void moveByHimself(Room& room, int seat) {
  Stadium& stadium = room.state<Stadium>();
  (stadium.kgame == Kgame::FirstUse ? moveAtRandom : moveThoughtfully)(matchOf(room), seat, stadium.random);
}

// Shows the person opposite which card is being lifted, as a position and not as a card's id.
// Nothing is sent if that seat has no person.
void showLifted(const Stadium& stadium, int seat, int32_t icard) {
  Player* watching = stadium.seats[otherSeat(seat)].person;
  if (!watching) return;
  Message msg = Message::makeMessage(M::kCustomMessageCardMovement);
  msg.addInteger(M::kDBValue, icard);
  watching->push(msg, Ksocket::Town);
}

// Second step of an opponent who moves by himself: beginPhase lets him wait, here he visibly lifts
// a card, and moveByHimself then moves. The lifted card is picked by chance and says nothing about
// the move.
void ponder(Room& room, int seat) {
  Stadium& stadium = room.state<Stadium>();
  // With an empty hand the range would be 0; max makes it 1.
  showLifted(stadium, seat, room.world.pick(std::max<std::size_t>(stadium.match->hand(seat).size(), 1)));
  stadium.seats[seat].timer = room.after(500 + room.world.pick(1500), &moveByHimself, seat);
}

// Whether a player earns stars. One who gives up doesn't, and his opponent only if half of the match has been played.
// Otherwise two players could share the stars by giving up in turn.
bool fEarns(const MatchState& state, int seat) {
  constexpr int32_t kQuarterFair = 3;
  // This depends on the order of Kreason: up to Yards both sides earn stars. After that, only the
  // winner does, and only from the third quarter on, so a win in quarter 2 because the other left
  // earns nothing.
  return state.reason <= Kreason::Yards || (state.winner == seat && state.quarter >= kQuarterFair);
}

// Prepares both seats for a new phase. tell calls it before it pushes the state, so that the clock
// and the stars set here are already in the message.
void beginPhase(Room& room, Stadium& stadium) {
  MatchState& state = stadium.match->state;
  bool fTimed = stadium.kgame != Kgame::FirstUse, fResult = state.phase == Kphase::Result;
  // For the action phase this is 10 * 1000 + 10,000 = 20,000 ms, twice what the play clock shows,
  // so the client's own move comes first.
  double msLimit = fResult ? kMsResultMost : secondsFor(state.phase) * 1000 + kMsGrace;
  // The first lesson has no clock, and its player gets no time limit below.
  state.secondsPlayClock = fTimed ? secondsFor(state.phase) : 0;
  for (int seat : {0, 1}) {
    Stadium::Seat& each = stadium.seats[seat];
    bool fAwaited = state.sides[seat].fAwaited;
    room.cancel(each.timer);
    each.fResultSeen = !each.person;
    if (!each.person && fAwaited) each.timer = room.after(500 + room.world.pick(500), &ponder, seat);
    // A result concerns both persons, whether or not the match awaits a move from them.
    if (each.person && fTimed && (fAwaited || fResult)) each.timer = room.after(msLimit, &timeOut, seat);
    if (each.person && state.phase == Kphase::GameOver && fEarns(state, seat))
      state.sides[seat].starsWon = Club::of(*each.person).reward(state, seat);
  }
}

// Listener of the Match, called with the room that begin has stored beside it. pushFor returns
// nothing for news that a seat needn't or mustn't know, and seats without a person are passed
// over.
void tell(Room* room, const News& news) {
  Stadium& stadium = room->state<Stadium>();
  if (news.kind == News::Phase) beginPhase(*room, stadium);
  for (int seat : {0, 1}) {
    Player* person = stadium.seats[seat].person;
    std::optional<Message> msg = person ? pushFor(*stadium.match, news, seat) : std::nullopt;
    if (msg) person->push(*msg, Ksocket::Town);
  }
}

void begin(Room& room) {
  Stadium& stadium = room.state<Stadium>();
  auto& [first, second] = stadium.seats;
  bool fLesson = stadium.kgame == Kgame::FirstUse, fQuick = stadium.kgame == Kgame::QuickPlay;
  Match::Options options{stadium.random.nextInt(), fQuick ? stadium.random.nextIntRange(2) : 0, fLesson};
  // Without a fixed seed, chance comes from the secure generator: a player who counts cards could find out the other's
  // seed.
  if (!room.world.fSeeded()) options.functionBelow = {&stadium.random, &Random::nextIntRange};
  stadium.match = std::make_unique<Match>(allCards(), std::array{first.decks, second.decks}, options);
  for (int seat : {0, 1}) stadium.match->state.sides[seat].stName = stadium.seats[seat].stName;
  // The bool becomes a number: the learner starts with a momentum of 1, others with 0.
  stadium.match->state.sides[0].momentum = fLesson;
  // The match keeps pointers to the room and perhaps to stadium.random, so it mustn't outlive
  // them. The listener has to be set before proceed, or the news of the first phase would be lost.
  stadium.match->functionTell = {&room, &tell};
  proceed(room);
}

// Begins a match against a resident. His decks are as good as the person's, or with a handicap a little worse.
void beginAgainst(Room& room, const std::string& stName, double handicap) {
  Stadium& stadium = room.state<Stadium>();
  auto deck = [&](bool fOffense, const CardIds& cards) {
    // Offence is measured against offence and defence against defence: if the person's cards have
    // a mean value of 70, a handicap of 1 asks for a deck with a mean of 69.
    return deckOfMean(fOffense, allCards().meanValue(cards) - handicap, stadium.random);
  };
  const Match::Decks& decks = stadium.seats[0].decks;
  stadium.seats[1].stName = stName;
  stadium.seats[1].decks.offense = deck(true, decks.offense);
  stadium.seats[1].decks.defense = deck(false, decks.defense);
  begin(room);
}

// Waits for another person. If he declines or doesn't arrive, a resident plays in his place.
void awaitOpponent(Room& room, Player* opponent, int32_t secondsLeft) {
  Stadium& stadium = room.state<Stadium>();
  // This test has to come first. An opponent who arrives has his search emptied by join, which
  // would look like a refusal further down; but by then the match exists.
  if (stadium.match || !stadium.seats[0].person) return;
  // Looks again every second with one second less, so a start at 30 waits for about half a minute.
  if (secondsLeft > 0 && opponent->state<Search>().useridOpponent == stadium.seats[0].person->userid)
    return void(room.after(1000, &awaitOpponent, opponent, secondsLeft - 1));
  beginAgainst(room, residentToPlay(room.world).state<Profile>().name, 0);
}

void join(Call& call) {
  constexpr int32_t kSecondsToCome = 30;
  Stadium& stadium = call.room().state<Stadium>();
  const Club& club = Club::of(call.player);
  // Taking the search out leaves an empty one behind, so an accepted search serves for one join.
  Search search = std::exchange(call.player.state<Search>(), {});
  Kgame kgame = readUpTo(call.request, M::kDBType, Kgame::FirstUse);
  const Deck* offense = club.deckToPlay(call.request.getInteger(M::kCustomTagOffense), true);
  const Deck* defense = club.deckToPlay(call.request.getInteger(M::kCustomTagDeck), false);
  // fSecond is true when seat 0 is taken, and is also the index of the seat that the player gets.
  bool fLesson = kgame == Kgame::FirstUse, fSecond = stadium.seats[0].person;
  if (stadium.match || stadium.seats[0].person == &call.player || (kgame == Kgame::QuickPlay && !search.fAccepted))
    return call.refuse(Kserror::InvalidState);
  // The lesson is played with starter decks, so only other games need two decks of the player's
  // own.
  if (!fLesson && (!offense || !defense)) return call.refuse(Kserror::TooFew);

  stadium.seats[fSecond] = {
      &call.player, call.player.state<Profile>().name,
      fLesson ? Match::Decks{starterDeck(true), starterDeck(false)} : Match::Decks{offense->cards, defense->cards}};
  call.ok();
  // The second person changes neither the kind of game nor the random numbers: both were set when
  // the first one joined.
  if (fSecond) return begin(call.room());
  stadium.kgame = kgame;
  // The fixed seed gives every lesson the same start.
  stadium.random = fLesson ? Random(3) : call.world.random(call.player, kGameid);
  if (kgame != Kgame::QuickPlay) return beginAgainst(call.room(), say(call.player, "qy.brannock.coach"), 1);
  Player* opponent = call.world.find(search.useridOpponent);
  opponent->fSimulated ? beginAgainst(call.room(), opponent->state<Profile>().name, 0)
                       : awaitOpponent(call.room(), opponent, kSecondsToCome);
}

// Wraps a move for use as a message handler: it makes sure that there is a match, finds the
// player's seat and turns the bool into the answer. As matchOf is called before the move, a
// setting for the next play already applies to it.
template <bool (*move)(Call& call, Match& match, int seat)>
void checked(Call& call) {
  const Stadium& stadium = call.room().state<Stadium>();
  if (!stadium.match) return call.refuse(Kserror::InvalidState);
  bool fDone = move(call, matchOf(call.room()), stadium.seatOf(call.player));
  call.result(fDone ? Kserror::Success : Kserror::NotPossible);
}

bool act(Call& call, Match& match, int seat) {
  CardIds cards = readCards(call.request);
  Kaction action = readUpTo(call.request, M::kDBAction, Kaction::Mulligan);
  if (action == Kaction::Mulligan) return match.mulligan(seat, cards);
  if (action == Kaction::Pass) return match.playPower(seat, 0);
  // A mulligan may name several cards and a pass needs none, so both are handled before this; what
  // remains takes exactly one card.
  if (cards.size() != 1) return false;
  if (action == Kaction::Power) return match.playPower(seat, cards[0]);
  // Tested before the misses are touched, so a card sent in the wrong phase neither clears nor
  // raises the count.
  if (!match.fAwaits(seat, Kphase::Playbook)) return false;
  if (!call.request.getBoolean(M::kCustomTagTimedOut)) {
    match.state.sides[seat].cmissed = 0;
  } else if (!countMiss(match, seat)) {
    // The request itself was carried out, although the player is now out and his card isn't set.
    return true;
  }
  return match.setPlayer(seat, cards[0]);
}

bool choose(Call& call, Match& match, int seat) {
  return match.chooseForEffect(seat, readCards(call.request));
}

bool makeCall(Call& call, Match& match, int seat) {
  return match.call(seat, readUpTo(call.request, M::kDBAction, Kcall::Kick));
}

// Notes that a player has seen the result of a play. The match goes on when both have.
bool finishPlay(Call& call, Match& match, int seat) {
  auto& seats = call.room().state<Stadium>().seats;
  seats[seat].fResultSeen = true;
  // Outside the result phase a late message does no more than set the flag, which beginPhase sets
  // anew.
  if (match.state.phase == Kphase::Result && seats[otherSeat(seat)].fResultSeen) proceed(call.room());
  return true;
}

void lift(Call& call) {
  const Stadium& stadium = call.room().state<Stadium>();
  showLifted(stadium, stadium.seatOf(call.player), call.request.getInteger(M::kDBValue));
}

// Lets two persons who have found each other share a room.
std::string roomOfMatch(Player& player, const MessageBody& request) {
  const Search& search = player.state<Search>();
  const Player* opponent = search.fAccepted ? player.world.find(search.useridOpponent) : nullptr;
  if (!opponent || opponent->fSimulated) return roomAlone(player, request);
  // Sorting the ids gives both players the same name: 17 and 5 lead to "match/5/17", whoever asks
  // first.
  auto [first, second] = std::minmax(player.userid, opponent->userid);
  return text("match/", first, "/", second);
}

// Called when a player leaves. If the other is a person, he has won.
void leave(Room& room, Player& player) {
  Stadium& stadium = room.state<Stadium>();
  int seat = stadium.seatOf(player);
  player.state<Search>() = {};
  if (stadium.seats[seat].person != &player) return;
  if (stadium.match && stadium.seats[otherSeat(seat)].person) {
    // With the seat emptied before the forfeit, the news of it goes to the one who stays, and the
    // one who leaves gets neither messages nor stars.
    stadium.seats[seat].person = nullptr;
    return stadium.match->forfeit(seat, Kreason::Left);
  }
  // The timers go first, since the reset below would lose their ids and they would fire in an
  // empty room.
  for (Stadium::Seat& each : stadium.seats) room.cancel(each.timer);
  stadium = {};
}

// The words offered for "next" are those that matchOf looks for, so a new one belongs in both
// places.
const Feature feature{
    Place{.url = kGameRoom, .variant = &roomOfMatch, .leave = &leave},
    town(M::kCustomMessageJoinGame, &join).in(kGameRoom),
    town(M::kCustomMessageAct, &checked<&act>).in(kGameRoom),
    town(M::kCustomMessageEffectAction, &checked<&choose>).in(kGameRoom),
    town(M::kCustomMessageSpecialTeams, &checked<&makeCall>).in(kGameRoom),
    town(M::kCustomMessageFinishedPlay, &checked<&finishPlay>).in(kGameRoom),
    town(M::kCustomMessageCardMovement, &lift).in(kGameRoom).unanswered(),
    setting("next", "touchdown|bigplay|turnover|penalty|safety|good|miss", "how football's next play or kick ends"),
    setting("ball", "mine|theirs", "who has the ball at football's next down"),
    setting("quarter", "NUMBER", "the quarter of football's next down"),
    setting("clock", "NUMBER", "seconds left at football's next down"),
    setting("down", "NUMBER", "the number of football's next down"),
    setting("yardline", "NUMBER", "where football's next down begins, from the offence's goal"),
    setting("momentum", "NUMBER", "the player's momentum at football's next down"),
    setting("hand", "TEXT", "ids of the player's cards at football's next down: 2,321,330"),
};

// A state from a seat's point of view: it is always the first one.
MatchState seenFrom(int seat, MatchState state) {
  // The state is a copy, so turning it round doesn't touch the match. For seat 1 the sides change
  // places and seat numbers are swapped, so a possession of 1 becomes 0; kNobody stays.
  if (seat == 0) return state;
  std::ranges::reverse(state.sides);
  std::ranges::reverse(state.play.sides);
  for (int* each : {&state.possession, &state.winner, &state.play.seatOffense, &state.play.seatMatchUp}) {
    if (*each != kNobody) *each = otherSeat(*each);
  }
  return state;
}

}  // namespace stadium_cpp

// Decides what a seat learns of some news. state and sides are already turned towards the seat
// told, while news.seat and match.hand still use the match's own numbers; mixing them up would
// show a player the other's cards.
std::optional<Message> pushFor(const Match& match, const Match::News& news, int seatTold) {
  using namespace stadium_cpp;
  const MatchState state = seenFrom(seatTold, match.state);
  const auto& sides = state.play.sides;
  bool fMine = news.seat == seatTold;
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
      // Both learn how many cards the hand has, but only its owner gets the cards.
      msg.addInteger(M::kCustomTagHandQty, int32_t(match.hand(news.seat).size()));
      if (fMine) writeCards(msg, match.hand(seatTold));
      return msg;
    case News::PlayerSet:
      return fMine ? std::nullopt : std::optional(Message::makeMessage(M::kCustomMessageOpponentSetCard));
    case News::PlayersRevealed:
      reveal(Kphase::Playbook, {sides[0].idPlayer, sides[1].idPlayer});
      return msg;
    case News::PowersRevealed:
      reveal(Kphase::Action, {});
      // The first field holds the card of the one who is told, the second his opponent's.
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
      writeEffect(msg, match.effect(seatTold));
      return msg;
    case News::Discarded:
      msg = Message::makeMessage(M::kCustomMessageDiscards);
      msg.addInteger(M::kCustomTagPlayer, fMine ? kMe : kOpponent);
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
