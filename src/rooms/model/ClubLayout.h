#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Geometry.h"
#include "core/data_structures/Kenum.h"
#include "display/display3d/Position.h"

namespace platform {
class Json;
}

namespace rooms {

// The rooms that have a layout file.
class Kclub : public Kenum<Kclub, std::string_view> {
 public:
  static const Kclub DanceClub, LoveHotel, PhotoBooth, Poolside, ShipwreckLounge, VipRoom, WeddingChapel, ZurOzur,
      Lottery, LiveBetting;

  std::string_view type() const { return valueBase(); }
  std::string urlLayout() const;

 private:
  explicit Kclub(std::string_view type) : Kenum(type) {}
};

// The layout file of a club, with what its picture can't say. The file and its units are described in docs/formats.md.
// A field that is missing, or of the wrong type, is left out here or is 0.
struct ClubLayout {
  static constexpr std::string_view stEntryDoorName = "default";

  struct Camera {
    Position position;
    Point focalPoint;
    double focalLength;
  };
  struct Floor {
    int32_t gridsquare;
    std::vector<Position> perimeter;
    std::vector<Rect> nowalk, nostand;
  };
  struct Particle {
    std::string name;
    Point at;
  };
  struct Mask {
    std::string name;
    double y;
    int32_t height;  // 0: no limit
  };
  struct Door {
    Rect region;
    std::string name;
    bool fToLobby;  // set for a door to which the file gives no name
    double yOffsetEntry;
  };
  struct Seat {
    Rect region;
    Position position;
    double degAngle;
    std::string name;
  };

  explicit ClubLayout(const platform::Json& json);

  // The door by which people enter: the only one, or else the first of that name. Null if there is none.
  const Door* doorOfEntry(std::string_view stName) const;

  std::optional<Camera> camera;
  std::optional<Floor> floor;
  std::vector<std::string> rgstAnimation;
  std::vector<Particle> rgparticle;
  std::vector<Mask> rgmask;
  std::vector<Door> rgdoor;
  std::vector<Seat> rgseat;
  std::optional<Point> pointDebugControls;
};

}  // namespace rooms
