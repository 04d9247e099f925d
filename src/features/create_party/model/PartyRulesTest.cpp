#include "features/create_party/model/PartyRules.h"

#include <gtest/gtest.h>
#include <tuple>

#include "platform/dates/LocalTime.h"

namespace create_party {

namespace partyRulesTest_cpp {

// A time on the 31st of January 2026, a Saturday, or on another day of that month.
Date at(int hour, int minute, int day = 31) {
  return {platform::dateOfLocal({2026, 1, day, hour, minute})};
}

}  // namespace partyRulesTest_cpp

TEST(PartyTime, isSuggestedWithEnoughNotice) {
  using partyRulesTest_cpp::at;
  const std::tuple<Date, PartyTime, Date> cases[] = {
      {at(10, 14), {0, 10, 30, false}, at(10, 30)},  {at(10, 15), {0, 10, 45, false}, at(10, 45)},
      {at(10, 30), {0, 11, 0, false}, at(11, 0)},    {at(11, 50), {0, 12, 15, true}, at(12, 15)},
      {at(0, 5), {0, 12, 30, false}, at(0, 30)},     {at(20, 0), {0, 8, 30, true}, at(20, 30)},
      {at(23, 30), {1, 12, 0, false}, at(0, 0, 32)},
  };
  for (auto [now, time, date] : cases) {
    EXPECT_EQ(PartyTime::suggested(now), time) << time.hours << ":" << time.minutes;
    EXPECT_EQ(time.date(now), date) << time.hours << ":" << time.minutes;
  }
  EXPECT_EQ(rgstDay(at(9, 0)), (std::vector<FString>{LS("qy.partymenu.today"), LS("qy.partymenu.tomorrow"),
                                                     LS("qy.day.monday"), LS("qy.day.tuesday"), LS("qy.day.wednesday"),
                                                     LS("qy.day.thursday"), LS("qy.day.friday")}));
}

TEST(PartyRules, limitLevelsToTheHostsOwn) {
  const std::tuple<int32_t, int32_t, bool, bool> cases[] = {{0, 0, false, false},  {0, 5, true, false},
                                                            {10, 5, true, false},  {5, 10, false, true},
                                                            {5, 11, false, false}, {5, 11, true, true}};
  for (auto [levelMin, levelMax, fModerator, fValid] : cases)
    EXPECT_EQ(fValidLevels(levelMin, levelMax, 10, fModerator), fValid) << levelMin << " to " << levelMax;
}

}  // namespace create_party
