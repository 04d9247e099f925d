// The kind "dealer" of skeletons: a person from the waist up, with joints at the neck, shoulders and elbows.
#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "standin/Feature.h"
#include "standin/art/Motion.h"
#include "standin/people/Item.h"

namespace standin {
namespace peopleDealer_cpp {

using namespace people;
using enum Marker;

// Heights on the figure of the waist and the top of the head.
constexpr double kWaist = 262, kTop = 620;

// The angles of an arm, in degrees from hanging down, away from the body. The forearm is independent of the upper arm.
struct Arm {
  double upper, fore;
};
constexpr Arm kResting{18, -68};

struct Moment {
  double at;
  Arm left = kResting, right = kResting;  // as seen on the screen
  double tilt = 0, lean = 0, rise = 0;
  Mood mood = Mood::Friendly;
};

struct Gesture {
  std::vector<Moment> moments;
  int times = 1;
};

Gesture idle() {
  return {{{0},
           {.at = 1.6, .tilt = 2, .rise = 2},
           {.at = 2.4, .tilt = 1, .rise = 1, .mood = Mood::Blinking},
           {.at = 2.53, .tilt = 1, .rise = 1},
           {4}},
          0};
}

// Points at a seat. Seat 1 is at the left of the screen, and 5 at the right.
Moment pointing(int seat, double at) {
  constexpr Arm kArms[] = {{58, 72}, {34, 42}, {2, -14}};
  double side = std::clamp(seat - 3, -2, 2);
  Moment moment{.at = at, .tilt = side * 3, .lean = side * 2};
  (side < 0 ? moment.left : moment.right) = kArms[2 - int(std::abs(side))];
  return moment;
}

Gesture dealing(bool fLeft) {
  constexpr Arm kAtDeck{8, -95}, kThrown{30, 34};
  Gesture gesture{{{0}, {.at = 0.12}, {.at = 0.3, .tilt = fLeft ? -2. : 2.}, {0.5}}};
  (fLeft ? gesture.moments[1].left : gesture.moments[1].right) = kAtDeck;
  (fLeft ? gesture.moments[2].left : gesture.moments[2].right) = kThrown;
  return gesture;
}

// A movement from rest, to and fro between two moments, and back to rest.
Gesture swaying(Moment one, Moment other, int count, double seconds) {
  Gesture gesture{{{.at = 0, .mood = one.mood}}};
  for (int i = 0; i < count; ++i) {
    gesture.moments.push_back(i % 2 ? other : one);
    gesture.moments.back().at = 0.3 + i * seconds;
  }
  gesture.moments.push_back({gesture.moments.back().at + 0.4});
  return gesture;
}

Gesture gestureOf(const std::string& name) {
  using enum Mood;
  auto fIs = [&](std::initializer_list<std::string_view> patterns) {
    return std::ranges::any_of(patterns, [&](std::string_view pattern) { return fMatches(pattern, name); });
  };
  if (fIs({"point_*"})) {
    int seat = std::atoi(name.c_str() + 6);
    if (fIs({"*_pause"})) return {{pointing(seat, 0), pointing(seat, 1)}};
    if (fIs({"*_end"})) return {{pointing(seat, 0), {0.25}}};
    return {{{0}, pointing(seat, 0.3)}};
  }
  if (fIs({"deal*", "draw*"})) return dealing(name.ends_with('2'));
  if (fIs({"win2", "pos_big", "cheer*"})) {
    return swaying({0, {125, 160}, {125, 160}, 4, 0, 8, Laughing}, {0, {100, 170}, {100, 170}, -4, 0, 0, Laughing}, 4,
                   0.22);
  }
  if (fIs({"win*", "pos_*", "clap*"})) {
    return swaying({0, {12, -140}, {12, -140}, 3, 0, 2, Laughing}, {0, {20, -165}, {20, -165}, 3, 0, 0, Laughing}, 6,
                   0.13);
  }
  if (fIs({"lose2", "neg_big", "push", "shrug*"})) {
    Moment shrug{0, {16, 112}, {16, 112}, 7, 0, 6, name == "push" ? Friendly : Sad};
    return swaying(shrug, shrug, 2, 0.6);
  }
  if (fIs({"lose*", "neg_*"})) {
    return swaying({.tilt = 6, .rise = -5, .mood = Sad}, {.tilt = -6, .rise = -5, .mood = Sad}, 3, 0.3);
  }
  if (fIs({"wave*", "greet*", "on"})) {
    return swaying({0, kResting, {45, 150}, -3, 0, 0, Laughing}, {0, kResting, {45, 185}, -3, 0, 0, Laughing}, 4, 0.2);
  }
  if (fIs({"sway*"})) {
    return swaying({0, {70, 100}, {10, -100}, -5, 4, 0, Laughing}, {0, {10, -100}, {70, 100}, 5, -4, 0, Laughing}, 4,
                   0.5);
  }
  if (fIs({"preen*"})) {
    return swaying({0, kResting, {95, 215}, -7, 0, 0, Blinking}, {0, kResting, {105, 190}, -3}, 2, 0.5);
  }
  if (fIs({"talk*", "call*"})) {
    return swaying({0, kResting, {18, 100}, 2, 0, 0, Laughing}, {0, kResting, {18, 108}}, 5, 0.15);
  }
  return idle();
}

std::string headIn(Mood mood) {
  return text("head", int(mood));
}

Rig::Animation animationOf(const std::string& name) {
  Gesture gesture = gestureOf(name);
  std::vector<Rig::Track> tracks{{"body"},         {"head"},      {"hair"},         {"arm_left"},
                                 {"forearm_left"}, {"arm_right"}, {"forearm_right"}};
  for (const Moment& moment : gesture.moments) {
    double at = moment.at;
    // The waist always stays at the edge. So the body is stretched to make it rise.
    const Rig::Key keys[] = {{.at = at, .turn = moment.lean, .scaleY = 1 + moment.rise / (kTop - kWaist)},
                             {.at = at, .turn = moment.tilt, .picture = headIn(moment.mood)},
                             {.at = at, .turn = moment.tilt},
                             {.at = at, .turn = moment.left.upper},
                             {.at = at, .turn = moment.left.fore - moment.left.upper},
                             {.at = at, .turn = -moment.right.upper},
                             {.at = at, .turn = moment.right.upper - moment.right.fore}};
    for (std::size_t i = 0; i < tracks.size(); ++i) tracks[i].keys.push_back(keys[i]);
  }
  return {name, gesture.moments.back().at, gesture.times, tracks, 0.12};
}

// Cuts a figure in its rest pose into pieces.
class Cutter {
 public:
  Cutter(const Look& look, Rig& rig)
      : scale(look.height / (kTop - kWaist)), m_person(dressed(dealerOf(look))), m_rig(rig) {}

