#include "games/daily_fantasy/model/AthleteDetails.h"

#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "games/daily_fantasy/model/Wire.h"

namespace daily_fantasy {

namespace athleteDetails_cpp {

constexpr StatColumn kBasketball[] = {
    {Stat::Points, "pts", true}, {Stat::Rebounds, "reb", true}, {Stat::Assists, "ast"},
    {Stat::Steals, "stl"},       {Stat::Blocks, "blk"},         {Stat::Turnovers, "turnovers"},
};
constexpr StatColumn kBatter[] = {
    {Stat::AtBats, "ab"}, {Stat::Hits, "hits", true},        {Stat::HomeRuns, "hr"},
    {Stat::Runs, "runs"}, {Stat::RunsBattedIn, "rbi", true}, {Stat::Walks, "walks"},
};
constexpr StatColumn kPitcher[] = {
    {Stat::Outs, "ip", true, 3},           {Stat::HitsAllowed, "hits_allowed"}, {Stat::RunsAllowed, "runs_allowed"},
    {Stat::WalksAllowed, "walks_allowed"}, {Stat::Strikeouts, "k", true},
};
constexpr StatColumn kPasser[] = {
    {Stat::Completions, "cmp"},
    {Stat::Attempts, "att"},
    {Stat::PassingYards, "passing_yards", true},
    {Stat::TouchdownsThrown, "passing_td", true},
    {Stat::InterceptionsThrown, "int"},
};
constexpr StatColumn kRunner[] = {
    {Stat::Rushes, "rush"},         {Stat::RushingYards, "rushing_yards", true},
    {Stat::Catches, "rec"},         {Stat::ReceivingYards, "receiving_yards"},
    {Stat::Touchdowns, "td", true},
};
constexpr StatColumn kReceiver[] = {
    {Stat::Rushes, "rush"},       {Stat::RushingYards, "rushing_yards"},
    {Stat::Catches, "rec", true}, {Stat::ReceivingYards, "receiving_yards", true},
    {Stat::Touchdowns, "td"},
};
constexpr StatColumn kDefense[] = {
    {Stat::Sacks, "sack", true},
    {Stat::Takeaways, "takeaways"},
    {Stat::Touchdowns, "td"},
    {Stat::PointsAllowed, "pa", true},
};

constexpr std::size_t kMostNews = 10;

std::optional<StatsRow> readRow(const MessageBody& body, std::span<const StatColumn> columns, const FString& stName) {
  if (!fHasAll(body, {Tag::kDBCount, Tag::kTagScore, Tag::kTagValue})) return std::nullopt;
  StatsRow row{stName, body.getInteger(Tag::kDBCount), body.getInteger(Tag::kTagScore)};
  std::string stTotals = body.getString(Tag::kTagValue);
  std::vector<std::string_view> rgst = HelperString::split(stTotals, ',');
  if (rgst.size() != columns.size()) return std::nullopt;
  for (std::size_t i = 0; i < rgst.size(); ++i) {
    row.rgtotal.push_back(HelperNumber::parse(rgst[i]) / columns[i].divisor);
    if (!std::isfinite(row.rgtotal.back())) return std::nullopt;
  }
  return row;
}

std::optional<AthleteStats> readStats(const MessageBody& body, std::span<const StatColumn> columns) {
  using T = DailyFantasyTag;
  if (!body || columns.empty()) return std::nullopt;
  bool fCurrent = body.getBoolean(T::kTagHasCurrentSeasonStats, false);
  const std::pair<Tag, FString> rgseason[] = {
      {T::kTagSeasonStats, fCurrent ? DFSCommon::st("stats.season") : DFSCommon::st("stats.last_season")},
      {T::kTagLastNGamesStats, DFSCommon::st("stats.last_games")},
      {T::kTagHomeStats, DFSCommon::st("stats.home")},
      {T::kTagAwayStats, DFSCommon::st("stats.away")},
      {T::kTagVsOpponentStats, DFSCommon::st("stats.opponent")},
  };
  AthleteStats stats{columns};
  for (const auto& [tag, stName] : rgseason) {
    std::optional<StatsRow> row = readRow(body.getChildByTag(tag), columns, stName);
    if (!row) return std::nullopt;
    stats.rgrowSeason.push_back(std::move(*row));
  }
  for (const MessageBody& child : body.getChildren(T::kTagSingleGameStats)) {
    if (!fHasAll(child, {Tag::kDBTime, Tag::kTagName})) continue;
    FString stName =
        FS(text(SportsCommon::formatDate(child.getDate(Tag::kDBTime)), "   ", child.getString(Tag::kTagName)));
    if (std::optional<StatsRow> row = readRow(child, columns, stName)) stats.rgrowGame.push_back(std::move(*row));
  }
  return stats;
}

}  // namespace athleteDetails_cpp

std::span<const StatColumn> statColumns(const KSport* ksport, std::string_view stPosition) {
  using namespace athleteDetails_cpp;
  if (ksport == KSport::ProBasketball) return kBasketball;
  if (ksport == KSport::ProBaseball)
    return DFSCommon::fPitcher(stPosition) ? std::span<const StatColumn>(kPitcher) : kBatter;
  if (ksport != KSport::ProFootball) return {};
  if (stPosition == SportsCommon::stDefenseSpecialTeams) return kDefense;
  return stPosition == "QB" ? kPasser : stPosition == "RB" ? kRunner : kReceiver;
}

std::string StatsRow::stPerGame(double total) const {
  return cgame > 0 ? SportsCommon::stPoints(total / cgame) : "-";
}

std::optional<AthleteDetails> AthleteDetails::fromMessageBody(const MessageBody& bodyDetails, const KSport* ksport,
                                                              std::string_view stPosition) {
  using namespace athleteDetails_cpp;
  std::optional<AthleteStats> stats =
      readStats(bodyDetails.getChildByTag(Tag::kTagStats), statColumns(ksport, stPosition));
  if (!stats) return std::nullopt;

  AthleteDetails details{std::move(*stats)};
  for (const MessageBody& child : bodyDetails.getChildByTag(DailyFantasyTag::kTagNews).getChildren()) {
    if (!fHasAll(child, {Tag::kTagTitle, Tag::kTagText, Tag::kDBTime})) continue;
    bool fPlayerSpecific = child.getBoolean(Tag::kDBSpecial, false);
    (fPlayerSpecific ? details.rgNewsEntryPlayer : details.rgNewsEntryTeam)
        .push_back({child.getString(Tag::kTagTitle), child.getString(Tag::kTagText), child.getDate(Tag::kDBTime)});
  }
  for (std::vector<NewsEntry>* news : {&details.rgNewsEntryPlayer, &details.rgNewsEntryTeam}) {
    std::ranges::stable_sort(*news, std::greater(), &NewsEntry::date);
    news->resize(std::min(news->size(), kMostNews));
  }
  return details;
}

}  // namespace daily_fantasy
