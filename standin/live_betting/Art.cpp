// The pictures of live betting that aren't of a common kind.

#include <array>

#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

namespace standin::live {

namespace art_cpp {

using props::polygon;

constexpr uint32_t kWhite = 0xFFFFFF, kBlue = 0x006699;

// The top bar, with space for the tabs, and the scoreboard's background below it.
void paintHeader(Brush& brush, const Look& look) {
  // The two parts meet at 190. The bright stripe from 186 to 192 is painted after both and hides
  // the seam.
  const Rect tabs{0, 0, brush.width, 190}, board{0, 190, brush.width, brush.height - 190};
  brush.fill(Path(tabs), upright(tabs, 0x060C18, 0x101C30));
  brush.fill(Path(board), upright(board, look.color, theme::mix(look.color, 0, 0.55)));
  brush.fill(Path(Rect{0, 446, brush.width, 66}), Paint(0, 0.35));
  brush.fill(Path(Rect{0, 186, brush.width, 6}), 0xE3F1FF);
  brush.fill(Path(Rect{0, brush.height - 8, brush.width, 8}), 0x5AC8FF);
}

void paintDialog(Brush& brush, const Look&) {
  const Rect band{0, 0, brush.width, 108};
  // Clipping first gives the square fills rounded corners. The rim comes last so that the band
  // doesn't cover it.
  brush.canvas.clip(Path::roundedRect(brush.area(), 24));
  brush.fill(Path(brush.area()), kWhite);
  brush.fill(Path(band), upright(band, 0xE2F4FF, 0x97DBFE));
  brush.rim(brush.area(), 24, 6, 0x4BA8DC);
}

void paintTile(Brush& brush, const Look& look) {
  bool fSelected = look.state == standin::State::Selected;
  const Rect rect = brush.area().grown(-7, -8);
  // A selected tile ignores the look's colour and its lighting, and its rim is 10 wide instead of
  // 3.
  brush.box(rect, 18, fSelected ? 0xFFF6D6 : look.lit(look.color));
  brush.rim(rect, 18, fSelected ? 10 : 3, fSelected ? 0xFFB21C : 0x7FA6C4);
}

void paintDiamond(Brush& brush, const Look&) {
  // The bases lie this far from the centre. Each reaches 14 farther, so its tip ends at 106, just
  // where the brown ground ends.
  constexpr double kReach = 92;
  const Point c = brush.area().center();
  auto rhombus = [](Point at, double r) {
    return polygon({at + Point{0, -r}, at + Point{r, 0}, at + Point{0, r}, at + Point{-r, 0}});
  };
  brush.fill(rhombus(c, kReach + 14), 0xB9824C);
  brush.fill(rhombus(c, kReach - 20), 0x2F9A4C);
  brush.fill(Path::ellipse(props::around(c, 13, 13)), 0xB9824C);
  for (Point way : {Point{0, kReach}, {kReach, 0}, {0, -kReach}, {-kReach, 0}})
    brush.fill(rhombus(c + way, 14), kWhite);
}

// The football field: 120 yards, including both end zones.
void paintField(Brush& brush, const Look&) {
  const double step = brush.width / 12;
  brush.canvas.clip(Path::roundedRect(brush.area(), 14));
  // Each strip is ten yards. Strips 0 and 11 are the blue end zones, as only they divide by 11,
  // and the others alternate between two greens. The extra unit of width closes gaps between
  // neighbours.
  for (int i = 0; i < 12; ++i)
    brush.fill(Path(Rect{i * step, 0, step + 1, brush.height}), i % 11 == 0 ? 0x1B4F8C : i % 2 ? 0x2F9A4C : 0x288A43);
  for (int i = 1; i < 12; ++i) {
    brush.fill(Path(Rect{i * step - 2, 0, 4, i % 10 == 1 ? brush.height : brush.height - 54}), Paint(kWhite, 0.7));
    if (i % 10 == 1) continue;
    brush.text(text(10 * std::min(i - 1, 11 - i)), {i * step - 30, brush.height - 44, 60, 30},
               {.font = theme::kPlainFont, .top = kWhite, .bottom = kWhite});
  }
}

// A shape that is chosen by `sign=`, in white or a colour. With `ground=disc` or `ground=box` it lies on the look's
// colour.
void paintSign(Brush& brush, const Look& look) {
  const std::string sign = look.option("sign"), ground = look.option("ground");
  const Rect area = brush.area();
  // A disc is a box whose corner radius is half its height, so it is a circle only if the area is
  // square. Any other ground gives a box with small corners.
  if (!ground.empty())
    brush.box(area, ground == "disc" ? area.height / 2 : 16,
              upright(area, theme::mix(look.lit(look.color), kWhite, 0.15), look.lit(look.color)));
  const uint32_t ink = ground.empty() ? look.color : kWhite;
  const double side = area.height * 0.6;
  // Maps shares from 0 to 1 to the picture. Without a ground they span the whole area, and with
  // one a centred square of 60 % of its height. At a height of 100, a y of 0.1 then lies 24 above
  // the centre.
  auto at = [&](double x, double y) {
    return ground.empty() ? Point{x * area.width, y * area.height}
                          : area.center() + Point{(x - 0.5) * side, (y - 0.5) * side};
  };
  auto stroke = [&](Point from, Point to) {
    brush.canvas.stroke(Path().moveTo(from).lineTo(to), area.height * 0.13, ink);
  };
  // An unknown sign passes all these tests by, so at most the ground is drawn.
  if (sign == "up") brush.fill(polygon({at(0.5, 0.1), at(1, 0.8), at(0, 0.8)}), ink);
  if (sign == "down") brush.fill(polygon({at(0.5, 0.9), at(1, 0.2), at(0, 0.2)}), ink);
  if (sign == "top") brush.fill(polygon({at(0.5, 0), at(0.85, 0.22), at(0.15, 0.22)}), ink);
  if (sign == "bottom") brush.fill(polygon({at(0.5, 1), at(0.85, 0.78), at(0.15, 0.78)}), ink);
  // The two strokes overlap between 0.33 and 0.42, which closes the corner of the tick.
  if (sign == "tick") stroke(at(0.05, 0.5), at(0.42, 0.85)), stroke(at(0.33, 0.85), at(0.95, 0.15));
  if (sign == "cross") stroke(at(0.1, 0.1), at(0.9, 0.9)), stroke(at(0.9, 0.1), at(0.1, 0.9));
  if (sign == "bolt")
    brush.fill(polygon({at(0.7, 0), at(0.1, 0.56), at(0.45, 0.56), at(0.28, 1), at(0.9, 0.4), at(0.54, 0.4)}), ink);
}

// A betting slip, with a tick or a cross in its corner.
void paintSlip(Brush& brush, const Look& look) {
  const Rect slip{30, 20, brush.width - 90, brush.height - 60};
  brush.shadow(slip, 18, 14, 0.3);
  brush.box(slip, 18, upright(slip, 0xFFF3C8, 0xFFDF8A));
  // The first bar is taller, wider and darker, like a heading. The others end 160 before the right
  // edge, which is 10 short of the seal.
  for (int i = 0; i < 4; ++i)
    brush.box({slip.x + 30, slip.y + 30 + 42 * i, slip.width - (i ? 130 : 60), i ? 12. : 20}, 6,
              Paint(kBlue, i ? 0.35 : 0.8));
  const Point seal{brush.width - 80, brush.height - 75};
  brush.fill(Path::ellipse(props::around(seal, 70, 70)), look.color);
  // Without `checked` the slip gets the cross, whose second moveTo keeps its two strokes from
  // being joined.
  brush.canvas.stroke(
      look.has("checked")
          ? Path().moveTo(seal + Point{-34, 0}).lineTo(seal + Point{-10, 26}).lineTo(seal + Point{36, -26})
          : Path()
                .moveTo(seal + Point{-28, -28})
                .lineTo(seal + Point{28, 28})
                .moveTo(seal + Point{28, -28})
                .lineTo(seal + Point{-28, 28}),
      16, kWhite);
}

void paintBolt(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), 0x8CC6FF, 0.6);
  Path bolt;
  // Seven points run from top to bottom: at a height of 600 they lie at 0, 100 and so on up to
  // 600, while x jumps from side to side.
  for (int i = 0; double x : {0.5, 0.38, 0.6, 0.34, 0.58, 0.42, 0.5}) {
    Point point{x * brush.width, brush.height * i++ / 6.};
    bolt.fEmpty() ? bolt.moveTo(point) : bolt.lineTo(point);
  }
  // The wide blue line goes first, so that the narrow white one lies on it as a core.
  brush.canvas.stroke(bolt, 54, Paint(0x5AA8FF, 0.5));
  brush.canvas.stroke(bolt, 22, kWhite);
}

