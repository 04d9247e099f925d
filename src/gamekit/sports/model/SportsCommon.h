#pragma once

#include <optional>

#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"
#include "gamekit/sports/model/Team.h"

namespace gamekit {

// Texts, formats and colours for all sports screens. Functions that draw are in `views/SportsViews.h`.
struct SportsCommon {
  // The position under which a football team's defence is drafted as one athlete.
  static constexpr std::string_view stDefenseSpecialTeams = "DST";

  template <class... Params>
  static FString st(std::string_view stKeySuffix, const Params&... params) {
    return LS(text("qy.sharedsports.", stKeySuffix), params...);
  }

  static std::string stOrdinalSuffix(int32_t inum);
  static std::string stPeriodForSport(const KSport* ksport);
  // Names a period of the game: "3rd inning".
  static std::string stFullPeriodDescription(int32_t iperiod, const KSport* ksport);

  // Writes an amount of money: "$1,000".
  static FString formatMoney(int32_t money);
  // Writes points, or a mean or percentage, with one decimal, even if it is 0, so that those of a column are in line.
  static std::string stPoints(double points);
  // Writes the time: "3:07pm". All dates are shown in the device's time zone.
  static std::string formatTime(Date date);
  // Writes a short date: "1/5/16".
  static std::string formatDateNumeric(Date date, bool fIncludeYear = true);
  // Writes date and time: "1/5 3:07pm", or "Jan. 5, 3:07pm".
  static std::string formatDate(Date date, bool fOnlyTime = false, bool fUseMonthName = false);
  // Writes the weekday and the date: "Monday, Jan. 5".
  static std::string formatDateLongForm(Date date, bool fIncludeTime = false);

  // Only the teams of professional baseball and football have colours.
  static std::optional<ColorPair> colorForTeamAlias(std::string_view stAlias, const KSport* ksport);
  static bool fAwayTeamOnTop(const KSport* ksport) {
    return ksport == KSport::ProBaseball || ksport == KSport::ProFootball;
  }
};

}  // namespace gamekit
