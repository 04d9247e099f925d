// The hidden-object slot's pictures, fonts and effects.
#include <algorithm>
#include <map>

#include "base/Error.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/art/Letters.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/hidden_object/Rooms.h"
#include "standin/slots/Pieces.h"

namespace standin::mystery {
namespace pictures_cpp {

using namespace theme;
using props::around;
using props::signLetters;
using slotmachine::KposType;
using slotmachine::hidden::integerOf;
using slotmachine::hidden::sceneIdOf;
using slotmachine::hidden::SHOStatics;

constexpr uint32_t kLeather = 0x4A1A2C, kPaper = 0xF1E0B8;

// A number in a texture's name: 3 or 2 for "page_3_2".
int numberIn(const Look& look, int iword = 1) {
  return integerOf(look.words.at(iword));
}

// Draws wallpaper. It can be tiled if its side is a multiple of the step.
void wallpaper(Brush& brush, const Rect& rc, double step) {
  // Diamonds sit in the middle of square cells and stay just inside them. With a step of 160 they
  // reach 73.6 to each side, which leaves 12.8 between neighbours, so no shape is cut where two
  // tiles meet.
  for (double x = rc.x + step / 2; x < rc.right(); x += step) {
    for (double y = rc.y + step / 2; y < rc.bottom(); y += step) {
      double reach = step * 0.46;
      brush.canvas.stroke(props::polygon({{x, y - reach}, {x + reach, y}, {x, y + reach}, {x - reach, y}}), 3,
                          Paint(kBrass, 0.1));
      brush.fill(Path::ellipse(around({x, y}, step * 0.05, step * 0.09)), Paint(kBrass, 0.14));
    }
  }
}

void tile(Brush& brush, const Look& look) {
  brush.fill(Path(brush.area().grown(9, 9)), Paint(darker(kLeather, 0.45)));
  // The pattern leaves out the last 3 units and has two columns: a width of 203 gives a step of
  // 100, with diamonds at 50 and 150.
  wallpaper(brush, {0, 0, look.width - 3, look.height - 3}, (look.width - 3) / 2);
}

void wall(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.fill(Path(all), upright(all, darker(kLeather, 0.2), darker(kLeather, 0.65)));
  wallpaper(brush, all, 160);
  // Only walls narrower than the full background get a brass frame. The desk is drawn over this
  // wall too, so the same test applies to it.
  if (look.width < SHOStatics::GLAZE_WIDTH) brush.rim(all, 0, 10, metal(all, darker(kBrass, 0.2)));
}

// The inspector's desk, on which the books stand.
void desk(Brush& brush, const Look& look) {
  wall(brush, look);
  props::glow(brush, {240, 100, 2400, 1700}, 0xFFC76B, 0.4);
  // The table top covers 1330 to 1600 and the front everything below. Both depend on the picture's
  // fixed layout, not on its height.
  Rect top{0, 1330, brush.width, 270}, front{0, 1600, brush.width, brush.height - 1600};
  brush.fill(Path(top), upright(top, darker(kBrown, 0.55), kBrown));
  props::glow(brush, top.grown(-500, 0), 0xFFC76B, 0.4);
  brush.fill(Path(front), upright(front, darker(kBrown, 0.5), darker(kBrown, 0.85)));
  // A light strip from 1592 to 1606, drawn last so that it covers the seam between top and front.
  brush.fill(Path({0, 1592, brush.width, 14}), Paint(lighter(kBrown, 0.3)));
}

void logo(Brush& brush, const Look&) {
  Rect all = brush.area();
  // The magnifying glass takes the left and the text starts just after it. At a height of 100, the
  // side is 90, the glass is centred at 49.5 and the text begins at 94.5.
  double side = all.height * 0.9;
  props::leaning(brush, "🔍", {side * 0.55, all.center().y}, side * 0.85, 0);
  brush.text("Murder Mystery", {side * 1.05, all.height * 0.08, all.width - side * 1.1, all.height * 0.84},
             signLetters());
}

// Draws a closed book from back to front: the back cover, the paper, the front cover, and then the
// spine and decorations on that. Books count from 1 in the name, and at() throws for a number
// without a case.
void cover(Brush& brush, const Look& look) {
  const Case& book = library().cases.at(numberIn(look) - 1);
  // The front is 26 narrower than the back cover, so that the edges of the pages show on the
  // right.
  Rect all = brush.area().grown(-24, -24), front{all.x, all.y, all.width - 26, all.height};
  brush.shadow(all, 24, 36, 0.9);
  brush.box(all, 24, Paint(darker(book.color, 0.5)));
  brush.box(all.grown(-8, -16), 8, upright(all, kPaper, darker(kPaper, 0.3)));
  brush.box(front, 22, upright(front, lighter(book.color, 0.12), darker(book.color, 0.4)));
  // The spine is 70 wide and the face starts at 100, so the brass frame stays clear of it.
  Rect spine{front.x, front.y, 70, front.height},
      face{front.x + 100, front.y + 36, front.width - 136, front.height - 72};
  brush.box(spine, 20, props::rounded(spine, darker(book.color, 0.3)));
  for (double share : {0.12, 0.37, 0.63, 0.88}) {
    brush.fill(Path({spine.x, spine.y + share * spine.height, spine.width, 10}), Paint(kBrass));
  }
  brush.rim(face, 18, 8, metal(face, kBrass));
  brush.rim(face.grown(-20, -20), 8, 3, Paint(kBrass, 0.6));
  brush.text(book.stTitle, {face.x + 44, face.y + 50, face.width - 88, 230}, signLetters());
  // The emblem's place is measured from the top of the face and the case number from its bottom. A
  // change of the picture's height moves them apart or together.
  Point middle{face.center().x, face.y + 510};
  brush.fill(Path::ellipse(around(middle, 200, 200)), metal(around(middle, 200, 200), kBrass));
  brush.fill(Path::ellipse(around(middle, 186, 186)),
             Paint::radial(middle, 186, {{0, lighter(book.color, 0.6)}, {1, darker(book.color, 0.3)}}));
  brush.symbol(book.stEmblem, around(middle, 130, 130));
  brush.text(text("Case ", numberIn(look)), {face.x + 140, face.bottom() - 135, face.width - 280, 80}, signLetters());
}

void page(Brush& brush, const Look& look) {
  // In "page_3_2" the first number is the book and the second the page, both counted from 1.
  const Page& shown = library().cases.at(numberIn(look) - 1).pages.at(numberIn(look, 2) - 1);
  // A closing page has the number after the last scene, for which there is no room. The minimum
  // shows the last scene's room instead.
  drawView(brush, sceneIdOf(numberIn(look), std::min(shown.scene, SHOStatics::kScenesPerBook)));
  Rect all = brush.area(), frame = around({720, 760}, 390, 470);
  // Darkens the left side behind the portrait and fades out at 60 % of the width, so the room
  // stays visible on the right.
  brush.fill(Path(all), Paint::linear({0, 0}, {all.width * 0.6, 0}, {{0, kNight, 0.75}, {1, kNight, 0}}));
  props::glow(brush, frame.grown(220, 220), kNight, 1);
  brush.fill(Path::ellipse(frame), metal(frame, kBrass));
  brush.fill(Path::ellipse(frame.grown(-28, -28)),
             Paint::radial(frame.center(), 460, {{0, kPaper}, {1, darker(kBronze, 0.2)}}));
  // A copy, because the library is constant and only the mood for this picture is changed.
  Sitter sitter = shown.sitter;
  // The characters don't smile before the case is closed.
  if (shown.scene <= SHOStatics::kScenesPerBook) sitter.mood = sitter.stRole == "detective" ? Mood::Stern : Mood::Sad;
  // The portrait is cut to the oval inside the frame. Without the restore below, the rim around
  // the whole page would be cut off as well.
  brush.canvas.save();
  brush.canvas.clip(Path::ellipse(frame.grown(-28, -28)));
  drawPortrait(brush, {frame.x, frame.y + 110, frame.width, frame.height - 135}, sitter);
  brush.canvas.restore();
  brush.rim(all, 0, 18, metal(all, kBrass));
}

void scene(Brush& brush, const Look& look) {
  drawSearchScene(brush, numberIn(look));
}

void object(Brush& brush, const Look& look) {
  for (const Thing& thing : library().allThings()) {
    // The slash makes the whole file name count: "/hat" doesn't match a picture that ends with
    // "top_hat". Clues are included, as allThings() has them too.
    if (look.name.ends_with("/" + thing.key())) brush.symbol(thing.stEmoji, brush.area().grown(-6, -6));
  }
}

// The background of a bonus game: a quiet wall, in the colour of the book that is named by the folder.
void bonusRoom(Brush& brush, const Look& look) {
  // The number starts right after "/book", which is five characters long.
  int book = integerOf(std::string_view(look.name).substr(look.name.find("/book") + 5));
  uint32_t color = library().cases.at(book - 1).color;
  Rect all = brush.area();
  brush.fill(Path(all), upright(all, darker(color, 0.4), darker(color, 0.7)));
  wallpaper(brush, all, 220);
  props::glow(brush, all, 0xFFC76B, 0.25);
}

// The base for a row of things to pick. Their feet are a fifth of the way down.
void stand(Brush& brush, const Look& look) {
  double width = brush.width, high = brush.height;
  bool fTable = look.has("table");
  for (double x : {width * 0.07, width * 0.93}) {
    Rect leg = {x - 26, high * 0.3, 52, high * (fTable ? 0.7 : 0.6)};
    brush.box(leg, 18, props::rounded(leg, darker(kBrown, 0.3)));
  }
  double back = high * (fTable ? 0.06 : 0.1), front = high * 0.27;
  // The back edge is 50 shorter on each side than the front one, which makes the surface seem to
  // recede.
  brush.fill(props::polygon({{50, back}, {width - 50, back}, {width, front}, {0, front}}),
             fTable ? upright({0, back, 1, front}, darker(kGreen, 0.5), kGreen)
                    : upright({0, back, 1, front}, darker(kBrown, 0.3), lighter(kBrown, 0.25)));
  Rect edge{0, front, width, fTable ? 70. : 34.};
  // Drawn after the legs and the surface, since it overlaps where they meet.
  brush.box(edge, 8, upright(edge, kBrown, darker(kBrown, 0.55)));
  brush.fill(Path({0, front, width, 5}), Paint(kBrass));
}

// One floor of the house, with a door at each end.
void corridor(Brush& brush, const Look&) {
  // From the top, 52 % is wallpaper, 40 % wood and 8 % carpet. A floor 500 high has its panels
  // from 260 to 460 and the carpet below that.
  Rect all = brush.area(), panels{0, all.height * 0.52, all.width, all.height * 0.4};
  Rect carpet{0, panels.bottom(), all.width, all.height * 0.08};
  brush.fill(Path(all), upright(all, darker(kPaper, 0.72), darker(kPaper, 0.4)));
  // Half the wallpaper's height as the step gives exactly two rows of diamonds.
  wallpaper(brush, {0, 0, all.width, panels.y}, panels.y / 2);
  brush.fill(Path(panels), upright(panels, darker(kBrown, 0.45), darker(kBrown, 0.65)));
  // Panels are 120 wide with gaps of 40. The last one may run over the right edge, as the count
  // isn't fitted to the width.
  for (double x = 20; x < all.width; x += 160) {
    brush.rim({x, panels.y + 30, 120, panels.height - 56}, 6, 5, Paint(lighter(kBrown, 0.2), 0.35));
  }
  brush.fill(Path({0, panels.y, all.width, 10}), Paint(darker(kBrass, 0.3)));
  brush.fill(Path(carpet), upright(carpet, lighter(kWine, 0.1), darker(kWine, 0.4)));
  brush.light({all.width / 2, all.height * 0.2}, all.height * 0.5, 0xFFD58A, 0.6);
  props::bulb(brush, {all.width / 2, all.height * 0.2}, 20);
  brush.rim(all, 0, 5, Paint(kNight, 0.7));
}

// The following pictures are sliced: everything uneven is within their edges.

void panel(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-8, -8);
  brush.box(all, 50, upright(all, lighter(kBrown, 0.1), darker(kBrown, 0.45)));
  brush.rim(all, 50, 7, upright(all, lighter(kBrass, 0.5), darker(kBrass, 0.2)));
  // This inner box starts 38 from the edge and has corners of 24, so all curves end within 62.
  // Slices with narrower margins would stretch them.
  brush.box(all.grown(-30, -30), 24, upright(all, kLeather, darker(kLeather, 0.45)));
  brush.rim(all.grown(-30, -30), 24, 7, upright(all, darker(kBrass, 0.2), lighter(kBrass, 0.3)));
}

void paper(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-3, -3);
  // A colour in the look replaces the paper's own. Plain paper gets much lighter towards the top,
  // while a tinted one nearly keeps its colour.
  uint32_t color = look.fColor ? look.color : kPaper;
  brush.box(all, 28, upright(all, lighter(color, look.fColor ? 0.02 : 0.5), mix(color, kBronze, 0.16)));
  brush.rim(all, 28, 6, upright(all, lighter(kBrass, 0.2), darker(kBrass, 0.35)));
}

