// The room of live betting: a sports bar with a wall of screens. In its picture, the top bar covers everything above
// 520, and the game list covers the left edge.

#include "standin/sports/Screens.h"

namespace standin {

namespace bar_cpp {

using namespace furniture;

void paint(Easel& easel) {
  constexpr uint32_t kDrinks[] = {0x3FA35A, 0xC9822B, 0x8A2A3A, 0x5A9BD8};
  easel.floor(0x4A3020, 0x2E1D14);
  for (int i = 0; i < 26; ++i)
    easel.brush.fill(easel.flat({-2080. + 160 * i, 100, 154, 2000}), Paint(0xC08A52, 0.06 + 0.12 * noise(i)));
  easel.light({300, 1300}, 1400, 0x8CC6FF, 0.16);
  easel.walls(0x1B2B4A);
  easel.band(0, 380, 0x3A2418);
  easel.band(380, 396, 0x5AC8FF);
  {
    Easel::Upright wall(easel, 0, easel.venue.bWall);
    for (int i = 0; i < 4; ++i) sports::drawScreen(easel.brush, {-1400. + 670 * i, -1130, 620, 400}, i);
    easel.brush.box({-1300, -520, 2300, 18}, 4, 0x8A5A34);
    for (int i = 0; i < 28; ++i) bottle(easel.brush, {-1240. + 80 * i, -520}, 110 + 40 * noise(i), kDrinks[i % 4]);
  }
  easel.vignette(0.45);
}

}  // namespace bar_cpp

Venue sportsBar() {
  using namespace bar_cpp;
  Venue venue{.url = "live_betting",
              .stType = "livebetting",
              .stFolder = "games/live_betting",
              .paint = &paint,
              .colorDoor = 0x4A2418,
              .doors = {{1560, "Lobby"}},
              .things = {{&sports::drawCounter, {-1200, 1900, 2100, 130}, 0x5A3420}},
              .nowalk = {{-1900, 550, 1150, 500}, {-1900, 1050, 880, 500}, {-1900, 1550, 620, 500}},
              .covered = {{2380, 1840, 450, 270}}};
  for (int i = 0; i < 5; ++i) venue.things.push_back({&stool, footAround(-950 + 400 * i, 1720, 80), 0xC62F3B, 1});
  return venue;
}

}  // namespace standin
