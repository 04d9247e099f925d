/*
 * Paints the hall of the games and the tables that stand in it. hall() lays down floor, wall,
 * plants and a dark rim, each over the one before. table() finds the row of kTables that fits the
 * look's name, moves the origin to the middle of the table's top and lets the row's function put
 * its things there. What is drawn later covers what was drawn earlier, so the order of calls
 * decides what stands in front.
 */
#include <algorithm>
#include <cmath>

#include "core/helpers/PRandom.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// The map of the games: a round hall, with a table and a sign for each kind of game.
namespace standin {
namespace casinoFloor_cpp {

using namespace theme;
using namespace props;

constexpr Point kMiddle{1400, 1210};
constexpr double kFlat = 0.62;  // the ratio by which circles on the floor look flat

// The height at which the wall meets the floor.
double footOfWall(double x) {
  // A parabola that is 400 high at x = 1440 and falls to 590 at x = 0 and x = 2880. Wall, windows
  // and pillars all take their lower ends from it, which keeps them aligned.
  return 400 + std::pow((x - 1440) / 1440, 2) * 190;
}

void floorOfHall(Brush& brush) {
  brush.fill(Path(brush.area()), Paint(darker(kWine, 0.42)));
  brush.canvas.save();
  // From here to restore(), shapes are circles around the origin; the matrix flattens them and
  // moves them to kMiddle. A radius of 1000 becomes 1000 wide and 620 high.
  brush.canvas.transform(Matrix::scaling(1, kFlat).then(Matrix::translation(kMiddle.x, kMiddle.y)));
  // Takes the angle in full turns: 0.25 is a quarter turn, which points down in the picture.
  auto at = [](double radius, double turn) {
    return Point{std::cos(turn * 2 * M_PI), std::sin(turn * 2 * M_PI)} * radius;
  };
  auto circle = [](double radius) { return Path::ellipse(around({}, radius, radius)); };
  // Each lozenge has its tips on the inner and outer circle and its sides halfway between, half a
  // step to the left and right. Neighbours therefore touch at their sides. With an inner radius of
  // 0, all inner tips meet in the middle and form a star.
  auto lozenges = [&](double inner, double outer, int count, const Paint& paint) {
    Path path;
    for (int i = 0; i < count; ++i) {
      double middle = (inner + outer) / 2;
      path.moveTo(at(inner, double(i) / count)).lineTo(at(middle, (i + 0.5) / count));
      path.lineTo(at(outer, double(i) / count)).lineTo(at(middle, (i - 0.5) / count)).close();
    }
    brush.fill(path, paint);
  };
  auto brassRing = [&](double radius) {
    brush.canvas.stroke(circle(radius), 26, Paint(darker(kBrass, 0.62)));
    brush.canvas.stroke(circle(radius), 10, Paint(kBrass, 0.9));
  };
  // The floor has a carpet, a ring of marble, and a star in the middle.
  for (double radius = 1400; radius < 2300; radius += 150) {
    lozenges(radius, radius + 150, 72, Paint(kWine, 0.75));
    lozenges(radius + 58, radius + 92, 288, Paint(kBrass, 0.12));
  }
  brush.fill(circle(1380), Paint(darker(kPlum, 0.35)));
  lozenges(1290, 1370, 96, Paint(kBrass, 0.45));
  brush.fill(circle(1280), Paint(darker(kPlum, 0.05)));
  // Three rings of 200 fill the marble exactly from 680 to 1280, so a change of one number needs a
  // change of the others.
  for (double radius = 680; radius < 1280; radius += 200)
    lozenges(radius, radius + 200, 32, Paint(lighter(kPlum, 0.1)));
  brush.fill(circle(680), Paint(darker(kWine, 0.2)));
  lozenges(0, 660, 16, Paint(kBrass, 0.3));
  // The brass comes last since it covers the edges where the fills meet.
  for (double radius : {1380, 1280, 680}) brassRing(radius);
  brush.canvas.restore();
  glow(brush, around(kMiddle - Point{0, 140}, 1500, 900), 0xFFC98A, 0.42);
}

void wallOfHall(Brush& brush) {
  Path wall;
  wall.moveTo({0, 0});
  for (double x = 0; x <= brush.width + 40; x += 40) wall.lineTo({x, footOfWall(x)});
  wall.lineTo({brush.width + 40, 0}).close();
  // The strokes lie over one another, so the shadow on the floor is darkest next to the wall: they
  // reach 80, 55 and 30 units beyond it. The fill that follows hides their inner halves.
  for (double width : {160, 110, 60}) brush.canvas.stroke(wall, width, Paint(kNight, 0.16));
  brush.fill(wall, upright({0, 0, 1, 560}, darker(kPlum, 0.7), kPlum));
  brush.canvas.stroke(wall, 12, Paint(darker(kBrass, 0.25)));

  constexpr int kWindows = 9;
  double step = brush.width / kWindows;
  // The fixed seed gives the same city in each painting. Another call of random, or a different
  // order, changes all that comes after it.
  core::PRandom random(7);
  for (int i = 0; i < kWindows; ++i) {
    // With a width of 2880, a step is 320. The first window then has its middle at x = 160, its
    // foot at about 504 and its top at about 131.
    double x = (i + 0.5) * step, foot = footOfWall(x) - 46, top = foot * 0.26, radius = step * 0.33;
    Path window;
    // The y axis points down, so the arc from half a turn to a full one runs over the top. Its
    // centre is one radius below top, where the arch peaks.
    window.moveTo({x - radius, foot}).arc({x, top + radius}, radius, M_PI, 2 * M_PI).lineTo({x + radius, foot}).close();
    brush.fill(window, Paint::linear({0, top}, {0, foot}, {{0, 0x1B1A4E}, {0.6, 0x6A3478}, {1, 0xE8865A}}));
    // The city is visible through the window.
    for (double left = x - radius; left < x + radius - 1; left += radius / 3) {
      double height = 40 + random.nextIntRange(110);
      brush.fill(Path({left, foot - height, radius / 3, height}), Paint(0x22143A));
      for (double y = foot - height + 10; y < foot - 10; y += 18)
        brush.fill(Path({left + 6 + random.nextIntRange(2) * 14, y, 8, 8}), Paint(0xFFD58A, 0.8));
    }
    brush.canvas.stroke(window, 16, Paint(darker(kBrass, 0.55)));
    brush.canvas.stroke(window, 6, Paint(lighter(kBrass, 0.25)));
  }
  // There is one pillar more than there are windows, since they stand on the borders. Half of the
  // first and of the last lies outside the picture.
  for (int i = 0; i <= kWindows; ++i) {
    Rect pillar{i * step - 30, 0, 60, footOfWall(i * step) + 10};
    brush.fill(Path(pillar), rounded(pillar, lighter(kWine, 0.08)));
    Rect base{pillar.x - 10, pillar.bottom() - 30, 80, 36};
    brush.box(base, 8, metal(base, kBrass));
    Point lamp{i * step, pillar.height * 0.56};
    brush.light(lamp, 150, 0xFFC76B, 0.55);
    bulb(brush, lamp, 14);
  }
  // Drapes hang along the ceiling.
  for (int i = 0; i < kWindows; ++i) {
    // The deepest fold comes first, so that the shallower ones lie on it. Only that one gets a
    // brass hem, of which the fill leaves the outer half.
    for (double depth : {150, 112, 74}) {
      Path swag;
      swag.moveTo({i * step, 0}).curveTo({(i + 0.1) * step, depth}, {(i + 0.9) * step, depth}, {(i + 1) * step, 0});
      if (depth == 150) brush.canvas.stroke(swag, 12, Paint(kBrass));
      brush.fill(swag, upright({0, depth * 0.3, 1, depth * 0.45}, darker(kWine, 0.5), lighter(kWine, 0.06)));
    }
  }
}

void hall(Brush& brush, const Look&) {
  // The clip is never lifted, so the round corners hold for everything that follows.
  brush.canvas.clip(Path::roundedRect(brush.area(), 26));
  floorOfHall(brush);
  wallOfHall(brush);
  for (Point foot : {Point{110, 1080}, {2770, 1080}, {170, 1900}, {2760, 2080}}) {
    // Plants further down are nearer and so larger: 258 at y = 1080, 340 at y = 1900.
    double side = 150 + foot.y * 0.1;
    glow(brush, around(foot, side * 0.5, side * 0.16), kNight, 0.9);
    leaning(brush, "🪴", foot - Point{0, side * 0.48}, side);
  }
  // Darkens the rim. It starts at 0.55 of 1950, about 1070 units from the middle, and has to come
  // last to cover wall and plants too.
  brush.fill(Path(brush.area()),
             Paint::radial({1440, 1000}, 1950, {{0, kNight, 0}, {0.55, kNight, 0}, {1, kNight, 0.8}}));
}

// The things on the tables. The middle of a table's top is at the origin, and there is space for 300 units above it.

void blackjack(Brush& brush) {
  chips(brush, {-190, 14}, 48, 6, kRed);
  chips(brush, {195, 14}, 48, 4, kBlue);
  drawHand(brush, {-170, -240, 340, 280}, {"spade_jack", "heart_1"});
}

void poker(Brush& brush) {
  // The hand comes first here, so the stacks stand in front of it; in blackjack() the hand covers
  // the stacks.
  drawHand(brush, {-250, -245, 500, 270}, {"spade_10", "spade_jack", "spade_queen", "spade_king", "spade_1"});
  chips(brush, {-215, 10}, 44, 7, kGreen);
  chips(brush, {-150, 42}, 44, 3, kRed);
  chips(brush, {215, 10}, 44, 5, kInk);
  chips(brush, {155, 42}, 44, 3, kBlue);
}

void solitaire(Brush& brush) {
  drawHand(brush, {-290, -170, 200, 200}, {"diamond_1"});
  drawHand(brush, {90, -170, 200, 200}, {"club_1"});
  drawHand(brush, {-170, -240, 340, 280}, {"heart_king", "club_queen", "diamond_jack"});
}

void bingo(Brush& brush) {
  // From left to right the balls spell BINGO. They are drawn from back to front instead, so the N,
  // the largest, ends up on top.
  drawBall(brush, around({-85, -150}, 72, 72), "I", kGreen);
  drawBall(brush, around({85, -150}, 72, 72), "G", kPurple);
  drawBall(brush, around({-170, -40}, 78, 78), "B", kBlue);
  drawBall(brush, around({170, -40}, 78, 78), "O", kOrange);
  drawBall(brush, around({0, -50}, 92, 92), "N", kRed);
}

void slots(Brush& brush) {
  static constexpr std::string_view kLeft[] = {"🍒", "🍒", "🍋"}, kRight[] = {"🔔", "GEM", "🔔"},
                                    kSevens[] = {"7", "7", "7"};
  reels(brush, cabinet(brush, {-300, -235, 180, 265}, kBlue, false), 3, kLeft);
  reels(brush, cabinet(brush, {120, -235, 180, 265}, kPurple, false), 3, kRight);
  // cabinet() returns the area that reels() fills. The middle machine is drawn last because it
  // overlaps both neighbours by 5 units.
  reels(brush, cabinet(brush, {-125, -325, 250, 385}, kRed, true), 3, kSevens);
}

void videoPoker(Brush& brush) {
  double x = -215;
  for (uint32_t color : {kPurple, kTeal}) {
    // exchange() uses the old x and moves on, so the machines stand at -215 and 15. The cards
    // below advance in the same way by 44 and, being 66 wide, overlap.
    Rect screen = cabinet(brush, {std::exchange(x, x + 230), -205, 200, 265}, color, false);
    double left = screen.x + 4;
    for (const char* card : {"heart_queen", "spade_king", "heart_1"})
      drawHand(brush, {std::exchange(left, left + 44), screen.y, 66, screen.height}, {card});
  }
}

void sports(Brush& brush) {
  Rect board{-190, -255, 380, 200};
  // The post reaches 15 units up behind the board, which is drawn over it.
  brush.box({-20, -70, 40, 70}, 0, rounded({-20, 0, 40, 1}, kSilver));
  brush.box(board, 22, metal(board, kBrass));
  Rect pitch = board.grown(-12, -12);
  brush.box(pitch, 12, upright(pitch, lighter(kGreen, 0.15), darker(kGreen, 0.25)));
  for (int i = 1; i < 8; ++i)
    brush.fill(Path({pitch.x + pitch.width * i / 8 - 2, pitch.y, 4, pitch.height}), Paint(kCream, 0.5));
  brush.text("21 : 17", {pitch.x + 50, pitch.y + 16, pitch.width - 100, 84}, signLetters(kHeavyFont));
  leaning(brush, "🏀", {-175, -25}, 135);
  leaning(brush, "⚽", {175, -25}, 135);
  leaning(brush, "🏈", {0, -40}, 175, 0.3);
}

void more(Brush& brush) {
  // The radii 146 and 91 are in about the same ratio as kFlat, so the wheel lies as flat as the
  // floor.
  rouletteWheel(brush, around({0, -40}, 146, 91));
  leaning(brush, "🎲", {-205, -14}, 105, -0.2);
  chips(brush, {210, 22}, 44, 5, kRed);
}

void tournaments(Brush& brush) {
  leaning(brush, "💰", {-175, -35}, 150, -0.12);
  leaning(brush, "🎰", {180, -35}, 140, 0.1);
  leaning(brush, "🏆", {0, -105}, 290);
}

struct Table {
  std::string_view name, stTitle;
  uint32_t colorFelt, colorSign;
  void (*furnish)(Brush& brush);
};

constexpr Table kTables[] = {
    {"blackjack", "Blackjack", kGreen, kGreen, &blackjack},
    {"poker", "Poker", kRed, kWine, &poker},
    {"solitaire", "Solitaire", kTeal, kTeal, &solitaire},
    {"bingo", "Bingo", kPink, kPink, &bingo},
    {"slots", "Slots", kWine, kRed, &slots},
    {"video_poker", "Video Poker", kBlue, kBlue, &videoPoker},
    {"sports", "Sports", kBlue, kOrange, &sports},
    {"more", "More Games", kGreen, kPurple, &more},
    {"tournaments", "Tournaments", kPurple, kPurple, &tournaments},
};

void table(Brush& brush, const Look& look) {
  for (const Table& row : kTables) {
    // The slash matters: without it, a look for "video_poker" would also match the row "poker". A
    // name that fits no row paints nothing.
    if (!look.name.ends_with(text("/", row.name))) continue;
    Point middle{brush.width / 2, brush.height - 200};
    glow(brush, {0, 0, brush.width, brush.height}, 0xFFD9A0, 0.5);
    dais(brush, around(middle, brush.width * 0.46, 100), 34, row.colorFelt);
    brush.canvas.save();
    brush.canvas.transform(Matrix::translation(middle.x, middle.y));
    row.furnish(brush);
    brush.canvas.restore();
    // The sign is placed in the picture's own units, so it needs the restore() above. It begins 42
    // units below the middle of the table and covers its front.
    marquee(brush, {middle.x - 280, brush.height - 158, 560, 140}, row.stTitle, row.colorSign);
    // The lower bounds keep the sparkles inside a low picture: at a height of 400, middle.y - 185
    // is 15, and 26 is taken.
    sparkle(brush, {middle.x - 235, std::max(middle.y - 185, 26.)}, 24);
    sparkle(brush, {middle.x + 262, std::max(middle.y - 140, 20.)}, 18);
  }
}

const Feature feature{Kind{"casinohall", &hall}, Kind{"casinotable", &table}};

}  // namespace casinoFloor_cpp
}  // namespace standin
