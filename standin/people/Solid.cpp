/*
 * Models a body as a stack of elliptic rings, and turns places on its surface into points of a
 * picture. The constructor adds rings in between, and the copying methods change those finished
 * rings. For drawing, `seen` tells how a ring looks from the viewing angle, its `degTurn` is added
 * to a place's degrees, and `project` expects the result, where -90 to 90 is visible. `shade` and
 * `gleam` fill areas that follow the rings, in a sketch that the caller has clipped.
 */
#include "standin/people/Solid.h"

#include <algorithm>
#include <cmath>

namespace standin::people {

namespace solid_cpp {

// The part of an area on the visible side of one of the solid's edges.
Line cutAt(const Line& area, double side) {
  Line kept;
  for (std::size_t i = 0; i < area.size(); ++i) {
    Point from = area[i], to = area[i + 1 < area.size() ? i + 1 : 0];
    bool fFrom = from.x * side <= 90, fTo = to.x * side <= 90;
    if (fFrom) kept.push_back(from);
    // From x = 80, y = 0 to x = 100, y = 10, the cut at 90 has y = 5. Its x is exactly 90 or -90,
    // which `patch` relies on to recognise the edge.
    if (fFrom != fTo) kept.push_back({90 * side, from.y + (to.y - from.y) * (90 * side - from.x) / (to.x - from.x)});
  }
  return kept;
}

}  // namespace solid_cpp

Solid::Solid(const std::vector<Ring>& rings, double radView) : m_sin(std::sin(radView)), m_cos(std::cos(radView)) {
  constexpr int kcstep = 5;
  int last = int(rings.size()) - 1;
  for (int i = 0; i < last; ++i) {
    // An end ring stands in for its missing neighbour. That makes its share 1, so the slope there
    // is the one straight to the next ring.
    const Ring &before = rings[std::max(i - 1, 0)], &from = rings[i], &to = rings[i + 1],
               &after = rings[std::min(i + 2, last)];
    // The slope at a ring depends on the lengths of the sections above and below it.
    auto length = [](const Ring& p, const Ring& q) { return std::hypot(q.c - p.c, q.width - p.width); };
    double own = length(from, to), share1 = own / (own + length(before, from)),
           share2 = own / (own + length(to, after));
    for (int step = 0; step < kcstep; ++step) {
      double t = double(step) / kcstep, r = 1 - t;
      auto at = [&](double Ring::*field) {
        return from.*field * r * r * (1 + 2 * t) + to.*field * t * t * (1 + 2 * r) +
               (to.*field - before.*field) * share1 * t * r * r - (after.*field - from.*field) * share2 * t * t * r;
      };
      // Heights have to rise, since `ring` searches them in order and divides by their
      // differences.
      double c = m_rgring.empty() ? from.c : std::max(at(&Ring::c), m_rgring.back().c + 1e-3);
      m_rgring.push_back({c, at(&Ring::width), at(&Ring::depth), at(&Ring::b), at(&Ring::a)});
    }
  }
  m_rgring.push_back(rings.back());
}

Solid Solid::grown(double by) const {
  Solid other = *this;
  for (Ring& ring : other.m_rgring) {
    // Where the solid closes, it grows in height and not in width.
    double share = std::min(1., ring.width / 8);
    ring.width += by * share;
    ring.depth += by * share;
    // Only the top 20 units rise, and only if the solid closes there: by the full amount at the
    // top, and by a quarter of it 10 below.
    ring.c += by * std::pow(std::max(0., 1 - (top() - ring.c) / 20), 2) * (m_rgring.back().width < 4);
  }
  return other;
}

Solid Solid::lifted(double by) const {
  Solid other = *this;
  for (Ring& ring : other.m_rgring) ring.c += by;
  return other;
}

Solid Solid::flared(double cFrom, double slope) const {
  Solid other = *this;
  Ring from = ring(cFrom);
  for (Ring& ring : other.m_rgring) {
    if (ring.c >= cFrom) break;
    ring.width = std::max(ring.width, from.width + (cFrom - ring.c) * slope);
    ring.depth = std::max(ring.depth, from.depth + (cFrom - ring.c) * slope);
  }
  return other;
}

Solid Solid::mirrored() const {
  Solid other = *this;
  for (Ring& ring : other.m_rgring) ring.a = -ring.a;
  return other;
}

Solid Solid::farSide() const {
  Solid other = *this;
  other.m_fFar = true;
  return other;
}

Ring Solid::ring(double c) const {
  const Ring *low = m_rgring.data(), *high = low + m_rgring.size() - 1;
  if (c <= low->c) return *low;
  if (c >= high->c) return *high;
  // `low` stays below `c`, and `high` at or above it, so the division that follows can't be by
  // zero.
  while (high - low > 1) {
    const Ring* half = low + (high - low) / 2;
    (half->c < c ? low : high) = half;
  }
  double t = (c - low->c) / (high->c - low->c), r = 1 - t;
  return {c, low->width * r + high->width * t, low->depth * r + high->depth * t, low->b * r + high->b * t,
          low->a * r + high->a * t};
}

// Turning an ellipse merely shifts the degrees along it, by `degTurn`. From the front, `radius` is
// the width and the shift is 0. From 90 degrees, `radius` is the depth and the shift is 90. The
// tiny additions keep both defined where a ring shrinks to a point.
Solid::Seen Solid::seen(double c) const {
  Ring cut = ring(c);
  double across = (cut.width + 1e-6) * m_cos, along = (cut.depth + 1e-6) * m_sin;
  return {cut.a * m_cos - cut.b * m_sin, std::hypot(across, along), std::hypot(cut.width * m_sin, cut.depth * m_cos),
          std::atan2(along, across) / kDegree + (m_fFar ? 180 : 0)};
}

Point Solid::project(Point turned) const {
  Seen cut = seen(turned.y);
  // The far side is flipped left to right, as it is seen through the body, and its lines arch up
  // instead of hanging down.
  double side = m_fFar ? -1 : 1;
  return {cut.x + side * cut.radius * std::sin(turned.x * kDegree),
          side * tilt * cut.reach * std::cos(turned.x * kDegree) - turned.y};
}

Point Solid::middle(double c) const {
  return {seen(c).x, -c};
}

double Solid::radius(double c) const {
  return seen(c).radius;
}

Line Solid::outline(double cFrom, double cTo) const {
  Line line;
  for (int deg = -90; deg <= 90; deg += 10) line.push_back(project({double(deg), cFrom}));
  std::size_t ifirst = line.size();
  for (const Ring& ring : m_rgring) {
    if (ring.c > cFrom && ring.c < cTo) line.push_back(project({90, ring.c}));
  }
  // The left side goes back down through the same heights. At 90 degrees the tilt adds nothing, so
  // y is just the negated height.
  std::size_t ilast = line.size();
  for (int deg = 90; deg >= -90; deg -= 10) line.push_back(project({double(deg), cTo}));
  while (ilast-- > ifirst) line.push_back(project({-90, -line[ilast].y}));
  return line;
}

Lines Solid::patch(const Line& area) const {
  Line turned = divided(area, 6, true);
  for (Point& place : turned) place.x += seen(place.y).degTurn;
  Rect reach = boundsOf({turned});
  Lines pieces;
  // Degrees repeat after a full turn. An area from 300 to 340 that isn't turned shows up with the
  // shift of -360, at -60 to -20.
  for (double shift : {-720., -360., 0., 360.}) {
    if (reach.x + shift >= 90 || reach.right() + shift <= -90) continue;
    Line piece = mapped(turned, Matrix::translation(shift, 0));
    piece = solid_cpp::cutAt(solid_cpp::cutAt(piece, 1), -1);
    Line drawn;
    for (std::size_t i = 0; i < piece.size(); ++i) {
      Point from = piece[i], to = piece[(i + 1) % piece.size()];
      drawn.push_back(project(from));
      if (std::fabs(from.x) != 90 || to.x != from.x) continue;
      // Along the edge, the line follows the outline of the solid.
      for (std::size_t iring = 0; iring < m_rgring.size(); ++iring) {
        // Rings are visited in the direction of the line, upwards or downwards, so that the added
        // points don't run back and forth.
        double c = m_rgring[from.y < to.y ? iring : m_rgring.size() - 1 - iring].c;
        if ((c - from.y) * (c - to.y) < 0) drawn.push_back(project({from.x, c}));
      }
    }
    pieces.push_back(std::move(drawn));
  }
  return pieces;
}

Lines Solid::seam(const Line& line) const {
  Lines pieces(1);
  for (Point place : divided(line, 5, false)) {
    place.x = std::remainder(place.x + seen(place.y).degTurn, 360);
    if (std::fabs(place.x) <= 91) {
      pieces.back().push_back(project(place));
    } else if (!pieces.back().empty()) {
      pieces.emplace_back();
    }
  }
  return pieces;
}

Lines Solid::decal(Point place, const Line& shape) const {
  place.x += seen(place.y).degTurn;
  double facing = std::cos(place.x * kDegree);
  if (facing < 0.1) return {};
  Point at = project(place);
  // The shape narrows by the root of `facing`, so less than it would in true perspective: at 60
  // degrees to 0.71, not 0.5.
  return {mapped(shape, {std::sqrt(facing), 0, 0, 1, at.x, at.y})};
}

Line Solid::front(const Line& drawing, bool fClosed) const {
  Line places = divided(drawing, 1.5, fClosed);
  // With a width of 20, x = 10 becomes 30 degrees. Points beyond the body end up on its edge, at
  // 90 degrees.
  for (Point& place : places) place.x = std::asin(std::clamp(place.x / ring(place.y).width, -1., 1.)) / kDegree;
  return places;
}

Line Solid::back(const Line& drawing, bool fClosed) const {
  return mapped(front(drawing, fClosed), {-1, 0, 0, 1, 180, 0});
}

void Solid::shade(Sketch& sketch, double strength) const {
  Line dark{middle(top() + 40) + Point{200, 0}, middle(bottom() - 40) + Point{200, 0}};
  auto add = [&](double c) {
    Seen cut = seen(c);
    // The shade is 8 wide at a radius of 20, but at most half the radius on thin parts.
    dark.push_back({cut.x + cut.radius - std::min(cut.radius * 0.5, 5 + cut.radius * 0.15), -c});
  };
  add(bottom() - 40);
  for (const Ring& ring : m_rgring) {
    if (ring.c < top() - 5) add(ring.c);
  }
  add(top() + (m_rgring.back().width < 4 ? -5 : 40));
  dark.push_back({dark.back().x + 16, -top() - 40});
  sketch.fill({dark}, {0x3A0C34, 0.16 * strength});
}

void Solid::gleam(Sketch& sketch, double place, double width, double alpha) const {
  // Five nested bands of a fifth of the strength lie on top of each other, so the light fades
  // towards its edges.
  for (double share : {1., 0.82, 0.64, 0.46, 0.28}) {
    Line left, right;
    for (const Ring& ring : m_rgring) {
      Seen cut = seen(ring.c);
      // It wavers, as cloth does.
      double middle = place + 0.05 * std::sin(ring.c / 17);
      left.push_back({cut.x + cut.radius * (middle - width * share / 2), -ring.c});
      right.push_back({cut.x + cut.radius * (middle + width * share / 2), -ring.c});
    }
    left.insert(left.end(), right.rbegin(), right.rend());
    sketch.fill({left}, {0xFFFFFF, alpha / 5});
  }
}

}  // namespace standin::people
