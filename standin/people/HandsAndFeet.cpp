/*
 * Draws feet, footwear, hands and tattoos as sketches on a fitted body, and offers the wearable
 * ones as lists of cuts. A cut points to a draw function, which reads colour, sex, view and
 * variant from the Fitting, fills a sketch for each part and hands it to put with a name, a marker
 * and a layer number. Shoes and bare feet share the solid that Foot builds, and gloves share the
 * drawing of the bare hand. The layer numbers keep skin at 10, the shaft of a boot at 19, the shoe
 * at 20 and a tattoo at 41.
 */
#include <cmath>

#include "standin/art/Theme.h"
#include "standin/people/Tailoring.h"

namespace standin::people {

namespace handsAndFeet_cpp {

using namespace dye;
using theme::darker;
using theme::lighter;

// A foot. Toes point a little outwards. A foot that is nearer to the viewer is lower on the screen.
struct Foot {
  Foot(const Fitting& f, const Side& side, double ease) : solid(rings(f, side, ease), f.angle()) { solid.tilt = 0.16; }

  // The ease is added after scaling, so a shoe has the same distance from the foot at both sizes.
  // The four lower rings also shift sideways with their scaled fourth value: for a man's toes by
  // 16 * 1.18 * 0.12, about 2.27, mirrored by the sign of the side. The two ankle rings are
  // neither scaled nor shifted.
  static std::vector<Ring> rings(const Fitting& f, const Side& side, double ease) {
    double size = f.fMale ? 1.18 : 1.02, a = f.joint(side.shoe).a, ankle = f.fMale ? 10 : 8;
    auto ring = [&](double c, double width, double depth, double b) {
      return Ring{c, width * size + ease, depth * size + ease, b * size, a - b * 0.12 * side.sign};
    };
    return {ring(2, 12, 27, -16),
            ring(8, 12.6, 27.5, -16),
            ring(14, 11.5, 23, -12),
            ring(21, 9.6, 15, -4.5),
            {29, ankle + ease, ankle + 1.5 + ease, -0.5, a},
            {44, ankle + ease, ankle + 1 + ease, 0, a}};
  }

  Solid solid;
};

// Gives the callback a fresh sketch and a foot with an ease of 1.3 for each side. The sketch is
// put as soon as the callback returns, so everything that belongs to the shoe must be in it by
// then.
template <class Draw>
void putShoes(Fitting& f, Draw draw) {
  for (const Side& side : kSides) {
    Sketch sketch;
    draw(sketch, Foot(f, side, 1.3).solid);
    f.put(side.named("shoe"), side.shoe, 20, sketch);
  }
}

// Draws the upper of a shoe. It extends up to these heights at the instep, at the sides and at the heel.
void upper(Sketch& sketch, const Solid& foot, uint32_t color, double instep, double sides, double heel) {
  // Points are an angle, with 0 at the instep and 180 at the heel, and a height. At 40 degrees the
  // edge is halfway between instep and sides: 29 for sneakers with 31 and 27. The two points at
  // height 2 close the patch along the sole.
  Line edge = symmetric(spline({{0, instep}, {40, (instep + sides) / 2}, {90, sides}, {180, heel}}));
  edge.insert(edge.end(), {{180, 2}, {-180, 2}});
  cover(sketch, foot, foot.patch(edge), {color});
  sketch.fill(foot.decal({-22, 12}, oval({}, 4, 1.8)), {0xFFFFFF, 0.35});
  finish(sketch, foot);
}

// The lowest lace is at 17 and the highest at 25.5, so the upper must reach higher than that at
// the instep.
void laces(Sketch& sketch, const Solid& foot, uint32_t color) {
  for (double c : {17., 21., 25.5}) sketch.stroke(foot.seam({{-32, c}, {32, c}}), 1.7, color);
}

void drawSneakers(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 31, 27, 31);
    for (double sign : {-1, 1})
      sketch.stroke(foot.seam({{sign * 62, 10}, {sign * 100, 13}, {sign * 130, 22}}), 3, f.accent);
    // Laces in the colour of the shoe would not be seen, so linen shoes get grey ones.
    laces(sketch, foot, f.color == kLinen ? 0x9AA0AE : kLinen);
    // The sole comes last and on a slightly larger foot, so that it covers the lower edge of the
    // upper.
    tube(sketch, foot.grown(0.4), 1, 7, {kLinen});
  });
}

