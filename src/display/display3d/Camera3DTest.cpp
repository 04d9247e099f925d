#include "display/display3d/Camera3D.h"

#include <gtest/gtest.h>

#include <cmath>

#include "testing/Calls.h"

namespace display {

TEST(Camera3DTest, seesPlacesAndFindsThemAgain) {
  auto camera = make<Camera3D>();
  EXPECT_EQ(camera->getScreenCoords({100, 1000, 50}), (Point{100, -50}));

  camera->setPosition({0, 0, 500});
  camera->setFocalPoint({1440, 400});
  EXPECT_EQ(camera->getScreenCoords({200, 2000, 0}), (Point{1540, 650}));
  EXPECT_EQ(camera->getDistanceRatio(2000), 0.5);
  EXPECT_EQ(camera->screenToWorld(1540.9, 650.9), (Position{200, 2000, 0}));
  EXPECT_EQ(camera->get3DPosition({100, 250}, 2000), (Position{200, 2000, 0}));
  EXPECT_EQ(camera->get3DPositionForA({100, 250}, 200), (Position{200, 2000, 0}));

  // Points without a counterpart: at the camera's depth, above the horizon, and on the wrong side.
  EXPECT_EQ(camera->getScreenCoords({200, 0, 0}), (Point{1440, 400}));
  EXPECT_EQ(camera->screenToWorld(1540, 300, 20), (Position{0, 0, 20}));
  EXPECT_TRUE(std::isnan(camera->get3DPositionForA({-100, 250}, 200).b));

  camera->setViewport({40, 50});
  EXPECT_EQ(camera->getScreenCoords({200, 2000, 0}), (Point{1500, 600}));
  EXPECT_EQ(camera->get3DPositionForC({60, 200}, 0), (Position{200, 2000, 0}));
}

TEST(Camera3DTest, tellsOfChanges) {
  auto camera = make<Camera3D>();
  int cchange = 0;
  testing::Calls changed([&] { ++cchange; });
  camera->triggers().add(camera->trig_cameraChanged, camera.get(), changed);
  camera->setFocalPoint({0, 0});
  camera->setFocalLength(1000);
  camera->setViewport({0, 0});
  EXPECT_EQ(cchange, 0);
  camera->setFocalLength(5000);
  camera->setPosition({0, 0, 0});
  camera->moveForward(10);
  EXPECT_EQ(cchange, 3);
  EXPECT_EQ(camera->getPosition(), (Position{0, 10, 0}));
}

TEST(Camera3DTest, calculatesWithPositions) {
  EXPECT_EQ((Position{3, 0, 4}.normalized()), (Position{0.6, 0, 0.8}));
  EXPECT_EQ(Position().normalized(), Position());
  EXPECT_EQ(Position::cross({1, 0, 0}, {0, 1, 0}), (Position{0, 0, -1}));
  EXPECT_FALSE((Position{3, 0, 4}.isNearTo({}, 5)));
  EXPECT_TRUE((Position{3, 0, 4}.isNearTo({}, 5.01)));
  EXPECT_EQ((Position{1, 2.5, -3}.toString()), "a:1 b:2.5 c:-3");
}

}  // namespace display
