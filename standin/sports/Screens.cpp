/*
 * Paints a television picture of a sport and a bar counter from simple shapes. Later shapes cover
 * earlier ones, so both functions work from the back to the front.
 */
#include "standin/sports/Screens.h"

namespace standin::sports {

void drawScreen(Brush& brush, const Rect& screen, int channel) {
  enum { kField, kDiamond, kCourt };
  const int sport = channel % 3;
  const Paint chalk(0xFFFFFF, 0.8);
  // Turns fractions of the screen into a point, so the layout follows the screen's size. Line
  // widths and figures keep their size.
  auto at = [&](double across, double down) {
    return Point{screen.x + across * screen.width, screen.y + down * screen.height};
  };
  props::glow(brush, screen.grown(120, 120), 0x6FB4FF, 0.25);
  brush.box(screen.grown(16, 16), 14, 0x0A0C10);
  brush.fill(Path(screen), sport == kCourt ? upright(screen, 0xD9A05A, 0xA86C32) : upright(screen, 0x3CB45C, 0x1B7A3A));
  // The stands take the upper 22 percent; the lines of court and field start at that edge.
  brush.fill(Path(Rect{screen.x, screen.y, screen.width, screen.height * 0.22}), 0x16294A);
  for (int i = 0; i < 150; ++i) {
    constexpr uint32_t kShirts[] = {0xD9532A, 0xF2E8CF, 0x5A9BD8, 0xE0A21B};
    brush.fill(
        Path::ellipse(props::around(at(0.02 + 0.96 * noise(i, channel), 0.03 + 0.16 * noise(channel + 9, i)), 5, 6)),
        Paint(kShirts[i % 4], 0.7));
  }
  if (sport == kDiamond) {
    brush.fill(props::polygon({at(0.5, 0.32), at(0.88, 0.6), at(0.5, 0.96), at(0.12, 0.6)}), 0xC08A52);
    brush.fill(props::polygon({at(0.5, 0.43), at(0.73, 0.6), at(0.5, 0.83), at(0.27, 0.6)}), 0x2F9A4C);
  } else if (sport == kCourt) {
    brush.canvas.stroke(lineOf(at(0.5, 0.22), at(0.5, 1)), 5, chalk);
    brush.canvas.stroke(Path::ellipse(props::around(at(0.5, 0.6), screen.width * 0.16, screen.height * 0.14)), 5,
                        chalk);
  } else {
    // The lines spread towards the viewer: the outermost goes from 0.83 of the width at the top to
    // 0.98 at the bottom.
    for (int i = -3; i <= 3; ++i)
      brush.canvas.stroke(lineOf(at(0.5 + i * 0.11, 0.22), at(0.5 + i * 0.16, 1)), 4, chalk);
  }
  for (int i = 0; i < 10; ++i) {
    Point player = at(0.15 + 0.7 * noise(i, channel + 20), 0.4 + 0.45 * noise(i + 30, channel));
    brush.box({player.x - 9, player.y, 18, 34}, 8, i % 2 ? 0xC62F3B : 0xF4F6FA);
    brush.fill(Path::ellipse(props::around(player - Point{0, 6}, 8, 8)), 0x6B4630);
  }
}

void drawCounter(Easel& easel, const Thing& thing) {
  constexpr double kHeight = 340;
  easel.box(thing.foot, 0, kHeight, thing.color);
  {
    Easel::Upright front(easel, thing.foot.x, thing.foot.y);
    // A panel is only drawn if it ends before the edge. A counter 900 wide gets three, at 30, 330
    // and 630. Each leaves 50 of the height free above and below.
    for (double x = 30; x + 240 < thing.foot.width; x += 300)
      easel.brush.rim({x, 50 - kHeight, 240, kHeight - 100}, 8, 5, Paint(theme::kBrass, 0.6));
  }
  // The top comes last and juts out over the body, whose upper edge it covers.
  easel.box(thing.foot.grown(30, 20), kHeight, kHeight + 30, 0xE8D9B8);
}

}  // namespace standin::sports
