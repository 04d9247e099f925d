#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace glaze {

// Tells whether an object's scale on the screen is still changing, for pictures that are slow to compute at each new
// scale, such as letters and blurs. An object may be drawn several times in a frame, and gets the same answer each
// time.
class ScaleWatch {
 public:
  bool fMoving(double scale, uint32_t cframe) {
    if (cframe != m_cframe) m_scaleBefore = m_scale;
    m_cframe = cframe;
    m_scale = scale;
    return scale != m_scaleBefore;
  }

 private:
  double m_scale = 0, m_scaleBefore = 0;
  uint32_t m_cframe = 0;
};

}  // namespace glaze
