#include <numbers>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

namespace standin {
namespace chipArt_cpp {

using namespace theme;

// A chip seen from above. The client writes on its inlay.
void chip(Brush& brush, const Look& look) {
  double radius = brush.width * 0.47;
  Point middle{brush.width / 2, radius + 1};
  auto circle = [&](double share, double dy = 0) {
    return Path::ellipse(props::around(middle + Point{0, dy}, radius * share, radius * share));
  };
  brush.fill(circle(1, brush.height * 0.045), darker(look.color, 0.6));
  brush.fill(circle(1), upright(brush.area(), lighter(look.color, 0.12), darker(look.color, 0.1)));
  for (int i = 0; i < 8; ++i) {
    double rad = i * std::numbers::pi / 4;
    brush.fill(
        Path().arc(middle, radius, rad - 0.13, rad + 0.13).arc(middle, radius * 0.8, rad + 0.13, rad - 0.13).close(),
        kCream);
  }
  brush.fill(circle(0.7), lighter(look.color, 0.82));
  brush.canvas.stroke(circle(0.7), radius * 0.04, darker(look.color, 0.35));
}

const Feature feature{Kind{"inlaid_chip", &chip}};

}  // namespace chipArt_cpp
}  // namespace standin
