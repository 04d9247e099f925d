/*
 * Paints card, dice and roulette tables and the dealer's things on them, and offers four of these
 * pictures as kinds through `feature`. A table is one outline taken at different insets: shadow
 * and front lie below, the cloth is clipped to it, and the rail comes last to cover the seams.
 * Most measures are shares of the rail's width or of the given box, so a picture keeps its
 * proportions at other sizes. Words on the cloth share one colour and one opacity, whether they
 * are straight or bent.
 */
#include "standin/art/GamingTable.h"

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "platform/text/TextLayout.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Signs.h"

namespace standin {
namespace gamingTable_cpp {

using namespace props;
using namespace theme;

constexpr double kAlphaPrint = 0.72;

// The shape of half an ellipse, with a straight edge that has small round corners.
Path halfRound(const Rect& rect, bool fBelow) {
  constexpr double kBend = 0.5523;  // approximates a quarter of an ellipse by a Bézier curve
  // `depth` counts from the straight edge towards the bulge, downwards or upwards, so that the
  // same path serves both shapes.
  auto at = [&](double x, double depth) { return Point{x, fBelow ? rect.y + depth : rect.bottom() - depth}; };
  double corner = rect.height * 0.1, middle = rect.center().x, deep = rect.height;
  // The control points lie straight below the corner and level with the deepest point, so the
  // curve leaves the side upright and arrives level. In a box of 200 by 100, `corner` is 10,
  // `pullX` 55.2 and `pullY` 10 + 90 * 0.5523 = 59.7.
  double pullX = rect.width / 2 * kBend, pullY = corner + (deep - corner) * kBend;
  Path path;
  path.moveTo(at(rect.x + corner, 0)).lineTo(at(rect.right() - corner, 0));
  path.curveTo(at(rect.right(), 0), at(rect.right(), corner));
  path.curveTo(at(rect.right(), pullY), at(middle + pullX, deep), at(middle, deep));
  path.curveTo(at(middle - pullX, deep), at(rect.x, pullY), at(rect.x, corner));
  return path.curveTo(at(rect.x, 0), at(rect.x + corner, 0)).close();
}

// The texture of cloth: fine specks, each one pixel large.
Paint nap(double scale) {
  constexpr int kSide = 96;
  Picture specks(kSide, kSide);
  uint32_t state = 1;
  for (int i = 0; i < kSide * kSide; ++i) {
    // The seed is fixed, so the cloth looks the same in every run, and the unsigned product may
    // wrap. Only the four highest bits are used, since the low ones of such a generator repeat
    // quickly. They give a top byte of 0 to 15, which keeps the specks faint; the first one is 3.
    state = state * 1664525 + 1013904223;
    specks.setPixel(i % kSide, i / kSide, (state >> 28) << 24);
  }
  // Undoes the brush's scale so that a speck stays one pixel: at scale 2 the tile of 96 pixels
  // covers 48 units.
  return Paint::pattern(specks, Matrix::scaling(1 / scale, 1 / scale), false);
}

double advanceOf(const std::string& st, const char* font, double size) {
  platform::TextLayout layout;
  layout.setText(st, {.stFont = font, .size = size});
  return layout.width();
}

void paintTable(Brush& brush, const Look& look) {
  using enum GamingTable::Shape;
  std::string stShape = look.option("shape");
  double rail = std::min(brush.width, brush.height) * 0.075;
  // Leaves room for what `draw` puts outside the rail. At 800 by 400 the rail is 30 wide and 37.5
  // units stay free below it; the shadow needs 13.5 for the front, 7.5 for its offset and 13.5 for
  // its reach, 34.5 in all. An unknown or missing shape gives an oval.
  GamingTable table{.rect = {rail / 2, rail / 4, brush.width - rail, brush.height - rail * 1.5},
                    .shape = stShape == "box"     ? Box
                             : stShape == "below" ? RoundBelow
                             : stShape == "above" ? RoundAbove
                                                  : Oval,
                    .felt = look.fColor ? look.color : kGreen,
                    .widthRail = rail,
                    .thickness = rail * 0.45};
  table.draw(brush);
  printOnFelt(brush, look.option("says"), around(table.rect.center(), brush.width * 0.2, brush.height * 0.07));
}

void paintSpot(Brush& brush, const Look& look) {
  double side = std::min(brush.width, brush.height);
  drawSpot(brush, brush.area(), look.option("shape") == "box" ? side * 0.1 : side / 2, look.option("says"));
}

// Tray and shoe ignore the look, so colours and options in it have no effect on them.
const Feature feature{
    Kind{"table", &paintTable},
    Kind{"spot", &paintSpot},
    Kind{"chiptray", [](Brush& brush, const Look&) { drawChipTray(brush, brush.area()); }},
    Kind{"cardshoe", [](Brush& brush, const Look&) { drawCardShoe(brush, brush.area()); }},
};

}  // namespace gamingTable_cpp

// A negative inset gives a larger outline, as the shadow needs. For a box the corner radius
// shrinks along with the inset, which keeps the corners concentric: with a rail of 90 it is 198
// outside and 117 at the cloth's edge, and it never falls below 10. The half round shapes are
// computed anew for the smaller box, so their lines run only roughly parallel.
Path GamingTable::outline(double inset) const {
  Rect inner = rect.grown(-inset, -inset);
  if (shape == Shape::Oval) return Path::roundedRect(inner, std::min(inner.width, inner.height) / 2);
  if (shape == Shape::Box) return Path::roundedRect(inner, std::max(widthRail * 2.2 - inset, 10.));
  return gamingTable_cpp::halfRound(inner, shape == Shape::RoundBelow);
}

void GamingTable::draw(Brush& brush) const {
  using namespace gamingTable_cpp;
  auto lowered = [&](double down) {
    GamingTable moved = *this;
    moved.rect.y += down;
    return moved;
  };
  // The layers overlap, so the shadow fades outwards in three steps: 0.16 at the rim, about 0.41
  // where all three lie.
  for (double reach : {0.45, 0.3, 0.15}) {
    brush.fill(lowered(thickness + widthRail * 0.25).outline(-widthRail * reach), Paint(kNight, 0.16));
  }
  brush.fill(lowered(thickness).outline(widthRail * 0.1), rounded(rect, darker(kBrown, 0.35)));

  Path cloth = outline(widthRail * 0.9);
  // The glows and the rail's shadow are larger than the cloth, and the clip holds them back. It
  // must end before the printed line and the rail are drawn, since the rail lies outside it.
  brush.canvas.save();
  brush.canvas.clip(cloth);
  brush.fill(cloth, Paint(darker(felt, 0.42)));
  glow(brush, rect.grown(rect.width * 0.3, rect.height * 0.4), lighter(felt, 0.1), 1);
  glow(brush, rect.grown(rect.width * 0.1, rect.height * 0.15), lighter(felt, 0.06), 0.8);
  brush.fill(cloth, nap(brush.scale));
  // The rail's shadow on the cloth: strokes reaching 1.75, 1.575 and 1.425 rail widths inwards, so
  // it darkens towards the rail. The printed line at 1.9 stays clear of it.
  for (double reach : {1.5, 1.15, 0.85}) brush.canvas.stroke(outline(widthRail), widthRail * reach, Paint(kNight, 0.1));
  brush.canvas.restore();
  brush.canvas.stroke(outline(widthRail * 1.9), widthRail * 0.045, Paint(kPrintOnFelt, 0.4));
  drawRail(brush);
}

void GamingTable::drawRail(Brush& brush) const {
  using namespace gamingTable_cpp;
  // This strip spans 0.87 to 1.09 rail widths and hides the seam at 0.9, where padding and cloth
  // meet.
  brush.canvas.stroke(outline(widthRail * 0.98), widthRail * 0.22, Paint(darker(kBrass, 0.7)));
  brush.canvas.stroke(outline(widthRail * 0.98), widthRail * 0.13, metal(rect, kBrass));
  // The padding consists of layers that get narrower and lighter, and are shifted towards the light.
  constexpr int kLayers = 9;
  for (int i = 0; i < kLayers; ++i) {
    double share = i / (kLayers - 1.);
    brush.canvas.save();
    brush.canvas.transform(Matrix::translation(0, -widthRail * 0.14 * share));
    // The root lets the width shrink slowly at first and fast at the end, like a round profile.
    // With a rail of 90 the layers go from 81 down to 14 units; the factor 0.97 keeps the last one
    // from vanishing.
    brush.canvas.stroke(outline(widthRail * 0.45), widthRail * 0.9 * std::sqrt(1 - share * 0.97),
                        Paint(mix(darker(leather, 0.7), lighter(leather, 0.2), share)));
    brush.canvas.restore();
  }
}

void drawSpot(Brush& brush, const Rect& where, double radius, std::string_view stWord) {
  using namespace gamingTable_cpp;
  double line = std::clamp(std::min(where.width, where.height) * 0.03, 4., 8.);
  brush.box(where, radius, Paint(kNight, 0.14));
  brush.rim(where, radius, line, Paint(kPrintOnFelt, kAlphaPrint));
  // The inner ring's radius shrinks by as much as the ring moves inwards, so both stay concentric,
  // but it is at least one line wide.
  brush.rim(where.grown(-2.2 * line, -2.2 * line), std::max(radius - 2.2 * line, line), line * 0.4,
            Paint(kPrintOnFelt, 0.4));
  printOnFelt(brush, stWord, where.grown(-where.width * 0.2, -where.height * 0.34));
}

void printOnFelt(Brush& brush, std::string_view st, const Rect& where, const char* font) {
  if (st.empty()) return;
  // The word is drawn opaque and then faded as a whole, so overlapping parts do not add up to
  // denser spots.
  brush.canvas.beginGroup();
  brush.text(st, where, {.font = font, .top = kPrintOnFelt, .bottom = kPrintOnFelt, .alphaShadow = 0});
  brush.canvas.endGroup({.alpha = gamingTable_cpp::kAlphaPrint});
}

void printOnArc(Brush& brush, std::string_view stEnglish, Point middle, double radius, double heightLetters,
                const char* font) {
  using namespace gamingTable_cpp;
  const std::string st = SignPainter::read(stEnglish);
  // The letters are drawn at twice the resolution, since they are rotated afterwards.
  double fine = 2 * brush.scale, size = heightLetters * fine, spacing = size * 0.06;
  std::vector<std::string> letters;
  double length = 0;
  // `nextCharacter` moves `position` on, so a character of several bytes stays in one piece. The
  // whole length must be known before the first letter can be placed.
  for (std::size_t position = 0; position < st.size();) {
    appendCharacter(letters.emplace_back(), nextCharacter(st, position));
    length += advanceOf(letters.back(), font, size) + spacing;
  }
  double along = -length / 2;
  for (const std::string& letter : letters) {
    platform::TextLayout layout;
    layout.setText(letter, {.stFont = font, .size = size, .color = kPrintOnFelt});
    Picture picture(int(layout.width() + size), int(layout.height() + size));
    layout.draw(picture, int(size / 2), int(size / 2));
    // Turns the letter's centre into an angle: 120 pixels right of the middle at `fine` 2 are 60
    // units, or 0.2 rad at radius 300. The radius must not be zero.
    double rad = (along + layout.width() / 2) / fine / radius;
    // Puts the letter's centre at the distance `radius` from the origin, turns it there, and then
    // moves the circle's centre so that angle zero falls on `middle`. With a negative radius,
    // offset and angle both change sign, so the text still runs from left to right.
    brush.canvas.draw(picture,
                      Matrix::translation(-picture.width() / 2., -picture.height() / 2.)
                          .then({1 / fine, 0, 0, 1 / fine, 0, radius})
                          .then(Matrix::rotation(-rad))
                          .then(Matrix::translation(middle.x, middle.y - radius)),
                      {.alpha = kAlphaPrint});
    along += layout.width() + spacing;
  }
}

void drawChipTray(Brush& brush, const Rect& where) {
  using namespace gamingTable_cpp;
  constexpr uint32_t kColors[] = {0xE9E2D6, kRed, kBlue, kGreen, 0x38303C, kPurple, kOrange};
  double frame = where.height * 0.08;
  brush.box(where, frame * 2, metal(where, kBrass));
  Rect tray = where.grown(-frame, -frame);
  brush.box(tray, frame, Paint(kNight));
  // The number of stacks side by side, at least one even in a narrow tray. A box of 800 by 200 has
  // a tray of 768 by 168 and gets 10.
  int crow = std::max(1, int(tray.width / (tray.height * 0.42)));
  for (int irow = 0; irow < crow; ++irow) {
    double width = tray.width / crow, thick = tray.height / 15;
    // The stacks begin 0, 1, 2 or 3 chips down in turn and all end at the bottom, so they look
    // partly used.
    for (int i = irow * 5 % 4; i < 14; ++i) {
      Rect chip{tray.x + (irow + 0.08) * width, tray.y + (i + 0.5) * thick, width * 0.84, thick * 0.88};
      brush.box(chip, thick * 0.3, rounded(chip, kColors[irow % std::size(kColors)]));
      // The stripe's place varies from chip to chip, but ends at 0.83 of the width at most.
      brush.fill(Path({chip.x + chip.width * (0.15 + i * 7 % 5 * 0.13), chip.y, chip.width * 0.16, chip.height}),
                 Paint(kCream, 0.8));
    }
  }
}

void drawCardShoe(Brush& brush, const Rect& where) {
  using namespace gamingTable_cpp;
  auto part = [&](double x, double y, double width, double height) {
    return Rect{where.x + x * where.width, where.y + y * where.height, width * where.width, height * where.height};
  };
  double unit = where.width / 100;
  Rect body = part(0.04, 0.02, 0.92, 0.92), top = part(0.14, 0.5, 0.72, 0.38);
  brush.shadow(body, 8 * unit, 4 * unit, 0.7);
  brush.box(body, 8 * unit, rounded(body, darker(kBrown, 0.3)));
  brush.rim(body, 8 * unit, 2.5 * unit, metal(body, kBrass));
  // The order matters from here: the cover hides the lower end of this pale stack, and the brass
  // bar hides the cover's upper edge.
  brush.fill(Path(part(0.14, 0.09, 0.72, 0.44)), Paint(0xF4EEE6));
  for (double y = 0.1; y < 0.5; y += 0.022) brush.fill(Path(part(0.14, y, 0.72, 0.006)), Paint(kInk, 0.35));
  brush.box(top, 4 * unit, Paint(0xFFFFFF));
  brush.box(top.grown(-4 * unit, -4 * unit), 2 * unit, upright(top, lighter(kWine, 0.12), darker(kWine, 0.3)));
  brush.box(part(0.06, 0.5, 0.88, 0.1), 2 * unit, metal(part(0.06, 0.5, 0.88, 0.1), kBrass));
}

}  // namespace standin
