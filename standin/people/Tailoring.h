#pragma once

#include "standin/people/Fitting.h"

// The body and functions to dress it. A limb, or the trunk, is drawn as a whole and then cut at its joints.

namespace standin::people {

constexpr Kavatarcolor kSkin = Kavatarcolor::Skin;
inline const Ink kCrease{0x2A0A24, 0.32};

struct Heights {
  double neck, chest, waist, hip, crotch;
};
Heights heights(const Fitting& f);
Solid trunk(const Fitting& f);
// The left arm and the left leg.
Solid arm(const Fitting& f);
Solid leg(const Fitting& f);

struct Side {
  const char* stName;
  double sign;
  Marker armUpper, armLower, hand, legUpper, legLower, shoe;

  Solid of(const Solid& left) const { return sign > 0 ? left : left.mirrored(); }
  std::string named(const char* stPart) const { return std::string(stPart) + stName; }
};
using enum Marker;
constexpr Side kSides[] = {
    {"_left", 1, ArmUpperLeft, ArmLowerLeft, HandLeft, LegUpperLeft, LegLowerLeft, ShoeLeft},
    {"_right", -1, ArmUpperRight, ArmLowerRight, HandRight, LegUpperRight, LegLowerRight, ShoeRight}};

// The area of everything between two heights.
Line between(double cFrom, double cTo);
// The round end of a piece. With it, joints stay closed when they bend.
Line ball(const Solid& solid, double c);
Sketch piece(const Sketch& whole, const Lines& region, Sketch beneath = {});
// The outline around a joint's end, for the piece that lies below the other.
Sketch capOutline(const Solid& solid, double c, const Ink& ink);

enum class Weave { Plain, Stripes, Dots, Check, Flowers, Sequins, Ribs, Pleats, Satin, Glitter };

struct Cloth {
  Ink ink;
  Weave weave = Weave::Plain;
  uint32_t accent = dye::kLinen;
};

// `cover` fills an area of a solid, and leaves the sketch clipped to it so that details can be added. `finish` then
// shades it and ends the clipping.
void cover(Sketch& sketch, const Solid& solid, const Lines& area, const Cloth& cloth, bool fOutline = true);
void finish(Sketch& sketch, const Solid& solid);
// Covers and finishes everything between two heights.
void tube(Sketch& sketch, const Solid& solid, double cFrom, double cTo, const Cloth& cloth);
// Points of light that come and go one after the other, as their own part over the cloth. The places are those of a
// solid; a picture shows the first.
Part& putGlints(Fitting& f, const char* stName, Marker marker, int layer, const Solid& solid, const Line& places);

}  // namespace standin::people
