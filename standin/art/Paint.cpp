#include "standin/art/Paint.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"

namespace standin {

Picture paint(const Look& look, double scale) {
  for (std::span<const Kind> kinds : {surfaceKinds(), thingKinds(), tileKinds(), sceneKinds(), cardKinds()}) {
    for (const Kind& kind : kinds) {
      if (kind.name != look.kind) continue;
      // The client has no room for a pixel that is only begun, and would cut the edge off.
      auto whole = [scale](double length) { return std::max(1., std::floor(length * scale)) / scale; };
      Brush brush(whole(look.width), whole(look.height), scale);
      kind.paint(brush, look);
      return brush.finish();
    }
  }
  throw base::Error("looks.txt gives ", look.name, " a kind that nobody draws: ", look.kind);
}

}  // namespace standin
