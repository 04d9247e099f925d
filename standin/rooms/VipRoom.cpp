// The VIP room: velvet, marble and gold, high above the town.

#include <cmath>
#include <tuple>
#include <utility>

#include "standin/art/Scenes.h"
#include "standin/rooms/Furniture.h"

namespace standin {

namespace vipRoom_cpp {

using namespace furniture;
using namespace theme;

// The rug spans a from -1100 to 1100 and b from 1040 to 1760, so its middle is the point (0, 1400)
// that paintFloor sets by hand. Whoever moves the rug has to move that point too.
constexpr Rect kWindow{-860, -1480, 1720, 1150}, kRug{-1100, 1040, 2200, 720};

void paintFloor(Easel& easel) {
  easel.floor(0x2A1A22, 0x1E1218);
  for (int row = 0; row < 8; ++row) {
    for (int col = 0; col < 16; ++col) {
      Path tile = easel.flat({-2000 + 250. * col, 100 + 250. * row, 250, 250});
      // Tiles with an even sum are left out, so the plain floor shows through and makes the other
      // half of the chequer.
      if ((row + col) % 2)
        easel.brush.fill(tile, upright(tile.bounds(), 0x8E7466, mix(0xA58A76, 0xB89C84, noise(row, col))));
    }
  }
  Point center{0, 1400};
  easel.brush.fill(easel.flat(kRug.grown(10, 14)), Paint(kNight, 0.45));
  for (auto [inset, color] :
       {std::pair{0., 0x6B1530u}, {36., kBrass}, {48., 0x4A0F24u}, {110., kBrass}, {118., 0x861C3Cu}})
    easel.brush.fill(easel.flat(kRug.grown(-inset, -inset)), color);
  for (double radius : {200, 170}) easel.brush.canvas.stroke(easel.disc(center, radius), 5, Paint(kBrass, 0.8));
  for (double a : {-620, 620}) {
    easel.brush.fill(props::polygon({easel.at(a - 150, center.y), easel.at(a, center.y + 150),
                                     easel.at(a + 150, center.y), easel.at(a, center.y - 150)}),
                     Paint(kBrass, 0.35));
  }
  easel.light(center, 1100, 0xFFD98A, 0.2);
}

void paintWindow(Brush& brush) {
  brush.box(kWindow.grown(26, 26), 10, metal(kWindow, kBrass));
  drawScene(brush, "skyline", kWindow, 0x35408F, 11);
  for (int i = 1; i < 4; ++i)
    brush.fill(Path(Rect{kWindow.x + kWindow.width * i / 4 - 7, kWindow.y, 14, kWindow.height}), darker(kBrass, 0.3));
  for (double sign : {-1, 1}) {
    for (int i = 0; i < 5; ++i) {
      // At the top the folds lie 74 apart and are 78 wide, so they overlap by 4; at the cord they
      // lie only 34 apart, which gathers the curtain. On the right the last fold starts at 764 and
      // is tied at 924, beyond the window's edge at 860. The negative sign in width makes both
      // curtains grow towards the middle.
      double x = sign * (1060 - 74 * i), xTied = sign * (1060 - 34 * i), width = -sign * 78;
      Path fold =
          Path().moveTo({x, -1580}).lineTo({x + width, -1580}).curveTo({x + width, -850}, {xTied + width / 2, -600});
      fold.lineTo({xTied + width * 0.7, -10}).lineTo({xTied, -10}).lineTo({xTied, -600}).curveTo({x, -850}, {x, -1580});
      brush.fill(fold, props::rounded(fold.bounds(), 0xA81E45));
    }
    Rect cord{sign * 975 - 100, -620, 200, 30};
    brush.box(cord, 15, metal(cord, kBrass));
  }
  // The rod comes last because it has to hide the tops of the folds at -1580.
  Rect rod{-1110, -1610, 2220, 44};
  brush.box(rod, 22, metal(rod, kBrass));
}

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  paintFloor(easel);
  easel.walls(0x5A2038);
  easel.band(0, 300, 0x2C1218);
  easel.band(300, 318, kBrass);
  easel.band(0, 40, darker(kBrass, 0.4));
  easel.band(1690, 1715, kBrass);
  for (double a : {-1900, 1900}) {
    for (double b : {1250, 1690}) brush.canvas.stroke(easel.side(a, b, b + 330, 420, 1560), 5, Paint(kBrass, 0.6));
  }
  {
    Easel::Upright wall(easel, 0, easel.venue.bWall);
    for (int i = 0; i < 38 * 9; ++i) {
      // Odd columns are raised by 75, half the distance of the rows. Since 38 is even, i % 2 is
      // also the parity of the column: i = 39 is column 1 of row 1, at (-1750, -625).
      Point at{-1850. + i % 38 * 100, -400. - i / 38 * 150 - i % 2 * 75};
      brush.fill(props::polygon({at + Point{0, -26}, at + Point{14, 0}, at + Point{0, 26}, at + Point{-14, 0}}),
                 Paint(kBrass, 0.13));
    }
    paintWindow(brush);
    for (double x : {-1480, 1480}) sconce(brush, {x, -1220}, 0xFFC870);
  }
  easel.vignette(0.55);
}

void fountain(Easel& easel, const Thing& thing) {
  constexpr double kHeight = 170;
  Point center = thing.foot.center();
  easel.cylinder(center, 130, 0, kHeight, kCream, 140);
  easel.brush.canvas.stroke(easel.disc(center, 138, kHeight), 6, kBrass);
  Easel::Upright top(easel, center.x, center.y, kHeight);
  for (int row = 0; row < 4; ++row) {
    // Row 0 has four glasses at -87, -29, 29 and 87, and row 3 has one at 0. The y values count
    // from the top of the cylinder, as the plane was raised by kHeight.
    for (int i = 0; i < 4 - row; ++i) glass(easel.brush, {(i - (3 - row) / 2.) * 58, 14 - 68. * row}, 0xF5C95A);
  }
}

void paintChandelier(Brush& brush) {
  double x = brush.width / 2;
  props::glow(brush, {0, 130, brush.width, brush.height - 130}, 0xFFD98A, 0.5);
  brush.fill(Path(Rect{x - 4, 0, 8, 330}), kBrass);
  for (auto [y, reach, clamp] : {std::tuple{250., 120., 4}, {330., 230., 7}}) {
    for (int i = 0; i < clamp; ++i) {
      // Spreads the lamps evenly from -reach to reach: four lamps with a reach of 120 hang at
      // -120, -40, 40 and 120. A tier needs at least two lamps, or the divisor is zero.
      Point lamp{x + reach * (2. * i / (clamp - 1) - 1), y};
      brush.canvas.stroke(Path().moveTo({x, y + 10}).curveTo({lamp.x, y + 90}, lamp), 7, kBrass);
      brush.box({lamp.x - 7, y - 40, 14, 42}, 4, kCream);
      props::bulb(brush, {lamp.x, y - 50}, 11);
      // The lower sparkle hangs nearer to the middle: a drop of 88 puts it at 0.7 of the way to
      // the lamp, a drop of 62 at about 0.94.
      for (double drop : {62, 88}) props::sparkle(brush, {x + (lamp.x - x) * (1.5 - drop / 110), y + drop}, 16);
    }
  }
}

}  // namespace vipRoom_cpp

