// The pool side: a terrace above the sea, at sunset.

#include <cmath>

#include "standin/rooms/Furniture.h"

namespace standin {

namespace poolside_cpp {

using namespace furniture;
using namespace theme;

// The view and the lens share the horizon, so the sea ends where the floor's perspective does. The
// palms, the railing and the hotel's wing all stand at the wall's depth. The door is 400 wide and
// spans 1850 to 2250, within that wing.
constexpr double kHorizon = 542, kWall = 2500, kDoor = 2050;
constexpr uint32_t kStone = 0xF6E3CB;

void paintView(Brush& brush) {
  brush.fill(Path(Rect{0, 0, 2880, kHorizon + 1}),
             Paint::linear({0, 0}, {0, kHorizon}, {{0, 0x4A3A8F}, {0.5, 0xD9648F}, {1, 0xFFC27A}}));
  props::glow(brush, props::around({1300, kHorizon}, 800, 380), 0xFFE9A8, 0.8);
  brush.fill(Path::ellipse(props::around({1300, kHorizon - 30}, 120, 120)), 0xFFF6D0);
  for (int i = 0; i < 14; ++i)
    brush.box(props::around({2880 * noise(i, 1), 170 + 270 * noise(i, 2)}, 130 + 190 * noise(i), 13), 13,
              Paint(0xFFD9C0, 0.3));
  brush.fill(Path().moveTo({1850, kHorizon}).curveTo({2050, 400}, {2230, 480}).curveTo({2400, 430}, {2650, kHorizon}),
             0x7A4A86);
  // The sea reaches down to 542 + 760 = 1302. The slabs' far edge, at depth 2500, is seen at 542 +
  // 1400 * 1800 / 3500 = 1262, so the sea runs on behind the terrace and no gap opens.
  Rect sea{0, kHorizon, 2880, 760};
  brush.fill(Path(sea), Paint::linear({0, sea.y}, {0, sea.bottom()}, {{0, 0xB5709A}, {0.25, 0x5560A8}, {1, 0x1C5A8C}}));
  for (int i = 0; i < 260; ++i) {
    // The power crowds the glints towards the horizon. Odd ones form the sun's trail around 1300,
    // which widens with depth: at 0.5 it is 200 + 620 * 0.5 = 510 wide. Even ones spread over the
    // whole picture.
    double depth = std::pow(noise(i, 3), 1.6), off = noise(i, 4) - 0.5;
    bool fSun = i % 2;
    Point at{fSun ? 1300 + off * (200 + 620 * depth) : 1440 + 2880 * off, kHorizon + 6 + 680 * depth};
    brush.box(props::around(at, 16 + 50 * depth, 1.5 + 2 * depth), 3,
              Paint(fSun ? 0xFFE2A8 : 0xC8D8FF, fSun ? 0.65 - 0.4 * depth : 0.2));
  }
}

void palm(Brush& brush, Point foot, Point crown) {
  for (int i = 0; i < 40; ++i) {
    // Dividing by 39 puts the last of the 40 rings right at the crown. Below, the sideways share
    // is squared, so the trunk starts out steep and leans more and more: halfway up it has covered
    // a quarter of the way to the side.
    double share = i / 39., radius = 46 - 20 * share;
    Rect ring =
        props::around({foot.x + (crown.x - foot.x) * share * share, foot.y + (crown.y - foot.y) * share}, radius, 28);
    brush.box(ring, 14, props::rounded(ring, i % 2 ? 0x8A5E3C : 0x7A5034));
  }
  // The fronds come in pairs, one to each side, from 2 and -2 in steps of 0.36 towards the middle.
  // The eleventh has no partner and stands at 0.2.
  for (int i = 0; i < 11; ++i)
    frond(brush, crown, (i % 2 ? -1 : 1) * (2 - 0.36 * (i / 2)), 520 + 100 * noise(i),
          mix(0x17603F, 0x3E9450, noise(i, 2)));
}

void paintTerrace(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0xE0B596, 0xEBCBA8);
  for (int i = 0; i < 28 * 11; ++i) {
    Path slab = easel.flat({-2800. + 200 * (i % 28), 300. + 200 * (i / 28), 200, 200});
    brush.fill(slab, Paint(0xFFF5E3, 0.25 * noise(i)));
    brush.canvas.stroke(slab, 2, Paint(0xA8785A, 0.35));
  }

