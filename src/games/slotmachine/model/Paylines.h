#pragma once

#include <array>
#include <span>

#include "games/slotmachine/model/KposType.h"

namespace slotmachine {

constexpr int kReels = 5;

// One number for each reel: how many rows it has, or which of them a line crosses.
using PerReel = std::array<int, kReels>;
using Payline = PerReel;

// The pay lines of a grid, by their ids. The flattest lines come first, and all are spread over the first three reels,
// where wins are decided. They exist as long as the program.
std::span<const Payline> paylinesOf(const PerReel& rows, int count);

// A line's first symbol, and on how many reels from the left it goes on. Wild replaces card and theme symbols.
struct Match {
  KposType kpos;
  int creel;
};
Match matchOf(const Board& board, const Payline& payline);

// What lines pay, in bets per line, as the server has told.
struct Paytable {
  static constexpr int kReelsLeast = 3;

  int32_t& at(KposType kpos, int creel) { return pays[int(kpos)][creel - kReelsLeast]; }
  int32_t of(const Match& match) const {
    return match.creel < kReelsLeast ? 0 : pays[int(match.kpos)][match.creel - kReelsLeast];
  }

  int32_t pays[kCountKposType][kReels - kReelsLeast + 1] = {};
};

}  // namespace slotmachine
