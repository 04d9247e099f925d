// The shipwreck lounge: a bar in the hold of a sunken ship.

#include <cmath>

#include "standin/rooms/Furniture.h"

namespace standin {

namespace shipwreckLounge_cpp {

using namespace furniture;
using namespace theme;

constexpr uint32_t kOak = 0x8A5630, kIron = 0x4A4650, kSea = 0x1FA0B0;
// The painted wall and the regions of the doors both use this depth, so they stay together.
constexpr double kWall = 1100;
// Places on the back wall.
constexpr Point kPortholes[] = {{-1050, -700}, {560, -760}};

void porthole(Brush& brush, Point at, double radius, std::string_view stFish) {
  Rect pane = props::around(at, radius, radius);
  props::glow(brush, pane.grown(190, 190), kSea, 0.4);
  brush.fill(Path::ellipse(pane), upright(pane, 0x6FE0DC, 0x0C4F78));
  // The fish gets a box 0.9 times the radius wide: 340 - 2 * 93.5 = 153 for the larger porthole.
  // That keeps it clear of the brass ring, which covers 20 units of the glass.
  brush.symbol(stFish, pane.grown(-radius * 0.55, -radius * 0.55), 0);
  brush.canvas.stroke(Path().arc(at, radius * 0.76, 3.5, 4.4), 9, Paint(0xFFFFFF, 0.5));
  brush.canvas.stroke(Path::ellipse(pane), 40, metal(pane, kBrass));
  for (int i = 0; i < 10; ++i)
    brush.fill(Path::ellipse(props::around(at + Point{std::cos(i * M_PI / 5), std::sin(i * M_PI / 5)} * radius, 7, 7)),
               darker(kBrass, 0.5));
}

void shelves(Brush& brush) {
  constexpr uint32_t kBottles[] = {0x2E8B57, 0xB5651D, 0x9A2335, 0x2F7FB5, 0xD9A93A};
  Rect niche{-560, -800, 820, 560};
  brush.box(niche.grown(24, 24), 10, darker(kOak, 0.2));
  brush.fill(Path(niche), 0x24120C);
  props::glow(brush, niche, 0xFFB050, 0.55);
  for (int row = 0; row < 3; ++row) {
    // The shelves are 175 apart and 18 thick, which leaves 157 for bottles of 105 to 150. Each
    // shelf is drawn after its bottles and so covers their feet. The noise must stay below 1, or
    // the index would leave the five colors.
    double y = niche.y + 175 * (row + 1);
    for (int i = 0; i < 12; ++i)
      bottle(brush, {niche.x + 46 + 66 * i, y}, 105 + 45 * noise(row, i), kBottles[int(5 * noise(i, row + 7))]);
    brush.fill(Path(Rect{niche.x, y, niche.width, 18}), lighter(kOak, 0.15));
  }
  // The sign, the niche, the counter and the ship's wheel are all centered at -150. If one of them
  // moves, the others should follow.
  Rect board{-440, -1225, 580, 116};
  brush.box(board, 18, upright(board, 0x3A2114, 0x24120C));
  brush.rim(board, 18, 6, kBrass);
  brush.text("Shipwreck Lounge", board.grown(-34, -24), props::signLetters());
}

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0x3A2114, 0x2A160E);
  for (int plank = 0; plank < 30; ++plank) {
    for (int piece = 0; piece < 3; ++piece) {
      // Each row of three pieces starts somewhere between -350 and 50. With the horizon at 0, the
      // picture's lower edge shows the floor at 1400 * 1800 / 2160 - 1000 = 167, so no row begins
      // in view. The shrunken edges leave seams of the darker floor.
      Path board =
          easel.flat(Rect{-1500. + 100 * plank, -350 + 500. * piece + 400 * noise(plank), 100, 500}.grown(-2.5, -2));
      brush.fill(board, mix(0x6B4226, 0x96633A, noise(plank, piece + 1)));
    }
  }
  easel.light({-150, 600}, 700, 0xFFB050, 0.25);
  easel.walls(0x6B4226);
  // The bands rise to 17 * 95 = 1615. As the horizon is at 0, a height of 1400 falls on the
  // picture's upper edge at every depth, so the walls are covered right to the top.
  for (int i = 0; i < 17; ++i) {
    easel.band(95. * i, 95. * i + 90, Paint(noise(i) < 0.5 ? kNight : 0xC08A50, 0.14 * noise(i, 3)));
    easel.band(95. * i + 90, 95. * i + 95, Paint(kNight, 0.55));
  }
  {
    Easel::Upright wall(easel, 0, kWall);
    // The ribs of the hull lean inwards, towards the deck above.
    for (double x : {-1400, -720, 820, 1400}) {
      // The top lies at 0.9 times the foot's distance from the middle, so ribs on both sides lean
      // inwards: the one at -1400 ends at -1260.
      Path rib = Path().moveTo({x, 0}).curveTo({x * 1.03, -900}, {x * 0.9, -1500});
      brush.canvas.stroke(rib, 104, Paint(kNight, 0.35));
      brush.canvas.stroke(rib, 78, 0x4A2A18);
      brush.canvas.stroke(rib, 40, Paint(0x7A4A2B, 0.6));
    }
    // The beam follows the ribs, which it crosses, and precedes the shelves, whose sign begins at
    // -1225 and hangs over the beam's lower part.
    Rect beam{-1800, -1290, 3600, 90};
    brush.fill(Path(beam), upright(beam, 0x5A351E, 0x2E190E));
    shelves(brush);
    porthole(brush, kPortholes[0], 170, "🐠");
    porthole(brush, kPortholes[1], 140, "🐙");
    brush.symbol("⚓", props::around({560, -370}, 110, 110));
    // A net hangs from the beam's lower edge. Two cords leave each knot and end 130 to either
    // side. As the knots are only 70 apart, cords of neighbors cross and form the mesh. It gets
    // shorter to the right, from -960 to -1120.
    for (int i = 0; i < 9; ++i) {
      for (double sign : {-1, 1})
        brush.canvas.stroke(
            Path()
                .moveTo({-1400. + 70 * i, -1200})
                .curveTo({-1400 + 70 * i + sign * 40, -1050}, {-1400 + 70 * i + sign * 130, -960. - 20 * i}),
            4, Paint(0xD9C59A, 0.7));
    }
    brush.symbol("🦀", props::around({-1180, -1080}, 56, 56));
  }
  easel.vignette(0.65);
}

