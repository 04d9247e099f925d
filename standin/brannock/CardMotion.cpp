/*
 * Builds the animated parts around cards as rigs: drawing functions with the rectangles they fill,
 * and an animation called "on" that moves them. Each maker takes the armature's name from the
 * first entry of `listed`, so that list mustn't be empty. drawPack() stands outside the inner
 * namespace because it serves twice, as a still picture registered with the card art and as the
 * source of both torn halves. The makers are bound to their names by `feature` at the end.
 */
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Motion.h"
#include "standin/art/Props.h"
#include "standin/brannock/Emblems.h"

// Animations around cards: the marks for the place of the next card, the pack that is torn open, and the shine of a
// rare card.
namespace standin::football {

using props::polygon;
using namespace theme;

// All coordinates are for a picture of 680 by 960, the size that makeTornPack() also assumes.
// Changing one means changing the other.
void drawPack(Brush& brush) {
  Rect body{30, 60, 620, 840};
  brush.box(body, 14, upright(body, 0x2D5BD0, kNavy));
  brush.canvas.save();
  // Keeps the rays and the slanted band within the body. The clip is lifted before the seals are
  // drawn, as they are wider than the body.
  brush.canvas.clip(Path(body));
  props::rays(brush, {340, 400}, 620, 0xFFFFFF, 0.22);
  brush.fill(polygon({{30, 720}, {650, 680}, {650, 830}, {30, 870}}), Paint(kLime));
  brush.canvas.restore();
  for (double y : {10., 885.}) {
    Rect seal{20, y, 640, 65};
    brush.box(seal, 8, metal(seal, kSilver));
    for (double x = 34; x < 650; x += 18) brush.box({x, y + 6, 4, 53}, 0, Paint(0, 0.2));
  }
  drawLogo(brush, {60, 170, 560, 440});
  brush.text("5 CARDS", {140, 740, 400, 70}, plainLetters(kNavy));
}

namespace cardMotion_cpp {

using Listed = std::span<const services::ListedArmature>;

constexpr double kWidthMarks = 400;

// The marks around a card's place: corners, and an arrow that points down into it. The client turns the marks below a
// card upside down.
Rig makeMarks(const Look& look, Listed listed) {
  // Multiplies every y in the drawings and the tracks, so one set of numbers serves for the marks
  // above a card and those below.
  double way = look.has("top") ? 1 : -1;
  auto drawCorners = [=](Brush& brush) {
    constexpr double kLeg = 62;
    Path corners;
    for (double side : {-1, 1}) {
      double x = side * kWidthMarks / 2;
      corners.moveTo({x, way * kLeg}).lineTo({x, 0}).lineTo({x - side * kLeg, 0});
    }
    brush.canvas.stroke(corners, 12, Paint(kLime));
  };
  auto drawArrow = [=](Brush& brush) {
    brush.fill(polygon({{-46, -24 * way}, {46, -24 * way}, {0, 26 * way}}), Paint(kLime));
  };
  // The rectangles are symmetrical in y and so fit both values of `way`. The 10 added around the
  // corners leaves room for half of the stroke's width of 12.
  Rig rig{{{"corners", Rect{-kWidthMarks / 2, -70, kWidthMarks, 140}.grown(10, 10), drawCorners},
           {"arrow", {-50, -30, 100, 60}, drawArrow}}};
  Rig::Animation on{"on", 2.4, 1};
  if (look.has("in")) {
    // Fields that a key doesn't name keep their resting values. The corners arrive within 0.35
    // seconds and then stay, while the arrow arrives at 0.4 and swings back by 30 twice before
    // resting until the end at 2.4.
    on.tracks = {{"corners", {{.y = -90 * way, .alpha = 0}, {.at = 0.35}, {.at = 2.4}}},
                 {"arrow",
                  {{.y = -120 * way, .alpha = 0},
                   {.at = 0.4},
                   {.at = 0.8, .y = -30 * way},
                   {.at = 1.2},
                   {.at = 1.6, .y = -30 * way},
                   {.at = 2},
                   {.at = 2.4}}}};
  } else {
    // Leaving is shorter than arriving, so the length is reduced to the time of the last key.
    on.seconds = 0.35;
    on.tracks = {{"corners", {{}, {.at = 0.35, .y = -60 * way, .scaleX = 1.2, .alpha = 0}}},
                 {"arrow", {{}, {.at = 0.2, .y = 40 * way, .alpha = 0}}}};
  }
  rig.armatures = {{listed[0].name, {{"corners", "", {}, "corners"}, {"arrow", "", {0, 36 * way}, "arrow"}}, {on}}};
  return rig;
}

// One half of the pack, above or below the line where it tears. The origin is the middle of the whole pack.
Rig makeTornPack(const Look& look, Listed listed) {
  constexpr double kWidth = 680, kHeight = 960, kYTear = 190, kTooth = 34;
  bool fTop = look.has("top");
  auto draw = [=](Brush& brush) {
    Path half;
    double yEnd = fTop ? 0 : kHeight;
    half.moveTo({0, yEnd}).lineTo({0, kYTear});
    // Both halves compute the same zigzag, so they fit together exactly before they fly apart. The
    // points are 34 apart and alternate between y = 224 for odd i and 190 for even i.
    for (int i = 1; i <= 20; ++i) half.lineTo({i * kWidth / 20, kYTear + (i % 2 ? kTooth : 0)});
    half.lineTo({kWidth, yEnd}).close();
    // The path and the pack are measured from the pack's upper left corner but the rig from its
    // middle, so the shift has to come before the clip.
    brush.canvas.transform(Matrix::translation(-kWidth / 2, -kHeight / 2));
    brush.canvas.clip(half);
    drawPack(brush);
  };
  // The upper rectangle reaches down to 224 to include the teeth and the lower one starts at 190,
  // so the two overlap by the height of a tooth.
  Rect rect = fTop ? Rect{-kWidth / 2, -kHeight / 2, kWidth, kYTear + kTooth}
                   : Rect{-kWidth / 2, kYTear - kHeight / 2, kWidth, kHeight - kYTear};
  Rig::Track flight{"half",
                    {{}, {.at = 0.12, .y = -14, .turn = -3}, {.at = 0.7, .x = 420, .y = -900, .turn = 80, .alpha = 0}}};
  // The lower half replaces the flight above: it is squashed for a moment and then drops, instead
  // of being thrown up and aside. Both are gone at 0.7 seconds, the animation's length.
  if (!fTop)
    flight.keys = {{}, {.at = 0.15, .scaleX = 1.06, .scaleY = 0.95}, {.at = 0.7, .y = 760, .scaleX = 0.8, .alpha = 0}};
  return {{{"half", rect, draw}}, {{listed[0].name, {{"half", "", {}, "half"}}, {{"on", 0.7, 1, {flight}}}}}};
}

// The shine behind a card, which extends beyond it on all sides.
Rig makeShine(const Look&, Listed listed) {
  constexpr Rect kFrame{-186, -258, 372, 516}, kRays{-420, -420, 840, 840};
  auto drawRays = [=](Brush& brush) {
    props::rays(brush, {}, 410, 0xFFD766, 0.85, 12);
    props::glow(brush, kRays.grown(-70, -70), 0xFFE9A8, 0.8);
  };
  auto drawFrame = [=](Brush& brush) { brush.rim(kFrame, 36, 16, metal(kFrame, 0xE8B02E)); };
  // The rays keep turning until 1.5 seconds, while the frame has grown and faded by 0.9, so the
  // rays outlast it.
  Rig::Track rays{"rays",
                  {{.scaleX = 0.3, .scaleY = 0.3, .alpha = 0},
                   {.at = 0.3, .turn = 12},
                   {.at = 1.1, .turn = 34},
                   {.at = 1.5, .turn = 44, .scaleX = 0.7, .scaleY = 0.7, .alpha = 0}}};
  Rig::Track frame{"frame", {{}, {.at = 0.9, .scaleX = 1.45, .scaleY = 1.45, .alpha = 0}}};
  return {{{"rays", kRays, drawRays}, {"frame", kFrame.grown(20, 20), drawFrame}},
          {{listed[0].name, {{"rays", "", {}, "rays"}, {"frame", "", {}, "frame"}}, {{"on", 1.5, 1, {rays, frame}}}}}};
}

const Feature feature{RigKind{"fb_marks", &makeMarks}, RigKind{"fb_torn_pack", &makeTornPack},
                      RigKind{"fb_shine", &makeShine}};

}  // namespace cardMotion_cpp
}  // namespace standin::football
