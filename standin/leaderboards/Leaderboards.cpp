// The requests of all three leaderboards, and the files with results.
#include <algorithm>
#include <cstdio>

#include "app/place_navigation/model/Leaderboard.h"
#include "features/leaderboard/model/Kleaderboard_Old.h"
#include "standin/Days.h"
#include "standin/friends/Friends.h"
#include "standin/leaderboards/Scores.h"

namespace standin {
namespace leaderboards_cpp {

using app::Kleaderboard;
using leaderboard::LeaderboardKey;
using leaderboard::Scorer;
using leaderboard::classic::Kleaderboard_Old;

// The players who are on the list of this player, the best first.
std::vector<Scorer> ranking(Player& player, std::vector<Scorer> all, bool fFriendsOnly, bool fOwnLeague) {
  const std::vector<int32_t>& friends = player.state<Friends>().rguserid;
  int32_t league = scores::scorerOf(player).dbvalueKleague;
  std::erase_if(all, [&](const Scorer& scorer) {
    if (scorer.userid == player.userid) return false;
    return fFriendsOnly ? !std::ranges::count(friends, scorer.userid) : fOwnLeague && scorer.dbvalueKleague != league;
  });
  leaderboard::sortByScore(all);
  return all;
}

// Removes the player from the list, and returns their entry. If they aren't on it, it has a score of 0.
Scorer takeOut(std::vector<Scorer>& all, Player& player) {
  auto found = std::ranges::find(all, player.userid, &Scorer::userid);
  if (found == all.end()) return scores::scorerOf(player);
  Scorer scorer = *found;
  all.erase(found);
  return scorer;
}

// Puts the player in the place that a setting has chosen. Returns by how much that has changed their score.
double placeAsSet(Player& player, std::vector<Scorer>& ranked) {
  Setting rank = player.world.setting("rank");
  if (!rank || rank.number() < 1) return 0;
  Scorer me = takeOut(ranked, player);
  auto behind = ranked.begin() + std::min<int64_t>(rank.number() - 1, std::ssize(ranked));
  double scoreBefore = std::exchange(me.score, behind == ranked.end() ? 1 : behind->score + 1);
  ranked.insert(behind, me);
  return me.score - scoreBefore;
}

// Pushes today's winnings. Those of earlier days never change, and are in a file.
void pushList(Player& player, LeaderboardKey key) {
  World& world = player.world;
  scores::Days days = scores::daysOf(world, key.dbvalueKtimespan, key.valueTimespan);
  int32_t dayLive = std::min(today(world), days.end);
  auto rankingOf = [&](scores::Days daysRanked) {
    return ranking(player, scores::of(world, key.dbvalueKleaderboard, key.gameid, daysRanked),
                   key.kfilter == leaderboard::KfilterPlayer::FriendsOnly, true);
  };
  std::vector<Scorer> live = rankingOf({dayLive, days.end});
  if (world.setting("rank")) {
    std::vector<Scorer> whole = rankingOf(days);
    live.push_back(takeOut(live, player));
    live.back().score += placeAsSet(player, whole);
  }

  Message msg = Message::makeMessage(MsgTag::kTagMessageLeaderboardNotification);
  key.write(msg);
  msg.addInteger(Tag::kTagStatus, getCode(Kserror::Success));
  msg.addInteger(Tag::kDBLeague, scores::scorerOf(player).dbvalueKleague);
  for (const Scorer& scorer : live) scorer.write(msg.createChild(Tag::kDBUsers));
  if (bool fBad = world.takeSetting("next", "badfile"); fBad || days.first < dayLive) {
    msg.createChild(Tag::kDBURL)
        .addString(Tag::kDBURL, text("leaderboards/", key.dbvalueKleaderboard, '_', key.gameid, '_', days.first, '_',
                                     dayLive, fBad ? "_bad" : "", ".bin"));
  }
  player.push(msg);
}

void getLeaderboard(Call& call) {
  LeaderboardKey key = LeaderboardKey::read(call.request);
  if (key.valueTimespan < 0 || key.valueTimespan > 1) return call.refuse(Kserror::WrongTime);
  bool fLong = call.world.takeSetting("next", "long");
  call.ok().addBoolean(Tag::kDBLong, fLong);
  fLong ? (void)call.player.after(5000, &pushList, key) : pushList(call.player, key);
}

void resultFile(WebCall& call) {
  int32_t kind = 0, gameid = 0;
  scores::Days days{};
  std::sscanf(call.request.stPath.c_str(), "/dyn/leaderboards/%6d_%6d_%6d_%6d", &kind, &gameid, &days.first, &days.end);
  std::string bytes = leaderboard::writeResultFile(scores::of(call.world, kind, gameid, days));
  if (call.request.stPath.ends_with("_bad.bin")) bytes.pop_back();
  call.file(std::move(bytes));
}

// The classic board

constexpr std::pair<const Kleaderboard_Old*, const Kleaderboard*> kClassicKinds[] = {
    {&Kleaderboard_Old::Slots, &Kleaderboard::SlotMachine},
    {&Kleaderboard_Old::VideoPoker, &Kleaderboard::VideoPoker},
    {&Kleaderboard_Old::MultiplayerPoker, &Kleaderboard::MultiplayerPoker},
    {&Kleaderboard_Old::MultiplayerBlackjack, &Kleaderboard::MultiplayerBlackjack},
    {&Kleaderboard_Old::Bingo, &Kleaderboard::BingoGame},
    {&Kleaderboard_Old::Quimble, &Kleaderboard::Quimble},
    {&Kleaderboard_Old::Solitaire, &Kleaderboard::CardGame},
    {&Kleaderboard_Old::Zurozur, &Kleaderboard::BettingOnQuestions},
    {&Kleaderboard_Old::FerrowickPoker, &Kleaderboard::FerrowickPoker},
    {&Kleaderboard_Old::DailyFantasy, &Kleaderboard::DailyFantasy},
    {&Kleaderboard_Old::LiveBetting, &Kleaderboard::LiveBetting}};

void writeTopscore(World& world, const Scorer& scorer, MessageBody body) {
  Player* player = world.find(scorer.userid);
  body.addInteger(Tag::kDBUserId, scorer.userid);
  body.addString(Tag::kDBName, scorer.name);
  body.addBoolean(Tag::kDBOnline, player && fSeenOnline(*player));
  body.addString(Tag::kDBThumbnailURL, scorer.urlPlayer);
  body.addInteger(Tag::kDBImageVersion, scorer.versionImage);
  body.addString(Tag::kDBDescription, "");
  body.addLong(Tag::kDBValue, Long::fromNumber(scorer.score));
  body.addLong(Tag::kDBState, Long());
  body.addLong(Tag::kTagStats, Long());
}

void answerTopPlayers(Call& call, const Kleaderboard& kleaderboard, const app::Ktimespan& ktimespan) {
  scores::Days days = scores::daysOf(call.world, ktimespan.dbvalue(), 0);
  std::vector<Scorer> ranked = ranking(call.player, scores::of(call.world, kleaderboard.dbvalue(), 0, days),
                                       call.request.getChildByTag(Tag::kTagFilter).hasChildren(), false);
  placeAsSet(call.player, ranked);
  auto me = std::ranges::find(ranked, call.player.userid, &Scorer::userid);
  MessageBody result = call.ok().createChild(Tag::kTagResult);
  result.addInteger(Tag::kTagTotal, int32_t(ranked.size()));
  result.addInteger(Tag::kTagUser, me == ranked.end() ? INT32_MAX : int32_t(me - ranked.begin()));
  int64_t first = std::max(call.request.getInteger(Tag::kTagStart), 0);
  int64_t end = std::min(first + call.request.getInteger(Tag::kTagSize), int64_t(ranked.size()));
  for (int64_t place = first; place < end; ++place)
    writeTopscore(call.world, ranked[place], result.createChild(Tag::kTagPlayer));
}

void getTopPlayers(Call& call) {
  int32_t sortCode = call.request.getInteger(Tag::kTagSort);
  for (auto [kindOld, kleaderboard] : kClassicKinds) {
    if (sortCode == kindOld->sortCode(true)) return answerTopPlayers(call, *kleaderboard, app::Ktimespan::CalendarDay);
    if (sortCode == kindOld->sortCode(false))
      return answerTopPlayers(call, *kleaderboard, app::Ktimespan::CalendarWeek);
  }
  call.refuse(Kserror::WrongType);
}

const Feature feature{
    info(MsgTag::kTagMessageLeaderboard, &getLeaderboard),
    servlet("/dyn/leaderboards/*.bin", &resultFile),
    info(MsgTag::kTagMessageGetTopPlayers, &getTopPlayers),
    setting("rank", "NUMBER", "the player's place on every leaderboard"),
    setting("next", "long|badfile", "the next leaderboard takes five seconds, or has a file that is cut off"),
};

}  // namespace leaderboards_cpp
}  // namespace standin
