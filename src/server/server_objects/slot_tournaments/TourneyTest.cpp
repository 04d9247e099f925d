/*
 * Checks the ranking of scores and one player's way through a tournament: listing, entering,
 * scoring and running out of time. The steps of the second test build on each other, so their
 * order matters.
 */
#include "server/server_objects/slot_tournaments/Tourney.h"

#include <gtest/gtest.h>

#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "testing/SignedIn.h"

namespace server {

TEST(Tourneyscore, ranksByScoreThenByWhoWasFirst) {
  auto entrant = [](int32_t userid, double score, double started, std::optional<Date> dateCompleted) {
    return Tourneyscore{.userid = userid, .dateStarted = {started}, .dateCompleted = dateCompleted, .score = score};
  };
  // Each userid is the expected place. User 0 leads with 6 points; the rest tie at 5, finished
  // entries first by completion (8 before 9), then unfinished ones by start (1 before 2).
  std::vector all{entrant(4, 5, 2, {}), entrant(3, 5, 1, {}), entrant(2, 5, 0, Date{9}), entrant(1, 5, 3, Date{8}),
                  entrant(0, 6, 9, {})};
  Tourneyscore::sort(all);
  for (const Tourneyscore& each : all) EXPECT_EQ(each.itourneyscore, each.userid);
}

TEST(Tourney, isEnteredForOneFeeAndKeepsItsStandingsWhilePlayed) {
  testing::SignedIn in({"GetTournaments 3 error:1"});
  auto list = [&] {
    SreqGetTournaments(true).send();
    in.settle();
    return TourneyMan::instance()->getRgTourney();
  };
  Ref<Tourney> playing = list().at(2);
  double coinPrizes = 0;
  for (const Tourneyprize& prize : playing->rgtourneyprize) coinPrizes += prize.coinPrize;
  EXPECT_EQ(std::ssize(playing->rgtourneyprize), playing->cplayerCanWin);
  EXPECT_EQ(playing->rgtourneyprize.at(0).index, 0);
  EXPECT_LE(coinPrizes, playing->coinPrizePool.toNumber());
  // The prizes may fall short of the pool by up to one coin per winner, but may not exceed it.
  EXPECT_NEAR(coinPrizes, playing->coinPrizePool.toNumber(), playing->cplayerCanWin);

  // Entering twice costs the fee once, as the balance shows below.
  for (int i = 0; i < 2; ++i) SreqEnterTournament(*playing).send();
  playing->rgtourneyscore = {{.userid = 1001}};
  // While this function returns the object, a new list must leave its standings alone, though the
  // list itself holds another object.
  Callback<Tourney*()> functionBefore =
      std::exchange(TourneyMan::functionTourneyPlaying, {playing.get(), [](Tourney* tourney) { return tourney; }});
  EXPECT_NE(list().at(2), playing);
  TourneyMan::functionTourneyPlaying = functionBefore;
  EXPECT_TRUE(playing->fPartialComplete() && playing->tourneyscoreMe());
  EXPECT_EQ(in.player().coins(), 1'000'000 - playing->coinEntry.toInt64());
  EXPECT_FALSE(list().empty());

  playing->setScore(500, 1000);
  in.pass(500);
  EXPECT_TRUE(playing->scoreTweening() > 100 && playing->scoreTweening() < 400);
  playing->setScore(800, 1000);
  in.pass(1100);
  EXPECT_EQ(playing->scoreTweening(), 800);

  // 4,500,000 ms are 75 minutes, enough for the tournament to run out.
  in.frames.next(4'500'000);
  std::vector<TourneyResult> results;
  testing::Calls got([&](const SretvalMyTournaments& sretval) { results = sretval.rgtourneyResult; });
  SreqMyTournaments(100).send(in.owner, got, Sreq::kIgnoreNoAnswer);
  in.settle();
  ASSERT_EQ(results.size(), 1u);
  EXPECT_EQ(results[0].ktourneystatus, Ktourneystatus::RanOutOfTime);
  EXPECT_FALSE(results[0].fUnfinished() || results[0].fPlayerCompleted());
}

}  // namespace server
