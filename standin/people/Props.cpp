/*
 * Draws a skateboard, a bumper car, a potion and a sign, and offers the first three as lists of
 * cuts. A cut pairs a drawing function with its colourways; the function gets a Fitting, builds
 * its shapes in one or more sketches, and hands them back to the Fitting under a name and a layer
 * number. Within a sketch later shapes cover earlier ones, so the order of the calls matters.
 */
#include <cmath>
#include <tuple>

#include "standin/art/Theme.h"
#include "standin/people/Tailoring.h"

// Things that people ride, drink, or have above their heads.

namespace standin::people {

namespace props_cpp {

using namespace dye;

// A board. The rider stands on the origin, and is lifted by the height of everything below that.
void drawBoard(Fitting& f) {
  auto plate = [&](double c, double width, double length) {
    Line line;
    for (Point point : spline(symmetric(
             {{0, -length}, {width * 0.8, -length * 0.85}, {width, 0}, {width * 0.8, length * 0.85}, {0, length}}))) {
      // The ends bend upwards: from 70 off the middle on, the height grows by 0.3 per unit, so the
      // tip at 100 is 9 higher.
      line.push_back(f.project({point.x, point.y, c + std::max(0., std::fabs(point.y) - 70) * 0.3}, 0.12));
    }
    return line;
  };
  Sketch sketch;
  // The wheels come first, so that the boards cover their upper parts.
  for (double b : {58., -58.}) {
    for (double a : {-28., 28.}) sketch.shape({oval(f.project({a, b, -15}, 0.06), f.facing() ? 9 : 7, 9)}, kLinen);
  }
  sketch.shape({plate(-5, 42, 100)}, theme::darker(f.color, 0.3));
  sketch.shape({plate(0, 42, 100)}, f.color);
  sketch.fill({plate(0, 12, 92)}, f.accent);
  f.put("board", Marker::Base, 0, sketch);
}

// A bumper car. The driver's pelvis is at the origin.
void drawCar(Fitting& f) {
  Solid body =
      f.solid({{-74, 98, 118, -30}, {-40, 106, 124, -30}, {-4, 101, 112, -26}, {22, 92, 88, -12}, {32, 89, 78, -6}});
  auto paint = [](Sketch& sketch, const Solid& solid, double cFrom, double cTo, uint32_t color) {
    Lines area{solid.outline(cFrom, cTo)};
    sketch.shape(area, color);
    sketch.clip(area);
    solid.gleam(sketch, -0.55, 0.3, 0.45);
    solid.shade(sketch);
    sketch.unclip();
  };
  Sketch inside, sketch;
  sketch.stGroup = inside.stGroup = "car";
  inside.shape({oval(body.middle(30), body.radius(30), 10)}, theme::darker(f.color, 0.55));
  Solid rest = f.solid({{20, 52, 13, 50}, {70, 52, 12, 54}, {88, 42, 9, 56}, {93, 22, 5, 56}, {94, 0, 0, 56}});
  // Seen from behind, the backrest is nearer than the driver and joins the front sketch; otherwise
  // it goes inside, behind the driver.
  paint(f.fBack() ? sketch : inside, rest, 20, rest.top(), 0xF2E2C4);
  Line wheel = oval(f.project({0, -62, 46}), f.fSide() ? 7 : 26, 22);
  wheel.push_back(wheel[0]);
  if (!f.fBack()) sketch.stroke({wheel, {f.project({0, -62, 46}), f.project({0, -80, 10})}}, 6, kSoot);
  paint(sketch, body, -70, 30, f.color);
  sketch.stroke(body.ringAt(-8), 7, f.accent);
  for (double deg : {-32., 32.}) sketch.shape(body.decal({deg, -30}, oval({}, 12, 11)), 0xFFF2B0);
  for (double deg : {-150., 150.}) sketch.shape(body.decal({deg, -30}, oval({}, 10, 6)), 0xF0523C);
  for (double deg : {-90., 90.}) sketch.fill(body.decal({deg, -32}, star({}, 15, 5, 0.45)), f.accent);
  paint(sketch, body.grown(7), -76, -54, kSoot);
  // Lamps run around its edge.
  Line lamps;
  // Fifteen lamps, from -180 to 156. 180 is left out because it is the same place as -180.
  for (int deg = -180; deg < 180; deg += 24) lamps.push_back({double(deg), -8});
  sketch.stGroup = {};
  // The layers put the driver between the two sketches: the seat at -10, the car at 250, and the
  // lamps one above that.
  f.put("seat", Marker::Pelvis, -10, inside);
  f.put("car", Marker::Pelvis, 250, sketch);
  putGlints(f, "lamps", Marker::Pelvis, 251, body, lamps).dframe = 1;
  // Has to follow the last put, because it changes the parts collected so far.
  for (Part& part : f.rgpart) {
    part.pivot = {};
    part.fForeshortened = false;
  }
}

// A potion. It isn't visible on the avatar, so this is only for its picture.
void drawPotion(Fitting& f) {
  Lines flask{curve("M-9 -52 L9 -52 L9 -28 C40 -16 36 30 0 30 C-36 30 -40 -16 -9 -28")};
  Sketch sketch;
  // The stopper reaches 2 units into the neck, and the flask drawn over it hides that end.
  sketch.shape({box(-7, -63, 7, -50)}, 0xB9834F);
  sketch.shape(flask, 0xE4F1F8);
  sketch.clip(flask);
  // The liquid is drawn wider and deeper than the flask. The clip gives it its sides, and only the
  // wavy surface shows as drawn.
  sketch.fill({curve("M-40 -10 Q-16 -18 0 -10 Q16 -2 40 -12 L40 40 L-40 40")}, f.color);
  sketch.fill({oval({8, 8}, 4, 4), oval({-5, 16}, 2.5, 2.5), oval({15, -1}, 2, 2)}, {0xFFFFFF, 0.6});
  sketch.stroke({curve("M-14 -17 Q-25 -8 -23 6")}, 3.5, {0xFFFFFF, 0.7});
  f.put("flask", Marker::Base, 0, sketch);
}

}  // namespace props_cpp

void drawSign(Fitting& f) {
  Sketch sketch;
  sketch.shape({oval({0, -165}, 26, 26), {{-9, -143}, {9, -143}, {0, -128}}}, f.variant ? 0x3B76D1 : 0xF0A92C);
  // With a variant this is a blue question mark, and without one an orange exclamation mark. Both
  // share the dot below.
  sketch.stroke({curve(f.variant ? "M-8 -173 C-7 -185 11 -184 8 -172 Q6 -168 0 -165 L0 -162" : "M0 -181 L0 -162")}, 6,
                dye::kLinen);
  sketch.fill({oval({0, -151}, 3.8, 3.8)}, dye::kLinen);
  f.putOnHead("sign", 200, sketch);
}

std::span<const Cut> boards() {
  using namespace props_cpp;
  // Static, because the span that is returned points into it.
  static const Cut cuts[] = {{Cut::kAll, "Skateboard", &drawBoard, {kTeal, kRed, kPurple, kBlack}}};
  return cuts;
}

std::span<const Cut> cars() {
  using namespace props_cpp;
  static const Cut cuts[] = {{Cut::kAll, "Bumper Car", &drawCar, {kRed, kBlue, kYellow, kPink}}};
  return cuts;
}

std::span<const Cut> potions() {
  using namespace props_cpp;
  static const Cut cuts[] = {
      {Cut::kAll,
       "Potion",
       &drawPotion,
       {{{"Giant's", 0xF08A2C}, {"Shrinking", 0x3B76D1}, {"Glowing", 0xF6C945}, {"Goblin", 0x62B85A}}}}};
  return cuts;
}

}  // namespace standin::people
