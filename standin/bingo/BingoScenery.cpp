/*
 * Paints the large backgrounds of the bingo halls and the solo game, and the bands, panels, ropes
 * and tables that are laid over them. The stage and the castle first paint their scenery and then
 * call platesOf, which puts dark plates where the lobby or the game shows its contents. Many
 * places are fixed coordinates on a canvas of about 2880 by 2160, so they have to be changed
 * together with the layout that lies on them. The other functions fit themselves mostly to the
 * brush. Nothing is remembered between two pictures.
 */
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Scenes.h"
#include "standin/art/Symbols.h"

// The backgrounds of the halls and of the solo game, and the panels that lie on them.
namespace standin::bingo {
namespace bingoScenery_cpp {

using namespace theme;
using props::around;
using props::polygon;

constexpr uint32_t kStone = 0x6B6470, kParchment = 0xF3E2B8;

void plate(Brush& brush, const Rect& rect, double radius, uint32_t color, double alpha = 1) {
  // The alpha applies to the filling alone; the brass rim stays opaque.
  brush.box(rect, radius, upright(rect, darker(color, 0.35), darker(color, 0.7), alpha, alpha));
  brush.rim(rect, radius, 7, metal(rect, kBrass));
}

// Draws the plates behind the lobby's header and columns, or behind the game's balls and winners.
void platesOf(Brush& brush, const Look& look) {
  // Any other value, or none, gives the plates of the game.
  if (look.option("for") == "lobby") {
    for (Rect rect :
         {Rect{270, 55, 2490, 180}, Rect{150, 330, 720, 1380}, Rect{980, 330, 920, 1380}, Rect{2010, 330, 720, 1380}}) {
      brush.shadow(rect, 44, 24, 0.5);
      plate(brush, rect, 44, look.color, 0.92);
    }
    props::dais(brush, around({510, 1500}, 270, 42), 26, look.color);
    return;
  }
  // A thin veil over the whole scenery comes first, so that the plates and what lies on them stand
  // out.
  brush.fill(Path(brush.area()), Paint(kNight, 0.35));
  plate(brush, {45, 250, 380, 1380}, 190, look.color, 0.85);
  plate(brush, {2420, 55, 450, 2070}, 30, look.color, 0.85);
}

void stage(Brush& brush, const Look& look) {
  drawScene(brush, "curtain", brush.area(), look.color, 3);
  for (double x : {200., 1440., 2680.}) brush.light({x, 0}, 900, 0xFFE2A8, 0.3);
  platesOf(brush, look);
}

void banner(Brush& brush, double x, uint32_t color) {
  // The sides hang down to 620 but the middle only to 540, which cuts the notch into the cloth.
  brush.fill(polygon({{x - 60, 0}, {x + 60, 0}, {x + 60, 620}, {x, 540}, {x - 60, 620}}),
             props::rounded({x - 60, 0, 120, 620}, color));
}

void castle(Brush& brush, const Look& look) {
  constexpr double kWidthStone = 300, kHeightStone = 144;
  brush.fill(Path(brush.area()), Paint(darker(kStone, 0.7)));
  for (int irow = 0; irow * kHeightStone < brush.height; ++irow) {
    // Every second row begins 150 further left, half a stone, so the joints don't lie above each
    // other. Each stone is 12 smaller than its place, and the dark ground shows through as mortar.
    for (double x = -(irow % 2) * kWidthStone / 2; x < brush.width; x += kWidthStone) {
      Rect stone{x + 6, irow * kHeightStone + 6, kWidthStone - 12, kHeightStone - 12};
      // The shade comes from a hash of the place, not from chance, so the wall looks the same each
      // time it is drawn. It darkens a stone by 0 to 0.29.
      uint32_t color = darker(kStone, hashOf(text(irow, x)) % 30 / 100.);
      brush.box(stone, 16, upright(stone, lighter(color, 0.08), darker(color, 0.2)));
    }
  }
  for (double x : {75., 925., 1955., 2805.}) {
    banner(brush, x, x < 500 || x > 2500 ? kRed : kBlue);
    brush.light({x, 900}, 520, 0xFFB04A, 0.45);
    brush.fill(polygon({{x - 26, 940}, {x + 26, 940}, {x + 10, 1130}, {x - 10, 1130}}),
               props::rounded({x - 26, 0, 52, 1}, kBrown));
    drawSymbol(brush, "🔥", around({x, 880}, 62, 75));
  }
  platesOf(brush, look);
  if (look.option("for") == "lobby") return;
  // The scroll lies on the upper end of the right plate from platesOf, which spans 2420 to 2870,
  // so it has to be drawn after that.
  Rect scroll{2440, 85, 410, 100};
  brush.box(scroll, 18, upright(scroll, kParchment, darker(kParchment, 0.15)));
}

void lights(Brush& brush, const Look& look) {
  brush.fill(Path(brush.area()), upright(brush.area(), darker(look.color, 0.25), darker(look.color, 0.75)));
  props::rays(brush, {1440, 760}, 2400, lighter(look.color, 0.4), 0.14, 20);
  brush.light({1440, 760}, 1300, lighter(look.color, 0.3), 0.35);
  for (int i = 0; i < 46; ++i) {
    // One hash gives all three values. The remainder by 2880 is x, the quotient supplies y, so the
    // two don't move together, and the size is 12 to 28.
    uint32_t hash = hashOf(text("star", i * 7919));
    props::sparkle(brush, {double(hash % 2880), double(hash / 2880 % 2160)}, 12 + hash % 17);
  }
}

// A horizontal band. With `edge=top` or `edge=bottom` it has lamps along that edge.
void band(Brush& brush, const Look& look) {
  brush.fill(Path(brush.area()), upright(brush.area(), darker(look.color, 0.4), darker(look.color, 0.75)));
  // Without an edge the lip is at the top.
  Rect lip{0, look.option("edge") == "bottom" ? brush.height - 30 : 0, brush.width, 30};
  brush.fill(Path(lip), metal(lip, kBrass));
  // Lamps begin half a step in. A band 900 wide has them at 45, 135 and so on up to 855, so two
  // such bands side by side keep the distance of 90.
  for (double x = 45; x < brush.width; x += 90) props::bulb(brush, {x, lip.center().y}, 10);
}

// A panel. With `head=` it has a band for a title, of this height.
void panel(Brush& brush, const Look& look) {
  double radius = look.number("radius", 50), head = look.number("head", 0);
  Rect all = brush.area().grown(-2, -2);
  brush.box(all, radius, upright(all, darker(look.color, 0.15), darker(look.color, 0.6)));
  // A head of 0, the default, means a panel without a title.
  if (head) {
    Rect rect = Rect{0, 0, brush.width, head}.grown(-30, -8).moved(0, 24);
    brush.box(rect, radius * 0.6, Paint(darker(look.color, 0.8), 0.6));
  }
  brush.rim(all, radius, look.number("rim", 14), metal(all, kBrass));
}

void beam(Brush& brush, const Look&) {
  double w = brush.width, h = brush.height;
  // The beam widens from 8 % of the width at the top to all of it at the bottom, where it fades to
  // nothing.
  brush.fill(polygon({{w * 0.46, 0}, {w * 0.54, 0}, {w, h}, {0, h}}),
             upright(brush.area(), 0xFFF6D8, 0xFFE2A8, 0.55, 0));
}

void rope(Brush& brush, const Look&) {
  double w = brush.width, h = brush.height;
  Path path;
  path.moveTo({22, 50}).curveTo({w / 2, h * 0.8}, {w - 22, 50});
  // The rope is drawn before the posts, which then cover its ends.
  brush.canvas.stroke(path, 18, Paint(kRed));
  for (double x : {22., w - 22}) {
    Rect post{x - 9, 30, 18, h - 36};
    brush.box(post, 6, props::rounded(post, kBrass));
    brush.fill(Path::ellipse(around({x, 24}, 20, 20)), metal(around({x, 24}, 20, 20), kBrass));
    brush.fill(Path::ellipse(around({x, h - 10}, 22, 10)), Paint(darker(kBrass, 0.2)));
  }
}

// A table, which lies between its two rows of seats.
void table(Brush& brush, const Look& look) {
  // The top has a fixed place, 118 to 202 from above, so the room left for the lower row of seats
  // depends on the brush's height.
  Rect top{6, 118, brush.width - 12, 84};
  uint32_t color = look.state == State::Over ? lighter(look.color, 0.25) : look.color;
  brush.box(brush.area(), 24, Paint(0xFFFFFF, look.state == State::Over ? 0.16 : 0.06));
  brush.box(top, 42, upright(top, color, darker(color, 0.4)));
  brush.rim(top, 42, 5, metal(top, kBrass));
  drawSymbol(brush, "🍰", around({brush.width - 190, top.center().y}, 36, 36));
}

const Feature feature{Kind{"bingo_stage", &stage}, Kind{"bingo_castle", &castle}, Kind{"bingo_lights", &lights},
                      Kind{"bingo_band", &band},   Kind{"bingo_panel", &panel},   Kind{"bingo_beam", &beam},
                      Kind{"bingo_rope", &rope},   Kind{"bingo_table", &table}};

}  // namespace bingoScenery_cpp
}  // namespace standin::bingo
