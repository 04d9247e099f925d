/*
 * Paints the title picture of the football product and its wordmark. title moves the origin to the
 * middle of the upper edge, and its helpers rely on that: they work from -half to half and are
 * called from back to front, beginning with the sky and ending with the shade along the lower
 * edge. One random generator runs through the sky and then the stands, so an additional draw
 * anywhere changes what comes after it. The seed is fixed, which keeps the picture the same each
 * time.
 */
#include <cmath>

#include "core/helpers/PRandom.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/brannock/Emblems.h"
#include "standin/people/Portrait.h"

// What a player of the football product sees first: the stadium at night, minutes before the kick-off. The client
// writes on the scoreboard.
namespace standin::football {
namespace titleArt_cpp {

using namespace theme;
using props::around;
using props::glow;
using props::polygon;

// x counts from the middle; the picture may be 3840 or 2880 wide.
constexpr double kTurfLine = 1560;
constexpr uint32_t kFloodlight = 0xDCE9FF;

void sky(Brush& brush, core::PRandom& random) {
  double half = brush.width / 2;
  brush.fill(Path({-half, 0, brush.width, kTurfLine}),
             Paint::linear({0, 0}, {0, 1000}, {{0, 0x040A1E}, {0.55, 0x10275A}, {1, 0x3E6CB4}}));
  for (int i = 0; i < 90; ++i) {
    // The stars are spread over 3840 units even if the picture is narrower, so they keep their
    // places and some fall outside. The braces make sure that x is drawn before y.
    Point star{random.nextIntRange(3840) - 1920., double(random.nextIntRange(560))};
    // Stars fade towards the horizon: 0.75 at the top, 0.25 at a height of 450, and still above 0
    // at the lowest, 559.
    brush.fill(Path::ellipse(around(star, 2.4, 2.4)), Paint(0xFFFFFF, 0.75 - star.y / 900));
  }
}

// The height of a row of the stands, whose tiers bend down towards the middle: 0 is the roof, 1 the field.
double yOfRow(double depth, double x) {
  // The roof lies at 830 in the middle and at 640 where x is 1920, while the field's edge is level
  // at 1490. Depths outside 0 to 1 are allowed and continue the line, which is how the roof gets
  // above the first row.
  return std::lerp(640 + 190 * (1 - std::pow(x / 1920, 2)), kTurfLine - 70, depth);
}

// A band between two rows: along the upper edge to the right, then back along the lower one. A
// 32nd of half is 60 units at a width of 3840 and 45 at 2880, so the steps meet both sides
// exactly.
Path tier(double from, double to, double half) {
  Path path;
  for (double x = -half; x <= half; x += half / 32) path.lineTo({x, yOfRow(from, x)});
  for (double x = half; x >= -half; x -= half / 32) path.lineTo({x, yOfRow(to, x)});
  return path.close();
}

void crowd(Brush& brush, double from, double to, core::PRandom& random) {
  constexpr uint32_t kShirts[] = {0x3D72D8, 0xE8EDF8, 0xD0463E, 0x2C4488, 0xE2BD45, 0x6FA0EE};
  constexpr uint32_t kFaces[] = {0xF4C9A6, 0xC68A5A, 0x8B5636};
  double half = brush.width / 2;
  for (double depth = from; depth < to; depth += 0.042) {
    double size = 13 + 9 * depth;
    for (double x = -half; x < half; x += size * 2.3 + random.nextIntRange(9)) {
      Point at{x, yOfRow(depth, x) + random.nextIntRange(7)};
      // The floodlights hardly reach the upper rows, nor the outer seats.
      double light = (0.2 + 0.36 * depth) * (1 - 0.45 * std::fabs(x) / half);
      // The light lies between about 0.11 in the upper corners and 0.55 at the middle of the front
      // rows, so the amount to darken by stays above 0 for shirts and faces.
      brush.box({at.x - size, at.y, 2 * size, size * 2}, size * 0.7,
                Paint(darker(kShirts[random.nextIntRange(6)], 0.75 - light)));
      brush.fill(Path::ellipse(around(at - Point{0, size * 0.4}, size * 0.55, size * 0.65)),
                 Paint(darker(kFaces[random.nextIntRange(3)], 0.7 - light)));
    }
  }
}

void stands(Brush& brush, core::PRandom& random) {
  double half = brush.width / 2;
  // The tiers of the crowd leave the depths between them free for the ribbon. The roof and the
  // ribbon are painted after the crowd and cover whatever reaches into them.
  brush.fill(tier(-0.1, 1.1, half), upright({0, 600, 1, 960}, 0x0C1636, 0x1B2D60));
  crowd(brush, 0.02, 0.36, random);
  crowd(brush, 0.5, 0.98, random);
  // The roof, and the ribbon of lamps between the tiers.
  brush.fill(tier(-0.14, -0.02, half), upright({0, 520, 1, 320}, 0x2A4078, 0x0A1330));
  Path edge = tier(-0.024, -0.012, half);
  brush.fill(edge, Paint(0xBFD4FF, 0.9));
  brush.fill(tier(0.4, 0.5, half), upright({0, 900, 1, 260}, 0x0A1330, 0x13214A));
  // The lamps repeat after 208 units, which is eight steps of 26: five of them are bright and
  // three dim.
  for (double x = -half + 30; x < half; x += 26)
    brush.fill(Path::ellipse(around({x, yOfRow(0.45, x)}, 8, 8)),
               Paint(kLime, std::fmod(x + half, 208) < 130 ? 1 : 0.25));
  // Somebody always takes a picture.
  for (int i = 0; i < 46; ++i) {
    double x = random.nextIntRange(int32_t(brush.width)) - half, depth = 0.04 + random.nextIntRange(90) / 100.;
    // Flashes that would land on the ribbon between the tiers are dropped, so there are usually
    // fewer than 46.
    if (depth < 0.36 || depth > 0.52)
      props::sparkle(brush, {x, yOfRow(depth, x)}, 12 + random.nextIntRange(16), 0xFFFFFF);
  }
}

// side is -1 for the left mast and 1 for the right one, and turns the beam inwards. In a picture
// 3840 wide the right lamps hang at 1220 and aim at -30, just past the middle.
void floodlight(Brush& brush, Point lamps, double side) {
  Rect mast{lamps.x - 14, lamps.y, 28, kTurfLine - lamps.y};
  brush.fill(Path(mast), props::rounded(mast, 0x53648E));
  // Two beams, 480 and 1020 units wide at their far end. Where they overlap, the light is
  // stronger, which gives the beam a brighter core.
  for (double spread : {0.16, 0.34}) {
    Point aim{lamps.x - side * 1250, 1900};
    brush.fill(polygon({lamps - Point{90, 0}, lamps + Point{90, 0}, aim + Point{1500 * spread, 0},
                        aim - Point{1500 * spread, 0}}),
               Paint::radial(lamps, 1700, {{0, kFloodlight, 0.22}, {1, kFloodlight, 0}}));
  }
  Rect frame = around(lamps, 190, 128);
  glow(brush, around(lamps, 620, 520), kFloodlight, 0.85);
  brush.box(frame, 16, Paint(0x1A2748));
  // Three rows of five lamps: i = 7 is column 2 of row 1 and sits in the centre of the frame.
  for (int i = 0; i < 15; ++i) {
    Point at = frame.center() + Point{(i % 5 - 2) * 70., (i / 5 - 1) * 76.};
    brush.light(at, 58, 0xFFFFFF, 0.9);
    brush.fill(Path::ellipse(around(at, 27, 27)), Paint(0xFFFFFF));
  }
}

void field(Brush& brush) {
  double half = brush.width / 2, height = brush.height - kTurfLine;
  // The boards around it, with what the home side is called.
  Rect boards{-half, kTurfLine - 86, brush.width, 86};
  brush.fill(Path(boards), upright(boards, 0x16265A, 0x0A1330));
  brush.fill(Path({-half, boards.y, brush.width, 6}), Paint(kLime));
  for (double x : {-1210., -770., 770., 1210.}) {
    // At a width of 3840 the limit is 1520 and the four signs are painted; at 2880 it is 1040, and
    // the outer two are left out.
    if (std::fabs(x) > half - 400) continue;  // a player stands there
    brush.text("BRANNOCK", {x - 190, boards.y + 20, 380, 52}, plainLetters(std::fabs(x) > 1000 ? kLime : 0xFFFFFF));
  }

  Rect turf{-half, kTurfLine, brush.width, height};
  brush.fill(Path(turf), upright(turf, 0x4DB055, 0x14552A));
  // Turns a yard, counted from the middle, and a depth from 0 at the boards to 1 at the lower edge
  // into a point. One yard is 150 units wide at the back and 410 in front, which makes the lines
  // run apart.
  auto at = [&](double yard, double depth) { return Point{yard * (150 + 260 * depth), kTurfLine + height * depth}; };
  for (int yard = -14; yard < 14; yard += 2)
    brush.fill(polygon({at(yard, 0), at(yard + 1, 0), at(yard + 1, 1), at(yard, 1)}), Paint(0xFFFFFF, 0.07));
  for (int yard = -14; yard <= 14; ++yard) {
    double wide = yard ? 0.018 : 0.03;
    brush.fill(polygon({at(yard - wide, 0), at(yard + wide, 0), at(yard + wide, 1), at(yard - wide, 1)}),
               Paint(0xFFFFFF, 0.75));
    // Marks halfway between two lines, from 0.42 to 0.58 of a yard. They get longer towards the
    // viewer: 0.0136 of the depth at 0.1, and about 0.02 at 0.52.
    for (double depth : {0.1, 0.2, 0.34, 0.52})
      brush.fill(
          polygon({at(yard + 0.42, depth), at(yard + 0.58, depth), at(yard + 0.58, depth + 0.012 + depth * 0.016),
                   at(yard + 0.42, depth + 0.012 + depth * 0.016)}),
          Paint(0xFFFFFF, 0.6));
  }
  glow(brush, around({0, kTurfLine + 150}, 1500, 330), 0xEFFFE0, 0.35);
}

// Places a player by the point he stands on, so players of different heights share one ground. The
// dark glow is his shadow and has to be painted before him.
void drawPlayer(Brush& brush, Point foot, double height, uint32_t number, uint32_t color, Sitter::Pose pose) {
  glow(brush, around(foot, height * 0.26, height * 0.04), 0x04140A, 1);
  drawPortrait(brush, {foot.x - height / 2, foot.y - height, height, height},
               {.seed = number,
                .sex = Sitter::Sex::Man,
                .stRole = "footballer",
                .color = color,
                .crop = Sitter::Crop::Whole,
                .pose = pose,
                .mood = Mood::Laughing,
                .stNumber = text(number)});
}

// The tunnel beneath the scoreboard, out of which the teams come.
void tunnel(Brush& brush) {
  Rect gate{-330, 1412, 660, 300};
  brush.canvas.save();
  // The gate reaches down to 1712, but the clip ends it just below the turf line, which hides its
  // lower rounded corners. The state is restored before the last glow, which may spread over the
  // grass.
  brush.canvas.clip(Path({-400, 1300, 800, kTurfLine + 6 - 1300}));
  brush.box(gate.grown(26, 26), 40, upright(gate, 0x4A63A8, 0x131F48));
  brush.box(gate, 26, upright(gate, 0xF4FAFF, 0x86AEF4));
  // Five players from -240 to 240 with the numbers 30, 37, 44, 51 and 58. Those with an odd index
  // stand 14 units lower and so seem a step ahead.
  for (uint32_t i = 0; i < 5; ++i) {
    drawPlayer(brush, {-240 + 120. * i, kTurfLine + (i % 2 ? 4. : -10.)}, 138, 30 + 7 * i, 0x1F5FBF,
               i % 2 ? Sitter::Pose::Relaxed : Sitter::Pose::HandsOnHips);
  }
  // They come out of the light.
  brush.fill(Path(gate), upright({0, gate.y, 1, kTurfLine - gate.y}, 0xDCE9FF, 0x4A78D0, 0.7, 0.25));
  brush.canvas.restore();
  glow(brush, around({0, kTurfLine + 20}, 640, 120), 0xEAF3FF, 0.7);
}

void scoreboard(Brush& brush) {
  // The legs come first and begin at 1380, 20 units above the board's lower edge, so the board
  // covers their upper ends.
  for (double x : {-430., 430.}) {
    Rect leg{x - 28, 1380, 56, kTurfLine - 1380};
    brush.fill(Path(leg), props::rounded(leg, 0x53648E));
  }
  Rect board{-520, 30, 1040, 1370};
  glow(brush, board.grown(420, 260), 0x6FA0FF, 0.5);
  brush.shadow(board, 44, 60, 0.8);
  brush.box(board, 44,
            Paint::linear({board.x, 0}, {board.right(), 0},
                          {{0, 0x32467E}, {0.12, 0x9DB4E6}, {0.5, 0x53699F}, {0.88, 0x9DB4E6}, {1, 0x32467E}}));
  Rect face = board.grown(-24, -24);
  brush.box(face, 26, upright(face, 0x0A1638, 0x050B1E));
  // Its lamps, each a little cushion of light.
  for (double y = face.y + 14; y < face.bottom() - 8; y += 18)
    brush.fill(Path({face.x + 10, y, face.width - 20, 5}), Paint(0x5F8CF0, 0.07));
  Rect sign{face.x, face.y, face.width, 372};
  brush.box(sign, 26, upright(sign, 0x1F4DA8, 0x0B1E55));
  // A faint sheen on the upper part of the sign, as if on glass.
  brush.box({sign.x, sign.y, sign.width, sign.height * 0.46}, 26, upright(sign, 0xFFFFFF, 0xFFFFFF, 0.16, 0.02));
  brush.fill(Path({sign.x, sign.bottom() - 10, sign.width, 10}), Paint(kLime));
  brush.rim(face, 26, 6, Paint(kLime, 0.9));
  props::bulbsAround(brush, board.grown(-12, -12), 36, 62, 8);
}

void title(Brush& brush, const Look&) {
  core::PRandom random(11);
  double half = brush.width / 2;
  brush.canvas.transform(Matrix::translation(half, 0));
  sky(brush, random);
  stands(brush, random);
  // Everything at the sides is measured from half, so that it keeps its distance from the edges at
  // either width.
  for (double side : {-1., 1.}) floodlight(brush, {side * (half - 700), 250}, side);
  field(brush);
  tunnel(brush);
  scoreboard(brush);
  drawPlayer(brush, {310 - half, 1960}, 980, 21, 0x1F5FBF, Sitter::Pose::Cheering);
  drawPlayer(brush, {half - 310, 1960}, 980, 58, 0xC62F3B, Sitter::Pose::HandsOnHips);
  drawFootball(brush, {620 - half, 1935}, 150);
  // Darkens the corners. The shade is clear up to 0.66 of its radius, which at a width of 3840 is
  // about 1520 of 2304 units, so the scoreboard isn't touched.
  brush.fill(Path({-half, 0, brush.width, brush.height}),
             Paint::radial({0, 960}, brush.width * 0.6, {{0, 0x040A1E, 0}, {0.66, 0x040A1E, 0}, {1, 0x040A1E, 0.6}}));
  // Links lie along the lower edge.
  brush.fill(Path({-half, 1930, brush.width, 230}), upright({0, 1930, 1, 230}, 0x04140A, 0x04140A, 0, 0.7));
}

// In the place and form of the hotel's.
void wordmark(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.text("BRANNOCK", {all.width * 0.04, all.height * 0.12, all.width * 0.92, all.height * 0.56},
             {kHeavyFont, 0xFFFFFF, 0xB8CCF4, 0x050B1E, 0.05, 0.6, 0.05});
  // The middle of the second line: the word fills 0.3 to 0.7 of the width, and the bars beside it
  // run from 0.07 to 0.25 and from 0.75 to 0.93, which leaves equal margins.
  double y = all.height * 0.84;
  brush.text("FOOTBALL", {all.width * 0.3, y - all.height * 0.08, all.width * 0.4, all.height * 0.16},
             {.font = kHeavyFont, .top = kLime, .bottom = kLime, .edge = 0x050B1E, .widthEdge = 0.06});
  for (double x : {0.07, 0.75}) brush.fill(Path({all.width * x, y - 4, all.width * 0.18, 8}), Paint(kLime));
}

const Feature feature{Kind{"fb_title", &title}, Kind{"fb_wordmark", &wordmark}};

}  // namespace titleArt_cpp
}  // namespace standin::football
