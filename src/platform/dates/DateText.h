#pragma once

#include <string>
#include <string_view>

#include "platform/dates/LocalTime.h"

namespace platform {

// For example in English: nothing, 12/26/26, Dec 26, 2026, December 26, 2026, and Saturday, December 26, 2026.
enum class DateStyle { None, Short, Medium, Long, Full };
// For example in English: nothing, 3:07 PM and 3:07:09 PM.
enum class TimeStyle { None, Short, Medium };

// Writes a date in one of the client's languages ("en", "pt", "tr", "po", "ro", "ru", "fr", "de", "es", "el", "lv"; any
// other code gives English). The argument is localTime(date) or utcTime(date).
//
// The text depends only on the arguments, not on the device's settings or its system's version, so it may be stored and
// compared.
std::string dateText(const LocalTime& time, std::string_view stLanguage, DateStyle dateStyle,
                     TimeStyle timeStyle = TimeStyle::None);

}  // namespace platform
