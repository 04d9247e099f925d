// Pictures of the social sidebar that aren't of a common kind.

#include "standin/Feature.h"
#include "standin/art/Paint.h"

namespace standin {
namespace socialArt_cpp {

using namespace theme;

// The background of the chat. It is opaque, since a wide chat covers a part of the room. The tabs are on its upper
// edge.
void chatGround(Brush& brush, const Look&) {
  Rect all = brush.area(), tall{0, -30, all.width, all.height + 30};
  brush.box(tall, 26, Paint(darker(kPlum, 0.62)));
  brush.rim(tall, 26, 3, Paint(darker(kBrass, 0.45)));
  brush.box({0, 0, all.width, 4}, 0, Paint(kBrass));
}

// The bubble and its tail are white, since the client tints them.
void chatBubble(Brush& brush, const Look&) {
  brush.box(brush.area(), 24, Paint(0xFFFFFF));
}

void swatch(Brush& brush, const Look&) {
  brush.box(brush.area(), brush.width / 2, Paint(0xFFFFFF));
}

// An arrow that points to an edge, or away from it.
void widener(Brush& brush, const Look& look) {
  double w = brush.width, h = brush.height;
  bool fWiden = look.has("widen");
  auto at = [&](double x, double y) { return Point{(fWiden ? x : 1 - x) * w, y * h}; };
  Path arrow;
  arrow.moveTo(at(0.04, 0.41)).lineTo(at(0.42, 0.41)).lineTo(at(0.42, 0.2)).lineTo(at(0.78, 0.5));
  arrow.lineTo(at(0.42, 0.8)).lineTo(at(0.42, 0.59)).lineTo(at(0.04, 0.59));
  brush.fill(arrow.close(), Paint(kCream));
  brush.box({(fWiden ? 0.84 : 0.04) * w, 0.14 * h, 0.12 * w, 0.72 * h}, 2, Paint(kCream));
}

const Feature feature{
    Kind{"chatground", &chatGround},
    Kind{"chatbubble", &chatBubble},
    Kind{"swatch", &swatch},
    Kind{"widener", &widener},
};

}  // namespace socialArt_cpp
}  // namespace standin
