// The pictures of scratch cards.
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace scratchCardsArt_cpp {

using namespace theme;

constexpr Rect kCard{20, 16, 600, 440}, kField{70, 170, 500, 236};

void blank(Brush& brush, uint32_t color) {
  brush.shadow(kCard, 36, 14, 0.5);
  brush.box(kCard, 36, upright(kCard, lighter(color, 0.1), darker(color, 0.35)));
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(kCard, 36));
  props::rays(brush, kField.center(), 480, kCream, 0.22, 18);
  brush.canvas.restore();
  brush.rim(kCard, 36, 8, metal(kCard, kBrass));
}

void foil(Brush& brush, bool fLit) {
  brush.box(kField, 26, metal(kField, lighter(kSilver, fLit ? 0.55 : 0.2)));
  for (int i = 0; i < 7; ++i) {
    for (double y : {kField.y + 36, kField.bottom() - 36}) {
      props::sparkle(brush, {kField.x + 52 + i * 66., y}, i % 2 ? 12 : 20, 0xFFFFFF);
    }
  }
}

void card(Brush& brush, uint32_t color, State state) {
  blank(brush, state == State::Over ? lighter(color, 0.15) : color);
  if (state == State::Down) {
    brush.box(kField, 26, upright(kField, kCream, mix(kCream, kBrass, 0.35)));
  } else {
    foil(brush, state == State::Over);
  }
  brush.rim(kField, 26, 5, Paint(darker(color, 0.5)));
}

void scratchcard(Brush& brush, const Look& look) {
  card(brush, look.has("navy") ? darker(kBlue, 0.45) : look.words.size() > 1 ? look.color : kOrange, look.state);
}

void total(Brush& brush, const Look&) {
  blank(brush, kWine);
  brush.box(kField, 26, Paint(kNight, 0.85));
  props::bulbsAround(brush, kField, 26, 56, 9);
}

void collage(Brush& brush, const Look&) {
  constexpr uint32_t kColors[] = {kPurple, kBlue, kGreen, kPink, kRed};
  for (int i = 0; uint32_t color : kColors) {
    brush.canvas.save();
    brush.canvas.transform(Matrix::translation(-320, -240)
                               .then(Matrix::rotation(0.16 * (i - 2.6)))
                               .then(Matrix::translation(400 + 45. * i, 330 + 85. * i)));
    card(brush, color, State::Up);
    brush.text("Lucky Scratch", Rect{110, 50, 420, 100}, props::signLetters());
    if (++i == std::ssize(kColors)) drawSymbol(brush, "COIN", props::around(kField.center(), 70, 70));
    brush.canvas.restore();
  }
}

const Feature feature{Kind{"scratchcard", &scratchcard}, Kind{"scratchtotal", &total}, Kind{"scratchfan", &collage}};

}  // namespace scratchCardsArt_cpp
}  // namespace standin
