/*
 * Builds one table of all bets with their areas on the layout, and uses it to find the bet at a
 * point or the one that a message names. `Pocket::all` fills the table at its first call and
 * doesn't change it afterwards, so other code can keep pointers into it and compare them to tell
 * bets apart. Whether a bet covers a number is worked out from its type and ids, and a number's
 * colour and wheel angle from the number alone.
 */
#include "games/roulette/model/Pocket.h"

#include <algorithm>
#include <numbers>
#include <utility>

namespace roulette {
namespace pocket_cpp {

constexpr double kWidthCell = 190, kHeightCell = 240, kHeightOutside = 170, kTarget = 70;
// The numbers start at x 300, right of the zeros. 14 cells of 190 make up the layout's width of
// 2660, and 3 cells of 240 with 2 rows of 170 its height of 1060.
constexpr double kX = Pocket::kRcLayout.x + kWidthCell, kY = Pocket::kRcLayout.y, kYOutside = kY + 3 * kHeightCell;

struct Kind {
  int32_t payout;
  const char *stkey, *stkeyOtherSide = nullptr;
};
// The odds and names of bets, by their types from 1.
constexpr Kind kKinds[] = {{35, "qy.roulette.betStraightUp"},
                           {17, "qy.roulette.betSplit"},
                           {11, "qy.roulette.betStreet"},
                           {11, "qy.roulette.betTrio"},
                           {8, "qy.roulette.betSquare"},
                           {6, "qy.roulette.betTopLine"},
                           {5, "qy.roulette.betDoubleStreet"},
                           {2, "qy.roulette.betDozen"},
                           {2, "qy.roulette.betColumn"},
                           {1, "qy.roulette.betLow", "qy.roulette.betHigh"},
                           {1, "qy.roulette.betRed", "qy.roulette.betBlack"},
                           {1, "qy.roulette.betEven", "qy.roulette.betOdd"}};

int32_t plainType(int32_t type) {
  return type == kStreetOther ? kStreet : type == kDoubleStreetOther ? kDoubleStreet : type;
}

// The box of a number on the layout. Numbers go upwards, and then to the right.
Rect cellOf(int32_t number) {
  if (number == 0 || number == kDoubleZero) {
    return {kX - kWidthCell, number ? kY : kY + 1.5 * kHeightCell, kWidthCell, 1.5 * kHeightCell};
  }
  // 17 is in column 16 / 3 = 5 and row 2 - 16 % 3 = 1, so its box starts at x 1250, y 860. The
  // division must stay in integers to give whole columns.
  return {kX + (number - 1) / 3 * kWidthCell, kY + (2 - (number - 1) % 3) * kHeightCell, kWidthCell, kHeightCell};
}

Rect target(Point middle, double width = kTarget, double height = kTarget) {
  return {middle.x - width / 2, middle.y - height / 2, width, height};
}

void addAroundZeros(std::vector<Pocket>& pockets) {
  // `rows` counts cells from the middle of the zeros. The trios at y 860 and 980 are 70 high, so
  // one ends at 895 and the next begins at 945, which leaves `kBetween` = 50 for the split at 920.
  constexpr double kYMiddle = kY + 1.5 * kHeightCell, kBetween = kHeightCell / 2 - kTarget;
  auto add = [&](int32_t type, std::vector<int32_t> numbers, double rows, double height) {
    pockets.push_back({{type, std::move(numbers)}, target({kX, kYMiddle + rows * kHeightCell}, kTarget, height)});
  };
  pockets.push_back({{kSplit, {0, kDoubleZero}}, target({kX - kWidthCell / 2, kYMiddle}, kWidthCell)});
  add(kSplit, {3, kDoubleZero}, -1, kHeightCell);
  add(kTrio, {2, 3, kDoubleZero}, -0.5, kTarget);
  add(kSplit, {2, kDoubleZero}, -0.25, kBetween);
  add(kTrio, {0, 2, kDoubleZero}, 0, kTarget);
  add(kSplit, {0, 2}, 0.25, kBetween);
  add(kTrio, {0, 1, 2}, 0.5, kTarget);
  add(kSplit, {0, 1}, 1, kHeightCell);
  add(kTopLine, {0, 1, 2, 3, kDoubleZero}, 1.5, kTarget);
}

// Adds the bets on several numbers of which `n` is the lowest.
void addLinesOf(std::vector<Pocket>& pockets, int32_t n) {
  Rect cell = cellOf(n);
  // The number above is n + 1, the one to the right n + 3. So 17 adds the splits 17-18 and 17-20
  // and the square 17-18-20-21, but no street, as it isn't in the lowest row.
  bool fAbove = n % 3 != 0, fRight = n <= 33, fLowest = n % 3 == 1;
  if (fAbove) pockets.push_back({{kSplit, {n, n + 1}}, target({cell.center().x, cell.y}, cell.width)});
  if (fRight) pockets.push_back({{kSplit, {n, n + 3}}, target({cell.right(), cell.center().y}, kTarget, cell.height)});
  if (fAbove && fRight) pockets.push_back({{kSquare, {n, n + 1, n + 3, n + 4}}, target({cell.right(), cell.y})});
  if (fLowest) pockets.push_back({{kStreet, {n, n + 1, n + 2}}, target({cell.center().x, kYOutside}, cell.width)});
  if (fLowest && fRight) {
    pockets.push_back({{kDoubleStreet, {n, n + 1, n + 2, n + 3, n + 4, n + 5}}, target({cell.right(), kYOutside})});
  }
}

void addOutside(std::vector<Pocket>& pockets) {
  for (int32_t i = 0; i < 3; ++i) {
    pockets.push_back({{kDozen, {i + 1}}, {kX + 4 * i * kWidthCell, kYOutside, 4 * kWidthCell, kHeightOutside}});
    // Column 1 lies right of 34, column 2 right of 35, and column 3 right of 36.
    pockets.push_back({{kColumn, {i + 1}}, cellOf(34 + i).moved(kWidthCell, 0)});
  }
  Rect rect{kX, kYOutside + kHeightOutside, 2 * kWidthCell, kHeightOutside};
  for (auto [type, side] :
       {std::pair{kLowHigh, 1}, {kEvenOdd, 0}, {kRedBlack, 0}, {kRedBlack, 1}, {kEvenOdd, 1}, {kLowHigh, 2}}) {
    pockets.push_back({{type, {side}}, rect});
    rect.x += rect.width;
  }
}

}  // namespace pocket_cpp

// True for a red number. Up to 10, and from 19 to 28, those are the odd ones, and otherwise the even ones.
bool fRed(int32_t number) {
  return number > 0 && number < kDoubleZero && (number % 2 == 1) == ((number - 1) % 18 < 10);
}

uint32_t colorOf(int32_t number) {
  return number % kDoubleZero == 0 ? 0x1E9A58 : fRed(number) ? 0xC62F3B : 0x211A22;
}

std::string stNumber(int32_t number) {
  return number == kDoubleZero ? "00" : std::to_string(number);
}

double radOnWheel(int32_t number) {
  // 00 is at index 19 of 38, half a turn from 0. A number that isn't on the wheel gives a full
  // turn, as `find` then returns the end.
  return 2 * std::numbers::pi * double(std::ranges::find(kWheel, number) - kWheel.begin()) / kNumbers;
}

bool BetLocation::hasValue(int32_t number) const {
  if (type < kDozen || type > kEvenOdd) return std::ranges::count(rgServerID, number) > 0;
  if (number % kDoubleZero == 0 || rgServerID.empty()) return false;
  // In the order of the types from `kDozen`. 19 gives dozen 2, column 1, high (2), red (0) and odd
  // (1).
  const int32_t sides[] = {(number + 11) / 12, (number - 1) % 3 + 1, (number + 17) / 18, !fRed(number), number % 2};
  return rgServerID[0] == sides[type - kDozen];
}

bool BetLocation::matches(const BetLocation& other) const {
  using pocket_cpp::plainType;
  // The order of the ids doesn't matter: 6, 5, 4 matches the street 4, 5, 6.
  return plainType(type) == plainType(other.type) && std::ranges::is_permutation(rgServerID, other.rgServerID);
}

int32_t Pocket::payout() const {
  // The type must be from 1 to 12. That holds for the pockets of the table, while the server's
  // other codes 23 and 27 would be past the end of the array.
  return pocket_cpp::kKinds[type() - 1].payout;
}

std::string Pocket::stkeyName() const {
  const pocket_cpp::Kind& kind = pocket_cpp::kKinds[type() - 1];
  bool fOther = kind.stkeyOtherSide && betLocation.rgServerID[0] != (type() == kLowHigh ? 1 : 0);
  return fOther ? kind.stkeyOtherSide : kind.stkey;
}

std::span<const Pocket> Pocket::all() {
  using namespace pocket_cpp;
  static const std::vector<Pocket> table = [] {
    std::vector<Pocket> pockets;
    // The numbers must come first and in order, because `getNumberPocket` uses the number as
    // index.
    for (int32_t number = 0; number < kNumbers; ++number) pockets.push_back({{kStraightUp, {number}}, cellOf(number)});
    addAroundZeros(pockets);
    for (int32_t number = 1; number < kDoubleZero; ++number) addLinesOf(pockets, number);
    addOutside(pockets);
    return pockets;
  }();
  return table;
}

const Pocket* Pocket::getPocketFromBetLocation(const BetLocation& betLocation) {
  for (const Pocket& pocket : all()) {
    if (pocket.betLocation.matches(betLocation)) return &pocket;
  }
  return nullptr;
}

const Pocket* Pocket::at(Point point) {
  auto area = [](const Pocket* pocket) { return pocket->rect.width * pocket->rect.height; };
  const Pocket* found = nullptr;
  for (const Pocket& pocket : all()) {
    // At a corner the box of a number (190 by 240), the splits and the square (70 by 70) overlap,
    // and the square is found. Of equal areas the earlier one stays.
    if (pocket.rect.contains(point) && (!found || area(&pocket) < area(found))) found = &pocket;
  }
  return found;
}

}  // namespace roulette