void button(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-4, -4);
  // Grey wins over plum if a look has both, and green is the default.
  uint32_t color = look.lit(look.has("grey") ? darker(kGrey, 0.35) : look.has("plum") ? kWine : kGreen);
  brush.box(all, 44, upright(all, lighter(look.has("grey") ? kGrey : kBrass, 0.4), darker(kBrass, 0.5)));
  all = all.grown(-9, -9);
  // The colour stays even from 30 to 70 % of the height, so shading is limited to the top and
  // bottom when the picture is sliced.
  brush.box(all, 36,
            Paint::linear({0, all.y}, {0, all.bottom()},
                          {{0, lighter(color, 0.3)}, {0.3, color}, {0.7, color}, {1, darker(color, 0.4)}}));
}

void unknown(Brush& brush, const Look&) {
  brush.text("?", brush.area().grown(-10, -10), signLetters());
}

void endSign(Brush& brush, const Look&) {
  Rect all = brush.area();
  props::glow(brush, all, 0xFFC76B, 0.55);
  drawSymbol(brush, "🕵️", around({all.center().x, 330}, 280, 280));
  brush.text("Case Closed", {60, 630, all.width - 120, 220}, signLetters());
}

void card(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-26, -8);
  // The back shows only a question mark and ignores the symbol, so that it gives nothing away.
  bool fBack = look.has("back");
  brush.box(all, 34, fBack ? upright(all, lighter(kWine, 0.1), darker(kWine, 0.4)) : upright(all, kCream, kPaper));
  brush.rim(all, 34, 10, metal(all, kBrass));
  if (fBack) brush.text("?", all.grown(-90, -90), signLetters());
  if (!fBack) brush.symbol(look.stSymbol, all.grown(-50, -50));
}

