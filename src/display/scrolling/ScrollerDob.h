#pragma once

#include <vector>

#include "display/scrolling/Scroller.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
struct WheelInput;
class Window;
}  // namespace platform

namespace display {

// A scroller that the player moves, by dragging anything in its touch areas or with the wheel over them.
//
// A touch belongs to the content until the finger has gone `duTouchSensitivity` along the axis. From then on it
// scrolls: the areas can't be touched until it lets go, so that no button in them clicks. Other fingers change nothing
// meanwhile.
class ScrollerDob : public Scroller {
 public:
  // Fractions of the two lengths are dropped.
  ScrollerDob(Autocleaner* autocleaner, bool fVert, double duVisible, double duContent);

  double duWheelStep = 70;          // for one line of the wheel; a notch is three lines
  int32_t duTouchSensitivity = 15;  // how far a finger must go before it scrolls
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
  int m_idTouch = 0;  // the finger that scrolls
  Point m_ptAnchor;
  double m_uScrollInitial = 0;
  Ref<platform::Window> m_window;  // the window whose wheel is watched
};

}  // namespace display
