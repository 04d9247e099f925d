/*
 * Paints the pieces of the draft table's picture, from turf and trays to cards, seats and the slot
 * machine. A painter gets a brush, whose area is the picture to fill, and a look, from which some
 * read a colour, a text or a number. It draws from back to front, so the order of the calls is the
 * order of the layers. Football, logo and lettering are helpers that several painters share, and
 * no state is kept between calls. The table at the end gives each painter the name of its kind.
 * The shower of coins goes another way: it answers a path with XML instead of painting.
 */
#include <cmath>

#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/art/Cabinet.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// The pictures of the draft's table, in the colours of a stadium: blue, steel and turf. White parts are tinted by the
// client, in a team's colours.
namespace standin::draft {
namespace pictures_cpp {

using namespace theme;
using props::around;
using props::polygon;

constexpr uint32_t kNavy = 0x0A1A33, kSteel = 0xAFC0D6, kTurf = 0x1F7A3D, kLeather = 0x8B4A22, kSnow = 0xFFFFFF;
// The ground and the front of a card use this radius with the same inset of 4, so that their
// corners fall together. Change the insets in both or in neither.
constexpr double kRadiusCard = 34;

// With the defaults the letters are plain white. A different bottom colour makes them shade
// downwards, and the navy edge sets them off from a light ground.
Lettering athletic(uint32_t top = kSnow, uint32_t bottom = kSnow) {
  return {.font = "Liberator", .top = top, .bottom = bottom, .edge = kNavy, .widthEdge = 0.04};
}

void drawFootball(Brush& brush, const Rect& rc, const Paint& leather, const Paint& laces) {
  // Maps shares of the box to points, so that the ball fits a box of any size: 0 is the left or
  // top edge, 1 the right or bottom one.
  auto at = [&](double x, double y) { return Point{rc.x + x * rc.width, rc.y + y * rc.height}; };
  Path ball;
  // The control points lie outside the box, but the curve doesn't reach them. At the middle its
  // height is 0.25 * 0.5 + 0.75 * -0.15 = 0.0125, so the ball just stays within the top edge, and
  // likewise at the bottom.
  ball.moveTo(at(0, 0.5)).curveTo(at(0.2, -0.15), at(0.8, -0.15), at(1, 0.5));
  ball.curveTo(at(0.8, 1.15), at(0.2, 1.15), at(0, 0.5)).close();
  brush.fill(ball, leather);
  // The stripes are plain rectangles as high as the box, and the clip cuts them to the outline of
  // the ball. Without the restore, the clip would also cut what a caller draws next, such as the
  // band of the logo.
  brush.canvas.save();
  brush.canvas.clip(ball);
  // The stripes mirror each other: one covers 0.14 to 0.20 of the width, the other 0.80 to 0.86.
  for (double x : {0.14, 0.8}) brush.fill(Path({at(x, 0).x, rc.y, rc.width * 0.06, rc.height}), laces);
  brush.canvas.restore();
  brush.box({at(0.32, 0).x, at(0, 0.475).y, rc.width * 0.36, rc.height * 0.05}, 4, laces);
  for (double x : {0.37, 0.45, 0.53, 0.61}) {
    brush.box({at(x, 0).x, at(0, 0.38).y, rc.width * 0.025, rc.height * 0.24}, 4, laces);
  }
}

void drawFootball(Brush& brush, const Rect& rc) {
  drawFootball(brush, rc, upright(rc, lighter(kLeather, 0.2), darker(kLeather, 0.35)), Paint(kCream));
}

void football(Brush& brush, const Look&) {
  drawFootball(brush, brush.area().grown(-6, -brush.height * 0.19));
}

// Nearly transparent, so that the ground shows through. Its size is fixed and doesn't follow the
// area, which only gives the centre.
void stamp(Brush& brush, const Look&) {
  drawFootball(brush, around(brush.area().center(), 190, 115), Paint(kSnow, 0.06), Paint(kNavy, 0.12));
}

// A tray, which is tiled: nothing in it changes from left to right.
void tray(Brush& brush, const Look& look) {
  // The shapes reach past the sides of the picture, so that no soft edge shows where two tiles
  // meet. The bar and the ribbon do the same.
  Rect all = brush.area().grown(9, 0), lip{all.x, 0, all.width, 26};
  brush.fill(Path(all), upright(all, darker(look.color, 0.15), darker(look.color, 0.65)));
  brush.fill(Path(lip), upright(lip, lighter(kSteel, 0.6), darker(kSteel, 0.3)));
}

void turf(Brush& brush, const Look&) {
  Rect all = brush.area();
  // Gives the perspective: a share of the width is spread over the whole front edge, but at the
  // back over a width that is 110 shorter on either side. In a picture 1000 wide, share 0 is at 0
  // in front and 110 at the back, share 1 at 1000 and 890. The picture must be wider than 220, or
  // the back would turn over.
  auto xOf = [&](double share, bool fFront) { return fFront ? share * all.width : 110 + share * (all.width - 220); };
  for (int i = 0; i < 10; ++i) {
    double from = i / 10., to = (i + 1) / 10.;
    uint32_t color = i % 2 ? kTurf : lighter(kTurf, 0.08);
    brush.fill(
        polygon(
            {{xOf(from, false), 40}, {xOf(to, false), 40}, {xOf(to, true), all.height}, {xOf(from, true), all.height}}),
        upright(all, darker(color, 0.45), color));
  }
  // Ten stripes have eleven borders, hence `<=`. The lines come after all the stripes, as each
  // line lies half on either neighbour and a later stripe would cover that half.
  for (int i = 0; i <= 10; ++i) {
    brush.canvas.stroke(Path().moveTo({xOf(i / 10., false), 40}).lineTo({xOf(i / 10., true), all.height}), 6,
                        Paint(kSnow, 0.4));
  }
  // The line along the back edge starts at 107, which is 110 less half the width of a yard line,
  // so that it also covers the ends of the outer lines.
  brush.fill(Path({107, 37, all.width - 214, 7}), Paint(kSnow, 0.5));
}

// The label of a tray, with its two words below each other.
void trayLabel(Brush& brush, const Look& look) {
  // Splits at the first space: "A B C" gives "A" above "B C". The text needs a space, for without
  // one `npos + 1` wraps to 0 and both lines show the whole text.
  std::string st = look.option("says");
  Rect line{0, 0, brush.width, brush.height / 2 - 8};
  brush.text(st.substr(0, st.find(' ')), line, athletic(kSnow, kSteel));
  brush.text(st.substr(st.find(' ') + 1), line.moved(0, brush.height / 2), athletic(kSnow, kSteel));
}

void bar(Brush& brush, const Look&) {
  Rect all = brush.area().grown(9, 0), edge{all.x, brush.height - 8, all.width, 8};
  brush.fill(Path(all), upright(all, lighter(kNavy, 0.14), kNavy));
  brush.fill(Path(edge), Paint(kSteel));
}

// A panel that can be stretched. `rim=` is the width of its edge.
void panel(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-2, -2);
  brush.box(all, 28, upright(all, lighter(look.color, 0.08), darker(look.color, 0.1)));
  // A width of 0, which is also the default, leaves the rim out.
  if (double width = look.number("rim", 0))
    brush.rim(all, 28, width, upright(all, lighter(kSteel, 0.5), darker(kSteel, 0.3)));
}

void ribbon(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(9, 0);
  brush.fill(Path(all), upright(all, lighter(look.color, 0.1), darker(look.color, 0.4)));
  // The stripes are equally far from their edges: in a ribbon 100 high they cover 8 to 14 and 86
  // to 92.
  for (double y : {8., brush.height - 14}) brush.fill(Path({all.x, y, all.width, 6}), Paint(kBrass));
}

void button(Brush& brush, const Look& look) {
  // The ending of the name chooses the state of the button. A name with neither ending gets the
  // plain colour.
  uint32_t color = look.name.ends_with("over")   ? lighter(look.color, 0.18)
                   : look.name.ends_with("down") ? darker(look.color, 0.2)
                                                 : look.color;
  // The face is 10 shorter than the body, whose darker colour shows below it as the button's
  // thickness. The text is placed in the face, not in the body, so that it sits in the middle of
  // the visible front.
  Rect all = brush.area().grown(-3, -3), face{all.x, all.y, all.width, all.height - 10};
  brush.box(all, 32, Paint(darker(color, 0.55)));
  brush.box(face, 32, upright(face, lighter(color, 0.2), darker(color, 0.12)));
  brush.rim(face, 32, 3, Paint(kSnow, 0.35));
  if (std::string st = look.option("says"); !st.empty()) brush.text(st, face.grown(-26, -24), {.font = kHeavyFont});
}

void curtain(Brush& brush, const Look&) {
  Rect all = brush.area(), rod{0, all.height - 26, all.width, 26};
  for (double x = 0; x < all.width; x += all.width / 18) {
    // Each fold is 1 wider than its step, and the next one is drawn over the surplus. Without it,
    // rounding could leave hairlines between the folds.
    Rect fold{x, 0, all.width / 18 + 1, all.height};
    brush.fill(Path(fold),
               Paint::linear({fold.x, 0}, {fold.right(), 0}, {{0, 0x0C2552}, {0.5, 0x143873}, {1, 0x0C2552}}));
  }
  props::glow(brush, all, 0x5FA8FF, 0.18);
  brush.fill(Path(rod), upright(rod, lighter(kBrass, 0.5), darker(kBrass, 0.3)));
}

void logo(Brush& brush, const Rect& rc) {
  drawFootball(brush, rc);
  Rect band = around(rc.center(), rc.width * 0.44, rc.height * 0.2);
  brush.box(band, 16, upright(band, lighter(kNavy, 0.15), kNavy));
  brush.rim(band, 16, 5, metal(band, kBrass));
  brush.text("5-CARD DRAFT", band.grown(-22, -band.height * 0.17), athletic(kSnow, 0xFFD83D));
}

// Gives the logo the parameters that a kind's painter must have. The back of a card calls the logo
// directly, with a box of its own.
void gameLogo(Brush& brush, const Look&) {
  logo(brush, brush.area());
}

// Cards

void cardGround(Brush& brush, const Look&) {
  brush.box(brush.area().grown(-4, -4), kRadiusCard, upright(brush.area(), kSnow, 0xB4B4B4));
}

// The front of a card. It is dark behind the texts, so that they are readable on any team's colour.
void cardFront(Brush& brush, const Look&) {
  brush.canvas.save();
  // The fills below run over the full width and would otherwise fill the rounded corners.
  brush.canvas.clip(Path::roundedRect(brush.area().grown(-4, -4), kRadiusCard));
  props::rays(brush, {brush.width / 2, 430}, 420, kSnow, 0.22);
  brush.light({brush.width / 2, 430}, 230, kSnow, 0.35);
  // The two dark fills overlap in the top 82, where they let through 0.38 * 0.4 of the light,
  // about 15%. The front has no opaque ground of its own, so the colour under it shows through.
  brush.fill(Path({0, 0, brush.width, 298}), Paint(0x050B16, 0.62));
  brush.fill(Path({0, 0, brush.width, 82}), Paint(0x050B16, 0.6));
  // Covers the lower border of the dark part, which ends at 298, within this line.
  brush.fill(Path({0, 296, brush.width, 5}), Paint(kSnow, 0.7));
  brush.fill(Path({0, 552, brush.width, 130}), Paint(0x050B16, 0.4));
  brush.canvas.restore();
}

void cardBack(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-2, -2);
  brush.box(all, kRadiusCard, upright(all, 0x2565B5, 0x102F63));
  brush.rim(all, kRadiusCard, 14, upright(all, kSnow, kSteel));
  brush.rim(all.grown(-32, -32), 16, 4, Paint(kSnow, 0.35));
  props::rays(brush, all.center(), 230, kSnow, 0.2);
  logo(brush, around(all.center(), 205, 125));
  for (double y : {120., all.height - 120}) drawSymbol(brush, "STAR", around({all.center().x, y}, 45, 45));
}

