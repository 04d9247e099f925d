// What the shops for money, the coin sale and the members' dialogs are made of.
#include <numbers>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace payments_art_cpp {

using namespace theme;

bool fElite(const Look& look) {
  return look.name.find("elite") != std::string::npos;
}

uint32_t metalOf(const Look& look) {
  return fElite(look) ? kBrass : kSilver;
}

Lettering tierLetters(const Look& look) {
  return {.font = kHeavyFont, .top = 0xFFFFFF, .bottom = metalOf(look), .edge = kNight, .widthEdge = 0.05};
}

void memberCard(Brush& brush, const Look& look) {
  double unit = brush.width / 64;
  Rect card = brush.area().grown(-2 * unit, -2 * unit), inner = card.grown(-2 * unit, -2 * unit);
  brush.shadow(card, 4 * unit, 1.5 * unit, 0.5);
  brush.box(card, 4 * unit, metal(card, metalOf(look)));
  brush.box(inner, 2.5 * unit, upright(inner, fElite(look) ? kWine : darker(kBlue, 0.3), kNight));
  drawSymbol(brush, "👑", props::around({brush.width / 2, 11.5 * unit}, 6 * unit, 6 * unit));
  brush.text(fElite(look) ? "ELITE" : "VIP", Rect{12 * unit, 18 * unit, 40 * unit, 11 * unit}, tierLetters(look));
  brush.text("CORVELLA", Rect{12 * unit, 30 * unit, 40 * unit, 3.5 * unit}, {.font = kPlainFont});
  props::sparkle(brush, {9 * unit, 9 * unit}, 3 * unit);
  props::sparkle(brush, {55 * unit, 30 * unit}, 2.2 * unit);
}

void tierTitle(Brush& brush, const Look& look) {
  brush.text(fElite(look) ? "ELITE" : "VIP", brush.area().grown(-10, -10), tierLetters(look));
}

// Its corner at the origin is the middle of the whole.
void burstQuarter(Brush& brush, const Look& look) {
  constexpr int kcray = 5;
  constexpr double kRadStep = std::numbers::pi / 2 / kcray;
  Paint fading = Paint::radial({}, brush.width, {{0, metalOf(look), 0.4}, {1, metalOf(look), 0}});
  for (int iray = 0; iray < kcray; ++iray) {
    brush.fill(Path().moveTo({}).arc({}, brush.width, (iray + 0.25) * kRadStep, (iray + 0.75) * kRadStep).close(),
               fading);
  }
}

// The more rows it has, the more of its picture it fills.
void growingHeap(Brush& brush, const Look& look) {
  int crow = int(look.number("rows", 2));
  double height = brush.height * std::min(0.5 + 0.09 * crow, 1.), size = height / (crow * 0.42 + 0.62);
  for (int row = 0; row < crow; ++row) {
    for (int i = 0; i <= row; ++i) {
      Point at{(brush.width - size) / 2 + (i - row / 2.) * size * 0.56,
               (brush.height - height) / 2 + row * size * 0.42};
      drawSymbol(brush, look.stSymbol, {at.x, at.y, size, size});
    }
  }
}

// Stars that twinkle all over a dialog.
std::optional<std::string> shimmer(std::string_view) {
  return R"(<particles><emission most="24" blend="add"/><area x="1100" y="750"/><life seconds="1.8" spread="0.6"/>
    <speed value="25" spread="20"/><size start="80" startSpread="40" end="6"/><turn endSpread="120"/>
    <color red="1" green="0.95" blue="0.8"/><colorEnd red="1" green="0.8" blue="0.5" alpha="0"/></particles>)";
}

void eliteFrame(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.box(all, 40, upright(all, darker(kWine, 0.35), darker(kWine, 0.7)));
  brush.rim(all, 40, 14, metal(all, kBrass));
}

void goldGlow(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), kBrass, 0.7);
}