Venue vipRoom() {
  using namespace vipRoom_cpp;
  // The doors at -1480 and 1480 stand below the two sconces that paint hangs at the same places.
  return {
      .url = "vip_room",
      .stType = "viproom",
      .stFolder = "clubs/vip_room",
      .top = 172,
      .paint = &paint,
      .colorDoor = 0x4A2418,
      .doors = {{-1480, "Lobby"}, {1480, "Photo Booth", "photo_booth"}},
      .things = {{&sofa, footFor(4, 0, 1880), 0xE9D3A8, 4},
                 {&pottedPalm, footAround(-740, 1990, 85), kBrass},
                 {&pottedPalm, footAround(740, 1990, 85), kBrass},
                 {&fountain, footAround(0, 860, 140)},
                 {&sofa, footFor(2, -1060, 720), 0x1E7A66, 2, 35},
                 {&sofa, footFor(2, 1060, 720), 0x1E7A66, 2, 325}},
      .masks = {{"foreground_mask", 850}},
      .effects =
          {{"chandelier", {-300, 0, 600, 520}, &paintChandelier, 7, {{.turn = -0.8}, {.turn = 0.8}}, {{{1440, 0}}}}},
      .particles = {{"fizz", {1400, 1330, 80, 60}, 0xFFE2A0, 45, 30}}};
}

}  // namespace standin
