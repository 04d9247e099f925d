/*
 * Loads lists of game ids from the server and serves later callers from the held copy, unless they
 * force a new request. The answer's constructor parses the message into `games`, `onAnswer` copies
 * that into the cache after a success, and `handOver` passes on whatever the cache then holds.
 * After a failure the caller therefore gets the earlier lists, if there are such. Callers that ask
 * before the first answer has come each send their own request.
 */
#include "server/server_objects/recommended_games/CacheRecommendedGames.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

struct SretvalRecommendedGames : Sretval {
  // The servers' ratings are ranks: the lowest is the best.
  using Ratings = std::multimap<Long, int32_t>;

  explicit SretvalRecommendedGames(const Sretval& sretval) : Sretval(sretval) {
    for (const MessageBody& child : msgbody.getChildren(Tag::kDBRecentlyPlayed)) {
      games.rggameidRecent.push_back(child.getInteger(Tag::kDBGameID));
    }
    for (const MessageBody& child : msgbody.getChildren(Tag::kDBRecommendations)) readRecommendations(child);
  }

  void readRecommendations(const MessageBody& body) {
    for (const MessageBody& child : body.getChildren(Tag::kDBNew)) {
      games.rggameidFeatured.push_back(child.getInteger(Tag::kDBGameID));
    }
    Ratings popular;
    for (const MessageBody& child : body.getChildren(Tag::kDBTotalPopularity)) {
      popular.emplace(child.getLong(Tag::kDBRating), child.getInteger(Tag::kDBGameID));
    }
    games.rggameidPopular = inOrder(popular);
    std::map<int32_t, Ratings> mp_gameid_ratings;
    for (const MessageBody& child : body.getChildren(Tag::kDBGameRecommendationEntries)) {
      mp_gameid_ratings[child.getInteger(Tag::kDBPlayingGame)].emplace(child.getLong(Tag::kDBRating),
                                                                       child.getInteger(Tag::kDBRecommendedGame));
    }
    for (const auto& [gameid, ratings] : mp_gameid_ratings)
      games.mp_gameid_rggameidRecommended[gameid] = inOrder(ratings);
  }

  // The multimap already runs from the lowest rating up, and equal ratings stay in order of
  // arrival: game 7 rated 3, game 8 rated 1 and game 9 rated 3 give 8, 7, 9.
  static std::vector<int32_t> inOrder(const Ratings& ratings) {
    std::vector<int32_t> rggameid;
    for (const auto& [rating, gameid] : ratings) rggameid.push_back(gameid);
    return rggameid;
  }

  // Both members are initialised before the constructor's body runs, though they are declared
  // below it, so the body can fill `games`.
  Kserror kserror = msgbody.getKserror();
  RecommendedGames games;
};
struct SreqRecommendedGames : SreqInfo<MsgTag::kTagMessageRecommendedGames, SretvalRecommendedGames> {};

Ref<Cancellable> CacheRecommendedGames::getRecommendedGames(
    Autocleaner* autocleaner, bool fForceServerUpdate,
    const Callback<void(const RecommendedGames&)>& functionCallback) {
  CacheRecommendedGames* cache = instance();
  auto reply = make<Reply>(autocleaner, functionCallback);
  Callback<void()> handOver{cache, &CacheRecommendedGames::handOver, reply};
  if (cache->m_fLoaded && !fForceServerUpdate) {
    // Waiting a frame lets the caller receive its `Cancellable` before the callback runs, as it
    // does with a request.
    Delayer::nextFrame(handOver);
  } else {
    SreqRecommendedGames().send(cache, {cache, &CacheRecommendedGames::onAnswer, reply}, handOver);
  }
  return reply;
}

void CacheRecommendedGames::onAnswer(Reply* reply, const SretvalRecommendedGames& sretval) {
  if (fSuccess(sretval.kserror)) {
    m_games = sretval.games;
    m_fLoaded = true;
  }
  handOver(reply);
  if (!fSuccess(sretval.kserror)) {
    Output::error(this, "Unexpected response from SretvalRecommendedGames.  kserror: ", getCode(sretval.kserror));
  }
}

void CacheRecommendedGames::addRecentlyPlayedGame(int32_t gameid) {
  std::vector<int32_t>& rggameid = instance()->m_games.rggameidRecent;
  // Erasing first keeps the ids unique: playing 8 turns 5, 8, 3 into 8, 5, 3. The next successful
  // load replaces this list with the server's.
  std::erase(rggameid, gameid);
  rggameid.insert(rggameid.begin(), gameid);
}

}  // namespace server
