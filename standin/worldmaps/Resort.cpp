/*
 * Paints the island of the hotel and the houses that stand on it. resort() builds the map from
 * back to front: sky, sea, island with its paths and palms, a boat and a dark rim. house() picks
 * the row of kHouses that fits the look's name and calls its function with the origin on the
 * ground, so a building extends to negative y. Random numbers come from generators with fixed
 * seeds, which makes each picture the same every time it is painted.
 */
#include <cmath>

#include "core/helpers/PRandom.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Svg.h"
#include "standin/art/Symbols.h"

// The map of the places: the island of the hotel at dusk, with its buildings and their signs.
namespace standin {
namespace resort_cpp {

using namespace theme;
using namespace props;

constexpr double kHorizon = 600;
constexpr uint32_t kLawn = 0x2A6650, kSand = 0xC99A6B, kLit = 0xFFD98A;

// The lean is a share of the height: 230 and 0.15 put the top 34.5 units to the right of the foot.
// A negative lean goes to the left.
void palm(Brush& brush, Point foot, double height, double lean) {
  glow(brush, around(foot, height * 0.3, height * 0.07), kNight, 0.6);
  Point top = foot + Point{lean * height, -height};
  Path trunk;
  // The control point is straight above the foot, so the trunk leaves the ground upright and bends
  // further up.
  trunk.moveTo(foot).curveTo(foot + Point{0, -height * 0.6}, top);
  brush.canvas.stroke(trunk, height * 0.065, upright({0, top.y, 1, height}, kBrown, darker(kBrown, 0.45)));
  for (double side : {-1., 1.}) {
    // Four fronds on each side, with their tips in units of the height. Negative y points up.
    for (Point reach : {Point{0.42, 0.26}, {0.54, 0.04}, {0.46, -0.2}, {0.2, -0.34}}) {
      Point tip = top + Point{side * reach.x, reach.y} * height, middle = (top + tip) * 0.5;
      Path frond;
      // The way out curves higher than the way back, which leaves a thin crescent between the two.
      frond.moveTo(top).curveTo(middle + Point{0, -height * 0.24}, tip).curveTo(middle + Point{0, -height * 0.03}, top);
      // Higher fronds catch more light: a reach of -0.34 mixes in 0.27 of kLit at the tip, one of
      // 0.04 only 0.08.
      brush.fill(frond,
                 Paint::linear(top, tip, {{0, darker(kGreen, 0.5)}, {1, mix(kGreen, kLit, 0.1 - reach.y * 0.5)}}));
    }
  }
}

void skyAndSea(Brush& brush, core::PRandom& random) {
  brush.fill(Path({0, 0, brush.width, kHorizon}),
             Paint::linear({0, 0}, {0, kHorizon}, {{0, 0x17123F}, {0.5, 0x5A2C74}, {0.82, 0xC8557A}, {1, 0xFFA866}}));
  for (int i = 0; i < 120; ++i) {
    // Values in braces are computed from left to right, so x takes its random number before y. As
    // arguments of a function, their order would not be fixed.
    Point star{double(random.nextIntRange(2880)), double(random.nextIntRange(380))};
    // Ten of the 120 stars sparkle. The others fade towards the horizon: 0.8 at the top, 0.3 at y
    // = 300.
    i % 12 ? brush.fill(Path::ellipse(around(star, 2.5, 2.5)), Paint(kCream, 0.8 - star.y / 600))
           : sparkle(brush, star, 13);
  }
  // The sun's middle is 40 above the horizon and its radius is 130, so its lower part sinks into
  // the sea, which is painted over it.
  Point sun{2560, kHorizon - 40};
  brush.light(sun, 620, 0xFFB870, 0.75);
  brush.fill(Path::ellipse(around(sun, 130, 130)), upright(around(sun, 130, 130), 0xFFF6D0, 0xFFB868));
  for (Rect cloud : {Rect{1380, 330, 900, 70}, {2050, 420, 800, 50}, {-100, 400, 800, 70}})
    glow(brush, cloud, 0xFFB3A0, 0.6);

  Rect sea{0, kHorizon, brush.width, brush.height - kHorizon};
  brush.fill(Path(sea), Paint::linear({0, sea.y}, {0, sea.bottom()},
                                      {{0, 0x8A4A86}, {0.12, 0x33478C}, {0.5, 0x1B5C86}, {1, 0x103856}}));
  glow(brush, around({sun.x, kHorizon + 150}, 300, 260), 0xFFB870, 0.5);
  for (int i = 0; i < 420; ++i) {
    // Every fifth wave glitters in a strip below the sun, and no deeper than 420. The others are
    // spread over the whole sea.
    bool fGlitter = i % 5 == 0;
    double depth = random.nextIntRange(fGlitter ? 420 : 1560);
    double x = fGlitter ? sun.x - 170 + random.nextIntRange(280) : random.nextIntRange(2880);
    // Waves grow with their distance from the horizon: at a depth of 1500 they are 90 units longer
    // and 3 thicker than at 0.
    brush.box({x, kHorizon + 6 + depth, 40 + depth * 0.06 + random.nextIntRange(50), 4 + depth * 0.002}, 3,
              fGlitter ? Paint(kLit, 0.6) : Paint(0xBFE4FF, 0.14));
  }
}

void island(Brush& brush, core::PRandom& random) {
  // The outline starts and ends left of the picture, so the island seems to go on there.
  Path shore = pathOf(
      "M-80 640C300 520 1100 540 1420 690C1600 790 1480 930 1800 1010C2150 1090 2480 1090 2560 1330"
      "C2620 1520 2760 1640 2660 1880C2560 2110 2000 2130 1500 2110C1000 2090 500 2200 -80 2020Z");
  brush.canvas.save();
  // The shore curves up to about y = 563, above the horizon. The clip keeps shallow water and foam
  // off the sky there; sand and lawn are drawn without it and may rise above the sea.
  brush.canvas.clip(Path({0, kHorizon, brush.width, brush.height}));
  for (double width : {300, 230, 170}) brush.canvas.stroke(shore, width, Paint(0x6FE0D8, 0.14));
  // The sand below is 110 wide, so 9 units of this foam remain visible along the water.
  brush.canvas.stroke(shore, 128, Paint(kCream, 0.6));
  brush.canvas.restore();
  brush.canvas.stroke(shore, 110, upright(brush.area(), lighter(kSand, 0.15), darker(kSand, 0.2)));
  // The lawn covers the inner half of all the strokes before it.
  brush.fill(shore, Paint::radial({1300, 1150}, 1500, {{0, lighter(kLawn, 0.14)}, {1, darker(kLawn, 0.35)}}));
  brush.canvas.save();
  // Keeps the spots and the paths on the lawn. The last path would otherwise run down over the
  // beach.
  brush.canvas.clip(shore);
  for (int i = 0; i < 46; ++i) {
    Point at{double(random.nextIntRange(2700)), 600. + random.nextIntRange(1500)};
    glow(brush, around(at, 200, 70), i % 2 ? kNight : 0x9BD67A, 0.2);
  }

  Path walks = pathOf(
      "M850 800C900 930 1230 900 1240 1120C1250 1400 1180 1560 1130 1720"
      "M1240 1120C1260 980 1500 960 1700 990M750 1440C800 1620 980 1700 1130 1720"
      "C1300 1760 1400 1900 1600 1900M1130 1720C1350 1600 1500 1480 1750 1440M1130 1720C1000 1850 820 1950 720 2200");
  // The darker stroke is 16 wider than the one on top, which leaves an edge of 8 on both sides.
  brush.canvas.stroke(walks, 96, Paint(darker(kSand, 0.5)));
  brush.canvas.stroke(walks, 80, Paint(lighter(kSand, 0.1)));
  brush.canvas.restore();

  // There is a fountain where the paths meet.
  Point fountain{1110, 1720};
  dais(brush, around(fountain, 190, 84), 24, 0x35B5CB, kCream);
  // The sum of -330 and the distance makes the inner jets rise higher than the outer ones: their
  // control points are at -265 and -210.
  for (double reach : {-120, -65, 65, 120})
    brush.canvas.stroke(Path().moveTo(fountain).curveTo(fountain + Point{reach * 0.4, -330 + std::abs(reach)},
                                                        fountain + Point{reach, 8}),
                        9, Paint(0xDDF8FF, 0.8));
  brush.light(fountain - Point{0, 60}, 190, 0xBFF4FF, 0.5);

  // Each lamp has its light on the ground first, then the pole and the bulb at its upper end.
  for (Point foot : {Point{1320, 1290}, {1150, 1480}, {830, 1660}, {1380, 1900}, {800, 1930}, {1500, 950}}) {
    glow(brush, around(foot, 130, 50), kLit, 0.5);
    brush.box({foot.x - 4, foot.y - 110, 8, 110}, 3, Paint(kInk));
    bulb(brush, foot - Point{0, 118}, 17);
  }
  const struct {
    Point foot;
    double height, lean;
  } palms[] = {{{130, 760}, 230, 0.15},   {{300, 700}, 190, -0.1},  {{1380, 780}, 210, 0.2},
               {{110, 1180}, 270, 0.12},  {{2330, 1290}, 260, 0.1}, {{2470, 1440}, 300, 0.25},
               {{2520, 1860}, 340, 0.15}, {{180, 1800}, 360, 0.18}, {{480, 1880}, 300, -0.12},
               {{330, 2040}, 340, 0.05}};
  // A palm covers those before it in the list where they overlap.
  for (auto [foot, height, lean] : palms) palm(brush, foot, height, lean);
}

void resort(Brush& brush, const Look&) {
  brush.canvas.clip(Path::roundedRect(brush.area(), 26));
  // Sky and island share this generator, and the sky goes first. One more random number up there
  // would move the spots on the lawn.
  core::PRandom random(11);
  skyAndSea(brush, random);
  island(brush, random);
  leaning(brush, "⛵", {2720, 1010}, 150, 0.06);
  brush.fill(Path(brush.area()),
             Paint::radial({1440, 1000}, 1950, {{0, kNight, 0}, {0.6, kNight, 0}, {1, kNight, 0.65}}));
}

// The following functions draw buildings, which stand on the origin.

void wall(Brush& brush, const Rect& rect, uint32_t color) {
  // Walls are lighter on the right, the side on which the sun stands in the map.
  brush.box(rect, 6,
            Paint::linear({rect.x, 0}, {rect.right(), 0},
                          {{0, darker(color, 0.35)}, {0.7, color}, {1, lighter(color, 0.15)}}));
  Rect cornice{rect.x - 8, rect.y - 6, rect.width + 16, 16};
  brush.box(cornice, 5, metal(cornice, kBrass));
}

void doorway(Brush& brush, double width, double height, uint32_t color) {
  // The door goes 60 units into the ground. Its corners are as round as it is wide, so this moves
  // the lower curve below the ground line, where the sign of house() covers it.
  Rect door{-width / 2, -height, width, height + 60};
  brush.box(door.grown(8, 8), width / 2 + 8, metal(door, kBrass));
  brush.box(door, width / 2, upright(door, 0xFFF6D8, color));
  brush.light({0, -height / 2}, width * 1.2, color, 0.5);
}

void suites(Brush& brush) {
  core::PRandom random(3);
  // The outer, lower towers come first and the middle one last, so it stands in front. The height
  // also selects the colour of the walls.
  for (Rect tower : {Rect{-330, -220, 150, 220},
                     {180, -220, 150, 220},
                     {-215, -310, 130, 310},
                     {85, -310, 130, 310},
                     {-105, -390, 210, 390}}) {
    wall(brush, tower, tower.height > 350 ? 0xF0CFA8 : tower.height > 300 ? 0xD9A58E : 0xB98488);
    for (double y = tower.y + 26; y < -50; y += 40) {
      // Centres the columns of windows. A tower 150 wide leaves 6 after division by 36, so the
      // first window is 11 from the left edge, and the fourth ends 11 from the right one.
      for (double x = tower.x + std::fmod(tower.width, 36) / 2 + 8; x < tower.right() - 24; x += 36)
        brush.box({x, y, 20, 26}, 5, Paint(random.nextIntRange(4) ? 0xFFF0B0 : 0x4A3560));
    }
  }
  brush.fill(pathOf("M-85 -395C-80 -460 -20 -450 0 -490C20 -450 80 -460 85 -395Z"),
             metal({-85, -490, 170, 95}, kBrass));
  doorway(brush, 100, 110, kLit);
}

void danceClub(Brush& brush) {
  // Four beams spread from behind the roof, at -250, -83, 84 and 251. The walls come after them
  // and hide their lower ends.
  double lean = -250;
  for (uint32_t color : {0xFF5FD0, 0x5FE4FF, 0xFFE36B, 0xB48CFF}) {
    brush.fill(polygon({{lean * 0.5, -180}, {lean - 60, -440}, {lean + 60, -440}}),
               upright({0, -440, 1, 260}, color, color, 0, 0.75));
    lean += 167;
  }
  wall(brush, {-310, -170, 620, 170}, darker(kPurple, 0.35));
  wall(brush, {-190, -245, 380, 245}, kPurple);
  for (int i = 0; i < 18; ++i) {
    // The bars follow a sine and are between 50 and 110 high. The colour goes from pink to light
    // blue, and 17. keeps the division from being one of integers.
    double x = -286 + i * 33, height = 50 + 60 * std::abs(std::sin(i * 1.7));
    uint32_t color = mix(0xFF5FD0, 0x5FE4FF, i / 17.);
    glow(brush, {x - 20, -60 - height, 60, height + 60}, color, 0.5);
    brush.box({x, -34 - height, 16, height}, 8, Paint(lighter(color, 0.3)));
  }
  doorway(brush, 120, 160, 0xFF5FD0);
  brush.light({0, -320}, 130, 0xCFE8FF, 0.7);
  leaning(brush, "🪩", {0, -320}, 190);
}

void lounge(Brush& brush) {
  brush.canvas.save();
  // The whole ship is tilted by about 3.4 degrees. The foam at its keel comes after restore() and
  // so stays level.
  brush.canvas.transform(Matrix::rotation(-0.06));
  for (Point mast : {Point{-150, -290}, {40, -345}, {205, -260}}) {
    brush.box({mast.x - 6, mast.y, 12, -mast.y}, 4, Paint(darker(kBrown, 0.3)));
    // Sails are sized by their masts: one of 345 gives half a width of 86. The lower edge zigzags
    // between low and 26 units above it, like torn cloth.
    double half = -mast.y * 0.25, top = mast.y + 40, low = -135;
    Path sail;
    sail.moveTo({mast.x - half * 0.8, top})
        .lineTo({mast.x + half * 0.8, top})
        .curveTo({mast.x + half * 1.3, (top + low) / 2}, {mast.x + half, low});
    sail.lineTo({mast.x + half * 0.4, low - 22})
        .lineTo({mast.x + half * 0.1, low + 2})
        .lineTo({mast.x - half * 0.4, low - 26})
        .lineTo({mast.x - half, low});
    sail.curveTo({mast.x - half * 0.6, (top + low) / 2}, {mast.x - half * 0.8, top});
    brush.fill(sail, Paint::linear({mast.x - half, 0}, {mast.x + half, 0}, {{0, 0xC9A89A}, {1, kCream}}));
    brush.fill(polygon({mast, mast + Point{54, 13}, mast + Point{0, 28}}), Paint(kRed));
  }
  leaning(brush, "☠️", {48, -228}, 84);
  Path hull = pathOf(
      "M-340 -160L-215 -150L-200 -105H190L210 -135L350 -160C320 -60 270 0 220 30H-260C-310 -20 -330 -90 -340 -160Z");
  brush.fill(hull, upright({0, -160, 1, 190}, lighter(kBrown, 0.18), darker(kBrown, 0.5)));
  brush.canvas.stroke(hull, 7, Paint(darker(kBrass, 0.2)));
  // The planks follow the hull, which narrows downwards: 616 wide at y = -82, 590 at y = -30.
  for (double y : {-82, -30}) brush.fill(Path({-300 - y * -0.2, y, 575 - y * 0.5, 4}), Paint(kNight, 0.35));
  for (double x = -230; x < 240; x += 90) bulb(brush, {x, -56}, 14);
  brush.canvas.restore();
  for (double x = -330; x < 340; x += 66) glow(brush, around({x, 12}, 70, 26), 0xE8FBFF, 0.9);
}

void vipLounge(Brush& brush) {
  wall(brush, {-290, -180, 580, 180}, kWine);
  doorway(brush, 110, 140, kLit);
  // The gap between -105 and 105 leaves room for the door.
  for (double x : {-255, -180, -105, 105, 180, 255}) {
    Rect column{x - 17, -175, 34, 175};
    brush.fill(Path(column), rounded(column, kCream));
  }
  Path gable = polygon({{-325, -180}, {0, -262}, {325, -180}});
  brush.fill(gable, upright({0, -262, 1, 82}, lighter(kWine, 0.1), darker(kWine, 0.3)));
  brush.canvas.stroke(gable, 14, metal({-325, -262, 650, 82}, kBrass));
  for (int i = -7; i <= 7; ++i) bulb(brush, {i * 42., -180}, 6);
  brush.light({0, -262}, 90, kLit, 0.8);
  leaning(brush, "👑", {0, -266}, 130);
}

void poolside(Brush& brush) {
  dais(brush, around({0, -70}, 400, 128), 20, 0x2FC4DA, kCream);
  // Scatters the glints without a generator. The products wrap around at 480 and 130: for i = 4,
  // 548 becomes 68 and 212 becomes 82, which gives x = -202 and y = -58.
  for (int i = 0; i < 16; ++i)
    brush.box({-270. + (i * 137) % 480, -140. + (i * 53) % 130, 60, 5}, 3, Paint(0xFFFFFF, 0.45));
  leaning(brush, "⛱️", {-265, -150}, 180);
  leaning(brush, "🛟", {-30, -80}, 100, 0.3);
  leaning(brush, "🦩", {210, -140}, 200);
}

struct House {
  std::string_view name, stTitle;
  uint32_t colorSign;
  // Draws the building on the origin, with the ground at y = 0.
  void (*build)(Brush& brush);
};

constexpr House kHouses[] = {
    {"fantasy_suites", "Fantasy Suites", kWine, &suites}, {"dance_club", "Dance Club", kPurple, &danceClub},
    {"lounge", "Shipwreck Lounge", kTeal, &lounge},       {"vip_lounge", "VIP Room", kRed, &vipLounge},
    {"poolside", "Poolside", kBlue, &poolside},
};

void house(Brush& brush, const Look& look) {
  for (const House& row : kHouses) {
    // With the slash, "vip_lounge" does not match the row "lounge" as well. If no row fits,
    // nothing is painted.
    if (!look.name.ends_with(text("/", row.name))) continue;
    Point foot{brush.width / 2, brush.height - 125};
    glow(brush, brush.area(), kLit, 0.35);
    glow(brush, around(foot, 440, 80), kNight, 0.9);
    brush.canvas.save();
    brush.canvas.transform(Matrix::translation(foot.x, foot.y));
    row.build(brush);
    brush.canvas.restore();
    // The sign begins 27 units above the ground line and is drawn last, so it hides the foot of
    // the building.
    marquee(brush, {foot.x - 340, brush.height - 152, 680, 134}, row.stTitle, row.colorSign);
  }
}

const Feature feature{Kind{"resort", &resort}, Kind{"resorthouse", &house}};

}  // namespace resort_cpp
}  // namespace standin
