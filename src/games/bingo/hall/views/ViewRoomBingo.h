#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace bingo::hall {

using namespace app;

class MavRoomBingo;

// The place: the lobby, the game screen and the toasts, one above the other.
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
