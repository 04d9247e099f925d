// The pictures of the classroom.
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace universityArt_cpp {

using namespace theme;

// The slate lies 44 inside the wooden frame. Its rim is painted after the smears, and the chalk
// and the wine-red block last.
void chalkboard(Brush& brush, const Look&) {
  Rect frame = brush.area(), slate = frame.grown(-44, -44);
  brush.box(frame, 26, upright(frame, lighter(kBrown, 0.25), darker(kBrown, 0.15)));
  brush.box(slate, 8, upright(slate, 0x24493A, 0x173328));
  // The remainder moves each smear a step down and starts again at the top after four: y is 130,
  // 340, 550, 760, 130, 340.
  for (int i = 0; i < 6; ++i) {
    props::glow(brush, Rect{120 + i * 310., 130 + i * 5 % 4 * 210., 520, 260}, kCream, 0.05);
  }
  brush.rim(slate, 8, 6, Paint(kNight, 0.6));
  // Both things end 2 above the slate's lower edge, as -26 + 24 and -50 + 48 show.
  brush.box({slate.right() - 420, slate.bottom() - 26, 130, 24}, 10, Paint(kCream));
  brush.box({slate.right() - 250, slate.bottom() - 50, 170, 48}, 8, Paint(kWine));
}

// The picture of a lesson, with the play sign between two symbols.
void lesson(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.box(all, 22, upright(all, look.color, darker(look.color, 0.6)));
  props::rays(brush, {all.width / 2, 140}, 420, kCream, 0.25);
  // The symbols mirror each other, in place and in tilt.
  props::leaning(brush, look.stSymbol, {140, 145}, 200, -0.15);
  props::leaning(brush, look.stSymbol, {all.width - 140, 145}, 200, 0.15);
}

const Feature feature{Kind{"chalkboard", &chalkboard}, Kind{"lesson", &lesson}};

}  // namespace universityArt_cpp
}  // namespace standin
