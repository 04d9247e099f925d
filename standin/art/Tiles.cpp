/*
 * Paints eight kinds of picture, each with a function that takes a brush and a look and draws
 * within `brush.area()`. Tiles, game logos and achievements first go through `gameOf`, which works
 * out a title, a symbol and a colour from the folders in the look's name; the other kinds read the
 * look directly, or not at all for the hotel's logo. Nothing is kept between pictures, and a
 * colour that isn't given comes from a hash of a name. The `Feature` at the end ties each function
 * to its kind.
 */
#include <algorithm>
#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Scenes.h"
#include "standin/art/Symbols.h"

// Pictures that stand for a game or a place, and the hotel's own sign.
namespace standin {

namespace tiles_cpp {

using namespace theme;

// Colours for neighbouring tiles, which are easy to tell apart and still go together.
constexpr uint32_t kHues[] = {0x9C2B4E, 0x2D6C9F, 0x2F8458, 0xB3592A, 0x6A49A6,
                              0x1F7F86, 0xA8398A, 0xA37A1E, 0x4D5AB0, 0xB23A34};
// For games that have no symbol of their own. `gameOf` picks by hash modulo the length, so adding
// or removing an entry gives many games another symbol; the same goes for `kHues` and colours.
constexpr const char* kPrizes[] = {"🍒", "🎩", "💎", "🍋", "🌟", "🔔", "🍇", "🥂", "🌹", "🎲", "🧭", "🎠"};

struct Shown {
  std::string stTitle, stSymbol;
  uint32_t color;
};

// Splits at each slash and keeps empty parts: "a//b" gives "a", "" and "b". The list starts with
// one empty part, so `back()` is valid from the first character on, and even an empty path gives
// one part.
std::vector<std::string> partsOf(std::string_view path) {
  std::vector<std::string> parts(1);
  for (char character : path) {
    if (character == '/')
      parts.emplace_back();
    else
      parts.back() += character;
  }
  return parts;
}

// The game of a picture, which is the name of its folder. The file's name only says what the picture is for.
Shown gameOf(const Look& look) {
  std::vector<std::string> parts = partsOf(look.name);
  // The last part but one. With a single part, the maximum makes the index 0, so the name itself
  // is the game; without it, the unsigned subtraction would wrap around.
  std::string game = parts[std::max<std::size_t>(parts.size(), 2) - 2];
  // The folder above the game counts only from four parts on: "a/b/c/d" has the game "c" and the
  // family "b", while "a/b/c" has the game "b" and no family.
  std::string family = parts.size() > 3 ? parts[parts.size() - 3] : "";
  std::vector<std::string> words = wordsOf(game);
  // The count is checked again for each hidden word. A folder with just the words "multi" and
  // "nsfw" loses the first and keeps the second, so something is left for the title.
  for (const char* hidden : {"multi", "mutli", "nsfw"}) {
    if (words.size() > 1) std::erase(words, hidden);
  }
  // Symbol and colour go by the whole folder name, hidden words included; just the title does
  // without them. Two variants of a game can thus share a title and differ in colour.
  Shown shown{titleOf(words), lookOf("gamelogos/" + game).stSymbol, kHues[hashOf(game) % std::size(kHues)]};
  // "classic" and the like mean nothing without the name of the folder above.
  if (game.starts_with("classic") || game == "casino" || game == "solo" || game == "hula") {
    Look kin = lookOf("gamelogos/" + family);
    // "classic" and "casino" take the family's title alone. Others, such as "solo" or a longer
    // name that starts with "classic", put their own title after it.
    shown.stTitle = titleOf(kin.words) + (game == "classic" || game == "casino" ? "" : " " + shown.stTitle);
    // "hula" keeps its own symbol if it has one. The rest take the family's, even if that is
    // empty, which the next step then makes up for.
    if (shown.stSymbol.empty() || game != "hula") shown.stSymbol = kin.stSymbol;
  }
  if (shown.stSymbol.empty()) shown.stSymbol = kPrizes[hashOf(game) % std::size(kPrizes)];
  return shown;
}

// Fourteen wedges start every pi/7, about 0.45 radians, and are 0.22 wide, so light and gaps are
// nearly equal. The reach is the diagonal, which is enough from a center anywhere inside. Nothing
// here keeps the wedges within `where`: the caller must set a clip first, as `card` and `banner`
// do.
void rays(Brush& brush, const Rect& where, Point center, uint32_t color, double alpha) {
  double reach = std::hypot(where.width, where.height);
  for (int i = 0; i < 14; ++i) {
    double rad = i * M_PI / 7 + 0.1;
    Path ray;
    ray.moveTo(center).lineTo(center + Point{std::cos(rad), std::sin(rad)} * reach);
    ray.lineTo(center + Point{std::cos(rad + 0.22), std::sin(rad + 0.22)} * reach).close();
    brush.fill(ray, Paint::radial(center, reach * 0.62, {{0, color, alpha}, {1, color, 0}}));
  }
}

Lettering signLetters() {
  return {.top = 0xFFFBEA, .bottom = 0xFFCF6B, .edge = darker(kWine, 0.7), .widthEdge = 0.045};
}

// The bright band lies over the dark one, moved in by 1.5 and narrower by 3, so that a dark line
// borders it. `frame` therefore has to be more than 3.
void frameOf(Brush& brush, const Rect& all, double radius, double frame) {
  brush.rim(all, radius, frame, Paint(darker(kBrass, 0.7)));
  brush.rim(all.grown(-1.5, -1.5), radius - 1.5, frame - 3, upright(all, lighter(kBrass, 0.5), darker(kBrass, 0.3)));
}

// A card with a symbol in front of light, and the name below.
void card(Brush& brush, const Rect& all, const Shown& shown, double radius) {
  // A short side of 500 gives a frame of 9. Below about 222 it stays at 4, and above about 778 at
  // 14.
  double frame = std::clamp(std::min(all.width, all.height) * 0.018, 4., 14.);
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(all, radius));
  Point center{all.center().x, all.y + all.height * 0.4};
  brush.fill(Path(all),
             Paint::radial(
                 center, all.width * 0.75,
                 {{0, lighter(shown.color, 0.5)}, {0.35, lighter(shown.color, 0.06)}, {1, darker(shown.color, 0.6)}}));
  rays(brush, all, center, 0xFFF0C4, 0.34);
  double side = std::min(all.width * 0.62, all.height * 0.58);
  drawSymbol(brush, shown.stSymbol, {center.x - side / 2, center.y - side / 2, side, side});
  // The symbol can reach down to 0.69 of the height, past the start of this band at 0.62. So the
  // band is painted after the symbol and fades in from nothing, and the name starts at 0.7, where
  // the ground is dark enough to read it.
  Rect foot{all.x, all.y + all.height * 0.62, all.width, all.height * 0.38};
  brush.fill(Path(foot), upright(foot, darker(shown.color, 0.8), darker(shown.color, 0.8), 0, 0.92));
  brush.text(shown.stTitle, {all.x + all.width * 0.07, all.y + all.height * 0.7, all.width * 0.86, all.height * 0.25},
             signLetters());
  // The frame comes after the clip has been lifted, and last, so that it covers the ends of the
  // rays and of the band.
  brush.canvas.restore();
  frameOf(brush, all, radius, frame);
}

void tile(Brush& brush, const Look& look) {
  card(brush, brush.area(), gameOf(look), std::min(brush.width, brush.height) * 0.07);
}

// The logo of a game, without a background: the name with its symbol above or beside it.
void gameLogo(Brush& brush, const Look& look) {
  Shown shown = gameOf(look);
  Rect all = brush.area();
  if (all.width > all.height * 1.4) {
    // In an area of 600 by 200 the side is 172, limited by the height. The name then starts at
    // about 193 and is 397 wide, which leaves a margin of about 10 on the right.
    double side = std::min(all.height * 0.86, all.width * 0.34);
    brush.light({side * 0.55, all.height / 2}, side * 0.55, 0xFFE2A0, 0.45);
    drawSymbol(brush, shown.stSymbol, {side * 0.05, (all.height - side) / 2, side, side});
    brush.text(shown.stTitle, {side * 1.12, all.height * 0.08, all.width - side * 1.18, all.height * 0.84},
               signLetters());
  } else {
    drawSymbol(brush, shown.stSymbol, {all.width * 0.2, 0, all.width * 0.6, all.height * 0.62});
    brush.text(shown.stTitle, {all.width * 0.04, all.height * 0.6, all.width * 0.92, all.height * 0.38}, signLetters());
  }
}

void achievement(Brush& brush, const Look& look) {
  Shown shown = gameOf(look);
  Look medal = look;
  // The medal's own painter does the work, on a copy of the look. The kind has to change, or the
  // picture would ask for an achievement again; `fColor` marks the colour as given, as `banner`
  // also expects.
  medal.kind = "medal", medal.stSymbol = shown.stSymbol, medal.color = shown.color, medal.fColor = true;
  brush.picture(paint(medal, brush.scale), brush.area());
}

// A place on a map: a sign below the symbol.
void place(Brush& brush, const Look& look) {
  Rect all = brush.area();
  // This hashes the whole name, not just a folder as `gameOf` does, so places in one folder can
  // differ in colour.
  uint32_t color = kHues[hashOf(look.name) % std::size(kHues)];
  Point center{all.width / 2, all.height * 0.4};
  brush.light(center, all.height * 0.39, 0xFFE0A0, 0.85);
  double side = all.height * 0.66;
  drawSymbol(brush, look.stSymbol.empty() ? "🎠" : look.stSymbol, {center.x - side / 2, all.height * 0.03, side, side});
  // The board starts at 0.66 of the height and the symbol ends at 0.69, so the board, painted
  // later, covers the symbol's foot and seems to stand before it.
  Rect board{all.width * 0.04, all.height * 0.66, all.width * 0.92, all.height * 0.28};
  double radius = board.height * 0.34;
  brush.shadow(board, radius, all.height * 0.06, 0.8);
  brush.box(board, radius, upright(board, lighter(color, 0.12), darker(color, 0.4)));
  frameOf(brush, board, radius, all.height * 0.022);
  brush.text(titleOf(look.words), board.grown(-board.width * 0.07, -board.height * 0.15),
             {.top = 0xFFFFFF, .bottom = 0xFFE9BD});
}

// The view of a suite or a party: a scene that suits its name.
void view(Brush& brush, const Look& look) {
  Rect all = brush.area();
  struct Suited {
    std::string_view word, scene;
  };
  static constexpr Suited kSuited[] = {
      {"city", "skyline"},     {"cityview", "skyline"},  {"skyline", "skyline"},  {"penthouse", "skyline"},
      {"moon", "skyline"},     {"paris", "skyline"},     {"night", "skyline"},    {"space", "skyline"},
      {"zero", "skyline"},     {"view", "skyline"},      {"surf", "pool"},        {"tropical", "pool"},
      {"yacht", "pool"},       {"spa", "pool"},          {"beach", "pool"},       {"water", "pool"},
      {"hotsprings", "pool"},  {"coast", "pool"},        {"tiki", "pool"},        {"flamingo", "pool"},
      {"garden", "meadow"},    {"castle", "meadow"},     {"treehouse", "meadow"}, {"lodge", "meadow"},
      {"highlands", "meadow"}, {"villa", "meadow"},      {"jungle", "meadow"},    {"greenhouse", "meadow"},
      {"rock", "curtain"},     {"celebrity", "curtain"}, {"carpet", "curtain"},   {"saloon", "curtain"}};
  std::string_view scene = "lobby";
  // The search goes on after a match, so the last match in the table wins: a name with both "city"
  // and "villa" gets the meadow. A name without any of the words keeps the lobby.
  for (const Suited& suited : kSuited) {
    if (look.has(suited.word)) scene = suited.scene;
  }
  drawScene(brush, scene, all, kHues[hashOf(look.name) % std::size(kHues)], hashOf(look.name));
  double side = std::min(all.width, all.height) * 0.56;
  // The conversion matters. Without it, both branches would become a temporary string, and the
  // view would point to freed memory on the next line.
  std::string_view symbol = look.stSymbol.empty() ? "🛋️" : std::string_view(look.stSymbol);
  drawSymbol(brush, symbol, {(all.width - side) / 2, all.height * 0.9 - side, side, side});
}

// "Corvella", in brass over wine, with a star for the dot that it lacks.
void logo(Brush& brush, const Look&) {
  Rect all = brush.area();
  bool fWide = all.width > all.height * 3;
  Rect name = fWide ? all.grown(-all.width * 0.02, -all.height * 0.04)
                    : Rect{all.width * 0.03, all.height * 0.1, all.width * 0.94, all.height * 0.62};
  if (!fWide) {
    brush.canvas.save();
    // Squashes the round light into an ellipse that fits the area. Heights are given in widths
    // here, since the scaling turns them into heights: 0.56 of the width ends up at 0.448 of the
    // height. The restore must come before the text, which would be squashed too.
    brush.canvas.transform(Matrix::scaling(1, all.height * 0.8 / all.width));
    brush.light({all.width / 2, all.width * 0.56}, all.width * 0.5, 0xFFC56B, 0.4);
    brush.canvas.restore();
  }
  brush.text("Corvella", name,
             {.top = 0xFFF8DC, .bottom = 0xF2A93B, .edge = darker(kWine, 0.35), .widthEdge = 0.05, .alphaShadow = 0.7});
  if (fWide) return;
  double y = all.height * 0.84, high = all.height * 0.13;
  brush.text("CASINO HOTEL", {all.width * 0.27, y - high / 2, all.width * 0.46, high},
             {.font = kPlainFont, .top = 0xFFFFFF, .bottom = 0xFFE3AF, .alphaShadow = 0.6});
  // The two rules mirror each other around the small line of text. Each is clear at its outer end
  // and solid next to the text, hence the swapped alphas.
  for (double side : {-1., 1.}) {
    Rect rule{side < 0 ? all.width * 0.07 : all.width * 0.75, y - 3, all.width * 0.18, 6};
    brush.fill(Path(rule), Paint::linear({rule.x, 0}, {rule.right(), 0},
                                         {{0, 0xFFD98A, side < 0 ? 0. : 1.}, {1, 0xFFD98A, side < 0 ? 1. : 0.}}));
  }
}

// An offer, on a band of its colour. The client writes beside it.
void banner(Brush& brush, const Look& look) {
  Rect all = brush.area();
  uint32_t color = look.fColor ? look.color : kHues[hashOf(look.name) % std::size(kHues)];
  double radius = std::min(40., all.height * 0.2);
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(all, radius));
  brush.fill(Path(all), upright(all, lighter(color, 0.1), darker(color, 0.4)));
  // The rays start from the middle of the symbol: 0.13 plus half of 0.84 is 0.55 of the height.
  // Move one and the other has to follow.
  rays(brush, all, {all.height * 0.55, all.height / 2}, 0xFFF0C4, 0.3);
  double side = all.height * 0.84;
  drawSymbol(brush, look.stSymbol.empty() ? "🎁" : look.stSymbol, {all.height * 0.13, all.height * 0.08, side, side});
  brush.canvas.restore();
  frameOf(brush, all, radius, 9);
}

// The name of another firm, as text on a card.
void wordmark(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.box(all, all.height * 0.14, upright(all, 0xFFFFFF, 0xEFE6DE));
  uint32_t color = darker(kHues[hashOf(look.name) % std::size(kHues)], 0.1);
  brush.text(titleOf(look.words), all.grown(-all.width * 0.08, -all.height * 0.2),
             {.font = kPlainFont, .top = color, .bottom = color, .alphaShadow = 0});
}

// The only place that refers to these painters. A look finds its painter by the string, so
// renaming a kind here also means renaming it wherever looks are made.
const Feature feature{
    Kind{"tile", &tile}, Kind{"gamelogo", &gameLogo}, Kind{"achievement", &achievement}, Kind{"place", &place},
    Kind{"view", &view}, Kind{"logo", &logo},         Kind{"banner", &banner},           Kind{"wordmark", &wordmark},
};

}  // namespace tiles_cpp

}  // namespace standin
