/*
 * Moves a height over time: setOffset records the movement, and each call of update works out the
 * height for the present tick.
 */
#include "avatar/model/PersonOffset.h"

#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "platform/clock/Clock.h"

namespace avatar {

void PersonOffset::setOffset(int32_t value, int32_t duration) {
  if (value == m_offset) return;
  // Starts from the present height, so a new target in mid-movement causes no jump. With a
  // duration of 0 the next update still ends the movement and can report the change.
  m_movement = {m_offset, value, platform::tick(), duration};
  if (duration == 0) m_offset = value;
}

bool PersonOffset::update(const Position& base, Position& baseWithOffset) {
  bool fMoving = bool(m_movement);
  if (fMoving) {
    auto [from, to, tickStart, duration] = *m_movement;
    int32_t elapsed = platform::tick() - tickStart;
    m_offset = elapsed < duration ? int32_t(HelperNumber::interpolate(from, to, double(elapsed) / duration)) : to;
    if (elapsed >= duration) m_movement.reset();
  }
  double heightBefore = baseWithOffset.c;
  baseWithOffset = base + Position{0, 0, double(m_offset) + m_shoeOffset};
  // The step that ends a movement counts only if the whole part of the height differs.
  return fMoving && (m_movement || std::trunc(heightBefore) != std::trunc(baseWithOffset.c));
}

}  // namespace avatar
