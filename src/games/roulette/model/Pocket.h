#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/Geometry.h"
#include "base/Namespaces.h"

// The numbers of a wheel with two zeros, and all that can be bet on them.
namespace roulette {
using namespace app;

constexpr int32_t kDoubleZero = 37, kNumbers = 38;
// Clockwise.
constexpr std::array<int32_t, kNumbers> kWheel{0,  28, 9,  26, 30, 11, 7, 20, 32, 17, 5, 22, 34, 15, 3, 24, 36, 13, 1,
                                               37, 27, 10, 25, 29, 12, 8, 19, 31, 18, 6, 21, 33, 16, 4, 23, 35, 14, 2};

bool fRed(int32_t number);
uint32_t colorOf(int32_t number);
// "17", "00".
std::string stNumber(int32_t number);
// Of the middle of its pocket, clockwise from the top.
double radOnWheel(int32_t number);

// Distances from the wheel's middle.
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
  // The server's other names for two of these. They are read, and never sent.
  kStreetOther = 23,
  kDoubleStreetOther = 27,
};

// Where a bet lies, as the server names it: inside bets by their numbers, rising; dozens and columns from 1; low 1 and
// high 2; red and even 0, black and odd 1.
struct BetLocation {
  int32_t type = 0;
  std::vector<int32_t> rgServerID;

  bool hasValue(int32_t number) const;
  bool matches(const BetLocation& other) const;
};

// A place on the layout, in the room's coordinates.
struct Pocket {
  BetLocation betLocation;
  // What is touched. Where several overlap, the smallest counts.
  Rect rect;

  int32_t type() const { return betLocation.type; }
  Point getChipPosition() const { return rect.center(); }
  // It is a printed field, and no line or corner between such.
  bool fField() const { return type() == kStraightUp || type() >= kDozen; }
  // To 1.
  int32_t payout() const;
  std::string stkeyName() const;

  static constexpr Rect kRcLayout{110, 620, 2660, 1060};
  static std::span<const Pocket> all();
  static const Pocket& getNumberPocket(int32_t number) { return all()[number]; }
  // These two may find none.
  static const Pocket* getPocketFromBetLocation(const BetLocation& betLocation);
  static const Pocket* at(Point point);
};

}  // namespace roulette
