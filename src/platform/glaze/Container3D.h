#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

// A container that turns about its vertical axis, such as a playing card that shows its other side. The axis goes
// through the pivot, and there is no perspective. Turned by half a revolution it is mirrored, so what shall be read
// then is mirrored beforehand; whoever turns it changes the sides at half way.
class Container3D : public Container {
 public:
  // Takes the place of `scaleX`.
  double rotationY() const { return m_radRotationY; }
  void setRotationY(double radRotationY);

  NumberField number(std::string_view name) override;

 private:
  double m_radRotationY = 0;
};

}  // namespace glaze
