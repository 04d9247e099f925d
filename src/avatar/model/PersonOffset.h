#pragma once

#include <cstdint>
#include <optional>

#include "display/display3d/Position.h"

namespace avatar {

// The height by which a person is lifted above its base: onto a seat, with an animation, and by shoes or a vehicle.
class PersonOffset {
 public:
  // The offset without that of the shoes.
  int32_t getOffset() const { return m_offset; }
  // Moves to a new offset within `duration` milliseconds. Setting the present offset changes nothing, not even a
  // movement that is under way.
  void setOffset(int32_t value, int32_t duration = 0);
  void setShoeOffset(int32_t value) { m_shoeOffset = value; }
  // Writes the lifted position to `baseWithOffset`. Returns true when a movement has changed it.
  bool update(const Position& base, Position& baseWithOffset);

 private:
  struct Movement {
    int32_t from, to, tickStart, duration;
  };

  int32_t m_offset = 0, m_shoeOffset = 0;
  std::optional<Movement> m_movement;
};

}  // namespace avatar
