#pragma once

#include <span>
#include <string>
#include <vector>

#include "standin/rooms/Venue.h"

namespace server {
class Kpartyset;
}

// One description of each hotel floor yields its background, its pieces with their files, the answer that places them,
// and its seats. All are seen through the clubs' lens.
namespace standin {

class Player;

// What a kind of furniture looks like, and what the client is told about it.
struct PieceKind {
  std::string_view name;
  void (*draw)(Easel& easel, const Thing& thing);
  // From where to where it reaches above the floor. Flat if both are 0.
  double cFrom, cTo;
  // How far its picture juts out beyond that body: its shadow, its light, its leaves.
  double reach = 100;
  std::string_view type = "furn", location = "flor";
  // What moves on it; in units of its art, from the middle of its front edge.
  Effect (*effect)() = nullptr;
};

struct Piece {
  // One unit of a piece's art and description is so many of the room.
  static constexpr double kScale = 3;

  const PieceKind* kind;
  Thing thing;
  // Of its files, below the images' address.
  std::string path = {};

  // Its origin is the middle of its underside. This is where that is in the room's picture, and how large a unit of its
  // art is there.
  Point origin() const { return Lens().at(thing.foot.center().x, thing.foot.center().y, kind->cFrom); }
  double unit() const { return kScale * Lens::scaleAt(thing.foot.center().y); }
  // Of its art, from its origin, in whole units.
  Rect rcArt() const;
  // Into the room's picture, with its shadow.
  void draw(Brush& brush) const;
};

struct Suite {
  enum class Flooring { Carpet, Planks, Tiles };
  struct Decor {
    uint32_t colorWall, colorPanels, colorTrim, colorCurtains;
    Flooring flooring;
    uint32_t colorFloor;
    // What is seen through the windows, as `drawScene` has it; and where those are on the back wall.
    std::string_view stView;
    uint32_t colorView;
    std::vector<Rect> windows;
    bool fLightsTwinkle = false;
    void (*paintForeground)(Brush& brush) = nullptr;
  };

  Decor decor;
  std::vector<Piece> pieces;
  std::string_view folder = {};
  // For its guests: the pieces that stand on the floor, and their seats in the order of their slots.
  Venue venue = {};
};

// From the lowest floor up.
std::span<const Suite> suites();
const Suite& suiteOf(Player& owner);
constexpr int32_t kCseatInSuite = 10;
// Whoever is in it comes in anew, since its floor or theme is another now.
void showAnew(Player& owner);

// What a party theme does to any suite: it covers seats and rugs anew, and adds its decorations.
struct Dressing {
  const server::Kpartyset* kpartyset;
  std::string folder;
  uint32_t colorSeats, colorRug;
  std::vector<Piece> decorations;
};
std::span<const Dressing> dressings();
// None for no theme.
const Dressing* dressingOf(int32_t dbvalueKpartyset);
constexpr std::string_view kHoliday = "Winter Lights";

// The suite's own, and then the decorations.
std::vector<Piece> piecesOf(const Suite& suite, const Dressing* dressing);

// Walls.cpp. All paint into the room's picture.
void paintWalls(Brush& brush, const Suite& suite);
void paintLeaves(Brush& brush);
void paintRopes(Brush& brush);
// The city's lights in the windows, in the room's picture.
Effect twinkling(const Suite& suite);

}  // namespace standin
