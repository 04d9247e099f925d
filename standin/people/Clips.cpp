#include <algorithm>
#include <charconv>
#include <vector>

#include "standin/people/Stance.h"

// Animations of people. The client doesn't return an avatar to its rest pose after a clip, so each clip has to end in
// the pose that is to stay.

namespace standin::people {

namespace clips_cpp {

using Arm = Stance::Arm;
using Leg = Stance::Leg;

// A moment of a movement, and the person who makes it.
struct Moment {
  double t;  // how much of the movement is over, from 0 to 1
  double seconds;
  bool fMale;

  // The number of beats since the start. Dances have two a second. `sway` goes to one side with each beat, and `bounce`
  // is 1 on the beat.
  double beat() const { return seconds * 2; }
  double sway(double speed = 1, double late = 0) const { return std::sin((beat() * speed - late) * M_PI); }
  double bounce(double speed = 1) const { return sway(speed) * sway(speed); }
  // A movement from 0 to 1 and back, which rests at both ends.
  double side(double speed = 1) const { return 0.5 + 0.5 * std::clamp(sway(speed) * 1.5, -1., 1.); }
};

double eased(double share) {
  share = std::clamp(share, 0., 1.);
  return share * share * (3 - 2 * share);
}

Arm mixed(const Arm& from, const Arm& to, double share) {
  return people::mixed(Stance{from}, Stance{to}, share).left;
}

constexpr Arm kOnHip{0, 36, 14, -42}, kUp{10, 150, 0, 160}, kGuard{20, 16, 130, -16}, kCarrying{10, 4, 76, -4},
    kPointUp{8, 135, 0, 132}, kPointDown{24, 0, 30, -84}, kWide{6, 80, 0, 82}, kFlexed{8, 76, 0, 170},
    kAtFace{62, 4, 156, -40};

void crouch(Stance& s, double deg, double spread = 4) {
  s.legLeft = s.legRight = {deg, spread + deg * 0.3, deg * 2};
  s.lean += deg * 0.25;
}

// Moves the hips to the left, while the shoulders stay.
void swingHips(Stance& s, double share) {
  s.legLeft.out -= 6 * share;
  s.legRight.out += 6 * share;
  s.hips += 5 * share;
  s.bend -= 6 * share;
}

// Lifts a knee: the left one if the share is positive, and the right one if it is negative.
void lift(Stance& s, double share, const Leg& raised) {
  Leg& leg = share > 0 ? s.legLeft : s.legRight;
  leg = people::mixed(Stance{.legLeft = leg}, Stance{.legLeft = raised}, std::fabs(share)).legLeft;
}

// Dances

void disco(Stance& s, const Moment& m) {
  crouch(s, 10 * m.bounce(), 7);
  swingHips(s, -m.sway());
  s.left = kOnHip;
  s.right = mixed(kPointDown, kPointUp, m.side());
  s.tilt = -6 * m.sway();
}

void raiseTheRoof(Stance& s, const Moment& m) {
  crouch(s, 18 * (1 - m.bounce()), 6);
  s.left = s.right = mixed(kFlexed, kUp, m.bounce());
  swingHips(s, m.sway(0.5));
}

void twist(Stance& s, const Moment& m) {
  crouch(s, 14 + 16 * m.bounce(0.25));
  s.turn = 26 * m.sway(2);
  s.twist = -36 * m.sway(2);
  s.left = {10, 30, 70, 20 + 30 * m.sway(2)};
  s.right = {10, 30, 70, 20 - 30 * m.sway(2)};
}

void stepAndClap(Stance& s, const Moment& m) {
  crouch(s, 8 * m.bounce(), 2 + 9 * (1 - m.bounce()));
  s.aside = 34 * m.sway();
  s.left = s.right = mixed({20, 34, 50, 70}, {24, 12, 110, -38}, m.bounce());
  s.tilt = 7 * m.sway();
}

void runningMan(Stance& s, const Moment& m) {
  s.turn = 35;
  crouch(s, 8, 1);
  lift(s, m.sway(1.5), {68, 2, 95, 25});
  s.left = {-34 * m.sway(1.5), 12, 80 - 34 * m.sway(1.5), 0};
  s.right = {34 * m.sway(1.5), 12, 80 + 34 * m.sway(1.5), 0};
  s.planted = 0.3;
}

void swayArms(Stance& s, const Moment& m) {
  crouch(s, 6 * m.bounce(), 6);
  swingHips(s, -m.sway(0.5));
  s.left = {8, 152 - 16 * m.sway(0.5), 0, 166 - 34 * m.sway(0.5, 0.15)};
  s.right = {8, 152 + 16 * m.sway(0.5), 0, 166 + 34 * m.sway(0.5, 0.15)};
  s.tilt = 8 * m.sway(0.5);
}

void robot(Stance& s, const Moment& m) {
  double jerk = std::clamp(m.sway() * 4, -1., 1.);
  crouch(s, 6, 7);
  s.left = {8, 82, 0, 84 + 86 * jerk};
  s.right = {8, 82, 0, 84 - 86 * jerk};
  s.look = 34 * std::clamp(m.sway(0.5) * 5, -1., 1.);
  s.bend = 5 * jerk;
}

void kicks(Stance& s, const Moment& m) {
  s.turn = -35;
  s.left = s.right = kOnHip;
  lift(s, m.sway() * std::fabs(m.sway()), {72, 6, 8, -30});
  s.jump = 12 * m.bounce();
  s.lean = -7 * m.bounce();
  s.planted = 0;
}

void pirouette(Stance& s, const Moment& m) {
  double spin = eased(std::fmod(m.t * 2, 1) * 2 - 0.7), spinning = std::sin(spin * M_PI);
  crouch(s, 12 * m.bounce() * (1 - spinning));
  lift(s, spinning, {40, 20, 90, 40});
  s.turn = std::remainder(360 * spin, 360);
  s.left = s.right = mixed(mixed(kWide, {10, 40, 10, 60}, m.bounce()), {10, 150, 0, 205}, spinning);
  s.planted = 1 - spinning;
}

void chicken(Stance& s, const Moment& m) {
  crouch(s, 10 + 20 * m.bounce(0.5), 6);
  s.left = s.right = {0, 22 + 46 * m.bounce(2), 40, -110};
  s.nod = 12 * m.sway(2);
  s.look = 30 * m.sway(0.25);
}

void hula(Stance& s, const Moment& m) {
  crouch(s, 12, 4);
  swingHips(s, 1.3 * m.sway(1.5));
  Arm near{10, 74 + 12 * m.sway(2), 0, 84 + 26 * m.sway(2, 0.4)}, across{40, 16, 40, -84 + 14 * m.sway(2)};
  s.left = mixed(across, near, m.side(0.25));
  s.right = mixed(near, across, m.side(0.25));
  s.tilt = 7 * m.sway(0.25);
}

void starJumps(Stance& s, const Moment& m) {
  double open = m.bounce(0.75);
  crouch(s, 16 * (1 - open), 16 * open);
  s.jump = 44 * open * open;
  s.left = s.right = mixed({10, 14, 30, 10}, kPointUp, open);
}

constexpr void (*kDances[])(Stance&, const Moment&) = {&disco,      &raiseTheRoof, &twist, &stepAndClap,
                                                       &runningMan, &swayArms,     &robot, &kicks,
                                                       &pirouette,  &chicken,      &hula,  &starJumps};

// Gestures

void wave(Stance& s, const Moment& m) {
  s.right = {10, 66, 0, 166 + 20 * m.sway(2.5)};
  s.tilt = -5;
}

void cheer(Stance& s, const Moment& m) {
  s.left = s.right = mixed(kFlexed, kPointUp, m.bounce(1.5));
  s.nod = -8;
}

void applaud(Stance& s, const Moment& m) {
  s.left = s.right = {22, 12, 112, -46 + 40 * m.bounce(3)};
  s.tilt = 4;
}

void leap(Stance& s, const Moment& m) {
  crouch(s, 22 * (1 - m.bounce()));
  s.jump = 50 * m.bounce() * m.bounce();
  s.left = s.right = mixed(kGuard, kPointUp, m.bounce());
}

void pumpFist(Stance& s, const Moment& m) {
  s.right = mixed({10, 30, 20, 160}, {10, 100, 0, 168}, m.bounce(1.5));
  s.tilt = 4;
}

void shrug(Stance& s, const Moment&) {
  s.left = s.right = {8, 18, 24, 104};
  s.tilt = 10;
}

void coverFace(Stance& s, const Moment& m) {
  s.right = kAtFace;
  s.nod = 14;
  s.lean = 6;
  s.tilt = 5 * m.sway(2);
}

void despair(Stance& s, const Moment& m) {
  s.left = s.right = {20, 118, 0, 226};
  s.bend = 6 * m.sway();
  s.lean = 8;
  s.look = 26 * m.sway(1.5);
}

void blowKiss(Stance& s, const Moment& m) {
  swingHips(s, 0.8);
  s.left = kOnHip;
  s.right = mixed(kAtFace, {30, 40, 30, 105}, eased(m.t * 4 - 1.8));
  s.tilt = 8;
}

void mime(Stance& s, const Moment& m) {
  crouch(s, 8);
  s.aside = 24 * m.sway(0.5);
  s.left = mixed({30, 20, 20, 165}, kFlexed, m.side());
  s.right = mixed(kFlexed, {30, 20, 20, 165}, m.side());
  s.tilt = 8 * m.sway(0.5);
}

// Shows from all sides what it wears, and then as for a picture.
void turnAbout(Stance& s, const Moment& m) {
  double turning = eased((m.seconds - 0.1) / 1.2);
  s.left = s.right = {6, 18, 10, 26};
  s.turn = std::remainder(360 * turning, 360);
  s = people::mixed(s, posing(m.fMale, 4), eased((m.seconds - 1.1) / 0.35));
}

void standForPicture(Stance& s, const Moment& m) {
  s = people::mixed(posing(m.fMale, 2), posing(m.fMale, 5), eased((m.seconds - 1.4) / 0.4));
}

void stretch(Stance& s, const Moment& m) {
  s.left = s.right = {10, 156, 0, 196};
  s.bend = 9 * std::sin(m.t * 2 * M_PI);
}

void tapFoot(Stance& s, const Moment& m) {
  s.left = s.right = kOnHip;
  s.legRight = {10, 8, 6, -22 * m.bounce(2)};
  s.tilt = 5;
}

void lookAround(Stance& s, const Moment& m) {
  s.look = 34 * std::sin(m.t * 2 * M_PI);
}

void scratchHead(Stance& s, const Moment& m) {
  s.right = {16, 112, 0, 214 + 7 * m.sway(4)};
  s.tilt = 8;
}

struct Gesture {
  std::string_view stName;
  double seconds;
  void (*move)(Stance&, const Moment&);
};
constexpr Gesture kGestures[] = {
    {"wave_001", 2, &wave},
    {"cheer_001", 2.2, &cheer},
    {"cheer_002", 2.4, &leap},
    {"cheer_003", 2.2, &applaud},
    {"good_small", 1.6, &pumpFist},
    {"good_med", 2, &applaud},
    {"good_large", 2.5, &cheer},
    {"bad_small", 1.5, &shrug},
    {"bad_med", 2, &coverFace},
    {"bad_large", 2.5, &despair},
    {"flirt", 2.4, &blowKiss},
    {"model_001", 3.4, &turnAbout},
    {"model_002", 3, &standForPicture},
    {"mime_001", 4, &mime},
    {"fidget_01", 2.4, &tapFoot},
    {"fidget_001_01", 2.6, &stretch},
    {"fidget_002_01", 2.4, &lookAround},
    {"fidget_003_01", 2, &scratchHead},
};

// Standing, walking, sitting and riding

// Raises the arms that hold something: the ending of the name says which hands are full.
void hold(Stance& s, std::string_view stName) {
  if (stName.find("hold") == stName.npos) return;
  bool fBoth = stName.ends_with("_b") || stName.ends_with("_002");
  if (fBoth || stName.ends_with("_l")) s.left = kCarrying;
  if (fBoth || !stName.ends_with("_l")) s.right = kCarrying;
}

Stance idle(std::string_view stName, const Moment& m) {
  Stance s = relaxed(m.fMale), goal = s;
  if (stName.ends_with("stop_001")) goal = posing(m.fMale, 4);
  if (stName.ends_with("stop_003")) goal = posing(m.fMale, 3);
  if (stName.ends_with("stop_002")) swingHips(goal, -0.45), goal.tilt = -3;
  s = people::mixed(s, goal, eased(m.t * 1.6));
  if (stName.ends_with("stop_002")) s.look = 26 * std::sin(m.t * M_PI);
  s.nod += 3 * std::sin(m.t * M_PI);
  if (stName == "guitar_idle") s.left = {10, 34, 50, 80}, s.right = {10, 20, 50, -60 + 14 * m.sway(4)};
  return s;
}

// Walks on the spot. At 40 frames a second, the steps match the speed at which rooms move an avatar.
Stance walk(const Moment& m) {
  Stance s = relaxed(m.fMale);
  auto stride = [&](Leg& leg, Arm& arm, double phase) {
    double swing = std::max(0., std::cos(phase + 0.2)), push = std::max(0., -std::sin(phase - 0.5));
    leg = {27 * std::sin(phase) + 6 * swing, 0, 4 + 54 * swing * swing,
           34 * push * push - 12 * std::max(0., std::sin(phase))};
    arm.forward -= 20 * std::sin(phase);
    arm.foreForward += 12 - 26 * std::sin(phase);
  };
  double phase = m.t * 2 * M_PI;
  stride(s.legLeft, s.left, phase);
  stride(s.legRight, s.right, phase + M_PI);
  s.planted = 0;
  s.lean = 2;
  s.jump = 13 * std::pow(std::sin(phase), 2) - 3;
  s.hips = (m.fMale ? 1 : 2.5) * std::cos(phase);
  return s;
}

Stance sit(bool fMale) {
  Leg leg{fMale ? 77. : 76., fMale ? 15. : 3., fMale ? 104. : 108.};
  Arm arm{20, 4, 46, fMale ? -20. : -30.};
  return {.left = arm, .right = arm, .legLeft = leg, .legRight = leg, .lean = -2, .planted = 0, .seated = 1};
}

Stance ride(std::string_view stName, const Moment& m) {
  Stance s = relaxed(m.fMale);
  double rock = std::sin(m.t * 2 * M_PI);
  if (stName.find("jetpack") != stName.npos) {
    s.legLeft = s.legRight = {6, 1, 34, 40};
    s.jump = 70 + 8 * rock;
    s.tumble = stName.ends_with("idle") ? 0 : 16;
  } else if (stName.find("skates") != stName.npos) {
    crouch(s, 16);
    lift(s, rock, {-22, 20, 14, 10});
    s.left.forward = s.left.foreForward = 36 * rock;
    s.right.forward = s.right.foreForward = -36 * rock;
    s.lean = 16;
  } else {
    s.legLeft = {26 + 3 * rock, 0, 30 + 6 * rock};
    s.legRight = {3 * rock, 0, 28 + 6 * rock};
    s.lean = 10;
    s.left = s.right = stName.find("scooter") != stName.npos ? Arm{40, 6, 66, 0} : Arm{-10, 38 + 6 * rock, 10, 56};
  }
  if (stName.ends_with("intro")) return people::mixed(relaxed(m.fMale), s, eased(m.t));
  return stName.ends_with("outro") || stName.ends_with("stop") ? people::mixed(s, relaxed(m.fMale), eased(m.t)) : s;
}

// Dives off the edge of the pool. The pelvis reaches the water, 300 below the floor, when the room shows the splash.
Stance dive(std::string_view stName, const Moment& m) {
  bool fPencil = stName == "dive_pencil", fFlip = stName == "dive_flip";
  constexpr double kTakeOff = 0.5, kGravity = 4200;
  double untilSplash = (fPencil ? 1 : 1.3) - kTakeOff, flight = std::max(0., m.seconds - kTakeOff);
  Stance s = relaxed(m.fMale), air = s;
  crouch(s, 32 * std::sin(std::min(m.seconds / kTakeOff, 1.) * M_PI));
  air.legLeft = air.legRight = fPencil ? Leg{0, -1, 0, 45} : Leg{110, 4, 130, 30};
  air.left = air.right = fPencil ? Arm{8, 168, 0, 176} : Arm{50, 8, 80, -30};
  air.lean = fPencil ? 0 : 20;
  double share = eased(flight * 5);
  s = people::mixed(s, air, share);
  // For a figure in the air, the height is that of the pelvis, and not of the feet.
  s.seated = share;
  s.planted = 1 - share;
  double speed = kGravity * untilSplash / 2 - 580 / untilSplash;
  s.jump = std::max(-1000., speed * flight - kGravity * flight * flight / 2) + 110 * share;
  s.ahead = (fFlip ? 820 : 650) * std::min(flight / untilSplash, 1.);
  if (fFlip) s.tumble = 360 * eased(flight / untilSplash);
  return s;
}

}  // namespace clips_cpp

base::Ref<avatar::AnimDefinition> makeClip(std::string_view stName, bool fMale) {
  using namespace clips_cpp;
  base::Ref<avatar::AnimDefinition> clip = base::make<avatar::AnimDefinition>(fMale);
  auto film = [&](double seconds, auto stanceAt) {
    int clast = int(std::lround(seconds * 30));
    clip->frameRateMin = clip->frameRateMax = 30;
    clip->poses.clear();
    for (int frame = 0; frame <= clast; ++frame) {
      Stance stance = stanceAt(Moment{clast ? double(frame) / clast : 0, frame / 30., fMale});
      hold(stance, stName);
      clip->poses.push_back(poseOf(stance, fMale));
    }
    return clip;
  };
  // Makes a clip of a movement that begins and ends with standing at ease.
  auto perform = [&](double seconds, auto move) {
    return film(seconds, [&](const Moment& m) {
      Stance stance = relaxed(fMale);
      move(stance, m);
      return people::mixed(relaxed(fMale), stance, eased(std::min(m.seconds, seconds - m.seconds) / 0.35));
    });
  };

  if (stName == "static") return clip;
  if (stName.starts_with("idle_") || stName == "guitar_idle")
    return film(1.5, [&](const Moment& m) { return idle(stName, m); });
  if (stName.starts_with("dive_")) return film(1.7, [&](const Moment& m) { return dive(stName, m); });
  if (stName.starts_with("loco_")) {
    bool fBrief = stName.ends_with("tro") || stName.ends_with("stop");
    return film(fBrief ? 0.2 : 1.4, [&](const Moment& m) { return ride(stName, m); });
  }
  if (stName.starts_with("sit")) {
    clip->fConstantOffset = true;
    return film(0, [&](const Moment&) { return sit(fMale); });
  }
  if (stName.starts_with("walk_")) {
    film(1, &walk);
    clip->frameRateMin = clip->frameRateMax = 40;
    clip->animationType = avatar::AnimDefinition::kLoop;
    return clip;
  }
  if (auto gesture = std::ranges::find(kGestures, stName, &Gesture::stName); gesture != std::end(kGestures)) {
    return perform(gesture->seconds, gesture->move);
  }
  unsigned number = 0;
  if (stName.starts_with("dance_")) std::from_chars(stName.data() + 6, stName.data() + stName.size(), number);
  if (!number) return nullptr;
  // After the first twelve dances, the arms of one are combined with the legs of another.
  unsigned count = std::size(kDances), idance = (number - 1) % count, round = (number - 1) / count;
  return perform(4.5, [&](Stance& stance, const Moment& m) {
    Stance other = stance;
    kDances[idance](stance, m);
    kDances[(idance + round * 5) % count](other, m);
    stance.left = round % 2 ? other.right : other.left;
    stance.right = round % 2 ? other.left : other.right;
  });
}

}  // namespace standin::people
