#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavCamera;

// The camera's finder: a 4:3 frame that is moved within the room and sized by its corners, with all around it darkened.
class ViewCamera : public ViewArea {
 public:
  // The function takes a photo of that part of the shell. It is called when the finder has gone.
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
  Point m_ptGrabbed;  // from what is dragged to the pointer
  Ref<glaze::Quad> m_rgquadShade[4], m_quadInside;
  Ref<SpriteSlice> m_outline;
  Ref<ImageX> m_rghandle[kCountCorners];  // row by row
};

}  // namespace shell
