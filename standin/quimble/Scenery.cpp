/*
 * Paints the game's pictures, one function for each kind named in the feature at the end. A
 * function gets a Brush to paint with and a Look that brings size, colour, symbol or state. Layers
 * go on from back to front, so the order of the calls decides what covers what. The map and the
 * beach use fixed coordinates and depend on their canvas size, while islands, logo and beam scale
 * with theirs.
 */
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// The pictures of the sea with its islands, their beaches, and the things of the game.
namespace standin::islands {
namespace scenery_cpp {

using namespace theme;
using props::around;
using props::polygon;

constexpr uint32_t kSea = 0x1AA3C8, kDeep = 0x0B3A57, kSand = 0xF3D9A0, kLeaf = 0x3FA45B, kGold = 0xFFD966;

void oval(Brush& brush, const Rect& where, uint32_t top, uint32_t bottom, double alpha = 1) {
  brush.fill(Path::ellipse(where), upright(where, top, bottom, alpha, alpha));
}

// Strokes 70 short waves that start at random points between top and bottom, where bottom must be
// the larger. The fixed seed gives the same waves at every painting.
void ripples(Brush& brush, double top, double bottom) {
  PRandom random(5);
  for (int i = 0; i < 70; ++i) {
    Point at{double(random.nextIntRange(int32_t(brush.width))), top + random.nextIntRange(int32_t(bottom - top))};
    Path path;
    path.moveTo(at);
    // Sixteen steps of 8 make a wave 128 wide that swings up to 9 up and down. Near the right edge
    // it may run out of the picture.
    for (double x = 8; x <= 128; x += 8) path.lineTo(at + Point{x, 9 * std::sin(x / 10)});
    brush.canvas.stroke(path, 7, upright(brush.area(), 0xFFFFFF, 0xFFFFFF, 0.22, 0.22));
  }
}

// The white oval is larger and painted first, so it shows as a rim of foam around the sand.
void sandCorner(Brush& brush) {
  oval(brush, around({200, 2230}, 800, 330), 0xFFFFFF, 0xFFFFFF, 0.5);
  oval(brush, around({200, 2240}, 740, 300), kSand, darker(kSand, 0.25));
}

void seaMap(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), upright(brush.area(), lighter(kSea, 0.25), darker(kSea, 0.35)));
  brush.light({1600, 900}, 1400, 0xBFF5F0, 0.35);
  ripples(brush, 0, brush.height);
  // A dotted route in an arch: it starts at 1010, 1300, peaks at 1730, 680 halfway, and comes down
  // towards 2450, 1300. Neighbouring dots are 40 apart across.
  for (double share = 0; share <= 1; share += 1. / 36) {
    Point at{1010 + 1440 * share, 1300 - 620 * std::sin(share * M_PI)};
    oval(brush, around(at, 11, 11), kCream, kCream, 0.8);
  }
  drawSymbol(brush, "⛵", {330, 450, 280, 280});
  drawSymbol(brush, "🐬", {2420, 450, 230, 230});
  drawSymbol(brush, "🐳", {1590, 1720, 270, 270});
  sandCorner(brush);
}

// Draws an island, with its landmark between two palms.
void drawIsland(Brush& brush, const Rect& where, std::string_view stLandmark) {
  // All measures are shares of the width; the height matters only through the bottom edge. On the
  // beach, the width 480 and the bottom 1300 put the foot at 360, 1204, just below the horizon at
  // 1180.
  double w = where.width;
  Point foot{where.center().x, where.bottom() - 0.2 * w};
  oval(brush, around(foot, 0.5 * w, 0.19 * w), 0xD8FBF6, 0xD8FBF6, 0.55);
  oval(brush, around(foot, 0.44 * w, 0.15 * w), kSand, darker(kSand, 0.2));
  oval(brush, around(foot - Point{0, 0.035 * w}, 0.35 * w, 0.1 * w), lighter(kLeaf, 0.25), kLeaf);
  drawSymbol(brush, "🌴", {foot.x - 0.42 * w, foot.y - 0.38 * w, 0.36 * w, 0.36 * w});
  drawSymbol(brush, "🌴", {foot.x + 0.1 * w, foot.y - 0.32 * w, 0.3 * w, 0.3 * w});
  // Comes last, so the landmark stands in front of the palms.
  drawSymbol(brush, stLandmark, {foot.x - 0.21 * w, foot.y - 0.4 * w, 0.42 * w, 0.42 * w});
}

void island(Brush& brush, const Look& look) {
  drawIsland(brush, brush.area(), look.stSymbol);
}