void counter(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  easel.box(foot.grown(-10, -4), 0, 270, kOak);
  // The top overlaps the body by 2 in height, so no gap shows, and juts out beyond it on all
  // sides.
  easel.box(foot, 268, 300, 0xB57A42, 6);
  Easel::Upright front(easel, 0, foot.y);
  Brush& brush = easel.brush;
  for (double x = foot.x + 75; x < foot.right() - 20; x += 65)
    brush.fill(Path(Rect{x, -266, 4, 266}), Paint(kNight, 0.4));
  // Four ropes of 195 fill the body's front exactly, from -540 to 240.
  for (double x = foot.x + 10; x < foot.right() - 20; x += 195)
    brush.canvas.stroke(Path().moveTo({x, -250}).curveTo({x + 97, -170}, {x + 195, -250}), 11, 0xD9C59A);
  Point hub{-150, -125};
  // The spokes are 104 long and the rim's radius is 72, so 32 of each stick out as handles. The
  // rim and the hub are drawn over them.
  for (int i = 0; i < 8; ++i)
    brush.canvas.stroke(lineOf(hub, hub + Point{std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)} * 104), 12, 0x3A2114);
  brush.canvas.stroke(Path::ellipse(props::around(hub, 72, 72)), 16, 0xC08A50);
  brush.fill(Path::ellipse(props::around(hub, 18, 18)), kBrass);
}

void barrel(Easel& easel, const Thing& thing) {
  Point center = thing.foot.center();
  // A barrel with a seat is a low stool; one without is a table, which also gets a bottle and a
  // candle.
  double radius = thing.foot.width / 2, height = thing.cseat ? 125 : 230;
  const double widths[] = {0.86, 0.94, 0.96, 1, 0.96, 0.94, 0.86}, heights[] = {0, 0.18, 0.26, 0.5, 0.74, 0.82, 1};
  // Each slice ends with the radius at which the next one starts, hence seven widths for six
  // slices. Slices 1 and 4 are the iron hoops. On a stool of 125, the lower hoop goes from 22.5 to
  // 32.5.
  for (int i = 0; i < 6; ++i)
    easel.cylinder(center, radius * widths[i], height * heights[i], height * heights[i + 1], i % 3 == 1 ? kIron : kOak,
                   radius * widths[i + 1]);
  easel.brush.canvas.stroke(easel.disc(center, radius * 0.76, height), 4, darker(kOak, 0.4));
  if (thing.cseat) return;
  Easel::Upright top(easel, center.x, center.y, height);
  // They leave the middle free, since the name of who comes in is seen above it.
  bottle(easel.brush, {54, 0}, 120, 0x2E8B57);
  easel.brush.symbol("🕯️", props::around({-20, 0}, 44, 44));
}