// A symbol of the reels: still, blurred, or as the skeleton of its winning animation.
void symbol(Brush& brush, const Look& look) {
  using namespace slotmachine::hidden;
  // A copy of the game's art, so the changed symbol and font apply to this picture only.
  GameArt art = GameArt::of(configMachine().gameID);
  art.symbols[0] = "🕵️";
  art.font = kHeavyFont;
  brush.tint = art.color;
  // Comes before the loop, because this picture isn't named after one of the symbols.
  if (look.has("wildreel")) return drawPiece(brush, art, KposType::Wild);
  for (const Symbol& each : symbols()) {
    // A still symbol is found by its texture's name or by the name that pieceLines gives its
    // animation. What is neither still nor blurred belongs to another symbol and is skipped.
    bool fStill = look.name == txnameOfSymbol(each.kpos, false) || look.name.ends_with("/" + nameOf(each.kpos));
    if (!fStill && look.name != txnameOfSymbol(each.kpos, true)) continue;
    // The super wild has its own tile and looks the same whether still or blurred.
    if (each.kpos == kSuperWild) {
      drawTile(brush, art, brush.area().grown(-14, -12), kRed);
      brush.symbol("🎩", around({brush.width / 2, 72}, 48, 48));
      return brush.text("SUPER WILD", {34, 116, brush.width - 68, 116}, signLetters(kHeavyFont));
    }
    constexpr std::string_view kThemes[] = {"🔍", "🧤", "📖", "🖌️"};
    // The four themes are picked by their distance from A, so their values must follow each other
    // directly, in the order of this table. Other symbols pass an empty text.
    std::string_view stSymbol = fTheme(each.kpos) ? kThemes[int(each.kpos) - int(KposType::A)] : "";
    (fStill ? drawPiece : drawPieceBlurred)(brush, art, each.kpos, stSymbol);
  }
}

