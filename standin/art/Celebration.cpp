// The pictures for gamekit::Celebration. The client writes the words on them.
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Cabinet.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

namespace standin {
namespace celebration_cpp {

using namespace props;
using namespace theme;

// The light behind the words, from the large rays to the small sparkles on top.
void light(Brush& brush) {
  Point middle = brush.area().center();
  rays(brush, middle, brush.width / 2, 0xFFD45E, 0.8, 12);
  rays(brush, middle, brush.width * 0.4, 0xFFF6D0, 0.3, 24);
  brush.light(middle, brush.width * 0.3, 0xFFE9A8, 0.8);
  for (int i = 0; i < 14; ++i) {
    // Each sparkle turns by 2.4 radians, close to the golden angle, so that they spread without
    // forming spokes. Five distances and three sizes take turns, and nothing is random, so each
    // run paints the same picture.
    double rad = i * 2.4, far = brush.width * (0.22 + i % 5 * 0.045);
    sparkle(brush, middle + Point{std::cos(rad), std::sin(rad)} * far, brush.width * (0.01 + i % 3 * 0.006));
  }
}

// The crest behind the upper edge of the ribbon: stars, on larger ones a heap of coins too, and on the largest a crown
// on that.
void crest(Brush& brush, const Look& look) {
  double high = brush.height, middle = brush.width / 2;
  if (look.has("small")) {
    // The middle star comes last, and so overlaps the two that lean outwards.
    for (double side : {-1, 1, 0}) {
      leaning(brush, "STAR", {middle + side * high * 0.85, high * (side ? 0.62 : 0.5)}, high * (side ? 0.7 : 0.95),
              side * 0.3);
    }
    return;
  }
  bool fGrand = look.has("grand");
  double coin = high * (fGrand ? 0.27 : 0.4);
  // Goes from the top row to the bottom one, so that lower coins lie in front. The grand heap has
  // rows of 7, 11 and 15 coins, the other 5, 7 and 9. Coins are 0.68 of their size apart and thus
  // overlap, and the sine makes the rows uneven.
  for (int row = 2; row >= 0; --row) {
    int reach = (fGrand ? 7 : 4) - row * (fGrand ? 2 : 1);
    for (int i = -reach; i <= reach; ++i) {
      Point at{middle + i * coin * 0.68, high - coin * (0.5 + row * 0.5) + std::sin(i * 2.1 + row) * coin * 0.08};
      leaning(brush, "COIN", at, coin, i * 0.9);
    }
  }
  if (!fGrand) return leaning(brush, "STAR", {middle, high * 0.45}, high * 0.85);
  for (double side : {-1, 1})
    leaning(brush, "GEM", {middle + side * high * 0.72, high * 0.6}, high * 0.42, side * 0.35);
  // Drawn after the gems, so that the crown stands in front of them.
  leaning(brush, "👑", {middle, high * 0.47}, high * 0.88);
}

void paintCelebration(Brush& brush, const Look& look) {
  Rect all = brush.area();
  // The first matching word decides; without any of the three, the framed panel is painted.
  if (look.has("rays")) return light(brush);
  if (look.has("crest")) return crest(brush, look);
  if (look.has("shade")) {
    return brush.fill(Path(all), Paint::radial(all.center(), all.width / 2,
                                               {{0, 0xFFFFFF, 0.6}, {0.5, 0xFFFFFF, 0.3}, {1, 0xFFFFFF, 0}}));
  }
  double width = all.height * 0.13;
  Rect window = all.grown(-width, -width);
  brush.fill(Path(window.grown(4, 4)), upright(window, kNight, darker(kWine, 0.55)));
  drawCabinetFrame(brush, {&window, 1}, width, kWine);
}

const Feature feature{Kind{"celebration", &paintCelebration}};

}  // namespace celebration_cpp
}  // namespace standin
