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
// Several lines; as an area, all that lies in any of them.
using Lines = std::vector<Line>;

// "M0 0 Q5 5 10 0 L…", with C as well.
Line curve(std::string_view stPath);
// Smoothly through the points. One that stands twice is a corner.
Line spline(const Line& points, bool fClosed = false);
Line oval(Point center, double radiusX, double radiusY);
Line box(double left, double top, double right, double bottom);
Line star(Point center, double radius, int cpoint, double shareInner);
// A bent leaf: a lock of hair, a brow. It is widest at `shareWidest` of its length, and ends in a tip.
Line lock(Point from, Point via, Point to, double width, double shareWidest = 0.3);
Line mapped(Line line, const Matrix& matrix);
Lines mapped(Lines lines, const Matrix& matrix);
// The mirror image of the right half, and then that half.
Line symmetric(const Line& half);
// With no step longer than this.
Line divided(const Line& line, double step, bool fClosed);
Lines operator+(Lines lines, const Lines& more);
Rect boundsOf(const Lines& lines);

struct Ink {
  Ink(uint32_t color, double alpha = 1) : color(color), alpha(alpha) {}
  // Takes the colour that its wearer has chosen.
  Ink(Kavatarcolor region);

  uint32_t color;
  double alpha = 1;
  std::optional<Kavatarcolor> region;
};

// How far an outline reaches beyond what it surrounds.
constexpr double kOutline = 1.5;

class Sketch {
 public:
  using Clips = std::vector<std::shared_ptr<const Lines>>;
  struct Mark {
    Lines lines;
    Ink ink;
    double width;  // 0 fills
    Clips clips;
    std::string_view stGroup;
    int frame;
  };

  void fill(const Lines& area, const Ink& ink);
  void stroke(const Lines& lines, double width, const Ink& ink);
  // Around the whole area, and not where its pieces overlap: it is filled afterwards.
  void outline(const Lines& area, const Ink& ink, double width = kOutline);
  // Filled, and outlined in a darker shade of its colour.
  void shape(const Lines& area, const Ink& ink, double widthOutline = kOutline);
  // Until `unclip`, all shows only inside the area.
  void clip(const Lines& area);
  void unclip() { m_clips.pop_back(); }
  // Another sketch on top, within what is clipped now.
  void add(const Sketch& other, const Matrix& matrix = {});

  // What is drawn from now on lies in a clip of this name, and shows in this frame only (0: in all).
  std::string_view stGroup;
  int frame = 0;

  const std::vector<Mark>& marks() const { return m_rgmark; }
  // Of all, or of one region.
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

// The colour of the line around an ink.
uint32_t edgeOf(const Ink& ink);

}  // namespace standin::people
