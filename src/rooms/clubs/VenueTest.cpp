#include "standin/rooms/Venue.h"

#include <gtest/gtest.h>

#include "display/display3d/Camera3D.h"
#include "platform/formats/Json.h"
#include "rooms/model/ClubLayout.h"
#include "rooms/model/Vellum9Offsets.h"
#include "rooms/pathfinder/RoomGrid.h"

namespace rooms {

namespace venueTest_cpp {

// Reads the stand-in's clubs as the client would.
TEST(Venue, layoutsFitTheirPicturesAndEverySeatIsReachedFromEveryDoor) {
  for (const standin::Venue& venue : standin::venues()) {
    SCOPED_TRACE(venue.stType);
    ClubLayout layout(platform::Json::parse(venue.layoutFile()));
    Vellum9Offsets offsets{int32_t(venue.top), int32_t(venue.sides)};
    Camera3D* camera = Camera3D::getCam();
    // The camera is shared, so it has to be set for each venue before any point is converted.
    camera->setPosition(layout.camera->position);
    camera->setFocalPoint(layout.camera->focalPoint);
    camera->setFocalLength(layout.camera->focalLength);
    RoomGrid grid(layout.floor->gridsquare, layout.floor->perimeter, layout.floor->nowalk);

    for (const ClubLayout::Door& door : layout.rgdoor) {
      Rect rect = offsets.layoutToDesign(door.region);
      // The same spot that positionEntry in ViewRoomClubBase starts from: the middle of the door,
      // yOffsetEntry below its bottom edge.
      Point entry = offsets.designToScreen({rect.center().x, rect.bottom() + door.yOffsetEntry});
      EXPECT_TRUE(grid.canMoveToPoint(entry)) << door.name;

      for (const ClubLayout::Seat& seat : layout.rgseat) {
        if (!seat.name.empty()) continue;
        Point seen = offsets.screenToDesign(camera->getScreenCoords(seat.position));
        EXPECT_NEAR(seen.x, venue.lens.at(seat.position.a, seat.position.b).x, 0.01);
        EXPECT_NEAR(seen.y, offsets.layoutToDesign(seat.region).bottom(), 0.01);

        Position at = camera->screenToWorld(entry.x, entry.y);
        for (const Position& next : grid.getShortestPath(at, seat.position)) {
          // Tries a point every 2% of a leg. The things are shrunk by 30 on each side, so a path
          // may brush their edges.
          for (double share = 0; share < 1; share += 0.02) {
            Point step{at.a + (next.a - at.a) * share, at.b + (next.b - at.b) * share};
            for (const standin::Thing& thing : venue.things)
              ASSERT_FALSE(thing.foot.grown(-30, -30).contains(step)) << at.toString() << " to " << next.toString();
          }
          at = next;
        }
      }
    }
  }
}

}  // namespace venueTest_cpp

}  // namespace rooms
