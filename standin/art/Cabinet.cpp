/*
 * Paints the framed windows, ribbons, decks, wells and keys of gaming machines by stacking filled
 * shapes and gradients on a Brush, from the back to the front. The feature object at the end of
 * the inner namespace offers five kinds by name, and their painters pass the brush's area and a
 * colour from colorOf to the public draw functions below. The frame and its lights are separate
 * calls that both compute their bulbs with bulbsOf, so they match if they get the same windows and
 * width. No state is kept between calls.
 */
#include "standin/art/Cabinet.h"

#include <algorithm>
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace cabinet_cpp {

using namespace props;
using namespace theme;

// The frame's layers add their own reach to this radius and the erased holes use it as it is, so
// that all the curves at a corner share one centre.
constexpr double kRadiusWindow = 14;

// Joins neighbouring windows of the same height, so that the bulbs along them are evenly spaced.
std::vector<Rect> joined(std::span<const Rect> windows, double reach) {
  // Each window is compared with the last joined rectangle alone, so neighbours must follow each
  // other from left to right. They are level if y and height together differ by less than one
  // unit. With a reach of 56, windows from 0 to 200 and from 230 to 430 become one from 0 to 430.
  std::vector<Rect> rects;
  for (const Rect& window : windows) {
    Rect* last = rects.empty() ? nullptr : &rects.back();
    bool fLevel = last && std::abs(last->y - window.y) + std::abs(last->height - window.height) < 1;
    if (fLevel && std::abs(window.x - last->right()) < reach) {
      *last = last->united(window);
    } else {
      rects.push_back(window);
    }
  }
  return rects;
}

// The places of the bulbs: along the middle of the frame, where it is an outer edge.
std::vector<Point> bulbsOf(std::span<const Rect> windows, double width) {
  std::vector<Rect> rects = joined(windows, width);
  // The wanted distance between bulbs: a width of 56 gives 106.4, and narrow frames get at least
  // 80.
  double step = std::max(width * 1.9, 80.), half = width / 2;
  std::vector<Point> bulbs;
  auto add = [&](Point at) {
    // A rectangle's own bulbs lie half a frame outside it, one unit beyond this test. So it drops
    // those that would fall into another rectangle's window or the inner half of its frame.
    auto fCovers = [&](const Rect& rect) { return rect.grown(half - 1, half - 1).contains(at); };
    // Where two frames run close together, the bulb that was added first stays, so the order of
    // the windows matters.
    auto fNear = [&](Point other) { return std::hypot(other.x - at.x, other.y - at.y) < step * 0.6; };
    if (std::ranges::none_of(rects, fCovers) && std::ranges::none_of(bulbs, fNear)) bulbs.push_back(at);
  };
  for (const Rect& rect : rects) {
    Rect line = rect.grown(half, half);
    const Point corners[] = {
        {line.x, line.y}, {line.right(), line.y}, {line.right(), line.bottom()}, {line.x, line.bottom()}};
    for (int side = 0; side < 4; ++side) {
      Point from = corners[side], way = corners[(side + 1) % 4] - from;
      // Rounds to a whole number of bulbs for each side, then centres each in its share, which
      // keeps them off the corners. A side of 600 with a step of 106.4 gets 6 bulbs, 100 apart,
      // the first 50 from the corner.
      int count = std::max(1, int(std::lround(std::hypot(way.x, way.y) / step)));
      for (int i = 0; i < count; ++i) add(from + way * ((i + 0.5) / count));
    }
  }
  return bulbs;
}

uint32_t colorOf(const Look& look) {
  uint32_t color = look.fColor ? look.color : kWine;
  // A disabled look goes most of the way to grey and skips lit(), which adapts the colour in the
  // other states.
  return look.state == State::Disabled ? mix(color, kGrey, 0.75) : look.lit(color);
}

void paintCabinet(Brush& brush, const Look& look) {
  double width = look.number("frame", 56);
  Rect window = brush.area().grown(-width, -width);
  // The backdrop reaches 4 units under the frame, so that no gap shows along the window's edge. It
  // has to come before the frame, which would otherwise be covered there.
  if (look.option("inside") != "clear") {
    brush.fill(Path(window.grown(4, 4)), upright(window, darker(colorOf(look), 0.8), darker(colorOf(look), 0.55)));
  }
  drawCabinetFrame(brush, {&window, 1}, width, colorOf(look));
}

const Feature feature{
    Kind{"cabinet", &paintCabinet},
    Kind{"title",
         [](Brush& brush, const Look& look) { drawRibbon(brush, brush.area(), colorOf(look), look.option("says")); }},
    Kind{"deck", [](Brush& brush, const Look& look) { drawDeck(brush, brush.area(), colorOf(look)); }},
    Kind{"sunk",
         [](Brush& brush, const Look& look) { drawWell(brush, brush.area(), std::min(36., look.leastSlice())); }},
    Kind{"key",
         [](Brush& brush, const Look& look) { drawKey(brush, brush.area(), colorOf(look), look.option("says")); }},
};

}  // namespace cabinet_cpp