// A helmet seen from the side, facing right, in a box of 290 by 240.
void helmet(Brush& brush, const Look&) {
  Path shell;
  shell.moveTo({28, 178}).curveTo({-14, 90}, {36, 8}, {128, 8}).curveTo({190, 8}, {232, 46}, {240, 98});
  shell.lineTo({182, 108}).curveTo({166, 130}, {178, 160}, {186, 196}).curveTo({160, 226}, {112, 222}, {92, 192});
  shell.curveTo({70, 186}, {46, 190}, {28, 178}).close();
  brush.fill(shell, Paint::radial({105, 60}, 190, {{0, kSnow}, {0.55, 0xE6E6E6}, {1, 0x8C8C8C}}));
  brush.canvas.stroke(shell, 6, Paint(0x1A1A1A));
}

// Shares its coordinates with the helmet, so that the two fit when laid on each other: the bars
// begin at x 170 to 178, near the front edge of the shell. If one is moved or scaled, the other
// must be too.
void helmetMask(Brush& brush, const Look&) {
  Path mask;
  mask.moveTo({232, 100}).lineTo({262, 104}).moveTo({170, 146}).lineTo({276, 152});
  mask.curveTo({284, 190}, {270, 222}, {250, 228}).lineTo({172, 190}).moveTo({178, 172}).lineTo({277, 190});
  mask.moveTo({232, 150}).lineTo({226, 215});
  // The wide dark stroke must come first. The lighter one on top leaves 3.5 of it on either side
  // as an outline.
  brush.canvas.stroke(mask, 15, Paint(0x1A1A1A));
  brush.canvas.stroke(mask, 8, Paint(0xDDE3EA));
  // The ear hole and the gloss lie on the shell but belong to this picture, so a tint given to the
  // shell alone doesn't change them.
  brush.fill(Path::ellipse(around({132, 164}, 14, 14)), Paint(0x1A1A1A));
  brush.canvas.stroke(Path().moveTo({48, 84}).curveTo({62, 48}, {96, 30}, {134, 30}), 10, Paint(kSnow, 0.6));
}

