/*
 * Pins down the geometry of furniture with small descriptions written in place and a fixed camera.
 * The first tests cover a single piece: its view and scale, its rectangles in the scene, and what
 * it blocks. Then come the drawing order of several pieces, and the places, directions and slots
 * of seats. Most of the expected numbers follow from the default scale of 3, so a change to that
 * scale or to the shared constants shifts many of them together.
 */
#include "rooms/condo/furniture/CondoObject.h"

#include <gtest/gtest.h>

#include <cmath>
#include "base/Error.h"
#include "display/display3d/Camera3D.h"
#include "rooms/condo/furniture/SittableCondoObject.h"
#include "rooms/model/Facing.h"
#include "testing/Log.h"

namespace rooms {

namespace condoObjectTest_cpp {

// Eight views without angles, which therefore stand 45 degrees apart. The pivot becomes (-40, 20 -
// 100) = (-40, -80).
constexpr std::string_view kPart =
    R"(<part x="-40" y="20"><view/><view/><view/><view/><view/><view/><view/><view/></part>)";
// At scale 3 this is a block 300 wide, 120 deep and 120 high, centred on the piece's origin.
constexpr std::string_view kBounds = R"(<bounds xmin="-50" ymin="-20" xmax="50" ymax="20" zmax="40"/>)";

FurnitureItem itemOf(std::string_view stInside, Position position = {}, int32_t facing = 0, int32_t placement = 0) {
  return {.path = "i/things/sofa12",
          .position = position,
          .facing = facing,
          .xml = platform::Xml::parse(text("<item placement=\"", placement, "\">", stInside, "</item>"))};
}

// At b = 1000 the distance ratio is 600 / (1000 + 1000) = 0.3, and the floor is seen at y = 100 +
// 1400 * 0.3 = 520.
Ref<Camera3D> mkCamera() {
  auto camera = make<Camera3D>();
  camera->setPosition({0, -1000, 1400});
  camera->setFocalLength(600);
  camera->setFocalPoint({0, 100});
  return camera;
}

}  // namespace condoObjectTest_cpp

TEST(CondoObject, takesItsViewAndScaleFromFacingAndDescription) {
  using namespace condoObjectTest_cpp;
  // In the first four cases the lowest hex digit of `facing` gives the view, and the digits above
  // it adjust the scale by tenths. 0x53 gives view 3 and 3 + 0.5. 0x1F4 would give 6.1 and is held
  // at 6. -30 ends in the digit 2 and takes off 0.2. The bits at the top of 0x70000053 change
  // nothing.
  const struct {
    std::string_view stPart;
    int32_t facing, view;
    double scale, degAngle;
  } cases[] = {
      {kPart, 0x53, 3, 3.5, 0},
      {kPart, 0x1F4, 4, 6, 0},
      {kPart, -30, 2, 2.8, 0},
      {kPart, 0x70000053, 3, 3.5, 0},
      {R"(<part scale="0.5"><view angle="90"/></part>)", 0x50, 0, 0.75, 80},
      {R"(<part scale="abc"><view angle="all"/></part><part type="mask"><view angle="270"/></part>)", 1, 1, 3, 280},
  };
  for (const auto& [stPart, facing, view, scale, degAngle] : cases) {
    auto object = make<CondoObject>(itemOf(stPart, {}, facing));
    EXPECT_EQ(object->getView(), view) << facing;
    EXPECT_DOUBLE_EQ(object->getScale(), scale) << facing;
    EXPECT_DOUBLE_EQ(object->getAngle(), radFromDeg(degAngle)) << facing;
  }
  // Views count from 0, the frames in the names from 1.
  EXPECT_EQ(itemOf(kPart, {}, 3).stFrame(), "sofa12_frame4");
  EXPECT_DOUBLE_EQ(make<CondoObject>(itemOf(kPart))->getAngleForView(3), radFromDeg(135));
  EXPECT_THROW(make<CondoObject>(itemOf("<part/><part/><part/>")), Error);
  EXPECT_THROW(make<CondoObject>(itemOf(R"(<part><view angle="all"/><view/></part>)")), Error);
}

TEST(CondoObject, isSeenWhereItStands) {
  using namespace condoObjectTest_cpp;
  // At this depth a unit of art is 0.9 of the scene's, and the floor is seen at y = 520.
  const Position position{100, 1000, 0};
  auto rounded = [](const Rect& rect) {
    return Rect{std::round(rect.x), std::round(rect.y), std::round(rect.width), std::round(rect.height)};
  };
  auto offset = make<CondoObject>(itemOf(kPart, position)),
       centred = make<CondoObject>(itemOf(R"(<part x="0" y="100"/>)", position));
  // The piece's origin is seen at (569, 520). The pivot, times 0.9, moves the corner by (-36,
  // -72). The centred piece moves by half of its drawn size instead, (-45, -90), and without the
  // atlas it doesn't move at all.
  EXPECT_EQ(rounded(offset->rcArt(*mkCamera(), {100, 200}, true)), (Rect{533, 448, 90, 180}));
  EXPECT_EQ(rounded(centred->rcArt(*mkCamera(), {100, 200}, true)), (Rect{524, 430, 90, 180}));
  EXPECT_EQ(rounded(centred->rcArt(*mkCamera(), {100, 200}, false)), (Rect{569, 520, 90, 180}));
  // The width is that of the block's nearest edge, at b = 1000 - 60 = 940: 300 * 600 / 1940 is
  // about 93.
  EXPECT_EQ(rounded(make<CondoObject>(itemOf(kBounds, position))->rcCollision(*mkCamera())), (Rect{523, 476, 93, 53}));
}

TEST(CondoObject, blocksOnlyWhatIsNeitherFlatNorHigh) {
  using namespace condoObjectTest_cpp;
  constexpr std::string_view kRaised = R"(<bounds zmin="5" zmax="40"/>)";
  // The bottom lies at 5 * 3 = 15 above the piece, so 35 reaches the limit of 50 exactly and 36
  // passes it.
  EXPECT_TRUE(make<CondoObject>(itemOf(kRaised, {0, 0, 35}))->isCollidable());
  EXPECT_FALSE(make<CondoObject>(itemOf(kRaised, {0, 0, 36}))->isCollidable());
  EXPECT_FALSE(make<CondoObject>(itemOf(kPart))->isCollidable());

  auto object = make<CondoObject>(itemOf(kBounds, {100, 500, 0}));
  EXPECT_EQ(object->getFootprint().getBoundingRect(), (Rect{-50, 440, 300, 120}));
  EXPECT_EQ(object->getFootprintBounds(), (Rect{-150, -60, 300, 120}));
  // Both edges just touch: the first block ends at a = 250 and c = 120, where the second begins.
  // One unit more in either direction separates them.
  EXPECT_TRUE(object->intersects(*make<CondoObject>(itemOf(kBounds, {400, 500, 120}))));
  EXPECT_FALSE(object->intersects(*make<CondoObject>(itemOf(kBounds, {401, 500, 0}))));
  EXPECT_FALSE(object->intersects(*make<CondoObject>(itemOf(kBounds, {100, 500, 121}))));
  EXPECT_FALSE(object->intersects(*make<CondoObject>(itemOf(kBounds, {100, 500, 0}, 0, CondoObject::kStackByView))));
}

TEST(CondoObject, isDrawnAboveRugsAndJustAfterItsCarrier) {
  using namespace condoObjectTest_cpp;
  constexpr std::string_view kSmall = R"(<bounds xmin="-5" ymin="-5" xmax="5" ymax="5" zmax="30"/>)";
  FurnitureItem itemTable = itemOf(kBounds, {0, 250, 0});
  // The location alone makes the table a carrier, although its placement is 0.
  itemTable.location = "tabl";
  // Both stand at the height of the table's top, 40 * 3 = 120, but the table ends at a = 150, so
  // only the vase is on it.
  auto vase = make<CondoObject>(itemOf(kSmall, {0, 290, 120}, 0, 1)),
       beside = make<CondoObject>(itemOf(kSmall, {200, 290, 120}, 0, 1));
  auto table = make<CondoObject>(itemTable),
       rug = make<CondoObject>(itemOf(R"(<bounds xmax="90" ymax="90"/>)", {0, 100, 0}));
  std::vector rgobject{vase, table, beside, rug};
  stackAndSort(rgobject, *mkCamera());
  // The depths are 5000 for the flat rug, 290, 250, and 249 for the vase, which without its
  // carrier would have 290 too.
  EXPECT_EQ(rgobject, (std::vector{rug, beside, table, vase}));
  EXPECT_EQ(vase->getDepth(), 249);
}

TEST(CondoSeat, liesAndFacesByItsTypeAndView) {
  using namespace condoObjectTest_cpp;
  const struct {
    std::string_view stSeat;
    int32_t facing;
    std::optional<Position> position;
    double degFacing;
  } cases[] = {
      {"", 0, Position{0, -84, 0}, 0},
      // At scale 4 the front edge is further out, and the knees stay 24 before it.
      {"", 0xA0, Position{0, -104, 0}, 0},
      {"", 2, Position{84, 0, 0}, 90},
      {"", 3, Position{119, -31, 0}, 90},
      {"", 7, Position{-59, -59, 0}, 325},
      {"", 8, std::nullopt, 0},
      {R"(<seat type="stool"/>)", 6, Position{0, -150, 0}, 0},
      {R"(<seat type="bed"/>)", 4, Position{0, -126, 0}, 180},
      {R"(<seat type="bed2"/>)", 4, std::nullopt, 0},
      {R"(<seat><view x="10" y="5" z="45" angle="225"/></seat>)", 0, Position{30, 15, 0}, 270},
  };
  for (const auto& [stSeat, facing, position, degFacing] : cases) {
    SCOPED_TRACE(text(stSeat, " facing ", facing));
    std::set<int32_t> slots;
    auto object = make<SittableCondoObject>(itemOf(text(kPart, kBounds, stSeat), {}, facing), slots);
    const CondoSeat& seat = object->seats().at(0);
    std::optional<Position> found = object->getPositionForSeat(seat);
    ASSERT_EQ(bool(found), bool(position));
    EXPECT_TRUE(!found || found->isNearTo(*position, 1)) << found->toString();
    EXPECT_EQ(seat.getSeatAngle(object->getView()), degFacing);
  }
}

TEST(CondoSeat, getsASlotOfItsOwnAndIsFoundByATouch) {
  using namespace condoObjectTest_cpp;
  testing::Log log;
  FurnitureItem item = itemOf(text(kBounds, R"(<seat x="-40" z="45"/><seat x="0" z="30"/><seat x="40" z="45"/>)"));
  auto slotsOf = [](const SittableCondoObject& object) {
    return std::vector{object.seats()[0].slot, object.seats()[1].slot, object.seats()[2].slot};
  };
  std::set<int32_t> slots;
  // Six bits for each seat, the lowest first: the seats ask for 4, 1 and 1. The third finds 1
  // taken and gets the lowest free slot, 0. The second sofa finds all its wishes taken and gets 2,
  // 3 and 5.
  item.state = 4 | 1 << 6 | 1 << 12;
  auto sofa = make<SittableCondoObject>(item, slots);
  EXPECT_EQ(slotsOf(*sofa), (std::vector{4, 1, 0}));
  EXPECT_EQ(slotsOf(*make<SittableCondoObject>(item, slots)), (std::vector{2, 3, 5}));

  // The middle seat is too low to be used.
  EXPECT_EQ(sofa->getClosestSeat({-10, 0, 0}, {}), 4);
  // The outer seats lie at -120 and 120, so from -10 the left one is nearer, by 110 to 130. With
  // both occupied nothing is left, and the result is -1.
  EXPECT_EQ(sofa->getClosestSeat({-10, 0, 0}, {4}), 0);
  EXPECT_EQ(sofa->getClosestSeat({-10, 0, 0}, {4, 0}), -1);
}

}  // namespace rooms
