// The manifest, pictures and effects of each machine. They are made from its record and its game's art.
#include <cmath>
#include <set>

#include "base/Error.h"
#include "base/Text.h"
#include "games/slotmachine/model/Layout.h"
#include "platform/formats/Xml.h"
#include "services/localization/StringTable.h"
#include "standin/Feature.h"
#include "standin/art/Cabinet.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/slots/Pieces.h"

namespace standin {
namespace machineArt_cpp {

using namespace props;
using namespace slotmachine;
using namespace theme;

// A texture or another file of a machine, by its name: "games/slotmachines/cat_party/ui/background".
struct Named {
  // For "games/slotmachines/cat_party/ui/background", `rest` is "cat_party/ui/background", the key
  // is "cat_party" and `name` is "background". The 13 is the length of "slotmachines/", which the
  // path must contain. The members are initialised in the order of their declaration, so `rest`
  // has to stay the first: the others are made from it.
  explicit Named(std::string_view path)
      : rest(path.substr(path.find("slotmachines/") + 13)),
        config(ConfigSlotMachine::fromKey(rest.substr(0, rest.find('/')))),
        art(GameArt::of(config.gameID)),
        layout(config),
        name(rest.substr(rest.rfind('/') + 1)) {}

  // Looks anywhere in `rest`, so "/pieces/" matches both the folder "pieces" and
  // "animations/pieces".
  bool in(std::string_view folder) const { return rest.find(folder) != rest.npos; }

