/*
 * Paints one kind of surface per function: each takes a brush that covers the picture and a look
 * that gives colour, state, slices and options, and lays shapes over each other from back to
 * front. The functions hold no state of their own, so the order within a function is what matters:
 * later boxes cover the middle of earlier ones and leave their edges visible as frames. Larger
 * kinds build on smaller ones, such as a dialog with a head on the plain dialog, or a button with
 * a sign on the plain button. The table at the end ties the functions to the names of their kinds.
 */
#include <algorithm>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// Panels on which the client shows its texts, and parts of controls. Most pictures are stretched, so anything round or
// with a pattern is within the slices.
namespace standin {

namespace surfaces_cpp {

using namespace theme;

// Takes the smallest of four limits, so that a corner ends within its slice and two corners never
// need more than the whole side. With slices of 20 the radius is 18.4; with slices of 60 it would
// be 55.2 and is capped at 44; a picture only 50 high brings it down to 25.
double radiusOf(const Look& look, double most = 44) {
  return std::min({look.leastSlice() * 0.92, most, look.width / 2, look.height / 2});
}

// Fills a dark panel, without a frame.
void body(Brush& brush, const Rect& rect, double radius, uint32_t color) {
  brush.box(rect, radius, upright(rect, lighter(color, 0.06), darker(color, 0.42)));
  // The rim catches light from above: cream at 28% on the upper edge, down to 5% after an eighth
  // of the height and nearly gone below.
  brush.rim(
      rect, radius, 3,
      Paint::linear({0, rect.y}, {0, rect.bottom()}, {{0, kCream, 0.28}, {0.12, kCream, 0.05}, {1, kCream, 0.03}}));
}

// A brass frame around a dark panel: dialogs.
void panel(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? look.color : kPlum;
  // The frame is 14 wide from slices of 40 on and thinner below that, such as 7 for slices of 20.
  // This keeps it inside the part that isn't stretched.
  double radius = radiusOf(look), frame = std::min(14., look.leastSlice() * 0.35);
  Rect all = brush.area();
  brush.box(all, radius, Paint(darker(kBrass, 0.72)));
  Rect brass = all.grown(-2, -2);
  brush.box(brass, radius - 2, upright(brass, lighter(kBrass, 0.35), darker(kBrass, 0.35)));
  brush.rim(brass, radius - 2, 2.5, upright(brass, 0xFFF1C9, lighter(kBrass, 0.1)));
  // This dark box is 3 larger on each side than the panel drawn next. With a frame of 14 it starts
  // at 11 and the panel at 14, which leaves a dark line between brass and panel.
  Rect inside = all.grown(-frame + 3, -frame + 3);
  brush.box(inside, radius - frame + 3, Paint(darker(kBrass, 0.78)));
  // The inner radius shrinks by the frame to keep both curves parallel, but stays at 4 or more,
  // since the difference can get small or negative.
  body(brush, all.grown(-frame, -frame), std::max(4., radius - frame), color);
}

// A dialog whose upper slice is a head for the title.
void headed(Brush& brush, const Look& look) {
  panel(brush, look);
  // The head starts at 14, the widest frame that `panel` draws, and ends 6 above the lower end of
  // the upper slice. With `top` at 80 it reaches from 14 to 74, so it keeps its height when the
  // picture is stretched.
  Rect head{14, 14, brush.width - 28, look.top - 20};
  brush.fill(Path(head), upright(head, lighter(kWine, 0.1), darker(kWine, 0.35)));
  Rect rule{head.x, head.bottom() - 7, head.width, 7};
  brush.fill(Path(rule), upright(rule, lighter(kBrass, 0.5), darker(kBrass, 0.4)));
}

// A panel of its own colour, without brass: menus, bars, pop-ups.
void sheet(Brush& brush, const Look& look) {
  double radius = radiusOf(look);
  // The panel on top is 3 smaller on each side, so this box remains visible as a thin dark edge.
  // Its radius is less by the same 3.
  brush.box(brush.area(), radius, Paint(kNight));
  body(brush, brush.area().grown(-3, -3), radius - 3, look.fColor ? look.color : kPlum);
}

// A recess in the panel below it, which shines through.
void well(Brush& brush, const Look& look) {
  double radius = radiusOf(look, 30);
  Rect all = brush.area();
  // A well with its own colour is almost opaque at 0.92. Without one, a veil of night colour gets
  // weaker from 0.62 to 0.4 towards the bottom.
  if (look.fColor) {
    brush.box(all, radius, upright(all, darker(look.color, 0.45), darker(look.color, 0.2), 0.92, 0.92));
  } else {
    brush.box(all, radius, upright(all, kNight, kNight, 0.62, 0.4));
  }
  // A dark upper edge and a light lower edge make the area look sunk. `rise` has its light at the
  // top instead.
  brush.rim(all, radius, 4, Paint::linear({0, 0}, {0, all.height}, {{0, 0, 0.5}, {0.3, 0, 0.12}, {1, kCream, 0.2}}));
}

// A part that stands out a little from the panel below it, which shines through.
void rise(Brush& brush, const Look& look) {
  double radius = radiusOf(look, 30);
  Rect all = brush.area();
  // The opacity of the cream veil tells the state: 0.35 to 0.26 when the pointer is over it, 0.21
  // to 0.12 when idle, 0.13 to 0.04 otherwise. The lowest value here has to stay above 0.04,
  // because that much is subtracted for the lower end.
  double light = look.state == State::Over ? 0.3 : look.state == State::Up ? 0.16 : 0.08;
  brush.box(all, radius, upright(all, kCream, kCream, light + 0.05, light - 0.04));
  brush.rim(all, radius, 3, upright(all, kCream, kCream, 0.45, 0.14));
  // Selected and pressed parts get a wider brass rim on top of the cream one, as their veil alone
  // is the faintest of all.
  if (look.state == State::Selected || look.state == State::Down)
    brush.rim(all, radius, 6, upright(all, lighter(kBrass, 0.4), kBrass));
}

// A cream-coloured panel for black texts. The client may tint it.
void bubble(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.box(all, radiusOf(look), upright(all, 0xFFFFFF, 0xF6F1EC));
}

// The pointer by which an error message shows the field that it is about.
void pointer(Brush& brush, const Look& look) {
  // The arrow has its tip at x = 20 and its base at 84, while the box starts at 80. The overlap of
  // 4 avoids a gap between the two.
  double y = brush.height / 2;
  brush.fill(Path().moveTo({84, y - 18}).lineTo({20, y}).lineTo({84, y + 18}).close(), Paint(0xFBF8F5));
  Rect body{80, 0, brush.width - 80, brush.height};
  brush.box(body, radiusOf(look), upright(body, 0xFFFFFF, 0xF6F1EC));
}

// Draws a triangle that fills the picture and points to the side found in the look's name. The
// tests run in the order left, right, top, and the first hit decides, so a name with both "left"
// and "top" points left. A name with none of the three points down.
void tail(Brush& brush, const Look& look) {
  double w = brush.width, h = brush.height;
  Path path;
  if (look.name.find("left") != std::string::npos)
    path.moveTo({w, 0}).lineTo({0, h / 2}).lineTo({w, h});
  else if (look.name.find("right") != std::string::npos)
    path.moveTo({0, 0}).lineTo({w, h / 2}).lineTo({0, h});
  else if (look.name.find("top") != std::string::npos)
    path.moveTo({0, h}).lineTo({w / 2, 0}).lineTo({w, h});
  else
    path.moveTo({0, 0}).lineTo({w / 2, h}).lineTo({w, 0});
  brush.fill(path.close(), Paint(0xFBF8F5));
}

// Layers a brass edge of 4 and a light paper. The ink along the paper's rim fades from 0.22 to
// nothing downwards, so the field looks sunk; the pointer over it only whitens the upper end of
// the paper.
void field(Brush& brush, const Look& look) {
  double radius = radiusOf(look, 22);
  Rect all = brush.area();
  brush.box(all, radius, Paint(darker(kBrass, 0.4)));
  Rect paper = all.grown(-4, -4);
  brush.box(paper, radius - 4, upright(paper, look.state == State::Over ? 0xFFFFFF : 0xF7EBDA, 0xFFFBF4));
  brush.rim(paper, radius - 4, 4, upright(paper, kInk, kInk, 0.22, 0));
}

// Builds a key from an outline, a darker edge and a face that is shorter than the edge. The strip
// of edge that stays visible below the face is the lip, which gives the key its thickness.
// `signButton` and `badged` call this first and then paint onto the face.
void button(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? look.color : kStay;
  // The lip is 8% of the height, so 8 for a height of 100, and stops growing at 11.
  double radius = radiusOf(look, 40), lip = std::min(11., brush.height * 0.08);
  if (look.state == State::Over) color = lighter(color, 0.18);
  if (look.state == State::Disabled) color = mix(color, kGrey, 0.8);
  bool fDown = look.state == State::Down;
  Rect all = brush.area();
  brush.box(all, radius, Paint(darker(color, 0.68)));
  Rect edge = all.grown(-3, -3);
  brush.box(edge, radius - 3, upright(edge, darker(color, 0.25), darker(color, 0.45)));
  // At a height of 100 with a lip of 8, the face reaches from 3 to 89 and shows the lip from 89 to
  // 97. Pressed, it starts at 7.8 and ends at 97, so it has moved down and covers the lip.
  Rect face{3, fDown ? 3 + lip * 0.6 : 3, all.width - 6, all.height - 6 - (fDown ? lip * 0.6 : lip)};
  // A raised face is lighter at the top; a pressed one is darkest there, as if the edge threw a
  // shadow on it.
  uint32_t top = fDown ? darker(color, 0.3) : lighter(color, 0.2),
           bottom = fDown ? darker(color, 0.1) : darker(color, 0.12);
  brush.box(face, radius - 3, upright(face, top, bottom));
  if (!fDown) {
    Rect gloss{face.x, face.y, face.width, face.height * 0.46};
    // The gloss is a plain rectangle over the upper 46% of the face, so it is clipped to the
    // rounded corners. The clip must be undone before the rims, or the one for selected buttons,
    // which lies further out, would be cut off.
    brush.canvas.save();
    brush.canvas.clip(Path::roundedRect(face, radius - 3));
    brush.fill(Path(gloss), upright(gloss, kCream, kCream, 0.16, 0.03));
    brush.canvas.restore();
  }
  brush.rim(face, radius - 3, 3, upright(face, kCream, kCream, fDown ? 0.06 : 0.5, 0.08));
  if (look.state == State::Selected) brush.rim(all, radius, 8, upright(all, 0xFFF1C9, kBrass));
}

// A button whose symbol is a part of the picture.
void signButton(Brush& brush, const Look& look) {
  button(brush, look);
  // The shorter side sets the size, so the symbol stays square on wide buttons. It is drawn 4
  // above the middle, because the lip takes space at the bottom of the key.
  double side = std::min(brush.width, brush.height) * 0.56;
  Point center = brush.area().center();
  // An option `says` wins over a symbol. Without either, the text is made from the look's words.
  if (!look.stSymbol.empty() && look.option("says").empty()) {
    drawSymbol(brush, look.stSymbol, {center.x - side / 2, center.y - side / 2 - 4, side, side});
  } else {
    brush.text(look.option("says", titleOf(look.words)), brush.area().grown(-brush.width * 0.1, -brush.height * 0.24),
               {.font = kPlainFont});
  }
}

// A button with space for a sign at the left, in the part that isn't stretched.
void badged(Brush& brush, const Look& look) {
  button(brush, look);
  Rect badge{look.left * 0.12, brush.height * 0.12, look.left * 0.66, brush.height * 0.7};
  // Needs at least one word in the look, as the sign is the beginning of the first one.
  std::string letter = look.words[0].substr(0, 1);
  brush.text(letter, badge, {.font = kHeavyFont, .top = 0xFFFFFF, .bottom = 0xFFFFFF, .alphaShadow = 0.25});
  brush.fill(Path({look.left * 0.88, brush.height * 0.16, 4, brush.height * 0.62}), Paint(0xFFFFFF, 0.3));
}

// Draws a round button from discs that get smaller: shadow, dark edge, brass ring, dark groove,
// face. Every radius is a share of the shorter side, so on a side of 200 the face at 0.37 has a
// radius of 74, and the button stays round and centred in a picture that isn't square.
void round(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? look.color : kWine;
  if (look.state == State::Over) color = lighter(color, 0.2);
  if (look.state == State::Disabled) color = kGrey;
  double side = std::min(brush.width, brush.height);
  Point center = brush.area().center();
  auto disc = [&](double radius, double dy = 0) {
    return Rect{center.x - radius * side, center.y - radius * side + dy * side, 2 * radius * side, 2 * radius * side};
  };
  // The shadow is the lowest disc, 0.02 further down. It ends at 0.495 of the side below the
  // centre, just inside the picture's half.
  brush.fill(Path::ellipse(disc(0.475, 0.02)), Paint(kNight, 0.55));
  Rect ring = disc(0.47);
  brush.fill(Path::ellipse(ring), Paint(darker(kBrass, 0.6)));
  brush.fill(Path::ellipse(disc(0.455)), upright(ring, 0xFFEBB5, darker(kBrass, 0.28)));
  brush.fill(Path::ellipse(disc(0.385)), Paint(darker(color, 0.65)));
  Rect face = disc(0.37);
  bool fDown = look.state == State::Down;
  brush.fill(Path::ellipse(face),
             upright(face, fDown ? darker(color, 0.35) : lighter(color, 0.22), darker(color, fDown ? 0.1 : 0.25)));
  if (!fDown) {
    Rect gloss = {face.x + face.width * 0.12, face.y + face.height * 0.04, face.width * 0.76, face.height * 0.48};
    brush.fill(Path::ellipse(gloss), upright(gloss, kCream, kCream, 0.42, 0));
  }
  // "help" in the look comes before any symbol, and the words are used when there is no symbol.
  // Symbols for which `fSign` holds are drawn at 0.19 instead of 0.27.
  if (look.has("help")) {
    brush.text("?", disc(0.3), {.font = kHeavyFont});
  } else if (look.stSymbol.empty()) {
    brush.text(titleOf(look.words), disc(0.27), {.font = kPlainFont});
  } else {
    drawSymbol(brush, look.stSymbol, disc(fSign(look.stSymbol) ? 0.19 : 0.27, 0.005));
  }
}

// Shared by `checkbox` and `radio`, which differ in corners and sign. All insets are shares of the
// width, and the paper's radius is less by the same 7% as its inset, which keeps the brass border
// even around the corners.
void mark(Brush& brush, const Look& look, bool fRound) {
  bool fSet = look.state == State::Selected;
  // Some pictures tell only by their name that they are set, so a name with one of these parts
  // counts like the state Selected, whatever the state is.
  for (const char* part : {"checked", "_selected", "_check_", "/selected"})
    fSet |= look.name.find(part) != std::string::npos;
  Rect all = brush.area().grown(-brush.width * 0.06, -brush.height * 0.06);
  double radius = fRound ? all.width / 2 : all.width * 0.2;
  brush.box(all, radius, upright(all, lighter(kBrass, 0.3), darker(kBrass, 0.35)));
  Rect paper = all.grown(-all.width * 0.07, -all.width * 0.07);
  brush.box(paper, radius - all.width * 0.07,
            upright(paper, look.state == State::Over ? 0xFFFFFF : 0xE9DBC9, 0xFFFBF4));
  if (fSet && fRound) drawSymbol(brush, "DOT", paper.grown(-all.width * 0.13, -all.width * 0.13), kGo);
  if (fSet && !fRound) drawSymbol(brush, "CHECK", paper.grown(-all.width * 0.12, -all.width * 0.12), kBuy);
}

// The square form of `mark`, with a check when it is set.
void checkbox(Brush& brush, const Look& look) {
  mark(brush, look, false);
}

// The round form of `mark`, with a dot when it is set.
void radio(Brush& brush, const Look& look) {
  mark(brush, look, true);
}

// A tab. When it is selected, it looks like a part of the panel below it.
void tab(Brush& brush, const Look& look) {
  double radius = radiusOf(look, 34);
  // The box is taller than the picture by one radius, and the clip cuts that part off. So the
  // upper corners are round while the sides run straight into the lower edge, with no rim along
  // it.
  Rect all = brush.area(), tall{0, 0, all.width, all.height + radius};
  brush.canvas.save();
  brush.canvas.clip(Path(all));
  bool fSelected = look.state == State::Selected;
  uint32_t color = look.state == State::Over ? lighter(kPlum, 0.16)
                   : fSelected               ? lighter(kWine, 0.08)
                                             : darker(kPlum, 0.25);
  brush.box(tall, radius, Paint(fSelected ? kBrass : kNight));
  Rect face{4, 4, all.width - 8, tall.height};
  // The gradient spans the visible area, not the taller face, so that its darkest tone is reached
  // at the lower edge.
  brush.box(face, radius - 4, upright(all, lighter(color, 0.1), darker(color, 0.18)));
  brush.rim(face, radius - 4, 3, upright(all, kCream, kCream, 0.35, 0.05));
  brush.canvas.restore();
}

// A row of a list.
void item(Brush& brush, const Look& look) {
  double radius = radiusOf(look, 20);
  Rect all = brush.area();
  // Idle and disabled rows get just a faint veil and ignore the look's colour. The other states
  // are filled with that colour or, without one, with `kStay` under the pointer and `kWine`
  // otherwise.
  if (look.state == State::Up || look.state == State::Disabled) {
    brush.box(all, radius, upright(all, kCream, kCream, 0.1, 0.05));
  } else {
    uint32_t color = look.fColor ? look.color : look.state == State::Over ? kStay : kWine;
    brush.box(all, radius, upright(all, lighter(color, 0.1), darker(color, 0.2)));
    brush.rim(all, radius, 3, upright(all, kCream, kCream, 0.35, 0.1));
  }
}

// A button that opens a list, with an arrow at the right in the part that isn't stretched.
void chooser(Brush& brush, const Look& look) {
  Look row = look;
  // The right slice has to hold the arrow, so its width says nothing about the corners. In this
  // copy the left slice stands for both sides, and the recess and the veil over it get the same
  // radius.
  row.right = row.left;
  well(brush, row);
  if (look.state != State::Up)
    brush.box(brush.area(), radiusOf(row, 30), Paint(kCream, look.state == State::Over ? 0.16 : 0.07));
  double side = brush.height * 0.42;
  // The arrow's centre lies 45% of the right slice away from the right edge: 36 for a slice of 80.
  Point center{brush.width - look.right * 0.45, brush.height / 2};
  drawSymbol(brush, "DOWN", {center.x - side / 2, center.y - side / 2, side, side}, lighter(kBrass, 0.3));
}

// The knob of a scroll bar or slider.
void thumb(Brush& brush, const Look& look) {
  // The ends are half circles unless the slices are too small for them: a knob of 30 by 200 gets
  // 15, but with slices of 12 only 12.
  double radius = std::min({brush.width, brush.height, 2 * look.leastSlice()}) / 2;
  Rect all = brush.area();
  uint32_t color = look.lit(kBrass);
  brush.box(all, radius, Paint(darker(kBrass, 0.65)));
  Rect face = all.grown(-4, -4);
  // The shine runs across the knob: from top to bottom on a lying one, from left to right on a
  // standing one. A square knob counts as standing.
  Paint shine = brush.width > brush.height
                    ? upright(face, lighter(color, 0.5), darker(color, 0.3))
                    : Paint::linear({face.x, 0}, {face.right(), 0},
                                    {{0, lighter(color, 0.5)}, {0.5, color}, {1, darker(color, 0.35)}});
  brush.box(face, radius - 4, shine);
}

// Half the shorter side as radius gives round ends. The slices don't limit it here.
void gutter(Brush& brush, const Look&) {
  Rect all = brush.area();
  double radius = std::min(brush.width, brush.height) / 2;
  brush.box(all, radius, Paint(kNight, 0.6));
  brush.rim(all, radius, 3, Paint(kCream, 0.14));
}

// A thin gutter, whose ends can be stretched too.
void track(Brush& brush, const Look&) {
  // The groove is inset by 8 at its ends and by 14 at its sides, so a track that is 40 high has a
  // groove of 12.
  Rect groove = brush.width > brush.height ? brush.area().grown(-8, -14) : brush.area().grown(-14, -8);
  brush.box(groove, 8, Paint(kNight, 0.7));
  brush.rim(groove, 8, 2, Paint(kCream, 0.16));
}

// The filled part of a gutter, for progress.
void filling(Brush& brush, const Look& look) {
  Rect all = brush.area();
  double radius = std::min(radiusOf(look), std::min(brush.width, brush.height) / 2);
  uint32_t color = look.fColor ? look.color : kBrass;
  brush.box(all, radius, upright(all, lighter(color, 0.4), darker(color, 0.2)));
  // A white gloss over the upper third, inset by 3 so that the filling's own colour stays visible
  // around it.
  brush.box({all.x + 3, all.y + 3, all.width - 6, all.height * 0.36}, radius, Paint(0xFFFFFF, 0.28));
}

// Draws a brass line, which fades to `alphaEnd` at its far end.
void drawLine(Brush& brush, double alphaEnd) {
  double w = brush.width, h = brush.height;
  // The longer side gives the direction; a square picture gets a horizontal line.
  bool fFlat = w >= h;
  auto fade = [&](uint32_t color, double alpha) {
    // The line reaches full strength after 12% of its length and holds it up to 88%. The last stop
    // is multiplied by `alphaEnd`, so 0 fades it out and 1 keeps it at full strength to the edge.
    return Paint::linear({0, 0}, fFlat ? Point{w, 0} : Point{0, h},
                         {{0, color, 0}, {0.12, color, alpha}, {0.88, color, alpha}, {1, color, alpha * alphaEnd}});
  };
  // The thickness is 30% of the shorter side, but between 2 and 5. At a height of 20 it is 5:
  // brass from 5 to 10 and its shadow from 10 to 15, which meet in the middle.
  double thick = std::clamp(std::min(w, h) * 0.3, 2., 5.);
  Rect upper = fFlat ? Rect{0, h / 2 - thick, w, thick} : Rect{w / 2 - thick, 0, thick, h};
  brush.fill(Path(upper), fade(lighter(kBrass, 0.3), 0.9));
  brush.fill(Path(fFlat ? upper.moved(0, thick) : upper.moved(thick, 0)), fade(kNight, 0.6));
}

// A brass line that fades out at both ends. `halfLine` is its first half, and continues as a mirror image.
void line(Brush& brush, const Look&) {
  drawLine(brush, 0);
}

// The far end stays at full strength, because the mirror image joins there and a fade would leave
// a gap in the middle of the line.
void halfLine(Brush& brush, const Look&) {
  drawLine(brush, 1);
}

// A shadow that falls down from the upper edge.
void shade(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint::linear({0, 0}, {0, brush.height}, {{0, 0, 0.55}, {0.3, 0, 0.25}, {1, 0, 0}}));
}

// A shadow around a box in the middle.
void dropped(Brush& brush, const Look& look) {
  // The box is inset by 0.6 of the slice and then moved up by 0.2. With slices of 50 this leaves
  // 20 above, 30 at the sides and 40 below, so the shadow has more room where it falls.
  double reach = look.leastSlice();
  brush.shadow(brush.area().grown(-reach * 0.6, -reach * 0.6).moved(0, -reach * 0.2), reach * 0.4, reach, 0.7);
}

// A black veil at 55%. Without a left slice the corners are square, so the veil covers the picture
// completely.
void dark(Brush& brush, const Look& look) {
  brush.box(brush.area(), look.left > 0 ? radiusOf(look) : 0, Paint(0, 0.55));
}

// An open frame through which the background is visible.
void outline(Brush& brush, const Look& look) {
  // With a colour of its own, the frame is one flat rim whose measures come from the options
  // `radius` and `rim`. The brass frame below uses `radius` too, but takes its thickness from the
  // slices.
  if (look.fColor) return brush.rim(brush.area(), look.number("radius", 30), look.number("rim", 10), Paint(look.color));
  double radius = look.number("radius", radiusOf(look)), frame = std::min(14., look.leastSlice() * 0.45);
  Rect all = brush.area();
  brush.rim(all, radius, frame, Paint(darker(kBrass, 0.7)));
  // The bright rim starts 2 further in and is 4 thinner than the dark one, which stays visible as
  // an outline.
  brush.rim(all.grown(-2, -2), radius - 2, frame - 4, upright(all, lighter(kBrass, 0.4), darker(kBrass, 0.25)));
}

// A ribbon with notched ends, for titles.
void ribbon(Brush& brush, const Look& look) {
  // The notch is 28% of the height, but at most 12% of the width: 28 on a ribbon of 400 by 100, 12
  // on one of 100 by 100.
  double w = brush.width, h = brush.height, notch = std::min(h * 0.28, w * 0.12);
  uint32_t color = look.fColor ? look.color : kWine;
  // Gives the ribbon's six corners, moved inwards by `in`. The pointed ends move twice as far
  // sideways, as a slanted edge needs more than a straight one to show the same border.
  auto outline = [&](double in) {
    Path path;
    path.moveTo({in * 2, in}).lineTo({w - in * 2, in}).lineTo({w - notch - in, h / 2}).lineTo({w - in * 2, h - in});
    return path.lineTo({in * 2, h - in}).lineTo({notch + in, h / 2}).close();
  };
  brush.fill(outline(0), Paint(darker(color, 0.6)));
  brush.fill(outline(4), upright(brush.area(), lighter(color, 0.15), darker(color, 0.3)));
  // Two brass stripes, 4 high, near the upper and lower edges. They start and end 1.1 notches from
  // the sides, which keeps them clear of the notches.
  for (double y : {h * 0.12, h * 0.88}) {
    brush.fill(Path({notch * 1.1, y - 2, w - 2.2 * notch, 4}), Paint(lighter(kBrass, 0.3), 0.85));
  }
}

// The walls of the shell: velvet, which ends with a brass rail. On wide pictures that is at the bottom.
void velvet(Brush& brush, const Look& look) {
  Rect all = brush.area();
  uint32_t color = look.fColor ? look.color : kPlum;
  bool fWide = all.width > all.height * 2;
  // Shades along the short direction of a wall: from top to bottom on wide pictures, else from
  // left to right. The cloth and the rails share it, so both follow the same `fWide`.
  auto across = [&](const Rect& rect, std::vector<Paint::Stop> stops) {
    return Paint::linear({rect.x, rect.y}, fWide ? Point{rect.x, rect.bottom()} : Point{rect.right(), rect.y}, stops);
  };
  brush.fill(Path(all), across(all, {{0, darker(color, 0.55)}, {0.5, darker(color, 0.2)}, {1, darker(color, 0.6)}}));
  brush.fill(Path(all), Paint::linear({0, 0}, {0, all.height}, {{0, kBrass, 0.2}, {0.4, kBrass, 0}, {1, 0, 0.15}}));
  constexpr double kRail = 8;
  // A picture that isn't wide has a rail on both sides. Exactly twice as wide as high, such as 800
  // by 400, still counts as not wide.
  std::vector<Rect> rails{{0, 0, kRail, all.height}, {all.width - kRail, 0, kRail, all.height}};
  if (fWide) rails = {{0, all.height - kRail, all.width, kRail}};
  for (const Rect& rail : rails) {
    brush.fill(Path(rail),
               across(rail, {{0, darker(kBrass, 0.5)}, {0.5, lighter(kBrass, 0.4)}, {1, darker(kBrass, 0.6)}}));
  }
}

// A bubble with a tail, which is part of the picture. `tail=` is its length.
void callout(Brush& brush, const Look& look) {
  double length = look.number("tail", 50);
  // Any value other than "right", also none, lets the tail point down.
  bool fDown = look.option("to") != "right";
  // The body gives up the tail's length on one side. In a picture of 300 by 200 with a tail of 50,
  // the body is 300 by 150, the root lies at (150, 148) and the tip at (150, 200). The root is 2
  // inside the body, so no seam shows between them.
  Rect all = brush.area(), body{0, 0, all.width - (fDown ? 0 : length), all.height - (fDown ? length : 0)};
  Point root = fDown ? Point{all.center().x, body.bottom() - 2} : Point{body.right() - 2, all.center().y};
  // Half the tail's width at its root: 35 for a length of 50, and 24 at least, so that a short
  // tail doesn't get too thin.
  Point aside = (fDown ? Point{1, 0} : Point{0, 1}) * std::max(24., length * 0.7);
  Point tip = fDown ? Point{root.x, all.bottom()} : Point{all.right(), root.y};
  brush.box(body, look.number("radius", 28), Paint(look.color));
  brush.fill(props::polygon({root - aside, root + aside, tip}), Paint(look.color));
}

// Leaves the picture as the brush has it, for kinds that shall show nothing.
void nothing(Brush&, const Look&) {}

// The line below a text that is a link.
void underline(Brush& brush, const Look&) {
  // The line is 4 high and has 4 of free space below it, measured from the lower edge, so a higher
  // picture moves it down.
  brush.fill(Path(Rect{0, brush.height - 8, brush.width, 4}), Paint(0xFFFFFF, 0.7));
}

// Fills the picture to its corners with one colour, white if the look has none.
void plain(Brush& brush, const Look& look) {
  brush.fill(Path(brush.area()), Paint(look.fColor ? look.color : 0xFFFFFF));
}

// The names are given by hand and needn't match the functions: `signButton` is "sign" and
// `halfLine` is "halfline". The helpers `body`, `mark` and `drawLine` have no entry, as they need
// arguments that a look doesn't give.
const Feature feature{
    Kind{"panel", &panel},         Kind{"sheet", &sheet},     Kind{"well", &well},
    Kind{"rise", &rise},           Kind{"bubble", &bubble},   Kind{"pointer", &pointer},
    Kind{"tail", &tail},           Kind{"field", &field},     Kind{"button", &button},
    Kind{"sign", &signButton},     Kind{"badged", &badged},   Kind{"headed", &headed},
    Kind{"round", &round},         Kind{"tab", &tab},         Kind{"item", &item},
    Kind{"chooser", &chooser},     Kind{"thumb", &thumb},     Kind{"gutter", &gutter},
    Kind{"filling", &filling},     Kind{"line", &line},       Kind{"shade", &shade},
    Kind{"dropped", &dropped},     Kind{"dark", &dark},       Kind{"outline", &outline},
    Kind{"checkbox", &checkbox},   Kind{"radio", &radio},     Kind{"ribbon", &ribbon},
    Kind{"velvet", &velvet},       Kind{"nothing", &nothing}, Kind{"plain", &plain},
    Kind{"track", &track},         Kind{"callout", &callout}, Kind{"halfline", &halfLine},
    Kind{"underline", &underline},
};

}  // namespace surfaces_cpp

}  // namespace standin