// Adds an animation for each symbol of the machine. Its last part is the name that symbol()
// compares with.
std::string pieceLines() {
  std::string lines = "[games/slots_hidden_object/murder_mystery]\n";
  for (const auto& each : slotmachine::hidden::symbols()) {
    lines += text("ingame/animations/pieces/", nameOf(each.kpos), ": Piece (win)\n");
  }
  return lines;
}

// Fonts. They have white letters on a sheet, whose size is in looks.txt. The letters' size is at the end of the name.

const LetterSheet& sheetOf(std::string_view stTexture) {
  // Each layout is made once and kept under the file's name without folders. The picture of a font
  // and its description both get theirs here, so the positions in one fit the letters in the
  // other. A map keeps references valid when further sheets are added.
  static auto& sheets = *new std::map<std::string, LetterSheet, std::less<>>;
  std::string name(stTexture.substr(stTexture.rfind('/') + 1));
  if (!sheets.contains(name)) {
    std::string characters = "\u00A0–—‘’“”„…×«»ŒœĂăȘșȚț";
    // Adds the characters from the space to "~", then jumps to 0xC0 and goes on to 0xFF. The
    // multiplication sign lies in that range but is already in the list above, so it is skipped to
    // avoid having it twice.
    for (char32_t character = ' '; character <= 0xFF; character = character == '~' ? 0xC0 : character + 1) {
      if (character != U'×') appendCharacter(characters, character);
    }
    // The beginning of the name is tested first, so a "bench" font keeps its typeface even if it
    // ends with "_70".
    const char* font = name.starts_with("bench") ? "AHDN" : name.ends_with("_70") ? kPlainFont : kSignFont;
    sheets[name] = layOutLetters(font, integerOf(name.substr(name.rfind('_') + 1)), characters, 4);
  }
  return sheets[name];
}

