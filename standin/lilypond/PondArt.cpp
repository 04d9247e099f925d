// The pictures of the pond, its map, and its plants and frogs.

#include <cmath>
#include <numbers>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace pondArt_cpp {

using namespace theme;
using props::around;

constexpr uint32_t kWater = 0x1B8A96, kDeep = 0x0B4A5E, kLeaf = 0x4FA845, kReed = 0x2E6B35;
constexpr double kTurn = 2 * std::numbers::pi;

// Draws a lily pad, seen from the front and above. Its notch is at this angle.
void drawPad(Brush& brush, const Rect& where, double radNotch, uint32_t color = kLeaf) {
  // The pad is drawn around the origin with this radius, in a space of 220 units that is scaled to
  // the given area. So 10 units stay free on each side, and an area 110 wide gets a pad 100 wide.
  constexpr double kRadius = 100;
  brush.canvas.save();
  brush.canvas.transform(Matrix::scaling(where.width / 220, where.height / 220)
                             .then(Matrix::translation(where.center().x, where.center().y)));
  // The outline starts at the centre and leaves out 0.2 radians on both sides of the notch.
  auto leaf = [&](Point at) {
    return Path().moveTo(at).arc(at, kRadius, radNotch + 0.2, radNotch + kTurn - 0.2).close();
  };
  // The shadow is the same leaf moved down by 9. It has to come before the leaf, which covers most
  // of it.
  brush.fill(leaf({0, 9}), Paint(kNight, 0.3));
  brush.fill(leaf({}), Paint::radial({0, -15}, kRadius * 1.15, {{0, lighter(color, 0.3)}, {1, darker(color, 0.15)}}));
  brush.canvas.stroke(leaf({}), 3.5, Paint(darker(color, 0.45)));
  // Starts at 1, as a vein at 0 would lie in the notch.
  for (int ivein = 1; ivein < 10; ++ivein) {
    Point end = Matrix::rotation(radNotch + ivein * kTurn / 10).apply(Point{kRadius * 0.85, 0});
    brush.canvas.stroke(Path().moveTo({}).lineTo(end), 2, Paint(darker(color, 0.3), 0.45));
  }
  brush.canvas.restore();
}

// Draws three flattened rings that fade outwards: an alpha of 0.9 gives 0.81, 0.54 and 0.27.
void drawRipples(Brush& brush, Point center, double radius, double alpha, double width = 5) {
  for (double share : {0.4, 0.7, 1.})
    brush.canvas.stroke(Path::ellipse(around(center, radius * share, radius * share * 0.6)), width,
                        Paint(0xFFFFFF, alpha * (1.3 - share)));
}

void drawReeds(Brush& brush, Point foot, double height, PRandom& random) {
  for (int ireed = 0; ireed < 9; ++ireed) {
    Point root = foot + Point{double(random.nextIntRange(160)) - 80, 0};
    // Tips rise to between 55 and 99 % of the height. The braces fix the order of the two random
    // calls, so a seed gives the same reeds with any compiler.
    Point tip = root + Point{double(random.nextIntRange(200)) - 100, -height * (0.55 + random.nextIntRange(45) / 100.)};
    Point bend{root.x, (root.y + tip.y) / 2};
    brush.fill(Path().moveTo(root).curveTo(bend, tip).curveTo(bend + Point{26, 0}, root + Point{26, 0}).close(),
               Paint(mix(kReed, kLeaf, ireed / 9.)));
    // Reeds 0, 4 and 8 get a brown head that reaches down from the tip.
    if (ireed % 4 == 0) brush.box({tip.x - 15, tip.y, 30, 130}, 15, props::rounded({tip.x - 15, 0, 30, 1}, kBrown));
  }
}

// Covers the whole area, so it has to come before the rest of a picture. It also draws from the
// caller's random numbers, so a change to its loop moves the pads and reeds that follow.
void drawWater(Brush& brush, PRandom& random) {
  Rect all = brush.area();
  brush.fill(Path(all),
             Paint::radial(all.center(), all.width * 0.66, {{0, lighter(kWater, 0.08)}, {0.55, kWater}, {1, kDeep}}));
  for (int i = 0; i < 16; ++i) {
    Point at{double(random.nextIntRange(int32_t(all.width))), double(random.nextIntRange(int32_t(all.height)))};
    drawRipples(brush, at, 120 + random.nextIntRange(160), 0.1);
  }
}

