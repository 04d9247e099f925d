/*
 * Draws furnished places such as a parlour, a street or a luggage van, and works out where things
 * can stand in them. A scene's id seeds the random numbers and its setting picks a backdrop and
 * furniture; the drawing functions share one Stage, painting on its brush while adding boxes to
 * its list of spots. The list is then shuffled: the first spots are kept for the hidden things and
 * clutter goes into the others. The hidden things and the search picture are computed in separate
 * runs of furnish, which agree because width, seed and order of random draws are the same. Any
 * change to the number or order of draws therefore moves things in both.
 */
#include "standin/hidden_object/Rooms.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/helpers/HelperString.h"
#include "core/helpers/PRandom.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "standin/art/Props.h"

namespace standin::mystery {
namespace rooms_cpp {

using namespace theme;
using props::around;
using slotmachine::hidden::SHOStatics;

// The height in which every place is drawn, and that of the floor. The width depends on the picture.
constexpr double kHeight = SHOStatics::kHeightScene, kFloor = 1200;
constexpr uint32_t kWood = 0x7A4A2B, kLamp = 0xFFD58A, kSky = 0x1B2450;

// Things that lie around in each kind of place, and are never searched for.
constexpr std::string_view
    kOfHouses =
        "📚 🏺 🪴 🕰️ ☎️ 🫖 🏆 📷 🍷 🌐 🐈 💐 ⚖️ 🔮 🪞 🖼️ 🖋️ 📰 🥃 "
        "🪔 "
        "🗿 "
        "🧵",
    kOfKitchens =
        "🫖 🥧 🍯 🥖 🍳 🥘 🧂 🫙 🥛 🧈 🥚 🍅 🧅 🧄 🥔 🥕 🍗 🍞 🥣 🍰 🐟 🍋 "
        "🥬 "
        "🍎",
    kOfTrains =
        "🧳 👜 🎒 👒 📰 📚 🫖 🍷 🥂 💐 🥐 🧺 📷 🕰️ 🍰 🥃 🎁 🍇 🦜 🛎️ "
        "🥪",
    kOfCargo =
        "🧳 📦 🧺 🎁 🐓 🪣 🧰 🎒 🛢️ 🪵 🧹 📯 🏮 🪢 🪑 🍉 🎣 🛶 🪘 🦜 🍍",
    kOfVaults =
        "🍷 🛢️ 🏺 📦 🪣 🧰 ⚱️ 🕸️ 🐀 🪵 🪔 🧱 ⛓️ 🫙 ⚗️ 🦇 🪜 🗿 🧹 "
        "💰",
    kOfLodges =
        "📚 🫖 🪵 🪓 🏮 🧺 🍯 🥧 🐕 🎣 🏆 📯 🕰️ 🥃 🪕 🍎 🧳 🦆 📻 🪣",
    kOfStages =
        "🥁 🎷 🎸 🪗 🪕 📯 🎹 💐 👒 🪞 🎬 🎙️ 🔮 🪭 👗 🏺 🎁 🥂 🪘 🦜 "
        "🛡️",
    kOfGardens =
        "🪴 🧺 🐈 🪣 🎃 🍄 🦔 🦉 🌻 🍎 🥕 🪵 🐓 🧹 🐇 🌷 🦆 🐿️ 🥬 🍇 🐸",
    kOfStreets =
        "📦 🐈 🪣 🏮 🧳 🍉 🥖 🧹 🧺 🍎 📰 🕊️ 🐕 🛢️ 💐 🐟 🍊 🏺 📮 🚲",
    kOfWinter = "⛄ 🪵 🛷 🎿 🏮 🦉 🐇 🦊 🎄 🪓 🧺 📦 🐿️ 🪣 🫖 🥌 🎁 🦌";

// Draws a place, and notes where things can stand. Random numbers are used in the same way for every brush, so the
// result is always the same.
struct Stage {
  // Held by reference, so the brush has to outlive the Stage that furnish returns.
  Brush& brush;
  double width;
  uint32_t color;
  core::PRandom random;
  // Square boxes in scene units, in the order in which the furniture adds them until furnish
  // shuffles them.
  std::vector<Rect> spots;

