#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Geometry.h"

namespace platform {
class Json;
}

// One description of each club yields its layout file, its background, its masks and its seats, so that feet stand on
// the painted floor and sitters on the painted seats. The floor is measured as the client does: `a` across, `b` into
// the depth, `c` upwards; in points and rectangles of it, x is `a` and y is `b`. People are 600 high.
namespace standin {

using namespace base;

class Brush;
class Easel;

// How a room is seen: from 1000 before its origin and 1400 above its floor, straight ahead.
struct Lens {
  static constexpr double kBack = 1000, kHeight = 1400, kFocalLength = 1800;

  double yHorizon = 400, aCamera = 0;

  // In the picture, which is 2880 by 2160.
  static double scaleAt(double b) { return kFocalLength / (b + kBack); }
  Point at(double a, double b, double c = 0) const {
    return {1440 + (a - aCamera) * scaleAt(b), yHorizon + (kHeight - c) * scaleAt(b)};
  }
  // Which point of the floor is seen there.
  Point floorAt(Point seen) const {
    double scale = (seen.y - yHorizon) / kHeight;
    return {aCamera + (seen.x - 1440) / scale, kFocalLength / scale - kBack};
  }
};

// A piece of furniture. Nobody walks on it.
struct Thing {
  void (*draw)(Easel& easel, const Thing& thing);
  Rect foot;
  uint32_t color = 0;
  // So many sit side by side on its front edge, facing that way.
  int cseat = 0;
  double degFacing = 0;
};

// A picture that moves: copies of it run through the same poses, each at its own time.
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
  Rect rect;  // of the picture, about the point on which it turns
  void (*paint)(Brush& brush);
  double seconds;
  std::vector<Pose> poses;
  std::vector<Copy> copies = {{}};
  bool fLoop = true;
  std::string stArmature = "Effect", stAnimation = "anim";
};

// Its bones call the picture "whole".
platform::Json armatureOf(const Effect& effect);

struct Venue {
  // In the back wall.
  struct Door {
    double a;
    std::string_view stSign, name = {};
  };
  // Whoever stands further back is hidden by the furniture through which this depth runs.
  struct Mask {
    std::string_view name;
    double b;
  };
  // Specks that rise from an area of the picture, or sink if their speed is negative.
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

  // Of the place, of its layout file and of its textures.
  std::string_view url, stType, stFolder;
  // What the client's view leaves free at the top of its picture, and at both sides together.
  double top = 0, sides = 0;
  Lens lens = {};
  // Where people walk: between these depths, within the picture and between the side walls.
  double bNear = 600, bFar = 2000, bWall = 2100, aWall = 1900;

  // All but the furniture and the doors.
  void (*paint)(Easel& easel) = nullptr;
  uint32_t colorDoor = 0;
  std::vector<Door> doors = {};
  std::vector<Thing> things = {};
  std::vector<Rect> nowalk = {};  // beside the furniture
  std::vector<Mask> masks = {};
  std::vector<Effect> effects = {};
  std::vector<Particles> particles = {};
  // They follow the others, and have no place.
  std::vector<std::string_view> namedSeats = {};

  double halfWidthAt(double b) const;
  // The corners of the floor on which people walk.
  std::vector<Point> perimeter() const;
  std::vector<Rect> obstacles() const;
  // Somebody may stand there, with room to spare.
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
// None for any other place.
const Venue* venueAt(std::string_view urlPlace);

// Those that the client plays by itself, by their whole names.
std::vector<Effect> effectsOfAvatars();

// Where the pool's water is, and the lounge's counter.
constexpr Rect kPool{-1250, 1020, 2500, 1040}, kCounter{-550, 780, 800, 90};

}  // namespace standin
