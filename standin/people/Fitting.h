#pragma once

#include <array>
#include <map>
#include <span>
#include <string>

#include "avatar/model/Pose.h"
#include "standin/people/Solid.h"

namespace standin::people {

using avatar::Marker;

// One view of one part of an item.
struct Part {
  std::string stName;
  Marker marker;
  int layer;
  Sketch sketch;
  Point pivot;
  // Of a head: where the features of the face go, by their numbers.
  std::map<int, Point> regs;
  // Takes away the hair that it covers.
  bool fErase = false;

  // Looks shorter when it points at us.
  bool fForeshortened = false;
  // How many of the client's frames each of its own lasts.
  int dframe = 1;
};

// An item being drawn for one body in one view. All is drawn where it is on somebody who stands still at the origin.
struct Fitting {
  bool fMale;
  int view;
  uint32_t color = 0, accent = 0;
  // Which head, or which of the things that one function draws.
  int variant = 0;
  // The body is in the clothes, except on their pictures for the shops.
  bool fSkin = true;
  std::vector<Part> rgpart;

  double angle() const { return avatar::PersonPartView::ViewAngles[view]; }
  // 1 where the figure looks to the right, -1 to the left.
  double facing() const { return view == 6 ? 0 : view < 3 ? -1 : view > 3; }
  bool fSide() const { return view == 1 || view == 5; }
  bool fBack() const { return view == 6; }
  const avatar::Position& joint(Marker marker) const { return avatar::restPose(fMale)[marker].point; }
  Point project(const avatar::Position& point, double tilt = 0) const;
  Solid solid(const std::vector<Ring>& rings) const { return {rings, angle()}; }
  // Heights are the figure's.
  Part& put(std::string stName, Marker marker, int layer, Sketch sketch);
  // Heights count from the head's joint.
  Part& putOnHead(std::string stName, int layer, const Sketch& sketch);
};

// A design of one kind of thing, and the colours in which it is to be had.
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

// Clothes.cpp
std::span<const Cut> tops(), bottoms(), dresses(), coats();
// For portraits: no shop has them.
std::span<const Cut> costumeTops();
void drawVest(Fitting& fitting);
void drawBriefs(Fitting& fitting);
// HandsAndFeet.cpp
std::span<const Cut> shoes(), gloves(), tattoos();
void drawBareFeet(Fitting& fitting);
// Variant 1 holds a tankard.
void drawHands(Fitting& fitting);
constexpr int kVariantGloves = 2;
// Faces.cpp. The variant of a head or a beard is that of the head.
std::span<const Cut> heads(), beards(), eyes(), brows(), noses(), mouths();
Solid skull(const Fitting& fitting, int variant = 0);
// Hair.cpp
std::span<const Cut> hairstyles(), hats(), glasses();
// It hides the hair above its brim.
void putHat(Fitting& f, const Sketch& sketch, double cBrim);
// Costumes.cpp: what only portraits wear, and only from the front.
std::span<const Cut> headgear(), trimmings();
// Props.cpp
std::span<const Cut> boards(), cars(), potions();
// Variant 0 offers a quest, 1 help.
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
