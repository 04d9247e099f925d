/*
 * Builds the two resting skeletons, fits a pose to a body and projects the result onto the screen.
 * restPose makes both skeletons on its first call. Physique::fit moves the points of a given pose,
 * and Projection turns points and bone vectors into screen positions, viewing angles and art
 * matrices. The arm tables feed both the resting bones and the slant of the art, so their 3D and
 * 2D angles must agree.
 */
#include "avatar/model/Pose.h"

#include <algorithm>
#include <cmath>

namespace avatar {

namespace pose_cpp {

constexpr double kDegree = kPi / 180;
constexpr Position kDown{0, 0, -100};

// Arms don't hang straight down, and their art is drawn at the slant in which they rest. Both are in degrees.
struct ArmRow {
  Position armAdj3D;        // turns a hanging bone into the resting one
  ByView<double> armAdj2D;  // the slant of the art
};
constexpr ArmRow kLowerLeft{{-9.8, -7.2, 0}, {0, 9.8, 0, -7.3, -11.5, -9.8, 7.3}};
constexpr ArmRow kLowerRight{{-9.8, 7.2, 0}, {0, 9.8, 11.5, 7.3, 0, -9.8, -7.3}};
constexpr ArmRow kUpperFemale{{11, 0, 0}, {0, -11, -6.3, 0, 6.3, 11, 0}};
constexpr ArmRow kUpperLeftMale{{12, -7, 0}, {0, -12.4, -12.5, -7, 1, 12, 7}};
constexpr ArmRow kUpperRightMale{{12, 7, 0}, {0, -12, -1, 7, 12.5, 12.4, -7}};

// Null for a marker that isn't an arm; such a bone rests straight down and its art has no slant.
const ArmRow* armRow(int model, Marker marker) {
  if (marker == Marker::ArmLowerLeft) return &kLowerLeft;
  if (marker == Marker::ArmLowerRight) return &kLowerRight;
  if (marker == Marker::ArmUpperLeft) return model == kModelMale ? &kUpperLeftMale : &kUpperFemale;
  if (marker == Marker::ArmUpperRight) return model == kModelMale ? &kUpperRightMale : &kUpperFemale;
  return nullptr;
}

Pose makeRestPose(int model) {
  // Each row gives the joint of a left marker. The right marker mirrors it.
  static constexpr struct {
    Marker left, right;
    Position point[2];
  } kRows[] = {
      {Marker::Head, Marker::Head, {{0, 0, 480}, {0, 0, 484}}},
      {Marker::Neck, Marker::Neck, {{0, 0, 452}, {0, 0, 458}}},
      {Marker::TorsoUpper, Marker::TorsoUpper, {{0, 0, 375}, {0, 0, 375}}},
      {Marker::TorsoLower, Marker::TorsoLower, {{0, 0, 325}, {0, 0, 320}}},
      {Marker::Pelvis, Marker::Pelvis, {{0, 0, 284}, {0, 0, 274}}},
      {Marker::ArmUpperLeft, Marker::ArmUpperRight, {{48, 0, 440}, {44, 0, 446}}},
      {Marker::ArmLowerLeft, Marker::ArmLowerRight, {{48, 17, 354}, {55, 19, 357}}},
      {Marker::HandLeft, Marker::HandRight, {{58, 3, 275}, {65, 5, 275}}},
      {Marker::LegUpperLeft, Marker::LegUpperRight, {{22, 0, 284}, {24, 0, 274}}},
      {Marker::LegLowerLeft, Marker::LegLowerRight, {{22, 0, 168}, {24, 0, 172}}},
      {Marker::ShoeLeft, Marker::ShoeRight, {{22, 0, 28}, {24, 0, 27}}},
  };
  Pose pose;
  for (const auto& row : kRows) {
    // The left marker is written last, so a row that names one marker twice ends with the
    // unmirrored point.
    pose[row.right].point = row.point[model];
    pose[row.right].point.a *= -1;
    pose[row.left].point = row.point[model];
  }
  for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
    const ArmRow* arm = armRow(model, Marker(imarker));
    Position angle = arm ? Position{arm->armAdj3D.a * kDegree, arm->armAdj3D.b * kDegree, 0} : Position{};
    // The female left forearm, tilted by -9.8 and -7.2 degrees, becomes about (12, -17, -98),
    // which is the direction from its elbow (48, 17, 354) to its hand (58, 3, 275).
    pose.values[imarker].vector = rotatePointXYZ(kDown, {}, angle);
  }
  return pose;
}

void turn(double& first, double& second, double angle) {
  if (angle == 0) return;
  double cos = std::cos(angle), sin = std::sin(angle), before = first;
  first = before * cos - second * sin;
  second = before * sin + second * cos;
}

// The next marker along a limb; markers of a limb follow each other in the list. The base hangs below the right shoe.
std::optional<Marker> childOf(Marker marker) {
  if (marker < Marker::ArmUpperLeft || marker == Marker::HandLeft || marker == Marker::HandRight ||
      marker == Marker::ShoeLeft || marker == Marker::Base) {
    return {};
  }
  return Marker(int(marker) + 1);
}

void moveChain(Pose& pose, std::optional<Marker> marker, const Position& by) {
  for (; marker; marker = childOf(*marker)) pose[*marker].point += by;
}

// Moves whole limbs, so their bones keep their length. A male shoulder at 44 beside a neck at 0
// moves out by 44 * 0.384, about 17, at a factor of 1.384.
void spread(Pose& pose, Marker anchor, Marker left, Marker right, double factor) {
  for (Marker marker : {left, right}) {
    moveChain(pose, marker, {(pose[marker].point.a - pose[anchor].point.a) * (factor - 1), 0, 0});
  }
}

}  // namespace pose_cpp

