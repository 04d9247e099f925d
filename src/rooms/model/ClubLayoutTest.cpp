/*
 * Checks, by two tables of cases, which door of a layout people enter by, and how a direction on
 * the screen is rounded to one of six facings.
 */
#include "rooms/model/ClubLayout.h"

#include <gtest/gtest.h>

#include "platform/formats/Json.h"
#include "rooms/model/Facing.h"

namespace rooms {

namespace clubLayoutTest_cpp {

// The unnamed door at 6 wins over the later one named "default", because it gets that name too.
// The last case has sections of the wrong type, which must be read without an error.
TEST(ClubLayout, choosesTheDoorToComeInBy) {
  struct {
    const char* json;
    double xDoor;  // -1 for no door
    bool fToLobby;
  } cases[] = {
      {R"({"doors": [{"x": 5, "name": "vip_room"}]})", 5, false},
      {R"({"doors": [{"x": 5, "name": "a"}, {"x": 6, "name": "b"}]})", -1, false},
      {R"({"doors": [{"x": 5, "name": "a"}, {"x": 6}, {"x": 7, "name": "default"}]})", 6, true},
      {R"({"doors": [{"x": 7, "name": "default"}, {"x": 6}]})", 7, false},
      {R"({"door": {"x": 8, "y": 0}})", 8, true},
      {R"({"door": {"x": 8, "y": "top"}})", -1, false},
      {R"({"doors": [], "door": {"x": 8, "y": 0}})", -1, false},
      {R"({"doors": 3, "floor": "none", "seats": [1, null], "masks": {}})", -1, false},
  };
  for (const auto& each : cases) {
    ClubLayout layout(platform::Json::parse(each.json));
    const ClubLayout::Door* door = layout.doorOfEntry(ClubLayout::stEntryDoorName);
    EXPECT_EQ(door ? door->region.x : -1, each.xDoor) << each.json;
    EXPECT_EQ(door && door->fToLobby, each.fToLobby) << each.json;
  }
}

// The two functions differ only at the back diagonals: at (9, -8) travel gives 180 and the pointer
// 90. With -9 the pointer's angle would be 135, the very edge of its range.
TEST(Facing, hasNoWayHalfBack) {
  struct {
    Point onScreen;  // y grows towards the viewer
    double degTravel, degPointer;
  } cases[] = {{{0, 9}, 0, 0},      {{9, 9}, 45, 45},     {{9, 0}, 90, 90},    {{9, -8}, 180, 90},
               {{0, -9}, 180, 180}, {{-9, -8}, 180, 270}, {{-9, 0}, 270, 270}, {{-9, 9}, 315, 315}};
  for (const auto& each : cases) {
    // The position's b grows away from the viewer, so y is subtracted.
    EXPECT_EQ(degFacingOfTravel({0, 1000}, {each.onScreen.x, 1000 - each.onScreen.y}), each.degTravel);
    EXPECT_EQ(degFacingTowards(each.onScreen), each.degPointer);
  }
}

}  // namespace clubLayoutTest_cpp

}  // namespace rooms
