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
// The grid's outline on the screen is computed when the grid is made and when squares are set, so the room camera must
// have been placed by then. A grid without a perimeter allows everything.
class RoomGrid {
 public:
  enum State : uint8_t { kNormal, kNoWalk, kNoStand };

  struct Square {
    int32_t col, row;
    friend bool operator==(const Square&, const Square&) = default;
  };

  // Throws if the floor would have too many squares of that size.
  RoomGrid(int32_t gridsize, const std::vector<Position>& rgpositionPerimeter, const std::vector<Rect>& rgrcNoWalk = {},
           const std::vector<Rect>& rgrcNoStand = {});

  // The functions for a point of the camera's screen.
  bool canMoveToPoint(Point screen) const;
  Position getGridPosition(double xScreen, double yScreen) const;

  // Whether somebody may stand there: the position is legal.
  bool canMoveTo(const Position& position) const;
  // Returns the position itself if it is legal, or else a point of the nearest square that can be walked on; of equally
  // near ones, the one nearer to the reference. Null if there is none within seven squares.
  std::optional<Position> getClosestLegalPosition(const Position& position,
                                                  const std::optional<Position>& positionReference = {}) const;
  // Returns the points to walk to in straight lines, without the start. The last one is always the end: if there is no
  // way, it leads straight there. With `fKnownIllegal` neither end is replaced by a legal position.
  std::vector<Position> getShortestPath(const Position& start, const Position& end, bool fKnownIllegal = false) const;

  // Blocks squares after the grid was made, for furniture.
  void setGridSquarePolyState(const RoomGridPoly& polyFloor, State state);

  // Makes a picture of the squares, placed for a club or else for a suite. It owns its texture. Throws when the floor
  // has no size on the screen.
  Ref<glaze::Image> getGridDisplayObject(const Vellum9Offsets& offsets, bool fClub = true) const;

  // Functions for `PathFinder`.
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
  // The rectangle of `ccol` by `crow` squares that begins with this one.
  Rect rectOf(Square square, int32_t ccol = 1, int32_t crow = 1) const;
  RoomGridPoly projected(RoomGridPoly polyFloor) const;
  void projectRuns();

  int32_t m_gridsize, m_gridRows = 0, m_gridCols = 0;
  double m_c = 0;
  Point m_gridOrigin, m_gridMax;
  std::vector<State> m_grid;
  RoomGridPoly m_perimeter;

  // The shapes on the screen. Neighbouring squares of a row that have the same state are one shape.
  RoomGridPoly m_perimeterPoly;
  std::vector<std::pair<State, RoomGridPoly>> m_rgrun;
};

}  // namespace rooms
