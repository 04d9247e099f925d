/*
 * Checks the rules for stakes and the cache of games with plain values and hand-made messages, so
 * no server is needed.
 */
#include <gtest/gtest.h>

#include "games/live_betting/model/CacheManager.h"

namespace live_betting {

TEST(LiveBetting, capsTheStake) {
  // The results fit three per cent of the balance, with the minimum as the lower bound: 1000 would
  // give only 30, so 100 applies, and 20'000 gives 600. 1010 gives 30, not 30.3.
  EXPECT_EQ(LiveBettingCommon::getMaxBet(1000, 100), 100);
  EXPECT_EQ(LiveBettingCommon::getMaxBet(20'000, 100), 600);
  EXPECT_EQ(LiveBettingCommon::getMaxBet(1010, 10), 30);
  EXPECT_EQ(LiveBettingCommon::getMaxBet(1e12, 10), 100'000'000);
  // The winnings include the stake: 100'000 + 95'000.
  EXPECT_EQ(Terms{.pctPayout = 0.95}.coinsWon(100'000), 195'000);
}

TEST(LiveBetting, readsATypedStake) {
  // A last group may be short, as it is while somebody types, so 1,234,56 counts. An earlier group
  // after a comma needs three digits, and the first may not be empty or longer than three if a
  // comma follows.
  const std::pair<const char*, std::optional<double>> cases[] = {
      {"", 0},          {"1234567", 1'234'567}, {"12,345", 12'345}, {"1,234,56", 123'456}, {"1,234,", 1234},
      {"1234,567", {}}, {",123", {}},           {"1,,234", {}},     {"1,23,456", {}},      {"1,2345", {}}};
  for (const auto& [st, coins] : cases) EXPECT_EQ(LiveBettingCommon::parseStake(st), coins) << st;
  // The separator can be longer than one byte, as the no-break space is in UTF-8.
  EXPECT_EQ(LiveBettingCommon::parseStake("12\u00A0345", "\u00A0"), 12'345);
  EXPECT_EQ(LiveBettingCommon::parseStake("1,2", "."), std::nullopt);
}

TEST(LiveBetting, listsGamesInOrderAndForgetsOldOnes) {
  using enum KGameStatus;
  CacheManager cache;
  auto push = [&](int32_t id, KGameStatus status, bool fScore = true) {
    MessageBody root = MessageBody::makeBody(Tag::kTagDetails), sport = root.createChild(LiveBettingTag::kLiveGame);
    sport.addInteger(LiveBettingTag::kSport, KSport::ProBaseball.value());
    MessageBody game = sport.createChild(LiveBettingTag::kGameDetails);
    game.addLong(Tag::kDBGameID, Long::fromInt(id));
    game.addInteger(Tag::kDBStatus, int32_t(status));
    game.addInteger(LiveBettingTag::kPeriod, 3);
    game.addDate(Tag::kDBEnd, {1000});
    game.addString(LiveBettingTag::kMetadata, "{broken");
    game.createChild(LiveBettingTag::kTeam);
    if (fScore) game.createChild(Tag::kDBScore);
    cache.takeGames({root});
  };
  auto listed = [&] {
    std::vector<int64_t> ids;
    for (LiveGame* game : cache.getGamesForSport(KSport::ProBaseball)) ids.push_back(game->id.toInt64());
    return ids;
  };
  push(1, kInProgress), push(2, kDelayed), push(3, kUpcoming), push(4, kInProgress), push(1, kDone);
  // Neither of these gets listed: game 5 is already done when first seen, and game 6 has no score.
  // Game 1 was known before it ended, so it stays.
  push(5, kDone), push(6, kInProgress, false);
  // A game in progress in period 3 takes bets for period 4, while the delayed one stays at 3.
  EXPECT_EQ(cache.getGameByID(Long::fromInt(4))->getPeriodForBetting(), 4);
  EXPECT_EQ(cache.getGameByID(Long::fromInt(2))->getPeriodForBetting(), 3);
  // The end is 1000, so 599'999 have passed here and game 1 remains. One more makes 600'000, and
  // it goes.
  cache.removeOldGames({600'999});
  EXPECT_EQ(listed(), (std::vector<int64_t>{4, 3, 2, 1}));
  cache.removeOldGames({601'000});
  EXPECT_EQ(listed(), (std::vector<int64_t>{4, 3, 2}));
}

}  // namespace live_betting
