/*
 * Takes one tournament entry through a lost answer, a finished game and the results list, and
 * checks that the coin balance follows the fee and the prize.
 */
#include <gtest/gtest.h>

#include "features/tournaments/mavs/MavEnterTournamentGame.h"
#include "features/tournaments/mavs/MavTournamentResults.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "standin/tournaments/Tournaments.h"
#include "testing/SignedIn.h"

namespace tournaments {

TEST(Tournaments, aFeeWhoseAnswerIsLostIsBookedAndThePrizeArrivesWithTheResults) {
  testing::SignedIn in({"EnterTournament 1 skip"}, {"coins=10000"});
  SreqGetTournaments(true).send();
  in.settle();
  auto entry = make<MavEnterTournamentGame>(in.owner);
  // Holds the tournament by itself, because entry is disposed below while the id and the prizes
  // are still needed.
  Ref<Tourney> tourney = entry->tourney;
  for (int i = 0; i < 2; ++i) entry->command_enter();
  entry->dispose();
  SreqGetTournaments(true).send();
  for (int i = 0; i < 3; ++i) in.settle(), in.pass(1100);
  EXPECT_TRUE(in.log.took("Tag mismatch"));
  // The fee must have taken 5000 of the 10000 coins in total, although command_enter ran twice.
  EXPECT_EQ(in.me()->coinBalance(), 5000);

  standin::ContestEntry* played = standin::findEntry(in.player(), tourney->id.toInt64());
  played->score = 1'000'000;
  played->dateCompleted = in.servers.world.date();
  in.frames.next(2 * 3'600'000);
  auto results = make<MavTournamentResults>(in.owner);
  in.settle(), in.settle();
  const MavTournamentDisplay& row = *results->rgMavPlayerDisplay()->getAt(0);
  EXPECT_EQ(row.stRankPlace, FS("1/250"));
  EXPECT_EQ(row.dWinnings, tourney->rgtourneyprize.at(0).coinPrize);
  // The prize gets here through doCoinRefund, which the results model calls once the entries have
  // arrived.
  EXPECT_EQ(in.me()->coinBalance(), 5000 + row.dWinnings);
  in.expectBalancesAgree();
}

}  // namespace tournaments
