/*
 * Paints the parts of the roulette table as separate pictures, each by a function that the list at
 * the end ties to a name. The round parts first move the origin to the middle of their picture and
 * then build up from rings, discs and shapes repeated around it. Within a picture the order of
 * drawing matters, as later shapes hide the edges of earlier ones. Numbers, colours, radii and
 * fields come from the game's model, so a change there changes the pictures too.
 */
#include <cmath>
#include <numbers>

#include "games/roulette/model/Pocket.h"
#include "standin/Feature.h"
#include "standin/art/GamingTable.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

// The pictures of the wheel and the layout. They are painted from the same tables by which the client finds its
// pockets.
namespace standin {
namespace rouletteArt_cpp {

using namespace ::roulette;
using namespace theme;
using props::around;

constexpr uint32_t kCloth = 0x16603F, kMahogany = 0x6B2F1C;
constexpr double kTurn = 2 * std::numbers::pi;
const Lettering kPrinted{.font = "Arvo Bold", .alphaShadow = 0};

Path circle(double radius, Point center = {}) {
  return Path::ellipse(around(center, radius, radius));
}

// The shift stays in force for the rest of the picture, so it is called once and first. Afterwards
// coordinates count from the middle, and those of brush.area() no longer fit.
void fromMiddle(Brush& brush) {
  brush.canvas.transform(Matrix::translation(brush.width / 2, brush.height / 2));
}

// Calls the painter so many times, and turns each drawing further around the origin.
template <class Painter>
void allRound(Brush& brush, int count, const Painter& paint) {
  for (int i = 0; i < count; ++i) {
    // Each drawing starts again from the unturned canvas; without save and restore the angles
    // would add up.
    brush.canvas.save();
    brush.canvas.transform(Matrix::rotation(kTurn * i / count));
    paint(i);
    brush.canvas.restore();
  }
}

// A sector of a ring around the origin, which is at the top. A full ring has `count` of them.
Path sector(double from, double to, int count) {
  // Angles count from the right and y grows downwards, so minus a quarter turn is the top. The
  // outer arc runs one way and the inner one back, which lets close() join the sides. With a count
  // of 8, the sector reaches 22.5 degrees to each side.
  double up = -kTurn / 4, half = kTurn / count / 2;
  return Path().arc({}, to, up - half, up + half).arc({}, from, up + half, up - half).close();
}

void brassRing(Brush& brush, double radius, double width) {
  brush.canvas.stroke(circle(radius), width, metal(around({}, radius, radius), kBrass));
}

void cloth(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()),
             Paint::radial({1440, 1000}, 1900, {{0, lighter(kCloth, 0.08)}, {0.6, kCloth}, {1, darker(kCloth, 0.55)}}));
}

void bowl(Brush& brush, const Look&) {
  fromMiddle(brush);
  // A shadow 40 wider than the bowl. The bowl covers its inner part, so only the fading rim
  // remains visible.
  brush.fill(circle(kRadiusBowl + 40), Paint::radial({}, kRadiusBowl + 40, {{0.94, 0, 0.6}, {1, 0, 0}}));
  // Stops close together, such as 0.82 and 0.83, make an edge between two slopes of wood; those
  // further apart shade a surface.
  brush.fill(circle(kRadiusBowl), Paint::radial({}, kRadiusBowl,
                                                {{0.72, darker(kMahogany, 0.4)},
                                                 {0.82, lighter(kMahogany, 0.22)},
                                                 {0.83, 0xC99A62},
                                                 {0.9, 0x8A5A32},
                                                 {0.915, darker(kMahogany, 0.6)},
                                                 {0.95, lighter(kMahogany, 0.15)},
                                                 {1, darker(kMahogany, 0.35)}}));
  brassRing(brush, kRadiusTrack + 42, 8);
  brassRing(brush, kRadiusBowl - 4, 8);
  allRound(brush, 8, [&](int i) {
    // Even studs are tall and odd ones wide, both just outside the rotor's radius.
    double y = -kRadiusRotor - 42, dx = i % 2 ? 36 : 13, dy = i % 2 ? 13 : 30;
    Path diamond = props::polygon({{-dx, y}, {0, y - dy}, {dx, y}, {0, y + dy}});
    brush.fill(diamond, metal(diamond.bounds(), kBrass));
  });
}

void rotor(Brush& brush, const Look&) {
  constexpr double kNumbersFrom = 495, kCone = 395;
  fromMiddle(brush);
  // Drawing i is turned by i places, so the numbers stand in the order of kWheel, with its first
  // entry at the top.
  allRound(brush, kNumbers, [&](int i) {
    brush.fill(sector(kNumbersFrom, kRadiusRotor - 4, kNumbers), colorOf(kWheel[i]));
    brush.fill(sector(kCone, kNumbersFrom, kNumbers), darker(colorOf(kWheel[i]), 0.3));
    double width = stNumber(kWheel[i]).size() == 1 ? 44 : 72;
    brush.text(stNumber(kWheel[i]), {-width / 2, -kRadiusRotor + 32, width, 54}, kPrinted);
  });
  // The lines need a round of their own: drawn together with the fields, each would be half
  // covered by the fill of the next one.
  allRound(brush, kNumbers, [&](int) { brush.canvas.stroke(sector(kCone, kRadiusRotor - 4, kNumbers), 4, kBrass); });
  brush.fill(circle(kCone), Paint::radial({}, kCone, {{0.2, 0xD9A866}, {0.8, 0x9A5F30}, {1, darker(kMahogany, 0.2)}}));
  allRound(brush, 8, [&](int) { brush.fill(Path(Rect{-2, -kCone, 4, kCone}), Paint(kMahogany, 0.5)); });
  for (double radius : {kRadiusRotor - 6, kNumbersFrom, kCone}) brassRing(brush, radius, 10);
  // Four arms reach from the middle to knobs at 250. The two discs drawn after them hide the place
  // where they cross.
  allRound(brush, 4, [&](int) {
    Rect arm{-15, -250, 30, 250};
    brush.box(arm, 12, props::rounded(arm, kBrass));
    brush.fill(circle(34, {0, -250}), Paint::radial({0, -250}, 34, {{0, 0xFFF3C8}, {1, darker(kBrass, 0.25)}}));
  });
  // The larger disc has to come first, or it would cover the smaller one.
  for (double radius : {105, 55}) {
    brush.fill(circle(radius), Paint::radial({}, radius, {{0, 0xFFF3C8}, {0.7, kBrass}, {1, darker(kBrass, 0.45)}}));
  }
}

