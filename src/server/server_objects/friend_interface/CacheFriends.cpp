#include "server/server_objects/friend_interface/CacheFriends.h"

#include <algorithm>

#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/friend_interface/ServerpushOnOffline.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Systeminfo.h"

namespace server {

void CacheFriends::onDispose() {
  if (m_delayerPoll) m_delayerPoll->cancel();
  Cache::onDispose();
  BroadcastBase::onDispose();
}

Ref<Cancellable> CacheFriends::initOnlineFriendsAndGrouping(const Callback<void()>& functionComplete) {
  auto reply = make<CancellableCallback<>>(this, functionComplete);
  if (std::exchange(m_fInit, true)) {
    reply->doCallbackNextFrame();
    return reply;
  }
  // This cache receives the pushes about new friends.
  CacheRelation::instance();
  subscribeServerpush<ServerpushOnOffline>({this, &CacheFriends::onOnOffline});
  subscribeServerpush<ServerpushGroup>({this, &CacheFriends::onGroup});
  subscribeServerpush<ServerpushDropFriend>({this, &CacheFriends::onDropped});
  SreqFriends(Pcache::useridMe(), true)
      .send(this, {this, &CacheFriends::onOnlineFriends, reply}, {this, &CacheFriends::onInitialized, reply});
  return reply;
}

void CacheFriends::onOnlineFriends(CancellableCallback<>* reply, const SretvalFriends& sretval) {
  m_rgplayerFriendOnline->pauseDispatch();
  for (Player* player : sretval.readFriends()) follow(player);
  m_rgplayerFriendOnline->resumeDispatch();
  onInitialized(reply);
}

void CacheFriends::onInitialized(CancellableCallback<>* reply) {
  pollLater();
  reply->doCallback();
}

Ref<Cancellable> CacheFriends::getFriends(Autocleaner* autocleaner, int32_t userid, bool fForceLatestFromServer,
                                          const Callback<void(MvectorPlayer_RO*)>& functionCallback) {
  auto reply = make<Reply>(autocleaner, functionCallback);
  Ref<ServerList<Player>> rgplayer = m_mp_userid_rgplayer.getValue(userid);
  if (!rgplayer) m_mp_userid_rgplayer.setValue(userid, rgplayer = make<ServerList<Player>>());
  if (rgplayer->fLoaded() && !fForceLatestFromServer) {
    reply->doCallbackNextFrame(rgplayer);
  } else {
    SreqFriends(userid, false)
        .send(this, {this, &CacheFriends::onFriends, rgplayer, userid, reply},
              {reply.get(), &Reply::doCallback, rgplayer});
  }
  return reply;
}

void CacheFriends::onFriends(ServerList<Player>* rgplayer, int32_t userid, Reply* reply,
                             const SretvalFriends& sretval) {
  if (!fSuccess(sretval.kserror)) return reply->doCallback(rgplayer);
  m_rgplayerFriendOnline->pauseDispatch();
  std::vector<Ref<Player>> rgplayerFriend = sretval.readFriends();
  rgplayer->load(rgplayerFriend);
  if (userid == Pcache::useridMe()) {
    m_rgplayerMine = rgplayer;
    rgplayerFriendAll_(rgplayer);
    for (Player* player : rgplayerFriend) follow(player);
  }
  m_rgplayerFriendOnline->resumeDispatch();
  reply->doCallback(rgplayer);
}

void CacheFriends::removeFriend(Player* player) {
  SreqDropFriend(player->userid()).send();
  forgetFriend(player);
}

void CacheFriends::onDropped(const ServerpushDropFriend& serverpush) {
  Pcache::getPlayer(this, serverpush.userid, {this, &CacheFriends::forgetFriend});
}

void CacheFriends::forgetFriend(Player* player) {
  if (!player) return;
  Ref<Player> alive = player;
  CacheRelation::instance()->notifyRemoveFriend(player->userid());
  unsubscribeBroadcast(player);
  std::erase(m_rgplayerFollowed, alive);
  if (m_rgplayerMine) m_rgplayerMine->remove(player);
  m_rgplayerFriendOnline->remove(player);
}

void CacheFriends::notifyNewFriend(int32_t userid) {
  CacheRelation::instance()->notifyNewFriend(userid);
  // The record is loaded again, since strangers come and go unnoticed. If that fails, an older one will do.
  auto take = [](CacheFriends* cache, int32_t userid, PlayerFull* player) {
    if (player) return cache->onNewFriend(player);
    Pcache::getPlayerFull(cache, userid, {cache, &CacheFriends::onNewFriend});
  };
  Pcache::getPlayerFull(this, userid, {this, take, userid}, true);
}

void CacheFriends::onNewFriend(PlayerFull* player) {
  if (!player) return;
  follow(player);
  if (m_rgplayerMine) m_rgplayerMine->unshift(player);
}

void CacheFriends::follow(Player* player) {
  if (std::count(m_rgplayerFollowed.begin(), m_rgplayerFollowed.end(), player)) return;
  m_rgplayerFollowed.push_back(player);
  subscribe(player, player->prop_fOnline, {this, &CacheFriends::onOnlineChanged, player}, true);
}

void CacheFriends::onOnlineChanged(Player* player) {
  if (player->fOnline()) {
    m_rgplayerFriendOnline->push(player);
  } else {
    m_rgplayerFriendOnline->remove(player);
  }
}

void CacheFriends::onOnOffline(const ServerpushOnOffline& serverpush) {
  auto apply = [](CacheFriends*, bool fOnline, Player* player) {
    if (player) Pcache::setOnlineStatus(player, fOnline);
  };
  Pcache::getPlayer(this, serverpush.userid, {this, apply, serverpush.fOnline});
}

void CacheFriends::onGroup(const ServerpushGroup& serverpush) {
  // A later push may be complete first, since strangers take longer to load. Then the older one is ignored.
  auto apply = [](CacheFriends* cache, int32_t ipush, const std::vector<Ref<Player>>& rgplayer) {
    if (ipush == cache->m_cgroupPush) cache->onGroupChange(rgplayer);
  };
  Pcache::getPlayers(this, serverpush.rguserid, {this, apply, ++m_cgroupPush});
}

void CacheFriends::onGroupChange(const std::vector<Ref<Player>>& rgplayer) {
  std::vector<Ref<Player>> rgplayerGrouped = rgplayer;
  std::erase(rgplayerGrouped, nullptr);
  if (rgplayerGrouped.size() == 1 && rgplayerGrouped[0] == Pcache::playerMe()) rgplayerGrouped.clear();
  m_rgplayerGrouped->replaceAll(rgplayerGrouped, true);
}

void CacheFriends::pollLater() {
  m_delayerPoll = Delayer::call(dtickPollOnlineStatus, {this, &CacheFriends::pollOnlineStatus});
}

void CacheFriends::pollOnlineStatus() {
  // Loading the whole list tells who is online, too.
  if (!m_rgplayerMine) return (void)getFriends(this, Pcache::useridMe(), false, {this, &CacheFriends::pollLater});

  std::vector<Ref<Player>> rgplayer;
  std::vector<int32_t> rguserid;
  double time = Systeminfo::instance()->timeCurrent();
  for (Player* player : *m_rgplayerMine) {
    const std::optional<Date>& date = static_cast<PlayerFriend*>(player)->dateLastLoggedOff();
    if (date && time - date->milliseconds >= dtickFriendPollingThreshold) continue;
    rgplayer.push_back(player);
    rguserid.push_back(player->userid());
  }
  if (rguserid.empty()) return pollLater();
  SreqCheckOnlineStatus(rguserid).send(this, {this, &CacheFriends::onPolled, rgplayer},
                                       {this, &CacheFriends::pollLater});
}

void CacheFriends::onPolled(const std::vector<Ref<Player>>& rgplayer, const SretvalCheckOnlineStatus& sretval) {
  pollLater();
  if (!fSuccess(sretval.kserror)) return;
  m_rgplayerFriendOnline->pauseDispatch();
  for (Player* player : rgplayer) Pcache::setOnlineStatus(player, sretval.fOnline(player->userid()));
  m_rgplayerFriendOnline->resumeDispatch();
}

}  // namespace server
