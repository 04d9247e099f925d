/*
 * Loads ranked lists of players and keeps them for reuse. `getLeaderboard` returns a list at once,
 * which stays empty while it loads. The answer to the request only tells whether it was accepted;
 * the players come in a push, which may name result files with further scores. When the last file
 * is in, the list sorts its players, cuts them to the places shown and publishes the rows, and
 * `endLoad` announces the end through `fDataLoaded`. One list at a time is current, and only that
 * one may change the state that the cache shows.
 */
#include "features/leaderboard/server/CacheLeaderboard.h"

#include <algorithm>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/debugging/Output.h"
#include "features/leaderboard/model/Ranking.h"
#include "platform/clock/Clock.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/readChildren.h"
#include "services/game_context/URLs.h"
#include "services/loading/Asset.h"
#include "services/loading/Kfiletype.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloader.h"
#include "services/loading/Qloadmgr.h"

namespace leaderboard {
namespace cacheLeaderboard_cpp {

// The first is how long a published list is reused, the second how long a load may take before it
// ends with an error.
constexpr int32_t kDtickFresh = 60'000, kDtickPatience = 30'000;

const Kleague* kleagueOf(int32_t dbvalue) {
  for (const Kleague& kleague : Kleague::rows()) {
    if (kleague.dbvalue() == dbvalue) return kleague;
  }
  // An unlisted number gives `Unknown`, not null: null stands for a list without a push and for a
  // failed push.
  return Kleague::Unknown;
}

std::string urlOfResultFile(std::string_view stPath) {
  constexpr std::string_view kShared = "/shared";
  std::string url = URLs::urlCdnDynamicPersonal();
  // Only the first occurrence is cut: `x/shared/y` with the path `/r.bin` gives `x/y/r.bin`.
  if (std::size_t ishared = url.find(kShared); ishared != url.npos) url.erase(ishared, kShared.size());
  return url.append(stPath);
}

}  // namespace cacheLeaderboard_cpp

struct SretvalGetLeaderboard : Sretval {
  Kserror kserror = msgbody.getKserror();
  bool fLongRequest = fSuccess(kserror) && msgbody.getBoolean(Tag::kDBLong);
};
struct SreqGetLeaderboard : SreqInfo<MsgTag::kTagMessageLeaderboard, SretvalGetLeaderboard> {
  explicit SreqGetLeaderboard(const LeaderboardKey& key) { key.write(msg); }
};

struct ServerpushLeaderboardNotification : Serverpush<MsgTag::kTagMessageLeaderboardNotification> {
  static std::string readPath(const MessageBody& details) { return details.getString(Tag::kDBURL); }

  // Members are initialized in the order of their declaration, and `kleague` reads `kserror`, so
  // this has to stay above it.
  Kserror kserror = msgbody.getKserror();
  LeaderboardKey key = LeaderboardKey::read(msgbody);
  const Kleague* kleague =
      fSuccess(kserror) ? cacheLeaderboard_cpp::kleagueOf(msgbody.getInteger(Tag::kDBLeague)) : nullptr;
  std::vector<Scorer> rgscorer = readChildren(msgbody, Tag::kDBUsers, &Scorer::read);
  std::vector<std::string> rgstPath = readChildren(msgbody, Tag::kDBURL, &readPath);
};

// One list, which gathers its players.
class CacheLeaderboard::List : public MvectorGameplayer {
 public:
  List(const LeaderboardKey& key, int32_t cneighbour) : MvectorGameplayer(true), key(key), m_cneighbour(cneighbour) {}

  const LeaderboardKey key;
  std::set<int32_t> useridsFriends;
  // Whether the server has been asked for the list. A list of friends is only requested when the friends are known.
  bool fAwaitsPush = false;
  // Null until a push has come.
  const Kleague* kleague = nullptr;

  bool fExpired() const {
    // A list that never published counts as expired, so one that failed or was cancelled is asked
    // for again. An age of exactly 60,000 ticks is still fresh.
    return !m_tickPublished || platform::tick() - *m_tickPublished > cacheLeaderboard_cpp::kDtickFresh;
  }

  void gather(const ServerpushLeaderboardNotification& serverpush) {
    // `fPasses` compares with this league, so it must be set before the loop.
    kleague = serverpush.kleague;
    for (const Scorer& scorer : serverpush.rgscorer) {
      if (!fPasses(scorer)) continue;
      m_mp_userid_iscorerNotified.emplace(scorer.userid, m_rgscorer.size());
      m_rgscorer.push_back(scorer);
    }
    // Set before any load starts, since `onFile` counts down from it.
    m_cfileAwaited = serverpush.rgstPath.size();
    if (m_cfileAwaited == 0) return publish();
    for (const std::string& stPath : serverpush.rgstPath) {
      std::string url = cacheLeaderboard_cpp::urlOfResultFile(stPath);
      m_rgqloader.push_back(Qloadmgr::addFile(url, {this, &List::onFile, url},
                                              {.kloadfail = Kloadfail::Silent, .kfiletype = Kfiletype::Binary}));
    }
  }

