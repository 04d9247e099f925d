// The photo booth: a studio whose left half is a frame for the client's backdrop and controls.

#include "standin/art/Symbols.h"
#include "standin/rooms/Furniture.h"

namespace standin {

namespace photoBooth_cpp {

using namespace furniture;
using namespace theme;

// Places in the picture where the client shows its backdrop and controls.
constexpr Rect kBackdrop{140, 581, 1160, 870}, kCabinet{20, 200, 1400, 1580}, kBlackboard{1475, 900, 260, 330};

void paint(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0x5A3A2A, 0x3A2218);
  for (int i = 0; i < 30 * 8; ++i) {
    Path block = easel.flat(Rect{-2400. + 120 * (i % 30), 40. + 120 * (i / 30), 120, 120}.grown(-1.5, -1.5));
    brush.fill(block, mix((i + i / 30) % 2 ? 0x9A6A42 : 0x7F5234, 0xB58450, 0.4 * noise(i)));
  }
  easel.light({-250, 480}, 520, 0xFFE2B0, 0.28);
  easel.walls(0x2A6670);
  easel.band(0, 270, 0x173C46);
  easel.band(270, 286, kBrass);
  for (double x = 1440; x < 2880; x += 80) brush.fill(Path(Rect{x, 0, 34, 1066}), Paint(kCream, 0.04));

  const char* const kPortraits[] = {"💃", "🥂", "🌴", "🎩"};
  for (int i = 0; i < 4; ++i) {
    Rect frame{1520. + 205 * i, 400. + 90 * (i % 2), 170, 220};
    brush.shadow(frame, 4, 20, 0.5);
    brush.box(frame, 6, metal(frame, kBrass));
    brush.fill(Path(frame.grown(-14, -14)),
               upright(frame, lighter(i % 2 ? kPink : kBlue, 0.55), i % 2 ? kWine : kPurple));
    drawSymbol(brush, kPortraits[i], frame.grown(-32, -32));
  }
  props::marquee(brush, {1600, 90, 1060, 230}, "Say Cheese!", kWine);
  for (double x : {kBlackboard.x + 10, kBlackboard.right() - 40}) {
    Rect leg{x, kBlackboard.bottom(), 30, 110};
    brush.shadow(leg, 6, 16, 0.5);
    brush.box(leg, 6, upright(leg, kBrown, darker(kBrown, 0.3)));
  }
  brush.shadow(kBlackboard, 8, 24, 0.5);
  brush.box(kBlackboard.grown(18, 18), 10, upright(kBlackboard, 0xB57A42, kBrown));
  brush.box(kBlackboard, 4, upright(kBlackboard, 0x24382F, 0x182620));
  easel.vignette(0.5);

  brush.shadow(kCabinet, 40, 60, 0.6);
  brush.box(kCabinet, 40, upright(kCabinet, darker(kWine, 0.25), darker(kWine, 0.55)));
  brush.rim(kCabinet, 40, 10, metal(kCabinet, kBrass));
  brush.box({140, 300, 1160, 242}, 14, Paint(kNight, 0.55));
  brush.box(kBackdrop.grown(12, 12), 10, metal(kBackdrop, kBrass));
  brush.fill(Path(kBackdrop), kNight);
  for (int i = 0; i < 16; ++i) props::bulb(brush, {i % 2 ? 80. : 1360., 630. + 110 * (i / 2)}, 17);
}

}  // namespace photoBooth_cpp

Venue photoBooth() {
  using namespace photoBooth_cpp;
  Effect bulbs{"bulbs", {-50, -50, 100, 100}, &paintGlow, 1.6, {{0}, {0.9}}, {}};
  for (int i = 0; i < 16; ++i)
    bulbs.copies.push_back({{i % 2 ? 80. : 1360., 630. + 110 * (i / 2)}, 1, 0xFFF0C0, i / 2 % 4 / 4.});
  return {.url = "photo_booth",
          .stType = "photobooth",
          .stFolder = "clubs/photo_booth",
          .top = 191,
          .lens = {0, -900},
          .bNear = 200,
          .bFar = 1120,
          .bWall = 1150,
          .aWall = 1700,
          .paint = &paint,
          .colorDoor = kWine,
          .doors = {{450, "VIP Room", "vip_room"}},
          .things = {{&sofa, footFor(2, -250, 960), kYellow, 2}, {&stool, footAround(90, 980, 70), kTeal, 1, 325}},
          .nowalk = {{-2400, 750, 1450, 370}},
          .masks = {{"foreground_mask", 380}},
          .effects = {bulbs},
          .particles = {{"glitter", {1600, 90, 1060, 230}, 0xFFE2A0, -15, 46}}};
}

}  // namespace standin
