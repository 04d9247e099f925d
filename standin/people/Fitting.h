#pragma once

#include <array>
#include <map>
#include <span>
#include <string>

#include "avatar/model/Pose.h"
#include "standin/people/Solid.h"

namespace standin::people {

using avatar::Marker;

// One part of an item, in one view.
struct Part {
  std::string stName;
  Marker marker;
  int layer;
  Sketch sketch;
  Point pivot;
  // Set for a head: the places for the features of the face, by their numbers.
  std::map<int, Point> regs;
  // True if the part hides the hair that it covers.
  bool fErase = false;

  // True if the part is drawn shorter when it points towards the viewer.
  bool fForeshortened = false;
  // How many of the client's frames each of its own lasts.
  int dframe = 1;
};

// An item while it is being drawn, for one body and in one view. Everything is drawn where it would be on a person who
// stands still at the origin.
struct Fitting {
  bool fMale;
  int view;
  uint32_t color = 0, accent = 0;
  // The number of the head, or of one of several things that the same function draws.
  int variant = 0;
  // True if the clothes are on a body. Only in the shops' pictures they aren't.
  bool fSkin = true;
  std::vector<Part> rgpart;

  double angle() const { return avatar::PersonPartView::ViewAngles[view]; }
  // 1 if the figure looks to the right, -1 if to the left.
  double facing() const { return view == 6 ? 0 : view < 3 ? -1 : view > 3; }
  bool fSide() const { return view == 1 || view == 5; }
  bool fBack() const { return view == 6; }
  const avatar::Position& joint(Marker marker) const { return avatar::restPose(fMale)[marker].point; }
  Point project(const avatar::Position& point, double tilt = 0) const;
  Solid solid(const std::vector<Ring>& rings) const { return {rings, angle()}; }
  // Adds a part. Heights in the sketch are those of the figure.
  Part& put(std::string stName, Marker marker, int layer, Sketch sketch);
  // Adds a part on the head. Heights are measured from the head's joint.
  Part& putOnHead(std::string stName, int layer, const Sketch& sketch);
};

// A design for one kind of item, and the colours in which it exists.
struct Cut {
  enum Sex { kWomen, kMen, kAll };
  struct Colorway {
    const char* stName = nullptr;
    uint32_t color = 0, accent = 0;
  };

  Sex sex;
  const char* stName;
  void (*draw)(Fitting& fitting);
  std::array<Colorway, 4> colorways = {};
  int variant = 0;
};

// These are defined in Clothes.cpp.
std::span<const Cut> tops(), bottoms(), dresses(), coats();
// Clothes for portraits, which no shop sells.
std::span<const Cut> costumeTops();
void drawVest(Fitting& fitting);
void drawBriefs(Fitting& fitting);
// These are defined in HandsAndFeet.cpp.
std::span<const Cut> shoes(), gloves(), tattoos();
void drawBareFeet(Fitting& fitting);
// Draws the hands. In variant 1 they hold a tankard.
void drawHands(Fitting& fitting);
constexpr int kVariantGloves = 2;
// These are defined in Faces.cpp. Heads and beards have a variant for each head.
std::span<const Cut> heads(), beards(), eyes(), brows(), noses(), mouths();
Solid skull(const Fitting& fitting, int variant = 0);
// These are defined in Hair.cpp.
std::span<const Cut> hairstyles(), hats(), glasses();
// Adds a hat, which hides the hair above its brim.
void putHat(Fitting& f, const Sketch& sketch, double cBrim);
// What only portraits wear, and only from the front: defined in Costumes.cpp.
std::span<const Cut> headgear(), trimmings();
// These are defined in Props.cpp.
std::span<const Cut> boards(), cars(), potions();
// Draws the sign that floats over somebody: variant 0 offers a quest, 1 offers help.
void drawSign(Fitting& fitting);

namespace dye {
using Colorway = Cut::Colorway;
constexpr uint32_t kLinen = 0xFBF6EE, kGilt = 0xF0C04A, kSoot = 0x2E2A38;
constexpr Colorway kWhite{"White", kLinen, 0xD8434E}, kBlack{"Black", 0x423D50, kGilt}, kGrey{"Grey", 0x8F95A3, kLinen},
    kRed{"Red", 0xD8393F, kLinen}, kWine{"Wine", 0x8F2547, kGilt}, kCoral{"Coral", 0xF67F68, kLinen},
    kPink{"Pink", 0xF39BBB, kLinen}, kOrange{"Orange", 0xF08A2C, kLinen}, kYellow{"Yellow", 0xF6C945, kLinen},
    kGold{"Gold", 0xDDAA3C, 0xFFF3C4}, kGreen{"Emerald", 0x1F9465, kLinen}, kOlive{"Olive", 0x77824A, 0xE9DDB8},
    kMint{"Mint", 0x93DCC0, kLinen}, kTeal{"Teal", 0x1F9DA6, 0xFFE9B0}, kSky{"Sky Blue", 0x8FC4EE, kLinen},
    kBlue{"Blue", 0x3B76D1, kLinen}, kNavy{"Navy", 0x2C3C6E, kLinen}, kDenim{"Blue", 0x4670A8, 0xE2B56A},
    kFaded{"Faded", 0x8AADD2, 0xF1DDB0}, kPurple{"Purple", 0x7D4BC0, 0xFFD98A}, kLilac{"Lilac", 0xBBA0E6, kLinen},
    kSand{"Sand", 0xD9BE90, 0x7A4A2B}, kBrown{"Brown", 0x84502F, 0xE9CF9F};
}  // namespace dye

}  // namespace standin::people
