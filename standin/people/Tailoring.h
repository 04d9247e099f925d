#pragma once

#include "standin/people/Fitting.h"

// The body, and the means to cover it. A limb, or the trunk, is drawn whole and then cut at its joints.

namespace standin::people {

constexpr Kavatarcolor kSkin = Kavatarcolor::Skin;
inline const Ink kCrease{0x2A0A24, 0.32};

struct Heights {
  double neck, chest, waist, hip, crotch;
};
Heights heights(const Fitting& f);
Solid trunk(const Fitting& f);
// The left ones.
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

// All that lies between two heights.
Line between(double cFrom, double cTo);
// Pieces end in balls, so that joints stay closed when they bend.
Line ball(const Solid& solid, double c);
Sketch piece(const Sketch& whole, const Lines& region, Sketch beneath = {});
// Of two pieces at a joint, the one that lies beneath has the line around it.
Sketch capOutline(const Solid& solid, double c, const Ink& ink);

enum class Weave { Plain, Stripes, Dots, Check, Flowers, Sequins, Ribs, Pleats, Satin, Glitter };

struct Cloth {
  Ink ink;
  Weave weave = Weave::Plain;
  uint32_t accent = dye::kLinen;
};

// Fills an area of a solid, and leaves the sketch clipped to it for details, until `finish` shades it.
void cover(Sketch& sketch, const Solid& solid, const Lines& area, const Cloth& cloth, bool fOutline = true);
void finish(Sketch& sketch, const Solid& solid);
// Both, all the way round between two heights.
void tube(Sketch& sketch, const Solid& solid, double cFrom, double cTo, const Cloth& cloth);
// Points of light that come and go one after the other, as their own part over the cloth. The places are those of a
// solid; a picture shows the first.
void putGlints(Fitting& f, const char* stName, Marker marker, int layer, const Solid& solid, const Line& places);

}  // namespace standin::people