void badge(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-6, -14), left{all.x, all.y, 190, all.height};
  brush.box(all, 56, upright(all, 0xFFF6C9, 0xF5C542));
  // Has the radius of the golden box, so that the left corners coincide. The rim comes later and
  // covers the edges of both.
  brush.box(left, 56, upright(left, lighter(kNavy, 0.2), kNavy));
  brush.rim(all, 56, 6, metal(all, kBrass));
  brush.text("MVP", left.grown(-34, -26), athletic(kSnow, 0xFFD83D));
}

// Seats

void pod(Brush& brush, const Look& look) {
  // The box ends 94 below the picture, more than its radius of 70, so the lower corners and the
  // lower rim are cut off and the pod seems to rise from the bottom edge.
  Rect all{10, 14, brush.width - 20, brush.height + 80};
  brush.box(all, 70, upright(all, darker(look.color, 0.45), look.color, 0.85, 1));
  brush.light({brush.width / 2, brush.height * 0.7}, 200, kSnow, 0.3);
  brush.rim(all, 70, 7, Paint(lighter(look.color, 0.5)));
}

void plate(Brush& brush, const Look& look) {
  Rect all{2, 2, brush.width - 4, brush.height + 30};
  // The shading follows the visible area instead of the box, which reaches 32 further down. So the
  // darkest colour is reached at the picture's edge.
  brush.box(all, 22, upright(brush.area(), look.color, darker(look.color, 0.45)));
  brush.rim(all, 22, 4, Paint(lighter(look.color, 0.55)));
}

