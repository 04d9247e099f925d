/*
 * Plays matches between two simulated persons through the requests a client would send, and checks
 * what each of them is told. `meet` brings both from the search to the field. After that `move`
 * reads a person's latest state and hand from the pushes and answers with one simple request, so
 * the tests can go on round by round and compare what the two seats see.
 */
#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/brannock/server/Requests.h"
#include "standin/brannock/Club.h"
#include "testing/TwoPersons.h"

namespace standin::football {
namespace stadiumTest_cpp {

using M = Messages;

struct TwoPersons : testing::TwoPersons {
  TwoPersons()
      : testing::TwoPersons(*app::KgameCorvella::BrannockFootball, kLobby, {"football=known", "search=soon"}) {}

  void search(int32_t userid) { EXPECT_TRUE(ask(userid, SreqMatchMaking(true).msg)); }
  // Answers the latest offer, whose session id the request needs. Without an offer nothing is sent
  // and the result is false.
  bool reply(int32_t userid, bool fAccept) {
    const auto& offers = told(userid, M::kCustomMessagePossibleMatch);
    return !offers.empty() &&
           ask(userid, SreqPossibleMatchReply(offers.back().getInteger(M::kCustomTagGameSessionID), fAccept).msg);
  }
  void takeTheField(int32_t userid) {
    enter(userid, kGameRoom);
    EXPECT_TRUE(ask(userid, SreqJoinGame(Kgame::QuickPlay, -1, -1).msg));
  }
  // Anna takes the field first, so her phase must be Waiting until Ben follows. Both must have
  // been offered the match by the end of the second wait, or the replies fail.
  void meet() {
    search(kAnna);
    pass(1);
    search(kBen);
    pass(9);
    EXPECT_TRUE(reply(kAnna, true) && reply(kBen, true));
    takeTheField(kAnna);
    pass(2);
    EXPECT_EQ(seenBy(kAnna).phase, Kphase::Waiting);
    takeTheField(kBen);
  }
  // Before the first push this is a default `MatchState`.
  MatchState seenBy(int32_t userid) {
    const auto& states = told(userid, M::kCustomMessageGameState);
    return states.empty() ? MatchState() : readState(states.back());
  }
  // Makes the simplest move: the first player of the hand, no power, and a kick on fourth down.
  void move(int32_t userid) {
    // A copy from before the requests below. After a Result no other branch fits, so the next move
    // waits for the next call. The hand is read in any phase, so cards must have been drawn before
    // the first call.
    MatchState state = seenBy(userid);
    CardIds hand = readCards(told(userid, M::kCustomMessageDrawCards).back());
    if (state.phase == Kphase::Result) ask(userid, SreqFinishedPlay().msg);
    if (!state.sides[kMe].fAwaited) return;
    if (state.phase == Kphase::Mulligan) ask(userid, SreqAct(Kaction::Mulligan, {}, false).msg);
    if (state.phase == Kphase::Action) ask(userid, SreqAct(Kaction::Pass, {}, false).msg);
    // The punt is asked for only when the kick is refused.
    if (state.phase == Kphase::SpecialTeams || state.phase == Kphase::Conversion)
      ask(userid, SreqSpecialTeams(Kcall::Kick).msg) || ask(userid, SreqSpecialTeams(Kcall::Punt).msg);
    // Offers the cards in hand order until the server accepts one.
    for (std::size_t i = 0; state.phase == Kphase::Playbook && i < hand.size(); ++i) {
      if (ask(userid, SreqAct(Kaction::Set, {hand[i]}, false).msg)) return;
    }
  }
};

TEST(FootballStadium, twoWhoSearchPlayEachOther) {
  TwoPersons at;
  at.meet();
  for (int i = 0; i < 60; ++i) {
    for (int32_t userid : {at.kAnna, at.kBen}) at.move(userid);
    MatchState anna = at.seenBy(at.kAnna), ben = at.seenBy(at.kBen);
    // Each person's own side is `sides[0]`, so Anna's side 0 must equal Ben's side 1, and
    // possession has to be turned round. The yardline is the same for both.
    ASSERT_EQ(std::tuple(anna.phase, anna.possession, anna.yardline, anna.sides[0].score, anna.sides[1].yards),
              std::tuple(ben.phase, otherSeat(ben.possession), ben.yardline, ben.sides[1].score, ben.sides[0].yards));
  }
  // Counts the clock left in the whole match, at 300 seconds a quarter. In quarter 3 with 200
  // seconds left that is 200 + 300 = 500. It must be below 1050, so more than 150 of the 1200
  // seconds have been played.
  EXPECT_LT(at.seenBy(at.kBen).secondsLeft + 300 * (4 - at.seenBy(at.kBen).quarter), 1200 - 5 * 30);
}

TEST(FootballStadium, whoStaysHasWonAndEarnsStarsAfterHalfAMatch) {
  for (auto [stQuarter, fEarns] : {std::pair("quarter=2", false), {"quarter=3", true}}) {
    TwoPersons at;
    at.world.set(stQuarter);
    at.meet();
    for (int i = 0; i < 4; ++i) {
      for (int32_t userid : {at.kAnna, at.kBen}) at.move(userid);
    }
    at.world.player(at.kAnna).leave();
    MatchState ben = at.seenBy(at.kBen);
    EXPECT_EQ(std::tuple(ben.phase, ben.winner, ben.reason), std::tuple(Kphase::GameOver, kMe, Kreason::Left));
    EXPECT_EQ(ben.sides[kMe].starsWon >= Prices::kStarsWin, fEarns) << stQuarter;
    // The stars shown in the final state must be the ones credited to the club.
    EXPECT_EQ(at.world.player(at.kBen).state<Club>().stars, ben.sides[kMe].starsWon);
    EXPECT_EQ(at.world.player(at.kAnna).state<Club>().stars, 0);
  }
}

TEST(FootballStadium, aResidentStepsInForWhoDeclines) {
  TwoPersons at;
  for (int32_t userid : {at.kAnna, at.kBen}) at.search(userid);
  at.pass(9);
  EXPECT_TRUE(at.reply(at.kAnna, true));
  at.takeTheField(at.kAnna);
  at.pass(2);
  EXPECT_EQ(at.seenBy(at.kAnna).phase, Kphase::Waiting);
  // Ben declines when Anna is already on the field. Her match must leave Waiting although he never
  // enters.
  EXPECT_TRUE(at.reply(at.kBen, false));
  at.pass(2);
  EXPECT_NE(at.seenBy(at.kAnna).phase, Kphase::Waiting);
}

}  // namespace stadiumTest_cpp
}  // namespace standin::football