void drawBrogues(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 28, 23, 26);
    laces(sketch, foot, darker(f.color, 0.55));
    tube(sketch, foot.grown(0.4), 1, 3.5, {kSoot});
  });
}

void drawPumps(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 13, 12, 23);
    // The ankle strap begins at 27, but the shoe ends at 23 even at the heel. Without a body to
    // bridge that gap the strap would float, so it is left out then.
    if (f.fSkin) tube(sketch, foot.grown(-0.6), 27, 29.5, {f.color});
    sketch.shape(foot.decal({0, 13}, oval({}, 3, 2.4)), f.accent, 0.7);
  });
}

void drawBoots(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    Lines area{foot.outline(2, 34)};
    // The outline stops at 32, a little below the upper end of the area at 34. Otherwise a dark
    // line would cross the boot where the foot meets the shaft.
    sketch.clip({between(-20, 32)});
    sketch.outline(area, edgeOf(f.color));
    sketch.unclip();
    cover(sketch, foot, area, {f.color}, false);
    finish(sketch, foot);
    if (f.fMale) laces(sketch, foot, f.accent);
    tube(sketch, foot.grown(0.6), 1, 5, {kSoot});
  });
  for (const Side& side : kSides) {
    // The shaft is a part of its own because it follows the lower leg, while the shoe follows the
    // foot. It starts at 22 and the foot reaches up to 34, so the overlap hides the joint when the
    // ankle bends.
    Solid shaft = side.of(leg(f)).grown(1.2);
    double top = f.fMale ? 62 : 128;
    Sketch sketch;
    tube(sketch, shaft, 22, top, {f.color});
    tube(sketch, shaft, top - 10, top, {lighter(f.color, 0.2)});
    f.put(side.named("shaft"), side.legLower, 19, sketch);
  }
}

void drawTattoo(Fitting& f) {
  Solid bare = arm(f);
  Sketch sketch;
  // Variant 0 is the star, and any other variant is the heart.
  Line shape = f.variant ? curve("M0 8 C-14 -2 -6 -11 0 -4 C6 -11 14 -2 0 8") : star({}, 7, 5, 0.45);
  sketch.clip({bare.outline()});
  // The smaller copy has 0.6 of the size. Both are cut off at the arm's outline by the clip above.
  sketch.fill(bare.decal({20, 328}, shape) + bare.decal({20, 311}, mapped(shape, Matrix::scaling(0.6, 0.6))),
              {f.color, 0.85});
  sketch.stroke(bare.ringAt(298) + bare.ringAt(293), 2, {f.color, 0.85});
  f.put("ink", ArmLowerLeft, 41, sketch);
}

}  // namespace handsAndFeet_cpp

void drawBareFeet(Fitting& f) {
  using namespace handsAndFeet_cpp;
  for (const Side& side : kSides) {
    Solid bare = side.of(leg(f)), foot = Foot(f, side, 0).solid;
    double knee = f.joint(side.legLower).c;
    Sketch shin, sketch;
    tube(shin, bare, 24, 220, {kSkin});
    // The shin is cut at the knee, with a ball around the joint to round off its end.
    f.put(side.named("shin"), side.legLower, 10,
          piece(shin, {between(0, knee), ball(bare, knee)}, capOutline(bare, knee, kSkin)));

    Lines area{foot.outline(3, 33)};
    // As with boots, the outline ends below the top of the area, so that no line separates foot
    // and shin.
    sketch.clip({between(-20, 31)});
    sketch.outline(area, edgeOf(kSkin));
    sketch.unclip();
    cover(sketch, foot, area, {kSkin}, false);
    // Four creases separate five toes. The angles are not symmetric, so the sign of the side
    // mirrors them for the other foot.
    for (double deg : {-14., 8., 28., 46.})
      sketch.stroke(foot.seam({{deg * side.sign, 3}, {deg * side.sign, 8}}), 0.9, kCrease);
    finish(sketch, foot);
    f.put(side.named("foot"), side.shoe, 10, sketch);
  }
}

