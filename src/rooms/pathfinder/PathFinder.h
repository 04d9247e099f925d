#pragma once

#include "rooms/pathfinder/RoomGrid.h"

namespace rooms {

// Finds the way over a grid's squares, eight neighbours to each and never past the corner of one that can't be walked.
// It keeps only the turns of that way, and of these only those that no straight line can skip. All clients find the
// same way. Rooms ask `RoomGrid::getShortestPath`.
struct PathFinder {
  // Throws when one of the ends is too far off the floor.
  static std::vector<Position> getShortestPath(const RoomGrid& grid, Position start, const Position& end,
                                               bool fKnownIllegal = false);
};

}  // namespace rooms