  const double scale;

  Point joint(Marker marker) const {
    const avatar::Position& point = avatar::restPose(m_person.fMale)[marker].point;
    return Point{point.a, -point.c} * scale;
  }

  void cut(const std::string& name, Point joint, const Showing& showing) {
    Sketch sketch = figure(m_person.rgitem, m_person.fMale, avatar::restPose(m_person.fMale), 0, true, showing);
    Matrix matrix{scale, 0, 0, scale, -joint.x, -joint.y};
    Rect rect = matrix.apply(sketch.bounds().grown(3, 3));
    if (name == "body") rect.height = -rect.y;
    m_rig.pieces.push_back({name, rect, [=, colors = m_person.colors](Brush& brush) {
                              brush.canvas.transform(matrix);
                              sketch.draw(brush.canvas, colors);
                            }});
  }

 private:
  static Sitter dealerOf(const Look& look) {
    Sitter sitter = sitterOf(look);
    if (sitter.stRole.empty()) sitter.stRole = "dealer";
    return sitter;
  }

  const Dressed m_person;
  Rig& m_rig;
};

Rig makeDealer(const Look& look, std::span<const services::ListedArmature> listed) {
  Rig rig;
  Cutter cutter(look, rig);
  Point waist{0, -kWaist * cutter.scale}, neck = cutter.joint(Head);
  cutter.cut("body", waist, {{Neck, TorsoUpper, TorsoLower, Pelvis, LegUpperLeft, LegUpperRight}});
  for (Mood mood : {Mood::Friendly, Mood::Laughing, Mood::Sad, Mood::Blinking}) {
    cutter.cut(headIn(mood), neck, {.markers = {Head}, .mood = mood, .depth = Showing::Depth::Front});
  }
  cutter.cut("hair", neck, {.markers = {Head}, .depth = Showing::Depth::Behind});

  std::string stOrigin = look.option("origin");
  Point foot{0, stOrigin == "top" ? look.height : stOrigin == "bottom" ? 0 : look.height / 2};
  // Bones are drawn in their order, and a parent has to come before its children. So the body's own picture is on a
  // second bone.
  std::vector<Rig::Bone> bones{{"body", "", foot}, {"hair", "body", neck - waist, "hair"}}, arms;
  for (auto [side, shoulder] : {std::pair{"_left", ArmUpperRight}, {"_right", ArmUpperLeft}}) {
    Marker elbow = Marker(int(shoulder) + 1), hand = Marker(int(shoulder) + 2);
    std::string stArm = text("arm", side), stForearm = text("forearm", side);
    // An arm turns around the middle of its shoulder, and not around the top.
    Point pivot = cutter.joint(shoulder) + Point{0, 10 * cutter.scale};
    cutter.cut(stArm, pivot, {{shoulder}});
    cutter.cut(stForearm, cutter.joint(elbow), {{elbow, hand}});
    bones.push_back({stArm, "body", pivot - waist, stArm});
    arms.push_back({stForearm, stArm, cutter.joint(elbow) - pivot, stForearm});
  }
  bones.insert(bones.end(), {{"trunk", "body", {}, "body"}, {"head", "body", neck - waist, headIn({})}});
  bones.insert(bones.end(), arms.begin(), arms.end());

  for (const services::ListedArmature& armature : listed) {
    Rig::Armature& made = rig.armatures.emplace_back(Rig::Armature{armature.name, bones});
    for (const std::string& name : armature.rganimation) made.animations.push_back(animationOf(name));
  }
  return rig;
}

const Feature feature{RigKind{"dealer", &makeDealer}};

}  // namespace peopleDealer_cpp
}  // namespace standin
