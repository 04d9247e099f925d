#pragma once

#include <string>

#include "base/Geometry.h"
#include "base/Text.h"
#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"

// Where things lie on the second table, in the room's units.
namespace blackjack::second {

// The middle of each seat, from left to right.
constexpr Point kSeatPoints[kCseat] = {{330, 780}, {820, 1160}, {1430, 1260}, {2040, 1160}, {2530, 780}};
constexpr Point kDealerPoint{1440, 360};
// The shoe's upper left corner, and where a card leaves it.
constexpr Point kShoe{1700, 440}, kShoeMouth{1785, 700};

// The full name of one of the table's own textures: tx("frames/background").
inline std::string tx(std::string_view stName) {
  return text("games/blackjack/classic_2/", stName);
}

}  // namespace blackjack::second
