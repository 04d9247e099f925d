#pragma once

#include "standin/art/Props.h"
#include "standin/rooms/Venue.h"

namespace standin {

// Paints a club's picture. Things are described by their places in the room, and drawn in perspective.
class Easel {
 public:
  Easel(Brush& brush, const Venue& venue) : brush(brush), venue(venue) {}

  Brush& brush;
  const Venue& venue;

  Point at(double a, double b, double c = 0) const { return venue.lens.at(a, b, c); }

  // Flat shapes: horizontal ones at a height, and a vertical one that runs into the depth.
  Path flat(const Rect& foot, double c = 0) const;
  Path disc(Point center, double radius, double c = 0) const;
  Path side(double a, double bFrom, double bTo, double cFrom, double cTo) const;

  // Solid shapes between two heights, lit from above. A radius rounds all of their edges.
  void box(const Rect& foot, double cFrom, double cTo, uint32_t color, double radius = 3);
  void cylinder(Point center, double radius, double cFrom, double cTo, uint32_t color, double radiusTop = 0);
  void shadow(const Rect& foot);
  // Draws light on the floor.
  void light(Point center, double radius, uint32_t color, double alpha);

  // Draws the floor, and the back and side walls. They are dark where they meet.
  void floor(uint32_t colorFar, uint32_t colorNear);
  void walls(uint32_t color);
  // Draws a band along all three walls.
  void band(double cFrom, double cTo, const Paint& paint);
  void vignette(double alpha);

  // While an instance lives, the brush paints on a vertical plane that faces the viewer, in the room's units. Its
  // origin is the given point of the room, and y grows downwards.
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

// A pseudo-random number from 0 to 1, which is always the same for the same arguments.
double noise(int first, int second = 0);

}  // namespace standin
