/*
 * Turns places in a room into painted shapes, where a runs across, b into the depth and c upwards.
 * Flat outlines are built from corners that at() projects, and the solid shapes, walls and lights
 * fill such outlines. Nothing is sorted by depth: what is painted later covers what was there, so
 * callers have to go from back to front. Upright is the other way to draw, and it changes the
 * canvas for as long as it lives.
 */
#include "standin/rooms/Easel.h"

#include <cmath>

namespace standin {

using theme::darker, theme::lighter;

namespace easel_cpp {

// Limits for drawing: a depth behind the viewer, and a height above everything that is visible.
constexpr double kBehindViewer = -200, kCeiling = 4000;

}  // namespace easel_cpp

// Mixes the bits with unsigned arithmetic, which may overflow by design and wraps around. The
// lowest 16 bits are then divided by 65536, so the result can be 0 but stays below 1.
double noise(int first, int second) {
  uint32_t bits = uint32_t(first) * 374761393u + uint32_t(second) * 668265263u + 97;
  bits = (bits ^ bits >> 13) * 1274126177u;
  return ((bits ^ bits >> 16) & 0xFFFF) / 65536.;
}

// One scale serves both directions, since the plane faces the viewer. Methods of the easel that
// draw in room coordinates mustn't be called meanwhile, as their results would be transformed a
// second time. Instances have to end in the reverse order of their creation, because each one
// restores the latest saved state.
Easel::Upright::Upright(Easel& easel, double a, double b, double c) : m_canvas(easel.brush.canvas) {
  Point origin = easel.at(a, b, c);
  m_canvas.save();
  m_canvas.transform({Lens::scaleAt(b), 0, 0, Lens::scaleAt(b), origin.x, origin.y});
}

Path Easel::flat(const Rect& foot, double c) const {
  return props::polygon({at(foot.x, foot.y, c), at(foot.right(), foot.y, c), at(foot.right(), foot.bottom(), c),
                         at(foot.x, foot.bottom(), c)});
}

Path Easel::disc(Point center, double radius, double c) const {
  // Small discs aren't drawn in true perspective. At this wide angle it would distort them, and they would look wrong
  // beside avatars.
  double scale = Lens::scaleAt(center.y);
  // A small disc is an ellipse with 0.42 of its width as its height, at every depth. Larger ones
  // are projected point by point, every 5 degrees.
  if (radius < 150)
    return Path::ellipse(props::around(at(center.x, center.y, c), radius * scale, radius * scale * 0.42));

  constexpr int kccorner = 72;
  Path path;
  for (int i = 0; i < kccorner; ++i) {
    double rad = 2 * M_PI * i / kccorner;
    Point point = at(center.x + radius * std::cos(rad), center.y + radius * std::sin(rad), c);
    i ? path.lineTo(point) : path.moveTo(point);
  }
  return path.close();
}

Path Easel::side(double a, double bFrom, double bTo, double cFrom, double cTo) const {
  return props::polygon({at(a, bFrom, cFrom), at(a, bTo, cFrom), at(a, bTo, cTo), at(a, bFrom, cTo)});
}

void Easel::box(const Rect& foot, double cFrom, double cTo, uint32_t color, double radius) {
  // The body is shrunk by the radius, and strokes twice as wide as the radius bring it back to its
  // full size with soft edges. So the foot and the height should exceed twice the radius.
  Rect core = foot.grown(-radius, -radius);
  cFrom += radius, cTo -= radius;
  double width = 2 * radius * Lens::scaleAt(foot.y);
  auto face = [&](const Path& path, double widthEdge, uint32_t top, uint32_t bottom) {
    Paint paint = upright(path.bounds().grown(0, width / 2), top, bottom);
    brush.fill(path, paint);
    brush.canvas.stroke(path, widthEdge, paint);
  };
  double aCamera = venue.lens.aCamera;
  // A side is visible just when the whole core is to one side of the camera, and then it is the
  // one nearer to the middle. The front covers its edge next, and the top comes last.
  if (core.x > aCamera || core.right() < aCamera)
    face(side(core.x > aCamera ? core.x : core.right(), core.y, core.bottom(), cFrom, cTo), width, darker(color, 0.28),
         darker(color, 0.5));
  face(props::polygon({at(core.x, core.y, cFrom), at(core.right(), core.y, cFrom), at(core.right(), core.y, cTo),
                       at(core.x, core.y, cTo)}),
       width, color, darker(color, 0.36));
  // From the eye's height upwards, the top can't be seen.
  if (cTo < Lens::kHeight) face(flat(core, cTo), width * 0.9, lighter(color, 0.06), lighter(color, 0.22));
}

void Easel::cylinder(Point center, double radius, double cFrom, double cTo, uint32_t color, double radiusTop) {
  if (radiusTop <= 0) radiusTop = radius;
  // The body consists of thin slices, each a little higher than the one before. So it is right in any perspective.
  Paint paint = props::rounded(disc(center, std::max(radius, radiusTop), (cFrom + cTo) / 2).bounds(), color);
  // There is about one slice for every 2 units of height, and at least one. A height of 16 gives 9
  // slices. The last one ends short of cTo, where the top is drawn.
  int cslice = int((cTo - cFrom) / 2) + 1;
  for (int i = 0; i < cslice; ++i) {
    double share = double(i) / cslice;
    brush.fill(disc(center, radius + (radiusTop - radius) * share, cFrom + (cTo - cFrom) * share), paint);
  }
  Path top = disc(center, radiusTop, cTo);
  brush.fill(top, upright(top.bounds(), lighter(color, 0.08), lighter(color, 0.26)));
}

void Easel::shadow(const Rect& foot) {
  // A square foot is taken for that of a round thing.
  if (foot.width == foot.height)
    return props::glow(brush, disc(foot.center(), foot.width / 2).bounds().grown(60, 36), theme::kNight, 0.9);
  // Seven strokes on the same outline, each narrower than the last, add up to about 0.33 at the
  // edge and fade outwards. The fill of 0.3 continues that inside.
  for (double reach = 70; reach > 0; reach -= 10) {
    Path path = flat(foot.grown(-20, -20));
    brush.canvas.stroke(path, 2 * reach * Lens::scaleAt(foot.y) * 0.8, Paint(theme::kNight, 0.055));
  }
  brush.fill(flat(foot.grown(-20, -20)), Paint(theme::kNight, 0.3));
}

void Easel::light(Point center, double radius, uint32_t color, double alpha) {
  props::glow(brush, disc(center, radius).bounds(), color, alpha);
}

void Easel::floor(uint32_t colorFar, uint32_t colorNear) {
  // The floor starts one unit higher than the back wall ends, so that no gap can open between
  // them.
  double y = at(0, venue.bWall).y - 1;
  Rect rect{0, y, brush.width, brush.height - y};
  brush.fill(Path(rect), upright(rect, colorFar, colorNear));
}

void Easel::walls(uint32_t color) {
  using namespace easel_cpp;
  Rect back{0, 0, brush.width, at(0, venue.bWall).y};
  brush.fill(Path(back), upright(back, darker(color, 0.45), color));
  for (double sign : {-1, 1}) {
    // The side walls cover the ends of the back wall, which was filled over the picture's whole
    // width. They start behind the viewer so that they run out of the picture.
    double a = venue.lens.aCamera + sign * venue.aWall;
    brush.fill(side(a, kBehindViewer, venue.bWall, 0, kCeiling),
               Paint::linear(at(a, venue.bWall), {1440 + sign * 1440, back.bottom()},
                             {{0, darker(color, 0.55)}, {1, darker(color, 0.25)}}));
  }
  Rect foot{0, back.bottom(), brush.width, 90};
  brush.fill(flat({venue.lens.aCamera - venue.aWall, venue.bWall - 320, 2 * venue.aWall, 320}),
             upright(foot, theme::kNight, theme::kNight, 0.4, 0));
}

void Easel::band(double cFrom, double cTo, const Paint& paint) {
  double aLeft = venue.lens.aCamera - venue.aWall, aRight = venue.lens.aCamera + venue.aWall;
  for (double a : {aLeft, aRight}) brush.fill(side(a, easel_cpp::kBehindViewer, venue.bWall, cFrom, cTo), paint);
  // The back wall faces the viewer, so two opposite corners are enough for its part of the band.
  Point from = at(aLeft, venue.bWall, cTo), to = at(aRight, venue.bWall, cFrom);
  brush.fill(Path(Rect{from.x, from.y, to.x - from.x, to.y - from.y}), paint);
}

void Easel::vignette(double alpha) {
  brush.fill(Path(brush.area()),
             Paint::radial(brush.area().center(), 1900, {{0.5, theme::kNight, 0}, {1, theme::kNight, alpha}}));
}

}  // namespace standin
