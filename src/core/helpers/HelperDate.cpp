#include "core/helpers/HelperDate.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Error.h"
#include "core/helpers/HelperString.h"
#include "platform/dates/DateText.h"

namespace core {

namespace helperDate_cpp {

struct Unit {
  const char* name;
  double cOfPrevious;
};

// A month is a twelfth of 364.25 days.
constexpr Unit kUnits[] = {{"second", 1000}, {"minute", 60}, {"hour", 60},
                           {"day", 24},      {"week", 7},    {"month", 4.336309523809524}};
constexpr double kMonthsPerYear = 12;
// No date is further than a hundred million days from 1970.
constexpr double kFurthestDate = 8.64e15;

FString tell(const Unit& unit, double reference, double date, bool fRelativeNotation) {
  const char* direction = !fRelativeNotation ? "" : reference >= date ? ".past" : ".future";
  double amount = std::trunc(std::fabs(reference - date));
  std::string stkey = text("qy.relative_time.", unit.name, direction, amount == 1 ? ".single" : ".multiple");
  return amount == 1 ? LS(stkey) : LS(stkey, amount);
}

int number(std::string_view digits) {
  if (!HelperString::isDigits(digits) || digits.size() > 6) throw Error("\"", digits, "\" is no number of a date.");
  int result = 0;
  std::from_chars(digits.data(), digits.data() + digits.size(), result);
  return result;
}

// Cuts the part before the separator off the text, together with the separator, and returns it.
std::string_view takeUpTo(std::string_view& st, char separator) {
  std::size_t position = st.find(separator);
  if (position == st.npos) throw Error("There is no \"", separator, "\".");
  std::string_view before = st.substr(0, position);
  st.remove_prefix(position + 1);
  return before;
}

double milliseconds(std::string_view hours, std::string_view minutes) {
  return number(hours) * 3'600'000.0 + number(minutes) * 60'000.0;
}

// Cuts the time zone off the text, and returns its offset from UTC.
double takeZone(std::string_view& stTime) {
  std::size_t position = stTime.find('Z');
  double sign = 0;
  if (position == stTime.npos) {
    position = stTime.find('+');
    sign = 1;
  }
  if (position == stTime.npos) {
    position = stTime.find('-');
    sign = -1;
  }
  if (position == stTime.npos) throw Error("There is no time zone.");
  std::string_view minutes = stTime.substr(position + 1);
  stTime = stTime.substr(0, position);
  if (sign == 0) return 0;
  std::string_view hours = takeUpTo(minutes, ':');
  return sign * milliseconds(hours, minutes);
}

Date parse(std::string_view str) {
  std::string_view stTime = str;
  std::string_view stDate = takeUpTo(stTime, 'T');
  int year = number(takeUpTo(stDate, '-'));
  int month = number(takeUpTo(stDate, '-'));
  int day = number(stDate);
  double offset = takeZone(stTime);

  std::string_view hours = takeUpTo(stTime, ':');
  std::string_view minutes = stTime.substr(0, stTime.find(':'));
  double dtick = milliseconds(hours, minutes);
  if (minutes.size() < stTime.size()) {
    std::string_view seconds = stTime.substr(minutes.size() + 1);
    std::string_view fraction = seconds.substr(std::min(seconds.find('.'), seconds.size()));
    dtick += number(seconds.substr(0, seconds.size() - fraction.size())) * 1000.0;
    if (fraction.size() > 1) dtick += number(text(fraction.substr(1, 3), "00").substr(0, 3));
  }

  double date = platform::dateOfUtc({.year = year, .month = month, .day = day}) + dtick - offset;
  if (std::fabs(date) > kFurthestDate) throw Error("This date does not conform to W3CDTF.");
  return {date};
}

}  // namespace helperDate_cpp

FString HelperDate::formatShortDate(Date date) {
  return FS(platform::dateText(platform::localTime(date.milliseconds), "en", platform::DateStyle::Short));
}

FString HelperDate::getRelativeDateString(Date dateRelativeTo, Date date, bool fUseRecentlyInsteadOfSeconds,
                                          bool fRelativeNotation) {
  using namespace helperDate_cpp;
  double reference = dateRelativeTo.milliseconds, other = date.milliseconds;
  if (fUseRecentlyInsteadOfSeconds && std::fabs(reference - other) < 60'000) return LS("qy.relative_time.recently");
  for (std::size_t i = 0; i < std::size(kUnits); ++i) {
    reference /= kUnits[i].cOfPrevious;
    other /= kUnits[i].cOfPrevious;
    double cInNext = i + 1 < std::size(kUnits) ? kUnits[i + 1].cOfPrevious : kMonthsPerYear;
    if (std::trunc(reference / cInNext - other / cInNext) != 0) continue;
    return i == 0 ? tell(kUnits[i], std::trunc(reference), std::trunc(other), fRelativeNotation)
                  : tell(kUnits[i], reference, other, fRelativeNotation);
  }
  return formatShortDate(date);
}

Date HelperDate::parseW3CDTF(std::string_view str) {
  try {
    return helperDate_cpp::parse(str);
  } catch (const Error& error) {
    throw Error("Unable to parse the string [", str, "] into a date. The internal error was: ", error.what());
  }
}

}  // namespace core