// A transparent cover with a shadow below the game list.
void paintOverlay(Brush& brush, const Look&) {
  // At a width of 1440 the cover is 330 wide. It keeps its full strength for three quarters of
  // that and then fades to nothing.
  const double edge = brush.width * 660 / 2880;
  brush.fill(Path(Rect{0, 0, edge, brush.height}),
             Paint::linear({0, 0}, {edge, 0}, {{0, 0x060C18, 0.7}, {0.75, 0x060C18, 0.7}, {1, 0x060C18, 0}}));
}

// One flame, which gets its colour from the effect.
void paintFlame(Brush& brush, const Look&) {
  double x = brush.width / 2, bottom = brush.height - 4;
  // Goes from wide and faint to narrow and opaque, so the bright core ends up on top. Each layer
  // also starts lower than the one before.
  for (auto [width, top, alpha] : {std::array{0.46, 2., 0.35}, {0.34, 12., 0.5}, {0.2, 26., 1.}}) {
    double reach = width * brush.width;
    brush.fill(Path()
                   .moveTo({x, top})
                   .curveTo({x + reach * 0.3, top + 18}, {x + reach * 1.3, bottom}, {x, bottom})
                   .curveTo({x - reach * 1.3, bottom}, {x - reach * 0.3, top + 18}, {x, top}),
               Paint(kWhite, alpha));
  }
}

