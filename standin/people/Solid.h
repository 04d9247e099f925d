#pragma once

#include "standin/people/Sketch.h"

namespace standin::people {

// A horizontal section of a body: an ellipse at the height `c`, around (a, b), with half its width and depth.
struct Ring {
  double c, width, depth, b = 0, a = 0;
};

// A body that consists of a stack of rings, seen from one angle. What is drawn on its surface is described once, and
// comes out right in every view.
//
// A place on the surface is a Point: x is degrees around the body (0 in front, 90 at the avatar's left), y is the
// height.
class Solid {
 public:
  // Makes a body from rings, which are sorted from the lowest to the highest. It is smooth between them, and continues
  // straight beyond them.
  Solid(const std::vector<Ring>& rings, double radView);
  Solid grown(double by) const;
  Solid lifted(double by) const;
  // A copy that grows wider below a height.
  Solid flared(double cFrom, double slope) const;
  // A copy for the avatar's other side.
  Solid mirrored() const;
  // The surface that faces away from the viewer, as it would be seen through the body.
  Solid farSide() const;

  // How far the middle of a horizontal line hangs down, as a share of the ring's depth, since the viewer looks a little
  // from above.
  double tilt = 0.13;

  double bottom() const { return m_rgring.front().c; }
  double top() const { return m_rgring.back().c; }
  Point middle(double c) const;
  // Half of the width that is visible at a height.
  double radius(double c) const;
  Line outline(double cFrom, double cTo) const;
  Line outline() const { return outline(bottom(), top()); }
  // The visible parts of an area or a line on the surface.
  Lines patch(const Line& area) const;
  Lines seam(const Line& line) const;
  Lines ringAt(double c) const { return seam({{-180, c}, {180, c}}); }
  // A flat shape, drawn around the origin, as it looks when it is attached to a place on the surface.
  Lines decal(Point place, const Line& shape) const;
  // The places on the surface that a flat drawing covers when it is projected from the front, or from behind. The
  // drawing's points are (a, c).
  Line front(const Line& drawing, bool fClosed = true) const;
  Line back(const Line& drawing, bool fClosed = true) const;

  // Shades the side away from the light, and adds a gleam on the other. The sketch has to be clipped to an area of the
  // body.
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
  // Turns degrees from the middle of the visible side into a point of the picture.
  Point project(Point turned) const;

  std::vector<Ring> m_rgring;
  double m_sin, m_cos;
  bool m_fFar = false;
};

}  // namespace standin::people
