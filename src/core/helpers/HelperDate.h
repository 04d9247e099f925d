#pragma once

#include <string_view>

#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"

namespace core {

// How instants are shown to the player and read from texts.
class HelperDate {
 public:
  // The English short date in local time, without the time of day. The same in
  // every run: some features store it to do something once a day.
  static FString formatShortDate(Date date);
  // How far the date lies from another, in the largest unit that fits: "2 hours
  // ago", "in 3 days", or without the relative notation "2 hours". The short
  // date when they are a year or more apart.
  static FString getRelativeDateString(Date dateRelativeTo, Date date, bool fUseRecentlyInsteadOfSeconds = false,
                                       bool fRelativeNotation = true);
  // 2016-05-01T10:20:30.5+02:00, with or without seconds. Throws for what it
  // can't read.
  static Date parseW3CDTF(std::string_view str);
};

}  // namespace core
