// The pictures of the slot machines' bonus games.
#include <cmath>

#include "base/Text.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/slots/Pieces.h"

namespace standin {
namespace bonusArt_cpp {

using namespace props;
using namespace theme;

constexpr uint32_t kSteel = 0x8A93A6;

Path disc(Point center, double radius) {
  return Path::ellipse(around(center, radius, radius));
}

void steelBox(Brush& brush, const Rect& rect, double radius, uint32_t color = kSteel) {
  brush.box(rect, radius, upright(rect, lighter(color, 0.35), darker(color, 0.4)));
  brush.rim(rect, radius, 10, Paint(darker(color, 0.7)));
  // Rivet centres lie 44 in from each edge, so a box must be wider and higher than 114 to keep
  // these discs of radius 13 apart.
  for (double x : {rect.x + 44, rect.right() - 44}) {
    for (double y : {rect.y + 44, rect.bottom() - 44})
      brush.fill(disc({x, y}, 13), metal(around({x, y}, 13, 13), kBrass));
  }
}

void background(Brush& brush, const GameArt& art, const Look& look) {
  Rect all = brush.area(), head{0, 0, all.width, 430}, foot{0, 1930, all.width, 230};
  art.drawGround(brush);
  brush.fill(Path(all), Paint(kNight, 0.3));
  if (fMatches("*sushi*", look.name)) {
    for (double y : {830, 1470}) {
      Rect belt{0, y - 120, all.width, 330};
      // The silver is laid first and reaches 22 beyond the belt above and below, so two rails stay
      // visible once the belt covers its middle.
      brush.fill(Path(belt.grown(0, 22)), metal(belt, kSilver));
      brush.fill(Path(belt), upright(belt, 0x34303A, 0x1C1A20));
      for (double x = 0; x < all.width; x += 120) brush.fill(Path({x, belt.y, 6, belt.height}), Paint(0, 0.5));
    }
  } else if (fMatches("*treasure*", look.name)) {
    Rect board{170, 590, all.width - 340, 1340};
    brush.box(board, 50, Paint(darker(art.color, 0.7), 0.7));
    brush.rim(board, 50, 14, metal(board, kBrass));
  }
  for (Rect band : {head, foot}) {
    brush.fill(Path(band), Paint(darker(art.color, 0.78), 0.92));
    // The brass strip marks the side facing the middle of the picture: the head starts at 0 and
    // gets it at its bottom, 430, the foot at its top, 1930.
    Rect edge{0, band.y ? band.y : band.bottom(), all.width, 12};
    brush.fill(Path(edge), metal(edge, kBrass));
  }
  for (int side : {0, 1})
    leaning(brush, art.symbols[side], {side ? all.width - 260 : 260, 240}, 250, side ? 0.2 : -0.2);
}

void item(Brush& brush, const GameArt& art, const Look& look, bool fPicked) {
  Rect all = brush.area(), inner = all.grown(-14, -14);
  Point center = all.center();
  // Counts from 0, so a name ending in 3 gives 2. For a picked item the value is meaningless (51),
  // so use it only where `fPicked` is false. Sushi names must end in 1 to 5, as there are five
  // dishes.
  int index = look.name.back() - '1';
  if (fMatches("*fruit*", look.name)) {
    if (!fPicked) return drawSymbol(brush, art.symbols[index], all.grown(-40, -40));
    for (int i = 0; i < 14; ++i) {
      // The remainder applies to the whole product, which scatters the distances between 95 and
      // 151 without a random source. For i = 1 it is 95 + 37 = 132, and the radius below becomes
      // 62 - 132 / 3.6, about 25. Farther drops are smaller.
      double rad = i * 0.45, far = 95 + i * 37 % 60;
      brush.fill(disc(center + Point{std::cos(rad), std::sin(rad)} * far, 62 - far / 3.6),
                 Paint(i % 3 ? 0xF0433A : 0xFFA030));
    }
    // Comes last, to cover the inner parts of the near drops and join them into one splash.
    brush.fill(disc(center, 118), Paint(0xF0433A));
  } else if (fMatches("*sushi*", look.name)) {
    Rect plate{10, all.height * 0.42, all.width - 20, all.height * 0.52};
    brush.fill(Path::ellipse(plate), upright(plate, 0xFFFFFF, 0xC8CCD8));
    brush.canvas.stroke(Path::ellipse(plate.grown(-22, -16)), 12, Paint(fPicked ? kBrass : index % 2 ? kBlue : kRed));
    constexpr const char* kDishes[] = {"🍣", "🍙", "🍤", "🍥", "🍱"};
    if (!fPicked) drawSymbol(brush, kDishes[index], {all.width * 0.2, 10, all.width * 0.6, all.height * 0.72});
  } else if (fMatches("*davudede*", look.name)) {
    steelBox(brush, inner, 24);
    Rect door = inner.grown(-70, -66);
    brush.box(door, 16,
              fPicked ? upright(door, 0x08060A, 0x3A2A18) : upright(door, lighter(kBrass, 0.3), darker(kBrass, 0.3)));
    if (fPicked) glow(brush, door, 0xFFD76A, 0.8);
    if (!fPicked) drawSymbol(brush, "🔒", door.grown(0, -45));
  } else {
    brush.box(inner, 36, Paint(kCream));
    drawTile(brush, art, inner.grown(-28, -28), fPicked ? kYellow : art.color);
    // Both cases are vectors because the two branches of a conditional need one type, although
    // they hold different numbers of offsets.
    for (double dy : fPicked ? std::vector{-170., 170.} : std::vector{0.}) {
      double radius = fPicked ? 70 : 120;
      drawSymbol(brush, fPicked ? art.symbols[1] : art.symbols[0], around(center + Point{0, dy}, radius, radius));
    }
  }
}

void safe(Brush& brush, bool fOpened) {
  Rect all = brush.area();
  Point center = all.center();
  steelBox(brush, all, 70);
  // The next disc is 35 smaller, which leaves this one visible as a brass ring.
  brush.fill(disc(center, 590), metal(all, kBrass));
  brush.fill(disc(center, 555), fOpened ? Paint::radial(center, 555, {{0, 0xFFE08A}, {0.5, 0x8A5A18}, {1, 0x140A06}})
                                        : upright(all, lighter(kSteel, 0.1), darker(kSteel, 0.6)));
  // A closed safe gets only a red pointer, whose tip ends 440 above the centre. That is 15 beyond
  // the rim that `dial` draws, which is a separate picture.
  if (!fOpened)
    return brush.fill(polygon({center + Point{0, -440}, center + Point{-45, -530}, center + Point{45, -530}}),
                      Paint(kRed));
  rays(brush, center, 555, 0xFFF0C4, 0.6);
  leaning(brush, "GEM", center + Point{-270, 170}, 300, -0.3);
  leaning(brush, "👑", center + Point{270, 170}, 300, 0.3);
  leaning(brush, "💰", center, 560);
}

void dial(Brush& brush) {
  Rect all = brush.area();
  Point center = all.center();
  brush.fill(disc(center, 425), Paint(kSilver));
  brush.fill(disc(center, 408), Paint(0x1A1820));
  for (int i = 0; i < 40; ++i) {
    brush.canvas.save();
    // Marks are described around the origin, pointing up, so the rotation must precede the move to
    // the centre. Forty steps of 9 degrees make the full circle. Saving and restoring keeps each
    // mark's transform from affecting the next.
    brush.canvas.transform(Matrix::rotation(i * M_PI / 20).then(Matrix::translation(center.x, center.y)));
    // Every fifth mark is longer and ends at -336, just above its number's box, which starts at
    // -325.
    brush.fill(Path({-4, -398, 8, i % 5 ? 36. : 62.}), Paint(kCream));
    if (i % 5 == 0) brush.text(text(i), {-60, -325, 120, 76}, {.font = kPlainFont});
    brush.canvas.restore();
  }
  brush.fill(disc(center, 205), metal(around(center, 205, 205), kBrass));
  brush.box(around(center, 42, 180), 40, Paint(darker(kBrass, 0.55)));
}

void paintBonus(Brush& brush, const Look& look) {
  // The name must contain this folder, whose 13 characters are skipped. From
  // "slotmachines/abc/dial" the machine key is "abc" and the picture "dial". The views point into
  // `look.name` and copy nothing.
  std::string_view path = std::string_view(look.name).substr(look.name.find("slotmachines/") + 13);
  const GameArt& art = GameArt::of(slotmachine::ConfigSlotMachine::fromKey(path.substr(0, path.find('/'))).gameID);
  std::string_view name = path.substr(path.rfind('/') + 1);
  Rect all = brush.area();
  brush.tint = art.color;
  if (name == "background") return background(brush, art, look);
  // Any longer name that starts with "safe" means the opened one.
  if (name.starts_with("safe")) return safe(brush, name != "safe");
  if (name == "dial") return dial(brush);
  if (name == "bolt") return steelBox(brush, all, 40);
  if (name == "chute") return drawSymbol(brush, "🐚", all);
  if (name == "peg") return brush.fill(Path::ellipse(all), metal(all, kBrass));
  if (name == "ball") {
    return brush.fill(Path::ellipse(all), Paint::radial({30, 26}, 70, {{0, 0xFFFFFF}, {0.5, 0xF4DDE8}, {1, 0x9A86B0}}));
  }
  if (name == "bin") {
    brush.box(all.grown(-8, 0), 24, upright(all, darker(kBrown, 0.1), darker(kBrown, 0.7)));
    return brush.rim(all.grown(-8, 0), 24, 9, metal(all, kBrass));
  }
  // Every name not handled above ends up here, so a new kind of picture needs its branch before
  // this line.
  item(brush, art, look, name == "picked");
}

const Feature feature{Kind{"slotbonus", &paintBonus}};

}  // namespace bonusArt_cpp
}  // namespace standin
