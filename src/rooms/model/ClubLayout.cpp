/*
 * Builds the URL of a club's layout file and turns the parsed file into plain structs. The
 * constructor reads the sections one after another through small converters, which take a missing
 * number as 0. Where that 0 would pass for a real place, fPoint checks first. Afterwards
 * doorOfEntry picks a door from the finished list.
 */
#include "rooms/model/ClubLayout.h"

#include <algorithm>

#include "base/Text.h"
#include "core/helpers/HelperNumber.h"
#include "platform/formats/Json.h"
#include "services/game_context/URLs.h"

namespace rooms {

namespace clubLayout_cpp {

using platform::Json;

Point pointOf(const Json& json) {
  return {json["x"].number(), json["y"].number()};
}

// Both must be numbers, because pointOf would turn a missing one into 0, which is a valid place.
bool fPoint(const Json& json) {
  return json["x"].kind() == Json::Kind::Number && json["y"].kind() == Json::Kind::Number;
}

Rect rectOf(const Json& json) {
  return {json["x"].number(), json["y"].number(), json["width"].number(), json["height"].number()};
}

ClubLayout::Floor floorOf(const Json& json) {
  ClubLayout::Floor floor{HelperNumber::wrapToInt(json["gridsquare"].number()), {}, {}, {}};
  for (const Json& corner : json["perimeter"].elements())
    floor.perimeter.push_back({corner["x"].number(), corner["y"].number(), 0});
  for (const Json& rect : json["nowalk"].elements()) floor.nowalk.push_back(rectOf(rect));
  for (const Json& rect : json["nostand"].elements()) floor.nostand.push_back(rectOf(rect));
  return floor;
}

// A door without a name gets the default one and fToLobby. A door that the file itself calls
// "default" has the same name, but not the flag.
ClubLayout::Door doorOf(const Json& json) {
  return {rectOf(json), json["name"].text(ClubLayout::stEntryDoorName), json["name"].fNone(),
          json["yOffsetEntry"].number()};
}

}  // namespace clubLayout_cpp

// Each string is also the name of the layout file, so DanceClub reads danceclub.json.
const Kclub Kclub::DanceClub{"danceclub"}, Kclub::LoveHotel{"lovehotel"}, Kclub::PhotoBooth{"photobooth"},
    Kclub::Poolside{"poolside"}, Kclub::ShipwreckLounge{"shipwrecklounge"}, Kclub::VipRoom{"viproom"},
    Kclub::WeddingChapel{"weddingchapel"}, Kclub::ZurOzur{"zurozur"}, Kclub::Lottery{"lottery"},
    Kclub::LiveBetting{"livebetting"};

std::string Kclub::urlLayout() const {
  return text(URLs::urlImage(), "i/qy/modules/places/zv/clubs/", type(), ".json");
}

ClubLayout::ClubLayout(const platform::Json& json) {
  using namespace clubLayout_cpp;
  if (Json section = json["camera"]; !section.fNone()) {
    camera = {{section["x"].number(), section["y"].number(), section["z"].number()},
              {section["focalX"].number(), section["focalY"].number()},
              section["focalLength"].number()};
  }
  if (!json["floor"].fNone()) floor = floorOf(json["floor"]);
  for (const Json& entry : json["animations"].elements()) rgstAnimation.push_back(entry["name"].text(""));
  for (const Json& entry : json["particles"].elements()) rgparticle.push_back({entry["name"].text(""), pointOf(entry)});
  for (const Json& entry : json["masks"].elements())
    rgmask.push_back({entry["name"].text(""), entry["y"].number(), HelperNumber::wrapToInt(entry["height"].number())});
  for (const Json& entry : json["doors"].elements()) rgdoor.push_back(doorOf(entry));
  // The single door counts only if there is no list of doors: even an empty list rules it out. It
  // also needs a numeric x and y, which the doors in the list don't.
  if (json["doors"].fNone() && fPoint(json["door"])) rgdoor.push_back(doorOf(json["door"]));
  for (const Json& entry : json["seats"].elements()) {
    rgseat.push_back({rectOf(entry),
                      {entry["slotX"].number(), entry["slotY"].number(), 0},
                      entry["angle"].number(),
                      entry["name"].text("")});
  }
  if (Json controls = json["debug"]["controls"]; fPoint(controls)) pointDebugControls = pointOf(controls);
}

const ClubLayout::Door* ClubLayout::doorOfEntry(std::string_view stName) const {
  // A lone door is taken whatever its name is, but of two doors "a" and "b" neither serves for
  // "default". The pointer leads into rgdoor, so it lasts only while that list is unchanged.
  auto found = rgdoor.size() == 1 ? rgdoor.begin() : std::ranges::find(rgdoor, stName, &Door::name);
  return found == rgdoor.end() ? nullptr : &*found;
}

}  // namespace rooms
