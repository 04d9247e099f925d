// The decorations that party themes bring into a suite.

#include <cmath>
#include <utility>

#include "standin/rooms/Furniture.h"
#include "standin/suites/Pieces.h"

namespace standin::pieces {

namespace decorations_cpp {

using namespace theme;

// The colour of a decoration: the theme's own alternates with two that go with all themes.
uint32_t festive(const Thing& thing, int index) {
  return index % 3 == 0 ? thing.color : index % 3 == 1 ? kCream : 0xF2C14E;
}

void garland(Easel& easel, const Thing& thing) {
  constexpr int kcswag = 3, kcflag = 9;
  constexpr double kSag = 150;
  Easel::Upright wall(easel, thing.foot.x, thing.foot.center().y, kGarland.cTo);
  double widthSwag = thing.foot.width / kcswag;
  auto at = [&](double along) { return Point{along * widthSwag, kSag * std::sin(std::fmod(along, 1) * M_PI)}; };
  for (int i = 0; i < kcswag * kcflag; ++i) {
    Point from = at(double(i) / kcflag), to = at((i + 0.999) / kcflag), tip = (from + to) * 0.5 + Point{0, 130};
    easel.brush.fill(props::polygon({from + Point{8, 0}, to - Point{8, 0}, tip}), festive(thing, i));
    easel.brush.canvas.stroke(lineOf(from, to), 6, kCream);
  }
}

void balloons(Easel& easel, const Thing& thing) {
  constexpr Point kBalloons[] = {{-10, -900}, {-95, -790}, {90, -800}, {0, -720}, {-80, -620}, {80, -630}};
  Brush& brush = easel.brush;
  easel.cylinder(thing.foot.center(), 36, 0, 44, kBrass, 24);
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, 44);
  for (Point at : kBalloons)
    brush.canvas.stroke(Path().moveTo({}).curveTo({at.x * 0.2, at.y * 0.6}, at), 3, Paint(kCream, 0.7));
  for (int i = 0; Point at : kBalloons) {
    uint32_t color = festive(thing, i++ % 2 ? 0 : i);
    brush.fill(
        Path::ellipse(props::around(at, 72, 88)),
        Paint::radial(at + Point{-24, -34}, 125, {{0, lighter(color, 0.75)}, {0.3, color}, {1, darker(color, 0.4)}}));
  }
}

void column(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  double height = kColumn.cTo;
  easel.box(foot, 0, 60, thing.color, 6);
  easel.cylinder(foot.center(), foot.width * 0.38, 60, height - 60, thing.color, foot.width * 0.32);
  {
    Easel::Upright plane(easel, foot.center().x, foot.center().y);
    for (double x : {-0.22, -0.08, 0.08, 0.22})
      easel.brush.canvas.stroke(lineOf({x * foot.width * 1.15, -70}, {x * foot.width, 90 - height}), 5,
                                Paint(kNight, 0.16));
  }
  easel.box(foot, height - 70, height, thing.color, 10);
}

void runner(Easel& easel, const Thing& thing) {
  for (auto [inset, color] : {std::pair{0., darker(thing.color, 0.3)}, {22., kBrass}, {36., thing.color}})
    easel.brush.fill(easel.flat(thing.foot.grown(-inset, 0)), color);
}

void mirrorBall(Easel& easel, const Thing& thing) {
  constexpr double kRadius = 120, kFacet = 30;
  Brush& brush = easel.brush;
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, kMirrorBall.cFrom + kRadius);
  props::glow(brush, props::around({}, 240, 240), thing.color, 0.6);
  brush.fill(
      Path(Rect{-3, kMirrorBall.cFrom + kRadius - kMirrorBall.cTo, 6, kMirrorBall.cTo - kMirrorBall.cFrom - kRadius}),
      kSilver);
  brush.canvas.save();
  brush.canvas.clip(Path::ellipse(props::around({}, kRadius, kRadius)));
  brush.fill(Path(props::around({}, kRadius, kRadius)), kInk);
  for (int i = 0; i < 64; ++i) {
    Rect facet{i % 8 * kFacet - kRadius, i / 8 * kFacet - kRadius, kFacet - 3, kFacet - 3};
    brush.fill(Path(facet), mix(0xFFFFFF, darker(thing.color, 0.3), noise(i) * 0.6 + (i % 8 + i / 8) / 36.));
  }
  brush.canvas.restore();
  props::sparkle(brush, {-60, -56}, 60);
}

// Draws a symbol as a thing that stands on the floor, or with a height `c` on a pedestal.
void standing(Easel& easel, const Thing& thing, std::string_view stSymbol, double size, double c = 0) {
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, c);
  easel.brush.symbol(stSymbol, {-size / 2, 20 - size, size, size}, 0);
}

void onPedestal(Easel& easel, const Thing& thing, std::string_view stSymbol) {
  constexpr double kHeight = 260;
  easel.cylinder(thing.foot.center(), 90, 0, 24, kBrass);
  easel.cylinder(thing.foot.center(), 72, 24, kHeight - 20, thing.color);
  easel.cylinder(thing.foot.center(), 96, kHeight - 20, kHeight, kCream);
  standing(easel, thing, stSymbol, 250, kHeight);
}

