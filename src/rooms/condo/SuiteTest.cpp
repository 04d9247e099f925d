#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include "display/display3d/Camera3D.h"
#include "rooms/condo/furniture/SittableCondoObject.h"
#include "rooms/pathfinder/RoomGrid.h"
#include "standin/suites/Suite.h"
#include "standin/web/Content.h"
#include "testing/Log.h"

namespace rooms {

namespace suiteTest_cpp {

platform::Xml xmlAt(const std::string& path) {
  return platform::Xml::parse(standin::contentOf("/" + path).value().stBody);
}

// Converts a point of the client's scene to the picture that the stand-in's lens paints.
Point pictureOf(Point scene) {
  // The scene's point (110, 55) becomes (320 - 125, 160) = (195, 160) in the picture.
  return scene * (32. / 11) - Point{125, 0};
}

double distance(Point first, Point second) {
  return std::hypot(first.x - second.x, first.y - second.y);
}

}  // namespace suiteTest_cpp

// The client's camera and furniture know nothing of the lens by which the picture was painted, so the two are compared.
TEST(Suite, isSeenByTheClientAsItWasPaintedAndEachSeatCanBeReached) {
  using namespace suiteTest_cpp;
  using standin::dressings, standin::Lens, standin::Piece, standin::Suite, standin::suites, standin::Thing;
  testing::Log log;
  CondoLayout layout(xmlAt("i/zv/world/condo_gpu/room.xml"));
  Camera3D& camera = *Camera3D::getCam();
  camera.setPosition(layout.positionCamera), camera.setFocalPoint(layout.focalPoint);
  camera.setFocalLength(layout.focalLength), camera.setViewport({});

  // Suites and dressings are paired by their index, so the two lists must keep the same order.
  for (std::size_t ifloor = 0; const Suite& suite : suites()) {
    RoomGrid grid(layout.gridsize, layout.perimeter);
    std::vector<Position> seats;
    // Shared by the pieces of one suite, so that no two of its seats get the same slot.
    std::set<int32_t> slots;
    for (const Piece& piece : piecesOf(suite, &dressings()[ifloor++])) {
      SCOPED_TRACE(piece.path);
      Point middle = piece.thing.foot.center();
      auto object = make<SittableCondoObject>(
          FurnitureItem{.position = {middle.x, middle.y, piece.kind->cFrom}, .xml = xmlAt(piece.path + "/item.xml")},
          slots);
      Rect art = piece.rcArt(), seen = object->rcArt(camera, {art.width, art.height}, true);
      // Both corners are compared, so a wrong size is noticed as well as a wrong place. They may
      // lie less than 4 units of the picture apart.
      EXPECT_LT(distance(pictureOf({seen.x, seen.y}), piece.origin() + Point{art.x, art.y} * piece.unit()), 4);
      EXPECT_LT(distance(pictureOf({seen.right(), seen.bottom()}),
                         piece.origin() + Point{art.right(), art.bottom()} * piece.unit()),
                4);
      if (object->isCollidable()) grid.setGridSquarePolyState(object->getFootprint(), RoomGrid::kNoWalk);
      for (int iseat = 0; iseat < piece.thing.cseat; ++iseat) {
        EXPECT_TRUE(object->seats().at(iseat).canSit(*object));
        seats.push_back(object->getPositionForSeat(object->seats()[iseat]).value());
      }
    }

    SCOPED_TRACE(suite.folder);
    // This has to stop the test, since the loop below uses one index for both lists.
    ASSERT_EQ(seats.size(), suite.venue.seats().size());
    EXPECT_LE(std::ssize(seats), standin::kCseatInSuite);
    Position entry = grid.getClosestLegalPosition({0, 1100, 0}).value();
    for (std::size_t iseat = 0; iseat < seats.size(); ++iseat) {
      Point painted = suite.venue.seats()[iseat].at;
      EXPECT_LT(distance(pictureOf(camera.getScreenCoords(seats[iseat]) + Point{CondoLayout::xCenter, 0}),
                         Lens().at(painted.x, painted.y)),
                4);
      // Only the last step, onto the seat, may cross furniture.
      Position from = entry;
      for (const Position& to : grid.getShortestPath(entry, seats[iseat])) {
        // Each leg is sampled at about twenty points. Its end isn't among them, but the next leg
        // starts there.
        for (double share = 0; share < 1; share += 0.05) {
          Position at{from.a + (to.a - from.a) * share, from.b + (to.b - from.b) * share, 0};
          bool fFree = std::ranges::none_of(suite.venue.things, [&](const Thing& thing) {
            // The footprint is shrunk by 40 on each side, so a path may graze the edge of a piece
            // without failing.
            return thing.foot.grown(-40, -40).contains({at.a, at.b});
          });
          EXPECT_TRUE(fFree || at.isNearTo(seats[iseat], 120)) << "seat " << iseat << " at " << at.toString();
        }
        from = to;
      }
    }
  }
}

}  // namespace rooms
