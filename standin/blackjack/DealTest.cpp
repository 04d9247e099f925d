/*
 * Checks the rules and the payments of Deal by playing whole rounds without a table. One test
 * plays a million hands with each of three strategies and compares the averages with known
 * figures. The others stack the cards, so that their results don't depend on chance.
 */
#include <algorithm>

#include <gtest/gtest.h>

#include "standin/blackjack/Deal.h"

namespace standin::twentyone {
namespace dealTest_cpp {

constexpr int64_t kBet = 100;
constexpr int32_t kChand = 1'000'000;

// Figures in percent.
struct Figures {
  double lossOfBet, blackjacks, dealerBusts;
};

// Plays one seat with a bet of 100, by the given strategy. The seed is fixed, so each run gives
// the same figures.
Figures simulate(Action (*choose)(const Deal& deal)) {
  Deal deal(Random(2024));
  double coinsLost = 0, cblackjack = 0, cplayedOut = 0, cbust = 0;
  for (int32_t ihand = 0; ihand < kChand; ++ihand) {
    deal.begin();
    deal.bet(0, kBet);
    deal.dealCards();
    const Box& box = deal.box(0);
    // Both are read right after the deal, because the player's first hand can get more cards or be
    // split.
    bool fBlackjack = blackjack::fNatural(box.rghand[0].cards()), fDealerBlackjack = deal.fDealerBlackjack();
    while (!fDealerBlackjack && !box.fDone()) deal.act(0, choose(deal));
    deal.playDealer();
    coinsLost += double(box.coinsStaked() - deal.coinsReturned(0));
    cblackjack += fBlackjack;
    // Against a player's blackjack the dealer doesn't draw, so those hands would make his share of
    // busts too small.
    cplayedOut += !fBlackjack;
    cbust += deal.dealer().value() > blackjack::kTwentyOne;
  }
  return {100 * coinsLost / kBet / kChand, 100 * cblackjack / kChand, 100 * cbust / cplayedOut};
}

// The expected figures were calculated by another program.
TEST(BlackjackDeal, theHouseHasItsKnownEdge) {
  Figures basic = simulate([](const Deal& deal) { return deal.advise(0); });
  // The tolerance allows for chance: anything from -0.05 to 0.65 percent passes.
  EXPECT_NEAR(basic.lossOfBet, 0.30, 0.35);
  EXPECT_NEAR(basic.blackjacks, 4.764, 0.07);

  Figures standing = simulate([](const Deal&) { return Action::Stand; });
  EXPECT_NEAR(standing.lossOfBet, 15.66, 0.35);
  EXPECT_NEAR(standing.dealerBusts, 28.6, 0.35);

  Figures mimic = simulate([](const Deal& deal) {
    // Plays like the dealer, who also hits a soft 17.
    blackjack::Total total = blackjack::totalOf(deal.box(0).current().cards());
    return total.value < 17 || (total.value == 17 && total.fSoft) ? Action::Hit : Action::Stand;
  });
  EXPECT_NEAR(mimic.lossOfBet, 6.18, 0.35);
}

// The result is exact: each of the remaining cards is once the dealer's hole card under his ace.
TEST(BlackjackDeal, insuranceLosesItsKnownShare) {
  constexpr std::string_view kRanks[] = {"A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"};
  Shoe shoe(blackjack::kCdeck, Random(1));
  shoe.stack("A");
  shoe.draw();
  // Holds the shoe without one ace, which tells how many cards of each rank can be the hole card.
  std::vector<Card> rgcardLeft;
  while (shoe.cleft() > 0) rgcardLeft.push_back(shoe.draw());

  double premiums = 0, returned = 0;
  for (std::string_view stRank : kRanks) {
    Deal deal(Random(1));
    deal.stackDealer("A," + std::string(stRank));
    deal.bet(0, kBet);
    deal.dealCards();
    ASSERT_TRUE(deal.fOffersInsurance());
    // Taken before insuring, so that the difference below is what the insurance alone brings back.
    int64_t coinsUninsured = deal.coinsReturned(0);
    deal.insure(0);
    Card hole = Shoe::cardOf(deal.dealer().rgid[1]);
    int64_t ccard = std::ranges::count(rgcardLeft, hole.rank(), &Card::rank);
    // Each rank is dealt once but weighted by the number of its cards. The premium is half the
    // bet, 50 coins.
    premiums += double(ccard * (deal.box(0).coinsStaked() - kBet));
    returned += double(ccard * (deal.coinsReturned(0) - coinsUninsured));
  }
  EXPECT_NEAR(100 - 100 * returned / premiums, 7.10, 0.005);
}

TEST(BlackjackDeal, acesSplitToFourHandsOfWhichNoneIsABlackjack) {
  Deal deal(Random(1));
  // The first two aces are the deal, and each split then draws an ace and a king. The first hand
  // is thus a pair of aces again each time, and ends at 12 beside three hands of 21.
  deal.stackHands("A,A,A,K,A,K,A,K");
  deal.stackDealer("A,6,3");
  deal.bet(0, kBet, true);
  deal.dealCards();
  for (int32_t isplit = 0; isplit < 3; ++isplit) deal.act(0, Action::SplitYes);
  EXPECT_FALSE(deal.fAllowed(0, Action::SplitYes));
  while (deal.seatToAct() == 0) deal.act(0, Action::Stand);
  deal.playDealer();
  EXPECT_EQ(deal.dealer().value(), 20) << "he hits a soft 17";
  // The three hands of 21 beat the dealer's 20 and bring back 200 each, 600 in all. The 12 loses,
  // and a blackjack would have paid more.
  EXPECT_EQ(deal.coinsReturned(0), 3 * 2 * kBet);
}

}  // namespace dealTest_cpp
}  // namespace standin::twentyone
