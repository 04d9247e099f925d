#pragma once

#include "app/model_view/ViewArea.h"
#include "shell/social/mavs/MavSocial.h"

namespace shell {

// The lists of players that the sidebar shows.

// A panel with all friends, those who are online first. A row opens the friend's card beside it.
class ViewFriendList : public ViewArea {
 public:
  ViewFriendList(Autocleaner* owner, MavFriends* mav, double width, double height);

 private:
  void update();

  const Ref<MavFriends> m_mav;
  Ref<DisplayObject> m_note;
};

// A list of the open whisper conversations, with the number of unread lines in each.
class ViewWhisperList : public ViewArea {
 public:
  ViewWhisperList(Autocleaner* owner, MavSocial* mav, double width, double height);
};

class ViewSidebarGameplayers : public ViewArea {
 public:
  ViewSidebarGameplayers(Autocleaner* owner, MavSidebarGameplayers* mav, double width, double height);
};

}  // namespace shell
