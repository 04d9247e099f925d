#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace videopoker {
using namespace app;

class MavRoomVideoPoker;
class ViewVideoPoker;

// The room's view. It fades the table in, and handles the keys and the way out.
class ViewRoomVideoPoker : public ViewRoom {
 public:
  ViewRoomVideoPoker(Autocleaner* owner, MavRoomVideoPoker* mav);
  ~ViewRoomVideoPoker() override;

 private:
  void onShown();
  void onKey(int code);

  const Ref<MavRoomVideoPoker> m_mav;
  Ref<ViewVideoPoker> m_table;
};

}  // namespace videopoker
