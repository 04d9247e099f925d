/*
 * Draws the still pictures of the football card game and writes its particle effects. The painters
 * get a brush and a look, and `feature` at the end binds them to the names under which they are
 * asked for. Some measure in fractions of the brush's size and so fit any size; others use fixed
 * coordinates and need a picture of the size they were written for. pictureOfCard() and effectOf()
 * are bound to path patterns instead: they read what they need from the file's name and return the
 * finished content of the file.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "platform/formats/Xml.h"
#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/brannock/Catalogue.h"
#include "standin/brannock/Emblems.h"
#include "standin/people/Portrait.h"
#include "standin/sports/Leagues.h"

// Cards, their signs and effects, and the controls.
namespace standin::football {
namespace cardArt_cpp {

using namespace theme;
using props::around;
using props::polygon;

// The front, the border and the back share this radius so that their corners coincide when they
// are laid over each other.
constexpr double kRadiusCard = 22;

// `lit` sets how strongly the panel is shaded. At 0 both ends of the gradient are the plain
// colour; at 1 the upper end is mixed with 30 percent white and the lower with 15 percent black.
// The rim is drawn unless the look sets it to 0.
void paintPanel(Brush& brush, const Look& look) {
  double radius = look.number("radius", 20), alpha = look.number("alpha", 1), lit = look.number("lit", 0);
  brush.box(brush.area(), radius,
            upright(brush.area(), mix(look.color, 0xFFFFFF, 0.3 * lit), mix(look.color, 0, 0.15 * lit), alpha, alpha));
  if (look.number("rim", 1)) brush.rim(brush.area(), radius, 3, Paint(0xFFFFFF, 0.22));
}

void paintRound(Brush& brush, const Look& look) {
  Rect disc = brush.area().grown(-0.08 * brush.width, -0.08 * brush.width);
  // Measures from the middle of the disc in units of its width, so the signs keep their
  // proportions at any size. The disc is a little smaller than the picture to leave room for the
  // outer half of its outline.
  auto at = [&](double x, double y) { return disc.center() + Point{x, y} * disc.width; };
  std::string sign = look.option("sign");
  brush.fill(Path::ellipse(disc), Paint(0x161C26));
  brush.canvas.stroke(Path::ellipse(disc), 0.04 * disc.width, Paint(kLime));
  Path path;
  if (sign == "menu") {
    for (double y : {-0.17, 0., 0.17}) path.moveTo(at(-0.23, y)).lineTo(at(0.23, y));
  }
  if (sign == "close")
    path.moveTo(at(-0.18, -0.18)).lineTo(at(0.18, 0.18)).moveTo(at(0.18, -0.18)).lineTo(at(-0.18, 0.18));
  // `way` mirrors the arrowhead: its tip is at 0.13 for "next" and at -0.13 for "previous". For
  // other signs it is 0, which counts as false and skips the drawing.
  if (double way = sign == "next" ? 1 : sign == "previous" ? -1 : 0)
    path.moveTo(at(-0.08 * way, -0.2)).lineTo(at(0.13 * way, 0)).lineTo(at(-0.08 * way, 0.2));
  // For "help" and "triangle" the path is still empty here, so only the disc is visible until the
  // lines below add to it.
  brush.canvas.stroke(path, 0.085 * disc.width, Paint(0xFFFFFF));
  if (sign == "help") brush.text("?", disc.grown(-0.22 * disc.width, -0.22 * disc.width), plainLetters());
  if (sign != "triangle") return;
  // The order is top, lower right, lower left, the same as that of the corners in paintDiagram(),
  // so the small sign matches the large diagram.
  for (auto [isign, x, y] : {std::tuple{0, 0., -0.18}, {1, 0.18, 0.13}, {2, -0.18, 0.13}}) {
    brush.fill(Path::ellipse(around(at(x, y), 0.14 * disc.width, 0.14 * disc.width)), Paint(kColorsOfSigns[isign]));
  }
}

void paintPointer(Brush& brush, const Look& look) {
  double w = brush.width, h = brush.height;
  brush.fill(
      look.option("points") == "down" ? polygon({{0, 0}, {w, 0}, {w / 2, h}}) : polygon({{0, 0}, {w, h / 2}, {0, h}}),
      Paint(look.color));
}

void paintFront(Brush& brush, const Look&) {
  brush.box(brush.area(), kRadiusCard, Paint(StaticSettings::CARD_FRONT_BORDER_COLOR));
  // 321 is also the width of the pictures from pictureOfCard(), so this field lines up with the
  // picture on the card. Only the vertical extent of the gradient's rectangle matters, hence its
  // width of 1.
  brush.box({12, 357, 321, 120}, 12, upright({0, 357, 1, 120}, 0xFFFFFF, 0xDDE2E9));
}

void paintBorder(Brush& brush, const Look& look) {
  brush.rim(brush.area(), kRadiusCard, 10, metal(brush.area(), look.color));
}

void paintBack(Brush& brush, const Look&) {
  Rect inner = brush.area().grown(-16, -16);
  brush.box(brush.area(), kRadiusCard, Paint(0xE9EDF2));
  // Shrinking by 16 and growing by 6 leaves an edge of 10, as wide as the rim that paintBorder()
  // draws.
  brush.box(inner.grown(6, 6), 16, upright(inner, 0x22408A, kNavy));
  for (double y = 50; y < inner.bottom(); y += 49) brush.box({inner.x, y, inner.width, 3}, 0, Paint(0xFFFFFF, 0.14));
  drawShield(brush, around(inner.center(), 115, 130));
}

void paintCost(Brush& brush, const Look& look) {
  brush.fill(Path::ellipse(brush.area()), Paint(look.color));
  brush.fill(Path::ellipse(brush.area().grown(-9, -9)), upright(brush.area(), 0x3FA2FF, 0x1160C4));
}

void paintBolt(Brush& brush, const Look& look) {
  auto at = [&](double x, double y) { return Point{x, y} * brush.width; };
  drawDisc(brush, brush.area(), look.color);
  brush.fill(polygon({at(0.58, 0.14), at(0.28, 0.55), at(0.47, 0.55), at(0.41, 0.86), at(0.72, 0.43), at(0.52, 0.43)}),
             Paint(0xFFF27A));
}

// `sign` indexes the colours without a check, so callers must pass a valid one. Two signs are
// emoji; the crosshair is drawn with strokes, and its lines run past the circle because the circle
// is inset further than they are.
void drawSign(Brush& brush, const Rect& where, Ksign sign) {
  Rect inner = where.grown(-0.16 * where.width, -0.16 * where.width);
  drawDisc(brush, where, kColorsOfSigns[int(sign)]);
  if (sign != Ksign::Crosshair) return brush.symbol(sign == Ksign::Fist ? "✊" : "🪶", inner, 0);
  Point middle = inner.center();
  Path cross = Path::ellipse(inner.grown(-0.16 * inner.width, -0.16 * inner.width));
  cross.moveTo({inner.x, middle.y})
      .lineTo({inner.right(), middle.y})
      .moveTo({middle.x, inner.y})
      .lineTo({middle.x, inner.bottom()});
  brush.canvas.stroke(cross, 0.07 * where.width, Paint(0xFFFFFF));
}

void paintSign(Brush& brush, const Look& look) {
  drawSign(brush, brush.area(), Ksign(look.number("sign", 0)));
}

void paintDiagram(Brush& brush, const Look&) {
  constexpr Point kCorners[] = {{650, 250}, {1040, 680}, {260, 680}};
  constexpr const char* kNames[] = {"RB · DL", "WR · DB", "QB · LB"};
  for (int i = 0; i < 3; ++i) {
    // The remainder closes the ring: corner 0 points to 1, 1 to 2 and 2 back to 0, so each sign
    // beats the next one.
    Point from = kCorners[i], way = kCorners[(i + 1) % 3] - from;
    // The arrow keeps 165 clear at both ends for the signs. From the first corner to the second
    // the way is (390, 430), about 580 long, so the arrow runs from 165 to about 415.
    double length = std::hypot(way.x, way.y), end = length - 165;
    brush.canvas.save();
    // The arrow is drawn along the x axis from the origin, so it must be turned first and moved to
    // its corner afterwards. The other order would swing the corner itself around the origin.
    // Restoring the canvas keeps the signs and names upright.
    brush.canvas.transform(Matrix::rotation(std::atan2(way.y, way.x)).then(Matrix::translation(from.x, from.y)));
    brush.fill(
        polygon({{165, -16}, {end - 80, -16}, {end - 80, -52}, {end, 0}, {end - 80, 52}, {end - 80, 16}, {165, 16}}),
        Paint(kLime));
    brush.canvas.restore();
    drawSign(brush, around(from, 135, 135), Ksign(i));
    brush.text(kNames[i], around(from + Point{0, i == 0 ? -195. : 195.}, 220, 36), plainLetters());
  }
  brush.text("beats", around({650, 520}, 120, 32), plainLetters(kLime));
}

void paintDie(Brush& brush, const Look& look) {
  // The number of pips is the last character of the look's name, which therefore has to be a digit
  // from 1 to 6.
  int pips = look.name.back() - '0';
  Rect face = brush.area().grown(-6, -6);
  brush.box(face, 30, upright(face, 0xFFFFFF, 0xCDD3DC));
  // Draws two pips opposite each other about the centre. For (0, 0) both fall on the same spot and
  // look like one. Five is thus the centre and both diagonals, and six is both diagonals and the
  // middle row.
  auto pair = [&](double x, double y) {
    for (double side : {-1, 1})
      brush.fill(Path::ellipse(around(face.center() + Point{x, y} * (side * 42), 16, 16)), Paint(kNavy));
  };
  if (pips % 2) pair(0, 0);
  if (pips >= 2) pair(1, -1);
  if (pips >= 4) pair(1, 1);
  if (pips == 6) pair(1, 0);
}

std::optional<std::string> pictureOfCard(std::string_view stPath) {
  constexpr const char* kSymbols[] = {"💥", "🔄", "🎲", "🎥", "📣", "📋", "🤝", "🔀"};
  // atoi() stops at the dot of ".png". A name that doesn't begin with a number gives 0, and since
  // ids start at 1 it is answered with no picture.
  int32_t id = std::atoi(std::string(stPath.substr(stPath.rfind('/') + 1)).c_str());
  if (!allCards().has(id)) return std::nullopt;
  const CardData& card = allCards()[id];
  const sports::Athlete* athlete = athleteOf(id);
  // Only players have an athlete. The power cards get a colour for their side instead.
  uint32_t color = athlete ? athlete->team->colors.colorPrimary : card.fOffense ? 0xD9622B : 0x2B64C8;
  Brush brush(321, 290, 1.25);
  brush.fill(Path(brush.area()),
             upright(brush.area(), mix(color, 0xFFFFFF, athlete ? 0.7 : 0.2), mix(color, athlete ? 0xFFFFFF : 0, 0.3)));
  props::rays(brush, {160, 170}, 300, 0xFFFFFF, 0.3);
  if (athlete) {
    // The seed is the athlete's id, so a player keeps the same face whenever his card is drawn.
    drawPortrait(brush, {10, 14, 321, 276},
                 {.seed = uint32_t(athlete->id),
                  .sex = Sitter::Sex::Man,
                  .stRole = "footballer",
                  .color = color,
                  .stNumber = text(athlete->jersey)});
  } else {
    // The three strengths of Boost are told apart by cost: 1 has the symbol from the list, 2 has
    // the flame, and 3 has the rocket or the wall depending on the side. kSymbols is indexed by
    // Kpower and must follow its order.
    brush.symbol(card.power == Kpower::Boost && card.cost > 1 ? (card.cost == 2  ? "🔥"
                                                                 : card.fOffense ? "🚀"
                                                                                 : "🧱")
                                                              : kSymbols[int(card.power)],
                 {66, 84, 190, 190});
  }
  return platform::writePng(brush.finish(), platform::PngSize::Quick);
}

// An effect of sparks, in the colour of a rarity or a side. Each further layer is slower and finer.
std::optional<std::string> effectOf(std::string_view stPath) {
  struct Tone {
    std::string_view word;
    uint32_t color;
    double force;
  };
  // The first word found in the name wins, so "uncommon" has to stand before "common", which it
  // contains.
  constexpr Tone kTones[] = {{"momentum", 0x59B4FF, 0.5}, {"uncommon", 0x59F08A, 0.9}, {"common", 0xDDE5F0, 0.6},
                             {"rare", 0xFFD04A, 1.2},     {"epic", 0xE47BFF, 1.6},     {"bigplay", 0xFFB13B, 1.6},
                             {"offense", kLime, 0.7},     {"", 0x6CC4FF, 0.7}};
  std::string_view name = stPath.substr(stPath.rfind('/'));
  const Tone& tone = *std::ranges::find_if(kTones, [&](const Tone& tone) { return name.find(tone.word) != name.npos; });
  // The layer is the digit right before ".pex". For a "rare" effect in layer 2 the speed is 1000 *
  // 1.2 / 2 = 600 with a spread of 200, the life is 0.64 seconds and the starting size is 98.
  double layer = std::clamp(name[name.size() - 5] - '0', 1, 5), speed = 1000 * tone.force / layer;
  platform::Xml effect("particles");
  effect.add("emission").set("most", int(14 * tone.force)).set("rate", 300).set("duration", 0.1).set("blend", "add");
  effect.add("area").set("x", 70 * tone.force).set("y", 100 * tone.force);
  effect.add("life").set("seconds", 0.4 + 0.12 * layer).set("spread", 0.15);
  effect.add("speed").set("value", speed).set("spread", speed / 3);
  effect.add("size").set("start", 130 - 16 * layer).set("startSpread", 25).set("end", 20);
  // Start and end get the same colour, so sparks keep their hue throughout. The channels are
  // scaled from 0..255 to 0..1.
  for (const char* element : {"color", "colorEnd"}) {
    effect.add(element)
        .set("red", (tone.color >> 16) / 255.)
        .set("green", (tone.color >> 8 & 255) / 255.)
        .set("blue", (tone.color & 255) / 255.);
  }
  return effect.write(2);
}

const Feature feature{
    Kind{"fb_panel", &paintPanel},
    Kind{"fb_round", &paintRound},
    Kind{"fb_pointer", &paintPointer},
    Kind{"fb_front", &paintFront},
    Kind{"fb_border", &paintBorder},
    Kind{"fb_back", &paintBack},
    Kind{"fb_cost", &paintCost},
    Kind{"fb_bolt", &paintBolt},
    Kind{"fb_sign", &paintSign},
    Kind{"fb_diagram", &paintDiagram},
    Kind{"fb_die", &paintDie},
    Kind{"fb_pack", [](Brush& brush, const Look&) { drawPack(brush); }},
    Content{"/i/qy/games/brannock_football/cards/*.png", &pictureOfCard},
    Content{"/i/assets/textures/*/games/brannock_football/shared/particles/*.pex", &effectOf},
};

}  // namespace cardArt_cpp
}  // namespace standin::football