  // Takes exactly one random number and works in steps of a thousandth of the range; a draw of 500
  // in between(0.86, 1) gives 0.93.
  double between(double low, double high) { return low + (high - low) * random.nextIntRange(1000) / 1000.; }
  void wash(const Rect& rc, uint32_t top, uint32_t bottom) { brush.fill(Path(rc), upright(rc, top, bottom)); }
  // The dark copy 10 units lower has to come first, so that it shows as a shadow below the board.
  void plank(const Rect& rc, uint32_t wood = kWood) {
    brush.box(rc.moved(0, 10), 6, Paint(kNight, 0.35));
    brush.box(rc, 6, upright(rc, lighter(wood, 0.2), darker(wood, 0.3)));
  }
  // Adds the places for so many things, side by side on a line.
  void ledge(double left, double right, double y, int count, double side) {
    // With left 65, right 655 and three things, each gets a step of about 197. A side of 170
    // shrinks to between 146 and 170, and the thing shifts sideways by at most 80% of the room
    // left over. If a thing is wider than its step, play is 0 and neighbours may overlap.
    double step = (right - left) / count;
    for (int i = 0; i < count; ++i) {
      double size = side * between(0.86, 1), play = std::max(step - size, 0.) / 2;
      // The bottom of the box ends 3 units below y, so that the thing seems to rest on the surface
      // and not to hover. Each spot costs two random numbers, one for size and one for shift.
      spots.push_back({left + (i + 0.5) * step - size / 2 + between(-play, play) * 0.8, y - size + 3, size, size});
    }
  }
};

// Backdrops

void boards(Stage& stage, uint32_t color) {
  stage.wash({0, kFloor, stage.width, kHeight - kFloor}, darker(color, 0.5), darker(color, 0.1));
  // The seams fan out from the middle to look like boards running towards the viewer: one that is
  // 130 from the centre at the wall is 221 from it at the lower edge.
  for (double x = -stage.width; x < stage.width; x += 130) {
    Path seam;
    seam.moveTo({stage.width / 2 + x, kFloor}).lineTo({stage.width / 2 + x * 1.7, kHeight});
    stage.brush.canvas.stroke(seam, 4, Paint(kNight, 0.3));
  }
}

void rug(Stage& stage) {
  Rect rc{stage.width * 0.1, 1385, stage.width * 0.8, 290};
  stage.brush.fill(Path::ellipse(rc), upright(rc, darker(stage.color, 0.3), stage.color));
  for (double in : {16, 44}) stage.brush.canvas.stroke(Path::ellipse(rc.grown(-1.6 * in, -in)), 7, Paint(kBrass, 0.55));
}

void parlour(Stage& stage) {
  stage.wash({0, 0, stage.width, kFloor}, darker(stage.color, 0.2), lighter(stage.color, 0.12));
  for (double x = 0; x < stage.width; x += 140) {
    stage.brush.fill(Path({x, 0, 56, 860}), Paint(kCream, 0.07));
    for (double y = 130; y < 860; y += 130) {
      // The lozenges are centred at x + 98, the middle of the gap between one stripe, ending at x
      // + 56, and the next at x + 140.
      stage.brush.fill(props::polygon({{x + 98, y - 24}, {x + 113, y}, {x + 98, y + 24}, {x + 83, y}}),
                       Paint(kBrass, 0.3));
    }
  }
  stage.wash({0, 860, stage.width, kFloor - 860}, darker(kWood, 0.25), darker(kWood, 0.5));
  for (double x = 20; x < stage.width; x += 240)
    stage.brush.rim({x, 920, 200, 210}, 8, 6, Paint(lighter(kWood, 0.2), 0.4));
  boards(stage, kWood);
  // These rails hide joints, so they come after the washes: the one at 845 covers the edge of the
  // panelling at 860, and the one at 1170 covers the line where the floor starts at 1200. They
  // reach past both sides to keep their rounded ends out of the picture.
  for (double y : {30., 845., kFloor - 30}) stage.plank({-10, y, stage.width + 20, 36});
  rug(stage);
}

void cellar(Stage& stage) {
  uint32_t stone = mix(0x77706E, stage.color, 0.22);
  stage.wash({0, 0, stage.width, kFloor}, darker(stone, 0.7), darker(stone, 0.6));
  for (int row = 0; row * 100 < kFloor; ++row) {
    // Odd rows start half a stone, 105 units, further left, which staggers the joints like
    // masonry.
    for (double x = row % 2 * -105.; x < stage.width; x += 210) {
      Rect rc{x + 5, row * 100. + 5, 200, 90};
      uint32_t shade = darker(stone, stage.between(0.05, 0.4));
      stage.brush.box(rc, 14, upright(rc, lighter(shade, 0.08), shade));
    }
  }
  boards(stage, stone);
  // Lines across the seams of the boards turn the floor into slabs; their distance grows towards
  // the viewer.
  for (double y : {1290, 1410, 1570}) stage.brush.fill(Path({0, y, stage.width, 4}), Paint(kNight, 0.3));
}

void cabin(Stage& stage) {
  for (double y = 0; y < kFloor; y += 120) {
    uint32_t wood = darker(mix(0xA56F3C, stage.color, 0.15), stage.between(0.1, 0.3));
    // Each board is one unit higher than the step of 120, so no gap shows between neighbours.
    stage.wash({0, y, stage.width, 121}, lighter(wood, 0.08), darker(wood, 0.25));
    for (double x = stage.between(40, 300); x < stage.width; x += 430) {
      stage.brush.fill(Path::ellipse(around({x, y + 60}, 6, 6)), Paint(kNight, 0.45));
    }
  }
  boards(stage, darker(kWood, 0.15));
  rug(stage);
}

void kitchen(Stage& stage) {
  stage.wash({0, 0, stage.width, kFloor}, 0xB8A484, 0xD9C8A4);
  for (double y = 560; y < kFloor; y += 80) {
    for (double x = 0; x < stage.width; x += 80) {
      // The top row at 560 is a plain coloured border and takes no random number; the other tiles
      // take one each for their shade.
      stage.brush.box({x + 3, y + 3, 74, 74}, 6,
                      Paint(y == 560 ? 0x3F7396 : darker(0xEDE8DC, stage.between(0.03, 0.14))));
    }
  }
  stage.wash({0, kFloor, stage.width, kHeight - kFloor}, 0x5A3A30, 0x9A5E46);
  for (int row = 0; row < 5; ++row) {
    for (double x = row % 2 * 150.; x < stage.width; x += 300) {
      stage.brush.fill(Path({x, kFloor + row * 100., 150, 100}), Paint(kCream, 0.3));
    }
  }
}

// The arched roof of a railway carriage, above its walls.
void roof(Stage& stage) {
  // The roof paints over the top of the walls, so callers draw the walls first. The brass rail at
  // 122 then hides its lower edge at 130.
  stage.wash({0, 0, stage.width, 130}, darker(kCream, 0.55), darker(kCream, 0.2));
  for (double x = 0; x < stage.width + 100; x += 240) stage.plank({x - 12, -10, 24, 140}, darker(kWood, 0.2));
  stage.plank({-10, 122, stage.width + 20, 22}, kBrass);
}

void carriage(Stage& stage) {
  stage.wash({0, 0, stage.width, kFloor}, 0x6E3220, 0x3E1A14);
  for (double x = 10; x < stage.width; x += 180) stage.brush.rim({x, 170, 160, 1000}, 14, 4, Paint(kBrass, 0.3));
  roof(stage);
  stage.wash({0, kFloor, stage.width, kHeight - kFloor}, darker(stage.color, 0.6), darker(stage.color, 0.1));
  for (double y : {1370, 1560}) stage.brush.fill(Path({0, y, stage.width, 10}), Paint(kBrass, 0.5));
}

// A luggage van or a ship's hold: upright planks with iron straps.
void van(Stage& stage) {
  for (double x = 0; x < stage.width; x += 110) {
    uint32_t wood = darker(mix(0x8A7458, stage.color, 0.15), stage.between(0.2, 0.4));
    // The shading is spread over a box 200 wide around a plank of 111, so just the middle part of
    // the curve shows and the plank looks nearly flat.
    stage.brush.fill(Path({x, 0, 111, kFloor}), props::rounded({x - 60, 0, 200, kFloor}, wood));
  }
  for (double y : {200, 900}) {
    stage.plank({-10, y, stage.width + 20, 36}, 0x4A4650);
    // Starting at 55 with a step of 110 puts a bolt in the middle of each plank.
    for (double x = 55; x < stage.width; x += 110) {
      stage.brush.fill(Path::ellipse(around({x, y + 18}, 7, 7)), Paint(kSilver, 0.6));
    }
  }
  roof(stage);
  boards(stage, 0x8A7458);
}

void curtain(Stage& stage) {
  uint32_t cloth = mix(stage.color, kRed, 0.45);
  for (double x = 0; x < stage.width; x += 96) {
    stage.brush.fill(Path({x, 0, 97, kFloor}), props::rounded({x, 0, 96, kFloor}, darker(cloth, 0.25)));
  }
  boards(stage, 0xA56F3C);
  for (double x = -60; x < stage.width; x += 320) {
    // The swags are 340 wide at a step of 320, so they overlap by 20. Their ellipses start above
    // the picture, which leaves the lower 140 units hanging into view.
    Rect swag{x, -150, 340, 290};
    stage.brush.fill(Path::ellipse(swag), upright(swag, kNight, cloth));
    stage.brush.canvas.stroke(Path::ellipse(swag), 12, Paint(kBrass));
  }
}

void nightSky(Stage& stage, const Rect& rc) {
  stage.wash(rc, darker(kSky, 0.3), mix(kSky, lighter(stage.color, 0.45), 0.6));
  // One star for every 16000 square units: a sky of 1440 by 1200 gets 108. The number of draws
  // thus depends on the size of the sky, and so does everything placed afterwards.
  for (int i = 0; i < rc.width * rc.height / 16000; ++i) {
    // Inside braces the two draws are made from left to right. As plain function arguments their
    // order would be up to the compiler, and the layout could differ between builds.
    Point at{rc.x + stage.between(0, rc.width), rc.y + stage.between(0, rc.height * 0.7)};
    stage.brush.fill(Path::ellipse(around(at, 3, 3)), Paint(0xFFFFFF, stage.between(0.3, 0.9)));
  }
  // The limits keep the moon in proportion in both large and small skies: at a height of 1200 it
  // is 170 down with radius 80, at 512 it is 128 down with radius about 56.
  Point moon{rc.x + rc.width * stage.between(0.25, 0.75), rc.y + std::min(rc.height * 0.25, 170.)};
  double radius = std::min(rc.height * 0.11, 80.);
  stage.brush.light(moon, 3 * radius, 0xFFF3D0, 0.5);
  stage.brush.fill(Path::ellipse(around(moon, radius, radius)), Paint(0xFFF6E0));
}

void garden(Stage& stage) {
  nightSky(stage, {0, 0, stage.width, kFloor});
  // The paler row further back comes first, so that the nearer bushes overlap it.
  for (auto [y, green] : {std::pair{850., 0x1B3A3Cu}, {1040., 0x1F5238u}}) {
    // The step is random as well, so the number of bushes, and of draws, varies from scene to
    // scene but is fixed for a given seed and width.
    for (double x = 0; x < stage.width + 150; x += stage.between(110, 190)) {
      Rect bush = around({x, y + 100}, 170, stage.between(170, 290));
      stage.brush.fill(Path::ellipse(bush), upright(bush, lighter(green, 0.1), darker(green, 0.5)));
    }
  }
  // The lawn comes after the bushes because it cuts off their lower halves: one centred at 1140
  // can reach down to 1430, well below the floor line.
  stage.wash({0, kFloor, stage.width, kHeight - kFloor}, 0x1C4430, 0x3B7A45);
  double middle = stage.width / 2;
  stage.brush.fill(
      props::polygon(
          {{middle - 110, kFloor}, {middle + 110, kFloor}, {middle + 430, kHeight}, {middle - 430, kHeight}}),
      upright({0, kFloor, 1, 500}, 0x5A4E48, 0x9A8670));
}

void street(Stage& stage) {
  nightSky(stage, {0, 0, stage.width, kFloor});
  for (double x = -40; x < stage.width; x += 290) {
    double top = stage.between(380, 640);
    uint32_t wall = darker(mix(0x5A4660, stage.color, stage.between(0, 0.5)), 0.4);
    stage.wash({x, top, 284, kFloor - top}, wall, darker(wall, 0.4));
    // The gable juts out 14 units on both sides of a wall that is 284 wide, so neighbouring roofs
    // overlap.
    stage.brush.fill(props::polygon({{x - 14, top + 2}, {x + 142, top - 130}, {x + 298, top + 2}}),
                     Paint(darker(wall, 0.5)));
    for (double y = top + 50; y < kFloor - 180; y += 160) {
      for (double dx : {50, 168}) {
        // The draw is made whether or not the window is lit, and about 45% of them are.
        stage.brush.box({x + dx, y, 66, 100}, 8, stage.between(0, 1) < 0.45 ? Paint(kLamp, 0.75) : Paint(kNight, 0.6));
      }
    }
  }
  stage.wash({0, kFloor, stage.width, kHeight - kFloor}, 0x2A2632, 0x3C3644);
  int row = 0;
  // Rows of cobbles grow by 14% towards the viewer. The old size is added to y before it grows, so
  // the rows start at 1204, 1244 and about 1289 and keep a gap of 6.
  for (double y = kFloor + 4, size = 34; y < kHeight; y += size + 6, size *= 1.14) {
    // The start value is computed once per row, so row goes up by one each time, and odd rows
    // begin one stone height further left to stagger the joints.
    for (double x = ++row % 2 * -size; x < stage.width; x += 2 * size + 8) {
      stage.brush.box({x, y, 2 * size, size}, size / 2.5, Paint(0x8A8496, stage.between(0.18, 0.42)));
    }
  }
}

void snow(Stage& stage) {
  nightSky(stage, {0, 0, stage.width, kFloor});
  // The mountains are 1120 wide at the foot but only 430 apart, so they merge into a range. The
  // ground drawn afterwards starts 10 above the floor line and covers their feet.
  for (double x = -100; x < stage.width + 200; x += 430) {
    double top = stage.between(330, 620);
    stage.brush.fill(props::polygon({{x - 560, kFloor}, {x, top}, {x + 560, kFloor}}),
                     Paint::linear({0, top}, {0, kFloor}, {{0, 0xE8F0FF}, {0.3, 0x8194BC}, {1, 0x3A4870}}));
  }
  stage.wash({0, kFloor - 10, stage.width, kHeight - kFloor + 10}, 0x8498C4, 0xD5E2F7);
  // The flakes belong to the backdrop, so furniture drawn later covers them.
  for (int i = 0; i < stage.width / 12; ++i) {
    Point flake{stage.between(0, stage.width), stage.between(0, kHeight)};
    stage.brush.fill(Path::ellipse(around(flake, 5, 5)), Paint(0xFFFFFF, 0.6));
  }
}

// Furniture, each in a strip of the place from `left` to `right`.

void table(Stage& stage, double left, double right) {
  // The shadow on the floor comes first, then legs, frame and top, each covering the joints of the
  // part before.
  props::glow(stage.brush, {left - 40, 1290, right - left + 80, 110}, kNight, 0.7);
  for (double x : {left + 30, right - 66}) stage.plank({x, 1080, 36, 260}, darker(kWood, 0.2));
  stage.plank({left + 14, 1070, right - left - 28, 66}, darker(kWood, 0.1));
  stage.plank({left - 10, 1050, right - left + 20, 34}, lighter(kWood, 0.12));
  stage.ledge(left, right, 1052, 3, 170);
  // These two stand on the floor under the table, set in by 80 to clear the legs, which end 66
  // units from the sides.
  stage.ledge(left + 80, right - 80, 1335, 2, 160);
}

void crates(Stage& stage, double left, double right) {
  props::glow(stage.brush, {left - 40, 1270, right - left + 80, 110}, kNight, 0.7);
  double side = (right - left) / 3;
  // Pairs of column and level: the left column has two crates, the others one. In a strip of 590 a
  // crate is about 197 wide, and the stack reaches up to about 927.
  for (auto [column, level] : {std::pair{0, 0}, {0, 1}, {1, 0}, {2, 0}}) {
    Rect rc{left + column * side, 1320 - (level + 1) * side, side - 4, side - 2};
    uint32_t wood = darker(0xB9854A, stage.between(0.1, 0.3));
    stage.plank(rc, darker(wood, 0.2));
    stage.brush.canvas.stroke(Path().moveTo({rc.x + 14, rc.bottom() - 14}).lineTo({rc.right() - 14, rc.y + 14}), 24,
                              Paint(wood));
    stage.brush.rim(rc, 12, 22, Paint(wood));
  }
  // One thing goes on top of the stack and two on the single crates beside it; both heights follow
  // from side, so they stay right in wider strips.
  stage.ledge(left, left + side, 1322 - 2 * side, 1, 160);
  stage.ledge(left + side, right, 1322 - side, 2, 165);
}

void bookcase(Stage& stage, double left, double right) {
  Rect rc{left, 250, right - left, 1020};
  stage.brush.shadow(rc, 10, 60, 0.8);
  stage.plank(rc);
  for (int i = 0; i < 4; ++i) {
    Rect shelf{left + 28, 290 + i * 238., rc.width - 56, 210};
    stage.wash(shelf, darker(kWood, 0.8), darker(kWood, 0.5));
    // A few books stand at one end of the shelf.
    double xBooks = i % 2 ? shelf.x : shelf.right() - 96;
    for (int book = 0; book < 3; ++book) {
      double height = stage.between(130, 185);
      Rect back{xBooks + book * 32, shelf.bottom() - height, 30, height};
      stage.brush.box(back, 4,
                      props::rounded(back, std::array{kWine, kTeal, kBronze, kGreen}[stage.random.nextIntRange(4)]));
    }
    // The three books take 96 units, on the left of odd shelves and on the right of even ones. The
    // ledge leaves 100 free at that same end, so no thing is put in front of them.
    stage.ledge(shelf.x + (i % 2 ? 100 : 0), shelf.right() - (i % 2 ? 0 : 100), shelf.bottom(), 3, 138);
  }
  stage.plank({left - 20, 220, rc.width + 40, 44}, lighter(kWood, 0.1));
}

void fireplace(Stage& stage, double left, double right) {
  Rect painting{left + 110, 150, right - left - 220, 350}, front{left + 20, 750, right - left - 40, 510};
  stage.brush.shadow(painting, 6, 40, 0.7);
  stage.brush.box(painting, 8, metal(painting, kBrass));
  stage.wash(painting.grown(-26, -26), darker(kTeal, 0.3), darker(kTeal, 0.7));
  stage.brush.symbol(std::array{"⛵", "🐎", "🏰", "🦌"}[stage.random.nextIntRange(4)], painting.grown(-55, -55));
  stage.brush.shadow(front, 6, 50, 0.8);
  stage.wash(front, 0xC9BBA8, 0x8A7C70);
  Rect hearth{front.x + 100, 880, front.width - 200, 380};
  stage.brush.box(hearth, 50, Paint(0x140A0C));
  // The order matters here: the glow lies on the dark hearth, the flames on the glow, and the
  // mantelpiece over the upper edge of the front.
  stage.brush.light({hearth.center().x, 1170}, 400, 0xFF9A3C, 0.65);
  stage.brush.symbol("🔥", around({hearth.center().x, 1130}, 130, 120), 0);
  stage.plank({left - 10, 720, right - left + 20, 44}, 0xB8A894);
  stage.plank({left - 10, 1245, right - left + 20, 30}, 0x8A7C70);
  stage.ledge(left, right, 722, 4, 140);
}

void window(Stage& stage, double left, double right) {
  Rect rc{left + 50, 170, right - left - 100, 560}, glass = rc.grown(-24, -24);
  stage.plank(rc);
  stage.brush.canvas.save();
  // Without the clip the glow of the moon would spill over the frame and wall. It has to be undone
  // before the bars and curtains are drawn.
  stage.brush.canvas.clip(Path(glass));
  nightSky(stage, glass);
  stage.brush.canvas.restore();
  stage.plank({rc.center().x - 8, rc.y, 16, rc.height});
  stage.plank({rc.x, rc.y + 230, rc.width, 16});
  // The same curve serves for both curtains: dx is 1 on the left and -1 on the right, so each
  // bulges towards the middle of the window.
  for (auto [x, dx] : {std::pair{left, 1.}, {right, -1.}}) {
    Path drape;
    drape.moveTo({x, 140})
        .lineTo({x + dx * 170, 140})
        .curveTo({x + dx * 150, 440}, {x + dx * 46, 540})
        .lineTo({x + dx * 60, 730});
    stage.brush.fill(drape.lineTo({x, 730}).close(), upright(rc, mix(kWine, kBrass, 0.25), darker(kWine, 0.4)));
  }
  stage.plank({left - 20, 126, right - left + 40, 20}, kBrass);
  stage.plank({left + 10, 720, right - left - 20, 32});
  stage.ledge(left + 60, right - 60, 722, 3, 140);
  table(stage, left, right);
}

void shelves(Stage& stage, double left, double right) {
  for (double y : {370, 640}) {
    for (double x : {left + 70, right - 90}) stage.plank({x, y + 10, 20, 70}, darker(kWood, 0.4));
    stage.plank({left, y, right - left, 30}, lighter(kWood, 0.1));
    stage.ledge(left, right, y + 2, 4, 140);
  }
  (stage.random.nextIntRange(2) ? crates : table)(stage, left, right);
}

// A rack for luggage, a window with the night rushing by, and a seat.
void compartment(Stage& stage, double left, double right) {
  Rect pane{left + 40, 480, right - left - 80, 370}, back{left, 890, right - left, 260};
  stage.brush.box(pane.grown(18, 18), 76, metal(pane, kBrass));
  stage.brush.canvas.save();
  stage.brush.canvas.clip(Path::roundedRect(pane, 60));
  nightSky(stage, pane);
  // The hill and the streaks of light reach past the pane and rely on the clip that is still set.
  stage.brush.fill(Path::ellipse({pane.x - 200, pane.bottom() - 110, pane.width + 300, 300}), Paint(0x14262E));
  for (int i = 0; i < 7; ++i) {
    stage.brush.box({pane.x + stage.between(-60, pane.width), pane.y + stage.between(150, 350), 190, 4}, 2,
                    Paint(kLamp, 0.45));
  }
  stage.brush.canvas.restore();
  for (double y : {370, 400}) stage.plank({left, y, right - left, 12}, kBrass);
  // Seven brackets: the step leaves out the width of one bracket, so the last starts at right - 12
  // and ends flush. That margin of 12 also keeps rounding from dropping it.
  for (double x = left; x <= right; x += (right - left - 12) / 6) stage.plank({x, 370, 12, 42}, kBrass);
  stage.ledge(left, right, 372, 4, 145);
  uint32_t plush = mix(stage.color, kGreen, 0.35);
  for (int i = 0; i < 6; ++i) {
    Rect pleat{back.x + i * back.width / 6, back.y, back.width / 6, back.height};
    stage.brush.box(pleat, 36, props::rounded(pleat, plush));
  }
  stage.plank({left + 10, 1200, right - left - 20, 90}, darker(kWood, 0.3));
  Rect cushion{left - 14, 1110, right - left + 28, 110};
  stage.brush.box(cushion, 40, upright(cushion, lighter(plush, 0.2), darker(plush, 0.4)));
  stage.ledge(left, right, 1150, 3, 160);
  // Things on the floor in front of the seat: at the full size of 150 their tops are at 1223, just
  // under the cushion, which ends at 1220.
  stage.ledge(left, right, 1370, 3, 150);
}

// A cooking range under its hood.
void range(Stage& stage, double left, double right) {
  constexpr uint32_t kIron = 0x38343C;
  Rect body{left, 930, right - left, 370};
  stage.brush.fill(props::polygon({{left + 170, 0}, {right - 170, 0}, {right - 20, 560}, {left + 20, 560}}),
                   props::rounded(body, kBronze));
  stage.plank({left, 550, right - left, 40}, darker(kBronze, 0.2));
  stage.ledge(left, right, 552, 4, 138);
  stage.brush.shadow(body, 10, 50, 0.8);
  stage.plank(body, kIron);
  for (int i : {0, 1}) {
    // In a strip of 590 each door is 250 wide, starting 30 and 310 from the left, which leaves 30
    // units at both sides and between them.
    Rect door{left + 30 + i * (body.width / 2 - 15), 1010, body.width / 2 - 45, 230};
    stage.brush.box(door, 14, Paint(darker(kIron, 0.5)));
    // Just the right door shows a fire; its frame is drawn afterwards, so that it stays on top of
    // the glow.
    if (i) props::glow(stage.brush, door, 0xFF8A2C, 1);
    stage.brush.rim(door, 14, 8, metal(door, kBrass));
  }
  stage.plank({left - 14, 915, right - left + 28, 36}, lighter(kIron, 0.25));
  stage.ledge(left, right, 917, 3, 170);
}

// Barrels on their sides, under a shelf.
void barrels(Stage& stage, double left, double right) {
  // Two barrels side by side fill the strip: 590 gives a radius of 147.5, and they stand on the
  // line at 1320.
  double radius = (right - left) / 4;
  for (Point at : {Point{left + radius, 1320 - radius}, {right - radius, 1320 - radius}}) {
    Rect lid = around(at, radius - 4, radius - 4);
    stage.brush.fill(Path::ellipse(lid), upright(lid, lighter(kWood, 0.15), darker(kWood, 0.4)));
    stage.brush.canvas.stroke(Path::ellipse(lid.grown(-14, -14)), 16, Paint(0x38343C));
    stage.plank({at.x - 12, at.y + 30, 24, 50}, kBrass);
  }
  // The lowest shelf lies directly on the barrels, so its height follows from their radius: 1015
  // for a radius of 147.5, while the barrels begin at about 1029.
  for (double y : {430., 720., 1310 - 2 * radius}) {
    stage.plank({left, y, right - left, 30}, darker(kWood, 0.1));
    stage.ledge(left, right, y + 2, 4, 140);
  }
}

void stall(Stage& stage, double left, double right) {
  stage.wash({left + 20, 400, right - left - 40, 700}, darker(kWood, 0.8), darker(kWood, 0.5));
  for (double x : {left + 6, right - 34}) stage.plank({x, 380, 28, 700});
  for (double y : {640, 840}) {
    stage.plank({left + 10, y, right - left - 20, 22});
    stage.ledge(left + 40, right - 40, y + 2, 4, 132);
  }
  // Seven stripes cover the strip and 20 units on either side. An odd number gives both ends the
  // coloured cloth, and the extra unit of width closes the gaps.
  double stripe = (right - left + 40) / 7;
  for (int i = 0; i < 7; ++i) {
    Rect rc{left - 20 + i * stripe, 300, stripe + 1, 170};
    uint32_t cloth = i % 2 ? kCream : lighter(stage.color, 0.1);
    stage.brush.box(rc, 36, upright(rc, darker(cloth, 0.45), cloth));
  }
  table(stage, left, right);
}

void lamppost(Stage& stage, double left, double right) {
  double x = right - 70;
  stage.brush.light({x, 470}, 430, kLamp, 0.7);
  stage.plank({x - 13, 520, 26, 700}, kInk);
  Path glass = props::polygon({{x - 62, 400}, {x + 62, 400}, {x + 38, 540}, {x - 38, 540}});
  stage.brush.fill(glass, Paint(0xFFF0BE));
  stage.brush.canvas.stroke(glass, 12, Paint(kInk));
  stage.brush.fill(props::polygon({{x - 80, 402}, {x, 335}, {x + 80, 402}}), Paint(kInk));
  // The crates come last because the one on the right stands in front of the foot of the post.
  crates(stage, left, right);
}

using Piece = void (*)(Stage& stage, double left, double right);
// Ties the name used by the scenes to a backdrop, four pieces of furniture and a list of clutter.
// The number four is also the divisor in furnish, and the order decides which pieces stand side by
// side.
constexpr struct Setting {
  std::string_view name;
  void (*backdrop)(Stage& stage);
  std::array<Piece, 4> furniture;
  std::string_view stThings;
} kSettings[] = {
    {"parlour", &parlour, {&window, &bookcase, &fireplace, &shelves}, kOfHouses},
    {"kitchen", &kitchen, {&window, &range, &shelves, &barrels}, kOfKitchens},
    {"vault", &cellar, {&shelves, &barrels, &shelves, &barrels}, kOfVaults},
    {"cabin", &cabin, {&window, &shelves, &window, &bookcase}, kOfLodges},
    {"train", &carriage, {&compartment, &compartment, &compartment, &compartment}, kOfTrains},
    {"van", &van, {&shelves, &barrels, &shelves, &shelves}, kOfCargo},
    {"stage", &curtain, {&bookcase, &lamppost, &stall, &shelves}, kOfStages},
    {"garden", &garden, {&stall, &lamppost, &stall, &lamppost}, kOfGardens},
    {"street", &street, {&lamppost, &stall, &lamppost, &stall}, kOfStreets},
    {"snow", &snow, {&stall, &lamppost, &stall, &lamppost}, kOfWinter},
};

const Setting& settingOf(int sceneId) {
  // The name has to match exactly. An unknown one throws, since there is no default setting to
  // fall back on.
  auto found = std::ranges::find(kSettings, library().scene(sceneId).stSetting, &Setting::name);
  if (found == std::end(kSettings)) throw Error("cases.txt: there is no setting ", library().scene(sceneId).stSetting);
  return *found;
}

// Draws everything except the things. The places for them are in random order.
Stage furnish(Brush& brush, int sceneId, double width) {
  // The seed depends on the scene id alone, so each run for a scene starts with the same sequence.
  // The shift makes a 32-bit hash fit into a non-negative int32_t.
  Stage stage{brush, width, library().caseOfScene(sceneId).color, core::PRandom(int32_t(hashOf(text(sceneId)) >> 1))};
  const Setting& setting = settingOf(sceneId);
  setting.backdrop(stage);
  // A strip is about 720 wide; 1440 gives two, whose furniture spans 65 to 655 and 785 to 1375.
  // Below a width of 360 the count rounds to 0 and no furniture is drawn.
  int cstrip = int(std::lround(width / 720));
  for (int i = 0; i < cstrip; ++i) {
    // Scenes with consecutive ids start at different pieces: scene 3 begins with the third and
    // continues with the fourth. The id has to be at least 1, or the index becomes negative.
    setting.furniture[(sceneId - 1 + i) % 4](stage, i * width / cstrip + 65, (i + 1) * width / cstrip - 65);
  }
  // Two rows of spots on the open floor in front of the furniture; two strips give four and five
  // of them.
  stage.ledge(150, width - 150, 1510, 2 * cstrip, 160);
  stage.ledge(30, width - 30, 1675, 2 * cstrip + 1, 165);
  // Warm light in the middle and darkness towards the edges. It is laid on before the things are
  // drawn, so it does not dim them.
  brush.fill(Path({0, 0, width, kHeight}), Paint::radial({width / 2, 800}, std::max(width, kHeight) * 0.75,
                                                         {{0, kLamp, 0.1}, {0.5, kNight, 0}, {1, kNight, 0.6}}));
  // Until now the spots are grouped by furniture. Shuffling lets callers take the first ones and
  // still get places scattered over the whole scene. It has to use the stage's own generator to be
  // repeatable.
  core::shuffle(stage.spots, &stage.random);
  return stage;
}

// The box of a thing in its place. Flat things lie at the bottom of it.
Rect standing(std::string_view stEmoji, const Rect& spot) {
  const Picture& picture = emoji(stEmoji);
  // Moves the box down by half the height that a wide picture leaves empty: one of 100 by 60 in a
  // spot of 150 goes down by 30. Pictures as high as wide, or higher, stay where they are.
  return spot.moved(0, spot.height * std::max(1 - double(picture.height()) / picture.width(), 0.) / 2);
}

// Leaves the first cspotFree spots empty and puts one thing into each of the others. Needs a stage
// whose spots are already shuffled.
void clutter(Stage& stage, int sceneId, std::size_t cspotFree) {
  // The lists are split at single spaces, so a string literal that is continued on the next line
  // has to end with one.
  std::vector<std::string_view> things = core::HelperString::split(settingOf(sceneId).stThings, ' ');
  core::shuffle(things, &stage.random);
  for (std::size_t i = cspotFree; i < stage.spots.size(); ++i) {
    // The index wraps round, so things repeat once there are more spots to fill than names in the
    // list: with 20 names, spot 25 gets name 5.
    stage.brush.symbol(things[i % things.size()], standing(things[i % things.size()], stage.spots[i]));
  }
}

}  // namespace rooms_cpp

std::vector<HiddenThing> hiddenThingsOf(int sceneId) {
  using namespace rooms_cpp;
  // Only the spots are wanted, so the place is painted on a single pixel. The painting still has
  // to run, because it uses up the random numbers that determine the spots.
  Brush unseen(1, 1, 1);
  Stage stage = furnish(unseen, sceneId, SHOStatics::kWidthScene);
  // A copy, as the shuffle and the cut must not alter the library. These draws come after the
  // spots are settled, so they cannot move them.
  std::vector<Thing> things = library().things;
  core::shuffle(things, &stage.random);
  // Leaves one place for the clue. The library needs at least this many things, or resize would
  // add empty ones.
  things.resize(SHOStatics::kObjectsPerScene - 1);
  // The clue is last in the list, yet its place is random, because the spots are shuffled.
  things.push_back(library().scene(sceneId).clue);
  std::vector<HiddenThing> hidden;
  // The size before the insertion is the index of the next spot. If a scene offers fewer spots
  // than things, at() throws.
  for (const Thing& thing : things) hidden.push_back({thing, standing(thing.stEmoji, stage.spots.at(hidden.size()))});
  return hidden;
}

void drawSearchScene(Brush& brush, int sceneId) {
  // The width must be the one used in hiddenThingsOf, otherwise the spots left free here would not
  // be those given to the hidden things.
  rooms_cpp::Stage stage = rooms_cpp::furnish(brush, sceneId, slotmachine::hidden::SHOStatics::kWidthScene);
  rooms_cpp::clutter(stage, sceneId, slotmachine::hidden::SHOStatics::kObjectsPerScene);
}

void drawView(Brush& brush, int sceneId) {
  // Scales the fixed scene height to the brush; the width in scene units follows from it. At a
  // scale of 0.5, a brush 720 wide shows a place 1440 wide with two strips of furniture.
  double scale = brush.height / rooms_cpp::kHeight;
  brush.canvas.save();
  brush.canvas.transform(Matrix::scaling(scale, scale));
  rooms_cpp::Stage stage = rooms_cpp::furnish(brush, sceneId, brush.width / scale);
  // Fills about half of the spots, and the others stay empty. The layout matches the search scene
  // only if the computed width is the same.
  rooms_cpp::clutter(stage, sceneId, stage.spots.size() / 2);
  brush.canvas.restore();
}

}  // namespace standin::mystery
