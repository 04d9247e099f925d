// What only shops are made of.
#include <cmath>
#include <cstdlib>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/people/Item.h"

namespace standin {
namespace shopsArt_cpp {

using namespace theme;

void priceTag(Brush& brush, const Look&) {
  brush.box(brush.area(), brush.height / 2, Paint(kNight, 0.85));
  brush.rim(brush.area(), brush.height / 2, 4, metal(brush.area(), kBrass));
}

void tint(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint(kNight, 0.45));
}

constexpr double kFloor = 0.762;

Paint wallAndFloor(double height) {
  return Paint::linear({0, 0}, {0, height},
                       {{0, darker(kWine, 0.55), 1},
                        {kFloor - 0.002, lighter(kWine, 0.12), 1},
                        {kFloor, darker(kBrown, 0.5), 1},
                        {1, darker(kBrown, 0.1), 1}});
}

// A slice of wall and floor. The outer ones are round at their outer corners.
void boutique(Brush& brush, const Look& look) {
  Rect all = brush.area();
  if (!look.has("l")) all.x -= 40, all.width += 40;
  if (!look.has("r")) all.width += 40;
  brush.box(all, 24, wallAndFloor(all.height));
}

// What hangs on a rail, from the front. A path is told below the folder of all clothes.
void hang(Brush& brush, std::string_view stPath, Point hook, double scale) {
  std::optional<people::Item> item = people::Item::at(text("i/zv/avatars/attire/", stPath));
  bool fMale = item->garment.fMale;
  people::Sketch sketch = people::figure({*item}, fMale, avatar::restPose(fMale), 0, false);
  Rect bounds = sketch.bounds();
  Point top = hook + Point{0, 34};
  brush.canvas.stroke(
      Path().moveTo(hook).lineTo(top).moveTo(top + Point{-46, 30}).lineTo(top).lineTo(top + Point{46, 30}), 6,
      Paint(lighter(kBrass, 0.2)));
  brush.canvas.save();
  brush.canvas.transform({scale, 0, 0, scale, hook.x - bounds.center().x * scale, top.y + 8 - bounds.y * scale});
  sketch.draw(brush.canvas, {});
  brush.canvas.restore();
}

// Where things are tried on: a mirror behind the podium, a rail with the season's best, shelves. The client puts the
// customer at x 385, and the price beside him.
void fittingRoom(Brush& brush, const Look&) {
  Rect all = brush.area();
  constexpr double kCustomer = 385, kFeet = 1426;
  double floor = all.height * kFloor;
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect({-40, 0, all.width + 40, all.height}, 24));
  brush.fill(Path(all), wallAndFloor(all.height));
  for (double x = 20; x < all.width; x += 88) brush.fill(Path({x, 0, 40, floor}), Paint(0xFFB9A0, 0.06));
  // Boards run towards the customer.
  for (int i = -14; i <= 24; ++i)
    brush.canvas.stroke(Path().moveTo({kCustomer + i * 74., floor}).lineTo({kCustomer + i * 130., all.height}), 3,
                        Paint(kNight, 0.3));
  Rect skirting{0, floor - 46, all.width, 46};
  brush.fill(Path(skirting), upright(skirting, 0x8E3A50, 0x4A1A30));
  brush.fill(Path({0, skirting.y - 6, all.width, 8}), metal({0, skirting.y - 6, 1, 8}, kBrass));

  // The mirror has lamps around it, as in a dressing room.
  constexpr double kHalf = 292, kTop = 56;
  auto arch = [&](double by) {
    Path path;
    path.moveTo({kCustomer - kHalf - by, floor - 20}).arc({kCustomer, kTop + kHalf}, kHalf + by, M_PI, 2 * M_PI);
    return path.lineTo({kCustomer + kHalf + by, floor - 20}).close();
  };
  props::glow(brush, props::around({kCustomer, 620}, 620, 820), 0xFFC58A, 0.5);
  brush.fill(arch(34), metal({kCustomer - kHalf, kTop, 2 * kHalf, floor}, kBrass));
  brush.fill(arch(0), Paint::linear({kCustomer - kHalf, kTop}, {kCustomer + kHalf, floor},
                                    {{0, 0xB98A9C, 1}, {0.45, 0x8A4A68, 1}, {1, 0x5A2440, 1}}));
  brush.canvas.save();
  brush.canvas.clip(arch(0));
  for (auto [x, width] : {std::pair{-250., 90.}, {-110., 34.}, {130., 60.}})
    brush.fill(props::polygon({{kCustomer + x, floor},
                               {kCustomer + x + width, floor},
                               {kCustomer + x + width + 330, 0},
                               {kCustomer + x + 330, 0}}),
               Paint(0xFFFFFF, 0.09));
  brush.canvas.restore();
  for (double y = kTop + kHalf + 92; y < floor - 60; y += 96)
    for (double side : {-1., 1.}) props::bulb(brush, {kCustomer + side * (kHalf + 17), y}, 15);
  for (double deg = -90; deg <= 90; deg += 18) {
    double rad = deg * M_PI / 180;
    props::bulb(brush, Point{kCustomer, kTop + kHalf} + Point{std::sin(rad), -std::cos(rad)} * (kHalf + 17), 15);
  }

