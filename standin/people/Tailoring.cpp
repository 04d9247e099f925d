#include "standin/people/Tailoring.h"

#include <algorithm>
#include <cmath>

namespace standin::people {

namespace tailoring_cpp {

Line blossom() {
  Line line;
  for (double deg = 0; deg < 360; deg += 12) {
    line.push_back(Point{std::sin(deg * kDegree), std::cos(deg * kDegree)} *
                   (3.6 + 4.4 * std::fabs(std::sin(2.5 * deg * kDegree))));
  }
  return line;
}

void weave(Sketch& sketch, const Solid& solid, const Cloth& cloth, const Rect& reach) {
  double low = -reach.bottom() - 8, high = -reach.y + 8;
  double girth = 2 * M_PI * solid.radius(std::min((low + high) / 2, solid.top() - 20));
  auto rows = [&](double step, auto each) {
    for (int row = int(low / step); row * step < high; ++row) each(row, row * step);
  };
  auto columns = [&](double step, double shift, auto each) {
    int count = std::max(3, int(girth / step));
    for (int i = 0; i < count; ++i) each(360 * (i + shift) / count);
  };
  auto scattered = [&](double step, const Line& shape) {
    Lines all;
    rows(step * 0.8, [&](int row, double c) {
      columns(step, row % 2 / 2., [&](double deg) { all = std::move(all) + solid.decal({deg, c}, shape); });
    });
    return all;
  };
  auto level = [&](double step) {
    Lines all;
    rows(step, [&](int, double c) { all = std::move(all) + solid.grown(3).ringAt(c); });
    return all;
  };
  auto upright = [&](double step) {
    Lines all;
    columns(step, 0.5, [&](double deg) { all = std::move(all) + solid.seam({{deg, low}, {deg, high}}); });
    return all;
  };
  switch (cloth.weave) {
    case Weave::Plain:
      return;
    case Weave::Stripes:
      return sketch.stroke(level(17), 6.5, cloth.accent);
    case Weave::Dots:
      return sketch.fill(scattered(21, oval({}, 3.2, 3.2)), cloth.accent);
    case Weave::Check:
      sketch.stroke(level(22), 9, {0x1A0A20, 0.28});
      return sketch.stroke(upright(22), 9, {0x1A0A20, 0.28});
    case Weave::Flowers:
      sketch.fill(scattered(32, blossom()), cloth.accent);
      return sketch.fill(scattered(32, oval({}, 2.2, 2.2)), 0xF3A23A);
    case Weave::Sequins:
      sketch.fill(scattered(11, star({}, 2, 2, 1)), {cloth.accent, 0.5});
      return sketch.fill(scattered(37, star({}, 5.5, 4, 0.25)), 0xFFFFFF);
    case Weave::Ribs:
      return sketch.stroke(upright(8), 1, {0x2A0A24, 0.13});
    case Weave::Pleats:
      return sketch.stroke(upright(22), 1.3, kCrease);
    case Weave::Satin:
      solid.gleam(sketch, -0.48, 0.6, 0.4);
      return solid.gleam(sketch, 0.34, 0.26, 0.16);
    case Weave::Glitter:
      // It lightens towards the hem.
      for (int i = 1; i < 12; ++i) sketch.fill({between(low, low + (high - low) * i / 12)}, {cloth.accent, 0.035});
      solid.gleam(sketch, -0.45, 0.5, 0.3);
      sketch.fill(scattered(14, star({}, 2.3, 2, 0.8)), {cloth.accent, 0.75});
      return sketch.fill(scattered(34, star({}, 5, 4, 0.25)), 0xFFFFFF);
  }
}

}  // namespace tailoring_cpp

Heights heights(const Fitting& f) {
  return f.fMale ? Heights{461, 414, 312, 274, 246} : Heights{453, 406, 324, 284, 256};
}

// clang-format off
Solid trunk(const Fitting& f) {
  // The client moves men's arms outwards: the shoulders reach out to them.
  if (f.fMale) return f.solid({{240, 44, 22, 1}, {258, 47, 25, 2}, {276, 48, 28, 3}, {300, 45, 27, 1}, {330, 44, 26}, {365, 47, 27, -1},
                               {395, 52, 30, -2}, {418, 59, 29, -2}, {433, 64, 26, -1}, {443, 63, 23}, {451, 55, 20, 1}, {458, 38, 18, 1}, {464, 22, 16.5, 1}, {469, 16, 16, 1}, {474, 15, 15, 1}});
  return f.solid({{250, 43, 22, 2}, {268, 45.5, 26, 4}, {285, 46, 29, 5}, {305, 42, 27, 4}, {326, 34, 23, 1}, {347, 30, 21}, {372, 33, 22, -1}, {390, 38, 27, -4},
                  {405, 41, 30, -5}, {423, 43, 24, -1}, {437, 45, 20, 1}, {445, 41, 17, 2}, {452, 24, 14, 1}, {459, 11.5, 11.5, 1}, {466, 11, 11, 1}});
}

Solid arm(const Fitting& f) {
  if (f.fMale) return f.solid({{262, 8, 8.5, 4, 66}, {277, 8.3, 8.8, 5, 65}, {305, 10.5, 11, 10, 61.5}, {335, 13, 13.3, 15.5, 57.7}, {357, 12.5, 13, 19, 55},
                               {385, 14, 15, 13, 51.5}, {412, 15.5, 17, 7, 46.5}, {429, 15.8, 17, 2.5, 43.7}, {439, 12.5, 14, 1, 41.5}, {444, 7, 8, 0, 39.5}, {445.5, 0, 0, 0, 38}});
  return f.solid({{262, 6.3, 6.8, 2, 59}, {277, 6.5, 7, 3, 58}, {305, 8.2, 8.6, 8, 54.3}, {334, 10.3, 10.6, 13.5, 50.5}, {354, 10, 10.3, 17, 48},
                  {382, 11, 11.8, 11.5, 48}, {410, 12, 13, 6, 47.5}, {428, 12.5, 13.5, 2, 46.3}, {437.5, 10, 11, 1, 44.5}, {442, 5.5, 6, 0, 42.7}, {443, 0, 0, 0, 41.5}});
}

Solid leg(const Fitting& f) {
  if (f.fMale) return f.solid({{16, 10, 11, 0, 24}, {36, 10, 11, 0, 24}, {70, 12, 13, 1, 24}, {122, 16.5, 18, 3, 24}, {152, 15.5, 16.5, 1, 24}, {172, 16, 16.5, 0, 24},
                               {205, 19.5, 21, 0, 24}, {245, 23, 24.5, 1, 24}, {274, 23.5, 25, 1, 24}, {300, 20, 22, 1, 22}});
  return f.solid({{16, 8, 9, 0, 22}, {38, 8, 9, 0, 22}, {70, 10, 11, 1, 22}, {120, 14.5, 16, 3, 22}, {148, 13.5, 14.5, 1, 22}, {168, 14, 14.5, 0, 22},
                  {205, 18, 19.5, 0, 22}, {252, 22.5, 24.5, 1, 22}, {284, 23.5, 25, 2, 22}, {310, 18, 20, 2, 19}});
}
// clang-format on

Line between(double cFrom, double cTo) {
  return box(-200, -cTo, 200, -cFrom);
}

Line ball(const Solid& solid, double c) {
  return oval(solid.middle(c), solid.radius(c), solid.radius(c));
}

Sketch piece(const Sketch& whole, const Lines& region, Sketch beneath) {
  beneath.clip(region);
  beneath.add(whole);
  beneath.unclip();
  return beneath;
}

Sketch capOutline(const Solid& solid, double c, const Ink& ink) {
  Sketch sketch;
  sketch.outline({ball(solid.grown(-0.2), c)}, edgeOf(ink));
  return sketch;
}

void cover(Sketch& sketch, const Solid& solid, const Lines& area, const Cloth& cloth, bool fOutline) {
  if (fOutline) sketch.outline(area, edgeOf(cloth.ink));
  sketch.fill(area, cloth.ink);
  sketch.clip(area);
  tailoring_cpp::weave(sketch, solid, cloth, boundsOf(area));
}

void finish(Sketch& sketch, const Solid& solid) {
  solid.shade(sketch);
  sketch.unclip();
}

Part& putGlints(Fitting& f, const char* stName, Marker marker, int layer, const Solid& solid, const Line& places) {
  constexpr double kRadii[] = {8.5, 5.5, 2.5, 0, 0, 2.5, 5.5};
  Sketch sketch;
  for (Point place : places) {
    for (double radius : kRadii) {
      ++sketch.frame;
      if (radius == 0) continue;
      Lines light = solid.decal(place, oval({}, radius * 0.7, radius * 0.7)),
            ray = solid.decal(place, star({}, radius, 4, 0.14));
      if (light.empty()) continue;
      sketch.fill(light, {0xFFFFFF, 0.35});
      sketch.fill(ray, 0xFFFFFF);
    }
  }
  Part& part = marker == Head ? f.putOnHead(stName, layer, sketch) : f.put(stName, marker, layer, sketch);
  part.dframe = 5;
  return part;
}

void tube(Sketch& sketch, const Solid& solid, double cFrom, double cTo, const Cloth& cloth) {
  cover(sketch, solid, {solid.outline(cFrom, cTo)}, cloth);
  finish(sketch, solid);
}

}  // namespace standin::people
