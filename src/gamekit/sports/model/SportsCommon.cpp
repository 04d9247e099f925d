/*
 * Turns numbers, money and dates into the short texts of the sports screens. Words come from the
 * localized texts, and dates are first split into the device's local calendar fields. The date
 * functions build on each other: formatDate and formatDateLongForm both join a day with the result
 * of formatTime, so a change there shows in both.
 */
#include "gamekit/sports/model/SportsCommon.h"

#include <cmath>

#include "core/display_strings/TextOr.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "platform/dates/LocalTime.h"
#include "services/localization/Klocale.h"
#include "services/localization/TimeHelper.h"

namespace gamekit {

namespace sportsCommon_cpp {

// Month and day are parameters of one text, so a translation can put them in its own order.
std::string stMonthAndDay(const platform::LocalTime& time) {
  return LS("qy.sharedsports.common.month_and_day", TimeHelper::getShortMonth(time.month), time.day).toString();
}

}  // namespace sportsCommon_cpp

std::string SportsCommon::stOrdinalSuffix(int32_t inum) {
  // English says 21st, but French 21e, though its first is 1re.
  bool fWholeNumber = inum % 100 / 10 == 1 || Klocale::current() != Klocale::English;
  // In English the last digit decides, except from 10 to 19 in each hundred: 22 is looked up as 2,
  // but 111 as 111, which ends in the default.
  switch (fWholeNumber ? inum : inum % 10) {
    case 1:
      return st("common.number_suffix_first").toString();
    case 2:
      return st("common.number_suffix_second").toString();
    case 3:
      return st("common.number_suffix_third").toString();
    default:
      return st("common.number_suffix_fourth").toString();
  }
}

std::string SportsCommon::stPeriodForSport(const KSport* ksport) {
  if (ksport == KSport::ProBaseball) return st("common.period.mlb").toString();
  if (ksport == KSport::ProFootball) return st("common.period.nfl").toString();
  return "SportsCommon.stPeriodForSport";
}

std::string SportsCommon::stFullPeriodDescription(int32_t iperiod, const KSport* ksport) {
  return st("common.period.numbered", text(iperiod, stOrdinalSuffix(iperiod)), stPeriodForSport(ksport)).toString();
}

std::string SportsCommon::stPoints(double points) {
  // Rounding comes before the split, so that a carry reaches the whole part: 9.96 becomes 100
  // tenths, "10.0". The sign is written apart because -0.5 has a whole part of 0, which would lose
  // it.
  int64_t tenths = std::llround(points * 10);
  return text(tenths < 0 ? "-" : "", std::abs(tenths) / 10, textOr("qy.number.point", "."), std::abs(tenths) % 10);
}

FString SportsCommon::formatMoney(int32_t money) {
  return FS(text('$', HelperNumber::format(money)));
}

std::string SportsCommon::formatTime(Date date) {
  if (Klocale::current() != Klocale::English) return TimeHelper::getTwelveHourTime(date);
  platform::LocalTime time = platform::localTime(date.milliseconds);
  FString stHalfOfDay = time.hour >= 12 ? st("common.pm") : st("common.am");
  // Maps 0 to 23 hours onto 12, 1 to 11: both 0 and 12 give 12, and 15 gives 26 % 12 + 1 = 3.
  return text((time.hour + 11) % 12 + 1, ':', HelperString::padLeft(time.minute, 2), stHalfOfDay.toString());
}

std::string SportsCommon::formatDateNumeric(Date date, bool fIncludeYear) {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  if (Klocale::current() != Klocale::English || !fIncludeYear)
    return fIncludeYear ? TimeHelper::getMMDDYYYY(date) : TimeHelper::getMMDD(date);
  // The year has no leading zero: 2009 is written as 9.
  return text(time.month, '/', time.day, '/', time.year - 2000);
}

std::string SportsCommon::formatDate(Date date, bool fOnlyTime, bool fUseMonthName) {
  if (fOnlyTime) return formatTime(date);
  if (!fUseMonthName) return text(formatDateNumeric(date, false), ' ', formatTime(date));
  return text(sportsCommon_cpp::stMonthAndDay(platform::localTime(date.milliseconds)), ", ", formatTime(date));
}

std::string SportsCommon::formatDateLongForm(Date date, bool fIncludeTime) {
  constexpr std::string_view kWeekdays[] = {"sunday",   "monday", "tuesday", "wednesday",
                                            "thursday", "friday", "saturday"};
  platform::LocalTime time = platform::localTime(date.milliseconds);
  // The weekday is an index into the table, so it must count from 0 for Sunday.
  return text(st(text("daterange.", kWeekdays[time.weekday])).toString(), ", ", sportsCommon_cpp::stMonthAndDay(time),
              fIncludeTime ? text(", ", formatTime(date)) : "");
}

}  // namespace gamekit
