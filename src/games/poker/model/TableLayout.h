#pragma once

#include "gamekit/cards/model/Spread.h"
#include "games/poker/model/TableState.h"

// Where things lie in the room, in its units of 2880 by 2160.
namespace poker::layout {

struct Place {
  // Where the avatar stands, and how many degrees it is turned to the right, away from the viewer.
  Point feet;
  double degFacing;
  // The middles of the name plate, the cards, the bet and the dealer button.
  Point plate, cards, bet, button;

  // True for a player on the near side of the table, who is drawn in front of it.
  constexpr bool fNear() const { return degFacing > 90 || degFacing < -90; }
};

constexpr Place mirrored(const Place& place) {
  auto flip = [](Point point) { return Point{2880 - point.x, point.y}; };
  return {flip(place.feet),  -place.degFacing, flip(place.plate),
          flip(place.cards), flip(place.bet),  flip(place.button)};
}

constexpr Place kLowerLeft{{560, 1930}, 135, {270, 1740}, {810, 1450}, {1010, 1370}, {950, 1520}};
constexpr Place kLeft{{240, 1440}, 60, {230, 1420}, {600, 1170}, {810, 1150}, {610, 1315}};
constexpr Place kUpperLeft{{500, 960}, 35, {360, 830}, {690, 930}, {860, 990}, {560, 1040}};
constexpr Place kTopLeft{{960, 790}, 12, {960, 615}, {1000, 845}, {1200, 790}, {845, 780}};
// The seats, clockwise from the player's own.
constexpr Place kPlaces[kSeats] = {{{1060, 2050}, 160, {1440, 1790}, {1440, 1590}, {1440, 1335}, {1215, 1510}},
                                   kLowerLeft,
                                   kLeft,
                                   kUpperLeft,
                                   kTopLeft,
                                   mirrored(kTopLeft),
                                   mirrored(kUpperLeft),
                                   mirrored(kLeft),
                                   mirrored(kLowerLeft)};

constexpr double kWidthPlate = 380, kHeightPlate = 130, kScaleAvatar = 1.1;
constexpr double kScaleCardMine = 0.62, kScaleCardShown = 0.46, kScaleCardHidden = 0.3;

constexpr Rect kRcTable{380, 610, 2120, 1080};
constexpr Point kDealer{1440, 660}, kFirstWatcher{2730, 640};
constexpr gamekit::Spot kDeck{{1440, 700}, 0, 0.2};
constexpr gamekit::Spread kBoard{.middle = {1440, 1135}, .dx = 196, .scale = 0.62};
constexpr gamekit::Spread kPots{.middle = {1440, 890}, .dx = 220, .widthMost = 800};
constexpr Rect kRcVerdict{880, 1290, 1120, 110}, kRcHandName{1650, 1740, 480, 100};

}  // namespace poker::layout
