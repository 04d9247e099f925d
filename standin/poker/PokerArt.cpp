#include "games/poker/model/TableLayout.h"
#include "standin/Feature.h"
#include "standin/art/GamingTable.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Scenes.h"
#include "standin/rooms/Furniture.h"

namespace standin {
namespace pokerArt_cpp {

using namespace theme;
using props::around;
namespace layout = poker::layout;

constexpr double kYFloor = 600;
constexpr uint32_t kWall = 0x4A2030, kCarpet = 0x3A1626, kLeather = 0x7A2430;

// Draws a chair. On the near side of the table it is a stool, since a back would hide the player.
void chair(Brush& brush, const layout::Place& place) {
  Point feet = place.feet;
  props::glow(brush, around(feet + Point{0, -20}, 210, 70), 0, 0.6);
  Rect stem{feet.x - 18, feet.y - 150, 36, 125}, back{feet.x - 135, feet.y - 440, 270, 290};
  props::dais(brush, around(feet + Point{0, -30}, 110, 26), 10, kBrass);
  brush.box(stem, 8, props::rounded(stem, kBrass));
  if (!place.fNear()) {
    brush.box(back, 70, upright(back, lighter(kLeather, 0.12), darker(kLeather, 0.4)));
    brush.rim(back, 70, 7, metal(back, kBrass));
  }
  props::dais(brush, around(feet + Point{0, -175}, 145, 48), 36, kLeather);
}

void cardRoom(Brush& brush, const Look&) {
  Rect wall{0, 0, brush.width, kYFloor}, floor{0, kYFloor, brush.width, brush.height - kYFloor};
  brush.fill(Path(wall), upright(wall, darker(kWall, 0.45), kWall));
  for (double x : {330., 1950.}) {
    Rect window{x, 60, 600, 320};
    brush.box(window.grown(14, 14), 8, metal(window, kBrass));
    drawScene(brush, "skyline", window, 0x35408F, uint32_t(x));
  }
  for (double x : {1090., 1790., 2720.}) furniture::sconce(brush, {x, 230}, 0xFFC870);
  brush.fill(Path(Rect{0, 440, brush.width, kYFloor - 440}), darker(kBrown, 0.55));
  for (double y : {434., kYFloor - 10}) brush.fill(Path(Rect{0, y, brush.width, 10}), darker(kBrass, 0.25));
  brush.fill(Path(floor), upright(floor, darker(kCarpet, 0.25), kCarpet));
  for (int i = 0; i < 19 * 12; ++i) {
    Point at{i % 19 * 160. + i / 19 % 2 * 80, kYFloor + 60 + i / 19 * 120};
    brush.fill(props::polygon({at + Point{0, -20}, at + Point{30, 0}, at + Point{0, 20}, at + Point{-30, 0}}),
               Paint(kBrass, 0.12));
  }
  props::glow(brush, layout::kRcTable.grown(500, 400), 0xFFD98A, 0.22);
  for (const layout::Place& place : layout::kPlaces) chair(brush, place);
}

void table(Brush& brush, const Look&) {
  Point shift = brush.area().center() - layout::kRcTable.center();
  brush.canvas.transform(Matrix::translation(shift.x, shift.y));
  GamingTable oval{layout::kRcTable, GamingTable::Shape::Oval, 0x1C6E5A};
  oval.draw(brush);
  for (int icard = 0; icard < 5; ++icard) {
    brush.rim(around(layout::kBoard.spot(icard, 5).at, 88, 132), 14, 3, Paint(kPrintOnFelt, 0.3));
  }
}

void dealerButton(Brush& brush, const Look&) {
  Rect disc = brush.area().grown(-6, -6);
  brush.fill(Path::ellipse(disc.moved(0, 5)), darker(kCream, 0.55));
  brush.fill(Path::ellipse(disc), upright(disc, 0xFFFFFF, darker(kCream, 0.1)));
  brush.text("D", disc.grown(-18, -18), {.font = kHeavyFont, .top = kInk, .bottom = kInk, .alphaShadow = 0});
}

void tag(Brush& brush, const Look&) {
  brush.box(brush.area(), brush.height / 2, upright(brush.area(), 0xFFFFFF, 0xC8C8C8));
}

// A second picture of the dealer, with only those parts that extend over the table.
Rig makeForearms(const Look&, std::span<const services::ListedArmature>) {
  Rig rig = *rigOf("games/poker/animations/mascot_anim_back");
  std::erase_if(rig.pieces, [](const Rig::Piece& piece) { return !piece.name.starts_with("forearm"); });
  for (Rig::Armature& armature : rig.armatures) {
    for (Rig::Bone& bone : armature.bones) {
      if (!bone.picture.starts_with("forearm")) bone.picture.clear();
    }
    for (Rig::Animation& animation : armature.animations) {
      std::erase_if(animation.tracks, [](const Rig::Track& track) { return track.bone == "head"; });
    }
  }
  return rig;
}

const Feature feature{Kind{"poker_room", &cardRoom}, Kind{"poker_table", &table}, Kind{"poker_button", &dealerButton},
                      Kind{"poker_tag", &tag}, RigKind{"poker_forearms", &makeForearms}};

}  // namespace pokerArt_cpp
}  // namespace standin
