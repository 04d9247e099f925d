#include "standin/suites/Pieces.h"

#include <cmath>
#include <tuple>
#include <utility>

#include "standin/art/Scenes.h"
#include "standin/rooms/Furniture.h"

namespace standin::pieces {

namespace pieces_cpp {

using namespace theme;

constexpr uint32_t kWalnut = 0x5B3522, kLinen = 0xF4EBDD, kLight = 0xFFD98A;
constexpr double kHeightSeat = 135;

Rect around(Point center, double radius) {
  return props::around(center, radius, radius);
}

// A lounger, seen from the side. Its back is where that of its sitter is.
void lounger(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  for (double a : {foot.x + 30, foot.right() - 30}) easel.cylinder({a, foot.y + 20}, 10, 0, 60, kBrass, 14);
  easel.box(foot, 50, kHeightSeat - 10, thing.color, 24);
  easel.box({thing.degFacing < 180 ? foot.x : foot.right() - 60, foot.y, 60, foot.height}, 100, 340,
            darker(thing.color, 0.1), 26);
}

void bed(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  easel.box({foot.x - 10, foot.bottom() - 50, foot.width + 20, 50}, 0, 440, kWalnut, 14);
  easel.box({foot.x + 30, foot.bottom() - 66, foot.width - 60, 24}, 150, 405, darker(thing.color, 0.15), 12);
  easel.box({foot.x, foot.y, foot.width, foot.height - 50}, 10, 70, kWalnut, 8);
  easel.box({foot.x + 8, foot.y + 8, foot.width - 16, foot.height - 70}, 60, kHeightSeat - 4, kLinen, 22);
  for (double a : {foot.x + 45, foot.center().x + 15})
    easel.box({a, foot.bottom() - 190, foot.width / 2 - 60, 110}, kHeightSeat - 14, 205, 0xFFFFFF, 34);
  easel.box({foot.x + 2, foot.y + 2, foot.width - 4, foot.height * 0.6}, 50, kHeightSeat + 2, thing.color, 22);
  easel.brush.fill(easel.flat({foot.x + 10, foot.y + 70, foot.width - 20, 90}, kHeightSeat + 2), Paint(kLinen, 0.5));
}

void table(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  for (double b : {foot.bottom() - 44, foot.y + 16}) {
    for (double a : {foot.x + 20, foot.right() - 48})
      easel.box({a, b, 28, 28}, 0, kHeightTable - 20, darker(thing.color, 0.2));
  }
  easel.box(foot, kHeightTable - 28, kHeightTable, thing.color, 8);
  easel.brush.fill(easel.flat({foot.x + 40, foot.y + 40, 100, 80}, kHeightTable + 6), kCream);
  easel.brush.fill(easel.flat({foot.x + 50, foot.y + 52, 100, 80}, kHeightTable + 12), kTeal);
  Easel::Upright top(easel, foot.center().x + 20, foot.center().y, kHeightTable);
  furniture::glass(easel.brush, {}, kPink);
}

void vase(Easel& easel, const Thing& thing) {
  Brush& brush = easel.brush;
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, kHeightTable);
  for (int i = 0; i < 7; ++i) {
    Point bloom{(i - 3) * 24., -195 + 11. * std::abs(i - 3) + 26 * (i % 2)};
    brush.canvas.stroke(Path().moveTo({0, -70}).curveTo({bloom.x / 4, -140}, bloom), 5, 0x2E7D45);
    brush.fill(Path::ellipse(around(bloom, 21)),
               Paint::radial(bloom, 21, {{0, lighter(thing.color, 0.6)}, {1, thing.color}}));
  }
  Path body = Path().moveTo({-20, 0}).curveTo({-56, -50}, {-14, -84}).lineTo({-22, -104}).lineTo({22, -104});
  body.lineTo({14, -84}).curveTo({56, -50}, {20, 0}).close();
  brush.fill(body, props::rounded(body.bounds(), 0xDCE8F2));
}

void lamp(Easel& easel, const Thing& thing) {
  Point center = thing.foot.center();
  easel.cylinder(center, 55, 0, 16, kBrass, 44);
  easel.cylinder(center, 8, 16, 520, kBrass);
  Easel::Upright plane(easel, center.x, center.y, 500);
  props::glow(easel.brush, around({0, -70}, 220), kLight, 0.5);
  Path shade =
      Path().moveTo({-100, 0}).lineTo({-60, -160}).lineTo({60, -160}).lineTo({100, 0}).curveTo({0, 30}, {-100, 0});
  easel.brush.fill(shade, upright(shade.bounds(), 0xFFF7E0, thing.color));
}

void rug(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  Brush& brush = easel.brush;
  brush.fill(easel.flat(foot.grown(6, 10)), Paint(kNight, 0.3));
  for (auto [inset, color] : {std::pair{0., darker(thing.color, 0.25)},
                              {34., lighter(thing.color, 0.6)},
                              {46., darker(thing.color, 0.1)},
                              {90., lighter(thing.color, 0.4)},
                              {98., thing.color}})
    brush.fill(easel.flat(foot.grown(-inset, -inset)), color);
  int cdiamond = int(foot.width / 330);
  for (int i = 0; i < cdiamond; ++i) {
    Point at = foot.center() + Point{(i - (cdiamond - 1) / 2.) * 270, 0};
    for (double radius : {120, 60}) {
      brush.fill(props::polygon({easel.at(at.x - radius, at.y), easel.at(at.x, at.y + radius * 1.3),
                                 easel.at(at.x + radius, at.y), easel.at(at.x, at.y - radius * 1.3)}),
                 Paint(lighter(thing.color, 0.7), 0.25));
    }
  }
}

void painting(Easel& easel, const Thing& thing) {
  Easel::Upright wall(easel, thing.foot.x, thing.foot.center().y, kPainting.cTo);
  Rect frame{0, 0, thing.foot.width, kPainting.cTo - kPainting.cFrom};
  easel.brush.box(frame.moved(0, 14).grown(6, 0), 10, Paint(kNight, 0.35));
  easel.brush.box(frame, 6, metal(frame, kBrass));
  drawScene(easel.brush, "meadow", frame.grown(-26, -26), thing.color, thing.color);
}

void chandelier(Easel& easel, const Thing& thing) {
  Brush& brush = easel.brush;
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, kChandelier.cFrom + 130);
  props::glow(brush, props::around({0, -40}, 340, 240), kLight, 0.45);
  brush.fill(Path(Rect{-5, kChandelier.cFrom + 130 - kChandelier.cTo, 10, kChandelier.cTo - kChandelier.cFrom - 80}),
             kBrass);
  for (auto [y, reach, clamp] : {std::tuple{-90., 120., 4}, {0., 240., 6}}) {
    for (int i = 0; i < clamp; ++i) {
      Point lamp{reach * (2. * i / (clamp - 1) - 1), y};
      brush.canvas.stroke(Path().moveTo({0, y + 20}).curveTo({lamp.x, y + 100}, lamp), 8, kBrass);
      brush.box({lamp.x - 8, y - 44, 16, 46}, 4, kCream);
      props::bulb(brush, {lamp.x, y - 56}, 13);
      props::sparkle(brush, {lamp.x * 0.85, y + 84}, 18);
    }
  }
}

