#pragma once

#include "app/players/MavFriends.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "shell/social/mavs/MavChat.h"

namespace shell {

// A ranked list of a game's players. The game fills it.
class MavSidebarGameplayers : public Mav {
 public:
  MavSidebarGameplayers(Autocleaner* owner, const FString& stTitle) : Mav(owner), stTitle(stTitle) {}

  const FString stTitle;
  const Ref<MvectorGameplayer> rggameplayer = make<MvectorGameplayer>(true);
};

// The sidebar at the left: the friends list, and a tab each for the room's chat, the whispers, the group's chat and a
// game's players. The list of a game's players covers whichever tab is open.
class MavSocial : public Mav {
 public:
  explicit MavSocial(Autocleaner* owner);

  MavFriends* mavFriends() const { return m_mavFriends; }
  // Whether the list of friends is open. All friends are loaded when it is first opened; until then it holds only those
  // who are online.
  PROPERTY(bool, fFriendListOpen)
  COMMAND(command_toggleFriendList)
  COMMAND(command_openFriendList)
  COMMAND(command_closeFriendList)

  MavChatlog* mavChatRoom() const { return m_mavChatRoom; }
  MvectorOf_RO<MavChatlog>* rgmavChatWhisper() const { return m_rgmavChatWhisper; }
  // The chat of the player's group, or null.
  PROPERTY(Ref<MavChatlog>, mavChatGroup)
  // The conversation that is shown. Null while the list of whispers is shown.
  PROPERTY(Ref<MavChatlog>, mavChatlogCurrent)
  void show(MavChatlog* mavChatlog);
  // Opens the only whisper conversation, or the only one with unread lines; otherwise the list of them.
  COMMAND(command_showWhispers)

  PROPERTY(bool, fWideChat)
  COMMAND(command_toggleWideChat)
  PROPERTY(Ref<MavStyleChatmsg>, mavStyleChatmsg)
  COMMAND(command_editStyleChatmsg)

  // Opens the list of a game's players, and returns it to be filled. If there is one already it keeps its title and
  // rows. It is removed when the player leaves the room.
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

  bool m_fFriendListWanted = false;  // whether the list has been opened at least once
  Ref<MavFriends> m_mavFriends;
  Ref<MavChatlog> m_mavChatRoom;
  const Ref<MvectorOf<MavChatlog>> m_rgmavChatWhisper;
};

}  // namespace shell