void drawCabinetFrame(Brush& brush, std::span<const Rect> windows, double width, uint32_t color) {
  using namespace cabinet_cpp;
  std::vector<Rect> rects = joined(windows, width);
  // The metal and the colour are shaded over the bounds of all frames together, so that the light
  // runs on evenly from one window's frame to the next.
  Rect all;
  for (const Rect& rect : rects) all = all.united(rect.grown(width, width));
  // The frame is drawn from the outside to the inside, each layer over the one before.
  auto layer = [&](double share, const Paint& paint, double down = 0) {
    double reach = width * share;
    for (const Rect& rect : rects)
      brush.box(rect.grown(reach, reach).moved(0, down * width), kRadiusWindow + reach, paint);
  };
  // Every layer is a filled box that covers the windows too. The group confines the erasing at its
  // end to these layers; without it, a backdrop painted earlier would be wiped out as well.
  brush.canvas.beginGroup();
  layer(1, Paint(darker(kBrass, 0.82)));
  layer(0.95, Paint(darker(kBrass, 0.4)));
  layer(0.92, Paint(lighter(kBrass, 0.75)), -0.03);
  layer(0.89, metal(all, kBrass));
  layer(0.78, Paint(darker(color, 0.8)));
  layer(0.73, upright(all, darker(color, 0.1), darker(color, 0.45)), 0.02);
  layer(0.26, Paint(darker(color, 0.8)));
  layer(0.21, metal(all, kBrass));
  layer(0.07, Paint(darker(kBrass, 0.82)));
  for (const Rect& rect : rects) brush.fill(Path::roundedRect(rect, kRadiusWindow), Paint(0), Blend::Erase);
  brush.canvas.endGroup();
  // Bulbs come after the group, on top of the finished frame. Their centres are at half the width,
  // within the coloured band that stays visible between about 0.26 and 0.73.
  for (Point at : bulbsOf(windows, width)) {
    brush.fill(Path::ellipse(around(at, width * 0.2, width * 0.2)), Paint(darker(kBrass, 0.35)));
    bulb(brush, at, width * 0.16);
  }
}

void drawCabinetLights(Brush& brush, std::span<const Rect> windows, double width, int every) {
  for (int i = 0; Point at : cabinet_cpp::bulbsOf(windows, width)) {
    // Counts the bulbs that bulbsOf kept, starting with a lit one: 2 lights the first, third and
    // fifth. `every` must not be zero, as it divides.
    if (i++ % every == 0) props::bulb(brush, at, width * 0.34, 0xFFD04A);
  }
}

