#pragma once

#include "base/Geometry.h"
#include "core/broadcasting/Triggers.h"
#include "display/display3d/Position.h"

namespace glaze {
class DisplayObject;
}

namespace display {

// Looks into a room, in which avatars and furniture stand, and tells where they are seen. Objects at the camera's depth
// or behind it are seen at a scale of 0.
//
// Screen coordinates are whatever the room view makes of them: it scales and moves them itself. Members that nobody
// calls yet belong to it.
class Camera3D : public Triggering {
 public:
  // With a display object, stage coordinates are those of points in it; without one, they are the screen's.
  explicit Camera3D(glaze::DisplayObject* targetCoordinateSpace = nullptr);
  // The camera of the room that is shown. The room's view sets it up.
  static Camera3D* getCam();

  // Whoever draws through the camera draws anew.
  const Trig trig_cameraChanged = trigNext();

  // How large things are seen at a depth.
  double getDistanceRatio(double b) const;
  Point getScreenCoords(const Position& position) const;
  Point getStageCoords(const Position& position) const;

  // Back from the screen, at a known depth, height or place across; the point is measured from the focal point. Where
  // the line of sight never gets there, the other two are 0 for a height, and no numbers for a place across.
  Position get3DPosition(Point screen, double b) const;
  Position get3DPositionForC(Point screen, double c) const;
  Position get3DPositionForA(Point screen, double a) const;
  // The point of the floor, or of the plane at height c, that is seen at a screen point. Whole numbers count.
  Position screenToWorld(double x, double y, double c = 0) const;

  const Position& getPosition() const { return m_position; }
  // Tells of a change also when there is none.
  void setPosition(const Position& position);
  void moveLaterally(double delta) { setPosition(m_position + Position{delta, 0, 0}); }
  void moveVertically(double delta) { setPosition(m_position + Position{0, 0, delta}); }
  void moveForward(double delta) { setPosition(m_position + Position{0, delta, 0}); }
  // Where the camera's axis meets the screen.
  Point getFocalPoint() const { return m_focalPoint; }
  void setFocalPoint(Point focalPoint);
  double getFocalLength() const { return m_focalLength; }
  void setFocalLength(double focalLength);
  // How far the view is scrolled.
  Point getViewport() const { return m_viewport; }
  void setViewport(Point viewport);

 private:
  template <class T>
  void change(T& field, const T& value);

  double m_focalLength = 1000;
  Point m_focalPoint, m_viewport;
  Position m_position;
  const Weak<glaze::DisplayObject> m_tcs;
};

}  // namespace display
