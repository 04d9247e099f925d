/*
 * Tests the football match mainly by playing it, with moves chosen by the functions of Coach.
 * playOut drives a match from phase to phase and simulate averages many matches, while other tests
 * set up single situations. The rest listen to the pushes for secret cards, send a state through
 * the wire, and check decks against holdings. The random seeds are fixed, so a run repeats the
 * last one unless the code, the cards or the number of matches change.
 */
#include "games/brannock/model/Match.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <numeric>

#include "games/brannock/model/Wire.h"
#include "standin/brannock/Club.h"
#include "standin/brannock/Coach.h"

namespace standin::football {
namespace matchTest_cpp {

using Mover = void (*)(Match&, int, Random&);
using Result = Play::Result;

Match::Decks decksOf(double mean, Random& random) {
  return {deckOfMean(true, mean, random), deckOfMean(false, mean, random)};
}

// Plays a match to its end. Returns false if it doesn't end, or a move isn't accepted.
bool playOut(Match& match, const std::array<Mover, 2>& movers, Random& random,
             const Callback<void(const Play&)>& onPlay = nullptr) {
  // If both seats are awaited, seat 0 moves first and a later round serves seat 1. A refused move
  // leaves its seat awaited, so a stuck match uses up the 1000 rounds and comes out false.
  for (int cmove = 0; cmove < 1000 && match.state.phase != Kphase::GameOver; ++cmove) {
    int seat = match.state.sides[0].fAwaited ? 0 : match.state.sides[1].fAwaited ? 1 : kNobody;
    // The play is reported before proceed moves on from the result.
    if (match.state.phase == Kphase::Result) onPlay(match.state.play);
    seat == kNobody ? match.proceed() : movers[seat](match, seat, random);
  }
  return match.state.phase == Kphase::GameOver;
}

struct Tally {
  double wins = 0, points = 0, bigPlays = 0, turnovers = 0, punts = 0, yardsPunted = 0;
  void count(const Play& play) {
    bigPlays += play.fBigPlay();
    turnovers += play.result == Result::Turnover;
    if (play.kind == Play::Kind::Punt) ++punts, yardsPunted += play.yards;
  }
};

// Plays matches, and adds up their results. `MATCHES=5000` plays more of them, and prints the results.
Tally simulate(const std::array<Mover, 2>& movers, double meanFirst, double meanSecond) {
  const char* stMatches = std::getenv("MATCHES");
  int cmatch = stMatches ? std::atoi(stMatches) : 200;
  Random random(1);
  std::array decks{decksOf(meanFirst, random), decksOf(meanSecond, random)};
  // With equal means both seats get the same decks, so the luck of drawing a deck doesn't tilt the
  // share of wins.
  if (meanFirst == meanSecond) decks[1] = decks[0];
  Tally tally;
  for (int i = 0; i < cmatch; ++i) {
    Match match(allCards(), decks, {random.nextInt(), i % 2});
    EXPECT_TRUE(playOut(match, movers, random, {&tally, &Tally::count}));
    tally.wins += match.state.winner == 0;
    tally.points += (match.state.sides[0].score + match.state.sides[1].score) / 2.;
  }
  // punts and yardsPunted stay totals, so that their quotient is the average length of a punt and
  // not an average over matches.
  for (double* sum : {&tally.wins, &tally.points, &tally.bigPlays, &tally.turnovers}) *sum /= cmatch;
  if (stMatches) {
    std::cout << "wins " << tally.wins << ", points a side " << tally.points << ", big plays " << tally.bigPlays
              << ", turnovers " << tally.turnovers << ", punts " << tally.punts / cmatch << " of "
              << tally.yardsPunted / tally.punts << " yards\n";
  }
  return tally;
}

TEST(FootballMatch, endsWithTheScoresOfFootball) {
  Tally even = simulate({moveThoughtfully, moveThoughtfully}, 4, 4);
  // For 200 even matches the standard error of this share is the root of 0.25 / 200, about 0.035,
  // so 0.1 allows nearly three of them.
  EXPECT_NEAR(even.wins, 0.5, 0.1);
  EXPECT_NEAR(even.points, 12, 3);
  EXPECT_NEAR(even.turnovers, 1, 0.6);
  EXPECT_NEAR(even.yardsPunted / even.punts, 42.19, 1);
}

TEST(FootballMatch, choicesAndDecksMatter) {
  EXPECT_GT(simulate({moveThoughtfully, moveAtRandom}, 4, 4).wins, 0.7);
  EXPECT_NEAR(simulate({moveThoughtfully, moveThoughtfully}, 5, 4).wins, 0.85, 0.1);
}

// A match in which seat 0 has the ball, and the cards have been dealt.
Match atFirstDown(const Match::Decks& first, const Match::Decks& second) {
  Match match(allCards(), {first, second}, {.fLesson = true});
  match.proceed();
  return match;
}

TEST(FootballMatch, movesTheBall) {
  struct Case {
    Match::Forced forced;
    int32_t down, yardline;
    Result result;
    int possession;
    int32_t yardlineAfter, scoreFirst, scoreSecond;
  };
  using enum Match::Forced;
  // The yardline counts from the own goal of the side with the ball, so a turnover at 70 gives the
  // other side 100 - 70 = 30. A miss from 95 would give it 5, but it starts from 20. After the
  // touchdown seat 0 keeps the ball, as the conversion is still to come.
  for (const Case& c : {Case{Touchdown, 1, 25, Result::Touchdown, 0, 100, 6, 0},
                        {Safety, 2, 3, Result::Safety, 1, 25, 0, 2},
                        {Turnover, 3, 70, Result::Turnover, 1, 30, 0, 0},
                        {Good, 4, 60, Result::Good, 1, 25, 3, 0},
                        {Miss, 4, 95, Result::NoGood, 1, 20, 0, 0}}) {
    Match::Decks decks{starterDeck(true), starterDeck(false)};
    Match match(allCards(), {decks, decks}, {.fLesson = true});
    // Set before proceed, so that the forced play starts from this down and yardline. On fourth
    // down moveByDefault kicks, which leads to Good and Miss.
    match.state.down = c.down;
    match.state.yardline = c.yardline;
    match.forced = c.forced;
    match.proceed();
    for (int seat = 0; match.state.phase != Kphase::Result; seat = otherSeat(seat)) {
      if (match.state.sides[seat].fAwaited) moveByDefault(match, seat);
    }
    const MatchState& state = match.state;
    EXPECT_EQ(std::tuple(state.play.result, state.possession, state.yardline, state.sides[0].score,
                         state.sides[1].score, state.secondsLeft),
              std::tuple(c.result, c.possession, c.yardlineAfter, c.scoreFirst, c.scoreSecond, 270));
  }
}

TEST(FootballMatch, refusesWhatIsAgainstTheRules) {
  constexpr int32_t kQuarterback = 1, kRunner = 2, kDefensiveBack = 164, kCheap = kFirstPowerOffense,
                    kDear = kCheap + 2;
  // Seat 0 holds a runner and two powers but not card 1. The first refusals below thus have
  // different reasons: a card that isn't in the hand, a power in a player's place, then three
  // moves that belong to other phases.
  Match match = atFirstDown({{kRunner, kCheap, kDear, 3, 4, 5}, {}}, {{}, CardIds(6, kDefensiveBack)});
  EXPECT_FALSE(match.setPlayer(0, kQuarterback));
  EXPECT_FALSE(match.setPlayer(0, kCheap));
  EXPECT_FALSE(match.playPower(0, kCheap));
  EXPECT_FALSE(match.mulligan(0, {}));
  EXPECT_FALSE(match.call(0, Kcall::Punt));
  EXPECT_TRUE(match.setPlayer(0, kRunner));
  // Card 3 is in the hand, but the seat has already set its player.
  EXPECT_FALSE(match.setPlayer(0, 3));
  EXPECT_TRUE(match.setPlayer(1, kDefensiveBack));

  // The seat has one momentum, from the match-up.
  EXPECT_FALSE(match.playPower(1, 0));
  EXPECT_FALSE(match.playPower(0, kDear));
  EXPECT_TRUE(match.playPower(0, kCheap));
  EXPECT_EQ(match.state.play.sides[0].total, allCards()[kRunner].value + 3 + 2);
  EXPECT_EQ(match.state.sides[0].momentum, 0);
}

// Checks that no push tells a seat which cards the other has in its hand or face down.
struct Eavesdropper {
  Match* match;
  int cpush = 0;

