#include "standin/Feature.h"
#include "standin/art/Paint.h"

// The pictures of the client's name plates, countdowns and sliders.
namespace standin {
namespace kitArt_cpp {

using namespace theme;

void dot(Brush& brush, const Look&) {
  brush.fill(Path::ellipse(brush.area().grown(-1, -1)), Paint(0xFFFFFF));
}

void plate(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-2, -2);
  brush.box(all, 30, upright(all, darker(kPlum, 0.25), kNight, 0.94, 0.94));
  brush.rim(all, 30, look.has("mine") ? 7 : 4, metal(all, look.has("mine") ? kBrass : kGrey));
}

void groove(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-1, -1);
  bool fFilled = look.has("fill");
  brush.box(all, all.height / 2, fFilled ? metal(all, kBrass) : upright(all, kNight, kPlum));
  brush.rim(all, all.height / 2, 3, Paint(fFilled ? darker(kBrass, 0.5) : kStay));
}

void knob(Brush& brush, const Look& look) {
  uint32_t color = look.lit(look.fColor ? look.color : kBrass);
  Rect disc = brush.area().grown(-12, -12);
  brush.shadow(disc, disc.width / 2, 10, 0.6);
  brush.fill(Path::ellipse(disc), metal(disc, kBrass));
  Rect cap = disc.grown(-14, -14);
  brush.fill(Path::ellipse(cap), upright(cap, lighter(color, 0.25), lighter(color, 0.8)));
}

const Feature feature{Kind{"table_dot", &dot}, Kind{"table_plate", &plate}, Kind{"table_groove", &groove},
                      Kind{"table_knob", &knob}};

}  // namespace kitArt_cpp
}  // namespace standin
