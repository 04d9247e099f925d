// The dance club: a floor of lit tiles before the DJ's desk, under a mirror ball.

#include <cmath>
#include <utility>

#include "standin/rooms/Furniture.h"

namespace standin {

namespace danceClub_cpp {

using namespace furniture;
using namespace theme;

constexpr uint32_t kMagenta = 0xFF4FA8, kCyan = 0x35D6F0, kViolet = 0x9B5CFF, kAmber = 0xFFC04A;
// Amber has to stay last: the wall tubes, the rings above the sofa and the mirror ball use just
// the first three colours.
constexpr uint32_t kLights[] = {kMagenta, kCyan, kViolet, kAmber};
// This makes 8 columns and 4 rows of tiles. paintFloor() derives these counts, but effects() has
// them as the plain numbers 8 and 32, so a new size must be carried over there.
constexpr Rect kTiles{-800, 980, 1600, 800};
constexpr double kTile = 200;
// The screen's place on the back wall.
constexpr Rect kScreen{-720, -1260, 1440, 760};

// Three faint strokes, from the widest to the narrowest, add up to a glow that is densest at the
// tube. For a width of 10 they are 70, 45 and 24 wide. The bright core of 4 goes on last.
void neon(Brush& brush, const Path& path, uint32_t color, double width = 10) {
  for (double reach : {7., 4.5, 2.4}) brush.canvas.stroke(path, width * reach, Paint(color, 0.1));
  brush.canvas.stroke(path, width, color);
  brush.canvas.stroke(path, width * 0.4, lighter(color, 0.8));
}

void paintFloor(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0x2A1440, 0x170C26);
  for (double a = -2000; a <= 2000; a += 400)
    brush.canvas.stroke(lineOf(easel.at(a, 300), easel.at(a, 2100)), 2, Paint(kViolet, 0.14));
  for (double b = 500; b < 2100; b += 400)
    brush.canvas.stroke(lineOf(easel.at(-2000, b), easel.at(2000, b)), 2, Paint(kViolet, 0.14));
  // The light goes on before the tiles' bed, which covers its middle, so it shows just around the
  // dance floor.
  easel.light(kTiles.center(), 1150, kMagenta, 0.3);
  // The dark bed is seen as a border of 26, and also as the joints: each tile is 7 smaller on
  // every side, which leaves 14 between neighbours.
  brush.fill(easel.flat(kTiles.grown(26, 26)), 0x0E0716);
  for (int row = 0; row * kTile < kTiles.height; ++row) {
    for (int col = 0; col * kTile < kTiles.width; ++col) {
      Path tile = easel.flat(Rect{kTiles.x + col * kTile, kTiles.y + row * kTile, kTile, kTile}.grown(-7, -7));
      // The colours run on by one per column and by two per row, and col / 4 shifts the right half
      // by one more. So row 0 has 0, 1, 2, 3, 1, 2, 3, 0. effects() repeats this formula to light
      // a tile in its own colour, and both must stay the same.
      uint32_t color = kLights[(col + 2 * row + col / 4) % 4];
      Rect bounds = tile.bounds();
      brush.fill(tile, Paint::radial(bounds.center(), bounds.width * 0.6,
                                     {{0, darker(color, 0.2)}, {1, darker(color, 0.58)}}));
    }
  }
  neon(brush, easel.flat(kTiles.grown(26, 26)), kCyan, 6);
}

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  // The floor has to come before the walls, since walls() also darkens the strip of floor at the
  // foot of the back wall.
  paintFloor(easel);
  easel.walls(0x3B1D5E);
  easel.band(0, 60, 0x120920);
  for (double sign : {-1, 1}) {
    for (int i = 0; i < 4; ++i) {
      double b = 1980 - 190 * i;
      neon(brush, lineOf(easel.at(sign * 1900, b, 260), easel.at(sign * 1900, b, 1500)), kLights[i % 3], 8);
    }
  }
  {
    // The origin is at the foot of the back wall, so heights are negative here: the screen's lower
    // edge at -500 is 500 above the floor. The block ends the plane's life before the vignette,
    // which is drawn in the picture's own coordinates.
    Easel::Upright wall(easel, 0, easel.venue.bWall);
    for (double x = -1900; x < 1900; x += 95) brush.fill(Path(Rect{x, -2200, 40, 2140}), Paint(kNight, 0.16));
    props::glow(brush, kScreen.grown(500, 380), kViolet, 0.45);
    brush.box(kScreen.grown(24, 24), 30, 0x0B0614);
    brush.box(kScreen, 14, upright(kScreen, 0x1A0F45, 0x54177A));
    neon(brush, Path::roundedRect(kScreen.grown(24, 24), 30), kMagenta);
    // Rings of light above the sofa, and the rig from which the lights hang.
    for (int i = 0; i < 3; ++i)
      neon(brush, Path::ellipse(props::around({1470, -820}, 110 + 85. * i, 110 + 85. * i)), kLights[i]);
    for (double y : {-1700, -1790}) brush.fill(Path(Rect{-2600, y, 5200, 16}), 0x6E6880);
    for (double x = -2600; x < 2600; x += 180)
      brush.canvas.stroke(Path().moveTo({x, -1692}).lineTo({x + 90, -1782}).lineTo({x + 180, -1692}), 9, 0x57516A);
    // effects() hangs its beams at these four places and at the bulbs' height of 1592, so change
    // them together.
    for (double x : {-1500, -620, 620, 1500}) {
      Rect lamp{x - 48, -1700, 96, 110};
      brush.box(lamp, 26, props::rounded(lamp, 0x3A3548));
      props::bulb(brush, {x, -1592}, 30, 0xFFFFFF);
    }
  }
  easel.vignette(0.6);
}

