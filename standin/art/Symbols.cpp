/*
 * Draws a symbol into a rectangle, choosing the drawing by the symbol's name. A name is looked up
 * first in a table of composed pictures, then among the signs made of lines, then among people,
 * and what is left goes to the brush as an emoji. The first match wins, so the order of these
 * lookups is part of the behaviour. The pictures mostly work in shares of the largest centred
 * square, which lets one drawing serve any size. They are painted from back to front, so swapping
 * two calls can hide a layer.
 */
#include "standin/art/Symbols.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "standin/art/Props.h"
#include "standin/people/Portrait.h"

namespace standin {

namespace symbols_cpp {

using namespace theme;

// A point on a circle, by its angle in turns.
Point onCircle(Point center, double radius, double turn) {
  // Turn 0 is straight above the centre and the angle grows clockwise: 0.25 gives {center.x +
  // radius, center.y}. That is why the sine belongs to x and the cosine is subtracted from y.
  return {center.x + radius * std::sin(turn * 2 * M_PI), center.y - radius * std::cos(turn * 2 * M_PI)};
}

// Walks around the circle in 2 * cpoint steps. Even steps lie on the outer radius and odd ones on
// `inner` times that radius. With five points, step 1 is at 1 / 2. / 5 = 0.1 turn, halfway between
// the tips at 0 and 0.2.
Path star(Point center, double radius, double inner = 0.46, int cpoint = 5) {
  Path path;
  for (int i = 0; i < 2 * cpoint; ++i) path.lineTo(onCircle(center, i % 2 ? radius * inner : radius, i / 2. / cpoint));
  return path.close();
}

// Stacks discs from the largest to the smallest, then the star and the gleam. The first disc is
// moved down by 3.5% of the side, so that a dark edge shows below the coin.
void coin(Brush& brush, const Rect& where, uint32_t) {
  Rect disc = squareIn(where).grown(-where.width * 0.02, -where.height * 0.02);
  double side = disc.width;
  Point center = disc.center();
  brush.fill(Path::ellipse(disc.moved(0, side * 0.035)), Paint(darker(kBrass, 0.62)));
  brush.fill(Path::ellipse(disc), metal(disc, 0xF0B429));
  Rect inside = disc.grown(-side * 0.1, -side * 0.1);
  brush.fill(Path::ellipse(inside), upright(inside, darker(0xE09A18, 0.28), 0xF6C343));
  brush.fill(Path::ellipse(inside.grown(-side * 0.022, -side * 0.022)), upright(inside, 0xFFD257, 0xE59A1B));
  // The same star, a little lower and darker, serves as the shadow of the next one and must come
  // before it.
  brush.fill(star({center.x, center.y + side * 0.025}, side * 0.285), Paint(darker(0xC97F12, 0.2), 0.75));
  brush.fill(star(center, side * 0.285), upright(inside, 0xFFF3C4, 0xFFD86B));
  Path gleam;
  // Angles of arcs start at the right, unlike those of onCircle, and pass the top at 1.5 pi. This
  // arc runs from about 194 to 256 degrees, which is the upper left.
  gleam.arc(center, side * 0.425, M_PI * 1.08, M_PI * 1.42);
  brush.canvas.stroke(gleam, side * 0.035, Paint(0xFFFFFF, 0.75));
}

// Builds the stone from flat faces between three levels: four points on top, four on the girdle
// and one tip. Neighbouring faces share these points, so moving one keeps the faces joined.
void gem(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  double side = box.width;
  auto at = [&](double x, double y) { return Point{box.x + x * side, box.y + y * side}; };
  Point top[] = {at(0.24, 0.14), at(0.41, 0.14), at(0.59, 0.14), at(0.76, 0.14)};
  Point girdle[] = {at(0.03, 0.40), at(0.3, 0.40), at(0.7, 0.40), at(0.97, 0.40)};
  Point tip = at(0.5, 0.92);
  auto facet = [&](std::initializer_list<Point> points, uint32_t from, uint32_t to) {
    Path path;
    for (Point point : points) path.lineTo(point);
    path.close();
    Rect bounds = path.bounds();
    // Each face is a little larger than its outline. Otherwise the light behind would shine through between two of
    // them.
    brush.canvas.stroke(path, side * 0.006, upright(bounds, from, to));
    // The fill follows the stroke, so the exact face lies on top of its own widened edge.
    brush.fill(path, upright(bounds, from, to));
  };
  // The dark outline is stroked before the faces, which then cover its inner half. Of its 5% of
  // the side, about 2.5% stays visible outside.
  Path outline;
  for (Point point : {top[0], top[3], girdle[3], tip, girdle[0]}) outline.lineTo(point);
  brush.canvas.stroke(outline.close(), side * 0.05, Paint(0x0B4F63));
  facet({top[0], girdle[0], girdle[1]}, 0x7BE7EE, 0x35BFD0);
  facet({top[0], top[1], girdle[1]}, 0xD9FFFB, 0x8CF0F0);
  facet({top[1], top[2], girdle[2], girdle[1]}, 0xB5FBF6, 0x5EDDE6);
  facet({top[2], top[3], girdle[2]}, 0x7BE7EE, 0x3BC3D3);
  facet({top[3], girdle[3], girdle[2]}, 0x35B5CB, 0x1E93AE);
  facet({girdle[0], girdle[1], tip}, 0x2FB6CC, 0x11718F);
  facet({girdle[1], girdle[2], tip}, 0x74E6EC, 0x1C9AB4);
  facet({girdle[2], girdle[3], tip}, 0x1F93AE, 0x0A5672);
  brush.fill(star(at(0.33, 0.25), side * 0.1, 0.22, 4), Paint(0xFFFFFF, 0.95));
}

// Draws the stem first, so that the leaves cover its upper end. The centre is 4% above the middle,
// which leaves room for the stem.
void clover(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  double side = box.width;
  Point center{box.center().x, box.center().y - side * 0.04};
  Path stem;
  stem.moveTo(center).curveTo({center.x + side * 0.02, center.y + side * 0.3},
                              {center.x + side * 0.14, center.y + side * 0.47});
  brush.canvas.stroke(stem, side * 0.085, Paint(0x0B4A2A));
  brush.canvas.stroke(stem, side * 0.045, Paint(0x2FA45C));
  // The outlines of all four leaves come in the first pass and the fills in the second. In a
  // single pass, the outline of a later leaf would cross the leaf before it.
  for (int pass = 0; pass < 2; ++pass) {
    for (int i = 0; i < 4; ++i) {
      // The offset of an eighth puts the leaves on the diagonals: 0.125, 0.375, 0.625 and 0.875
      // turns.
      double turn = i / 4. + 0.125;
      Point tip = onCircle(center, side * 0.34, turn);
      Path leaf;
      leaf.moveTo(center);
      leaf.curveTo(onCircle(center, side * 0.3, turn - 0.17), onCircle(center, side * 0.56, turn - 0.09), tip);
      leaf.curveTo(onCircle(center, side * 0.56, turn + 0.09), onCircle(center, side * 0.3, turn + 0.17), center);
      if (pass == 0) {
        brush.canvas.stroke(leaf, side * 0.05, Paint(0x0B4A2A));
      } else {
        // The gradient starts at the clover's centre and not at the leaf's, so the four leaves
        // darken together towards the middle.
        brush.fill(leaf, Paint::radial(center, side * 0.48, {{0, 0x1C7F45}, {0.55, 0x35B868}, {1, 0x8BE58A}}));
      }
    }
  }
}

// A star with five points reaches up by its whole radius, but down by only about 0.81 of it.
// Moving the centre down by 3% evens this out: with a side of 100, the star goes from 9 to about
// 89.
void starSign(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  Point center{box.center().x, box.center().y + box.height * 0.03};
  brush.canvas.stroke(star(center, box.width * 0.44), box.width * 0.1, Paint(darker(kBrass, 0.55)));
  brush.canvas.stroke(star(center, box.width * 0.44), box.width * 0.05, upright(box, 0xFFE27A, 0xE3951A));
  brush.fill(star(center, box.width * 0.44), upright(box, 0xFFF0A8, 0xF3AE23));
}

// Only strokes the star and never fills it, so the background shows inside. The wider translucent
// stroke below sets it off from that background.
void starOpen(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  Point center{box.center().x, box.center().y + box.height * 0.03};
  brush.canvas.stroke(star(center, box.width * 0.42), box.width * 0.12, Paint(kNight, 0.5));
  brush.canvas.stroke(star(center, box.width * 0.42), box.width * 0.06, upright(box, 0xFFE9BD, kBrass));
}

// The outline starts and ends at the lower tip, and its right half mirrors the left one around x =
// 0.5. A control point that is changed on one side needs its counterpart changed too.
void heart(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  double side = box.width;
  auto at = [&](double x, double y) { return Point{box.x + x * side, box.y + y * side}; };
  Path path;
  path.moveTo(at(0.5, 0.9)).curveTo(at(0.1, 0.6), at(0.04, 0.42), at(0.08, 0.29));
  path.curveTo(at(0.14, 0.08), at(0.4, 0.06), at(0.5, 0.27));
  path.curveTo(at(0.6, 0.06), at(0.86, 0.08), at(0.92, 0.29)).curveTo(at(0.96, 0.42), at(0.9, 0.6), at(0.5, 0.9));
  brush.canvas.stroke(path.close(), side * 0.06, Paint(0x7A1029));
  brush.fill(path, Paint::radial(at(0.35, 0.28), side * 0.75, {{0, 0xFF8DA0}, {0.35, 0xF0375A}, {1, 0xB3123A}}));
}

// Draws the shackle first and the body over it, which hides the lower ends of the legs. Both
// states share the body, so only the shackle differs between them.
void padlock(Brush& brush, const Rect& where, bool fOpen) {
  Rect box = squareIn(where);
  double side = box.width;
  Point center = box.center();
  double lift = fOpen ? side * 0.1 : 0;
  Path shackle;
  // When open, the left leg starts at 8% of the side above the centre, while the body's top edge
  // is at 4%, so this end is free. The right leg still goes 6% below the centre, into the body.
  shackle.moveTo({center.x - side * 0.2, center.y + (fOpen ? -side * 0.08 : side * 0.06)});
  shackle.arc({center.x, center.y - side * 0.16 - lift}, side * 0.2, M_PI, 2 * M_PI);
  shackle.lineTo({center.x + side * 0.2, center.y + side * 0.06});
  brush.canvas.stroke(shackle, side * 0.16, Paint(0x3A3140));
  brush.canvas.stroke(shackle, side * 0.1, metal(box, kSilver));
  Rect body{center.x - side * 0.34, center.y - side * 0.04, side * 0.68, side * 0.5};
  brush.box(body.grown(side * 0.03, side * 0.03), side * 0.11, Paint(darker(kBrass, 0.6)));
  brush.box(body, side * 0.08, metal(body, 0xEBAE35));
  brush.fill(Path::ellipse({center.x - side * 0.065, center.y + side * 0.08, side * 0.13, side * 0.13}),
             Paint(darker(kBrass, 0.75)));
  brush.box({center.x - side * 0.03, center.y + side * 0.15, side * 0.06, side * 0.16}, side * 0.03,
            Paint(darker(kBrass, 0.75)));
}

// Two people, drawn as heads and shoulders. They can still be recognised where a face would be a smudge.
void friends(Brush& brush, const Rect& where, uint32_t) {
  Rect box = squareIn(where);
  double unit = box.width / 100;
  // The person at the back comes first and is smaller, at 0.88 of the size. The one in front then
  // overlaps it. Each tuple holds the position, the size and the colour.
  for (auto [x, y, size, color] : {std::tuple{66., 8., 0.88, uint32_t(0x35B5CB)}, {34., 16., 1., uint32_t(0xF6B02E)}}) {
    auto at = [&](double dx, double dy) {
      return Point{box.x + (x + dx * size) * unit, box.y + (y + dy * size) * unit};
    };
    Path shoulders;
    shoulders.moveTo(at(-31, 76)).curveTo(at(-31, 50), at(-20, 41), at(0, 41));
    shoulders.curveTo(at(20, 41), at(31, 50), at(31, 76)).close();
    Path head = Path::ellipse(props::around(at(0, 18), 18 * size * unit, 18 * size * unit));
    // Head and shoulders are both outlined before either is filled. The fills cover the strokes
    // between them, which leaves one outline around the whole person.
    for (const Path* path : {&shoulders, &head}) brush.canvas.stroke(*path, 11 * unit, Paint(kNight));
    for (const Path* path : {&shoulders, &head})
      brush.fill(*path, upright(path->bounds(), lighter(color, 0.45), darker(color, 0.08)));
  }
}

void bell(Brush& brush, const Rect& where, uint32_t) {
  brush.symbol("🔔", where, 0);
}

// Signs are lines on a square of 100 by 100, drawn with a round pen.
using Lines = std::vector<std::vector<Point>>;

// Returns null for a name that isn't a sign of lines. Names must match exactly, in capitals.
const Lines* linesOf(std::string_view stSymbol) {
  struct Sign {
    std::string_view name;
    Lines lines;
  };
  // The list is allocated once and never freed, so the pointers that are returned stay valid until
  // the program ends.
  static const auto& signs = *new std::vector<Sign>{
      {"CROSS", {{{22, 22}, {78, 78}}, {{78, 22}, {22, 78}}}},
      {"CHECK", {{{14, 54}, {40, 80}, {88, 22}}}},
      {"LEFT", {{{60, 16}, {26, 50}, {60, 84}}}},
      {"RIGHT", {{{40, 16}, {74, 50}, {40, 84}}}},
      {"UP", {{{16, 66}, {50, 32}, {84, 66}}}},
      {"DOWN", {{{16, 36}, {50, 70}, {84, 36}}}},
      {"PLUS", {{{50, 14}, {50, 86}}, {{14, 50}, {86, 50}}}},
      {"MINUS", {{{14, 50}, {86, 50}}}},
      {"MENU", {{{14, 24}, {86, 24}}, {{14, 50}, {86, 50}}, {{14, 76}, {86, 76}}}},
      {"PAUSE", {{{32, 18}, {32, 82}}, {{68, 18}, {68, 82}}}},
  };
  auto found = std::find_if(signs.begin(), signs.end(), [&](const Sign& sign) { return sign.name == stSymbol; });
  return found == signs.end() ? nullptr : &found->lines;
}

// Scales the lines from 100 by 100 units to the square. With a side of 200, a unit is 2 and the
// pen is 34 wide.
void sign(Brush& brush, const Lines& lines, const Rect& where, uint32_t color) {
  Rect box = squareIn(where);
  double unit = box.width / 100;
  // The first pass draws the shadows of all lines, 5 units lower, and the second the lines
  // themselves. Otherwise the shadow of the second stroke of a cross would fall on the first.
  for (int pass = 0; pass < 2; ++pass) {
    for (const std::vector<Point>& line : lines) {
      Path path;
      for (Point point : line) path.lineTo({box.x + point.x * unit, box.y + point.y * unit + (pass ? 0 : 5 * unit)});
      brush.canvas.stroke(path, 17 * unit, pass ? upright(box, color, darker(color, 0.08)) : Paint(kNight, 0.35));
    }
  }
}

// The stroke has the colour of the fill and widens the triangle by 7 units on each side, so its
// weight suits the thick lines of the other signs.
void play(Brush& brush, const Rect& where, uint32_t color) {
  Rect box = squareIn(where);
  double unit = box.width / 100;
  Path path;
  for (Point point : {Point{30, 20}, Point{80, 50}, Point{30, 80}}) {
    path.lineTo({box.x + point.x * unit, box.y + point.y * unit});
  }
  path.close();
  brush.canvas.stroke(path, 14 * unit, Paint(color));
  brush.fill(path, Paint(color));
}

void question(Brush& brush, const Rect& where, uint32_t color) {
  brush.text("?", where, {.font = kPlainFont, .top = color, .bottom = color, .alphaShadow = 0.3});
}

// The gradient's centre is 30% below the top rather than in the middle, which makes the dot look
// lit from above.
void dot(Brush& brush, const Rect& where, uint32_t color) {
  Rect box = squareIn(where).grown(-where.width * 0.1, -where.width * 0.1);
  brush.fill(Path::ellipse(box), Paint::radial({box.center().x, box.y + box.height * 0.3}, box.width * 0.7,
                                               {{0, lighter(color, 0.4)}, {1, darker(color, 0.1)}}));
}

// A portrait that is round at the bottom, since nothing is below it.
void bust(Brush& brush, const Rect& box, const Sitter& sitter) {
  brush.canvas.save();
  // The clip begins one height above the box and is twice as high. Its upper rounded corners are
  // thus outside the portrait, and only the lower ones cut it.
  brush.canvas.clip(Path::roundedRect({box.x, box.y - box.height, box.width, 2 * box.height}, box.width * 0.46));
  drawPortrait(brush, box, sitter);
  brush.canvas.restore();
}

// An entry of the table below. The flag is what the public fSign answers for this name, and it is
// set for those entries that use the colour they are given.
struct Drawn {
  std::string_view name;
  void (*draw)(Brush& brush, const Rect& where, uint32_t color);
  bool fSign = false;
};
// Lambdas without captures convert to plain function pointers, so the table can be a constant. An
// entry that needs more than the three arguments, such as the padlock's state, wraps its function
// in one.
constexpr Drawn kDrawn[] = {
    {"BINGO",
     [](Brush& brush, const Rect& where, uint32_t) {
       // Three balls of 60% of the side form a pyramid. With a side of 100, the upper one spans
       // -50 to 10 around the centre, and the lower two -10.2 to 49.8. These are drawn later and
       // overlap it.
       double side = std::min(where.width, where.height), size = side * 0.6;
       Point center = where.center();
       drawBall(brush, {center.x - size / 2, center.y - side / 2, size, size}, "B", kBlue);
       drawBall(brush, {center.x - side / 2, center.y - size * 0.17, size, size}, "7", kOrange);
       drawBall(brush, {center.x + side / 2 - size, center.y - size * 0.17, size, size}, "42", kRed);
     }},
    {"POKER",
     [](Brush& brush, const Rect& where, uint32_t) {
       drawHand(brush, where, {"spade_queen", "spade_king", "spade_1"});
     }},
    {"BLACKJACK",
     [](Brush& brush, const Rect& where, uint32_t) {
       drawHand(brush, where, {"heart_jack", "spade_1"});
     }},
    {"SOLITAIRE",
     [](Brush& brush, const Rect& where, uint32_t) {
       drawHand(brush, where, {"heart_3", "club_2", "diamond_1"});
     }},
    {"CARDS",
     [](Brush& brush, const Rect& where, uint32_t) {
       drawHand(brush, where, {"diamond_10", "club_queen", "heart_1"});
     }},
    {"ROULETTE", [](Brush& brush, const Rect& where, uint32_t) { props::rouletteWheel(brush, where); }},
    {"COIN", &coin},
    {"GEM", &gem},
    {"CLOVER", &clover},
    {"STAR", &starSign},
    {"STAR_OPEN", &starOpen},
    {"HEART", &heart},
    {"BELL", &bell},
    {"FRIENDS", &friends},
    {"LOCK", [](Brush& brush, const Rect& where, uint32_t) { padlock(brush, where, false); }},
    {"UNLOCKED", [](Brush& brush, const Rect& where, uint32_t) { padlock(brush, where, true); }},
    {"PLAY", &play, true},
    {"QUESTION", &question, true},
    {"DOT", &dot, true},
};

// Returns null for a name that isn't in the table. Otherwise the pointer refers to the constant
// table, so nobody has to free it.
const Drawn* drawnOf(std::string_view stSymbol) {
  auto found = std::find_if(std::begin(kDrawn), std::end(kDrawn), [&](auto& drawn) { return drawn.name == stSymbol; });
  return found == std::end(kDrawn) ? nullptr : found;
}

}  // namespace symbols_cpp

// A rectangle of 300 by 100 at {0, 0} gives a square of 100 at {100, 0}.
Rect squareIn(const Rect& where) {
  double side = std::min(where.width, where.height);
  return {where.center().x - side / 2, where.center().y - side / 2, side, side};
}

// Paints a dark rim, the coloured ball, a white disc and the text on it, each inside the last. For
// a `where` 100 wide, the rim starts at about 94 and the white disc ends up at about 54.
void drawBall(Brush& brush, const Rect& where, std::string_view stText, uint32_t color) {
  using namespace theme;
  Rect disc = where.grown(-where.width * 0.03, -where.width * 0.03);
  double side = disc.width;
  // The highlight is fixed before the disc shrinks, and both gradients use it. Ball and white disc
  // are therefore lit from the same point at the upper left.
  Point shine{disc.x + side * 0.36, disc.y + side * 0.28};
  brush.fill(Path::ellipse(disc), Paint(darker(color, 0.75)));
  disc = disc.grown(-side * 0.015, -side * 0.015);
  brush.fill(Path::ellipse(disc), Paint::radial(shine, side * 0.78,
                                                {{0, lighter(color, 0.75)},
                                                 {0.3, lighter(color, 0.1)},
                                                 {0.75, darker(color, 0.25)},
                                                 {1, darker(color, 0.6)}}));
  Rect paper = disc.grown(-side * 0.2, -side * 0.2);
  brush.fill(Path::ellipse(paper), Paint::radial(shine, side * 0.6, {{0, 0xFFFFFF}, {1, 0xDDD3CC}}));
  brush.text(stText, paper.grown(-side * 0.09, -side * 0.09),
             {.font = kHeavyFont, .top = kInk, .bottom = kInk, .alphaShadow = 0});
}

// Searches in the same order as drawSymbol, so the answer fits what would be drawn. Emojis and
// people are in neither list and give false.
bool fSign(std::string_view stSymbol) {
  using namespace symbols_cpp;
  const Drawn* drawn = drawnOf(stSymbol);
  return drawn ? drawn->fSign : linesOf(stSymbol) != nullptr;
}

// The colour reaches only the pictures of the table and the signs of lines, and `alphaShadow` only
// the emojis in the last step. A person is drawn in the centred square, whatever the shape of
// `where`.
void drawSymbol(Brush& brush, std::string_view stSymbol, const Rect& where, uint32_t color, double alphaShadow) {
  using namespace symbols_cpp;
  if (const Drawn* drawn = drawnOf(stSymbol)) return drawn->draw(brush, where, color);
  if (const Lines* lines = linesOf(stSymbol)) return sign(brush, *lines, where, color);
  if (std::optional<Sitter> sitter = sitterOf(stSymbol)) return bust(brush, squareIn(where), *sitter);
  brush.symbol(stSymbol, where, alphaShadow);
}

}  // namespace standin
