#pragma once

#include "avatar/model/PersonAttributes.h"
#include "avatar/model/PersonPartView.h"
#include "display/display3d/Position.h"

// The skeleton at one moment, and how flat art is placed on it. In a model `a` grows to the avatar's left, `b` to its
// back and `c` upwards, from the floor between its feet.

namespace avatar {

struct Joint {
  // The point on which the part hangs.
  Position point;
  // The direction of the bone, for art that was drawn pointing downwards. It is 100 long for every bone, also for those
  // that point upwards.
  Position vector;
  // The joint's rotation about the three axes, in radians. It only decides which view of the art is shown.
  Position angle;
};

using Pose = ByMarker<Joint>;

constexpr int kModelFemale = 0, kModelMale = 1;

// The pose of standing still, in which all art is drawn.
const Pose& restPose(int model);

// Interpolates between `from`, at a weight of 1, and `to`, at 0. Angles turn the shorter way.
Position linearInterpolate(const Position& from, const Position& to, double weight, bool isAngle = false);
Joint linearInterpolate(const Joint& from, const Joint& to, double weight);

// Rotates a point about the a, the c and then the b axis. `rotatePointZYX` with negated angles undoes it.
Position rotatePointXYZ(const Position& point, const Position& rotationPoint, const Position& rotationAngle);
Position rotatePointZYX(const Position& point, const Position& rotationPoint, const Position& rotationAngle);

// How a body differs from the model of the poses.
struct Physique {
  int32_t bodyType = kUnknown;
  PartScales partScale;
  double scale = 1;
  // The body's width, relative to `scale`. A negative value mirrors the body.
  double scaleX = 1;

  // Adapts a pose to this body's limbs and width, and raises all joints by `lift`. The projection applies `scale`.
  void fit(Pose& pose, double lift) const;
};

// Projects a body onto the screen, from an angle and without perspective. Lengths are those of the model, and y grows
// downwards.
class Projection {
 public:
  Projection(int model, const Physique& physique, double angle);

  Point toScreen(const Position& point) const;
  // The distance from the viewer; larger is farther.
  double depth(const Position& point) const { return point.a * m_sin + point.b * m_cos; }
  // The angle from which the part on a joint is seen.
  double partAngle(Marker marker, const Joint& joint) const;
  // The matrix that turns and scales the art of a view along its bone, about the origin.
  Matrix shape(Marker marker, const Joint& joint, int view, double partScale, bool fForeshorten) const;

 private:
  int m_model;
  double m_scale, m_scaleX, m_sin, m_cos;
};

}  // namespace avatar
