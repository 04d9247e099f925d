/*
 * Finds a walk across a room's grid, given as the points to head for, without the start. A
 * straight line is used if no blocked square lies on it. Otherwise search finds a chain of
 * squares, getShortestPath keeps those where the chain turns, and smoothPath drops the turns that
 * can be skipped. No state is kept between calls.
 */
#include "rooms/pathfinder/PathFinder.h"

#include <algorithm>
#include <cmath>
#include <queue>

#include "base/Error.h"

namespace rooms {

namespace pathFinder_cpp {

using Square = RoomGrid::Square;

// The diagonal is 10 times the square root of 2, about 14.14, cut to a whole number.
constexpr int32_t kStraight = 10, kDiagonal = 14;

Position legal(const RoomGrid& grid, const Position& position) {
  std::optional<Position> found = grid.getClosestLegalPosition(position);
  if (!found) throw Error("there is no floor near ", position.toString());
  return *found;
}

bool isDirectPathOpen(const RoomGrid& grid, const Position& start, const Position& end) {
  Square from = grid.getGridSquareForPosition(start), to = grid.getGridSquareForPosition(end);
  bool fAlongAxis = from.col == to.col || from.row == to.row;
  // Off the axes, start and end differ in both column and row, so the slope is neither infinite
  // nor 0 and can be divided by below.
  double size = grid.gridsize(), slope = fAlongAxis ? 0 : (end.b - start.b) / (end.a - start.a);
  double yAtOrigin = start.b - grid.getGridOrigin().y - slope * (start.a - grid.getGridOrigin().x);
  auto fWithin = [size](double value, int32_t index) { return std::floor(std::trunc(value) / size) == index; };

  for (int32_t row = std::min(from.row, to.row); row <= std::max(from.row, to.row); ++row) {
    for (int32_t col = std::min(from.col, to.col); col <= std::max(from.col, to.col); ++col) {
      if (grid.canMoveToGrid({col, row})) continue;
      if (fAlongAxis) return false;
      // The line crosses a blocked square if it meets one of its four sides. With size 10, slope
      // 0.5 and yAtOrigin 2.5, it meets x 10 at y 7.5, which is in row 0, so a blocked square at
      // column 1, row 0 closes the way.
      for (int32_t side : {0, 1}) {
        if (fWithin(slope * (col + side) * size + yAtOrigin, row)) return false;
        if (fWithin(((row + side) * size - yAtOrigin) / slope, col)) return false;
      }
    }
  }
  return true;
}

// Returns the squares from the goal back to the start, or nothing if there is no way.
std::vector<Square> search(const RoomGrid& grid, Square start, Square goal) {
  struct PathNode {
    int32_t gscore = INT32_MAX, iparent = -1;
    bool fClosed = false;
  };
  std::vector<PathNode> rgnode(grid.crow() * grid.ccol());
  auto squareAt = [&](int32_t index) { return Square{index % grid.ccol(), index / grid.ccol()}; };

  // The queue's entries: the estimated cost, and the square's index. Of equal costs, the lowest row and then the lowest
  // column comes first.
  using Open = std::pair<int32_t, int32_t>;
  std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
  rgnode[grid.indexOf(start)].gscore = 0;
  open.emplace(0, grid.indexOf(start));

  while (!open.empty()) {
    int32_t index = open.top().second;
    open.pop();
    // A square is queued again when a cheaper way to it turns up, so its leftover entries are
    // skipped here.
    if (std::exchange(rgnode[index].fClosed, true)) continue;
    Square at = squareAt(index);
    if (at == goal) {
      std::vector<Square> chain;
      for (; index >= 0; index = rgnode[index].iparent) chain.push_back(squareAt(index));
      return chain;
    }
    for (int32_t row = at.row - 1; row <= at.row + 1; ++row) {
      for (int32_t col = at.col - 1; col <= at.col + 1; ++col) {
        bool fDiagonal = row != at.row && col != at.col;
        // Neighbours of an edge square lie off the grid, so canMoveToGrid has to refuse them
        // before indexOf picks a node.
        if (!grid.canMoveToGrid({col, row})) continue;
        // A diagonal step needs both squares beside it open, or the walk would cut the corner of a
        // blocked one.
        if (fDiagonal && !(grid.canMoveToGrid({col, at.row}) && grid.canMoveToGrid({at.col, row}))) continue;
        PathNode& node = rgnode[grid.indexOf({col, row})];
        int32_t gscore = rgnode[index].gscore + (fDiagonal ? kDiagonal : kStraight);
        if (node.fClosed || gscore >= node.gscore) continue;
        node = {gscore, index};
        open.emplace(gscore + kStraight * (std::abs(row - goal.row) + std::abs(col - goal.col)),
                     grid.indexOf({col, row}));
      }
    }
  }
  return {};
}

// If the way from the anchor to path[i] is open, the point before path[i] goes. If not, that point
// stays and becomes the anchor. The last point is never removed.
void smoothPath(const RoomGrid& grid, Position anchor, std::vector<Position>& path) {
  for (std::size_t i = 1; i < path.size();) {
    if (isDirectPathOpen(grid, anchor, path[i])) {
      path.erase(path.begin() + (i - 1));
    } else {
      anchor = path[i++ - 1];
    }
  }
}

}  // namespace pathFinder_cpp

std::vector<Position> PathFinder::getShortestPath(const RoomGrid& grid, Position start, const Position& end,
                                                  bool fKnownIllegal) {
  using namespace pathFinder_cpp;
  if (!fKnownIllegal) start = legal(grid, start);
  std::vector<Position> path{fKnownIllegal ? end : legal(grid, end)};
  // An end that can't be stood on is kept as the last point, while the search below aims at
  // path.front().
  if (!grid.canMoveTo(end)) path.push_back(end);

  Square from = grid.getGridSquareForPosition(start), goal = grid.getGridSquareForPosition(path.front());
  if (!grid.fInGrid(from)) throw Error("the start is off the floor: ", start.toString());
  if (from == goal || !grid.fInGrid(goal) || isDirectPathOpen(grid, start, path.front())) return path;

  std::vector<Square> chain = search(grid, from, goal);
  // With no way round, the path leads straight to the target, and the caller isn't told.
  if (chain.empty()) return path;
  // The chain runs from the goal to the start, so inserting at the front puts the turns in walking
  // order. Columns 2, 3 and 4 of one row are straight, as 2 + 4 = 2 * 3, so the middle one is left
  // out.
  for (std::size_t i = 1; i + 1 < chain.size(); ++i) {
    bool fStraight = chain[i - 1].col + chain[i + 1].col == 2 * chain[i].col &&
                     chain[i - 1].row + chain[i + 1].row == 2 * chain[i].row;
    if (!fStraight) path.insert(path.begin(), grid.getCenterPosition(chain[i]));
  }
  smoothPath(grid, start, path);
  return path;
}

}  // namespace rooms
