#pragma once

#include <span>
#include <string>
#include <vector>

#include "standin/rooms/Venue.h"

namespace server {
class Kpartyset;
}

// The description of a hotel floor's suite. Its background, its furniture with their files, the answer that places
// them, and its seats are all made from it. Everything is seen through the same camera as in the clubs.
namespace standin {

class Player;

// A kind of furniture: its look, and what the client is told about it.
struct PieceKind {
  std::string_view name;
  void (*draw)(Easel& easel, const Thing& thing);
  // The heights above the floor between which it extends. Both are 0 if it is flat.
  double cFrom, cTo;
  // How far its picture reaches beyond that body, with its shadow, light or leaves.
  double reach = 100;
  std::string_view type = "furn", location = "flor";
  // An animation on it, in the units of its art, from the middle of its front edge.
  Effect (*effect)() = nullptr;
};

struct Piece {
  // How many units of the room are one unit of a piece's art and description.
  static constexpr double kScale = 3;

  const PieceKind* kind;
  Thing thing;
  // The folder of its files, relative to the images' address.
  std::string path = {};

  // The piece's origin, which is the middle of its underside, as a point of the room's picture; and the size of one
  // unit of its art there.
  Point origin() const { return Lens().at(thing.foot.center().x, thing.foot.center().y, kind->cFrom); }
  double unit() const { return kScale * Lens::scaleAt(thing.foot.center().y); }
  // The box of its art, relative to its origin, in whole units.
  Rect rcArt() const;
  // Draws it into the room's picture, with its shadow.
  void draw(Brush& brush) const;
};

struct Suite {
  enum class Flooring { Carpet, Planks, Tiles };
  struct Decor {
    uint32_t colorWall, colorPanels, colorTrim, colorCurtains;
    Flooring flooring;
    uint32_t colorFloor;
    // The view through the windows, as a name for `drawScene`; and the windows' places on the back wall.
    std::string_view stView;
    uint32_t colorView;
    std::vector<Rect> windows;
    bool fLightsTwinkle = false;
    void (*paintForeground)(Brush& brush) = nullptr;
  };

  Decor decor;
  std::vector<Piece> pieces;
  std::string_view folder = {};
  // The room for its guests: the pieces on the floor, and their seats in the order of their slots.
  Venue venue = {};
};

// All suites, from the lowest floor up.
std::span<const Suite> suites();
const Suite& suiteOf(Player& owner);
constexpr int32_t kCseatInSuite = 10;
// Lets everybody in a suite enter it again, after its floor or theme has changed.
void showAnew(Player& owner);

// What a party theme changes in any suite: it covers seats and rugs anew, and adds decorations.
struct Dressing {
  const server::Kpartyset* kpartyset;
  std::string folder;
  uint32_t colorSeats, colorRug;
  std::vector<Piece> decorations;
};
std::span<const Dressing> dressings();
// The changes for a theme; none without a theme.
const Dressing* dressingOf(int32_t dbvalueKpartyset);
constexpr std::string_view kHoliday = "Winter Lights";

// The suite's own pieces, followed by the decorations.
std::vector<Piece> piecesOf(const Suite& suite, const Dressing* dressing);

// These functions are defined in Walls.cpp, and paint into the room's picture.
void paintWalls(Brush& brush, const Suite& suite);
void paintLeaves(Brush& brush);
void paintRopes(Brush& brush);
// The twinkling lights of the city in the windows, as an effect in the room's picture.
Effect twinkling(const Suite& suite);

}  // namespace standin
