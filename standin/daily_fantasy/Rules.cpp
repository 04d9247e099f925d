// The help's texts on scoring, made from the table that scores.

#include <algorithm>

#include "gamekit/sports/model/FantasyPoints.h"
#include "games/daily_fantasy/model/DFSCommon.h"
#include "standin/Feature.h"

namespace standin::fantasy {

namespace rules_cpp {

using gamekit::Stat;

struct Phrase {
  std::string_view stKey;
  Stat stat;
  std::string_view st;
};
constexpr Phrase kPhrases[] = {
    {"nba_rules", Stat::Points, "Point"},
    {"nba_rules", Stat::Rebounds, "Rebound"},
    {"nba_rules", Stat::Assists, "Assist"},
    {"nba_rules", Stat::Steals, "Steal"},
    {"nba_rules", Stat::Blocks, "Block"},
    {"nba_rules", Stat::Turnovers, "Turnover"},
    {"mlb_pitcher_rules", Stat::Outs, "Out"},
    {"mlb_pitcher_rules", Stat::Strikeouts, "Strikeout, on top of the out"},
    {"mlb_pitcher_rules", Stat::RunsAllowed, "Run allowed"},
    {"mlb_pitcher_rules", Stat::HitsAllowed, "Hit allowed"},
    {"mlb_pitcher_rules", Stat::WalksAllowed, "Walk allowed"},
    {"mlb_hitter_rules", Stat::Bases, "Each base of a hit"},
    {"mlb_hitter_rules", Stat::Runs, "Run"},
    {"mlb_hitter_rules", Stat::RunsBattedIn, "Run batted in"},
    {"mlb_hitter_rules", Stat::Walks, "Walk"},
    {"nfl_player_rules", Stat::PassingYards, "passing yards"},
    {"nfl_player_rules", Stat::RushingYards, "rushing yards"},
    {"nfl_player_rules", Stat::ReceivingYards, "receiving yards"},
    {"nfl_player_rules", Stat::Catches, "Catch"},
    {"nfl_player_rules", Stat::Touchdowns, "Touchdown"},
    {"nfl_player_rules", Stat::TouchdownsThrown, "Touchdown pass"},
    {"nfl_player_rules", Stat::InterceptionsThrown, "Interception thrown"},
    {"nfl_player_rules", Stat::FumblesLost, "Fumble lost"},
    {"nfl_dst_rules", Stat::Sacks, "Sack"},
    {"nfl_dst_rules", Stat::Takeaways, "Interception or recovered fumble"},
    {"nfl_dst_rules", Stat::Touchdowns, "Touchdown"},
};

std::string scoringTexts() {
  std::map<std::string_view, std::string> mp_key_text;
  auto addLine = [&](std::string_view stKey, const std::string& stWhat, int32_t hundredths) {
    std::string& st = mp_key_text[stKey];
    st += text(st.empty() ? "" : "\\n", stWhat, ":  ", hundredths > 0 ? "+" : "", hundredths / 100.0);
  };
  for (const Phrase& phrase : kPhrases) {
    const auto& row = *std::ranges::find(gamekit::scoringTable(), phrase.stat, &gamekit::ScoringRow::stat);
    addLine(phrase.stKey, row.per > 1 ? text(row.per, ' ', phrase.st) : text(phrase.st), row.per * row.hundredths);
  }
  int32_t least = 0;
  for (auto [most, hundredths] : gamekit::kDefenseTable) {
    std::string stRange = most == least       ? text(most)
                          : most == INT32_MAX ? text(least, " or more")
                                              : text(least, " to ", most);
    addLine("nfl_dst_rules", stRange + " points allowed", hundredths);
    if (most < INT32_MAX) least = most + 1;
  }
  std::string stLines;
  for (const auto& [stKey, st] : mp_key_text) stLines += text("qy.dailyfantasy.sportsmanager.", stKey, " = ", st, '\n');
  return stLines;
}

const Feature feature{
    DataLines{"strings_en.txt", &scoringTexts},
};

}  // namespace rules_cpp

}  // namespace standin::fantasy
