#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavShellZV;
class ViewPhotoCapture;
class ViewRoommgr;
class ViewShellUI;

// The root of everything that the shell shows: the room, and the frame around it. `Layers` orders its children.
class ViewShellRoot : public ViewArea {
 public:
  ViewShellRoot(Autocleaner* owner, MavShellZV* mav, double width, double height);

 private:
  // Position and size are in the room's coordinates.
  void takePhotoOfRoom(double x, double y, double pctScale, const Callback<void()>& functionComplete);
  void takePhoto(const KeptCallback<void()>& functionComplete, const Rect& rcPhoto);
  void onPhotoTaken(const KeptCallback<void()>& functionComplete);

  Ref<ViewRoommgr> m_viewRoommgr;
  Ref<ViewShellUI> m_viewShellUI;
  Ref<ViewPhotoCapture> m_viewPhotoCapture;
};

}  // namespace shell
