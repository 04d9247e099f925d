/*
 * Loads the achievements, keeps them sorted, and marks them completed, either from the loaded
 * answer or when the server pushes a quest event. Callers get the list through a reply of their
 * own, while the request belongs to the cache, so an answer is stored even if the caller has
 * ended. Separately, a switch decides whether the coins of a pushed reward are added to the
 * player's balance here.
 */
#include "server/server_objects/achievements/CacheAchievement.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/readChildren.h"

namespace server {

// The initializer of `rgachievement` runs before the constructor's body, so the body finds the
// list filled and only has to link and mark its objects.
struct SretvalGetAchievements : Sretval {
  explicit SretvalGetAchievements(const Sretval& sretval) : Sretval(sretval) {
    std::map<int32_t, Achievement*> mp_id_achievement;
    for (Achievement* achievement : rgachievement) mp_id_achievement[achievement->achievementid] = achievement;
    for (Achievement* achievement : rgachievement) {
      // An id that isn't in this answer gives null here, which means that nothing locks the
      // achievement. Linking needs the complete map, hence the separate loop before it.
      achievement->m_achievementLockedBy = mp_id_achievement[achievement->m_achievementidLockedBy];
    }
    for (const MessageBody& done : msgbody.getChildren(Tag::kDBDone)) {
      // Completion is only ever set, never taken back. Ids that aren't in the list are skipped.
      if (Achievement* achievement = mp_id_achievement[done.getInteger(Tag::kDBID)]) achievement->fCompleted_(true);
    }
  }
  std::vector<Ref<Achievement>> rgachievement = readChildren(msgbody, Tag::kDBQuests, &Achievement::fromMessage);
};
struct SreqGetAchievements : SreqInfo<MsgTag::kTagMessageGetAchievements, SretvalGetAchievements> {
  SreqGetAchievements() { msg.addInteger(Tag::kTagAction, 1); }
};

// The reward is a text like "title-end(qy.title.rich) reward-end(coins,500)".
ServerpushQuestEvent::ServerpushQuestEvent(const IServerpush& serverpush)
    : Serverpush(serverpush),
      name(msgbody.getString(Tag::kTagName)),
      achievementid(msgbody.getInteger(Tag::kTagID)),
      gameid(msgbody.getInteger(Tag::kDBGameID)) {
  // Each separator starts a new token, so two in a row leave an empty one. The example gives
  // "title-end", "qy.title.rich", "", "reward-end", "coins", "500", "".
  std::vector<std::string> rgtoken(1);
  for (char character : msgbody.getString(Tag::kTagReward)) {
    bool fSeparator = std::string_view(" \t\r\n(),").find(character) != std::string_view::npos;
    fSeparator ? (void)rgtoken.emplace_back() : rgtoken.back().push_back(character);
  }
  // The bound keeps two tokens available after `i`. Writing it as a sum avoids the wrap-around
  // that `size() - 2` would have with a single token.
  for (std::size_t i = 0; i + 2 < rgtoken.size(); ++i) {
    if (rgtoken[i] == "title-end") stAchievementTitle = LS(rgtoken[i + 1]);
    if (rgtoken[i] != "reward-end" || rgtoken[i + 1] != "coins") continue;
    double coin = HelperNumber::parse(rgtoken[i + 2]);
    // Text that doesn't parse to a finite number counts as no reward. If there are several coin
    // rewards, the last one stands.
    coinReward = std::isfinite(coin) ? coin : 0;
  }
}

CacheAchievement::CacheAchievement() {
  subscribeServerpush<ServerpushQuestEvent>({this, &CacheAchievement::onQuestEvent});
}

Ref<Cancellable> CacheAchievement::getAchievements(Autocleaner* autocleaner,
                                                   const Callback<void(const Achievements&)>& functionComplete,
                                                   bool fForceLatestFromServer) {
  auto reply = make<Reply>(autocleaner, functionComplete);
  if (m_fLoaded && !fForceLatestFromServer) {
    reply->doCallbackNextFrame(m_rgachievement);
  } else {
    SreqGetAchievements().send(this, {this, &CacheAchievement::onAchievements, reply},
                               {reply.get(), &Reply::doCallback, m_rgachievement});
  }
  return reply;
}

void CacheAchievement::onAchievements(Reply* reply, const SretvalGetAchievements& sretval) {
  // A refusal leaves both the list and `m_fLoaded` alone. The caller still gets the old list, and
  // if nothing was ever loaded, the next call asks the server again.
  if (!fRefused(sretval.msgbody)) {
    m_fLoaded = true;
    m_rgachievement = sretval.rgachievement;
    std::sort(m_rgachievement.begin(), m_rgachievement.end(), [](const auto& a, const auto& b) {
      // Sorted by game, then by id: game 2 with id 9 comes before game 3 with id 1.
      return std::tie(a->gameid, a->achievementid) < std::tie(b->gameid, b->achievementid);
    });
  }
  reply->doCallback(m_rgachievement);
}

// Start and stop must alternate, as the switch is a plain flag and doesn't count its users.
void CacheAchievement::startDefaultAchievementHandler() {
  Assert::check(!m_fDefaultAchievementHandlerActive, "Why is this being called twice?");
  m_fDefaultAchievementHandlerActive = true;
}

void CacheAchievement::stopDefaultAchievementHandler() {
  Assert::check(m_fDefaultAchievementHandlerActive, "Why is this being called when we haven't been started?");
  m_fDefaultAchievementHandlerActive = false;
}

void CacheAchievement::onQuestEvent(const ServerpushQuestEvent& serverpush) {
  // Only achievements in the loaded list can be marked; before the first load this does nothing.
  for (Achievement* achievement : m_rgachievement) {
    if (achievement->achievementid == serverpush.achievementid) achievement->fCompleted_(true);
  }
  // The coins don't depend on whether the achievement was found above. While the switch is off,
  // the balance isn't touched here.
  if (m_fDefaultAchievementHandlerActive && serverpush.coinReward) {
    Pcache::playerMe()->adjustCoinBalance("Achievement Reward Hidden Handler", serverpush.coinReward);
  }
}

}  // namespace server
