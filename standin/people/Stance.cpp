#include "standin/people/Stance.h"

#include <algorithm>
#include <array>
#include <bit>

#include "standin/people/Sketch.h"

namespace standin::people {

using avatar::Marker;
using avatar::Position;

namespace stance_cpp {

constexpr double kSeat = 170;

// Turns a bone that hangs down towards the avatar's left, and then forwards.
Position swung(const Position& point, double degForward, double degLeft) {
  Position aside = avatar::rotatePointXYZ(point, {}, {0, -degLeft * kDegree, 0});
  return avatar::rotatePointXYZ(aside, {}, {-degForward * kDegree, 0, 0});
}

Position turned(const Position& point, double deg) {
  return avatar::rotatePointXYZ(point, {}, {0, 0, deg * kDegree});
}

}  // namespace stance_cpp

Stance relaxed(bool fMale) {
  Stance::Arm arm = fMale ? Stance::Arm{6, -2, 0, -8} : Stance::Arm{6, 3, -2, -2};
  return {arm, arm, {0, fMale ? 2. : 0.}, {0, fMale ? 2. : 0.}};
}

Stance posing(bool fMale, int number) {
  constexpr Stance::Arm kOnHip{0, 36, 14, -42}, kWaving{10, 40, 0, 166};
  Stance stance = relaxed(fMale);
  stance.legLeft.out = -2;
  stance.legRight = {3, 7, 6};
  stance.hips = 3;
  stance.bend = -1;
  stance.tilt = number % 2 ? 4 : -4;
  if (number % 4 != 3) stance.left = kOnHip;
  if (number % 4 == 1) stance.right = kWaving;
  if (number % 4 == 2) stance.right = kOnHip;
  return stance;
}

Stance mixed(const Stance& from, const Stance& to, double share) {
  using Numbers = std::array<double, sizeof(Stance) / sizeof(double)>;
  Numbers numbers = std::bit_cast<Numbers>(from), goal = std::bit_cast<Numbers>(to);
  for (std::size_t i = 0; i < numbers.size(); ++i) numbers[i] += (goal[i] - numbers[i]) * share;
  return std::bit_cast<Stance>(numbers);
}

avatar::Pose poseOf(const Stance& s, bool fMale) {
  using namespace stance_cpp;
  using enum Marker;
  const avatar::Pose& rest = avatar::restPose(fMale);
  avatar::Pose pose;
  // Attaches a marker to the end of a bone that has been turned by `turnParent`, and turns the marker's own bone.
  auto hang = [&](Marker marker, Marker parent, auto turnParent, auto turnOwn, double degTwist) {
    pose[marker] = {pose[parent].point + turnParent(rest[marker].point - rest[parent].point),
                    turnOwn(rest[marker].vector),
                    {0, 0, (s.turn + degTwist) * kDegree}};
  };
  // The trunk points upwards, so its angles are the opposite of those of bones that hang down.
  auto trunk = [&](double share) {
    return [=, &s](const Position& point) {
      return turned(swung(point, -s.lean * share, -s.bend * share), s.twist * share);
    };
  };
  auto hips = [&](const Position& point) { return swung(point, 0, s.hips * 0.4); };
  auto head = [&](const Position& point) { return trunk(0.4)(swung(point, -s.nod, -s.tilt)); };
  // A skirt hangs from the pelvis, and moves with the legs.
  auto skirt = [&](const Position& point) {
    return swung(point, std::clamp((s.legLeft.forward + s.legRight.forward) * 0.2, -8., 8.),
                 (s.legLeft.out - s.legRight.out) * 0.4);
  };
  hang(Pelvis, Pelvis, hips, skirt, 0);
  hang(TorsoLower, Pelvis, skirt, trunk(0.7), s.twist * 0.6);
  hang(TorsoUpper, TorsoLower, trunk(0.7), trunk(1), s.twist * 0.6);
  hang(Neck, TorsoUpper, trunk(1), trunk(0.9), s.twist * 0.6);
  hang(Head, Neck, trunk(0.9), head, s.twist * 0.6 + s.look);

  for (double side : {1, -1}) {
    const Stance::Arm& arm = side > 0 ? s.left : s.right;
    const Stance::Leg& leg = side > 0 ? s.legLeft : s.legRight;
    auto of = [side](Marker left) { return Marker(int(left) + (side > 0 ? 0 : 3)); };
    auto upper = [&](const Position& point) { return trunk(1)(swung(point, arm.forward, arm.out * side)); };
    auto fore = [&](const Position& point) { return trunk(1)(swung(point, arm.foreForward, arm.foreOut * side)); };
    auto hand = [&](const Position& point) { return fore(swung(point, 8, 4 * side)); };
    hang(of(ArmUpperLeft), TorsoUpper, trunk(1), upper, s.twist * 0.6);
    // The joint is at the top of the shoulder. It is moved when the arm is raised, since that would otherwise be too
    // far from the body.
    double raised = std::sin(std::clamp(arm.out, 0., 180.) * kDegree / 2);
    pose[of(ArmUpperLeft)].point += trunk(1)({-side * (fMale ? 5 : 3) * raised, 0, (fMale ? -21 : -17) * raised});
    hang(of(ArmLowerLeft), of(ArmUpperLeft), upper, fore, s.twist * 0.6);
    hang(of(HandLeft), of(ArmLowerLeft), fore, hand, s.twist * 0.6);

    auto thigh = [&](const Position& point) { return swung(point, leg.forward, leg.out * side); };
    auto shin = [&](const Position& point) {
      return swung(point, leg.forward - leg.knee, leg.out * side * (1 - leg.knee / 90));
    };
    auto foot = [&](const Position& point) { return swung(point, -leg.toes, 0); };
    hang(of(LegUpperLeft), Pelvis, hips, thigh, 0);
    hang(of(LegLowerLeft), of(LegUpperLeft), thigh, shin, 0);
    hang(of(ShoeLeft), of(LegLowerLeft), shin, foot, 0);
    pose[of(ShoeLeft)].angle.a = std::clamp(leg.toes, -60., 60.) * kDegree;
  }

  // When the toes point down, the heel is lifted.
  auto sole = [&](Marker shoe, const Stance::Leg& leg) {
    return pose[shoe].point.c - rest[shoe].point.c - 30 * std::sin(std::max(leg.toes, 0.) * kDegree);
  };
  double standing = -std::min(sole(ShoeLeft, s.legLeft), sole(ShoeRight, s.legRight));
  Position feet = pose[ShoeLeft].point + pose[ShoeRight].point;
  Position move{s.aside - feet.a / 2 * s.planted, -s.ahead - feet.b / 2 * s.planted,
                s.jump + standing + (kSeat - standing) * s.seated};
  for (avatar::Joint& joint : pose.values) {
    joint.point = turned(swung(joint.point, -s.tumble, 0) + move, s.turn);
    joint.vector = turned(swung(joint.vector, -s.tumble, 0), s.turn);
  }

  pose[Base] = rest[Base];
  return pose;
}

}  // namespace standin::people
