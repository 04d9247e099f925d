#pragma once

#include <string_view>

#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"

namespace core {

// Writes dates for the player, and reads them from texts.
class HelperDate {
 public:
  // The English short date in local time, without the time of day. It must never change its form: some features store
  // it to do something once a day.
  static FString formatShortDate(Date date);
  // How far the date is from another, in the largest unit that fits: "2 hours ago", "in 3 days", or without
  // `fRelativeNotation` "2 hours". If they are a year or more apart, the short date.
  static FString getRelativeDateString(Date dateRelativeTo, Date date, bool fUseRecentlyInsteadOfSeconds = false,
                                       bool fRelativeNotation = true);
  // Reads the form 2016-05-01T10:20:30.5+02:00, with or without seconds. Throws for any other.
  static Date parseW3CDTF(std::string_view str);
};

}  // namespace core
