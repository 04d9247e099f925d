// The cards of both solitaires, and the marks on and around them.

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace cardArt_cpp {

using namespace theme;

constexpr uint32_t kRedInk = 0xD32F2A, kBlackInk = 0x232B33, kLight = 0xFFD94A;
constexpr double kRadius = 15;

// A rank for a card's corner, such as "small_10_red".
void paintRank(Brush& brush, const Look& look) {
  std::string st = titleOf({look.words[1]});
  uint32_t color = look.has("red") ? kRedInk : kBlackInk;
  Rect area = brush.area();
  // In a card's corner, the 10 is as narrow as other ranks, and doesn't touch the suit.
  double narrow = st == "10" && !look.has("large") ? 0.8 : 1;
  brush.canvas.save();
  brush.canvas.transform(Matrix::translation(-area.width / 2, 0)
                             .then(Matrix::scaling(narrow, 1))
                             .then(Matrix::translation(area.width / 2, 0)));
  brush.text(st, area.grown(0, look.has("large") ? -16 : 0),
             {.font = kPlainFont, .top = color, .bottom = color, .alphaShadow = 0});
  brush.canvas.restore();
  // 6 and 9 are underlined, since cards may lie on their side.
  if (look.has("large") && (st == "6" || st == "9"))
    brush.box({35, brush.height - 9, brush.width - 70, 9}, 4, Paint(color));
}

void paintSuit(Brush& brush, const Look& look) {
  constexpr std::pair<const char*, const char*> kSigns[] = {
      {"club", "♣"}, {"diamond", "♦"}, {"heart", "♥"}, {"spade", "♠"}};
  uint32_t color = look.has("diamond") || look.has("heart") ? kRedInk : kBlackInk;
  for (auto [name, sign] : kSigns) {
    // The text's box is larger than the picture, since a suit's sign only fills the middle of its line.
    if (look.has(name)) brush.text(sign, brush.area().grown(20, 20), {.top = color, .bottom = color, .alphaShadow = 0});
  }
}

// A place for a card. It may have a text (`says`) or a symbol (`shows`).
void paintPlace(Brush& brush, const Look& look) {
  Rect all = brush.area(), middle = squareIn(all).grown(-55, -55);
  brush.box(all, kRadius, Paint(kNight, look.state == State::Over ? 0.15 : 0.28));
  brush.rim(all, kRadius, 5, Paint(kCream, 0.4));
  brush.canvas.beginGroup();
  if (!look.option("says").empty()) brush.text(look.option("says"), middle, {.font = kPlainFont, .alphaShadow = 0});
  if (look.has("draw")) {
    Point center = middle.center();
    double radius = middle.width * 0.42;
    brush.canvas.stroke(Path().moveTo({center.x + radius, center.y}).arc(center, radius, 0, 4.7), 18, Paint(kCream));
    Point tip{center.x - 6, center.y - radius};
    brush.fill(Path().moveTo(tip + Point{0, -30}).lineTo(tip + Point{44, 0}).lineTo(tip + Point{0, 30}).close(),
               Paint(kCream));
  }
  brush.canvas.endGroup({.alpha = 0.45});
}

void paintSelected(Brush& brush, const Look&) {
  brush.box(brush.area(), kRadius, Paint(kLight, 0.25));
  brush.rim(brush.area(), kRadius, 12, Paint(0xFFAE1A));
}

// A ring of light around the card in the middle.
void paintHint(Brush& brush, const Look&) {
  constexpr int kSteps = 8;
  for (int step = 0; step < kSteps; ++step) {
    double inset = 3. * step;
    brush.rim(brush.area().grown(-inset, -inset), 50 - inset, 34 - inset, Paint(kLight, step == kSteps - 1 ? 1 : 0.1));
  }
}

// The table: cloth below a wooden ledge, on which the buttons and the winnings are shown.
void paintTable(Brush& brush, const Look&) {
  constexpr uint32_t kCloth = 0x1E7F50;
  Rect all = brush.area(), ledge{0, 0, all.width, 236}, edge{0, ledge.bottom() - 10, all.width, 10};
  brush.fill(Path(all), Paint::radial(all.center(), all.width * 0.68,
                                      {{0, lighter(kCloth, 0.08)}, {0.5, kCloth}, {1, darker(kCloth, 0.55)}}));
  brush.canvas.beginGroup();
  brush.text("Klondike", {940, 1780, 1000, 240}, {.alphaShadow = 0});
  brush.canvas.endGroup({.alpha = 0.12});
  brush.rim({50, 290, all.width - 100, all.height - 340}, 60, 5, Paint(kBrass, 0.4));
  brush.shadow(ledge, 0, 40, 0.5);
  brush.fill(Path(ledge), upright(ledge, darker(kBrown, 0.3), darker(kBrown, 0.6)));
  brush.fill(Path(edge), metal(edge, kBrass));
}

const Feature feature{Kind{"solitaire_table", &paintTable},       Kind{"solitaire_rank", &paintRank},
                      Kind{"solitaire_suit", &paintSuit},         Kind{"solitaire_place", &paintPlace},
                      Kind{"solitaire_selected", &paintSelected}, Kind{"solitaire_hint", &paintHint}};

}  // namespace cardArt_cpp
}  // namespace standin