  void cancelLoads() {
    for (Qloader* qloader : std::exchange(m_rgqloader, {})) qloader->cancel();
  }

 private:
  // A list that is no longer current can still be filled by its push, and may be found fresh
  // later. Meanwhile it must leave the cache's state alone.
  bool fCurrent() const { return CacheLeaderboard::instance()->m_listCurrent == this; }

  bool fPasses(const Scorer& scorer) const {
    // The signed-in player passes either filter, since `publish` arranges the rows around him.
    if (scorer.userid == Pcache::useridMe()) return true;
    if (key.kfilter == KfilterPlayer::FriendsOnly) return useridsFriends.contains(scorer.userid);
    return cacheLeaderboard_cpp::kleagueOf(scorer.dbvalueKleague) == kleague;
  }

  void onFile(const std::string& url, const Asset& asset) {
    --m_cfileAwaited;
    if (!asset) {
      Output::debug(this, "File not found: ", url);
      // With two files, the whole load fails if the first to end has failed. If that one was read
      // and the other then fails, the players gathered so far are published.
      if (m_cfileAwaited > 0) {
        fail();
      } else {
        // A result file that fails last counts as empty. The list is shown, but not cached.
        publish();
        // Has to follow `publish`, which sets the tick.
        m_tickPublished.reset();
      }
      return Output::debug(this, "Had Qloader error for: ", url);
    }
    try {
      for (const Scorer& scorer : readResultFile(asset)) addFromFile(scorer);
    } catch (const Error& error) {
      Output::debug(this, error.what());
      return fail();
    }
    if (m_cfileAwaited == 0) publish();
  }

  void addFromFile(const Scorer& scorer) {
    if (auto found = m_mp_userid_iscorerNotified.find(scorer.userid); found != m_mp_userid_iscorerNotified.end()) {
      // The scores add up: 500 in the push and 1,200 in the file make 1,700. The name and picture
      // from the push are kept.
      m_rgscorer[found->second].score += scorer.score;
    } else if (fPasses(scorer)) {
      m_rgscorer.push_back(scorer);
    }
  }

  void fail() {
    cancelLoads();
    if (fCurrent()) CacheLeaderboard::instance()->endLoad(true);
  }

  void publish() {
    if (fCurrent()) CacheLeaderboard::instance()->kstateLeaderboard_(KstateLeaderboardLoading::Parsing);
    std::vector<Scorer> ranking = std::exchange(m_rgscorer, {});
    m_mp_userid_iscorerNotified.clear();
    m_rgqloader.clear();
    sortByScore(ranking);
    auto me = std::ranges::find(ranking, Pcache::useridMe(), &Scorer::userid);
    // If he isn't in the list, place 0 makes the board show the top.
    auto cplayer = int32_t(ranking.size()), placeMe = me == ranking.end() ? 0 : int32_t(me - ranking.begin());

    std::vector<Ref<Gameplayer>> rows;
    // For friends, `cplayer` neighbours make the window cover the whole list. With 5 players the
    // middle is 8 and the window begins at 3, right after the first three.
    for (int32_t place : placesShown(cplayer, placeMe, key.kfilter == KfilterPlayer::Global ? m_cneighbour : cplayer)) {
      const Scorer& scorer = ranking[place];
      rows.push_back(make<Gameplayer>(scorer.userid, scorer.name, scorer.urlPlayer, scorer.versionImage,
                                      cacheLeaderboard_cpp::kleagueOf(scorer.dbvalueKleague), false, Kcurrency::Coin));
      rows.back()->score(scorer.score);
      rows.back()->index(place);
    }
    m_tickPublished = platform::tick();
    // The rows are put in before `endLoad`, so that whoever reacts to `fDataLoaded` finds the list
    // filled.
    replaceAll(rows);
    if (fCurrent()) CacheLeaderboard::instance()->endLoad(false);
  }

