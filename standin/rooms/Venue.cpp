/*
 * Turns the description of a club into what the client has to know: where people can walk, where
 * they sit, and a layout file in JSON. The outline of the floor, the obstacles and the seats are
 * computed anew from the description at each call, and `layoutFile` gathers them. Floor and slots
 * stay in units of the floor, while doors and seats also get regions of the picture, for which
 * they pass through the lens. The list of clubs is built once and shared by all who look one up.
 */
#include "standin/rooms/Venue.h"

#include <algorithm>
#include <cmath>

#include "platform/formats/Json.h"

namespace standin {

namespace venue_cpp {

using platform::Json;

// The grid's square is also the step for finding the bend of the outline and part of the space to
// spare. Regions of seats are 10 narrower than their distance, so neighbors don't touch.
constexpr double kSquare = 50, kWidthSeat = 230;

Json jsonOf(const Rect& rect) {
  return Json::object({{"x", rect.x}, {"y", rect.y}, {"width", rect.width}, {"height", rect.height}});
}

// The region of a vertical rectangle that stands on the floor, for the layout file. Lengths are those of doors and
// seats.
Json regionOf(const Venue& venue, Point foot, double width, double height) {
  // 11 / 32 is 990 / 2880: the picture becomes 990 wide, measured from its middle. A door at depth
  // 1100 has a scale of 1800 / 2100, so its width of 400 becomes 343 in the picture and 118 here.
  constexpr double kUnit = 11. / 32;
  Point from = venue.lens.at(foot.x - width / 2, foot.y, height), to = venue.lens.at(foot.x + width / 2, foot.y);
  return jsonOf(
      {(from.x - 1440) * kUnit, (from.y - venue.top) * kUnit, (to.x - from.x) * kUnit, (to.y - from.y) * kUnit});
}

Json floorOf(const Venue& venue) {
  Json perimeter = Json::list(), nowalk = Json::list();
  for (Point corner : venue.perimeter()) perimeter.add(Json::object({{"x", corner.x}, {"y", corner.y}}));
  for (const Rect& rect : venue.obstacles()) nowalk.add(jsonOf(rect));
  return Json::object(
      {{"gridsquare", kSquare}, {"perimeter", perimeter}, {"nowalk", nowalk}, {"nostand", Json::list()}});
}

}  // namespace venue_cpp

double Venue::halfWidthAt(double b) const {
  // People stay 100 units of the picture away from its side, and 100 units of the floor away from
  // the side wall. In the shipwreck lounge, the picture sets the limit of 967 at depth 300, and
  // the wall that of 1400 at depth 1050.
  return std::min(std::floor(1340 / Lens::scaleAt(b)), aWall - 100);
}

// The corners of the floor. Its side follows the edge of the picture until that meets the side wall.
std::vector<Point> Venue::perimeter() const {
  double bBend = bNear;
  while (bBend < bFar && halfWidthAt(bBend) < halfWidthAt(bFar)) bBend += venue_cpp::kSquare;
  std::vector<Point> corners;
  // The corners go once around the floor, starting at the near left. In the shipwreck lounge, the
  // bend is at 900, the first step at which the half width reaches 1400.
  for (auto [side, b] : {Point{-1, bNear}, {1, bNear}, {1, bBend}, {1, bFar}, {-1, bFar}, {-1, bBend}})
    corners.push_back({lens.aCamera + side * halfWidthAt(b), b});
  return corners;
}

std::vector<Rect> Venue::obstacles() const {
  std::vector<Rect> rects = nowalk;
  for (const Thing& thing : things) rects.push_back(thing.foot == kCounter ? thing.foot : thing.foot.grown(40, 20));
  return rects;
}

bool Venue::fFree(Point at) const {
  constexpr double kSpare = venue_cpp::kSquare + 10;
  return at.y > bNear + kSpare && at.y < bFar - kSpare &&
         std::abs(at.x - lens.aCamera) < halfWidthAt(at.y) - 2 * kSpare &&
         std::ranges::none_of(obstacles(), [&](const Rect& rect) { return rect.grown(kSpare, kSpare).contains(at); });
}

std::vector<Venue::Seat> Venue::seats() const {
  std::vector<Seat> all;
  for (const Thing& thing : things) {
    // Round furniture is drawn flatter than its area on the floor, so its front edge is further back.
    double b = thing.foot.y + (thing.foot.width == thing.foot.height ? 25 : 0);
    // The seats are spread evenly around the middle: two of them lie at -115 and 115, a single one
    // at 0.
    for (int i = 0; i < thing.cseat; ++i)
      all.push_back(
          {{thing.foot.center().x + (i - (thing.cseat - 1) / 2.) * venue_cpp::kWidthSeat, b}, thing.degFacing});
  }
  return all;
}

std::string Venue::layoutFile() const {
  using namespace venue_cpp;
  // Units of the picture for each unit of the client. Without cut sides it is 2880 / 990 = 2.91,
  // which makes the focal length 1800 / 2.91 = 618.75.
  double scaleFloor = (2880 - sides) / 990;
  Json json = Json::object({{"camera", Json::object({{"x", lens.aCamera},
                                                     {"y", -Lens::kBack},
                                                     {"z", Lens::kHeight},
                                                     {"focalX", 0},
                                                     {"focalY", (lens.yHorizon - top) / scaleFloor},
                                                     {"focalLength", Lens::kFocalLength / scaleFloor}})},
                            {"floor", floorOf(*this)}});
  auto add = [&json](std::string_view stList, Json entry) {
    Json list = json[stList];
    list.add(std::move(entry));
    json.set(stList, list);
  };

  for (const Effect& effect : effects) add("animations", Json::object({{"name", effect.name}}));
  for (const Particles& each : particles)
    add("particles", Json::object({{"name", each.name}, {"x", each.area.center().x}, {"y", each.area.center().y}}));
  for (const Mask& mask : masks) add("masks", Json::object({{"name", mask.name}, {"y", lens.at(0, mask.b).y}}));
  for (const Door& door : doors) {
    Json entry = regionOf(*this, {door.a, bWall}, kWidthDoor, kHeightDoor);
    // How far below the wall's foot people enter, in units of the picture. In the shipwreck lounge
    // this is 1260 - 1200 = 60.
    entry.set("yOffsetEntry", lens.at(0, bFar - kSquare).y - lens.at(0, bWall).y);
    if (!door.name.empty()) entry.set("name", door.name);
    add("doors", entry);
  }
  for (const Seat& seat : seats()) {
    Json entry = regionOf(*this, seat.at, kWidthSeat - 10, 360);
    entry.set("slotX", seat.at.x);
    entry.set("slotY", seat.at.y);
    entry.set("angle", seat.degFacing);
    add("seats", entry);
  }
  for (std::string_view name : namedSeats) add("seats", Json::object({{"name", name}, {"slotX", 0}, {"slotY", 0}}));
  return json.write(2);
}

std::span<const Venue> venues() {
  // The array is built at the first call and lives until the program ends, so pointers to clubs
  // stay valid.
  static const Venue all[] = {danceClub(),     photoBooth(),    poolside(),   shipwreckLounge(), vipRoom(),
                              weddingChapel(), lotteryStudio(), sportsBook(), sportsBar()};
  return all;
}

const Venue* venueAt(std::string_view urlPlace) {
  auto found = std::ranges::find(venues(), urlPlace, &Venue::url);
  return urlPlace.empty() || found == venues().end() ? nullptr : &*found;
}

}  // namespace standin
