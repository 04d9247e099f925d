// The wedding chapel: an aisle between white benches, up to an arch of roses under coloured glass.

#include <cmath>
#include <utility>

#include "standin/rooms/Furniture.h"

namespace standin {

namespace weddingChapel_cpp {

using namespace furniture;
using namespace theme;

constexpr uint32_t kGlass[] = {0xE8749E, 0x5FA8E8, 0xF5C95A, 0x9B7BE0, 0x6CC9A8};
constexpr uint32_t kRoses[] = {0xF7B6CB, 0xFFF5EC, 0xE0567F, 0xF58FB0};
// The distance of both candelabra from the middle of the aisle. The flames are placed by it as
// well, so they move along with their candles.
constexpr double kCandles = 760;

// Paints from back to front: glow, pale frame, panes clipped to the arch, and then the brass
// outline, which covers the cut edges of the panes.
void window(Brush& brush, const Rect& rect) {
  props::glow(brush, rect.grown(220, 200), 0xFFF4D0, 0.6);
  brush.canvas.stroke(arch(rect), 56, 0xFFF8EE);
  brush.canvas.save();
  brush.canvas.clip(arch(rect));
  constexpr double kPane = 62;
  // Runs one row past the lower edge, because a pane reaches kPane above and below its middle and
  // the rows are just kPane apart.
  for (int row = 0; row * kPane < rect.height + kPane; ++row) {
    for (int col = -4; col <= 4; ++col) {
      // Odd rows shift by half a pane, so the diamonds interlock. Nine columns cover at least 347
      // to each side of the middle; the widest window here needs 290.
      Point at{rect.center().x + (2 * col + row % 2) * kPane * 0.7, rect.y + row * kPane};
      Path pane = props::polygon(
          {at + Point{0, -kPane}, at + Point{kPane * 0.7, 0}, at + Point{0, kPane}, at + Point{-kPane * 0.7, 0}});
      // Both terms of the sum have the same parity, so halving it is exact. The absolute value
      // mirrors the colours: in row 1, columns 1 and -2 both give (1 + 3) / 2 = 2. Only the noise
      // in the lightness differs between the sides.
      brush.fill(pane, lighter(kGlass[(row + std::abs(2 * col + row % 2)) / 2 % 5], 0.45 * noise(row, col)));
      brush.canvas.stroke(pane, 5, 0x6A5468);
    }
  }
  brush.canvas.restore();
  brush.canvas.stroke(arch(rect), 12, darker(kBrass, 0.1));
}

// Goes through 2 * crose steps: the first half draws leaves and the second half flowers, so the
// flowers lie on top. The leaves scatter wider, by 2.5 times the reach against 1.8. The seed must
// not be negative, as it goes into the index of kRoses.
void roses(Brush& brush, Point at, double reach, int crose, int seed) {
  for (int i = 0; i < 2 * crose; ++i) {
    Point spot = at + Point{noise(seed, i) - 0.5, noise(i, seed + 50) - 0.5} * (reach * (i < crose ? 2.5 : 1.8));
    if (i < crose) {
      // The leaf sits halfway to its spot and points outwards. With y growing downwards, these
      // arguments give 0 for a spot straight above and a quarter turn for one to the right.
      frond(brush, (at + spot) * 0.5, std::atan2(spot.x - at.x, at.y - spot.y), 80, 0x4E9A5C);
      continue;
    }
    uint32_t color = kRoses[(i + seed) % 4];
    brush.fill(Path::ellipse(props::around(spot, 26, 26)),
               Paint::radial(spot, 26, {{0, darker(color, 0.2)}, {0.5, color}, {1, darker(color, 0.08)}}));
    brush.canvas.stroke(Path().arc(spot, 12, i, i + 4.4), 3, darker(color, 0.25));
  }
}

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0xD9C2B4, 0xC7AC9E);
  for (int i = 0; i < 16 * 8; ++i) {
    Path tile = easel.flat({-2000 + 250. * (i % 16), 100 + 250. * (i / 16), 250, 250});
    // Adding the row i / 16 shifts the pattern from row to row. With 16 tiles in a row, i % 2
    // alone would give stripes: tile 16 lies next to tile 0 and has the same parity.
    brush.fill(tile, Paint(0xFFF8EE, 0.12 + 0.3 * ((i + i / 16) % 2) + 0.08 * noise(i)));
    brush.canvas.stroke(tile, 2, Paint(0x9A7E74, 0.35));
  }
  for (auto [half, color] : {std::pair{300., 0xA62A50u}, {276., kBrass}, {266., 0xC23A64u}})
    brush.fill(easel.flat({-half, 100, 2 * half, 2000}), color);
  for (int i = 0; i < 70; ++i)
    brush.fill(easel.disc({900 * (noise(i, 1) - 0.5), 500 + 1400 * noise(i, 2)}, 11), kRoses[i % 4]);
  for (int i = 0; i < 5; ++i) easel.light({(i - 2) * 520., 1620}, 300, kGlass[i], 0.22);

