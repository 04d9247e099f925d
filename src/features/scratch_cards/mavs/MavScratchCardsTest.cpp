/*
 * Checks that received cards are paid exactly once, in two rounds against test servers. In the
 * first, one of three cards is scratched and the model is then disposed. In the second, the model
 * is disposed right after it is made, before the answers are settled.
 */
#include <gtest/gtest.h>

#include "features/scratch_cards/mavs/MavReceiveScratchCards.h"
#include "testing/SignedIn.h"

namespace scratch_cards {

TEST(ScratchCards, payOnceEachAlsoWhenTheirAnswersComeAfterTheEnd) {
  testing::SignedIn in({}, {"scratchcards=3"});
  double coinsBefore = in.me()->coinBalance();
  auto mav = make<MavReceiveScratchCards>(in.owner);
  in.settle();
  // The prizes are known by now, but must not show in the balance before a scratch.
  EXPECT_EQ(in.me()->coinBalance(), coinsBefore);
  MavReceivedScratchcard* card = mav->rgmavScratchcard()->getAt(1);
  // The second scratch must add nothing.
  for (int i = 0; i < 2; ++i) card->command_scratch();
  EXPECT_EQ(in.me()->coinBalance(), coinsBefore + card->coinAward);
  mav->dispose();
  in.expectBalancesAgree();

  in.servers.world.set("scratchcards=2");
  in.restart();
  coinsBefore = in.me()->coinBalance();
  make<MavReceiveScratchCards>(in.owner)->dispose();
  in.settle();
  EXPECT_GT(in.me()->coinBalance(), coinsBefore);
  in.expectBalancesAgree();
}

}  // namespace scratch_cards
