#pragma once

#include "app/players/MavFriends.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "shell/social/mavs/MavChat.h"

namespace shell {

// A game's ranked list of its players, which the game fills.
class MavSidebarGameplayers : public Mav {
 public:
  MavSidebarGameplayers(Autocleaner* owner, const FString& stTitle) : Mav(owner), stTitle(stTitle) {}

  const FString stTitle;
  const Ref<MvectorGameplayer> rggameplayer = make<MvectorGameplayer>(true);
};

// The sidebar at the left: the friends list, and a tab each for the room's chat, the whispers, the group's chat and a
// game's players. The last of these lies over whichever of the others is open.
class MavSocial : public Mav {
 public:
  explicit MavSocial(Autocleaner* owner);

  MavFriends* mavFriends() const { return m_mavFriends; }
  // All friends are loaded when it is first opened; until then it holds those who are online.
  PROPERTY(bool, fFriendListOpen)
  COMMAND(command_toggleFriendList)
  COMMAND(command_openFriendList)
  COMMAND(command_closeFriendList)

  MavChatlog* mavChatRoom() const { return m_mavChatRoom; }
  MvectorOf_RO<MavChatlog>* rgmavChatWhisper() const { return m_rgmavChatWhisper; }
  // None while he is in no group.
  PROPERTY(Ref<MavChatlog>, mavChatGroup)
  // None while the whisper conversations are listed.
  PROPERTY(Ref<MavChatlog>, mavChatlogCurrent)
  void show(MavChatlog* mavChatlog);
  // The only conversation, or the only one with news; else their list.
  COMMAND(command_showWhispers)

  PROPERTY(bool, fWideChat)
  COMMAND(command_toggleWideChat)
  PROPERTY(Ref<MavStyleChatmsg>, mavStyleChatmsg)
  COMMAND(command_editStyleChatmsg)

  // It goes when the player leaves the room. One that is there keeps its title and rows.
  MvectorGameplayer* openSidebarGameplayers(const FString& stTitle);
  PROPERTY(Ref<MavSidebarGameplayers>, mavSidebarGameplayers)
  PROPERTY(bool, fShowSidebarGameplayers)
  COMMAND(command_showSidebarGameplayers)
  COMMAND(command_hideSidebarGameplayers)
  COMMAND(command_removeSidebarGameplayers)
  COMMAND(command_addTestSidebarGameplayers)

 private:
  void loadFriendsIfWanted();
  void onChatlogGroup();
  void onWhispers();
  void showWhatIsLeft();
  void onChatlogWanted();
  void addTestRows(MvectorPlayer_RO* rgplayer);

  bool m_fFriendListWanted = false;  // it has been opened, if only for a moment
  Ref<MavFriends> m_mavFriends;
  Ref<MavChatlog> m_mavChatRoom;
  const Ref<MvectorOf<MavChatlog>> m_rgmavChatWhisper;
};

}  // namespace shell
