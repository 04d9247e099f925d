#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavRoommgr;

// The area of the screen where the current room is shown. It is independent of the room's own size.
class ViewRoommgr : public ViewArea {
 public:
  // The picture that is shown while a room loads. `CasinoOnBackdrop` has none, since the shell's backdrop is seen.
  enum class Cover { Casino, CasinoOnBackdrop, Football };
  ViewRoommgr(Autocleaner* owner, MavRoommgr* mav, double width, double height, Cover cover = Cover::Casino);

 protected:
  void onDispose() override;

 private:
  void onMavRoom();
  void addCover();
  void onTitle();
  void onRoomView(DisplayObject* view);
  void onLoadingTimeout();

  const Ref<MavRoommgr> m_mav;
  const Cover m_cover;
  Ref<DisplayObject> m_viewRoom, m_viewLoading, m_messageboxTimeout;
  Ref<DisplayObject> m_frame;  // around a room that has the backdrop beside it
  Ref<Label> m_labelRoom;      // says where the player is going
  Ref<Cancellable> m_build;
};

}  // namespace shell