void font(Brush& brush, const Look& look) {
  const LetterSheet& sheet = sheetOf(look.name);
  // Fails loudly instead of cutting off letters. A larger font or more characters may need a
  // larger size in looks.txt.
  if (sheet.width > look.width || sheet.height > look.height) throw Error("looks.txt: too small for ", look.name);
  // The letters are drawn at the brush's full resolution and then scaled back. At a scale of 2, a
  // sheet of double size is drawn at half size, which keeps it sharp.
  brush.canvas.draw(drawLetters(sheet, brush.scale), Matrix::scaling(1 / brush.scale, 1 / brush.scale));
}

std::optional<std::string> fontFile(std::string_view stPath) {
  // Cuts off ".fnt", so that the name is the same as the texture's and leads to the same sheet.
  stPath.remove_suffix(4);
  return fontFileOf(sheetOf(stPath), stPath.substr(stPath.rfind('/') + 1));
}

// Effects

void ring(Brush& brush, const Look&) {
  // Clear up to 70 % of the radius, brightest at 87 % and clear again at the edge. At a width of
  // 200 the ring runs from 70 to 100.
  brush.fill(Path(brush.area()), Paint::radial(brush.area().center(), brush.width / 2,
                                               {{0.7, 0xFFFFFF, 0}, {0.87, 0xFFFFFF, 1}, {1, 0xFFFFFF, 0}}));
}

