#pragma once

#include "core/data_structures/DictionaryWeakValues.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

struct ServerpushDropFriend;
struct ServerpushGroup;
struct ServerpushOnOffline;
struct SretvalCheckOnlineStatus;
struct SretvalFriends;

// The signed-in player's friends, those of them who are online, and his group; also other players' friends, which are
// cached while somebody holds the list. Pushes tell who is online, and the server is also asked once a minute in case
// one was lost.
class CacheFriends : public Cache<CacheFriends>, public BroadcastBase {
 public:
  static constexpr int32_t dtickPollOnlineStatus = 60'000;
  // The server isn't asked about friends who have been away for longer (two weeks).
  static constexpr int32_t dtickFriendPollingThreshold = 1'209'600'000;

  // Null until the list is loaded. The newest friends come first.
  PROPERTY(MvectorPlayer_RO*, rgplayerFriendAll)
  MvectorPlayer_RO* rgplayerFriendOnline() const { return m_rgplayerFriendOnline; }
  // The players in the signed-in player's group, himself included; empty when he is alone.
  MvectorPlayer_RO* rgplayerGrouped() const { return m_rgplayerGrouped; }

  // The first call loads the lists and starts to follow them. It calls back when the online friends are loaded, later
  // calls in the next frame.
  Ref<Cancellable> initOnlineFriendsAndGrouping(const Callback<void()>& functionComplete = nullptr);

  Ref<Cancellable> getFriends(Autocleaner* autocleaner, int32_t userid, bool fForceLatestFromServer,
                              const Callback<void(MvectorPlayer_RO* rgplayer)>& functionCallback = nullptr);

  // Removes the friend at once, without waiting for the server.
  void removeFriend(Player* player);
  void notifyLeaveGroup() { onGroupChange({}); }
  void notifyNewFriend(int32_t userid);

 protected:
  void onDispose() override;

 private:
  using Reply = CancellableCallback<MvectorPlayer_RO*>;

  void onOnlineFriends(CancellableCallback<>* reply, const SretvalFriends& sretval);
  void onInitialized(CancellableCallback<>* reply);
  void onFriends(ServerList<Player>* rgplayer, int32_t userid, Reply* reply, const SretvalFriends& sretval);
  void onNewFriend(PlayerFull* player);
  void onDropped(const ServerpushDropFriend& serverpush);
  void forgetFriend(Player* player);
  void follow(Player* player);
  void onOnlineChanged(Player* player);
  void onOnOffline(const ServerpushOnOffline& serverpush);
  void onGroup(const ServerpushGroup& serverpush);
  void onGroupChange(const std::vector<Ref<Player>>& rgplayer);

  void pollLater();
  void pollOnlineStatus();
  void onPolled(const std::vector<Ref<Player>>& rgplayer, const SretvalCheckOnlineStatus& sretval);

  DictionaryWeakValues<int32_t, ServerList<Player>> m_mp_userid_rgplayer;
  Ref<MvectorPlayer> m_rgplayerMine;
  const Ref<MvectorPlayer> m_rgplayerFriendOnline = make<MvectorPlayer>(true);
  const Ref<MvectorPlayer> m_rgplayerGrouped = make<MvectorPlayer>(true);
  // Held here, since a record that nobody holds would be replaced by another object.
  std::vector<Ref<Player>> m_rgplayerFollowed;
  Ref<Delayer> m_delayerPoll;
  int32_t m_cgroupPush = 0;
  bool m_fInit = false;
};

}  // namespace server
