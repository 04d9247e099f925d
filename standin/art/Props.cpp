/*
 * Builds casino scenery from simple shapes, gradients and light on a Brush that the caller passes
 * in. Small helpers make boxes, outlines, paints and letter styles, and the larger things are put
 * together from them: marquee and cabinet both get their lamps from bulbsAround, which calls bulb.
 * Painting goes from back to front, so the order of the calls decides what covers what. Nothing is
 * kept between calls, and a function that transforms the canvas restores it before it returns.
 */
#include "standin/art/Props.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "standin/art/Symbols.h"

namespace standin::props {

using namespace theme;

Rect around(Point center, double radiusX, double radiusY) {
  return {center.x - radiusX, center.y - radiusY, 2 * radiusX, 2 * radiusY};
}

Path polygon(std::initializer_list<Point> points) {
  Path path;
  for (Point point : points) path.lineTo(point);
  return path.close();
}

// The shade depends on x alone and is brightest at 30 percent of the width. Parts of one body need
// the same rect, as in dais and chips, or their shades won't meet at the seams.
Paint rounded(const Rect& rect, uint32_t color) {
  return Paint::linear({rect.x, 0}, {rect.right(), 0},
                       {{0, darker(color, 0.5)}, {0.3, lighter(color, 0.2)}, {0.6, color}, {1, darker(color, 0.6)}});
}

Lettering signLetters(const char* font) {
  return {.font = font,
          .top = 0xFFFFF4,
          .bottom = 0xFFCB5E,
          .edge = darker(kWine, 0.75),
          .widthEdge = 0.05,
          .alphaShadow = 0.7};
}

Lettering raisedGold(const char* font) {
  return {.font = font,
          .top = 0xFFFBD0,
          .bottom = 0xF59E12,
          .edge = darker(kWine, 0.8),
          .widthEdge = 0.028,
          .alphaShadow = 0.6,
          .depth = 0.06};
}

void sparkle(Brush& brush, Point center, double radius, uint32_t color) {
  brush.light(center, radius * 0.8, color, 0.5);
  Path star;
  star.moveTo(center + Point{0, -radius});
  // The centre is the control point of each curve, which pulls the sides inwards and leaves four
  // thin tips.
  for (Point tip : {Point{1, 0}, {0, 1}, {-1, 0}, {0, -1}}) star.curveTo(center, center + tip * radius);
  brush.fill(star.close(), Paint(color));
}

void glow(Brush& brush, const Rect& where, uint32_t color, double alpha) {
  brush.canvas.save();
  // Stretches a circle of radius 1 around the origin into the ellipse. Scaling comes before the
  // move, or the centre would be scaled too.
  brush.canvas.transform(
      Matrix::scaling(where.width / 2, where.height / 2).then(Matrix::translation(where.center().x, where.center().y)));
  brush.light({}, 1, color, alpha);
  brush.canvas.restore();
}

void rays(Brush& brush, Point center, double reach, uint32_t color, double alpha, int cray) {
  Path fan;
  for (int i = 0; i < cray; ++i) {
    // A ray and the gap after it are equally wide: with 14 rays, one of about 12.9 degrees starts
    // every 25.7 degrees.
    double rad = 2 * M_PI * i / cray + 0.1;
    fan.moveTo(center).arc(center, reach, rad, rad + M_PI / cray).close();
  }
  brush.fill(fan, Paint::radial(center, reach, {{0, color, alpha}, {1, color, 0}}));
}

void bulb(Brush& brush, Point center, double radius, uint32_t color) {
  // The halo is part of this circle, so a bulb of radius 10 paints 26 units out from its centre.
  // The bright part ends at about 0.42 * 2.6 = 1.09 times the radius.
  brush.fill(Path(around(center, radius * 2.6, radius * 2.6)),
             Paint::radial(center, radius * 2.6,
                           {{0, 0xFFFFFF}, {0.3, lighter(color, 0.6)}, {0.42, color, 0.55}, {1, color, 0}}));
}

void bulbsAround(Brush& brush, const Rect& rect, double radius, double step, double radiusBulb) {
  // The corners of this box are the centres of the bends. So `rect` must be at least twice the
  // radius in width and height.
  Rect inner = rect.grown(-radius, -radius);
  const Point corners[] = {
      {inner.right(), inner.y}, {inner.right(), inner.bottom()}, {inner.x, inner.bottom()}, {inner.x, inner.y}};
  double lengthBend = radius * M_PI / 2, length = 2 * (inner.width + inner.height) + 4 * lengthBend;
  // Changes the step so that an even number of bulbs fits exactly: for a length of 100 and a step
  // of 9, 12 bulbs stand 8.33 apart.
  step = length / (2 * std::round(length / step / 2));
  // This start puts a bulb at the middle of the top. As the number is even, another falls halfway
  // round, at the middle of the bottom, and the two halves mirror each other.
  double along = std::fmod(inner.width / 2, step);
  // Each side of the box consists of a straight line and the bend at its end.
  for (int side = 0; side < 4; ++side) {
    Point from = corners[(side + 3) % 4], to = corners[side];
    double lengthLine = side % 2 ? inner.height : inner.width;
    // The 0.01 leaves a bulb at the very end of a side to the next side. Otherwise a rounding
    // error could draw the first bulb again at the end of the round.
    for (; along < lengthLine + lengthBend - 0.01; along += step) {
      // The angle points straight out from the side, which is -90 degrees for the top. Past the
      // line, it turns by the distance covered in the bend divided by the radius.
      double rad = (side - 1) * M_PI / 2 + std::max(0., along - lengthLine) / radius;
      Point base = along < lengthLine ? from + (to - from) * (along / lengthLine) : to;
      bulb(brush, base + Point{std::cos(rad), std::sin(rad)} * radius, radiusBulb);
    }
    // Carries the rest over to the next side, which keeps the distances equal across corners.
    along -= lengthLine + lengthBend;
  }
}

void leaning(Brush& brush, std::string_view stSymbol, Point center, double side, double rad) {
  brush.canvas.save();
  // Turning comes before moving, so the symbol turns about its own middle.
  brush.canvas.transform(Matrix::rotation(rad).then(Matrix::translation(center.x, center.y)));
  drawSymbol(brush, stSymbol, around({}, side / 2, side / 2), kCream, 0.55);
  brush.canvas.restore();
}

void marquee(Brush& brush, const Rect& where, std::string_view stTitle, uint32_t color) {
  // At a height of 100 the radius is 36 and the frame 15. Each inset is also taken off the radius,
  // which gives the face 21 and keeps the curves parallel.
  double radius = where.height * 0.36, frame = where.height * 0.15;
  brush.shadow(where, radius, where.height * 0.2, 0.9);
  brush.box(where, radius, upright(where, darker(kBrass, 0.15), darker(kBrass, 0.55)));
  brush.rim(where, radius, frame * 0.2, upright(where, lighter(kBrass, 0.6), kBrass));
  Rect face = where.grown(-frame, -frame);
  brush.box(face, radius - frame, upright(face, lighter(color, 0.08), darker(color, 0.5)));
  brush.box({face.x, face.y, face.width, face.height * 0.48}, radius - frame,
            upright(face, 0xFFFFFF, 0xFFFFFF, 0.18, 0));
  brush.rim(face, radius - frame, frame * 0.16, Paint(darker(kBrass, 0.7)));
  bulbsAround(brush, where.grown(-frame * 0.55, -frame * 0.55), radius - frame * 0.55, frame * 1.7, frame * 0.27);
  brush.text(stTitle, face.grown(-face.height * 0.25, -face.height * 0.06), signLetters());
}

void dais(Brush& brush, const Rect& top, double thickness, uint32_t color, uint32_t colorRim) {
  glow(brush, top.moved(0, thickness * 1.3).grown(top.width * 0.06, top.height * 0.2), kNight, 1);
  Paint side = rounded(top, darker(colorRim, 0.35));
  brush.fill(Path::ellipse(top.moved(0, thickness)), side);
  // This wall joins the widest lines of the two ellipses. The top is painted after it, to hide its
  // straight upper edge.
  brush.fill(Path({top.x, top.center().y, top.width, thickness}), side);
  brush.fill(Path::ellipse(top), upright(top, lighter(colorRim, 0.35), colorRim));
  Rect face = top.grown(-top.width * 0.035, -top.height * 0.065);
  brush.fill(Path::ellipse(face), Paint::radial(face.center(), face.width / 2,
                                                {{0, lighter(color, 0.22)}, {0.6, color}, {1, darker(color, 0.45)}}));
  brush.canvas.stroke(Path::ellipse(face.grown(-top.width * 0.05, -top.height * 0.07)), top.width * 0.004,
                      Paint(kCream, 0.35));
}

void chips(Brush& brush, Point foot, double radius, int cchip, uint32_t color) {
  double thickness = radius * 0.26, flat = radius * 0.42;
  glow(brush, around(foot + Point{0, flat * 0.3}, radius * 1.5, flat * 1.7), kNight, 0.8);
  for (int i = 0; i < cchip; ++i) {
    // The stack grows upwards from the foot, so each chip is painted over the top of the one
    // below. The sine shifts a chip sideways by at most 5 percent of the radius.
    Point low = foot + Point{std::sin(i * 2.3) * radius * 0.05, -i * thickness}, high = low - Point{0, thickness};
    Rect top = around(high, radius, flat);
    // The dark underside stays visible as a strip of 0.14 of the thickness, since the wall covers
    // only the other 0.86. It sets the chips apart.
    brush.fill(Path::ellipse(around(low, radius, flat)), rounded(top, darker(color, 0.45)));
    brush.fill(Path::ellipse(around(low - Point{0, thickness * 0.14}, radius, flat)), rounded(top, color));
    brush.fill(Path({top.x, high.y, top.width, thickness * 0.86}), rounded(top, color));
    brush.fill(Path::ellipse(top), Paint(lighter(color, 0.15)));
    for (int mark = 0; mark < 6; ++mark) {
      auto at = [&](double turn, double reach) {
        // One unit of `turn` is 60 degrees, so a mark spans 21. Each chip is turned about 22
        // degrees further than the last, so that the marks don't form columns.
        double rad = (mark + turn + i * 0.37) * M_PI / 3;
        return high + Point{std::cos(rad) * radius, std::sin(rad) * flat} * reach;
      };
      brush.fill(polygon({at(0, 1), at(0.35, 1), at(0.35, 0.76), at(0, 0.76)}), Paint(kCream));
      Point down{0, thickness * 0.84};
      // y grows downwards, so this picks the marks on the near half of the rim, which continue
      // down the wall.
      if (at(0.17, 1).y > high.y)
        brush.fill(polygon({at(0, 1), at(0.35, 1), at(0.35, 1) + down, at(0, 1) + down}), Paint(0xE4D8C6));
    }
    brush.canvas.stroke(Path::ellipse(around(high, radius * 0.56, flat * 0.56)), radius * 0.05, Paint(kCream, 0.8));
  }
}

void rouletteWheel(Brush& brush, const Rect& where) {
  brush.fill(Path::ellipse(where.moved(0, where.height * 0.09)), rounded(where, darker(kBrown, 0.3)));
  brush.canvas.save();
  // Until the restore, the wheel is drawn in a square of 200 around the origin. A box that is
  // wider than high flattens all of it alike.
  brush.canvas.transform(Matrix::scaling(where.width / 200, where.height / 200)
                             .then(Matrix::translation(where.center().x, where.center().y)));
  auto disc = [&](double radius, const Paint& paint) { brush.fill(Path::ellipse(around({}, radius, radius)), paint); };
  disc(100, Paint::radial({}, 100, {{0.8, darker(kBrown, 0.4)}, {0.92, lighter(kBronze, 0.1)}, {1, kBrown}}));
  disc(82, metal(around({}, 82, 82), kBrass));
  constexpr int kPockets = 25;
  for (int i = 0; i < kPockets; ++i) {
    Path pocket;
    pocket.moveTo({}).arc({}, 79, (i + 0.04) * 2 * M_PI / kPockets, (i + 0.96) * 2 * M_PI / kPockets).close();
    // Pocket 4 is green, and the 1 added after it keeps the others alternating: 3 is red, and 5 is
    // dark as 6 % 2 = 0. Pocket 24 is red beside the dark pocket 0, which works only while
    // kPockets is odd.
    brush.fill(pocket, Paint(i == 4 ? kGreen : (i + (i > 4)) % 2 ? kRed : 0x221A22));
  }
  brush.canvas.stroke(Path::ellipse(around({}, 63, 63)), 1.5, Paint(lighter(kBrass, 0.3)));
  disc(50, metal(around({}, 50, 50), kBrass));
  disc(47, Paint::radial({-10, -14}, 62, {{0, lighter(kBronze, 0.3)}, {1, darker(kBrown, 0.25)}}));
  for (Point arm : {Point{26, 16}, {-16, 26}}) {
    brush.canvas.stroke(Path().moveTo(arm).lineTo(arm * -1), 4.5, Paint(lighter(kBrass, 0.45)));
    for (Point knob : {arm, arm * -1}) brush.fill(Path::ellipse(around(knob, 5, 5)), Paint(lighter(kBrass, 0.6)));
  }
  disc(10, metal(around({}, 10, 10), kBrass));
  brush.canvas.restore();
  // The ball is drawn after the restore, so it stays round on a flattened wheel. In the wheel's
  // units it lies at (-40, 54), about 67 from the middle and so within the pockets.
  Point ball = where.center() + Point{-where.width * 0.2, where.height * 0.27};
  double radius = where.width * 0.03;
  brush.fill(Path::ellipse(around(ball, radius, radius)),
             Paint::radial(ball - Point{radius, radius} * 0.3, radius * 1.4, {{0, 0xFFFFFF}, {1, kSilver}}));
}

Rect cabinet(Brush& brush, const Rect& where, uint32_t color, bool fLever) {
  auto part = [&](double x, double y, double width, double height) {
    return Rect{where.x + x * where.width, where.y + y * where.height, width * where.width, height * where.height};
  };
  double unit = where.width / 100;
  // The lever is painted first, so that the body hides its inner end. Its knob reaches to 107 + 7
  // = 114 percent of the width, so the caller must leave room on the right.
  if (fLever) {
    brush.box(part(0.95, 0.5, 0.14, 0.09), 3 * unit, metal(where, kSilver));
    brush.box(part(1.05, 0.27, 0.04, 0.28), 2 * unit, Paint(kSilver));
    Point knob{where.x + 107 * unit, where.y + where.height * 0.26};
    brush.fill(Path::ellipse(around(knob, 7 * unit, 7 * unit)),
               Paint::radial(knob - Point{2 * unit, 2 * unit}, 9 * unit, {{0, 0xFF9C8A}, {1, darker(kRed, 0.2)}}));
  }
  // The body is painted over the crown from 0.2 downwards and hides the lamps there, so only an
  // arch remains in view.
  Rect body = part(0, 0.2, 1, 0.8), crown = part(0.05, 0, 0.9, 0.42);
  brush.shadow(body, 8 * unit, 10 * unit, 0.8);
  brush.box(crown, 36 * unit, metal(crown, kBrass));
  Rect arch = crown.grown(-8 * unit, -8 * unit);
  brush.box(arch, 28 * unit,
            Paint::radial(arch.center(), arch.width * 0.6, {{0, lighter(color, 0.6)}, {1, darker(color, 0.2)}}));
  // The limit is half the height of the shrunken box, as bulbsAround needs. In a cabinet of 200 by
  // 300 it gives 63 - 8 = 55 instead of 64.
  bulbsAround(brush, crown.grown(-4 * unit, -4 * unit), std::min(32 * unit, crown.height / 2 - 4 * unit), 11 * unit,
              2 * unit);
  drawSymbol(brush, "STAR", part(0.4, 0.07, 0.2, 0.12));
  brush.box(body, 8 * unit, rounded(body, color));
  brush.rim(body, 8 * unit, 2.5 * unit, metal(body, kBrass));
  Rect screen = part(0.1, 0.27, 0.8, 0.33);
  brush.box(screen.grown(3.5 * unit, 3.5 * unit), 6 * unit, metal(screen, kBrass));
  brush.box(screen.grown(unit, unit), 4 * unit, upright(screen, 0x1C2E7A, 0x0E1440));
  Rect desk = part(-0.03, 0.66, 1.06, 0.1);
  brush.box(desk, 4 * unit, metal(desk, kBrass));
  double x = 0.14;
  for (uint32_t lamp : {kRed, kGreen, kBlue, kOrange})
    brush.box(part(std::exchange(x, x + 0.19), 0.685, 0.15, 0.045), 2 * unit, Paint(lighter(lamp, 0.15)));
  brush.box(part(0.2, 0.83, 0.6, 0.1), 4 * unit, Paint(darker(color, 0.75)));
  return screen;
}

void reels(Brush& brush, const Rect& where, int creel, std::span<const std::string_view> symbols) {
  // `creel` must be at least 1. The rows are rounded down, so 15 symbols on 5 reels make 3 rows,
  // and symbols beyond the last full row aren't drawn.
  int crow = int(symbols.size()) / creel;
  double width = where.width / creel, height = where.height / crow;
  for (int ireel = 0; ireel < creel; ++ireel) {
    Rect reel = Rect{where.x + ireel * width, where.y, width, where.height}.grown(-width * 0.025, 0);
    brush.box(reel, width * 0.06,
              Paint::linear({0, reel.y}, {0, reel.bottom()},
                            {{0, 0xA89690}, {0.2, kCream}, {0.5, 0xFFFFFF}, {0.8, kCream}, {1, 0xA89690}}));
    for (int irow = 0; irow < crow; ++irow) {
      std::string_view symbol = symbols[irow * creel + ireel];
      Rect cell = Rect{reel.x, reel.y + irow * height, reel.width, height}.grown(-width * 0.08, -height * 0.09);
      if (symbol == "7") {
        brush.text(symbol, cell, {.font = kHeavyFont, .top = 0xFF5A48, .bottom = 0xB3122B, .alphaShadow = 0.3});
      } else {
        drawSymbol(brush, symbol, squareIn(cell), kCream, 0.25);
      }
    }
  }
}

}  // namespace standin::props