const Pose& restPose(int model) {
  static const Pose poses[] = {pose_cpp::makeRestPose(kModelFemale), pose_cpp::makeRestPose(kModelMale)};
  return poses[model == kModelMale];
}

Position linearInterpolate(const Position& from, const Position& to, double weight, bool isAngle) {
  // From 6.2 to 0.1 the plain difference of 6.1 becomes -0.18, so halfway lies at 0.008 instead of
  // 3.15.
  auto blend = [=](double p, double q) { return q + (isAngle ? std::remainder(p - q, TWOPI) : p - q) * weight; };
  return {blend(from.a, to.a), blend(from.b, to.b), blend(from.c, to.c)};
}

Joint linearInterpolate(const Joint& from, const Joint& to, double weight) {
  return {linearInterpolate(from.point, to.point, weight), linearInterpolate(from.vector, to.vector, weight),
          linearInterpolate(from.angle, to.angle, weight, true)};
}

Position rotatePointXYZ(const Position& point, const Position& rotationPoint, const Position& rotationAngle) {
  Position p = point - rotationPoint;
  pose_cpp::turn(p.b, p.c, rotationAngle.a);
  pose_cpp::turn(p.a, p.b, rotationAngle.c);
  pose_cpp::turn(p.c, p.a, rotationAngle.b);
  return p + rotationPoint;
}

Position rotatePointZYX(const Position& point, const Position& rotationPoint, const Position& rotationAngle) {
  Position p = point - rotationPoint;
  pose_cpp::turn(p.c, p.a, rotationAngle.b);
  pose_cpp::turn(p.a, p.b, rotationAngle.c);
  pose_cpp::turn(p.b, p.c, rotationAngle.a);
  return p + rotationPoint;
}

