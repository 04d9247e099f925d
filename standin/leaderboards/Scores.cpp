#include "standin/leaderboards/Scores.h"

#include <algorithm>

#include "standin/Days.h"

#include "app/place_navigation/model/DefGame.h"
#include "platform/dates/LocalTime.h"
#include "standin/levels/Levels.h"
#include "standin/players/Crowd.h"
#include "standin/players/Profile.h"

namespace standin {
namespace scores_cpp {

struct DailyWinnings {
  std::map<int32_t, std::map<int32_t, int64_t>> mp_gameid_day_coins;
  STORED_AS("scores daily winnings", mp_gameid_day_coins)
};

void countWin(Player& player, int32_t gameid, int64_t coins) {
  player.state<DailyWinnings>().mp_gameid_day_coins[gameid][today(player.world)] += coins;
}

int64_t reallyWon(Player& player, int32_t gameid, scores::Days days) {
  const auto& games = player.state<DailyWinnings>().mp_gameid_day_coins;
  auto game = games.find(gameid);
  if (game == games.end()) return 0;
  int64_t coins = 0;
  for (auto [day, coinsOfDay] : game->second) coins += day >= days.first && day < days.end ? coinsOfDay : 0;
  return coins;
}

uint32_t scramble(uint32_t a, uint32_t b) {
  uint32_t x = a * 0x9E3779B1 + b * 0x85EBCA77;
  x = (x ^ x >> 15) * 0x2C1B3C6D;
  return x ^ x >> 13;
}

// What a simulated player has won on these days. Their total grows at a pace of their own, with variations of less than
// a day's worth. So any span is the difference of two totals, and equals the sum of its days.
int64_t simulatedWon(int32_t userid, int32_t level, int32_t gameid, scores::Days days) {
  uint32_t seed = scramble(userid, gameid);
  if (seed % 3 == 0) return 0;
  int64_t keenness = 1 + seed / 3 % 100, pace = (level + 4) * (keenness * keenness * keenness / 800 + 10);
  auto totalBefore = [&](int32_t day) { return 5 * (pace * day + int64_t(scramble(seed, day) % pace)); };
  return totalBefore(days.end) - totalBefore(days.first);
}

const Feature feature{onWin(&countWin)};

}  // namespace scores_cpp

scores::Days scores::daysOf(World& world, int32_t dbvalueKtimespan, int32_t cspanBack) {
  using app::Ktimespan;
  platform::LocalTime now = platform::utcTime(world.date().milliseconds);
  int32_t day = today(world);
  auto firstDay = [&](int32_t cback) {
    if (dbvalueKtimespan == Ktimespan::CalendarDay.dbvalue()) return day - cback;
    if (dbvalueKtimespan == Ktimespan::CalendarWeek.dbvalue()) return day - (day + 3) % 7 - 7 * cback;
    platform::LocalTime first{.year = now.year - cback};
    if (dbvalueKtimespan == Ktimespan::CalendarMonth.dbvalue()) first = {.year = now.year, .month = now.month - cback};
    return int32_t(platform::dateOfUtc(first) / kDay);
  };
  return {firstDay(cspanBack), std::min(firstDay(cspanBack - 1), day + 1)};
}

int32_t scores::leagueOf(int32_t level) {
  return (level >= 10) + (level >= 25) + (level >= 50);
}

leaderboard::Scorer scores::scorerOf(Player& player) {
  const Profile& profile = player.state<Profile>();
  return {
      player.userid, 0, profile.name, folderOf(player), profile.versionImage, leagueOf(player.state<Level>().level)};
}

std::vector<leaderboard::Scorer> scores::of(World& world, int32_t dbvalueKleaderboard, int32_t gameid, Days days) {
  using namespace scores_cpp;
  std::vector<int32_t> rggameid;
  for (const app::DefGame& def : app::DefGame::rows()) {
    bool fOfKind = def.leaderboard && def.leaderboard->kleaderboard->dbvalue() == dbvalueKleaderboard;
    if (fOfKind && (!gameid || def.gameid == gameid)) rggameid.push_back(def.gameid);
  }

  std::vector<leaderboard::Scorer> all;
  for (Player* player : world.players()) {
    if (player->userid >= crowd::kFirst && player->userid <= crowd::kLast) continue;
    all.push_back(scorerOf(*player));
    for (int32_t each : rggameid) {
      all.back().score += double(reallyWon(*player, each, days));
      if (player->fSimulated)
        all.back().score += double(simulatedWon(player->userid, player->state<Level>().level, each, days));
    }
  }
  for (int32_t userid = crowd::kFirst; userid <= crowd::kLast; ++userid) {
    int32_t level = crowd::levelOf(userid);
    int64_t coins = 0;
    for (int32_t each : rggameid) coins += simulatedWon(userid, level, each, days);
    all.push_back({userid, double(coins), crowd::nameOf(userid), text("players/", userid), 0, leagueOf(level)});
  }
  std::erase_if(all, [](const leaderboard::Scorer& scorer) { return scorer.score <= 0; });
  return all;
}

}  // namespace standin
