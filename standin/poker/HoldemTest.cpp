#include "standin/poker/Holdem.h"

#include <gtest/gtest.h>

#include "standin/poker/Rivals.h"

namespace standin {
namespace holdemTest_cpp {

using enum poker::Kaction;
using poker::kNobody;
using Amounts = std::vector<int64_t>;

// A new hand, in which the first seat has the button. The big blind is 100.
Holdem dealt(const Amounts& stacks, std::string_view stCards = {}) {
  Holdem holdem(100);
  for (int32_t iseat = 0; int64_t stack : stacks) holdem.addChips(iseat++, stack);
  Shoe shoe(1, Random(1));
  if (!stCards.empty()) shoe.stack(stCards);
  holdem.deal(shoe);
  return holdem;
}

Amounts stacksAtEnd(Holdem& holdem, int32_t cseat) {
  while (holdem.fPlaying()) {
    holdem.turn() == kNobody ? holdem.advance() : void(holdem.act(holdem.call() ? Call : Check));
  }
  Amounts stacks;
  for (int32_t iseat = 0; iseat < cseat; ++iseat) stacks.push_back(holdem.seat(iseat).stack);
  return stacks;
}

TEST(Holdem, headsUpTheButtonHasTheSmallBlindAndActsFirstOnlyBeforeTheFlop) {
  Holdem holdem = dealt({1000, 1000});
  EXPECT_EQ(holdem.seat(0).bet, 50);
  EXPECT_EQ(holdem.turn(), 0);
  EXPECT_FALSE(holdem.act(Check));
  EXPECT_TRUE(holdem.act(Call));
  EXPECT_EQ(holdem.leastRaise(), 200) << "the big blind has his option";
  EXPECT_TRUE(holdem.act(Check));
  holdem.advance();
  EXPECT_EQ(holdem.board().size(), 3u);
  EXPECT_EQ(holdem.turn(), 1);
}

TEST(Holdem, aShortAllInReopensNothing) {
  Holdem holdem = dealt({5000, 450, 5000});
  EXPECT_FALSE(holdem.act(Raise, 199));
  EXPECT_FALSE(holdem.act(Raise, 5001));
  EXPECT_TRUE(holdem.act(Raise, 400));
  EXPECT_TRUE(holdem.act(Raise, 450));
  EXPECT_EQ(holdem.leastRaise(), 750) << "who hasn't acted may raise by the last full raise";
  EXPECT_TRUE(holdem.act(Call));
  EXPECT_EQ(holdem.call(), 50);
  EXPECT_EQ(holdem.leastRaise(), 0);
  EXPECT_FALSE(holdem.act(Raise, 2000));
}

TEST(Holdem, sidePotsGoToWhoPaidThemAndWhatIsUncalledReturns) {
  Holdem holdem = dealt({3000, 500, 1200}, "Qs,Qh,As,Ah,Ks,Kh,2c,7d,9c,3d,4h");
  EXPECT_TRUE(holdem.act(Raise, 3000));
  EXPECT_EQ(stacksAtEnd(holdem, 3), (Amounts{1800, 1350, 1260}));
  EXPECT_EQ(holdem.state().pots, (Amounts{1350, 1260}));
  EXPECT_EQ(holdem.houseShare(), 290);
}

TEST(Holdem, theOddChipOfASplitGoesToTheLeftOfTheButton) {
  Holdem holdem = dealt({1000, 1000, 1000}, "As,2h,3s,4h,Ah,2s,Kc,Kd,Qc,Qd,9h");
  EXPECT_TRUE(holdem.act(Raise, 201));
  EXPECT_EQ(stacksAtEnd(holdem, 3), (Amounts{1070, 799, 1071}));
}

TEST(Holdem, whoSitsDownHasTheBigBlindFirst) {
  Holdem holdem = dealt({1000, 1000, 1000, 1000});
  holdem.sitDown(6, 1000);
  for (int32_t iseatBig : {6, 0}) {
    holdem.deal(Shoe(1, Random(1)));
    EXPECT_EQ(holdem.seat(iseatBig).lastAction, BigBlind);
  }
}

TEST(Holdem, whoLeavesAfterAllOthersHaveFoldedTakesThePot) {
  Holdem holdem = dealt({1000, 1000});
  EXPECT_TRUE(holdem.act(Fold));
  EXPECT_EQ(holdem.leave(1), 1050);
}

TEST(Holdem, cardsAreShownOnlyWhenTheyAreCompared) {
  Holdem holdem = dealt({1000, 1000});
  EXPECT_TRUE(holdem.act(Fold));
  EXPECT_EQ(stacksAtEnd(holdem, 2), (Amounts{950, 1050}));
  for (const auto& seat : holdem.state().seats) EXPECT_TRUE(seat.shown.empty());
}

TEST(Holdem, everyChipIsWonOrGoesToTheHouse) {
  Random random(7);
  Holdem holdem(100);
  int64_t chips = 0;
  for (int ihand = 0; ihand < 400; ++ihand) {
    for (int32_t iseat = 0; iseat < 2 + ihand % 8; ++iseat) {
      int64_t bought = holdem.seat(iseat).stack ? 0 : 1 + random.nextIntRange(1500);
      holdem.addChips(iseat, bought);
      chips += bought;
    }
    holdem.deal(Shoe(1, Random(random.nextInt())));
    for (int cmove = 0; holdem.fPlaying(); ++cmove) {
      ASSERT_LT(cmove, 500);
      if (random.nextIntRange(25) == 0) {
        chips -= holdem.leave(random.nextIntRange(poker::kSeats));
      } else if (holdem.turn() == kNobody) {
        holdem.advance();
      } else {
        (void)holdem.act(poker::Kaction(1 + random.nextIntRange(4)), holdem.leastRaise() + random.nextIntRange(3) * 77);
      }
      int64_t counted = holdem.potTotal() + holdem.houseShare();
      for (int32_t iseat = 0; iseat < poker::kSeats; ++iseat) counted += holdem.seat(iseat).stack;
      ASSERT_EQ(counted, chips) << "hand " << ihand;
    }
    chips -= holdem.houseShare();
  }
}

TEST(Holdem, residentsRaiseWithTheBestAndFoldAFairHandToAnAllIn) {
  for (int32_t seed = 1; seed <= 5; ++seed) {
    Random random(seed);
    Holdem holdem = dealt({10'000, 10'000}, "As,Ah,9d,9c");
    EXPECT_EQ(rivals::choose(holdem.state(), holdem.seat(0).hole, random).action, Raise);
    EXPECT_TRUE(holdem.act(Raise, 10'000));
    EXPECT_EQ(rivals::choose(holdem.state(), holdem.seat(1).hole, random).action, Fold);
  }
}

TEST(Holdem, residentsCallAnAllInOnlyIfTheBettorHadFewToFear) {
  // The big blind has the eights. The small blind goes all in when all others have folded; the fourth seat acts first.
  for (auto [iseatBettor, answer] : {std::pair{1, Call}, {3, Fold}}) {
    Random random(1);
    Holdem holdem = dealt(Amounts(poker::kSeats, 2000), "2c,7d,3c,9d,8s,8h");
    while (holdem.turn() != 2) ASSERT_TRUE(holdem.act(holdem.turn() == iseatBettor ? Raise : Fold, 2000));
    EXPECT_EQ(rivals::choose(holdem.state(), holdem.seat(2).hole, random).action, answer) << "seat " << iseatBettor;
  }
}

TEST(Holdem, twoWhoRaiseEachOtherRarelyTakeAResidentAlong) {
  int64_t chipsOfResident = 0;
  constexpr int kHands = 20;
  for (int32_t seed = 1; seed <= kHands; ++seed) {
    Random random(seed);
    Holdem holdem = dealt({10'000, 10'000, 10'000}, "As,Ah,7d,2c,Qs,Js");
    while (holdem.street() == poker::Kstreet::Preflop && holdem.turn() != kNobody) {
      rivals::Move move{holdem.leastRaise() ? Raise : Call, holdem.leastRaise()};
      if (holdem.turn() == 2) move = rivals::choose(holdem.state(), holdem.seat(2).hole, random);
      ASSERT_TRUE(holdem.act(move.action, move.raiseTo));
    }
    chipsOfResident += holdem.seat(2).total;
  }
  EXPECT_LT(chipsOfResident / kHands, 4000);
}

TEST(Holdem, residentsRarelyPlayForAllTheyHave) {
  Random random(1);
  int64_t chipsInPots = 0;
  constexpr int kHands = 15;
  for (int ihand = 0; ihand < kHands; ++ihand) {
    Holdem holdem(100);
    for (int32_t iseat = 0; iseat < 6; ++iseat) holdem.addChips(iseat, 10'000);
    holdem.deal(Shoe(1, Random(ihand)));
    while (holdem.fPlaying()) {
      if (holdem.turn() == kNobody) {
        holdem.advance();
        continue;
      }
      rivals::Move move = rivals::choose(holdem.state(), holdem.seat(holdem.turn()).hole, random);
      ASSERT_TRUE(holdem.act(move.action, move.raiseTo));
    }
    for (int64_t pot : holdem.state().pots) chipsInPots += pot;
  }
  EXPECT_LT(chipsInPots / kHands, 4000);
}

}  // namespace holdemTest_cpp
}  // namespace standin
