#pragma once

#include <vector>

#include "display/scrolling/Scroller.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
struct WheelInput;
class Window;
}  // namespace platform

namespace display {

// A scroller that the player moves: by dragging anything in its touch areas, and with the wheel over them.
//
// Until a finger has gone a little way along the axis, its touch is the content's. From then on it drags: the areas
// can't be touched until it lets go, so that no button in them clicks. Other fingers change nothing meanwhile.
class ScrollerDob : public Scroller {
 public:
  // Fractions of the lengths are dropped.
  ScrollerDob(Autocleaner* autocleaner, bool fVert, double duVisible, double duContent);

  double duWheelStep = 70;          // for a line of the wheel, of which a notch has three
  int32_t duTouchSensitivity = 15;  // how far a finger must go
  // Whether touches and the wheel may move it.
  bool fEnableUserScrolling() const { return m_fEnableUserScrolling; }
  void fEnableUserScrolling(bool fEnable);

  void addTouchArea(glaze::DisplayObject* dob);
  void removeTouchArea(glaze::DisplayObject* dob);
  bool fHasTouchArea(const glaze::DisplayObject* dob) const;

 protected:
  void onDispose() override;

 private:
  void onTouch(glaze::TouchEvent& event);
  void startTouchScrolling(Point at);
  void endTouch();
  void setAreasTouchable(bool fTouchable);
  void watchWheel(glaze::DisplayObject* dob);
  void onWheel(const platform::WheelInput& wheel);
  double along(Point at) const { return fVert ? at.y : at.x; }

  std::vector<Ref<glaze::DisplayObject>> m_rgdobTouchArea;
  bool m_fEnableUserScrolling = true, m_fTouchDown = false;
  int m_idTouch = 0;  // which of the fingers is down
  Point m_ptAnchor;
  double m_uScrollInitial = 0;
  Ref<platform::Window> m_window;  // whose wheel it listens to
};

}  // namespace display
