/*
 * Draws the emblems of the game, which other pictures can use too, and the pictures registered at
 * the end under names with "fb_". A painter covers its area from back to front, so the order of
 * its calls decides what hides what. The pictures are built from shared helpers: the shield
 * contains the football, the logo contains the shield, and the field takes its points from
 * FieldPicture. The crowd comes from a generator with a fixed seed, so that it looks the same each
 * time.
 */
#include <cmath>

#include "core/helpers/PRandom.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/brannock/Emblems.h"
#include "standin/people/Portrait.h"

// The stadium, the field and the game's emblems.
namespace standin::football {

Lettering plainLetters(uint32_t color) {
  return {.font = theme::kHeavyFont, .top = color, .bottom = color, .alphaShadow = 0};
}

// A white ellipse with a coloured one on top, whose smaller size leaves a white rim. Both
// directions shrink by a share of the width, so the rim is even although the disc may not be
// round: 10 units at a width of 200.
void drawDisc(Brush& brush, const Rect& where, uint32_t color) {
  brush.fill(Path::ellipse(where), Paint(0xFFFFFF));
  brush.fill(Path::ellipse(where.grown(-0.05 * where.width, -0.05 * where.width)),
             upright(where, theme::lighter(color, 0.15), theme::darker(color, 0.2)));
}

void drawFootball(Brush& brush, Point center, double length) {
  brush.canvas.save();
  // The ball is drawn 100 units long around the origin. It has to be scaled and turned there
  // before it is moved, or the turn would swing it away from its centre. Line widths are scaled
  // too: at a length of 150 the outline of 3 becomes 4.5.
  brush.canvas.transform(Matrix::scaling(length / 100, length / 100)
                             .then(Matrix::rotation(-0.5))
                             .then(Matrix::translation(center.x, center.y)));
  Path ball, laces;
  // Control points 40 away pull the curves out to three quarters of that, 30, so the ball is 60
  // high. The gradient below covers just this range, from -30 to 30.
  ball.moveTo({-50, 0}).curveTo({-28, -40}, {28, -40}, {50, 0}).curveTo({28, 40}, {-28, 40}, {-50, 0}).close();
  brush.fill(ball, upright({0, -30, 1, 60}, 0xC8763A, 0x74360F));
  laces.moveTo({-17, -6}).lineTo({17, -6});
  for (double x : {-12, -4, 4, 12}) laces.moveTo({x, -12}).lineTo({x, 0});
  for (double side : {-1, 1}) laces.moveTo({31 * side, -18}).curveTo({27 * side, 0}, {31 * side, 18});
  brush.canvas.stroke(laces, 3.5, Paint(0xFFFFFF));
  brush.canvas.stroke(ball, 3, Paint(0x2A1205));
  brush.canvas.restore();
}

void drawShield(Brush& brush, const Rect& where) {
  // Takes fractions of the rectangle, so that the shield fits any size.
  auto at = [&](double x, double y) { return Point{where.x + x * where.width, where.y + y * where.height}; };
  Path shield;
  shield.moveTo(at(0.5, 0.03))
      .lineTo(at(0.95, 0.15))
      .curveTo(at(1, 0.75), at(0.5, 0.97))
      .curveTo(at(0, 0.75), at(0.05, 0.15))
      .close();
  brush.fill(shield, upright(where, 0x1C2C56, 0x070C1A));
  brush.canvas.stroke(shield, 0.05 * where.width, Paint(kLime));
  drawFootball(brush, at(0.5, 0.45), 0.72 * where.width);
}

void drawLogo(Brush& brush, const Rect& where) {
  // The parts share the height without touching: the shield ends at 0.58, the name runs from 0.6
  // to 0.83 and the second line from 0.85 to 0.98.
  double h = where.height;
  drawShield(brush, props::around({where.center().x, where.y + 0.29 * h}, 0.25 * h, 0.29 * h));
  brush.text("BRANNOCK", {where.x, where.y + 0.6 * h, where.width, 0.23 * h},
             {theme::kHeavyFont, 0xFFFFFF, 0xBFC8D6, 0x070C1A, 0.08, 0.5, 0.06});
  brush.text("F O O T B A L L", {where.x + 0.12 * where.width, where.y + 0.85 * h, 0.76 * where.width, 0.13 * h},
             {theme::kHeavyFont, kLime, kLime, 0x070C1A, 0.1});
}

namespace stadiumArt_cpp {

using ::brannock::FieldPicture;
using props::around;
using props::polygon;

constexpr double kYStands = 560, kYTurf = 1330;
constexpr uint32_t kTurf = 0x2E8B3E;

void drawPlayer(Brush& brush, const Rect& where, uint32_t number, uint32_t color, Sitter::Pose pose,
                Sitter::Crop crop) {
  // The shirt number is also the seed of the portrait, so 21 is drawn from the same seed here in
  // the stadium and in the cheering picture.
  drawPortrait(brush, where,
               {.seed = number,
                .sex = Sitter::Sex::Man,
                .stRole = "footballer",
                .color = color,
                .crop = crop,
                .pose = pose,
                .mood = Mood::Laughing,
                .stNumber = text(number)});
}

void drawStands(Brush& brush) {
  constexpr uint32_t kShirts[] = {0x3D66C9, 0xC9D2E4, 0xC9433D, 0x27386B, 0xD9B43A};
  // How far the upper edge hangs down: 0 at the sides, 170 in the middle, 127.5 at a quarter of
  // the width. This is the same parabola as the curve of the stands below, so the first row
  // follows their edge.
  auto sag = [&](double x) { return 170 * (1 - std::pow(2 * x / brush.width - 1, 2)); };
  Path stands;
  stands.moveTo({0, kYTurf})
      .lineTo({0, kYStands - 170})
      .curveTo({brush.width / 2, kYStands + 170}, {brush.width, kYStands - 170})
      .lineTo({brush.width, kYTurf})
      .close();
  brush.fill(stands, upright({0, kYStands, 1, kYTurf - kYStands}, 0x111A33, 0x1D2A4D));
  core::PRandom random(5);
  for (double depth = 0.05; depth < 0.92; depth += 0.048) {
    // Leaves out the rows at 0.434 and 0.482, which makes a gangway between two tiers.
    if (depth > 0.42 && depth < 0.5) continue;
    // The steps vary from 30 to 51 units. They come from the same generator as the shirts, so a
    // change to either alters the rest of the crowd.
    for (double x = 0; x < brush.width; x += 30 + random.nextIntRange(22)) {
      double yTop = kYStands - 170 + sag(x), radius = 8 + 5 * depth;
      brush.fill(Path::ellipse(around({x, std::lerp(yTop, kYTurf, depth)}, radius, 1.2 * radius)),
                 Paint(kShirts[random.nextIntRange(5)], 0.3));
    }
  }
  brush.box({0, kYTurf - 55, brush.width, 55}, 0, Paint(0x0A1226));
  brush.box({0, kYTurf - 58, brush.width, 6}, 0, Paint(kLime, 0.5));
}

void paintStadium(Brush& brush, const Look& look) {
  double middle = brush.width / 2;
  brush.fill(Path(brush.area()), upright({0, 0, 1, kYTurf}, 0x050A1C, 0x28488F));
  drawStands(brush);
  Rect turf{0, kYTurf, brush.width, brush.height - kYTurf};
  brush.box(turf, 0, upright(turf, kTurf, theme::darker(kTurf, 0.45)));
  // Nine light stripes, with gaps as wide as themselves. They fan out towards the viewer: the one
  // for i = 2 begins 520 units right of the middle at the far edge and 1240 at the near one.
  for (int i = -8; i <= 8; i += 2) {
    brush.fill(polygon({{middle + 260 * i, kYTurf},
                        {middle + 260 * (i + 1), kYTurf},
                        {middle + 620 * (i + 1), brush.height},
                        {middle + 620 * i, brush.height}}),
               Paint(0xFFFFFF, 0.06));
  }
  for (double dx : {-1700, -1000, 1000, 1700}) {
    Point lamp{middle + dx, 250};
    brush.light(lamp, 620, 0xBFD8FF, 0.5);
    // Behind the controls, only the light of the floodlights is visible.
    if (!look.number("players", 0)) continue;
    brush.box({lamp.x - 7, lamp.y, 14, 290}, 0, Paint(0x111A33));
    // Two rows of four lamps around the centre: i = 5 is column 1 of row 1, at -26 and 26.
    for (int i = 0; i < 8; ++i)
      brush.fill(Path::ellipse(around(lamp + Point{i % 4 * 52 - 78., i / 4 * 52 - 26.}, 21, 21)), Paint(0xFFFFFF));
  }
  // Lies over everything painted so far, but not over the players, who are drawn afterwards and
  // keep their full colours.
  brush.fill(Path(brush.area()), Paint(0x03060F, look.number("dark", 0)));
  if (!look.number("players", 0)) return;
  drawPlayer(brush, around({middle - 1060, 1400}, 450, 640), 21, 0x1F5FBF, Sitter::Pose::Cheering, Sitter::Crop::Whole);
  drawPlayer(brush, around({middle + 1060, 1400}, 450, 640), 58, 0xC62F3B, Sitter::Pose::HandsOnHips,
             Sitter::Crop::Whole);
}

// A part of the field, between two yard lines and two depths.
Path patch(int32_t from, int32_t to, double front = 0, double back = 1) {
  // Goes along the front and returns along the back; in another order the outline would cross
  // itself.
  return polygon({FieldPicture::at(from, front), FieldPicture::at(to, front), FieldPicture::at(to, back),
                  FieldPicture::at(from, back)});
}

void drawGoalPost(Brush& brush, int32_t yard) {
  Point foot = FieldPicture::at(yard, 0.5), front = FieldPicture::at(yard, 0.3), back = FieldPicture::at(yard, 0.7);
  Path post;
  // The stem rises 70, the mean of the crossbar's 110 in front and 30 behind, to meet it halfway
  // between its ends.
  post.moveTo(foot).lineTo(foot - Point{0, 70});
  post.moveTo(front - Point{0, 250})
      .lineTo(front - Point{0, 110})
      .lineTo(back - Point{0, 30})
      .lineTo(back - Point{0, 165});
  brush.canvas.stroke(post, 9, Paint(0xFFD92B));
}

// The field. Its picture begins 240 units from the screen's left edge.
void paintField(Brush& brush, const Look&) {
  brush.canvas.transform(Matrix::translation(-240, 0));
  brush.fill(patch(-12, 112, -0.05, 1.05), Paint(0x1C5E2A));
  // Bands of five yards take turns: those that begin at 0, 10, 20 are the lighter ones.
  for (int32_t yard = 0; yard < 100; yard += 5) brush.fill(patch(yard, yard + 5), Paint(yard % 10 ? kTurf : 0x37A04A));
  brush.fill(patch(-10, 0), Paint(0x1F5FBF));
  brush.fill(patch(100, 110), Paint(0xB8352F));
  Path lines = patch(-10, 110), hashes;
  for (int32_t yard = 0; yard <= 100; ++yard) {
    if (yard % 5 == 0) lines.moveTo(FieldPicture::at(yard, 0)).lineTo(FieldPicture::at(yard, 1));
    // Short marks at every yard. The last row begins at 0.97 and so ends exactly on the sideline
    // at 1.
    for (double depth : {0., 0.34, 0.63, 0.97})
      hashes.moveTo(FieldPicture::at(yard, depth)).lineTo(FieldPicture::at(yard, depth + 0.03));
  }
  brush.canvas.stroke(lines, 4, Paint(0xFFFFFF, 0.8));
  brush.canvas.stroke(hashes, 3, Paint(0xFFFFFF, 0.55));
  for (int32_t yard = 10; yard < 100; yard += 10) {
    for (double depth : {0.16, 0.84})
      brush.text(text(std::min(yard, 100 - yard)), around(FieldPicture::at(yard, depth), 44, 24 - 6 * depth),
                 plainLetters());
  }
  for (int32_t yard : {-10, 110}) drawGoalPost(brush, yard);
}

void paintCheering(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), kLime, 0.35);
  // The middle player comes last because he is larger and has to stand in front of the other two.
  for (auto [x, number] : {std::pair{330., 84}, {1070., 27}, {700., 21}}) {
    drawPlayer(brush, around({x, 410}, 300, x == 700 ? 390 : 350), number, 0x1F5FBF, Sitter::Pose::Cheering,
               Sitter::Crop::Whole);
  }
}

void paintHeader(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint(0x000000));
  drawShield(brush, {30, 30, 165, 190});
  brush.text("BRANNOCK", {215, 60, 480, 75}, plainLetters());
  brush.text("F O O T B A L L", {215, 150, 480, 44}, plainLetters(kLime));
}

// A notch in the shape of a tab. A black cover hides it unless the tab is selected.
void paintCutout(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint(0x000000));
  brush.fill(polygon({{12, 180}, {47, 146}, {82, 180}}), Paint(kLime));
}

const Feature feature{
    Kind{"fb_stadium", &paintStadium},
    Kind{"fb_field", &paintField},
    Kind{"fb_cheering", &paintCheering},
    Kind{"fb_header", &paintHeader},
    Kind{"fb_cutout", &paintCutout},
    Kind{"fb_logo", [](Brush& brush, const Look&) { drawLogo(brush, brush.area().grown(-20, -10)); }},
    Kind{"fb_ball", [](Brush& brush, const Look&) { drawFootball(brush, brush.area().center(), brush.width); }},
};

}  // namespace stadiumArt_cpp
}  // namespace standin::football