void fir(Easel& easel, const Thing& thing) {
  Brush& brush = easel.brush;
  easel.cylinder(thing.foot.center(), 60, 0, 110, kRed, 76);
  Easel::Upright plane(easel, thing.foot.center().x, thing.foot.center().y, 100);
  for (int tier = 0; tier < 5; ++tier) {
    double y = -150. * tier, reach = 250 - 42. * tier;
    Path boughs = Path()
                      .moveTo({0, y - 270})
                      .curveTo({reach * 0.4, y - 90}, {reach, y - 20})
                      .curveTo({0, y + 50}, {-reach, y - 20});
    boughs.curveTo({-reach * 0.4, y - 90}, {0, y - 270});
    brush.fill(boughs, upright(boughs.bounds(), 0x0F4A2A, 0x2E8B4F));
    for (int i = 0; i < 5 - tier / 2; ++i)
      props::bulb(brush, {reach * (1.5 * i / (4 - tier / 2) - 0.75), y - 25 - 40 * noise(i, tier)}, 13,
                  festive(thing, i + tier));
  }
  props::sparkle(brush, {0, -880}, 70, 0xFFE27A);
}

void amplifier(Easel& easel, const Thing& thing) {
  const Rect& foot = thing.foot;
  easel.box(foot.grown(30, 0), 0, 560, 0x24202A, 10);
  Easel::Upright front(easel, foot.center().x, foot.y);
  for (auto [y, radius] : {std::pair{-130., 92.}, {-335., 92.}, {-490., 40.}}) {
    Path cone = Path::ellipse(props::around({0, y}, radius, radius));
    easel.brush.fill(cone, Paint::radial({0, y}, radius, {{0.2, 0x6A6474}, {0.3, 0x0C0A10}, {1, 0x3A3542}}));
    easel.brush.canvas.stroke(cone, 6, thing.color);
  }
}

void keg(Easel& easel, const Thing& thing) {
  Point center = thing.foot.center();
  easel.cylinder(center, 86, 0, 140, thing.color, 104);
  easel.cylinder(center, 106, 130, 146, kSilver);
  easel.cylinder(center, 104, 146, 280, thing.color, 86);
  standing(easel, thing, "🍻", 190, 290);
}

void jukebox(Easel& easel, const Thing& thing) {
  Brush& brush = easel.brush;
  Easel::Upright front(easel, thing.foot.center().x, thing.foot.center().y);
  Rect body{-160, -520, 320, 530};
  props::glow(brush, body.grown(90, 70), thing.color, 0.4);
  for (auto [inset, color] : {std::pair{0., 0x5B3522u}, {18., thing.color}, {40., 0xFFE27Au}, {56., kInk}})
    brush.fill(furniture::arch({body.x + inset, body.y + inset, body.width - 2 * inset, body.height - inset}), color);
  brush.symbol("💿", {-70, -430, 140, 140}, 0);
  brush.box({-104, -280, 208, 50}, 6, kCream);
  for (double x = -80; x < 90; x += 30) brush.box({x, -205, 12, 190}, 6, kSilver);
}

void presents(Easel& easel, const Thing& thing) {
  standing(easel, thing, "🎁", 280);
}

}  // namespace decorations_cpp

constexpr PieceKind kGarland{"garland", &decorations_cpp::garland, 1480, 1780, 20, "furn", "wall"};
constexpr PieceKind kBalloons{"balloons", &decorations_cpp::balloons, 0, 1000, 130};
constexpr PieceKind kColumn{"column", &decorations_cpp::column, 0, 1300, 110};
constexpr PieceKind kRunner{"runner", &decorations_cpp::runner, 0, 0, 10};
constexpr PieceKind kMirrorBall{"mirror_ball", &decorations_cpp::mirrorBall, 1300, 1850, 140, "furn", "ceil"};
constexpr PieceKind kFir{"fir", &decorations_cpp::fir, 0, 940, 180};
constexpr PieceKind kPresents{"presents", &decorations_cpp::presents, 0, 280, 110};
constexpr PieceKind kAmplifier{"amplifier", &decorations_cpp::amplifier, 0, 560, 110};
constexpr PieceKind kKeg{"keg", &decorations_cpp::keg, 0, 460, 110};
constexpr PieceKind kJukebox{"jukebox", &decorations_cpp::jukebox, 0, 520, 170};
constexpr PieceKind kTrophy{
    "trophy", [](Easel& easel, const Thing& thing) { decorations_cpp::onPedestal(easel, thing, "🏆"); }, 0, 500, 110};
constexpr PieceKind kAmphora{
    "amphora", [](Easel& easel, const Thing& thing) { decorations_cpp::onPedestal(easel, thing, "🏺"); }, 0, 500,
    110};
constexpr PieceKind kCake{
    "cake", [](Easel& easel, const Thing& thing) { decorations_cpp::onPedestal(easel, thing, "🎂"); }, 0, 500, 110};

}  // namespace standin::pieces
