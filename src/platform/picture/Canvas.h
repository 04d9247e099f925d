#pragma once

#include <cstdint>
#include <vector>

#include "platform/picture/Picture.h"

struct _cairo;

namespace platform {

// An outline of lines and curves, which can be drawn any number of times.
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
  // Adds a line to the beginning of the arc, and the arc. It goes clockwise on the screen if the angle increases.
  Path& arc(Point center, double radius, double radFrom, double radTo);
  Path& close();

  bool fEmpty() const { return m_steps.empty(); }
  // The bounds of the outline. A stroke extends them by half its width.
  Rect bounds(const Matrix& matrix = {}) const;

 private:
  friend class Canvas;

  enum class Kind : uint8_t { Move, Line, Curve, Close };
  // A curve takes three steps. Art has very many, so coordinates have single precision, which is exact to a
  // ten-thousandth of a pixel.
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

// A colour, gradient or picture with which a path is filled. Colours are 0xRRGGBB.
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
  // Repeats the picture endlessly in both directions. `matrix` places the top left corner of one copy.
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
  Erase,  // makes the pixels below transparent
  Mask,   // keeps only the pixels below; in a group, those of the whole group
};

// How a picture or a group is combined with the pixels below.
struct DrawStyle {
  double alpha = 1;
  Blend blend = Blend::Normal;
  ColorTransform colors;
  bool fSmooth = true;
};

// Draws into a picture, which it holds until `finish()`:
//
//   Canvas canvas(200, 100);
//   canvas.fill(Path::roundedRect({0, 0, 200, 100}, 12), Paint(0xD15C0D));
//   Picture button = canvas.finish();
//
// A group is drawn separately, and then combined with the rest as one picture. A mask must be drawn last in its group:
//
//   canvas.beginGroup();
//   canvas.draw(photo);
//   canvas.beginGroup();
//   canvas.fill(outline, 0);
//   canvas.endGroup({.blend = Blend::Mask});
//   canvas.endGroup();
//
// Invalid input (a degenerate matrix, an empty picture, infinite numbers or NaN) draws nothing.
class Canvas {
 public:
  Canvas(int width, int height) : Canvas(Picture(width, height)) {}
  // Continues drawing on an existing picture.
  explicit Canvas(Picture picture);
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;
  ~Canvas();

  // Returns the picture, after closing all groups. After that, drawing has no effect.
  Picture finish();

  void fill(const Path& path, const Paint& paint, Blend blend = Blend::Normal);
  void stroke(const Path& path, double width, const Paint& paint, Blend blend = Blend::Normal);
  void draw(const Picture& picture, const Matrix& matrix = {}, const DrawStyle& style = {});

  // These save and restore the transformation and the clip.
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
  std::vector<bool> m_stack;  // open groups (true) and saved states (false), innermost last
};

}  // namespace platform