void drawHands(Fitting& f) {
  using namespace handsAndFeet_cpp;
  for (const Side& side : kSides) {
    // The hand is drawn with its thumb to the right. The thumb points forwards, and in the front and back views towards
    // the body.
    Point wrist = f.project(f.joint(side.hand));
    // The sign of thumb mirrors the hand. In a front view, a wrist at x = 30 gives -1, so the
    // thumb points left, to the middle of the body.
    double size = f.fMale ? 1.2 : 0.98, thumb = f.facing() ? f.facing() : wrist.x > 0 ? -1 : 1;
    Matrix matrix{thumb * size * (f.fSide() ? 1.08 : 0.95), 0, 0, size, wrist.x, wrist.y};
    Lines area{
        curve("M-6.3 -6 L-6.6 1 C-10 9 -11 18 -9.5 26 C-8.5 33 -4 37.5 1 37.5 C5 37.5 7 35 7.3 31 L7.6 20 C9 23 10.5 "
              "27 13.5 26 "
              "C16 25 14.5 20 13.5 16 C12 9 9 5 6.6 1 L6.3 -6")};
    Sketch hand, sketch;
    f.variant == kVariantGloves ? hand.shape(area, f.color) : hand.shape(area, kSkin);
    hand.clip(area);
    hand.stroke({curve("M-5.2 23 Q-5.2 30 -3.4 35"), curve("M-1 24 Q-1 31 0.4 37"), curve("M3.2 24 Q3.2 31 4 36"),
                 curve("M7.6 20 L6.4 15")},
                0.9, {edgeOf(kSkin), 0.6});
    // The shade has one shape for each sign of thumb, because the matrix mirrors it along with the
    // hand. Drawn on the left and then mirrored, it ends up on the right again, so the light does
    // not change sides.
    hand.fill({curve(thumb > 0 ? "M3.5 -6 Q5 10 9 16 L9 40 L20 40 L20 -6" : "M-3 -6 Q-8 18 -3 40 L-20 40 L-20 -6")},
              {0x3A0C34, 0.16});
    hand.unclip();
    // The mug is added after the hand's clip is lifted, or it would be cut off at the fingers. It
    // still gets the hand's scale and mirroring.
    if (f.variant == 1 && side.sign < 0) {
      // The mug is upright when the forearm is level.
      Sketch mug;
      mug.shape({curve("M-12 -16 L12 -16 L13 20 Q0 24 -13 20")}, 0xE9A62E);
      mug.stroke({{{-6, -10}, {-6, 16}}, {{1, -9}, {1, 17}}}, 2, {0xFFFFFF, 0.35});
      mug.shape({oval({-8, -18}, 6.5, 6), oval({1, -21}, 7.5, 7), oval({9, -17}, 6, 6)}, kLinen, 1);
      hand.add(mug, Matrix::rotation(f.facing() ? M_PI / 2 : 0)
                        .then(Matrix::translation(f.facing() ? 3 : 16, f.facing() ? 40 : 20)));
    }
    sketch.add(hand, matrix);
    f.put(side.named("hand"), side.hand, 10, sketch);
  }
}

// clang-format off
std::span<const Cut> shoes() {
  using namespace handsAndFeet_cpp;
  // The table is static because the returned span only points to it.
  static const Cut cuts[] = {
      {Cut::kAll, "Sneakers", &drawSneakers, {kWhite, kRed, kBlue, kBlack}},
      {Cut::kAll, "Boots", &drawBoots, {kBrown, kBlack, kSand, kWine}},
      {Cut::kWomen, "Dancing Shoes", &drawPumps, {kRed, kBlack, kGold, kWhite}},
      {Cut::kMen, "Brogues", &drawBrogues, {kBrown, kBlack, kWine, kWhite}},
  };
  return cuts;
}

std::span<const Cut> gloves() {
  using namespace handsAndFeet_cpp;
  // The last value reaches drawHands as the variant, and makes it use the cut's colour instead of
  // skin.
  static const Cut cut{Cut::kAll, "Gloves", &drawHands, {kWhite, kBlack, kRed, kGold}, kVariantGloves};
  return {&cut, 1};
}

std::span<const Cut> tattoos() {
  using namespace handsAndFeet_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Star Tattoo", &drawTattoo, {kNavy, kBlack}},
      {Cut::kAll, "Heart Tattoo", &drawTattoo, {kRed, kBlack}, 1},
  };
  return cuts;
}
// clang-format on

}  // namespace standin::people
