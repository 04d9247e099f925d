// The eight suites and the party themes, with all of their furniture.

#include "standin/suites/Suite.h"

#include <cmath>

#include <algorithm>
#include "server/server_objects/parties/Kparty.h"
#include "standin/players/Floors.h"
#include "standin/players/Profile.h"
#include "standin/rooms/Furniture.h"
#include "standin/suites/Pieces.h"

namespace standin {

namespace suite_cpp {

using namespace pieces;
using namespace theme;
using Flooring = Suite::Flooring;

// These are shared colours, written as 0xRRGGBB like the other colours in the list of suites.
constexpr uint32_t kOak = 0xA8764A, kWalnut = 0x5B3522, kIvory = 0xEADCC3, kMarble = 0xE4DDD4, kAmber = 0xF5C060;
// The depth of the back wall. onWall() and atWall() both depend on it: the first centres a foot on
// this depth, the second ends just in front of it.
constexpr double kDepthWall = 2096;
// Places that are free in every suite, for decorations: the two back corners, and one at each side.
constexpr Point kCorner{1730, 1990}, kSide{1560, 1250};

// A piece that stands at (a, b), which is the middle of its front edge.
Piece standing(const PieceKind& kind, double a, double b, double width, double depth, uint32_t color, int cseat = 0,
               double degFacing = 0) {
  // The foot's rectangle begins at its left front corner, so half the width is taken off `a`,
  // while `b` is used as it is and the depth extends away from the viewer. A rug at (560, 720),
  // 1300 wide and 520 deep, covers -90 to 1210 across and 720 to 1240 in depth.
  return {&kind, {kind.draw, {a - width / 2, b, width, depth}, color, cseat, degFacing}};
}
// A round piece, with its middle at (a, b).
Piece round(const PieceKind& kind, double a, double b, double radius, uint32_t color, int cseat = 0,
            double degFacing = 0) {
  return {&kind, {kind.draw, furniture::footAround(a, b, radius), color, cseat, degFacing}};
}
// The foot depends on the number of seats, so a sofa with more seats needs more free room around
// (a, b). With one seat this makes the armchairs.
Piece sofa(int cseat, double a, double b, uint32_t color, double degFacing = 0) {
  return {&kSofa, {kSofa.draw, furniture::footFor(cseat, a, b), color, cseat, degFacing}};
}
Piece stool(double a, double b, uint32_t color) {
  // The two angles mirror each other, as 325 is 35 degrees short of a full turn. A stool at
  // exactly 0 counts as standing on the right.
  return round(kStool, a, b, 80, color, 1, a < 0 ? 35 : 325);
}
// A lounger, which faces the middle of the room.
Piece lounger(double a, double b, uint32_t color) {
  return standing(kLounger, a, b, 250, 130, color, 1, a < 0 ? 90 : 270);
}
Piece bed(double a, uint32_t color) {
  // The foot goes from 1540 to 2090 in depth, which leaves 6 units to the back wall. The bed's two
  // seats take two slots.
  return standing(kBed, a, 1540, 660, 550, color, 2);
}
Piece table(double a, double b, uint32_t color) {
  // Here `b` is the middle of the table, but standing() wants the front edge, hence half of the
  // 220 is taken off. A table at (640, 900) covers 380 to 900 across and 790 to 1010 in depth.
  return standing(kTable, a, b - 110, 520, 220, color);
}
Piece vase(double a, double b, uint32_t color) {
  // Callers pass the `b` of the table on which the vase belongs, and an `a` within that table's
  // width. The foot then lies 20 units behind the table's middle line: for (215, 810) its middle
  // is at (215, 830), inside the table's 700 to 920.
  return round(kVase, a, b + 20, 36, color);
}
Piece atWall(const PieceKind& kind, double a, double width, uint32_t color) {
  // The back of such a piece is at 1950 + 145 = 2095, one unit in front of the wall. A deeper
  // piece would need a smaller front depth here.
  return standing(kind, a, 1950, width, 145, color);
}
Piece onWall(const PieceKind& kind, double a, double width, uint32_t color) {
  // The foot is 4 units deep and starts 2 before the wall's depth, so its middle, from which the
  // piece's origin and scale are taken, lies exactly on the wall.
  return standing(kind, a, kDepthWall - 2, width, 4, color);
}
Piece lamp(double a, double b) {
  return round(kLamp, a, b, 55, kAmber);
}
Piece palm(double a, double b, uint32_t color) {
  return round(kPalm, a, b, 85, color);
}
Piece chandelier() {
  // The foot only gives the place in plan. How high the piece hangs comes from its kind.
  return round(kChandelier, 0, 1300, 240, kBrass);
}

// A window in the back wall, with its middle at `a`.
Rect window(double a, double width, double cFrom = 480, double cTo = 1400) {
  // The heights are given upwards from the floor, but y grows downwards, so the top edge is the
  // negated upper height. The default heights give y = -1400 and a height of 920.
  return {a - width / 2, -cTo, width, cTo - cFrom};
}

// The order matters twice. suites() pairs the entries with floors() by position, so the first is
// the lowest floor. Within a suite, the position of a piece determines the number in its path and
// the slots of its seats, so moving or inserting one renames the pieces after it. The seats of a
// suite must not exceed kCseatInSuite: the last suite reaches it with 3 + 3 on the sofas, 1 + 1 on
// the armchairs and 1 + 1 on the stools.
std::vector<Suite> furnish() {
  return {
      {{0xC9A982,
        0x8C6A48,
        kIvory,
        0x9A4A3A,
        Flooring::Carpet,
        0x7C6552,
        "meadow",
        0x5E9BD6,
        {window(350, 1000, 600, 1350)}},
       {bed(-1050, 0xB5533F), lamp(-520, 1990), sofa(3, 640, 1400, 0x5F7F5A),
        standing(kRug, 560, 720, 1300, 520, 0xA8553E), table(640, 900, kOak), onWall(kPainting, -1050, 560, 0x6AA0D0)}},

      {{0x4A78B0,
        0x27456E,
        kIvory,
        0xE8DCC0,
        Flooring::Planks,
        0xB08A5E,
        "pool",
        0x58A8E0,
        {window(-900, 700), window(100, 700)}},
       {bed(1130, 0x2B5FA8), lamp(640, 2000), sofa(3, -560, 1500, 0xE6DAC0), lounger(-1130, 1020, 0xE0A21B),
        standing(kRug, -430, 770, 1250, 560, 0x2C4E86), table(-480, 1000, kWalnut), vase(-270, 1000, 0xF2C14E),
        onWall(kPainting, 1130, 560, 0xE09A6A)}},

      {{0x5B5670,
        0x2E2B3D,
        kSilver,
        0x3A3550,
        Flooring::Planks,
        0x6E5444,
        "skyline",
        0x35408F,
        {window(0, 2300, 340, 1500)},
        true},
       {sofa(3, 0, 1800, 0xD9743A), sofa(1, -860, 1330, 0x3F8C93, 35), sofa(1, 860, 1330, 0x3F8C93, 325),
        stool(-880, 820, 0xD9743A), standing(kRug, 0, 680, 1300, 680, 0x4B4763), table(0, 810, 0x2E2B3D),
        vase(215, 810, 0xF06A8A), lamp(-640, 1900), palm(1330, 1960, kSilver)}},

      {{0x4F7A62,
        0x2B4637,
        kBrass,
        0xC9A24E,
        Flooring::Planks,
        0x8A5A36,
        "meadow",
        0xE0906A,
        {window(-1000, 620), window(1000, 620)}},
       {atWall(kFireplace, 0, 700, kIvory), onWall(kPainting, 0, 600, 0x7FB0D8), sofa(2, -830, 1450, 0x8A3A2C, 35),
        sofa(2, 830, 1450, 0x8A3A2C, 325), lounger(-800, 850, 0xD8B060), lounger(800, 850, 0xD8B060),
        standing(kRug, 0, 680, 1150, 700, 0x7A2E34), table(0, 810, kWalnut), vase(215, 810, 0xFFF0D0),
        lamp(1290, 1700)}},

      {{0x6A4530,
        0x3A2418,
        kBrass,
        0x1F4A4A,
        Flooring::Carpet,
        0x34505C,
        "skyline",
        0xC8705A,
        {window(60, 1200, 420, 1450)}},
       {atWall(kShelves, -1190, 620, kWalnut), atWall(kAquarium, 1200, 680, 0x24202A), sofa(4, 40, 1800, 0x3A2A26),
        sofa(1, -930, 1200, 0xA8642E, 35), lounger(830, 1150, 0xA8642E), stool(960, 780, 0x1F6A6A),
        standing(kRug, 0, 680, 1330, 660, 0xB8A078), table(0, 810, kWalnut), vase(215, 810, 0xE84A4A), lamp(-700, 1850),
        palm(-1080, 780, kBrass)}},

      {{0xF0D9A8,
        0x2F9C95,
        0xFFF5E3,
        0xFF8A6A,
        Flooring::Tiles,
        0xE3C493,
        "pool",
        0x4FC0E8,
        {window(-1020, 760, 340, 1450), window(0, 760, 340, 1450), window(1020, 760, 340, 1450)},
        false,
        &paintLeaves},
       {bed(-1130, 0x2FB0A8), standing(kBar, 1050, 1780, 760, 170, 0xB98A4E), stool(880, 1600, 0xFF8A6A),
        stool(1220, 1600, 0xFF8A6A), sofa(3, -30, 1820, 0xFFF0D8), lounger(-760, 900, 0xF2B53A),
        lounger(760, 900, 0xF2B53A), standing(kRug, 0, 680, 1150, 660, 0x2F9C95), table(0, 810, kOak),
        vase(215, 810, 0xFF4A8A), palm(540, 2000, 0xC8703A), palm(-620, 2000, 0xC8703A)}},

      {{0x3C2A5C,
        0x1E1530,
        0xE0C8F0,
        0x7B46B8,
        Flooring::Tiles,
        0x4A4460,
        "skyline",
        0x5A2E8C,
        {window(-430, 2000, 200, 1600)},
        true},
       {atWall(kAquarium, 1200, 680, kMarble), standing(kBar, -1080, 1760, 760, 170, 0x24202A),
        stool(-1240, 1580, kPink), stool(-900, 1580, kPink), sofa(4, 180, 1800, 0xF2EEF4),
        sofa(2, 1000, 1000, 0x7B46B8, 325), lounger(-780, 950, 0xF2EEF4), standing(kRug, 0, 680, 1200, 680, 0xB8407E),
        table(0, 810, kMarble), vase(215, 810, 0xB070F0), chandelier(), onWall(kPainting, 1200, 600, 0xB070C0),
        round(kCocktails, -1070, 800, 95, 0x24202A)}},

      {{0xEADFC8,
        0x7A1F35,
        kBrass,
        0xA81E45,
        Flooring::Tiles,
        0xE8DECE,
        "skyline",
        0x2A4A9C,
        {window(-1050, 640, 380, 1520), window(1050, 640, 380, 1520)},
        false,
        &paintRopes},
       {atWall(kFireplace, 0, 760, kMarble), onWall(kPainting, 0, 700, 0xE0A060), sofa(3, -800, 1560, 0x9A1E3E),
        sofa(3, 800, 1560, 0x9A1E3E), sofa(1, -1180, 1050, 0xD8B060, 35), sofa(1, 1180, 1050, 0xD8B060, 325),
        stool(-470, 800, 0x9A1E3E), stool(470, 800, 0x9A1E3E), standing(kRug, 0, 680, 1230, 720, 0x23407A),
        table(0, 810, kBrass), vase(215, 810, 0xE83A4A), chandelier(), palm(-580, 2000, kBrass),
        palm(580, 2000, kBrass)}},
  };
}

// The number counts through the whole list, whatever the kind, so two stools in one suite get
// different paths. It starts at 1 because it is increased before use. The path has no slash at its
// start; code that compares it with a requested path has to add one.
void givePaths(std::vector<Piece>& pieces, std::string_view folder, std::string_view stPrefix) {
  for (int index = 0; Piece & piece : pieces)
    piece.path = text("i/zv/furniture/", folder, "/", stPrefix, piece.kind->name, ++index);
}

// Builds the themes with their decorations. None of the decorations has seats, so a theme leaves
// the slots of a suite as they are.
std::vector<Dressing> dress() {
  using server::Kpartyset;
  // `sign` is -1 for the left and 1 for the right. The radius of 90 stays within the 130 that
  // suites() keeps free of walkers around the same spot.
  auto corner = [](const PieceKind& kind, double sign, uint32_t color) {
    return round(kind, sign * kCorner.x, kCorner.y, 90, color);
  };
  auto side = [](const PieceKind& kind, double sign, uint32_t color) {
    return round(kind, sign * kSide.x, kSide.y, 90, color);
  };
  // It spans -1850 to 1850, centred on the back wall.
  auto garland = [](uint32_t color) { return onWall(kGarland, 0, 3700, color); };
  auto mirrorBall = [](uint32_t color) { return round(kMirrorBall, 700, 1200, 120, color); };
  // The runner lies along the middle of the room from 520 to 1940 in depth, so it ends 10 units
  // before the pieces that atWall() places.
  auto runner = [](uint32_t color) { return standing(kRunner, 0, 520, 520, 1420, color); };
  // The dressing keeps the address of `kpartyset`, which therefore has to outlive the list.
  auto theme = [](const Kpartyset& kpartyset, uint32_t colorSeats, uint32_t colorRug, std::vector<Piece> decorations) {
    return Dressing{&kpartyset, std::string(kpartyset.foldername), colorSeats, colorRug, std::move(decorations)};
  };
  // The holiday theme has to stay first, since its folder is changed below through front().
  std::vector<Dressing> all{
      theme(Kpartyset::Holiday, 0xB82A34, 0x1F6B45,
            {garland(kRed), side(kFir, -1, kRed), side(kPresents, 1, kRed), corner(kBalloons, -1, kGreen),
             corner(kFir, 1, kRed)}),
      theme(Kpartyset::Girls_Night, 0xF078B0, 0x9A4AC0,
            {garland(kPink), corner(kBalloons, -1, kPink), corner(kBalloons, 1, kPurple), side(kCake, -1, kPink),
             side(kBalloons, 1, kPink), mirrorBall(kPink)}),
      theme(Kpartyset::Stag_Party, 0x6A4026, 0x1E6A44,
            {garland(kGreen), side(kKeg, -1, kOak), side(kKeg, 1, kOak), corner(kBalloons, -1, kBlue),
             corner(kBalloons, 1, kGreen)}),
      theme(Kpartyset::Rock_Star, 0x302A38, 0x8A1622,
            {garland(kInk), side(kAmplifier, -1, kRed), side(kAmplifier, 1, kRed), corner(kAmplifier, -1, kSilver),
             corner(kAmplifier, 1, kSilver), mirrorBall(kRed)}),
      theme(Kpartyset::Red_Carpet, 0xD8B060, 0x241A24,
            {runner(0xC01830), side(kTrophy, -1, kWine), side(kTrophy, 1, kWine), corner(kColumn, -1, kBrass),
             corner(kColumn, 1, kBrass)}),
      theme(Kpartyset::Toga, 0xF6F0E4, 0x6A3A9A,
            {garland(0x5A9A3E), corner(kColumn, -1, kMarble), corner(kColumn, 1, kMarble), side(kColumn, -1, kMarble),
             side(kAmphora, 1, kMarble)}),
      theme(Kpartyset::Sock_Hop, 0x4FC8C0, 0xF08AA8,
            {garland(kTeal), side(kJukebox, -1, kPink), side(kBalloons, 1, kTeal), corner(kBalloons, -1, kPink),
             mirrorBall(kTeal)}),
      theme(Kpartyset::Celebrity_Party, 0xF2EEF4, 0x241A24,
            {runner(kPurple), garland(kPurple), side(kTrophy, -1, kInk), side(kCake, 1, kInk), mirrorBall(kBrass)}),
  };
  // The holiday's name becomes part of the folder, with underscores for spaces, so the folder ends
  // in "_Winter_Lights". This has to happen before the paths are given, as they contain the
  // folder.
  all.front().folder += text("_", kHoliday);
  std::ranges::replace(all.front().folder, ' ', '_');
  // Decorations are numbered from 1 just like a suite's own pieces, and both end up in one atlas
  // under the last part of their paths. The prefix keeps those names apart.
  for (Dressing& dressing : all) givePaths(dressing.decorations, dressing.folder, "party_");
  return all;
}

}  // namespace suite_cpp

Rect Piece::rcArt() const {
  // The box is the union of two upright rectangles, one at the front edge of the foot and one at
  // the back edge, because perspective gives them different sizes and places. The 1 added to the
  // upper height gives a flat piece, whose heights are both 0, a box with some height.
  Rect seen;
  for (double b : {thing.foot.y, thing.foot.bottom()}) {
    Point from = Lens().at(thing.foot.x, b, kind->cTo + 1), to = Lens().at(thing.foot.right(), b, kind->cFrom);
    seen = seen.united({from.x, from.y, to.x - from.x, to.y - from.y});
  }
  // This goes from the room's picture to the units of the art: the origin moves to 0, and the
  // scale is divided out. `reach` is in units of the room, so the default of 100 adds about 33
  // units on each side.
  seen = Matrix::scaling(1 / unit(), 1 / unit())
             .apply(seen.moved(-origin().x, -origin().y))
             .grown(kind->reach / kScale, kind->reach / kScale);
  // The art always begins left of 0, since the client would centre it otherwise.
  double x = std::min(std::floor(seen.x), -1.), y = std::floor(seen.y);
  // The size is measured from the rounded corner, so rounding never cuts off the right or lower
  // edge. A box from -40.3 to 40.3 becomes x = -41 with a width of 82, which ends at 41.
  return {x, y, std::ceil(seen.right() - x), std::ceil(seen.bottom() - y)};
}

void Piece::draw(Brush& brush) const {
  // The piece is drawn with the camera of a default venue, the same one that origin() and unit()
  // use, so the drawing fits the box from rcArt().
  const Venue bare{};
  Easel easel(brush, bare);
  // Flat pieces and those that begin above the floor get no shadow. It is drawn first, so that the
  // piece covers it.
  if (kind->cFrom == 0 && kind->cTo > 0) easel.shadow(thing.foot);
  kind->draw(easel, thing);
}

std::span<const Suite> suites() {
  using namespace suite_cpp;
  // The list is made once, on the first call, and then stays in place. The spans and references
  // given out by suites() and suiteOf() remain valid for that reason.
  static const std::vector<Suite> all = [] {
    std::vector<Suite> furnished = furnish();
    for (std::size_t ifloor = 0; Suite & suite : furnished) {
      // `folder` is only a view, so the names in floors() have to last as long as the suites, and
      // floors() needs at least as many entries as furnish(). The folder is set before the paths,
      // which are made from it.
      suite.folder = floors()[ifloor++].folder;
      givePaths(suite.pieces, suite.folder, "");
      for (const Piece& piece : suite.pieces) {
        // Rugs and hanging pieces don't become things of the venue. A kind with seats has to pass
        // this test: furniture() in Suites.cpp counts the seats of all pieces, and the slots would
        // no longer match the venue's seats if one were left out here.
        if (piece.kind->cFrom == 0 && piece.kind->cTo > 0) suite.venue.things.push_back(piece.thing);
      }
      for (Point spot : {kCorner, kSide}) {
        // The four places for decorations are closed to walkers with or without a theme, because
        // this venue belongs to the suite and doesn't know the current theme.
        for (double sign : {-1, 1}) suite.venue.nowalk.push_back(furniture::footAround(sign * spot.x, spot.y, 130));
      }
      // A charm party has its panel there, which would also hide what somebody below it says.
      suite.venue.covered = {{0, 0, 800, 1040}};
    }
    return furnished;
  }();
  return all;
}

const Suite& suiteOf(Player& owner) {
  // Floors count from 1 and the list from 0. A floor outside the range is moved to the nearest
  // one: 0 gives the first suite, and 9 gives the eighth.
  return suites()[std::clamp<int32_t>(owner.state<Profile>().floorCurrent, 1, int32_t(suites().size())) - 1];
}

std::span<const Dressing> dressings() {
  // Pointers from dressingOf() lead into this list, which is made once and not changed afterwards.
  static const std::vector<Dressing> all = suite_cpp::dress();
  return all;
}

const Dressing* dressingOf(int32_t dbvalueKpartyset) {
  // A value that belongs to no theme gives null, which callers use to tell an unknown theme from a
  // known one.
  for (const Dressing& dressing : dressings()) {
    if (dressing.kpartyset->dbvalue() == dbvalueKpartyset) return &dressing;
  }
  return nullptr;
}

std::vector<Piece> piecesOf(const Suite& suite, const Dressing* dressing) {
  // This is a copy, so the new colours don't reach the shared suite. The paths stay the same; a
  // themed piece differs in its colour, not in its name.
  std::vector<Piece> all = suite.pieces;
  if (!dressing) return all;
  for (Piece& piece : all) {
    // Having a seat is the criterion, so beds, stools and loungers change along with the sofas.
    if (piece.thing.cseat) piece.thing.color = dressing->colorSeats;
    // Kinds are compared by address, which works because each kind is a single object that the
    // pieces point to.
    if (piece.kind == &pieces::kRug) piece.thing.color = dressing->colorRug;
  }
  // The decorations come last, which keeps the positions of the suite's own pieces, and with them
  // their slots, the same in every theme.
  all.insert(all.end(), dressing->decorations.begin(), dressing->decorations.end());
  return all;
}

}  // namespace standin