  easel.walls(0xFBE3D8);
  for (double a : {-1900, 1900}) {
    brush.fill(easel.side(a, 0, 2100, 0, 4000), Paint(0xF2BDB8, 0.7));
    for (double b : {1330, 1720}) {
      brush.fill(easel.side(a, b, b + 240, 520, 1500), Paint(0xFFF4DC, 0.75));
      brush.canvas.stroke(easel.side(a, b, b + 240, 520, 1500), 7, kBrass);
    }
  }
  easel.band(0, 280, 0xE9CDBF);
  easel.band(280, 300, 0xFFF8EE);
  easel.band(0, 44, 0xFFF8EE);
  {
    Easel::Upright wall(easel, 0, easel.venue.bWall);
    Rect whole{-1900, -2200, 3800, 1900};
    brush.fill(Path(whole), upright(whole, 0xEBC9C4, 0xFBE6DB));
    window(brush, {-290, -1760, 580, 1300});
    for (double x : {-800, 800, 1480}) window(brush, {x - 160, -1520, 320, 960});
    // This window ends at -1040 rather than -560, which leaves room for the door at -1480, the
    // middle of the window.
    window(brush, {-1640, -1520, 320, 480});
    for (double x : {-1850, -1140, -470, 470, 1140, 1850}) {
      Rect column{x - 50, -2200, 100, 2200};
      brush.fill(Path(column),
                 Paint::linear({column.x, 0}, {column.right(), 0}, {{0, 0xDDBFB4}, {0.4, 0xFFFBF4}, {1, 0xD2B1A8}}));
      for (double y : {-70, -1640}) brush.box({x - 68, y, 136, 70}, 12, 0xFFF8EE);
      // The mask turns the column's place into a seed from 0 to 63, for negative places too: -1850
      // gives 6 and 1850 gives 58, so the two bouquets differ.
      roses(brush, {x, -1600}, 50, 7, int(x) & 63);
    }
  }
  easel.vignette(0.3);
}

void roseArch(Easel& easel, const Thing& thing) {
  easel.box(thing.foot, 0, 40, 0xFFF8EE);
  easel.box({-200, thing.foot.y + 60, 400, 110}, 40, 300, 0xFFF8EE, 6);
  // The altar and the arch are centred on a = 0 whatever the foot says; only its y moves them. The
  // foot therefore has to lie evenly around the middle, as -520 with a width of 1040 does.
  Easel::Upright plane(easel, 0, thing.foot.y + 50, 40);
  Brush& brush = easel.brush;
  brush.fill(Path(Rect{-60, -262, 120, 220}), 0xC23A64);
  brush.symbol("💍", props::around({0, -350}, 62, 62));
  constexpr double kRadius = 400, kPosts = 520;
  brush.canvas.stroke(Path().moveTo({-kRadius, 0}).arc({0, -kPosts}, kRadius, M_PI, 2 * M_PI).lineTo({kRadius, 0}), 30,
                      0xFFFBF4);
  // Thirteen bunches, with both ends included: i = 0 sits on top of the right post, i = 6 at the
  // crown at y = -920, and i = 12 on the left post.
  for (int i = 0; i <= 12; ++i)
    roses(brush, {kRadius * std::cos(M_PI * i / 12), -kPosts - kRadius * std::sin(M_PI * i / 12)}, 46, 6, i);
  // Even steps go to the left post and odd ones to the right, and i / 2 drops the remainder, so
  // each pair shares a height: -70, -185, -300 and -415.
  for (int i = 0; i < 8; ++i) roses(brush, {i % 2 ? kRadius : -kRadius, -70. - i / 2 * 115}, 40, 5, i + 20);
}

