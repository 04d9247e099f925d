#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavRoommgr;

// The area of the screen in which the current room is shown, whatever its own size.
class ViewRoommgr : public ViewArea {
 public:
  ViewRoommgr(Autocleaner* owner, MavRoommgr* mav, double width, double height);

 protected:
  void onDispose() override;

 private:
  void onMavRoom();
  void onTitle();
  void onRoomView(DisplayObject* view);
  void onLoadingTimeout();

  const Ref<MavRoommgr> m_mav;
  Ref<DisplayObject> m_viewRoom, m_viewLoading, m_messageboxTimeout;
  Ref<Label> m_labelRoom;  // says where the player is going
  Ref<Cancellable> m_build;
};

}  // namespace shell
