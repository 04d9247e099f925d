/*
 * Paints the small parts of the bingo games, from a card's header and squares to balls, daubs and
 * the power meter. Each drawing function takes a brush, whose size sets the picture's size, and a
 * look, which gives colour, options and words. None of them keeps any state, so pictures can be
 * drawn in any order; within one picture, later strokes cover earlier ones. The table at the end
 * ties each function to the name of its kind, and the headers and the small card share the row of
 * letters.
 */
#include <cmath>
#include <numbers>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// Cards, daubs, balls and meters.
namespace standin::bingo {
namespace bingoPieces_cpp {

using namespace theme;
using props::around;
using props::polygon;

// The order is that of the letters B, I, N, G, O. Both letters() and ball() index it by the
// letter's place in the word.
constexpr uint32_t kColorsOfLetters[] = {kBlue, kRed, kPurple, kGreen, kOrange};

uint32_t paperOf(const Look& look) {
  return look.option("paper") == "old" ? 0xF3E2B8 : 0xFFFFFF;
}

void letters(Brush& brush, const Rect& row, const char* font) {
  for (int i = 0; i < 5; ++i) {
    // Each cell is a fifth of the row, made a little narrower so that a gap stays between
    // neighbours.
    Rect cell = Rect{row.x + i * row.width / 5, row.y, row.width / 5, row.height}.grown(-row.width * 0.004, 0);
    uint32_t color = kColorsOfLetters[i];
    brush.box(cell, row.height * 0.16, upright(cell, lighter(color, 0.15), darker(color, 0.2)));
    brush.text(text("BINGO"[i]), cell.grown(0, -row.height * 0.14), {.font = font});
  }
}

void header(Brush& brush, const Look& look) {
  // The box reaches 60 below the brush, which is more than its radius of 40. So its lower round
  // corners are cut off, and the header ends straight where the tiles begin. The footer does the
  // same at its top.
  brush.box({0, 0, brush.width, brush.height + 60}, 40, Paint(darker(look.color, 0.3)));
  letters(brush, {0, 14, brush.width, brush.height - 22}, look.option("paper") == "old" ? "Vinque" : kHeavyFont);
}

void tile(Brush& brush, const Look& look) {
  Rect paper = brush.area().grown(-8, -8);
  // The dark ground fills the tile up to its square corners and stays visible around the paper as
  // the line between squares.
  brush.fill(Path(brush.area()), Paint(darker(look.color, 0.3)));
  brush.box(paper, 22, upright(paper, paperOf(look), darker(paperOf(look), 0.09)));
}

void footer(Brush& brush, const Look& look) {
  brush.box({0, -60, brush.width, brush.height + 60}, 40,
            upright(brush.area(), darker(look.color, 0.3), darker(look.color, 0.05)));
  if (!look.has("bonus")) return;
  for (double x : {130., brush.width - 130})
    brush.text("10×", around({x, brush.height / 2}, 110, 70), props::signLetters(kHeavyFont));
}

void smallCard(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-4, -4);
  // The 16 are a margin of 8 on both sides. Downwards there are six steps, because the letters
  // take the first.
  double step = (all.width - 16) / 5, stepDown = (all.height - 16) / 6;
  brush.box(all, 14, Paint(darker(look.color, 0.3)));
  brush.rim(all, 14, 4, Paint(kCream));
  letters(brush, {all.x + 8, all.y + 8, all.width - 16, stepDown}, kHeavyFont);
  for (int i = 0; i < 25; ++i) {
    Rect cell = Rect{all.x + 8 + i % 5 * step, all.y + 8 + (1 + i / 5) * stepDown, step, stepDown}.grown(-2, -2);
    brush.box(cell, 4, Paint(paperOf(look)));
    // Multiples of 6 are 0, 6, 12, 18 and 24, the diagonal from the top left to the bottom right.
    if (i % 6 == 0) brush.fill(Path::ellipse(squareIn(cell).grown(-3, -3)), Paint(kPink));
  }
}

// The mark of a daub, in ink or wax. It is light enough for the number to be readable.
void daub(Brush& brush, const Look& look) {
  Point middle = brush.area().center();
  Path path;
  for (int i = 0; i < 72; ++i) {
    // Two waves make the edge uneven. Together they reach at most 0.465 + 0.014 + 0.012 = 0.491 of
    // the height, so the mark stays inside a square brush. Whole numbers of waves, 7 and 3, let
    // the outline close without a jump.
    double rad = i * std::numbers::pi / 36,
           reach = brush.height * (0.465 + 0.014 * std::sin(7 * rad) + 0.012 * std::sin(3 * rad));
    Point point = middle + Point{std::cos(rad), std::sin(rad)} * reach;
    i ? path.lineTo(point) : path.moveTo(point);
  }
  brush.fill(path.close(),
             Paint::radial(middle, brush.height / 2,
                           {{0, lighter(look.color, 0.45)}, {0.75, lighter(look.color, 0.2)}, {1, look.color}}));
  if (look.has("free")) drawSymbol(brush, "STAR", brush.area().grown(-brush.width * 0.14, -brush.height * 0.14));
}

// A ball. Its letter is above the place for its number.
void ball(Brush& brush, const Look& look) {
  char letter = look.words.back()[0];
  double side = brush.width;
  // For "n" the place is 2, which gives purple. A letter that isn't found gives npos, and the
  // modulo keeps even that inside the table.
  drawBall(brush, brush.area(), "", kColorsOfLetters[std::string_view("bingo").find(letter) % 5]);
  if (look.has("bg")) return;
  // Small ASCII letters lie 32 above the capitals, so "b", 98, becomes "B", 66.
  brush.text(text(char(letter - 32)), around({side / 2, side * 0.315}, side * 0.1, side * 0.06),
             {.font = kHeavyFont, .top = kInk, .bottom = kInk, .alphaShadow = 0});
}

// A number on a card of the solo game. When it is daubed, it is on a chip.
void number(Brush& brush, const Look& look) {
  Rect chip = brush.area().grown(-3, -3);
  if (!look.has("white")) brush.box(chip, 16, upright(chip, lighter(look.color, 0.15), darker(look.color, 0.1)));
  brush.text(look.words.back(), brush.area().grown(-8, -16),
             {.font = kPlainFont, .top = 0xFFFFFF, .bottom = 0xFFFFFF, .alphaShadow = 0});
}

void soloCard(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-2, -2);
  brush.box(all, 22, upright(all, darker(look.color, 0.45), darker(look.color, 0.65)));
  brush.rim(all, 22, 6, Paint(lighter(look.color, 0.5)));
  // These places are fixed and don't follow the brush. The last square begins at 373, 298 and ends
  // at 457, 362, so a smaller brush would cut it off.
  for (int i = 0; i < 25; ++i) brush.box({13. + i % 5 * 90, 18. + i / 5 * 70, 84, 64}, 12, Paint(0xFFFFFF, 0.08));
}

