#include "standin/art/Paint.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/Error.h"
#include "standin/art/Motion.h"
#include "standin/art/TextureList.h"

namespace standin {

namespace paint_cpp {

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::map<std::string_view, Kind>& kinds() {
  static std::map<std::string_view, Kind> kinds;
  return kinds;
}

}  // namespace paint_cpp

void Kind::add() const {
  if (!paint_cpp::kinds().emplace(name, *this).second) throw Error("There are two painters of the kind ", name);
}

void measureByKind(Look& look) {
  auto kind = paint_cpp::kinds().find(look.kind);
  if (kind != paint_cpp::kinds().end() && kind->second.measure) kind->second.measure(look);
}

bool fFallsBack(std::string_view stTexture) {
  if (!textureList().has(stTexture)) return false;
  Look look = lookOf(stTexture);
  return (look.kind == "icon" || look.kind == "medal") && look.stSymbol.empty() && !rigOf(stTexture);
}

Picture paint(const Look& look, double scale) {
  auto kind = paint_cpp::kinds().find(look.kind);
  if (kind == paint_cpp::kinds().end())
    throw Error("looks.txt gives ", look.name, " a kind that nobody draws: ", look.kind);
  // Sizes are rounded down to whole pixels, since the client would cut off the edge of a picture that needs a part of
  // one.
  auto whole = [scale](double length) { return std::max(1., std::floor(length * scale)) / scale; };
  Brush brush(whole(look.width), whole(look.height), scale);
  kind->second.paint(brush, look);
  return brush.finish();
}

}  // namespace standin
