#include "standin/art/Paint.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "standin/art/Motion.h"
#include "standin/art/TextureList.h"

namespace standin {

namespace paint_cpp {

// The tables register themselves before main(), in no certain order.
std::vector<Kind>& rows() {
  static std::vector<Kind> rows;
  return rows;
}

std::span<const Kind> featureKinds() {
  return rows();
}

}  // namespace paint_cpp

void Kind::add() const {
  paint_cpp::rows().push_back(*this);
}

void measureByKind(Look& look) {
  for (const Kind& kind : paint_cpp::featureKinds()) {
    if (kind.measure && kind.name == look.kind) kind.measure(look);
  }
}

bool fFallsBack(std::string_view stTexture) {
  if (!textureList().has(stTexture)) return false;
  Look look = lookOf(stTexture);
  return (look.kind == "icon" || look.kind == "medal") && look.stSymbol.empty() && !rigOf(stTexture);
}

Picture paint(const Look& look, double scale) {
  for (std::span<const Kind> kinds :
       {paint_cpp::featureKinds(), surfaceKinds(), thingKinds(), tileKinds(), sceneKinds(), cardKinds()}) {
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
