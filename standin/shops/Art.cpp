// Pictures that only shops need.
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace shopsArt_cpp {

using namespace theme;

void priceTag(Brush& brush, const Look&) {
  brush.box(brush.area(), brush.height / 2, Paint(kNight, 0.85));
  brush.rim(brush.area(), brush.height / 2, 4, metal(brush.area(), kBrass));
}

void tint(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint(kNight, 0.45));
}

// A slice of the shop's wall and floor. The outer slices have round outer corners.
void boutique(Brush& brush, const Look& look) {
  Rect all = brush.area();
  if (!look.has("l")) all.x -= 40, all.width += 40;
  if (!look.has("r")) all.width += 40;
  brush.box(all, 24,
            Paint::linear({0, 0}, {0, all.height},
                          {{0, darker(kWine, 0.55), 1},
                           {0.76, lighter(kWine, 0.12), 1},
                           {0.762, darker(kBrown, 0.5), 1},
                           {1, darker(kBrown, 0.1), 1}}));
}

void podium(Brush& brush, const Look&) {
  Rect top{4, 4, brush.width - 8, brush.height - 40};
  brush.fill(Path::ellipse(top.moved(0, 32)), metal(brush.area(), darker(kBrass, 0.2)));
  brush.fill(Path::ellipse(top), upright(top, mix(kCream, kBrass, 0.45), kCream));
}

void favorSign(Brush& brush, const Look& look) {
  brush.text("Party Favors", Rect{40, 30, look.width - 40, look.height - 30},
             {.top = 0xFFF6C9, .bottom = 0xEFAE3A, .edge = darker(kWine, 0.6), .widthEdge = 0.05});
}

// A cream card, for black letters.
void placard(Brush& brush, const Look& look) {
  Rect all = brush.area();
  double shade = look.state == State::Over ? 0.05 : look.state == State::Down ? 0.5 : 0.3;
  brush.box(all, 34, upright(all, kCream, mix(kCream, kBrass, shade)));
  brush.rim(all, 34, 8, metal(all, kBrass));
}

const Feature feature{
    Kind{"pricetag", &priceTag}, Kind{"tint", &tint},           Kind{"boutique", &boutique},
    Kind{"podium", &podium},     Kind{"favorsign", &favorSign}, Kind{"placard", &placard},
};

}  // namespace shopsArt_cpp
}  // namespace standin