  const int32_t m_cneighbour;
  std::optional<int32_t> m_tickPublished;
  std::vector<Scorer> m_rgscorer;
  std::map<int32_t, std::size_t> m_mp_userid_iscorerNotified;
  std::vector<Ref<Qloader>> m_rgqloader;
  std::size_t m_cfileAwaited = 0;
};

CacheLeaderboard::CacheLeaderboard() {
  subscribeServerpush<ServerpushLeaderboardNotification>({this, &CacheLeaderboard::onNotification});
}

void CacheLeaderboard::onDispose() {
  for (auto& [key, list] : m_mp_key_list) list->cancelLoads();
  Cache::onDispose();
  BroadcastBase::onDispose();
}

MvectorGameplayer_RO* CacheLeaderboard::getLeaderboard(Autocleaner* owner, const LeaderboardKey& key,
                                                       int32_t cneighbour, const Answered& functionAnswered) {
  kleagueCurrentNotification_(nullptr);
  // `fDataLoaded` falls to false here even if the list is fresh, so that setting it again is a
  // change.
  supersede();
  Ref<List>& list = m_mp_key_list[{key, cneighbour}];
  // In this case nothing is sent, and `functionAnswered` isn't called.
  if (list && !list->fExpired()) {
    m_listCurrent = list;
    fDataLoaded_(true);
    kleagueCurrentNotification_(list->kleague);
    return list;
  }

  if (list) list->cancelLoads();
  // A new object replaces the expired one, so callers must subscribe to the list returned and not
  // rely on an earlier one.
  m_listCurrent = list = make<List>(key, cneighbour);
  m_reply = make<CancellableCallback<Kserror, bool>>(owner, functionAnswered);
  kstateLeaderboard_(KstateLeaderboardLoading::GameserverRequest);
  m_timerPatience.start(cacheLeaderboard_cpp::kDtickPatience, {this, &CacheLeaderboard::endLoad, true});
  if (key.kfilter == KfilterPlayer::Global) {
    ask();
  } else {
    m_outstanding =
        CacheFriends::instance()->getFriends(this, Pcache::useridMe(), false, {this, &CacheLeaderboard::onFriends});
  }
  return list;
}

void CacheLeaderboard::supersede() {
  cancelAndClear(m_outstanding);
  cancelAndClear(m_reply);
  if (m_listCurrent) m_listCurrent->cancelLoads();
  m_timerPatience.cancel();
  m_fHadError = false;
  fDataLoaded_(false);
}

void CacheLeaderboard::onFriends(MvectorPlayer_RO* rgplayer) {
  if (!fListLoaded(rgplayer)) return endLoad(true);
  // The ids must be there before the request goes out, since the push is filtered by them.
  for (Player* player : *rgplayer) m_listCurrent->useridsFriends.insert(player->userid());
  ask();
}

// A missing answer is ignored, since the list may come as a push all the same.
void CacheLeaderboard::ask() {
  m_listCurrent->fAwaitsPush = true;
  m_outstanding =
      SreqGetLeaderboard(m_listCurrent->key).send(this, {this, &CacheLeaderboard::onAnswer}, Sreq::kIgnoreNoAnswer);
}

void CacheLeaderboard::onAnswer(const SretvalGetLeaderboard& sretval) {
  // The reply comes first, so that the model has the server's error before `endLoad` makes it look
  // for one. Success doesn't end the load, which goes on until the push has been dealt with.
  m_reply->doCallback(sretval.kserror, sretval.fLongRequest);
  if (!fSuccess(sretval.kserror)) endLoad(true);
}

void CacheLeaderboard::onNotification(const ServerpushLeaderboardNotification& serverpush) {
  if (!fSuccess(serverpush.kserror)) {
    Assert::check(false, "Error getting leaderboard");
    if (m_listCurrent && m_listCurrent->key == serverpush.key && !fDataLoaded()) endLoad(true);
    return;
  }
  bool fAskedFor = false;
  for (auto [key, list] : m_mp_key_list) {
    if (list->key != serverpush.key) continue;
    fAskedFor = true;
    // One key can belong to several lists that differ in `cneighbour`, and the push serves each
    // that waits. Clearing the flag makes a repeated push do nothing, where it would otherwise
    // gather the same players again.
    if (!std::exchange(list->fAwaitsPush, false)) continue;
    if (list == m_listCurrent) {
      // Set before `gather`, which publishes at once if there are no files, and moves on to
      // `Parsing`.
      kstateLeaderboard_(KstateLeaderboardLoading::CacheRequest);
      kleagueCurrentNotification_(serverpush.kleague);
    }
    list->gather(serverpush);
  }
  Assert::check(fAskedFor, "Shouldn't be possible for cached Mvector to be null");
}

void CacheLeaderboard::endLoad(bool fError) {
  m_timerPatience.cancel();
  // Must be set before `fDataLoaded_`, since `MavLeaderboard::onDataLoaded` reads it.
  m_fHadError = fError;
  fDataLoaded_(true);
}

}  // namespace leaderboard
