#pragma once

#include "avatar/model/PersonPartView.h"

namespace avatar {

// The direction in which a person faces, and its present turn. The angle is only normalised when a turn ends.
class PersonView {
 public:
  double angle() const { return m_angle; }
  int view() const { return m_view; }
  // Set the direction at once, without a turn. A turn that is under way ends with the next update.
  void setAngle(double angle);
  void setView(int view);
  double toAngle() const { return m_toAngle; }
  bool isRotating() const { return m_speed != 0; }

  // Turns to an angle. `speed` is in radians per second; 0 and NaN throw. Without `shortestPath` the speed's sign gives
  // the direction. A turn to NaN never ends.
  void rotateTo(double endAngle, double speed, bool shortestPath);
  // Returns true when the person must be posed again.
  bool update(int32_t curtime);

  // Whether new turns end in a side view.
  bool allowSideViewOnly = false;

 private:
  void arrive();

  double m_angle = 0, m_toAngle = 0, m_speed = 0;
  int m_view = PersonPartView::kViewFront;
  int32_t m_tickUpdated = 0;
};

}  // namespace avatar
