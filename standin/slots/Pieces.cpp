/*
 * Draws the symbols of the reels as vector art that fits a brush of any height. `drawPiece` sorts
 * them by kind: theme symbols stand on a tile, cards are plain letters, and special ones are a
 * sign with a word. The outline of a tile depends on the game's ground, and the same outline
 * serves to fill, clip and frame it. `drawPieceBlurred` lets `drawPiece` work on a second brush
 * and smears the result.
 */
#include "standin/slots/Pieces.h"

#include <algorithm>
#include <cmath>

#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/people/Portrait.h"

namespace standin {
namespace pieces_cpp {

using namespace props;
using namespace theme;
using slotmachine::KposType;

// The colours of the cards, from the ten to the ace.
constexpr uint32_t kCardColors[][5] = {{0x3E9BFF, 0x2FC46E, 0xC05CF0, 0xFF8A24, 0xF5384F},
                                       {0x22C9C9, 0x8FD12E, 0xFF66B8, 0x6E8BFF, 0xFFB81F},
                                       {0x9A7BFF, 0xFF7A45, 0x2ED1A0, 0xF2457E, 0x3DB4FF}};
// In the order of the card symbols, since `drawPiece` takes the distance from the ten as the
// index, here and in the colours.
constexpr const char* kCardLetters[] = {"10", "J", "Q", "K", "A"};
// There are six, so `colorBehind` starts the list again after every sixth symbol.
constexpr uint32_t kTileColors[] = {0xC62F4B, 0x2B74CE, 0x23A35B, 0x8B46C8, 0xE2811D, 0x1F9CA3};
// Symbols for the only machine that has twelve of its own.
constexpr const char* kMoreSigns[] = {"💃", "👸", "⚖️", "🏹", "🐐", "🏺", "🐟"};

Path outlineOf(const GameArt& art, const Rect& rect) {
  // `cut` is a share of the shorter side, so tall pieces get the same corners as low ones: 34 for
  // a piece of 200 by 600.
  double side = std::min(rect.width, rect.height), cut = side * 0.17;
  switch (art.ground) {
    case GameArt::Ground::Bubbles:
      return Path::roundedRect(rect, side * 0.42);
    case GameArt::Ground::Lozenges:
      return polygon({{rect.x + cut, rect.y},
                      {rect.right() - cut, rect.y},
                      {rect.right(), rect.y + cut},
                      {rect.right(), rect.bottom() - cut},
                      {rect.right() - cut, rect.bottom()},
                      {rect.x + cut, rect.bottom()},
                      {rect.x, rect.bottom() - cut},
                      {rect.x, rect.y + cut}});
    // The sides end at twice the cut below the top. Two curves, each pulled towards an upper
    // corner, meet in the middle.
    case GameArt::Ground::Sunset: {
      Path arch;
      arch.moveTo({rect.x, rect.bottom()}).lineTo({rect.x, rect.y + 2 * cut});
      arch.curveTo({rect.x, rect.y}, {rect.center().x, rect.y})
          .curveTo({rect.right(), rect.y}, {rect.right(), rect.y + 2 * cut});
      return arch.lineTo({rect.right(), rect.bottom()}).close();
    }
    default:
      return Path::roundedRect(rect, side * (art.ground == GameArt::Ground::Stars ? 0.2 : 0.08));
  }
}

// The typeface for cards. The game's own may be made for titles, with a slashed zero, or a T that looks like a C.
const char* fontOf(const GameArt& art) {
  return std::string_view(art.font) == "Vinque" ? "Arvo Bold" : art.font;
}

// Draws a symbol on its tile. A person rises from the tile's lower edge, and a thing is in the middle.
void drawOnTile(Brush& brush, const GameArt& art, std::string_view stSymbol, const Rect& tile, const Rect& place) {
  // A symbol that isn't a person is drawn in `place` without clipping. For a person `place` is
  // ignored, and the tile decides.
  std::optional<Sitter> sitter = sitterOf(stSymbol);
  if (!sitter) return drawSymbol(brush, stSymbol, place);
  // The taller the tile, the more of the person is shown, and the second test overrides the first.
  // A tile of 200 by 300 shows the waist, and one of 200 by 500 the whole figure.
  if (tile.height > tile.width * 1.3) sitter->crop = Sitter::Crop::Waist;
  if (tile.height > tile.width * 2) sitter->crop = Sitter::Crop::Whole;
  brush.canvas.save();
  // The clip lies 9 units inside the outline, and the metal of the frame reaches 6 inwards, so the
  // person doesn't cover it. Without `restore`, the clip would also cut whatever is drawn next.
  brush.canvas.clip(outlineOf(art, tile.grown(-9, -9)));
  drawPortrait(brush, {tile.x, tile.y + 16, tile.width, tile.height - 16}, *sitter);
  brush.canvas.restore();
}

void word(Brush& brush, const GameArt& art, std::string_view st, const Rect& where) {
  Lettering letters = signLetters(fontOf(art));
  letters.widthEdge = 0.07;
  brush.text(st, where, letters);
}

// Draws a special symbol: a sign in front of light, with a word across its lower part.
void special(Brush& brush, const GameArt& art, std::string_view stSymbol, std::string_view st, uint32_t color) {
  Rect all = brush.area();
  rays(brush, all.center(), all.height * 0.56, lighter(color, 0.3), 1, 12);
  glow(brush, all.grown(-20, 0), color, 0.9);
  // Shrinking and moving puts the sign between 5 % and 67 % of the height. The band starts at 66
  // %, so it just covers the sign's foot.
  drawSymbol(brush, stSymbol, all.grown(0, -all.height * 0.19).moved(0, -all.height * 0.14), 0xFFD23E);
  Rect band{all.width * 0.05, all.height * 0.66, all.width * 0.9, all.height * 0.28};
  brush.box(band, band.height / 2, upright(band, darker(color, 0.25), darker(color, 0.7)));
  brush.rim(band, band.height / 2, 7, metal(band, kBrass));
  word(brush, art, st, band.grown(-band.width * 0.07, -band.height * 0.13));
}

void wild(Brush& brush, const GameArt& art) {
  Rect all = brush.area(), tile = all.grown(-14, -12);
  drawTile(brush, art, tile, 0xF0A81E);
  // A low piece has the game's first symbol above the word. From one and a half times the width
  // on, the letters stand below one another.
  if (all.height < all.width * 1.5) {
    drawSymbol(brush, art.symbols[0], {all.width * 0.25, all.height * 0.09, all.width * 0.5, all.height * 0.45});
    return word(brush, art, "WILD", {all.width * 0.12, all.height * 0.57, all.width * 0.76, all.height * 0.33});
  }
  // At a height of 540 a step is 100: the symbol is centred on 85, and the letters on 190, 285,
  // 380 and 475.
  double step = all.height / 5.4;
  drawSymbol(brush, art.symbols[0], around({all.width / 2, step * 0.85}, all.width * 0.34, step * 0.55));
  for (int i = 0; i < 4; ++i) {
    word(brush, art, std::string(1, "WILD"[i]),
         around({all.width / 2, step * (1.9 + i * 0.95)}, all.width * 0.36, step * 0.5));
  }
}

// The game has five symbols of its own, and the signs continue from index 5 to 11. The index isn't
// checked.
std::string_view symbolOf(const GameArt& art, int index) {
  return index < 5 ? art.symbols[index] : kMoreSigns[index - 5];
}

// The mean colour of a symbol's picture.
uint32_t meanOf(std::string_view stSymbol) {
  // A tiny picture is enough for a mean, and is quick to draw.
  Brush brush(16, 16, 1);
  drawSymbol(brush, stSymbol, brush.area(), kCream, 0);
  Picture picture = brush.finish();
  // The sum of the alpha starts at 1, so that an empty picture doesn't divide by zero. Dividing by
  // the alpha instead of the number of pixels keeps the transparent ones from darkening the mean.
  double sums[4] = {0, 0, 0, 1};
  for (int i = 0; i < 16 * 16; ++i) {
    for (int channel = 0; channel < 4; ++channel) sums[channel] += picture.pixels()[i] >> 8 * channel & 255;
  }
  uint32_t mean = 0;
  for (int channel = 0; channel < 3; ++channel) mean |= uint32_t(255 * sums[channel] / sums[3]) << 8 * channel;
  return mean;
}

// The background colour of a symbol. Each symbol in turn gets the colour that differs most from its own, among those
// that are left.
uint32_t colorBehind(const GameArt& art, int index) {
  std::vector<uint32_t> left;
  uint32_t taken = 0;
  // Goes through all symbols up to this one each time, so the colour doesn't depend on which
  // pieces were drawn before. The first six symbols of a game thus get six different tile colours.
  for (int i = 0; i <= index; ++i) {
    if (left.empty()) left.assign(std::begin(kTileColors), std::end(kTileColors));
    uint32_t mean = meanOf(symbolOf(art, i));
    auto farthest = std::ranges::max_element(left, {}, [mean](uint32_t color) {
      int distance = 0;
      // The distance is the sum of the differences in the three channels.
      for (int shift : {0, 8, 16}) distance += std::abs(int(color >> shift & 255) - int(mean >> shift & 255));
      return distance;
    });
    taken = *farthest;
    left.erase(farthest);
  }
  return mix(taken, art.color, 0.2);
}

void themed(Brush& brush, const GameArt& art, int index, std::string_view stSymbol) {
  Rect all = brush.area();
  // A symbol that is given replaces only the picture; the tile keeps the colour of the index.
  if (stSymbol.empty()) stSymbol = symbolOf(art, index);
  drawTile(brush, art, all.grown(-14, -12), colorBehind(art, index));
  double side = std::min(all.width * 0.82, all.height * 0.76);
  // A window may show no more than the end of a tall piece, so things stand on it from end to end. A person is as tall.
  int ccopy = sitterOf(stSymbol) ? 1 : std::max(int(all.height / all.width), 1);
  // The copies are centred in equal parts of the height: a piece of 200 by 500 has two, at 125 and
  // 375.
  for (int i = 0; i < ccopy; ++i) {
    Point center{all.width / 2, all.height * (i + 0.5) / ccopy};
    drawOnTile(brush, art, stSymbol, all.grown(-14, -12), around(center, side / 2, side / 2));
  }
}

}  // namespace pieces_cpp

void drawTile(Brush& brush, const GameArt& art, const Rect& rect, uint32_t color) {
  using namespace pieces_cpp;
  Path outline = outlineOf(art, rect);
  double reach = std::max(rect.width, rect.height) * 0.62;
  brush.fill(outline,
             Paint::radial(rect.center(), reach, {{0, lighter(color, 0.6)}, {0.5, color}, {1, darker(color, 0.45)}}));
  // The rays reach beyond the tile and are clipped to it. The clip has to end before the strokes,
  // which lie half outside the outline.
  brush.canvas.save();
  brush.canvas.clip(outline);
  rays(brush, rect.center(), reach * 1.2, 0xFFF0C4, 0.35);
  brush.canvas.restore();
  // The dark stroke is wider by 8, so 4 units of it show on either side of the metal.
  brush.canvas.stroke(outline, 20, Paint(darker(color, 0.75)));
  brush.canvas.stroke(outline, 12, metal(rect, art.ground == GameArt::Ground::Bubbles ? kSilver : kBrass));
}

void drawPiece(Brush& brush, const GameArt& art, slotmachine::KposType kpos, std::string_view stSymbol) {
  using namespace pieces_cpp;
  Rect all = brush.area();
  if (fTheme(kpos)) return themed(brush, art, int(kpos) - int(KposType::A), stSymbol);
  switch (kpos) {
    case KposType::Wild:
      return wild(brush, art);
    case KposType::Scatter:
      return special(brush, art, "STAR", "SCATTER", 0x2F8FE8);
    case KposType::Jackpot:
      return special(brush, art, "👑", "JACKPOT", 0xE0304A);
    case KposType::BonusGame:
      return special(brush, art, "🎁", "BONUS", 0x27B060);
    case KposType::Retention:
      return special(brush, art, "🔐", "SAFE", 0x9A55E0);
    case KposType::Pellora:
      drawTile(brush, art, all.grown(-14, -12), kPink);
      brush.picture(paint(lookOf("shared/mascots/pellora_017"), brush.scale), all.grown(-40, -all.height * 0.1));
      // The name has a fixed height and ends 60 units above the lower edge, however tall the piece
      // is.
      return word(brush, art, "Pellora", {all.width * 0.1, all.height - 200, all.width * 0.8, 140});
    default:
      // All other kinds have been handled above, so the distance from the ten is a rank from 0 to
      // 4. The game's number chooses one of three sets of colours.
      int rank = int(kpos) - int(KposType::Ten);
      uint32_t color = kCardColors[art.gameid % 3][rank];
      brush.text(kCardLetters[rank], all.grown(-all.width * 0.15, -all.height * 0.09),
                 {.font = fontOf(art),
                  .top = lighter(color, 0.65),
                  .bottom = color,
                  .edge = darker(color, 0.7),
                  .widthEdge = 0.028,
                  .alphaShadow = 0.7});
  }
}

// The picture is the mean of copies that are shifted up and down.
void drawPieceBlurred(Brush& brush, const GameArt& art, slotmachine::KposType kpos, std::string_view stSymbol) {
  constexpr int kCopies = 12;
  constexpr double kReach = 130;
  // The second brush has the same size, scale and tint, so the copies match what `drawPiece` would
  // have drawn here.
  Brush sharp(brush.width, brush.height, brush.scale);
  sharp.tint = brush.tint;
  drawPiece(sharp, art, kpos, stSymbol);
  Picture picture = sharp.finish();
  for (int i = 0; i < kCopies; ++i) {
    // The picture is in pixels and the canvas in units, hence the inverse scale. The shifts go
    // from -65 to 65 in eleven equal steps.
    Matrix matrix = Matrix::scaling(1 / brush.scale, 1 / brush.scale)
                        .then(Matrix::translation(0, kReach * (i / (kCopies - 1.) - 0.5)));
    // Adding twelve copies at a twelfth each gives full strength where all of them overlap. Laid
    // over each other in the normal way, they would reach only about 65 %.
    brush.canvas.draw(picture, matrix, {.alpha = 1. / kCopies, .blend = Blend::Add});
  }
}

}  // namespace standin
