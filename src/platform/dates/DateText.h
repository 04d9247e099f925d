#pragma once

#include <string>
#include <string_view>

#include "platform/dates/LocalTime.h"

namespace platform {

// In English: none, 12/26/26, Dec 26, 2026, December 26, 2026, and Saturday, December 26, 2026.
enum class DateStyle { None, Short, Medium, Long, Full };
// In English: none, 3:07 PM and 3:07:09 PM.
enum class TimeStyle { None, Short, Medium };

// A date as people write it who speak one of the client's languages ("en", "pt", "tr", "po", "ro", "ru", "fr", "de",
// "es", "el", "lv"; any other code is written as English). Takes localTime(date) or utcTime(date).
//
// The text depends on nothing but its arguments: neither the device's settings nor an update of its system changes it,
// so it may be stored and compared.
std::string dateText(const LocalTime& time, std::string_view stLanguage, DateStyle dateStyle,
                     TimeStyle timeStyle = TimeStyle::None);

}  // namespace platform