void treasure(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  // The lid stands at the back edge and is drawn first, so that the chest covers its lower end.
  easel.box({foot.x, foot.bottom() - 30, foot.width, 30}, 150, 320, darker(kOak, 0.3), 12);
  easel.box(foot, 0, 160, 0x7A2E22, 6);
  Easel::Upright front(easel, foot.center().x, foot.y);
  // The bands lie at -140, -15 and 110 for a foot of 340. The comparison with -15 is exact,
  // because the value comes unchanged from the list.
  for (double x : {-foot.width / 2 + 30, -15., foot.width / 2 - 60})
    easel.brush.fill(Path(Rect{x, -160, 30, x == -15 ? 70. : 160.}), kBrass);
  props::glow(easel.brush, props::around({0, -220}, 240, 150), 0xFFD050, 0.5);
  for (int i = 0; i < 90; ++i) {
    double x = (noise(i, 4) - 0.5) * (foot.width - 50);
    // The heap is 90 high in the middle and flattens towards the sides. Coins are drawn from the
    // top down, so lower ones lie in front. Every 17th is a gem: red if its number is odd, else
    // sea green.
    Rect coin = props::around({x + 20, -170 - (90 - i) * (1 - std::abs(x) / foot.width * 1.4)}, 18, 11);
    easel.brush.fill(Path::ellipse(coin), i % 17 ? metal(coin, 0xF0BE40) : Paint(i % 2 ? kRed : kSea));
  }
}

void paintLantern(Brush& brush) {
  // The effect's box is 260 by 520 and begins at the hook, so the lantern's center is at 130, 390
  // and the turning poses swing it around the upper end of its rod.
  double x = brush.width / 2, y = brush.height - 130;
  props::glow(brush, props::around({x, y}, 130, 130), 0xFFB050, 0.65);
  brush.fill(Path(Rect{x - 3, 0, 6, y - 50}), 0x2A2630);
  Rect pane{x - 32, y - 42, 64, 88};
  brush.box(pane, 14, Paint::radial(pane.center(), 56, {{0, 0xFFFBE0}, {1, 0xF59A2E}}));
  brush.rim(pane, 14, 6, 0x2A2630);
  brush.fill(props::polygon({{x - 42, y - 36}, {x, y - 72}, {x + 42, y - 36}}), 0x2A2630);
  brush.box({x - 38, y + 40, 76, 12}, 5, 0x2A2630);
}

}  // namespace shipwreckLounge_cpp

// The order of `things` numbers the seats, six here, and the named ones follow. "drink" has to
// stay last, since the seating looks for it there. The area closed to walkers reaches from just
// before the counter to the back wall.
Venue shipwreckLounge() {
  using namespace shipwreckLounge_cpp;
  auto keg = [](double a, double b, double degFacing) { return Thing{&barrel, footAround(a, b, 70), 0, 1, degFacing}; };
  // The seats near the door are further inside the room, so that they don't hide people who enter.
  return {.url = "shipwreck_lounge",
          .stType = "shipwrecklounge",
          .stFolder = "clubs/shipwreck_lounge",
          .top = 123,
          .lens = {0},
          .bNear = 300,
          .bFar = 1050,
          .bWall = kWall,
          .aWall = 1500,
          .paint = &paint,
          .colorDoor = 0x5A351E,
          .doors = {{1110, "Lobby"}},
          .things = {{&counter, kCounter},
                     {&treasure, {-1260, 980, 340, 110}},
                     keg(-1170, 740, 35),
                     {&barrel, footAround(-980, 760, 90)},
                     keg(-790, 740, 325),
                     keg(-90, 690, 325),
                     keg(130, 690, 325),
                     keg(590, 445, 35),
                     {&barrel, footAround(790, 465, 90)},
                     keg(990, 445, 325)},
          .nowalk = {{kCounter.x, 750, kCounter.width, 350}},
          .masks = {{"counter_mask", 780}, {"room_mask", 465}},
          .effects = {{"lanterns",
                       {-130, 0, 260, 520},
                       &paintLantern,
                       4,
                       {{.turn = -3}, {.turn = 3}},
                       {{{230, 60}}, {{2100, 10}, 1, 0xFFFFFF, 0.3}}}},
          .particles = {{"bubbles", {480, 650, 120, 60}, 0xA0F0FF, 35, 26}},
          .namedSeats = {"bartender", "drink"}};
}

}  // namespace standin