// The pond. Its middle is kept free for the cards.
void paintPond(Brush& brush, const Look&) {
  // The fixed seed keeps the picture the same each time it is painted.
  PRandom random(5);
  drawWater(brush, random);
  constexpr Point kPads[] = {{40, 480},    {150, 760},   {-20, 1020},  {110, 1420},  {2850, 430}, {2790, 760},
                             {2890, 1080}, {2760, 1480}, {1150, 2150}, {1560, 2110}, {820, 10},   {2030, 0}};
  for (int ipad = 0; Point at : kPads) {
    double radius = 130 + random.nextIntRange(70);
    drawPad(brush, around(at, radius, radius * 0.75), random.nextIntRange(6), darker(kLeaf, 0.12));
    // Counts up before the test, so the 2nd, 5th, 8th and 11th pads get a flower.
    if (++ipad % 3 == 2) drawSymbol(brush, "🪷", around(at + Point{0, -40}, 80, 80));
  }
  drawReeds(brush, {30, brush.height}, 720, random);
  drawReeds(brush, {brush.width - 40, brush.height}, 640, random);
}

// The map. Its path goes through the places where the client puts the levels.
void paintMap(Brush& brush, const Look&) {
  constexpr Point kLevels[] = {{300, 1090}, {510, 490}, {980, 960}, {1310, 390}, {1740, 1030}, {2000, 410}};
  constexpr int kStones = 9;
  PRandom random(9);
  // The clip rounds the corners of all that follows. The rim is drawn last, so that no water or
  // reed covers it.
  brush.canvas.clip(Path::roundedRect(brush.area(), 36));
  drawWater(brush, random);
  for (std::size_t i = 1; i < std::size(kLevels); ++i) {
    for (int istone = 1; istone < kStones; ++istone) {
      // Eight pads divide each stretch into nine steps. The third one after the first level lies
      // at 370, 890.
      Point at = kLevels[i - 1] + (kLevels[i] - kLevels[i - 1]) * (double(istone) / kStones);
      drawPad(brush, around(at, 30, 24), istone, lighter(kLeaf, 0.15));
    }
  }
  drawReeds(brush, {20, brush.height}, 520, random);
  drawReeds(brush, {brush.width - 50, brush.height}, 480, random);
  drawSymbol(brush, "🦋", around({170, 200}, 70, 70));
  brush.rim(brush.area(), 36, 8, Paint(kNight, 0.5));
}

void paintPad(Brush& brush, const Look& look) {
  // The name picks a notch at 0.3, 1.3 or 2.3 radians, so pads with different names can look
  // different.
  drawPad(brush, brush.area(), double(hashOf(look.name) % 3) + 0.3);
}

// Frogs on a leaf, as many as `count=3` says.
void paintFrogs(Brush& brush, const Look& look) {
  Rect all = brush.area();
  drawPad(brush, {0, all.height * 0.36, all.width, all.height * 0.64}, 1.2);
  int count = int(look.number("count", 1));
  for (int i = 0; i < count; ++i) {
    // Centres the row: three frogs sit at -135, 0 and 135 from the middle, two at -67.5 and 67.5.
    double x = all.center().x + (i - (count - 1) / 2.) * 135;
    drawSymbol(brush, "🐸", around({x, all.height * 0.52 - (i % 2) * 55}, 105, 105));
  }
}

// The back of a card, with a symbol and perhaps a word.
void paintBack(Brush& brush, const Look& look) {
  Rect all = brush.area(), cloth = all.grown(-13, -13);
  brush.box(all, 15, Paint(0x37434E));
  brush.box(all.grown(-2, -2), 14, Paint(0xFFFFFF));
  brush.box(cloth, 10, upright(cloth, lighter(look.color, 0.15), darker(look.color, 0.35)));
  drawRipples(brush, all.center(), 104, 0.5, 3);
  std::string st = look.option("says");
  // The symbol moves up by 35 to make room for a word below it.
  drawSymbol(brush, look.stSymbol, around(all.center() + Point{0, st.empty() ? 0. : -35}, 70, 70));
  if (!st.empty()) brush.text(st, {30, 210, all.width - 60, 80}, props::signLetters());
}

void paintWaterDrop(Brush& brush, const Look&) {
  drawRipples(brush, brush.area().center(), brush.width * 0.48, 0.9, 10);
}

const Feature feature{Kind{"pond", &paintPond},   Kind{"pond_map", &paintMap},   Kind{"lily_pad", &paintPad},
                      Kind{"frogs", &paintFrogs}, Kind{"pond_card", &paintBack}, Kind{"water_drop", &paintWaterDrop}};

}  // namespace pondArt_cpp
}  // namespace standin