  // `rest` and `name` are views into the path that was given, so that string must outlive this
  // object.
  std::string_view rest;
  const ConfigSlotMachine& config;
  const GameArt& art;
  Layout layout;
  std::string_view name;
};

// `rows` is the height in cells. `rowsMerged` is 0 for a piece that stands alone. For a merged one
// it equals `rows` and becomes part of the picture's name.
struct Piece {
  KposType kpos;
  int rows, rowsMerged = 0;
};

// The pictures that a machine needs for its symbols. Tens are always among them, since a refused spin shows these.
std::vector<Piece> piecesOf(const ConfigSlotMachine& config) {
  // A symbol that merges gets one picture for each height up to `maxNumPositions`: with 3, these
  // are {1, 0}, {2, 2} and {3, 3} as rows and merged rows. One that doesn't merge gets a single
  // picture, as tall as its position says.
  std::vector<Piece> pieces;
  for (int i = 0; i < kCountKposType; ++i) {
    const ModelReelPosition* position = config.find(KposType(i));
    // A ten that isn't on the reels gets past this with a null `position`, which is why the lines
    // below test for it. Its picture is one cell high.
    if (!position && KposType(i) != KposType::Ten) continue;
    bool fMerges = position && position->fMerges();
    pieces.push_back({KposType(i), position && !fMerges ? position->rows : 1});
    for (int rows = 2; fMerges && rows <= config.maxNumPositions; ++rows) pieces.push_back({KposType(i), rows, rows});
  }
  return pieces;
}

// Finds the piece by building the name of every piece that the machine has and comparing, so names
// are made in one place and needn't be parsed. A blurred picture belongs to the same piece as its
// sharp one.
Piece pieceOf(const Named& named) {
  for (Piece piece : piecesOf(named.config)) {
    std::string name = nameOf(piece.kpos, piece.rowsMerged);
    if (named.name == name || named.name == name + "_blurred") return piece;
  }
  throw Error("No such piece: ", named.rest);
}

// Writes a section for each machine. The title and the cabinet differ even between machines that
// share a folder, so they are listed before the test that skips the rest for such a machine.
std::string manifests() {
  std::string lines;
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    lines += text("[", config.textureBasePath(), "]\nui: title_", config.key, ", cabinet_", config.key, "\n");
    // A machine that uses the folder of another stops here. Otherwise the shared pictures would be
    // listed twice.
    if (config.folder != config.key) continue;
    lines += text("[", config.textureBasePath(), "] ", config.folder, ", ui/ui, pieces/pieces\n");
    // Merged pieces have no blurred picture, but each piece has a winning animation.
    for (Piece piece : piecesOf(config)) {
      std::string name = nameOf(piece.kpos, piece.rowsMerged);
      lines += text("pieces: ", name, piece.rowsMerged ? "" : text(", ", name, "_blurred"), "\n");
      lines += text("animations/pieces/", name, ": Piece (win)\n");
    }
    // An empty name stands for a picture that this machine lacks, and is passed over when the
    // lines are written. The set also drops an element that would be listed twice.
    std::set<std::string_view> ui{config.hasFreeSpinOverlayAnimation ? "" : "freespin_overlay",
                                  config.hasGameBackground ? "background" : "",
                                  config.hasReelBackground ? "reel_background" : ""};
    for (const DataUiElement& element : config.foregroundElements) ui.insert(element.name);
    for (std::string_view name : ui) lines += name.empty() ? "" : text("ui: ", name, "\n");
    lines +=
        "ui: deck, symbols\n"
        "buttons: spin, stop, autospin_start, autospin_running, bet_less, bet_more\n"
        "particles: big_win_3, free_spins_1\n"
        "animations/ui/payout_animations: Frame (blink)\n";
    if (config.hasWildReel()) lines += "animations/wildreel: Piece (on win)\n";
    if (config.hasIdleAnimation) lines += "animations/ui/ui_animations: Frame (blink)\n";
    if (config.hasFreeSpinOverlayAnimation) lines += "animations/ui/freespin_overlay: Freespin (on)\n";
  }
  return lines;
}

// Gives the place of a picture in the room. `measure` uses its size, and `paintMachine` also its
// corner. The tests go from folders to names and their order counts: the bet buttons lie in
// "/buttons/" too, and would get the size of the spin button if that were tested first.
Rect rcOf(const Named& named) {
  const Layout& layout = named.layout;
  std::string_view name = named.name;
  // A piece is measured in cells, not by its place in the room: with cells 200 high, a piece of
  // three rows is 600 high.
  if (named.in("/pieces/")) return {0, 0, named.config.posWidth, named.config.posHeight * pieceOf(named).rows};
  if (named.in("/particles/")) return {0, 0, 128, 128};
  if (name.starts_with("bet_")) return layout.rcBetUp;
  if (named.in("/buttons/")) return name.starts_with("auto") ? layout.rcAutoSpin : layout.rcSpin;
  // The key at the end of the name chooses the layout, and not the folder, which several machines
  // may share. The 6 and the 8 are the lengths of "title_" and "cabinet_".
  if (name.starts_with("title_")) return Layout(ConfigSlotMachine::fromKey(name.substr(6))).rcTitle;
  if (name.starts_with("cabinet_")) return Layout(ConfigSlotMachine::fromKey(name.substr(8))).rcCabinet;
  if (name == "deck") return layout.rcDeck;
  if (name == "background") return layout.rcBackground;
  if (name == "freespin_overlay") return layout.rcFreeSpinPlate;
  if (name == "symbols") return layout.rcSymbols;
  if (name.ends_with("_animations")) return layout.rcCabinet;
  // The other elements of the foreground are found by name in the configuration, which also says
  // where they stand.
  for (const DataUiElement& element : named.config.foregroundElements) {
    if (element.name == name) return layout.rcOf(element);
  }
  // What is left, such as "reel_background" and "wildreel", is as large as a reel. The middle one
  // is taken.
  return rcOfReel(named.config, kReels / 2);
}

// Sizes are rounded up, so that a fraction of a unit at the right or lower edge isn't cut off. The
// picture has no margins.
void measure(Look& look) {
  Rect rc = rcOf(Named(look.name));
  look.width = std::ceil(rc.width), look.height = std::ceil(rc.height);
  look.left = look.top = look.right = look.bottom = 0;
}

// The names are those that `manifests` lists under "buttons". A name that isn't in the table
// leaves the picture empty.
void button(Brush& brush, const Named& named) {
  const struct {
    std::string_view name, stLabel;
    uint32_t color;
  } keys[] = {{"spin", "SPIN", 0x22A84E},
              {"stop", "STOP", kLeave},
              {"autospin_start", "AUTO SPIN", named.art.color},
              {"autospin_running", "AUTO ON", kYellow},
              {"bet_less", "MINUS", kGo},
              {"bet_more", "PLUS", 0x22A84E}};
  for (const auto& key : keys) {
    if (key.name == named.name) drawKey(brush, brush.area(), key.color, key.stLabel);
  }
}

// The following is drawn in the room's units.

std::vector<Rect> windowsOf(const Layout& layout) {
  // The windows come set by set and from left to right, in the room's units. A caller that draws
  // in a picture's own units must move them first.
  std::vector<Rect> windows;
  for (int iset = 0; iset < layout.config.numReelSets; ++iset) {
    for (int ireel = 0; ireel < kReels; ++ireel) windows.push_back(layout.rcReel(iset, ireel));
  }
  return windows;
}

// The four sides are cut out of one border, which keeps clear of the reels.
void border(Brush& brush, const Named& named) {
  // Each side's picture draws the whole border, and the shift in `paintMachine` leaves only its
  // own part within the brush. So the sides fit together where they meet. The 24 units around the
  // reels stay free.
  Rect reels = named.layout.rcReels.grown(24, 24);
  uint32_t color = named.art.color;
  // One pillar goes from the room's left edge to the reels, the other from the reels to x = 2880.
  for (Rect pillar :
       {Rect{0, reels.y, reels.x, reels.height}, {reels.right(), reels.y, 2880 - reels.right(), reels.height}}) {
    brush.fill(Path(pillar), rounded(pillar, darker(color, 0.2)));
  }
  // There is no beam if only the two sides are shown, since each would show a piece of it.
  if (std::ranges::count(named.config.foregroundElements, "foreground_top", &DataUiElement::name)) {
    Rect beam{0, 0, 2880, reels.y};
    brush.fill(Path(beam), upright(beam, darker(color, 0.55), color));
  }
}

// A soft light, as large as it can be beside the cells, and in one piece.
void ornament(Brush& brush, const Named& named, const Rect& piece) {
  // Tries squares from 150 units down to 60 and takes the first that fits, so it is the largest of
  // these sizes. Within a size, the higher place wins, then the one further left. If not even 60
  // fits, nothing is drawn.
  for (double side = 150; side >= 60; side -= 15) {
    for (double y = piece.y; y + side <= piece.bottom(); y += 10) {
      for (double x = piece.x; x + side <= piece.right(); x += 10) {
        Rect where{x, y, side, side};
        // The back button, the signs and the jackpot stand along the top.
        bool fClear = where.bottom() < named.layout.rcDeck.y && where.y > named.layout.rcSymbols.bottom();
        // Besides the top and the deck, the light has to keep clear of the cabinet, since a piece
        // may reach behind it.
        if (fClear && where.intersection(named.layout.rcCabinet).fEmpty()) {
          return glow(brush, where, lighter(named.art.color, 0.7), 0.45);
        }
      }
    }
  }
}

// The words take the band from 15 % to 33 % of the height, and the plate below them stays empty.
void freeSpinOverlay(Brush& brush) {
  Rect plate = brush.area();
  drawKey(brush, plate, 0x3A2AA8);
  brush.text("FREE SPINS",
             {plate.x + plate.width * 0.13, plate.y + plate.height * 0.15, plate.width * 0.74, plate.height * 0.18},
             {.font = kHeavyFont});
}

// The game's five in a row, the one that stands for it in the middle.
void symbols(Brush& brush, const GameArt& art) {
  // The symbols are drawn from the outside inwards, so that each covers the edge of its outer
  // neighbour and the first symbol lies on top. `along` is a share of the width from the centre:
  // at a width of 1000, symbol 3 is centred on 230 and symbol 4 on 770.
  Rect all = brush.area();
  glow(brush, all, lighter(art.color, 0.5), 0.5);
  for (auto [index, along, share, rad] : {std::tuple{3, -0.27, 0.62, -0.2},
                                          {4, 0.27, 0.62, 0.2},
                                          {1, -0.15, 0.8, -0.12},
                                          {2, 0.15, 0.8, 0.12},
                                          {0, 0., 0.98, 0.}}) {
    leaning(brush, art.symbols[index], all.center() + Point{along * all.width, 0}, share * all.height, rad);
  }
}

// Chooses how to draw by the name. The first group draws in the picture's own units, starting at
// 0. After the shift further down, the canvas is in the room's units, so a new case has to go on
// the proper side of it.
void paintMachine(Brush& brush, const Look& look) {
  Named named(look.name);
  std::string_view name = named.name;
  Rect all = brush.area();
  brush.tint = named.art.color;
  // This has to come before the test for "/pieces/", which blurred pieces would pass as well and
  // be drawn sharp.
  if (name.ends_with("_blurred")) return drawPieceBlurred(brush, named.art, pieceOf(named).kpos);
  if (named.in("/pieces/")) return drawPiece(brush, named.art, pieceOf(named).kpos);
  if (named.in("/particles/")) return drawSymbol(brush, named.art.symbols[name == "big_win_3" ? 0 : 1], all, kCream, 0);
  if (named.in("/buttons/")) return button(brush, named);
  if (name == "background") {
    std::vector<Rect> covered;
    // The layout counts from the room's corner and the picture from its own, so the windows are
    // moved by the background's place. They are grown by the width of the frame, which hides the
    // ground around them as well.
    for (const Rect& window : windowsOf(named.layout)) {
      covered.push_back(window.moved(-named.layout.rcBackground.x, -named.layout.rcBackground.y)
                            .grown(Layout::widthCabinetFrame, Layout::widthCabinetFrame));
    }
    covered.push_back({0, 0, all.width, named.layout.rcSymbols.bottom()});
    return named.art.drawGround(brush, covered);
  }
  if (name == "freespin_overlay") return freeSpinOverlay(brush);
  if (name == "symbols") return symbols(brush, named.art);
  if (name == "deck") return drawDeck(brush, all, mix(named.art.color, named.config.frameColor, 0.25));
  if (name == "wildreel") {
    brush.fill(Path(all), Paint(darker(named.art.color, 0.6)));
    return drawPiece(brush, named.art, KposType::Wild);
  }
  // The light part lies between 22 % and 78 % of the height, and both ends are dark, which makes
  // the reel look round.
  if (name == "reel_background") {
    uint32_t edge = darker(named.art.color, 0.45), middle = lighter(named.art.color, 0.72);
    return brush.box(all.grown(-5, 0), 14,
                     Paint::linear({0, 0}, {0, all.height}, {{0, edge}, {0.22, middle}, {0.78, middle}, {1, edge}}));
  }
  // The table of texts is read once, at the first title, and is deliberately not freed, so it
  // stays usable until the process ends.
  if (name.starts_with("title_")) {
    // The title is the name that the games menu shows.
    static const auto& texts = *new auto(services::parseProperties(dataText("strings_en.txt")));
    const ConfigSlotMachine& config = ConfigSlotMachine::fromKey(name.substr(6));
    // A game without an entry in the table gets the name from its configuration.
    auto listed = texts.find(text("game.name", config.gameID));
    return drawRibbon(brush, all, darker(named.art.color, 0.42),
                      listed != texts.end() ? listed->second : config.gameName, named.art.font);
  }
  // Shifts the canvas so that things can be drawn where they stand in the room. With a piece at
  // (2400, 300), the room's point (2500, 500) lands on (100, 200) of the picture.
  Rect piece = rcOf(named);
  brush.canvas.transform(Matrix::translation(-piece.x, -piece.y));
  // The windows are those of the machine in the name, while the colour comes from the machine in
  // the path.
  if (name.starts_with("cabinet_")) {
    Layout layout(ConfigSlotMachine::fromKey(name.substr(8)));
    return drawCabinetFrame(brush, windowsOf(layout), Layout::widthCabinetFrame, named.art.color);
  }
  if (name.ends_with("_animations")) {
    return drawCabinetLights(brush, windowsOf(named.layout), Layout::widthCabinetFrame,
                             name == "ui_animations" ? 2 : 1);
  }
  // What remains are elements of the foreground: those whose names end in a digit are ornaments,
  // and the others are sides of the border.
  std::isdigit(name.back()) ? ornament(brush, named, piece) : border(brush, named);
}

// Pictures that all machines share. Most of them are pale, since the client tints them.
void paintShared(Brush& brush, const Look& look) {
  Rect all = brush.area();
  // A name without a slash works too: `rfind` then gives `npos`, and adding 1 makes it 0.
  std::string_view name = std::string_view(look.name).substr(look.name.rfind('/') + 1);
  auto downwards = [&](std::vector<Paint::Stop> stops) {
    return Paint::linear({0, 0}, {0, all.height}, std::move(stops));
  };
  if (name == "reel_plate") {
    brush.box(all.grown(-4, 0), 12,
              downwards({{0, 0x181818, 0.97}, {0.48, 0x686868, 0.92}, {0.52, 0x686868, 0.92}, {1, 0x181818, 0.97}}));
  } else if (name == "reel_glow") {
    // The first rim is opaque and 12 wide. The other 13 are faint and widen from 17 to 77, so they
    // add up near the edge and the light fades away from it.
    for (int i = 0; i < 14; ++i) brush.rim(all, 20, 12 + i * 5, Paint(0xFFD24A, i ? 0.1 : 1));
  } else if (name == "plate" || name == "jackpot_display") {
    drawWell(brush, all, 36);
  } else if (name == "payline") {
    brush.fill(Path(all),
               downwards({{0, 0, 0}, {0.2, 0, 0.7}, {0.3, 0xFFFFFF}, {0.7, 0xFFFFFF}, {0.8, 0, 0.7}, {1, 0, 0}}));
  } else if (name == "payline_joint") {
    // The dark disc shows for 5 units around the white one, as an outline that tinting doesn't
    // remove.
    brush.fill(Path::ellipse(all), Paint(0, 0.6));
    brush.fill(Path::ellipse(all.grown(-5, -5)), Paint(0xFFFFFF));
  } else if (name == "payline_frame") {
    brush.rim(all, 34, 20, Paint(0, 0.6));
    brush.rim(all.grown(-4, -4), 30, 12, Paint(0xFFFFFF));
  } else if (name == "retention_lamp") {
    brush.fill(Path::ellipse(all), metal(all, kBrass));
    brush.fill(Path::ellipse(all.grown(-8, -8)), Paint::radial(all.center(), 28, {{0, 0xFFFFE0}, {1, 0x5BE04A}}));
  } else {
    // Shines that move over buttons, and lights at the ends of lines.
    glow(brush, all, 0xFFF3C0, 0.5);
    for (Point at : {Point{0.2, 0.25}, {0.8, 0.75}})
      sparkle(brush, {all.width * at.x, all.height * at.y}, all.width * 0.13);
  }
}

// A machine's particle effect. What it does depends on its family and its place: particles come from the edge on which
// it is, or from a point.
std::optional<std::string> effectOf(std::string_view stPath) {
  // For ".../cat_party/particles/big_win_3.pex", the family is "big_win" and the index is 2.
  Named named(stPath);
  std::string_view stFamily = named.name.substr(0, named.name.rfind('_'));
  auto family = std::ranges::find(kParticleFamilies, stFamily, &ParticleFamily::name);
  // The file must lie under the machine's own folder. A machine that shares another's folder has
  // no effects under its own key.
  if (family == std::end(kParticleFamilies) || !named.rest.starts_with(named.config.folder)) return std::nullopt;
  const Particles& particles = named.config.*family->particles;
  // `atoi` stops at the dot of ".pex". A number of 0, or none at all, gives -1, which wraps to a
  // huge index and is refused by the next test.
  std::size_t index = std::atoi(named.name.data() + stFamily.size() + 1) - 1;
  if (index >= particles.size()) return std::nullopt;
  Point at = named.layout.locationOf(*family, particles[index]);
  // The margins are in the room's units, and 2480 is 400 short of the right edge. A place in a
  // corner can be at the top and at a side at once.
  bool fTop = at.y < 420, fSide = at.x < 400 || at.x > 2480, fBottom = at.y > 1600;

  platform::Xml effect("particles");
  auto add = [&](const char* name) { return effect.add(name); };
  // Splits a colour into shares from 0 to 1: 0xFFD860 becomes 1, 0.847 and 0.376.
  auto colors = [&](uint32_t from, uint32_t to) {
    for (auto [name, color] : {std::pair{"color", from}, {"colorEnd", to}}) {
      add(name)
          .set("red", (color >> 16) / 255.)
          .set("green", (color >> 8 & 255) / 255.)
          .set("blue", (color & 255) / 255.);
    }
  };
  // The first free spins effect moves like a big win but slowly, without a pull, and fades. The
  // family's other effects are lights, which the next branch makes.
  if (stFamily == "big_win" || named.name == "free_spins_1.pex") {
    bool fFree = stFamily != "big_win";
    add("emission").set("most", fFree ? 7 : index == 2 ? 10 : 26);
    add("life").set("seconds", 1.9).set("spread", 0.3);
    add("area").set("x", fSide ? 0 : fTop || fFree ? 1400 : 100);
    // Particles from the top start in the opposite direction to all others. Those of a big win
    // that start elsewhere are much faster, and the stronger pull turns them back.
    add("direction").set("degrees", fTop ? 90 : 270).set("spread", fTop || fFree ? 15 : 50);
    add("speed").set("value", fTop || fFree ? 260 : 1500).set("spread", 150);
    add("pull").set("y", fFree ? 0 : fTop ? 900 : 2200);
    add("size").set("start", 115).set("startSpread", 30).set("end", 105);
    add("turn").set("startSpread", fFree ? 20 : 180).set("endSpread", fFree ? 40 : 360);
    add("colorEnd").set("alpha", fFree ? 0 : 1);
  } else if (stFamily == "free_spins" || stFamily.ends_with("streak")) {
    bool fBig = stFamily == "big_streak";
    // The limit is shared among the family's places, so more places don't mean more particles in
    // all: with four, a big streak has 82 at each. The size can't be 0 here, as the index was
    // below it.
    add("emission").set("most", int((fBig ? 330 : 200) / particles.size())).set("blend", "add");
    add("life").set("seconds", 0.9).set("spread", 0.3);
    // The area follows the edge: 20 by 800 at a side, 1300 by 20 at the top or bottom, and 1300 by
    // 800 in between.
    add("area").set("x", fSide ? 20 : 1300).set("y", fSide || !(fTop || fBottom) ? 800 : 20);
    add("direction").set("spread", 25);
    add("speed").set("value", fBig ? 300 : 170).set("spread", 100);
    add("size").set("start", fBig ? 130 : 95).set("startSpread", 35).set("end", 15);
    stFamily == "free_spins" ? colors(0xFFFFFF, lighter(named.art.color, 0.2))
    : fBig                   ? colors(0xB8E8FF, 0x7A3CFF)
                             : colors(0xFFD860, 0xFF3810);
  } else {
    // Any other family gets one short burst. Its 28 particles are shared out in the same way, so
    // four places have 7 each.
    add("emission").set("most", int(28 / particles.size())).set("rate", 200).set("duration", 0.15).set("blend", "add");
    add("life").set("seconds", 0.5).set("spread", 0.15);
    add("speed").set("value", 480).set("spread", 160);
    add("size").set("start", 70).set("startSpread", 25).set("end", 10);
    colors(0xFFF0B0, lighter(named.art.color, 0.3));
  }
  return effect.write(2);
}

// "slotmachine" pictures get their size from `measure`, while "slotshared" names no such function.
// A path that fits the pattern but belongs to no effect gets nothing from `effectOf`.
const Feature feature{
    DataLines{"textures.txt", &manifests},
    Kind{"slotmachine", &paintMachine, &measure},
    Kind{"slotshared", &paintShared},
    Content{"/i/assets/textures/*/games/slotmachines/*/particles/*.pex", &effectOf},
};

}  // namespace machineArt_cpp
}  // namespace standin
