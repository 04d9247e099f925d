#pragma once

#include "app/players/MavPlayer.h"
#include "server/server_objects/player_interface/KsortPlayer.h"

namespace app {

// The friends of one player, sorted, each with a model that the list's owner makes. The signed-in player's list first
// has only those who are online; anybody else's is empty until all are loaded.
class MavFriends : public Mav {
 public:
  using CreateMavPlayer = Callback<Ref<MavPlayer>(Player* player)>;

  MavFriends(Autocleaner* autocleanerParent, int32_t userid, bool fTrackFriendOnlineNotifications,
             const CreateMavPlayer& functionCreateMavPlayer);

  PROPERTY_RW(const KsortPlayer*, ksort, KsortPlayer::OnlineDate)
  MvectorMavPlayer_RO* rgmavPlayer() const { return m_rgmavPlayer; }
  PROPERTY(bool, fReadyToLoadAllFriends)
  PROPERTY(bool, fLoadingAllFriendsInProcess)
  PROPERTY(bool, fAllFriendsLoaded)
  // How many friends of the signed-in player are online.
  PROPERTY(int32_t, cplayerOnline)
  // The friends who have come online since the last clearing, if the list was made to track them.
  MvectorPlayer_RO* rgplayerNeedToShowOnlineStatus() const { return m_rgplayerNeedToShowOnlineStatus; }

  // Loads the list of friends. After a failure it may be called again.
  COMMAND(command_loadAllFriends)
  COMMAND(command_clearOnlineStatusNotification)

 protected:
  void onDispose() override;

 private:
  void onCacheReady();
  void onOnlineChanged(MvectorPlayer_RO* rgplayer, const MvectorList<Player>& added, const MvectorList<Player>& removed,
                       Kvecchange kvecchange);
  void onMineLoaded();
  void takeAll(MvectorPlayer_RO* rgplayerAll);
  void onRgplayerFriendAllChanged();
  void show(std::vector<Ref<Player>> rgplayer);
  void sort() { show(m_rgplayerSorted->vectorClone()); }

  const int32_t m_userid;
  const bool m_fTrackFriendOnlineNotifications;
  const Ref<MvectorPlayer> m_rgplayerSorted = make<MvectorPlayer>(true);
  const Ref<MvectorMavPlayer> m_rgmavPlayer = make<MvectorMavPlayer>(true);
  const Ref<MvectorPlayer> m_rgplayerNeedToShowOnlineStatus = make<MvectorPlayer>(true);
  Ref<MvectorPlayer_RO> m_rgplayerAll;
  Ref<Cancellable> m_cancellableInit;
};

}  // namespace app
