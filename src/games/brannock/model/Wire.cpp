/*
 * Turns the game's data into message bodies and back. A match state has one list of fields,
 * written as templates that run with either a `Writer` or a `Reader`, so a field added there is
 * both sent and read. Cards, decks, holdings and effects have separate functions for the two
 * directions, whose tags must be kept in step by hand. Where reading sets a range, a number
 * outside it silently becomes the nearest bound, and lists that are too long are cut.
 */
#include "games/brannock/model/Wire.h"

#include <algorithm>

namespace brannock {
namespace wire_cpp {

using M = Messages;

constexpr int32_t kCountMost = 9'999'999, kScoreMost = 999, kCardsMost = 40, kDecksMost = 2 * Deck::kDecksMost;

// A `Writer` and a reader go through the same list of fields, so that both directions always agree.
struct Writer {
  // Held by value, yet whatever is added must reach the caller's message. The code relies on a
  // copy of a `MessageBody` still writing to the same message.
  MessageBody body;
  template <class T>
  void number(Tag tag, const T& value, int32_t, T) {
    // The bounds are left to the reader: a play clock of 75 is sent as 75 and read as 59.
    body.addInteger(tag, int32_t(value));
  }
  void flag(Tag tag, bool value) { body.addBoolean(tag, value); }
  void string(Tag tag, const std::string& st) { body.addString(tag, st); }
  // Ignores the index and appends a child, so the lists have to ask for seat 0 before seat 1.
  Writer child(Tag tag, std::size_t = 0) { return {body.createChild(tag)}; }
};

struct Reader {
  MessageBody body;
  template <class T>
  void number(Tag tag, T& value, int32_t least, T most) {
    // Limits the number before the cast, so that an enumeration can't get a value beyond `most`. A
    // down of 0 is read as 1, and one of 9 as 4.
    value = T(std::clamp(body.getInteger(tag), least, int32_t(most)));
  }
  void flag(Tag tag, bool& value) { value = body.getBoolean(tag); }
  void string(Tag tag, std::string& st) { st = body.getString(tag); }
  Reader child(Tag tag, std::size_t index = 0) {
    std::vector<MessageBody> children = body.getChildren(tag);
    // If there are too few children, the fields are read from an empty body instead of past the
    // end of the vector.
    return {index < children.size() ? children[index] : MessageBody()};
  }
};

void fieldsOfPlay(auto io, auto& play) {
  // The upper bound of an enumeration is its last value. One added after `Halftime` or `Touchback`
  // would be read as these until the bound is changed here.
  io.number(M::kCustomTagPlay, play.kind, 0, Play::Kind::Halftime);
  io.number(M::kCustomTagOutcome, play.result, 0, Play::Result::Touchback);
  io.number(M::kCustomTagPossession, play.seatOffense, 0, 1);
  io.number(M::kCustomTagRPSOutcome, play.seatMatchUp, kNobody, 1);
  io.number(M::kCustomTagRoll, play.roll, 1, 6);
  io.number(M::kCustomTagYardline, play.yardline, 0, 100);
  io.number(M::kCustomTagYards, play.yards, -100, 100);
  for (int seat : {0, 1}) {
    auto side = io.child(M::kCustomTagPlayer, seat);
    side.number(M::kCustomTagCard, play.sides[seat].idPlayer, 0, kCountMost);
    side.number(M::kCustomTagPowers, play.sides[seat].idPower, 0, kCountMost);
    side.number(M::kDBValue, play.sides[seat].bonusPower, -99, 99);
    side.number(M::kCustomTagFantasyValue, play.sides[seat].total, -99, 99);
  }
}

void fieldsOfSide(auto io, auto& side) {
  io.string(Tag::kDBName, side.stName);
  io.number(M::kCustomTagScore, side.score, 0, kScoreMost);
  io.number(M::kCustomTagMomentum, side.momentum, 0, Rules::kMomentumMost);
  io.number(M::kCustomTagDeckQty, side.cdeck, 0, kScoreMost);
  io.number(M::kCustomTagYards, side.yards, -kCountMost, kCountMost);
  io.number(M::kCustomTagTurnover, side.cturnover, 0, kScoreMost);
  io.number(M::kCustomTagTouchdown, side.ctouchdown, 0, kScoreMost);
  io.number(M::kCustomTagTimedOut, side.cmissed, 0, kScoreMost);
  io.flag(M::kDBAction, side.fAwaited);
  io.number(M::kDBValue, side.starsWon, 0, kCountMost);
}

void fieldsOfState(auto io, auto& state) {
  // Has to come first: the conditions below test the phase, and a reader only knows it once this
  // line has run.
  io.number(M::kTagStatus, state.phase, 0, Kphase::GameOver);
  io.number(M::kCustomTagPlayClock, state.secondsPlayClock, 0, 59);
  for (int seat : {0, 1}) fieldsOfSide(io.child(M::kCustomTagPlayer, seat), state.sides[seat]);
  auto football = io.child(M::kCustomTagFootballState);
  football.number(M::kCustomTagQuarter, state.quarter, 1, 4);
  football.number(M::kCustomTagGameClock, state.secondsLeft, 0, StaticSettings::SECONDS_PER_QUARTER);
  football.number(M::kCustomTagPossession, state.possession, 0, 1);
  football.number(M::kCustomTagDown, state.down, 1, 4);
  football.number(M::kCustomTagYardsToGo, state.yardsToGo, 0, 100);
  football.number(M::kCustomTagYardline, state.yardline, 0, 100);
  football.flag(M::kCustomTagKickoff, state.fKickoff);
  football.flag(M::kCustomTagSpecialTeams, state.fTwoPoints);
  // In other phases no play is sent, and a reader keeps the default one.
  if (state.phase == Kphase::Result) fieldsOfPlay(io.child(M::kCustomTagClash), state.play);
  if (state.phase != Kphase::GameOver) return;
  // The range has no room for `kNobody`, which a reader's state keeps until the game is over.
  io.number(M::kCustomTagOutcome, state.winner, 0, 1);
  io.number(M::kCustomTagReason, state.reason, 0, Kreason::Left);
}

}  // namespace wire_cpp

void writeCards(MessageBody& body, const CardIds& cards, Tag tag) {
  MessageBody list = body.createChild(tag);
  for (int32_t id : cards) list.createChild(Messages::kCustomTagCard).addInteger(Messages::kDBValue, id);
}

CardIds readCards(const MessageBody& body, Tag tag) {
  CardIds cards;
  for (const MessageBody& card : body.getChildByTag(tag).getChildren(Messages::kCustomTagCard)) {
    // Cards after the fortieth are dropped, and an id below 1 becomes 1. Order and duplicates are
    // kept.
    if (std::ssize(cards) < wire_cpp::kCardsMost) cards.push_back(std::max(card.getInteger(Messages::kDBValue), 1));
  }
  return cards;
}

void writeDeck(MessageBody& body, const Deck& deck) {
  body.addInteger(Messages::kCustomTagDeck, deck.id);
  body.addString(Tag::kDBName, deck.stName);
  body.addBoolean(Messages::kCustomTagOffense, deck.fOffense);
  writeCards(body, deck.cards);
}

Deck readDeck(const MessageBody& body) {
  return {body.getInteger(Messages::kCustomTagDeck), body.getString(Tag::kDBName),
          body.getBoolean(Messages::kCustomTagOffense), readCards(body)};
}

void writeHoldings(MessageBody& body, const Holdings& holdings) {
  using namespace wire_cpp;
  body.addInteger(KlobbyMessaging::kCustomTagPacks, holdings.cpack);
  body.addInteger(KlobbyMessaging::kCustomTagGrindPoints, holdings.points);
  body.addInteger(M::kDBValue, holdings.stars);
  for (auto [id, count] : holdings.mp_id_count) {
    MessageBody card = body.createChild(M::kCustomTagCard);
    card.addInteger(M::kDBValue, id);
    card.addInteger(M::kCustomTagQuantity, count);
  }
  // The position tells which workout it is, so one without progress must be sent too.
  for (int32_t done : holdings.workouts) body.createChild(M::kDBAction).addInteger(M::kDBValue, done);
  for (const std::string& part : holdings.parts) body.createChild(M::kDBStatus).addString(Tag::kDBName, part);
}

Collection readCollection(const MessageBody& body) {
  using namespace wire_cpp;
  Collection collection;
  collection.cpack = readUpTo(body, KlobbyMessaging::kCustomTagPacks, kCountMost);
  collection.points = readUpTo(body, KlobbyMessaging::kCustomTagGrindPoints, kCountMost);
  collection.stars = readUpTo(body, M::kDBValue, kCountMost);
  for (const MessageBody& card : body.getChildren(M::kCustomTagCard)) {
    collection.mp_id_count[card.getInteger(M::kDBValue)] = readUpTo(card, M::kCustomTagQuantity, kCountMost);
  }
  for (std::size_t i = 0; i < kWorkoutGoals.size(); ++i) {
    // Finds the workout by its position and limits its progress to the goal.
    Reader{body}.child(M::kDBAction, i).number(M::kDBValue, collection.workouts[i], 0, kWorkoutGoals[i]);
  }
  for (const MessageBody& part : body.getChildren(M::kDBStatus)) collection.parts.insert(part.getString(Tag::kDBName));
  for (const MessageBody& child : body.getChildren(M::kCustomTagDecks)) {
    Deck deck = readDeck(child);
    // Only for decks that are too long, since `resize` would also pad a short one with cards that
    // don't exist.
    if (std::ssize(deck.cards) > Deck::kCards) deck.cards.resize(Deck::kCards);
    if (std::ssize(collection.decks) < kDecksMost) collection.decks.push_back(std::move(deck));
  }
  return collection;
}

void writeState(MessageBody& body, const MatchState& state) {
  wire_cpp::fieldsOfState(wire_cpp::Writer{body}, state);
}

MatchState readState(const MessageBody& body) {
  MatchState state;
  wire_cpp::fieldsOfState(wire_cpp::Reader{body}, state);
  return state;
}

void writeEffect(MessageBody& body, const Effect& effect) {
  body.addInteger(Messages::kCustomTagPowers, int32_t(effect.power));
  body.addInteger(Messages::kCustomTagQuantity, effect.cchoiceMost);
  writeCards(body, effect.cards);
}

Effect readEffect(const MessageBody& body) {
  // `SwapSetPlayer` is the upper bound for powers, so a power placed after it would be read as
  // this one.
  return {readUpTo(body, Messages::kCustomTagPowers, Kpower::SwapSetPlayer), readCards(body),
          readUpTo(body, Messages::kCustomTagQuantity, wire_cpp::kCardsMost)};
}

}  // namespace brannock
