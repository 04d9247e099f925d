// The pictures of the hotel in the dialog where floors are chosen.

#include <algorithm>
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Scenes.h"
#include "standin/rooms/Easel.h"
#include "standin/suites/Suite.h"

namespace standin {

namespace pickerArt_cpp {

using namespace theme;

constexpr uint32_t kStone = 0xD9BFA0;

// The suite of a floor, as it really looks with its furniture.
void paintSuite(Brush& brush, const Look& look) {
  constexpr Rect kSeen{120, 260, 2640, 1760};
  auto suite =
      std::ranges::find_if(suites(), [&](const Suite& each) { return look.name.ends_with(text("/", each.folder)); });
  Brush room(2880, 2160, brush.scale * brush.width / kSeen.width);
  paintWalls(room, *suite);
  std::vector<Piece> pieces = suite->pieces;
  std::ranges::stable_sort(pieces, {}, [](const Piece& piece) {
    return std::tuple(piece.kind->cTo > 0, piece.kind->cFrom > 0 && piece.kind->location != "wall",
                      -piece.thing.foot.center().y);
  });
  for (const Piece& piece : pieces) piece.draw(room);
  double scale = brush.width / kSeen.width;
  brush.picture(room.finish(), Matrix::scaling(scale, scale).apply(room.area().moved(-kSeen.x, -kSeen.y)));
}

void pilaster(Brush& brush, const Rect& rect) {
  brush.fill(Path(rect), props::rounded(rect, kStone));
}

void paintStorey(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), upright(brush.area(), darker(kStone, 0.42), darker(kStone, 0.25)));
  for (double x : {0., brush.width - 44}) pilaster(brush, {x, 0, 44, brush.height});
  brush.box({52, 26, 736, 496}, 4, darker(kBrass, 0.3));
  Rect ledge{0, brush.height - 42, brush.width, 42};
  brush.fill(Path(ledge), upright(ledge, lighter(kStone, 0.4), darker(kStone, 0.15)));
  brush.fill(Path(Rect{0, ledge.y + 12, brush.width, 5}), Paint(kBrass, 0.9));
}

// The top of the hotel: three steps that get narrower, with the hotel's sign in front.
void paintTop(Brush& brush, const Look&) {
  double middle = brush.width / 2;
  props::glow(brush, props::around({middle, 470}, 900, 460), 0xFFD98A, 0.35);
  brush.fill(props::polygon({{middle, 30}, {middle + 26, 240}, {middle - 26, 240}}),
             metal({middle - 26, 30, 52, 210}, kBrass));
  props::sparkle(brush, {middle, 44}, 44);
  for (auto [y, reach] : {Point{220, 300}, {360, 620}, {620, middle}}) {
    Rect step{middle - reach, y, 2 * reach, brush.height - y}, cornice{step.x, y, step.width, 36};
    brush.fill(Path(step), upright(step, darker(kStone, 0.2), darker(kStone, 0.45)));
    for (double x = step.x + 56; x < step.right() - 70; x += 104)
      brush.box({x, y + 62, 52, 110}, 26, mix(0xFFD98A, kInk, noise(int(x), int(y)) * 0.5));
    brush.fill(Path(cornice), upright(cornice, lighter(kStone, 0.4), darker(kStone, 0.1)));
  }
  Rect ledge{0, brush.height - 42, brush.width, 42};
  brush.fill(Path(ledge), upright(ledge, lighter(kStone, 0.4), darker(kStone, 0.15)));
  props::marquee(brush, {middle - 560, 500, 1120, 280}, "Fantasy Suites", kWine);
}

// The evening sky, in three pictures from the stars down to the town.
void paintSky(Brush& brush, const Look& look) {
  constexpr uint32_t kSky[] = {0x0C0A2A, 0x2A2460, 0x6A3C7C, 0xE88A6A};
  int ipart = std::clamp(look.name.back() - '1', 0, 2);
  brush.fill(Path(brush.area()), upright(brush.area(), kSky[ipart], kSky[ipart + 1]));
  for (int i = 0; i < 120 - 50 * ipart; ++i)
    props::sparkle(
        brush, {brush.width * noise(i, ipart), 20 + (brush.height - 40) * noise(i, ipart + 5) / (ipart == 2 ? 3 : 1)},
        5 + 10 * noise(i, 9));
  if (ipart == 0) props::bulb(brush, {260, 330}, 70, 0xFFF6DC);
  if (ipart != 2) return;
  for (int i = 0; i < 40; ++i) {
    Rect house{i % 20 * 145. - 40 * (i / 20), brush.height - 250 - (i < 20 ? 700 : 330) * noise(i, 2), 130,
               brush.height};
    brush.fill(Path(house), i < 20 ? 0x4A2E5C : 0x241838);
    for (int j = 0; j < 60; ++j) {
      if (noise(i, j) < 0.4)
        brush.fill(Path(Rect{house.x + 18 + j % 3 * 36, house.y + 26 + j / 3 * 52, 20, 26}),
                   Paint(0xFFD98A, i < 20 ? 0.4 : 0.85));
    }
  }
}

void paintGlass(Brush& brush, const Look& look) {
  if (look.has("darkness")) return brush.fill(Path(brush.area()), Paint(0x0C0A20, 0.68));
  for (auto [x, width] : {Point{brush.width * 0.62, 90}, {brush.width * 0.8, 30}})
    brush.fill(props::polygon({{x, 0}, {x + width, 0}, {x + width - 240, brush.height}, {x - 240, brush.height}}),
               Paint(0xFFFFFF, 0.08));
  if (look.has("bright")) brush.rim(brush.area(), 2, 12, 0xFFE2A0);
}

std::string lookLines() {
  std::string lines;
  for (const Suite& suite : suites()) lines += text("features/fantasy_suites/room/", suite.folder, " suite 720x480\n");
  return lines;
}

const Feature feature{
    DataLines{"looks.txt", &lookLines}, Kind{"suite", &paintSuite},  Kind{"storey", &paintStorey},
    Kind{"hoteltop", &paintTop},        Kind{"hotelsky", &paintSky}, Kind{"hotelglass", &paintGlass},
};

}  // namespace pickerArt_cpp

}  // namespace standin
