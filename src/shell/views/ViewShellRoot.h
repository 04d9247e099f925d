#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavShellZV;
class ViewPhotoCapture;
class ViewRoommgr;
class ViewShellUI;

// All that the shell shows: the room, and the frame around it. Its children are ordered by `Layers`.
class ViewShellRoot : public ViewArea {
 public:
  ViewShellRoot(Autocleaner* owner, MavShellZV* mav, double width, double height);

 private:
  // The offset and the size are measured by the room.
  void takePhotoOfRoom(double x, double y, double pctScale, const Callback<void()>& functionComplete);
  void takePhoto(const KeptCallback<void()>& functionComplete, const Rect& rcPhoto);
  void onPhotoTaken(const KeptCallback<void()>& functionComplete);

  Ref<ViewRoommgr> m_viewRoommgr;
  Ref<ViewShellUI> m_viewShellUI;
  Ref<ViewPhotoCapture> m_viewPhotoCapture;
};

}  // namespace shell
