#pragma once

#include "avatar/model/PersonPartView.h"

namespace avatar {

// Which way a person faces, and the turn that it is making. The angle is normalised when a turn ends, not meanwhile.
class PersonView {
 public:
  double angle() const { return m_angle; }
  int view() const { return m_view; }
  // Both jump; a turn that was running ends with the next update.
  void setAngle(double angle);
  void setView(int view);
  double toAngle() const { return m_toAngle; }
  bool isRotating() const { return m_speed != 0; }

  // Radians a second; throws for 0 and for what is no number. Without `shortestPath` the speed's sign gives the
  // direction. An end that is no number is never reached.
  void rotateTo(double endAngle, double speed, bool shortestPath);
  // True when the person must be posed anew.
  bool update(int32_t curtime);

  // New turns end in a side view.
  bool allowSideViewOnly = false;

 private:
  void arrive();

  double m_angle = 0, m_toAngle = 0, m_speed = 0;
  int m_view = PersonPartView::kViewFront;
  int32_t m_tickUpdated = 0;
};

}  // namespace avatar