  Easel::Upright edge(easel, 0, kWall);
  palm(brush, {-2350, 0}, {-2050, -1650});
  palm(brush, {1500, 0}, {1750, -1750});
  for (double x = -2900; x < 1700; x += 80) {
    Rect baluster{x, -260, 38, 240};
    brush.box(baluster, 19, props::rounded(baluster, kStone));
  }
  for (double y : {-300, -36})
    brush.box({-2900, y, 4600, 42}, 8, upright({0, y, 1, 42}, 0xFFF5E3, darker(kStone, 0.2)));
  // A string of lamps hangs from palm to palm.
  auto along = [](double share) {
    // The last term is the sag. It is zero at both ends and largest in the middle, where the
    // string hangs at -1480 - 40 + 325 = -1195.
    return Point{-2100 + 3800 * share, -1480 - 80 * share + 1300 * share * (1 - share)};
  };
  for (int i = 0; i < 24; ++i) {
    brush.canvas.stroke(lineOf(along(i / 24.), along((i + 1) / 24.)), 4, 0x3A2A3A);
    props::bulb(brush, along((i + 0.5) / 24) + Point{0, 18}, 15);
  }
  // The wing of the hotel with the door.
  Rect wing{1680, -1080, 1300, 1080};
  // The wing comes after the palms and the lamps, so that it hides the railing's end at 1700 and
  // its roof covers part of the right trunk.
  brush.fill(Path(wing), upright(wing, 0xE8B79A, 0xFBE2C4));
  Path roof = props::polygon({{1560, -1040}, {1800, -1330}, {3000, -1330}, {3000, -1040}});
  brush.fill(roof, upright(roof.bounds(), 0xC9603C, 0x9A3A2A));
  for (double x = 1800; x < 3000; x += 70)
    brush.canvas.stroke(lineOf({x, -1330}, {x - 200 * (3000 - x) / 1200, -1040}), 5, Paint(kNight, 0.2));
  brush.fill(Path(Rect{wing.x, -1040, wing.width, 40}), Paint(kNight, 0.2));
  sconce(brush, {2480, -560}, 0xFFC870);
}

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  paintView(brush);
  paintTerrace(easel);

  brush.fill(easel.flat(kPool.grown(70, 60)), Paint(0xA8785A, 0.5));
  brush.fill(easel.flat(kPool.grown(64, 54)), 0xFFF8EE);
  Path water = easel.flat(kPool);
  brush.canvas.save();
  // The clip cuts off whatever reaches past the water: the far shade, which is 4000 wide, the ends
  // of ripples and the light. It has to be lifted before the vignette, which is meant for the
  // whole picture.
  brush.canvas.clip(water);
  brush.fill(water, upright(water.bounds(), 0x1690B8, 0x3CCBD8));
  for (double a : {kPool.x, kPool.right()})
    brush.fill(easel.side(a, kPool.y, kPool.bottom(), -70, 0), Paint(0x0E5F8F, 0.5));
  brush.fill(easel.flat({-2000, kPool.bottom() - 110, 4000, 110}), Paint(0x0E5F8F, 0.5));
  for (int i = 0; i < 220; ++i) {
    Point at{kPool.x + kPool.width * noise(i, 5), kPool.y + kPool.height * noise(i, 6)};
    double reach = 50 + 70 * noise(i);
    brush.canvas.stroke(
        Path()
            .moveTo(easel.at(at.x - reach, at.y))
            .curveTo(easel.at(at.x - 20, at.y + 45), easel.at(at.x + 20, at.y - 45), easel.at(at.x + reach, at.y)),
        4, Paint(0xE0FFFF, 0.1 + 0.22 * noise(i, 7)));
  }
  easel.light({-150, 1700}, 520, 0xFFE2B0, 0.3);
  brush.canvas.restore();
  easel.vignette(0.3);
}

