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

// What a club's picture can't say. The file and its units are told in docs/formats.md; whatever is missing there, or of
// another kind, is left out here or is 0.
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
    bool fToLobby;  // the file gives it no name
    double yOffsetEntry;
  };
  struct Seat {
    Rect region;
    Position position;
    double degAngle;
    std::string name;
  };

  explicit ClubLayout(const platform::Json& json);

  // The only door, or else the first of that name. None when there is no such door.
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
