#pragma once

#include <map>

#include "games/live_betting/model/Wire.h"
#include "platform/formats/Json.h"

namespace live_betting {

enum class KGameStatus { kUpcoming, kInProgress, kDone, kDelayed };

// A game as it was last pushed. The next push replaces the object, so whoever follows a game has to keep its id.
struct LiveGame : virtual Object {
  struct Side {
    std::string stidTeam, stName;
    int32_t score = 0;
    std::map<int32_t, int32_t> mp_iperiod_score;
  };

  // Reads a game; none if it is of another sport, or lacks its teams or its score.
  static Ref<LiveGame> fromMessage(const Fields& fields, const KSport* ksport);

  bool fInProgress() const { return kgamestatus == KGameStatus::kInProgress; }
  bool fDone() const { return kgamestatus == KGameStatus::kDone; }
  bool fBegun() const { return fInProgress() || fDone(); }
  // True if the game ended too long ago to be listed.
  bool fOld(Date now) const;
  // The place of the game's status in lists: in progress, upcoming, delayed, done.
  int32_t sortPriority() const;

  // The period on which bets are taken. In baseball it is the next inning.
  int32_t getPeriodForBetting() const { return iperiod + (ksport == KSport::ProBaseball && fInProgress()); }

  // The team in a row of the scoreboard: the away team above the home team.
  const Side& side(int32_t irow) const { return irow == 0 ? away : home; }
  // The runs, hits or errors in a row of the scoreboard; empty if they weren't sent.
  std::string stStatistic(int32_t irow, int32_t icolumn) const;
  bool fTopOfInning() const { return jsonMetadata["inning_status"].text("top") == "top"; }
  bool fHalftime() const { return jsonMetadata["special_status"].whole() == 1; }

  const KSport* ksport = KSport::Invalid;
  Long id;
  Date dateStart;
  std::optional<Date> dateEnd;
  KGameStatus kgamestatus = KGameStatus::kUpcoming;
  int32_t iperiod = 0;  // the inning or the drive
  Side home, away;
  platform::Json jsonMetadata;
};

// The next game of a sport in which there is nothing to bet on now.
struct UpcomingGameDetails {
  std::string stMatchup() const { return text(stAway, " @ ", stHome, ", ", SportsCommon::formatDate(date)); }

  std::string stHome, stAway;
  Date date;
  const KSport* ksport;
};

}  // namespace live_betting