void ball(Brush& brush, const Look&) {
  fromMiddle(brush);
  props::glow(brush, around({}, 40, 40), 0, 0.8);
  brush.fill(circle(27), Paint::radial({-5, -5}, 32, {{0, 0xFFFFFF}, {0.6, 0xF2EEE4}, {1, 0xA8A298}}));
}

// The pocket's type decides between a coloured number, a diamond and plain lettering; the outline
// at the end is common to all three.
void printField(Brush& brush, const Pocket& pocket) {
  const Rect& rect = pocket.rect;
  int32_t id = pocket.betLocation.rgServerID[0];
  Point middle = rect.center();
  if (pocket.type() == kStraightUp) {
    brush.box(rect.grown(-14, -14), 22, upright(rect, lighter(colorOf(id), 0.06), darker(colorOf(id), 0.15)));
    brush.text(stNumber(id), around(middle, 68, 44), kPrinted);
  } else if (pocket.type() == kRedBlack) {
    Path diamond = props::polygon(
        {middle + Point{-130, 0}, middle + Point{0, -60}, middle + Point{130, 0}, middle + Point{0, 60}});
    // The id picks the colour by way of a number: 0 takes the colour of 1, and 1 that of 2.
    brush.fill(diamond, colorOf(id + 1));
    brush.canvas.stroke(diamond, 4, kPrintOnFelt);
  } else {
    // Dozens and halves count their ids from 1: dozen 3 gives 25 to 36, and half 2 gives 19 to 36.
    // For odd and even, the id 0 stands for even.
    std::string st = pocket.type() == kDozen     ? text(12 * id - 11, " to ", 12 * id)
                     : pocket.type() == kLowHigh ? text(18 * id - 17, " to ", 18 * id)
                     : pocket.type() == kColumn  ? "2:1"
                     : id                        ? "ODD"
                                                 : "EVEN";
    brush.text(st, around(middle, rect.width / 2 - 30, 36), kPrinted);
  }
  brush.canvas.stroke(Path(rect), 6, kPrintOnFelt);
}

void layout(Brush& brush, const Look&) {
  // Moves the middle of the layout to the middle of the picture, so the pockets can be drawn at
  // their own coordinates.
  Point shift = brush.area().center() - Pocket::kRcLayout.center();
  brush.canvas.transform(Matrix::translation(shift.x, shift.y));
  for (const Pocket& pocket : Pocket::all()) {
    if (pocket.fField()) printField(brush, pocket);
  }
}

// Built from the bottom up: shadow, foot, stem, head. The head spans y from 4 to 72 and so hides
// the top of the stem at 45.
void marker(Brush& brush, const Look&) {
  double x = brush.width / 2;
  props::glow(brush, around({x, 150}, 62, 28), 0, 0.7);
  props::dais(brush, around({x, 132}, 50, 20), 14, kBrass);
  Rect stem{x - 20, 45, 40, 92};
  brush.box(stem, 14, props::rounded(stem, kBrass));
  brush.fill(circle(34, {x, 38}), Paint::radial({x - 10, 26}, 50, {{0, 0xFFFFFF}, {0.5, 0xBDE8F5}, {1, 0x4A8CB0}}));
}

void clockFace(Brush& brush, const Look&) {
  fromMiddle(brush);
  brush.fill(circle(144), Paint::radial({}, 144, {{0, kPlum}, {1, kNight}}));
  brassRing(brush, 144, 10);
}

void ripple(Brush& brush, const Look&) {
  // The inset of 12 leaves room for the wide stroke, which reaches 10 beyond its path; with less,
  // the picture's edge would cut it off.
  Path ring = Path::ellipse(brush.area().grown(-12, -12));
  brush.canvas.stroke(ring, 20, Paint(0xFFE9A0, 0.3));
  brush.canvas.stroke(ring, 7, 0xFFF6D8);
}

void litPocket(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-6, -6);
  // The fill is mostly transparent, so what lies under the picture can still be read.
  brush.box(all, 16, Paint(0xFFE9A0, 0.25));
  brush.rim(all, 16, 7, 0xFFF6D8);
}

const Feature feature{
    Kind{"roulette_cloth", &cloth},     Kind{"roulette_bowl", &bowl},     Kind{"roulette_rotor", &rotor},
    Kind{"roulette_ball", &ball},       Kind{"roulette_layout", &layout}, Kind{"roulette_marker", &marker},
    Kind{"roulette_clock", &clockFace}, Kind{"roulette_ripple", &ripple}, Kind{"roulette_lit", &litPocket}};

}  // namespace rouletteArt_cpp
}  // namespace standin
