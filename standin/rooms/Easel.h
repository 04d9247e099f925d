#pragma once

#include "standin/art/Props.h"
#include "standin/rooms/Venue.h"

namespace standin {

// Paints into a club's picture through its lens.
class Easel {
 public:
  Easel(Brush& brush, const Venue& venue) : brush(brush), venue(venue) {}

  Brush& brush;
  const Venue& venue;

  Point at(double a, double b, double c = 0) const { return venue.lens.at(a, b, c); }

  // Level, at a height; and upright, running into the depth at a place across.
  Path flat(const Rect& foot, double c = 0) const;
  Path disc(Point center, double radius, double c = 0) const;
  Path side(double a, double bFrom, double bTo, double cFrom, double cTo) const;

  // Bodies between two heights, lit from above. A radius rounds all edges.
  void box(const Rect& foot, double cFrom, double cTo, uint32_t color, double radius = 3);
  void cylinder(Point center, double radius, double cFrom, double cTo, uint32_t color, double radiusTop = 0);
  void shadow(const Rect& foot);
  // On the floor.
  void light(Point center, double radius, uint32_t color, double alpha);

  // The floor, the back wall and both side walls, dark where they meet.
  void floor(uint32_t colorFar, uint32_t colorNear);
  void walls(uint32_t color);
  // A band along all three walls.
  void band(double cFrom, double cTo, const Paint& paint);
  void vignette(double alpha);

  // While one lives, the brush paints on an upright plane that faces the viewer, in the room's units: its origin is
  // that point of the room, and y grows downwards.
  class Upright {
   public:
    Upright(Easel& easel, double a, double b, double c = 0);
    ~Upright() { m_canvas.restore(); }
    Upright(const Upright&) = delete;

   private:
    Canvas& m_canvas;
  };
};

inline Path lineOf(Point from, Point to) {
  return Path().moveTo(from).lineTo(to);
}

// From 0 up to 1, the same for the same numbers.
double noise(int first, int second = 0);

}  // namespace standin