void shelves(Easel& easel, const Thing& thing) {
  constexpr uint32_t kBooks[] = {kRed, kTeal, kCream, kYellow, kBlue, kWine, kGreen};
  const Rect& foot = thing.foot;
  easel.box(foot, 0, kShelves.cTo, thing.color, 6);
  Easel::Upright front(easel, foot.x, foot.y);
  for (int ishelf = 0; ishelf < 4; ++ishelf) {
    Rect shelf{24, -210. - 175 * ishelf, foot.width - 48, 150};
    easel.brush.fill(Path(shelf), darker(thing.color, 0.65));
    for (int ibook = 0; (ibook + 1) * 30 < shelf.width; ++ibook) {
      double height = 90 + 45 * noise(ibook, ishelf);
      Rect book{shelf.x + 4 + ibook * 30, shelf.bottom() - height, 26, height};
      if (noise(ishelf, ibook + 40) < 0.85)
        easel.brush.fill(Path(book), darker(kBooks[int(noise(ibook + 9, ishelf) * std::size(kBooks))], 0.2));
    }
  }
}

void bar(Easel& easel, const Thing& thing) {
  constexpr double kHeight = 290;
  constexpr uint32_t kBottles[] = {0x1F6B45, 0xB9713B, 0x8A2344, 0x7FB8D8};
  const Rect& foot = thing.foot;
  easel.box(foot.grown(-14, -14), 0, kHeight - 20, thing.color, 6);
  easel.box(foot, kHeight - 26, kHeight, kLinen, 8);
  {
    Easel::Upright front(easel, foot.x, foot.y + 14);
    for (double x = 50; x < foot.width - 40; x += 46)
      easel.brush.fill(Path(Rect{x, 44 - kHeight, 5, kHeight - 64}), Paint(kBrass, 0.55));
  }
  Easel::Upright top(easel, foot.x, foot.center().y, kHeight);
  for (int i = 0; i < 4; ++i) furniture::bottle(easel.brush, {70. + 52 * i, -8}, 120 + 30 * noise(i), kBottles[i]);
  for (double x : {70, 140}) furniture::glass(easel.brush, {foot.width - x, 8}, kYellow);
}

void fireplace(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  Brush& brush = easel.brush;
  easel.box(foot.grown(-24, 0), 0, 480, thing.color, 6);
  easel.box(foot.grown(0, 8), 470, 520, lighter(thing.color, 0.2), 8);
  Easel::Upright front(easel, foot.center().x, foot.y);
  Rect opening{-190, -380, 380, 366};
  brush.fill(furniture::arch(opening), upright(opening, 0x120808, 0x7A2A0E));
  brush.canvas.stroke(furniture::arch(opening), 12, kBrass);
  for (double y : {-50, -76}) brush.box({-130 - y / 3, y, 260 + y * 0.66, 34}, 17, darker(kWalnut, 0.3));
  for (double x : {-230, 230}) brush.box({x - 9, -640, 18, 100}, 4, kCream), props::bulb(brush, {x, -655}, 11);
}

