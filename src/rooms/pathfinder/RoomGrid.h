#pragma once

#include <cstdint>
#include <optional>

#include "base/Ref.h"
#include "display/display3d/Position.h"
#include "rooms/pathfinder/RoomGridPoly.h"

namespace glaze {
class Image;
}

namespace rooms {

struct Vellum9Offsets;

// Where avatars may walk and stand: the floor of a room, cut into squares. Columns follow `a` and rows `b`; in
// rectangles and points of the floor, x is `a` and y is `b`.
//
// What is on the screen is projected by the room camera when the grid is made and when squares are set, so the camera
// must be in its place by then. A grid without a perimeter allows everything.
class RoomGrid {
 public:
  enum State : uint8_t { kNormal, kNoWalk, kNoStand };

  struct Square {
    int32_t col, row;
    friend bool operator==(const Square&, const Square&) = default;
  };

  // Throws for a size of square that can't serve this floor.
  RoomGrid(int32_t gridsize, const std::vector<Position>& rgpositionPerimeter, const std::vector<Rect>& rgrcNoWalk = {},
           const std::vector<Rect>& rgrcNoStand = {});

  // On the camera's screen.
  bool canMoveToPoint(Point screen) const;
  Position getGridPosition(double xScreen, double yScreen) const;

  // One may stand there: the position is legal.
  bool canMoveTo(const Position& position) const;
  // The position itself, or a point of the nearest square that can be walked; of equally near ones, that nearer to the
  // reference. None if there is none within seven squares.
  std::optional<Position> getClosestLegalPosition(const Position& position,
                                                  const std::optional<Position>& positionReference = {}) const;
  // The points to walk to in straight lines, without the start. It always ends with the end: where there is no way, it
  // leads straight there. With `fKnownIllegal` neither end is replaced by a legal position.
  std::vector<Position> getShortestPath(const Position& start, const Position& end, bool fKnownIllegal = false) const;

  // For furniture that comes later.
  void setGridSquarePolyState(const RoomGridPoly& polyFloor, State state);

  // A picture of the squares, placed for a club or else for a suite. It owns its texture. Throws when it has no size.
  Ref<glaze::Image> getGridDisplayObject(const Vellum9Offsets& offsets, bool fClub = true) const;

  // For the path finder.
  bool fInGrid(Square square) const;
  bool canMoveToGrid(Square square) const { return fInGrid(square) && m_grid[indexOf(square)] != kNoWalk; }
  Square getGridSquareForPosition(const Position& position) const;
  Position getCenterPosition(Square square) const;
  int32_t indexOf(Square square) const { return square.row * m_gridCols + square.col; }
  int32_t ccol() const { return m_gridCols; }
  int32_t crow() const { return m_gridRows; }
  int32_t gridsize() const { return m_gridsize; }
  Point getGridOrigin() const { return m_gridOrigin; }

 private:
  // Of so many squares, from this one on.
  Rect rectOf(Square square, int32_t ccol = 1, int32_t crow = 1) const;
  RoomGridPoly projected(RoomGridPoly polyFloor) const;
  void projectRuns();

  int32_t m_gridsize, m_gridRows = 0, m_gridCols = 0;
  double m_c = 0;
  Point m_gridOrigin, m_gridMax;
  std::vector<State> m_grid;
  RoomGridPoly m_perimeter;

  // On the screen. Squares of one state that follow each other in a row are one shape.
  RoomGridPoly m_perimeterPoly;
  std::vector<std::pair<State, RoomGridPoly>> m_rgrun;
};

}  // namespace rooms
