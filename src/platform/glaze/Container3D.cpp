#include "platform/glaze/Container3D.h"

#include <cmath>

namespace glaze {

void Container3D::setRotationY(double radRotationY) {
  m_radRotationY = radRotationY;
  // Seen from the edge, the width is exactly 0, so that the container is neither drawn nor touched.
  double cosine = std::cos(radRotationY);
  setScaleX(std::fabs(cosine) < 1e-9 ? 0 : cosine);
}

NumberField Container3D::number(std::string_view name) {
  if (name == "rotationY") return {{this, &Container3D::rotationY}, {this, &Container3D::setRotationY}};
  return Container::number(name);
}

}  // namespace glaze
