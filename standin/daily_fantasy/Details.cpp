// An athlete's statistics and news. Both are derived from the plays of his games.

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/Wire.h"
#include "standin/World.h"
#include "standin/daily_fantasy/Rows.h"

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

std::string counted(int32_t count, std::string_view stOne, std::string_view stMany = {}) {
  return text(count == 0 ? "no" : text(count), ' ',
              count == 1       ? text(stOne)
              : stMany.empty() ? text(stOne, 's')
                               : text(stMany));
}

// What an athlete has done in a game: as the middle of a headline, and of an article.
std::pair<std::string, std::string> deedsOf(const Athlete& athlete, const StatLine& line) {
  using enum gamekit::Stat;
  if (athlete.team->ksport == KSport::ProBasketball) {
    return {text("scores ", line[Points]),
            text("had ", counted(line[Points], "point"), ", ", counted(line[Rebounds], "rebound"), " and ",
                 counted(line[Assists], "assist"))};
  }
  if (dfs::DFSCommon::fPitcher(athlete.position)) {
    return {text("allows ", counted(line[RunsAllowed], "run")),
            text("made ", counted(line[Outs], "out"), ", struck out ", line[Strikeouts], " and gave up ",
                 counted(line[HitsAllowed], "hit"))};
  }
  if (athlete.team->ksport == KSport::ProBaseball) {
    return {text("goes ", line[Hits], " for ", line[AtBats]),
            text("had ", counted(line[Hits], "hit"), ", scored ", counted(line[Runs], "run"), " and drove in ",
                 line[RunsBattedIn] == 0 ? "nobody" : text(line[RunsBattedIn]))};
  }
  if (athlete.position == "QB") {
    return {text("throws for ", counted(line[PassingYards], "yard")),
            text("completed ", line[Completions], " of ", line[Attempts], " passes for ",
                 counted(line[TouchdownsThrown], "touchdown"))};
  }
  if (athlete.lastName.empty()) {
    return {text("allow ", counted(line[PointsAllowed], "point")),
            text("had ", counted(line[Sacks], "sack"), " and ", counted(line[Takeaways], "takeaway"))};
  }
  return {text("gains ", counted(line[RushingYards] + line[ReceivingYards], "yard")),
          text("had ", counted(line[Rushes], "carry", "carries"), ", ", counted(line[Catches], "catch", "catches"),
               " and ", counted(line[Touchdowns], "touchdown"))};
}

void addArticle(MessageBody& news, const Game& game, const std::string& stTitle, const std::string& stText,
                bool fAboutHim) {
  MessageBody body = news.createChild(Tag::kTagDetails);
  body.addString(Tag::kTagTitle, stTitle);
  body.addString(Tag::kTagText, stText);
  body.addDate(Tag::kDBTime, game.dateEnd());
  body.addBoolean(Tag::kDBSpecial, fAboutHim);
}

void addNewsOfAthlete(MessageBody& news, const Athlete& athlete, const Appearance& played) {
  auto [stHeadline, stDeeds] = deedsOf(athlete, played.line);
  const Team& opponent = played.game.opponentOf(*athlete.team);
  addArticle(news, played.game, text(athlete.shortName(), ' ', stHeadline, " against the ", opponent.stName),
             text(athlete.lastName.empty() ? "The " : "", athlete.name(), ' ', stDeeds,
                  &opponent == &played.game.away() ? " at home against the " : " on the road against the ",
                  opponent.stFullName, ". That was worth ", HelperNumber::format(played.points / 100.0, 2),
                  " fantasy points."),
             true);
}

void addNewsOfTeam(MessageBody& news, const Team& team, const Game& game) {
  sports::State last = game.state(kForever);
  Side side = game.sideOf(team);
  // No game ends in a tie, so there is a play with a score.
  auto lastScore = std::find_if(game.plays(kForever).rbegin(), game.plays(kForever).rend(), [](const Play& play) {
    bool fTry = play.kind >= PlayKind::ExtraPoint && play.kind <= PlayKind::MissedConversion;
    return play.points[kAway] + play.points[kHome] > 0 && !fTry;
  });
  addArticle(
      news, game,
      text(team.stName, last.score[side] > last.score[other(side)] ? " beat the " : " lose to the ",
           game.opponentOf(team).stName, ' ', last.score[side], '-', last.score[other(side)]),
      text("Week ", game.week(), " in ", game.home().stMarket, ". The last score of the game: ", lastScore->sentence()),
      false);
}

}  // namespace details_cpp

void addDetails(World& world, MessageBody& body, const Athlete& athlete, const Team* opponent) {
  using namespace details_cpp;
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
    game.addString(Tag::kTagName,
                   text(&played.game.home() == &team ? "vs. " : "at ", played.game.opponentOf(team).stAlias));
  }

  MessageBody news = body.createChild(T::kTagNews);
  for (const Appearance& played : latestFirst(both, kNews)) {
    addNewsOfAthlete(news, athlete, played);
    if (!athlete.lastName.empty()) addNewsOfTeam(news, team, played.game);
  }
}

}  // namespace standin::fantasy
