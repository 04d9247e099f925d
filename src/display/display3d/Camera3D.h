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
// Screen coordinates are those of the room's view, which does its own scaling and scrolling. Members that nobody calls
// yet belong to the class all the same.
class Camera3D : public Triggering {
 public:
  // With a display object, stage coordinates are those of points in that object; without one, they are the screen's.
  explicit Camera3D(glaze::DisplayObject* targetCoordinateSpace = nullptr);
  // The camera of the room that is shown. The room's view sets it up.
  static Camera3D* getCam();

  // Fires when whatever is drawn through the camera must be drawn anew.
  const Trig trig_cameraChanged = trigNext();

  // The scale at which objects at depth `b` are seen.
  double getDistanceRatio(double b) const;
  Point getScreenCoords(const Position& position) const;
  Point getStageCoords(const Position& position) const;

  // The point of the room that is seen at a screen point, given its depth (b), height (c) or place across (a). The
  // screen point counts from the focal point. Where the line of sight never reaches the given value, the other two
  // coordinates are 0 for a height, and NaN for a place across.
  Position get3DPosition(Point screen, double b) const;
  Position get3DPositionForC(Point screen, double c) const;
  Position get3DPositionForA(Point screen, double a) const;
  // The point of the floor, or of the plane at height `c`, that is seen at a screen point, of which only the whole part
  // counts.
  Position screenToWorld(double x, double y, double c = 0) const;

  const Position& getPosition() const { return m_position; }
  // Fires `trig_cameraChanged` even when the position is the same.
  void setPosition(const Position& position);
  void moveLaterally(double delta) { setPosition(m_position + Position{delta, 0, 0}); }
  void moveVertically(double delta) { setPosition(m_position + Position{0, 0, delta}); }
  void moveForward(double delta) { setPosition(m_position + Position{0, delta, 0}); }
  // The vanishing point: where the camera's axis meets the screen.
  Point getFocalPoint() const { return m_focalPoint; }
  void setFocalPoint(Point focalPoint);
  double getFocalLength() const { return m_focalLength; }
  void setFocalLength(double focalLength);
  // How far the view is scrolled, in screen coordinates.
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
