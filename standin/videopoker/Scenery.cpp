/*
 * Paints the scenery and the furniture of the machines from simple shapes, mostly layered from
 * back to front, so that the order of the calls decides what hides what. The landscapes share a
 * horizon and the same helpers: a sky that covers everything, then waves that each fill the
 * picture down to its bottom edge, with trees, houses or symbols between or after them.
 * Foregrounds, boards and small pieces are separate pictures. The table at the end ties each
 * painter to the name of its picture.
 */
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// The backgrounds of the three machines: a park, a farm and a beach. The cards are in front of the middle, and fall
// behind the foreground.
namespace standin::videopoker {
namespace scenery_cpp {

using namespace theme;
using props::around;
using props::polygon;

// Measured from the top, as y grows downwards. The hills and the sea are placed relative to it,
// but the houses, suns and symbols have fixed positions and must be moved along by hand.
constexpr double kYHorizon = 700;
constexpr uint32_t kWood = 0xB9814A, kGrass = 0x5DB04A, kSea = 0x1FA5C4;

// Fills everything below a wavy line.
void wave(Brush& brush, double y, double height, double length, double phase, uint32_t top, uint32_t bottom) {
  // The outline starts at the bottom left, follows the sine in steps of 12, and closes at the
  // bottom right. The edge swings `height` above and below `y`, and the colours begin at its
  // highest point.
  Path path;
  path.moveTo({0, brush.height});
  // The extra 12 carries the edge to the right side even if the width isn't a multiple of 12. At a
  // width of 1000 the last point is at 1008.
  for (double x = 0; x <= brush.width + 12; x += 12) path.lineTo({x, y + height * std::sin(x / length + phase)});
  path.lineTo({brush.width, brush.height}).close();
  brush.fill(path, upright({0, y - height, brush.width, brush.height - y + height}, top, bottom));
}

// Covers the whole picture, so it must be painted first. The glow goes under the disc of the sun.
void sky(Brush& brush, uint32_t top, uint32_t bottom, Point sun) {
  brush.fill(Path(brush.area()), upright({0, 0, brush.width, kYHorizon + 100}, top, bottom));
  brush.light(sun, 620, 0xFFF3CE, 0.9);
  brush.fill(Path::ellipse(around(sun, 105, 105)), Paint(0xFFF8DC));
}

// The foot is the middle of the trunk's lower end, and all measures but the corner radius grow
// with the size. The crown is painted over the trunk.
void tree(Brush& brush, Point foot, double size, uint32_t color) {
  brush.box({foot.x - size * 0.06, foot.y - size * 0.5, size * 0.12, size * 0.5}, 6, Paint(kBrown));
  for (Point puff : {Point{-0.22, -0.52}, Point{0.22, -0.52}, Point{0, -0.76}}) {
    Rect crown = around(foot + puff * size, size * 0.29, size * 0.26);
    brush.fill(Path::ellipse(crown), upright(crown, lighter(color, 0.2), darker(color, 0.15)));
  }
}

// A house with a gabled roof and a door.
void house(Brush& brush, const Rect& walls, uint32_t color, uint32_t colorRoof) {
  // The walls don't include the gable, which rises above them by 0.36 of their width. Walls 290
  // wide at y 600 have their peak at about 496.
  double middle = walls.center().x, peak = walls.y - walls.width * 0.36, eave = walls.width * 0.08;
  brush.fill(polygon({{walls.x, walls.bottom()},
                      {walls.x, walls.y},
                      {middle, peak},
                      {walls.right(), walls.y},
                      {walls.right(), walls.bottom()}}),
             upright(walls, lighter(color, 0.1), darker(color, 0.2)));
  // An open line, so only the two slopes are stroked. The gable falls 0.72 for each unit sideways,
  // and 0.7 of the eave continues that slope almost exactly.
  Path roof;
  roof.moveTo({walls.x - eave, walls.y + eave * 0.7})
      .lineTo({middle, peak})
      .lineTo({walls.right() + eave, walls.y + eave * 0.7});
  brush.canvas.stroke(roof, walls.width * 0.09, Paint(colorRoof));
  // 0.22 and 0.78 of the height add up to 1, so the door ends at the foot of the walls.
  Rect door{middle - walls.width * 0.19, walls.y + walls.height * 0.22, walls.width * 0.38, walls.height * 0.78};
  brush.box(door, 14, Paint(darker(color, 0.65)));
  brush.rim(door, 14, 9, Paint(colorRoof));
}

void park(Brush& brush, const Look&) {
  sky(brush, 0x3F9BDD, 0xD5F0F6, {2050, 440});
  wave(brush, kYHorizon - 40, 55, 420, 1, lighter(kGrass, 0.45), kGrass);
  // The remainder varies the sizes without chance: 230, 230, 270 and 290.
  for (double x : {980., 1190., 1720., 2790.}) tree(brush, {x, kYHorizon + 40}, 230 + std::fmod(x, 70), 0x3C9448);
  // Painted after the trees, so that the near hill can cover their feet. The house comes later
  // still and stands on it.
  wave(brush, kYHorizon + 20, 22, 560, 4, lighter(kGrass, 0.12), darker(kGrass, 0.45));
  house(brush, {2330, 600, 290, 200}, kRed, kCream);
}

void farm(Brush& brush, const Look&) {
  constexpr uint32_t kField = 0xD9A93F;
  sky(brush, 0x6F8FD0, 0xFFD9A0, {1500, 600});
  wave(brush, kYHorizon - 50, 45, 380, 3, lighter(kField, 0.35), kField);
  for (double x : {930., 1930.}) tree(brush, {x, kYHorizon + 20}, 250, 0x6E9A3A);
  wave(brush, kYHorizon + 15, 18, 520, 0, 0x8DB24A, darker(0x6E9A3A, 0.5));
  house(brush, {2230, 520, 460, 290}, 0xB8352F, kCream);
}

void beach(Brush& brush, const Look&) {
  constexpr uint32_t kSand = 0xF0D49A;
  sky(brush, 0x2B93DE, 0xCDF2F6, {1850, 420});
  // With a height of 0 the edge is flat, a horizon at 570. The length has no effect then, but it
  // is a divisor and can't be 0.
  wave(brush, kYHorizon - 130, 0, 100, 0, darker(kSea, 0.12), lighter(kSea, 0.9));
  // White foam, then sand over it a little lower. Their lengths and phases differ, so the strip
  // left between them varies in width.
  wave(brush, kYHorizon + 60, 20, 170, 1, 0xFFFFFF, 0xFFFFFF);
  wave(brush, kYHorizon + 85, 18, 190, 1.5, kSand, darker(kSand, 0.3));
  drawSymbol(brush, "⛵", {1120, 440, 190, 190});
  drawSymbol(brush, "🌴", {2330, 330, 540, 540});
}

void pickets(Brush& brush, const Look&) {
  // The rails come first and show only through the gaps, which are 16 wide: pickets of 104 stand
  // 120 apart.
  for (double y : {130., 300.}) brush.fill(Path(Rect{0, y, brush.width, 44}), Paint(darker(kCream, 0.3)));
  for (double x = 8; x < brush.width; x += 120) {
    brush.fill(polygon({{x, brush.height}, {x, 60}, {x + 52, 4}, {x + 104, 60}, {x + 104, brush.height}}),
               upright(brush.area(), 0xFFFFFF, darker(kCream, 0.25)));
  }
  wave(brush, 150, 16, 38, 0, darker(kGrass, 0.1), darker(kGrass, 0.6));
}

void planks(Brush& brush, const Look&) {
  // The dark ground shows as seams of 10 between the planks, which are 130 high and 140 apart.
  brush.fill(Path(Rect{0, 40, brush.width, brush.height}), Paint(darker(kWood, 0.7)));
  for (double y = 30; y < brush.height; y += 140) {
    // Reaches 20 past both sides, which keeps the rounded ends out of sight.
    Rect plank{-20, y, brush.width + 40, 130};
    brush.box(plank, 10, upright(plank, lighter(kWood, 0.1), darker(kWood, 0.3)));
  }
  for (double x = 90; x < brush.width; x += 650) {
    // Runs 30 past the bottom for the same reason.
    Rect post{x, 0, 100, brush.height + 30};
    brush.box(post, 24, props::rounded(post, darker(kWood, 0.15)));
  }
}

void surf(Brush& brush, const Look&) {
  for (int i = 0; i < 3; ++i) {
    // Each row is a pale crest, then water 22 lower and slightly out of phase, so that an uneven
    // rim of foam remains. Lower rows cover the ones above and have darker water.
    wave(brush, 30 + 130 * i, 22, 70 + 14 * i, 2 * i, 0xFFFFFF, lighter(kSea, 0.6));
    wave(brush, 52 + 130 * i, 20, 70 + 14 * i, 2 * i + 0.3, lighter(kSea, 0.25 - 0.1 * i), darker(kSea, 0.4));
  }
}

void cloud(Brush& brush, const Look& look) {
  double w = look.width, h = look.height;
  // One paint across the whole area is shared by the three shapes, so no seams show where they
  // overlap.
  Paint paint = upright(brush.area(), 0xFFFFFF, 0xDCEEF8);
  brush.box({0, h * 0.5, w, h * 0.5}, h * 0.25, paint);
  brush.fill(Path::ellipse({w * 0.14, h * 0.22, w * 0.34, h * 0.7}), paint);
  brush.fill(Path::ellipse({w * 0.38, 0, w * 0.42, h * 0.92}), paint);
}

// A cream-coloured board, in a frame of the machine's colour.
void board(Brush& brush, const Look& look) {
  // The margin leaves room for the shadow.
  Rect all = brush.area().grown(-12, -12);
  brush.shadow(all, 48, 12, 0.5);
  brush.box(all, 48, upright(all, lighter(look.color, 0.2), darker(look.color, 0.25)));
  Rect inside = all.grown(-16, -16);
  // White when the state is `Over`, darker when `Down`, and cream in any other state.
  uint32_t paper = look.state == State::Over ? 0xFFFFFF : look.state == State::Down ? darker(kCream, 0.12) : kCream;
  brush.box(inside, 34, upright(inside, paper, darker(paper, 0.07)));
}

void meter(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-6, -6);
  // A radius of half the height makes the ends round.
  brush.box(all, all.height / 2, upright(all, kOrange, darker(kRed, 0.2)));
}

void treat(Brush& brush, const Look& look) {
  Rect bubble = brush.area().grown(-8, -8);
  brush.fill(Path::ellipse(bubble), upright(bubble, 0xFFFFFF, 0xFFE9B0, 0.85, 0.6));
  // The stroke is centred on the edge, so 4 of its 8 lie outside, within the margin of 8.
  brush.canvas.stroke(Path::ellipse(bubble), 8, Paint(0xFFFFFF));
  drawSymbol(brush, look.stSymbol, bubble.grown(-48, -48));
}

const Feature feature{Kind{"vp_park", &park},       Kind{"vp_farm", &farm},     Kind{"vp_beach", &beach},
                      Kind{"vp_pickets", &pickets}, Kind{"vp_planks", &planks}, Kind{"vp_surf", &surf},
                      Kind{"vp_cloud", &cloud},     Kind{"vp_board", &board},   Kind{"vp_treat", &treat},
                      Kind{"vp_meter", &meter}};

}  // namespace scenery_cpp
}  // namespace standin::videopoker
