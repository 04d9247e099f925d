#pragma once

#include <vector>

#include "platform/picture/Canvas.h"

namespace platform {

// A recorded drawing of fills and lines, which can be drawn at any size and in any colours.
class Drawing {
 public:
  void fill(Path path, Paint paint) { add({Kind::Fill, std::move(path), std::move(paint)}); }
  void stroke(Path path, double width, Paint paint) { add({Kind::Stroke, std::move(path), std::move(paint), width}); }
  // Everything after this shows only inside the outline, such as shade and patterns on a garment.
  void clip(Path path) { add({Kind::Clip, std::move(path), 0}); }

  const Rect& bounds() const { return m_bounds; }
  void draw(Canvas& canvas, const ColorTransform& colors) const;

 private:
  enum class Kind { Fill, Stroke, Clip };
  struct Step {
    Kind kind;
    Path path;
    Paint paint;
    double width = 0;
  };
  void add(Step step);

  std::vector<Step> m_rgstep;
  Rect m_bounds, m_clip{-1e9, -1e9, 2e9, 2e9};
};

}  // namespace platform