void medal(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-4, -4);
  brush.fill(Path::ellipse(all), metal(all, lighter(look.color, 0.3)));
  brush.fill(Path::ellipse(all.grown(-10, -10)), upright(all, look.color, darker(look.color, 0.4)));
  // A medal with a text ends here, and one without gets a tick instead. The tick has fixed
  // coordinates and doesn't scale with the picture.
  if (std::string st = look.option("says"); !st.empty()) return brush.text(st, all.grown(-24, -34), athletic());
  brush.canvas.stroke(Path().moveTo({36, 68}).lineTo({57, 90}).lineTo({95, 44}), 15, Paint(kSnow));
}

void moneyStrip(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-3, -3);
  brush.box(all, 39, Paint(kCream));
  brush.rim(all, 39, 5, metal(all, kBrass));
  drawSymbol(brush, "COIN", {14, 6, 72, 72});
}

void machine(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-6, -6);
  brush.box(all, 70, upright(all, lighter(kRed, 0.05), darker(kRed, 0.55)));
  brush.rim(all, 70, 12, metal(all, kBrass));
  props::bulbsAround(brush, all.grown(-42, -42), 40, 84, 13);
  drawWell(brush, {130, 80, brush.width - 260, 190}, 30);
  // The wells follow the width of the picture but not its height. This one ends at 830, so the
  // picture must be higher than that.
  drawWell(brush, {90, 310, brush.width - 180, 520}, 30);
}

