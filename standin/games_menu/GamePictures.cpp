#include <algorithm>
#include <cmath>

#include "app/place_navigation/model/DefGame.h"
#include "base/Error.h"
#include "base/Text.h"
#include "core/helpers/PRandom.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "games/slotmachine/model/Layout.h"
#include "services/localization/StringTable.h"
#include "standin/Feature.h"
#include "standin/art/Cabinet.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/art/TextureList.h"
#include "standin/games_menu/GameArt.h"
#include "standin/slots/Dealer.h"

// The four pictures of every game of the catalogue: its tile, its screenshot, its logo and its medal.
namespace standin {
namespace gamePictures_cpp {

using namespace theme;
using namespace props;
using app::DefGame;
using slotmachine::ConfigSlotMachine;

struct Game {
  // Finds the first game whose folder contains the texture.
  explicit Game(const Look& look) {
    for (const DefGame& row : DefGame::rows()) {
      if (!defGame && look.name.starts_with(row.txfolder + "/")) defGame = row;
    }
    art = &GameArt::of(defGame->gameid);
    static const auto& texts = *new auto(services::parseProperties(dataText("strings_en.txt")));
    std::string stkey = text("game.name", defGame->gameid);
    if (!texts.contains(stkey)) throw Error("No strings_en.txt has the text ", stkey);
    stTitle = texts.at(stkey);
  }

