/*
 * Turns durations and dates into text by plain integer arithmetic and by looking up unit, day and
 * month names by key. Durations are cut to whole seconds and split into days, hours, minutes and
 * seconds before a layout is chosen. Dates are first converted to local time; English is then
 * composed by hand, while other languages go through the platform's date formatter. getMMDD and
 * getMMDDYYYY call each other, but in opposite language branches, so the calls end.
 */
#include "services/localization/TimeHelper.h"

#include <algorithm>

#include "core/helpers/HelperString.h"
#include "platform/dates/DateText.h"
#include "services/localization/Klocale.h"

namespace services {

namespace timeHelper_cpp {

// Keys of one unit's name, singular and plural, each in a long and a short form. A day has the
// same keys for both forms, so abbreviating leaves it unchanged.
struct Unit {
  const char *one, *many, *oneShort, *manyShort;
};
constexpr Unit kDay{"qy.time_remaining.time.day", "qy.time_remaining.time.days", "qy.time_remaining.time.day",
                    "qy.time_remaining.time.days"};
constexpr Unit kHour{"qy.time_remaining.hour", "qy.time_remaining.hours", "qy.time_remaining.hr",
                     "qy.time_remaining.hrs"};
constexpr Unit kMinute{"qy.time_remaining.minute", "qy.time_remaining.minutes", "qy.time_remaining.min",
                       "qy.time_remaining.mins"};
constexpr Unit kSecond{"qy.time_remaining.second", "qy.time_remaining.seconds", "qy.time_remaining.sec",
                       "qy.time_remaining.secs"};

}  // namespace timeHelper_cpp

std::string TimeHelper::formatTimeRemaining(double milliseconds, bool fAbbreviate, bool fPrecise, bool fShowSeconds) {
  using namespace timeHelper_cpp;
  auto word = [&](const Unit& unit, bool fOne) {
    return LS(fAbbreviate ? (fOne ? unit.oneShort : unit.manyShort) : (fOne ? unit.one : unit.many)).toString();
  };
  // The clamp turns negative times into 0 and keeps the quotient within the range of int64_t.
  // 190'000'000 ms give 190000 s, thus 2 days, 52 % 24 = 4 hours and 3166 % 60 = 46 minutes.
  int64_t csecond = int64_t(std::clamp(milliseconds, 0., 1e15) / 1000);
  int64_t cday = csecond / 86400, chour = csecond / 3600 % 24, cminute = csecond / 60 % 60;
  if (csecond >= 3600) {
    std::string result;
    if (cday >= 1) result += text(cday, " ", word(kDay, cday == 1), " ");
    // After whole days the hours can be 0, and 0 takes the singular here: "1 day 0 hour ".
    result += text(chour, " ", word(kHour, chour <= 1), " ");
    if (fPrecise) result += text(cminute, " ", word(kMinute, cminute <= 1), " ");
    return result;
  }
  if (!fPrecise) return text("< 1 ", word(kHour, true));
  csecond %= 60;
  if (fShowSeconds) {
    std::string stSeconds = HelperString::padLeft(csecond, 2);
    // The clock form keeps the plural even for one minute, as in "1:00 minutes".
    if (cminute > 0) return text(cminute, ":", stSeconds, " ", word(kMinute, false));
    return text(stSeconds, " ", word(kSecond, csecond == 1));
  }
  return cminute > 0 ? text(cminute, " ", word(kMinute, cminute == 1)) : text("< 1 ", word(kMinute, true));
}

TimeHelper::TimeRemaining TimeHelper::convertMillisecondsToTimeRemaining(double milliseconds) {
  HelperString::TimeRemaining remaining = HelperString::convertMillisecondsToTimeRemaining(milliseconds);
  return {remaining.dDuration, text("qy.", remaining.stDurationUnits)};
}

std::string TimeHelper::getClock(int64_t csecond) {
  std::string stMinutes = text(csecond / 60);
  // From one hour on the minutes need two digits: 3909 s give 1, 65 % 60 = 5 and 9, so "1:05:09".
  if (csecond >= 3600) stMinutes = text(csecond / 3600, ":", HelperString::padLeft(csecond / 60 % 60, 2));
  return text(stMinutes, ":", HelperString::padLeft(csecond % 60, 2));
}

FString TimeHelper::getDay(Date date) {
  static constexpr const char* kDays[] = {"qy.day.sunday",   "qy.day.monday", "qy.day.tuesday", "qy.day.wednesday",
                                          "qy.day.thursday", "qy.day.friday", "qy.day.saturday"};
  return LS(kDays[platform::localTime(date.milliseconds).weekday]);
}

std::string TimeHelper::getShortMonth(int32_t month) {
  return std::string(firstCodeUnits(LS(text("qy.month.", month)).toString(), 3));
}

std::string TimeHelper::getTwelveHourTime(Date date) {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  if (Klocale::current() != Klocale::English)
    return platform::dateText(time, Klocale::current()->st(), platform::DateStyle::None, platform::TimeStyle::Short);
  // Maps 0 to 12, 12 to 12 and 13 to 1: (13 + 11) % 12 + 1 = 1.
  std::string result = text((time.hour + 11) % 12 + 1);
  if (time.minute > 0) result += text(":", HelperString::padLeft(time.minute, 2));
  return result + (time.hour < 12 ? " AM" : " PM");
}

std::string TimeHelper::getMMDD(Date date) {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  if (Klocale::current() == Klocale::English) return text(time.month, "/", time.day);
  std::string st = getMMDDYYYY(date);
  // Cuts the year with the separator before it: in "07/03/2024" the last character that isn't a
  // digit is at index 5, which leaves "07/03".
  return st.substr(0, st.find_last_not_of("0123456789"));
}

std::string TimeHelper::getMMDDYYYY(Date date) {
  if (Klocale::current() != Klocale::English) return getShortDate(date).toString();
  return text(getMMDD(date), "/", platform::localTime(date.milliseconds).year);
}

FString TimeHelper::getShortDate(Date date) {
  return FS(
      platform::dateText(platform::localTime(date.milliseconds), Klocale::current()->st(), platform::DateStyle::Short));
}

}  // namespace services
