#pragma once

#include <string>

#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"

namespace services {

// Writes durations and dates for the player. The words for units follow his language; dates are in local time.
class TimeHelper {
 public:
  static constexpr double HOUR_IN_MILLISECONDS = 3'600'000, DAY_IN_MILLISECONDS = 86'400'000;

  // From one hour on: "1 day 2 hours ", with the minutes if `fPrecise`, and a blank at the end. Below that: "< 1 hour",
  // or if `fPrecise` "5:07 minutes" or "7 minutes". Seconds are shown only in the last hour. A negative time counts as
  // 0.
  static std::string formatTimeRemaining(double milliseconds, bool fAbbreviate, bool fPrecise, bool fShowSeconds);

  struct TimeRemaining {
    double dDuration;             // a whole number
    std::string stDurationUnits;  // the key of the unit's name
  };
  // The duration in the largest unit that fits.
  static TimeRemaining convertMillisecondsToTimeRemaining(double milliseconds);

  // The remaining time as a clock shows it: "0:07", "12:30", "1:05:00".
  static std::string getClock(int64_t csecond);

  // "Monday"
  static FString getDay(Date date);
  // "Mar" for 3.
  static std::string getShortMonth(int32_t month);
  // The others follow the player's language, too: "9 AM" and "12:05 PM" read as "09:00" and "12:05" in French.
  static std::string getTwelveHourTime(Date date);
  // "3/7" on the seventh of March, and "07/03"
  static std::string getMMDD(Date date);
  // "3/7/2024", and "07/03/2024"
  static std::string getMMDDYYYY(Date date);
  // "3/7/24", and "07/03/2024"
  static FString getShortDate(Date date);
};

}  // namespace services
