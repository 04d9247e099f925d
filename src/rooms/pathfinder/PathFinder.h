#pragma once

#include "rooms/pathfinder/RoomGrid.h"

namespace rooms {

// Finds a way over a grid's squares with the A* algorithm. Each square has eight neighbours, and no way passes the
// corner of a blocked square. Of the way only those turns are kept that no straight line can skip. All clients find the
// same way. Rooms call `RoomGrid::getShortestPath`.
struct PathFinder {
  // Throws when one of the ends is too far from the floor.
  static std::vector<Position> getShortestPath(const RoomGrid& grid, Position start, const Position& end,
                                               bool fKnownIllegal = false);
};

}  // namespace rooms
