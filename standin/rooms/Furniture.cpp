/*
 * Draws the furniture of clubs, and the small things that stand on it or hang near it. The larger
 * pieces take an easel and a thing, whose foot gives place and size, and they are built from boxes
 * and cylinders in the order from back to front. The smaller ones take a brush and a point and
 * draw flat, so a caller with an easel opens an Upright first, as the cocktail table does for its
 * bottle and glasses. The painters at the end fill a brush's whole area in white, for effects
 * whose copies carry their own colours.
 */
#include "standin/rooms/Furniture.h"

#include <cmath>

namespace standin::furniture {

using namespace theme;

namespace furniture_cpp {

// The height of the seat in the client's sitting pose.
constexpr double kSeatHeight = 135;

}  // namespace furniture_cpp

Path arch(const Rect& rect) {
  // The half circle sits on straight sides, so the rectangle must be at least half as high as it
  // is wide. As y grows downwards, the angles from pi to two pi pass over the top.
  double radius = rect.width / 2;
  return Path()
      .moveTo({rect.x, rect.bottom()})
      .arc({rect.center().x, rect.y + radius}, radius, M_PI, 2 * M_PI)
      .lineTo({rect.right(), rect.bottom()})
      .close();
}

void door(Easel& easel, const Venue::Door& door) {
  Brush& brush = easel.brush;
  uint32_t color = easel.venue.colorDoor;
  // This light uses room coordinates, so it has to be drawn before the wall's plane is opened.
  easel.light({door.a, easel.venue.bWall - 120}, 300, 0xFFD98A, 0.25);
  Easel::Upright wall(easel, door.a, easel.venue.bWall);
  Rect opening{-Venue::kWidthDoor / 2, -Venue::kHeightDoor, Venue::kWidthDoor, Venue::kHeightDoor};
  // The frame adds 28 at the left, right and top, but nothing at the bottom, where the door meets
  // the floor.
  Rect frame{opening.x - 28, opening.y - 28, opening.width + 56, opening.height + 28};
  brush.box(frame, 8, metal(frame, kBrass));
  brush.fill(Path(opening), darker(color, 0.7));
  // The leaves are mirror images: the left one ends at -3 and the right one starts at 3, with 4
  // left free at the outer edges. The dark opening shows through as the gaps.
  for (double x : {opening.x + 4, 3.}) {
    Rect leaf{x, opening.y + 4, opening.width / 2 - 7, opening.height - 4};
    brush.fill(Path(leaf), upright(leaf, color, darker(color, 0.35)));
    Rect pane = props::around({leaf.center().x, -560}, 52, 52);
    brush.fill(Path::ellipse(pane), upright(pane, 0xFFF0C0, 0xF0A850));
    brush.canvas.stroke(Path::ellipse(pane), 12, metal(pane, kBrass));
    brush.rim({leaf.x + 28, -290, leaf.width - 56, 220}, 8, 6, Paint(kNight, 0.3));
    // The sign of x tells the leaves apart, and puts both handles 20 from the middle.
    Rect handle{x < 0 ? -34. : 20., -430, 14, 120};
    brush.box(handle, 7, metal(handle, kBrass));
  }
  Rect sign{-210, frame.y - 140, 420, 112};
  props::glow(brush, sign.grown(110, 70), 0xFFD98A, 0.3);
  brush.box(sign, 26, upright(sign, kInk, kNight));
  brush.rim(sign, 26, 7, metal(sign, kBrass));
  brush.text(door.stSign, sign.grown(-32, -22), props::signLetters());
}

void sofa(Easel& easel, const Thing& thing) {
  using namespace furniture_cpp;
  const Rect& foot = thing.foot;
  constexpr double kArm = 70, kBack = 60;
  for (double a : {foot.x + 40, foot.right() - 40}) easel.cylinder({a, foot.y + 25}, 12, 0, 30, kBrass, 16);
  easel.box({foot.x + 20, foot.bottom() - kBack, foot.width - 40, kBack}, 24, 330, darker(thing.color, 0.2), 24);

  // The arms are drawn from the outside inwards, since the nearer one hides the other.
  bool fLeft = foot.center().x < easel.venue.lens.aCamera;
  // Takes which arm to draw rather than the order, so the sofa can call it once before the
  // cushions and once after them.
  auto arm = [&](bool fLeftArm) {
    easel.box({fLeftArm ? foot.x : foot.right() - kArm, foot.y, kArm, foot.height}, 24, 215, thing.color, 28);
  };
  arm(fLeft);
  // The seats share what the arms leave. A foot 740 wide with 3 seats gives (740 - 140) / 3 = 200
  // for each. There must be at least one seat.
  double width = (foot.width - 2 * kArm) / thing.cseat;
  easel.box({foot.x + kArm - 10, foot.y + 6, foot.width - 2 * kArm + 20, foot.height - kBack}, 24, 85,
            darker(thing.color, 0.25), 8);
  for (int i = 0; i < thing.cseat; ++i) {
    // Cushions follow the same order as the arms, from the outside inwards. To the left of the
    // camera that is from left to right, and otherwise from right to left.
    double a = foot.x + kArm + width * (fLeft ? i : thing.cseat - 1 - i);
    easel.box({a + 2, foot.bottom() - kBack - 24, width - 4, 50}, kSeatHeight - 10, 320, thing.color, 24);
    // The cushion's top has to be at the sitting height, or avatars would float above it or sink
    // in.
    easel.box({a + 2, foot.y - 4, width - 4, foot.height - kBack - 16}, 78, kSeatHeight, lighter(thing.color, 0.05),
              20);
    // The plane lies on the front of the back cushion, for its two buttons. It ends with each turn
    // of the loop, so that the next boxes are drawn in room coordinates again.
    Easel::Upright back(easel, a + width / 2, foot.bottom() - kBack - 24);
    for (double x : {-45, 45})
      easel.brush.fill(Path::ellipse(props::around({x, -240}, 7, 7)), darker(thing.color, 0.5));
  }
  arm(!fLeft);
}

void bench(Easel& easel, const Thing& thing) {
  using namespace furniture_cpp;
  constexpr uint32_t kWood = 0xF3E7D8;
  const Rect& foot = thing.foot;
  // The back takes the rear 30 of the foot. Posts, slats and rail are drawn before the front legs
  // and the seat, which partly hide them.
  double bBack = foot.bottom() - 30;
  for (double a : {foot.x + 20, foot.right() - 50}) easel.box({a, bBack, 30, 30}, 0, 340, kWood);
  // Slats of 26 with a step of 58 leave gaps of 32. A wider bench gets more slats rather than
  // wider ones.
  for (double a = foot.x + 80; a < foot.right() - 70; a += 58)
    easel.box({a, bBack + 8, 26, 12}, 110, 300, darker(kWood, 0.06));
  easel.box({foot.x + 10, bBack - 2, foot.width - 20, 32}, 290, 335, kWood, 10);
  for (double a : {foot.x + 20, foot.right() - 50}) easel.box({a, foot.y + 8, 30, 30}, 0, 90, kWood);
  easel.box({foot.x + 10, foot.y, foot.width - 20, foot.height - 30}, 76, 104, kWood, 5);
  // The cushion starts at 100, 4 below the top of the wood, so no gap shows, and it ends at the
  // sitting height.
  easel.box({foot.x + 26, foot.y + 4, foot.width - 52, foot.height - 44}, 100, kSeatHeight, thing.color, 16);
}

void stool(Easel& easel, const Thing& thing) {
  using namespace furniture_cpp;
  Point center = thing.foot.center();
  double radius = thing.foot.width / 2;
  easel.cylinder(center, radius * 0.92, 0, 16, kBrass);
  easel.cylinder(center, radius * 0.9, 16, kSeatHeight - 40, darker(thing.color, 0.25));
  easel.cylinder(center, radius, kSeatHeight - 40, kSeatHeight - 10, thing.color);
}

// The point is the middle of the base, and everything else is above it, at negative offsets. The
// drink is a smaller triangle within the bowl, which leaves 7 free below the rim.
void glass(Brush& brush, Point foot, uint32_t colorDrink) {
  Paint clear(0xEAF6FF, 0.92);
  brush.box({foot.x - 16, foot.y - 4, 32, 5}, 2, clear);
  brush.fill(Path(Rect{foot.x - 2, foot.y - 36, 4, 34}), clear);
  brush.fill(props::polygon({foot + Point{0, -32}, foot + Point{-28, -70}, foot + Point{28, -70}}), clear);
  brush.fill(props::polygon({foot + Point{0, -36}, foot + Point{-20, -63}, foot + Point{20, -63}}), colorDrink);
}

void bottle(Brush& brush, Point foot, double height, uint32_t color) {
  double width = height * 0.3;
  Rect body{foot.x - width / 2, foot.y - height * 0.64, width, height * 0.64};
  // The body takes 0.64 of the height and the neck 0.45, so they overlap by 0.09. The neck is
  // drawn first, and the body hides its lower end.
  Rect neck{foot.x - width * 0.17, foot.y - height, width * 0.34, height * 0.45};
  brush.box(neck, 2, props::rounded(neck, color));
  brush.box(body, width * 0.25, props::rounded(body, color));
  brush.fill(Path(Rect{body.x + 2, body.y + body.height * 0.35, width - 4, body.height * 0.36}), Paint(kCream, 0.85));
  brush.box({neck.x - 1, neck.y, neck.width + 2, height * 0.1}, 2, kBrass);
}

void cocktailTable(Easel& easel, const Thing& thing) {
  constexpr double kHeight = 200;
  Point center = thing.foot.center();
  double radius = thing.foot.width / 2;
  easel.cylinder(center, radius * 0.6, 0, 14, kBrass, radius * 0.5);
  easel.cylinder(center, 14, 14, kHeight - 20, kBrass);
  easel.cylinder(center, radius, kHeight - 20, kHeight - 4, kBrass);
  // The top is 7 smaller than the brass disc below it, which remains visible as a rim.
  easel.cylinder(center, radius - 7, kHeight - 4, kHeight, thing.color);
  Easel::Upright top(easel, center.x, center.y, kHeight);
  // Offsets here are from the middle of the table's top, and a larger y is nearer to the viewer.
  // So the bottle comes first, and the glasses may cover it.
  bottle(easel.brush, {2, -14}, 125, 0x1F6B45);
  glass(easel.brush, {-radius * 0.5, 12}, kPink);
  glass(easel.brush, {radius * 0.5, 18}, kYellow);
}

void frond(Brush& brush, Point from, double rad, double length, uint32_t color) {
  // An angle of 0 points straight up, and a positive one leans to the right.
  Point along{std::sin(rad), -std::cos(rad)}, across{-along.y, along.x};
  Point middle = from + along * (length * 0.6),
        tip = from + along * length + Point{0, length * 0.45 * std::abs(along.x)};
  Point bulge = across * (length * 0.2);
  // The two curves bulge to opposite sides and meet at both ends. Their control points are 0.4 of
  // the length apart, so the leaf gets half of that as its width.
  brush.fill(Path().moveTo(from).curveTo(middle + bulge, tip).curveTo(middle - bulge, from),
             Paint::linear(from, tip, {{0, darker(color, 0.4)}, {1, lighter(color, 0.12)}}));
  brush.canvas.stroke(Path().moveTo(from).curveTo(middle, tip), length * 0.012, darker(color, 0.45));
}

void pottedPalm(Easel& easel, const Thing& thing) {
  constexpr double kPot = 150;
  Point center = thing.foot.center();
  double radius = thing.foot.width / 2;
  easel.cylinder(center, radius * 0.7, 0, kPot, thing.color, radius);
  easel.brush.fill(easel.disc(center, radius * 0.84, kPot), 0x2E1A12);
  Easel::Upright plant(easel, center.x, center.y, kPot);
  // The outer fronds come first, so that the middle ones lie over them. The angles go from -0.96
  // to 0.96, and the outermost fronds are 144 shorter before the noise. That depends just on i, so
  // all palms have the same shape.
  for (int i : {0, 8, 1, 7, 2, 6, 4, 3, 5})
    frond(easel.brush, {}, (i - 4) * 0.24, 400 - 36 * std::abs(i - 4) + 40 * noise(i),
          mix(0x1F7A45, 0x4FA84E, noise(i, 1)));
}

void sconce(Brush& brush, Point at, uint32_t colorLight) {
  props::glow(brush, props::around(at + Point{0, -50}, 210, 270), colorLight, 0.42);
  Rect stem{at.x - 9, at.y, 18, 80};
  brush.box(stem, 9, metal(stem, kBrass));
  // The shade widens upwards, from 52 to 112, and hides the top 10 of the stem.
  Path shade = props::polygon({at + Point{-26, 10}, at + Point{-56, -86}, at + Point{56, -86}, at + Point{26, 10}});
  brush.fill(shade, upright(shade.bounds(), 0xFFFBEA, colorLight));
}

void paintGlow(Brush& brush) {
  props::glow(brush, brush.area(), 0xFFFFFF, 1);
}

void paintBeam(Brush& brush) {
  // All three layers start with the same 20 at the top and widen differently, so the beam is
  // brightest along its middle. The widest one just reaches the picture's edges at the bottom,
  // where all have faded out.
  for (double share : {0.5, 0.42, 0.3}) {
    double x = brush.width / 2, reach = brush.width * share;
    brush.fill(props::polygon({{x - 10, 0}, {x + 10, 0}, {x + reach, brush.height}, {x - reach, brush.height}}),
               upright(brush.area(), 0xFFFFFF, 0xFFFFFF, 0.26, 0));
  }
}

void paintSparkle(Brush& brush) {
  props::sparkle(brush, brush.area().center(), brush.width / 2, 0xFFFFFF);
}

}  // namespace standin::furniture
