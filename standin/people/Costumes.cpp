/*
 * Draws headwear, a long beard and ornaments for the chest as flat shapes around a joint of the
 * figure, with y growing downwards. A draw function fills its own Sketch from back to front, since
 * later shapes cover earlier ones, and takes colours from the Fitting. It then hands the sketch
 * over through putHat(), putOnHead() or putOnChest(). Callers reach the functions by the tables
 * that headgear() and trimmings() return.
 */
#include <cmath>

#include "standin/art/Theme.h"
#include "standin/people/Tailoring.h"

// Clothes for portraits, which no shop has. They are flat drawings, from the front.

namespace standin::people {
namespace costumes_cpp {

using namespace dye;
using theme::darker;
using theme::lighter;

// A symmetric shape, from its right half, which begins and ends in the middle.
Lines whole(std::string_view stRight) {
  return {symmetric(curve(stRight))};
}

Lines pair(const Line& right) {
  return {right, mapped(right, Matrix::scaling(-1, 1))};
}

// Fills an area, which is darker on the side away from the light.
void shaded(Sketch& sketch, const Lines& area, uint32_t color) {
  sketch.shape(area, color);
  Rect bounds = boundsOf(area);
  // The oval reaches beyond the area, so it is clipped. Without the release below, later shapes of
  // the sketch would be cut too.
  sketch.clip(area);
  // The shade starts 0.34 - 0.12 = 0.22 of the width inside the right edge. For an area from x -50
  // to 50 the oval has its centre at 62 and a radius of 34, so it begins at 28.
  sketch.fill({oval({bounds.right() + bounds.width * 0.12, bounds.center().y}, bounds.width * 0.34, bounds.height)},
              {0x3A0C34, 0.14});
  sketch.unclip();
}

// Things on the head. Its top is 105 above its joint, and it is 49 wide to each side.

void drawHardHat(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -126 C36 -126 56 -106 57 -76 L0 -76"), f.color);
  sketch.shape(whole("M0 -130 Q8 -130 10 -125 L9 -82 L0 -82"), lighter(f.color, 0.25));
  sketch.shape(whole("M0 -83 Q44 -84 66 -76 Q68 -69 60 -69 Q30 -73 0 -72"), darker(f.color, 0.1));
  putHat(f, sketch, 76);
}

void drawPeakedCap(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -133 Q44 -128 66 -110 Q64 -98 52 -90 L0 -90"), f.color);
  sketch.shape(whole("M0 -95 L53 -93 L52 -77 L0 -79"), kSoot);
  sketch.shape(whole("M0 -82 L52 -79 Q40 -66 0 -66"), 0x1B1822);
  sketch.stroke(whole("M0 -83 Q30 -83 51 -81"), 2.4, f.accent);
  sketch.shape({star({0, -110}, 12, 5, 0.5)}, f.accent, 1);
  putHat(f, sketch, 78);
}

void drawStetson(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -128 Q14 -142 30 -136 Q44 -120 48 -84 L0 -84"), f.color);
  sketch.shape(whole("M0 -96 Q28 -96 46 -100 L48 -84 L0 -80"), f.accent, 1);
  shaded(sketch, whole("M0 -85 Q56 -85 76 -104 Q92 -108 90 -94 Q78 -68 0 -72"), lighter(f.color, 0.12));
  putHat(f, sketch, 80);
}

void drawPointedHat(Fitting& f) {
  Sketch sketch;
  shaded(sketch, {curve("M-46 -84 Q-26 -130 -4 -160 Q18 -172 44 -150 Q24 -152 22 -142 Q32 -112 46 -84")}, f.color);
  shaded(sketch, {oval({0, -82}, 78, 12)}, darker(f.color, 0.12));
  sketch.fill({star({-8, -112}, 11, 5, 0.45), star({8, -138}, 6, 5, 0.45), star({22, -104}, 5, 5, 0.45)}, f.accent);
  putHat(f, sketch, 82);
}

void drawToque(Fitting& f) {
  Sketch sketch;
  // The three puffs are one area, so they share one shade. Their bounds run from x -62 to 62,
  // which makes it start near 35: only the right puff is darkened.
  shaded(sketch, {oval({-36, -122}, 26, 22), oval({36, -122}, 26, 22), oval({0, -132}, 32, 24)}, f.color);
  shaded(sketch, whole("M0 -108 L46 -108 L50 -78 L0 -80"), f.color);
  putHat(f, sketch, 80);
}

void drawTurban(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -134 C44 -136 70 -104 54 -62 Q30 -70 0 -84"), f.color);
  sketch.stroke(pair(curve("M0 -88 Q30 -110 52 -108")) + pair(curve("M0 -86 Q34 -92 58 -84")), 1.4, kCrease);
  sketch.shape({lock({0, -100}, {-4, -130}, {14, -150}, 13)}, kGilt, 1);
  sketch.shape({oval({0, -96}, 9, 11)}, f.accent);
  putHat(f, sketch, 62);
}

void drawFootballHelmet(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -120 C44 -120 66 -90 62 -44 Q62 -12 44 -6 Q42 -30 45 -58 Q36 -72 0 -72"), f.color);
  sketch.fill({box(-7, -119, 7, -73)}, f.accent);
  Lines bars = Lines{curve("M-50 -24 Q0 -14 50 -24"), curve("M-46 -10 Q0 22 46 -10")} + pair({{20, -19}, {18, 3}});
  // The wider dark stroke leaves an edge of (5.4 - 3.2) / 2 = 1.1 on both sides of the light one.
  // All bars are stroked dark first, so that no dark edge crosses a light bar where they meet.
  sketch.stroke(bars, 5.4, kSoot);
  sketch.stroke(bars, 3.2, 0xD5D8E0);
  putHat(f, sketch, -60);
}

void drawSpaceHelmet(Fitting& f) {
  Sketch sketch;
  Lines glass{oval({0, -48}, 72, 72)};
  sketch.fill(glass, {0x9FD8FF, 0.16});
  sketch.stroke(glass, 11, darker(f.color, 0.6));
  sketch.stroke(glass, 8, f.color);
  sketch.stroke({curve("M-54 -70 Q-46 -96 -20 -105")}, 5, {0xFFFFFF, 0.7});
  sketch.shape(whole("M0 18 Q26 18 44 8 L48 22 Q26 33 0 33"), f.accent);
  f.putOnHead("hat", 140, sketch);
}

void drawCrown(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 -142 L12 -116 L25 -136 L31 -112 L46 -126 L39 -92 Q20 -97 0 -97"), f.color);
  sketch.shape({oval({0, -107}, 5, 6)}, 0xD8393F, 0.8);
  sketch.shape(pair(oval({24, -104}, 3.6, 4)), 0x3B76D1, 0.8);
  f.putOnHead("hat", 140, sketch);
}

void addFlower(Sketch& sketch, Point at, double radius, uint32_t color, uint32_t colorHeart) {
  Lines petals;
  for (int i = 0; i < 5; ++i) {
    double rad = i * 72 * kDegree;
    // Angle 0 points straight up. The centres are 0.55 of the radius from the middle and the
    // petals half of it in radius, so neighbours overlap, but a small gap stays in the middle,
    // which the heart covers.
    petals.push_back(oval(at + Point{std::sin(rad), -std::cos(rad)} * radius * 0.55, radius / 2, radius / 2));
  }
  sketch.shape(petals, color, 0.8);
  sketch.fill({oval(at, radius * 0.3, radius * 0.3)}, colorHeart);
}

void drawWreath(Fitting& f) {
  Sketch sketch;
  // The outer flowers come first, so the middle one ends up on top. They sink towards the sides: x
  // 48 gives y -100 + 2304 / 110, about -79. A leaf is drawn before its flower, which hides its
  // root.
  for (double x : {-48., 48., -26., 26., 0.}) {
    Point at{x, -100 + x * x / 110};
    sketch.shape({lock(at, at + Point{x * 0.2, -10}, at + Point{x * 0.45, -19}, 11, 0.5)}, f.color, 0.8);
    addFlower(sketch, at, 11, f.accent, f.color);
  }
  f.putOnHead("hat", 140, sketch);
}

void drawHorns(Fitting& f) {
  Sketch sketch;
  sketch.shape(pair(curve("M22 -102 Q44 -112 44 -138 Q66 -112 42 -88 Q30 -92 22 -102")), f.color);
  f.putOnHead("hat", 140, sketch);
}

void drawHalo(Fitting& f) {
  Sketch sketch;
  // The ring's lowest point is y -117, or -112.5 with half of this stroke. That is 7.5 above the
  // top of the head, so the halo floats.
  sketch.stroke({oval({0, -126}, 40, 9)}, 9, darker(f.color, 0.45));
  sketch.stroke({oval({0, -126}, 40, 9)}, 6, f.color);
  f.putOnHead("hat", 140, sketch);
}

void drawLongBeard(Fitting& f) {
  Sketch sketch;
  // In the middle the beard begins at y -4 and the moustache at -20, which leaves room for the
  // mouth between them.
  shaded(sketch, whole("M0 -4 Q18 -4 24 -18 Q40 -22 47 -40 Q54 20 0 74"), f.color);
  sketch.shape(pair(lock({0, -20}, {18, -24}, {34, -6}, 11)), f.color, 1);
  f.putOnHead("beard", 135, sketch);
}

// Things on the chest, measured from the root of the neck.

void putOnChest(Fitting& f, const Sketch& sketch) {
  Sketch placed;
  // Up is negative y, so subtracting the neck's height moves the origin of the drawing from the
  // joint up to the root of the neck.
  placed.add(sketch, Matrix::translation(0, -heights(f).neck));
  f.put("trimming", Marker::TorsoUpper, 95, placed);
}

void drawBadge(Fitting& f) {
  Sketch sketch;
  sketch.shape({star({27, 40}, 11, 6, 0.6)}, f.color, 1);
  putOnChest(f, sketch);
}

void drawKerchief(Fitting& f) {
  Sketch sketch;
  shaded(sketch, whole("M0 6 Q14 4 20 -6 L27 2 Q20 28 0 44"), f.color);
  sketch.fill(pair(oval({11, 16}, 1.8, 1.8)) + Lines{oval({0, 28}, 1.8, 1.8)}, f.accent);
  putOnChest(f, sketch);
}

void drawStethoscope(Fitting& f) {
  Sketch sketch;
  sketch.stroke(pair(curve("M19 -4 Q33 14 28 44")), 4, f.color);
  sketch.shape({oval({28, 48}, 7, 7)}, 0xC9CED9, 1);
  sketch.stroke({curve("M-36 60 Q-28 30 -20 60")}, 2.6, 0x8F95A3);
  putOnChest(f, sketch);
}

void drawGarland(Fitting& f) {
  Sketch sketch;
  for (int i = -4; i <= 4; ++i) {
    double rad = i * 22 * kDegree;
    // The flowers hang on half an ellipse: i 0 is the lowest, at (0, 46), and i 4 is near (28, 2).
    // A negative odd i has the remainder -1, which is also true, so the colours alternate on both
    // sides.
    addFlower(sketch, {std::sin(rad) * 28, std::cos(rad) * 46}, 9, i % 2 ? f.accent : f.color, kLinen);
  }
  putOnChest(f, sketch);
}

}  // namespace costumes_cpp

std::span<const Cut> headgear() {
  using namespace costumes_cpp;
  // The table is static because the returned span only points to it.
  static const Cut cuts[] = {
      {Cut::kAll, "Hard Hat", &drawHardHat},
      {Cut::kAll, "Peaked Cap", &drawPeakedCap},
      {Cut::kAll, "Stetson", &drawStetson},
      {Cut::kAll, "Pointed Hat", &drawPointedHat},
      {Cut::kAll, "Toque", &drawToque},
      {Cut::kAll, "Turban", &drawTurban},
      {Cut::kAll, "Football Helmet", &drawFootballHelmet},
      {Cut::kAll, "Space Helmet", &drawSpaceHelmet},
      {Cut::kAll, "Crown", &drawCrown},
      {Cut::kAll, "Wreath", &drawWreath},
      {Cut::kAll, "Horns", &drawHorns},
      {Cut::kAll, "Halo", &drawHalo},
  };
  return cuts;
}

std::span<const Cut> trimmings() {
  using namespace costumes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Long Beard", &drawLongBeard}, {Cut::kAll, "Badge", &drawBadge},
      {Cut::kAll, "Kerchief", &drawKerchief},    {Cut::kAll, "Stethoscope", &drawStethoscope},
      {Cut::kAll, "Garland", &drawGarland},
  };
  return cuts;
}

}  // namespace standin::people
