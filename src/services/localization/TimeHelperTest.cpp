/*
 * Checks the duration texts against a table that runs from more than two days down to a negative
 * time, then the clock and the local date texts. Unit names come from a replaced lookup function,
 * so the expected texts depend on the keys that are chosen and not on a language bundle.
 */
#include "services/localization/TimeHelper.h"

#include <gtest/gtest.h>

#include "platform/dates/LocalTime.h"

namespace services {

namespace timeHelperTest_cpp {

// Replaces the string bundles: the text of every key is its last word, such as "hour".
const std::string* lastWord(std::string_view stkey) {
  // One static string backs the returned pointer, so each call overwrites the text of the call
  // before. A key without a dot is kept whole, because npos + 1 is 0.
  static std::string st;
  st = stkey.substr(stkey.rfind('.') + 1);
  return &st;
}

}  // namespace timeHelperTest_cpp

TEST(TimeHelper, tellsHowMuchTimeRemains) {
  LString::functionLookup(&timeHelperTest_cpp::lastWord);
  struct {
    double milliseconds;
    const char *rough, *precise, *withSeconds, *abbreviated;
  } cases[] = {
      {90'000'000, "1 day 1 hour ", "1 day 1 hour 0 minute ", "1 day 1 hour 0 minute ", "1 day 1 hr 0 min "},
      {190'000'000, "2 days 4 hours ", "2 days 4 hours 46 minutes ", "2 days 4 hours 46 minutes ",
       "2 days 4 hrs 46 mins "},
      {5'400'000, "1 hour ", "1 hour 30 minutes ", "1 hour 30 minutes ", "1 hr 30 mins "},
      {3'600'000, "1 hour ", "1 hour 0 minute ", "1 hour 0 minute ", "1 hr 0 min "},
      {3'599'999, "< 1 hour", "59 minutes", "59:59 minutes", "59 mins"},
      {307'000, "< 1 hour", "5 minutes", "5:07 minutes", "5 mins"},
      {60'000, "< 1 hour", "1 minute", "1:00 minutes", "1 min"},
      {59'000, "< 1 hour", "< 1 minute", "59 seconds", "< 1 min"},
      {1'000, "< 1 hour", "< 1 minute", "01 second", "< 1 min"},
      {0, "< 1 hour", "< 1 minute", "00 seconds", "< 1 min"},
      {-5'000'000, "< 1 hour", "< 1 minute", "00 seconds", "< 1 min"},
  };
  // Each row is formatted in four ways, so a row shows how one duration changes with the flags.
  // 3'599'999 ms lie just below the hour and are cut to 59:59, not rounded up.
  for (auto& expected : cases) {
    EXPECT_EQ(TimeHelper::formatTimeRemaining(expected.milliseconds, false, false, false), expected.rough);
    EXPECT_EQ(TimeHelper::formatTimeRemaining(expected.milliseconds, false, true, false), expected.precise);
    EXPECT_EQ(TimeHelper::formatTimeRemaining(expected.milliseconds, false, true, true), expected.withSeconds);
    EXPECT_EQ(TimeHelper::formatTimeRemaining(expected.milliseconds, true, true, false), expected.abbreviated);
  }
  // Takes the replacement out again, as the lookup is shared state that would outlast this test.
  LString::functionLookup(nullptr);
  EXPECT_EQ(TimeHelper::convertMillisecondsToTimeRemaining(1000).stDurationUnits, "qy.time_remaining.second");
  struct {
    int64_t csecond;
    const char* st;
  } clocks[] = {{0, "0:00"}, {7, "0:07"}, {750, "12:30"}, {3600, "1:00:00"}, {3909, "1:05:09"}};
  for (auto& clock : clocks) EXPECT_EQ(TimeHelper::getClock(clock.csecond), clock.st);
}

TEST(TimeHelper, writesLocalDates) {
  // Builds the date from local time, so the expected hours hold in whatever time zone the test
  // runs.
  auto at = [](int hour, int minute) { return Date{platform::dateOfLocal({2016, 3, 7, hour, minute})}; };
  struct {
    int hour, minute;
    const char* st;
  } cases[] = {{0, 0, "12 AM"},  {0, 5, "12:05 AM"},  {9, 0, "9 AM"},  {11, 59, "11:59 AM"},
               {12, 0, "12 PM"}, {13, 30, "1:30 PM"}, {23, 0, "11 PM"}};
  // The cases cover both ends of the twelve-hour clock: hours 0 and 12 must both read 12, and full
  // hours drop their minutes.
  for (auto& expected : cases) {
    EXPECT_EQ(TimeHelper::getTwelveHourTime(at(expected.hour, expected.minute)), expected.st);
  }
  EXPECT_EQ(TimeHelper::getMMDD(at(12, 0)), "3/7");
  EXPECT_EQ(TimeHelper::getDay(at(12, 0)), LS("qy.day.monday"));
}

}  // namespace services
