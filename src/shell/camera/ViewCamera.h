#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavCamera;

// The camera's viewfinder: a 4:3 frame that can be moved within the room and resized at its corners. Everything around
// it is darkened.
class ViewCamera : public ViewArea {
 public:
  // `functionTakePhoto` takes a photo of a part of the shell. It is called when the viewfinder has gone.
  ViewCamera(Autocleaner* owner, MavCamera* mav, double width, double height, const Rect& rcRoom,
             const Callback<void(const Rect&)>& functionTakePhoto);

 private:
  static constexpr int kCountCorners = 4;

  void onFrameTouched(glaze::TouchEvent& event);
  void onHandleTouched(int icorner, glaze::TouchEvent& event);
  void setFrame(const Rect& rcFrame);
  void onTakePhoto();

  const Ref<MavCamera> m_mav;
  const Rect m_rcRoom;
  const Callback<void(const Rect&)> m_functionTakePhoto;
  Rect m_rcFrame;
  Point m_ptGrabbed;  // the pointer's offset from what is dragged
  Ref<glaze::Quad> m_rgquadShade[4], m_quadInside;
  Ref<SpriteSlice> m_outline;
  Ref<ImageX> m_rghandle[kCountCorners];  // the corners, row by row
};

}  // namespace shell
