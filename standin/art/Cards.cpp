#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "platform/formats/Zlib.h"
#include "platform/storage/Folder.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Svg.h"
#include "standin/art/Symbols.h"

// Playing cards. Their pictures come from a free deck, which tools/setup installs.
namespace standin {

namespace cards_cpp {

using namespace theme;

constexpr const char* kDeck = "neoclassical.svgz";
// The size of a card in the deck's drawing, where all cards lie side by side.
constexpr double kWidth = 145, kHeight = 216;
constexpr uint32_t kEdge = 0x37434E;
constexpr std::string_view kSuits[] = {"club", "diamond", "heart", "spade"};
constexpr std::string_view kRanks[] = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "jack", "queen", "king"};

// Unpacks a gzip file: a header, perhaps with the file's name, and deflated data.
std::string unpacked(std::string_view bytes) {
  constexpr int kNamed = 8;
  std::size_t ibody = 10;
  if (bytes.size() > ibody && bytes[3] & kNamed) ibody = bytes.find('\0', ibody) + 1;
  return inflate(bytes.substr(std::min(ibody, bytes.size())), platform::Deflated::Raw);
}

const Svg* deck() {
  static const Svg* svg = []() -> const Svg* {
    auto bytes = platform::Folder("/usr/share/aisleriot/cards").read(kDeck);
    if (bytes) return new Svg(unpacked(*bytes));
    logLine(LogLevel::Warn, "Cards", "Cards: the deck is not installed; tools/setup does it");
    return nullptr;
  }();
  return svg;
}

template <std::size_t N>
std::size_t indexOf(const std::string_view (&names)[N], std::string_view name) {
  return std::size_t(std::find(std::begin(names), std::end(names), name) - std::begin(names));
}

std::string_view rankOf(const Look& look) {
  struct Short {
    std::string_view name, rank;
  };
  static constexpr Short kShort[] = {{"a", "1"}, {"ace", "1"}, {"j", "jack"}, {"q", "queen"}, {"k", "king"}};
  for (const std::string& word : look.words) {
    for (const Short& rank : kShort) {
      if (word == rank.name) return rank.rank;
    }
    if (indexOf(kRanks, word) < std::size(kRanks)) return word;
  }
  return "1";
}

// Draws a part of a card, which is given in hundredths of its size, as large as fits.
void part(Brush& brush, std::string_view suit, std::string_view rank, Rect hundredths, const Rect& where) {
  if (!deck()) return;
  Rect cell{double(indexOf(kRanks, rank)) * kWidth, double(indexOf(kSuits, suit)) * kHeight, kWidth, kHeight};
  Rect seen{cell.x + hundredths.x * kWidth / 100, cell.y + hundredths.y * kHeight / 100,
            hundredths.width * kWidth / 100, hundredths.height * kHeight / 100};
  double fit = std::min(where.width / seen.width, where.height / seen.height);
  brush.canvas.save();
  brush.canvas.transform(Matrix::translation(-seen.center().x, -seen.center().y)
                             .then(Matrix::scaling(fit, fit))
                             .then(Matrix::translation(where.center().x, where.center().y)));
  brush.canvas.clip(Path(seen));
  deck()->draw(brush.canvas, text(suit, "_", rank));
  brush.canvas.restore();
}

void card(Brush& brush, const Look& look) {
  for (std::string_view suit : kSuits) {
    if (look.has(suit)) return part(brush, suit, rankOf(look), {0, 0, 100, 100}, brush.area());
  }
}

// The back of a card: wine-coloured, with a brass lattice and the hotel's star.
void back(Brush& brush, const Look& look) {
  Rect all = brush.area();
  double radius = all.width * 0.062, frame = all.width * 0.055;
  uint32_t color = look.fColor ? look.color : kWine;
  brush.box(all, radius, Paint(kEdge));
  brush.box(all.grown(-2, -2), radius, Paint(0xFFFFFF));
  Rect cloth = all.grown(-frame, -frame);
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(cloth, radius * 0.7));
  brush.fill(Path(cloth), upright(cloth, lighter(color, 0.12), darker(color, 0.3)));
  double step = all.width * 0.115;
  for (double x = -all.height; x < all.width + all.height; x += step) {
    for (double lean : {-1., 1.}) {
      Path thread;
      thread.moveTo({x, 0}).lineTo({x + lean * all.height, all.height});
      brush.canvas.stroke(thread, all.width * 0.008, Paint(lighter(kBrass, 0.3), 0.65));
    }
  }
  brush.canvas.restore();
  brush.rim(cloth, radius * 0.7, all.width * 0.014, Paint(lighter(kBrass, 0.25)));
  double side = all.width * 0.5;
  Rect disc{all.center().x - side / 2, all.center().y - side / 2, side, side};
  brush.fill(Path::ellipse(disc), Paint(lighter(kBrass, 0.25)));
  brush.fill(Path::ellipse(disc.grown(-side * 0.04, -side * 0.04)), Paint(darker(color, 0.25)));
  drawSymbol(brush, "STAR", disc.grown(-side * 0.16, -side * 0.16));
}