  void hear(const Match::News& news) {
    for (int seat : {0, 1}) hearAs(seat, news);
  }

  void hearAs(int seat, const Match::News& news) {
    std::optional<Message> msg = pushFor(*match, news, seat);
    Kpower power = match->effect(seat).power;
    bool fAllowed = news.kind == Match::News::Shown ||
                    (news.kind == Match::News::EffectAsked &&
                     (power == Kpower::OpponentReveal || power == Kpower::OpponentRevealAndDiscard));
    if (!msg || fAllowed) return;
    // Counts the pushes that are really examined. The test wants more than 400 a match, so it
    // can't pass by checking nothing.
    ++cpush;
    const Play::Side& theirs = match->state.play.sides[otherSeat(seat)];
    // At the result the hand no longer counts as secret. In the playbook phase the opponent's set
    // player is still face down and is added to the secrets.
    CardIds secrets = match->state.phase == Kphase::Result ? CardIds() : match->hand(otherSeat(seat));
    if (match->state.phase == Kphase::Playbook && news.kind <= Match::News::PlayerSet)
      secrets.push_back(theirs.idPlayer);
    if (news.kind == Match::News::PowersRevealed) std::erase(secrets, theirs.idPower);
    std::erase(secrets, 0);
    search(*msg, secrets);
  }