void candelabra(Easel& easel, const Thing& thing) {
  Point center = thing.foot.center();
  easel.cylinder(center, 60, 0, 30, kBrass, 24);
  Easel::Upright plane(easel, center.x, center.y);
  easel.brush.canvas.stroke(lineOf({0, -20}, {0, -460}), 14, kBrass);
  easel.brush.canvas.stroke(Path().arc({0, -460}, 80, 0, M_PI), 12, kBrass);
  // The candles stand at the ends and in the middle of the arm, whose radius is 80. Their tops at
  // 550 and their spacing are repeated in the copies of the flames in weddingChapel.
  for (double x : {-80, 0, 80}) easel.brush.box({x - 10, -550, 20, 94}, 5, 0xFFFBF4);
}

void pew(Easel& easel, const Thing& thing) {
  bench(easel, thing);
  // The roses go to the end that faces the aisle: the right end for a pew left of the middle, the
  // left end for the others.
  Easel::Upright end(easel, thing.foot.x < 0 ? thing.foot.right() - 30 : thing.foot.x + 30, thing.foot.bottom() - 30);
  roses(easel.brush, {0, -320}, 34, 6, int(thing.foot.y) & 15);
}

void paintFlame(Brush& brush) {
  props::glow(brush, brush.area(), 0xFFC860, 0.7);
  Rect flame = props::around(brush.area().center(), 6, 14);
  brush.fill(Path::ellipse(flame), upright(flame, 0xFFFBE0, 0xFF9A2E));
}

}  // namespace weddingChapel_cpp

Venue weddingChapel() {
  using namespace weddingChapel_cpp;
  Effect flames{"candles", {-36, -40, 72, 72}, &paintFlame, 1.3, {{1, 1}, {0.8, 0.85, 1.1, 5}, {1, 1.1, 0.9, -4}}, {}};
  // The first three flames belong to the left candelabrum, the others to the right one: i = 5
  // gives 760 + 80 = 840. The height of 566 lies just above the candles. The copies must be
  // complete before the effect is copied into the venue below.
  for (int i = 0; i < 6; ++i)
    flames.copies.push_back(
        {Lens().at((i < 3 ? -kCandles : kCandles) + (i % 3 - 1) * 80, 1990, 566), 1, 0xFFFFFF, noise(i)});
  constexpr uint32_t kCushion = 0xE58AA8;
  return {.url = "wedding_chapel",
          .stType = "weddingchapel",
          .stFolder = "clubs/wedding_chapel",
          .top = 123,
          .paint = &paint,
          .colorDoor = 0xB9825A,
          .doors = {{-1480, "Lobby"}},
          .things = {{&roseArch, {-520, 1900, 1040, 200}},
                     {&candelabra, footAround(-kCandles, 1990, 60)},
                     {&candelabra, footAround(kCandles, 1990, 60)},
                     {&pew, footFor(2, 1470, 1880), kCushion, 2, 325},
                     {&pew, footFor(3, -850, 780), kCushion, 3, 35},
                     {&pew, footFor(3, 850, 780), kCushion, 3, 325}},
          .masks = {{"foreground_mask", 870}},
          .effects = {flames},
          .particles = {{"petals", {700, 300, 1480, 600}, 0xFF9EC0, -60, 44}}};
}

}  // namespace standin
