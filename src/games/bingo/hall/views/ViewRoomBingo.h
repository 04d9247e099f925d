#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace bingo::hall {

using namespace app;

class MavRoomBingo;

// The room's view, in three layers: the lobby, the game screen and the toasts.
class ViewRoomBingo : public ViewRoom {
 public:
  ViewRoomBingo(Autocleaner* owner, MavRoomBingo* mav);
  ~ViewRoomBingo() override;

 private:
  void onShown();
  void tell(const FString& st);

  const Ref<MavRoomBingo> m_mav;
};

}  // namespace bingo::hall
