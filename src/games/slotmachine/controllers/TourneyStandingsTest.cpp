/*
 * Enters a tournament, lets a minute of polling pass, and then changes the player's score and
 * credit by hand. The list is read by place, since its order doesn't tell the ranking.
 */
#include "games/slotmachine/controllers/TourneyStandings.h"

#include <gtest/gtest.h>

#include <map>

#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "testing/SignedIn.h"

namespace slotmachine {

TEST(SlotTournament, thePlayerIsRankedByWhatHeHasSeen) {
  testing::SignedIn in({"CurrentTournamentScores 2 error:3"});
  SreqGetTournaments(true).send();
  in.settle();
  Ref<Tourney> tourney = TourneyMan::instance()->getRgTourney().at(0);
  SreqEnterTournament(*tourney).send();
  tourney->setCredit(tourney->creditsStarting);
  tourney->setScore(0);
  auto list = make<MvectorGameplayer>(true);
  make<TourneyStandings>(in.owner, tourney, list);
  auto byPlace = [&] {
    std::map<int32_t, Gameplayer*> places;
    for (Gameplayer* gameplayer : *list) places[gameplayer->index()] = gameplayer;
    // Two players with the same place would share one key, so seven keys from 1 to 7 prove that
    // there are no ties or gaps.
    EXPECT_EQ(std::tuple(places.size(), places.begin()->first, places.rbegin()->first), std::tuple(7u, 1, 7));
    return places;
  };

  // The rivals overtake the player, although one of the requests is refused.
  for (int second = 0; second < 60; ++second) in.settle(), in.pass(1000);
  Gameplayer* me = byPlace()[7];
  ASSERT_EQ(me->userid, 1001);

  // One point more than the fifth has is enough to pass him, and the move must show without
  // another answer.
  tourney->setScore(byPlace()[5]->score() + 1);
  EXPECT_EQ(byPlace()[5], me);
  tourney->setScore(1e9);
  tourney->setCredit(tourney->creditsStarting / 4);
  in.pass(5000), in.settle();
  EXPECT_EQ(byPlace()[1], me);
  EXPECT_EQ(me->pctProgress(), 0.75);
}

}  // namespace slotmachine
