#pragma once

#include <cstdint>
#include <vector>

#include "platform/picture/Picture.h"

struct _cairo;

namespace platform {

// An outline of lines and curves, made once and drawn as often as wanted.
class Path {
 public:
  Path() = default;
  explicit Path(const Rect& rect);
  static Path roundedRect(const Rect& rect, double radius);
  static Path ellipse(const Rect& rect);

  Path& moveTo(Point point);
  Path& lineTo(Point point);
  Path& curveTo(Point control, Point end);
  Path& curveTo(Point control1, Point control2, Point end);
  // Clockwise on the screen when the angle grows; begins with a line from where the path stands.
  Path& arc(Point center, double radius, double radFrom, double radTo);
  Path& close();

  bool fEmpty() const { return m_steps.empty(); }
  // Around the outline itself; a stroke reaches half its width further.
  Rect bounds(const Matrix& matrix = {}) const;

 private:
  friend class Canvas;

  enum class Kind : uint8_t { Move, Line, Curve, Close };
  // A curve takes three. Art holds very many, and a ten-thousandth of a pixel is exact enough.
  struct Step {
    Kind kind;
    float x, y;
    Point point() const { return {x, y}; }
  };

  Path& add(Kind kind, Point point1 = {}, Point point2 = {}, Point point3 = {});
  void trace(_cairo* cairo) const;

  std::vector<Step> m_steps;
  Point m_last;
};

// What a path is filled with: a colour, a gradient or a picture. Colours are 0xRRGGBB.
class Paint {
 public:
  struct Stop {
    double ratio;  // 0 to 1
    uint32_t color;
    double alpha = 1;
  };

  Paint(uint32_t color, double alpha = 1) : m_stops{{0, color, alpha}} {}
  static Paint linear(Point from, Point to, std::vector<Stop> stops);
  static Paint radial(Point center, double radius, std::vector<Stop> stops);
  // The picture side by side without end, its top left pixel where the matrix puts the origin.
  static Paint pattern(Picture picture, const Matrix& matrix = {}, bool fSmooth = true);

  Paint transformed(const ColorTransform& transform) const;

 private:
  friend class Canvas;

  enum class Kind { Color, Linear, Radial, Pattern };

  Kind m_kind = Kind::Color;
  std::vector<Stop> m_stops;
  Point m_from, m_to;
  double m_radius = 0;
  Picture m_picture;
  Matrix m_matrix;
  bool m_fSmooth = true;
};

enum class Blend {
  Normal,
  Add,
  Multiply,
  Screen,
  Overlay,
  Darken,
  Lighten,
  HardLight,
  Difference,
  Erase,  // takes away what is drawn over
  Mask,   // leaves only what is drawn over; in a group: of the whole group
};

// How a picture or a group is laid over what is there.
struct DrawStyle {
  double alpha = 1;
  Blend blend = Blend::Normal;
  ColorTransform colors;
  bool fSmooth = true;
};

// Draws into a picture that it holds until `finish()`:
//
//   Canvas canvas(200, 100);
//   canvas.fill(Path::roundedRect({0, 0, 200, 100}, 12), Paint(0xD15C0D));
//   Picture button = canvas.finish();
//
// Groups are drawn apart and then laid over the rest as one picture. A mask is the last thing drawn in a group:
//
//   canvas.beginGroup();
//   canvas.draw(photo);
//   canvas.beginGroup();
//   canvas.fill(outline, 0);
//   canvas.endGroup({.blend = Blend::Mask});
//   canvas.endGroup();
//
// What can't be drawn (a flat matrix, an empty picture, numbers that aren't finite) draws nothing.
class Canvas {
 public:
  Canvas(int width, int height) : Canvas(Picture(width, height)) {}
  // Goes on drawing where somebody else stopped.
  explicit Canvas(Picture picture);
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;
  ~Canvas();

  // Hands over the picture, with all groups closed. Draws nothing from then on.
  Picture finish();

  void fill(const Path& path, const Paint& paint, Blend blend = Blend::Normal);
  void stroke(const Path& path, double width, const Paint& paint, Blend blend = Blend::Normal);
  void draw(const Picture& picture, const Matrix& matrix = {}, const DrawStyle& style = {});

  // `save` remembers the transformation and the clip, `restore` brings them back.
  void save();
  void restore();
  void transform(const Matrix& matrix);
  void clip(const Path& path);

  void beginGroup();
  void endGroup(const DrawStyle& style = {});

 private:
  bool setPaint(const Paint& paint);

  Picture m_picture;
  _cairo* m_cairo = nullptr;
  std::vector<bool> m_stack;  // what is open, innermost last: true for a group, false for a saved state
};

}  // namespace platform