  const DefGame* defGame = nullptr;
  const GameArt* art;
  std::string stTitle;
};

void symbolAt(Brush& brush, std::string_view stSymbol, Point center, double side, double rad = 0) {
  if (stSymbol == "ROULETTE") return rouletteWheel(brush, around(center, side * 0.68, side * 0.46));
  leaning(brush, stSymbol, center, side, rad);
}

void ground(Brush& brush, const GameArt& art, const std::vector<Rect>& rgrcCovered = {}) {
  using enum GameArt::Ground;
  Rect all = brush.area();
  Point center{all.width / 2, all.height * 0.38};
  double unit = all.width / 640;
  core::PRandom random(art.gameid);
  auto anywhere = [&] { return Point{random.nextIntRange(640) * unit, random.nextIntRange(400) * unit}; };
  brush.fill(Path(all), Paint::radial(center, all.width * 0.68,
                                      {{0, lighter(art.color, 0.5)}, {0.4, art.color}, {1, darker(art.color, 0.62)}}));
  switch (art.ground) {
    case Rays:
      return rays(brush, center, all.width * 0.8, 0xFFF0C4, 0.4);
    case Stars:
      for (int i = 0; i < 46; ++i) {
        double radius = (i % 6 ? 3.5 : 11) * unit;
        Point at = anywhere();
        auto fHides = [&](const Rect& rc) { return !rc.intersection(around(at, radius, radius)).fEmpty(); };
        if (std::ranges::none_of(rgrcCovered, fHides)) sparkle(brush, at, radius);
      }
      return;
    case Bubbles:
      for (int i = 0; i < 26; ++i) {
        double radius = (8 + random.nextIntRange(30)) * unit;
        Point at = anywhere();
        brush.fill(Path::ellipse(around(at, radius, radius)),
                   Paint::radial(at, radius, {{0, kCream, 0.03}, {0.8, kCream, 0.12}, {1, kCream, 0.35}}));
      }
      return;
    case Lozenges:
      for (int i = 0; i < 9 * 6; ++i) {
        Point at = Point{i % 9 * 80., i / 9 * 110.} * unit, across{40 * unit, 0}, up{0, 55 * unit};
        brush.fill(polygon({at - across, at - up, at + across, at + up}), Paint(kCream, 0.11));
      }
      return;
    case Sunset:
      brush.fill(Path(all), upright({0, 0, 1, all.height * 0.62}, art.color, 0xFFC070, 0.3, 0.85));
      brush.fill(Path::ellipse(around(center, 150 * unit, 150 * unit)), Paint(0xFFF3C8, 0.55));
      for (int i = 0; i < 2; ++i) {
        double y = all.height * (0.56 + i * 0.08), swing = (i ? -70 : 90) * unit;
        Path hills;
        hills.moveTo({0, y}).curveTo({all.width * 0.3, y - swing}, {all.width * 0.6, y + swing},
                                     {all.width, y - 20 * unit});
        brush.fill(hills.lineTo({all.width, all.height}).lineTo({0, all.height}),
                   Paint(darker(art.color, 0.2 + i * 0.25)));
      }
  }
}

// Draws the name on a ribbon with folded ends.
void ribbon(Brush& brush, const Rect& band, const Game& game) {
  uint32_t color = darker(game.art->color, 0.45);
  double fold = band.height * 0.3, bow = band.height * 0.16;
  for (double side : {-1., 1.}) {
    double x = band.center().x + side * band.width / 2, y = band.y + fold * 0.8, out = x + side * fold * 1.3;
    Path tail = polygon({{x - side * fold, y},
                         {out, y},
                         {out - side * fold * 0.7, y + band.height * 0.45},
                         {out, y + band.height * 0.9},
                         {x - side * fold, y + band.height * 0.9}});
    brush.fill(tail, Paint(darker(color, 0.35)));
    brush.canvas.stroke(tail, band.height * 0.025, Paint(darker(kBrass, 0.2)));
  }
  Path face;
  face.moveTo({band.x, band.y + bow / 2}).curveTo({band.center().x, band.y - bow}, {band.right(), band.y + bow / 2});
  face.lineTo({band.right(), band.bottom()})
      .curveTo({band.center().x, band.bottom() - bow}, {band.x, band.bottom()})
      .close();
  brush.fill(face, upright(band, lighter(color, 0.1), darker(color, 0.45)));
  brush.canvas.stroke(face, band.height * 0.045, metal(band, kBrass));
  brush.text(game.stTitle, band.grown(-band.width * 0.05, -band.height * 0.13).moved(0, -bow * 0.3),
             signLetters(game.art->font));
}

void frame(Brush& brush, double radius, double width) {
  brush.rim(brush.area(), radius, width + 3, Paint(darker(kBrass, 0.7)));
  brush.rim(brush.area().grown(-1.5, -1.5), radius - 1.5, width - 1, metal(brush.area(), lighter(kBrass, 0.15)));
}

// Draws the first three symbols of the game side by side. `side` is the size of the middle one.
void trio(Brush& brush, const GameArt& art, Point center, double side) {
  symbolAt(brush, art.symbols[1], center + Point{-0.72, 0.17} * side, side * 0.6, -0.2);
  symbolAt(brush, art.symbols[2], center + Point{0.72, 0.17} * side, side * 0.6, 0.2);
  symbolAt(brush, art.symbols[0], center, side);
}

void tile(Brush& brush, const Look& look) {
  Game game(look);
  brush.canvas.clip(Path::roundedRect(brush.area(), 34));
  ground(brush, *game.art);
  trio(brush, *game.art, {320, 182}, 272);
  sparkle(brush, {118, 86}, 24);
  sparkle(brush, {506, 64}, 17);
  ribbon(brush, {62, 326, 516, 112}, game);
  frame(brush, 34, 10);
}

// The machines, tables and boards that screenshots show.

// A game that has no record is played on the default machine.
const ConfigSlotMachine& machineOf(int32_t gameid) {
  const ConfigSlotMachine& story = slotmachine::hidden::configMachine();
  if (gameid == story.gameID) return story;
  const ConfigSlotMachine* config = ConfigSlotMachine::fromGameid(gameid);
  return config ? *config : ConfigSlotMachine::fromKey("space_girls");
}

// Of a tall piece that the window's upper edge cuts, the foot.
void column(Brush& brush, const ConfigSlotMachine& config, const Rect& reel, const slotmachine::Column& column,
            double scale) {
  double high = reel.height / double(column.size());
  brush.canvas.save();
  brush.canvas.clip(Path(reel));
  for (int first = 0, end = 0, crow = int(column.size()); first < crow; first = end) {
    while (end < crow && column[end] == column[first]) ++end;
    const slotmachine::ModelReelPosition& position = *config.find(column[first]);
    int rows = position.fMerges() ? 1 : position.rows, cut = first ? 0 : (rows - end % rows) % rows;
    std::string name = config.txnameOwnPiece ? config.txnamePiece(column[first])
                                             : text(config.textureBasePath(), "/pieces/", nameOf(column[first]));
    for (int irow = first - cut; irow < end; irow += rows) {
      Rect piece{reel.x, reel.y + irow * high, reel.width, rows * high};
      brush.picture(paint(lookOf(name), scale), piece);
    }
  }
  brush.canvas.restore();
}

void machine(Brush& brush, const GameArt& art) {
  const ConfigSlotMachine& config = machineOf(art.gameid);
  slotmachine::Layout layout(config);
  Rect place{110, 216, 900, 566}, cabinet = layout.rcCabinet;
  double scale = std::min(place.width / cabinet.width, place.height / cabinet.height);
  brush.canvas.save();
  brush.canvas.transform(Matrix::translation(-cabinet.center().x, -cabinet.center().y)
                             .then(Matrix::scaling(scale, scale))
                             .then(Matrix::translation(place.center().x, place.center().y)));
  std::vector<Rect> windows;
  Random random(art.gameid);
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    slotmachine::Board board = dealBoard(config, random);
    for (int ireel = 0; ireel < slotmachine::kReels; ++ireel) {
      Rect reel = windows.emplace_back(layout.rcReel(iset, ireel));
      uint32_t color = config.hasReelBackground ? lighter(art.color, 0.6) : darker(config.frameColor, 0.6);
      brush.fill(Path(reel), upright(reel, color, darker(color, 0.5)));
      column(brush, config, reel, board[ireel], brush.scale * scale);
    }
  }
  drawCabinetFrame(brush, windows, slotmachine::Layout::widthCabinetFrame, art.color);
  brush.canvas.restore();
}

void table(Brush& brush, const GameArt& art) {
  dais(brush, around({560, 620}, 520, 170), 40, darker(art.color, 0.1), kBronze);
  chips(brush, {190, 650}, 56, 6, kRed);
  chips(brush, {300, 715}, 56, 3, kBlue);
  chips(brush, {930, 650}, 56, 8, kInk);
  chips(brush, {820, 715}, 56, 4, kGreen);
  symbolAt(brush, art.symbols[1], {225, 410}, 240, -0.15);
  symbolAt(brush, art.symbols[2], {895, 400}, 240, 0.15);
  symbolAt(brush, art.symbols[0], {560, 470}, 420);
}

void screenshot(Brush& brush, const Look& look) {
  Game game(look);
  brush.canvas.clip(Path::roundedRect(brush.area(), 40));
  ground(brush, *game.art);
  game.art->symbols[4].empty() ? table(brush, *game.art) : machine(brush, *game.art);
  ribbon(brush, {190, 56, 740, 150}, game);
  frame(brush, 40, 12);
}

void logo(Brush& brush, const Look& look) {
  Game game(look);
  glow(brush, {100, 0, 600, 320}, lighter(game.art->color, 0.4), 0.7);
  trio(brush, *game.art, {400, 132}, 240);
  ribbon(brush, {70, 244, 660, 128}, game);
}

void medal(Brush& brush, const Look& look) {
  Game game(look);
  Rect disc = brush.area().grown(-6, -6), face = disc.grown(-18, -18);
  brush.fill(Path::ellipse(disc), metal(disc, kBrass));
  brush.fill(Path::ellipse(face),
             Paint::radial(face.center(), face.width / 2,
                           {{0, lighter(game.art->color, 0.45)}, {1, darker(game.art->color, 0.35)}}));
  symbolAt(brush, game.art->symbols[0], face.center(), face.width * 0.7);
}

// The textures of games that the client's own list doesn't have yet.
std::string textures() {
  TextureList listed(TextureList::stBuiltIn());
  std::string lines = "[gamelogos]\n";
  for (const DefGame& game : DefGame::rows()) {
    for (std::string_view txname : {game.txnameLogo, game.txnameMenu, game.txnameScreenshot, game.txnameAchievement}) {
      if (txname.empty() || listed.has(txname)) continue;
      std::size_t ifolder = txname.find('/') + 1, iname = txname.rfind('/') + 1;
      lines += text(txname.substr(ifolder, iname - 1 - ifolder), ": ", txname.substr(iname), "\n");
    }
  }
  return lines;
}

std::string looks() {
  std::string lines;
  for (const DefGame& game : DefGame::rows()) {
    lines += text(game.txnameMenu, " gametile\n", game.txfolder, "/screenshot gamescreenshot\n", game.txnameLogo,
                  " gamename\n", game.txfolder, "/achievement gamemedal\n");
  }
  return lines;
}

const Feature feature{
    Kind{"gametile", &tile},   Kind{"gamescreenshot", &screenshot},  Kind{"gamename", &logo},
    Kind{"gamemedal", &medal}, DataLines{"textures.txt", &textures}, DataLines{"looks.txt", &looks},
};

}  // namespace gamePictures_cpp

void GameArt::drawGround(Brush& brush, const std::vector<base::Rect>& rgrcCovered) const {
  gamePictures_cpp::ground(brush, *this, rgrcCovered);
}

}  // namespace standin
