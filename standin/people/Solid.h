#pragma once

#include "standin/people/Sketch.h"

namespace standin::people {

// A level cut through a body: an ellipse at the height `c` with half its width and depth, around (a, b).
struct Ring {
  double c, width, depth, b = 0, a = 0;
};

// A body that is a stack of rings, seen from one angle. Whatever is drawn on it is described once, and comes out right
// in every view.
//
// A place on its surface is a Point of degrees around it (0 in front, 90 at the avatar's left) and the height.
class Solid {
 public:
  // From the lowest ring to the highest; smooth between them, and straight on beyond.
  Solid(const std::vector<Ring>& rings, double radView);
  Solid grown(double by) const;
  Solid lifted(double by) const;
  // Wider and wider below a height.
  Solid flared(double cFrom, double slope) const;
  // On the avatar's other side.
  Solid mirrored() const;
  // As it would look from the opposite side if it were made of glass.
  Solid farSide() const;

  // How far the middle of a level line sags, as a share of the ring's depth: we look a little from above.
  double tilt = 0.13;

  double bottom() const { return m_rgring.front().c; }
  double top() const { return m_rgring.back().c; }
  Point middle(double c) const;
  // Half the width that is seen.
  double radius(double c) const;
  Line outline(double cFrom, double cTo) const;
  Line outline() const { return outline(bottom(), top()); }
  // What is seen of an area, or of a line, on the surface.
  Lines patch(const Line& area) const;
  Lines seam(const Line& line) const;
  Lines ringAt(double c) const { return seam({{-180, c}, {180, c}}); }
  // A flat thing, drawn about the origin, stuck on at a place.
  Lines decal(Point place, const Line& shape) const;
  // The places that a drawing of (a, c) covers when it is laid on from the front, or from behind.
  Line front(const Line& drawing, bool fClosed = true) const;
  Line back(const Line& drawing, bool fClosed = true) const;

  // The side away from the light, and a gleam on the other; for a sketch that is clipped to something on it.
  void shade(Sketch& sketch, double strength = 1) const;
  // A soft band of light from top to bottom, as on silk. Its place and width are shares of what is seen of it: -1 is
  // the edge on the side of the light, 0 the middle.
  void gleam(Sketch& sketch, double place, double width, double alpha) const;

 private:
  struct Seen {
    double x, radius, reach, degTurn;
  };
  Ring ring(double c) const;
  Seen seen(double c) const;
  // Degrees from the middle of what is seen.
  Point project(Point turned) const;

  std::vector<Ring> m_rgring;
  double m_sin, m_cos;
  bool m_fFar = false;
};

}  // namespace standin::people
