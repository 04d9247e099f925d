#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/picture/Canvas.h"
#include "standin/art/Theme.h"

namespace standin {

using namespace base;
using platform::Blend;
using platform::Canvas;
using platform::Paint;
using platform::Path;
using platform::Picture;

// How words are painted: upright gradient, dark edge, soft shadow.
struct Lettering {
  const char* font = theme::kSignFont;
  uint32_t top = theme::kCream, bottom = theme::kCream;
  uint32_t edge = theme::kNight;
  double widthEdge = 0;  // as parts of the letters' height
  double alphaShadow = 0.5;
  double depth = 0;  // of raised letters, as a part of their height
};

// Draws one texture, in design units, whatever its resolution. The light comes from above.
class Brush {
 public:
  Brush(double width, double height, double scale);

  const double width, height;
  // Pixels to a unit.
  const double scale;
  Rect area() const { return {0, 0, width, height}; }
  Canvas canvas;
  // The colour of the game that is being painted: symbols take a little of it.
  std::optional<uint32_t> tint;
  Picture finish() { return canvas.finish(); }

  void fill(const Path& path, const Paint& paint, Blend blend = Blend::Normal) { canvas.fill(path, paint, blend); }
  void box(const Rect& rect, double radius, const Paint& paint) { fill(Path::roundedRect(rect, radius), paint); }
  // A line along the box's edge, inside it.
  void rim(const Rect& rect, double radius, double width, const Paint& paint);
  // Soft darkness below and around a box.
  void shadow(const Rect& rect, double radius, double reach, double alpha);
  void light(Point center, double radius, uint32_t color, double alpha);
  // As large as fits, in the middle.
  void picture(const Picture& picture, const Rect& where, double alpha = 1);
  // An emoji, outlined as people are. With a shadow it stands before what is behind it.
  void symbol(std::string_view stEmoji, const Rect& where, double alphaShadow = 0.35);
  // On one line, or on several if the letters can be larger so.
  void text(std::string_view st, const Rect& where, const Lettering& lettering = {});
};

// White letters of that size in other colours, from the upper edge of `light` to its lower one.
Picture painted(const Picture& white, const Lettering& lettering, double size, const Rect& light);

// From the upper edge of the box to the lower one.
Paint upright(const Rect& rect, uint32_t top, uint32_t bottom, double alphaTop = 1, double alphaBottom = 1);
// Polished metal of the colour.
Paint metal(const Rect& rect, uint32_t color);

// As the font has it, without its margins.
const Picture& emoji(std::string_view stEmoji);

// The same number in all runs.
uint32_t hashOf(std::string_view st);

}  // namespace standin
