// The Sports Book: a lounge in walnut and green, with an odds board between four screens.

#include <cmath>

#include "base/Text.h"
#include "standin/sports/Screens.h"

namespace standin {

namespace lounge_cpp {

using namespace furniture;
using namespace theme;

// The place of the odds board, on the back wall.
constexpr Rect kBoard{-520, -1620, 1040, 900};
// Upper left, lower left, upper right, lower right. The order decides which picture a screen shows
// and which number its mask gets in `sportsBook`.
constexpr Rect kScreens[] = {
    {-1270, -1620, 680, 420}, {-1270, -1140, 680, 420}, {590, -1620, 680, 420}, {590, -1140, 680, 420}};
constexpr int kLines = 6;
// The painting and the effects both use this depth; that keeps the flicker exactly over the
// painted board and screens.
constexpr double kBWall = 2100;

// Lines are 92 high with gaps of 20. The sixth ends at -768, still above the board's lower edge at
// -720, so a seventh wouldn't fit. The lit band in `sportsBook` follows these places, too.
Rect lineOfBoard(int i) {
  return {kBoard.x + 40, kBoard.y + 200 + 112. * i, kBoard.width - 80, 92};
}

void paintBoard(Brush& brush) {
  constexpr const char* kRows[kLines][2] = {{"HOME", "-110"},  {"AWAY", "-110"},   {"OVER", "+105"},
                                            {"UNDER", "-125"}, {"MARGIN", "+150"}, {"LONG SHOT", "+900"}};
  // The brass goes first and is 22 larger on each side, so just its rim shows around the dark
  // board.
  brush.box(kBoard.grown(22, 22), 18, metal(kBoard, kBrass));
  brush.box(kBoard, 8, 0x07110E);
  brush.text("SPORTS BOOK", {kBoard.x + 90, kBoard.y + 44, kBoard.width - 180, 110}, props::signLetters());
  for (int i = 0; i < kLines; ++i) {
    Rect line = lineOfBoard(i);
    brush.box(line, 8, 0x10241D);
    brush.text(kRows[i][0], {line.x + 20, line.y + 20, 560, 52},
               {.font = kPlainFont, .top = 0xFFD98A, .bottom = 0xFFB84A});
    brush.text(kRows[i][1], {line.x + 660, line.y + 20, 260, 52},
               {.font = kPlainFont, .top = 0x9CFF8A, .bottom = 0x4AE06A});
  }
}

void paint(Easel& easel) {
  easel.floor(0x123A2E, 0x0C271F);
  // Eight rows of 17 discs, with every other row shifted by half a step. Disc 20 is column 3 of
  // row 1, at x -1080 and y 540.
  for (int i = 0; i < 17 * 8; ++i)
    easel.brush.fill(easel.disc({-1920. + i % 17 * 240 + i / 17 % 2 * 120, 300. + i / 17 * 240}, 26),
                     Paint(kBrass, 0.18));
  easel.light({0, 1300}, 1300, 0xFFD98A, 0.18);
  easel.walls(0x1E3340);
  easel.band(0, 420, 0x43281A);
  easel.band(420, 440, kBrass);
  easel.band(1700, 1722, kBrass);
  {
    // The block ends the wall's own coordinates before the vignette is drawn over the whole
    // picture.
    Easel::Upright wall(easel, 0, kBWall);
    paintBoard(easel.brush);
    for (int i = 0; const Rect& screen : kScreens) sports::drawScreen(easel.brush, screen, i++);
    for (double x : {-1560, 1560}) sconce(easel.brush, {x, -1180}, 0xFFC870);
  }
  easel.vignette(0.5);
}

// An even tint over the whole area. The movement comes from the poses alone.
void paintFlicker(Brush& brush) {
  brush.fill(Path(brush.area()), Paint(0xDDEEFF, 0.16));
}

// An effect of light that flickers on a part of the back wall.
Effect flicker(std::string name, const Rect& onWall, double seconds, std::vector<Effect::Pose> poses) {
  // Sizes on the wall shrink with its distance, and are rounded to whole pixels. Heights on the
  // wall are negative upwards, while the lens takes them as positive, hence the minus below.
  double scale = Lens::scaleAt(kBWall);
  return {std::move(name),  {0, 0, std::round(onWall.width * scale), std::round(onWall.height * scale)},
          &paintFlicker,    seconds,
          std::move(poses), {{Lens().at(onWall.x, kBWall, -onWall.y)}}};
}

}  // namespace lounge_cpp

Venue sportsBook() {
  using namespace lounge_cpp;
  constexpr uint32_t kLeather = 0x8A3B22;
  Venue venue{.url = "bet_zone",
              .stType = "zurozur",
              .stFolder = "games/bet_zone",
              .top = 122,
              .paint = &paint,
              .colorDoor = 0x4A2418,
              .doors = {{1560, "Lobby"}},
              .things = {{&sports::drawCounter, {-900, 1880, 1800, 140}, 0x5A3420},
                         {&pottedPalm, footAround(-1500, 1980, 85), kBrass},
                         {&sofa, footFor(1, -1000, 720), kLeather, 1, 35},
                         {&sofa, footFor(1, 1000, 720), kLeather, 1, 325},
                         {&cocktailTable, footAround(-660, 780, 90), kBrass},
                         {&cocktailTable, footAround(660, 780, 90), kBrass},
                         {&sofa, footFor(2, -1380, 1500), kLeather, 2, 20}},
              .masks = {{"foreground_mask", 930}}};
  std::vector<Effect::Pose> down;
  // One pose for each line of the board, as a distance from the first. The steps of 112 are scaled
  // like the wall, or the band would drift off the painted lines.
  for (int i = 0; i < kLines; ++i) down.push_back({.y = (lineOfBoard(i).y - lineOfBoard(0).y) * Lens::scaleAt(kBWall)});
  venue.effects.push_back(flicker("screenreadouts", lineOfBoard(0), 12, down));
  for (int i = 0; const Rect& screen : kScreens) {
    // Counts from 1 for the names, "tv_mask_01" to "tv_mask_04". The times differ as well, from 3
    // to 5.1 seconds, so that the screens don't flicker in step.
    ++i;
    venue.effects.push_back(flicker(text("tv_mask_0", i), screen, 2.3 + 0.7 * i,
                                    {{.alpha = 0}, {.alpha = 1}, {.alpha = 0.3}, {.alpha = 0.7}}));
  }
  return venue;
}

}  // namespace standin