void Physique::fit(Pose& pose, double lift) const {
  using namespace pose_cpp;
  constexpr double kBroadShoulders = 1.384, kShareOfLegs = 0.9;
  if (bodyType == kMale2) spread(pose, Marker::Neck, Marker::ArmUpperLeft, Marker::ArmUpperRight, kBroadShoulders);
  for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
    std::optional<Marker> child = childOf(Marker(imarker));
    double factor = partScale.values[imarker];
    if (!child || factor == 1 || std::isnan(factor)) continue;
    const Position& end = pose[*child].point;
    // Markers run down each limb, so a bone is scaled from a point that is already placed. At 0.8
    // a male knee 102 below its hip moves up by 20.4, and the joints below it follow. The offset
    // is computed before moveChain changes the joint that `end` refers to.
    moveChain(pose, child, linearInterpolate(end, pose.values[imarker].point, factor) - end);
  }
  for (Joint& joint : pose.values) joint.point.c += lift;
  double width = std::fabs(scaleX);
  spread(pose, Marker::Neck, Marker::ArmUpperLeft, Marker::ArmUpperRight, width);
  // A wide body's legs spread less than its shoulders, but stand no closer than in the pose: a
  // width of 1.2 gives 1.08, and 1.05 gives 1.
  spread(pose, Marker::Pelvis, Marker::LegUpperLeft, Marker::LegUpperRight,
         width > 1 ? std::max(1., kShareOfLegs * width) : width);
}

Projection::Projection(int model, const Physique& physique, double angle)
    : m_model(model),
      m_scale(physique.scale),
      m_scaleX(physique.scaleX),
      m_sin(std::sin(angle)),
      m_cos(std::cos(angle)) {}

Point Projection::toScreen(const Position& point) const {
  // The width isn't applied here because fit has already spread the joints. The sign of m_scaleX
  // still counts, as it mirrors the body.
  return {(m_scaleX < 0 ? -m_scale : m_scale) * (point.a * m_cos - point.b * m_sin), -m_scale * point.c};
}

double Projection::partAngle(Marker marker, const Joint& joint) const {
  // For a leg just the turn about the upright axis counts, so lifting or spreading it doesn't
  // change its view.
  Position back = fLeg(marker) ? Position{0, 0, -joint.angle.c} : Position{} - joint.angle;
  // Turns the line of sight against the joint's rotation, which gives the sight as the part meets
  // it. For a joint turned by c alone the result is the body's angle plus c.
  Position sight = rotatePointZYX({m_sin, m_cos, 0}, {}, back);
  return std::atan2(sight.a, sight.b);
}

Matrix Projection::shape(Marker marker, const Joint& joint, int view, double partScale, bool fForeshorten) const {
  Point bone = toScreen(joint.vector), reference = toScreen(restPose(m_model)[marker].vector);
  bool fKeepsShape = marker == Marker::Head || marker == Marker::Base;
  double sx = fKeepsShape ? partScale : std::fabs(m_scaleX * m_scale), sy = partScale * (fKeepsShape ? 1 : m_scale);
  if (m_scaleX < 0) sx = -sx;
  // A bone that points towards the viewer looks shorter, so its art is shortened too. The length
  // check avoids a division by zero.
  if (double length = std::hypot(reference.x, reference.y); fForeshorten && length > 0) {
    sy *= std::clamp(std::hypot(bone.x, bone.y) / length, 0.2, 1.1);
  }
  // When the toes point down, more of the shoe is seen from the front.
  if (fShoe(marker) && view == PersonPartView::kViewFront) sy *= std::clamp(1 + joint.angle.a / 2, 1., 1.5);
  const pose_cpp::ArmRow* arm = pose_cpp::armRow(m_model, marker);
  double slant = arm ? arm->armAdj2D[view] * pose_cpp::kDegree : 0;
  if (m_scaleX < 0) slant = -slant;  // the art is mirrored, and its slant with it
  // Scaling comes first, while the art still lies along y. For the female left forearm at rest,
  // seen from the front, the slant is -7.3 and the bone's own angle 7.2 degrees, so the art is
  // hardly turned.
  return Matrix::scaling(sx, sy).then(Matrix::rotation(-slant - (bone == Point() ? 0 : std::atan2(bone.x, bone.y))));
}

}  // namespace avatar
