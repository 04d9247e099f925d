// Pictures that only the dice table has.

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

namespace standin {
namespace diceArt_cpp {

using namespace theme;

// One of the fifty blocks of the score meter.
void paintBlock(Brush& brush, const Look& look) {
  Rect block = brush.area().grown(0, -1.5);
  brush.box(block, 9, look.has("banked") ? upright(block, 0x8FE06A, 0x2F9A3C) : Paint(kNight, 0.55));
}

// A button. Its lower edge is thick, so the text is above the middle.
void paintButton(Brush& brush, const Look& look) {
  uint32_t color = look.state == State::Over ? lighter(look.color, 0.18) : look.color;
  double lip = 10, radius = 44;
  Rect all = brush.area().grown(-2, -2);
  // On the large button, the caption is higher.
  if (look.has("large")) all.height -= 24;
  Rect face{all.x + 4, all.y + 4, all.width - 8, all.height - 4 - lip};
  if (look.state == State::Down) face = face.moved(0, 8);
  brush.box(all, radius, Paint(darker(color, 0.55)));
  brush.box(face, radius - 4, upright(face, lighter(color, 0.25), darker(color, 0.12)));
  brush.rim(face, radius - 4, 3, upright(face, kCream, kCream, 0.55, 0.1));
}

// The bar at the top or the bottom of the table. Its brass edge is on the table's side.
void paintBar(Brush& brush, const Look& look) {
  Rect all = brush.area(), edge{0, look.has("top") ? all.height - 8 : 0, all.width, 8};
  brush.fill(Path(all), upright(all, darker(kPurple, 0.55), darker(kPurple, 0.8)));
  brush.fill(Path(edge), metal(edge, kBrass));
}

// Three spotlights from above.
void paintLights(Brush& brush, const Look&) {
  for (double share : {0.2, 0.5, 0.8}) {
    double x = brush.width * share, xFoot = brush.width * (0.25 + share / 2), h = brush.height;
    brush.fill(props::polygon({{x - 30, 0}, {x + 30, 0}, {xFoot + 330, h}, {xFoot - 330, h}}),
               upright(brush.area(), 0xFFEFC0, 0xFFEFC0, 0.4, 0));
    brush.light({x, 0}, 130, 0xFFF6D8, 0.9);
  }
}

const Feature feature{Kind{"dice_block", &paintBlock}, Kind{"dice_button", &paintButton}, Kind{"dice_bar", &paintBar},
                      Kind{"dice_lights", &paintLights}};

}  // namespace diceArt_cpp
}  // namespace standin
