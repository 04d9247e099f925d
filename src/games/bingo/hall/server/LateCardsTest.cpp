#include <gtest/gtest.h>

#include "games/bingo/hall/server/SreqBingo.h"
#include "standin/bingo/Hall.h"
#include "testing/Frames.h"

namespace standin::bingo {
namespace lateCardsTest_cpp {

// Builds a `Call` from the request and an empty answer with the same tag, lets the answer
// registered for the player's place fill it, and reads that as `W`.
template <MsgTag msgtag, Ksocket ksocket, class W>
W ask(Player& player, const SreqFor<msgtag, ksocket, W>& sreq) {
  World::Turn turn(player.world);
  Call call{player.world, player, sreq.msg, Message::makeMessage(msgtag), true};
  Answer::find(ksocket, player.room()->place, msgtag)->function(call);
  return W{{call.answer, sreq.msg}};
}

// Who sees his cards before he pays must not be able to wait until they have nearly won.
TEST(BingoHall, cardsThatJoinARunningRoundAreDealtAnew) {
  using namespace ::bingo::hall;
  testing::Frames frames;
  World world({.rgsetting = {"pattern=1"}});
  Player& player = world.player(1001);
  player.setCoins(100'000);
  Message request = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  request.addString(Tag::kTagPlaceName, kPlaceClassic);
  request.addInteger(Tag::kTagPerson, 0);
  enterAsAsked(player, request);
  Hall& hall = player.room()->state<Hall>();
  // Without called balls the purchase would be for a round still to come, and there would be
  // nothing to join.
  while (hall.state.rgbingvalCalled.size() < 3) {
    frames.pass(1000);
    world.runTimers();
  }

  auto valuesOf = [](const std::vector<Card>& cards) {
    std::vector<int32_t> values;
    for (const Card& card : cards) {
      for (const Cardslot& cardslot : card.rgcardslot) values.push_back(cardslot.bingval.v);
    }
    return values;
  };
  auto offered = ask(player, SreqBuyCards(4));
  auto joined = ask(player, SreqJoinExistingGame());
  ASSERT_TRUE(joined.fSuccess());
  ASSERT_EQ(joined.cards.rgcard.size(), 4u);
  // The ids stay, so the client can match joined cards to offered ones; just the numbers change.
  for (int32_t i = 0; i < 4; ++i) EXPECT_EQ(joined.cards.rgcardid[i], offered.rgcard[i].cardid);
  EXPECT_NE(valuesOf(joined.cards.rgcard), valuesOf(offered.rgcard));
  // A repeated join must not deal again, or a player could ask until he liked his cards.
  EXPECT_EQ(valuesOf(ask(player, SreqJoinExistingGame()).cards.rgcard), valuesOf(joined.cards.rgcard));
}

}  // namespace lateCardsTest_cpp
}  // namespace standin::bingo
