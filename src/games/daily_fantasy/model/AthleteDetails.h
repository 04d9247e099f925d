#pragma once

#include <optional>
#include <span>

#include "gamekit/sports/model/FantasyPoints.h"
#include "games/daily_fantasy/model/DFSCommon.h"

namespace server {
class MessageBody;
}

namespace daily_fantasy {

// A column of an athlete's statistics. Fantasy points follow the last.
struct StatColumn {
  Stat stat;
  std::string_view stKey;  // behind "stats." its title, and with ".help" what that means
  bool fMain = false;      // one of the two that stand beside his name
  int32_t divisor = 1;     // three outs are an inning

  FString stTitle() const { return DFSCommon::st(text("stats.", stKey)); }
  FString stHelp() const { return DFSCommon::st(text("stats.", stKey, ".help")); }
};
// None for a sport without statistics.
std::span<const StatColumn> statColumns(const KSport* ksport, std::string_view stPosition);

// The totals of some games.
struct StatsRow {
  FString stName;  // "At home", or a game's date and opponent
  int32_t cgame = 0;
  int32_t hundredths = 0;
  std::vector<double> rgtotal;  // for each column

  // For a game, with a decimal at most; a dash without any.
  std::string stAverage(std::size_t icolumn) const { return stPerGame(rgtotal[icolumn]); }
  std::string stPoints() const { return stPerGame(hundredths / 100.0); }

 private:
  std::string stPerGame(double total) const;
};

struct AthleteStats {
  std::span<const StatColumn> columns;
  // The season, the last five, at home, away, and against the next opponent.
  std::vector<StatsRow> rgrowSeason;
  std::vector<StatsRow> rgrowGame;  // the latest first
};

struct NewsEntry {
  std::string stHeadline, stText;
  std::optional<Date> date;  // an injury's article has none
};

struct AthleteDetails {
  // None without readable statistics.
  static std::optional<AthleteDetails> fromMessageBody(const MessageBody& bodyDetails, const KSport* ksport,
                                                       std::string_view stPosition);

  AthleteStats athleteStats;
  std::vector<NewsEntry> rgNewsEntryPlayer, rgNewsEntryTeam;  // the latest first
};

}  // namespace daily_fantasy
