#pragma once

#include <cmath>
#include <optional>
#include <span>

#include "gamekit/sports/model/FantasyPoints.h"
#include "games/daily_fantasy/model/DFSCommon.h"

namespace server {
class MessageBody;
}

namespace daily_fantasy {

// A column of an athlete's statistics. The last column is followed by one for his fantasy points.
struct StatColumn {
  Stat stat;
  std::string_view stKey;  // "stats." + this is the title's text, and with ".help" its explanation
  bool fMain = false;      // one of the two columns that are shown beside his name
  int32_t divisor = 1;     // for a value that is counted in parts: three outs are an inning

  FString stTitle() const { return DFSCommon::st(text("stats.", stKey)); }
  FString stHelp() const { return DFSCommon::st(text("stats.", stKey, ".help")); }
};
// The columns for a sport and position; empty for a sport without statistics.
std::span<const StatColumn> statColumns(const KSport* ksport, std::string_view stPosition);

// The totals of a group of games, or of one.
struct StatsRow {
  FString stName;  // "At home", or a game's date and opponent
  int32_t cgame = 0;
  int32_t hundredths = 0;
  std::vector<double> rgtotal;  // one total for each column

  // The average for a game, with one decimal; a dash if there are no games. A single game has whole numbers.
  std::string stAverage(std::size_t icolumn) const {
    return cgame == 1 ? text(std::round(10 * rgtotal[icolumn]) / 10) : stPerGame(rgtotal[icolumn]);
  }
  std::string stPoints() const { return stPerGame(hundredths / 100.0); }

 private:
  std::string stPerGame(double total) const;
};

struct AthleteStats {
  std::span<const StatColumn> columns;
  // A row each for the season, the last five games, the games at home, away, and against the next opponent.
  std::vector<StatsRow> rgrowSeason;
  std::vector<StatsRow> rgrowGame;  // the latest first
};

struct NewsEntry {
  std::string stHeadline, stText;
  std::optional<Date> date;  // an injury's article has none
};

struct AthleteDetails {
  // Reads the details of an athlete; none if there are no readable statistics.
  static std::optional<AthleteDetails> fromMessageBody(const MessageBody& bodyDetails, const KSport* ksport,
                                                       std::string_view stPosition);

  AthleteStats athleteStats;
  std::vector<NewsEntry> rgNewsEntryPlayer, rgNewsEntryTeam;  // the latest first
};

}  // namespace daily_fantasy