// The diving board. The client lets divers climb up at -1800 and jump from -920, at a depth of 2000 and a height of
// 210.
void board(Easel& easel, const Thing&) {
  // The places in this function are fixed. The thing's foot only serves the shadow, the drawing
  // order and the obstacles, so whoever moves the board must change both. This shade lies on the
  // water, which begins at -1250.
  easel.brush.fill(easel.flat({-1250, 1900, 340, 100}), Paint(kNight, 0.2));
  // Each step is 50 narrower than the one below but ends at the same place, -1700, where the
  // pillar begins.
  for (int step = 0; step < 3; ++step)
    easel.box({-1850. + 50 * step, 1940, 150 - 50. * step, 120}, 60. * step, 60. * step + 60, 0xFFF8EE);
  easel.box({-1700, 1940, 260, 120}, 0, 184, 0xFFF8EE);
  easel.box({-1710, 1935, 830, 130}, 184, 210, kGo, 8);
  // The rail further back is drawn first, so that the nearer one passes in front of it.
  for (double b : {2060, 1940}) {
    Easel::Upright rail(easel, 0, b);
    easel.brush.canvas.stroke(
        Path().moveTo({-1850, 0}).lineTo({-1850, -200}).curveTo({-1760, -400}, {-1620, -380}).lineTo({-1620, -210}), 12,
        kSilver);
  }
}

void parasol(Easel& easel, const Thing& thing) {
  cocktailTable(easel, {nullptr, thing.foot, kCream});
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y);
  easel.brush.fill(Path(Rect{-8, -800, 16, 600}), 0xFFF8EE);
  for (int i = 0; i < 8; ++i) {
    // Eight strips of 110 cover -440 to 440. The right edge of each is the same curve as the left
    // edge of the next, so they join without gaps.
    double x = -440 + 110 * i;
    Path gore = Path()
                    .moveTo({0, -900})
                    .curveTo({x * 0.75, -860}, {x, -700})
                    .curveTo({x + 55, -650}, {x + 110, -700})
                    .curveTo({(x + 110) * 0.75, -860}, {0, -900});
    uint32_t color = i % 2 ? 0xFFF8EE : thing.color;
    easel.brush.fill(gore, upright(gore.bounds(), lighter(color, 0.15), darker(color, 0.14)));
  }
}

}  // namespace poolside_cpp

Venue poolside() {
  using namespace poolside_cpp;
  Lens lens{kHorizon};
  // The glint shows only around its second pose, since the other three have an alpha of 0. The
  // empty list at the end replaces the default copy, which would sit at the picture's corner.
  Effect glints{"glints", {-30, -30, 60, 60}, &paintSparkle, 3.2, {{0, 0.3}, {0.9, 1}, {0, 0.3}, {0, 0.3}}, {}};
  for (int i = 0; i < 18; ++i) {
    // Depths from 1080 to 1940, and places up to 1100 to each side, keep the glints within the
    // pool. The scale makes those further back smaller.
    double b = kPool.y + 60 + 860 * noise(i, 8);
    glints.copies.push_back({lens.at(2200 * (noise(i, 9) - 0.5), b), Lens::scaleAt(b), 0xFFFFFF, noise(i)});
  }
  // The pool is not among the obstacles, so its water counts as floor on which people can move.
  return {.url = "poolside",
          .stType = "poolside",
          .stFolder = "clubs/poolside",
          .top = 121,
          .lens = lens,
          .bNear = 750,
          .bFar = 2400,
          .bWall = kWall,
          .aWall = 2500,
          .paint = &paint,
          .colorDoor = kTeal,
          .doors = {{kDoor, "Lobby"}},
          .things = {{&board, {-1700, 1960, 400, 100}},
                     // These stand where no diver flies or lands.
                     {&bench, footFor(2, 380, 2300), kTeal, 2},
                     {&parasol, footAround(730, 2390, 85), kGo},
                     {&bench, footFor(2, 1080, 2300), kYellow, 2},
                     {&bench, footFor(2, 1640, 1500), kPink, 2},
                     {&parasol, footAround(-1700, 1350, 85), kTeal},
                     {&pottedPalm, footAround(1520, 2400, 85), 0xC9603C}},
          .nowalk = {{-2500, 2100, 1250, 300}},
          .effects = {glints},
          .particles = {{"fireflies", {200, 700, 2400, 400}, 0xFFE2A0, 20, 26}}};
}

}  // namespace standin