// A beach. Its sky has the colour of the look.
void beach(Brush& brush, const Look& look) {
  constexpr double kYHorizon = 1180, kYShore = 1800;
  // Sky and sea share the horizon as their edge, so no gap stays between them. The sea takes some
  // of the sky's colour to match it.
  Rect sky{0, 0, brush.width, kYHorizon}, sea{0, kYHorizon, brush.width, brush.height - kYHorizon};
  brush.fill(Path(sky), upright(sky, look.color, mix(look.color, 0xFFE9C4, 0.8)));
  brush.light({420, 1050}, 800, 0xFFF3CE, 0.8);
  brush.fill(Path(sea), upright(sea, darker(mix(kSea, look.color, 0.3), 0.15), lighter(kSea, 0.5)));
  ripples(brush, kYHorizon + 30, kYShore);
  drawIsland(brush, {120, 880, 480, 420}, look.stSymbol);
  // Foam and sand follow the ripples and cover those that reach the shore.
  oval(brush, around({1440, kYShore + 500}, 2500, 540), 0xFFFFFF, 0xFFFFFF, 0.8);
  oval(brush, around({1440, kYShore + 520}, 2450, 520), kSand, darker(kSand, 0.4));
}

// Measures go by the height, so the fruits keep their shape in a wider logo. At a height of 100
// their centres are 42 from the ends, and the text begins at 82; the width must therefore exceed
// 164.
void logo(Brush& brush, const Look& look) {
  double h = look.height;
  props::leaning(brush, "🍍", {0.42 * h, 0.5 * h}, 0.68 * h, -0.25);
  props::leaning(brush, "🍉", {look.width - 0.42 * h, 0.5 * h}, 0.64 * h, 0.25);
  brush.text("Quimble", brush.area().grown(-0.82 * h, -0.08 * h), props::raisedGold(kSignFont));
}

void panel(Brush& brush, const Look&) {
  brush.box(brush.area(), 36, upright(brush.area(), lighter(kDeep, 0.06), kDeep, 0.94, 0.94));
  brush.rim(brush.area(), 36, 7, Paint(kSand));
}

void row(Brush& brush, const Look&) {
  brush.box(brush.area(), 28, Paint(mix(kDeep, kSea, 0.35)));
}

// White under the pointer, sand when pressed, otherwise cream. All three shade into sand towards
// the bottom.
void cell(Brush& brush, const Look& look) {
  uint32_t color = look.state == State::Over ? 0xFFFFFF : look.state == State::Down ? kSand : kCream;
  brush.box(brush.area(), 30, upright(brush.area(), color, mix(color, kSand, 0.55)));
}

void band(Brush& brush, const Look& look) {
  Rect belt = brush.area().grown(-16, -16);
  brush.box(brush.area(), 60, upright(brush.area(), 0xC8925A, kBrown));
  brush.box(belt, 46, upright(belt, darker(kDeep, 0.3), lighter(kDeep, 0.1)));
  // Arrow heads that point left, 170 apart. A band 1000 wide gets five, at 140, 310, 480, 650 and
  // 820.
  for (double x = 140; x < look.width - 140; x += 170) {
    Path arrow;
    arrow.moveTo({x + 45, belt.y + 85}).lineTo({x, look.height / 2}).lineTo({x + 45, belt.bottom() - 85});
    brush.canvas.stroke(arrow, 16, Paint(lighter(kDeep, 0.16)));
  }
}

// A disc, perhaps with a digit on it.
void disc(Brush& brush, const Look& look) {
  // Half of the rim's width of 8 lies outside the ellipse, so a margin of 5 keeps it within the
  // picture.
  Rect all = brush.area().grown(-5, -5);
  oval(brush, all, lighter(look.color, 0.1), darker(look.color, 0.2));
  brush.canvas.stroke(Path::ellipse(all), 8, Paint(0xFFFFFF));
  std::string digit = look.option("says");
  if (!digit.empty()) brush.text(digit, all.grown(-22, -22), {.font = kHeavyFont, .top = 0xFFFFFF, .bottom = 0xFFFFFF});
}

void daubMark(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-8, -8);
  // The fill is partly transparent, so what lies under the mark can still be seen.
  oval(brush, all, lighter(kPink, 0.1), kPink, 0.78);
  brush.canvas.stroke(Path::ellipse(all), 12, Paint(darker(kPink, 0.25)));
}

void beam(Brush& brush, const Look& look) {
  // The beam widens from 24 % of the width at the top to all of it at the foot, and fades on the
  // way down.
  double w = look.width, h = look.height;
  brush.fill(polygon({{0.38 * w, 0}, {0.62 * w, 0}, {w, h}, {0, h}}),
             upright(brush.area(), 0xB6FF9A, kGold, 0.9, 0.25));
}

const Feature feature{Kind{"qb_map", &seaMap},    Kind{"qb_island", &island}, Kind{"qb_beach", &beach},
                      Kind{"qb_logo", &logo},     Kind{"qb_panel", &panel},   Kind{"qb_row", &row},
                      Kind{"qb_cell", &cell},     Kind{"qb_band", &band},     Kind{"qb_disc", &disc},
                      Kind{"qb_daub", &daubMark}, Kind{"qb_beam", &beam}};

}  // namespace scenery_cpp
}  // namespace standin::islands