void rosette(Brush& brush, const Look& look) {
  double w = brush.width, h = brush.height;
  for (double x : {0.2, 0.52}) {
    brush.fill(
        polygon({{w * x, w / 2}, {w * (x + 0.28), w / 2}, {w * (x + 0.28), h}, {w * (x + 0.14), h * 0.9}, {w * x, h}}),
        Paint(kRed));
  }
  // The disc is drawn after the two ribbons and hides their upper ends, which begin at its middle.
  Rect disc = Rect{0, 0, w, w}.grown(-4, -4);
  brush.fill(Path::ellipse(disc), metal(disc, look.color));
  brush.canvas.stroke(Path::ellipse(disc.grown(-14, -14)), 5, Paint(darker(look.color, 0.4)));
  brush.text(look.option("says"), disc.grown(-w * 0.22, -w * 0.22),
             {.font = kHeavyFont, .top = kInk, .bottom = kInk, .alphaShadow = 0});
}

// The power meter: a tube on a round base for the next power-up.
void meter(Brush& brush, const Look& look) {
  // The tube is fixed, with its middle at 72 + 111 / 2 = 127.5, while the seat follows the brush.
  // They are in line if the brush is 255 wide. The seat is painted later and covers the tube's
  // lower end.
  Rect tube{72, 18, 111, 432}, seat = Rect{0, brush.height - brush.width, brush.width, brush.width}.grown(-6, -6);
  brush.box(tube, 30, Paint(darker(look.color, 0.8)));
  brush.rim(tube, 30, 12, metal(tube, kBrass));
  brush.fill(Path::ellipse(seat), metal(seat, kBrass));
  brush.fill(Path::ellipse(seat.grown(-14, -14)), Paint(darker(look.color, 0.7)));
}

void fill(Brush& brush, const Look& look) {
  brush.box(brush.area(), look.number("radius", 14), upright(brush.area(), lighter(look.color, 0.35), look.color));
}

const Feature feature{Kind{"bingo_header", &header},  Kind{"bingo_tile", &tile},     Kind{"bingo_footer", &footer},
                      Kind{"bingo_card", &smallCard}, Kind{"bingo_daub", &daub},     Kind{"bingo_ball", &ball},
                      Kind{"bingo_number", &number},  Kind{"bingo_solo", &soloCard}, Kind{"bingo_rosette", &rosette},
                      Kind{"bingo_meter", &meter},    Kind{"bingo_fill", &fill}};

}  // namespace bingoPieces_cpp
}  // namespace standin::bingo
