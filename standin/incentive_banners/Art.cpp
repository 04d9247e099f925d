#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"

namespace standin {
namespace incentiveBannersArt_cpp {

using namespace theme;
using namespace props;

// A poster. Its upper half shows the offer, and the client writes on the lower one.
void poster(Brush& brush, const Look& look) {
  Rect all = brush.area();
  Point center{all.width / 2, all.height * 0.27};
  brush.canvas.clip(Path::roundedRect(all, 44));
  brush.fill(Path(all),
             Paint::radial(center, all.width * 0.6, {{0, lighter(look.color, 0.3)}, {1, darker(look.color, 0.7)}}));
  rays(brush, center, all.width * 0.5, 0xFFF0C4, 0.35);
  leaning(brush, look.stSymbol, center, all.height * 0.4);
  brush.rim(all, 44, 14, metal(all, kBrass));
}

// A cream-coloured receipt, for black letters.
void receipt(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.box(all, 40, upright(all, 0xFFFFFF, kCream));
  brush.rim(all, 40, 9, metal(all, kBrass));
  leaning(brush, look.stSymbol, {all.height * 0.6, all.height / 2}, all.height * 0.72);
}

const Feature feature{Kind{"offerposter", &poster}, Kind{"offerreceipt", &receipt}};

}  // namespace incentiveBannersArt_cpp
}  // namespace standin
