#include "display/display3d/Camera3D.h"

#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "platform/glaze/DisplayObject.h"

namespace display {

double Position::magnitude() const {
  return std::sqrt(dot(*this, *this));
}

bool Position::isNearTo(const Position& other, double delta) const {
  Position way = *this - other;
  return dot(way, way) < delta * delta;
}

Position Position::normalized() const {
  double length = magnitude();
  return length == 0 || length == 1 ? *this : Position{a / length, b / length, c / length};
}

std::string Position::toString() const {
  return text("a:", a, " b:", b, " c:", c);
}

Camera3D::Camera3D(glaze::DisplayObject* targetCoordinateSpace) : m_tcs(targetCoordinateSpace) {}

Camera3D* Camera3D::getCam() {
  static const Ref<Camera3D> camera = make<Camera3D>();
  return camera;
}

double Camera3D::getDistanceRatio(double b) const {
  double distance = b - m_position.b;
  return distance > 0 ? m_focalLength / distance : 0;
}

Point Camera3D::getScreenCoords(const Position& position) const {
  double ratio = getDistanceRatio(position.b);
  return Point{(position.a - m_position.a) * ratio, (m_position.c - position.c) * ratio} + m_focalPoint - m_viewport;
}

Point Camera3D::getStageCoords(const Position& position) const {
  Point screen = getScreenCoords(position);
  return m_tcs ? m_tcs->localToStage(screen) : screen;
}

Position Camera3D::get3DPosition(Point screen, double b) const {
  Point seen = screen + m_viewport;
  double ratio = getDistanceRatio(b);
  return {seen.x / ratio + m_position.a, b, m_position.c - seen.y / ratio};
}

Position Camera3D::get3DPositionForC(Point screen, double c) const {
  Point seen = screen + m_viewport;
  double ratio = seen.y / (m_position.c - c);
  if (!(ratio > 0)) return {0, 0, c};
  return {seen.x / ratio + m_position.a, m_position.b + m_focalLength / ratio, c};
}

Position Camera3D::get3DPositionForA(Point screen, double a) const {
  Point seen = screen + m_viewport;
  double ratio = seen.x / (a - m_position.a);
  if (!(ratio > 0)) return {a, NAN, NAN};
  return {a, m_position.b + m_focalLength / ratio, m_position.c - seen.y / ratio};
}

Position Camera3D::screenToWorld(double x, double y, double c) const {
  auto whole = [](double value) { return HelperNumber::wrapToInt(value); };
  double xSeen = whole(whole(x) - m_focalPoint.x), ySeen = whole(whole(y) - m_focalPoint.y);
  return get3DPositionForC({xSeen, ySeen}, whole(c));
}

void Camera3D::setPosition(const Position& position) {
  m_position = position;
  triggers().fire(trig_cameraChanged);
}

template <class T>
void Camera3D::change(T& field, const T& value) {
  if (field == value) return;
  field = value;
  triggers().fire(trig_cameraChanged);
}

void Camera3D::setFocalPoint(Point focalPoint) {
  change(m_focalPoint, focalPoint);
}
void Camera3D::setFocalLength(double focalLength) {
  change(m_focalLength, focalLength);
}
void Camera3D::setViewport(Point viewport) {
  change(m_viewport, viewport);
}

}  // namespace display
