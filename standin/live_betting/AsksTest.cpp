#include "standin/live_betting/Asks.h"

#include <gtest/gtest.h>

#include "standin/World.h"

namespace standin::live {

// The points for answers are only fair if the table of chances agrees with the games.
TEST(LiveBettingAsks, comeTrueAsOftenAsTheTableSays) {
  World world;
  std::map<lb::KQuestion, std::array<double, 3>> counts;
  for (const KSport* ksport : {&KSport::ProBaseball, &KSport::ProFootball}) {
    for (int32_t number = 1000, cperiod = 0; cperiod < 30'000; ++number) {
      Game game = sports::game(world, ksport, number);
      for (int32_t period = 1; period <= periodAt(game, sports::kForever); ++period, ++cperiod) {
        for (const Ask& ask : questionsOf(game, period)) ++counts[ask.kquestion][int(ask.kanswer)];
        for (const Ask& ask : lightningOf(game, period)) {
          ++counts[ask.kquestion][int(ask.kanswer)];
          ASSERT_TRUE(ask.dateOpen < ask.dateClose && ask.dateClose <= ask.dateDecided &&
                      ask.dateDecided <= spanOf(game, period).end);
        }
      }
    }
  }
  EXPECT_EQ(counts.size(), std::size_t(lb::KQuestion::kUnknown));
  for (const auto& [kquestion, count] : counts) {
    const lb::DefQuestion& def = lb::DefQuestion::of(kquestion);
    for (int i = 0; i < def.cAnswer(); ++i) {
      EXPECT_NEAR(count[i] / (count[0] + count[1] + count[2]), def.chanceOf(lb::KAnswer(i)), 0.03)
          << def.stKey << ' ' << i;
    }
  }
}

}  // namespace standin::live