// The client writes the percentage behind the words.
void loyaltyPlate(Brush& brush, const Look&) {
  Rect plate = brush.area().grown(-4, -34);
  brush.box(plate, 60, upright(plate, kPurple, darker(kPurple, 0.5)));
  brush.rim(plate, 60, 6, metal(plate, kBrass));
  drawSymbol(brush, "GEM", Rect{30, 50, 100, 100});
  brush.text("Loyalty Bonus", Rect{140, 70, 370, 60}, {.font = kPlainFont});
}

void sticker(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-6, -6);
  brush.box(all, 40, upright(all, kRed, darker(kRed, 0.4)));
  brush.rim(all.grown(-8, -8), 32, 4, Paint(kCream, 0.8));
}

// The back of a card, with the place of its code.
void cardCode(Brush& brush, const Look&) {
  Rect card = brush.area().grown(-4, -4), code{card.right() - 78, 66, 68, 40};
  brush.box(card, 14, metal(card, kSilver));
  brush.box({card.x, 24, card.width, 28}, 0, Paint(kInk));
  brush.box({16, code.y, card.width - 24, code.height}, 4, Paint(kCream));
  brush.text("123", code.grown(-10, -9), {.font = kPlainFont, .top = kInk, .bottom = kInk, .alphaShadow = 0});
  brush.rim(code, 10, 5, Paint(kRed));
}

void cornerRibbon(Brush& brush, const Look&) {
  double side = brush.width;
  Path band = props::polygon({{0.08 * side, 0}, {0.44 * side, 0}, {side, 0.56 * side}, {side, 0.92 * side}});
  brush.fill(band, upright(brush.area(), lighter(kRed, 0.1), darker(kRed, 0.25)));
  brush.canvas.stroke(band, 4, Paint(kBrass));
}

void stroke(Brush& brush, const Look&) {
  brush.canvas.stroke(Path().moveTo({6, brush.height - 10}).lineTo({brush.width - 6, 10}), 9, Paint(0xF0353F));
}

void saleBanner(Brush& brush, const Look&) {
  Rect all = brush.area().grown(-4, -4);
  brush.box(all, 40, upright(all, kRed, darker(kWine, 0.2)));
  brush.rim(all, 40, 6, metal(all, kBrass));
  props::bulbsAround(brush, all.grown(-16, -16), 28, 70, 7);
}

void saleBubble(Brush& brush, const Look&) {
  brush.box(brush.area(), 10, Paint(0xFFE45C));
}

// A neutral symbol on a coloured plate: no service's own logo.
void wallLogo(Brush& brush, const Look& look) {
  constexpr uint32_t kColors[] = {kBlue, kTeal, kGreen, kPurple, kOrange, kPink};
  constexpr const char* kSymbols[] = {"🎬", "📝", "🎮", "🛍️", "📱", "🎯", "🎁"};
  uint32_t hash = hashOf(look.name), color = kColors[hash / 7 % std::size(kColors)];
  Rect all = brush.area();
  brush.box(all, 24, upright(all, color, darker(color, 0.45)));
  props::rays(brush, all.center(), all.width / 2, kCream, 0.25);
  drawSymbol(brush, kSymbols[hash % std::size(kSymbols)], props::around(all.center(), 90, 90));
  for (double side : {-1, 1}) props::leaning(brush, "GEM", all.center() + Point{190 * side, 20}, 90, 0.3 * side);
}

const Feature feature{
    Kind{"membercard", &memberCard},
    Kind{"tiertitle", &tierTitle},
    Kind{"burstquarter", &burstQuarter},
    Kind{"eliteframe", &eliteFrame},
    Kind{"goldglow", &goldGlow},
    Kind{"loyaltyplate", &loyaltyPlate},
    Kind{"bonussticker", &sticker},
    Kind{"cardcode", &cardCode},
    Kind{"cornerribbon", &cornerRibbon},
    Kind{"strikeout", &stroke},
    Kind{"coinsalebanner", &saleBanner},
    Kind{"coinsalebubble", &saleBubble},
    Kind{"walllogo", &wallLogo},
    Kind{"growingheap", &growingHeap},
    Content{"*/upgrade_vip_dialogs/particles/*.pex", &shimmer},
};

}  // namespace payments_art_cpp
}  // namespace standin
