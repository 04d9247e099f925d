#pragma once

#include <array>
#include <span>

#include "games/slotmachine/model/KposType.h"

namespace slotmachine {

constexpr int kReels = 5;

// A number for each reel: how many rows it shows, or through which of them a line runs.
using PerReel = std::array<int, kReels>;
using Payline = PerReel;

// The lines of a grid, by their ids: the flattest first, and spread over the first three reels, where wins are decided.
// They last as long as the program.
std::span<const Payline> paylinesOf(const PerReel& rows, int count);

// How far the first symbol of a line goes on, from the left. Wild stands in for card and theme symbols.
struct Match {
  KposType kpos;
  int creel;
};
Match matchOf(const Board& board, const Payline& payline);

// What lines pay, in bets per line. The server tells it.
struct Paytable {
  static constexpr int kReelsLeast = 3;

  int32_t& at(KposType kpos, int creel) { return pays[int(kpos)][creel - kReelsLeast]; }
  int32_t of(const Match& match) const {
    return match.creel < kReelsLeast ? 0 : pays[int(match.kpos)][match.creel - kReelsLeast];
  }

  int32_t pays[kCountKposType][kReels - kReelsLeast + 1] = {};
};

}  // namespace slotmachine