void blank(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.box(all, all.width * 0.062, Paint(kEdge));
  brush.box(all.grown(-2, -2), all.width * 0.062 - 2, Paint(0xFFFFFF));
}

constexpr uint32_t kRed = 0xF05742, kBlack = kEdge;  // the deck's own colours

void suit(Brush& brush, const Look& look) {
  constexpr const char* kSigns[] = {"♣", "♦", "♥", "♠"};
  for (std::size_t i = 0; i < std::size(kSuits); ++i) {
    uint32_t color = i == 1 || i == 2 ? kRed : kBlack;
    if (look.has(kSuits[i])) brush.text(kSigns[i], brush.area(), {.top = color, .bottom = color, .alphaShadow = 0});
  }
}

// The rank as it is in a card's corner, for "c10_black" or "cq_red"; and the figure, for "c_queen_red".
void rank(Brush& brush, const Look& look) {
  bool fRed = look.has("red"), fFigure = look.has("c");
  std::string_view suit = fRed ? "heart" : "spade";
  Look named = look;
  for (std::string& word : named.words) {
    if (word.size() == 2 && word[0] == 'c') word.erase(0, 1);
  }
  std::string_view rank = rankOf(named);
  // The picture of a figure serves two suits. So the ace's is a letter, and not the symbol of one suit.
  if (fFigure && rank != "1" && look.words.size() > 2 && look.words[1][0] > '9') {
    return part(brush, suit, rank, {14, 3, 74, 94}, brush.area());
  }
  std::string letter = rank == "1" ? "A" : rank[0] > '9' ? std::string(1, char(rank[0] - 32)) : std::string(rank);
  uint32_t color = fRed ? kRed : kBlack;
  brush.text(letter, brush.area(), {.font = kHeavyFont, .top = color, .bottom = color, .alphaShadow = 0});
}

const Feature feature{
    Kind{"card", &card}, Kind{"cardback", &back}, Kind{"cardblank", &blank}, Kind{"suit", &suit}, Kind{"rank", &rank},
};

}  // namespace cards_cpp

void drawHand(Brush& brush, const Rect& where, std::initializer_list<const char*> cards) {
  using namespace cards_cpp;
  constexpr double kSpread = 0.27, kStep = 0.2, kSlim = kWidth / kHeight;
  double i = -(double(cards.size()) - 1) / 2;
  // How far the outermost corner is from the fan's middle, as a multiple of a card's height.
  double reach = kSlim / 2 * std::cos(i * kSpread) + std::sin(-i * kSpread) - i * kStep * kSlim;
  double high = std::min({where.height * 0.86, where.width * 0.95, where.width / 2 / reach}), wide = high * kSlim;
  for (std::string_view card : cards) {
    std::size_t ibar = card.find('_');
    brush.canvas.save();
    brush.canvas.transform(
        Matrix::translation(0, -high * 0.5)
            .then(Matrix::rotation(i * kSpread))
            .then(Matrix::translation(where.center().x + i * wide * kStep, where.center().y + high * 0.56)));
    Rect place{-wide / 2, -high / 2, wide, high};
    brush.shadow(place, wide * 0.06, wide * 0.1, 0.5);
    part(brush, card.substr(0, ibar), card.substr(ibar + 1), {0, 0, 100, 100}, place);
    brush.canvas.restore();
    ++i;
  }
}

}  // namespace standin
