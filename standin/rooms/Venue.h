#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Geometry.h"

namespace platform {
class Json;
}

// The description of a club. Its layout file, background, masks and seats are all made from it, so people stand on the
// painted floor and sit on the painted seats. Places are measured as the client does: `a` to the side, `b` into the
// depth, `c` upwards. In points and rectangles on the floor, x is `a` and y is `b`. People are 600 units high.
namespace standin {

using namespace base;

class Brush;
class Easel;

// The camera. It is 1000 units in front of the room's origin and 1400 above its floor, and looks straight ahead.
struct Lens {
  static constexpr double kBack = 1000, kHeight = 1400, kFocalLength = 1800;

  double yHorizon = 400, aCamera = 0;

  // The scale at a depth, in the picture of 2880 by 2160.
  static double scaleAt(double b) { return kFocalLength / (b + kBack); }
  Point at(double a, double b, double c = 0) const {
    return {1440 + (a - aCamera) * scaleAt(b), yHorizon + (kHeight - c) * scaleAt(b)};
  }
  // The point of the floor that is seen at a point of the picture.
  Point floorAt(Point seen) const {
    double scale = (seen.y - yHorizon) / kHeight;
    return {aCamera + (seen.x - 1440) / scale, kFocalLength / scale - kBack};
  }
};

// A piece of furniture, on which nobody can walk.
struct Thing {
  void (*draw)(Easel& easel, const Thing& thing);
  Rect foot;
  uint32_t color = 0;
  // How many people can sit on its front edge, side by side, and in which direction they look.
  int cseat = 0;
  double degFacing = 0;
};

// A picture that moves. Several copies of it go through the same poses, each starting at another time.
struct Effect {
  struct Pose {
    double alpha = 1, scaleX = 1, scaleY = scaleX, turn = 0, x = 0, y = 0;
  };
  struct Copy {
    Point at;
    double scale = 1;
    uint32_t color = 0xFFFFFF;
    double phase = 0, turn = 0;
  };

  std::string name;
  Rect rect;  // the picture's box, relative to the point around which it turns
  void (*paint)(Brush& brush);
  double seconds;
  std::vector<Pose> poses;
  std::vector<Copy> copies = {{}};
  bool fLoop = true;
  std::string stArmature = "Effect", stAnimation = "anim";
};

// Describes an effect as an armature, whose bones call the picture "whole".
platform::Json armatureOf(const Effect& effect);

struct Venue {
  // A door in the back wall.
  struct Door {
    double a;
    std::string_view stSign, name = {};
  };
  // A part of the picture that hides everybody who is further back than this depth.
  struct Mask {
    std::string_view name;
    double b;
  };
  // Particles that rise from an area of the picture, or sink if their speed is negative.
  struct Particles {
    std::string_view name;
    Rect area;
    uint32_t color;
    double speed, size;
  };
  struct Seat {
    Point at;
    double degFacing;
  };
  static constexpr double kWidthDoor = 400, kHeightDoor = 760;

  // The place's url, the name of its layout file, and the folder of its textures.
  std::string_view url, stType, stFolder;
  // How much of the picture the client's view cuts off: at the top, and at both sides together.
  double top = 0, sides = 0;
  Lens lens = {};
  // Where people can walk: between the depths `bNear` and `bFar`, inside the picture, and between the side walls.
  double bNear = 600, bFar = 2000, bWall = 2100, aWall = 1900;

  // Paints everything but the furniture and the doors.
  void (*paint)(Easel& easel) = nullptr;
  uint32_t colorDoor = 0;
  std::vector<Door> doors = {};
  std::vector<Thing> things = {};
  std::vector<Rect> nowalk = {};  // in addition to the furniture
  // Parts of the picture that the client's buttons cover. Guests stand elsewhere.
  std::vector<Rect> covered = {};
  std::vector<Mask> masks = {};
  std::vector<Effect> effects = {};
  std::vector<Particles> particles = {};
  // Seats that are known by name. They follow the others, and have no place on the floor.
  std::vector<std::string_view> namedSeats = {};

  double halfWidthAt(double b) const;
  // The corners of the area in which people can walk.
  std::vector<Point> perimeter() const;
  std::vector<Rect> obstacles() const;
  // True if somebody can stand at the point, with some space to spare.
  bool fFree(Point at) const;
  std::vector<Seat> seats() const;
  std::string layoutFile() const;
};

Venue danceClub();
Venue lotteryStudio();
Venue photoBooth();
Venue poolside();
Venue shipwreckLounge();
Venue sportsBar();
Venue sportsBook();
Venue vipRoom();
Venue weddingChapel();

std::span<const Venue> venues();
// Finds the club with this url; none for any other place.
const Venue* venueAt(std::string_view urlPlace);

// Effects that the client plays with avatars, by their full names.
std::vector<Effect> effectsOfAvatars();

// The area of the pool's water, and that of the lounge's counter.
constexpr Rect kPool{-1250, 1020, 2500, 1040}, kCounter{-550, 780, 800, 90};

}  // namespace standin