  // Hats on a shelf, and what hangs below it.
  constexpr double kLeft = 800, kShelf = 214, kRail = 262;
  double right = all.width - 40;
  for (auto [stSymbol, x] : {std::pair{"🎩", 880.}, {"👜", 1040.}, {"👒", 1200.}, {"🎁", 1340.}})
    drawSymbol(brush, stSymbol, props::around({x, kShelf - 66}, 64, 64));
  Rect shelf{kLeft, kShelf, right - kLeft, 20};
  brush.shadow(shelf, 6, 26, 0.6);
  brush.box(shelf, 6, metal(shelf, kBrass));
  Rect rail{kLeft + 20, kRail, right - kLeft - 40, 12};
  brush.box(rail, 6, metal(rail, lighter(kBrass, 0.2)));
  double x = kLeft + 96;
  for (const char* stPath :
       {"outfit_003/mdress1", "outfit_006/fdress2", "outfit_001/mcoat4", "outfit_006/fdress1", "outfit_002/fdress3"}) {
    hang(brush, stPath, {x, kRail + 4}, 0.98);
    x += 112;
  }
  // Who bought much has left his bags for a moment.
  for (auto [stSymbol, at, side] : {std::tuple{"🛍️", Point{1240, 1440}, 230.}, {"👠", {1020, 1500}, 120.}}) {
    props::glow(brush, props::around(at + Point{0, side * 0.46}, side * 0.6, side * 0.1), kNight, 0.8);
    drawSymbol(brush, stSymbol, props::around(at, side / 2, side / 2));
  }

  Rect top = props::around({kCustomer, kFeet - 10}, 336, 66);
  props::glow(brush, top.moved(0, 70).grown(70, 30), kNight, 0.7);
  brush.fill(Path::ellipse(top.moved(0, 34)), metal(top.moved(0, 34), darker(kBrass, 0.2)));
  brush.fill(Path({top.x, top.center().y, top.width, 34}), metal({0, top.center().y, 1, 34}, darker(kBrass, 0.2)));
  brush.fill(Path::ellipse(top), upright(top, mix(kCream, kBrass, 0.45), kCream));
  // The lamps above are turned on the customer.
  for (double side : {-1., 1.}) {
    Point lamp{kCustomer + side * 250, -30};
    brush.fill(
        props::polygon({lamp - Point{20, 0}, lamp + Point{20, 0}, {kCustomer + 250, kFeet}, {kCustomer - 250, kFeet}}),
        Paint::radial(lamp, 1500, {{0, 0xFFF0CC, 0.3}, {1, 0xFFF0CC, 0}}));
  }
  brush.canvas.restore();
}

// People who wear what a kind of clothes is for, in a window as wide as its card. `ground` is the colour behind them,
// and `pair` the seed of who stands beside.
void showWindow(Brush& brush, const Look& look) {
  Rect all = brush.area();
  uint32_t ground = uint32_t(std::strtoul(look.option("ground", "#8A2344").c_str() + 1, nullptr, 16));
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(all, 24));
  brush.fill(Path(all), upright(all, darker(ground, 0.35), lighter(ground, 0.3)));
  props::rays(brush, {all.center().x, all.height * 0.7}, all.width, 0xFFF0CC, 0.14);
  brush.light({all.center().x, all.height * 0.5}, all.height * 0.8, 0xFFE6B8, 0.6);
  Sitter sitter = sitterOf(look);
  double aside = look.options.contains("pair") ? all.height * 0.34 : 0;
  if (aside > 0) {
    Sitter other = sitter;
    other.seed = uint32_t(look.number("pair", 0));
    other.sex = sitter.sex == Sitter::Sex::Man ? Sitter::Sex::Woman : Sitter::Sex::Man;
    drawPortrait(brush, {all.x + aside, all.height * 0.06, all.width, all.height * 0.94}, other);
  }
  drawPortrait(brush, {all.x - aside, all.height * 0.04, all.width, all.height * 0.96}, sitter);
  brush.canvas.restore();
  brush.rim(all, 24, 5, metal(all, kBrass));
}

void favorSign(Brush& brush, const Look& look) {
  brush.text("Party Favors", Rect{40, 30, look.width - 40, look.height - 30},
             {.top = 0xFFF6C9, .bottom = 0xEFAE3A, .edge = darker(kWine, 0.6), .widthEdge = 0.05});
}

// A cream card, for black letters.
void placard(Brush& brush, const Look& look) {
  Rect all = brush.area();
  double shade = look.state == State::Over ? 0.05 : look.state == State::Down ? 0.5 : 0.3;
  brush.box(all, 34, upright(all, kCream, mix(kCream, kBrass, shade)));
  brush.rim(all, 34, 8, metal(all, kBrass));
}

const Feature feature{
    Kind{"pricetag", &priceTag},     Kind{"tint", &tint},       Kind{"boutique", &boutique},
    Kind{"favorsign", &favorSign},   Kind{"placard", &placard}, Kind{"fittingroom", &fittingRoom},
    Kind{"showwindow", &showWindow},
};

}  // namespace shopsArt_cpp
}  // namespace standin
