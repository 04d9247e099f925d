/*
 * Turns a person towards an angle over time and keeps the shown view in step with it. rotateTo
 * stores a target that may lie outside a full turn, so that the sign of the speed leads to it.
 * update then adds the way covered since its last call, and arrive brings the reached target back
 * into the normal range.
 */
#include "avatar/model/PersonView.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"

namespace avatar {

void PersonView::setAngle(double angle) {
  m_angle = m_toAngle = angle;
  m_view = PersonPartView::getViewForAngle(angle);
}

void PersonView::setView(int view) {
  m_angle = m_toAngle = PersonPartView::getAngleForView(view);
  m_view = view;
}

void PersonView::rotateTo(double endAngle, double speed, bool shortestPath) {
  if (endAngle == m_toAngle && speed == m_speed) return;
  if (speed == 0 || std::isnan(speed)) throw Error("PersonView: can't turn at the speed ", speed);
  // The last tick of a standing person may be old. Without this, the first update would count the
  // idle time as turning.
  if (!isRotating()) m_tickUpdated = platform::tick();

  if (allowSideViewOnly) {
    bool fBack = PersonPartView::getViewForAngle(endAngle) == PersonPartView::kViewBack;
    int viewAway = m_angle < kPi ? PersonPartView::kViewLeft : PersonPartView::kViewRight;
    endAngle = PersonPartView::getAngleForView(fBack ? viewAway : PersonPartView::getClosestSideViewForAngle(endAngle));
  }

  double turns = (endAngle - m_angle) / TWOPI;
  if (shortestPath) {
    // Puts the target less than a full turn ahead. From 0 to 1.5 pi the way is more than half a
    // turn, so reverse makes the target -pi/2 at a negative speed.
    endAngle -= TWOPI * std::floor(turns);
    double way = endAngle - m_angle;
    if (way == 0) return;
    speed = std::abs(speed);
    auto reverse = [&] {
      endAngle += speed > 0 ? -TWOPI : TWOPI;
      speed = -speed;
    };
    if (way > kPi) reverse();
    // A half turn always goes through the left side, there and back.
    if (std::abs(way - kPi) < 0.1 && std::trunc(endAngle / TWOPI) == std::trunc(m_angle / TWOPI)) reverse();
  } else if (turns * speed < 0) {
    // From 1 to 0.5 at speed 1, turns is -0.08 and its floor -1, so the target becomes 0.5 +
    // TWOPI.
    endAngle -= TWOPI * (speed > 0 ? std::floor(turns) : std::ceil(turns));
  }
  m_toAngle = endAngle;
  m_speed = speed;
}

bool PersonView::update(int32_t curtime) {
  // A turn that was asked for during this frame may have begun after `curtime`.
  int32_t elapsed = std::max(0, int32_t(uint32_t(curtime) - uint32_t(m_tickUpdated)));
  m_tickUpdated = curtime;
  if (m_angle == m_toAngle) {
    if (isRotating()) arrive();
    return false;
  }
  if (!isRotating()) {
    Output::error("PersonView", "Error: rotationg speed 0");
    arrive();
    return true;
  }
  m_angle += m_speed * elapsed / 1000;
  if (m_speed > 0 ? m_angle >= m_toAngle : m_angle <= m_toAngle) arrive();
  m_view = PersonPartView::getViewForAngle(m_angle);
  return true;
}

void PersonView::arrive() {
  m_angle = m_toAngle = PersonPartView::normalizeAngle(m_toAngle);
  m_speed = 0;
}

}  // namespace avatar
