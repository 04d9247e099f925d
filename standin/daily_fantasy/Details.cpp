// An athlete's statistics and news. Both are derived from the plays of his games.

#include "games/daily_fantasy/model/Wire.h"
#include "standin/World.h"
#include "standin/daily_fantasy/Rows.h"
#include "standin/players/Language.h"

namespace standin::fantasy {

namespace details_cpp {

using T = dfs::DailyFantasyTag;
using Games = std::vector<Appearance>;

constexpr std::size_t kLastGames = 5, kGamesInLog = 10, kNews = 3;

Games latestFirst(const Games& games, std::size_t count) {
  return {games.rbegin(), games.rbegin() + std::min(count, games.size())};
}

template <class Test>
Games only(Games games, Test test) {
  std::erase_if(games, [&](const Appearance& each) { return !test(each.game); });
  return games;
}

MessageBody addTotals(MessageBody& stats, Tag tag, const Athlete& athlete, const Games& games) {
  StatLine totals;
  int32_t points = 0;
  for (const Appearance& each : games) {
    totals += each.line;
    points += each.points;
  }
  std::string stTotals;
  for (const dfs::StatColumn& column : dfs::statColumns(athlete.team->ksport, athlete.position)) {
    stTotals += text(stTotals.empty() ? "" : ",", totals[column.stat]);
  }
  MessageBody body = stats.createChild(tag);
  body.addInteger(Tag::kDBCount, int32_t(games.size()));
  body.addInteger(Tag::kTagScore, points);
  body.addString(Tag::kTagValue, stTotals);
  return body;
}

std::string tell(Player& reader, std::string_view stkey, const std::vector<std::string>& params = {}) {
  return say(reader, text("qy.dailyfantasy.news.", stkey), params);
}

// What an athlete has done in a game: a headline's beginning, and the middle of an article.
std::pair<std::string, std::string> deedsOf(Player& reader, const Athlete& athlete, const StatLine& line) {
  using enum gamekit::Stat;
  auto counted = [&](std::string_view stNoun, int32_t count) {
    return tell(reader, text("count.", stNoun, count == 0 ? ".0" : count == 1 ? ".1" : ""), {text(count)});
  };
  auto both = [&](std::string_view stkey, std::vector<std::string> title, const std::vector<std::string>& deeds) {
    title.insert(title.begin(), athlete.shortName());
    return std::pair(tell(reader, text(stkey, ".title"), title), tell(reader, stkey, deeds));
  };
  if (athlete.team->ksport == KSport::ProBasketball) {
    return both("basketball", {text(line[Points])},
                {counted("point", line[Points]), counted("rebound", line[Rebounds]), counted("assist", line[Assists])});
  }
  if (dfs::DFSCommon::fPitcher(athlete.position)) {
    return both(
        "pitcher", {counted("run", line[RunsAllowed])},
        {counted("out", line[Outs]), counted("strikeout", line[Strikeouts]), counted("hit", line[HitsAllowed])});
  }
  if (athlete.team->ksport == KSport::ProBaseball) {
    return both("batter", {text(line[Hits]), text(line[AtBats])},
                {counted("hit", line[Hits]), counted("run", line[Runs]), counted("batted_in", line[RunsBattedIn])});
  }
  if (athlete.position == "QB") {
    return both("quarterback", {counted("yard", line[PassingYards])},
                {text(line[Completions]), text(line[Attempts]), counted("touchdown", line[TouchdownsThrown])});
  }
  if (athlete.lastName.empty()) {
    return both("defense", {counted("point", line[PointsAllowed])},
                {counted("sack", line[Sacks]), counted("takeaway", line[Takeaways])});
  }
  return both(
      "runner", {counted("yard", line[RushingYards] + line[ReceivingYards])},
      {counted("carry", line[Rushes]), counted("catch", line[Catches]), counted("touchdown", line[Touchdowns])});
}

void addArticle(MessageBody& news, const Game& game, const std::string& stTitle, const std::string& stText,
                bool fAboutHim) {
  MessageBody body = news.createChild(Tag::kTagDetails);
  body.addString(Tag::kTagTitle, stTitle);
  body.addString(Tag::kTagText, stText);
  body.addDate(Tag::kDBTime, game.dateEnd());
  body.addBoolean(Tag::kDBSpecial, fAboutHim);
}

void addNewsOfAthlete(Player& reader, MessageBody& news, const Athlete& athlete, const Appearance& played) {
  auto [stHeadline, stDeeds] = deedsOf(reader, athlete, played.line);
  const Team& opponent = played.game.opponentOf(*athlete.team);
  std::string stName = athlete.lastName.empty() ? tell(reader, "the_team", {athlete.name()}) : athlete.name();
  addArticle(news, played.game, tell(reader, "athlete.title", {stHeadline, opponent.stName}),
             tell(reader, &opponent == &played.game.away() ? "athlete.home" : "athlete.away",
                  {stName, stDeeds, opponent.stFullName, written(localeOf(reader), played.points / 100.0)}),
             true);
}

void addNewsOfTeam(Player& reader, MessageBody& news, const Team& team, const Game& game) {
  sports::State last = game.state(kForever);
  Side side = game.sideOf(team);
  // No game ends in a tie, so there is a play with a score.
  auto lastScore = std::find_if(game.plays(kForever).rbegin(), game.plays(kForever).rend(), [](const Play& play) {
    bool fTry = play.kind >= PlayKind::ExtraPoint && play.kind <= PlayKind::MissedConversion;
    return play.points[kAway] + play.points[kHome] > 0 && !fTry;
  });
  addArticle(news, game,
             tell(reader, last.score[side] > last.score[other(side)] ? "team.won" : "team.lost",
                  {team.stName, game.opponentOf(team).stName, text(last.score[side]), text(last.score[other(side)])}),
             tell(reader, "team", {text(game.week()), game.home().stMarket, lastScore->sentence(localeOf(reader))}),
             false);
}

}  // namespace details_cpp

void addDetails(Player& reader, MessageBody& body, const Athlete& athlete, const Team* opponent) {
  using namespace details_cpp;
  World& world = reader.world;
  const Team& team = *athlete.team;
  int32_t season = seasonAt(team.ksport, world.date());
  Games both =
      appearances(world, athlete, (season - 1) * kRoundsInSeason, (season + 1) * kRoundsInSeason - 1, world.date());
  bool fCurrent = !both.empty() && both.back().game.season() == season;
  Games shown = only(both, [&](const Game& game) { return game.season() == (fCurrent ? season : season - 1); });

  MessageBody stats = body.createChild(Tag::kTagStats);
  stats.addBoolean(T::kTagHasCurrentSeasonStats, fCurrent);
  addTotals(stats, T::kTagSeasonStats, athlete, shown);
  addTotals(stats, T::kTagLastNGamesStats, athlete, latestFirst(both, kLastGames));
  addTotals(stats, T::kTagHomeStats, athlete, only(shown, [&](const Game& game) { return &game.home() == &team; }));
  addTotals(stats, T::kTagAwayStats, athlete, only(shown, [&](const Game& game) { return &game.away() == &team; }));
  addTotals(stats, T::kTagVsOpponentStats, athlete,
            only(both, [&](const Game& game) { return &game.opponentOf(team) == opponent; }));
  for (const Appearance& played : latestFirst(both, kGamesInLog)) {
    MessageBody game = addTotals(stats, T::kTagSingleGameStats, athlete, {played});
    game.addDate(Tag::kDBTime, played.game.dateStart);
    game.addString(Tag::kTagName, tell(reader, &played.game.home() == &team ? "game.home" : "game.away",
                                       {played.game.opponentOf(team).stAlias}));
  }

  MessageBody news = body.createChild(T::kTagNews);
  for (const Appearance& played : latestFirst(both, kNews)) {
    addNewsOfAthlete(reader, news, athlete, played);
    if (!athlete.lastName.empty()) addNewsOfTeam(reader, news, team, played.game);
  }
}

}  // namespace standin::fantasy