std::optional<std::string> effectFile(std::string_view stPath) {
  // Effects by words in their names. The first word that occurs counts.
  constexpr struct {
    std::string_view word;
    int most;
    double rate, life, speed, pull, size, sizeEnd, areaX = 0, areaY = 0;
  } kEffects[] = {
      {"winner_h", 90, 45, 1.8, 900, 1300, 80, 60, 420, 20},
      {"winner_v", 80, 60, 1.2, 300, 0, 110, 10, 560, 420},
      {"moth", 2, 4, 2, 220, -260, 70, 50},
      {"halo", 3, 2.5, 1, 0, 0, 240, 400},
      {"circle", 3, 1.4, 1.1, 0, 0, 130, 400},
      {"locket", 24, 2400, 1.1, 90, 70, 22, 4},
      {"indicator", 10, 8, 0.8, 30, 0, 100, 10, 80, 80},
      {"_h.", 30, 50, 0.6, 30, 0, 60, 10, 110, 4},
      {"_v.", 30, 50, 0.6, 30, 0, 60, 10, 4, 110},
      {"trail", 50, 60, 0.6, 90, 120, 70, 8},
      {"", 40, 90, 0.9, 420, 380, 70, 10},
  };
  // The slash and the extension stay in the name. The words "_h." and "_v." need the dot to match
  // only right before the extension.
  std::string_view name = stPath.substr(stPath.rfind('/'));
  // Order matters: a name with "winner_h" could also contain "_h.", so the longer word stands
  // first. The empty word in the last row is found in every name, so the search always ends on a
  // row.
  const auto& row = *std::ranges::find_if(kEffects, [&](auto& row) { return name.find(row.word) != name.npos; });
  // The two others are drawn as solid things: they blend normally, keep their colours and spread
  // over a narrower angle.
  bool fLight = row.word != "winner_h" && row.word != "moth";
  platform::Xml effect("particles");
  effect.add("emission").set("most", row.most).set("rate", row.rate).set("blend", fLight ? "add" : "normal");
  effect.add("area").set("x", row.areaX).set("y", row.areaY);
  effect.add("life").set("seconds", row.life);
  effect.add("direction").set("spread", fLight ? 180 : 50);
  // Speeds vary by half their value, so a row with 90 gets a spread of 45.
  effect.add("speed").set("value", row.speed).set("spread", row.speed / 2);
  effect.add("pull").set("y", row.pull);
  effect.add("size").set("start", row.size).set("end", row.sizeEnd);
  // Lights start out warm, turn more orange as green and blue drop, and fade to nothing by the end
  // of their life. The halo starts fainter than the others.
  if (fLight) {
    effect.add("color").set("green", 0.9).set("blue", 0.6).set("alpha", row.word == "halo" ? 0.6 : 1);
    effect.add("colorEnd").set("green", 0.6).set("blue", 0.25).set("alpha", 0);
  }
  return effect.write(2);
}

const Feature feature{
    Kind{"mystery_tile", &tile},
    Kind{"mystery_wall", &wall},
    Kind{"mystery_desk", &desk},
    Kind{"mystery_logo", &logo},
    Kind{"mystery_cover", &cover},
    Kind{"mystery_page", &page},
    Kind{"mystery_scene", &scene},
    Kind{"mystery_object", &object},
    Kind{"mystery_bonus", &bonusRoom},
    Kind{"mystery_stand", &stand},
    Kind{"mystery_corridor", &corridor},
    Kind{"mystery_panel", &panel},
    Kind{"mystery_paper", &paper},
    Kind{"mystery_button", &button},
    Kind{"mystery_unknown", &unknown},
    Kind{"mystery_end", &endSign},
    Kind{"mystery_card", &card},
    Kind{"mystery_symbol", &symbol},
    Kind{"mystery_font", &font},
    Kind{"mystery_ring", &ring},
    DataLines{"textures.txt", &pieceLines},
    Content{"/i/assets/*/murder_mystery/font/*.fnt", &fontFile},
    Content{"/i/assets/*/murder_mystery/particles/*.pex", &effectFile},
};

}  // namespace pictures_cpp
}  // namespace standin::mystery