// The effects: flames that rise from the edge of a tile, and a glow that spreads from a coin.
std::optional<std::string> particles(std::string_view stPath) {
  // The path alone picks the effect: one without "flame" in it gets the glow, whichever pattern it
  // came through.
  bool fFlame = stPath.find("flame") != stPath.npos;
  platform::Xml effect("particles");
  effect.add("emission").set("most", fFlame ? 110 : 24);
  effect.add("area").set("x", fFlame ? 250 : 0).set("y", fFlame ? 6 : 0);
  effect.add("life").set("seconds", fFlame ? 0.55 : 0.8).set("spread", 0.3);
  effect.add("direction").set("degrees", 270).set("spread", fFlame ? 12 : 180);
  effect.add("speed").set("value", fFlame ? 90 : 150).set("spread", 30);
  effect.add("size").set("start", 70).set("startSpread", 20).set("end", fFlame ? 35 : 20);
  effect.add("color").set("red", 1).set("green", fFlame ? 0.68 : 0.9).set("blue", fFlame ? 0.1 : 0.5);
  effect.add("colorEnd").set("red", 1).set("green", 0.15).set("blue", 0).set("alpha", 0.2);
  return effect.write(2);
}

const Feature feature{
    Kind{"live_header", &paintHeader},
    Kind{"live_dialog", &paintDialog},
    Kind{"live_tile", &paintTile},
    Kind{"live_diamond", &paintDiamond},
    Kind{"live_field", &paintField},
    Kind{"live_sign", &paintSign},
    Kind{"live_slip", &paintSlip},
    Kind{"live_bolt", &paintBolt},
    Kind{"live_flame", &paintFlame},
    Kind{"live_overlay", &paintOverlay},
    Content{"*/live_betting/particles/hotgame_*.pex", &particles},
    Content{"*/live_betting/particles/*_radial.pex", &particles},
};

}  // namespace art_cpp

}  // namespace standin::live
