/*
 * Tests the grid, the ways across it and its polygons on small floors whose results can be worked
 * out by hand. `floorWith` places the shared camera and builds the floor; `stOf` turns a way into
 * text, so that a failure shows all its points. The tables of cases carry a reason or the expected
 * way with each entry.
 */
#include "rooms/pathfinder/RoomGrid.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"
#include "display/display3d/Camera3D.h"
#include "testing/Log.h"

namespace rooms {

namespace roomGridTest_cpp {

using Path = std::vector<Position>;

// A floor of ten by ten squares of 100, and a strip of 50 beyond the last column.
RoomGrid floorWith(const std::vector<Rect>& nowalk, const std::vector<Rect>& nostand = {}) {
  // The camera is placed before the grid is made, because the constructor projects the floor
  // through it.
  Camera3D::getCam()->setPosition({0, -1000, 1400});
  Camera3D::getCam()->setFocalPoint({0, 100});
  Camera3D::getCam()->setFocalLength(1000);
  return RoomGrid(100, {{0, 0}, {1050, 0}, {1050, 1000}, {0, 1000}}, nowalk, nostand);
}

std::string stOf(const Path& path) {
  std::string st;
  for (const Position& position : path) st += text("(", position.a, " ", position.b, ")");
  return st;
}

TEST(RoomGrid, tellsWhereOneMayStandOnTheFloorAndOnTheScreen) {
  // Both zones cover the square in column 4 and row 2, which shows which state wins.
  RoomGrid grid = floorWith({{200, 200, 300, 100}}, {{400, 200, 100, 200}});
  // The furniture ends at 830, so it covers the probe at 825 in column 8 but none in column 9,
  // where they begin at 925.
  grid.setGridSquarePolyState(RoomGridPoly::fromRect({700, 700, 130, 90}), RoomGrid::kNoWalk);
  grid.setGridSquarePolyState(RoomGridPoly::fromRect({102, 802, 10, 10}), RoomGrid::kNoWalk);
  struct {
    Position position;
    bool fStand, fWalk;
    const char* stWhy;
  } cases[] = {
      {{50, 50}, true, true, "free"},
      {{250, 250}, false, false, "no-walk"},
      {{150, 250}, true, true, "the zone only touches it"},
      {{450, 250}, false, true, "no-stand wins"},
      {{850, 750}, false, false, "under furniture"},
      {{950, 750}, true, true, "beside it"},
      {{150, 850}, true, true, "what is tiny covers no square"},
      {{-50, 500}, false, false, "outside"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(grid.canMoveTo(each.position), each.fStand) << each.stWhy;
    // The same position is asked for once on the floor and once through its projection, so that
    // `m_grid` and the screen polygons are checked against each other.
    EXPECT_EQ(grid.canMoveToPoint(Camera3D::getCam()->getScreenCoords(each.position)), each.fStand) << each.stWhy;
    EXPECT_EQ(grid.canMoveToGrid(grid.getGridSquareForPosition(each.position)), each.fWalk) << each.stWhy;
  }
  // 1020 is inside the perimeter, which ends at 1050, but falls into column 10, and the columns
  // end at 9.
  EXPECT_FALSE(grid.canMoveTo({1020, 500})) << "the strip belongs to no square";
}

TEST(RoomGrid, findsTheNearestLegalPosition) {
  RoomGrid grid = floorWith({{200, 200, 100, 100}});
  EXPECT_EQ(grid.getClosestLegalPosition({31, 47}), (Position{31, 47}));
  EXPECT_EQ(grid.getClosestLegalPosition({250, 250}), (Position{250, 150})) << "the lower row wins";
  // With the reference in column 9, the square to the right costs 1 + 6 = 7 and the one above
  // costs 1 + 8 = 9.
  EXPECT_EQ(grid.getClosestLegalPosition({250, 250}, Position{950, 250}), (Position{350, 250}));
  // -650 lies in column -7, from which column 0 is just within reach; -750 lies in column -8.
  EXPECT_EQ(grid.getClosestLegalPosition({-650, 550}), (Position{50, 550}));
  EXPECT_EQ(grid.getClosestLegalPosition({-750, 550}), std::nullopt);

  RoomGrid triangle(100, {{0, 0}, {400, 0}, {0, 400}});
  // The square's centre (250, 150) lies on the slanted edge and doesn't count as inside. The first
  // point a quarter of a square away, (225, 125), does.
  EXPECT_EQ(triangle.getClosestLegalPosition({290, 190}), (Position{225, 125})) << "its square's centre is outside";
}

TEST(RoomGrid, leadsRoundWhatIsInTheWay) {
  // The wall fills column 4 down to row 6, so the way round it leads through row 7, whose centres
  // have b 750.
  const Rect wall{400, 0, 100, 700};
  struct {
    std::vector<Rect> nowalk;
    Position from, to;
    const char* stPath;
  } cases[] = {
      {{}, {50, 50}, {930, 720}, "(930 720)"},
      {{wall}, {150, 150}, {750, 150}, "(350 750)(550 750)(750 150)"},
      {{wall}, {150, 150}, {440, 150}, "(350 150)(440 150)"},        // the end is a seat on the furniture
      {{wall}, {440, 150}, {50, 150}, "(50 150)"},                   // the start is that seat
      {{{400, 0, 100, 1000}}, {150, 150}, {750, 150}, "(750 150)"},  // there is no way, so it leads straight
      // the way doesn't cut the wall's corner
      {{{100, 0, 100, 100}}, {50, 50}, {250, 50}, "(50 150)(250 150)(250 50)"},
  };
  for (const auto& each : cases)
    EXPECT_EQ(stOf(floorWith(each.nowalk).getShortestPath(each.from, each.to)), each.stPath);
  // A zone where nobody may stand can still be crossed, so the way stays straight.
  EXPECT_EQ(stOf(floorWith({}, {wall}).getShortestPath({150, 150}, {750, 150})), "(750 150)");
}

TEST(RoomGrid, copesWithWhatIsNoFloor) {
  testing::Log log;
  // The end is so far away that the search throws; the grid logs that and leads straight there.
  EXPECT_EQ(stOf(floorWith({}).getShortestPath({50, 50}, {30000, -30000})), "(30000 -30000)");
  EXPECT_TRUE(log.took("getShortestPath failed: "));

  // Size 0 is accepted only because there is no perimeter; the same size with one throws below.
  RoomGrid empty(0, {});
  EXPECT_TRUE(empty.canMoveToPoint({5, 5}));
  EXPECT_EQ(stOf(empty.getShortestPath({1, 2}, {3, 4})), "(3 4)");
  EXPECT_THROW(RoomGrid(0, {{0, 0}, {100, 0}, {0, 100}}), Error);
  EXPECT_THROW(RoomGrid(1, {{0, 0}, {1e9, 0}, {0, 1e9}}), Error);
}

TEST(RoomGridPoly, touchingPolygonsIntersectAndTurnedOnesMayNot) {
  RoomGridPoly square = RoomGridPoly::fromRect({0, 0, 10, 10}), other = RoomGridPoly::fromRect({10, 10, 10, 10});
  EXPECT_TRUE(RoomGridPoly::intersects(square, other));
  EXPECT_TRUE(square.contains({0, 0}));
  EXPECT_FALSE(square.contains({10, 5}));

  RoomGridPoly diamond = square;
  diamond.rotate(M_PI / 4);
  // The corner (10, 0) moves up by 10 * sin 45°, which is negative on the screen.
  EXPECT_NEAR(diamond.vertices[1].y, -7.07, 0.01);
  diamond.offset(8, 16);
  EXPECT_FALSE(diamond.getBoundingRect().intersection({0, 0, 10, 10}).fEmpty());
  // The bounding boxes overlap, but along the diagonal the square ends at x + y = 20 and the
  // diamond begins at 24.
  EXPECT_FALSE(RoomGridPoly::intersects(square, diamond));
}

}  // namespace roomGridTest_cpp

}  // namespace rooms
