/*
 * Paints the lottery's room and everything in it that belongs to the game. paintStudio draws the
 * still background, while makeMachine and makeLogo build rigs, that is, pieces with bones and the
 * tracks that move them. The smaller painters draw balls, slips, the board and the buttons. The
 * feature registers the painters and rigs under their names, and lotteryStudio hands the
 * background to the room's description. The drum's place and size are shared constants, as the
 * stand, the glass and the balls have to fit together.
 */
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Cabinet.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Scenes.h"
#include "standin/art/Symbols.h"
#include "standin/rooms/Easel.h"
#include "standin/rooms/Furniture.h"
#include "standin/rooms/Venue.h"

// The room of the lottery: a stage with the drum and the host's desk, and in front of it a floor for the guests.
namespace standin {
namespace studio_cpp {

using namespace theme;
using props::around;

constexpr uint32_t kStudio = 0x33206E, kUltra = 0xFF8A3C;
// Places in the picture. The drum's mouth is where the client lets the balls appear.
constexpr Point kDrum{677, 1235};
// The heights are measured in the picture, with y growing downwards. The machine's painters
// subtract kDrum.y, since their origin is the middle of the drum: the mouth is then at -300 and
// the stage at 385.
constexpr double kRadiusDrum = 255, kYMouth = 935, kYStage = 1620;
constexpr Rect kDesk{1110, 1155, 440, 400};
constexpr uint32_t kColorsOfBalls[] = {kYellow, kBlue, kRed, kGreen, kPink};

// Paints from back to front, so the order of the calls decides what covers what: walls and lights
// first, then the stage, then the desk, and the vignette over all of it.
void paintStudio(Easel& easel) {
  Brush& brush = easel.brush;
  easel.floor(0x241650, 0x160D33);
  easel.walls(kStudio);
  props::rays(brush, {1000, 1150}, 1500, 0xB9A0FF, 0.1, 22);
  easel.band(0, 60, darker(kStudio, 0.5));
  easel.band(60, 74, kBrass);
  for (int i = 0; i < 46; ++i) props::sparkle(brush, {2880 * noise(i), 1100 * noise(i, 1)}, 8 + 16 * noise(i, 2));
  for (double a : {-900, 0, 900}) easel.light({a, 760}, 480, 0xB9A0FF, 0.16);
  Rect stage = around({930, 1530}, 830, 190);
  props::dais(brush, stage, 70, 0x6A3FB8);
  // The bulbs follow the stage's ellipse, with the same radii of 830 and 190. Between 0.2 and 3
  // the sine is positive, so all 18 of them sit on the front edge, moved down by 38.
  for (double rad = 0.2; rad < 3; rad += 0.16) {
    props::bulb(brush, stage.center() + Point{std::cos(rad) * 830, std::sin(rad) * 190 + 38}, 11);
  }
  // The dark patch at the foot of the desk must be painted before the desk, which covers its upper
  // half.
  props::glow(brush, around({kDesk.center().x, kDesk.bottom()}, 300, 50), 0, 0.6);
  brush.box(kDesk.grown(-30, 0), 16, props::rounded(kDesk, kWine));
  Rect top{kDesk.x, kDesk.y, kDesk.width, 44};
  brush.box(top, 18, metal(top, kBrass));
  drawSymbol(brush, "STAR", around(kDesk.center() + Point{0, 20}, 110, 110), kBrass);
  easel.vignette(0.5);
}

// The machine

void paintStand(Brush& brush, uint32_t color) {
  // The foot in the drum's own coordinates: 1620 - 1235 - 40 = 345.
  double yFoot = kYStage - kDrum.y - 40;
  props::dais(brush, around({0, yFoot - 20}, 230, 48), 30, color);
  // The column begins 40 above the lowest point of the drum, so no gap shows below the round edge,
  // and widens from 180 to 280 on its way down.
  Path column =
      props::polygon({{-90, kRadiusDrum - 40}, {90, kRadiusDrum - 40}, {140, yFoot - 14}, {-140, yFoot - 14}});
  brush.fill(column, props::rounded(column.bounds(), kBrass));
  // The dark inside of the drum belongs to the stand and not to the glass, so that the balls can
  // come between the two.
  brush.fill(Path::ellipse(around({}, kRadiusDrum, kRadiusDrum)),
             Paint::radial({}, kRadiusDrum, {{0, darker(color, 0.35), 0.85}, {1, darker(color, 0.7), 0.9}}));
}

void paintGlass(Brush& brush) {
  // The neck starts at the mouth, at -300, and is 1235 - 935 - 255 + 14 = 59 high. It thus ends at
  // -241, reaching 14 into the globe, whose top is at -255.
  Rect globe = around({}, kRadiusDrum, kRadiusDrum),
       neck{-66, kYMouth - kDrum.y, 132, kDrum.y - kYMouth - kRadiusDrum + 14};
  // The glass is clear up to seven tenths of the radius and gets whiter only towards the edge, so
  // the balls behind it stay visible.
  brush.fill(Path::ellipse(globe), Paint::radial({}, kRadiusDrum, {{0.7, 0xFFFFFF, 0}, {1, 0xCFE8FF, 0.45}}));
  props::glow(brush, around({-95, -125}, 90, 60), 0xFFFFFF, 0.55);
  brush.canvas.stroke(Path::ellipse(globe), 16, metal(globe, kBrass));
  brush.box(neck, 8, props::rounded(neck, kBrass));
  Rect lip{-84, neck.y - 14, 168, 30};
  brush.box(lip, 15, metal(lip, kBrass));
}

// The movement of a ball in the drum. It lies at the bottom and stirs, or is blown about.
Rig::Track trackOfBall(int iball, double seconds, bool fBlown) {
  constexpr int kSteps = 8;
  Rig::Track track{text("ball", iball)};
  for (int step = 0; step <= kSteps; ++step) {
    // The root spreads the points evenly over the disc; without it they would crowd in the middle.
    // The reach ends at 205, so a ball with a radius of 38 stays within the drum's 255.
    double rad = 6.283 * noise(iball, step), reach = (kRadiusDrum - 50) * std::sqrt(noise(step, iball + 50));
    // The balls lie in rows of five, 72 apart, with every other row shifted by 20. The outer ones
    // lie up to 56 higher, following the round bottom. Ball 0 comes to (-154, 134) and ball 7, the
    // middle one of the second row, to (10, 124).
    Point lying{(iball % 5 - 2) * 72. + (iball / 5 % 2) * 20 - 10,
                190. - iball / 5 * 66 - std::pow(iball % 5 - 2, 2) * 14};
    // The first and the last key are the resting place without a turn, so the animation repeats
    // without a jump. Both animations start from the same places, too.
    bool fMoved = step % kSteps != 0;
    Point at = fMoved && fBlown ? Point{std::cos(rad), std::sin(rad)} * reach
                                : lying + Point{0, fMoved ? -22 * noise(iball, step) : 0};
    track.keys.push_back(
        {.at = seconds * step / kSteps, .x = at.x, .y = at.y, .turn = fMoved ? rad * (fBlown ? 40 : 6) : 0});
  }
  return track;
}

Rig makeMachine(const Look& look, std::span<const services::ListedArmature> listed) {
  constexpr int kBalls = 15;
  constexpr Rect kBall{-38, -38, 76, 76};
  bool fUltra = look.has("ultra");
  Rig rig{{{"stand", {-270, -270, 540, 690}, [=](Brush& brush) { paintStand(brush, fUltra ? kUltra : kBlue); }},
           {"glass", {-270, -325, 540, 595}, &paintGlass}}};
  // The armature takes the first name listed, so the list must not be empty. The stand's bone sits
  // at kDrum, and whatever hangs from it is placed relative to the middle of the drum.
  Rig::Armature armature{listed[0].name, {{"stand", "", kDrum, "stand"}}, {{"idle", 2.4, 0}, {"on", 1.5}}};
  for (int iball = 0; iball < kBalls; ++iball) {
    // This name ties the ball's piece, its bone and its tracks together. trackOfBall builds it in
    // the same way, so a change here is needed there as well.
    std::string name = text("ball", iball);
    // An ultra machine has balls of one colour that repeat the numbers 1 to 5; the other has 1 to
    // 15. Stepping through the colours by two gives 0, 2, 4, 1, 3, so all five appear in each row.
    rig.pieces.push_back({name, kBall, [=](Brush& brush) {
                            drawBall(brush, kBall, text(fUltra ? iball % 5 + 1 : iball + 1),
                                     fUltra ? kUltra : kColorsOfBalls[iball * 2 % 5]);
                          }});
    armature.bones.push_back({name, "stand", {}, name});
    for (Rig::Animation& animation : armature.animations) {
      animation.tracks.push_back(trackOfBall(iball, animation.seconds, animation.name == "on"));
    }
  }
  // The glass comes after the balls in the list of bones, as it belongs in front of them.
  armature.bones.push_back({"glass", "stand", {}, "glass"});
  rig.armatures.push_back(armature);
  return rig;
}

// The animated logo. Its origin is its upper left corner.
Rig makeLogo(const Look&, std::span<const services::ListedArmature> listed) {
  // The sign is drawn around its own middle, which makes it turn and grow from there. The bone at
  // (560, 330) then moves its upper left corner to the origin.
  constexpr Rect kSign{-560, -330, 1120, 660};
  auto paint = [=](Brush& brush) {
    props::marquee(brush, kSign.grown(-30, -30), "", kWine);
    brush.text("HIT IT BIG", {-440, -215, 880, 250}, props::raisedGold());
    brush.text("Ultraball Lottery", {-400, 70, 800, 130}, props::signLetters());
  };
  // The keys at 0 and 3 seconds leave the sign at rest, and 3 is also the length of the animation,
  // so the sway closes smoothly.
  Rig::Track sway{"sign", {{0}, {.at = 1.5, .turn = -1, .scaleX = 1.02, .scaleY = 1.02}, {3}}};
  return {{{"sign", kSign, paint}}, {{listed[0].name, {{"sign", "", {560, 330}, "sign"}}, {{"idle", 3, 0, {sway}}}}}};
}

// The lottery's other pictures

// A lottery ball. In a drawing the balls are closer together than they are wide, so they have a margin.
void ball(Brush& brush, const Look& look) {
  // With a width of 76 and the usual margin of 3 the radius is 35.
  double radius = brush.width / 2 - look.number("margin", 3);
  Point middle = brush.area().center();
  // The middle of the gradient is moved a fifth of the radius up and to the left, which puts the
  // light on that side of the ball.
  brush.fill(Path::ellipse(around(middle, radius, radius)),
             Paint::radial(
                 middle - Point{radius, radius} * 0.2, radius * 1.3,
                 {{0, lighter(look.color, 0.75)}, {0.55, lighter(look.color, 0.15)}, {1, darker(look.color, 0.35)}}));
  if (look.has("results")) brush.fill(Path::ellipse(around(middle, radius * 0.6, radius * 0.6)), 0xFFFDF6);
}

void hollow(Brush& brush, const Look&) {
  // Shrinking by 6 leaves room for the outer half of the rim, which is 5 wide.
  Path disc = Path::ellipse(brush.area().grown(-6, -6));
  brush.fill(disc, Paint(kNight, 0.55));
  brush.canvas.stroke(disc, 5, Paint(kBrass, 0.7));
}

void slip(Brush& brush, const Look&) {
  brush.box(brush.area(), 20, kCream);
  brush.canvas.save();
  // The purple edge is the whole rounded box painted again but cut off at 34, so its corners match
  // those of the slip. Restoring ends the cut for whatever is painted next.
  brush.canvas.clip(Path(Rect{0, 0, 34, brush.height}));
  brush.box(brush.area(), 20, kPurple);
  brush.canvas.restore();
}

void board(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-10, -10);
  brush.box(all, 60, upright(all, 0x1C0F44, 0x0E0726));
  brush.rim(all, 60, 44, metal(all, kBronze));
  // Moving in by 22, half of the rim's 44, sets the bulbs along the middle of the rim.
  props::bulbsAround(brush, all.grown(-22, -22), 40, 70, 10);
}

// The button with the player's tickets. The client writes their number into the badge.
void ticketsButton(Brush& brush, const Look& look) {
  // One painter serves both buttons and tells them apart by the picture's name. The colour, the
  // text and the places follow from that, and only the player's own tickets get a badge.
  bool fMine = look.name.find("my_tickets") != std::string::npos;
  double light = look.state == State::Over ? 0.15 : 0;
  drawKey(brush, brush.area().grown(-8, -8), lighter(fMine ? kPurple : kBuy, light));
  brush.text(fMine ? "My Tickets" : "Buy Tickets", {70, fMine ? 235. : 280., 320, 70}, props::signLetters());
  drawSymbol(brush, "🎟️", {130, fMine ? 45. : 70., 200, 200});
  if (fMine) brush.box({186, 315, 140, 70}, 35, Paint(kNight, 0.7));
  if (fMine) brush.text("×", {135, 328, 44, 44});
}

const Feature feature{
    Kind{"lotto_ball", &ball},       Kind{"lotto_hollow", &hollow},         Kind{"lotto_slip", &slip},
    Kind{"lotto_board", &board},     Kind{"lotto_tickets", &ticketsButton}, RigKind{"lotto_machine", &makeMachine},
    RigKind{"lotto_logo", &makeLogo}};

}  // namespace studio_cpp

// The room's description. Nobody can walk on the stage, or in front of the drum.
Venue lotteryStudio() {
  using namespace furniture;
  // The url has to equal the place under which the lottery's requests are registered. The picture
  // is given as a function, so nothing is painted when the description is made.
  return {.url = "lottery",
          .stType = "lottery",
          .stFolder = "games/lottery",
          .bNear = 520,
          .paint = &studio_cpp::paintStudio,
          .colorDoor = 0x4A2418,
          .doors = {{1500, "Lobby"}},
          .things = {{&sofa, footFor(2, 820, 1880), 0xC8A0E8, 2}},
          .nowalk = {{-1900, 480, 1650, 1600}, {-300, 760, 720, 1320}},
          .covered = {{2340, 1630, 440, 420}}};
}

}  // namespace standin
