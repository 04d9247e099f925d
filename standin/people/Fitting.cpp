#include "standin/people/Fitting.h"

namespace standin::people {

Point Fitting::project(const avatar::Position& point, double tilt) const {
  avatar::Projection projection(fMale, {}, angle());
  return projection.toScreen(point) - Point{0, tilt * projection.depth(point)};
}

Part& Fitting::put(std::string stName, Marker marker, int layer, Sketch sketch) {
  bool fLong = marker != Marker::Base && marker != Marker::HandLeft && marker != Marker::HandRight;
  return rgpart.emplace_back(
      Part{std::move(stName), marker, layer, std::move(sketch), project(joint(marker)), {}, false, fLong});
}

Part& Fitting::putOnHead(std::string stName, int layer, const Sketch& sketch) {
  return rgpart.emplace_back(Part{std::move(stName), Marker::Head, layer, sketch});
}

}  // namespace standin::people
