/*
 * Draws heads with their ears and beards, and the eyes, brows, noses and mouths that go on them.
 * putHead() takes the outline of the solid from skull(), draws the head and notes in the regs of
 * the new part where eyes, nose and mouth belong. The features are drawn around their own origin,
 * and nose and mouth pass through putFeature(), which mirrors them for a face that looks left. The
 * Fitting carries the view, the sex and the variant. The variant selects a row or a branch, so the
 * numbers in the lists at the end must agree with the drawing code.
 */
#include <algorithm>
#include <cmath>

#include "standin/people/Tailoring.h"

// Heads, and the features that the client puts on them. Heights are relative to the head's joint, just above the chin.

namespace standin::people {

namespace faces_cpp {

constexpr uint32_t kLash = 0x2A141C;
constexpr double kEyes = 45, kNose = 27, kMouth = 12;

// The places of the features on a face that looks to the right.
struct Layout {
  // These are x offsets from the middle of the head, and putHead() multiplies them by the side to
  // mirror them. eyeNear is the smaller x of the two eyes; in a profile both are 34.
  double eyeNear, eyeFar, nose, mouth;
};
Layout layoutOf(const Fitting& f) {
  return f.fSide() ? Layout{34, 34, 54, 41.5} : f.facing() ? Layout{0, 34, 23, 20.5} : Layout{-21, 21, 0, 0};
}

void drawEar(Sketch& sketch, const Fitting& f, double x, double outwards) {
  Sketch ear;
  ear.fill({oval({-2, 0}, 7, 9)}, kSkin);
  Line rim = curve("M-3 -8 C2 -15 11 -11 9 -2 C8 4 5 11 -2 10");
  ear.fill({rim}, kSkin);
  ear.stroke({rim}, kOutline, edgeOf(kSkin));
  if (!f.fBack()) ear.stroke({curve("M1 -5 C5 -8 6 -2 2 3")}, 1.1, {edgeOf(kSkin), 0.5});
  if (!f.fMale) ear.shape({oval({2, 11}, 2.4, 2.4)}, dye::kGilt, 0.6);
  sketch.add(ear, {outwards, 0, 0, 1, x, -39});
}

// The beard is called after the clip is released, so it may reach beyond the head's outline, and
// before the ear of a turned head, which lies on top. As a plain function pointer it takes only
// lambdas without captures. Null means no beard.
Part& putHead(Fitting& f, void (*beard)(Sketch&, const Solid&) = nullptr) {
  Solid head = skull(f, f.variant);
  Lines area{head.outline()};
  double side = f.facing() ? f.facing() : 1;
  Layout at = layoutOf(f);
  Sketch sketch;
  sketch.stGroup = "head";
  if (!f.facing()) drawEar(sketch, f, 48, 1), drawEar(sketch, f, -48, -1);
  sketch.shape(area, kSkin);
  sketch.stGroup = {};
  sketch.clip(area);
  // A crescent-shaped shadow follows the jaw.
  Line lit = mapped(area[0], Matrix::translation(-6.5, -3));
  // The polygon runs down the right side, along the bottom and back up along the shifted outline.
  // Clipped to the head, only the strip between the two outlines remains. This relies on outline()
  // starting at the chin and going up the right side in its first half.
  Line dark{{80, -120}, {80, 40}, {lit[0].x, 40}};
  for (std::size_t i = 0; i < lit.size() / 2; ++i) dark.push_back(lit[i]);
  sketch.fill({dark}, {0x3A0C34, 0.12});
  for (double x : {at.eyeNear - 7, at.eyeFar + 7}) {
    // The cheeks come in order of rising x, so break drops the rest. From the front they are at
    // -28 and 28. In a profile they would be at 27 and 41, and the second is left out as it lies
    // beyond the eye at 34.
    if (f.fBack() || (f.fSide() && x > at.eyeFar)) break;
    for (double size : {1., 0.75})
      sketch.fill({oval({x * side, -26}, 11 * size, 7 * size)}, {0xF0484E, f.fMale ? 0.05 : 0.09});
    if (f.variant == 5) sketch.fill({oval({x * side, -25}, 10, 7)}, {0xF0484E, 0.2});
    if (f.variant == 3 && x > 0) sketch.fill({oval({x * side * 0.75, -19}, 1.6, 1.6)}, 0x4A2218);
    if (f.variant != 2) continue;
    for (Point spot : {Point{-5, 0}, Point{0, 3}, Point{4, -1}, Point{-1, -3}}) {
      sketch.fill({oval(Point{x * side * 0.9, -29} + spot, 0.9, 0.9)}, {0x7A3A1E, 0.55});
    }
  }
  sketch.unclip();
  if (beard && !f.fBack()) beard(sketch, head.grown(1));
  if (f.facing()) drawEar(sketch, f, side * (f.fSide() ? -6 : -40), -side);

  Part& part = f.putOnHead("head", 50, sketch);
  if (f.fBack()) return part;
  // Eye 1 is at the left of the screen, and 2 at the right. For a profile the client uses only one of them.
  if (f.view != 1) part.regs[1] = {side > 0 ? at.eyeNear : -at.eyeFar, -kEyes};
  // When the head looks left, the places swap so that eye 1 stays on the left: in a half turned
  // view eye 1 then gets x -34 and eye 2 gets 0.
  if (f.view != 5) part.regs[2] = {side > 0 ? at.eyeFar : -at.eyeNear, -kEyes};
  part.regs[5] = {at.nose * side, -kNose};
  part.regs[6] = {at.mouth * side, -kMouth};
  return part;
}

void drawHead(Fitting& f) {
  putHead(f);
}

// Outlines the beard on the surface of the head, not on the screen. Heights grow upwards here,
// from -14 at the chin to 22 above the mouth, and x runs around the head, so its 100 may exceed
// the half width of 49.
Lines jaw(const Solid& head) {
  return head.patch(symmetric(spline({{0, 22},
                                      {16, 22},
                                      {32, 17},
                                      {54, 20},
                                      {70, 32},
                                      {76, 52},
                                      {76, 52},
                                      {88, 52},
                                      {88, 52},
                                      {92, 20},
                                      {100, -14},
                                      {100, -14},
                                      {0, -14}})));
}

void drawFullBeard(Fitting& f) {
  putHead(f, [](Sketch& sketch, const Solid& head) {
    sketch.shape(jaw(head), Kavatarcolor::Hair, 1.2);
    sketch.fill(head.patch(oval({0, 10}, 22, 6.5)), kSkin);
  });
}

void drawStubble(Fitting& f) {
  // The head arrives grown by 1, and shrinking it by 1 puts the shade back on the skin.
  putHead(f, [](Sketch& sketch, const Solid& head) { sketch.fill(jaw(head.grown(-1)), {0x2A1A22, 0.2}); });
}

void drawGoatee(Fitting& f) {
  putHead(f, [](Sketch& sketch, const Solid& head) {
    sketch.shape(head.patch(symmetric(curve("M0 21.5 Q22 23 28 13 Q14 17 0 18"))) +
                     head.patch(symmetric(curve("M0 1 Q6 -3 22 -2 Q40 -8 60 -14.5 L0 -14.5"))),
                 Kavatarcolor::Hair, 1);
  });
}

// Draws the eye at the right of the screen, in four frames from open to closed.
void drawEye(Fitting& f) {
  static constexpr struct {
    double width, top, bottom, lift;
  } kShapes[] = {{11.5, 14, 11, 1.5}, {12.5, 12, 9, 4},  {12, 10.5, 9, 0},
                 {10.8, 15.5, 12, 0}, {13.5, 9.5, 7, 7}, {11.5, 10, 12, -4}};
  auto [width, top, bottom, lift] = kShapes[f.variant];
  if (f.fMale) width -= 0.8, top -= 1.8, bottom -= 1.5, lift /= 2;
  auto lid = [&](double height) {
    Line line;
    // Samples a cubic curve between the corners of the eye at 15 points. The limit is 1.01 because
    // the summed steps may end slightly above 1, and the lashes need the last point, index 14. The
    // height is only a control point: 14 with a lift of 1.5 gives a lid about 10 above the middle.
    for (double t = 0; t < 1.01; t += 1. / 14) {
      double r = 1 - t;
      line.push_back(Point{-width, 2} * (r * r * r) + Point{-width * 0.85, 2 - height} * (3 * r * r * t) +
                     Point{width * 0.7, -height - lift} * (3 * r * t * t) + Point{width, 1 - lift} * (t * t * t));
    }
    return line;
  };
  Sketch sketch;
  // The upper lid sinks from frame to frame while the lower one stays. In frame 3 it is nearly
  // flat. In frame 4 it lies below the middle, and white and iris are left out, so that only the
  // lid and a woman's lashes are drawn.
  for (double height : {top, top * 0.55, 0., -bottom * 0.6}) {
    ++sketch.frame;
    Line upper = lid(height), lower = lid(-bottom), white = upper;
    white.insert(white.end(), lower.rbegin(), lower.rend());
    if (sketch.frame < 4) {
      sketch.fill({white}, 0xFFFDFA);
      sketch.stGroup = sketch.frame == 1 ? "pupil" : "iris";
      sketch.clip({white});
      Point middle{-0.6, -0.6};
      double radius = f.fMale ? 7 : 7.6;
      sketch.fill({oval(middle, radius + 0.7, radius + 1.2)}, kLash);
      sketch.fill({oval(middle, radius, radius + 0.5)}, Kavatarcolor::Eye);
      sketch.fill({oval(middle + Point{0, 4}, radius * 0.62, 2.8)}, {0xFFFFFF, 0.22});
      sketch.fill({oval(middle, radius * 0.54, radius * 0.58)}, 0x170B12);
      sketch.stroke({upper}, 6.5, {kLash, 0.2});
      sketch.fill({oval(middle + Point{2.4, -2.8}, 2.1, 2.1)}, 0xFFFFFF);
      sketch.unclip();
      sketch.stGroup = {};
      sketch.stroke({lower}, 0.9, {kLash, 0.5});
    }
    sketch.stroke({upper}, f.fMale ? 2 : 2.3, kLash);
    if (!f.fMale) {
      sketch.fill({lock(upper[9], upper[14] + Point{0, -1.5}, upper[14] + Point{5, -3.5}, 3.6, 0.5),
                   lock(upper[10], upper[11] + Point{1.5, -1}, upper[11] + Point{4.2, -4.4}, 2)},
                  kLash);
    }
  }
  f.putOnHead("eye", 0, sketch);
}

void drawBrow(Fitting& f) {
  static constexpr struct {
    Point from, via, to;
    double width;
  } kShapes[] = {{{-10, -12}, {3, -18.5}, {14, -11}, 3.2},   {{-10, -13.5}, {4, -21}, {14, -11.5}, 2.7},
                 {{-11, -12.5}, {3, -16}, {14, -11.5}, 4.3}, {{-11, -15}, {2, -15.5}, {14, -15}, 3.4},
                 {{-10, -10}, {5, -17}, {15, -19}, 3.6},     {{-9, -16}, {2, -26}, {13, -15}, 1.6}};
  const auto& shape = kShapes[f.variant];
  Sketch sketch;
  // The brow is drawn from its inner to its outer end. On a man 3.2 becomes 4.64 wide, and the
  // flag converts to a shift of 1 downwards.
  sketch.fill({mapped(lock(shape.from, shape.via, shape.to, shape.width * (f.fMale ? 1.45 : 1), 0.2),
                      Matrix::translation(0, f.fMale))},
              Kavatarcolor::Eyebrow);
  f.putOnHead("brow", 0, sketch);
}

// Adds a nose or a mouth. The client centres it by its bounds, so these are extended: its middle has to be nearer to
// the side to which the face looks.
void putFeature(Fitting& f, const char* stName, const Sketch& looksRight, double width) {
  if (f.fBack()) return;
  double share = f.fSide() ? 1 : f.facing() ? 0.75 : 0.5;
  Sketch padded, sketch;
  // The transparent box sets the bounds, and the clip to the same box keeps the drawing from
  // widening them. For a nose of width 36 it runs from -18 to 18 from the front, but from -27 to 9
  // in a half turned view. Its middle is then at -9, so centring moves the nose 9 to the right.
  padded.fill({box(-width * share, -16, width * (1 - share), 16)}, {0, 0});
  padded.clip({box(-width * share, -16, width * (1 - share), 16)});
  padded.add(looksRight);
  sketch.add(padded, Matrix::scaling(f.facing() < 0 ? -1 : 1, 1));
  f.putOnHead(stName, 0, sketch);
}

void drawNose(Fitting& f) {
  static constexpr Point kSizes[] = {{0.85, 0.85}, {1, 1.15}, {1.3, 0.95}, {0.55, 0.6}, {0.8, 1.6}, {1.7, 1.4}};
  Point size = kSizes[f.variant] * (f.fMale ? 1.12 : 0.95);
  Ink line{edgeOf(kSkin), 0.8};
  Sketch nose, sketch;
  if (f.fSide()) {
    Line ridge = curve("M-6.6 -14 C-6 -7 -1 -3.5 -1 0 C-1 3 -5 4.5 -8.6 5.5");
    Line area = ridge;
    area.insert(area.end(), {{-12, 5}, {-11, -14}});
    sketch.fill({area}, kSkin);
    sketch.stroke({ridge}, kOutline, edgeOf(kSkin));
    sketch.stroke({curve("M-7 2.2 Q-10 0.6 -11 3")}, 1, line);
  } else if (f.facing()) {
    nose.stroke({curve("M0 -9 C2 -5 5.5 -2.5 5 0.5 C4.5 3 1 4 -1.5 3.8")}, 1.4, line);
    nose.stroke({curve("M-4.5 2.6 Q-6 1.4 -5.2 -0.4")}, 1.1, {line.color, 0.5});
  } else {
    nose.fill({curve("M2 -11 C3 -5 7 -2 6 1.5 Q3 5.5 -2 4 Q4 1 2 -11")}, {0x3A0C34, 0.12});
    nose.fill({oval({-1, -1.5}, 2.2, 1.5)}, {0xFFFFFF, 0.25});
    nose.stroke({curve("M-5.2 1.6 Q-3.6 3 -2.4 3.2 Q0 4.8 2.4 3.2 Q3.6 3 5.2 1.6")}, 1.3, line);
  }
  sketch.add(nose, Matrix::scaling(size.x, size.y));
  putFeature(f, "nose", sketch, 36);
}

void drawMouth(Fitting& f) {
  constexpr uint32_t kInside = 0x5C1626;
  const Ink lips = f.fMale ? Ink(0x8A2C34, 0.25) : Ink(f.variant == 2 ? 0xC4213F : 0xCB4A60, 0.9);
  Sketch mouth, sketch;
  if (f.variant == 4) {
    Lines open{oval({0, 1.5}, 5, 5.5)};
    mouth.outline(open, lips, 2.4);
    mouth.fill(open, kInside);
  } else if (f.variant == 5) {
    mouth.fill({oval({0, 1.8}, 9, f.fMale ? 2.4 : 4)}, lips);
    mouth.stroke({curve("M-10.5 1.6 Q0 0.4 10.5 1.6")}, 1.6, kInside);
  } else if (f.variant == 0 || f.variant == 3) {
    // The first shapes are an open mouth, with the upper teeth.
    Lines open{curve(f.variant ? "M-13 -4 Q0 -2 13 -4 C11 12 -11 12 -13 -4"
                               : "M-13.5 -3.5 Q0 -0.6 13.5 -3.5 C9 8.5 -9 8.5 -13.5 -3.5")};
    if (!f.fMale) mouth.outline(open, lips, 1.9);
    mouth.outline(open, kInside, f.fMale ? 1 : 0.5);
    mouth.fill(open, kInside);
    mouth.clip(open);
    // The clip cuts the tongue, which begins at y 4, at the lower edge of the mouth. So 1.5 of it
    // shows in variant 0, whose mouth ends at 5.5, and 4 in variant 3, which ends at 8.
    mouth.fill({oval({0, 8.5}, 7, 4.5)}, 0xE8737F);
    mouth.fill({curve(f.variant ? "M-14 -6 L14 -6 L12 -1 Q0 2.4 -12 -1" : "M-14 -6 L14 -6 L12 0 Q0 5.4 -12 0")},
               0xFFFDFA);
    mouth.unclip();
  } else {
    // The others are closed. The second of them is lopsided on a man, and painted on a woman.
    bool fSmirk = f.fMale && f.variant == 2;
    Line line = curve(fSmirk ? "M-10 0 Q3 5 13 -4" : "M-12.5 -2.5 Q0 6 12.5 -2.5");
    if (f.fMale) {
      mouth.stroke({curve("M-4 6.4 Q0.5 7.8 5 6")}, 1.6, lips);
    } else {
      mouth.fill(
          {curve("M-12 -2.2 Q-6 -1.6 -3 -2.8 Q-1.4 -3 0 -1.8 Q1.4 -3 3 -2.8 Q6 -1.6 12 -2.2 C7 9.5 -7 9.5 -12 -2.2")},
          lips);
      mouth.fill({oval({-1.5, 4}, 3, 0.9)}, {0xFFFFFF, 0.4});
    }
    mouth.stroke({line}, f.fMale ? 1.7 : 1.2, kInside);
    if (f.fMale)
      mouth.stroke({fSmirk ? curve("M11.4 -5.6 Q14 -5 14.8 -2.6") : curve("M11 -4.2 Q13.6 -3.6 14.2 -1.4")}, 1.1,
                   {kInside, 0.7});
  }
  // In a profile, only the near half is visible, and it follows the receding chin.
  sketch.add(mouth, f.fSide() ? Matrix{0.85, 0, -0.36, 1, 0, 0} : Matrix::scaling(f.facing() ? 0.86 : 1, 1));
  if (f.fSide()) {
    Sketch half;
    // The clip has to come before the mouth is added, as it applies to what follows. Its right
    // edge slants back from x 5 at the top to -5.5 at the bottom, much like the sheared mouth.
    half.clip({{{-30, -16}, {5, -16}, {-5.5, 16}, {-30, 16}}});
    half.add(sketch);
    sketch = half;
  }
  putFeature(f, "mouth", sketch, 60);
}

}  // namespace faces_cpp

Solid skull(const Fitting& f, int variant) {
  // The measures of the heads: how far the chin hangs down, and half the width of chin, jaw, mouth and cheeks.
  // Everything else is covered by hair.
  static constexpr struct {
    double chin, tip, jaw, mouth, cheeks;
  } kShapes[] = {{0, 10, 24, 37.5, 45.5},  {-1.5, 11, 27, 41.5, 49},  {1, 7.5, 20.5, 34.5, 46},
                 {3.5, 8.5, 20, 32, 41.5}, {1, 17, 31.5, 40.5, 45.5}, {-2, 7, 22, 40.5, 51}};
  const auto& shape = kShapes[variant % std::size(kShapes)];
  double male = f.fMale ? 2 : 0, chin = (f.fMale ? -14 : -11.5) - shape.chin;
  // The rings rise from the chin to the top, with the half width as second number. From 45 up they
  // are the same for all variants, so hats fit any of these heads. The highest chin, -11.5 + 2 =
  // -9.5 for variant 5 on a woman, puts the second ring at -8, still below the fixed one at -3.
  Solid solid = f.solid({{chin, 0.5, 0.5, -22},
                         {chin + 1.5, shape.tip + male, 10, -21},
                         {-3, shape.jaw + male * 1.3, 22, -15},
                         {10, shape.mouth + male, 34, -8},
                         {26, shape.cheeks + male * 0.4, 42, -4},
                         {45, 48, 46, -1},
                         {65, 49, 49, 1},
                         {82, 44, 45, 2},
                         {96, 31, 33, 2},
                         {103, 17, 18, 2},
                         {105, 0, 0, 2}});
  solid.tilt = 0;
  return solid;
}

// clang-format off
std::span<const Cut> heads() {
  using faces_cpp::drawHead;
  static const Cut cuts[] = {{Cut::kAll, "Oval Face", &drawHead}, {Cut::kAll, "Round Face", &drawHead, {}, 1}, {Cut::kAll, "Freckled Face", &drawHead, {}, 2},
                             {Cut::kAll, "Slim Face", &drawHead, {}, 3}, {Cut::kAll, "Square Face", &drawHead, {}, 4}, {Cut::kAll, "Rosy Face", &drawHead, {}, 5}};
  return cuts;
}

std::span<const Cut> beards() {
  using namespace faces_cpp;
  static const Cut cuts[] = {{Cut::kMen, "Full Beard", &drawFullBeard}, {Cut::kMen, "Stubble", &drawStubble}, {Cut::kMen, "Goatee", &drawGoatee}};
  return cuts;
}

std::span<const Cut> eyes() {
  using faces_cpp::drawEye;
  // drawEye() uses the last number as an index without a check, so a new one needs its own row in
  // kShapes. The same holds for the brows, and for the noses with kSizes.
  static const Cut cuts[] = {{Cut::kAll, "Bright Eyes", &drawEye}, {Cut::kAll, "Almond Eyes", &drawEye, {}, 1},
                             {Cut::kAll, "Calm Eyes", &drawEye, {}, 2}, {Cut::kAll, "Wide Eyes", &drawEye, {}, 3},
                             {Cut::kAll, "Cat Eyes", &drawEye, {}, 4}, {Cut::kAll, "Dreamy Eyes", &drawEye, {}, 5}};
  return cuts;
}

std::span<const Cut> brows() {
  using faces_cpp::drawBrow;
  static const Cut cuts[] = {{Cut::kAll, "Soft Brows", &drawBrow}, {Cut::kAll, "Arched Brows", &drawBrow, {}, 1}, {Cut::kAll, "Bold Brows", &drawBrow, {}, 2},
                             {Cut::kAll, "Level Brows", &drawBrow, {}, 3}, {Cut::kAll, "Fierce Brows", &drawBrow, {}, 4}, {Cut::kAll, "Pencil Brows", &drawBrow, {}, 5}};
  return cuts;
}

std::span<const Cut> noses() {
  using faces_cpp::drawNose;
  static const Cut cuts[] = {{Cut::kAll, "Button Nose", &drawNose}, {Cut::kAll, "Straight Nose", &drawNose, {}, 1}, {Cut::kAll, "Broad Nose", &drawNose, {}, 2},
                             {Cut::kAll, "Tiny Nose", &drawNose, {}, 3}, {Cut::kAll, "Long Nose", &drawNose, {}, 4}, {Cut::kAll, "Grand Nose", &drawNose, {}, 5}};
  return cuts;
}

std::span<const Cut> mouths() {
  using faces_cpp::drawMouth;
  // The number selects a branch in drawMouth(): 0 and 3 are open, 4 is round, 5 is flat, and any
  // other number gives a closed mouth.
  static const Cut cuts[] = {{Cut::kAll, "Big Smile", &drawMouth}, {Cut::kAll, "Gentle Smile", &drawMouth, {}, 1},
                             {Cut::kAll, "Knowing Smile", &drawMouth, {}, 2}, {Cut::kAll, "Laugh", &drawMouth, {}, 3},
                             {Cut::kAll, "Surprise", &drawMouth, {}, 4}, {Cut::kAll, "Poker Face", &drawMouth, {}, 5}};
  return cuts;
}
// clang-format on

}  // namespace standin::people
