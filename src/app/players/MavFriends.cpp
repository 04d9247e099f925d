/*
 * Keeps a sorted list of friends in step with CacheFriends. The constructor starts the cache,
 * onCacheReady() shows the signed-in player's online friends and permits loading, and takeAll()
 * switches to the complete list once it arrives. Every change of content or order ends in show(),
 * which refills m_rgplayerSorted, and the models follow that vector through sync.
 */
#include "app/players/MavFriends.h"

#include <algorithm>

#include "base/Error.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

MavFriends::MavFriends(Autocleaner* autocleanerParent, int32_t userid, bool fTrackFriendOnlineNotifications,
                       const CreateMavPlayer& functionCreateMavPlayer)
    : Mav(autocleanerParent), m_userid(userid), m_fTrackFriendOnlineNotifications(fTrackFriendOnlineNotifications) {
  m_rgmavPlayer->fDisposeElementsOnRemoval = true;
  m_rgmavPlayer->sync<Player>(this, m_rgplayerSorted, functionCreateMavPlayer);
  m_cancellableInit = CacheFriends::instance()->initOnlineFriendsAndGrouping({this, &MavFriends::onCacheReady});
  if (Chatman::instance()) Chatman::instance()->initGroupChat();
  subscribe(this, prop_ksort, {this, &MavFriends::sort});
}

void MavFriends::onDispose() {
  // Without this, onCacheReady() could still be called on a disposed list.
  m_cancellableInit->cancel();
  m_rgmavPlayer->dispose();
  Mav::onDispose();
}

void MavFriends::onCacheReady() {
  CacheFriends* cache = CacheFriends::instance();
  bool fMine = m_userid == Pcache::useridMe();
  if (fMine) {
    show(cache->rgplayerFriendOnline()->vectorClone());
    cplayerOnline_(m_rgplayerSorted->length());
    subscribeVectorDetailed(cache->rgplayerFriendOnline(), {this, &MavFriends::onOnlineChanged});
  }
  fReadyToLoadAllFriends_(true);
  // The complete list may also arrive without this object's command, and is then taken just the
  // same.
  if (fMine) subscribe(cache, cache->prop_rgplayerFriendAll, {this, &MavFriends::onMineLoaded}, true);
}

void MavFriends::onOnlineChanged(MvectorPlayer_RO* rgplayerOnline, const MvectorList<Player>& added,
                                 const MvectorList<Player>&, Kvecchange) {
  cplayerOnline_(rgplayerOnline->length());
  // A friend who goes offline stays in the list, and only moves in its order.
  std::vector<Ref<Player>> rgplayer = m_rgplayerSorted->vectorClone();
  for (Player* player : added) {
    if (m_fTrackFriendOnlineNotifications) m_rgplayerNeedToShowOnlineStatus->push(player);
    // Once all are loaded, the complete list decides who belongs. Before that, the check keeps a
    // friend who went offline and returned from appearing twice.
    if (!fAllFriendsLoaded() && !m_rgplayerSorted->fContains(player)) rgplayer.push_back(player);
  }
  show(std::move(rgplayer));
}

void MavFriends::command_loadAllFriends() {
  if (!fReadyToLoadAllFriends()) throw Error("Must wait for CacheFriends.init to be finished");
  if (fAllFriendsLoaded()) return;
  fLoadingAllFriendsInProcess_(true);
  CacheFriends::instance()->getFriends(this, m_userid, false, {this, &MavFriends::takeAll});
}

void MavFriends::command_clearOnlineStatusNotification() {
  m_rgplayerNeedToShowOnlineStatus->removeAll();
}

void MavFriends::onMineLoaded() {
  if (MvectorPlayer_RO* rgplayer = CacheFriends::instance()->rgplayerFriendAll()) takeAll(rgplayer);
}

void MavFriends::takeAll(MvectorPlayer_RO* rgplayerAll) {
  // Holds back property events until flags and list agree.
  pausePropertyDispatch();
  fLoadingAllFriendsInProcess_(false);
  // The signed-in player's list can arrive twice, from getFriends() and from onMineLoaded(); only
  // the first is subscribed to. A list that failed to load leaves fAllFriendsLoaded false, so the
  // command can run again.
  if (!m_rgplayerAll && fListLoaded(rgplayerAll)) {
    m_rgplayerAll = rgplayerAll;
    fAllFriendsLoaded_(true);
    subscribeVector(rgplayerAll, {this, &MavFriends::onRgplayerFriendAllChanged}, true);
  }
  resumePropertyDispatch();
}

void MavFriends::onRgplayerFriendAllChanged() {
  show(m_rgplayerAll->vectorClone());
}

void MavFriends::show(std::vector<Ref<Player>> rgplayer) {
  // Stable, so friends who compare equal keep their previous order.
  std::stable_sort(rgplayer.begin(), rgplayer.end(),
                   [&](Player* a, Player* b) { return ksort()->functionCompare(a, b) < 0; });
  m_rgplayerSorted->replaceAll(rgplayer, true);
}

}  // namespace app
