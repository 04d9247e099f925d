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

// The style of painted words: a vertical gradient, a dark edge, and a soft shadow.
struct Lettering {
  const char* font = theme::kSignFont;
  uint32_t top = theme::kCream, bottom = theme::kCream;
  uint32_t edge = theme::kNight;
  double widthEdge = 0;  // as a share of the letters' height
  double alphaShadow = 0.5;
  double depth = 0;  // of raised letters, as a share of their height
};

// Draws one texture. Lengths are design units, whatever its resolution. Light comes from above.
class Brush {
 public:
  Brush(double width, double height, double scale);

  const double width, height;
  // The number of pixels to a design unit.
  const double scale;
  Rect area() const { return {0, 0, width, height}; }
  Canvas canvas;
  // The colour of the game that is being painted, of which symbols take a little.
  std::optional<uint32_t> tint;
  Picture finish() { return canvas.finish(); }

  void fill(const Path& path, const Paint& paint, Blend blend = Blend::Normal) { canvas.fill(path, paint, blend); }
  void box(const Rect& rect, double radius, const Paint& paint) { fill(Path::roundedRect(rect, radius), paint); }
  // Draws a line along the inside of a box's edge.
  void rim(const Rect& rect, double radius, double width, const Paint& paint);
  // Draws a soft shadow below and around a box.
  void shadow(const Rect& rect, double radius, double reach, double alpha);
  void light(Point center, double radius, uint32_t color, double alpha);
  // Draws a picture, centred, and as large as fits.
  void picture(const Picture& picture, const Rect& where, double alpha = 1);
  // Draws an emoji, with the same outline as people. A shadow lets it stand out from its background.
  void symbol(std::string_view stEmoji, const Rect& where, double alphaShadow = 0.35);
  // Draws a text, on several lines if its letters are larger then. In other languages it reads as signs.txt says.
  void text(std::string_view stEnglish, const Rect& where, const Lettering& lettering = {});
};

// Colours white letters of this size. The light falls from the upper edge of `light` to its lower one.
Picture painted(const Picture& white, const Lettering& lettering, double size, const Rect& light);

// A gradient from the upper edge of the box to the lower one.
Paint upright(const Rect& rect, uint32_t top, uint32_t bottom, double alphaTop = 1, double alphaBottom = 1);
// The look of polished metal in this colour.
Paint metal(const Rect& rect, uint32_t color);

// The picture of an emoji from the font, without its margins.
const Picture& emoji(std::string_view stEmoji);

// A hash that is the same in all runs.
uint32_t hashOf(std::string_view st);

}  // namespace standin