void drawRibbon(Brush& brush, const Rect& where, uint32_t color, std::string_view stTitle, const char* font) {
  using namespace cabinet_cpp;
  // The tails are limited by both directions: 500 by 100 units give a tail of 60, as 12% of the
  // width is less than 62% of the height.
  double high = where.height, tail = std::min(high * 0.62, where.width * 0.12), line = high * 0.022;
  Rect band{where.x + tail, where.y + line, where.width - 2 * tail, high * 0.82};
  // Both ends share one outline, mirrored by the sign of `inwards`. It runs 1.6 tails inwards and
  // so ends beneath the band, which is drawn later and hides the seam; the point at 0.42 cuts the
  // notch.
  for (auto [edge, inwards] : {std::pair{where.x + line, 1.}, {where.right() - line, -1.}}) {
    auto at = [&](double along, double down) { return Point{edge + inwards * along * tail, where.y + down * high}; };
    Path end = polygon({at(0, 0.24), at(1.6, 0.24), at(1.6, 0.97), at(0, 0.97), at(0.42, 0.6)});
    brush.canvas.stroke(end, 2 * line, Paint(darker(color, 0.8)));
    brush.fill(end, upright(where, darker(color, 0.1), darker(color, 0.45)));
    // The dark triangle is the fold: it hangs out below the band, whose lower edge is at about
    // 0.84 of the height.
    brush.fill(polygon({at(1, 0.8), at(1.6, 0.8), at(1.6, 0.97)}), Paint(darker(color, 0.75)));
  }
  brush.box(band.grown(line, line), 3 * line, Paint(darker(color, 0.8)));
  brush.box(band, 2 * line,
            Paint::linear({0, band.y}, {0, band.bottom()},
                          {{0, lighter(color, 0.28)}, {0.35, color}, {1, darker(color, 0.42)}}));
  for (double share : {0.07, 0.93}) {
    Rect braid = around({band.center().x, band.y + band.height * share}, band.width / 2, line * 0.9);
    brush.fill(Path(braid),
               Paint::linear({band.x, 0}, {band.right(), 0},
                             {{0, darker(kBrass, 0.2)}, {0.4, lighter(kBrass, 0.7)}, {1, darker(kBrass, 0.2)}}));
  }
  // The margins keep the letters between the two braids, which lie at 7% and 93% of the band's
  // height.
  if (!stTitle.empty()) brush.text(stTitle, band.grown(-high * 0.2, -band.height * 0.11), signLetters(font));
}

void drawDeck(Brush& brush, const Rect& where, uint32_t color) {
  using namespace cabinet_cpp;
  brush.fill(Path(where), Paint::linear({0, where.y}, {0, where.bottom()},
                                        {{0, darker(color, 0.7)},
                                         {0.16, lighter(color, 0.12)},
                                         {0.5, darker(color, 0.25)},
                                         {1, darker(color, 0.68)}}));
  // One glow for each half of the deck, in its upper 60%.
  for (double x : {0.25, 0.75}) {
    glow(brush, {where.x + where.width * (x - 0.25), where.y, where.width / 2, where.height * 0.6}, kCream, 0.14);
  }
  Rect lip{where.x, where.y, where.width, std::min(20., where.height * 0.08)};
  brush.fill(Path(lip),
             Paint::linear({0, lip.y}, {0, lip.bottom()},
                           {{0, darker(kBrass, 0.6)}, {0.3, lighter(kBrass, 0.7)}, {1, darker(kBrass, 0.6)}}));
}

void drawWell(Brush& brush, const Rect& where, double radius) {
  using namespace cabinet_cpp;
  // Dark above and light below is the reverse of a raised edge, which makes the box look sunken
  // under light from above.
  brush.box(where, radius, upright(where, darker(kBrass, 0.65), lighter(kBrass, 0.45)));
  Rect floor = where.grown(-6, -6);
  brush.box(floor, radius - 6, upright(floor, 0x050306, 0x2A2029));
  brush.rim(floor, radius - 6, 5, Paint(0, 0.55));
}

void drawKey(Brush& brush, const Rect& where, uint32_t color, std::string_view stLabel) {
  using namespace cabinet_cpp;
  // The ring is 9% of the shorter side within limits: 60 gives 8, 100 gives 9, and from 200 on it
  // stays 18.
  double side = std::min(where.width, where.height), radius = side * 0.36, ring = std::clamp(side * 0.09, 8., 18.);
  brush.box(where, radius, Paint(darker(kBrass, 0.8)));
  brush.box(where.grown(-ring / 4, -ring / 4), radius - ring / 4, metal(where, kBrass));
  Rect face = where.grown(-ring, -ring),
       shine{face.x + ring * 0.8, face.y + ring * 0.45, face.width - ring * 1.6, face.height * 0.45};
  brush.box(face, radius - ring, upright(face, lighter(color, 0.2), darker(color, 0.4)));
  brush.box(shine, radius - ring * 1.5, upright(shine, 0xFFFFFF, 0xFFFFFF, 0.4, 0.04));
  // A sign takes precedence over a word and is drawn in white on the face; an empty label leaves
  // the key bare.
  if (fSign(stLabel)) return drawSymbol(brush, stLabel, face.grown(-side * 0.1, -side * 0.1), 0xFFFFFF);
  if (stLabel.empty()) return;
  brush.text(stLabel, where.grown(-where.width * 0.15, -where.height * 0.22),
             {.font = kHeavyFont, .top = 0xFFFFFF, .bottom = 0xFFF0C8, .edge = darker(color, 0.7), .widthEdge = 0.035});
}

}  // namespace standin
