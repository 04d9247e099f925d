#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/Geometry.h"
#include "base/Namespaces.h"

// The numbers of a wheel with two zeros, and all bets on them.
namespace roulette {
using namespace app;

constexpr int32_t kDoubleZero = 37, kNumbers = 38;
// The numbers in their order on the wheel, clockwise.
constexpr std::array<int32_t, kNumbers> kWheel{0,  28, 9,  26, 30, 11, 7, 20, 32, 17, 5, 22, 34, 15, 3, 24, 36, 13, 1,
                                               37, 27, 10, 25, 29, 12, 8, 19, 31, 18, 6, 21, 33, 16, 4, 23, 35, 14, 2};

bool fRed(int32_t number);
uint32_t colorOf(int32_t number);
// A number as it is printed: "17", "00".
std::string stNumber(int32_t number);
// The angle of a number's pocket, clockwise from the top. It is that of the pocket's middle.
double radOnWheel(int32_t number);

// Radii of the wheel's parts.
constexpr double kRadiusBowl = 850, kRadiusTrack = 735, kRadiusRotor = 620, kRadiusPockets = 445;

enum Kbet : int32_t {
  kStraightUp = 1,
  kSplit,
  kStreet,
  kTrio,
  kSquare,
  kTopLine,
  kDoubleStreet,
  kDozen,
  kColumn,
  kLowHigh,
  kRedBlack,
  kEvenOdd,
  // Other codes that the server may use for a street and a double street. They are read, and never sent.
  kStreetOther = 23,
  kDoubleStreetOther = 27,
};

// The place of a bet, in the server's terms: for inside bets their numbers in rising order; for dozens and columns 1 to
// 3; 1 for low and 2 for high; 0 for red and even, 1 for black and odd.
struct BetLocation {
  int32_t type = 0;
  std::vector<int32_t> rgServerID;

  bool hasValue(int32_t number) const;
  bool matches(const BetLocation& other) const;
};

// A place on the table's layout where a bet can lie, in the room's coordinates.
struct Pocket {
  BetLocation betLocation;
  // The area that reacts to the pointer. Where several overlap, the smallest counts.
  Rect rect;

  int32_t type() const { return betLocation.type; }
  Point getChipPosition() const { return rect.center(); }
  // True for a printed field, and false for the lines and corners between fields.
  bool fField() const { return type() == kStraightUp || type() >= kDozen; }
  // The odds: a win pays so many to 1.
  int32_t payout() const;
  std::string stkeyName() const;

  static constexpr Rect kRcLayout{110, 620, 2660, 1060};
  static std::span<const Pocket> all();
  static const Pocket& getNumberPocket(int32_t number) { return all()[number]; }
  // These two return none if there is no such place.
  static const Pocket* getPocketFromBetLocation(const BetLocation& betLocation);
  static const Pocket* at(Point point);
};

}  // namespace roulette
