// A suite without its furniture: floor, walls, windows, and the foreground.

#include <algorithm>
#include <utility>
#include "standin/art/Scenes.h"
#include "standin/rooms/Furniture.h"
#include "standin/suites/Suite.h"

namespace standin {

namespace walls_cpp {

using namespace theme;

constexpr double kHeightPanels = 330;

void paintFloor(Easel& easel, const Suite::Decor& decor) {
  Brush& brush = easel.brush;
  uint32_t color = decor.colorFloor;
  easel.floor(darker(color, 0.3), darker(color, 0.12));
  if (decor.flooring == Suite::Flooring::Planks) {
    for (int i = 0; i < 32 * 4; ++i) {
      Rect plank{-1920. + i / 4 * 120, 2100 - (i % 4 + 1) * 620 + 600 * noise(i / 4), 116, 614};
      brush.fill(easel.flat(plank.intersection({-2000, 300, 4000, 1800})),
                 mix(darker(color, 0.12), lighter(color, 0.1), noise(i, 3)));
    }
  } else if (decor.flooring == Suite::Flooring::Tiles) {
    for (int i = 0; i < 14 * 7; ++i) {
      Path tile = easel.flat({-1957. + i % 14 * 280, 1823. - i / 14 * 280, 274, 274});
      uint32_t colorTile = darker(color, (i + i / 14) % 2 * 0.14 + 0.05 * noise(i));
      brush.fill(tile, upright(tile.bounds(), colorTile, lighter(colorTile, 0.1)));
    }
  } else {
    for (int i = 0; i < 26 * 14; ++i)
      brush.fill(easel.disc({-1900. + i % 26 * 150 + i / 26 % 2 * 75, 2040. - i / 26 * 130}, 16),
                 Paint(lighter(color, 0.5), 0.16));
  }
  easel.light({0, 1250}, 1200, 0xFFE8C0, 0.2);
}

void paintWindow(Brush& brush, const Suite::Decor& decor, const Rect& window, uint32_t seed) {
  brush.box(window.grown(26, 26), 6, upright(window, decor.colorTrim, darker(decor.colorTrim, 0.25)));
  // All windows show parts of the same view.
  brush.canvas.save();
  brush.canvas.clip(Path(window));
  drawScene(brush, decor.stView, decor.windows.front().united(decor.windows.back()).grown(200, 0), decor.colorView,
            seed);
  brush.canvas.restore();
  int cpane = std::max(2, int(window.width / 420));
  for (int i = 1; i < cpane; ++i)
    brush.fill(Path(Rect{window.x + window.width * i / cpane - 7, window.y, 14, window.height}),
               darker(decor.colorTrim, 0.2));

  Rect rod{window.x - 150, window.y - 90, window.width + 300, 24};
  for (int i = 0; i < 4; ++i) {
    for (double x : {rod.x + 20 + 40 * i, rod.right() - 64 - 40 * i}) {
      Rect fold{x, rod.y + 10, 44, -rod.y - 40 - 8 * (i % 2)};
      brush.box(fold, 16, props::rounded(fold, decor.colorCurtains));
    }
  }
  brush.box(rod, 12, metal(rod, kBrass));
}

}  // namespace walls_cpp

void paintWalls(Brush& brush, const Suite& suite) {
  using namespace walls_cpp;
  const Suite::Decor& decor = suite.decor;
  Easel easel(brush, suite.venue);
  paintFloor(easel, decor);
  easel.walls(decor.colorWall);
  easel.band(0, kHeightPanels, decor.colorPanels);
  for (auto [cFrom, cTo] : {std::pair{0., 44.}, {kHeightPanels, kHeightPanels + 20}, {1740., 1790.}})
    easel.band(cFrom, cTo, darker(decor.colorTrim, 0.2));
  for (double a : {-1900, 1900}) {
    for (double b : {1250, 1690})
      brush.canvas.stroke(easel.side(a, b, b + 330, 460, 1600), 5, Paint(decor.colorTrim, 0.4));
    brush.canvas.stroke(lineOf(easel.at(a, suite.venue.bWall), easel.at(a, suite.venue.bWall, 2200)), 4,
                        Paint(kNight, 0.25));
  }
  {
    Easel::Upright wall(easel, 0, suite.venue.bWall);
    for (double x = -1880; x < 1880; x += 120) brush.fill(Path(Rect{x, -1740, 50, 1390}), Paint(0xFFFFFF, 0.05));
    for (double x = -1860; x < 1800; x += 375) brush.rim({x, -280, 345, 190}, 4, 6, Paint(0xFFFFFF, 0.12));
    for (const Rect& window : decor.windows) paintWindow(brush, decor, window, hashOf(suite.folder));
    for (double x : {-1720, 1720}) furniture::sconce(brush, {x, -1150}, 0xFFC870);
  }
  easel.vignette(0.4);
}

void paintLeaves(Brush& brush) {
  for (double sign : {-1, 1}) {
    for (int i : {0, 5, 1, 4, 2, 3})
      furniture::frond(brush, {1440 + sign * 1480, 2140}, -sign * (0.08 + 0.2 * i), 560 + 130 * noise(i, int(sign)),
                       theme::mix(0x0F5A32, 0x3F9A44, noise(i, 7)));
  }
}

void paintRopes(Brush& brush) {
  using namespace theme;
  for (double sign : {-1, 1}) {
    auto post = [sign](int index) { return Point{1440 + sign * (1400 - 400 * index), 1790. + 70 * index}; };
    brush.canvas.stroke(Path()
                            .moveTo(post(0) + Point{0, 50})
                            .curveTo((post(0) + post(1)) * 0.5 + Point{0, 240}, post(1) + Point{0, 50}),
                        26, 0xA81E45);
    for (int index : {0, 1}) {
      Rect pole{post(index).x - 16, post(index).y, 32, 400}, knob = props::around(post(index), 36, 36);
      brush.box(pole, 4, props::rounded(pole, kBrass));
      brush.fill(Path::ellipse(knob), metal(knob, kBrass));
    }
  }
}

Effect twinkling(const Suite& suite) {
  Effect effect{
      "lights",
      {-20, -20, 40, 40},
      &furniture::paintSparkle,
      5,
      {{.alpha = 0, .scaleX = 0.3}, {.alpha = 1, .turn = 30}, {.alpha = 0, .scaleX = 0.3, .turn = 60}, {.alpha = 0}},
      {}};
  for (const Rect& window : suite.decor.windows) {
    Rect pane = window.grown(-90, -50);
    for (int i = 0; i < 24; ++i) {
      Point at = Lens().at(pane.x + pane.width * noise(i, 1), suite.venue.bWall, -pane.y - pane.height * noise(i, 2));
      effect.copies.push_back({at, 0.7 + 0.6 * noise(i, 3), 0xFFF0C8, noise(i, 4)});
    }
  }
  return effect;
}

}  // namespace standin
