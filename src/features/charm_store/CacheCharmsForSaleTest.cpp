/*
 * Checks the draw by the prices it returns, and the half-hour clock by setting the server's date.
 * The expected orders hold for any random numbers, as the charms of a class that are told apart
 * here are compared only by count or by seed.
 */
#include "features/charm_store/CacheCharmsForSale.h"

#include <gtest/gtest.h>

#include "platform/dates/LocalTime.h"
#include "services/game_context/Systeminfo.h"
#include "testing/SignedIn.h"

namespace charm_store {

TEST(CacheCharmsForSale, drawsFromEachClassOfPricesInTurn) {
  using Gems = std::vector<int32_t>;
  auto draw = [](const Gems& rggem, int32_t seed = 1) {
    VectorDefItemShop rgdef;
    for (int32_t gem : rggem) rgdef.emplace_back(make<DefItemShop>(1, "item.1.name", "", nullptr))->gemBuyPrice = gem;
    Gems drawn;
    for (DefItemShop* def : CacheCharmsForSale::buildRandomCharmGrouping(rgdef, seed))
      drawn.push_back(def->gemBuyPrice);
    return drawn;
  };
  EXPECT_EQ(draw({}), Gems());
  EXPECT_EQ(draw({101, 100, 25, 5}), (Gems{5, 25, 100, 101}));
  // The classes hold one, three, no and two charms. The empty one is passed over in each round,
  // and 6 and 500 alternate once 0 is gone.
  EXPECT_EQ(draw({6, 6, 6, 500, 500, 0}), (Gems{0, 6, 500, 6, 500, 6}));
  // Fourteen prices of a single class, so one class alone has to fill all twelve places.
  Gems many{6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19};
  EXPECT_EQ(draw(many).size(), 12u);
  EXPECT_EQ(draw(many, 4085), draw(many, 4085));
  EXPECT_NE(draw(many, 4085), draw(many, 4086));
}

TEST(CacheCharmsForSale, theOfferChangesAtEveryHalfHour) {
  testing::SignedIn in;
  for (auto [minute, second, seed, secondsLeft] :
       {std::array{0, 0, 4084, 1800}, {14, 30, 4084, 930}, {29, 59, 4084, 1}, {30, 0, 4085, 1800}}) {
    Systeminfo::instance()->setDateFromServer(
        {platform::dateOfLocal({.year = 2024, .month = 3, .day = 12, .hour = 14, .minute = minute, .second = second})});
    EXPECT_EQ(CacheCharmsForSale::instance()->seed(), seed);
    EXPECT_EQ(CacheCharmsForSale::secondsUntilSelectionChanges(), secondsLeft);
  }
}

}  // namespace charm_store
