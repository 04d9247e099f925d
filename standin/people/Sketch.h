#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "avatar/model/PersonAttributes.h"
#include "avatar/model/PersonPartView.h"
#include "base/Geometry.h"

namespace platform {
class Canvas;
}

// Flat art of people: outlines as lists of points, and what is filled and drawn along them. y grows downwards.

namespace standin::people {

using namespace base;
using avatar::Kavatarcolor;

constexpr double kDegree = avatar::kPi / 180;

using Line = std::vector<Point>;
// Several lines. As an area, they stand for everything inside any of them.
using Lines = std::vector<Line>;

// Reads a path in SVG's notation: "M0 0 Q5 5 10 0 L…", also with C.
Line curve(std::string_view stPath);
// A smooth line through the points. A point that is repeated becomes a corner.
Line spline(const Line& points, bool fClosed = false);
Line oval(Point center, double radiusX, double radiusY);
Line box(double left, double top, double right, double bottom);
Line star(Point center, double radius, int cpoint, double shareInner);
// The shape of a bent leaf, for a lock of hair or a brow. It is widest at `shareWidest` of its length, and ends in a
// point.
Line lock(Point from, Point via, Point to, double width, double shareWidest = 0.3);
Line mapped(Line line, const Matrix& matrix);
Lines mapped(Lines lines, const Matrix& matrix);
// A symmetric outline, from its right half.
Line symmetric(const Line& half);
// The same line with more points, so that no step is longer than `step`.
Line divided(const Line& line, double step, bool fClosed);
Lines operator+(Lines lines, const Lines& more);
Rect boundsOf(const Lines& lines);

struct Ink {
  Ink(uint32_t color, double alpha = 1) : color(color), alpha(alpha) {}
  // An ink in the colour that the wearer has chosen for this region.
  Ink(Kavatarcolor region);

  uint32_t color;
  double alpha = 1;
  std::optional<Kavatarcolor> region;
};

// How far an outline reaches beyond the area that it surrounds.
constexpr double kOutline = 1.5;

class Sketch {
 public:
  using Clips = std::vector<std::shared_ptr<const Lines>>;
  struct Mark {
    Lines lines;
    Ink ink;
    double width;  // 0 for a filled area
    Clips clips;
    std::string_view stGroup;
    int frame;
  };

  void fill(const Lines& area, const Ink& ink);
  void stroke(const Lines& lines, double width, const Ink& ink);
  // Draws a line around a whole area, but not where its parts overlap. The area has to be filled afterwards.
  void outline(const Lines& area, const Ink& ink, double width = kOutline);
  // Fills an area, and outlines it in a darker shade of its colour.
  void shape(const Lines& area, const Ink& ink, double widthOutline = kOutline);
  // Shows everything only inside this area, until `unclip`.
  void clip(const Lines& area);
  void unclip() { m_clips.pop_back(); }
  // Draws another sketch on top. The current clipping applies to it too.
  void add(const Sketch& other, const Matrix& matrix = {});

  // Everything that is drawn from now on belongs to a movie clip of this name, and is visible in this frame only, or
  // with 0 in all.
  std::string_view stGroup;
  int frame = 0;

  const std::vector<Mark>& marks() const { return m_rgmark; }
  // The box around everything, or around one region.
  Rect bounds(std::optional<Kavatarcolor> region = {}) const;
  // Of what a picture shows of it.
  Rect boundsOfFirstFrame() const;
  // The first frame. An atlas has two pictures of a part: the region in white, and over it the rest with a hole.
  enum class Pass { Whole, Region, AroundRegion };
  void draw(platform::Canvas& canvas, const avatar::PersonColors& colors, Pass pass = Pass::Whole,
            Kavatarcolor region = Kavatarcolor::Skin) const;

 private:
  std::vector<Mark> m_rgmark;
  Clips m_clips;
};

// The colour of an outline around this ink.
uint32_t edgeOf(const Ink& ink);

}  // namespace standin::people
