/*
 * Does the geometry of polygons that are given as a list of corners. The loops over edges pair
 * each corner with the one before it and begin with the last, which closes the polygon. Overlaps
 * and bounding boxes both rest on projecting the corners onto an axis.
 */
#include "rooms/pathfinder/RoomGridPoly.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/picture/Canvas.h"

namespace rooms {

namespace roomGridPoly_cpp {

// The range of the corners along an axis.
std::pair<double, double> rangeAlong(const RoomGridPoly& poly, Point axis) {
  // Without corners the range stays inverted, from infinity to minus infinity.
  std::pair<double, double> range{INFINITY, -INFINITY};
  for (Point vertex : poly.vertices) {
    double along = vertex.x * axis.x + vertex.y * axis.y;
    range = {std::min(range.first, along), std::max(range.second, along)};
  }
  return range;
}

}  // namespace roomGridPoly_cpp

RoomGridPoly RoomGridPoly::fromRect(const Rect& rect) {
  return {{{rect.x, rect.y}, {rect.right(), rect.y}, {rect.right(), rect.bottom()}, {rect.x, rect.bottom()}}};
}

bool RoomGridPoly::intersects(const RoomGridPoly& first, const RoomGridPoly& second) {
  using namespace roomGridPoly_cpp;
  for (const std::vector<Point>* corners : {&first.vertices, &second.vertices}) {
    for (std::size_t i = 0, j = corners->size() - 1; i < corners->size(); j = i++) {
      // If a line separates two convex polygons, one parallel to an edge does, too. So the corners
      // are compared along the normal of each edge, and one gap is proof enough. The comparison is
      // strict, so touching counts as overlapping.
      Point edge = (*corners)[i] - (*corners)[j], axis{-edge.y, edge.x};
      auto a = rangeAlong(first, axis), b = rangeAlong(second, axis);
      if (a.second < b.first || b.second < a.first) return false;
    }
  }
  return true;
}

bool RoomGridPoly::contains(Point point) const {
  bool fInside = false;
  for (std::size_t i = 0, j = vertices.size() - 1; i < vertices.size(); j = i++) {
    Point p = vertices[i], q = vertices[j];
    // Counts the edges to the right of the point. An edge whose ends lie on the same side of the
    // point's height is skipped, so the division never meets a level edge. For a square from 0 to
    // 10, the point (0, 0) has one edge to its right and is inside; (10, 5) has none.
    if ((p.y <= point.y) != (q.y <= point.y) && point.x < p.x + (q.x - p.x) * (point.y - p.y) / (q.y - p.y))
      fInside = !fInside;
  }
  return fInside;
}

bool RoomGridPoly::containsPoly(const RoomGridPoly& other) const {
  // Only corners are tested, which is enough if this polygon is convex. A rectangle doesn't
  // contain itself, since its right corners count as outside.
  return std::ranges::all_of(other.vertices, [this](Point vertex) { return contains(vertex); });
}

Rect RoomGridPoly::getBoundingRect() const {
  if (vertices.empty()) return {};
  auto [left, right] = roomGridPoly_cpp::rangeAlong(*this, {1, 0});
  auto [top, bottom] = roomGridPoly_cpp::rangeAlong(*this, {0, 1});
  return {left, top, right - left, bottom - top};
}

platform::Path RoomGridPoly::outline() const {
  platform::Path path;
  if (!vertices.empty()) path.moveTo(vertices.back());
  for (Point vertex : vertices) path.lineTo(vertex);
  return path;
}

void RoomGridPoly::offset(double dx, double dy) {
  for (Point& vertex : vertices) vertex = vertex + Point{dx, dy};
}

void RoomGridPoly::rotate(double radAngle) {
  // The angle is negated because y grows downwards on the screen.
  Matrix turn = Matrix::rotation(-radAngle);
  for (Point& vertex : vertices) vertex = turn.apply(vertex);
}

}  // namespace rooms