  void search(const MessageBody& body, const CardIds& secrets) {
    for (Tag tag : {Messages::kDBValue, Messages::kCustomTagCard, Messages::kCustomTagPowers}) {
      // A plain value counts as a card if its element is tagged as one. Low numbers are passed
      // over below, since they may be values of Kpower instead of ids.
      bool fCard = tag != Messages::kDBValue || body.getTagValue() == getValue(Messages::kCustomTagCard);
      if (fCard && body.fHasField(tag) && body.getInteger(tag) > int(Kpower::SwapSetPlayer)) {
        EXPECT_EQ(std::ranges::count(secrets, body.getInteger(tag)), 0);
      }
    }
    for (const MessageBody& child : body.getChildren()) search(child, secrets);
  }
};

TEST(FootballMatch, keepsTheOpponentsCardsSecret) {
  Random random(2);
  for (int i = 0; i < 10; ++i) {
    Match match(allCards(), {decksOf(4, random), decksOf(4, random)}, {i + 1});
    Eavesdropper eavesdropper{&match};
    // Set before the first move, so that the eavesdropper hears the whole match.
    match.functionTell = {&eavesdropper, &Eavesdropper::hear};
    EXPECT_TRUE(playOut(match, {moveAtRandom, moveAtRandom}, random));
    EXPECT_GT(eavesdropper.cpush, 400);
  }
}

TEST(FootballWire, keepsWhatItReadsWithinBounds) {
  MatchState wild{.phase = Kphase::Result, .quarter = 9, .possession = 5, .down = -1, .yardline = 4000};
  wild.play = {.kind = Play::Kind(77), .roll = 12, .yardline = -3};
  wild.sides[0].momentum = 99;
  Message msg = Message::makeMessage(Messages::kCustomMessageGameState);
  writeState(msg, wild);
  MatchState read = readState(msg);
  // Each number comes back at its nearest bound: quarter 9 as 4, possession 5 as 1, down -1 as 1,
  // yardline 4000 as 100, momentum 99 as 5.
  EXPECT_EQ(std::tuple(read.quarter, read.possession, read.down, read.yardline, read.sides[0].momentum),
            std::tuple(4, 1, 1, 100, 5));
  EXPECT_EQ(std::tuple(read.play.kind, read.play.roll, read.play.yardline), std::tuple(Play::Kind::Halftime, 6, 0));
  // Unknown ids give a card with id 0. signCard depends on such a lookup, as it reads the rarity
  // before it checks the id.
  EXPECT_EQ(allCards()[-5].id + allCards()[9999].id, 0);
}

TEST(FootballDeck, holdsOnlyWhatMayBeInIt) {
  Club club;
  for (const Deck& deck : club.decks) EXPECT_TRUE(deck.fFull() && deck.fLegal(allCards(), club));

  Holdings rich;
  // Three of each card, so that the decks below are refused for their make-up and not for want of
  // cards: three copies of one card, a defence card on offence, an unknown id, and eleven powers.
  for (int32_t id : allCards().ids()) rich.mp_id_count[id] = 3;
  CardIds elevenPowers(10);
  std::iota(elevenPowers.begin(), elevenPowers.end(), kFirstPowerOffense);
  elevenPowers.push_back(kFirstPowerOffense);
  for (const CardIds& cards : {CardIds{1, 1, 1}, CardIds{161}, CardIds{9999}, elevenPowers}) {
    EXPECT_FALSE((Deck{.cards = cards}.fLegal(allCards(), rich)));
  }

  Deck filled{.cards = {kFirstPowerOffense}};
  filled.fill(allCards(), rich);
  EXPECT_TRUE(filled.fFull() && filled.fLegal(allCards(), rich));
  // A full deck of weak cards would pass the check above but not this one, so fill has to prefer
  // valuable cards.
  EXPECT_GT(allCards().meanValue(filled.cards), 7.5);
}

}  // namespace matchTest_cpp
}  // namespace standin::football