// The turntables, the mixer and the front are placed around a = 0, and just their depth follows
// the foot. So the desk must stand centred there, as danceClub() puts it, from -520 to 520.
void desk(Easel& easel, const Thing& thing) {
  constexpr double kHeight = 300;
  Brush& brush = easel.brush;
  easel.box(thing.foot, 0, kHeight, 0x2A2140);
  for (double a : {-290, 290}) {
    easel.cylinder({a, thing.foot.center().y}, 88, kHeight, kHeight + 18, 0x8E8AA0);
    // The platter and its label lie one unit above the turntable's top, and the label is drawn
    // second to stay visible.
    brush.fill(easel.disc({a, thing.foot.center().y}, 78, kHeight + 19), 0x0E0A14);
    brush.fill(easel.disc({a, thing.foot.center().y}, 26, kHeight + 19), a < 0 ? kMagenta : kCyan);
  }
  easel.box({-120, thing.foot.y + 30, 240, 130}, kHeight, kHeight + 26, 0x4A4560);
  for (int i = 0; i < 6; ++i)
    props::bulb(brush, easel.at(-90 + 36 * i, thing.foot.y + 90, kHeight + 26), 5, kLights[i % 4]);
  Easel::Upright front(easel, 0, thing.foot.y);
  Rect panel{thing.foot.x + 40, -kHeight + 40, thing.foot.width - 80, kHeight - 80};
  neon(brush, Path::roundedRect(panel, 24), kCyan, 7);
  brush.text("Corvella Nights", panel.grown(-60, -50), {.top = 0xFFFFFF, .bottom = kMagenta});
}

void speaker(Easel& easel, const Thing& thing) {
  easel.box(thing.foot, 0, 760, 0x262036, 8);
  Easel::Upright front(easel, thing.foot.center().x, thing.foot.y);
  // These are heights above the floor, negated because y grows downwards. The topmost cone ends at
  // 692, below the cabinet's top at 760.
  for (auto [y, radius] : {std::pair{-150., 100.}, {-400., 100.}, {-630., 62.}}) {
    Rect cone = props::around({0, y}, radius, radius);
    easel.brush.fill(Path::ellipse(cone),
                     Paint::radial({0, y}, radius, {{0, 0x5A5470}, {0.3, 0x0B0812}, {1, 0x2F2A42}}));
    neon(easel.brush, Path::ellipse(cone), thing.color, 5);
  }
}

void paintBar(Brush& brush) {
  for (int i = 0; i < 12; ++i) {
    double height = brush.height / 12;
    brush.box({2, i * height + 3, brush.width - 4, height - 6}, 4,
              i < 5 ? mix(kAmber, kMagenta, i / 4.) : mix(kMagenta, kCyan, (i - 4) / 7.));
  }
}