void reel(Brush& brush, const Look&) {
  // White from 30% to 70% of the height and darker towards both ends, which makes the flat strip
  // look like a drum.
  brush.box(brush.area(), 20,
            Paint::linear({0, 0}, {0, brush.height}, {{0, 0x8A93A3}, {0.3, kSnow}, {0.7, kSnow}, {1, 0x8A93A3}}));
}

// The shower of coins for a place. The better the place, the more coins fall.
std::optional<std::string> showerFile(std::string_view stPath) {
  // Looks for the mark anywhere in the path, folders included, and tests "_1" first, so "_12"
  // counts as 1 too. A path with "_2" gets strength 2, thus 24 for `most` and 12 for `rate`; one
  // with neither mark gets strength 1.
  int strength = stPath.find("_1") != stPath.npos ? 3 : stPath.find("_2") != stPath.npos ? 2 : 1;
  platform::Xml effect("particles");
  effect.add("emission").set("most", 12 * strength).set("rate", 6 * strength).set("blend", "normal");
  effect.add("area").set("x", 150).set("y", 10);
  effect.add("life").set("seconds", 1.1);
  effect.add("direction").set("spread", 25);
  effect.add("speed").set("value", 650).set("spread", 200);
  effect.add("pull").set("y", 1500);
  effect.add("size").set("start", 60).set("end", 50);
  return effect.write(2);
}

// A painter can be asked for by name once it has an entry here. The last entry is no picture:
// paths that fit its pattern go to the function for the shower.
const Feature feature{
    Kind{"draft_football", &football}, Kind{"draft_stamp", &stamp},
    Kind{"draft_tray", &tray},         Kind{"draft_turf", &turf},
    Kind{"draft_label", &trayLabel},   Kind{"draft_bar", &bar},
    Kind{"draft_panel", &panel},       Kind{"draft_ribbon", &ribbon},
    Kind{"draft_button", &button},     Kind{"draft_curtain", &curtain},
    Kind{"draft_logo", &gameLogo},     Kind{"draft_ground", &cardGround},
    Kind{"draft_front", &cardFront},   Kind{"draft_back", &cardBack},
    Kind{"draft_helmet", &helmet},     Kind{"draft_mask", &helmetMask},
    Kind{"draft_badge", &badge},       Kind{"draft_pod", &pod},
    Kind{"draft_plate", &plate},       Kind{"draft_medal", &medal},
    Kind{"draft_money", &moneyStrip},  Kind{"draft_machine", &machine},
    Kind{"draft_reel", &reel},         Content{"/i/assets/*/ferrowick_poker/particles/*.pex", &showerFile},
};

}  // namespace pictures_cpp
}  // namespace standin::draft
