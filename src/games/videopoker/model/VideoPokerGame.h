#pragma once

#include <string>

#include "core/display_strings/FString.h"

namespace app {
struct Kvideopoker;
}

namespace videopoker {
using namespace app;

// A pay table. Each hand's message names its `type`, which is another number than that of the room's variant.
struct VideoPokerGameType {
  static const VideoPokerGameType kJacksOrBetter, kDeucesWild, kDoubleDouble;
  // The pay table with this number; none for an unknown one.
  static const VideoPokerGameType* fromType(int32_t type);
  static const VideoPokerGameType* fromVariant(const Kvideopoker* kvideopoker);

  FString name() const;
  FString description() const;

  int32_t type;
  std::string_view stkey, stIcon;
};

// A game: one of the three machines, with one of the three pay tables.
struct VideoPokerGame {
  static constexpr int32_t GameIdPuppy = 313, GameIdSwimsuit = 331, GameIdPorker = 627;
  // A bet is one to five times the room's lowest bet.
  static constexpr int32_t kCoinsMost = 5;

  bool fPuppy() const { return !fSwimsuit() && !fPorker(); }
  bool fSwimsuit() const { return gameId == GameIdSwimsuit; }
  bool fPorker() const { return gameId == GameIdPorker; }
  std::string_view stkey() const { return fSwimsuit() ? "swimsuit" : fPorker() ? "porker" : "puppy"; }

  // The full name of one of the machine's pictures, and of one that all three machines share.
  std::string txname(std::string_view name) const;
  static std::string txnameShared(std::string_view name);
  std::string stIcon() const { return txnameShared(gameType->stIcon); }
  // The instructions for the bonus game.
  FString stInstructions() const;

  int32_t gameId;
  const VideoPokerGameType* gameType;
};

}  // namespace videopoker
