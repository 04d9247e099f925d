#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

// A container that turns about its vertical axis, such as a playing card that is flipped. The axis goes through the
// pivot, and there is no perspective. After half a turn the content appears mirrored, so the back must be drawn
// mirrored; whoever turns the container swaps the sides at half way.
class Container3D : public Container {
 public:
  // Replaces `scaleX`.
  double rotationY() const { return m_radRotationY; }
  void setRotationY(double radRotationY);

  NumberField number(std::string_view name) override;

 private:
  double m_radRotationY = 0;
};

}  // namespace glaze
