/*
 * Tests the conversion between instants and calendar fields, and then the texts made from such
 * fields. The first test sets a time zone with summer time, so its results do not depend on the
 * machine's own zone. The second mostly passes fields directly, which keeps it free of any zone.
 */
#include "platform/dates/DateText.h"

#include <gtest/gtest.h>

#include <cmath>

#include "testing/TimeZone.h"

using namespace platform;

namespace date_text_test {

// Puts all fields into one line, so that a single comparison covers them and a failure shows them
// all. The last number is the offset from UTC in minutes.
std::string written(const LocalTime& time) {
  char text[64];
  std::snprintf(text, sizeof text, "%d-%02d-%02d %02d:%02d:%02d.%03d wd%d %+d", time.year, time.month, time.day,
                time.hour, time.minute, time.second, time.millisecond, time.weekday, time.offset);
  return text;
}

}  // namespace date_text_test

TEST(LocalTime, splitsInstantsAndPutsThemTogether) {
  using date_text_test::written;
  // One hour ahead of UTC in winter and two in summer. Summer time lasts from the last Sunday in
  // March to the last Sunday in October.
  testing::TimeZone zone("CET-1CEST,M3.5.0,M10.5.0/3");
  const double winter =
      dateOfUtc({.year = 2026, .month = 12, .day = 26, .hour = 23, .minute = 7, .second = 9, .millisecond = 5});
  EXPECT_EQ(winter, 1798326429005);
  EXPECT_EQ(written(utcTime(winter)), "2026-12-26 23:07:09.005 wd6 +0");
  // An hour later than in UTC, which is already the next day and turns Saturday, 6, into Sunday,
  // 0.
  EXPECT_EQ(written(localTime(winter)), "2026-12-27 00:07:09.005 wd0 +60");
  // Instants before 1970 are rounded down, so the milliseconds stay positive.
  EXPECT_EQ(written(utcTime(-1)), "1969-12-31 23:59:59.999 wd3 +0");
  // What is not a number, or is far out of range, counts as instant 0.
  EXPECT_EQ(written(utcTime(std::nan(""))), written(utcTime(0)));
  EXPECT_EQ(written(utcTime(-1e300)), written(utcTime(0)));
  // Day 0 of March means the last day of February, the 29th in this leap year.
  EXPECT_EQ(written(localTime(dateOfLocal({.year = 2024, .month = 3, .day = 0}))), "2024-02-29 00:00:00.000 wd4 +60");

  // Around both changes to and from summer time, each hour is converted back to itself, except the repeated one, which
  // gives its first occurrence.
  const double kHour = 3'600'000;
  for (double change : {dateOfUtc({.year = 2026, .month = 3, .day = 29, .hour = 1}),
                        dateOfUtc({.year = 2026, .month = 10, .day = 25, .hour = 1})}) {
    for (int i = -50; i < 50; ++i) {
      double date = change + i * kHour;
      // In October, 01:00 UTC is the second 02:00 on local clocks; the first was an hour before.
      // In March the clocks go from 02:00 to 03:00, so nothing is repeated.
      bool fRepeated = i == 0 && localTime(date).month == 10;
      EXPECT_EQ(dateOfLocal(localTime(date)), fRepeated ? date - kHour : date) << written(localTime(date));
    }
  }
  // On this day 02:30 does not exist, and the result lies after the gap.
  EXPECT_EQ(localTime(dateOfLocal({.year = 2026, .month = 3, .day = 29, .hour = 2, .minute = 30})).hour, 3);
}

TEST(DateText, isWrittenAsInEachLanguage) {
  // One-digit fields show where a language adds zeros, and an afternoon hour tells 12-hour from
  // 24-hour clocks. The weekday is given, since `dateText()` takes it from the argument and does
  // not work it out.
  const LocalTime time{.year = 2026, .month = 3, .day = 5, .hour = 15, .minute = 7, .second = 9, .weekday = 4};
  struct Case {
    std::string_view stLanguage, stShort, stMedium, stFull;
  };
  const Case cases[] = {
      {"en", "3/5/26, 3:07 PM", "Mar 5, 2026", "Thursday, March 5, 2026 at 3:07:09 PM"},
      {"pt", "05/03/2026, 15:07", "5 de mar. de 2026", "quinta-feira, 5 de março de 2026 às 15:07:09"},
      {"tr", "5.03.2026 15:07", "5 Mar 2026", "5 Mart 2026 Perşembe 15:07:09"},
      {"po", "5.03.2026, 15:07", "5 mar 2026", "czwartek, 5 marca 2026 15:07:09"},
      {"ro", "05.03.2026, 15:07", "5 mar. 2026", "joi, 5 martie 2026 la 15:07:09"},
      {"ru", "05.03.2026, 15:07", "5 мар. 2026 г.", "четверг, 5 марта 2026 г. в 15:07:09"},
      {"fr", "05/03/2026, 15:07", "5 mars 2026", "jeudi 5 mars 2026 à 15:07:09"},
      {"de", "05.03.26, 15:07", "05.03.2026", "Donnerstag, 5. März 2026 um 15:07:09"},
      {"es", "5/3/26, 15:07", "5 mar 2026", "jueves, 5 de marzo de 2026, 15:07:09"},
      {"el", "5/3/26, 3:07 μ.μ.", "5 Μαρ 2026", "Πέμπτη 5 Μαρτίου 2026 στις 3:07:09 μ.μ."},
      {"lv", "05.03.26 15:07", "2026. gada 5. marts", "ceturtdiena, 2026. gada 5. marts 15:07:09"},
      {"xx", "3/5/26, 3:07 PM", "Mar 5, 2026", "Thursday, March 5, 2026 at 3:07:09 PM"},
  };
  for (const Case& each : cases) {
    EXPECT_EQ(dateText(time, each.stLanguage, DateStyle::Short, TimeStyle::Short), each.stShort);
    EXPECT_EQ(dateText(time, each.stLanguage, DateStyle::Medium), each.stMedium);
    EXPECT_EQ(dateText(time, each.stLanguage, DateStyle::Full, TimeStyle::Medium), each.stFull);
  }
  EXPECT_EQ(dateText(utcTime(1798326429005), "en", DateStyle::Short), "12/26/26");
  // Midnight and noon are both written as 12, and differ only in AM and PM.
  EXPECT_EQ(dateText({.year = 2001, .month = 12, .day = 31, .hour = 0}, "en", DateStyle::Short, TimeStyle::Short),
            "12/31/01, 12:00 AM");
  // Without a date, no separator comes before the time.
  EXPECT_EQ(dateText({.hour = 12}, "en", DateStyle::None, TimeStyle::Short), "12:00 PM");
}