Effect flames() {
  auto paint = [](Brush& brush) {
    Path flame = Path().moveTo({20, 0}).curveTo({26, 24}, {52, 46}, {20, 64}).curveTo({-12, 46}, {16, 26}, {20, 0});
    brush.fill(flame, Paint::linear({0, 0}, {0, 64}, {{0, 0xE2401D, 0.7}, {0.55, 0xFF9A2A}, {1, 0xFFE9A0}}));
  };
  return {"flames",
          {-20, -64, 40, 64},
          paint,
          1.3,
          {{.scaleX = 1, .scaleY = 0.8, .turn = -5},
           {.scaleX = 0.85, .scaleY = 1.1, .turn = 3},
           {.alpha = 0.8, .scaleY = 0.9, .turn = 6}},
          {{{-26, -18}, 0.8},
           {{26, -18}, 0.85, 0xFFFFFF, 0.6},
           {{-9, -17}, 1.15, 0xFFFFFF, 0.3},
           {{11, -16}, 1, 0xFFFFFF, 0.85}}};
}

void aquarium(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  Brush& brush = easel.brush;
  easel.box(foot, 0, 220, thing.color, 6);
  easel.box(foot.grown(-8, -8), 220, 580, 0x2AA5C8);
  easel.box(foot, 575, 610, thing.color, 6);
  Easel::Upright front(easel, foot.x, foot.y + 8);
  Rect water{14, -570, foot.width - 28, 346};
  brush.fill(Path(water), upright(water, 0x7FE3F0, 0x14699E));
  for (int i = 0; i < 12; ++i)
    furniture::frond(brush, {70 + (foot.width - 140) * noise(i / 3, 5), -240}, (i % 3 - 1) * 0.25, 130 + 110 * noise(i),
                     0x2FA35C);
  brush.fill(Path(Rect{water.x, -252, water.width, 28}), 0xE8D29A);
}

Effect fish() {
  auto paint = [](Brush& brush) {
    brush.fill(props::polygon({{0, 2}, {14, 10}, {0, 18}}), 0xE8E8E8);
    brush.fill(Path::ellipse({8, 0, 28, 20}), upright(brush.area(), 0xFFFFFF, 0xC8C8C8));
    brush.fill(Path::ellipse({27, 6, 4, 4}), kNight);
  };
  return {"fish",
          {-18, -10, 36, 20},
          paint,
          14,
          {{.x = -56},
           {.x = 56, .y = 6},
           {.scaleX = -1, .scaleY = 1, .x = 56},
           {.scaleX = -1, .scaleY = 1, .x = -56, .y = -6}},
          {{{-10, -160}, 0.9, 0xFF8A2A}, {{14, -132}, 1, 0xFFE04A, 0.4}, {{0, -106}, 0.75, 0xFF5A7A, 0.7}}};
}

}  // namespace pieces_cpp

constexpr PieceKind kSofa{"sofa", &furniture::sofa, 0, 330, 100, "chai", "seat"};
constexpr PieceKind kStool{"stool", &furniture::stool, 0, 135, 110, "chai", "seat"};
constexpr PieceKind kLounger{"lounger", &pieces_cpp::lounger, 0, 340, 100, "chai", "seat"};
constexpr PieceKind kBed{"bed", &pieces_cpp::bed, 0, 440, 100, "beds"};
constexpr PieceKind kTable{"table", &pieces_cpp::table, 0, kHeightTable, 100, "furn", "tabl"};
constexpr PieceKind kVase{"vase", &pieces_cpp::vase, kHeightTable, kHeightTable + 220, 70};
constexpr PieceKind kCocktails{"cocktails", &furniture::cocktailTable, 0, 260, 110};
constexpr PieceKind kLamp{"lamp", &pieces_cpp::lamp, 0, 660, 180};
constexpr PieceKind kPalm{"palm", &furniture::pottedPalm, 0, 440, 210};
constexpr PieceKind kRug{"rug", &pieces_cpp::rug, 0, 0, 20};
constexpr PieceKind kPainting{"painting", &pieces_cpp::painting, 820, 1240, 30, "furn", "wall"};
constexpr PieceKind kChandelier{"chandelier", &pieces_cpp::chandelier, 1290, 1850, 130, "furn", "ceil"};
constexpr PieceKind kShelves{"shelves", &pieces_cpp::shelves, 0, 770};
constexpr PieceKind kBar{"bar", &pieces_cpp::bar, 0, 380};
constexpr PieceKind kFireplace{"fireplace", &pieces_cpp::fireplace, 0, 640, 100, "furn", "flor", &pieces_cpp::flames};
constexpr PieceKind kAquarium{"aquarium", &pieces_cpp::aquarium, 0, 610, 100, "furn", "flor", &pieces_cpp::fish};

}  // namespace standin::pieces
