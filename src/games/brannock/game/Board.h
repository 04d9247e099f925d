#pragma once

#include "games/brannock/game/GameModel.h"
#include "games/brannock/shared/CardSprite.h"

namespace brannock {

// Where things lie on the match's screen of 2880 by 2160. All its views have their origin in the screen's upper left
// corner. The player is on the left, and attacks to the right.
struct Board {
  static constexpr double kXMiddle = 1440, kYField = 320, kYHand = 1905, kYDrop = 1560;
  static constexpr Rect kRcScoreboard{400, 140, 2080, 170}, kRcMat{330, 790, 2220, 770}, kRcStatus{330, 1570, 2220, 76};
  static constexpr Rect kRcHand{535, 1655, 1810, 495}, kRcPass{2410, 1670, 430, 130}, kRcTicker{2390, 1830, 470, 310};
  static constexpr Point kOpponentHand{kXMiddle, 30}, kDeck{270, 1890}, kPlayClock{2680, 420}, kDie{kXMiddle, 1340};
  // Where each seat's player and power lie, the signed-in player's seat first.
  static constexpr Point kPlayers[]{{980, 1165}, {1900, 1165}}, kPowers[]{{560, 1165}, {2320, 1165}};
  static constexpr Point kValues[]{{1312, 1130}, {1568, 1130}}, kMeters[]{{165, 1175}, {2715, 1175}};
  static constexpr uint32_t kColors[]{kLime, 0xFF7A59};
};

// The base of the match's views.
class GameView : public View {
 protected:
  using Sounds = BrannockGameSoundManager;
  using View::View;
  const GameModel& game() const { return model<GameModel>(); }
  const MatchState& state() const { return game().state; }
};

}  // namespace brannock
