#include "standin/art/Paint.h"

#include "base/Error.h"

namespace standin {

Picture paint(const Look& look, double scale) {
  for (std::span<const Kind> kinds : {surfaceKinds(), thingKinds(), tileKinds(), sceneKinds(), cardKinds()}) {
    for (const Kind& kind : kinds) {
      if (kind.name != look.kind) continue;
      Brush brush(look.width, look.height, scale);
      kind.paint(brush, look);
      return brush.finish();
    }
  }
  throw base::Error("looks.txt gives ", look.name, " a kind that nobody draws: ", look.kind);
}

}  // namespace standin