void paintMirrorBall(Brush& brush) {
  Rect ball{10, brush.height - brush.width + 10, brush.width - 20, brush.width - 20};
  // The cord is drawn before the clip is set, which would cut it off. It reaches 4 into the ball's
  // square so that the two meet.
  brush.fill(Path(Rect{brush.width / 2 - 3, 0, 6, ball.y + 4}), 0x8E8AA0);
  brush.canvas.clip(Path::ellipse(ball));
  brush.fill(Path(ball), 0x2A2440);
  constexpr int kcfacet = 12;
  // Gives the edges of facets as shares of the ball's width, closer together towards the rim as on
  // a real sphere. The first facet takes 0.017 of the width, and one beside the middle 0.129.
  auto edge = [](int i) { return (1 - std::cos(M_PI * i / kcfacet)) / 2; };
  for (int row = 0; row < kcfacet; ++row) {
    for (int col = 0; col < kcfacet; ++col) {
      Rect facet{ball.x + edge(col) * ball.width, ball.y + edge(row) * ball.height,
                 (edge(col + 1) - edge(col)) * ball.width, (edge(row + 1) - edge(row)) * ball.height};
      brush.fill(Path(facet.grown(-0.8, -0.8)), mix(kLights[(row + col) % 3], 0xFFFFFF, 0.35 + 0.65 * noise(row, col)));
    }
  }
  brush.fill(Path(ball),
             Paint::radial(ball.center() - Point{25, 30}, ball.width * 0.7, {{0.3, kNight, 0}, {1, kNight, 0.65}}));
}

// The lens turns places in the room into places in the picture, so it must match the one with
// which the venue is painted. danceClub() passes a default one and sets none for the venue.
std::vector<Effect> effects(const Lens& lens) {
  Effect bars{"dancescreen_nologo",
              {-21, -400, 42, 400},
              &paintBar,
              1.9,
              {{1, 1, 0.3}, {1, 1, 1}, {1, 1, 0.45}, {1, 1, 0.75}},
              {}};
  // The bars stand from -660 to 660 on the screen, 24 above its lower edge. Their picture ends at
  // y = 0, so they grow upwards from there, and the noise keeps them out of step.
  for (int i = 0; i < 16; ++i)
    bars.copies.push_back({lens.at(kScreen.x + 60 + 88 * i, 2100, -kScreen.bottom() + 24), 1, 0xFFFFFF, noise(i)});

  Effect tiles{"stairs", {-120, -80, 240, 160}, &paintGlow, 1.9, {{0}, {0.9}, {0}, {0}}, {}};
  for (int i = 0; i < 32; ++i) {
    int row = i / 8, col = i % 8;
    double b = kTiles.y + (row + 0.5) * kTile;
    // Just every other tile glows, as on a chessboard. The last number spreads the tiles over four
    // phases: tile 1 gets 7 % 4 / 4 = 0.75.
    if ((row + col) % 2)
      tiles.copies.push_back({lens.at(kTiles.x + (col + 0.5) * kTile, b), Lens::scaleAt(b),
                              lighter(kLights[(col + 2 * row + col / 4) % 4], 0.4), i * 7 % 4 / 4.});
  }

  Effect beams{"casino_sign", {-130, 0, 260, 1100}, &paintBeam, 7, {{.turn = -16}, {.turn = 16}}, {}};
  for (int i = 0; double a : {-1500, -620, 620, 1500}) {
    // The lamps further out have beams that lean more, by 1500 / 90, or about 17, and the keys
    // swing them 16 to either side of that. kLights has one colour for each of the four lamps.
    beams.copies.push_back({lens.at(a, 2100, 1592), 1, kLights[i], i * 0.3, a / 90});
    ++i;
  }
  return {bars,
          tiles,
          beams,
          {"chandellier", {-100, 0, 200, 400}, &paintMirrorBall, 6, {{.turn = -1.5}, {.turn = 1.5}}, {{{1440, 0}}}}};
}

}  // namespace danceClub_cpp

Venue danceClub() {
  using namespace danceClub_cpp;
  return {.url = "dance_club",
          .stType = "danceclub",
          .stFolder = "clubs/dance_club",
          .top = 201,
          .sides = 234,
          .paint = &paint,
          .colorDoor = 0x6A2C91,
          .doors = {{-1450, "Lobby"}},
          .things = {{&desk, {-520, 1900, 1040, 190}},
                     {&speaker, {-1020, 1920, 260, 170}, kMagenta},
                     {&speaker, {760, 1920, 260, 170}, kMagenta},
                     {&sofa, footFor(3, 1470, 1900), 0x1FA3B5, 3},
                     {&sofa, footFor(2, -1030, 740), 0xD0377F, 2, 35},
                     {&sofa, footFor(2, 1030, 740), 0xD0377F, 2, 325}},
          .masks = {{"foreground_mask", 830}},
          .effects = effects({}),
          .particles = {{"glitter", {500, 300, 1880, 700}, 0xFFD6F4, -70, 46}}};
}

}  // namespace standin
