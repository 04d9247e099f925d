#pragma once

#include "app/room_interface/views/ViewRoom.h"
#include "games/quimble/shared/MainBase.h"

namespace quimble {

// The casino's frame around the game. It gives the game an owner and a `txman`, and has it torn down when the room
// ends.
class ViewRoomQuimble : public ViewRoom {
 protected:
  explicit ViewRoomQuimble(Autocleaner* owner);

  void onDispose() override;
  template <class Root>
  void createRoot();

 private:
  void onKey(int code);

  Ref<MainBase> m_root;
};

class ViewRoomQuimbleGame : public ViewRoomQuimble {
 public:
  ViewRoomQuimbleGame(Autocleaner* owner, const Callback<void()>& functionReady);
};

class ViewRoomQuimbleLobby : public ViewRoomQuimble {
 public:
  ViewRoomQuimbleLobby(Autocleaner* owner, const Callback<void()>& functionReady);

 private:
  void createContent(const Callback<void()>& functionReady);
};

}  // namespace quimble
